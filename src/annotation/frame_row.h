#pragma once

#include "voran/tolerances.h"

#include <array>
#include <optional>
#include <string>
#include <vector>

namespace voran {

// The first three are numbered as annotations store them.
enum class material_condition : std::int8_t { none, least, maximum, regardless_of_size, tangent_plane };

std::optional<material_condition> material_condition_of(std::string_view word);  // that tolerance features use, as "MMC"
std::string_view sign_of(material_condition condition);                          // as "(M)"
std::int32_t host_code(material_condition condition);                            // a UG_GDT_MATERIAL_CONDITION

// What a row of a feature control frame says. Parts hold frames in two ways: with tolerance features (ug_tol_fcf), and as annotations
// (ug_annotation_fcf_frame). Both fill this, and hosts are answered from it.
struct frame_row {
    struct datum {
        std::string label;
        std::vector<material_condition> conditions;  // the last one is drawn
        std::array<std::uint8_t, 2> flags{};         // as stored with annotations
        UG_ENTITY* object = nullptr;                 // null with annotations, which only know the label
    };
    std::int32_t zone = -1;          // 0 a width, 1 a diameter, 2 any other
    std::string value;               // as drawn: ".005"
    std::string_view sign_in_front;  // of the value: "DIA" or "SDIA"
    std::string signs_behind;        // as "(M)<ST>"
    std::optional<material_condition> condition;
    using places = std::array<std::vector<datum>, 3>;  // primary, secondary, tertiary; several in one place count as one
    places datums;
    std::array<std::string, 3> labels;  // of the places, with annotations since NX 10

    // As "DIA0.1(M)|A|B-C|"
    std::string text() const;
};

}  // namespace voran
