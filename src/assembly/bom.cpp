#include "assembly/bom.h"

#include "assembly/component.h"
#include "part/part.h"
#include "reader/text.h"

namespace voran {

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
    ug_bom_item* last = items.empty() ? nullptr : &items.back();
    item = &items.emplace_back(part);
    if (last) last->next = item;
    return *item;
}

// A component whose part is not even known by its file is not listed, nor is what it consists of.
void ug_bom::add_below(const ug_component& upper) {
    for (const ug_component* component : upper.children) {
        if (!component->placed.part) continue;
        UG_BOM_DATA& data = item_of(*component->placed.part).data;
        data.quantity++;
        if (!component->children.empty()) data.is_assembly = 1;
        add_below(*component);
    }
}

}  // namespace voran
