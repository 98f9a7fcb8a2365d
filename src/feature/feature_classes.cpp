/*
 * Lists the classes of feature records and of the helper records around them, each row with its
 * names, type number, family and make function. The rows and the span are constants known at
 * compile time, so static initialisers in other sources can already read them.
 */
#include "feature/feature_record.h"
#include "object/object_class.h"

namespace voran {
namespace {

// Hosts know the types of these records by their numbers, although they are no objects of the part.
constexpr object_class rows[] = {
    {"OM_hash_set OM::HashSet", -1, family::feature_support, make<ug_hash_set>},
    {"OM_2hash_set OM::OldHashSet", -1, family::feature_support, make<ug_old_hash_set>},
    {"BREF", 505, family::feature_support, make<ug_bref>},
    {"CM_NODE CM_EID_NODE", 507, family::feature_support, make<ug_cm_node>, {}, 0, 16},
    {"CM_LIST", 506, family::feature_support, make<ug_cm_list>, {}, 0, 16},
    {"PARM_CONSTRAINT", 501, family::feature_support, make<ug_parm_constraint>},
    {"FACE_REFERENCE", 503, family::feature_support, make<ug_face_reference>},
    {"EDGE_REFERENCE", 502, family::feature_support, make<ug_edge_reference>},
    {"TRANSFORM", 504, family::feature_support, make<ug_transform>},
    {"OM_object_map", 508, family::feature_support, make<ug_object_map>},
    {"AXIS", 241, family::model, make<ug_axis>},
    {"DIRR", 217, family::directions, make<ug_direction>},
    {"FEATURE_RECORD", 205, family::features, make<ug_feature_record>},
};

}  // namespace

// The extern gives this const external linkage, while rows itself stays private to this source.
// The span copies nothing and only points at rows.
extern const std::span<const object_class> feature_classes = rows;

}  // namespace voran
