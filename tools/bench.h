#pragma once

#include <algorithm>
#include <chrono>

// The fastest of some times, in microseconds: whatever else the machine does makes it only slower.
template <class Work> double time_of(Work work, int runs = 30) {
    double fastest = 1e12;
    for (int i = 0; i < runs; i++) {
        auto start = std::chrono::steady_clock::now();
        work();
        std::chrono::duration<double, std::micro> time = std::chrono::steady_clock::now() - start;
        fastest = std::min(fastest, time.count());
    }
    return fastest;
}

// Each prints what it measured, and is false beyond its limit.
bool bench_assemblies();
