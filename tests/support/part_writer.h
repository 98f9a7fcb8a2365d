#pragma once

#include "reader/container.h"
#include "store_writer.h"

#include <map>

namespace voran {

struct part_save {
    std::int32_t time;  // seconds since 1970
    std::string release, user;
    int platform = 18;  // on which the file was saved
};

// Writes part files for tests: what real ones don't show, and damage.
//   part_writer part{.version = 30};
//   auto& matrix = part.store(1).add("MATRIX").H().S().d(1, 0, 0, 0, 1, 0);
//   memory_source file(part.bytes());
struct part_writer {
    int version = 34;  // 13 to 36
    container_form form = version >= 34 ? container_form::named_blocks : container_form::compound_document;
    bool is_big_endian = false;
    bool is_packed = version >= 31;

    std::string file_name = "bracket.prt";  // when it was saved
    std::string title = "", text = "", id = "id of the part";
    std::int64_t time = 0;              // seconds since 1970, in steps of six
    int unit = 1;                       // 1 millimetres, 2 inches
    std::vector<part_save> saves = {};  // oldest first; without any, there are no root objects

    // More streams, by the names that part_container gives them.
    std::map<std::string, std::vector<std::byte>> streams = {};
    std::deque<store_writer> sections = {{1, 1}, {3, 3}, {4, 4}, {6, 6}};

    // A section by its type; a new one when there is none.
    store_writer& store(int type, int subtype = 0);
    std::vector<std::byte> bytes();
};

}  // namespace voran
