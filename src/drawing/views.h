#pragma once

#include "drawing/section_plane.h"
#include "part/host_list.h"

namespace voran {

// A view of the model, a view on a drawing sheet, or the view that shows the sheet itself.
struct ug_view final : ug_entity_details, UG_DRAFTING_VIEW, UG_MODELING_VIEW {
    enum view_kind {
        section_view = 0,
        base_view = 2,
        projected_view = 4,
        detail_view = 6,
        model_view = 7,
        sheet_view = 10,
        old_sheet_view = 11,
        model_section_view = 17,
        broken_view = 18,
    };
    // As stored. Hosts see one of two subtypes: a view shows the model or lies on a sheet.
    std::int32_t kind = -1;
    bool shows_model() const { return kind == model_view || kind == model_section_view; }
    bool shows_sheet() const { return kind == sheet_view || kind == old_sheet_view; }

    vec3 centre{};                   // in the frame of the view, with all signs turned round
    std::array<double, 4> bounds{};  // of what the screen showed, in that frame
    double back = 0, front = 0;      // the clipping planes
    struct {
        double eye_distance;
    } perspective{};
    struct {
        std::int16_t flag = 0;
        double value = 0;
    } lighting;
    std::int16_t layout_value = 0;
    ref matrix, camera;
    ref sheet;  // that the view shows as a whole
    // How a view on a sheet draws the model, since NX 7.5: the anchor is the point that lies where the sheet places the view.
    double scale = 0;
    vec3 anchor{};
    std::vector<ref> lights, objects;  // what shines on the view, and what stands in it
    ref component;                     // that a view on a sheet shows, if it is not the part itself
    std::optional<stored_section> own_section;
    ref section_object;
    // Since NX 5 a view may show bodies of its own in place of others, which may lie in components.
    std::vector<ref> originals, bodies;

    void read(record& in) override;
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;
    // Where it shows a point of the model: on paper when it lies on a sheet or shows one.
    vec3 shown(const vec3& point) const;

    const char* GetName() override { return ug_entity_details::GetName(); }

    UG_COMPONENT* GetComponent() override;
    UG_PART* GetPart() override;

    UG_SECTION_PLANE* GetSectionPlane() override;
    UG_MATRIX* GetMatrix() override;
    VORAN_ERROR WriteImageFile(const wchar_t* path) override;
    VORAN_ERROR GetImageBuffer(std::uint32_t& size, std::uint8_t*& buffer) override;
    void GetLights(UG_LIGHTS& lights) override;
    const UG_CAMERA* GetCamera() override;
    VORAN_ERROR GetObjectCount(std::uint32_t& count) override;
    UG_ENTITY* GetObject(std::int32_t index) override;
    std::uint8_t IsWorkView() override;
    VORAN_ERROR GetViewValue2(double& value) override;
    VORAN_ERROR GetViewValue1(double& value) override;
    VORAN_ERROR GetReversedAxes(double axes[9]) override;
    VORAN_ERROR GetEyePoint(double point[3]) override;
    VORAN_ERROR GetAxes(double axes[9]) override;
    VORAN_ERROR GetOrigin(double point[3]) override;
    VORAN_ERROR GetEyeDistanceFlag(std::uint32_t& flag) override;
    VORAN_ERROR GetEyeDistance(double& distance) override;
    VORAN_ERROR GetBounds(double bounds[4]) override;

private:
    void read_settings(record& in);
    void read_model_view(record& in);
    std::unique_ptr<ug_section_plane> make_section() const;
    std::vector<UG_LIGHT> find_lights() const;
    void require_objects();
    UG_ITERATOR* list_objects();
    std::array<vec3, 3> axes() const;
    vec3 origin() const;

    std::unique_ptr<ug_section_plane> section_;  // made when the host asks for it
    std::vector<UG_LIGHT> host_lights_;
    host_list shown_;
};

struct ug_view_set;
struct view_set_answers : UG_VIEW_SET {
    explicit view_set_answers(const ug_view_set& set) : set_(set) {}
    UG_MODELING_VIEW* GetModelingView() override;
    UG_ITERATOR* GetViews() override;

private:
    const ug_view_set& set_;
    host_list list_;
};

// Never seen in a file
struct ug_view_set final : ug_entity_details, view_set_answers {
    std::vector<ref> views;

    ug_view_set() : view_set_answers(*this) {}
    void read(record& in) override { in.read<"H S [r]'views'">(views); }
};

}  // namespace voran
