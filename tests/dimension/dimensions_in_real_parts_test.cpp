/*
 * Compares the dimensions and tolerance frames read from real parts with what is written on the
 * drawings and with values known for particular parts. The size of a dimension and its text are
 * read separately, so the number in the text is a check on the size that needs no table of
 * expected values. Samples that aren't there are passed over, and the tests then succeed or are
 * skipped.
 */
#include "annotation/tolerance_frame.h"
#include "dimension/dimension.h"
#include "support/real_part.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cctype>
#include <cmath>

namespace voran {
namespace {

// The numbers of a text, and half of the last digit: as far as the size may be away from what is written.
struct written_numbers {
    std::vector<double> all;
    double precision = 0;
};
// Takes each run of digits and points as a number, with a comma counted as a point. Only the first
// number sets the precision: "0.375" has three decimals and gives 0.5 * 10^-3 = 0.0005, while "12"
// gives 0.5.
written_numbers numbers_in(std::string text) {
    written_numbers found;
    std::ranges::replace(text, ',', '.');
    constexpr const char* digits = "0123456789.";
    // The variable end is declared here without a value and set first thing in the body. It has to
    // be set before any continue, because the step of the loop searches on from there.
    for (std::size_t at = text.find_first_of(digits), end; at != text.npos; at = text.find_first_of(digits, end)) {
        end = std::min(text.find_first_not_of(digits, at), text.size());
        std::string number = text.substr(at, end - at);
        // In "T.L.463.4" the runs are "." and ".463.4". Without their first point they become an
        // empty text, which is skipped, and "463.4".
        if (at > 0 && std::isalpha(text[at - 1]) && number[0] == '.') number.erase(0, 1);  // as in "T.L.463.4"
        if (number.empty()) continue;
        const std::size_t point = number.find('.');
        if (found.all.empty()) found.precision = 0.5 * std::pow(10, point == number.npos ? 0 : point + 1.0 - number.size());
        // The zero in front lets std::stod read ".032" and even a lone point, for which it would
        // otherwise throw. A minus counts only as the very first character, directly before the
        // number, since elsewhere it may be a dash.
        found.all.push_back(std::stod((at == 1 && text[0] == '-' ? "-0" : "0") + number));
    }
    return found;
}

struct written_dimension {
    explicit written_dimension(UG_ENTITY* object) {
        UG_DIMENSION& dimension = *UG_DIMENSION::cast(object);
        UG_DIMENSION_RECORD record;
        UG_DIMENSION_PREFERENCES* preferences;
        EXPECT_EQ(dimension.GetDimension(kind, record), VORAN_OK);
        EXPECT_EQ(dimension.GetValue(value), VORAN_OK);
        EXPECT_EQ(dimension.GetPreferences(preferences), VORAN_OK);
        preferences->GetRecord1(tolerance);
        // Only the first line of the main text is taken, since other texts of a dimension may hold
        // numbers that aren't its size. If there is none, the text stays empty and the size isn't
        // compared with anything.
        for (std::int32_t i = 0; i < record.text_count; i++)
            if (record.texts[i].class_name == std::string_view("ANN_TEXT_dim_or_main_text") && record.texts[i].line_count > 0)
                text = record.texts[i].lines[0].text;
    }
    std::uint32_t kind;
    double value;
    const UG_DIMENSION_TOLERANCE* tolerance;
    std::string text;
};

// By the number that NX shows in its name
template <class T> UG_ENTITY* find(real_part& real, std::uint32_t type, std::int32_t number) {
    // Returns the first object with this number, or null, so callers have to check the result
    // before they use it.
    for (UG_ENTITY* object : real.objects(type))
        if (T::cast(object)->GetProductDefinitionIndex() == number) return object;
    return nullptr;
}

TEST(dimensions_in_real_parts, have_the_size_that_is_written) {
    constexpr std::int32_t shapes[] = {UG_TYPE_POINT, UG_TYPE_LINE, UG_TYPE_ARC, UG_TYPE_FACE, UG_TYPE_EDGE};
    for (const std::string& file : sample_files()) {
        real_part real(file);
        for (UG_ENTITY* object : real.objects(UG_TYPE_DIMENSION)) {
            SCOPED_TRACE(file + " " + std::to_string(object->GetTag()));
            // Some hold on to centerlines and features, which lead on to faces.
            for (const attached_object& held : geometry_of(dynamic_cast<ug_dimension&>(*object)))
                EXPECT_TRUE(std::ranges::count(shapes, held.object->type)) << held.object->type;
            const written_dimension dimension(object);
            const written_numbers written = numbers_in(dimension.text);
            // Half of the last written digit, and a little more for sizes that lie exactly on the
            // edge of rounding.
            const double error = written.precision + 1e-6;
            // With limits the text shows the smallest and the largest size instead of the nominal
            // one, so the deviations are added before comparing: 0.375 with an upper deviation of
            // 0.005 must be written as 0.380. The lower limit is written first.
            if (dimension.tolerance->form == UG_TOLERANCE_LIMITS) {
                ASSERT_EQ(written.all.size(), 2u);
                EXPECT_NEAR(dimension.value + dimension.tolerance->lower, written.all[0], error);
                EXPECT_NEAR(dimension.value + dimension.tolerance->upper, written.all[1], error);
                EXPECT_TRUE(dimension.value > written.all[0] && dimension.value < written.all[1]);
            } else if (!written.all.empty()) {
                // Only the first number is the size. What follows it, such as a tolerance, isn't
                // compared.
                EXPECT_NEAR(dimension.value, written.all[0], error);
            }
        }
    }
}

// Not those of sketches, nor those that only say a number of a callout.
TEST(dimensions_in_real_parts, are_those_that_somebody_drew) {
    const struct {
        const char* path;
        std::size_t count;
    } parts[] = {
        {"nx8.5/smstestbed/827-9999-904.prt", 108},
        {"nx8.5/HexCycler/flexcell_holder_flange.prt", 2},
        {"nx9.0/kassenautomat.CAD/TuerOben_dwg1.prt", 19},
        {"nx11.0/ProyectoDinamica/Planos/Barra--2.prt", 8},
        {"nx12.0/CAD/model5.prt", 20},
    };
    for (const auto& p : parts) {
        real_part real(sample(p.path));
        // A missing sample counts as if it had the expected number, so it doesn't fail.
        EXPECT_EQ(real ? real.objects(UG_TYPE_DIMENSION).size() : p.count, p.count) << p.path;
    }
}

// Each end is a drafting point on an edge that a section cut.
TEST(dimensions_in_real_parts, name_the_faces_behind_drafting_points) {
    real_part real(sample("nx7.5/Adapt-To-Write/bot cap 2.prt"));
    if (!real) GTEST_SKIP();
    std::uint32_t kind;
    UG_DIMENSION_RECORD record;
    ASSERT_EQ(UG_DIMENSION::cast(real.objects(UG_TYPE_DIMENSION).at(0))->GetDimension(kind, record), VORAN_OK);
    ASSERT_TRUE(record.geometry);
    ASSERT_EQ(record.geometry->association_count, 2);
    // The cast gives null for anything but a face, so this fails if the drafting point or the edge
    // itself is reported.
    for (int end : {0, 1}) EXPECT_TRUE(UG_FACE::cast(record.geometry->associations[end].object));
}

// A STEP file of the same part says the same.
TEST(dimensions_in_real_parts, say_what_other_formats_say) {
    real_part real(sample("nx8.5/smstestbed/827-9999-904.prt"));
    if (!real) GTEST_SKIP();
    const struct {
        std::int32_t number;
        std::uint32_t kind;
        double value;
        std::int32_t form;
        double upper;
    } dimensions[] = {
        {252, UG_DIMENSION_RADIUS, 0.032, UG_TOLERANCE_EQUAL, 0.010},
        {68, UG_DIMENSION_DIAMETER, 0.375, UG_TOLERANCE_LIMITS, 0.005},
    };
    for (const auto& d : dimensions) {
        SCOPED_TRACE(d.number);
        UG_ENTITY* object = find<UG_DIMENSION>(real, UG_TYPE_DIMENSION, d.number);
        // Has to stop the test, because written_dimension uses the object without a check.
        ASSERT_TRUE(object);
        const written_dimension dimension(object);
        EXPECT_EQ(dimension.kind, d.kind);
        // Much stricter than the comparison with a text, since these values are known exactly and
        // don't come from rounded digits.
        EXPECT_NEAR(dimension.value, d.value, 1e-9);
        EXPECT_EQ(dimension.tolerance->form, d.form);
        EXPECT_NEAR(dimension.tolerance->upper, d.upper, 1e-9);
    }

    // The others only give numbers and faces to frames and dimensions.
    EXPECT_EQ(real.objects(UG_TYPE_PRODUCT_DEFINITION).size(), 7u);

    const struct {
        std::int32_t number, characteristic;
        const char* text;
        std::int32_t face_count;
    } frames[] = {{162, UG_GDT_POSITION, "DIA.005(M)|A|B|C|", 4}, {156, UG_GDT_PERPENDICULARITY, ".010|A|B|", 1}};
    for (const auto& f : frames) {
        SCOPED_TRACE(f.number);
        UG_ANNOTATION* annotation = UG_ANNOTATION::cast(find<UG_ANNOTATION>(real, UG_TYPE_ANNOTATION, f.number));
        ASSERT_TRUE(annotation);
        UG_ANNOTATION_FCF* frame;
        UG_ANNOTATION_FCF_FRAME* row;
        ASSERT_EQ(annotation->GetFcf(frame), VORAN_OK);
        EXPECT_EQ(frame->GetCharacteristic(), f.characteristic);
        ASSERT_EQ(frame->GetFrame(0, row), VORAN_OK);
        // The text of a row comes from the class behind the interface, hence the dynamic_cast. It
        // joins the size, the modifier and the datums, each closed by a bar.
        EXPECT_EQ(dynamic_cast<ug_annotation_fcf_frame*>(row)->said().text(), f.text);
        std::int32_t count;
        UG_ASSOCIATION_RECORD* faces;
        ASSERT_EQ(annotation->GetAssociatedObjects(count, faces), VORAN_OK);
        EXPECT_EQ(count, f.face_count);
        for (std::int32_t i = 0; i < count; i++) EXPECT_EQ(faces[i].object->GetType(), UG_TYPE_FACE);
        // The array belongs to the caller and is freed in one piece, but the faces in it belong to
        // the part.
        VORAN::DeleteMemory(faces);
    }
}

}  // namespace
}  // namespace voran
