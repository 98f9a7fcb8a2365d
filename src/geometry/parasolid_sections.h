#pragma once

#include "reader/part_file.h"

#include <map>
#include <string>

namespace voran {

struct ug_solid;

// A section with the exact geometry of bodies, in the format of the Parasolid kernel. A body names one by its id, but the data may
// lie in another one, together with those of more bodies.
struct parasolid_section {
    std::int32_t id = 0;
    part_section data, xmm;  // where they stand in the part; of size 0 when there are none
    bool is_packed = false;
    std::int32_t owner = 0;           // id of the section that has the data instead
    std::vector<std::int32_t> parts;  // ids of the sections below this one
    struct stored_body {
        std::int32_t section;     // id of the section that the body names
        std::int32_t identifier;  // of the body in the data
    };
    std::vector<stored_body> bodies;  // in the data, when there are several

    // What other sections tell about this one
    parasolid_section* lender = nullptr;        // has the data instead
    const parasolid_section* parent = nullptr;  // lists this one among its parts
    std::int32_t identifier = 0;                // of the body; 0 when it is alone in its data
    std::int32_t first_number = 0;              // the numbers of its faces and edges count from here

    ug_solid* body = nullptr;           // that names this section
    std::vector<ug_solid*> all_bodies;  // in the data, when there may be several

    const parasolid_section& holder() const { return lender ? *lender : *this; }
};

// What a body has that names no section.
inline const parasolid_section no_geometry;

class parasolid_sections {
public:
    parasolid_sections() = default;
    parasolid_sections(const part_file& file, int version);

    // Null when there is no such section.
    parasolid_section* find(std::int32_t id);
    // Fills `all_bodies`, once every section has its body.
    void list_bodies();

    // The first lines of a transmit file, which tell who wrote it and when. One text is stored for all sections.
    const std::string& file_header() const { return file_header_; }

private:
    void connect(parasolid_section& section);
    void list_bodies(parasolid_section& holder);
    parasolid_section* find_lender(const parasolid_section& section);

    std::map<std::int32_t, parasolid_section> sections_;
    std::string file_header_;
};

}  // namespace voran
