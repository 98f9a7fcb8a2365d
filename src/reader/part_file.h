#pragma once

#include "reader/class_table.h"
#include "reader/container.h"

#include <ctime>
#include <string>

namespace voran {

// The first 540 bytes of the part stream.
struct part_header {
    bool is_big_endian = false;
    // The format of all records, 13 to 36, as far as the header knows it: 18 is Unigraphics V18, 24 NX 4, 25 NX 5, 30 NX 8.5, 34 NX 12, 35 NX 1847, 36 NX 1872.
    int version = 0;
    int number = 0;
    std::string title, text;
    std::string part_id;         // a name of the part's own, which assemblies store too
    std::int64_t save_time = 0;  // seconds since 1970, UTC
    int unit = 1;                // 1 millimetres, 2 inches
    bool is_in_inches() const { return unit == 2; }
};

// One entry of the section directory. Stores hold objects, others the exact geometry of bodies.
struct part_section {
    std::int32_t type = 0, subtype = 0;
    std::uint64_t offset = 0, size = 0;  // in the stream UG_PART/UG_PART
    bool is_store() const { return (type == subtype && type < 9) || subtype == 15; }
    bool is_facet_store() const { return subtype == 9; }
};

// A part file as header and sections.
class part_file {
public:
    // A file for itself, or one of a document, whose budget counts it already.
    explicit part_file(std::shared_ptr<const byte_source> file)
        : part_file(file, std::make_shared<memory_budget>(file->size())) {}
    part_file(std::shared_ptr<const byte_source> file, std::shared_ptr<memory_budget> budget);

    const part_container& container() const { return container_; }
    const byte_source& source() const { return container_.source(); }
    const part_header& header() const { return header_; }
    const std::vector<part_section>& sections() const { return sections_; }
    std::vector<std::byte> read_section(const part_section& section) const;
    // The same for a section that has to hold objects: one that doesn't is not read whole.
    std::vector<std::byte> read_store(const part_section& section) const;
    // That of the document
    memory_budget& budget() const { return *budget_; }

    // An assembly has instances of other parts.
    bool is_assembly() const;

private:
    void read_header();
    void read_directory();

    std::shared_ptr<memory_budget> budget_;
    part_container container_;
    part_header header_;
    std::vector<part_section> sections_;
};

}  // namespace voran
