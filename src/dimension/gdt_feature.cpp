/*
 * Reads tolerance features and answers how they hang together with faces, datums and each other.
 * After reading, a feature holds mere references, which the methods here resolve when asked.
 * connect_tolerances goes over the part and records who refers to whom; subfeatures depends on
 * these relations, so it finds nothing before that has run. features_on_same_faces works without
 * them, from a table of faces that is built once for the part.
 */
#include "dimension/gdt_feature.h"

#include "annotation/support_objects.h"
#include "dimension/datum.h"
#include "dimension/gdt_instance.h"
#include "dimension/tolerance_blocks.h"
#include "geometry/topology.h"

#include <algorithm>
#include <unordered_map>

namespace voran {
namespace {

// Both the relations and the table of shared faces are built from these classes, so a feature
// class that is missing here is left out of both.
const std::initializer_list<std::string_view> feature_classes = {"TOL_FEAT_feature", "TOL_FEAT_complex_feature",
                                                                 "TOL_FEAT_complex_subfeature"};

// Many features may have the same faces, so those that the part has are looked up once.
void relate_faces(ug_part& part, ug_tol_feature& feature, bool is_second) {
    const ug_face_set* set = feature.set_of(is_second);
    if (!set) return;
    // Both groups are looked up at once because the result is kept for the set, and a later call
    // may ask for the other group.
    const auto& faces = part.known_about<std::array<std::vector<ug_face*>, 2>>(*set, [&] {
        return std::array{linked<ug_face>(*set, set->faces[0]), linked<ug_face>(*set, set->faces[1])};
    });
    for (const ug_face* face : faces[is_second]) part.relate(relation::tolerance, *face, feature);
}

}  // namespace

void ug_tol_feature::read(record& in) {
    // Just the parts of a pattern that carry a name in quotes are stored, in the order of the
    // arguments; the rest is read past. Names and arguments have to be changed together.
    in.read<"$feature'common' h r'faces' [$rule] 2t s'definition' [r] 2r b b'has frames'", tolerance_blocks>(common, face_set,
                                                                                                             text, has_frames);
    // The list of frames is present in the data just when the flag is set, so reading it
    // regardless would shift all that follows.
    if (has_frames) in.read<"{r}'frames'">(frames);
    // This throws for an unknown class of tolerance, and the fields read below then keep their
    // empty defaults.
    tolerance.read(in, *this);
    in.read<
        "[r]'tolerances' [r]'instances' h r'keywords' <TOL_FEAT_region_def: r'object' 2r | _: r'object'>'defined by' r'parent' "
        "[r]'datums' r 2h'values' b">(tolerances, instances, keywords, defined_by, parent, datums, values);
}

// What the flags mean is not known; these are the features for which hosts expect an answer other than 0.
bool ug_tol_feature::has_own_flag() const {
    constexpr std::int32_t set[] = {0x10022, 0x1010022, 0x1000202, 0x202}, clear[] = {0, 0x20, 0x1000000};
    std::int32_t first = common.flags[0];
    // These exclusions come first and win: with a first flag of 0x20 the answer is false even if
    // the other flags or the source are set.
    if (!common.master_model.kind.empty() || std::ranges::count(clear, first)) return false;
    return std::ranges::count(set, first) || common.flags[1] != 0 || common.flags[2] != 0 || common.source;
}

std::int32_t ug_tol_feature::master_model_tag() const {
    const reference_entity* original = store->get_reference_entity(common.master_model.object);
    return original ? original->tag : -1;
}

ug_tol_feature* ug_tol_feature::parent_feature() const {
    return link<ug_face_set>(face_set) ? link<ug_tol_feature>(parent) : nullptr;
}

std::vector<ref> ug_tol_feature::own_faces() const {
    const auto* set = link<ug_face_set>(face_set);
    return set ? set->faces[0] : std::vector<ref>();
}

const ug_face_set* ug_tol_feature::set_of(bool second_group) const {
    const auto* own = link<ug_face_set>(face_set);
    // The parent's set is used just for the first group, and just when the feature has a set whose
    // first group is empty. The step goes one level up: the parent's own set is returned as it is,
    // even if its first group is empty too.
    const ug_tol_feature* from = own && !second_group && own->faces[0].empty() ? parent_feature() : nullptr;
    return from ? from->link<ug_face_set>(from->face_set) : own;
}

bool ug_tol_feature::has_datum_target() const {
    return std::ranges::any_of(linked<ug_tol_datum>(*this, datums), &ug_tol_datum::is_target);
}

bool ug_tol_feature::has_directed_dimension() const {
    auto is_directed = [](const feature_tolerance& one) { return one.kind() == UG_GDT_DIRECTED_DIMENSION_KIND; };
    // The feature's own tolerance is tested first, then the further ones it names.
    return is_directed(tolerance) ||
           std::ranges::any_of(linked<ug_tol_feat_tolerance>(*this, tolerances), is_directed, &ug_tol_feat_tolerance::content);
}

std::vector<ug_tol_feature*> ug_tol_feature::subfeatures() const {
    std::vector<ug_tol_feature*> found;
    // Datums whose definition names this feature are related to it in the same way, so the cast is
    // needed to pick out the features.
    for (ug_entity* by : part->related(relation::tolerance, *this))
        if (auto* feature = dynamic_cast<ug_tol_feature*>(by)) found.push_back(feature);
    return found;
}

std::vector<ug_tol_feature*> ug_tol_feature::features_on_same_faces() const {
    using features_by_face = std::unordered_map<std::int32_t, std::vector<ug_tol_feature*>>;
    // The table leads from the index of a face to the features that name it. It takes in features
    // whose flags say that they share faces, and uses own_faces, so a first group borrowed from a
    // parent does not count.
    const auto& sharing = part->known<features_by_face>([&] {
        auto all = std::make_unique<features_by_face>();
        for (ug_tol_feature* feature : part->read_objects<ug_tol_feature>(feature_classes))
            for (ref face : feature->shares_faces() ? feature->own_faces() : std::vector<ref>()) {
                feature->charge(sizeof(feature));
                (*all)[face.index].push_back(feature);
            }
        return all;
    });
    std::vector<ug_tol_feature*> found;
    const auto& classes = store->classes();
    for (ref face : own_faces())
        if (auto others = sharing.find(face.index); others != sharing.end())
            for (ug_tol_feature* other : others->second) {
                charge(sizeof(other));  // for each face that they share
                // The feature finds itself in the table when it shares faces, and must be left
                // out. Others have to be of the very same class, so a complex feature does not
                // match a plain one.
                if (other != this && classes.class_of(other->index) == classes.class_of(index)) found.push_back(other);
            }
    // The features were collected face by face; sorting makes the result independent of the order
    // of the faces.
    std::ranges::sort(found, {}, &ug_entity::index);
    return found;
}

void connect_tolerances(ug_part& part) {
    for (ug_tol_feature* feature : part.read_objects<ug_tol_feature>(feature_classes)) {
        // The object referred to comes first and the one that refers to it second; related then
        // leads from the former to the latter. Swapping them would turn parents into subfeatures.
        if (const ug_tol_feature* parent = feature->parent_feature()) part.relate(relation::tolerance, *parent, *feature);
        for (const ug_tol_datum* datum : linked<ug_tol_datum>(*feature, feature->datums))
            part.relate(relation::tolerance, *datum, *feature);
        // A feature with a datum target is tied to its parent and datums but not to faces.
        if (feature->has_datum_target()) continue;
        relate_faces(part, *feature, false);
        // The second group of a directed dimension is where it leads to, and is not related to the
        // feature.
        if (!feature->has_directed_dimension()) relate_faces(part, *feature, true);
    }
    // This is the opposite direction to the loop above: there a datum leads to the features that
    // use it, here a feature leads to the datums that it defines.
    for (ug_tol_datum* datum : part.read_objects<ug_tol_datum>({"TOL_FEAT_datum"}))
        for (const ug_tol_feature* feature : linked<ug_tol_feature>(*datum, datum->definition.features))
            part.relate(relation::tolerance, *feature, *datum);
    for (ug_tol_ident_instance* symbol :
         part.read_objects<ug_tol_ident_instance>({"TOL_FEAT_ident_instance", "TOL_FEAT_dir_ident_instance"}))
        if (const auto* datum = symbol->link<ug_tol_datum>(symbol->datum)) part.relate(relation::tolerance, *datum, *symbol);
}

}  // namespace voran
