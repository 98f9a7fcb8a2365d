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
        return is_made_ ? &list_ : &nothing_;  // a list that the host holds does not change
    }
    template <class Find> UG_ITERATOR* get_when_active(const ug_part& part, Find find) {
        return part.check_document_active() == VORAN_OK ? get(part, find) : &nothing_;
    }

private:
    template <class Objects> void fill(const Objects& objects) {
        list_.clear();
        for (auto* object : objects)
            if (object) list_.append(object);
    }

    static inline ug_iterator& nothing_ = *new ug_iterator;  // threads may still ask while a process ends
    ug_iterator list_;
    bool is_made_ = false;
};

}  // namespace voran
