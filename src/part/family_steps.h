#pragma once

// What happens when all objects of a family were read. Each step is defined beside the objects that it connects.
namespace voran {

class ug_part;

// Lets objects know their annotations.
void connect_annotations(ug_part& part);
// Tells constraints whether the model shows them.
void connect_constraints(ug_part& part);
// Reads the sections with polygons, and connects them and the partitions with their models.
void connect_facets(ug_part& part);
// Lets features tell about each other when all of them were read.
void connect_features(ug_part& part);
// Lets the members of groups know who holds them.
void connect_groups(ug_part& part);
// Tells whom product definitions are shown by.
void connect_product_definitions(ug_part& part);
// Tells the part which features hold for a face, and which datums are taken from a feature.
void connect_tolerances(ug_part& part);
// Lets objects know in which views they stand. A view that shows a whole sheet does not count.
void connect_views(ug_part& part);

}  // namespace voran
