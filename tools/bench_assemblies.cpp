/*
 * Measures how the time for generated assemblies grows when the number of components doubles, and
 * fails when one measurement grows more than threefold. A writer fills a temporary folder with
 * part files, and the timing functions then open the top part through the library, either walking
 * the whole tree or asking each component for its bodies. Writing the files stays outside the
 * timed work.
 */
#include "assembly/made_assembly.h"
#include "bench.h"
#include "voran/voran.h"

#include <cstdio>

namespace {

using namespace voran;

int count_components(UG_COMPONENT* component) {
    UG_ITERATOR* children = component->GetChildren();
    int count = 1;
    for (std::int32_t i = 0; i < children->GetCount(); i++) count += count_components(UG_COMPONENT::cast(children->GetItem(i)));
    return count;
}

// Each part is a file of its own, and uses the two that follow in the next level.
void write_pyramid(const part_folder& folder, int parts) {
    auto name = [](int part) { return "part" + std::to_string(part) + ".prt"; };
    for (int part = 1; part <= parts; part++) {
        std::vector<stored_component> below;
        // Part n uses 2n and 2n + 1, so every part but the first has one parent and the walk meets
        // each once. With 10 parts, part 5 uses only part 10, and parts 6 to 10 use none.
        for (int next : {2 * part, 2 * part + 1})
            if (next <= parts) below.push_back({name(next)});
        if (below.empty()) folder.write(name(part), part_writer());
        else folder.write(name(part), below);
    }
}

void write_row(const part_folder& folder, int components) {
    folder.write("bolt.prt", part_writer());
    folder.write("part1.prt", std::vector<stored_component>(static_cast<std::size_t>(components), {"bolt.prt"}));
}

double time_to_open(void (*write)(const part_folder&, int), int components, int runs) {
    part_folder folder;
    write(folder, components);
    int found = 0, parts = 0;
    double time = time_of(
        [&] {
            found = count_components(folder.open("part1.prt"));
            parts = VORAN::GetNumOfAllParts(0);
            // Ends the session inside the timed work, so each run has to open the assembly again.
            // Both counts must be taken before this.
            VORAN::Terminate();
        },
        runs);
    std::printf("%7d %6d %9.1f %9.1f\n", found, parts, time / 1000, time / found);
    return time;
}

double time_to_ask(int components) {
    part_folder folder;
    write_row(folder, components);
    // Opening happens before the clock starts, so only the GetEntities calls are measured.
    UG_ITERATOR* shown = folder.open("part1.prt")->GetChildren();
    double time = time_of(
        [&] {
            for (std::int32_t i = 0; i < components; i++) {
                UG_ITERATOR* bodies;
                UG_COMPONENT::cast(shown->GetItem(i))->GetEntities(UG_TYPE_BODY, &bodies);
            }
        },
        10);
    std::printf("%7d %6d %9.1f %9.1f\n", components, 2, time / 1000, time / components);
    return time;
}

}  // namespace

// Twice the components should take twice the time.
bool bench_assemblies() {
    // Linear work gives a growth of about 2 and quadratic work about 4, so 3 tells them apart and
    // leaves room for noise.
    constexpr double limit = 3;
    const struct {
        double (*time_for)(int components);
        int components;
    } rows[] = {
        // What takes a millisecond needs many runs, until one is not disturbed.
        {[](int components) { return time_to_open(write_pyramid, components, 5); }, 5000},
        {[](int components) { return time_to_open(write_row, components, 200); }, 1000},
        {time_to_ask, 20000},
    };
    std::puts("\nMade assemblies: 12 levels of parts, one part that is used again and again, and what its uses show");
    std::printf("%7s %6s %9s %9s\n", "placed", "files", "ms", "us each");
    bool is_linear = true;
    for (const auto& row : rows) {
        double half = row.time_for(row.components / 2);
        double growth = row.time_for(row.components) / half;
        std::printf("twice the components: %.1f times as long, at most %.0f\n", growth, limit);
        is_linear = growth <= limit && is_linear;
    }
    return is_linear;
}
