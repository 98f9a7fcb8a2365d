/*
 * Feeds the input to the part file reader as a file in memory and walks what it finds. The bytes
 * of a section become a class table, whose objects and tags are read before any object is looked
 * up. Guards are nested, so that a refused section or object doesn't keep the next from being
 * tried.
 */
#include "object/guard.h"
#include "platform/file.h"
#include "reader/part_file.h"
#include "reader/references.h"

using namespace voran;

namespace {

void read_store(const part_file& file, const part_section& section) {
    const part_header& header = file.header();
    std::vector<std::byte> bytes = file.read_store(section);
    class_table classes(bytes, header.version, header.is_big_endian, &file.budget());
    classes.read_objects();
    classes.read_tags();
    for (std::uint32_t object = 0; object < classes.object_count(); object++) {
        classes.object_with_tag(classes.tag(object));
        // Odd and even objects take turns with the flag, so both of its values are tried.
        classes.shared_text(object, object % 2 != 0, static_cast<std::int32_t>(object));
        guarded([&] { classes.object_bytes(object); });
    }
    guarded([&] { read_reference_entities(classes); });
    guarded([&] { read_file_records(classes); });
}

}  // namespace

// Reads the header of the input, every section that holds objects, and the references to other files.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    auto bytes = std::as_bytes(std::span(data, size));
    guarded([&] {
        part_file file(std::make_shared<memory_source>(std::vector(bytes.begin(), bytes.end())));
        for (const part_section& section : file.sections()) guarded([&] { read_store(file, section); });
        guarded([&] { read_file_records(file.container().read("UG_PART/ExternalReferences"), file.budget()); });
    });
    return 0;
}
