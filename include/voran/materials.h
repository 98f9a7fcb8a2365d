#pragma once

#include "voran/entity.h"

// What a part is made of.
//
// A number with a unit is in that unit: a density of 0.0975 lbm/in^3. -777777 stands for a value that was never set, in numbers and
// integers; most properties have none.

// A strength, for example, over the temperature.
struct UG_MATERIAL_PROPERTY_CURVE {
    std::int32_t count;
    const double (*points)[2];  // the temperature, then the value
};
static_assert(sizeof(UG_MATERIAL_PROPERTY_CURVE) == 16);

struct UG_MATERIAL_PROPERTY_VALUE {
    std::int32_t form;  // 0 a curve, 1 a number
    union {
        double number;  // -777777 when the material lacks the property, -1 without a unit when the property has no value
        const UG_MATERIAL_PROPERTY_CURVE* curve;
    };
    std::int32_t quantity;  // what the unit measures, as 4 for a density; -1 without a unit, -2 when nothing was stored
    const char* unit;       // as "kg/mm^3"; null without one
};
static_assert(sizeof(UG_MATERIAL_PROPERTY_VALUE) == 32);

// The properties that NX knew before it had tables of them. Names with _2 and _3 are for the other axes.
struct UG_FORMABILITY_PROPERTIES {
    UG_MATERIAL_PROPERTY_VALUE work_hardening, forming_limit, stress_strain_curve;
};
struct UG_STRENGTH_PROPERTIES {
    UG_MATERIAL_PROPERTY_VALUE yield, ultimate_tensile;
};
struct UG_FATIGUE_PROPERTIES {
    UG_MATERIAL_PROPERTY_VALUE strength_coefficient, strength_exponent, ductility_coefficient, ductility_exponent;
};
struct UG_ISOTROPIC_PROPERTIES {
    UG_MATERIAL_PROPERTY_VALUE youngs_modulus, poissons_ratio, shear_modulus, mass_density, thermal_expansion;
    UG_MATERIAL_PROPERTY_VALUE reference_temperature, plastic_strain_ratio, thermal_conductivity;
    UG_FORMABILITY_PROPERTIES formability;
    UG_STRENGTH_PROPERTIES strength;
    UG_MATERIAL_PROPERTY_VALUE specific_heat;
    UG_FATIGUE_PROPERTIES fatigue;
    UG_MATERIAL_PROPERTY_VALUE latent_heat, phase_temperature, phase_temperature_range, phase_specific_heat;
    UG_MATERIAL_PROPERTY_VALUE infrared_scattering, solar_scattering, infrared_extinction, solar_extinction;
    UG_MATERIAL_PROPERTY_VALUE electrical_resistivity;
    UG_MATERIAL_PROPERTY_VALUE max_stress_tension, max_stress_compression, max_in_plane_shear_stress;
    UG_MATERIAL_PROPERTY_VALUE max_strain_tension, max_strain_compression, max_in_plane_shear_strain;
    UG_MATERIAL_PROPERTY_VALUE tsai_wu_interaction, structural_damping;
};
struct UG_ORTHOTROPIC_PROPERTIES {
    UG_MATERIAL_PROPERTY_VALUE youngs_modulus, youngs_modulus_2, youngs_modulus_3;
    UG_MATERIAL_PROPERTY_VALUE poissons_ratio, poissons_ratio_2, poissons_ratio_3;
    UG_MATERIAL_PROPERTY_VALUE mass_density;
    UG_MATERIAL_PROPERTY_VALUE shear_modulus, shear_modulus_2, shear_modulus_3;
    UG_MATERIAL_PROPERTY_VALUE thermal_expansion, thermal_expansion_2, thermal_expansion_3;
    UG_MATERIAL_PROPERTY_VALUE reference_temperature;
    UG_MATERIAL_PROPERTY_VALUE thermal_conductivity, thermal_conductivity_2, thermal_conductivity_3;
    UG_MATERIAL_PROPERTY_VALUE specific_heat;
    UG_MATERIAL_PROPERTY_VALUE latent_heat, phase_temperature, phase_temperature_range, phase_specific_heat;
    UG_MATERIAL_PROPERTY_VALUE infrared_scattering, solar_scattering, infrared_extinction, solar_extinction;
    UG_MATERIAL_PROPERTY_VALUE electrical_resistivity;
    UG_MATERIAL_PROPERTY_VALUE max_stress_tension, max_stress_tension_2, max_stress_tension_3;
    UG_MATERIAL_PROPERTY_VALUE max_stress_compression, max_stress_compression_2, max_stress_compression_3;
    UG_MATERIAL_PROPERTY_VALUE max_in_plane_shear_stress;
    UG_MATERIAL_PROPERTY_VALUE max_strain_tension, max_strain_tension_2, max_strain_tension_3;
    UG_MATERIAL_PROPERTY_VALUE max_strain_compression, max_strain_compression_2, max_strain_compression_3;
    UG_MATERIAL_PROPERTY_VALUE max_in_plane_shear_strain, tsai_wu_interaction, structural_damping;
};
struct UG_ANISOTROPIC_PROPERTIES {
    UG_MATERIAL_PROPERTY_VALUE stiffness[6][6], mass_density, thermal_expansion[6], reference_temperature;
    UG_MATERIAL_PROPERTY_VALUE thermal_conductivity[3][3], specific_heat, structural_damping;
};
struct UG_FLUID_PROPERTIES {
    UG_MATERIAL_PROPERTY_VALUE mass_density, thermal_conductivity, thermal_expansion, dynamic_viscosity, specific_heat;
    UG_MATERIAL_PROPERTY_VALUE gas_constant, bulk_modulus, sound_speed, structural_damping, molar_mass;
};
union UG_GENERAL_PROPERTIES {
    UG_ISOTROPIC_PROPERTIES isotropic;
    UG_ORTHOTROPIC_PROPERTIES orthotropic;
    UG_ANISOTROPIC_PROPERTIES anisotropic;
    UG_FLUID_PROPERTIES fluid;
};
static_assert(sizeof(UG_ISOTROPIC_PROPERTIES) == 1120 && sizeof(UG_ORTHOTROPIC_PROPERTIES) == 1376);
static_assert(sizeof(UG_ANISOTROPIC_PROPERTIES) == 1760 && sizeof(UG_FLUID_PROPERTIES) == 320);

