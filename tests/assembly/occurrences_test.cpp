/*
 * Checks the objects that a component shows of its part, and how the assembly changes their
 * colour, layer, translucency, font, name and attributes. The fixture writes bolt.prt and keeps
 * the tags of its objects. A test then writes an assembly around it, adds changes that name an
 * object by file and tag, opens the result and reads the objects through the component or through
 * the lists of the root part. The last tests deal with bodies of the assembly itself that stand in
 * for the bolt's, by promotion or in a view.
 */
#include "feature/made_feature.h"
#include "geometry/body_writer.h"
#include "made_assembly.h"
#include "support/samples.h"
#include "voran/voran.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// Both the bit in a stored display word and the value that GetFont gives for a hidden object.
constexpr int hidden = 4;
constexpr std::uint32_t translucency = 0x00011EE0;

record_writer& add_translucency(record_writer& object, int percent) {
    return object.area("RM_one_int_record_area", record_writer().i(translucency).i(percent));
}

std::string tags_of(UG_COMPONENT* component, std::uint32_t type) {
    std::string tags;
    UG_ITERATOR* list;
    EXPECT_EQ(component->GetEntities(type, &list), VORAN_OK);
    for (std::int32_t i = 0; i < list->GetCount(); i++) tags += std::to_string(list->GetItem(i)->GetTag()) + " ";
    return tags;
}

// "8 on 9, 20%": colour, layer and translucency; a colour that differs in the assembly has an asterisk.
std::string look_of(UG_ENTITY* object) {
    return std::to_string(object->GetColor()) + (object->IsColorOverridden() ? "* on " : " on ") +
           std::to_string(object->GetLayer()) + ", " + std::to_string(object->GetBodyDisplayValue()) + "%";
}

// Gives each test a fresh bolt.prt in a folder of its own. The body shows as colour 7 on layer 2
// with 20 % translucency, the painted face has colour 11, and the line colour 1 on layer 1; the
// expectations below build on these.
struct occurrences : testing::Test {
    // A body with a plain and a painted face and an edge, and a hidden line.
    occurrences() {
        part_writer part;
        add_section(part, {.id = 1001, .data = "solid"});
        record_writer &plain = add_face(part, 7), &painted = add_face(part, 8, 11), &edge = add_edge(part, 9);
        record_writer& body = add_translucency(add_body(part, 1001, 1, plain, painted, edge), 20);
        // The line is stored as hidden and with the width 5, yet a component without changes shows
        // it.
        record_writer& line = add_curve(part, "WireFrame::Line", 3, 1, hidden | 5 << 8).d(1, 2, 3, 4, 5, 6).c("").i(0);
        folder.write("bolt.prt", part);
        tags = {body.tag, plain.tag, painted.tag, edge.tag, line.tag};
    }

    struct {
        int body, plain_face, painted_face, edge, line;
    } tags;
    part_folder folder;
};

TEST_F(occurrences, of_real_files_look_as_in_the_files) {
    const struct {
        std::string file;
        int component;
        std::uint32_t type;
        int count;
        std::uint32_t tag;
        std::string look;
        int font;
    } cases[] = {
        {"nx7.5/Adapt-To-Write/assembly2.prt", 3, UG_TYPE_BODY, 2, 12754, "129 on 1, 60%", 0},
        {"nx8.5/HexCycler/motor_assembly.prt", 1, UG_TYPE_BODY, 4, 26271, "129 on 271, 0%", 0},
        {"nx12.0/ErgonomicVerticalKeyboard/ASM_Key.prt", 5, UG_TYPE_LINE, 20, 58337, "134* on 1, 0%", 0},
        {"nx12.0/ErgonomicVerticalKeyboard/ASM_Key.prt", 3, UG_TYPE_BODY, 3, 235, "129 on 1, 0%", hidden},
        {"nx12.0/ErgonomicVerticalKeyboard/ASM_Key.prt", 3, UG_TYPE_LINE, 11, 76980, "134 on 1, 0%", 0},
        {"nx12.0/ErgonomicVerticalKeyboard/ASM_Key.prt", 6, UG_TYPE_LINE, 5, 9681, "134 on 1, 0%", 0},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.file);
        const std::string file = sample(c.file);
        if (file.empty()) continue;
        VORAN::OpenFile(wide(file).c_str(), VORAN_LOAD_COMPONENT_PARTS, nullptr, nullptr);
        UG_ITERATOR* list;
        ASSERT_EQ(child(VORAN::GetRootComponent(0), c.component)->GetEntities(c.type, &list), VORAN_OK);
        EXPECT_EQ(list->GetCount(), c.count);
        // Without this a list that lacks the tag would pass with nothing compared.
        bool is_there = false;
        for (std::int32_t i = 0; i < list->GetCount(); i++) {
            UG_ENTITY* object = list->GetItem(i);
            if (object->GetTag() != c.tag) continue;
            is_there = true;
            EXPECT_EQ(look_of(object), c.look);
            EXPECT_EQ(object->GetFont(), c.font);
        }
        EXPECT_TRUE(is_there);
    }
}

