/*
 * Reads tolerance features, their frames and their datums through getters that take pointers to
 * outputs. The templates ask_array, ask_text_lists and ask_record cover the common shapes of
 * answer, so ask_feature and ask_frame mostly just name getters. Outputs in these two start out
 * zeroed or null where counts are read directly, so a getter that sets nothing leads to empty
 * loops.
 */
#pragma once

#include "support/ask_dimensions.h"

// What hosts ask tolerance features, their frames and datums.
namespace voran {

inline void look(const UG_DATUM_REFERENCE_RECORD* datum) {
    // Places for datums may be empty, so null is accepted here and callers can pass their entries
    // on untested.
    if (!datum) return;
    look(datum->datum);
    // Comparing with zero makes the code read the element; the outcome itself does not matter.
    for (std::int32_t i = 0; i < datum->modifier_count; i++) used = datum->modifiers[i] > 0;
}
inline void look(const UG_FCF_MODIFIER_RECORD& modifiers) {
    for (std::int32_t i = 0; i < modifiers.count; i++) used = modifiers.codes[i] > 0;
    // The zone, both bases and the maximum are each optional, so each has its own null test.
    if (modifiers.projected_zone) used = modifiers.projected_zone->height.value > 0;
    if (modifiers.length_basis) used = modifiers.length_basis->values[0] > 0;
    if (modifiers.area_basis) used = modifiers.area_basis->values[0] > 0;
    if (modifiers.maximum) used = modifiers.maximum->value > 0;
}
inline void look(const UG_GDT_KIND_TEXT& text) { look(text.text); }
inline void look(const UG_FCF_DRF_RECORD& frame) {
    look(frame.name);
    for (const UG_DATUM_REFERENCE_RECORD* datum : frame.datums) look(datum);
}

// An array that the host frees
template <class Object, class T> void ask_array(Object& object, VORAN_ERROR (Object::*get)(std::int32_t* count, T** array)) {
    // Zero and null stand for an empty answer: if the getter sets neither, nothing is read and
    // only a null pointer is passed to DeleteMemory.
    std::int32_t count = 0;
    T* array = nullptr;
    (object.*get)(&count, &array);
    for (std::int32_t i = 0; i < count; i++) look(array[i]);
    VORAN::DeleteMemory(array);
}
template <class Object>
void ask_text_lists(Object& object, VORAN_ERROR (Object::*get)(std::uint32_t list, std::int32_t& count, char**& texts)) {
    // Asks for lists 0 to 4. Each text is freed right after it is read, and the array that holds
    // them after the last.
    for (std::uint32_t list = 0; list <= 4; list++) {
        std::int32_t count;
        char** texts;
        (object.*get)(list, count, texts);
        for (std::int32_t i = 0; i < count; i++) look(texts[i]), VORAN::DeleteMemory(texts[i]);
        VORAN::DeleteMemory(texts);
    }
}
template <class Object, class Record> void ask_record(Object& object, VORAN_ERROR (Object::*get)(Record* record)) {
    // Starts from a zeroed record and does not read the answer, so what is exercised is the getter
    // itself.
    Record record{};
    (object.*get)(&record);
}

inline void ask_feature(UG_GDT_FEATURE& feature) {
    using f = UG_GDT_FEATURE;
    ask(&feature, &f::GetFcfs, &f::GetDatums, &f::GetParentFeature, &f::GetSubfeatures, &f::GetComplexParent,
        &f::GetComplexSubfeatures, &f::GetRelatedFeatures, &f::GetMasterModelTag, &f::GetFeatureFlag, &f::HasDatumKind);
    ask_array(feature, &f::GetToleranceKinds);
    ask_array(feature, &f::GetKindTexts);
    ask_array(feature, &f::GetDimensionRecords);
    ask_array(feature, &f::GetLeaderRecords);
    ask_text_lists(feature, &f::GetTextList);
    // Calls ask_record once for each getter, in the order given. The record type is deduced anew
    // each time, so getters with different records fit in one list.
    auto ask_all = [&](auto... get) { (ask_record(feature, get), ...); };
    ask_all(&f::GetSizeTolerance, &f::GetDirectedDimension, &f::GetLimitsAndFits, &f::GetDepthTolerance, &f::GetThreadTolerance,
            &f::GetTargetPoint, &f::GetTargetLine, &f::GetTargetRectangle, &f::GetTargetCircle, &f::GetTargetCylinder,
            &f::GetTargetArea);
    UG_GDT_FEATURE_DEFINITION definition{};
    feature.GetDefinition(&definition), look(definition.name), look(definition.text);
    // The faces and keywords have separate counts, and these arrays are read but not freed.
    for (std::int32_t i = 0; i < definition.face_count; i++) used = definition.face_tags[i] > 0;
    for (std::uint32_t i = 0; i < definition.keyword_count; i++) used = definition.keywords[i] > 0;
}

inline void ask_frame(UG_GDT_FCF& frame) {
    UG_FCF_DEFINITION definition{};
    frame.GetDefinition(&definition);
    // Goes through the datum places of each frame; look skips the empty ones.
    for (std::int32_t i = 0; i < definition.count; i++)
        for (const UG_DATUM_REFERENCE_RECORD* datum : definition.frames[i].datums) look(datum);
    std::int32_t count = 0;
    UG_GDT_FCF_TOLERANCE* tolerances = nullptr;
    UG_FCF_MODIFIER_RECORD* modifiers = nullptr;
    frame.GetFrameTolerances(&count, &tolerances, &modifiers);
    // One count covers both arrays, so modifiers[i] goes with tolerances[i]. Only the modifiers
    // are read, but both arrays are freed.
    for (std::int32_t i = 0; i < count; i++) look(modifiers[i]);
    VORAN::DeleteMemory(tolerances), VORAN::DeleteMemory(modifiers);
    ask_array(frame, &UG_GDT_FCF::GetDatumReferenceFrames);
    ask_text_lists(frame, &UG_GDT_FCF::GetTextLines);
}

// The casts do not exclude one another: each type is tried on its own, and an entity that fits
// none is passed over.
inline void ask_tolerances(UG_ENTITY& entity) {
    if (auto* feature = dynamic_cast<UG_GDT_FEATURE*>(&entity)) ask_feature(*feature);
    if (auto* frame = dynamic_cast<UG_GDT_FCF*>(&entity)) ask_frame(*frame);
    ask_as<UG_GDT_DATUM>(entity, &UG_GDT_DATUM::GetFeatures, &UG_GDT_DATUM::GetComponentDatums);
    if (auto* datum = dynamic_cast<UG_GDT_DATUM*>(&entity)) {
        // The label starts zeroed, so its text is defined even if the getter fills in nothing.
        UG_GDT_DATUM_LABEL label{};
        datum->GetLabel(&label), look(label.text);
    }
}

}  // namespace voran
