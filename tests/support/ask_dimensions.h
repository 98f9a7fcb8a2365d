/*
 * Reads what dimensions, dimension sets, product definitions and their instances answer, using the
 * look and take functions for annotations. ask_dimensions tries the entity against these types one
 * after another, without stopping at the first that fits. Copies handed to the host are freed
 * after reading; other answers are only read.
 */
#pragma once

#include "support/ask_annotations.h"

// What hosts ask dimensions and product definitions.
namespace voran {

// Descends into three counted lists: modifiers, values and items, where an item has a counted list
// of texts of its own.
inline void look(const UG_PMI_ATTRIBUTE& a) {
    for (const char* text : {a.category, a.type, a.title, a.symbol_name}) look(text);
    for (std::int32_t i = 0; i < a.modifier_count; i++) look(a.modifiers[i].title), look(a.modifiers[i].value);
    for (std::int32_t i = 0; i < a.value_count; i++) look(a.values[i].title), look(a.values[i].text);
    for (std::int32_t i = 0; i < a.item_count; i++) {
        look(a.items[i].title);
        for (std::int32_t t = 0; t < a.items[i].count; t++) look(a.items[i].texts[t]);
    }
    look(a.point), look(a.coordinate_system);
}

inline void look(const UG_DIMENSION_RECORD& record) {
    for (std::int32_t i = 0; i < record.text_count; i++) look(record.texts[i]);
    // The geometry is optional; a record without it has only its texts to read.
    if (!record.geometry) return;
    const UG_DIMENSION_GEOMETRY& geometry = *record.geometry;
    for (std::int32_t i = 0; i < geometry.association_count; i++) look(geometry.associations[i]);
    for (std::int32_t i = 0; i < geometry.line_count; i++) look(geometry.lines[i]);
}

inline void ask_dimension(UG_DIMENSION& dimension) {
    std::uint32_t kind, lines;
    UG_DIMENSION_RECORD record;
    // Both getters fill the same record, so the first answer has to be read before the second call
    // overwrites it.
    dimension.GetDimension(kind, record), look(record);
    dimension.GetDimensionCached(kind, record), look(record);
    dimension.GetCalloutLineCount(lines);
    UG_CALLOUT_LINE_RECORD* line;
    // Goes one past the last line: with 2 lines it asks for 0, 1 and 2. The test for VORAN_OK
    // keeps a refused index from being read.
    for (std::uint32_t i = 0; i <= lines; i++)
        if (dimension.GetCalloutLine(static_cast<std::int32_t>(i), line) == VORAN_OK)
            for (std::int32_t t = 0; t < line->text_count; t++) look(line->texts[t]);
    std::int32_t count;
    UG_ASSOCIATION_RECORD* objects;
    dimension.GetAssociatedObjects(count, objects), take_associations(count, objects);
    UG_DIMENSION_PREFERENCES* preferences;
    const UG_DIMENSION_TOLERANCE* tolerance;
    if (dimension.GetPreferences(preferences) == VORAN_OK) preferences->GetRecord1(tolerance);
}

inline void ask_dimensions(UG_ENTITY& entity) {
    if (auto* dimension = dynamic_cast<UG_DIMENSION*>(&entity)) ask_dimension(*dimension);
    ask_as<UG_DIMENSION>(entity, &UG_DIMENSION::GetProductDefinitionName, &UG_DIMENSION::GetProductDefinitionIndex);
    ask_as<UG_DIMENSION_SET>(entity, &UG_DIMENSION_SET::GetSetType, &UG_DIMENSION_SET::GetDimensions);
    using p = UG_PRODUCT_DEFINITION;
    ask_as<p>(entity, &p::GetName, &p::GetFlag, &p::GetInstances, &p::GetAssociatedObjects);
    using i = UG_PRODUCT_DEFINITION_INSTANCE;
    ask_as<i>(entity, &i::IsValid, &i::GetMatrix, &i::GetDisplayedObject);
    if (auto* place = dynamic_cast<i*>(&entity)) {
        // The placement may be null, and it is not freed because it comes as a pointer to const.
        if (const UG_PMI_INSTANCE_PLACEMENT* placement = place->GetPlacement())
            for (std::int32_t n = 0; n < placement->leader_count; n++) look(placement->leaders[n].vertex_count);
        UG_TEXT_RECORD* text;
        if (place->GetText(text) == VORAN_OK) {
            look(*text);
            // This is a single record, not an array: the texts of its lines go first, then the
            // lines, then the record.
            for (std::int32_t n = 0; n < text->line_count; n++) VORAN::DeleteMemory(text->lines[n].text);
            VORAN::DeleteMemory(text->lines), VORAN::DeleteMemory(text);
        }
    }
    if (auto* definition = dynamic_cast<p*>(&entity)) {
        std::int32_t count;
        UG_PMI_ATTRIBUTE* attributes;
        definition->GetAttributes(count, attributes);
        for (std::int32_t i = 0; i < count; i++) look(attributes[i]);
        // One call frees the whole array; the texts and lists that its entries point to are only
        // read.
        VORAN::DeleteMemory(attributes);
    }
}

}  // namespace voran
