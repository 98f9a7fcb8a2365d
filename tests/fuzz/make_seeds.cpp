// Writes small part files for the fuzzers to start from: in each release one of every class, and an assembly.
// use: make_seeds FOLDER

#include "assembly/made_assembly.h"
#include "object/object_class.h"

#include <cstdio>

namespace {

using namespace voran;

std::vector<std::string> all_classes() {
    std::vector<std::string> classes;
    for (std::span<const object_class> table : object_classes()) {
        for (const object_class& row : table) {
            std::istringstream names{std::string(row.names)};
            for (std::string name; names >> name;) classes.push_back(name);
        }
    }
    return classes;
}

// In packed stores zeros are a sound record of any class, without texts and lists.
void add_empty_objects(part_writer& part, std::span<const std::string> classes) {
    for (int type : {1, 3, 4, 6}) {
        for (const std::string& name : classes) {
            record_writer& object = part.store(type).add(name);
            for (int i = 0; i < 150; i++) object.b(0);
        }
    }
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 2) {
        std::puts("use: make_seeds FOLDER");
        return 2;
    }
    std::filesystem::path folder = arguments[1];
    std::filesystem::create_directories(folder);
    const std::vector<std::string> classes = all_classes();
    constexpr std::size_t in_one_file = 12;
    for (int version = 13; version <= 36; version++) {
        auto write = [&](const std::string& name, part_writer& part) {
            write_file(folder / (std::to_string(version) + "-" + name + ".prt"), part.bytes());
        };
        auto form = version < 34 ? container_form::plain : container_form::named_blocks;
        // Each release has other classes in its files, so that all releases together have every class a few times.
        for (std::size_t i = static_cast<std::size_t>(version) % 6; i * in_one_file < classes.size(); i += 6) {
            part_writer part{.version = version, .form = form, .is_packed = true};
            add_empty_objects(
                part, std::span(classes).subspan(i * in_one_file, std::min(in_one_file, classes.size() - i * in_one_file)));
            write("classes-" + std::to_string(i), part);
        }
        part_writer assembly{.version = version, .saves = {{1, "NX 8.5", "ann"}}};
        assembly_writer components(assembly,
                                   {{.file = "part.prt", .x = 1, .below = {{.file = "bolt.prt"}}}, {.file = "bolt.prt"}});
        write("assembly", assembly);
    }
}
