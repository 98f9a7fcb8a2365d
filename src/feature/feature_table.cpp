/*
 * Builds the table of a part's features and answers questions about them by id, which is the index
 * of the feature's record. features_of loads the records, leaves out what hosts don't see and
 * hands the rest to the constructor, which prepares one list for the host, one sorted by index and
 * one sorted by sequence number. Most questions then run a small lambda through ask or answer,
 * which look up the id first.
 */
#include "feature/feature_table.h"

#include "feature/copied_features.h"
#include "feature/feature_topology.h"
#include "object/guard.h"
#include "object/host_memory.h"

#include <unordered_set>

namespace voran {
namespace {

// Takes two passes, because a package may come after its holes in the list. An output that is not
// a hole stays listed even when a package names it.
std::vector<ug_feature_record*> without_packed_holes(const std::vector<ug_feature_record*>& all) {
    std::unordered_set<const ug_feature_record*> packed;
    for (const ug_feature_record* feature : all)
        if (feature->type_code == hole_package)
            for (ref made : feature->tail.outputs) packed.insert(feature->link<ug_feature_record>(made));
    std::vector<ug_feature_record*> listed;
    for (ug_feature_record* feature : all)
        if (!feature->is_hole() || !packed.contains(feature)) listed.push_back(feature);
    return listed;
}

std::int32_t sequence_of(const ug_feature_record* feature) { return feature->tail.sequence; }

// Made with new and not deleted, so the empty list outlasts the static objects destroyed at exit.
ug_feature_iterator& nothing = *new ug_feature_iterator;

}  // namespace

// Packed holes are missing from listed alone. by_id_ takes all, so a host can still ask for such a
// hole by its id.
ug_features::ug_features(ug_part& part, const std::vector<ug_feature_record*>& all,
                         const std::vector<ug_expression*>& expressions)
    : listed(without_packed_holes(all)), part_(part), by_id_(all), expressions_(part, expressions) {
    // The binary search in find relies on this order.
    std::ranges::sort(by_id_, {}, &ug_entity::index);
    std::ranges::copy_if(all, std::back_inserter(by_sequence_),
                         [](const auto* feature) { return feature->type_code != array_instance_feature; });
    // Has to be stable: among features with the same number, the later one in the input must stay
    // last for the step below.
    std::ranges::stable_sort(by_sequence_, {}, sequence_of);
    auto same = [](const auto* a, const auto* b) { return sequence_of(a) == sequence_of(b); };
    // Running unique backwards keeps the last feature of each number and gathers the kept ones at
    // the end. From 1a 1b 2 3a 3b it keeps 1b 2 3b, and the two places in front are erased.
    by_sequence_.erase(by_sequence_.begin(), std::unique(by_sequence_.rbegin(), by_sequence_.rend(), same).base());
}

// With ids 4 and 9, a search for 6 lands on 9, so the index has to be compared again.
ug_feature_record* ug_features::find(std::uint32_t id) const {
    auto found = std::ranges::lower_bound(by_id_, id, {}, &ug_entity::index);
    return found != by_id_.end() && (*found)->index == id ? *found : nullptr;
}

// An inactive document gives an empty list, not null.
UG_FEAT_ITERATOR* ug_features::GetFeatures() { return part_.when_active<UG_FEAT_ITERATOR*>(&listed, &nothing); }

// The number of the last owned object, UINT32_MAX for an unknown id, and 0 when the feature owns
// nothing or the document is not active.
std::uint32_t ug_features::GetAuxValue(std::uint32_t id) {
    if (part_.check_document_active() != VORAN_OK) return 0;
    const ug_feature_record* feature = find(id);
    if (!feature) return UINT32_MAX;
    return feature->tail.owned.empty() ? 0 : static_cast<std::uint32_t>(feature->tail.owned.back().number);
}

UG_ENTITY* ug_features::GetRecord(std::uint32_t id) {
    return ask(id, [](ug_feature_record& feature) -> UG_ENTITY* { return &feature; });
}

UG_ENTITY* ug_features::GetRelatedObject(std::uint32_t id) {
    return ask(id, [](ug_feature_record& feature) -> UG_ENTITY* { return feature.body(); });
}

UG_ITERATOR* ug_features::GetEdgeReferences(std::uint32_t id) {
    return ask(id, [&](ug_feature_record& feature) { return topology_of(part_).edges_of(feature); });
}

UG_ITERATOR* ug_features::GetFaceReferences(std::uint32_t id) {
    return ask(id, [&](ug_feature_record& feature) { return topology_of(part_).faces_of(feature); });
}

// A hole has no result of its own.
UG_ITERATOR* ug_features::GetFeatureObjects(std::uint32_t id) {
    // For a hole with an empty list, the body of the first face it made stands in. If there is no
    // such face, the empty list is returned.
    return ask(id, [&](ug_feature_record& feature) -> UG_ITERATOR* {
        UG_ITERATOR* objects = feature.owned_objects();
        if (objects->GetCount() > 0 || !feature.is_hole()) return objects;
        const auto* face = dynamic_cast<ug_face*>(topology_of(part_).faces_of(feature)->GetItem(0));
        return face ? keep_list(part_, std::vector{face->body}) : objects;
    });
}

UG_MATRIX4X4* ug_features::GetTransform(std::uint32_t id) {
    return ask(id,
               [](ug_feature_record& feature) -> UG_MATRIX4X4* { return copied_features_of(*feature.part).place_of(feature); });
}

std::int32_t ug_features::GetSequenceNumber(std::uint32_t id, std::int32_t& number) {
    return answer(id, [&](ug_feature_record& feature) { number = feature.tail.sequence; });
}

std::int32_t ug_features::GetStatusFlag(std::uint32_t id, std::uint32_t& flag) {
    return answer(id, [&](ug_feature_record& feature) { flag = feature.tail.status != 0; });
}

// The name is cleared first, so it is null whenever the answer is not 1.
std::int32_t ug_features::GetTypeName(std::uint32_t id, char*& name) {
    name = nullptr;
    return answer(id, [&](ug_feature_record& feature) {
        name = host_copy(feature.user_defined ? feature.user_defined->name : feature.type_name);
    });
}

std::int32_t ug_features::GetTypeCode(std::uint32_t id, std::int32_t& code) {
    return answer(id, [&](ug_feature_record& feature) { code = feature.type_code; });
}

std::int32_t ug_features::GetNextFeature(std::uint32_t id, std::int32_t& next) {
    // Stepping on from place is valid: every feature that gets here has an entry with its number,
    // so place is not the end.
    return find_neighbour(id, next, [&](auto place) { return ++place == by_sequence_.end() ? nullptr : *place; });
}

std::int32_t ug_features::GetPreviousFeature(std::uint32_t id, std::int32_t& previous) {
    return find_neighbour(id, previous, [&](auto place) { return place == by_sequence_.begin() ? nullptr : *--place; });
}

template <class Step> std::int32_t ug_features::find_neighbour(std::uint32_t id, std::int32_t& neighbour, Step step) const {
    return answer(id, [&](ug_feature_record& feature) {
        // 0 marks an array instance, which has no place in the order, and -1 the end of the order.
        // Otherwise it is the neighbour's id, not its sequence number.
        neighbour = 0;
        if (feature.type_code == array_instance_feature) return;
        // Searches by number, not by pointer, so a feature dropped for sharing its number steps
        // from the one that was kept.
        const ug_feature_record* found = step(std::ranges::lower_bound(by_sequence_, feature.tail.sequence, {}, sequence_of));
        neighbour = found ? static_cast<std::int32_t>(found->index) : -1;
    });
}

ug_features& features_of(ug_part& part) {
    throw_error(part.ensure_ready());
    if (!part.has_features()) throw VORAN_VERSION_TOO_OLD;
    return part.known<ug_features>([&] {
        throw_error(part.load_family(family::features));
        std::vector<ug_feature_record*> shown;
        // What is left out here can't be found by id either.
        for (ug_feature_record* feature : part.read_objects<ug_feature_record>({"FEATURE_RECORD"}, store_kind::features))
            if (feature->is_shown()) shown.push_back(feature);
        return std::make_unique<ug_features>(part, shown,
                                             part.read_objects<ug_expression>({"EXP_expression"}, store_kind::expressions));
    });
}

}  // namespace voran
