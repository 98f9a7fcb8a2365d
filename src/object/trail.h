#pragma once

#include <unordered_set>

namespace voran {

// The objects to which a question was passed on. References in a file may lead back to where they came from, or on without end, and
// the stack of a thread is small.
class trail {
public:
    // Asks, unless the object was asked before or is too far away. No sound part comes near the bounds.
    template <class Ask> void follow(const void* object, Ask ask) {
        constexpr int farthest = 100;
        constexpr std::size_t most = 1000;
        if (depth_ == farthest || known_.size() == most || !known_.insert(object).second) return;
        depth_++;
        ask();
        depth_--;
    }

private:
    std::unordered_set<const void*> known_;
    int depth_ = 0;
};

}  // namespace voran
