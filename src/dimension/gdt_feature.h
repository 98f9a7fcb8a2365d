/*
 * Declares the tolerance feature as it is stored, together with the interface through which hosts
 * question it. ug_tol_feature is both at once: it inherits the answers, and these keep a reference
 * back to the feature whose fields they need. What takes work to prepare is held apart, in a
 * gdt_content for values and a gdt_drawing for what is drawn. Complex features and their
 * subfeatures share the stored form and differ in two virtual answers.
 */
#pragma once

#include "dimension/gdt_content.h"
#include "dimension/gdt_drawing.h"
#include "part/host_list.h"

#include <unordered_set>

namespace voran {

// gdt_content hands out a pointer to these codes, so they must not change once the part is read.
struct ug_tol_keywords final : ug_entity {
    std::vector<std::int32_t> codes;
    void read(record& in) override { in.read<"2h [h]'keywords'">(codes); }
    bool include_in_type_index() const override { return false; }
};

// The orientation in which geometric tolerances are shown.
struct ug_tol_gdt_view final : ug_entity {
    ref matrix;
    void read(record& in) override { in.read<"2h r r'matrix'">(matrix); }
    bool include_in_type_index() const override { return false; }
};

struct ug_tol_feature;
struct gdt_feature_answers : UG_GDT_FEATURE {
    // Binds the reference and nothing more: this base is built before the fields of
    // ug_tol_feature, so the feature must not be read here.
    explicit gdt_feature_answers(const ug_tol_feature& feature) : feature_(feature) {}
    VORAN_ERROR GetType(std::uint32_t* type) override;
    VORAN_ERROR GetDefinition(UG_GDT_FEATURE_DEFINITION* definition) override;
    VORAN_ERROR GetToleranceKinds(std::int32_t* count, std::int32_t** kinds) override;
    VORAN_ERROR GetKindTexts(std::int32_t* count, UG_GDT_KIND_TEXT** texts) override;
    VORAN_ERROR GetTextList(std::uint32_t list, std::int32_t& count, char**& texts) override;
    VORAN_ERROR GetSizeTolerance(UG_TOL_LIMIT_RECORD* tolerance) override;
    VORAN_ERROR GetDirectedDimension(UG_TOL_DIRECTED_RECORD* tolerance) override;
    VORAN_ERROR GetWallThickness(UG_TOL_LIMIT_RECORD* tolerance) override;
    VORAN_ERROR GetLimitsAndFits(UG_TOL_FIT_RECORD* tolerance) override;
    VORAN_ERROR GetDepthTolerance(UG_TOL_DEPTH_RECORD* tolerance) override;
    VORAN_ERROR GetThreadTolerance(UG_TOL_THREAD_HOLDER* tolerance) override;
    VORAN_ERROR GetTargetPoint(UG_GDT_TARGET_POINT* target) override;
    VORAN_ERROR GetTargetLine(UG_GDT_TARGET_LINE* target) override;
    VORAN_ERROR GetTargetRectangle(UG_GDT_TARGET_AREA* target) override;
    VORAN_ERROR GetTargetCircle(UG_GDT_TARGET_AREA* target) override;
    VORAN_ERROR GetTargetCylinder(UG_GDT_TARGET_LINE* target) override;
    VORAN_ERROR GetTargetArea(UG_GDT_TARGET_USER_AREA* target) override;
    UG_ITERATOR* GetFcfs() override;
    UG_ITERATOR* GetDatums() override;
    UG_GDT_FEATURE* GetParentFeature() override;
    UG_ITERATOR* GetSubfeatures() override;
    UG_GDT_FEATURE* GetComplexParent() override;
    UG_ITERATOR* GetComplexSubfeatures() override;
    UG_ITERATOR* GetRelatedFeatures() override;
    std::int32_t GetReserved() override { return 0; }
    std::int32_t GetMasterModelTag() override;
    VORAN_ERROR GetDimensionRecords(std::int32_t* count, UG_DIMENSION_RECORD** records) override;
    VORAN_ERROR GetLeaderRecords(std::int32_t* count, UG_LEADER_BLOCK** leaders) override;
    std::uint8_t GetFeatureFlag() override;
    std::uint8_t GetFaceLinkFlag() override;
    // The tag is -1 when there is no such object, so a plain test for non-zero would be wrong.
    bool HasMasterModelRef() override { return GetMasterModelTag() > 0; }
    std::uint8_t IsComplexFeature() override;
    std::uint8_t IsComplexSubfeature() override;
    bool HasDatumKind() override;
    bool HasSizeTolerance() override;
    bool HasDirectedDimension() override;
    bool HasWallThickness() override;
    bool HasLimitsAndFits() override;
    bool HasDepthTolerance() override;

private:
    const gdt_content& content() const;  // throws while the document is not active
    const gdt_drawing& drawing() const;
    template <class Fill> VORAN_ERROR answer(Fill fill) const;
    template <class Target> VORAN_ERROR answer_target(Target* to, std::int32_t kind) const;
    template <class Find> UG_ITERATOR* answer_list(host_list& list, Find find) const;
    bool has_kind(std::initializer_list<std::int32_t> kinds) const;

