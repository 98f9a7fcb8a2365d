#pragma once

#include "annotation/annotation.h"
#include "voran/annotations.h"

namespace voran {

struct ug_centerline;
struct centerline_answers : UG_ANNOTATION_CENTERLINE {
    explicit centerline_answers(const ug_centerline& centerline) : centerline_(centerline) {}
    VORAN_ERROR GetAssociations(std::int32_t& count, UG_ASSOCIATION_RECORD*& associations) override;
    VORAN_ERROR GetColor(UG_COLOR*& color) override;
    VORAN_ERROR GetLineWidth(std::uint32_t& width) override;
    VORAN_ERROR GetSize1(double& size) override;
    VORAN_ERROR GetSize2(double& size) override;
    VORAN_ERROR GetValues(std::uint32_t& count, const double*& values) override;
    VORAN_ERROR GetOption(std::uint8_t& option) override;
    VORAN_ERROR IsFull(std::uint8_t& is_full) override;
    VORAN_ERROR GetCurve(UG_ENTITY*& curve) override;

private:
    const ug_centerline& centerline_;
};

// A line through the centre of something round or symmetric.
struct ug_centerline : ug_annotation {
    bool is_full = false;  // a whole circle, not a part of one
    std::vector<double> values;
    std::uint8_t option = 0;
    ref curve;  // of a cylinder's centerline
    vec3 centre{};
    std::array<double, 9> sizes{};
    std::array<std::int32_t, 6> codes{};
    ref smart_centre;  // another annotation, at whose centre a circle stands
    mutable centerline_answers answers{*this};

    void read(record& in) override;
    void take_record(record& in, std::string_view kind) override;
    void take_option(record& in, const optional_member& member, stored_values&& value) override;
    std::vector<attached_object> touched(asked_objects& asked) const override;
    std::vector<attached_object> held() const;  // what it belongs to, each object once
};

struct ug_full_centerline final : ug_centerline {
    ug_full_centerline() { is_full = true; }
};

// Those that an annotation is drawn of, in the model.
std::vector<UG_CIRCLE_RECORD> circles_of(const ug_annotation& annotation);

}  // namespace voran
