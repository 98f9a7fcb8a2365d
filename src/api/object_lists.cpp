#include "api/guard.h"
#include "api/part.h"
#include "object/entity_details.h"
#include "object/iterator.h"

#include <algorithm>

namespace voran {
namespace {

// Faces and edges are listed by their body, what a component shows by the component.
constexpr std::uint32_t refused_types[] = {UG_TYPE_FACE, 11, UG_TYPE_EDGE, 71, 72, UINT32_MAX};

// Which family is read before the objects of a type are listed.
struct type_family {
    std::uint32_t type;
    family name;
};
constexpr type_family type_families[] = {
    {UG_TYPE_ANNOTATION, family::product_definitions},
    {UG_TYPE_DIMENSION, family::dimensions},
    {UG_TYPE_DIMENSION_SET, family::dimensions},
    {UG_TYPE_PRODUCT_DEFINITION, family::product_definitions},
    {UG_TYPE_TABLE, family::tables},
    {UG_TYPE_PARTS_LIST, family::tables},
    {UG_TYPE_GDT_FEATURE, family::gdt},
    {UG_TYPE_CONSTRAINT, family::displayed_constraints},
    {UG_TYPE_MATERIAL, family::materials},
    {UG_TYPE_DISPLAY_MATERIAL, family::display_materials},
    {UG_TYPE_DISPLAY_TEXTURE, family::display_textures},
    {UG_TYPE_PART_FAMILY, family::part_families},
    {UG_TYPE_FACETED_MODEL, family::facets},
    {UG_TYPE_VIEW, family::cameras},
    {UG_TYPE_MODELING_VIEW, family::cameras},
    {UG_TYPE_DRAFTING_VIEW, family::cameras},
};

// Types that are answered from the objects of others.
struct mapped_type {
    std::uint32_t type;
    std::initializer_list<std::int32_t> listed;
    bool by_subtype;  // only those whose subtype is the type that was asked for
};
constexpr mapped_type mapped_types[] = {
    {UG_TYPE_CURVE, {UG_TYPE_LINE, UG_TYPE_ARC, UG_TYPE_CONIC, UG_TYPE_BCURVE}, false},
    {UG_TYPE_SOLID_BODY, {UG_TYPE_BODY}, true},
    {UG_TYPE_SHEET_BODY, {UG_TYPE_BODY}, true},
    {UG_TYPE_SOLID_BODY_XMM, {UG_TYPE_BODY}, true},
    {UG_TYPE_SHEET_BODY_XMM, {UG_TYPE_BODY}, true},
    {UG_TYPE_MODELING_VIEW, {UG_TYPE_VIEW}, true},
    {UG_TYPE_DRAFTING_VIEW, {UG_TYPE_VIEW}, true},
};

}  // namespace

VORAN_ERROR ug_part::GetObjects(std::uint32_t type, UG_ITERATOR** list) {
    *list = nullptr;
    return guarded([&] {
        ug_iterator* found = keep(std::make_unique<ug_iterator>());
        *list = found;
        throw_error(ensure_ready());
        if (std::ranges::find(refused_types, type) != std::end(refused_types)) throw VORAN_INVALID_PARAMETER;
        if (type == UG_TYPE_CONSTRAINT && version_ < 25) throw VORAN_VERSION_NOT_SUPPORTED;
        const auto* needed = std::ranges::find(type_families, type, &type_family::type);
        if (needed != std::end(type_families)) load_family(needed->name);
        throw_error(error_);
        list_objects(type, *found);
    });
}

void ug_part::list_objects(std::uint32_t type, ug_iterator& list) {
    auto append = [&](std::int32_t listed, bool by_subtype) {
        for (ug_entity* object : objects_of_type(listed)) {
            auto* details = dynamic_cast<ug_entity_details*>(object);
            if (!details || !details->is_displayable()) continue;
            if (!by_subtype || details->subtype == static_cast<std::int32_t>(type)) list.append(object);
        }
    };
    std::scoped_lock hold(lock);
    const auto* mapped = std::ranges::find(mapped_types, type, &mapped_type::type);
    if (mapped == std::end(mapped_types)) return append(static_cast<std::int32_t>(type), false);
    for (std::int32_t listed : mapped->listed) append(listed, mapped->by_subtype);
}

}  // namespace voran