    // This is the very object that these answers are a base of. A feature therefore has to stay at
    // its address; a moved one would go on answering from the old place.
    const ug_tol_feature& feature_;
    // Mutable so that the const functions above can fill it.
    mutable std::unique_ptr<gdt_content> content_;
    // A gdt_drawing keeps a reference to the frame lines it was given. Standing behind content_,
    // it is destroyed first, so lines that belong to the content outlive it.
    mutable std::unique_ptr<gdt_drawing> drawing_;
    host_list frames_, datums_, subfeatures_, related_;
};

// Never seen in a file. A complex feature consists of others.
struct ug_tol_feature : ug_entity_details, gdt_feature_answers {
    // has_own_flag weighs the flags, the source and the master model together, while shares_faces
    // looks at the third flag alone.
    struct {
        struct {
            class_name kind;
            ref object;
        } master_model;
        ref source;
        std::array<std::int32_t, 3> flags{};
        std::int16_t type = 0;
    } common;
    // When this does not lead to a face set, the feature has neither faces nor a parent, whatever
    // the field parent says.
    ref face_set;
    std::string text;
    // Tells whether a list of frames follows in the data. gdt_content also goes by this flag, not
    // by the list, when it reports frames.
    std::uint8_t has_frames = 0;
    std::vector<ref> frames;
    // Its kind is -1 when the feature has none. An unknown class ends the reading here, and the
    // fields below stay empty.
    feature_tolerance tolerance;
    std::vector<ref> tolerances;  // further ones, which other features may name, too
    std::vector<ref> instances;
    ref keywords;
    // The class decides how much data follows the reference, and gdt_content derives the kind of
    // the definition from it.
    struct {
        class_name kind;
        ref object;
    } defined_by;
    ref parent;
    std::vector<ref> datums;
    std::array<std::int16_t, 2> values{};

    ug_tol_feature() : gdt_feature_answers(*this) {}
    void read(record& in) override;

    virtual bool is_complex_feature() const { return false; }
    virtual bool is_complex_subfeature() const { return false; }

    bool has_own_flag() const;
    // The whole value is compared, not a single bit: 65 would not count.
    bool shares_faces() const { return common.flags[2] == 64; }
    // Of the object in another part that this one stands for; -1 for none.
    std::int32_t master_model_tag() const;
    // A feature without faces has no parent. One with an empty first group has that of its parent.
    ug_tol_feature* parent_feature() const;
    std::vector<ref> own_faces(bool is_second) const;
    std::vector<ref> faces(bool is_second) const;
    bool has_datum_target() const;
    bool has_directed_dimension() const;
    // Answers from the relations that connect_tolerances makes, so that has to run first.
    std::vector<ug_tol_feature*> subfeatures() const;
    // The others must have the flag of shares_faces and be of the same class; this feature itself
    // is not asked for the flag.
    std::vector<ug_tol_feature*> features_on_same_faces() const;
};

// Adds no fields, so the inherited read serves it too; the same holds for the subfeature below.
struct ug_tol_complex_feature final : ug_tol_feature {
    bool is_complex_feature() const override { return true; }
};
struct ug_tol_complex_subfeature final : ug_tol_feature {
    bool is_complex_subfeature() const override { return true; }
};

}  // namespace voran
