#include "feature/taper.h"

#include "feature/stored_fields.h"

namespace voran {
namespace {

constexpr parameter_class rows[] = {
    {"TAPER_PARMS",
     read_as<taper_fields,
             "2d'tolerances' r'angle' 7r [r]'faces' 22+:([r]'angles' [r]) 22-28:2r -28:(r'direction' r'point') 20-21:r "
             "29:($manager r'point' r'direction' 2r) 30+:($manager 2r $labels 2i 3d b r'direction' r 5i) 31:r "
             "29+:2b b b'closing' 30+:2b">},
    {"DD_taper_edges_body_parms",
     read_as<
         edge_taper_fields,
         "$body_taper'taper' b [<TAPER_edge_def: r'edge' [<TAPER_point_def: d'position' r'angle'>]'points' 29+:r 22+:i b>]'edges' "
         "-21:r'last reference' 22+:[r]'last references' 29+:[b] 20+:r 22+:2r">},
    {"DD_taper_faces_body_parms", read_as<face_taper_fields, "$body_taper'taper' [r]'faces' 22+:[r] 20+:r">},
};

}  // namespace

const std::span<const parameter_class> taper_parameters = rows;

}  // namespace voran
