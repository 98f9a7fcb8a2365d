#pragma once

#include "voran/bom.h"

#include <deque>
#include <string>
#include <unordered_map>
#include <vector>

namespace voran {

class ug_document;
class ug_part;
struct ug_component;

struct ug_bom_item final : UG_BOM_Item {
    explicit ug_bom_item(const ug_part& part);

    const UG_BOM_DATA* GetData() override;
    UG_BOM_Item* GetNext() override;

    const ug_part& part;
    std::string file, folder;
    UG_BOM_DATA data{};
    ug_bom_item* next = nullptr;
};

// Each part below the root once, in the order of the components.
struct ug_bom final : UG_BOM {
    explicit ug_bom(const ug_component& root) { add_below(root); }

    UG_BOM_Item* GetFirstItem() override { return items.empty() ? nullptr : &items.front(); }

    std::deque<ug_bom_item> items;

private:
    void add_below(const ug_component& upper);
    ug_bom_item& item_of(const ug_part& part);
    std::unordered_map<const ug_part*, ug_bom_item*> known_;
};

// The top of a document's component tree; null for a part that is no assembly.
ug_component* root_component(ug_document& document);
// Null without components.
ug_bom* bom_of(ug_document& document);
// The files of an assembly that were found, by their names.
const std::vector<ug_part*>& assembly_parts(ug_document& document);

}  // namespace voran
