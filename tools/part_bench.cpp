// How long it takes to open and read part files, as a multiple of the time to copy their bytes into memory, and how much memory it
// takes, as a multiple of their size. Fails above 30 and 4.
// use: part_bench FILE-OR-FOLDER...

#include "platform/file.h"
#include "reader/text.h"
#include "voran/voran.h"

#include <malloc.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <new>

namespace {

std::size_t in_use, peak;

}  // namespace

[[gnu::noinline]] void* operator new(std::size_t size) {
    void* memory = std::malloc(size);
    if (!memory) throw std::bad_alloc();
    peak = std::max(peak, in_use += malloc_usable_size(memory));
    return memory;
}
[[gnu::noinline]] void operator delete(void* memory) noexcept {
    in_use -= malloc_usable_size(memory);
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept { operator delete(memory); }

namespace {

using namespace voran;
using microseconds = std::chrono::duration<double, std::micro>;

// The fastest of many times: whatever else the machine does makes it only slower.
template <class Work> double time_of(Work work) {
    double fastest = 1e9;
    for (int i = 0; i < 30; i++) {
        auto start = std::chrono::steady_clock::now();
        work();
        fastest = std::min(fastest, microseconds(std::chrono::steady_clock::now() - start).count());
    }
    return fastest;
}

void copy_file(const std::string& path) {
    file_source file(path);
    std::vector<std::byte> bytes(file.size());
    file.read(0, bytes);
}

// Without the parts of components
bool read_part(const std::wstring& path) {
    std::int32_t document;
    VORAN::OpenFile(path.c_str(), VORAN_LOAD_STRUCTURE_ONLY, nullptr, &document);
    bool is_read = VORAN::GetRootPart(document) != nullptr;
    VORAN::Terminate();
    return is_read;
}

double median(std::vector<double> values) {
    std::ranges::sort(values);
    return values[values.size() / 2];
}

}  // namespace

int main(int count, char** arguments) {
    std::vector<std::string> files;
    for (const std::string path : std::span(arguments, static_cast<std::size_t>(count)).subspan(1)) {
        if (!std::filesystem::is_directory(path)) files.push_back(path);
        else
            for (const auto& entry : std::filesystem::recursive_directory_iterator(path))
                if (entry.path().extension() == ".prt") files.push_back(entry.path().string());
    }
    std::ranges::sort(files);

    std::vector<double> times, sizes;
    std::printf("%8s %8s %8s %6s %6s  %s\n", "KiB", "copy us", "read us", "times", "memory", "file");
    for (const std::string& file : files) {
        std::wstring path = wide(file);
        if (!read_part(path)) continue;  // the first time also makes tables that stay
        std::size_t before = peak = in_use;
        read_part(path);
        auto size = static_cast<double>(std::filesystem::file_size(file));
        double copy = time_of([&] { copy_file(file); }), read = time_of([&] { read_part(path); });
        times.push_back(read / copy);
        sizes.push_back(static_cast<double>(peak - before) / size);
        std::printf("%8.0f %8.0f %8.0f %6.1f %6.1f  %s\n", size / 1024, copy, read, times.back(), sizes.back(), file.c_str());
    }
    if (times.empty()) {
        std::puts("use: part_bench FILE-OR-FOLDER...");
        return 2;
    }
    std::printf("median: %.1f times as long as a copy, %.1f times the size\n", median(times), median(sizes));
    return median(times) < 30 && median(sizes) < 4 ? 0 : 1;
}
