#pragma once

#include "object/entity.h"
#include "voran/facets.h"

#include <atomic>

namespace voran {

// The vertices and normals of a faceted model: x, y and z in metres.
struct ug_facet_points : ug_entity {
    std::vector<double> vertices, normals;
    bool include_in_type_index() const override { return false; }
};

// The corners of all facets, one facet after the other. A list of corners may be missing; UINT32_MAX stands for a missing corner.
struct facet_lists {
    std::vector<std::int32_t> sizes;     // how many corners each facet has
    std::vector<std::uint32_t> colours;  // may end before the last facet
    std::vector<std::uint32_t> vertices, normals, neighbours;
    std::vector<std::uint32_t> missing;  // for facets, in place of a list; as long as the largest facet
};

struct ug_facet_topology;
struct ug_facet final : UG_FACET {
    ug_facet(const ug_facet_topology& owner, const facet_lists& all, std::size_t number, std::size_t first_corner);

    std::uint32_t GetIndexCount() override;
    void GetIndicesC(const std::uint32_t*& neighbors) override { give(all_.neighbours, neighbors); }
    void GetIndicesA(const std::uint32_t*& vertices) override { give(all_.vertices, vertices); }
    void GetIndicesB(const std::uint32_t*& normals) override { give(all_.normals, normals); }
    std::uint32_t GetColorIndex() override;
    UG_COLOR* GetColorEntry() override;

private:
    void give(const std::vector<std::uint32_t>& list, const std::uint32_t*& corners) const;

    const ug_facet_topology& owner_;
    const facet_lists& all_;
    std::size_t first_corner_;
    std::uint32_t size_;
    std::uint16_t colour_;
};

// How the points make up facets.
struct ug_facet_topology : ug_entity {
    explicit ug_facet_topology(bool is_wide) : is_wide_(is_wide) {}

    std::array<double, 6> tolerances{};  // distance and angle, twice, and two lengths; in metres
    std::int32_t number = 0;
    bool flag = true;
    ref model;  // in another section
    std::uint32_t facet_count = 0;

    void read(record& in) override;
    bool include_in_type_index() const override { return false; }

    // Null when the section has none.
    const ug_facet_points* points() const;
    // Reads the lists again when they were released. The part must be locked.
    facet_lists& lists();
    // Null when the number is out of range.
    ug_facet* facet(std::int32_t number);
    // Frees the lists, unless facets need them.
    void release();

private:
    void read_lists(record& in, facet_lists& all);
    void read_corners(record& in, std::vector<std::uint32_t>& list) const;
    void make_facets();

    bool is_wide_;  // corners of 32 bits, not 16
    std::unique_ptr<facet_lists> lists_;
    std::vector<ug_facet> facets_;
    std::atomic<bool> has_facets_ = false;
};
template <bool is_wide> struct stored_facet_topology final : ug_facet_topology {
    stored_facet_topology() : ug_facet_topology(is_wide) {}
};

}  // namespace voran
