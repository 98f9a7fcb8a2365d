#pragma once

#include <cstdint>
#include <string_view>

// How features are read
//
// A part keeps each step of its modelling history as a FEATURE_RECORD: a head with the type, the parameters of that type, and a tail
// that is the same for all. `ug_feature_record` (feature_record.h) reads all three, once, and is the UG_FEATURE that a host gets.
//
// The rows of feature_types.cpp say for each type name its code, by which hosts tell types apart. What the parameters are is said by
// their class, not by the type: `parameter_class` rows (feature_parameters.h) name a class and make the struct that reads it, derived
// from `feature_parameters`. A new subject is a list of rows that make_parameters_of knows. A type without a row has no parameters; its
// tail is then found from the end of the record.
//
// What a host gets of the parameters is a block, UG_FEAT_HOLE for holes. A type offers it by deriving its parameters also from
// `gives<UG_FEAT_HOLE>`: from then on UG_FEATURES::GetHole answers for it. Interfaces of a type, such as UG_FEATURE_HOLE, are bases of
// the parameters too; `feature_cast` finds them.
//
// When all features of a part were read, `feature_parameters::connect` may look at other features. What features point at (faces,
// edges, bodies, places, lengths that end at an object) is in feature_support.h.
namespace voran {

// What UG_FEATURES::GetTypeCode answers. The types that only their own parameters know are plain numbers in feature_types.cpp.
enum feature_code : std::int32_t {
    no_feature = 0,  // a record of what features have lost
    unknown_feature = -100,
    sketch_feature = -101,  // hosts never see it

    sweep_feature = 1004,
    simple_hole = 1017,
    cbore_hole = 1018,
    csunk_hole = 1019,
    array_instance_feature = 1036,
    datum_plane_feature = 1041,
    brep_feature = 1042,
    datum_csys_feature = 1047,
    taper_hole = 1048,
    hole_package = 1049,
    promotion_feature = 1050,
    linked_body_feature = 1051,
    group_feature = 1053,
    datum_axis_feature = 1054,
    point_feature = 1055,
    transform_set = 1079,
};

struct feature_type {
    std::string_view names;  // that releases store, with | between them
    std::int32_t code;
    std::int32_t kind = -1;       // a UG_FEATURE_KIND
    std::string_view shown = {};  // the name that hosts get, where it is not the stored one
};

// By the stored type name, or by the class of the parameters when the record has none. Never null.
const feature_type& find_feature_type(std::string_view name, std::string_view parameter_class);

}  // namespace voran
