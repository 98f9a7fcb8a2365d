#pragma once

#include "object/guard.h"
#include "object/iterator.h"
#include "part/object_list.h"
#include "part/part.h"

namespace voran {

// A list for the host, which lives as long as the part. Equal lists are one. So neither a question that comes a million times nor objects
// that all name the same others fill the memory.
UG_ITERATOR* keep_list(ug_part& part, object_list found);

template <class Objects> UG_ITERATOR* keep_list(ug_part& part, const Objects& objects) {
    return keep_list(part, object_list(objects));
}

// One that an object has, made when it is first asked for.
class host_list {
public:
    template <class Find> UG_ITERATOR* get(ug_part& part, Find find) {
        std::scoped_lock hold(part.lock);
        if (!list_) guarded([&] { list_ = keep_list(part, find()); });
        return list_ ? list_ : &no_objects;
    }
    template <class Find> UG_ITERATOR* get_when_active(ug_part& part, Find find) {
        return part.check_document_active() == VORAN_OK ? get(part, find) : &no_objects;
    }

private:
    UG_ITERATOR* list_ = nullptr;
};

}  // namespace voran
