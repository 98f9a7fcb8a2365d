// The components of an assembly.

#include "inspect.h"

#include <cstdio>

namespace {

// Kind 1 is the one kind that shows a number, as in "4 pieces". Kinds outside 1 to 3 give an empty
// cell.
std::string quantity_of(UG_COMPONENT& component) {
    UG_QUANTITY quantity;
    component.GetQuantity(quantity);
    switch (quantity.kind) {
    case 1: return std::to_string(quantity.count) + " pieces";
    case 2: return "by measure";
    case 3: return "as required";
    default: return "";
    }
}

void add_component(table& lines, UG_COMPONENT& component, const std::string& unit, const std::string& indent) {
    std::string path = text_of(component.GetPartFileName() ? component.GetPartFileName() : L"no file");
    const double* place = component.GetTransform()->GetMatrix();
    // The matrix is read in rows of four, so entries 3, 7 and 11 end the first three rows and hold
    // the shift of the component.
    double origin[3] = {place[3], place[7], place[11]};
    VORAN_ERROR error = component.GetLoadStatus();
    // Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole name stays. In the
    // last cell a load error wins over "hidden", and the root, having no parent, is not called
    // hidden.
    lines.push_back({indent + text_of(component.GetEntity()->GetName()), path.substr(path.rfind('/') + 1), quantity_of(component),
                     text_of(component.GetReferenceSetName()), rounded(origin) + " " + unit,
                     error != VORAN_OK                                            ? VORAN::GetErrorMessage(error)
                     : component.GetParent() && is_hidden(*component.GetEntity()) ? "hidden"
                                                                                  : ""});
    // Children follow their parent at once, two spaces deeper, so the order of the lines and the
    // indent together show the tree.
    UG_ITERATOR& children = *component.GetChildren();
    for (std::int32_t i = 0; i < children.GetCount(); i++)
        add_component(lines, *UG_COMPONENT::cast(children.GetItem(i)), unit, indent + "  ");
}

}  // namespace

int print_tree(UG_PART& part, const std::string&) {
    table lines;
    if (UG_COMPONENT* root = VORAN::GetRootComponent(0)) {
        // The headings go in only when there is a root component, so that an empty table still
        // means no assembly below.
        lines.push_back({"component", "file", "quantity", "reference set", "place"});
        add_component(lines, *root, unit_of(part).name, "");
    }
    if (lines.empty()) std::puts("The part has no components.");
    print(lines);
    return 0;
}

int print_bom(UG_PART&, const std::string&) {
    table lines;
    UG_BOM* bom = VORAN::GetBom(0);
    for (UG_BOM_Item* item = bom ? bom->GetFirstItem() : nullptr; item; item = item->GetNext()) {
        const UG_BOM_DATA& data = *item->GetData();
        lines.push_back({std::to_string(data.quantity), data.file_name, data.is_assembly ? "an assembly" : ""});
    }
    if (lines.empty()) std::puts("The part has no components.");
    print(lines);
    return 0;
}
