#pragma once

#include "object/entity_details.h"
#include "object/matrix.h"
#include "voran/views.h"

#include <limits>

namespace voran {

// --- the sections of views since NX 5, as they are stored

struct ug_clip_plane final : ug_entity {
    double offset = 0;
    std::array<double, 9> axes{};  // row by row, the third is the normal
    vec3 origin{};

    void read(record& in) override;
};

// One plane, two parallel ones that share a frame, or the three of a box.
struct ug_disp_section : ug_entity_details {
    struct {
        std::int32_t colour;
        std::uint8_t has_colour;
    } look{};
    std::vector<ref> planes;
    UG_SECTION_KIND kind;

protected:
    explicit ug_disp_section(UG_SECTION_KIND kind) : kind(kind) {}
};
struct ug_plane_section final : ug_disp_section {
    ug_plane_section() : ug_disp_section(UG_SECTION_ONE_PLANE) {}
    void read(record& in) override;
};
struct ug_parallel_section final : ug_disp_section {
    ug_parallel_section() : ug_disp_section(UG_SECTION_TWO_PLANES) {}
    void read(record& in) override;
};
struct ug_box_section final : ug_disp_section {
    ug_box_section() : ug_disp_section(UG_SECTION_BOX) {}
    void read(record& in) override;
};

struct ug_section_owner final : ug_entity_details {
    std::vector<ref> sections;

    void read(record& in) override;
};

struct ug_dynamic_section final : ug_entity_details {
    std::string title;
    ref owner, grid;

    void read(record& in) override;
};

// The section of a view before NX 5, which is part of the view.
struct stored_section {
    vec3 origin;
    std::array<double, 4> sides;
    std::array<double, 2> depths;
    std::array<double, 9> frame;
    std::vector<double> values;
    std::int32_t colour;
};

// --- what the host gets

struct ug_section_plane final : UG_SECTION_PLANE {
    ug_section_plane(const ug_part& part, const stored_section& stored);
    ug_section_plane(const ug_part& part, const ug_section_owner& owner);

    const char* GetName() override;
    std::int32_t GetKind() override;
    std::uint8_t HasColor() override;
    std::uint8_t HasSkeletonGrid() override;
    UG_COLOR* GetColor() override;
    UG_MATRIX4X4* GetMatrix() override;
    double GetExtentZ() override;
    double GetExtentX() override;
    double GetExtentY() override;

    std::string name;
    bool has_grid = false;

private:
    static constexpr double unlimited = std::numeric_limits<double>::max();

    void take_plane(const ug_clip_plane& plane);
    void take_side(const ug_clip_plane& side);
    void place(const std::array<double, 9>& axes, const vec3& origin);

    const ug_part& part_;
    UG_SECTION_KIND kind_ = UG_SECTION_ONE_PLANE;
    ug_matrix4X4 matrix_;
    vec3 extents_{unlimited, unlimited, 0};  // along the axes
    std::optional<std::int32_t> colour_;
};

}  // namespace voran
