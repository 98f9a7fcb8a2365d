/*
 * Gives components the places that a user chose for them, and finds those that an arrangement
 * positions. order_components starts at the order in use, walks its map from parent to parent and
 * writes the places into the drafts of the children. For each parent the stored list of components
 * comes first and the ids from the part reference second, so that the ids win where both apply.
 * The drafts must already hold the children.
 */
#include "assembly/component_order.h"

#include "assembly/component.h"
#include "part/part.h"

#include <algorithm>
#include <charconv>
#include <unordered_map>

namespace voran {
namespace {

template <class T> T* first_object(ug_part& part, std::string_view class_name) {
    auto found = part.read_objects<T>({class_name}, store_kind::assembly);
    return found.empty() ? nullptr : found.front();
}

// Ids of components, behind two words: "a/b/30/10/20".
std::vector<std::int32_t> ids_in(std::string_view text) {
    std::vector<std::int32_t> ids;
    for (std::size_t words = 0; !text.empty();) {
        std::size_t end = std::min(text.find_first_of("/\\"), text.size());
        // Empty pieces are not counted, so "a/b/30/10/20" gives 30, 10, 20. A piece that is no
        // number still adds a 0, which keeps the count that order_by_ids compares.
        if (end != 0 && ++words > 2) std::from_chars(text.data(), text.data() + end, ids.emplace_back());
        // The last word has no separator behind it; the minimum keeps the cut within the text.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return ids;
}

void order_by_ids(const ug_component& parent, const std::vector<std::int32_t>& ids) {
    // Ids that do not match the children in number are ignored as a whole, and earlier places
    // stay.
    if (ids.size() != parent.draft->children.size()) return;
    std::unordered_map<std::int32_t, std::uint32_t> places;
    // The first place of a repeated id counts, and the repetition leaves no gap: 30, 10, 30, 20
    // gives 30 place 1, 10 place 2 and 20 place 3.
    for (std::int32_t id : ids) places.emplace(id, places.size() + 1);
    for (ug_component* child : parent.draft->children)
        if (auto place = places.find(child->id); place != places.end()) child->draft->order_position = place->second;
}

void order_as_stored(ug_component& parent, const ug_order_holder& holder) {
    parent.draft->is_ordered = true;
    std::uint32_t place = 0;
    for (ref to : holder.components) {
        // Counted before the link is tested, so a component that is not found leaves a gap: with
        // the second of three missing, the others get 1 and 3.
        place++;
        auto* child = holder.link<ug_component>(to);
        if (!child) continue;
        child->draft->is_ordered = true;
        child->draft->order_position = place;
    }
}

}  // namespace

void ug_component_order::read(record& in) {
    in.read<"2h s b'flag'">(flag);
    if (kind == UG_ORDER_USER_DEFINED) in.read<"r'map' 36+:b'in part references'">(map, is_in_part_references);
}

const ug_component_order* component_order_in_use(ug_part& part) {
    const auto* manager = first_object<ug_order_manager>(part, "Assy::Core::OrderManager");
    return manager ? manager->link<ug_component_order>(manager->in_use) : nullptr;
}

bool has_user_order(ug_part& part) {
    // Parts below version 31 are answered without reading any order.
    const ug_component_order* order = part.version() < 31 ? nullptr : component_order_in_use(part);
    return order && order->kind == UG_ORDER_USER_DEFINED;
}

void order_components(ug_part& part) {
    const ug_component_order* order = component_order_in_use(part);
    const auto* map = order ? order->link<ug_order_map>(order->map) : nullptr;
    std::unordered_set<const ug_entity*> seen;  // a damaged map may name an object again and again
    std::unordered_map<const ug_part_reference*, std::vector<std::int32_t>> ids;
    for (std::size_t i = 0; map && i < std::min(map->parents.size(), map->orders.size()); i++) {
        auto* parent = map->link<ug_component>(map->parents[i]);
        // An entry without an order is dropped before its parent is marked as seen, so a later
        // entry can still order that parent.
        if (!parent || !map->orders[i] || !seen.insert(parent).second) continue;
        const auto* holder = map->link<ug_order_holder>(map->orders[i]);
        if (holder && seen.insert(holder).second) order_as_stored(*parent, *holder);

        const auto* reference = parent->link<ug_part_reference>(parent->links.part);
        if (!reference || !order->is_in_part_references) continue;
        auto [known, is_new] = ids.try_emplace(reference);
        // Parents that share a part reference share its ids, and the text is taken apart once.
        if (is_new) known->second = ids_in(reference->order);
        order_by_ids(*parent, known->second);
    }
}

// Of all arrangements the second one counts.
std::unordered_set<const ug_component*> arranged_components(ug_part& part) {
    std::unordered_set<const ug_component*> found;
    std::scoped_lock hold(part.lock);
    const auto* manager = first_object<ug_arrangement_manager>(part, "CONFG_manager");
    if (!manager) return found;
    for (std::string_view name : {"CONFG_configuration", "CONFG_component_data"}) manager->store->load_class(name);
    const auto* first = manager->link<ug_arrangement>(manager->first);
    // With fewer than two arrangements nothing is found.
    if (!first || !first->next) return found;
    for (const auto* data : part.read_objects<ug_arranged_component>({"CONFG_component_data"}, store_kind::assembly)) {
        const auto* instance = data->link<ug_instance>(data->instance);
        bool counts = data->arrangement == first->next && data->code == 0;
        if (counts && instance && instance->component) found.insert(instance->component);
    }
    return found;
}

}  // namespace voran
