#include "feature/primitive.h"

#include "feature/stored_fields.h"

namespace voran {
namespace {

constexpr parameter_class rows[] = {
    {"BLOCK_PARMS",
     read_as<block_fields,
             "29+:b 3r'origin' r'length' r'width' r'height' 3r'base corner' 3r'top corner' 3r'x direction' 3r'y direction' "
             "26+:(i r'point' 2r)">},
    {"CYLINDER_PARMS",
     read_as<cylinder_fields, "29+:b 30+:6d 3r'position' 3r'direction' r'diameter' r'height' 26+:(r'axis' r i b)">},
    {"SPHERE_PARMS", read_as<sphere_fields, "29+:b 30+:6d 3r'centre' r'diameter' 26+:(2r i)">},
    // Never seen in a file
    {"CONE_PARMS",
     read_as<
         cone_fields,
         "29+:b 30+:6d 3r'position' r'first size' 3r'sizes' r'last size' 3r'direction' 2r'more' 26+:(i 3r) -25:13h 26-27:(6i 2b) 28+:13h">},
};

}  // namespace

const std::span<const parameter_class> primitive_parameters = rows;

}  // namespace voran
