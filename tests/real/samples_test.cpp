/*
 * Runs the library over real part files, as far as they are present, and goes through the public
 * interface as a host would. The helpers of ask.h call the getters and fold the answers into one
 * number, which lets two ways of loading be compared without a list of expected values. Other
 * tests look at what is left of the answers once a document is no longer active, and at the
 * numbers of objects in a few known files.
 */
#include "api/part_answers.h"
#include "reader/text.h"
#include "support/ask.h"
#include "support/real_part.h"
#include "voran/voran.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// Other programs use the ending, too.
constexpr VORAN_ERROR expected[] = {VORAN_OK, VORAN_VERSION_TOO_NEW, VORAN_VERSION_TOO_OLD, VORAN_NOT_A_PART_FILE};

TEST(samples, open_unless_they_are_of_another_kind) {
    for (const std::string& file : sample_files()) {
        const VORAN_ERROR error = real_part(file).part.ensure_loaded();
        EXPECT_TRUE(std::ranges::count(expected, error)) << file << ": " << error;
    }
}

// An assembly that was asked before its components were loaded has forgotten what it said then.
TEST(samples, answer_the_same_when_components_come_later) {
    for (const std::string& file : sample_files()) {
        auto ask = [&](VORAN_OPTIONS options) {
            VORAN::OpenFile(wide(file).c_str(), options, nullptr, nullptr);
            UG_PART* part = VORAN::GetRootPart(0);
            // A file that doesn't open or is no assembly gives 0 both times, so the comparison
            // below holds for it.
            if (!part || !part->IsAssembly()) return std::size_t{0};
            // Asked for its effect alone: with VORAN_LOAD_STRUCTURE_ONLY this is where answers
            // without the components could be remembered.
            ask_document(0);
            part->Load(VORAN_LOAD_COMPONENT_PARTS);
            // Drops the sum of the first round. Otherwise the result would hold answers from
            // before the components came, and the two ways would differ by right.
            take_answers();
            ask_document(0);
            return take_answers();
        };
        const std::size_t at_once = ask(VORAN_LOAD_COMPONENT_PARTS);
        EXPECT_EQ(ask(VORAN_LOAD_STRUCTURE_ONLY), at_once) << file;
        VORAN::Terminate();
    }
}

constexpr int types[] = {UG_TYPE_POINT, UG_TYPE_LINE, UG_TYPE_ARC,       UG_TYPE_BCURVE,  UG_TYPE_BODY,
                         UG_TYPE_FACE,  UG_TYPE_EDGE, UG_TYPE_COMPONENT, UG_TYPE_INSTANCE};

// A document that is not the active one says so, and gives nothing.
TEST(samples, answer_all_questions_until_another_document_is_active) {
    for (const std::string& file : sample_files()) {
        std::int32_t document;
        VORAN::OpenFile(wide(file).c_str(), VORAN_LOAD_COMPONENT_PARTS, nullptr, &document);
        if (!ask_document(document)) continue;
        auto& part = part_behind(*VORAN::GetRootPart(document));
        // Checked after the questions, since damage may show only when objects are read.
        EXPECT_EQ(part.damage(), VORAN_OK) << file;
        // No document is active from here on. The next two calls expect nothing of the answers,
        // only that asking is still possible.
        VORAN::SetActiveDocument(-1);
        ask_part(*part.answers());
        ask_all_objects(part);
        UG_ITERATOR* list;
        // The list is set even when the answer is an error, so a host can go through it without a
        // check.
        EXPECT_EQ(part.answers()->GetObjects(UG_TYPE_POINT, &list), VORAN_DOCUMENT_NOT_ACTIVE);
        EXPECT_EQ(list->GetCount(), 0);
        EXPECT_FALSE(part.answers()->GetExpressions());
        for (int type : types)
            for (ug_entity* object : part.objects_of_type(type)) {
                EXPECT_EQ(object->GetType(), -1);
                EXPECT_FALSE(object->GetName());
            }
    }
    VORAN::Terminate();
}

TEST(samples, hold_their_objects) {
    const struct {
        const char* file;
        // The counts stand in the order of types. A new type needs a new column here, or its count
        // is expected to be 0.
        std::array<std::size_t, std::size(types)> counts;
    } cases[] = {
        {"nx4.0/kicad-packages3D-source/LED_Kingbright_KPBD-3224.prt", {0, 112, 42, 0, 1, 72, 196, 0, 0}},
        {"nx7.5/Adapt-To-Write/bot cap 2.prt", {91, 147, 44, 14, 2, 95, 271, 0, 0}},
        {"nx8.5/smstestbed/827-9999-904.prt", {345, 488, 88, 26, 5, 150, 500, 0, 0}},
        {"nx10.0/Quadrotor-CAD-model-by-UG/装配.prt", {215, 36, 15, 4, 0, 1, 1, 14, 13}},
        {"nx12.0/ErgonomicVerticalKeyboard/CherryKey.prt", {86, 13, 1, 0, 5, 1667, 3910, 0, 0}},
        {"nx1872/cd2024/車一.prt", {207, 105, 18, 8, 1, 66, 196, 0, 0}},
    };
    // Bodies without geometry don't count.
    for (const auto& c : cases) {
        const std::string file = sample(c.file);
        // A sample that is not there is passed over, not counted as a failure.
        if (file.empty()) continue;
        real_part real(file);
        EXPECT_EQ(real.part.ensure_loaded(), VORAN_OK);
        std::array<std::size_t, std::size(types)> counts;
        std::ranges::transform(types, counts.begin(), [&](int type) { return real.part.objects_of_type(type).size(); });
        EXPECT_EQ(counts, c.counts) << c.file;
    }
}

}  // namespace
}  // namespace voran
