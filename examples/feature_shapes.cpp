// What extrudes, sweeps, blends, booleans, sheets and primitives were made with.

#include "feature_text.h"

namespace {

// "unites with solid 40"
std::string operation_of(UG_FEAT_OPERATION operation, UG_ENTITY* body) {
    // The operation is the index into this list, so the order has to follow the values of
    // UG_FEAT_OPERATION. The empty first entry only fills the place before the three verbs.
    const char* verbs[] = {"", "unites with ", "subtracts from ", "intersects with "};
    // A missing body does not drop the verb: "subtracts from a body that is gone" still tells what
    // the feature did.
    return operation == UG_FEAT_NO_OPERATION ? "" : verbs[operation] + (body ? title_of(*body) : "a body that is gone");
}
// "makes solid 40" for the first feature of a body, which may say that it unites
std::string operation_of(const feature& f, UG_FEAT_OPERATION operation) {
    UG_ENTITY* object = f.all.GetRelatedObject(f.id);
    UG_BODY* body = UG_BODY::cast(object);
    UG_FEATURES* makers;
    // The value -1 stands for a feature with nothing before it in its body. Starting from 0 means
    // "not the first", so without a body the return below goes to operation_of, which copes with
    // null, and title_of never gets a null object.
    std::int32_t previous = 0;
    if (body && body->GetFeatures(makers) == VORAN_OK) makers->GetPreviousFeature(f.id, previous);
    return previous == -1 ? "makes " + title_of(*object) : operation_of(operation, object);
}

// --- primitives

std::string line_of(const feature& f, const UG_FEAT_BLOCK& block) {
    // The sizes are names of expressions, not numbers: length looks up the value and the formula
    // of each one in the part. A size without a name becomes an empty text, which joined leaves
    // out.
    return joined({"block", f.length("length", block.sizes[0]), f.length("width", block.sizes[1]),
                   f.length("height", block.sizes[2]), f.place(block.head), operation_of(f, block.operation)});
}
std::string line_of(const feature& f, const UG_FEAT_CYLINDER& cylinder) {
    return joined({"cylinder", f.length("diameter", cylinder.sizes[0]), f.length("height", cylinder.sizes[1]),
                   f.place(cylinder.head), operation_of(f, cylinder.operation)});
}
std::string line_of(const feature& f, const UG_FEAT_SPHERE& sphere) {
    return joined({"sphere", f.length("diameter", sphere.sizes[0]), f.place(sphere.head), operation_of(f, sphere.operation)});
}
std::string line_of(const feature& f, const UG_FEAT_CONE& cone) {
    return joined({"cone", f.place(cone.head), operation_of(f, cone.operation)});
}

// --- extrudes and sweeps

// An end without a name is no distance.
std::string end_of(const feature& f, const std::string& title, const char* end) {
    return end ? f.length(title, end) : title + " at a face or through the body";
}
std::string ends_of(const feature& f, const UG_FEAT_SWEEP_EXTRUDED& sweep) {
    // One expression that drives both ends is told once, and has to be found before the ends are
    // described one by one.
    if (sweep.start && sweep.start == sweep.end) return f.length("to both sides", sweep.end);
    // Without this case the last line would say the same about faces and bodies twice, once for
    // each end.
    if (!sweep.start && !sweep.end) return "between faces or through the body";
    // At least one end is a distance here. With a start of 5 mm and no name for the end this gives
    // "start 5 mm, end at a face or through the body".
    return joined({end_of(f, "start", sweep.start), end_of(f, "end", sweep.end)});
}
// The sides of a wall, as distances from the section
std::string wall_of(const feature& f, const char* first, const char* second) {
    // This compares the pointers and not the texts. If both are null there is no wall: the line
    // below then joins two empty parts to an empty text.
    if (first && first == second) return f.length("wall to both sides", first);
    // The title of the second side depends on the first one, which may be missing. Sides of 1 and
    // 3 mm give "wall from 1 mm, to 3 mm"; the second side alone gives "wall to 3 mm".
    return joined({f.length("wall from", first), f.length(first ? "to" : "wall to", second)});
}
std::string line_of(const feature& f, const UG_FEAT_SWEEP_EXTRUDED& sweep) {
    // Parts that do not apply leave no gap, because joined skips empty ones. An extrude without
    // names for a wall or a taper is told by its ends and its operation.
    return joined({"extrude", ends_of(f, sweep), wall_of(f, sweep.first_offset, sweep.second_offset),
                   f.angle("taper", sweep.taper_angle), operation_of(f, sweep.operation)});
}
std::string line_of(const feature& f, const UG_FEAT_SWEEP_REVOLVED& sweep) {
    return joined({"revolve", f.angle("start", sweep.start_angle), f.angle("end", sweep.end_angle),
                   wall_of(f, sweep.first_offset, sweep.second_offset), operation_of(f, sweep.operation)});
}
std::string line_of(const feature& f, const UG_FEAT_SWEEP_SWEPT& sweep) {
    return joined({"sweep of " + counted(sweep.section, "curve") + " along " + counted(sweep.guide, "curve"),
                   operation_of(f, sweep.operation)});
}
std::string line_of(const feature& f, const UG_FEAT_SWEEP_CABLE& cable) {
    // An inner diameter of 0 has a name too, so a null check alone would print it. if_any turns
    // such a name into null, and the part is left out.
    return joined({"cable along " + counted(cable.guide, "curve"), f.length("outer diameter", cable.outer_diameter),
                   f.length("inner diameter", f.if_any(cable.inner_diameter)), operation_of(f, cable.operation)});
}

// --- edges and faces

std::string line_of(const feature& f, const UG_FEAT_EDGE_BLEND& blend) {
    return joined({"edge blend", f.length("radius", blend.radius), counted(blend.set_count, "edge")});
}
std::string line_of(const feature& f, const UG_FEAT_FACE_BLEND& blend) {
    return joined({"face blend", f.length("radius", blend.radius),
                   counted(blend.first_faces, "face") + " with " + counted(blend.second_faces, "face")});
}
std::string line_of(const feature& f, const UG_FEAT_CHAMFER& chamfer) {
    // The mode decides which of the other two names counts. The one that does not belong to it is
    // passed as null, whatever the block holds there, so a chamfer with an angle shows no second
    // offset.
    const bool has_second = chamfer.mode == UG_FEAT_CHAMFER_TWO_OFFSETS;
    const bool has_angle = chamfer.mode == UG_FEAT_CHAMFER_OFFSET_AND_ANGLE;
    return joined({"chamfer", f.length("offset", chamfer.first_offset),
                   f.length("second offset", has_second ? chamfer.second_offset : nullptr),
                   f.angle("angle", has_angle ? chamfer.angle : nullptr), counted(chamfer.edges, "edge")});
}
std::string line_of(const feature& f, const UG_FEAT_TAPER& taper) {
    // item_count counts faces for these two kinds and edges for the others, so the kind has to
    // choose the word.
    const bool has_faces = taper.kind == UG_FEAT_TAPER_FROM_PLANE || taper.kind == UG_FEAT_TAPER_FACES;
    return joined({"taper", f.angle("angle", taper.angle), counted(taper.item_count, has_faces ? "face" : "edge")});
}
std::string line_of(const feature& f, const UG_FEAT_HOLLOW& hollow) {
    // counted puts the "s" at the end of the whole phrase, which works because the noun comes
    // last: "2 removed faces".
    return joined({"shell", f.length("thickness", hollow.thickness), counted(hollow.faces, "removed face")});
}
std::string line_of(const feature& f, const UG_FEAT_OFFSET& offset) {
    return joined({"offset", f.length("distance", offset.distance), counted(offset.faces, "face")});
}

// --- sheets and bodies

std::string line_of(const feature& f, const UG_FEAT_THICKEN_SHEET& sheet) {
    return joined({"thickened sheet", f.length("from", sheet.first_offset), f.length("to", sheet.second_offset)});
}
std::string line_of(const feature&, const UG_FEAT_SEW& sew) {
    // The target is optional: with 2 tools and none this is "sewn, 2 sheets".
    return "sewn, " + counted(sew.tools, "sheet") + (sew.target ? " to " + title_of(*sew.target) : "");
}
std::string line_of(const feature&, const UG_FEAT_TRIM_SHEET& trim) {
    return joined({"trimmed sheet", trim.boundary ? "at " + title_of(*trim.boundary) : ""});
}
std::string line_of(const feature& f, const UG_FEAT_SCALE& scale) {
    // A uniform scale is told by its first factor alone, as "scale, by 2". Otherwise all three
    // follow in the order of the array, as "scale, by 1, by 1, by 2".
    const bool is_uniform = scale.kind == UG_FEAT_SCALE_UNIFORM;
    return joined({"scale", f.factor("by", scale.factors[0]), f.factor("by", is_uniform ? nullptr : scale.factors[1]),
                   f.factor("by", is_uniform ? nullptr : scale.factors[2])});
}
std::string line_of(const feature& f, const UG_FEAT_BOOLEAN& boolean) {
    // When the block names no target, the body that the feature belongs to takes its place. With
    // tool 41 and target 40 a subtraction reads "solid 41 subtracts from solid 40".
    UG_ENTITY* target = boolean.target ? boolean.target : f.all.GetRelatedObject(f.id);
    return (boolean.tool ? title_of(*boolean.tool) + ' ' : "") + operation_of(boolean.operation, target);
}
std::string line_of(const feature&, const UG_FEAT_LINKED_BODY& linked) {
    return linked.part ? "linked from " + text_of(linked.part->GetFilePath()) : "linked from a part that is not loaded";
}

}  // namespace

// Asks the features for one kind of block after the other and describes the first one it gets. The
// result is empty if none of them fits, and sizes_of in features.cpp calls this only after
// hole_feature gave nothing.
std::string shape_feature(UG_FEATURES& features, std::uint32_t id, const length_unit& unit) {
    using all = UG_FEATURES;
    // line_of is a set of overloads and cannot be passed as one argument. The generic lambda puts
    // off the choice until first_line knows the type of the block.
    auto line = [](const feature& f, const auto& block) { return line_of(f, block); };
    // The order matters for a feature that answers to more than one getter: the first answer ends
    // the search. A new kind needs its getter here and a line_of for its block, or this does not
    // compile.
    return first_line({features, id, unit}, line, &all::GetSweepExtruded, &all::GetSweepRevolved, &all::GetSweepSwept,
                      &all::GetSweepCable, &all::GetEdgeBlend, &all::GetFaceBlend, &all::GetChamfer, &all::GetTaper,
                      &all::GetBlock, &all::GetCylinder, &all::GetSphere, &all::GetCone, &all::GetHollow, &all::GetOffset,
                      &all::GetThickenSheet, &all::GetSew, &all::GetTrimSheet, &all::GetScale, &all::GetBoolean,
                      &all::GetLinkedBody);
}
