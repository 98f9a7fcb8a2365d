/*
 * Tests what a part tells a host, from files that are built in memory and opened by made_part. A
 * writer must be complete before made_part gets it, and documents are made inactive only after
 * opening, so that refusals come from the state of the document and not from a failed load. The
 * tests of part_answers look at values, order and cleared outputs, those of part_load at versions
 * and repeated loading, and those of part_families at objects that are read on demand. Several
 * compare pointers, because a host may keep what it was given.
 */
#include "api/part_answers.h"
#include "assembly/made_assembly.h"
#include "geometry/made_part.h"

#include <gtest/gtest.h>

#include <cstddef>
#include <iterator>
#include <sstream>

namespace voran {
namespace {

// Mass properties 1 to 21 with units 1 to 7, and a bounding box.
void add_measures(record_writer& attribute, int version) {
    record_writer mass, box;
    mass.i(0).c("MASSPR");
    // Each number equals its place, so a wrong answer tells at once which place was read instead.
    for (int i = 1; i <= 21; i++) mass.d(i);
    for (int i = 0; i < 132; i++) mass.since(36).d(0);
    // The two words change places with version 29, but the seven units behind them are the same in
    // each version.
    mass.s(version < 29 ? "AllComponents" : "BODY").s(version < 29 ? "BODY" : "AllComponents").i(1, 2, 3, 4, 5, 6, 7);
    for (int i = 0; i < 55; i++) mass.since(36).i(0);
    for (int i = 0; i < 26; i++) mass.since(36).b(0);
    box.i(0).c("BBOXVL");
    // The box counts its places, too, so the last of its 16 numbers is 16, which the test finds at
    // index 15 of the matrix.
    for (int i = 1; i <= 16; i++) box.d(i);
    attribute.area("RM_one_complex_record_area", mass).area("RM_one_complex_record_area", box);
}

TEST(part_answers, gives_what_was_measured) {
    // The stored units are 1 to 7 each time, but their meaning depends on the version: density,
    // area, volume and mass give 7, 4, 2 and 5 in version 24, and 1, 2, 3 and 4 in version 30.
    const struct {
        int version;
        std::array<std::uint32_t, 7> units;
    } cases[] = {{24, {7, 4, 2, 5, 1, 3, 1}}, {30, {1, 2, 3, 4, 1, 5, 7}}, {36, {1, 2, 3, 4, 1, 5, 7}}};
    for (const auto& c : cases) {
        part_writer writer{.version = c.version};
        record_writer& attribute = writer.store(1).add("ES_part_attribute").H().S().D().since(32).s("").since(32).s("");
        add_measures(attribute, c.version);
        made_part made(writer);
        UG_MASS_PROPERTIES m;
        // The structure starts without values, so the test must stop here if it wasn't filled.
        ASSERT_EQ(made.answers.GetPartAttributeBlock(m), VORAN_OK);
        std::array units{m.density_unit, m.area_unit, m.volume_unit, m.mass_unit, m.center_unit, m.inertia_unit, m.last_unit};
        EXPECT_EQ(units, c.units) << "version " << c.version;
        // The expected numbers are places in the record: volume is the 5th, mass the 7th,
        // center[2] the 11th and moments[0] the 13th.
        std::array values{m.accuracy, m.density, m.volume, m.mass, m.center[2], m.moments[0], m.products[2], m.inertia_error};
        EXPECT_EQ(values, (std::array{1., 2., 5., 7., 11., 13., 18., 19.}));
        double mass = 0;
        std::uint8_t is_stored = 0;
        // The real setting is the same mass, 7. Both variables start at 0, so the checks prove
        // that they were written.
        made.answers.GetRealSetting(mass, is_stored);
        EXPECT_EQ(mass, 7);
        EXPECT_EQ(is_stored, 1);
        EXPECT_EQ(made.answers.GetMatrix()->GetMatrix()[15], 16);
    }
}

TEST(part_answers, counts_attributes_with_a_title) {
    part_writer writer{.version = 30};
    record_writer& record = writer.store(1).add("ES_part_attribute").H().S().D().name("bracket.prt");
    // Two attributes are written but only Material is counted, so an index means a place among the
    // counted ones.
    record.attribute("Material", "S235JR").attribute("", "nobody's");
    made_part made(writer);
    EXPECT_EQ(made.answers.GetNumAttributes(), 1u);
    UG_OBJECT_ATTRIBUTE attribute;
    // Index 1 equals the count and is the first that is refused.
    EXPECT_EQ(made.answers.GetAttribute(1, attribute), VORAN_INVALID_PARAMETER);
    EXPECT_EQ(made.answers.GetAttribute(0, attribute), VORAN_OK);
    EXPECT_STREQ(attribute.value.text, "S235JR");
    // The host owns these three texts and has to give them back through DeleteMemory.
    for (char* text : {attribute.title, attribute.category, attribute.value.text}) VORAN::DeleteMemory(text);
    std::uint32_t count = 0;
    UG_PART_ATTRIBUTES** texts = made.answers.GetPartAttributes(count);
    ASSERT_EQ(count, 1u);
    EXPECT_STREQ(texts[0]->GetTitle(), "Material");
    UG_DEFAULT_REFERENCE_SET sets;
    EXPECT_EQ(made.answers.GetDefaultReferenceSet(sets), VORAN_NO_DEFAULT_REFERENCE_SET) << "nothing was measured";
}

// Cameras, for instance, are read with the views that they belong to.
TEST(part_answers, lists_objects_whatever_was_asked_before) {
    const std::pair<int, const char*> types[] = {{59, "Display::Camera"},
                                                 {UG_TYPE_PMI_INSTANCE, "SMSP_INST_combined"},
                                                 {205, "FEATURE_RECORD"},
                                                 {213, "XS_spreadsheet"},
                                                 {231, "FAM_attr_text"}};
    part_writer writer;
    for (auto [type, name] : types) writer.store(type == 205 ? 3 : 1).add(name).H().S().D();
    // Each type gets a part opened anew, so no earlier question can have read the objects already.
    for (auto [type, name] : types) EXPECT_EQ(made_part(writer).shown(type), 1) << name;
}

// What the host had in its variable is gone when an operation refuses.
template <class T, class Get> void expect_refusal(Get get) {
    // An address that is not null but is never followed. Starting from null would hide an
    // operation that forgets to clear its output.
    T* output = reinterpret_cast<T*>(alignof(std::max_align_t));
    EXPECT_EQ(get(output), VORAN_DOCUMENT_NOT_ACTIVE);
    EXPECT_EQ(output, nullptr);
}

TEST(part_answers, clears_outputs_while_the_document_is_not_active) {
    part_writer writer{.version = 30};
    made_part made(writer);
    UG_PART& part = made.answers;
    made.document.set_active(false);
    expect_refusal<UG_FEATURES>([&](auto& features) { return part.GetFeatures(&features); });
    expect_refusal<UG_FEATURE_ITERATOR>([&](auto& list) { return part.GetFeatureIterator(&list); });
    expect_refusal<UG_POINT_SET>([&](auto& points) { return part.GetPointSet(0, &points); });
    expect_refusal<UG_COLOR>([&](auto& colour) { return part.GetSketchColor1(&colour); });
    expect_refusal<char>([&](auto& name) {
        // The kind is needed for the call but is not checked; only the name has to be cleared.
        std::uint32_t kind;
        return part.GetFont(1, name, kind);
    });
    EXPECT_EQ(part.GetNumAttributes(), 0u);
    // Starting at 7 shows that the 0 below was written by the call.
    std::uint32_t count = 7;
    EXPECT_EQ(part.GetPartAttributes(count), nullptr);
    EXPECT_EQ(count, 0u);
    EXPECT_FALSE(part.IsLoaded());
    EXPECT_EQ(part.GetTypeSettings(70), nullptr);
}

// Format 15 belongs to two releases.
TEST(part_answers, has_features_since_unigraphics_v15) {
    // With version 15, the release in the save record decides: V14.0 is too old, V15.0 and V16.0
    // are not.
    const struct {
        int version;
        const char* release;
        VORAN_ERROR error;
    } cases[] = {{15, "Unigraphics V14.0", VORAN_VERSION_TOO_OLD},
                 {15, "Unigraphics V15.0", VORAN_OK},
                 {15, "Unigraphics V16.0", VORAN_OK},
                 {16, "", VORAN_OK}};
    for (const auto& c : cases) {
        part_writer writer{.version = c.version, .saves = {{100, c.release, "user"}}};
        writer.store(4).add("EXP_expression").h(0, 0).d(5).s("width").s("5").r(-1).i(0).b(0);
        made_part made(writer);
        UG_FEATURES* features = nullptr;
        EXPECT_EQ(made.answers.GetFeatures(&features), c.error) << c.release;
        EXPECT_EQ(features != nullptr, c.error == VORAN_OK) << c.release;
        // The comparison counts as 1 or 0: one expression where features are supported, none where
        // they are not. The list itself must exist in both cases, since GetCount is called on it.
        EXPECT_EQ(made.answers.GetExpressions()->GetCount(), c.error == VORAN_OK) << c.release;
    }
}

// Class by class, and first those of drawings. Symbols changed places with NX 5.
TEST(part_answers, lists_annotations_and_dimensions_in_order) {
    const struct {
        int version, type;
        const char* order;
    } cases[] = {{24, UG_TYPE_ANNOTATION, "ANN_LABEL ANN_GDT ANN_USRSYM "},
                 {25, UG_TYPE_ANNOTATION, "ANN_LABEL ANN_USRSYM ANN_GDT "},
                 {24, UG_TYPE_DIMENSION, "DIM_PERP DIM_CHAM DIM_ANG_minor DIM_CYL DIM_HOLE PMILW_DIM_horizontal "}};
    for (const auto& c : cases) {
        std::istringstream order(c.order);
        // The braces as second argument make the end iterator and keep this line from being read
        // as a function declaration.
        std::vector<std::string> names{std::istream_iterator<std::string>(order), {}};
        part_writer writer{.version = c.version};
        // The records are written in reverse, so a list that merely followed the file would fail.
        for (auto name = names.rbegin(); name != names.rend(); ++name) writer.store(1).add(*name).H().S().D().name(*name);
        made_part made(writer);
        UG_ITERATOR* list = nullptr;
        EXPECT_EQ(made.answers.GetObjects(static_cast<std::uint32_t>(c.type), &list), VORAN_OK);
        std::string listed;
        for (std::int32_t i = 0; i < list->GetCount(); i++) listed += list->GetItem(i)->GetName() + std::string(" ");
        EXPECT_EQ(listed, c.order);
    }
}

// The header may tell the version before or behind that of the records.
TEST(part_answers, keeps_one_list_however_often_a_host_asks) {
    part_writer writer;
    for (int i = 0; i < 3; i++) add_curve(writer, "LINE").d(0, 0, 0, 1, 1, 1).c("");
    made_part made(writer);
    UG_ITERATOR *lines = nullptr, *again = nullptr, *curves = nullptr;
    ASSERT_EQ(made.answers.GetObjects(UG_TYPE_LINE, &lines), VORAN_OK);
    ASSERT_EQ(made.answers.GetObjects(UG_TYPE_LINE, &again), VORAN_OK);
    ASSERT_EQ(made.answers.GetObjects(UG_TYPE_CURVE, &curves), VORAN_OK);
    EXPECT_EQ(lines->GetCount(), 3);
    // Addresses are compared, not contents: asking again must give the list that the host may
    // still hold. Lines and curves lead to that same list.
    EXPECT_EQ(lines, again);
    EXPECT_EQ(lines, curves);
}

TEST(part_load, reads_all_sections_by_the_version_of_the_model) {
    // Header and records differ by one version in both directions, around versions 20, 25 and 32.
    const struct {
        int records, header, display_root;
    } cases[] = {{20, 19, 27}, {19, 20, 25}, {25, 24, 31}, {24, 25, 31}, {32, 31, 51}, {31, 32, 47}};
    for (const auto& c : cases) {
        // The plain form lets the test change one byte of the header in the finished file.
        part_writer writer{.version = c.records, .form = container_form::plain};
        writer.store(1).declare("DISPLAY_root").version = c.display_root;
        for (int store : {1, 6}) writer.store(store).member_number("CSET", "m_flag");
        add_geometry(writer, "POINT").d(1, 2, 3).c("");
        std::vector<std::byte> bytes = writer.bytes();
        // The header stores its version plus 20, so 19 is written as 39. The records keep the
        // version of the writer, which is the one that the part must report.
        bytes[8] = static_cast<std::byte>(c.header + 20);
        made_part made(bytes);
        EXPECT_EQ(made.error, VORAN_OK);
        EXPECT_EQ(made.part.version(), c.records);
        EXPECT_EQ(made.shown(UG_TYPE_POINT), 1) << c.records;
    }
}

TEST(part_load, keeps_the_objects_of_a_loaded_part) {
    part_writer writer{.version = 30};
    writer.store(1).add("DWG").H().S().D();
    made_part made(writer);
    UG_ENTITY* drawing = made.first(UG_TYPE_DRAWING);
    made.answers.Load(VORAN_LOAD_STRUCTURE_ONLY);
    // The same address means that loading again didn't replace an object that a host may hold.
    EXPECT_EQ(made.first(UG_TYPE_DRAWING), drawing);
    EXPECT_EQ(made.document.load, VORAN_LOAD_STRUCTURE_ONLY);
}

TEST(part_load, waits_for_an_active_document) {
    part_writer writer{.version = 30};
    made_part made(writer);
    made.document.set_active(false);
    made.answers.Load(VORAN_LOAD_STRUCTURE_ONLY);
    // The error follows the state of the document: it is there while the document is inactive and
    // gone after activation, without another call of Load.
    EXPECT_EQ(made.answers.GetErrorCode(), VORAN_DOCUMENT_NOT_ACTIVE);
    made.document.set_active(true);
    EXPECT_EQ(made.answers.GetErrorCode(), VORAN_OK);
    EXPECT_TRUE(made.answers.IsLoaded());
}

// Other parts and threads may hold what a part had before it failed.
TEST(part_load, reads_a_part_that_failed_from_the_start) {
    part_folder folder;
    part_writer damaged;
    // The model section becomes 100 bytes long, which is no readable section, so bolt.prt fails to
    // load.
    damaged.store(1).data.resize(100);
    folder.write("bolt.prt", damaged);
    folder.write("top.prt", {{"bolt.prt"}});
    UG_COMPONENT* top = folder.open("top.prt");
    UG_PART* answers = VORAN::GetPartByIndex(0, 0);
    ASSERT_TRUE(answers);
    EXPECT_FALSE(answers->IsLoaded());
    ug_part& bolt = part_behind(*answers);
    // File and store are taken before the second load and used after it, so a reload must not
    // destroy them.
    const part_file& file = bolt.file();
    const object_store* features = bolt.store(store_kind::features);
    ASSERT_TRUE(features);

    // A good file now replaces the damaged one, but only a new Load may notice it.
    folder.write("bolt.prt", part_writer{});
    EXPECT_FALSE(answers->IsLoaded()) << "the first result stays";
    EXPECT_EQ(text_of(top), "top(bolt 0 error 6)");
    VORAN::GetRootPart(0)->Load(VORAN_LOAD_COMPONENT_PARTS);
    EXPECT_TRUE(answers->IsLoaded());
    EXPECT_EQ(text_of(top), "top(bolt 0)");
    // The old store still lives, so the new one can't have its address, and a different pointer
    // proves a new reading.
    EXPECT_NE(bolt.store(store_kind::features), features);
    // The old store must still answer, even if it has no object with this tag.
    EXPECT_EQ(features->get_object_by_tag(1), nullptr);
    EXPECT_EQ(file.header().version, 34);
}

// Display materials came with Unigraphics NX.
TEST(part_families, are_read_when_they_are_listed) {
    for (int version : {18, 24, 36}) {
        part_writer writer{.version = version};
        writer.store(1).add("ES_material_type").H().S();
        made_part made(writer);
        // Asking the part directly reads nothing, so the list is empty until shown() asks for the
        // type.
        EXPECT_TRUE(made.part.objects_of_type(UG_TYPE_DISPLAY_MATERIAL).empty());
        EXPECT_EQ(made.shown(UG_TYPE_DISPLAY_MATERIAL), version > 18) << "version " << version;
        // The second request must not read the family again, which would double the object.
        EXPECT_EQ(made.shown(UG_TYPE_DISPLAY_MATERIAL), version > 18) << "a second time";
    }
}

TEST(part_families, lead_from_a_member_to_its_template) {
    part_writer of_template{.version = 30}, of_member{.version = 30};
    of_template.store(1).add("PART_family");
    made_part family(of_template);
    std::string template_path = family.path + ".template.prt";
    // The copy has to exist before the member is opened, because the member refers to it.
    std::filesystem::copy(family.path, template_path);
    of_member.store(6).add("PART_family_instance");
    // The entry has the file name without its folder, yet the answer below must be the full path.
    of_member.store(6).files.push_back({std::string(file_name(template_path)), "", 'R', {}});
    made_part member(of_member);
    member.document.open(member.path, VORAN_LOAD_COMPONENT_PARTS);
    EXPECT_TRUE(member.answers.IsFamilyInstance());
    EXPECT_FALSE(member.answers.IsFamilyTemplate());
    const wchar_t* path = member.answers.GetFamilyTemplatePath();
    // A null path becomes an empty text, so a failure is reported and narrow() never gets a null
    // pointer.
    EXPECT_EQ(path ? narrow(path) : "", template_path);
    std::filesystem::remove(template_path);
}

TEST(part_families, refuse_types_that_have_no_lists) {
    part_writer writer{.version = 24};
    made_part made(writer);
    UG_ITERATOR* list = nullptr;
    EXPECT_EQ(made.answers.GetObjects(UG_TYPE_CONSTRAINT, &list), VORAN_VERSION_NOT_SUPPORTED);
    // Even a refused request gives a list, an empty one, so a host that ignores the error can
    // still ask for its count.
    EXPECT_EQ(list->GetCount(), 0);
    EXPECT_EQ(made.answers.GetObjects(UG_TYPE_EDGE, &list), VORAN_INVALID_PARAMETER);
}

}  // namespace
}  // namespace voran
