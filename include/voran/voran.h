#pragma once

// Reads NX part files, V13 to NX 1872, without NX. This lists the bodies of a part:
//
//     std::int32_t document;
//     UG_ITERATOR* bodies;
//     if (VORAN::OpenFile(L"/parts/bracket.prt", VORAN_LOAD_COMPONENT_PARTS, nullptr, &document) == VORAN_OK)
//         if (UG_PART* part = VORAN::GetRootPart(document); part && part->GetObjects(UG_TYPE_BODY, &bodies) == VORAN_OK)
//             for (std::int32_t i = 0; i < bodies->GetCount(); ++i)
//                 std::cout << bodies->GetItem(i)->GetTag() << ": "
//                           << UG_BODY::cast(bodies->GetItem(i))->GetFaces()->GetCount() << " faces\n";
//     VORAN::Terminate();
//
// Texts, objects and lists that a part doesn't have are null, also with VORAN_OK: nearly all bodies have no name.

#include "voran/annotations.h"
#include "voran/appearance.h"
#include "voran/attribute.h"
#include "voran/bodies.h"
#include "voran/bom.h"
#include "voran/components.h"
#include "voran/constraints.h"
#include "voran/curves.h"
#include "voran/datums.h"
#include "voran/dimensions.h"
#include "voran/drawings.h"
#include "voran/entity.h"
#include "voran/error.h"
#include "voran/expressions.h"
#include "voran/facade.h"
#include "voran/facets.h"
#include "voran/features.h"
#include "voran/form_features.h"
#include "voran/groups.h"
#include "voran/hole_features.h"
#include "voran/kernel.h"
#include "voran/load_options.h"
#include "voran/mass_properties.h"
#include "voran/materials.h"
#include "voran/occurrence.h"
#include "voran/part.h"
#include "voran/part_family.h"
#include "voran/part_properties.h"
#include "voran/pattern_features.h"
#include "voran/product_definitions.h"
#include "voran/shape_features.h"
#include "voran/tables.h"
#include "voran/tolerances.h"
#include "voran/type.h"
#include "voran/views.h"
