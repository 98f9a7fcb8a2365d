#pragma once

#include "part/document.h"
#include "part/part.h"
#include "support/samples.h"
#include "voran/voran.h"

namespace voran {

// One of the part files that users made; false when it can't be read.
struct real_part {
    explicit real_part(const std::string& path) : part(document, path, true) { document.set_active(true); }
    explicit operator bool() { return part.ensure_loaded() == VORAN_OK; }
    std::vector<UG_ENTITY*> objects(std::uint32_t type) {
        std::vector<UG_ENTITY*> found;
        UG_ITERATOR* list = nullptr;
        part.answers()->GetObjects(type, &list);
        for (std::int32_t i = 0; i < list->GetCount(); i++) found.push_back(list->GetItem(i));
        return found;
    }
    ug_document document{1};
    ug_part part;
};

}  // namespace voran
