#pragma once

#include "object/guard.h"
#include "object/iterator.h"
#include "part/object_list.h"
#include "part/remembered.h"

namespace voran {

// A list for the host, which lives as long as the part. Equal lists are one. So neither a question that comes a million times nor objects
// that all name the same others fill the memory.
UG_ITERATOR* keep_list(ug_part& part, object_list found);

template <class Objects> UG_ITERATOR* keep_list(ug_part& part, const Objects& objects) {
    return keep_list(part, object_list(objects));
}

// One that an object has.
class host_list {
public:
    template <class Find> UG_ITERATOR* get(ug_part& part, Find find) {
        return &list_.get(part, [&] { return keep_list(part, find()); });
    }
    // For getters that can't give an error: an empty list then, and the next question tries again.
    template <class Find> UG_ITERATOR* get_if_possible(ug_part& part, Find find) {
        return guarded_answer([&] { return get(part, find); }, &no_objects);
    }
    template <class Find> UG_ITERATOR* get_when_active(ug_part& part, Find find) {
        return part.check_document_active() == VORAN_OK ? get_if_possible(part, find) : &no_objects;
    }

private:
    remembered<UG_ITERATOR> list_;
};

}  // namespace voran
