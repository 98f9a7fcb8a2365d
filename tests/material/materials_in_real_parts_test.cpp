/*
 * Reads materials and part families from real sample parts and compares names, units and values
 * with known ones. Materials are reached through the host's interface: value_of fetches the
 * property table and then one field by name. Samples that cannot be opened are skipped.
 */
#include "support/real_part.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

UG_MATERIAL_FIELD_VALUE value_of(UG_MATERIAL& material, const char* name) {
    UG_PROPERTY_TABLE* table = nullptr;
    UG_MATERIAL_FIELD_VALUE value{};
    EXPECT_EQ(material.GetPropertyTable(table), VORAN_OK);
    EXPECT_EQ(table->GetValueKind6(name, value), VORAN_OK);
    return value;
}

TEST(materials, of_real_parts_are_what_their_standards_say) {
    // which is the index among the materials of the part. Densities are expected in the unit of
    // the part, so 0.0975 lbm/in^3 is not converted.
    const struct {
        std::string file;
        std::size_t which;
        const char *name, *unit;
        double density;
        std::int32_t bodies;
    } cases[] = {
        {"nx11.0/ProyectoDinamica/Base.prt", 1, "AISI_Steel_4340", "kg/mm^3", 7.85e-6, 0},
        {"nx11.0/ProyectoDinamica/Barra.prt", 0, "Aluminum_2014", "kg/mm^3", 2.794e-6, 1},
        {"nx8.5/smstestbed/827-9999-904.prt", 0, "Aluminum_6061-T651", "lbm/in^3", 0.0975, 5},
        {"nx12.0/ErgonomicVerticalKeyboard/SwitchMount.prt", 0, "ABS", "kg/mm^3", 1.05e-6, 1},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.file);
        real_part part(sample(c.file));
        if (!part) continue;
        auto materials = part.objects(UG_TYPE_MATERIAL);
        // Ends the test before an index past the list is used.
        ASSERT_GT(materials.size(), c.which);
        UG_MATERIAL& material = *UG_MATERIAL::cast(materials[c.which]);
        EXPECT_STREQ(material.GetName(), c.name);
        EXPECT_EQ(material.GetBodies()->GetCount(), c.bodies);
        UG_MATERIAL_FIELD_VALUE density = value_of(material, "MassDensity");
        EXPECT_DOUBLE_EQ(density.scalar.number, c.density);
        EXPECT_STREQ(density.scalar.unit.name, c.unit);
    }
    real_part aluminium(sample(cases[1].file));
    if (!aluminium) return;
    UG_MATERIAL_FIELD_VALUE modulus = value_of(*UG_MATERIAL::cast(aluminium.objects(UG_TYPE_MATERIAL)[0]), "YoungsModulus");
    // In mode 1 the value is a table: column 0 holds the temperatures, column 1 the modulus.
    ASSERT_EQ(modulus.mode, 1);
    EXPECT_STREQ(modulus.table.columns[0].name, "temperature");
    // In mN/mm^2, which is kPa: 73119000 are 73.119 GPa.
    EXPECT_EQ(modulus.table.columns[1].values[0], 73119000);
    EXPECT_STREQ(modulus.table.columns[1].unit.name, "mN/mm^2(KPa)");
}

TEST(part_families, of_real_parts_have_their_members) {
    real_part fingers(sample("nx12.0/ErgonomicVerticalKeyboard/ASM_MASTER_MidFingeColumn.prt"));
    if (!fingers) return;
    auto families = fingers.objects(UG_TYPE_PART_FAMILY);
    ASSERT_EQ(families.size(), 1u);
    std::uint32_t rows;
    std::int32_t count;
    char** cells;
    UG_PART_FAMILY::cast(families[0])->GetRowCount(rows);
    EXPECT_EQ(rows, 4u);
    ASSERT_EQ(UG_PART_FAMILY::cast(families[0])->GetRow(1, count, cells), VORAN_OK);
    // The cells are read by index below, so their number must be certain first.
    ASSERT_EQ(count, 5);
    EXPECT_STREQ(cells[1], "ASM_SLAVE_MidFingerColumn");
    EXPECT_STREQ(cells[2], "100");
    // The host owns each text and the array, and frees the texts first.
    for (std::int32_t i = 0; i < count; i++) VORAN::DeleteMemory(cells[i]);
    VORAN::DeleteMemory(cells);
}

}  // namespace
}  // namespace voran
