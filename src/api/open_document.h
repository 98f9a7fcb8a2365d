#pragma once

#include "part/document.h"

namespace voran {

struct ug_bom;
struct ug_component;

// A document with what hosts ask about its assembly.
class open_document final : public ug_document {
public:
    using ug_document::ug_document;

    // The top of the component tree; null for a part that is no assembly.
    ug_component* root_component();
    // Null without components.
    ug_bom* bom();
    // The files of an assembly that were found, by their names.
    const std::vector<ug_part*>& assembly_parts();

private:
    std::mutex lock_;
    std::shared_ptr<ug_bom> bom_;
    std::vector<ug_part*> assembly_parts_;
};

}  // namespace voran
