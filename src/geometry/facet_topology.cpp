/*
 * Turns a stored topology record into flat lists of corners and hands them out facet by facet.
 * Reading replaces the stored ends and colour runs by entries for single facets, then brings the
 * corner numbers into range, for which it looks up the points of the same section. The lists can
 * be freed and are read again from the record when needed, until a facet is first asked for. From
 * then on they stay, because facets and the pointers given to hosts lead into them.
 */
#include "geometry/facet_topology.h"

#include "geometry/geometry_blocks.h"
#include "part/part.h"

#include <algorithm>
#include <numeric>

namespace voran {
namespace {

// Facets are stored by the place where the corners of each end, since NX 4 in 24 bits. No facet has more corners than its record bytes.
std::vector<std::int32_t> sizes_of(const std::vector<std::int32_t>& ends, const record& in) {
    std::vector<std::int32_t> sizes;
    std::int32_t begin = 0;
    for (std::int32_t end : ends) {
        if (in.version >= 23) end &= 0xFFFFFF;
        // Ends of 3, 7, 7 and 12 give sizes of 3, 4 and 5, as a zero or repeated end adds no
        // facet.
        if (end == 0 || end == begin) continue;
        if (end < begin || static_cast<std::size_t>(end) > in.position()) throw VORAN_READ_FAILED;
        sizes.push_back(end - begin);
        begin = end;
    }
    return sizes;
}

// Colours are stored as pairs: the first facet, and in the high half of the second number the colour from there on.
std::vector<std::uint32_t> colours_of(const std::vector<std::uint32_t>& runs, std::size_t facets) {
    // With six facets, runs that give 5 from facet 0 and 7 from facet 4 make 5, 5, 5, 5, 7, 7.
    // Facets before the first run get UINT32_MAX.
    std::vector<std::uint32_t> colours;
    std::uint32_t colour = UINT32_MAX;
    for (std::size_t i = 0; i + 1 < runs.size(); i += 2) {
        std::size_t first = std::min<std::size_t>(runs[i], facets);
        if (first > colours.size()) colours.resize(first, colour);
        // The sign is extended, so 0xFFFF becomes UINT32_MAX, which stands for no colour; when the
        // last run says so, the list ends early.
        colour = static_cast<std::uint32_t>(static_cast<std::int16_t>(runs[i + 1] >> 16));
    }
    if (colour != UINT32_MAX) colours.resize(facets, colour);
    return colours;
}

// A number that is too large has flags in its high bits.
void settle(std::vector<std::uint32_t>& list, std::size_t corners, std::size_t count, std::uint32_t without_flags) {
    for (std::uint32_t& number : list) {
        // Numbers in range are never masked, so a valid one that needs these bits survives. With
        // 100 vertices and a mask of 0x3FFF, 0x4005 becomes 5.
        if (number >= count) number &= without_flags;
        if (number >= count) number = UINT32_MAX;
    }
    // An empty list stays empty, which tells give() to use the missing corners. Any other gets one
    // entry per corner, so first_corner_ fits them all.
    if (!list.empty()) list.resize(corners, UINT32_MAX);
}

}  // namespace

// --- facets

ug_facet::ug_facet(const ug_facet_topology& owner, const facet_lists& all, std::size_t number, std::size_t first_corner)
    : owner_(owner),
      all_(all),
      first_corner_(first_corner),
      size_(static_cast<std::uint32_t>(all.sizes[number])),
      colour_(number < all.colours.size() ? static_cast<std::uint16_t>(all.colours[number]) : UINT16_MAX) {}

std::uint32_t ug_facet::GetIndexCount() { return owner_.when_active(size_); }
std::uint32_t ug_facet::GetColorIndex() { return owner_.when_active<std::uint32_t>(colour_); }
UG_COLOR* ug_facet::GetColorEntry() { return owner_.when_active(owner_.part->colour(colour_)); }

void ug_facet::give(const std::vector<std::uint32_t>& list, const std::uint32_t*& corners) const {
    corners = owner_.when_active(list.empty() ? all_.missing.data() : list.data() + first_corner_);
}

// --- the record

void ug_facet_topology::read(record& in) {
    // A new set is filled and put in place at the end, so a failed read leaves the former lists as
    // they were.
    auto all = std::make_unique<facet_lists>();
    in.read<"2h 6d'tolerances' 4d">(tolerances);
    read_lists(in, *all);
    // Until here `sizes` holds the stored ends. The colours and neighbours need the number of
    // facets, and the corner lists the sum of the sizes, so this comes first.
    all->sizes = sizes_of(all->sizes, in);
    all->colours = colours_of(all->colours, all->sizes.size());

    std::size_t corners = std::accumulate(all->sizes.begin(), all->sizes.end(), std::size_t{0});
    if (facet_count == 0) charge(corners * 3 * sizeof all->vertices[0]);  // not when they are read again
    const ug_facet_points* known = points();
    // A point takes three numbers, hence the division. Without points the count is 0, and every
    // vertex and normal becomes UINT32_MAX.
    settle(all->vertices, corners, known ? known->vertices.size() / 3 : 0, is_wide_ ? 0xFFFF : 0x3FFF);
    settle(all->normals, corners, known ? known->normals.size() / 3 : 0, is_wide_ ? 0xFFFF : 0x3FFF);
    settle(all->neighbours, corners, all->sizes.size(), is_wide_ ? 0x7FFFFFFF : 0x7FFF);
    facet_count = static_cast<std::uint32_t>(all->sizes.size());
    lists_ = std::move(all);
}

// Nearly every release has its own order of these fields, and so have the test builds of NX 3. One of them lacks the flag.
void ug_facet_topology::read_lists(record& in, facet_lists& all) {
    if (part->saved_by().number <= 21) in.version = part->saved_by().number;
    if (in.version <= 16) {
        in.read<"b [i] r s [i]'ends'">(all.sizes);
        read_corners(in, all.vertices);
        read_corners(in, all.neighbours);
        read_corners(in, all.normals);
        in.read<"b r 2s i r'model' 3i i'number' 2b b'flag'">(model, number, flag);
        return;
    }
    // The arguments stand in the order in which their names first appear in the whole text, not in
    // that of one release: 'colours' comes last because 17 lacks it.
    in.read<
        "17:(d b r s [i]'ends' 2s [i] r 2i i'number' 3i r'model' 3i 2h 3b b'flag' 2b) "
        "18:(d b h r 3s [i]'colours' [i]'ends' r i'number' 3i r'model' 5i 2h b b'flag' 4b) "
        "19:(d b h r 3s [i]'colours' [i]'ends' r i'number') "
        "20:(d [i] h r 3s [i]'colours' [i]'ends' 2r 2i r'model' 5i i'number' i 2h 3b b'flag' 2b) "
        "21:(d @3.0.0.11 3.0.0.13 3.0.0.16 3.0.0.17:(b h) @3.0.0.18:(d h) @!3.0.0.11 3.0.0.13 3.0.0.16 3.0.0.17 3.0.0.18:2d "
        "r 3s [i]'colours' [i]'ends' 2r [r] @3.0.0.13:(b h) @3.0.0.13 3.0.0.16 3.0.0.17 3.0.0.18:i "
        "@!3.0.0.13 3.0.0.16 3.0.0.17 3.0.0.18:h r'model' 5i i'number' @3.0.0.13:(2i b'flag' 2b) @3.0.0.16:(6i h b) "
        "@3.0.0.17:(4i h 2b b'flag') @3.0.0.18:(3i 2h b b'flag') @!3.0.0.13 3.0.0.16 3.0.0.17 3.0.0.18:(6i 2h b'flag' 3b) 3b) "
        "22+:(3d r -25:3s 26+:s -25:[i]'colours' [i]'ends' -25:i r -27:[i] 28+:[r] h "
        "-23:(r'model' 5i i'number' 6i) 24:(b [i] 4i i'number' 6i r'model' i) 25:([i] 5i i'number' 5i r r'model') "
        "26+:(2s [i]'colours' r [i] 3i i'number' i r'model' 7i 28+:i) 2h 4b b'flag' 2b)">(all.sizes, number, model, flag,
                                                                                          all.colours);
    // In version 19 a number of -1 means that more fields follow, among them another number, which
    // replaces it.
    if (in.version == 19 && number == -1) {
        in.read<"2i r'model' 5i i'number' 2i 2b b'flag' 3b">(model, number, flag);
    } else if (in.version == 19) {
        in.read<"3i r'model' 5i 2h @1.0.0:(b b'flag' 4b) @!1.0.0:(3b b'flag' 2b)">(model, flag);
    }
    read_corners(in, all.vertices);
    read_corners(in, all.normals);
    read_corners(in, all.neighbours);
    if (in.version >= 21 && in.left() > 0) is_wide_ ? in.read<"2[i]">() : in.read<"2[h]">();
}

void ug_facet_topology::read_corners(record& in, std::vector<std::uint32_t>& list) const {
    is_wide_ ? in.read<"[i]'corners'">(list) : in.read<"[h]'corners'">(list);
}

const ug_facet_points* ug_facet_topology::points() const {
    auto stored = store->objects_of("FACET_float_model_data");
    if (stored.empty()) stored = store->objects_of("FACET_double_model_data");
    return stored.empty() ? nullptr : dynamic_cast<const ug_facet_points*>(stored[0].get());
}

// --- on request

facet_lists& ug_facet_topology::lists() {
    if (!lists_) {
        record in(store->classes(), index);
        read(in);
    }
    return *lists_;
}

ug_facet* ug_facet_topology::facet(std::int32_t number) {
    // This check takes no lock, so make_facets() repeats it under the lock in case another thread
    // was first.
    if (!has_facets_) make_facets();
    return number >= 0 && static_cast<std::size_t>(number) < facets_.size() ? &facets_[static_cast<std::size_t>(number)]
                                                                            : nullptr;
}

void ug_facet_topology::make_facets() {
    std::scoped_lock hold(part->lock);
    if (has_facets_) return;
    const std::vector<std::int32_t>& sizes = lists().sizes;
    if (!sizes.empty()) lists_->missing.assign(static_cast<std::size_t>(std::ranges::max(sizes)), UINT32_MAX);
    facets_.reserve(sizes.size());
    // Sizes of 3, 4 and 5 put the first corners at 0, 3 and 7.
    std::size_t corner = 0;
    for (std::int32_t size : sizes) {
        facets_.emplace_back(*this, *lists_, facets_.size(), corner);
        corner += static_cast<std::size_t>(size);
    }
    // Set last, so that a thread that sees it without the lock finds all facets in place.
    has_facets_ = true;
}

void ug_facet_topology::release() {
    std::scoped_lock hold(part->lock);
    if (!has_facets_) lists_ = nullptr;
}

}  // namespace voran