// Numbers from 5 to 30 stand for other models, as hyperelastic ones; their properties are only in the table.
enum UG_MATERIAL_KIND : std::uint32_t {
    UG_MATERIAL_ISOTROPIC = 0,
    UG_MATERIAL_ORTHOTROPIC = 1,
    UG_MATERIAL_ANISOTROPIC = 2,
    UG_MATERIAL_UNKNOWN = 3,
    UG_MATERIAL_FLUID = 4,
};

// What measures a number. Texts are null where none are stored.
struct UG_MATERIAL_UNIT {
    std::int32_t quantity;  // as 4 for a density; -1 without a unit
    const char *name, *display_name, *description;
    std::int32_t number;  // among the units of the quantity, from 1 on
};
static_assert(sizeof(UG_MATERIAL_UNIT) == 40);

struct UG_MATERIAL_SCALAR_VALUE {
    double number;
    UG_MATERIAL_UNIT unit;
};
static_assert(sizeof(UG_MATERIAL_SCALAR_VALUE) == 48);

struct UG_MATERIAL_FIELD_COLUMN {
    const char* name;  // as "temperature"; null when none is stored
    std::int32_t count;
    const double* values;
    UG_MATERIAL_UNIT unit;
};
static_assert(sizeof(UG_MATERIAL_FIELD_COLUMN) == 64);

struct UG_MATERIAL_FIELD_VALUE {
    std::int32_t mode;  // 0 a number, 1 a table
    union {
        UG_MATERIAL_SCALAR_VALUE scalar;
        struct {
            std::int32_t count;
            const UG_MATERIAL_FIELD_COLUMN* columns;  // the temperature, or what else the others depend on, comes first
        } table;
    };
};
static_assert(sizeof(UG_MATERIAL_FIELD_VALUE) == 56);

struct UG_MATERIAL_MATRIX_VALUE {
    std::int32_t rows, columns;
    const double* const* values;  // row by row
    UG_MATERIAL_UNIT unit;
};
static_assert(sizeof(UG_MATERIAL_MATRIX_VALUE) == 56);

struct UG_MATERIAL_UNIT_TEXTS {
    const char *name, *display_name, *description;
    std::int32_t number;
};
static_assert(sizeof(UG_MATERIAL_UNIT_TEXTS) == 32);

