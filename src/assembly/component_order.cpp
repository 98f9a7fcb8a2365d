#include "assembly/component_order.h"

#include "api/part.h"
#include "assembly/component.h"

#include <algorithm>
#include <charconv>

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
        if (end != 0 && ++words > 2) std::from_chars(text.data(), text.data() + end, ids.emplace_back());
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return ids;
}

void order_by_ids(const ug_component& parent) {
    const auto* reference = parent.link<ug_part_reference>(parent.links.part);
    std::vector<std::int32_t> ids = ids_in(reference ? reference->order : "");
    if (ids.size() != parent.children.size()) return;
    for (ug_component* child : parent.children) {
        auto place = std::ranges::find(ids, child->id);
        if (place != ids.end()) child->order_position = static_cast<std::uint32_t>(place - ids.begin()) + 1;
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
    const ug_component_order* order = part.version() < 31 ? nullptr : component_order_in_use(part);
    return order && order->kind == UG_ORDER_USER_DEFINED;
}

void order_components(ug_part& part) {
    const ug_component_order* order = component_order_in_use(part);
    const auto* map = order ? order->link<ug_order_map>(order->map) : nullptr;
    for (std::size_t i = 0; map && i < std::min(map->parents.size(), map->orders.size()); i++) {
        auto* parent = map->link<ug_component>(map->parents[i]);
        if (!parent || !map->orders[i]) continue;
        if (const auto* holder = map->link<ug_order_holder>(map->orders[i])) {
            parent->is_ordered = true;
            for (std::size_t place = 0; place < holder->components.size(); place++) {
                auto* child = holder->link<ug_component>(holder->components[place]);
                if (!child) continue;
                child->is_ordered = true;
                child->order_position = static_cast<std::uint32_t>(place) + 1;
            }
        }
        if (order->is_in_part_references) order_by_ids(*parent);
    }
}

// Of all arrangements the second one counts.
std::unordered_set<const ug_component*> arranged_components(ug_part& part) {
    std::unordered_set<const ug_component*> found;
    std::scoped_lock hold(part.lock);
    const auto* manager = first_object<ug_arrangement_manager>(part, "CONFG_manager");
    if (!manager) return found;
    for (std::string_view name : {"CONFG_configuration", "CONFG_component_data"}) manager->section->load_class(name);
    const auto* first = manager->link<ug_arrangement>(manager->first);
    if (!first || !first->next) return found;
    for (const auto* data : part.read_objects<ug_arranged_component>({"CONFG_component_data"}, store_kind::assembly)) {
        const auto* instance = data->link<ug_instance>(data->instance);
        bool counts = data->arrangement == first->next && data->code == 0;
        if (counts && instance && instance->component) found.insert(instance->component);
    }
    return found;
}

}  // namespace voran
