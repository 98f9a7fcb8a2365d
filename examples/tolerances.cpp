// Tolerance features with the faces that they hold for, and product definitions.

#include "inspect.h"

#include <cstdio>

namespace {

// Older parts hold features, each with all that is said about it.
table tolerance_features(UG_PART& part) {
    table lines;
    for (UG_ENTITY* object : objects_of(part, UG_TYPE_GDT_FEATURE)) {
        UG_GDT_FEATURE& feature = *UG_GDT_FEATURE::cast(object);
        std::int32_t count = 0;
        UG_GDT_KIND_TEXT* texts = nullptr;
        std::string text;
        feature.GetKindTexts(&count, &texts);
        for (std::int32_t i = 0; i < count; i++) text += (i ? ", " : "") + text_of(texts[i].text);
        VORAN::DeleteMemory(texts);
        UG_GDT_FEATURE_DEFINITION definition{};
        feature.GetDefinition(&definition);
        for (std::int32_t i = 0; i < definition.face_count; i++)
            text += (i ? " " : ", faces ") + std::to_string(definition.face_tags[i]);
        lines.push_back({title_of(*object), text});
    }
    return lines;
}

// What an attribute of a product definition says: "Text: deburr all edges"
std::string content_of(const UG_PMI_ATTRIBUTE& attribute) {
    std::string text;
    for (std::int32_t i = 0; i < attribute.item_count; i++) {
        const UG_PMI_LIST_ITEM& item = attribute.items[i];
        std::string all;
        for (std::int32_t j = 0; j < item.count; j++) all += (j ? " " : "") + text_of(item.texts[j]);
        if (!all.empty()) text += (text.empty() ? "" : ", ") + text_of(item.title) + ": " + all;
    }
    return text;
}

table product_definitions(UG_PART& part) {
    table lines;
    for (UG_ENTITY* object : objects_of(part, UG_TYPE_PRODUCT_DEFINITION)) {
        UG_PRODUCT_DEFINITION& definition = *UG_PRODUCT_DEFINITION::cast(object);
        std::string name = text_of(definition.GetName());
        std::int32_t count = 0;
        UG_PMI_ATTRIBUTE* attributes = nullptr;
        definition.GetAttributes(count, attributes);
        for (std::int32_t i = 0; i < count; i++)
            lines.push_back({i ? "" : name, text_of(attributes[i].type), text_of(attributes[i].category),
                             text_of(attributes[i].title), content_of(attributes[i]),
                             i ? "" : titles_of(definition.GetAssociatedObjects())});
        VORAN::DeleteMemory(attributes);
    }
    return lines;
}

}  // namespace

int print_tolerances(UG_PART& root, const std::string&) {
    bool has_tolerances = false;
    for (UG_PART* part : parts_of(root)) {
        table tolerances = tolerance_features(*part), definitions = product_definitions(*part);
        has_tolerances = has_tolerances || !tolerances.empty() || !definitions.empty();
        print({name_of(*part), "tolerance"}, tolerances);
        print({"product definition", "type", "category", "title", "content", "holds for"}, definitions);
    }
    if (!has_tolerances) std::puts("The part has no tolerances or product definitions.");
    return 0;
}
