#pragma once

namespace voran {

// Objects that most requests don't need. Each family is read on its first request, by ug_part::load_family.
enum class family {
    annotations,
    leaders,  // and the texts and lines of annotations
    dimensions,
    gdt,
    product_definitions,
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
    feature_support,
    feature_records,
    features,
    expression_parameters,
    body_references,
    face_references,
    edge_references,
    feature_references,
};

}  // namespace voran
