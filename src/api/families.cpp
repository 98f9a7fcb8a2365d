#include "object/guard.h"
#include "object/object_class.h"
#include "part/family_steps.h"
#include "part/part.h"
#include "voran/type.h"

#include <algorithm>

namespace voran {
namespace {

struct family_rule {
    family name;
    store_kind store;
    int first_version = 0;
    std::initializer_list<family> needs = {};  // families that are read before
    void (*finish)(ug_part&) = nullptr;        // connects the objects that were read
};

constexpr family_rule families[] = {
    {family::history, store_kind::model},
    {family::expressions, store_kind::expressions},
    {family::model, store_kind::model, 0, {}, connect_groups},
    {family::directions, store_kind::model},
    {family::assembly, store_kind::assembly},

    {family::annotations, store_kind::model, 0, {family::leaders}},
    {family::leaders, store_kind::model},
    {family::dimensions, store_kind::model, 0, {family::product_definitions}},
    {family::gdt, store_kind::model, 19, {family::leaders, family::annotations}, connect_tolerances},
    {family::annotation_links, store_kind::model, 0, {family::product_definitions, family::dimensions}, connect_annotations},
    {family::product_definitions, store_kind::model, 19, {family::leaders, family::annotations}, connect_product_definitions},
    {family::view_contents, store_kind::model, 0, {}, connect_views},
    {family::tables, store_kind::model, 20, {family::product_definitions}},
    {family::part_families, store_kind::model},
    {family::units, store_kind::model, 19},
    {family::materials, store_kind::model, 19, {family::units}},
    {family::display_materials, store_kind::model, 19},
    {family::display_textures, store_kind::model, 19},
    {family::cameras, store_kind::model, 25, {family::lights}},
    {family::lights, store_kind::model},
    {family::assembly_constraints, store_kind::assembly, 25},
    {family::displayed_constraints, store_kind::model, 26, {family::assembly_constraints}, connect_constraints},
    {family::facets, store_kind::model, 0, {}, connect_facets},
    {family::feature_support, store_kind::features},
    {family::features, store_kind::features, 0, {family::feature_support}, connect_features},
};

constexpr std::pair<relation, family> relating_families[] = {
    {relation::annotation, family::annotation_links},
    {relation::group, family::model},
    {relation::feature, family::features},
    {relation::view, family::view_contents},
    {relation::tolerance, family::gdt},
    {relation::product_definition, family::product_definitions},
};

// Which family is read with the objects of a type, besides those that they belong to.
struct type_family {
    std::int32_t type;
    family name;
};
constexpr type_family type_families[] = {
    {UG_TYPE_ANNOTATION, family::product_definitions}, {UG_TYPE_CONSTRAINT, family::displayed_constraints},
    {UG_TYPE_FACETED_MODEL, family::facets},           {UG_TYPE_VIEW, family::cameras},
    {UG_TYPE_MODELING_VIEW, family::cameras},          {UG_TYPE_DRAFTING_VIEW, family::cameras},
};

// They have no objects of their own. Only `related` asks for them, and tells when they can't be read.
constexpr family only_links[] = {family::annotation_links, family::view_contents};

const family_rule& rule_of(family name) { return *std::ranges::find(families, name, &family_rule::name); }

}  // namespace

// Not for the first time when a part is loaded: then its errors are those of the part. The last step may have been cut off before.
void ug_part::read_family(family name) {
    loaded_families_.emplace(name, VORAN_OK);
    const family_rule& rule = rule_of(name);
    object_store* objects = store(rule.store);
    if (!objects || version_ < rule.first_version) return;
    objects->load(name);
    if (!rule.finish) return;
    for (auto [why, by] : relating_families)
        if (by == name) std::erase_if(related_, [gone = why](const auto& known) { return known.first.second == gone; });
    rule.finish(*this);
}

// A family is tried again when it failed, or one that it needs, and the host loads the part again. Until then the part keeps the error;
// a section that can't be read is none, as the part has the others. When memory runs out, the family is as if it had never been asked for.
VORAN_ERROR ug_part::load_family(family name) {
    std::scoped_lock hold(lock);
    auto [known, is_new] = loaded_families_.try_emplace(name, VORAN_OK);
    VORAN_ERROR& error = known->second;
    if (!is_new) return error;
    const family_rule& rule = rule_of(name);
    try {
        for (family needed : rule.needs)
            if (VORAN_ERROR of_needed = load_family(needed); of_needed != VORAN_OK) error = of_needed;
        read_family(name);
        if (const store_slot* slot = slot_of(rule.store); slot && slot->is_damaged()) error = damage();
    } catch (VORAN_ERROR failed) {
        error = failed;
        if (error != damage() && !std::ranges::count(only_links, name)) error_ = VORAN_READ_FAILED;
    } catch (...) {
        loaded_families_.erase(known);
        throw;
    }
    return error;
}

// What is read with the part is there.
VORAN_ERROR ug_part::load_objects(std::int32_t type) {
    VORAN_ERROR error = VORAN_OK;
    auto load = [&](family name) {
        if (VORAN_ERROR found = load_family(name); found != VORAN_OK) error = found;
    };
    for (std::span<const object_class> classes : object_classes())
        for (const object_class& each : classes)
            if (each.type.type == type && each.loaded_with > family::assembly) load(each.loaded_with);
    const auto* further = std::ranges::find(type_families, type, &type_family::type);
    if (further != std::end(type_families)) load(further->name);
    return error;
}

const std::vector<ug_entity*>& ug_part::related(relation why, const ug_entity& object) {
    static const std::vector<ug_entity*> none;
    std::scoped_lock hold(lock);
    for (auto [known, name] : relating_families)
        if (known == why)
            if (VORAN_ERROR error = load_family(name); error != VORAN_FILE_CORRUPTED) throw_error(error);
    auto found = related_.find({&object, why});
    return found == related_.end() ? none : found->second;
}

}  // namespace voran
