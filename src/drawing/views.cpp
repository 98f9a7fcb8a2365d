/*
 * Reads views from the part through layout strings, in which a range such as 25+ limits what
 * follows to those versions. The record gives a view its kind first, and the kind decides which
 * further pieces are read. Matrix, sheet, lights and objects come apart from that, through
 * take_references. Once these links are there, connect_views can note for an object the views that
 * it stands in.
 */
#include "drawing/views.h"

#include "drawing/drawing_blocks.h"
#include "geometry/geometry.h"

#include <algorithm>

namespace voran {
namespace {

// Links of views. The same link has another bit at its other end.
enum link_code : std::uint32_t {
    objects_in_view = 0x08010181,
    lights_of_view = 0x08015F41,
    shown_sheet = 0x28010B21,
};

// A view on a sheet. Below NX 5 the end of its record is unknown.
void read_view_on_sheet(record& in, ref& component) {
    // Just the component is kept; the rest is named to bring the record to the place where the
    // addition of the kind starts. Branches 21-25 and 26+ exclude each other, so both can fill the
    // same argument.
    in.read<
        "21-23:(20d 2b) 24:(21d b) 25:24d 21-24:2[x] 21-25:(r <VIEW_arbitrary_bounds: $bounds>) "
        "26+:(22d 30+:4d [d] <Drawing::ViewBoundary: $bounds> 4[r] r) 21+:2s 21-25:(2[d] s b 24+:b 25:(4b r h) 4f) "
        "26+:(b s b [r] r <Drawing::MemberView::InheritPmiParms: 2i r i b> 28+:x 28-29:h 29:h -29:2f) "
        "30+:(<Drawing::SingleLineRepresentation: [s] [b] 6[i]> 31+:r <Drawing::ShipDrawingObject: [s] [b] 12[i] b> "
        "33+:b 34+:(b r) 33+:([<Drawing::FaceCheckSum: 2q r h>] O) i) "
        "21-25:(3r x 21-23:x 25:(x i) r'component' 25:2r) 26+:(i 4r r'component' 34+:i 2r 33+:r 26-29:h) "
        "25:(25h 43b) 26-28:(29h 33b) 29:(29h 36b) 30:(30h 45b) 31:(33h 53b) 32:(34h 53b) 33:(36h 54b) 34+:(36h 53b)",
        drawing_blocks>(component);
}

// What follows for views of one kind. Views on a sheet of other kinds were never seen, and end here.
struct addition {
    ug_view::view_kind kind;
    void (*pass)(record& in);
};
// Views of kind model_view and those that show a sheet have no entry, so nothing is passed for
// them.
constexpr addition additions[] = {
    {ug_view::section_view, [](record& in) { in.read<"25:b">(); }},
    {ug_view::base_view, [](record& in) { in.read<"25:h">(); }},
    {ug_view::projected_view, [](record& in) { in.read<"h 31+:(r i)">(); }},
    {ug_view::detail_view, [](record& in) { in.read<"25:(r b) 26+:(3[r] r i b)">(); }},
    {ug_view::model_section_view, [](record& in) { in.read<"r 2h b">(); }},
    {ug_view::broken_view, [](record& in) { in.read<"b [r]">(); }},
};

}  // namespace

void ug_view::read(record& in) {
    in.read<"H S">();
    // The subtype still holds the stored kind here. A kind of 2 becomes a drafting view and 7 a
    // modeling view, while 10 and 11 get their number back.
    kind = std::exchange(subtype, UG_TYPE_DRAFTING_VIEW);
    if (shows_model()) subtype = UG_TYPE_MODELING_VIEW;
    if (shows_sheet()) subtype = kind;
    displayable = !shows_sheet();
    // The first NX 3 wrote the number of NX 2, but its views of the model are those of NX 3.
    if (shows_model() && in.version == 20 && part->saved_by().number == 21) in.version = 21;

    // Whatever the rest holds, there is a view with a name.
    is_readable([&] {
        in.read<"-29:h 30+:i 2h 3d'centre' 4d'bounds' d'back' d'front' d [i] h">(centre, bounds, back, front);
        if (!shows_sheet()) read_settings(in);
        const addition* added = std::ranges::find(additions, kind, &addition::kind);
        bool has_more = added != std::end(additions);
        if (shows_model()) read_model_view(in);
        else if (has_more) read_view_on_sheet(in, component);
        if (has_more) added->pass(in);
        in.read<"2h 2b">();
    });
}

void ug_view::read_settings(record& in) {
    // Lighting, flag and layout value are found here from version 21 on, and in read_model_view up
    // to 20. Both reads fill the same members.
    in.read<
        "h -21:7d 22-27:3d 28+:(d'scale' 3d'anchor') 21+:d'lighting' -21:x 22-27:d 30+:d 22+:$perspective'perspective' 22-24:(h 4x h) "
        "25+:(x O 4x) 15-21:3h 22-27:(h'flag' 2h) -20:h 21:(h'layout value' h h'flag' h) 22+:(h h'layout value' h) 25-27:h "
        "28+:(h'flag' 3h) 2b">(scale, anchor, lighting.value, perspective, lighting.flag, layout_value);
}

void ug_view::read_model_view(record& in) {
    // Bodies, originals, camera and section object start with version 25; older views leave them
    // empty.
    in.read<
        "-14:d'lighting' 15+:6d 15-20:d'lighting' 21-35:d 18-35:d 18-20:d 19-24:$sectioning'section' 19-20:h 25:h [$shading] "
        "18:$sectioning'section' @18.0.0.13:(-17:$sectioning'section' 19+:$sectioning'section') -14:(h'layout value' h) 15-17:(h h'layout value' 2h) 18:(h'flag' 2h h'layout value') 19:(h'flag' h h'layout value' h) "
        "20:(2h h'layout value' h h'flag') 21:5h 22-24:(4h x 2b 2h) 25:$sketch 28+:$sketch 25+:($environment x [r]'originals' "
        "[r]'bodies' <VIEW_reflection_data: 4d s i> r'camera' 26-27:h r'section object') 31+:<View::AdvancedStudio: b i 34+:3i> 25+:h "
        "29+:h 31+:[$shading] 33+:($environment h) 25+:(r h) b",
        drawing_blocks>(lighting.value, own_section, layout_value, lighting.flag, originals, bodies, camera, section_object);
}

// Single links take the first entry, so a list under their codes must not be empty; lights and
// objects take the whole list.
void ug_view::take_references(record& in, std::uint32_t code, const std::vector<ref>& links) {
    ug_entity_details::take_references(in, code, links);
    if (code == linked_matrix) matrix = links[0];
    if (code == shown_sheet) sheet = links[0];
    if (code == lights_of_view) lights = links;
    if (code == objects_in_view) objects = links;
}

void connect_views(ug_part& part) {
    for (ug_view* view : part.read_objects<ug_view>({"VIEW_base"})) {
        // As a result, an object listed just by the view of a sheet can still count as standing in
        // all views.
        if (view->shows_sheet()) continue;
        for (ref object : view->objects)
            if (const auto* shown = view->link<ug_entity>(object)) part.relate(relation::view, *shown, *view);
    }
}

}  // namespace voran
