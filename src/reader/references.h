#pragma once

#include "reader/part_file.h"

#include <map>

namespace voran {

// A reference to another section or another file. It stands behind the objects of a store, and is numbered like one.
struct reference_entity {
    std::int32_t file = 0;  // number of a file record
    std::int32_t tag = 0;   // of the object, in the section that the file record names
};

// A part file that objects refer to; often the file itself.
struct file_record {
    std::string file, folder;         // as they were when the file was saved
    std::string section;              // R model, C features, E expressions, O assembly; P and F with the number of a body's data
    std::vector<std::int32_t> saves;  // times of its saves that this part has seen, in seconds since 1970
    bool is_own = false;              // the file that the record stands in
    bool is_damaged = false;          // not all of it could be read
};

// The section that a letter of a file record stands for; 0 for the data of bodies.
int section_number(std::string_view letter);

std::vector<reference_entity> read_reference_entities(const class_table& classes);

// The file records of each section, by its number: a stream of their own since NX 7.5, a region in each section before.
using file_records = std::map<std::int32_t, std::vector<file_record>>;
file_records read_file_records(std::span<const std::byte> external_references, memory_budget& budget);
std::vector<file_record> read_file_records(const class_table& classes);

}  // namespace voran
