/*
 * Implements the host interface UG_ANNOTATION on top of a ug_annotation. That struct derives from
 * this one and passes itself to the constructor, so the object that hosts call and the one that
 * holds the data are the same.
 */
#pragma once

#include "voran/annotations.h"

#include <initializer_list>

namespace voran {

// Names are enough here: ug_annotation derives from the struct below, so its definition can't come
// first.
struct ug_annotation;
class annotation_drawing;

struct annotation_answers : UG_ANNOTATION {
    // Runs while the ug_annotation is still being constructed, so it may only bind the reference
    // and must not read from it.
    explicit annotation_answers(const ug_annotation& annotation) : annotation_(annotation) {}

    UG_MATRIX* GetMatrix() override;
    void GetOrigin(double origin[3]) override;
    void GetModelOrigin(double origin[3]) override;
    std::int32_t GetTextCount() override;
    void GetTexts(UG_TEXT_RECORD*& texts) override;
    std::int32_t GetLeaderCount() override;
    VORAN_ERROR GetLeaders(std::int32_t& count, UG_LEADER_GEOMETRY_RECORD*& leaders) override;
    const UG_LEADER_LINES* GetLeaderLines() override;
    VORAN_ERROR GetCenterlinePoints(std::int32_t& count, UG_LINE_RECORD*& lines) override;
    VORAN_ERROR GetCircleCenterlines(std::int32_t& count, UG_CIRCLE_RECORD*& circles) override;
    std::int32_t GetArrowCount() override;
    void GetArrows(UG_ARROW_RECORD*& arrows) override;
    std::int32_t GetSymbolShape() override;
    double GetSymbolSize() override;
    VORAN_ERROR GetSymbol(UG_SYMBOL_RECORD& symbol) override;
    VORAN_ERROR GetWeld(UG_WELD_RECORD& weld) override;
    VORAN_ERROR GetUserSymbols(std::int32_t& count, UG_LEADER_BLOCK*& leaders) override;
    VORAN_ERROR GetUserSymbolPlacement(UG_USER_SYMBOL_PLACEMENT& placement) override;
    const char* GetProductDefinitionName() override;
    std::int32_t GetProductDefinitionIndex() override;
    VORAN_ERROR GetGdtSymbolKind(std::int32_t& kind) override;
    VORAN_ERROR GetDatumTarget(UG_DATUM_TARGET_RECORD& target) override;
    VORAN_ERROR GetAssociatedObjects(std::int32_t& count, UG_ASSOCIATION_RECORD*& objects) override;
    VORAN_ERROR IsSuppressed(std::uint8_t& is_suppressed) override;
    VORAN_ERROR GetFcf(UG_ANNOTATION_FCF*& frame) override;
    VORAN_ERROR GetCenterline(UG_ANNOTATION_CENTERLINE*& centerline) override;
    VORAN_ERROR GetBackgroundFill(std::uint8_t& is_filled, UG_COLOR*& color) override;

private:
    const annotation_drawing& drawing() const;
    // Throws VORAN_ENTITY_NOT_APPLICABLE unless the subtype is among the kinds.
    void require(std::initializer_list<int> kinds) const;

    // Const, so what is remembered on the annotation has to be mutable. A copied object would
    // still refer to the original.
    const ug_annotation& annotation_;
};

}  // namespace voran
