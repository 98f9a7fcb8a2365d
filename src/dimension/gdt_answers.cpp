/*
 * Answers hosts about a tolerance feature. Getters that return an error code go through answer(),
 * which checks the document, builds gdt_content on first use and passes it to a small function
 * that fills the outputs; what is thrown on the way becomes the returned code. Lists of related
 * objects go through answer_list() instead. The records for drawing come from a second cache,
 * gdt_drawing, made with the frame lines of the first, and both caches are built under the lock of
 * the part. The Has methods look through the kinds listed in the content.
 */
#include "dimension/datum.h"
#include "dimension/frame.h"
#include "dimension/gdt_feature.h"
#include "voran/type.h"

#include <algorithm>

namespace voran {
namespace {

template <class T> void put(T* to, const T& value) {
    // Hosts may pass null for an output they do not want.
    if (to) *to = value;
}
// A tolerance that the feature may lack
template <class T, class Stored> void put_stored(T* to, const Stored& value) {
    // Thrown before the output is looked at, so a call with a null output still tells whether the
    // tolerance is there.
    if (!value) throw VORAN_INVALID_ANNOTATION;
    put(to, *value);
}

}  // namespace

const gdt_content& gdt_feature_answers::content() const {
    throw_error(feature_.check_document_active());
    std::scoped_lock hold(feature_.part->lock);
    if (!content_) content_ = std::make_unique<gdt_content>(feature_);
    return *content_;
}

template <class Fill> VORAN_ERROR gdt_feature_answers::answer(Fill fill) const {
    // content() is called inside guarded() because it can throw itself.
    return guarded([&] { fill(content()); });
}

// --- what it is

VORAN_ERROR gdt_feature_answers::GetType(std::uint32_t* type) {
    return answer([&](const gdt_content&) { put(type, static_cast<std::uint32_t>(feature_.common.type)); });
}
VORAN_ERROR gdt_feature_answers::GetDefinition(UG_GDT_FEATURE_DEFINITION* definition) {
    return answer([&](const gdt_content& all) { put(definition, all.definition); });
}
VORAN_ERROR gdt_feature_answers::GetToleranceKinds(std::int32_t* count, std::int32_t** kinds) {
    // Emptied outside answer(), whose function does not run when content() fails; hosts would
    // otherwise be left with what the outputs held before.
    give_array<std::int32_t>({}, count, kinds);
    return answer([&](const gdt_content& all) { give_array(all.kinds, count, kinds); });
}
VORAN_ERROR gdt_feature_answers::GetKindTexts(std::int32_t* count, UG_GDT_KIND_TEXT** texts) {
    give_array<UG_GDT_KIND_TEXT>({}, count, texts);
    return answer([&](const gdt_content& all) { give_array(all.kind_texts, count, texts); });
}
VORAN_ERROR gdt_feature_answers::GetTextList(std::uint32_t list, std::int32_t& count, char**& texts) {
    count = 0;
    texts = nullptr;
    return answer([&](const gdt_content& all) {
        // An unknown list number gives an empty list and no error.
        if (list < all.texts.size()) texts = host_texts(all.texts[list], count);
    });
}

// --- its tolerances

VORAN_ERROR gdt_feature_answers::GetSizeTolerance(UG_TOL_LIMIT_RECORD* tolerance) {
    return answer([&](const gdt_content& all) { put_stored(tolerance, all.size); });
}
VORAN_ERROR gdt_feature_answers::GetDirectedDimension(UG_TOL_DIRECTED_RECORD* tolerance) {
    return answer([&](const gdt_content& all) { put_stored(tolerance, all.directed); });
}
// Size and wall thickness share one record; the kinds tell them apart, as in HasWallThickness().
VORAN_ERROR gdt_feature_answers::GetWallThickness(UG_TOL_LIMIT_RECORD* tolerance) { return GetSizeTolerance(tolerance); }
VORAN_ERROR gdt_feature_answers::GetLimitsAndFits(UG_TOL_FIT_RECORD* tolerance) {
    return answer([&](const gdt_content& all) { put_stored(tolerance, all.fit); });
}
VORAN_ERROR gdt_feature_answers::GetDepthTolerance(UG_TOL_DEPTH_RECORD* tolerance) {
    return answer([&](const gdt_content& all) { put_stored(tolerance, all.depth); });
}
VORAN_ERROR gdt_feature_answers::GetThreadTolerance(UG_TOL_THREAD_HOLDER* tolerance) {
    return answer([&](const gdt_content& all) {
        if (!all.thread) throw VORAN_INVALID_ANNOTATION;
        // The holder points into the cached content, which still owns the thread record.
        put(tolerance, {&*all.thread, nullptr});
    });
}

// --- its datum targets

template <class Target> VORAN_ERROR gdt_feature_answers::answer_target(Target* to, std::int32_t kind) const {
    put(to, {});
    return answer([&](const gdt_content&) {
        auto datums = linked<ug_tol_datum>(feature_, feature_.datums);
        // If several datums have the kind, the first one is taken and the rest are ignored.
        auto found = std::ranges::find(datums, kind, &ug_tol_datum::kind);
        if (found == datums.end()) throw VORAN_INVALID_ANNOTATION;
        if (to) (*found)->fill(*to);
    });
}
VORAN_ERROR gdt_feature_answers::GetTargetPoint(UG_GDT_TARGET_POINT* to) { return answer_target(to, UG_GDT_TARGET_POINT_KIND); }
VORAN_ERROR gdt_feature_answers::GetTargetLine(UG_GDT_TARGET_LINE* to) { return answer_target(to, UG_GDT_TARGET_LINE_KIND); }
VORAN_ERROR gdt_feature_answers::GetTargetRectangle(UG_GDT_TARGET_AREA* to) {
    return answer_target(to, UG_GDT_TARGET_RECTANGLE_KIND);
}
VORAN_ERROR gdt_feature_answers::GetTargetCircle(UG_GDT_TARGET_AREA* to) { return answer_target(to, UG_GDT_TARGET_CIRCLE_KIND); }
VORAN_ERROR gdt_feature_answers::GetTargetCylinder(UG_GDT_TARGET_LINE* to) {
    return answer_target(to, UG_GDT_TARGET_CYLINDER_KIND);
}
VORAN_ERROR gdt_feature_answers::GetTargetArea(UG_GDT_TARGET_USER_AREA* to) { return answer_target(to, UG_GDT_TARGET_AREA_KIND); }

// --- what belongs to it

template <class Find> UG_ITERATOR* gdt_feature_answers::answer_list(host_list& list, Find find) const {
    if (feature_.check_document_active() != VORAN_OK) return nullptr;
    UG_ITERATOR* all = list.get_if_possible(*feature_.part, find);
    // Null stands for an empty list as well as for an inactive document.
    return all->GetCount() > 0 ? all : nullptr;
}
UG_ITERATOR* gdt_feature_answers::GetFcfs() {
    // The search is handed over rather than run here, which leaves it to the list when the links
    // are followed.
    return answer_list(frames_, [&] { return linked<ug_tol_fcf>(feature_, feature_.frames); });
}
UG_ITERATOR* gdt_feature_answers::GetDatums() {
    return answer_list(datums_, [&] { return linked<ug_tol_datum>(feature_, feature_.datums); });
}
UG_GDT_FEATURE* gdt_feature_answers::GetParentFeature() { return feature_.when_active(feature_.parent_feature()); }
UG_ITERATOR* gdt_feature_answers::GetSubfeatures() {
    return answer_list(subfeatures_, [&] { return feature_.subfeatures(); });
}
// Gives null for a feature that has a parent but is not a complex subfeature.
UG_GDT_FEATURE* gdt_feature_answers::GetComplexParent() { return IsComplexSubfeature() ? GetParentFeature() : nullptr; }
UG_ITERATOR* gdt_feature_answers::GetComplexSubfeatures() { return IsComplexFeature() ? GetSubfeatures() : nullptr; }
UG_ITERATOR* gdt_feature_answers::GetRelatedFeatures() {
    // The flag is asked first, so a feature that shares no faces skips the search.
    return GetFaceLinkFlag() ? answer_list(related_, [&] { return feature_.features_on_same_faces(); }) : nullptr;
}
std::int32_t gdt_feature_answers::GetMasterModelTag() { return feature_.when_active(feature_.master_model_tag()); }

// --- how it is drawn

const gdt_drawing& gdt_feature_answers::drawing() const {
    // content() takes this lock again while it is held here, so it has to be one that a thread can
    // take twice. Holding it until the drawing is stored keeps two threads from both building it.
    std::scoped_lock hold(feature_.part->lock);
    if (!drawing_) drawing_ = std::make_unique<gdt_drawing>(feature_, content().frame_lines);
    return *drawing_;
}
VORAN_ERROR gdt_feature_answers::GetDimensionRecords(std::int32_t* count, UG_DIMENSION_RECORD** records) {
    give_array<UG_DIMENSION_RECORD>({}, count, records);
    // The content is not used here, but answer() brings the document check and the handling of
    // errors thrown by drawing().
    return answer([&](const gdt_content&) { give_array(drawing().records, count, records); });
}
VORAN_ERROR gdt_feature_answers::GetLeaderRecords(std::int32_t* count, UG_LEADER_BLOCK** leaders) {
    give_array<UG_LEADER_BLOCK>({}, count, leaders);
    return answer([&](const gdt_content&) { give_array(drawing().leaders, count, leaders); });
}

// --- what kind it is of

std::uint8_t gdt_feature_answers::GetFeatureFlag() { return feature_.when_active(feature_.has_own_flag()); }
std::uint8_t gdt_feature_answers::GetFaceLinkFlag() { return feature_.when_active(feature_.shares_faces()); }
std::uint8_t gdt_feature_answers::IsComplexFeature() { return feature_.when_active(feature_.is_complex_feature()); }
std::uint8_t gdt_feature_answers::IsComplexSubfeature() { return feature_.when_active(feature_.is_complex_subfeature()); }

bool gdt_feature_answers::has_kind(std::initializer_list<std::int32_t> kinds) const {
    bool found = false;
    // The returned error is dropped, so a feature whose document is not active answers no.
    answer([&](const gdt_content& all) {
        found = std::ranges::any_of(all.kinds, [&](std::int32_t kind) { return std::ranges::count(kinds, kind) > 0; });
    });
    return found;
}
bool gdt_feature_answers::HasDatumKind() {
    // Plain and compound datums count too, not just the targets that the GetTarget methods fill.
    return has_kind({UG_GDT_TARGET_POINT_KIND, UG_GDT_TARGET_LINE_KIND, UG_GDT_DATUM_KIND, UG_GDT_COMPOUND_DATUM_KIND,
                     UG_GDT_TARGET_CIRCLE_KIND, UG_GDT_TARGET_RECTANGLE_KIND, UG_GDT_TARGET_CYLINDER_KIND,
                     UG_GDT_TARGET_AREA_KIND});
}
// Goes by kind, so limits and fits count as a size here, while GetSizeTolerance() goes by the
// stored record.
bool gdt_feature_answers::HasSizeTolerance() { return has_kind({UG_GDT_SIZE_KIND, UG_GDT_LIMITS_AND_FITS_KIND}); }
bool gdt_feature_answers::HasDirectedDimension() { return has_kind({UG_GDT_DIRECTED_DIMENSION_KIND}); }
bool gdt_feature_answers::HasWallThickness() { return has_kind({UG_GDT_WALL_THICKNESS_KIND}); }
bool gdt_feature_answers::HasLimitsAndFits() { return has_kind({UG_GDT_LIMITS_AND_FITS_KIND}); }
bool gdt_feature_answers::HasDepthTolerance() { return has_kind({UG_GDT_DEPTH_KIND}); }

}  // namespace voran

UG_GDT_FEATURE* UG_GDT_FEATURE::cast(UG_ENTITY* entity) { return voran::cast_active<UG_GDT_FEATURE>(entity); }
