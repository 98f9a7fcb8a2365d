/*
 * Checks which layout, views, background and layers a part was last shown with. shown_part writes
 * the views, a layout, the display root and a small colour table, and the tests add to them or
 * change the version before made_part reads the writer. The answers are then asked both through
 * the layout and through the display properties, which differ when a drawing was shown. Old
 * versions and views without layers of their own test what is used in place of data that is not
 * there.
 */
#include "geometry/made_part.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// A part in the form of NX 4 that was last shown in a layout of two views, of which the first is the work view.
struct shown_part {
    explicit shown_part(int subtype = 7, bool root_tells_layout = true) {
        store_writer& model = writer.store(1);
        // The addresses are kept while more records are added, so the store must not move its
        // records.
        for (const char* name : {"TOP", "FRONT", "RIGHT"}) views.push_back(&model.add("VIEW_base").H().S(subtype).name(name));
        // The count 2 belongs to the two entries on the next line, which refer to TOP and FRONT;
        // change them together.
        record_writer& layout = model.add("LAYOUT_canned").H().S(1).name("L2").b(1).i(2);
        layout.h(0).d(0, 0, 0, 0).r(*views[0]).h(0).d(0, 0, 0, 0).r(*views[1]);
        // This cache record refers to the third view, and through it RIGHT is answered where the
        // layout itself lists TOP.
        layout.b(1).i(1).r(model.add("LAYOUT_layout_cache").r(-1).r(*views[2])).r(*views[0]).h(0).b(0);
        record_writer& root = model.add("DISPLAY_root").H().S().d(0, 0, 0, 0).c("").c("");
        // Two colours for each of two backgrounds, as fractions, then the kinds of both: 0 for the
        // first, 1 for the second.
        root.c("DISPLAY_background").d(1, 1, 1, 0, 0, 0).d(0.2, 0.4, 0.6, 0.8, 0, 1).i(0, 1);
        // Without this tail the root ends after the background, and the layout has to be found
        // without its reference.
        if (root_tells_layout) root.c("").i(0).r(layout).i(0, 0, 0).h(0, 0, 0, 0, 0, 0, 0, 0).b(0, 0, 0, 0, 0);
        record_writer colour;
        model.add("COLOR_table").H().S().area("RM_complex_record_area", colour.i(0).b(1).i(1).c("CLRDEF").d(0, 1, 0).s("").i(0));
    }
    part_writer writer{.version = 24};
    std::vector<record_writer*> views;
};

// The user put the third view in the place of the first one.
TEST(part_layout, lists_the_views_that_were_shown) {
    shown_part shown;
    made_part made(shown.writer);
    UG_LAYOUT* layout = made.answers.GetLayout();
    EXPECT_STREQ(layout->GetName(), "L2");
    EXPECT_STREQ(layout->GetWorkViewName(), "RIGHT");
    ASSERT_EQ(layout->GetViewCount(), 2u);
    EXPECT_STREQ(layout->GetViewName(0), "RIGHT");
    EXPECT_STREQ(layout->GetViewName(1), "FRONT");
    EXPECT_EQ(layout->GetViewName(2), nullptr);
    UG_ENTITY* view = nullptr;
    EXPECT_EQ(made.answers.GetDisplayProperties()->GetWorkView(&view), VORAN_OK);
    EXPECT_STREQ(view->GetName(), "RIGHT");
    // view still points to RIGHT from the call above, so this also shows that a bad index clears
    // it.
    EXPECT_EQ(layout->GetView(-1, &view), VORAN_INVALID_PARAMETER);
    EXPECT_EQ(view, nullptr);
}

// Both answers succeed here but differ: the display properties give the drawing as work view,
// while the layout has no views and gives null.
TEST(part_layout, tells_when_a_drawing_was_shown) {
    shown_part shown(10);
    record_writer& sheet = shown.writer.store(1).add("DWG").H().S().D();
    // The link ties RIGHT to the sheet, and RIGHT is then expected as the dependent view.
    link_object(*shown.views[2], 0x28010B21, sheet);
    for (const char* name : {"LEFT", "BACK"}) shown.views.push_back(&shown.writer.store(1).add("VIEW_base").H().S(7).name(name));
    // The new cache refers to BACK, the view added last, and so makes it the work view among the
    // modeling views.
    shown.writer.store(1).add("LAYOUT_layout_cache").r(-1).r(*shown.views.back());
    made_part made(shown.writer);
    UG_PART_DISPLAYPROPERTIES* display = made.answers.GetDisplayProperties();
    EXPECT_STREQ(display->GetWorkViewMode(), "View Dependent");
    EXPECT_STREQ(display->GetDependentViewName(), "RIGHT");
    EXPECT_EQ(made.answers.GetLayout()->GetViewCount(), 0u);
    UG_ENTITY* view = nullptr;
    EXPECT_EQ(display->GetWorkView(&view), VORAN_OK);
    EXPECT_EQ(view, made.first(UG_TYPE_DRAWING));
    EXPECT_EQ(made.answers.GetLayout()->GetWorkView(&view), VORAN_OK);
    EXPECT_EQ(view, nullptr);
    UG_ITERATOR* model_views = nullptr;
    made.answers.GetObjects(UG_TYPE_MODELING_VIEW, &model_views);
    // The first three views have subtype 10 here, so the list starts with LEFT and BACK. Index and
    // expected flag agree: 0 for LEFT, 1 for BACK.
    for (int i : {0, 1}) EXPECT_EQ(UG_MODELING_VIEW::cast(model_views->GetItem(i))->IsWorkView(), i);
}

