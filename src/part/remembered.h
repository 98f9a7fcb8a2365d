#pragma once

#include "part/part.h"

namespace voran {

// What an object makes when it is first asked, and again when components arrived since then. `make` gives what the part keeps.
template <class T> class remembered {
public:
    template <class Make> T& get(ug_part& part, Make make) {
        std::scoped_lock hold(part.lock);
        if (!item_ || arrivals_ != part.arrivals()) {
            item_ = make();
            arrivals_ = part.arrivals();
        }
        return *item_;
    }

private:
    T* item_ = nullptr;
    int arrivals_ = 0;
};

}  // namespace voran
