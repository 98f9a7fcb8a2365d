#pragma once

#include "object/guard.h"
#include "object/iterator.h"
#include "part/part.h"

namespace voran {

// A list for the host, made when it is first asked for.
class host_list {
public:
    // `find` gives the objects. Nulls are left out.
    template <class Find> UG_ITERATOR* get(const ug_part& part, Find find) {
        std::scoped_lock hold(part.lock);
        if (!is_made_) is_made_ = guarded([&] { fill(find()); }) == VORAN_OK;
        return &list_;
    }
    template <class Find> UG_ITERATOR* get_when_active(const ug_part& part, Find find) {
        static ug_iterator& nothing = *new ug_iterator;
        return part.check_document_active() == VORAN_OK ? get(part, find) : &nothing;
    }

private:
    template <class Objects> void fill(const Objects& objects) {
        list_.clear();
        for (auto* object : objects)
            if (object) list_.append(object);
    }

    ug_iterator list_;
    bool is_made_ = false;
};

}  // namespace voran
