/*
 * Reads real parts from several NX releases and compares the answers with a table of what NX
 * shows. For each part it goes through file properties, history, expressions, layers, categories,
 * attributes, views and mass. Some answers are also checked against a second source: the values in
 * the expression list against the stored objects, and the names of views against their kind. A
 * sample that can't be opened is skipped, so the test can pass without having compared anything.
 */
#include "part/expression.h"
#include "support/real_part.h"
#include "voran/part.h"

#include <gtest/gtest.h>

#include <cstring>

namespace voran {
namespace {

// Layers count from 1 to 256, both included, so 256 in the table means that every layer is in use.
std::uint32_t count_used_layers(UG_PART& part) {
    std::uint32_t count = 0;
    for (std::uint32_t layer = 1; layer <= 256; layer++) count += part.IsLayerUsed(layer);
    return count;
}

// What NX shows for these parts.
TEST(part_samples, say_what_a_designer_sees) {
    // The counts cover the whole part: expressions includes other kinds than plain numbers. A work
    // view such as SHT1@0 is one on a sheet.
    const struct {
        const char* path;
        const wchar_t *release, *user;
        std::int32_t saves, expressions;
        std::uint32_t inches, used_layers, categories, attributes;
        double mass;
        const char* view;
    } parts[] = {
        {"nx4.0/kicad-packages3D-source/LED_Kingbright_KPBD-3224.prt", L"NX 4.0.2.2", L"Gave", 22, 58, 0, 2, 1, 0, 0, "TFR-TRI"},
        {"nx8.5/smstestbed/827-9999-904.prt", L"NX 8.5.3.3", L"tamatusk", 175, 141, 1, 256, 18, 37, 0.0617209, "Trimetric"},
        {"nx10.0/Quadrotor-CAD-model-by-UG/装配.prt", L"NX 10.0.0.24", L"Song.F.L", 74, 18, 0, 10, 27, 15, 0, "SHT1@0"},
        {"nx11.0/ProyectoDinamica/Barra_1.prt", L"NX 11.0.0.33", L"Nicolas Ospitia", 15, 58, 0, 256, 6, 7, 8.11926, "Trimetric"},
        {"nx12.0/ErgonomicVerticalKeyboard/CherryKey.prt", L"NX 12.0.1.7", L"Yang", 62, 6, 0, 256, 1, 3, 0, "Trimetric"},
        {"nx1872/cd2024/車一.prt", L"NX 1872.1500", L"Admin", 17, 32, 0, 256, 6, 2, 0, "Trimetric"},
    };
    for (const auto& p : parts) {
        SCOPED_TRACE(p.path);
        // SCOPED_TRACE above names the part in each failure, as all parts run through the same
        // checks.
        real_part real(sample(p.path));
        if (!real) continue;
        ug_part& opened = real.part;
        UG_PART& part = *opened.answers();
        EXPECT_STREQ(part.GetFileProperties()->GetSavedRelease(), p.release);
        EXPECT_STREQ(part.GetFileProperties()->GetLastEntryText(), p.user);
        EXPECT_EQ(part.GetSaveHistory()->GetRecordCount(), p.saves);
        EXPECT_EQ(part.GetExpressions()->GetCount(), p.expressions);
        EXPECT_EQ(part.GetDisplayProperties()->GetPartUnits(), p.inches);
        EXPECT_STREQ(part.GetDisplayProperties()->GetWorkViewName(), p.view);
        EXPECT_EQ(count_used_layers(part), p.used_layers);
        std::int32_t number = 0;
        // Walks the stored numbers beside the answered list. number moves on only for named
        // expressions, because the others are not listed; the plain numbers must therefore open
        // the list, in the order in which they are stored.
        for (ug_expression* single : opened.read_objects<ug_expression>({"EXP_expression"}, store_kind::expressions)) {
            if (!single->is_named()) continue;
            double value;
            EXPECT_EQ(single->GetNumber(value), VORAN_OK);
            EXPECT_EQ(value, part.GetExpressions()->GetExpression(number++)->value.number);
        }
        EXPECT_EQ(part.GetNumLayerCategories(), p.categories);
        EXPECT_EQ(part.GetNumAttributes(), p.attributes);
        EXPECT_EQ(part.GetTypeSettings(UG_TYPE_LINE)->GetFont(), 4u);  // new lines are solid
        for (std::uint32_t kind : {UG_TYPE_MODELING_VIEW, UG_TYPE_DRAFTING_VIEW}) {
            UG_ITERATOR* views;
            part.GetObjects(kind, &views);
            // The comparison works both ways: a drafting view must have an @ in its name, and a
            // modeling view must not.
            for (std::int32_t i = 0; i < views->GetCount(); i++)  // NX numbers the views on a sheet
                EXPECT_EQ(std::strchr(views->GetItem(i)->GetName(), '@') != nullptr, kind == UG_TYPE_DRAFTING_VIEW);
        }
        double mass = 0;
        std::uint8_t is_stored;
        part.GetRealSetting(mass, is_stored);
        // The masses in the table are rounded, so they can't be compared exactly.
        EXPECT_NEAR(mass, p.mass, 1e-5);
    }
}

}  // namespace
}  // namespace voran
