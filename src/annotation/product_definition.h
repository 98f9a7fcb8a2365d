#pragma once

#include "annotation/attached_objects.h"
#include "annotation/product_definition_attributes.h"
#include "part/host_list.h"

namespace voran {

// The geometry that a product definition concerns.
struct ug_product_definition_geom final : ug_entity_details {
    std::vector<ref> objects;  // a hash table, with empty places
    void read(record& in) override { in.read<"H S 32+:h [r]'objects' -31:h">(objects); }
    // In components, too. Others than geometry are left out.
    const std::vector<attached_object>& listed() const;
};

// The number that NX shows behind the name of a frame or a dimension, as in "Feature Control Frame (156)".
struct ug_subfeature_tolerance final : ug_entity {
    std::int32_t number = 0;
    ref attribute;
    void read(record& in) override { in.read<"2h i'number' r'attribute'">(number, attribute); }
};

struct ug_drawn_object;
struct ug_product_definition;
struct ug_product_definition_instance;
struct product_definition_answers : UG_PRODUCT_DEFINITION {
    explicit product_definition_answers(const ug_product_definition& definition) : definition_(definition) {}
    const char* GetName() override;
    std::uint8_t GetFlag() override;
    VORAN_ERROR GetAttributes(std::int32_t& count, UG_PMI_ATTRIBUTE*& attributes) override;
    UG_ITERATOR* GetInstances() override;
    UG_ITERATOR* GetAssociatedObjects() override;

private:
    const ug_product_definition& definition_;
    host_list instances_, concerned_;
};

struct ug_product_definition final : ug_entity_details, product_definition_answers {
    std::vector<ref> statements;  // what it says, in attributes of their own
    std::vector<ref> shown_by;
    ref geometry;
    std::int32_t flag = 0;

    ug_product_definition() : product_definition_answers(*this) {}
    void read(record& in) override;
    // One that only gives a number and faces to an annotation, a dimension or a table is not listed.
    bool is_displayable() const override;
};

// What product definitions say about an annotation, a dimension or a table that shows them.
struct product_definition_mark {
    bool is_shown = false;
    const char* name = nullptr;  // belongs to the part
    std::int32_t number = -1;
    const ug_product_definition_geom* geometry = nullptr;
};
const product_definition_mark& product_definition_of(const ug_entity& shown);

// What annotations and dimensions answer alike. The last two refuse what no product definition shows.
const char* name_of_definition(const ug_drawn_object& shown);
std::int32_t number_of_definition(const ug_drawn_object& shown);
std::vector<attached_object> concerned_by(const ug_drawn_object& shown);  // none when no product definition shows it
VORAN_ERROR give_concerned(const ug_drawn_object& shown, std::int32_t& count, UG_ASSOCIATION_RECORD*& objects);
VORAN_ERROR give_background_of_definition(const ug_drawn_object& shown, std::uint8_t& is_filled, UG_COLOR*& color);

// The place for which a symbol was drawn; null for none.
const ug_product_definition_instance* instance_of(const ug_entity& symbol);

}  // namespace voran
