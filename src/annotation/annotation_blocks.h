#pragma once

#include "object/layout.h"

namespace voran {

// What the records of annotations and dimensions have in common.
inline constexpr layout_block annotation_blocks[] = {
    // What everything that stands on a drawing begins with: annotations, dimensions, tables, tolerance frames. With `own geometry`, the
    // faces and edges concerned are those that its leaders and associations name; without it, its product definition lists them.
    // Versions 22 and 23 are steps from NX 3 to NX 4, see ug_drawn_object::read_shown.
    {"shown",
     "H S D 21+:h 20:@21:h -25:[r]'leaders' r'anchor' <_: 4t r'instance'> r r'text data' 22+:r 26+:r'association' 31+:r'callout' "
     "$breaks 34+:r'suppression' 2f'text widths' 25+:4f 29+:f 20-21:r -24:i 28+:i 26+:r 26-27:i -19:r 23+:r'plane' 24-25:r 25:i 33+:i "
     "34+:i 25+:2b 26+:b 23+:b'own geometry' 34+:b"},
    {"breaks",
     "32+:(<BreakSetting: d'gap' b>'break' <ForeshorteningSymbolSetting: d'width' d'height' d'angle' 2h>'foreshortening')"},
    // The common record of annotations and dimensions. The origin is a point of the model, since NX 7.5 as doubles; the box, its lowest
    // and highest corner, lies in the plane of the annotation.
    {"annotation", "$shown'shown' 28+:3d'origin' r'parameter' -27:3f'origin' 4f'box' 2b"},
    // What a datum symbol or a frame hangs on: an extension line, a feature, or the line of another annotation, its parent.
    {"hold",
     "<DatumOnExtensionLineParms: 26+:(2d 2x) | DatumOnFeatureParms: 2d 2x | DatumOnFCFParms DatumOnStubParms "
     "ANN_DATUM_on_stub: 2d 3x r'parent'>"},
    {"textual", "30+:(d 33+:d b)"},
    {"note", "$textual h b"},
    // Lines of text: in the record, since NX 8 in objects of their own
    {"lines", "-28:[s]'texts' 29+:[r]'objects'"},
    {"target",
     "33+:d 28+:x 32+:(2b d'angle') 30-31:s s'text' 2s -25:s'area text' 26+:s s 26+:r'area' i'third code' h'kind' "
     "-25:h'area kind' 26+:h b'first code' 32+:(b'second code' b) 26+:b'has angle'"},
    // How lines, arcs, arrows and texts are drawn.
    {"pen", "h'colour' h'font' b'width'"},
    {"arrow", "h'arrow colour' h'arrow font' h'arrow width'"},
    {"lettering", "f'aspect ratio' f'space factor' f'line space factor'"},
    // What an annotation holds on to.
    {"associativity", "28+:O 29+:b"},
    {"tied", "$associativity r'view' -27:b r'object'"},
};

extern template struct block_steps<annotation_blocks>;

}  // namespace voran
