/*
 * Reads datums, compound datums, datum targets and the frame rows that refer to them, and works
 * out their labels. The class name in the record chooses the fields that are filled, and kind()
 * and is_target() go by it. A label is made on first demand under the part's lock and then kept,
 * since targets, frame rows and the host ask for it. The fill methods give the host a target's
 * values, partly as pointers to data that the datum goes on owning.
 */
#include "dimension/datum.h"

#include "dimension/gdt_feature.h"
#include "dimension/gdt_instance.h"
#include "dimension/tolerance_blocks.h"
#include "geometry/datums.h"
#include "geometry/points.h"
#include "part/model_objects.h"
#include "voran/type.h"

#include <algorithm>

namespace voran {
namespace {

// The names have to agree with those in ug_tol_datum::read. One that is read but absent here has
// kind -1, and is_target() takes it for a target, as it rules out just the empty name and the two
// datum kinds.
constexpr std::pair<std::string_view, UG_GDT_KIND> datum_kinds[] = {
    {"TOL_FEAT_datum_ident_parms", UG_GDT_DATUM_KIND},          {"TOL_FEAT_co_datum", UG_GDT_COMPOUND_DATUM_KIND},
    {"TOL_FEAT_target_point", UG_GDT_TARGET_POINT_KIND},        {"TOL_FEAT_target_line", UG_GDT_TARGET_LINE_KIND},
    {"TOL_FEAT_cylindrical_area", UG_GDT_TARGET_CYLINDER_KIND}, {"TOL_FEAT_rectangular_area", UG_GDT_TARGET_RECTANGLE_KIND},
    {"TOL_FEAT_circular_area", UG_GDT_TARGET_CIRCLE_KIND},      {"TOL_FEAT_annular_area", UG_GDT_TARGET_CIRCLE_KIND},
    {"TOL_FEAT_user_defined_area", UG_GDT_TARGET_AREA_KIND},
};

void copy_point(const ug_entity& owner, ref point, double* to) {
    // Without a point the array stays as the caller left it.
    if (const auto* found = owner.link<ug_point>(point)) std::ranges::copy(found->position, to);
}

double size_of(const ug_entity& owner, const stored_number& size) {
    const auto* number = owner.link<ug_scalar>(size.cache.value);
    return number ? number->value : 0;
}

// The datum that is taken from a feature, which may have many targets; null for none.
const ug_tol_datum* datum_of(const ug_entity& feature) {
    return feature.part->known_about<const ug_tol_datum*>(feature, [&]() -> const ug_tol_datum* {
        // The last datum related to the feature wins. Targets are passed over because they take
        // their label from this answer: a target found here could ask for its own label without
        // end.
        const std::vector<ug_entity*>& named = feature.part->related(relation::tolerance, feature);
        for (auto by = named.rbegin(); by != named.rend(); ++by)
            if (const auto* datum = dynamic_cast<const ug_tol_datum*>(*by); datum && !datum->is_target()) return datum;
        return nullptr;
    });
}

}  // namespace

// --- datums

void ug_tol_datum::read(record& in) {
    in.read<
        "$feature <TOL_FEAT_datum_ident_parms: [r]'features' <_: r'label'> | TOL_FEAT_co_datum: [r]'members' "
        "| TOL_FEAT_target_point: i'number' 2r r'point' "
        "| TOL_FEAT_target_line TOL_FEAT_cylindrical_area: i'number' r'point' r'second point' "
        "| TOL_FEAT_rectangular_area TOL_FEAT_circular_area TOL_FEAT_annular_area: i'number' 2r r'point' r'orientation' 2r b'flag' "
        "$number'first size' $number'second size' "
        "| TOL_FEAT_user_defined_area: i'number' 2r r'point' 3r b'flag' [r]'boundary'>'definition'",
        tolerance_blocks>(definition);
}

std::int32_t ug_tol_datum::kind() const {
    for (const auto& [name, kind] : datum_kinds)
        if (definition.kind == name) return kind;
    return -1;
}

bool ug_tol_datum::is_target() const {
    return !definition.kind.empty() && kind() != UG_GDT_DATUM_KIND && kind() != UG_GDT_COMPOUND_DATUM_KIND;
}

ug_tol_datum* ug_tol_datum::component(ref member) const {
    const auto* reference = link<ug_tol_multiple_ref>(member);
    return reference ? link<ug_tol_datum>(reference->datum) : nullptr;
}

const std::string& ug_tol_datum::label() const {
    // A target asks another datum for its label while this lock is held, so the lock has to be one
    // that the same thread can take again.
    std::scoped_lock hold(part->lock);
    if (!label_) {
        // label_ is set last: if making or charging throws, the next call starts afresh. An empty
        // text is kept too, since the optional tells it from a label not yet made.
        std::string made = make_label();
        charge(made.size());
        label_ = std::move(made);
    }
    return *label_;
}

std::string ug_tol_datum::make_label() const {
    std::string text;
    std::vector<const ug_tol_datum*> asked = {this};
    add_letters(text, asked);
    if (!is_target()) return text;
    // The letters gathered so far are a target's fallback. Its label comes from the last related
    // feature that has a datum.
    const std::vector<ug_entity*>& features = part->related(relation::tolerance, *this);
    for (auto feature = features.rbegin(); feature != features.rend(); ++feature)
        if (const ug_tol_datum* datum = datum_of(**feature)) return datum->label();
    return text;
}

// Members that consist of others bring theirs along, each once: a damaged file may name a datum as its own member, or again and again.
void ug_tol_datum::add_letters(std::string& to, std::vector<const ug_tol_datum*>& asked) const {
    constexpr std::size_t most = 100;
    const std::string own = word_of(*this, definition.label);
    check_size(to.size() + own.size());
    // A compound datum without a label of its own leaves the text empty, so its members A and B
    // add "A" and then "-B".
    if (!own.empty()) to += (to.empty() ? "" : "-") + own;
    for (ref member : definition.members) {
        // The limit counts the entries looked at, missing and repeated ones included, and is
        // shared by the whole descent. So it bounds the depth as well as the length of a damaged
        // list.
        if (asked.size() == most) return;
        const ug_tol_datum* datum = component(member);
        const bool is_new = datum && std::ranges::find(asked, datum) == asked.end();
        asked.push_back(datum);
        if (is_new) datum->add_letters(to, asked);
    }
}

VORAN_ERROR datum_answers::GetLabel(UG_GDT_DATUM_LABEL* label) {
    if (label) *label = {};
    return guarded([&] {
        throw_error(datum_.check_document_active());
        if (!label) return;
        // The text belongs to the datum's kept label, so the host gets a pointer and no copy. Of
        // several symbols related to the datum, the last gives the value.
        UG_GDT_DATUM_LABEL found{datum_.label().c_str(), 0, 4};
        for (const ug_entity* by : datum_.part->related(relation::tolerance, datum_))
            if (const auto* symbol = dynamic_cast<const ug_tol_ident_instance*>(by)) found.value = symbol->label_value;
        *label = found;
    });
}

UG_ITERATOR* datum_answers::GetFeatures() {
    if (datum_.definition.features.empty() || datum_.check_document_active() != VORAN_OK) return nullptr;
    return features_.get_if_possible(*datum_.part, [&] { return linked<ug_tol_feature>(datum_, datum_.definition.features); });
}

UG_ITERATOR* datum_answers::GetComponentDatums() {
    if (datum_.definition.members.empty() || datum_.check_document_active() != VORAN_OK) return nullptr;
    return components_.get_if_possible(*datum_.part, [&] {
        std::vector<ug_tol_datum*> found;
        for (ref member : datum_.definition.members) found.push_back(datum_.component(member));
        return found;
    });
}

// --- datum targets

template <class Target> void ug_tol_datum::fill_common(Target& target, double* point) {
    target.datum = this;
    target.number = definition.number;
    copy_point(*this, definition.point, point);
}

void ug_tol_datum::fill(UG_GDT_TARGET_POINT& target) { fill_common(target, target.point); }

void ug_tol_datum::fill(UG_GDT_TARGET_LINE& target) {
    fill_common(target, target.points[0]);
    copy_point(*this, definition.second_point, target.points[1]);
}

void ug_tol_datum::fill(UG_GDT_TARGET_AREA& target) {
    fill_common(target, target.point);
    target.flag = definition.flag != 0;
    const auto* frame = link<ug_xform>(definition.orientation);
    // The matrix is made once and kept, because the host gets a pointer to it; the lock stops two
    // threads from making it at the same time. Without a frame the pointer is null.
    std::scoped_lock hold(part->lock);
    if (frame && !orientation_) orientation_ = std::make_unique<ug_matrix4X4>(frame->placement());
    target.orientation = orientation_.get();
    target.sizes[0] = size_of(*this, definition.first_size);
    target.sizes[1] = size_of(*this, definition.second_size);
}

void ug_tol_datum::fill(UG_GDT_TARGET_USER_AREA& target) {
    fill_common(target, target.point);
    target.flag = definition.flag != 0;
    if (definition.boundary.empty()) return;
    target.boundary = boundary_.get(*part, [&] { return linked<ug_entity>(*this, definition.boundary); });
}

// --- datum reference frames

void ug_tol_feat_drf_single::read(record& in) {
    // There are three places whether used or not. For one without a reference datums_in gives an
    // empty list, so the numbers of the others do not shift.
    in.read<"$feature s 3<TOL_FEAT_datum_ref: r'datum' [r]'modifiers' [r]'members' r | _: >'references'", tolerance_blocks>(
        references);
}

// Modifiers hold for all datums of a place, and are drawn behind the last one.
std::vector<frame_row::datum> ug_tol_feat_drf_single::datums_in(std::size_t place) const {
    const reference& of = references[place];
    std::vector<frame_row::datum> found;
    // A datum named directly hands its object on; the members of a compound place give their label
    // with a null object.
    auto add = [&](const ug_tol_datum& datum, UG_ENTITY* object) {
        charge(sizeof(frame_row::datum) + datum.label().size());
        found.push_back({datum.label(), {}, {}, object});
    };
    if (auto* datum = link<ug_tol_datum>(of.datum)) add(*datum, datum);
    for (ref member : of.members)
        if (const auto* datum = link<ug_tol_datum>(member)) add(*datum, nullptr);
    // This comes last because the modifiers go to the last datum found. With members A and B and
    // one modifier, A has no condition and B has one. A word that is not known adds `none`, and
    // without a datum the modifiers are dropped.
    for (ref modifier : of.modifiers)
        if (!found.empty())
            found.back().conditions.push_back(material_condition_of(word_of(*this, modifier)).value_or(material_condition::none));
    return found;
}

// Many frames may refer to the same datums.
const frame_row::places& ug_tol_feat_drf_single::datums() const {
    return part->known_about<frame_row::places>(*this, [&] {
        return frame_row::places{datums_in(0), datums_in(1), datums_in(2)};
    });
}

}  // namespace voran

UG_GDT_DATUM* UG_GDT_DATUM::cast(UG_ENTITY* entity) { return voran::cast_active<UG_GDT_DATUM>(entity); }
