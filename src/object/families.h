#pragma once

namespace voran {

// The stores of a part, by their order in the file.
enum class store_kind { model, features, expressions, assembly };

// Objects that are read together. The first ones are read when a part is loaded, the others on their first request, by
// ug_part::load_family. What a family needs, and what happens when it was read, is in families.cpp.
enum class family {
    none,  // read by the object that owns them
    history,
    expressions,
    model,
    directions,
    assembly,

    annotations,
    leaders,  // and the texts and lines of annotations
    dimensions,
    gdt,
    product_definitions,
    annotation_links,  // which annotations an object has
    view_contents,     // which objects stand in which view
    tables,
    part_families,
    units,
    materials,
    display_materials,
    display_textures,
    cameras,
    lights,
    assembly_constraints,
    displayed_constraints,
    facets,
    feature_support,  // what features point at
    features,
    last = features,
};

// Why an object names another one: a note points at an edge, a group holds it, a feature made it, a view shows it, a tolerance
// holds for it, a product definition tells its number and its faces.
enum class relation { annotation, group, feature, view, tolerance, product_definition };

}  // namespace voran
