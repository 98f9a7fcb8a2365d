/*
 * Holds the fixed tables that tell, for each kind of property set, which values it stores, the
 * quantity of their units, their place in the host's block and the version that brought them.
 * rows_of() picks the table for a kind. ug_material_property walks it twice, once to read the
 * values and once to show them, so the order of rows is the order in the file and must not be
 * changed to suit the places. Isotropic and orthotropic sets are joined from three parts, with
 * heat_and_light in the middle of both.
 */
#include "material/property_rows.h"

#include <algorithm>
#include <array>

namespace voran {
namespace {

// The quantities of units, as size_of_unit counts them
enum quantity {
    // Equals the -1 that stands for a value without a unit elsewhere.
    no_quantity = -1,
    mass = 3,
    density = 4,
    speed = 8,
    stress = 14,
    temperature = 18,
    conductivity = 21,
    expansion = 22,
    specific_heat = 23,
    viscosity = 30,
    per_length = 39,
    resistivity = 53,
    latent_heat = 58,
    tsai_wu = 64,
};

// What stands in the middle of two sets
constexpr property_row heat_and_light[] = {
    {"LatentHeat", latent_heat, 18, 25},
    {"PhaseTemp", temperature, 19, 25, true},
    {"PhaseTempRange", temperature, 20, 25, true},
    {"PhaseSpecificHeat", specific_heat, 21, 25},
    {"IrScatterCoeff", per_length, 22, 25, true, 26},
    {"SolarScatterCoeff", per_length, 23, 25, true, 26},
    {"IrExtinctCoeff", per_length, 24, 25, true, 26},
    {"SolarExtinctCoeff", per_length, 25, 25, true, 26},
    {"ElecResist", resistivity, 26, 25},
};

// Puts tables one after the other at compile time. The length is the sum of the deduced sizes, and
// the fold over the comma copies from left to right, each copy starting where the last one ended.
template <std::size_t... n> constexpr auto joined(const property_row (&... parts)[n]) {
    std::array<property_row, (n + ...)> all{};
    auto at = all.begin();
    ((at = std::ranges::copy(parts, at).out), ...);
    return all;
}

// The rows do not follow the places: ThermalConductivity goes to place 7 but is stored before
// PlasticStrainRatio, which goes to 6. Places 8 to 12 and 14 to 17 are left free here and are
// taken by the formability, strength and fatigue rows.
constexpr property_row isotropic_base[] = {
    {"YoungsModulus", stress, 0},
    {"PoissonsRatio", no_quantity, 1},
    {"ShearModulus", stress, 2},
    {"MassDensity", density, 3},
    {"ThermalExpansion", expansion, 4},
    {"RefTemp", temperature, 5, 0, true},
    {"ThermalConductivity", conductivity, 7},
    {"PlasticStrainRatio", no_quantity, 6, 0, true},
    {"SpecificHeat", specific_heat, 13, 20},
};
// StructuralDamping came one version after its neighbours, so a set of version 25 ends with
// TsaiWuInteraction.
constexpr property_row isotropic_strength[] = {
    {"MaxStressTension", stress, 27, 25},          {"MaxStressCompression", stress, 28, 25},
    {"MaxInPlaneShearStress", stress, 29, 25},     {"MaxStrainTension", no_quantity, 30, 25},
    {"MaxStrainCompression", no_quantity, 31, 25}, {"MaxInPlaneShearStrain", no_quantity, 32, 25},
    {"TsaiWuInteraction", tsai_wu, 33, 25, true},  {"StructuralDamping", no_quantity, 34, 26},
};
// 9, 9 and 8 rows make 26. A set of version 19 stores 8 of them, version 20 adds SpecificHeat for
// 9, version 25 has 25 and version 26 has all. The four scatter and extinction coefficients are
// stored from 25 but have a unit from 26, so in version 25 they are shown with quantity -1.
constexpr auto isotropic = joined(isotropic_base, heat_and_light, isotropic_strength);

// The first 36 rows are a 6 by 6 matrix, row by row, so G45 stands at 3 * 6 + 4 = 22. The first of
// each six has a ShearModulus name in place of a G name. The nine conductivities are a 3 by 3
// matrix from place 44 on: ThermalConductivity32 stands at 44 + 2 * 3 + 1 = 51. Here the index of
// a row equals its place, up to 54.
constexpr property_row anisotropic[] = {
    {"ShearModulus", stress, 0},
    {"G12", stress, 1},
    {"G13", stress, 2},
    {"G14", stress, 3},
    {"G15", stress, 4},
    {"G16", stress, 5},
    {"ShearModulus2", stress, 6},
    {"G22", stress, 7},
    {"G23", stress, 8},
    {"G24", stress, 9},
    {"G25", stress, 10},
    {"G26", stress, 11},
    {"ShearModulus3", stress, 12},
    {"G32", stress, 13},
    {"G33", stress, 14},
    {"G34", stress, 15},
    {"G35", stress, 16},
    {"G36", stress, 17},
    {"ShearModulus4", stress, 18},
    {"G42", stress, 19},
    {"G43", stress, 20},
    {"G44", stress, 21},
    {"G45", stress, 22},
    {"G46", stress, 23},
    {"ShearModulus5", stress, 24},
    {"G52", stress, 25},
    {"G53", stress, 26},
    {"G54", stress, 27},
    {"G55", stress, 28},
    {"G56", stress, 29},
    {"ShearModulus6", stress, 30},
    {"G62", stress, 31},
    {"G63", stress, 32},
    {"G64", stress, 33},
    {"G65", stress, 34},
    {"G66", stress, 35},
    {"MassDensity", density, 36},
    {"ThermalExpansion", expansion, 37},
    {"ThermalExpansion2", expansion, 38},
    {"ThermalExpansion3", expansion, 39},
    {"ThermalExpansion4", expansion, 40},
    {"ThermalExpansion5", expansion, 41},
    {"ThermalExpansion6", expansion, 42},
    {"RefTemp", temperature, 43, 0, true},
    {"ThermalConductivity", conductivity, 44},
    {"ThermalConductivity2", conductivity, 45},
    {"ThermalConductivity3", conductivity, 46},
    {"ThermalConductivity21", conductivity, 47},
    {"ThermalConductivity22", conductivity, 48},
    {"ThermalConductivity23", conductivity, 49},
    {"ThermalConductivity31", conductivity, 50},
    {"ThermalConductivity32", conductivity, 51},
    {"ThermalConductivity33", conductivity, 52},
    {"SpecificHeat", specific_heat, 53, 20},
    {"StructuralDamping", no_quantity, 54, 26},
};

// These 18 rows fill places 0 to 17, so heat_and_light follows at 18 without a gap. A row added
// here would need new places for all that come after it.
constexpr property_row orthotropic_base[] = {
    {"YoungsModulus", stress, 0},
    {"YoungsModulus2", stress, 1},
    {"YoungsModulus3", stress, 2},
    {"PoissonsRatio", no_quantity, 3},
    {"PoissonsRatio2", no_quantity, 4},
    {"PoissonsRatio3", no_quantity, 5},
    {"MassDensity", density, 6},
    {"ShearModulus", stress, 7},
    {"ShearModulus2", stress, 8},
    {"ShearModulus3", stress, 9},
    {"ThermalExpansion", expansion, 10},
    {"ThermalExpansion2", expansion, 11},
    {"ThermalExpansion3", expansion, 12},
    {"RefTemp", temperature, 13, 0, true},
    {"ThermalConductivity", conductivity, 14},
    {"ThermalConductivity2", conductivity, 15},
    {"ThermalConductivity3", conductivity, 16},
    {"SpecificHeat", specific_heat, 17, 20},
};
// The spelling is uneven, as in MaxStressCompress2 beside MaxStrainCompression2. as_property()
// hands these names on unchanged, so evening them out would change what a lookup by name finds.
constexpr property_row orthotropic_strength[] = {
    {"MaxStressTension", stress, 27, 25},           {"MaxStressTension2", stress, 28, 25},
    {"MaxStressTension3", stress, 29, 25},          {"MaxStressCompression", stress, 30, 25},
    {"MaxStressCompress2", stress, 31, 25},         {"MaxStressCompress3", stress, 32, 25},
    {"MaxInPlaneShearStress", stress, 33, 25},      {"MaxStrainTension", no_quantity, 34, 25},
    {"MaxStrainTension2", no_quantity, 35, 25},     {"MaxStrainTension3", no_quantity, 36, 25},
    {"MaxStrainCompression", no_quantity, 37, 25},  {"MaxStrainCompression2", no_quantity, 38, 25},
    {"MaxStrainCompression3", no_quantity, 39, 25}, {"MaxInPlaneShearStrain", no_quantity, 40, 25},
    {"TsaiWuInteraction", tsai_wu, 41, 25, true},   {"StructuralDamping", no_quantity, 42, 26},
};
// 18, 9 and 16 rows make 43, at places 0 to 42 in the order in which they are stored.
constexpr auto orthotropic = joined(orthotropic_base, heat_and_light, orthotropic_strength);

// A set before version 25 ends after GasConstant, with six values. StructuralDamping is stored
// from 25 here, not from 26 as in the solid kinds.
constexpr property_row fluid[] = {
    {"MassDensity", density, 0},      {"ThermalConductivity", conductivity, 1}, {"ThermalExpansion", expansion, 2},
    {"DynamicVisc", viscosity, 3},    {"SpecificHeat", specific_heat, 4},       {"GasConstant", specific_heat, 5, 0, true},
    {"BulkModulus", stress, 6, 25},   {"SoundSpeed", speed, 7, 25, true},       {"StructuralDamping", no_quantity, 8, 25},
    {"MolarMass", mass, 9, 25, true},
};
// These three sets add to the block of an isotropic material: places 8 to 10 here, 11 and 12 for
// strength, 14 to 17 for fatigue. None of them is used by the isotropic rows.
constexpr property_row formability[] = {
    {"WorkHardening", no_quantity, 8, 0, true},
    {"FormingLimit", no_quantity, 9},
    {"StressStrainCurve", no_quantity, 10},
};
// ug_material_property::show() gives values of this set an English unit when they come out without
// one.
constexpr property_row strength[] = {
    {"Yield", stress, 11},
    {"UltTensile", stress, 12},
};
// All four rows start at version 20, so an older set of this kind stores no values at all.
constexpr property_row fatigue[] = {
    {"FatigueStrengthCoeff", stress, 14, 20},
    {"FatigueStrengthExp", no_quantity, 15, 20},
    {"FatigueDuctCoeff", no_quantity, 16, 20},
    {"FatigueDuctExp", no_quantity, 17, 20},
};

}  // namespace

// The spans lead to tables that last as long as the program, so a shown_value can keep a reference
// to its row.
std::span<const property_row> rows_of(property_set_kind kind) {
    switch (kind) {
    case property_set_kind::isotropic: return isotropic;
    case property_set_kind::anisotropic: return anisotropic;
    case property_set_kind::orthotropic: return orthotropic;
    case property_set_kind::fluid: return fluid;
    case property_set_kind::formability: return formability;
    case property_set_kind::strength: return strength;
    // A new kind needs a case of its own, or it gets the rows for fatigue and its values are read
    // wrongly.
    default: return fatigue;
    }
}

}  // namespace voran
