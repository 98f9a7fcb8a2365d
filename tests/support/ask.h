#pragma once

#include "api/part_answers.h"
#include "support/ask_annotations.h"
#include "support/ask_dimensions.h"
#include "support/ask_drawings.h"
#include "support/ask_materials.h"
#include "support/ask_tolerances.h"
#include "voran/voran.h"

namespace voran {

inline void free_texts(const UG_OBJECT_ATTRIBUTE& a) {
    if (a.kind == UG_ATTRIBUTE_STRING || a.kind == UG_ATTRIBUTE_REFERENCE) VORAN::DeleteMemory(a.value.text);
    for (char* text : {a.title, a.category, a.custom_unit, a.unit, a.unit_description}) VORAN::DeleteMemory(text);
}
inline void free_attributes(std::uint32_t count, UG_OBJECT_ATTRIBUTE* attributes) {
    for (std::uint32_t i = 0; i < count; i++) free_texts(attributes[i]);
    VORAN::DeleteMemory(attributes);
}

inline void ask_entity(UG_ENTITY& entity) {
    using e = UG_ENTITY;
    ask(&entity, &e::GetType, &e::GetSubtype, &e::GetViewDisplayFlag, &e::GetColor, &e::GetLayer, &e::GetFont, &e::GetWidth,
        &e::GetBodyDisplayValue, &e::GetColorEntry, &e::IsColorOverridden, &e::IsSketchCurve, &e::GetTag, &e::GetName,
        &e::GetNamePosition, &e::GetGroups, &e::GetCurveModeFlag, &e::GetSketchMemberFlag, &e::GetDisplayWordFlag);

    UG_OBJECT_ATTRIBUTE* attributes;
    for (std::int32_t source = -1; source <= UG_ATTRIBUTES_ALL; source++) {
        std::int32_t count;
        entity.GetAttributes(source, count, attributes);
        free_attributes(static_cast<std::uint32_t>(count), attributes);
    }
    std::uint32_t count;
    entity.GetAllAttributes(count, attributes);
    free_attributes(count, attributes);

    UG_ITERATOR* list;
    std::uint8_t mode, flag;
    UG_FEATURES* features;
    UG_FEATURE_ITERATOR* feature_list;
    entity.GetAnnotations(list), look(list);
    entity.GetViews(list), look(list);
    entity.GetSketchCurveFlags(mode, flag);
    entity.GetOwningFeatures(features);
    entity.GetFeatures(feature_list);
}

inline void ask_interfaces(UG_ENTITY& e) {
    ask_tolerances(e);
    ask_as<UG_MATRIX>(e, &UG_MATRIX::GetXAxis, &UG_MATRIX::GetYAxis, &UG_MATRIX::GetZAxis);
    ask_as<UG_POINT>(e, &UG_POINT::GetCoordinates, &UG_POINT::IsFeatureOwned, &UG_POINT::GetFeatureName, &UG_POINT::GetFeatureId);
    ask_as<UG_LINE>(e, &UG_LINE::GetStartPoint, &UG_LINE::GetEndPoint);
    ask_as<UG_ARC>(e, &UG_ARC::GetCenter, &UG_ARC::GetValue1, &UG_ARC::GetValue2, &UG_ARC::GetValue3, &UG_ARC::GetMatrix);
    ask_as<UG_ELLIPSE>(e, &UG_ELLIPSE::GetCenter, &UG_ELLIPSE::GetPoint1, &UG_ELLIPSE::GetPoint2, &UG_ELLIPSE::GetRotationAngle);
    ask_as<UG_HYPERBOLA>(e, &UG_HYPERBOLA::GetPoint1, &UG_HYPERBOLA::GetPoint2, &UG_HYPERBOLA::GetRotationAngle);
    ask_as<UG_PARABOLA>(e, &UG_PARABOLA::GetPoint1, &UG_PARABOLA::GetPoint2, &UG_PARABOLA::GetFocalValue);
    ask_as<UG_PLANE>(e, &UG_PLANE::GetOrigin, &UG_PLANE::GetNormal);
    ask_as<UG_CSYS>(e, &UG_CSYS::GetXAxis, &UG_CSYS::GetYAxis, &UG_CSYS::GetOrigin, &UG_CSYS::GetFeatureName);
    ask_as<UG_DATUM_AXIS>(e, &UG_DATUM_AXIS::GetStartPoint, &UG_DATUM_AXIS::GetEndPoint, &UG_DATUM_AXIS::GetDirection);
    ask_as<UG_DATUM_PLANE>(e, &UG_DATUM_PLANE::GetOrigin, &UG_DATUM_PLANE::GetNormal, &UG_DATUM_PLANE::GetFeatureName);
    ask_as<UG_BODY>(e, &UG_BODY::GetFaces, &UG_BODY::GetEdges, &UG_BODY::GetFacetedModel, &UG_BODY::GetMaterial,
                    &UG_BODY::GetDisplayMaterial, &UG_BODY::GetDisplayTexture, &UG_BODY::IsPromoted, &UG_BODY::IsLinked,
                    &UG_BODY::GetParasolidIdentifier, &UG_BODY::GetLinkedModelCount, &UG_BODY::GetPartitionId);
    ask_as<UG_FACE>(e, &UG_FACE::GetFacetedModel, &UG_FACE::GetState, &UG_FACE::GetFeatureId, &UG_FACE::GetBody,
                    &UG_FACE::GetEdges);
    ask_as<UG_EDGE>(e, &UG_EDGE::GetEdgeNumber, &UG_EDGE::GetState, &UG_EDGE::GetBody);
    ask_as<UG_COMPONENT>(e, &UG_COMPONENT::GetTransform, &UG_COMPONENT::GetChildren, &UG_COMPONENT::GetSortedChildren,
                         &UG_COMPONENT::GetPartFileName, &UG_COMPONENT::GetReferenceSetName, &UG_COMPONENT::GetLoadStatus,
                         &UG_COMPONENT::GetFlag, &UG_COMPONENT::GetEntity);
    ask_as<UG_INSTANCE>(e, &UG_INSTANCE::GetPartPath, &UG_INSTANCE::GetTransform, &UG_INSTANCE::GetLoadStatus,
                        &UG_INSTANCE::GetEntity);
}

// All that an object may be
inline void ask_object(UG_ENTITY& object) {
    ask_entity(object);
    ask_interfaces(object);
    ask_annotations(object);
    ask_drawings(object);
    ask_materials(object);
    ask_dimensions(object);
}

inline void ask_settings(UG_PART& part) {
    std::uint32_t number;
    double value;
    std::uint8_t flag;
    UG_COLOR* colour;
    for (std::uint32_t i : {0u, 1u, 70u, 256u, 300u}) {
        look(part.IsLayerUsed(i)), look(part.GetLayerStatus(i)), look(part.GetColor(i));
        ask(part.GetTypeSettings(i), &UG_DEFAULT_SETTINGS::GetColor, &UG_DEFAULT_SETTINGS::GetFont);
    }
    look(part.GetLayout()), look(part.GetVisibleLayersInView("TOP")), look(part.GetSaveHistory()), look(part.GetGdtView());
    part.GetRealSetting(value, flag);
    part.GetBaseParameter3(value, number);
    part.GetBaseParameterFlag(flag);
    part.GetAssemblyOrder(number, flag);
    part.GetSketchColor1(&colour), look(colour);
    part.GetSketchColor2(&colour), look(colour);
    UG_MASS_PROPERTIES mass;
    part.GetPartAttributeBlock(mass);
    UG_DEFAULT_REFERENCE_SET sets;
    part.GetDefaultReferenceSet(sets), look(sets.reference_set), look(sets.component_set);
}

inline void ask_lists(UG_PART& part) {
    std::uint32_t count;
    UG_COLOR** colours = part.GetColorTable(count);
    for (std::uint32_t i = 0; i < count; i++) look(colours[i]);
    UG_PART_ATTRIBUTES** texts = part.GetPartAttributes(count);
    for (std::uint32_t i = 0; i < count; i++) look(texts[i]->GetTitle()), look(texts[i]->GetValue());
    for (std::int32_t i = -1; i <= static_cast<std::int32_t>(part.GetNumAttributes()); i++) {
        UG_OBJECT_ATTRIBUTE attribute;
        if (part.GetAttribute(i, attribute) == VORAN_OK) free_texts(attribute);
    }
    for (std::int32_t i = 0; i <= static_cast<std::int32_t>(part.GetNumFonts()) + 1; i++) {
        char* name;
        part.GetFont(i, name, count), look(name), VORAN::DeleteMemory(name);
    }
    UG_EXPRESSIONS* expressions = part.GetExpressions();
    for (std::int32_t i = 0; expressions && i < expressions->GetCount(); i++) {
        const UG_EXPRESSION* expression = expressions->GetExpression(i);
        look(expression ? expression->formula : nullptr);  // null when another thread opens a document meanwhile
    }
    UG_ITERATOR* list;
    for (std::uint32_t type = 0; type < 300; type++) part.GetObjects(type, &list), look(list);
    part.GetAnnotations(&list), look(list);
    UG_FEATURES* features;
    UG_FEATURE_ITERATOR* feature_list;
    UG_POINT_SET* points;
    part.GetFeatures(&features), part.GetFeatureIterator(&feature_list), part.GetPointSet(0, &points);
}

inline void ask_part(UG_PART& part) {
    using p = UG_PART;
    ask(&part, &p::IsAssembly, &p::GetFilePath, &p::GetErrorCode, &p::GetMatrix, &p::GetBaseParameter1, &p::GetBaseParameter2,
        &p::GetFamilyTemplatePath, &p::IsFamilyTemplate, &p::IsFamilyInstance, &p::GetNumAttributes, &p::GetNumPointSets,
        &p::GetNumOccurrences, &p::GetNumOccurrenceOverrides, &p::HasSbsmObjects, &p::GetInstances, &p::GetComponentOccurrences,
        &p::GetNumFonts);
    for (std::uint32_t i = 0; i <= part.GetNumLayerCategories(); i++)
        ask(part.GetLayerCategory(i), &UG_LAYER_CATEGORY::GetLayerCount, &UG_LAYER_CATEGORY::GetName,
            &UG_LAYER_CATEGORY::GetDescription);
    ask(part.GetFileProperties(), &UG_FILE_PROPERTIES::GetTitle, &UG_FILE_PROPERTIES::GetSavedRelease,
        &UG_FILE_PROPERTIES::GetPartName, &UG_FILE_PROPERTIES::GetLastEntryText, &UG_FILE_PROPERTIES::GetPlatformName,
        &UG_FILE_PROPERTIES::GetCreationDateText);
    ask(part.GetDisplayProperties(), &UG_PART_DISPLAYPROPERTIES::GetLayoutName, &UG_PART_DISPLAYPROPERTIES::GetWorkViewName);
    ask_settings(part);
    ask_lists(part);
}

// What an assembly changes about its components
inline void ask_changes(UG_PART& part) {
    for (std::uint32_t i = 0; i < part.GetNumOccurrences(); i++) {
        UG_OCCURRENCE occurrence{};
        part.GetOccurrence(static_cast<std::int32_t>(i), occurrence);
        look(occurrence.object), look(occurrence.name), look(occurrence.transform);
        free_attributes(occurrence.attribute_count, occurrence.attributes);
    }
    for (std::uint32_t i = 0; i < part.GetNumOccurrenceOverrides(); i++) {
        UG_OCCURRENCE_OVERRIDE change;
        part.GetOccurrenceOverride(static_cast<std::int32_t>(i), change);
        look(change.object);
        for (std::uint32_t a = 0; a < change.attribute_count; a++) look(change.attributes[a].title);
    }
    std::uint32_t count;
    UG_VIEW_BODIES* views;
    part.GetViews(count, views);
    for (std::uint32_t i = 0; i < count; i++) {
        for (std::uint32_t b = 0; b < views[i].count; b++) VORAN::DeleteMemory(views[i].bodies[b].path);
        VORAN::DeleteMemory(views[i].bodies);
    }
    VORAN::DeleteMemory(views);
}

// Reads all families, then gives every object of the part, listed or not.
inline std::vector<ug_entity*> all_objects(ug_part& part) {
    std::vector<ug_entity*> found;
    for (int name = static_cast<int>(family::history); name <= static_cast<int>(family::last); name++)
        part.load_family(static_cast<family>(name));
    for (object_store* store : part.all_stores()) {
        for (const ug_om_class& stored : store->classes().classes) {
            for (const auto& object : store->objects_of(stored.name))
                if (object) found.push_back(object.get());
        }
    }
    return found;
}
inline void ask_all_objects(ug_part& part) {
    for (ug_entity* object : all_objects(part)) ask_object(*object);
}

inline void ask_components(UG_COMPONENT* component) {
    if (!component) return;
    ask_object(*component->GetEntity());
    for (std::uint32_t type : {2, 3, 5, 6, 9, 25, 26, 45, 46, 70, 139, 196, 197, 208}) {
        UG_ITERATOR* shown;
        component->GetEntities(type, &shown);
        for (std::int32_t i = 0; shown && i < shown->GetCount(); i++) ask_object(*shown->GetItem(i));
    }
    UG_ITERATOR* children = component->GetChildren();
    for (std::int32_t i = 0; children && i < children->GetCount(); i++) ask_components(UG_COMPONENT::cast(children->GetItem(i)));
}

// False when the document's part can't be read.
inline bool ask_document(std::int32_t document) {
    UG_PART* part = VORAN::GetRootPart(document);
    if (!part) return false;
    ask_part(*part);
    ask_changes(*part);
    ask_all_objects(part_behind(*part));
    ask_components(VORAN::GetRootComponent(document));
    VORAN::GetBom(document);
    return true;
}

}  // namespace voran
