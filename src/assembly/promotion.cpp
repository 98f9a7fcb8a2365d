/*
 * Lets an assembly show bodies taken over from its components, and decides which of them are
 * visible. Reading leaves a promotion with two component references, two tags and the promoted
 * objects. link_promotions has to run next: show_promoted skips a promotion that its body does not
 * point back to, and is_shown takes a body without that link for an ordinary one. Colours and
 * layers are written into the body, while visibility is worked out on request from sets of tags.
 */
#include "assembly/promotion.h"

#include "assembly/component.h"
#include "assembly/occurrence.h"
#include "geometry/facets.h"
#include "geometry/topology.h"
#include "object/guard.h"
#include "part/part.h"

#include <algorithm>
#include <unordered_set>

namespace voran {
namespace {

// The status of a body whose geometry is that of the component's body.
constexpr std::uint16_t needs_its_source = 66;

// The cast is unchecked and relies on link_promotions storing a ug_promotion here. For an
// unpromoted body the pointer is null, so test body.promotion before using the result.
const ug_promotion* promotion_of(const ug_solid& body) { return static_cast<const ug_promotion*>(body.promotion); }

// The component's body may be a promoted one itself.
bool is_chain_loaded(const ug_solid& body) {
    // Damaged references could lead from body to body in a circle. A body met twice ends the walk,
    // which gives false just for a component without a part.
    std::unordered_set<const ug_solid*> met;
    const ug_solid* b = &body;
    while (b && b->promotion && met.insert(b).second) {
        const ug_promotion& promotion = *promotion_of(*b);
        const auto* component = promotion.link<ug_component>(promotion.source_component);
        if (component && !component->shown_part()) return false;
        b = promotion.find_source();
    }
    return true;
}

bool shows(const ug_component& component, std::int32_t type, std::int32_t tag) {
    using shown_tags = std::map<std::pair<const ug_component*, std::int32_t>, std::unordered_set<std::int32_t>>;
    if (component.load_status() != VORAN_OK) return false;
    // One lock covers the search and the filling, since the map belongs to the part. The type is
    // in the key because bodies and faceted models of one component have separate sets.
    std::scoped_lock hold(component.part->lock);
    auto& all = component.part->known<shown_tags>([] { return std::make_unique<shown_tags>(); });
    auto known = all.find({&component, type});
    if (known == all.end()) {
        std::unordered_set<std::int32_t> tags;
        for (const ug_entity_details* object : members_shown(component, type)) tags.insert(object->tag);
        known = all.emplace(std::pair(&component, type), std::move(tags)).first;
    }
    return known->second.contains(tag);
}

bool shows_source(const ug_promotion& promotion) {
    auto* component = promotion.link<ug_component>(promotion.shown_component);
    // A shown tag of -1 means that no reference entity was found for it. With shown_tag -1 and
    // source_tag 512 the component is asked for body 512.
    std::int32_t tag = promotion.shown_tag == -1 ? promotion.source_tag : promotion.shown_tag;
    return component && shows(*component, UG_TYPE_BODY, tag);
}

// Other threads may read what stays as it is.
template <class T> void change(T& to, std::type_identity_t<T> value) {
    if (to != value) to = value;
}

void take_values(ug_entity_details& object, const shown_values& values) {
    change(object.colour, values.colour);
    change(object.layer, values.layer);
    change(object.font, values.font);
}

// Where the assembly changes nothing, the body has the colour and the layer of the component's body.
void show_as_in_component(ug_solid& body) {
    const ug_promotion& promotion = *promotion_of(body);
    const auto* component = promotion.link<ug_component>(promotion.shown_component);
    if (!component) return;
    // The source lends its colour and layer only if the body is shown by the component it comes
    // from. Otherwise, or when the source cannot be had, the body's own values are the starting
    // point.
    const ug_solid* source = promotion.source_component == promotion.shown_component ? promotion.find_source() : nullptr;
    shown_values values = values_in(*component, body, source);
    // The body has to change before its faces, because values_in looks at the body again for each
    // face. If the source has colour 36, the body was stored with 186 and the component changes
    // nothing, a face without its own colour gets 36; in the other order it would get 186.
    take_values(body, values);
    change(body.translucency, static_cast<std::uint8_t>(values.translucency));
    for (ug_face* face : body.faces.objects) {
        shown_values of_face = values_in(*component, *face);
        take_values(*face, of_face);
        change(face->has_own_colour, face->has_own_colour || of_face.has_own_colour);
        change(face->translucency, static_cast<std::int8_t>(of_face.translucency));
    }
    for (ug_edge* edge : body.edges.objects) take_values(*edge, values);
}

}  // namespace

// Before NX 5 the last two references changed places.
void ug_promotion::read(record& in) {
    ref source, shown;
    in.read<"H S r'source component' r'shown component' h 4[r] 34+:b r'source' -24:r r'shown' 25+:r i">(
        source_component, shown_component, source, shown);
    auto tag_of = [&](ref to) {
        const reference_entity* entity = store->get_reference_entity(to);
        return entity ? entity->tag : -1;
    };
    source_tag = tag_of(source);
    shown_tag = tag_of(shown);
}

void ug_promotion::take_references(record& in, std::uint32_t code, const std::vector<ref>& links) {
    promoted.insert(promoted.end(), links.begin(), links.end());
    ug_entity_details::take_references(in, code, links);
}

ug_solid* ug_promotion::body() const {
    for (ref to : promoted)
        if (auto* body = target<ug_solid>(to)) return body;
    return nullptr;
}

ug_solid* ug_promotion::find_source() const {
    const auto* component = link<ug_component>(source_component);
    ug_part* there = component ? component->shown_part() : nullptr;
    // A component that places this very part is refused, so a promotion cannot find its source
    // among the bodies of its own part. An object of another type under the tag gives null too.
    return there && there != part ? dynamic_cast<ug_solid*>(there->store(store_kind::model)->get_object_by_tag(source_tag))
                                  : nullptr;
}

void link_promotions(ug_part& part) {
    for (ug_entity* object : part.objects_of_type(UG_TYPE_PROMOTION)) {
        auto* promotion = dynamic_cast<ug_promotion*>(object);
        ug_solid* body = promotion ? promotion->body() : nullptr;
        // The first promotion of a body wins. As a linked body is skipped, a second run adds
        // nothing to component->promotions.
        if (!body || body->part != &part || body->promotion) continue;
        body->promotion = promotion;
        if (auto* component = promotion->link<ug_component>(promotion->source_component))
            component->promotions.push_back(promotion);
    }
}

void show_promoted(ug_part& part) {
    for (ug_entity* object : part.objects_of_type(UG_TYPE_PROMOTION)) {
        auto* promotion = dynamic_cast<ug_promotion*>(object);
        ug_solid* body = promotion ? promotion->body() : nullptr;
        if (body && body->promotion == promotion) show_as_in_component(*body);
    }
}

// In the root part a promoted body is shown like the component that it comes from.
bool is_shown(const ug_solid& body) {
    if (!body.promotion) return true;
    if (body.status == needs_its_source && !is_chain_loaded(body)) return false;
    return !body.part->is_root() || shows_source(*promotion_of(body));
}

// Up to NX 7 faceted models are members of reference sets themselves; before NX 2 the component did not matter.
bool is_shown(const ug_faceted_model& model, const ug_solid& body) {
    int version = body.part->version();
    if (!body.promotion || version >= 28) return is_shown(body);
    // In the root part versions 20 to 27 go on to the tag test below. There the model's source
    // must be among the faceted models that the component shows; whether it shows the body is not
    // asked.
    if (!body.part->is_root() || version < 20) return true;
    const ug_promotion& promotion = *promotion_of(body);
    auto* component = promotion.link<ug_component>(promotion.shown_component);
    const reference_entity* source = model.store->get_reference_entity(model.source);
    return component && source && shows(*component, UG_TYPE_FACETED_MODEL, source->tag);
}

std::uint32_t promotion_answers::GetSourceObjectIndex() {
    return promotion_.when_active(static_cast<std::uint32_t>(promotion_.source_tag));
}
UG_ENTITY* promotion_answers::GetPromotedObject() {
    return guarded_answer([&] { return promotion_.when_active<UG_ENTITY*>(promotion_.body()); });
}
UG_ENTITY* promotion_answers::GetSourceComponent() {
    return promotion_.when_active<UG_ENTITY*>(promotion_.link<ug_component>(promotion_.source_component));
}

}  // namespace voran

UG_PROMOTION* UG_PROMOTION::cast(UG_ENTITY* entity) { return voran::cast_active<UG_PROMOTION>(entity); }
