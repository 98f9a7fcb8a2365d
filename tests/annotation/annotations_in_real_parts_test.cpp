/*
 * Checks annotations as they are read from real sample parts. One test sweeps through the sample
 * files and tests relations that hold without known values: texts lie in their boxes, leaders end
 * on the border and on the geometry they touch, and associated objects lead back to the
 * annotation. The helpers before it do the geometry for this. The other tests look up single
 * annotations by tag and compare them with known texts, places and links, and they are skipped
 * when their main samples are not there.
 */
#include "annotation/annotation.h"
#include "geometry/curves.h"
#include "support/real_part.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <optional>

namespace voran {
namespace {

struct real_annotations : real_part {
    explicit real_annotations(const std::string& path) : real_part(path) {
        for (UG_ENTITY* object : objects(UG_TYPE_ANNOTATION)) all.push_back(dynamic_cast<ug_annotation*>(object));
    }
    // The tag has to be that of an annotation in the part, since the result is dereferenced at
    // once.
    ug_annotation& find(std::uint32_t tag) {
        return **std::ranges::find_if(all, [&](ug_annotation* a) { return a->GetTag() == tag; });
    }
    std::vector<ug_annotation*> all;
};

std::string text_of(ug_annotation& annotation) {
    char* text = UG_ANNOTATION::GetReadableText(&annotation);
    // The text is copied before its memory is given back, so callers have nothing to release.
    std::string copy = text;
    VORAN::DeleteMemory(text);
    return copy;
}

// The box is stored in less precision than the place.
bool is_in_box(const ug_annotation& annotation, const drawn_text& text) {
    const auto& [left, low, right, high] = annotation.common.box;
    // The margin grows with the coordinates: for a box that reaches to 400 it is 0.001 + 0.0004 =
    // 0.0014.
    double error = 1e-3 + 1e-6 * std::max(std::abs(right), std::abs(high));
    return text.values[0] >= left - error && text.values[0] <= right + error && text.values[1] >= low - error &&
           text.values[1] <= high + error;
}

// So does an end of its leaders, which lies on the border.
bool is_on_border(const ug_annotation& annotation, const double (&end)[3]) {
    const auto& [left, low, right, high] = annotation.common.box;
    // The leader's end is given in space but the box in the plane of the annotation, so the end is
    // brought into that plane first.
    const vec3 place = annotation.axes().to_plane({end[0], end[1], end[2]});
    double error = 1e-3 + 1e-6 * std::max(std::abs(right), std::abs(high));
    auto is_at = [&](double a, double b) { return std::abs(a - b) < error; };
    bool is_inside = place[0] > left - error && place[0] < right + error && place[1] > low - error && place[1] < high + error;
    // Being near one side is not enough, as a point far along the extension of that side would
    // pass too. It has to be within the box, margin included, as well.
    return is_inside && (is_at(place[0], left) || is_at(place[0], right) || is_at(place[1], low) || is_at(place[1], high));
}

vec3 way(const vec3& from, const vec3& to) { return {to[0] - from[0], to[1] - from[1], to[2] - from[2]}; }
double length(const vec3& way) { return std::sqrt(dot(way, way)); }

double distance(const vec3& point, const ug_line& line) {
    vec3 along = way(line.start, line.end);
    // The cross product is the area of a parallelogram over the line, and dividing by its base
    // leaves the height. For a line from (0,0,0) to (2,0,0) and the point (1,3,0) that is 6 / 2 =
    // 3. The line counts as endless and must have a length.
    return length(cross(along, way(line.start, point))) / length(along);
}

// Where a flat face lies is told by three points of lines that were made from it or from its edges.
std::optional<double> distance(const vec3& point, UG_FACE& face, const ug_part& part) {
    // Lines may have been made from the face itself or from one of its edges, so both count as
    // sources.
    std::vector<const ug_entity*> known = {dynamic_cast<ug_entity*>(&face)};
    UG_ITERATOR* edges = face.GetEdges();
    for (std::int32_t i = 0; i < edges->GetCount(); i++) known.push_back(dynamic_cast<ug_entity*>(edges->GetItem(i)));
    const ug_line* first = nullptr;
    for (ug_entity* object : part.objects_of_type(UG_TYPE_LINE)) {
        const auto* line = dynamic_cast<const ug_line*>(object);
        if (!line || std::ranges::count(known, line->target<ug_entity>(line->made_from.source)) == 0) continue;
        if (!first) first = line;
        for (const vec3& third : {line->start, line->end}) {
            // The first line gives two points, and a third one off that line fixes the plane. The
            // ends of the first line itself give a product of zero and are passed over by the test
            // below.
            vec3 up = cross(way(first->start, first->end), way(first->start, third));
            // The product stands upright on the plane, so the part of the way to the point that
            // runs along it is the distance.
            if (length(up) > 1e-6) return std::abs(dot(up, way(first->start, point))) / length(up);
        }
    }
    // No line was found, or they all lie on one straight, which fixes no plane. That is told as
    // unknown, not as a distance of 0.
    return {};
}

// How far a leader ends from what it touches: a line, a face, or the faces on both sides of an edge. On a sheet nothing is known, as it
// ends on paper.
std::vector<double> distances(const UG_LEADER_GEOMETRY_RECORD& leader, const ug_annotation& annotation) {
    std::vector<double> known;
    // An empty list means that nothing can be tested, so the caller's loop passes without a check.
    if (leader.attachment_count == 0 || annotation.is_on_sheet()) return known;
    const vec3 end = {leader.point_1[0], leader.point_1[1], leader.point_1[2]};
    UG_ENTITY* touched = leader.attachment->object;
    UG_ENTITY* faces[] = {touched, nullptr};
    // For an edge, its two faces replace the edge in the list. Anything else stays in the first
    // place and is tried as a face.
    if (UG_EDGE* edge = UG_EDGE::cast(touched)) edge->GetFaces(faces[0], faces[1]);
    if (const auto* line = dynamic_cast<ug_line*>(touched)) known.push_back(distance(end, *line));
    for (UG_ENTITY* entity : faces) {
        UG_FACE* face = UG_FACE::cast(entity);
        if (auto found = face ? distance(end, *face, *annotation.part) : std::nullopt) known.push_back(*found);
    }
    return known;
}

// An object of a component is told as the assembly shows it.
void expect_to_be_known(ug_annotation& annotation) {
    std::int32_t count;
    UG_ASSOCIATION_RECORD* objects;
    annotation.GetAssociatedObjects(count, objects);
    for (std::int32_t i = 0; i < count; i++) {
        UG_ITERATOR* by;
        // The link is followed backwards: the object is asked for its annotations, and this one
        // should be among them. A failed ASSERT leaves only this helper, and the calling test goes
        // on.
        ASSERT_EQ(objects[i].object->GetAnnotations(by), VORAN_OK);
        // An object with sub_ids counts as known without being found in the list.
        bool is_known = objects[i].sub_ids != nullptr;
        for (std::int32_t j = 0; j < by->GetCount(); j++) is_known = is_known || by->GetItem(j) == &annotation;
        EXPECT_TRUE(is_known) << objects[i].object_tag;
        // The ids are released before the record that holds their pointer, which could not be read
        // afterwards.
        if (objects[i].sub_ids) VORAN::DeleteMemory(objects[i].sub_ids->ids);
        VORAN::DeleteMemory(objects[i].sub_ids);
    }
    VORAN::DeleteMemory(objects);
}

TEST(annotations_in_real_parts, are_sound) {
    for (const std::string& file : sample_files()) {
        real_annotations real(file);
        for (ug_annotation* annotation : real.all) {
            // Adds file and tag to failure messages, which otherwise would not tell which of the
            // many annotations failed.
            SCOPED_TRACE(file + " " + std::to_string(annotation->tag));
            for (const drawn_text& text : annotation->texts) EXPECT_TRUE(is_in_box(*annotation, text));
            expect_to_be_known(*annotation);
            // An empty box is recognised by comparing it with one set to zero. It only switches
            // off the border test; distances to the geometry are still checked.
            const bool has_box = annotation->common.box != decltype(annotation->common.box){};  // some user symbols have none
            std::int32_t count;
            UG_LEADER_GEOMETRY_RECORD* leaders;
            ASSERT_EQ(annotation->GetLeaders(count, leaders), VORAN_OK);
            for (std::int32_t i = 0; i < count; i++) {
                EXPECT_TRUE(!has_box || is_on_border(*annotation, leaders[i].point_1));
                // This compares with the geometry and not with the box, so the wider margin of the
                // box is not needed.
                for (double distance : distances(leaders[i], *annotation)) EXPECT_LT(distance, 1e-6);
            }
            VORAN::DeleteMemory(leaders);
        }
    }
}

TEST(annotations_in_real_parts, read_as_on_paper) {
    real_annotations drawing(sample("nx9.0/kassenautomat.CAD/Zeichnungen/muenzausgabe_dwg1.prt"));
    real_annotations older(sample("nx7.5/Adapt-To-Write/bot cap 2.prt"));
    // One missing sample skips the whole test, as the checks below use both.
    if (!drawing || !older) GTEST_SKIP();
    EXPECT_EQ(text_of(drawing.find(51082)), "SECTION K-K");
    EXPECT_EQ(drawing.find(51082).GetViewDisplayFlag(), 1);  // on paper
    EXPECT_EQ(text_of(drawing.find(121983)), "LASER\nVorderseite\ndes Entnahmefachs");
    EXPECT_EQ(text_of(older.find(19295)), "SECTION A-A");
    EXPECT_EQ(text_of(older.find(19165)), "A");
    EXPECT_EQ(text_of(older.find(17943)), "");  // "<W@?DB_PART_REV>", which this part lacks
    // Shadows stand beside the centerlines themselves, and are hidden.
    for (ug_annotation* annotation : real_annotations(sample("nx12.0/NSL-AirDataUnit/assembly.prt")).all)
        EXPECT_NE(annotation->status, 130);
}

// The text of a user symbol is a hidden note.
TEST(annotations_in_real_parts, user_symbols_have_notes) {
    real_annotations real(sample("nx8.5/smstestbed/827-9999-904.prt"));
    if (!real) GTEST_SKIP();
    UG_USER_SYMBOL_PLACEMENT placement;
    ASSERT_EQ(real.find(225390).GetUserSymbolPlacement(placement), VORAN_OK);
    EXPECT_EQ(placement.elements->GetCount(), 2);
    // This has to be an ASSERT, because the first note is fetched below.
    ASSERT_EQ(placement.notes->GetCount(), 1);
    EXPECT_EQ(text_of(real.find(225390)), "3");
    auto* note = dynamic_cast<ug_annotation*>(placement.notes->GetItem(0));
    EXPECT_EQ(text_of(*note), "3");
    // The note is reached through the placement and is not listed among the part's annotations, so
    // the sweep over them does not see it.
    EXPECT_EQ(std::ranges::count(real.all, note), 0);
}

// A view on a sheet draws the model at another scale and place.
TEST(annotations_in_real_parts, labels_end_on_paper) {
    real_annotations real(sample("nx9.0/kassenautomat.CAD/Zeichnungen/GehaeuseHinten_dwg1.prt"));
    if (!real) GTEST_SKIP();
    std::int32_t count;
    UG_LEADER_GEOMETRY_RECORD* leader;
    // The sweep measures no distances on sheets, so this leader is held against known coordinates
    // instead.
    ASSERT_EQ(real.find(303278).GetLeaders(count, leader), VORAN_OK);
    ASSERT_EQ(count, 1);
    EXPECT_NEAR(leader->point_1[0], 400.002, 1e-3);
    EXPECT_NEAR(leader->point_1[1], 162.441, 1e-3);
    // Compared exactly: on paper the third coordinate is plainly 0, not the result of a
    // calculation that could be slightly off.
    EXPECT_EQ(leader->point_1[2], 0);
    VORAN::DeleteMemory(leader);
}

// Its symbol stands below the frame, and the leader goes straight up.
TEST(annotations_in_real_parts, datums_hang_on_a_straight_leader) {
    real_annotations real(sample("nx11.0/smstestbed/nist_mtc_crada_plate.SLDPRT.prt"));
    if (!real) GTEST_SKIP();
    const UG_LEADER_LINES* lines = real.find(43111).GetLeaderLines();
    ASSERT_TRUE(lines);
    // A segment has two ends of three numbers each, so two segments have their first coordinates
    // at 0, 3, 6 and 9. As these are all the same, the leader does not move sideways.
    for (std::int32_t i = 0; i < lines->line_record_count; i++)
        for (std::int32_t end = 0; end < 2 * lines->line_records[i].segment_count; end++)
            EXPECT_NEAR(lines->line_records[i].points[3 * end], -70.192, 1e-3);
}

TEST(annotations_in_real_parts, frames_tell_their_tolerance_and_datums) {
    real_annotations real(sample("nx8.5/smstestbed/827-9999-904.prt"));
    if (!real) GTEST_SKIP();
    ug_annotation& annotation = real.find(382123);
    EXPECT_EQ(text_of(annotation), "|⌖|⌀.005Ⓛ|A|B|C|");
    UG_ANNOTATION_FCF* fcf;
    ASSERT_EQ(annotation.GetFcf(fcf), VORAN_OK);
    EXPECT_EQ(fcf->GetCharacteristic(), 9);
    EXPECT_EQ(fcf->IsComposite(), 0);
    UG_ANNOTATION_FCF_FRAME* row;
    // Rows count from 0, and this frame has a single one, so 1 is already refused. That agrees
    // with the frame not being composite.
    EXPECT_EQ(fcf->GetFrame(1, row), VORAN_INVALID_PARAMETER);
    ASSERT_EQ(fcf->GetFrame(0, row), VORAN_OK);
    const UG_FCF_TOLERANCE_RECORD* tolerance;
    ASSERT_EQ(row->GetTolerance(tolerance), VORAN_OK);
    // The value comes without the diameter sign and the letter in a circle that surround it in the
    // readable text.
    EXPECT_STREQ(tolerance->tolerance_value, ".005");
    EXPECT_EQ(tolerance->code_1, 1);
    std::int32_t count;
    const UG_FCF_DATUM_REF_RECORD* datums;
    ASSERT_EQ(row->GetSecondaryDatumRefs(count, datums), VORAN_OK);
    ASSERT_EQ(count, 1);
    // The second of the three letters in the readable text, so the datums keep their order.
    EXPECT_STREQ(datums->label, "B");
}

TEST(annotations_in_real_parts, datums_hang_on_frames) {
    real_annotations real(sample("nx8.5/smstestbed/827-9999-904.prt"));
    if (!real) GTEST_SKIP();
    // The first pair settles the type for both: the datum is unsigned, as find takes it, and the
    // frame is signed.
    for (auto [datum, frame] : {std::pair(339967u, 339022), {527963u, 527995}}) {
        std::int32_t count;
        UG_LEADER_GEOMETRY_RECORD* leaders;
        ASSERT_EQ(real.find(datum).GetLeaders(count, leaders), VORAN_OK);
        ASSERT_EQ(count, 1);
        // Checked before the attachment is dereferenced below.
        ASSERT_EQ(leaders->attachment_count, 1u);
        // The leader is tied to another annotation, the frame, and not to geometry of the model.
        EXPECT_EQ(leaders->attachment->object_tag, frame);
        VORAN::DeleteMemory(leaders);
    }
}

}  // namespace
}  // namespace voran
