#include "dimension/dimension.h"
#include "part/document.h"
#include "voran/voran.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace voran {
namespace {

struct real_part {
    explicit real_part(const std::string& path) : part(document, std::getenv("VORAN_SAMPLES") + ("/" + path), true) {
        document.set_active(true);
        UG_ITERATOR* list = nullptr;
        part.answers()->GetObjects(UG_TYPE_DIMENSION, &list);
        for (std::int32_t i = 0; i < list->GetCount(); i++) dimensions.push_back(UG_DIMENSION::cast(list->GetItem(i)));
    }
    ug_document document{1};
    ug_part part;
    std::vector<UG_DIMENSION*> dimensions;
};

// The numbers of a text, and half of the last digit: as far as the size may be away from the first one.
struct written_numbers {
    std::vector<double> all;
    double precision = 0;
};
written_numbers numbers_in(std::string text) {
    written_numbers found;
    std::ranges::replace(text, ',', '.');
    for (std::size_t at = text.find_first_of("0123456789."); at != text.npos; at = text.find_first_of("0123456789.", at)) {
        std::size_t end = std::min(text.find_first_not_of("0123456789.", at), text.size()), point = text.find('.', at);
        if (found.all.empty()) found.precision = 0.5 * (point < end ? std::pow(10, -static_cast<double>(end - point - 1)) : 1);
        found.all.push_back(std::stod("0" + text.substr(at, end - at)));
        at = end;
    }
    return found;
}

std::string main_text(const UG_DIMENSION_RECORD& record) {
    for (std::int32_t i = 0; i < record.text_count; i++)
        if (record.texts[i].class_name == std::string_view("ANN_TEXT_dim_or_main_text") && record.texts[i].line_count > 0)
            return record.texts[i].lines[0].text;
    return "";
}

TEST(dimensions_of_real_parts, have_the_size_that_is_written) {
    if (!std::getenv("VORAN_SAMPLES")) GTEST_SKIP() << "VORAN_SAMPLES names no folder of part files";
    const struct {
        const char* path;
        std::size_t count, checked;
    } parts[] = {
        {"nx8.5/smstestbed/827-9999-904.prt", 108, 108},
        {"nx8.5/HexCycler/flexcell_holder_flange.prt", 2, 2},
        {"nx9.0/kassenautomat.CAD/TuerOben_dwg1.prt", 19, 19},
        {"nx11.0/ProyectoDinamica/Planos/Barra--2.prt", 8, 8},
        {"nx12.0/CAD/model5.prt", 20, 17},
    };
    for (const auto& p : parts) {
        SCOPED_TRACE(p.path);
        real_part real(p.path);
        EXPECT_EQ(real.dimensions.size(), p.count);
        std::size_t checked = 0;
        for (UG_DIMENSION* dimension : real.dimensions) {
            std::uint32_t kind, lines;
            UG_DIMENSION_RECORD record;
            double value;
            dimension->GetDimension(kind, record);
            dimension->GetValue(value);
            dimension->GetCalloutLineCount(lines);
            if (lines > 0) continue;
            const std::string text = main_text(record);
            const written_numbers written = numbers_in(text);
            ASSERT_FALSE(written.all.empty()) << text;
            checked++;
            UG_DIMENSION_PREFERENCES* preferences;
            const UG_DIMENSION_TOLERANCE* tolerance;
            dimension->GetPreferences(preferences);
            preferences->GetRecord1(tolerance);
            if (tolerance->form == UG_TOLERANCE_LIMITS) {
                EXPECT_NEAR(value + tolerance->lower, written.all[0], written.precision + 1e-6) << text;
                EXPECT_NEAR(value + tolerance->upper, written.all[1], written.precision + 1e-6) << text;
            } else {
                EXPECT_NEAR(value, written.all[0], written.precision + 1e-6) << text;
            }
        }
        EXPECT_EQ(checked, p.checked);
    }
}

}  // namespace
}  // namespace voran