TEST_F(occurrences, look_as_the_assembly_wants) {
    // The object changes apply to the body and the line. In the third case the plain face follows
    // its body to 8, the painted one keeps 11 and the edge 7, while the layer 9 reaches them all.
    // In the fourth the component's colour 50 goes to the painted face and the edge, which the
    // change of the body does not colour. The colours 230 and -8 and the layers 257 and -9 are not
    // taken, and the values of the part stay.
    const struct {
        object_change object;
        int overrides;
        std::string body, plain, painted, edge, line;
    } cases[] = {
        {{}, 0, "7 on 2, 20%", "7 on 2, 20%", "11 on 2, 20%", "7 on 2, 0%", "1 on 1, 0%"},
        {{}, 15 | 256, "50 on 60, 70%", "50 on 60, 70%", "50 on 60, 70%", "50* on 60, 0%", "50* on 60, 0%"},
        {{.colour = 8, .layer = 9}, 0, "8* on 9, 20%", "8 on 9, 20%", "11 on 9, 20%", "7 on 9, 0%", "8* on 9, 0%"},
        {{.colour = 8, .layer = 9}, 3, "8* on 9, 20%", "8 on 9, 20%", "50 on 9, 20%", "50* on 9, 0%", "8* on 9, 0%"},
        {{.colour = 230, .layer = 257}, 0, "7 on 2, 20%", "7 on 2, 20%", "11 on 2, 20%", "7 on 2, 0%", "1 on 1, 0%"},
        {{.colour = -8, .layer = -9}, 0, "7 on 2, 20%", "7 on 2, 20%", "11 on 2, 20%", "7 on 2, 0%", "1 on 1, 0%"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        part_writer part{.file_name = "top.prt"};
        // Colour 50, layer 60 and the 70 % below are stored in every case, but count only where
        // overrides has their bit: 1, 2 or 256.
        assembly_writer assembly(part, {{.file = "bolt.prt", .overrides = c.overrides, .colour = 50, .layer = 60}});
        add_translucency(assembly.component(0), 16384 | 70);  // the low byte counts
        for (int tag : {tags.body, tags.line}) add_change(part, assembly.component(0), "bolt.prt", tag, c.object);
        folder.write("top.prt", part);
        UG_COMPONENT* bolt = child(folder.open("top.prt"), 0);
        UG_ENTITY* body = first(bolt, UG_TYPE_BODY);
        ASSERT_TRUE(body);
        // Item 0 is the plain face and item 1 the painted one, in the order in which the fixture
        // gave them to the body.
        UG_ITERATOR* faces = UG_BODY::cast(body)->GetFaces();
        EXPECT_EQ(look_of(body), c.body);
        EXPECT_EQ(look_of(faces->GetItem(0)), c.plain);
        EXPECT_EQ(look_of(faces->GetItem(1)), c.painted);
        EXPECT_EQ(look_of(UG_BODY::cast(body)->GetEdges()->GetItem(0)), c.edge);
        EXPECT_EQ(look_of(first(bolt, UG_TYPE_LINE)), c.line);
    }
}

TEST_F(occurrences, are_hidden_and_drawn_as_the_assembly_wants) {
    // The bit 4 hides, and the second byte is the width, where 0, 3 and 128 leave the 5 of the
    // part. The change of an object decides over the component: 128 | 7 << 8 lacks the 4, so the
    // line is shown in a hidden component, with the width 7. 132 is 128 + 4 and hides the line in
    // a component that is shown.
    const struct {
        int component, object;  // display words; no change of the object for 0
        int font, width;
    } cases[] = {
        {0, 0, 0, 5},        {hidden, 0, hidden, 5},         {hidden, 128 | 7 << 8, 0, 7}, {0, 132 | 3 << 8, hidden, 5},
        {0, 134, hidden, 5}, {0, 142 | 128 << 8, hidden, 5}, {hidden, 144, 0, 5},          {hidden, 140, hidden, 5},
    };
    for (const auto& c : cases) {
        part_writer part{.file_name = "top.prt"};
        assembly_writer assembly(part, {{.file = "bolt.prt", .display_word = c.component}});
        if (c.object) add_change(part, assembly.component(0), "bolt.prt", tags.line, {.display_word = c.object});
        folder.write("top.prt", part);
        UG_ENTITY* line = first(child(folder.open("top.prt"), 0), UG_TYPE_LINE);
        ASSERT_TRUE(line);
        EXPECT_EQ(line->GetFont(), c.font) << &c - cases;
        EXPECT_EQ(line->GetWidth(), c.width) << &c - cases;
    }
}

TEST_F(occurrences, stand_for_the_objects_of_their_part) {
    folder.write("top.prt", {{"bolt.prt", 10}, {"bolt.prt", 20}});
    UG_COMPONENT *top = folder.open("top.prt"), *one = child(top, 0), *two = child(top, 1);
    UG_ENTITY *body = first(one, UG_TYPE_BODY), *line = first(one, UG_TYPE_LINE);
    ASSERT_TRUE(body && line);
    EXPECT_EQ(first(one, UG_TYPE_SOLID_BODY), body);
    EXPECT_FALSE(first(one, UG_TYPE_SHEET_BODY));
    // The same tag but another object: each component has objects of its own, so one part can look
    // different in two places.
    EXPECT_NE(first(two, UG_TYPE_BODY), body);
    EXPECT_EQ(first(two, UG_TYPE_BODY)->GetTag(), static_cast<std::uint32_t>(tags.body));

    double start[3];
    UG_LINE::cast(line)->GetStartPoint(start);
    // The coordinates stay those of the part: 1, not 11, though the component sits at 10.
    EXPECT_EQ(start[0], 1);
    EXPECT_EQ(body->GetSubtype(), UG_TYPE_SOLID_BODY);
    EXPECT_EQ(line->GetSubtype(), -1);
    EXPECT_FALSE(UG_ARC::cast(line));

    UG_ENTITY* face = UG_BODY::cast(body)->GetFaces()->GetItem(1);
    EXPECT_EQ(UG_FACE::cast(face)->GetFaceNumber(0), 8u);
    // A face of a component gives neither its body nor a feature, while its number 8 still comes
    // from the part.
    EXPECT_EQ(UG_FACE::cast(face)->GetBody(), nullptr);
    EXPECT_EQ(UG_FACE::cast(face)->GetFeatureId(), UINT32_MAX);
    EXPECT_EQ(UG_BODY::cast(body)->GetFaces()->GetItem(1), face);

    // After this the objects count as those of a document that is not active: the call is refused
    // but still gives a list, an empty one, and the look falls back to zeros.
    VORAN::SetActiveDocument(0);
    UG_ITERATOR* list;
    EXPECT_EQ(one->GetEntities(UG_TYPE_BODY, &list), VORAN_DOCUMENT_NOT_ACTIVE);
    EXPECT_EQ(list->GetCount(), 0);
    EXPECT_EQ(look_of(face), "0 on 0, 0%");
}

TEST_F(occurrences, are_those_that_the_component_shows) {
    folder.write("box.prt", {{"bolt.prt"}});
    // The box is written without what is below it, so its bolt comes from reading box.prt. The box
    // has no body itself; the body belongs to the bolt one level down.
    folder.write("top.prt", {{"bolt.prt"}, {.file = "bolt.prt", .reference_set = "Empty"}, {"missing.prt"}, {"box.prt"}});
    UG_COMPONENT* top = folder.open("top.prt");
    EXPECT_EQ(tags_of(child(top, 0), UG_TYPE_BODY), std::to_string(tags.body) + " ");
    EXPECT_EQ(tags_of(child(top, 1), UG_TYPE_BODY), "");
    EXPECT_EQ(tags_of(child(top, 3), UG_TYPE_BODY), "");
    EXPECT_EQ(tags_of(child(child(top, 3), 0), UG_TYPE_BODY), std::to_string(tags.body) + " ");
    EXPECT_EQ(tags_of(child(top, 0), UG_TYPE_PRODUCT_DEFINITION), "");

    // A missing part is an error, while a part without such objects gives VORAN_OK and an empty
    // list. The refused calls give an empty list too, not null.
    const struct {
        UG_COMPONENT* component;
        std::uint32_t type;
        VORAN_ERROR error;
    } refused[] = {
        {child(top, 2), UG_TYPE_BODY, VORAN_PART_NOT_FOUND},
        {top, UG_TYPE_COMPONENT, VORAN_INVALID_PARAMETER},
        {top, UG_TYPE_FACE, VORAN_INVALID_PARAMETER},
    };
    for (const auto& r : refused) {
        UG_ITERATOR* list;
        EXPECT_EQ(r.component->GetEntities(r.type, &list), r.error);
        EXPECT_EQ(list->GetCount(), 0);
    }
}

// "A b": what an object has under these titles
std::string attributes_of(UG_ENTITY* object, int source) {
    std::int32_t count;
    UG_OBJECT_ATTRIBUTE* attributes;
    EXPECT_EQ(object->GetAttributes(source, count, attributes), VORAN_OK);
    std::string text;
    for (std::int32_t i = 0; i < count; i++) {
        text += std::string(attributes[i].title) + "=" + attributes[i].value.text + " ";
        for (char* owned : {attributes[i].title, attributes[i].category, attributes[i].value.text}) VORAN::DeleteMemory(owned);
    }
    VORAN::DeleteMemory(attributes);
    return text;
}

TEST_F(occurrences, have_attributes_of_the_assembly_and_of_their_part) {
    part_writer part;
    // B is stored before A, while the expected texts have A first: the attributes come sorted by
    // title.
    int tag = add_curve(part, "WireFrame::Line")
                  .attribute("B", "part")
                  .attribute("A", "part")
                  .name("line")
                  .d(1, 2, 3, 4, 5, 6)
                  .c("")
                  .i(0)
                  .tag;
    folder.write("nut.prt", part);
    part_writer top{.file_name = "top.prt"};
    assembly_writer assembly(top, {{"nut.prt"}, {"nut.prt"}});
    add_change(top, assembly.component(0), "nut.prt", tag).attribute("A", "assembly").name("changed");
    folder.write("top.prt", top);

    UG_COMPONENT* root = folder.open("top.prt");
    UG_ENTITY *changed = first(child(root, 0), UG_TYPE_LINE), *other = first(child(root, 1), UG_TYPE_LINE);
    EXPECT_STREQ(changed->GetName(), "changed");
    EXPECT_STREQ(other->GetName(), "line");
    // The attributes are merged by title and the assembly wins: A comes from it, B from the part.
    // The second component has no change and shows both as the part has them.
    EXPECT_EQ(attributes_of(changed, UG_ATTRIBUTES_ALL), "A=assembly B=part ");
    EXPECT_EQ(attributes_of(changed, UG_ATTRIBUTES_OWN), "A=assembly ");
    EXPECT_EQ(attributes_of(changed, UG_ATTRIBUTES_OF_PART), "A=part B=part ");
    EXPECT_EQ(attributes_of(other, UG_ATTRIBUTES_ALL), "A=part B=part ");
}

TEST_F(occurrences, are_listed_where_the_assembly_changes_them) {
    part_writer part{.file_name = "top.prt"};
    // The first bolt overrides nothing itself, so it is not among the listed components, though
    // its objects are.
    assembly_writer assembly(
        part,
        {{"bolt.prt"}, {.file = "bolt.prt", .overrides = 1, .colour = 5}, {.file = "missing.prt", .overrides = 1, .colour = 6}});
    record_writer& bolt = assembly.component(0);
    // Of these three only the plain face gets listed: the edge is left out, and 12345 is no object
    // of the bolt.
    for (int tag : {tags.edge, tags.plain_face, 12345}) add_change(part, bolt, "bolt.prt", tag, {.colour = 8});
    // Another layer and the hidden state do not put this face on the list.
    add_change(part, bolt, "bolt.prt", tags.painted_face, {.layer = 7, .display_word = 134});
    // The line has two changes and is listed once, with what the second one says: hidden, named
    // new, with one attribute. The width 5 is what it has in the bolt already, so the width is
    // given as unchanged.
    add_change(part, bolt, "bolt.prt", tags.line);
    add_change(part, bolt, "bolt.prt", tags.line, {.display_word = 132 | 5 << 8}).attribute("A", "1").name("new");
    // The 30 % show up twice in the list, for the body and for its plain face.
    add_translucency(add_change(part, bolt, "bolt.prt", tags.body), 30);
    add_change(part, assembly.component(2), "missing.prt", tags.line, {.colour = 8});
    folder.write("top.prt", part);
    UG_COMPONENT* top = folder.open("top.prt");
    UG_PART& assembled = *VORAN::GetRootPart(0);

    // 65535 says that the assembly leaves the value as it is. The components come first, then the
    // objects in the order of their changes.
    const struct {
        std::int32_t type;
        std::uint16_t colour, translucency;
        std::uint8_t font;
        const char* name;
        std::uint32_t attributes;
    } expected[] = {
        {UG_TYPE_COMPONENT, 5, 65535, 0, nullptr, 0}, {UG_TYPE_COMPONENT, 6, 65535, 0, nullptr, 0},  // also without its part
        {UG_TYPE_FACE, 8, 30, 0, nullptr, 0},         {UG_TYPE_LINE, 65535, 65535, hidden, "new", 1},
        {UG_TYPE_BODY, 65535, 30, 0, nullptr, 0},
    };
    ASSERT_EQ(assembled.GetNumOccurrences(), std::size(expected));
    for (std::size_t i = 0; i < std::size(expected); i++) {
        SCOPED_TRACE(i);
        UG_OCCURRENCE o{};
        assembled.GetOccurrence(static_cast<std::int32_t>(i), o);
        ASSERT_TRUE(o.object);
        EXPECT_EQ(o.object->GetType(), expected[i].type);
        EXPECT_EQ(o.component, o.object->GetType() == UG_TYPE_COMPONENT ? nullptr : child(top, 0)->GetEntity());
        EXPECT_EQ(o.body != nullptr, o.object->GetType() == UG_TYPE_FACE);
        EXPECT_EQ(o.color, expected[i].colour);
        EXPECT_EQ(o.layer, 65535);
        EXPECT_EQ(o.width, 65535);
        EXPECT_EQ(o.translucency, expected[i].translucency);
        EXPECT_EQ(o.font, expected[i].font);
        EXPECT_STREQ(o.name, expected[i].name);
        ASSERT_EQ(o.attribute_count, expected[i].attributes);
        for (std::uint32_t a = 0; a < o.attribute_count; a++)
            for (char* text : {o.attributes[a].title, o.attributes[a].value.text}) VORAN::DeleteMemory(text);
        VORAN::DeleteMemory(o.attributes);
    }
    // 5 is one behind the last of the five. Both calls have to leave the zeroed structure as it
    // is.
    UG_OCCURRENCE untouched{};
    for (int index : {-1, 5}) assembled.GetOccurrence(index, untouched);
    EXPECT_FALSE(untouched.object);
}

// A painted face stores 0.
TEST_F(occurrences, have_faces_as_translucent_as_the_body) {
    part_writer part;
    add_section(part, {.id = 1001, .data = "solid"});
    // The last 0 is stored for the face, yet it is expected to show the 60 % of its body.
    record_writer& painted = add_face(part, 8, 11, 0);
    record_writer& body = add_body(part, 1001, 1, painted);
    folder.write("nut.prt", part);
    part_writer top{.file_name = "top.prt"};
    assembly_writer assembly(top, {{"nut.prt"}});
    add_translucency(add_change(top, assembly.component(0), "nut.prt", body.tag), 60);
    folder.write("top.prt", top);
    UG_ENTITY* shown = first(child(folder.open("top.prt"), 0), UG_TYPE_BODY);
    EXPECT_EQ(look_of(UG_BODY::cast(shown)->GetFaces()->GetItem(0)), "11 on 2, 60%");
}

// What a sub-assembly changes counts until the assembly above it changes the same.
TEST_F(occurrences, tell_what_sub_assemblies_change) {
    part_writer box{.file_name = "box.prt"};
    assembly_writer inner(box, {{"bolt.prt"}, {.file = "bolt.prt", .overrides = 2, .layer = 7}});
    add_translucency(add_change(box, inner.component(0), "bolt.prt", tags.plain_face), 30);
    add_translucency(add_change(box, inner.component(0), "bolt.prt", tags.painted_face), 40);
    add_change(box, inner.component(0), "bolt.prt", tags.line, {.colour = 8, .display_word = 132})
        .attribute("A", "1")
        .attribute("B", "1");
    add_change(box, inner.component(0), "bolt.prt", tags.body, {.colour = 8});
    folder.write("box.prt", box);

    part_writer top{.file_name = "top.prt"};
    assembly_writer(top, {{.file = "box.prt", .below = {{"bolt.prt"}, {"bolt.prt"}}}});
    // Counted from 0: the instance is 0, the root 1 and the box 2.
    constexpr int first_bolt = 3;  // behind an instance, the root and the box
    add_change(top, first_bolt, "bolt.prt", tags.line, {.colour = 9}).attribute("A", "2");
    add_translucency(add_change(top, first_bolt, "bolt.prt", tags.body, {.colour = 9}), 30);
    folder.write("top.prt", top);
    UG_COMPONENT* root = folder.open("top.prt");
    UG_PART& assembled = *VORAN::GetRootPart(0);

    EXPECT_EQ(assembled.GetComponentOccurrences()->GetCount(), 1);  // only the box is one of its own

    UG_ITERATOR* faces = UG_BODY::cast(first(child(child(root, 0), 0), UG_TYPE_BODY))->GetFaces();
    // What is left of the box's changes: the layer of its second bolt, the 40 % of the painted
    // face and the attribute B of the line. The colour 8 of body and line gives way to 9, the
    // hidden line to a shown one and the attribute A to that of top.prt. The 30 % of the plain
    // face equal what top.prt gives the body, so they are not listed.
    const struct {
        UG_ENTITY* object;
        // A path runs from the inside out: {3, 2} is the second instance in box.prt, then that of
        // the box in top.prt.
        std::vector<std::uint32_t> path;
        std::vector<UG_OVERRIDE_KIND> kinds;
    } expected[] = {
        {child(child(root, 0), 1)->GetEntity(), {first_tag + 1, first_tag}, {UG_OVERRIDE_LAYER}},
        {faces->GetItem(1), {first_tag, first_tag}, {UG_OVERRIDE_TRANSLUCENCY}},
        {first(child(child(root, 0), 0), UG_TYPE_LINE), {first_tag, first_tag}, {UG_OVERRIDE_ATTRIBUTES}},
    };
    ASSERT_EQ(assembled.GetNumOccurrenceOverrides(), std::size(expected));
    UG_OCCURRENCE_OVERRIDE o;
    for (int i = 0; i < 3; i++) {
        EXPECT_EQ(assembled.GetOccurrenceOverride(i, o), VORAN_OK);
        EXPECT_EQ(o.object->GetTag(), expected[i].object->GetTag());
        EXPECT_EQ(std::vector(o.path, o.path + o.path_count), expected[i].path);
        EXPECT_EQ(std::vector(o.kinds, o.kinds + o.kind_count), expected[i].kinds);
    }
    ASSERT_EQ(o.attribute_count, 1u);
    EXPECT_STREQ(o.attributes[0].title, "B");
    EXPECT_EQ(assembled.GetOccurrenceOverride(3, o), VORAN_INVALID_PARAMETER);
    EXPECT_FALSE(o.object);
}

// The assembly has taken over the bolt's body, to change it as its own.
struct promoted_bodies : occurrences {
    // Gives the tag of the assembly's body.
    int write_assembly(const std::string& file, const object_change& change = {}, bool comes_from_itself = false) {
        part_writer part{.file_name = file};
        add_section(part, {.id = 1001, .data = "solid"});
        record_writer& face = add_face(part, 5);
        // Stored as hidden, with colour 1 on layer 1. The look that the host gets comes from the
        // bolt's body instead, 7 on 2, until a change says otherwise.
        record_writer& body = part.store(1).add("Solid::Body").H().S(0, 66).D(1, 1, hidden).i(1001, 0).h(0, 1);
        body.c("OM::Oset").b(1).i(1).r(face).i(0, 0).c("").c("").i(0);
        assembly_writer assembly(part, {{"bolt.prt"}});
        const record_writer& bolt = assembly.component(0);
        // The record hangs on the bolt but names the assembly's own file and body, so the change
        // acts on the promoted body.
        add_change(part, bolt, file, body.tag, change);
        store_writer& store = part.store(6);
        // Taken before the insertion: first is then the entry of the assembly itself and first + 1
        // that of the bolt.
        int first = static_cast<int>(store.files.size());
        store.files.insert(store.files.end(), {{file, "", 'R', {}}, {"bolt.prt", "", 'R', {}}});
        // With comes_from_itself the promotion names its own body as the source, and below the
        // root as its component.
        extra_object source = store.add_reference(first + 1, comes_from_itself ? body.tag : tags.body);
        record_writer& promotion = link_object(store.add("OCC_promotion").H().S(), 0, store.add_reference(first, body.tag));
        constexpr int root = 1;  // behind an instance
        comes_from_itself ? promotion.r(root, root) : promotion.r(bolt, bolt);
        promotion.h(0).b(0, 0, 0, 0, 0).r(source, source, -1).i(0);
        part.store(3).files = {{file, "", 'R', {}}};
        add_feature(part, "PROMOTION", {"BREP_PARMS", ""}, {{"result", part.store(3).add_reference(0, body.tag)}});
        folder.write(file, part);
        return body.tag;
    }
};

TEST_F(promoted_bodies, stand_for_those_of_the_component) {
    int own_tag = write_assembly("top.prt");
    UG_COMPONENT* top = folder.open("top.prt");
    EXPECT_EQ(tags_of(top, UG_TYPE_BODY), std::to_string(own_tag) + " ");
    // The body belongs to the root now, and the bolt does not show it a second time.
    EXPECT_EQ(tags_of(child(top, 0), UG_TYPE_BODY), "");
    UG_ENTITY *body = first(top, UG_TYPE_BODY), *promotion;
    ASSERT_TRUE(body);
    EXPECT_EQ(look_of(body), "7 on 2, 0%");
    EXPECT_EQ(UG_BODY::cast(body)->GetFaces()->GetItem(0)->GetColor(), 7);
    EXPECT_EQ(UG_BODY::cast(body)->GetPromotion(promotion), VORAN_OK);
    EXPECT_EQ(UG_PROMOTION::cast(promotion)->GetSourceObjectIndex(), static_cast<std::uint32_t>(tags.body));
    EXPECT_EQ(UG_PROMOTION::cast(promotion)->GetPromotedObject(), body);
    EXPECT_EQ(UG_PROMOTION::cast(promotion)->GetSourceComponent(), child(top, 0)->GetEntity());

    UG_FEATURES* features;
    UG_ITERATOR* path;
    UG_BODY* source;
    ASSERT_EQ(VORAN::GetRootPart(0)->GetFeatures(&features), VORAN_OK);
    ASSERT_EQ(features->GetPromotion(features->GetFeatures()->GetFeatureId(0), path, source), 1);
    EXPECT_EQ(source->GetFaces()->GetCount(), 2);  // the bolt's own
    ASSERT_EQ(path->GetCount(), 1);
    EXPECT_EQ(path->GetItem(0), child(top, 0)->GetInstance()->GetEntity());

    // 140 is 128 + 8 + 4, and the 4 hides. The root is fetched again after each writing, since the
    // earlier pointers belong to the assembly opened before.
    write_assembly("top.prt", {.colour = 9, .display_word = 140});
    EXPECT_EQ(first(folder.open("top.prt"), UG_TYPE_BODY)->GetColor(), 9);
    EXPECT_EQ(first(VORAN::GetRootComponent(0), UG_TYPE_BODY)->GetFont(), hidden);
    write_assembly("top.prt", {}, true);
    EXPECT_TRUE(first(folder.open("top.prt"), UG_TYPE_BODY));
    // Without the bolt the promotion has no source, and the body stored in the assembly does not
    // step in for it.
    std::filesystem::remove(folder.path / "bolt.prt");
    write_assembly("top.prt");
    EXPECT_FALSE(first(folder.open("top.prt"), UG_TYPE_BODY));
}

TEST_F(promoted_bodies, of_a_sub_assembly_are_shown_by_it) {
    int own_tag = write_assembly("box.prt");
    // The first box has its bolt stored in top.prt, the second gets it from box.prt alone; both
    // have to show the same.
    folder.write("top.prt", {{.file = "box.prt", .below = {{"bolt.prt"}}}, {"box.prt"}});
    UG_COMPONENT* top = folder.open("top.prt");
    for (int i = 0; i < 2; i++) {
        UG_COMPONENT *box = child(top, i), *bolt = child(box, 0);
        EXPECT_EQ(tags_of(box, UG_TYPE_BODY), std::to_string(own_tag) + " ");
        EXPECT_EQ(tags_of(bolt, UG_TYPE_BODY), "");
        UG_PROMOTION* promotion = UG_PROMOTION::cast(first(box, UG_TYPE_PROMOTION));
        ASSERT_TRUE(promotion);
        // Each promotion leads to the bolt in its own box, though both come from one record in
        // box.prt.
        EXPECT_EQ(promotion->GetSourceComponent(), bolt->GetEntity());
    }
}

// One view shows a body of its own in place of the bolt's.
TEST_F(occurrences, may_be_replaced_in_a_view) {
    part_writer part{.file_name = "top.prt"};
    for (int id : {1001, 1002}) add_section(part, {.id = id, .data = "solid"});
    int common = add_body(part, 1001, 1).tag;
    record_writer& replacement = add_body(part, 1002, 1);
    assembly_writer assembly(part, {{"bolt.prt"}});
    // The view refers to the occurrence of the body, not to the body in bolt.prt, so the assembly
    // needs this record even though it changes nothing.
    int occurrence = add_change(part, assembly.component(0), "bolt.prt", tags.body).tag;
    part.store(1).files = {{"top.prt", "", 'O', {}}};
    extra_object original = part.store(1).add_reference(0, occurrence);
    record_writer& view = part.store(1).add("VIEW_base").H().S(7).i(0).h(0, 0).d(0, 0, 0, 0, 0, 0, 0, 0, 0, 0).b(0).h(0);
    view.h(0).d(0, 0, 0, 0, 0, 0).c("").x(0).c("").x(0, 0, 0, 0).h(0, 0, 0, 0, 0, 0, 0).b(0, 0);
    view.d(0, 0, 0, 0, 0, 0, 0, 0).b(0).c("").c("").c("").c("").x(0);
    // Two lists with one entry each: the replaced object, then its replacement.
    view.b(1).i(1).r(original).b(1).i(1).r(replacement);
    folder.write("top.prt", part);

    UG_COMPONENT* top = folder.open("top.prt");
    EXPECT_EQ(tags_of(top, UG_TYPE_BODY), std::to_string(common) + " ");
    std::uint32_t count;
    UG_VIEW_BODIES* views;
    ASSERT_EQ(VORAN::GetRootPart(0)->GetViews(count, views), VORAN_OK);
    ASSERT_EQ(count, 1u);
    ASSERT_EQ(views->count, 1u);
    const UG_VIEW_BODY& shown = *views->bodies;
    EXPECT_EQ(shown.body->GetTag(), static_cast<std::uint32_t>(replacement.tag));
    EXPECT_EQ(shown.original->GetTag(), static_cast<std::uint32_t>(tags.body));
    EXPECT_EQ(std::vector(shown.path, shown.path + shown.path_count), std::vector<std::uint32_t>{first_tag});
    // The list copies the pointers before the first deletion. That matters because shown lies
    // inside the bodies and must not be read once they are freed.
    for (void* memory : {static_cast<void*>(shown.path), static_cast<void*>(views->bodies), static_cast<void*>(views)})
        VORAN::DeleteMemory(memory);
}

}  // namespace
}  // namespace voran
