/*
 * Answers which face or edge of a component a face or edge of a promoted body came from.
 * give_source first turns away objects whose body is not promoted, then asks the part for a map
 * from copy to original tag. find_sources builds that map in one pass over the promotion features,
 * so all later questions are plain look-ups.
 */
#include "feature/feature_topology.h"
#include "feature/linked.h"
#include "geometry/face_edge.h"
#include "object/guard.h"

// From which faces and edges of a component those of a promoted body came.
namespace voran {
namespace {

using source_tags = std::unordered_map<const ug_topology*, std::int32_t>;

// The family is loaded in the part that holds the reference, which need not be the part of the
// feature, and before the link is followed. A null reference gives null.
template <class Object, class Reference> const Object* find(const Reference* reference, ref Reference::*object) {
    if (reference) reference->part->load_family(family::feature_support);
    return reference ? reference->template target<Object>(reference->*object) : nullptr;
}

template <class Object, class Reference>
void add(source_tags& tags, const ug_feature_record& feature, const std::vector<copied_topology::pair>& pairs,
         ref Reference::*object) {
    for (auto [source, copy] : pairs) {
        const auto* original = find<Object>(feature.target<Reference>(source), object);
        const auto* promoted = find<Object>(feature.link<Reference>(copy), object);
        // A pair counts when both ends are found. emplace keeps the first tag if a second pair
        // names the same copy.
        if (original && promoted) tags.emplace(promoted, original->tag);
    }
}

std::unique_ptr<source_tags> find_sources(ug_part& part) {
    auto tags = std::make_unique<source_tags>();
    part.load_family(family::features);
    for (const auto* feature : part.read_objects<ug_feature_record>({"FEATURE_RECORD"}, store_kind::features)) {
        const auto* copied = dynamic_cast<const copied_topology*>(feature->parameters.get());
        // The type code is tested as well, since copied_topology alone does not tell a promotion
        // from another copying feature.
        if (!copied || feature->type_code != promotion_feature) continue;
        add<ug_face>(*tags, *feature, copied->faces(), &ug_face_reference::face);
        add<ug_edge>(*tags, *feature, copied->edges(), &ug_edge_reference::edge);
    }
    return tags;
}

VORAN_ERROR give_source(const ug_topology& object, std::uint32_t& id) {
    // Set before the checks, so the host finds UINT32_MAX after each error.
    id = UINT32_MAX;
    return guarded([&] {
        throw_error(object.check_document_active());
        if (!object.body || !object.body->promotion) throw VORAN_ENTITY_NOT_APPLICABLE;
        ug_part& part = *object.part;
        const auto& tags = part.known<source_tags>([&] { return find_sources(part); });
        auto found = tags.find(&object);
        if (found == tags.end()) throw VORAN_ENTITY_NOT_APPLICABLE;
        id = static_cast<std::uint32_t>(found->second);
    });
}

}  // namespace

VORAN_ERROR face_answers::GetSourceId(std::uint32_t& id) { return give_source(face_, id); }
VORAN_ERROR edge_answers::GetSourceId(std::uint32_t& id) { return give_source(edge_, id); }

}  // namespace voran