TEST(part_layout, gives_the_background) {
    shown_part shown;
    made_part made(shown.writer);
    UG_DISPLAY_BACKGROUND background;
    ASSERT_EQ(made.answers.GetDisplayProperties()->GetBackground(&background), VORAN_OK);
    const auto &palette = background.backgrounds[0], &graduated = background.backgrounds[1];
    EXPECT_EQ(palette.kind, 0u);
    EXPECT_EQ(palette.color[1], 255);
    // Kind 0 has no second colour: the stored 0 is answered as -1, not as black.
    EXPECT_EQ(palette.second[0], -1);
    EXPECT_EQ(graduated.kind, 1u);
    // Fractions are scaled by 255: 0.6 gives 153, and 0.8 below gives 204.
    EXPECT_DOUBLE_EQ(graduated.color[2], 153);
    EXPECT_DOUBLE_EQ(graduated.second[0], 204);
    EXPECT_EQ(graduated.second[2], 255);
}

// Some old releases don't tell it in the display root, and those before Unigraphics V18 not even the background.
TEST(part_layout, is_found_in_old_parts) {
    for (int version : {17, 19, 22, 23}) {
        SCOPED_TRACE(version);
        shown_part shown(7, false);
        // The fixture writes the same fields for any version, so the number can still be changed
        // here, but not after made_part has read the writer.
        shown.writer.version = version;
        made_part made(shown.writer);
        EXPECT_STREQ(made.answers.GetLayout()->GetName(), "L2");
        EXPECT_STREQ(made.answers.GetLayout()->GetWorkViewName(), "RIGHT");
        UG_DISPLAY_BACKGROUND background;
        ASSERT_EQ(made.answers.GetDisplayProperties()->GetBackground(&background), VORAN_OK);
        // Version 17 ignores the background the fixture wrote and answers kind 0 with 255; the
        // others give 0.4 * 255 = 102.
        EXPECT_EQ(background.backgrounds[1].kind, version == 17 ? 0u : 1u);
        EXPECT_DOUBLE_EQ(background.backgrounds[1].color[1], version == 17 ? 255 : 0.4 * 255);
    }
}

// A view without a list of its own shows what the part shows.
TEST(part_layout, tells_which_layers_a_view_shows) {
    shown_part shown;
    store_writer& model = shown.writer.store(1);
    auto add_cache = [&]() -> record_writer& {
        record_writer& cache = model.add("LAYOUT_view_cache");
        for (int i = 0; i < 39; i++) cache.d(0);
        return cache;
    };
    // The list has two words of 32 layers. The 4 is bit 2 of the first, layer 2, and the 1 is bit
    // 0 of the second, layer 32: two layers, the first being 2.
    add_cache().b(1).i(2).i(4, 1).c("").h(0).r(*shown.views[0]).i(0, 0);
    add_cache().b(0).c("").h(0).r(*shown.views[1]).i(0, 0);
    record_writer lists;
    lists.i(0).b(1).i(51);
    // The 51 words are three lists of 17. Word 17 opens the second, the visible layers, and its 8
    // is bit 3, so FRONT falls back on layer 3 alone.
    for (int i = 0; i < 51; i++) lists.i(i == 17 ? 8 : 0);
    model.add("LAYER_parameter").H().S(22).area("RM_int_record_area", lists);
    made_part made(shown.writer);
    auto first_layers = [&](const char* view) {
        UG_VISIBLE_LAYERS_IN_VIEW* layers = made.answers.GetVisibleLayersInView(view);
        // Reads the first layer without a check, so it may be called only for a view that is found
        // and shows at least one layer.
        return std::pair(layers->GetLayerCount(), layers->GetLayers()[0]);
    };
    EXPECT_EQ(first_layers("TOP"), std::pair(2u, 2u));
    EXPECT_EQ(first_layers("FRONT"), std::pair(1u, 3u));
    // Names are compared with regard to case.
    EXPECT_EQ(made.answers.GetVisibleLayersInView("top"), nullptr);
    EXPECT_EQ(made.answers.GetVisibleLayersInView(nullptr), nullptr);
}

}  // namespace
}  // namespace voran
