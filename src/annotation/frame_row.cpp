/*
 * Maps material conditions to the words, drawn signs and host codes that stand for them, and
 * writes a frame row as text. One table serves the lookups: a word is searched for, while an enum
 * value is the index of its row.
 */
#include "annotation/frame_row.h"

namespace voran {
namespace {

// In the order of material_condition
constexpr struct {
    std::string_view word, sign;
    std::int32_t code;
} conditions[] = {
    {"", "", UG_GDT_NO_CONDITION},          {"LMC", "(L)", UG_GDT_LEAST_MATERIAL},       {"MMC", "(M)", UG_GDT_MAXIMUM_MATERIAL},
    {"RFS", "", UG_GDT_REGARDLESS_OF_SIZE}, {"Tangential", "(T)", UG_GDT_TANGENT_PLANE},
};

}  // namespace

// An empty word gives none, not nullopt, as it matches the first row.
std::optional<material_condition> material_condition_of(std::string_view word) {
    for (std::size_t i = 0; i < std::size(conditions); i++)
        if (conditions[i].word == word) return static_cast<material_condition>(i);
    return std::nullopt;
}

std::string_view sign_of(material_condition condition) {
    auto i = static_cast<std::size_t>(condition);
    return i < std::size(conditions) ? conditions[i].sign : "";
}

std::int32_t host_code(material_condition condition) { return conditions[static_cast<std::size_t>(condition)].code; }

std::string frame_row::text() const {
    std::string letters;
    for (const std::vector<datum>& place : datums)
        for (const datum& each : place) {
            // Hyphens join datums that share a place: {A}, {B, C} gives "|A|B-C", and an empty
            // place adds nothing.
            letters += (&each == place.data() ? "|" : "-") + each.label;
            if (!each.conditions.empty()) letters += sign_of(each.conditions.back());
        }
    return std::string(sign_in_front) + value + signs_behind + letters + (letters.empty() ? "" : "|");
}

}  // namespace voran
