/*
 * Fills centerlines from a part and answers what hosts ask about them. Reading leaves the fields
 * in `ug_centerline`: `read` takes the body, while `take_record` and `take_option` add what
 * arrives on its own. The answers object only refers to its centerline, so most answers are fields
 * turned into the numbering of the host. Associations and default values are worked out on demand,
 * since both follow links to other objects.
 */
#include "annotation/centerline.h"

#include "annotation/attached_objects.h"
#include "annotation/components.h"
#include "annotation/drawing_style.h"
#include "geometry/curves.h"
#include "object/guard.h"

#include <algorithm>
#include <unordered_set>

namespace voran {

void ug_centerline::read(record& in) {
    read_common(in);
    if (in.left() == 0) return;  // those of the releases before NX 7.5 have no values
    in.read<"[d]'values'">(values);
    // Here the centre stands where other kinds go on with their option, so this kind leaves early
    // and its `option` and `curve` keep their defaults.
    if (subtype == UG_ANNOTATION_PMI_BOLT_CENTERLINE) return in.read<"2b 3d'centre'">(centre);
    if (in.left() == 0) return;  // those around a circle may end here
    in.read<"28+:(b'option' b)">(option);
    if (subtype == UG_ANNOTATION_LINE_CENTERLINE || subtype == UG_ANNOTATION_PMI_LINE_CENTERLINE) in.read<"33+:r">();
    if (subtype == UG_ANNOTATION_CYLINDER_CENTERLINE || subtype == UG_ANNOTATION_PMI_CYLINDER_CENTERLINE)
        in.read<"r'curve' b">(curve);
}

void ug_centerline::take_record(record& in, std::string_view kind) {
    // The places matter to the answers below: `sizes[1]` is the default value at the ends,
    // `sizes[2]` and `sizes[3]` are the two sizes, `codes[1]` is the pen width and `codes[3]` the
    // colour.
    if (kind == "PBCLN4") in.linked<"PBCLN4">(sizes, codes);
    else ug_annotation::take_record(in, kind);
}

void ug_centerline::take_option(record& in, const optional_member& member, stored_values&& value) {
    if (member.member == "m_smartCenter" && !value.links.empty()) smart_centre = value.links[0];
    else ug_annotation::take_option(in, member, std::move(value));
}

std::vector<attached_object> ug_centerline::touched(asked_objects& asked) const {
    std::vector<attached_object> found = ug_annotation::touched(asked);
    // The other annotation is itself a drawn object, so `find_concerned` goes on through it to the
    // geometry behind it.
    if (auto* other = link<ug_annotation>(smart_centre)) found.push_back({other});
    return found;
}

std::vector<attached_object> ug_centerline::held() const {
    std::vector<attached_object> found = geometry_of(*this);
    std::unordered_set<const ug_entity*> known;
    // Only the object is compared, not its component: A, B, A leaves A, B, and an object held
    // through two components counts once.
    std::erase_if(found, [&](const attached_object& held) { return !known.insert(held.object).second; });
    return found;
}

// --- what hosts get

VORAN_ERROR centerline_answers::GetAssociations(std::int32_t& count, UG_ASSOCIATION_RECORD*& associations) {
    count = 0;
    associations = nullptr;
    return guarded([&] {
        association_list found;
        for (const attached_object& object : centerline_.held()) found.add(object);
        // The list and its paths end with this block, so the host gets a copy of its own. The
        // count is set after that, so a failing copy leaves it at 0.
        associations = host_associations(found.records());
        count = found.count();
    });
}

VORAN_ERROR centerline_answers::GetColor(UG_COLOR*& color) {
    std::int32_t number = centerline_.codes[3];
    // Colour 0 or below gives null, still with `VORAN_OK`.
    color = number > 0 ? centerline_.part->colour(static_cast<std::size_t>(number)) : nullptr;
    return VORAN_OK;
}

VORAN_ERROR centerline_answers::GetLineWidth(std::uint32_t& width) {
    // Pens count from 1 and have two ranges: 1, 2, 3 become 1, 2, 0, and 6 to 14 become 0 to 8.
    // All else, such as 4, gives 0.
    width = static_cast<std::uint32_t>(host_pen_width(centerline_.codes[1], 0));
    return VORAN_OK;
}

VORAN_ERROR centerline_answers::GetSize1(double& size) {
    size = centerline_.sizes[2];
    return VORAN_OK;
}

VORAN_ERROR centerline_answers::GetSize2(double& size) {
    size = centerline_.sizes[3];
    return VORAN_OK;
}

// Without values of its own a centerline has the same one at all its ends.
static const std::vector<double>& default_values_of(const ug_centerline& centerline) {
    return centerline.part->known_about<std::vector<double>>(centerline, [&] {
        constexpr std::int32_t straight[] = {UG_ANNOTATION_LINE_CENTERLINE, UG_ANNOTATION_BOLT_CENTERLINE,
                                             UG_ANNOTATION_PMI_LINE_CENTERLINE, UG_ANNOTATION_PMI_BOLT_CENTERLINE};
        const bool is_straight = std::ranges::count(straight, centerline.subtype) != 0;
        // Straight ones get two values for each object held and two more: three objects give 8,
        // one gives 4. The lower limit matters when nothing is held, where the sum would be 2. The
        // other kinds get 2.
        const std::size_t count = is_straight ? std::max<std::size_t>(2 * centerline.held().size() + 2, 4) : 2;
        return std::vector<double>(count, centerline.sizes[1]);
    });
}

VORAN_ERROR centerline_answers::GetValues(std::uint32_t& count, const double*& values) {
    count = 0;
    values = nullptr;
    return guarded([&] {
        // The host gets a pointer to these values, not a copy, so whichever vector is chosen must
        // outlive the call.
        const std::vector<double>& given = centerline_.values.empty() ? default_values_of(centerline_) : centerline_.values;
        count = static_cast<std::uint32_t>(given.size());
        values = given.data();
    });
}

VORAN_ERROR centerline_answers::GetOption(std::uint8_t& option) {
    option = centerline_.option != 0;
    return VORAN_OK;
}

VORAN_ERROR centerline_answers::IsFull(std::uint8_t& is_full) {
    is_full = centerline_.is_full;
    return VORAN_OK;
}

VORAN_ERROR centerline_answers::GetCurve(UG_ENTITY*& curve) {
    curve = centerline_.link<ug_bcurve>(centerline_.curve);
    return VORAN_OK;
}

// A record for each point that is stored with the last circle.
std::vector<UG_CIRCLE_RECORD> circles_of(const ug_annotation& annotation) {
    std::vector<UG_CIRCLE_RECORD> circles;
    auto component_of = [&](const drawn_arc& arc) { return annotation.link<ug_ann_arc>(arc.component); };
    // Searched from the end, so the last arc that links a `ug_ann_arc` counts; arcs without one
    // are passed over.
    const auto arc = std::find_if(annotation.arcs.rbegin(), annotation.arcs.rend(), component_of);
    if (arc == annotation.arcs.rend()) return circles;
    const ug_ann_arc& component = *component_of(*arc);
    const plane_axes axes = annotation.axes();
    // The arc stores only x and y; its height in the plane is taken from the origin of the
    // annotation.
    vec3 centre = axes.to_model({arc->circle[0], arc->circle[1], axes.to_plane(annotation.common.origin)[2]});
    const auto* centerline = dynamic_cast<const ug_centerline*>(&annotation);
    if (centerline && centerline->subtype == UG_ANNOTATION_PMI_BOLT_CENTERLINE) centre = centerline->centre;
    // Two values make a record, and an odd one at the end is left out: five values give two
    // circles, all with the same centre and radius.
    for (std::size_t i = 0; i + 1 < component.values.size(); i += 2) {
        UG_CIRCLE_RECORD& circle = circles.emplace_back();
        circle.style = host_style(component.pen.font, component.pen.width);
        circle.kind = component.subtype;
        std::ranges::copy(centre, circle.center);
        circle.value_1 = component.values[i], circle.value_2 = component.values[i + 1];
        circle.radius = arc->circle[2];
    }
    return circles;
}

}  // namespace voran