// Each row has a unit of its own.
struct UG_MATERIAL_TABLE_VALUE {
    std::int32_t columns, rows;
    const double* const* values;  // row by row
    const std::int32_t* quantities;
    const UG_MATERIAL_UNIT_TEXTS* units;
};
static_assert(sizeof(UG_MATERIAL_TABLE_VALUE) == 32);

enum UG_PROPERTY_KIND : std::uint32_t {
    UG_PROPERTY_NONE = 0,  // of a kind that can't be asked
    UG_PROPERTY_TEXT = 1,
    UG_PROPERTY_BOOLEAN = 2,
    UG_PROPERTY_INTEGER = 3,
    UG_PROPERTY_NUMBER = 4,
    UG_PROPERTY_NUMBERS = 5,
    UG_PROPERTY_FIELD = 6,  // a number, or a table over the temperature: what most physical properties are
    UG_PROPERTY_MATERIAL = 7,
    UG_PROPERTY_MATRIX = 8,
    UG_PROPERTY_TABLE_OF_ROWS = 9,
};

// All properties of a material, by names as "MassDensity" and "YoungsModulus". Of two with the same name the last one counts.
//
// GetValueKind1 to GetValueKind9 give the value of a property of that UG_PROPERTY_KIND. VORAN_INVALID_PARAMETER when there is none of
// that name and kind; a property without a value gives VORAN_OK and nothing, which is 0 or null. Numbers that were never set are -777777;
// a field may also be the number -1 without a unit. What records point to belongs to the library.
struct UG_PROPERTY_TABLE {
    virtual std::int32_t GetCount() = 0;
    // Null for a property that the file lacks. The host frees the name.
    virtual VORAN_ERROR GetPropertyName(std::int32_t index, char*& name) = 0;
    virtual VORAN_ERROR GetValueKind(const char* name, std::uint32_t& kind) = 0;
    virtual VORAN_ERROR GetValueKind1(const char* name, char*& text) = 0;  // the host frees it
    virtual VORAN_ERROR GetValueKind2(const char* name, std::uint8_t& flag) = 0;
    virtual VORAN_ERROR GetValueKind3(const char* name, std::int32_t& value) = 0;
    virtual VORAN_ERROR GetValueKind4(const char* name, UG_MATERIAL_SCALAR_VALUE& value) = 0;
    virtual VORAN_ERROR GetValueKind5(const char* name, std::int32_t& count, double*& values) = 0;  // the host frees them
    virtual VORAN_ERROR GetValueKind6(const char* name, UG_MATERIAL_FIELD_VALUE& value) = 0;
    virtual VORAN_ERROR GetValueKind7(const char* name, UG_ENTITY*& material) = 0;
    virtual VORAN_ERROR GetValueKind8(const char* name, UG_MATERIAL_MATRIX_VALUE& value) = 0;
    virtual VORAN_ERROR GetValueKind9(const char* name, UG_MATERIAL_TABLE_VALUE& value) = 0;

protected:
    ~UG_PROPERTY_TABLE() = default;
};

// A material of the part, as UG_PART::GetObjects lists them and UG_BODY::GetMaterial gives them.
struct VORAN_API UG_MATERIAL {
    static UG_MATERIAL* cast(UG_ENTITY* entity);

    // Texts belong to the library. The type is the name where the part has no other: since NX 7.5.
    virtual const char* GetMaterialType() = 0;
    virtual const char* GetCategory() = 0;  // as "METAL"
    virtual const char* GetName() = 0;
    // The bodies that are made of it, sheets, too.
    virtual UG_ITERATOR* GetBodies() = 0;
    // Writes the properties of the material's kind and leaves the others alone.
    virtual void GetGeneralProperties(std::uint32_t& kind, UG_GENERAL_PROPERTIES& properties) = 0;
    // Of isotropic materials; for others nothing is written.
    virtual void GetFatigueProperties(UG_FATIGUE_PROPERTIES& properties) = 0;
    virtual void GetFormabilityProperties(UG_FORMABILITY_PROPERTIES& properties) = 0;
    virtual void GetStrengthProperties(UG_STRENGTH_PROPERTIES& properties) = 0;
    // A UG_MATERIAL_KIND.
    virtual void GetMaterialKind(std::uint32_t& kind) = 0;
    // Null when the material has none.
    virtual VORAN_ERROR GetPropertyTable(UG_PROPERTY_TABLE*& table) = 0;

protected:
    ~UG_MATERIAL() = default;
};
