/*
 * Builds UG_FEAT_THREAD blocks from two kinds of stored threads. A cut thread is read by a layout
 * and translated by a plain function. A symbolic thread has a class of its own, which reads the
 * main record and can also receive a plane as an optional member; its make_block joins the two,
 * looking for the start of the thread at a face first and at the plane next.
 */
#include "feature/thread.h"

#include "feature/feature_blocks.h"
#include "geometry/datums.h"
#include "geometry/topology.h"

#include <unordered_set>

namespace voran {
namespace {

constexpr int usual_kind = 1, outside = 5;

// The pointer leads into `text` itself, so the string must outlive the block and stay unchanged.
// Empty text is given as null.
const char* text_of(const std::string& text) { return text.empty() ? nullptr : text.c_str(); }

// A thread that is cut into the body.
struct stored_cut_thread {
    std::int32_t side = 0, kind = 0;
    std::vector<ref> faces;  // the thread itself, and where it begins
    ref pitch;
    std::vector<ref> angles, diameters;
    ref length;
    std::vector<ref> axis;  // a point and a direction
};

UG_FEAT_THREAD cut_thread_block(const ug_feature_record& feature, const stored_cut_thread& thread) {
    // An index past the end of a list yields a default value, so short lists need no checks below.
    auto value = [&](const std::vector<ref>& list, std::size_t i) {
        return i < list.size() ? value_of(feature, list[i]) : parameter_value{};
    };
    // Null for a missing entry and also for an object that is no face.
    auto face = [&](std::size_t i) {
        return i < thread.faces.size() ? dynamic_cast<ug_face*>(object_of(feature, thread.faces[i])) : nullptr;
    };
    UG_FEAT_THREAD block{};
    block.face = face(0);
    block.start_face = face(1);
    // Entries 0 to 2 of the stored axis are the point and 3 to 5 the direction; only the direction
    // goes into the block.
    for (std::size_t i = 0; i < 3; i++) block.axis[i] = value(thread.axis, i + 3).number;
    block.pitch = name_of(feature, thread.pitch);
    block.angle = value(thread.angles, 0).name;
    block.major_diameter = value(thread.diameters, 0).name;
    block.minor_diameter = value(thread.diameters, 1).name;
    block.length = value_of(feature, thread.length).number;
    block.is_usual_kind = thread.kind == usual_kind;
    block.is_outside = thread.side == outside;
    return block;
}

// Faces that were replaced keep a layer or a status of their own; those that took their place are their sources.
bool is_in_use(const ug_face& face) {
    // Both tests below must hold: layer 10 with status 1 is in use, layer 10 with status 130 is
    // not, and layer 257 is not, whatever its status.
    constexpr std::uint16_t replaced[] = {0, 2, 6, 130, 258};
    return face.layer <= 256 && std::ranges::find(replaced, face.status) == std::end(replaced);
}

// Follows `attribute_source` to the first face in use, which can be the stored one itself. If the
// chain ends or returns to a face already met, the stored face is the answer after all: with A and
// B pointing at each other and neither in use, starting at A gives A. An object that is neither a
// face nor a ug_dplane gives null.
ug_entity* start_of(ug_entity* stored) {
    auto* first = dynamic_cast<ug_face*>(stored);
    if (!first) return dynamic_cast<ug_dplane*>(stored);
    std::unordered_set<const ug_face*> met;
    for (auto* face = first; face && met.insert(face).second; face = face->link<ug_face>(face->attribute_source))
        if (is_in_use(*face)) return face;
    return first;
}

struct ug_symbolic_thread final : exported_parameters<UG_FEAT_THREAD> {
    stored_thread thread;
    ref plane;  // where the thread begins, when that is no face

    void read(record& in) override { in.read<"$thread'thread'", feature_blocks>(thread); }
    void take_option(record&, const optional_member& member, stored_values&& value) override {
        // The first m_plane that has a link wins; later ones change nothing.
        if (member.member == "m_plane" && !plane && !value.links.empty()) plane = value.links[0];
    }
    std::vector<ug_expression*> expressions() const override {
        return expressions_in(std::array{thread.length, thread.pitch, thread.angle, thread.major_diameter, thread.minor_diameter,
                                         thread.drill_diameter});
    }

protected:
    UG_FEAT_THREAD make_block() override {
        auto name = [&](ref stored) { return name_of(*feature, stored); };
        ug_entity* start = start_of(object_of(*feature, thread.start_face));
        // C++ wants these initialisers in the order in which UG_FEAT_THREAD declares its members.
        // `plane` counts just when start_of gives null. With has_full_length 1 the length is given
        // as 0, whatever was stored; with other values it is looked up.
        return {.face = dynamic_cast<ug_face*>(object_of(*feature, thread.face)),
                .start_face = start ? start : feature->target<ug_plane>(plane),
                .axis = {thread.values[0], thread.values[1], thread.values[2]},
                .pitch = name(thread.pitch),
                .angle = name(thread.angle),
                .major_diameter = name(thread.major_diameter),
                .minor_diameter = name(thread.minor_diameter),
                .length = thread.has_full_length == 1 ? 0 : value_of(*feature, thread.length).number,
                .is_usual_kind = thread.kind == usual_kind,
                .is_outside = thread.side == outside,
                .flag = thread.flag == 1,
                .has_full_length = thread.has_full_length == 1,
                .starts = thread.starts,
                .standard = text_of(thread.standard),
                .method = text_of(thread.method),
                .size = text_of(thread.size),
                .drill_diameter = name(thread.drill_diameter)};
    }
};

constexpr parameter_class rows[] = {
    {"THD_PARMS",
     make_parameters<"b i i'side' i i'kind' i b [r]'faces' r'pitch' [r]'angles' [r]'diameters' r'length' [r]'axis' [r] r",
                     cut_thread_block>},
    {"SYMB_THD_PARMS", [] { return std::unique_ptr<feature_parameters>(std::make_unique<ug_symbolic_thread>()); }},
};

}  // namespace

const std::span<const parameter_class> thread_parameters = rows;

}  // namespace voran
