/*
 * Checks views and drawings: the axes, camera, lights and section of a model view, the views and
 * stored picture of a sheet, and which objects a view shows. The helpers add_view and
 * add_model_part write one view record in two steps, so that a test can choose its camera and
 * section. Numbers in the records are picked so that each expected result can be worked out by
 * hand. Several tests end by making the document inactive, after which casts and calls must
 * refuse.
 */
#include "drawing/sheets.h"

#include "geometry/made_part.h"

#include <gtest/gtest.h>

#include <fstream>

namespace voran {
namespace {

// The largest double stands for a direction in which a section has no end.
constexpr double unlimited = std::numeric_limits<double>::max();

// A view in the form of NX 12: seen along the Y axis, with its centre at (10, 30, 20).
record_writer& add_view(part_writer& part, int kind, const char* name) {
    // The matrix holds the X axis (1, 0, 0) and the Y axis (0, 0, 1) of the view. Their cross
    // product gives Z as (0, -1, 0).
    record_writer& matrix = part.store(1).add("MATRIX").H().S().d(1, 0, 0, 0, 0, 1);
    record_writer& view = part.store(1).add("VIEW_base").H().S(kind).name(name);
    link_object(view, 0x40010061, matrix);
    // The centre is stored negated and along the axes of the view. From (-10, -20, 30) follows 10
    // along X, 20 along Y and -30 along Z, which is (10, 0, 0) + (0, 0, 20) + (0, 30, 0) = (10,
    // 30, 20) in the model.
    view.i(0).h(0, 0).d(-10, -20, 30).d(-4, 4, -3, 3).d(-50, 60, 1).b(0).h(0);
    // The 0.4 comes back as the value of the lights, and the 80 is the distance from the centre to
    // the eye.
    view.h(0).d(0, 0, 0, 0).d(0.4).d(0).c("VIEW_perspective_relative").d(80, 0, 0).b(1);
    // The record is not complete yet. A caller that needs the whole view goes on with
    // add_model_part.
    return view.x(0).c("").x(0, 0, 0, 0).h(0, 5, 0).h(1, 0, 0, 0).b(0, 0);
}
// Writes the rest of the view. Camera and section are template parameters because each is either a
// record or -1, which stands for none.
template <class Camera, class Section> void add_model_part(record_writer& view, const Camera& camera, const Section& section) {
    view.d(0, 0, 0, 0, 0, 0, 0, 0).b(0).c("").c("").c("").c("").x(0).b(0, 0).c("").r(camera).r(section);
}

// Runs a getter that fills an array and gives the numbers as a vector, which gtest can compare and
// print. The size n is given by the caller and must be as large as what the getter writes.
template <std::size_t n, class Get> std::vector<double> numbers(Get get) {
    double values[n];
    get(values);
    return {values, values + n};
}

TEST(model_views, tell_what_they_show) {
    part_writer writer;
    add_model_part(add_view(writer, 7, "Front"), -1, -1);
    made_part made(writer);
    UG_ENTITY* entity = made.first(UG_TYPE_VIEW);
    UG_MODELING_VIEW* view = UG_MODELING_VIEW::cast(entity);
    ASSERT_TRUE(view);
    // Kind 7 is a modeling view, and the same entity must not pass for a drafting view.
    EXPECT_EQ(UG_DRAFTING_VIEW::cast(entity), nullptr);
    EXPECT_EQ(entity->GetSubtype(), UG_TYPE_MODELING_VIEW);
    EXPECT_STREQ(view->GetName(), "Front");
    EXPECT_EQ(numbers<9>([&](double* to) { view->GetAxes(to); }), std::vector<double>({1, 0, 0, 0, 0, 1, 0, -1, 0}));
    // The reversed axes have X and Z negated and Y unchanged, which keeps them right-handed.
    EXPECT_EQ(numbers<9>([&](double* to) { view->GetReversedAxes(to); }), std::vector<double>({-1, 0, 0, 0, 0, 1, 0, 1, 0}));
    EXPECT_EQ(numbers<3>([&](double* to) { view->GetOrigin(to); }), std::vector<double>({10, 30, 20}));
    // The eye lies 80 along the Z axis (0, -1, 0) from the centre (10, 30, 20), so 30 becomes -50.
    EXPECT_EQ(numbers<3>([&](double* to) { view->GetEyePoint(to); }), std::vector<double>({10, -50, 20}));
    EXPECT_EQ(numbers<4>([&](double* to) { view->GetBounds(to); }), std::vector<double>({-4, 4, -3, 3}));
    std::uint32_t is_perspective = 0;
    view->GetEyeDistanceFlag(is_perspective);
    EXPECT_EQ(is_perspective, 1u);
    EXPECT_EQ(view->GetSectionPlane(), nullptr);
    EXPECT_EQ(view->GetCamera(), nullptr);
    EXPECT_EQ(view->IsWorkView(), 0);

    made.document.set_active(false);
    // In an inactive document even the cast gives null, and a view that was cast before no longer
    // gives its matrix.
    EXPECT_EQ(UG_MODELING_VIEW::cast(entity), nullptr);
    EXPECT_EQ(view->GetMatrix(), nullptr);
}

TEST(model_views, have_a_camera_and_lights) {
    part_writer writer;
    store_writer& model = writer.store(1);
    record_writer& eye = add_geometry(writer, "POINT").d(0, 0, 90).c("").h(0).b(0);
    record_writer& camera = model.add("Display::Camera").name("Camera 1");
    // The nine numbers of this option are the axes of the camera. The last of them, 1, comes back
    // as -1 in reversed_axes[8].
    camera.option("Display::Camera", "m_optTargetMatrix", "OM::OptDoubleValues",
                  record_writer().b(1).i(9).d(1, 0, 0, 0, 1, 0, 0, 0, 1));
    camera.layout("H S d'angle' d'scale' d d 2d h d b'perspective' 2d r'eye' r 4i r 2b 6b",
                  {{"angle", 45.0}, {"scale", 2.0}, {"perspective", 1}, {"eye", eye}});
    record_writer& light = model.add("LIGHT_source").H().S().name("Sun");
    // After the 0.7 and three ones come the position (0, 0, 200) and the target (1, 2, 3), which
    // the checks below pick out by one number each.
    light.area("RM_one_complex_record_area",
               record_writer().i(0).c("LIGHT").d(0.7, 1, 1, 1, 0, 0, 200, 1, 2, 3, 0, 0, 0, 0).i(1, 1, 0, 0, 0, 0));
    record_writer& view = add_view(writer, 7, "Top");
    // Here the view names the light. In old parts the link runs the other way and has another key.
    link_object(view, 0x08015F41, light);
    add_model_part(view, camera, -1);
    made_part made(writer);

    UG_MODELING_VIEW* shown = UG_MODELING_VIEW::cast(made.first(UG_TYPE_VIEW));
    const UG_CAMERA* seen_from = shown->GetCamera();
    ASSERT_TRUE(seen_from);
    EXPECT_STREQ(seen_from->name, "Camera 1");
    EXPECT_EQ(seen_from->scale, 2);
    EXPECT_EQ(seen_from->eye[2], 90);
    EXPECT_EQ(seen_from->reversed_axes[8], -1);
    // The option with the axes is used up by the camera and is not reported as a further option.
    EXPECT_EQ(seen_from->options, nullptr);
    ASSERT_TRUE(seen_from->perspective);
    EXPECT_EQ(seen_from->perspective->angle, 45);

    UG_LIGHTS lights;
    shown->GetLights(lights);
    ASSERT_EQ(lights.count, 1);
    EXPECT_EQ(lights.value, 0.4);
    EXPECT_STREQ(lights.lights->name, "Sun");
    EXPECT_EQ(lights.lights->kind, UG_LIGHT_DISTANT);
    EXPECT_EQ(lights.lights->position[2], 200);
    EXPECT_EQ(lights.lights->target[0], 1);
}

// Unigraphics V18 has no class of its own for lights, and they name their views.
TEST(model_views, have_lights_in_old_parts) {
    part_writer writer{.version = 18};
    record_writer& light = writer.store(1).add("RM_entity").H().S().name("Sun");
    light.area("RM_one_complex_record_area",
               record_writer().i(0).c("LIGHT").d(0.7, 1, 1, 1, 0, 0, 200, 1, 2, 3, 0, 0, 0, 0).i(1, 1, 0, 0, 0, 0));
    // The link goes from the light to the view, so the view has to be found from the light's side.
    // The view record ends after its name, as the test needs nothing more.
    link_object(light, 0x28015F41, writer.store(1).add("VIEW_base").H().S(7).name("Top"));
    made_part made(writer);
    UG_LIGHTS lights;
    UG_MODELING_VIEW::cast(made.first(UG_TYPE_VIEW))->GetLights(lights);
    ASSERT_EQ(lights.count, 1);
    EXPECT_STREQ(lights.lights->name, "Sun");
    EXPECT_EQ(lights.lights->position[2], 200);
}

// Both kinds of section begin with the same fields; a plane section adds one plane and a box adds
// three.
constexpr std::string_view section = "h i'colour' i x b'has colour' 26+:b 6b i", plane = " r'plane'", box = " 3r'planes' 3i";
constexpr std::string_view clip_plane =
    "d'offset' 2<Display::LocalPlane: 12d> <Display::LocalPlane: 9d'axes' 3d'origin'>'frame' 2i";

// Builds a view with a section. A test adds planes, then sections made of them, and calls
// view_with last, since that writes the view and makes the part.
struct cut_part {
    record_writer& add_plane(double offset, stored_value axes) {
        stored_value frame = stored_value::of("Display::LocalPlane", {{"axes", axes}, {"origin", {1, 2, 3}}});
        return model.add("Display::ClipPlane").layout(clip_plane, {{"offset", offset}, {"frame", frame}});
    }
    // The planes are given under both names, and the layout uses the one that it contains. One
    // method thus serves the plane and the box.
    record_writer& add_section(const char* kind, std::string_view rest, const stored_value& planes) {
        return model.add(kind).layout(std::string(section) + std::string(rest),
                                      {{"colour", 6}, {"has colour", 1}, {"plane", planes}, {"planes", planes}});
    }
    // The view leads to the dynamic section with its name, from there to the owner, and the owner
    // lists the sections. The result belongs to the part in made.
    UG_SECTION_PLANE* view_with(const stored_value& sections) {
        record_writer& owner = model.add("Display::SectionOwner").layout("r [r]'sections' i", {{"sections", sections}});
        record_writer& dynamic =
            model.add("Display::DynamicSection").layout("s'name' r'owner' 2[r] r (r 2i)", {{"name", "Cut"}, {"owner", owner}});
        add_model_part(add_view(writer, 7, "Top"), -1, dynamic);
        made.emplace(writer);
        return UG_MODELING_VIEW::cast(made->first(UG_TYPE_VIEW))->GetSectionPlane();
    }
    // Has to stay ahead of model, which is initialized from it; members are initialized in the
    // order of their declaration.
    part_writer writer;
    store_writer& model = writer.store(1);
    std::optional<made_part> made;
};

TEST(sections_of_views, may_be_a_plane) {
    cut_part part;
    record_writer& cut = part.add_plane(5, {1, 0, 0, 0, 1, 0, 0, 0, 1});
    UG_SECTION_PLANE* found = part.view_with(part.add_section("Display::PlaneSection", plane, cut));
    ASSERT_TRUE(found);
    EXPECT_STREQ(found->GetName(), "Cut");
    EXPECT_EQ(found->GetKind(), UG_SECTION_ONE_PLANE);
    EXPECT_EQ(found->HasColor(), 1);
    EXPECT_EQ(found->HasSkeletonGrid(), 0);
    // The axes are those of the model, so the 2 at place 7 can only be the Y of the origin (1, 2,
    // 3).
    EXPECT_EQ(found->GetMatrix()->GetMatrix()[7], 2);
    EXPECT_EQ(found->GetExtentX(), unlimited);
    // A single plane has no depth, and its offset of 5 does not count as one.
    EXPECT_EQ(found->GetExtentZ(), 0);
}

// The sides are told from each other by their normals, the last three numbers of their frames.
TEST(sections_of_views, may_be_a_box) {
    cut_part part;
    // The normals are (0, 0, 1) for cut, (1, 0, 0) for side and (0, -1, 0) for top. Their offsets
    // 5, 7 and 8 therefore become the extents along Z, X and Y; the sign of a normal does not
    // matter.
    record_writer& cut = part.add_plane(5, {1, 0, 0, 0, 1, 0, 0, 0, 1});
    record_writer& side = part.add_plane(7, {0, 1, 0, 0, 0, 1, 1, 0, 0});
    record_writer& top = part.add_plane(8, {0, 0, 1, 1, 0, 0, 0, -1, 0});
    record_writer& first = part.add_section("Display::PlaneSection", plane, cut);
    // The planes are given out of order, and a plane section stands before the box, yet the answer
    // is the box.
    UG_SECTION_PLANE* found = part.view_with({first, part.add_section("Display::BoxSection", box, {top, side, cut})});
    ASSERT_TRUE(found);
    EXPECT_EQ(found->GetKind(), UG_SECTION_BOX);
    EXPECT_EQ(found->GetExtentX(), 7);
    EXPECT_EQ(found->GetExtentY(), 8);
    EXPECT_EQ(found->GetExtentZ(), 5);
}

// Views before NX 5 hold their section themselves. The first of its values counts the planes, the third says whether they have a colour.
TEST(sections_of_views, may_be_part_of_an_old_view) {
    // The last two cases have the same version and values and differ in the release that saved the
    // part: NX 2 gives two planes where NX 3 gives a box. Without values there is one plane and no
    // colour.
    const struct {
        int version;
        const char* release;
        std::vector<double> values;
        UG_SECTION_KIND kind;
        vec3 extents;  // along X, Y and Z
        int has_colour;
    } cases[] = {
        {24, "NX 4.0.4.2", {6, 0, 1}, UG_SECTION_BOX, {2, 4, 6}, 1},
        {24, "NX 4.0.4.2", {2, 0, 0}, UG_SECTION_TWO_PLANES, {unlimited, unlimited, 6}, 0},
        {24, "NX 4.0.4.2", {}, UG_SECTION_ONE_PLANE, {unlimited, unlimited, 0}, 0},
        {20, "Unigraphics NX 2.0.3.1", {6, 0, 1}, UG_SECTION_TWO_PLANES, {unlimited, unlimited, 6}, 1},
        {20, "NX 3.0.0.9", {6, 0, 1}, UG_SECTION_BOX, {2, 4, 6}, 1},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        part_writer writer{.version = c.version, .saves = {{1000000000, c.release, "anna"}}};
        made_part made(writer);
        // The extents are differences of the stored limits: 3 - 1 = 2 along X, 6 - 2 = 4 along Y
        // and 5 - (-1) = 6 along Z. Which of them are used depends on the kind.
        stored_section stored{{1, 2, 3}, {1, 3, 2, 6}, {-1, 5}, {1, 0, 0, 0, 1, 0, 0, 0, 1}, c.values, 7};
        // The section is made straight from the stored values; the part tells it the version and
        // release.
        ug_section_plane section(made.part, stored);
        EXPECT_EQ(section.GetKind(), c.kind);
        EXPECT_EQ(vec3({section.GetExtentX(), section.GetExtentY(), section.GetExtentZ()}), c.extents);
        EXPECT_EQ(section.HasColor(), c.has_colour);
    }
}

TEST(view_sets, have_a_view_that_shares_its_orientation) {
    part_writer writer;
    record_writer& matrix = writer.store(1).add("MATRIX").H().S().d(1, 0, 0, 0, 1, 0);
    std::vector<record_writer*> views;
    for (int i = 0; i < 3; i++) views.push_back(&writer.store(1).add("VIEW_base").H().S(7));
    for (int i : {0, 1}) link_object(*views[static_cast<std::size_t>(i)], 0x40010061, matrix);
    // Four references to three views: the second is named twice and must be listed once.
    writer.store(1).add("VIEW_set").H().S().b(1).i(4).r(*views[0], *views[1], *views[2], *views[1]);
    made_part made(writer);
    UG_VIEW_SET* set = UG_VIEW_SET::cast(made.first(UG_TYPE_VIEW_SET));
    ASSERT_TRUE(set);
    ASSERT_EQ(set->GetViews()->GetCount(), 3);
    // The first two views share a matrix and the third has none. The second is the one expected.
    EXPECT_EQ(set->GetModelingView(), UG_MODELING_VIEW::cast(set->GetViews()->GetItem(1)));
}

// --- drawings

std::vector<std::byte> bytes_of(std::string_view text) {
    // The bytes are copied, so the text need not outlive the call.
    auto bytes = std::as_bytes(std::span(text));
    return {bytes.begin(), bytes.end()};
}

// Writes a sheet with two views of kinds 2 and 4. The version is a parameter because the form of
// the record depends on it.
struct drawn_part {
    explicit drawn_part(int version) : writer{.version = version} {
        record_writer& sheet = writer.store(1).add("DWG").H().S().D().name("Sheet 1");
        record_writer content;
        content.i(0).b(1).i(2);
        // Each block names a view that is added on the spot, so the views follow the sheet in the
        // store and keep the order in which the sheet lists them. Both have the same name and can
        // be told apart only as objects.
        for (int kind : {2, 4}) content.c("DRAWNG").d(0, 0).r(writer.store(1).add("VIEW_base").H().S(kind).name("FRONT@1"));
        sheet.area("RM_complex_record_area", content).since(28).r(-1, -1).since(29).s("").since(29).r(-1).since(30).r(-1);
        sheet.since(34).r(-1);
    }
    part_writer writer;
};

TEST(drawings, list_their_views) {
    drawn_part drawn(32);
    made_part made(drawn.writer);
    UG_DRAWING* sheet = UG_DRAWING::cast(made.first(UG_TYPE_DRAWING));
    ASSERT_TRUE(sheet);
    EXPECT_STREQ(sheet->GetName(), "Sheet 1");
    ASSERT_EQ(sheet->GetViewCount(), 2);
    UG_ITERATOR* views = nullptr;
    made.answers.GetObjects(UG_TYPE_DRAFTING_VIEW, &views);
    ASSERT_EQ(views->GetCount(), 2);
    // The sheet must give the same objects as the part, in the same order, and not copies of them.
    for (int i = 0; i < 2; i++) EXPECT_EQ(sheet->GetView(i), UG_DRAFTING_VIEW::cast(views->GetItem(i)));
    EXPECT_EQ(sheet->GetView(-1), nullptr);
    EXPECT_EQ(sheet->GetView(2), nullptr);
    EXPECT_EQ(sheet->GetView(0)->GetPart(), &made.answers);
    EXPECT_EQ(sheet->GetView(0)->GetComponent(), nullptr);
}

TEST(drawings, give_their_stored_picture) {
    // The process number in the name keeps test runs at the same time from writing to the same
    // file.
    std::filesystem::path file = std::filesystem::temp_directory_path() / ("voran_picture_" + std::to_string(getpid()) + ".jpg");
    for (int version : {32, 34}) {
        SCOPED_TRACE(version);
        drawn_part drawn(version);
        // The picture is found by the name of the sheet, which is part of the stream's name. The
        // bytes need not be a real JPEG, as they are only handed on.
        drawn.writer.streams["images/drawings/Sheet 1/preview"] = bytes_of("JPEG");
        made_part made(drawn.writer);
        UG_DRAWING* sheet = UG_DRAWING::cast(made.first(UG_TYPE_DRAWING));
        std::uint32_t size = 0;
        std::uint8_t* buffer = nullptr;
        ASSERT_EQ(sheet->GetPreviewBuffer(size, buffer), VORAN_OK);
        EXPECT_EQ(std::string(buffer, buffer + size), "JPEG");
        VORAN::DeleteMemory(buffer);
        EXPECT_EQ(sheet->WritePreviewFile(file.wstring().c_str()), VORAN_OK);
        EXPECT_EQ(std::filesystem::file_size(file), 4u);
        EXPECT_EQ(sheet->WritePreviewFile(L"/no/such/folder/sheet.jpg"), VORAN_INVALID_OUTPUT_PATH);
    }
    drawn_part plain(34);
    made_part made(plain.writer);
    UG_DRAWING* sheet = UG_DRAWING::cast(made.first(UG_TYPE_DRAWING));
    // The file written in the loop has to go first, or the check that nothing was written would
    // find it.
    std::filesystem::remove(file);
    EXPECT_EQ(sheet->WritePreviewFile(file.wstring().c_str()), VORAN_NO_PREVIEW);
    EXPECT_FALSE(std::filesystem::exists(file));
    made.document.set_active(false);
    // This part has no picture either, so the answer shows that the state of the document is
    // checked before the picture is looked for.
    EXPECT_EQ(sheet->WritePreviewFile(L"sheet.jpg"), VORAN_DOCUMENT_NOT_ACTIVE);
}

TEST(drawings, let_objects_know_their_views) {
    part_writer writer;
    record_writer& dimension = add_geometry(writer, "Annot::VerticalDimension");
    // Three views name the dimension, but only two are given. The first is the modeling view of
    // kind 7, and it counts the dimension as its only object.
    for (int kind : {7, 2, 10}) link_object(writer.store(1).add("VIEW_base").H().S(kind), 0x08010181, dimension);
    made_part made(writer);
    UG_ITERATOR *dimensions = nullptr, *views = nullptr;
    made.answers.GetObjects(UG_TYPE_DIMENSION, &dimensions);
    ASSERT_EQ(dimensions->GetCount(), 1);
    EXPECT_EQ(dimensions->GetItem(0)->GetViews(views), VORAN_OK);
    ASSERT_EQ(views->GetCount(), 2);
    std::uint32_t count = 0;
    EXPECT_EQ(UG_MODELING_VIEW::cast(views->GetItem(0))->GetObjectCount(count), VORAN_OK);
    EXPECT_EQ(count, 1u);
}

// Of two views, one names a symbol, which stands for a datum. A dimension that no view names stands in both.
TEST(views, show_what_is_meant) {
    part_writer writer{.version = 24};
    store_writer& model = writer.store(1);
    record_writer& dimension = add_geometry(writer, "DIM_VERT");
    record_writer& datum = model.add("TOL_FEAT_datum").H().S();
    record_writer& symbol = model.add("TOL_FEAT_point_instance").layout("H S D h b r", {}).c("TOL_FEAT_datum");
    // The symbol only refers to the datum, so the view that names the symbol must list the datum's
    // tag and not the symbol's.
    symbol.layout("4t r'meant' 3r 2f i 2r b 2h r 2d 2r 2h", {{"meant", datum}});
    link_object(model.add("VIEW_base").H().S(7), 0x08010181, symbol);
    model.add("VIEW_base").H().S(7);
    made_part made(writer);
    std::vector<std::vector<std::int32_t>> tags;
    for (UG_ENTITY* view : made.part.objects_of_type(UG_TYPE_VIEW)) {
        std::uint32_t count = 0;
        EXPECT_EQ(UG_MODELING_VIEW::cast(view)->GetObjectCount(count), VORAN_OK);
        std::vector<std::int32_t>& shown = tags.emplace_back();
        for (std::uint32_t i = 0; i < count; i++)
            shown.push_back(
                static_cast<std::int32_t>(UG_MODELING_VIEW::cast(view)->GetObject(static_cast<std::int32_t>(i))->GetTag()));
    }
    // What a view names comes first, and the dimension that no view names is added to both.
    EXPECT_EQ(tags, (std::vector<std::vector<std::int32_t>>{{datum.tag, dimension.tag}, {dimension.tag}}));
}

// Lines of a drawing's frame would else pass for geometry of the model.
TEST(drawings, keep_their_curves_out_of_the_model) {
    part_writer writer;
    // Four views of different kinds get one line each. Two of the lines count as geometry of the
    // model, and three of the four views are shown.
    for (int kind : {7, 10, 2, 17}) {
        record_writer& line = add_curve(writer, "WireFrame::Line").d(1, 2, 3, 4, 5, 6).c("");
        link_object(line, 0x28010181, writer.store(1).add("VIEW_base").H().S(kind));
    }
    made_part made(writer);
    EXPECT_EQ(made.shown(UG_TYPE_LINE), 2);
    EXPECT_EQ(made.shown(UG_TYPE_VIEW), 3);
}

}  // namespace
}  // namespace voran
