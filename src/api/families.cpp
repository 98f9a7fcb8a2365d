#include "object/guard.h"
#include "part/family_steps.h"
#include "part/part.h"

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
    {family::annotation_links, store_kind::model, 0, {family::product_definitions}, connect_annotations},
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
    {relation::annotation, family::dimensions},
    {relation::group, family::model},
    {relation::feature, family::features},
    {relation::view, family::view_contents},
    {relation::tolerance, family::gdt},
    {relation::product_definition, family::product_definitions},
};

const family_rule& rule_of(family name) { return *std::ranges::find(families, name, &family_rule::name); }

}  // namespace

// Not for the first time when a part is loaded: then its errors are those of the part.
void ug_part::read_family(family name) {
    loaded_families_.emplace(name, VORAN_OK);
    const family_rule& rule = rule_of(name);
    object_store* objects = store(rule.store);
    if (!objects || version_ < rule.first_version) return;
    objects->load(name);
    if (rule.finish) rule.finish(*this);
}

// A family that failed is tried again when the host loads the part again. Until then the part keeps the error.
void ug_part::load_family(family name) {
    std::scoped_lock hold(lock);
    if (loaded_families_.contains(name)) return;
    VORAN_ERROR error = guarded([&] {
        loaded_families_.emplace(name, VORAN_OK);
        for (family needed : rule_of(name).needs) load_family(needed);
        read_family(name);
    });
    if (error == VORAN_OK) return;
    error_ = VORAN_READ_FAILED;
    if (auto failed = loaded_families_.find(name); failed != loaded_families_.end()) failed->second = error;
}

const std::vector<ug_entity*>& ug_part::related(relation why, const ug_entity& object) {
    static const std::vector<ug_entity*> none;
    std::scoped_lock hold(lock);
    for (auto [known, name] : relating_families)
        if (known == why) load_family(name);
    auto found = related_.find({&object, why});
    return found == related_.end() ? none : found->second;
}

}  // namespace voran
