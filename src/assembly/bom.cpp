/*
 * Flattens the component tree below a document's root into two results: a linked list with one
 * item for each distinct part, counting its uses, and a list of the parts whose files were found,
 * sorted by file name. Both walk the children recursively. The root's part keeps the results
 * through known, and callers get pointers and references into them.
 */
#include "assembly/bom.h"

#include "assembly/assembly_tree.h"
#include "part/document.h"
#include "reader/text.h"

#include <algorithm>

namespace voran {
namespace {

struct found_parts {
    std::vector<ug_part*> by_name;
};

void add_parts_below(const ug_component& upper, std::unordered_set<ug_part*>& parts) {
    for (const ug_component* component : upper.place().children) {
        ug_part* part = component->place().placed.part;
        if (part && part->error() != VORAN_FILE_NOT_FOUND) parts.insert(part);
        add_parts_below(*component, parts);
    }
}

}  // namespace

// data points into the item's own strings, so an item has to stay where it was built and its
// strings must not change afterwards.
ug_bom_item::ug_bom_item(const ug_part& part) : part(part), file(file_name(part.path())), folder(voran::folder(part.path())) {
    if (!folder.empty()) folder.pop_back();
    data.file_name = file.c_str();
    data.directory = folder.c_str();
}

const UG_BOM_DATA* ug_bom_item::GetData() { return part.when_active<const UG_BOM_DATA*>(&data); }
UG_BOM_Item* ug_bom_item::GetNext() { return part.when_active<UG_BOM_Item*>(next); }

ug_bom_item& ug_bom::item_of(const ug_part& part) {
    ug_bom_item*& item = known_[&part];
    if (item) return *item;
    // Taken before the new item is added, or that item would be linked to itself. The deque leaves
    // earlier items in place as it grows, so next and the pointers in known_ stay valid.
    ug_bom_item* last = items.empty() ? nullptr : &items.back();
    item = &items.emplace_back(part);
    if (last) last->next = item;
    return *item;
}

// A component whose part is not even known by its file is not listed, nor is what it consists of.
void ug_bom::add_below(const ug_component& upper) {
    for (const ug_component* component : upper.place().children) {
        if (!component->place().placed.part) continue;
        UG_BOM_DATA& data = item_of(*component->place().placed.part).data;
        // Counts over the whole tree: a part that stands three times in a sub-assembly used twice
        // gets 6.
        data.quantity++;
        if (!component->place().children.empty()) data.is_assembly = 1;
        add_below(*component);
    }
}

ug_component* root_component(ug_document& document) {
    const ug_part* root = document.root_part();
    return root && root->assembly() ? root->assembly()->root : nullptr;
}

ug_bom* bom_of(ug_document& document) {
    const ug_component* root = root_component(document);
    if (!root) return nullptr;
    ug_bom& bom = root->part->known<ug_bom>([&] { return std::make_unique<ug_bom>(*root); });
    return bom.items.empty() ? nullptr : &bom;
}

const std::vector<ug_part*>& assembly_parts(ug_document& document) {
    static const std::vector<ug_part*> none;
    const ug_component* root = root_component(document);
    if (!root) return none;
    return root->part
        ->known<found_parts>([&] {
            // The root goes in here because the walk starts with its children.
            std::unordered_set<ug_part*> parts{root->part};
            add_parts_below(*root, parts);
            auto found = std::make_unique<found_parts>();
            found->by_name.assign(parts.begin(), parts.end());
            std::ranges::sort(found->by_name, {}, [](const ug_part* part) { return file_name(part->path()); });
            return found;
        })
        .by_name;
}

}  // namespace voran
