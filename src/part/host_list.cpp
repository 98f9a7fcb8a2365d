/*
 * Keeps one iterator for each distinct list in a hash map of the part, and gives out its address.
 * The same objects in the same order find the entry again; an empty list shares no_objects and
 * touches neither the lock nor the map.
 */
#include "part/host_list.h"

#include <unordered_map>

namespace voran {
namespace {

struct hash_of_list {
    std::size_t operator()(const std::vector<UG_ENTITY*>& objects) const {
        std::size_t hash = objects.size();
        for (UG_ENTITY* object : objects) hash = hash * 31 + std::hash<UG_ENTITY*>()(object);
        return hash;
    }
};
using host_lists = std::unordered_map<std::vector<UG_ENTITY*>, ug_iterator, hash_of_list>;

}  // namespace

UG_ITERATOR* keep_list(ug_part& part, object_list found) {
    std::vector<UG_ENTITY*> objects = found.take();
    if (objects.empty()) return &no_objects;

    std::scoped_lock hold(part.lock);
    auto& lists = part.known<host_lists>([] { return std::make_unique<host_lists>(); });
    if (auto same = lists.find(objects); same != lists.end()) return &same->second;
    part.file().budget().charge(sizeof(host_lists::value_type) + objects.size() * sizeof(UG_ENTITY*));
    objects.shrink_to_fit();
    // The map's nodes stay in place when it grows, so iterators given out earlier remain valid.
    auto [kept, is_new] = lists.try_emplace(std::move(objects));
    kept->second.objects = kept->first;
    return &kept->second;
}

}  // namespace voran
