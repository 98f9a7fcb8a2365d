/*
 * Turns attributes of product definitions into the plain records that hosts read. for_host builds
 * a host_arrays on the first call and keeps it, so that the arrays behind the UG_PMI_ATTRIBUTE
 * live on after the call. Texts are not copied: the records point into the strings of the
 * attribute and of the entities it links to, which must therefore stay unchanged.
 */
#include "annotation/product_definition_attributes.h"

#include "part/part.h"

namespace voran {
namespace {

const char* or_null(const std::string& text) { return text.empty() ? nullptr : text.c_str(); }
std::int32_t size_of(const auto& list) { return static_cast<std::int32_t>(list.size()); }

}  // namespace

UG_PMI_VALUE ug_product_definition_attribute_value::for_host() const {
    return {kind_, or_null(name), integer_, number_, or_null(text_)};
}

void ug_product_definition_attribute::read_common(record& in) {
    in.read<"H S [r]'modifiers' s'type' s'category' [r]'values' b s'symbol name' i">(modifiers, type, category, values,
                                                                                     symbol_name);
}

// What a UG_PMI_ATTRIBUTE points at.
struct ug_product_definition_attribute::host_arrays {
    std::vector<UG_PMI_MODIFIER> modifiers;
    std::vector<UG_PMI_VALUE> values;
    std::vector<UG_PMI_LIST_ITEM> items;
    std::vector<std::vector<const char*>> texts;
    // It points into the vectors above, so it is filled after them, and a copy of host_arrays
    // would still point into the first one.
    UG_PMI_ATTRIBUTE attribute{};

    explicit host_arrays(const ug_product_definition_attribute& from) {
        from.charge(from.modifiers.size() * sizeof(UG_PMI_MODIFIER) + from.values.size() * sizeof(UG_PMI_VALUE));
        for (ref modifier : from.modifiers) {
            // A modifier that cannot be resolved keeps its place with nulls and -1, so positions
            // and count match those in the part.
            const auto* m = from.link<ug_product_definition_attribute_bus_modfr>(modifier);
            modifiers.push_back(m ? UG_PMI_MODIFIER{or_null(m->title), or_null(m->value), m->kind}
                                  : UG_PMI_MODIFIER{nullptr, nullptr, -1});
        }
        for (ref value : from.values) {
            const auto* v = from.link<ug_product_definition_attribute_value>(value);
            values.push_back(v ? v->for_host() : UG_PMI_VALUE{});
        }
        // Each item adds one list to texts; with the room reserved, the lists stay in place while
        // items point into them.
        texts.reserve(from.items.size());
        for (const titled_texts& item : from.items) add(item, from.link<ug_product_definition_attribute_value>(item.value));
        attribute = {.kind = from.kind,
                     .category = or_null(from.category),
                     .type = or_null(from.type),
                     .title = or_null(from.name),
                     .symbol_name = or_null(from.symbol_name),
                     .modifier_count = size_of(modifiers),
                     .modifiers = modifiers.data(),
                     .value_count = size_of(values),
                     .values = values.data(),
                     .item_count = size_of(items),
                     .items = items.data(),
                     .surface_finish = from.surface_finish,
                     .point = from.link<ug_entity>(from.point),
                     .coordinate_system = from.link<ug_entity>(from.coordinate_system),
                     .coordinate_code = from.coordinate_code};
    }

    void add(const titled_texts& item, const ug_product_definition_attribute_value* value) {
        constexpr std::int32_t chosen_from_list = 3;
        UG_PMI_VALUE named = value ? value->for_host() : UG_PMI_VALUE{};
        std::vector<const char*>& list = texts.emplace_back();
        for (const std::string& text : item.texts) list.push_back(text.c_str());
        // A choice without texts of its own offers the text of its value as the single entry. This
        // precedes list.data(), since adding an entry may move the array.
        if (list.empty() && named.kind == chosen_from_list && named.text) list.push_back(named.text);
        items.push_back({value ? named.title : or_null(item.title), size_of(list), list.data()});
    }
};

const UG_PMI_ATTRIBUTE& ug_product_definition_attribute::for_host() {
    // The lock keeps two threads from building the arrays twice. If building throws, given_ stays
    // empty and the next call tries again.
    std::scoped_lock hold(part->lock);
    if (!given_) given_ = std::make_shared<host_arrays>(*this);
    return given_->attribute;
}

}  // namespace voran
