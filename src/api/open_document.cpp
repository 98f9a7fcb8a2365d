/*
 * Gives a host the component tree, the bom and the part files of an assembly. The bom and the file
 * list are made from the root component on first request, under lock_, and kept.
 */
#include "api/open_document.h"

#include "assembly/assembly_tree.h"
#include "assembly/bom.h"
#include "reader/text.h"

#include <algorithm>

namespace voran {
namespace {

void add_parts_below(const ug_component& upper, std::unordered_set<ug_part*>& parts) {
    for (const ug_component* component : upper.children) {
        ug_part* part = component->placed.part;
        // The set drops repeats of a part that is placed more than once.
        if (part && part->error() != VORAN_FILE_NOT_FOUND) parts.insert(part);
        add_parts_below(*component, parts);
    }
}

}  // namespace

ug_component* open_document::root_component() {
    const ug_part* root = root_part();
    return root && root->assembly() ? root->assembly()->root : nullptr;
}

ug_bom* open_document::bom() {
    const ug_component* root = root_component();
    if (!root) return nullptr;
    std::scoped_lock hold(lock_);
    if (!bom_) bom_ = std::make_unique<ug_bom>(*root);
    // An empty bom is kept too, but given as null.
    return bom_->items.empty() ? nullptr : bom_.get();
}

const std::vector<ug_part*>& open_document::assembly_parts() {
    static const std::vector<ug_part*> none;
    const ug_component* root = root_component();
    if (!root) return none;
    std::scoped_lock hold(lock_);
    if (assembly_parts_.empty()) {
        // The root's part goes in unchecked, so a list once made is not empty and empty can mean
        // not made yet.
        std::unordered_set<ug_part*> parts{root->placed.part};
        add_parts_below(*root, parts);
        assembly_parts_.assign(parts.begin(), parts.end());
        std::ranges::sort(assembly_parts_, {}, [](const ug_part* part) { return file_name(part->path()); });
    }
    return assembly_parts_;
}

}  // namespace voran
