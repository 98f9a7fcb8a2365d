/*
 * Parts with a small polygon model are written for the facet tests. polygons holds the raw lists,
 * which a test can damage before writing; add_polygons stores the model, then its points and
 * topology in a separate section that refers back to it. The layout of the topology is a string of
 * letters that add_fields turns into fields, so many layouts share one writer. with_polygons joins
 * this with the version that the default layout fits.
 */
#pragma once

#include "made_part.h"

namespace voran {

// A triangle and a quadrilateral side by side.
struct polygons {
    // The class decides the width of the corner lists: this one has short numbers, any other name
    // full integers.
    std::string_view corner_class = "FACET_short_topology_data";
    std::vector<std::int32_t> ends{3, 3, 7};  // what ends where the one before does is no facet
    // Pairs of a facet number and a colour in the upper 16 bits. From facet 1 on the colour is 5,
    // so facet 0 has none.
    std::vector<std::int32_t> colours{1, 5 << 16};
    // Some numbers carry extra high bits that a reader has to strip: 0x4003 is vertex 3. Among the
    // neighbours 0x4000 and -1 mean none, and -0x7FFF is 1.
    std::vector<std::int32_t> vertices{0, 1, 2, 2, 1, 0x4003, 0}, normals{0, 0, 0, 1, 1, 1, 1},
        neighbours{0x4000, -0x7FFF, 0, 0, -1, 1, 0};
    std::vector<double> points{0.001, 0, 0, 0, 0, 0, 0, 0.001, 0, 0, 0, 0.001}, directions{0, 0, 1, 1, 0, 0};
};

inline void add_list(record_writer& to, const std::vector<std::int32_t>& values, bool is_short = false) {
    to.b(1).i(values.size());
    for (std::int32_t value : values) is_short ? to.h(value) : to.i(value);
}

// Fields by their letters, all zero: a number repeats the next one, l is an empty list. Capitals are what the facets are made of,
// and * and # the flag and the number that hosts get.
inline void add_fields(record_writer& to, std::string_view letters, const polygons& p, extra_object model) {
    bool is_short = p.corner_class == "FACET_short_topology_data";
    int repeat = 0;
    for (char letter : letters) {
        if (letter == ' ') continue;
        if (letter >= '0' && letter <= '9') {
            // Digits add up until a letter comes, so 12b would give twelve fields.
            repeat = repeat * 10 + letter - '0';
            continue;
        }
        // A letter without a number is written once. The loop ends with repeat at 0, ready for the
        // next number.
        for (repeat = std::max(repeat, 1); repeat > 0; repeat--) {
            switch (letter) {
            case 'b':
            case 'l': to.b(0); break;
            case 'h': to.h(0); break;
            case 'i': to.i(0); break;
            case 'd': to.d(0); break;
            case 'r': to.r(-1); break;
            case 's': to.s(""); break;
            case '-': to.i(-1); break;
            case '#': to.i(42); break;
            case '*': to.b(1); break;
            case 'M': to.r(model); break;
            case 'C': add_list(to, p.colours); break;
            case 'E': add_list(to, p.ends); break;
            case 'V': add_list(to, p.vertices, is_short); break;
            case 'N': add_list(to, p.normals, is_short); break;
            case 'X': add_list(to, p.neighbours, is_short); break;
            }
        }
    }
}

inline constexpr std::string_view nx4_fields = "3d r 3s C E i r l h b l 4i # 6i M i 2h 4b * 2b V N X 2l";

// Adds a faceted model and the section with its polygons.
inline record_writer& add_polygons(part_writer& part, const polygons& p, std::string_view fields = nx4_fields) {
    record_writer& model = part.store(1).add("FACET_topology").H().S(0, 3).D(7, 1);
    // The version limits are repeated before each field that depends on them.
    model.since(20)
        .until(24)
        .b(0)
        .since(20)
        .until(24)
        .i(0)
        .since(20)
        .until(24)
        .r(-1)
        .since(20)
        .until(24)
        .h(0, 0)
        .since(20)
        .until(24)
        .b(0, 0, 0);
    model.since(25).i(0).since(28).h(0, 0).since(25).b(0, 0, 0).since(28).d(0).since(25).b(0).since(25).r(-1).since(25).i(0);

    store_writer& section = part.store(20, 9);
    record_writer& points = section.add("FACET_double_model_data", "");
    points.h(0, 0).d(0, 0, 0).r(-1, -1).since(20).b(0).since(20).r(-1).since(20).h(0).r(-1);
    points.since(26).until(27).x(0).since(28).x(0).since(33).h(0).i(0, 0, 0).since(25).x(0);
    for (const std::vector<double>& list : {p.points, p.directions}) {
        points.b(1).i(list.size());
        for (double value : list) points.d(value);
    }
    points.b(0);
    // Two pairs of a distance and an angle, then two lengths. The lengths and distances are in
    // metres, as the points are.
    record_writer& topology = section.add(p.corner_class, "").h(0, 0).d(0.001, 0.5, 0.002, 0.25, 0.003, 0.004, 0, 0, 0, 0);
    // The model lies in another store, so the topology needs a reference made for this section.
    // The model must be added first, because its tag is used here.
    add_fields(topology, fields, p, section.add_reference(0, model.tag));
    return model;
}

inline part_writer with_polygons(const polygons& p, int unit = 1) {
    part_writer writer{.version = 24, .unit = unit};
    add_polygons(writer, p);
    return writer;
}

}  // namespace voran
