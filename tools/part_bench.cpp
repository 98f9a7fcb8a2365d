// What part files cost, beside the least that it could be:
//   read     opening and reading a part, as a multiple of copying the file's bytes into memory
//   memory   that this takes, as a multiple of the file's size
//   ask      all questions about a file that need no document, as a multiple of the copy
//   features reading all features, as a multiple of what as many bytes of geometry take; 0 when there are none
//   bodies   handing out the geometry of all bodies, as a multiple of what zlib alone needs to unpack it; 0 when it is not packed
// Fails when a median is above its limit, or when assemblies take more than their share of time.
// use: part_bench FILE-OR-FOLDER...

#include "all_questions.h"
#include "api/part_answers.h"
#include "bench.h"
#include "feature/feature_table.h"
#include "geometry/topology.h"
#include "part/document.h"
#include "platform/file.h"
#include "reader/text.h"
#include "voran/voran.h"

#include <malloc.h>
#include <zlib.h>

#include <algorithm>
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

// Parasolid data in memory; nothing for a file without packed data.
std::optional<double> time_of_bodies(const std::wstring& path) {
    VORAN::OpenFile(path.c_str(), VORAN_LOAD_STRUCTURE_ONLY, nullptr, nullptr);
    auto& part = part_behind(*VORAN::GetRootPart(0));
    std::vector<std::vector<std::byte>> packed;
    std::vector<UG_BODY*> bodies;
    std::size_t size = 0;
    for (ug_entity* object : part.objects_of_type(UG_TYPE_BODY)) {
        const parasolid_section& section = static_cast<ug_solid*>(object)->geometry->holder();
        if (!section.is_packed || section.data.size == 0) continue;
        bodies.push_back(UG_BODY::cast(object));
        packed.push_back(part.file().read_section(section.data));
    }
    std::vector<std::byte> unpacked(64 << 20);
    double least = time_of([&] {
        for (const auto& bytes : packed) {
            uLongf length = unpacked.size();
            uncompress(reinterpret_cast<Bytef*>(unpacked.data()), &length, reinterpret_cast<const Bytef*>(bytes.data()),
                       bytes.size());
            size += length;
        }
    });
    double taken = time_of([&] {
        for (UG_BODY* body : bodies) {
            std::uint32_t length, format;
            std::uint8_t* data;
            if (body->GetParasolidBuffer(length, data, format) == VORAN_OK) VORAN::DeleteMemory(data);
        }
    });
    VORAN::Terminate();
    return size == 0 ? std::nullopt : std::optional(taken / least);
}

// What was read of a store, in bytes.
double size_of_read(ug_part& part, store_kind kind) {
    object_store* store = part.store(kind);
    double size = 0;
    if (store)
        for (const ug_om_class& stored : store->classes().classes)
            for (const auto& object : store->objects_of(stored.name))
                if (object && object->is_read) size += static_cast<double>(store->classes().object_bytes(object->index).left());
    return size;
}

// For each byte, without the time of the disk. What reading a few objects takes says nothing.
template <class Read> double time_of_reading(const std::string& file, store_kind kind, Read read) {
    constexpr double least_size = 10'000;
    double fastest = 1e12;
    for (int run = 0; run < 10; run++) {
        ug_document document(1);
        document.set_active(true);
        ug_part part(document, file, true);
        part.open();
        double time = read(part), size = size_of_read(part, kind);
        if (size > least_size) fastest = std::min(fastest, time / size);
    }
    return fastest;
}

std::optional<double> time_of_features(const std::string& file) {
    double geometry = time_of_reading(file, store_kind::model, [](ug_part& part) {
        part.store(store_kind::model);
        return time_of([&] { part.load_family(family::model); }, 1);
    });
    double features = time_of_reading(file, store_kind::features, [](ug_part& part) {
        part.ensure_loaded();
        if (object_store* store = part.store(store_kind::features)) part.file_records_of(*store);
        return time_of([&] { guarded([&] { features_of(part); }); }, 1);
    });
    return features == 1e12 ? std::nullopt : std::optional(features / geometry);
}

double median(std::vector<double> values) {
    std::ranges::sort(values);
    return values[values.size() / 2];
}

struct measure {
    const char* name;
    double limit;
    std::vector<double> values = {};

    bool report() const {
        if (values.empty()) return true;
        std::printf("%s: median %.1f, at most %g\n", name, median(values), limit);
        return median(values) <= limit;
    }
};

std::vector<std::string> find_files(std::span<char* const> paths) {
    std::vector<std::string> files;
    for (const std::string path : paths) {
        if (!std::filesystem::is_directory(path)) files.push_back(path);
        else
            for (const auto& entry : std::filesystem::recursive_directory_iterator(path))
                if (entry.path().extension() == ".prt") files.push_back(entry.path().string());
    }
    std::ranges::sort(files);
    return files;
}

}  // namespace

int main(int count, char** arguments) {
    measure read{"read", 30}, memory{"memory", 4}, ask{"ask", 5}, features{"features", 2.5}, bodies{"bodies", 2};
    std::printf("%8s %8s %6s %6s %6s %8s %6s  %s\n", "KiB", "copy us", read.name, memory.name, ask.name, features.name,
                bodies.name, "file");
    for (const std::string& file : find_files({arguments + 1, arguments + count})) {
        std::wstring path = wide(file);
        if (!read_part(path)) continue;  // the first time also makes tables that stay
        std::size_t before = peak = in_use;
        read_part(path);
        auto size = static_cast<double>(std::filesystem::file_size(file));
        double copy = time_of([&] { copy_file(file); });
        memory.values.push_back(static_cast<double>(peak - before) / size);
        read.values.push_back(time_of([&] { read_part(path); }) / copy);
        ask.values.push_back(time_of([&] { ask_all_questions(std::make_shared<file_source>(file)); }) / copy);
        std::optional<double> unpacked = time_of_bodies(path);
        if (unpacked) bodies.values.push_back(*unpacked);
        std::optional<double> featured = time_of_features(file);
        if (featured) features.values.push_back(*featured);
        std::printf("%8.0f %8.0f %6.1f %6.1f %6.1f %8.1f %6.1f  %s\n", size / 1024, copy, read.values.back(),
                    memory.values.back(), ask.values.back(), featured.value_or(0), unpacked.value_or(0), file.c_str());
    }
    if (read.values.empty()) {
        std::puts("use: part_bench FILE-OR-FOLDER...");
        return 2;
    }
    bool is_good = true;
    for (const measure& m : {read, memory, ask, features, bodies}) is_good = m.report() && is_good;
    return bench_assemblies() && is_good ? 0 : 1;
}
