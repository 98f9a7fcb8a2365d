#pragma once

#include "object/entity_details.h"
#include "voran/bodies.h"

namespace voran {

struct ug_component;
struct ug_faceted_model;
struct ug_solid;

struct ug_promotion;
struct promotion_answers : UG_PROMOTION {
    explicit promotion_answers(const ug_promotion& promotion) : promotion_(promotion) {}
    std::uint32_t GetSourceObjectIndex() override;
    UG_ENTITY* GetPromotedObject() override;
    UG_ENTITY* GetSourceComponent() override;

protected:
    const ug_promotion& promotion_;
};

// An assembly takes over a body of a component, to change it as its own.
struct ug_promotion final : ug_entity_details, promotion_answers {
    ug_promotion() : promotion_answers(*this) {}
    void read(record& in) override;
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;

    ref source_component, shown_component;         // mostly the same
    std::int32_t source_tag = -1, shown_tag = -1;  // of the body in the part of each
    std::vector<ref> promoted;

    ug_solid* body() const;
    // Loads the component's part. Null when the host does not get it.
    ug_solid* find_source() const;
};

// Tells the promoted bodies of an assembly about it.
void link_promotions(ug_part& part);
// Shows them as their components do, as far as those can be had.
void show_promoted(ug_part& part);
// Not for a promoted body whose component is missing or leaves it out.
bool is_shown(const ug_solid& body);
// And its faceted model
bool is_shown(const ug_faceted_model& model, const ug_solid& body);

}  // namespace voran
