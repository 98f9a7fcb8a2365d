/*
 * Declares the object through which a host questions a part. It holds a reference to the ug_part
 * and looks things up there when called, with little state of its own: the path, the views as
 * saved and whether the last Load was refused. part_behind leads back from the host's interface to
 * the part.
 */
#pragma once

#include "api/part_layout.h"
#include "part/part.h"
#include "voran/part.h"

#include <atomic>

namespace voran {

// What a part answers its host.
struct part_answers final : UG_PART {
    explicit part_answers(ug_part& part);

    bool IsAssembly() override;
    bool IsRootPart() override;
    bool IsDocumentActive() override;
    // Readies the part in order to answer, so it may take longer than a query of a flag.
    bool IsLoaded() override;
    void Load(VORAN_OPTIONS options) override;
    const wchar_t* GetFilePath() override;
    // Can change without a new Load, as a refusal is checked against the document each time.
    VORAN_ERROR GetErrorCode() override;
    // On failure the host still gets a list object to walk, unless the pointer to the list was
    // null.
    VORAN_ERROR GetObjects(std::uint32_t type, UG_ITERATOR** list) override;
    bool IsLayerUsed(std::uint32_t layer) override;
    std::uint32_t GetLayerStatus(std::uint32_t layer) override;
    UG_LAYOUT* GetLayout() override;
    UG_VISIBLE_LAYERS_IN_VIEW* GetVisibleLayersInView(const char* view) override;
    std::uint32_t GetNumLayerCategories() override;
    UG_LAYER_CATEGORY* GetLayerCategory(std::uint32_t index) override;
    UG_DEFAULT_SETTINGS* GetTypeSettings(std::uint32_t type) override;
    UG_PART_DISPLAYPROPERTIES* GetDisplayProperties() override;
    UG_FILE_PROPERTIES* GetFileProperties() override;
    UG_SAVE_HISTORY* GetSaveHistory() override;
    UG_PART_ATTRIBUTES** GetPartAttributes(std::uint32_t& count) override;
    void GetRealSetting(double& mass, std::uint8_t& is_stored) override;
    UG_MATRIX4X4* GetMatrix() override;
    double GetBaseParameter1() override;
    double GetBaseParameter2() override;
    void GetBaseParameter3(double& density, std::uint32_t& unit) override;
    UG_COLOR* GetColor(std::uint32_t index) override;
    UG_COLOR** GetColorTable(std::uint32_t& count) override;
    const wchar_t* GetFamilyTemplatePath() override;
    bool IsFamilyTemplate() override;
    bool IsFamilyInstance() override;
    UG_MATRIX* GetGdtView() override;
    UG_EXPRESSIONS* GetExpressions() override;
    VORAN_ERROR GetAnnotations(UG_ITERATOR** list) override;
    VORAN_ERROR GetFeatures(UG_FEATURES** features) override;
    VORAN_ERROR GetFeatureIterator(UG_FEATURE_ITERATOR** list) override;
    std::uint32_t GetNumAttributes() override;
    VORAN_ERROR GetAttribute(std::int32_t index, UG_OBJECT_ATTRIBUTE& attribute) override;
    std::uint32_t GetNumPointSets() override;
    VORAN_ERROR GetPointSet(std::int32_t index, UG_POINT_SET** points) override;
    std::uint32_t GetNumOccurrences() override;
    void GetOccurrence(std::int32_t index, UG_OCCURRENCE& occurrence) override;
    std::uint32_t GetNumOccurrenceOverrides() override;
    VORAN_ERROR GetOccurrenceOverride(std::int32_t index, UG_OCCURRENCE_OVERRIDE& occurrence) override;
    bool HasSbsmObjects() override;
    VORAN_ERROR GetAssemblyOrder(std::uint32_t& order, std::uint8_t& flag) override;
    // Null on failure, unlike GetObjects, and no error says why.
    UG_ITERATOR* GetInstances() override;
    UG_ITERATOR* GetComponentOccurrences() override;
    VORAN_ERROR GetPartAttributeBlock(UG_MASS_PROPERTIES& properties) override;
    std::uint32_t GetNumFonts() override;
    // Takes a number from 1, where GetAttribute and GetPointSet take an index from 0.
    VORAN_ERROR GetFont(std::int32_t number, char*& name, std::uint32_t& kind) override;
    VORAN_ERROR GetSketchColor1(UG_COLOR** color) override;
    VORAN_ERROR GetSketchColor2(UG_COLOR** color) override;
    VORAN_ERROR GetDefaultReferenceSet(UG_DEFAULT_REFERENCE_SET& sets) override;
    VORAN_ERROR GetViews(std::uint32_t& count, UG_VIEW_BODIES*& views) override;
    VORAN_ERROR GetBaseParameterFlag(std::uint8_t& flag) override;

    // Public for part_behind. The part isn't owned and must live longer than the answers.
    ug_part& part;

private:
    // What the part showed when it was saved.
    struct shown_views {
        explicit shown_views(ug_part& part);
        // Declared before display, which is built from it; members are made in this order.
        ug_layout layout;
        ug_display_properties display;
    };
    // Call it with a ready part, since making the views reads the part's properties.
    shown_views& shown();

    // Never changes, so the pointer from GetFilePath stays good as long as this object.
    const std::wstring path_;
    // Empty until shown() fills it under part.lock.
    std::optional<shown_views> shown_;
    // Atomic because Load writes it and GetErrorCode reads it without taking part.lock.
    std::atomic<bool> was_refused_ = false;  // the last call of Load
};

// The part behind answers that a host holds.
inline ug_part& part_behind(UG_PART& answers) { return static_cast<part_answers&>(answers).part; }

}  // namespace voran
