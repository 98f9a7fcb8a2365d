/*
 * Checks how an assembly becomes a tree of components, mostly by writing small part files into a
 * folder, opening one through VORAN and comparing the tree with a line of text. In that text a
 * name is followed by its x position in the root's space, by "error" and a number if the component
 * has a load status to report, and by its children in brackets. A sub-assembly can be described
 * twice, in the file of the assembly above it and in its own file, and many tests are about which
 * of the two counts. The open document is state that VORAN keeps between calls, so what a test
 * asks for refers to the file opened last.
 */
#include "made_assembly.h"
#include "support/samples.h"
#include "voran/voran.h"

#include <gtest/gtest.h>

#include <array>

namespace voran {
namespace {

// GoogleTest makes a new fixture object for each test, so each one gets a part_folder of its own
// to write its files into.
class assembly_test : public testing::Test {
protected:
    part_folder folder;
};

// Collects the tree depth first: a component stands before everything below it, and siblings keep
// their order. The recursion has no guard of its own, so it ends only because the tree is finite.
std::vector<UG_COMPONENT*> all_of(UG_COMPONENT* component) {
    std::vector<UG_COMPONENT*> all = {component};
    for (std::int32_t i = 0; i < component->GetChildren()->GetCount(); i++)
        for (UG_COMPONENT* below : all_of(child(component, i))) all.push_back(below);
    return all;
}

// Takes the matrix as rows of four numbers. The position is the last column, elements 3, 7 and 11,
// and x_row is the start of the first row, elements 0 to 2, not the first column.
bool stands_at(UG_COMPONENT* component, const std::array<double, 3>& position, const std::array<double, 3>& x_row) {
    const double* matrix = component->GetTransform()->GetMatrix();
    bool is_same = true;
    // For i = 1 this compares matrix[7] with the y position and matrix[1] with the second number
    // of the row. The tolerance of 1e-6 allows for the digits that the tables of expected values
    // leave out.
    for (std::size_t i = 0; i < 3; i++)
        is_same = is_same && std::abs(matrix[4 * i + 3] - position[i]) < 1e-6 && std::abs(matrix[i] - x_row[i]) < 1e-6;
    return is_same;
}

// Gives the path as a vector that owns its numbers. GetPathIds allocates the array and leaves it
// to the caller, so it is copied first and then given back with DeleteMemory.
std::vector<std::uint32_t> path_of(UG_COMPONENT* component) {
    UG_PATH_IDS path;
    EXPECT_EQ(component->GetPathIds(path), VORAN_OK);
    std::vector<std::uint32_t> ids(path.ids, path.ids + path.count);
    VORAN::DeleteMemory(path.ids);
    return ids;
}

// Each case gives the number of components, the root included, and one component that must exist
// with this name, place and load status. The name alone may fit several components, so the place
// picks the right one.
TEST_F(assembly_test, of_real_files_stands_as_in_the_files) {
    const struct {
        std::string file;
        std::size_t size;
        std::string name;
        std::array<double, 3> position, x_row;
        VORAN_ERROR status;
    } cases[] = {
        {"nx7.5/Adapt-To-Write/assembly2.prt", 5, "top cap 2", {0, 0, -27.5}, {1, 0, 0}, VORAN_PART_NOT_FOUND},
        {"nx8.5/CADproject/Assembly_new.prt", 3, "Gear_new", {7.2703961, 0, 1.1340032}, {1, 0, 0}, VORAN_OK},
        {"nx10.0/Quadrotor-CAD-model-by-UG/装配.prt",
         14,
         "支架",
         {16.8177126, 5.6872477, 0},
         {0.996839, -0.0794482, 0},
         VORAN_OK},
        {"nx11.0/ProyectoDinamica/Project.prt",
         6,
         "Barra_2",
         {409.3487484, 58.1834504, 266.9833689},
         {0.8402248, 0.0095434, 0.5421543},
         VORAN_OK},
        {"nx12.0/ErgonomicVerticalKeyboard/ASM_MASTER_MidFingeColumn.prt",
         41,
         "CherryKey",
         {69.492868, 38.1789261, 7.35},
         {0, -0.8660254, 0.5},
         VORAN_OK},
        {"nx1872/cd2024/組裝.prt", 8, "頭連接", {-3.6641061, -33.9164102, 12.8058918}, {-0.0038125, 0.9999927, 0}, VORAN_OK},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.file);
        const std::string file = sample(c.file);
        // A sample that gives no path is passed over, so this test also succeeds where the files
        // are not at hand.
        if (file.empty()) continue;
        VORAN::OpenFile(wide(file).c_str(), VORAN_LOAD_COMPONENT_PARTS, nullptr, nullptr);
        // This has to stop the test, since all_of uses the root without looking whether there is
        // one.
        ASSERT_TRUE(VORAN::GetRootComponent(0));
        std::vector<UG_COMPONENT*> all = all_of(VORAN::GetRootComponent(0));
        EXPECT_EQ(all.size(), c.size);
        auto found = std::ranges::find_if(all, [&](UG_COMPONENT* component) {
            return component->GetEntity()->GetName() == c.name && stands_at(component, c.position, c.x_row);
        });
        // Also has to stop the test, as the next line reads through the iterator and the end of
        // the vector can't be read.
        ASSERT_NE(found, all.end());
        EXPECT_EQ((*found)->GetLoadStatus(), c.status);
    }
}

// Writes the same two-level assembly in several file versions and expects the same tree from all
// of them, so a change for one version can't quietly break another.
TEST_F(assembly_test, holds_components_of_all_depths) {
    for (int version : {15, 17, 18, 20, 24, 27, 30, 34, 36}) {
        SCOPED_TRACE(version);
        part_writer part{.version = version};
        folder.write("bolt.prt", part);
        folder.write("box.prt", {{"bolt.prt", 1}, {"bolt.prt", 2}}, part);
        // Positions inside a stored sub-assembly count from the root: box.prt has its bolts at 1
        // and 2, and here, with the box at 10, they are stored as 11 and 12.
        folder.write("top.prt",
                     {{"box.prt", 10, {{"bolt.prt", 11}, {"bolt.prt", 12}}}, {.file = "bolt.prt", .x = 5, .name = "PIN"}}, part);
        UG_COMPONENT* top = folder.open("top.prt");
        EXPECT_EQ(text_of(top), "top(box 10(bolt 11, bolt 12), PIN 5)");
        EXPECT_STREQ(child(top, 1)->GetInstance()->GetPartPath(), L"bolt.prt");
        // The bolt inside the box and the one called PIN come from the same file and must share
        // one loaded part, not hold a copy each.
        EXPECT_EQ(child(child(top, 0), 1)->GetPart(), child(top, 1)->GetInstance()->GetPart());
    }
}

// Between two releases the fields of instances and components changed their order more than once.
TEST_F(assembly_test, finds_the_components_of_test_builds) {
    const struct {
        int version;
        const char *release, *instance, *component;
        // The last numbers of a row replace these defaults in order. A single 79 changes only the
        // class of the instance, while "200, 108" keeps that one and changes the class of the
        // component.
        int instance_class = 200, component_class = 200;  // versions of the classes
    } builds[] = {
        {20, "NX 3.0.0.11", "r'file' r'file' 2r 3s'texts' h 2b", "2r b r r'parent' s 2r r i r'instance' r r'file' h 2b"},
        {24, "NX 4.0.0.25", "r'file' r'file' 2r 3s'texts' r s 2r i r h 2b",
         "2r b r r'parent' s 2r r i r'instance' r r'file' h 2b"},
        {24, "NX 5.0.0.6", "r'file' r'file' 2r 3s'texts' r s 2r i r h 2b", "r b r r'parent' s 5r r'instance' 2r r'file' h 2b"},
        {25, "NX 5.0.0.22", "4r 3s'texts' r'file' s 2r i r h 2b", "r b r r'parent' s 5r r'instance' r r'file' h 2b"},
        {25, "NX 5.0.0.23", "4r 3s'texts' r'file' s 2r i r h 2b", "r b r r'parent' s 4r b 2r r'instance' r r'file' h 2b"},
        {24, "NX 5.0.0.24", "r i 3s'texts' r'file' s 2r i r h 2b", "b r r'parent' s 6r r'instance' r r'file' h 2b", 79},
        {25, "NX 5.0.0.24", "r i 3s'texts' r'file' s 2r i r h 2b", "b r r'parent' s 4r r'instance' r r'file' 2r h 2b", 79},
        {34, "NX 12.0.0.9", "r r'file' 2r 3s'texts' r s 2r i r 2b", "2r b r r'parent' s 2r r'instance' r r'file' i r h 2b", 200,
         108},
    };
    folder.write("bolt.prt", part_writer{});
    for (const auto& build : builds) {
        SCOPED_TRACE(build.release);
        part_writer part{.version = build.version, .file_name = "top.prt", .saves = {{100, build.release, "user"}}};
        store_writer& store = part.store(6);
        store.files = {{"bolt.prt", "", 'O', {}}};
        extra_object file = store.add_reference(0, 1);
        // The class of instances has another name from version 29 on, so of these rows only the
        // one with version 34 uses the second name.
        const char* instance_class = build.version < 29 ? "OCC_instance" : "OCC::BasicInstance";
        store.declare(instance_class, "OM::TaggedObject").version = build.instance_class;
        store.declare("OCC_part_occurrence", "OM::TaggedObject").version = build.component_class;
        // The fourth number of the first row is the x position, which is where the 5 in the
        // expected "bolt 5" comes from.
        stored_value place{1., 0., 0., 5., 0., 1., 0., 0., 0., 0., 1., 0., 0., 0., 0., 1.};
        record_writer& instance = store.add(instance_class);
        // The start of the record is the same for all builds, and only the part after the place
        // comes from the table. The third text differs from the others in being the name of a
        // reference set.
        instance.layout(std::string("H S 16d'place' ") + build.instance,
                        {{"place", place}, {"file", file}, {"texts", {" inherited", "id of the part", "Entire Part"}}});
        const std::string component = std::string("H S D 16d'place' ") + build.component;
        // The root gets nothing but a place. The component after it names the root as its parent,
        // and also its instance and file. Both this reference and the one to the instance are used
        // after further calls of add, so the store must not move records it has already handed
        // out.
        record_writer& root = store.add("OCC_part_occurrence").layout(component, {{"place", place}});
        store.add("OCC_part_occurrence")
            .layout(component, {{"place", place}, {"parent", root}, {"instance", instance}, {"file", file}});
        folder.write("top.prt", part);
        EXPECT_EQ(text_of(folder.open("top.prt")), "top(bolt 5)");
        std::int32_t count = 0;
        char** names = nullptr;
        // Asks for the names by the path of the file, apart from the tree that was just opened.
        // The caller owns each name and also the array, and therefore frees both below.
        EXPECT_EQ(VORAN::GetChildDocuments((folder.path / "top.prt").wstring().c_str(), count, names), VORAN_OK);
        ASSERT_EQ(count, 1);
        EXPECT_STREQ(names[0], "bolt.prt");
        VORAN::DeleteMemory(names[0]);
        VORAN::DeleteMemory(names);
    }
}

// What the assembly has stored counts until the sub-assembly is saved again.
TEST_F(assembly_test, follows_a_sub_assembly_that_was_saved_later) {
    folder.write("bolt.prt", part_writer{});
    folder.write("nut.prt", part_writer{});
    // Both sub-assemblies are saved at 100. The last number of a stored component tells which save
    // the assembly above has seen, so 100 means up to date and 99 means that the file was saved
    // again since.
    part_writer saved{.saves = {{100, "NX 12.0.0.27", "user"}}};
    folder.write("inner.prt", {{"bolt.prt", 1}, {"nut.prt", 2}}, saved);
    folder.write("outer.prt", {{"inner.prt", 20, {{"bolt.prt", 21}}, "Entire Part", 100}}, saved);
    // When both are up to date, top.prt decides: inner is at 333 and bolt at 444, and only the
    // nut, which top.prt doesn't know, comes from inner.prt at 333 + 2 = 335. When inner was saved
    // later, its bolt moves to 333 + 1 = 334. When outer was saved later, inner.prt stands at 300
    // + 20 = 320, the bolt at 300 + 21 = 321 as outer.prt stored it, and the nut at 320 + 2 = 322.
    // With unit 2 in top.prt alone, these offsets of 20 to 22 are converted and show as 1.
    const struct {
        std::int32_t outer_seen, inner_seen;
        int unit;
        const char* tree;
    } cases[] = {
        {100, 100, 1, "top(outer 300(inner 333(bolt 444, nut 335)))"},
        {100, 99, 1, "top(outer 300(inner 333(bolt 334, nut 335)))"},
        {99, 100, 1, "top(outer 300(inner 320(bolt 321, nut 322)))"},
        {99, 100, 2, "top(outer 300(inner 301(bolt 301, nut 301)))"},
    };
    for (const auto& c : cases) {
        stored_component inner{"inner.prt", 333, {{"bolt.prt", 444}}, "Entire Part", c.inner_seen};
        folder.write("top.prt", {{"outer.prt", 300, {inner}, "Entire Part", c.outer_seen}}, part_writer{.unit = c.unit});
        EXPECT_EQ(text_of(folder.open("top.prt")), c.tree);

        // The parts may also come later. Then the components are still the same objects.
        UG_COMPONENT* top = folder.open("top.prt", VORAN_LOAD_STRUCTURE_ONLY);
        // Without the parts, only what top.prt itself has stored can be shown. So the positions
        // are 333 and 444 in all cases, and the nut is absent, since only inner.prt knows about
        // it.
        EXPECT_EQ(text_of(top), "top(outer 300 error 18(inner 333 error 18(bolt 444 error 18)))");
        UG_COMPONENT* bolt = child(child(child(top, 0), 0), 0);
        // Taken before the parts are loaded, to see below what becomes of a matrix that a host
        // still holds.
        const double* place = bolt->GetTransform()->GetMatrix();
        VORAN::GetRootPart(0)->Load(VORAN_LOAD_COMPONENT_PARTS);
        EXPECT_EQ(text_of(top), c.tree);
        // Load has to fill in the existing components. If it built new ones, the pointers that a
        // host has kept would lead nowhere.
        EXPECT_EQ(child(child(child(top, 0), 0), 0), bolt);
        // The old matrix still says 444, even in the cases where the tree now shows the bolt at
        // 334, 321 or 301. Load may give a component another place, but it must neither overwrite
        // nor free the matrix it gave out before.
        EXPECT_EQ(place[3], 444);
    }
}

// One assembly refers to its parts in many ways, and each component must report its own status
// without keeping the others from loading.
TEST_F(assembly_test, opens_with_a_word_for_each_part_that_is_missing) {
    std::filesystem::create_directory(folder.path / "in");
    folder.write("outside.prt", part_writer{});
    // These three files exist and still can't be used: one has a version that is too old, one
    // carries another id than the assembly expects, and one is 1000 zero bytes.
    folder.write("in/old.prt", part_writer{.version = 12});
    folder.write("in/other.prt", part_writer{.id = "another part"});
    write_file((folder.path / "in/damaged.prt").string(), std::vector<std::byte>(1000));
    folder.write("in/bolt.prt", part_writer{});
    std::string outside = (folder.path / "outside.prt").string();
    // Only the last piece of a path counts, looked up beside the assembly without regard to case.
    // So a path from another machine leads to the bolt.prt in this folder, while outside.prt isn't
    // found one folder up, not even by its full path. The last row is the assembly itself, which
    // can't be its own component.
    const struct {
        std::string file;
        VORAN_ERROR status;
    } cases[] = {
        {"bolt.prt", VORAN_OK},
        {"BOLT.PRT", VORAN_OK},
        {"../in/bolt.prt", VORAN_OK},
        {"D:\\machine\\bolt.prt", VORAN_OK},
        {"missing.prt", VORAN_PART_NOT_FOUND},
        {"../outside.prt", VORAN_PART_NOT_FOUND},
        {outside, VORAN_PART_NOT_FOUND},
        {"..", VORAN_PART_NOT_FOUND},
        {"", VORAN_PART_NOT_FOUND},
        {"bolt.txt", VORAN_PART_NOT_FOUND},
        {"old.prt", VORAN_VERSION_TOO_OLD},
        {"damaged.prt", VORAN_NOT_A_PART_FILE},
        {"other.prt", VORAN_INVALID_COMPONENT_VERSION},
        {"top.prt", VORAN_INVALID_COMPONENT_VERSION},
    };
    std::vector<stored_component> components;
    for (const auto& c : cases) components.push_back({c.file});
    folder.write("in/top.prt", components);
    UG_COMPONENT* top = folder.open("in/top.prt");
    ASSERT_TRUE(top);
    // The children keep the order in which they were stored, so the child at i belongs to the case
    // at i.
    for (std::int32_t i = 0; i < top->GetChildren()->GetCount(); i++) {
        EXPECT_EQ(child(top, i)->GetLoadStatus(), cases[i].status) << cases[i].file;
        EXPECT_EQ(child(top, i)->GetPart() != nullptr, cases[i].status == VORAN_OK) << cases[i].file;
    }
    EXPECT_EQ(VORAN::GetNumOfAllParts(0), 5);
}

TEST_F(assembly_test, ends_where_files_lead_in_a_circle) {
    folder.write("a.prt", {{"b.prt", 1}});
    folder.write("b.prt", {{"c.prt", 10}});
    folder.write("c.prt", {{"a.prt", 100}, {"c.prt", 200}});
    EXPECT_EQ(text_of(folder.open("a.prt")), "a(b 1(c 11(a 111 error 20, c 211 error 20)))");
    EXPECT_EQ(text_of(folder.open("c.prt")), "c(a 100(b 101(c 111 error 20)), c 200 error 20)");
}

// The file of the sub-assembly is an older one than the assembly has seen, or another one with the same name.
TEST_F(assembly_test, keeps_what_the_file_of_a_sub_assembly_lacks) {
    for (const char* file : {"bolt.prt", "nut.prt", "pin.prt"}) folder.write(file, part_writer{});
    folder.write("box.prt", {{"bolt.prt", 1}, {"nut.prt", 2}});
    // The bolt is known to both files and keeps the place from top.prt. The two pins are unknown
    // to box.prt and stay with error 19, although pin.prt exists. The nut is only in box.prt, so
    // it is added behind them at 10 + 2 = 12.
    folder.write("top.prt", {{"box.prt", 10, {{"bolt.prt", 11}, {"pin.prt", 12}, {"pin.prt", 13}}}});
    EXPECT_EQ(text_of(folder.open("top.prt")), "top(box 10(bolt 11, pin 12 error 19, pin 13 error 19, nut 12))");
}

// Each of these links leads back to where it comes from.
TEST_F(assembly_test, is_a_tree_whatever_its_file_says) {
    part_writer part;
    store_writer& store = part.store(6);
    store.declare("OCC::BasicInstance", "OM::TaggedObject");
    // All records have to exist before the links are written, since the links point both forwards
    // and backwards among them.
    record_writer *root = &store.add("OCC_part_occurrence"), *a = &store.add("OCC_part_occurrence"),
                  *b = &store.add("OCC_part_occurrence"), *c = &store.add("OCC_part_occurrence"),
                  *d = &store.add("OCC_part_occurrence");
    write_component(*root, {}, {.first_child = a, .next_sibling = root}, -1, -1);
    write_component(*a, {"", 1}, {b, root, b}, -1, -1);
    write_component(*b, {"", 2}, {a, a, a}, -1, -1);
    // These two lead only to each other, so nothing below the root reaches them and they must not
    // appear in the tree.
    write_component(*c, {"", 3}, {d, c, c}, -1, -1);
    write_component(*d, {"", 4}, {c, c, d}, -1, -1);
    folder.write("top.prt", part);
    EXPECT_EQ(text_of(folder.open("top.prt")), "top(? 1 error 19, ? 2 error 19)");
    UG_ITERATOR* components;
    ASSERT_EQ(VORAN::GetRootPart(0)->GetObjects(UG_TYPE_COMPONENT, &components), VORAN_OK);
    // The components come from the part's list of objects and not from the tree, so one that the
    // root doesn't reach would be asked as well. A direct child of the root has a path of one id,
    // and a longer path would mean that a link was followed round.
    for (std::int32_t i = 0; i < components->GetCount(); i++)
        EXPECT_LT(path_of(UG_COMPONENT::cast(components->GetItem(i))).size(), 2);
}

// Components and instances are read independently: without a usable component there is no tree,
// but the instances still tell which files the assembly needs.
TEST_F(assembly_test, keeps_the_names_of_instances_when_components_are_damaged) {
    part_writer part;
    assembly_writer writer(part, {{"bolt.prt"}});
    // One changed letter keeps the length of the name and makes the class unknown. It has to
    // happen after the assembly_writer has filled the part and before the file is written.
    part.store(6).declare("OCC_part_occurrence").name = "OCC_part_occurrencd";
    folder.write("top.prt", part);
    EXPECT_EQ(text_of(folder.open("top.prt")), "nothing");
    UG_ITERATOR* instances;
    ASSERT_EQ(VORAN::GetRootPart(0)->GetObjects(UG_TYPE_INSTANCE, &instances), VORAN_OK);
    ASSERT_EQ(instances->GetCount(), 1);
    EXPECT_EQ(UG_INSTANCE::cast(instances->GetItem(0))->GetPartPath(), std::wstring(L"bolt.prt"));
}

// Reference sets say what a part shows of its instances, and the tree keeps the others.
TEST_F(assembly_test, shows_what_reference_sets_name) {
    for (const char* file : {"bolt.prt", "nut.prt"}) folder.write(file, part_writer{});
    part_writer part;
    store_writer& model = part.store(1);
    model.files = {{"box.prt", "", 'O', {}}};
    record_writer members;
    // This set holds a single instance, the one at first_tag, which is the bolt, and names MODEL
    // as the set to show of it. That is where the expected MODEL in the third case comes from.
    members.i(0x80D5FCF).b(1).i(1).c("RSINST").r(model.add_reference(0, first_tag)).b(1).i(6).b('M', 'O', 'D', 'E', 'L', 0).s("");
    model.add("Assy::ReferenceSet").H().S().D().name("BOLTS").area("RM_complex_record_area", members);
    folder.write("box.prt", {{.file = "bolt.prt", .reference_set = "A"}, {.file = "nut.prt", .reference_set = "B"}}, part);

    // The host's wish comes before what was saved, except "As Saved", which brings back the saved
    // set. A name that the part doesn't have falls back to the entire part, as MISSING does.
    const struct {
        const char *saved, *wanted, *shown, *bolt, *nut;
        VORAN_ERROR status;
    } cases[] = {
        {"Entire Part", nullptr, "Entire Part", "A", "B", VORAN_OK},
        {"None", nullptr, "None", "A", "B", VORAN_OK},
        {"BOLTS", nullptr, "BOLTS", "MODEL", "Empty", VORAN_PART_NOT_LOADED},
        {"Empty", nullptr, "Empty", "Empty", "Empty", VORAN_OK},
        {"MISSING", nullptr, "Entire Part", "A", "B", VORAN_OK},
        {"None", "BOLTS", "BOLTS", "Entire Part", "Empty", VORAN_PART_NOT_LOADED},
        {"BOLTS", "Entire Part", "Entire Part", "Entire Part", "Entire Part", VORAN_OK},
        {"BOLTS", "As Saved", "BOLTS", "Entire Part", "Empty", VORAN_PART_NOT_LOADED},
    };
    for (const auto& c : cases) {
        // The cases have no name of their own, so a failure is reported with the index, which is
        // the distance of this case from the start of the array.
        SCOPED_TRACE(&c - cases);
        folder.write("top.prt", {{"box.prt", 0, {{"bolt.prt"}, {"nut.prt"}}, c.saved}});
        VORAN_INPUT_OPTIONS options{};
        options.has_options = 1;
        options.options.load_option = UG_LOAD_FROM_DIRECTORY;
        // The comparison gives 0 or 1. With 0 the host has no wish and the null pointer in the
        // list isn't meant to be read.
        options.options.reference_set_count = c.wanted != nullptr;
        options.options.reference_sets = &c.wanted;
        UG_COMPONENT* box = child(folder.open("top.prt", VORAN_LOAD_COMPONENT_PARTS, &options), 0);
        EXPECT_STREQ(box->GetReferenceSetName(), c.shown);
        EXPECT_STREQ(child(box, 0)->GetReferenceSetName(), c.bolt);
        EXPECT_STREQ(child(box, 1)->GetReferenceSetName(), c.nut);
        EXPECT_EQ(child(box, 0)->GetLoadStatus(), VORAN_OK);
        EXPECT_EQ(child(box, 1)->GetLoadStatus(), c.status);
    }
}

// The load option and the filter act together: the option says whether parts are loaded at all,
// and the filter says for which components. The filters that leave components out also put error
// 18 on the root, while VORAN_LOAD_STRUCTURE_ONLY leaves the root without an error.
TEST_F(assembly_test, loads_as_much_as_the_host_wants) {
    folder.write("bolt.prt", part_writer{});
    folder.write("box.prt", {{"bolt.prt", 1}});
    part_writer part;
    store_writer& model = part.store(1);
    model.files = {{"top.prt", "", 'O', {}}};
    // Its instances are 2 and 3, its root component 4, and below the root 5 and 6.
    model.add("CSET").H().S().name("CurrentComponents").b(1).i(1).r(model.add_reference(0, 5)).b(0).h(0);
    folder.write("top.prt", {{"box.prt", 10, {{"bolt.prt", 15}}}, {"bolt.prt", 5}}, part);
    const struct {
        VORAN_OPTIONS load;
        UG_LOAD_FILTER filter;
        const char* tree;
    } cases[] = {
        {VORAN_LOAD_COMPONENT_PARTS, UG_LOAD_ALL_COMPONENTS, "top(box 10(bolt 15), bolt 5)"},
        {VORAN_LOAD_STRUCTURE_ONLY, UG_LOAD_ALL_COMPONENTS, "top(box 10 error 18(bolt 15 error 18), bolt 5 error 18)"},
        {VORAN_LOAD_COMPONENT_PARTS, UG_LOAD_NO_COMPONENTS, "top error 18(box 10 error 18(bolt 15 error 18), bolt 5 error 18)"},
        {VORAN_LOAD_COMPONENT_PARTS, UG_LOAD_LAST_COMPONENT_SET, "top error 18(box 10(bolt 15 error 18), bolt 5 error 18)"},
    };
    for (const auto& c : cases) {
        VORAN_INPUT_OPTIONS options{};
        options.has_options = 1;
        options.options.load_option = UG_LOAD_FROM_DIRECTORY;
        options.options.load_filter = c.filter;
        EXPECT_EQ(text_of(folder.open("top.prt", c.load, &options)), c.tree);
    }
}

TEST_F(assembly_test, counts_its_parts) {
    folder.write("bolt.prt", part_writer{});
    // A part without components has no root component, and then there is no bill and no count of
    // parts either, not even for the part itself.
    EXPECT_FALSE(folder.open("bolt.prt"));
    EXPECT_FALSE(VORAN::GetBom(0));
    EXPECT_EQ(VORAN::GetNumOfAllParts(0), 0);

    folder.write("box.prt", {{"bolt.prt", 1}, {"bolt.prt", 2}, {"missing.prt", 3}});
    folder.write("top.prt", {{"box.prt", 10}, {"bolt.prt", 5}, {"box.prt", 20}});
    folder.open("top.prt");
    std::string bill;
    // Quantities are multiplied on the way down: two boxes with two bolts each and one more bolt
    // make 2 * 2 + 1 = 5, and the missing part counts 2 * 1 = 2. The assembly itself isn't listed.
    for (UG_BOM_Item* item = VORAN::GetBom(0)->GetFirstItem(); item; item = item->GetNext()) {
        const UG_BOM_DATA& data = *item->GetData();
        EXPECT_EQ(data.directory, folder.path);
        bill += std::to_string(data.quantity) + " " + data.file_name + (data.is_assembly ? "/, " : ", ");
    }
    EXPECT_EQ(bill, "2 box.prt/, 5 bolt.prt, 2 missing.prt, ");
    // Asking again must give the same object, so that the items a host walks through stay valid.
    EXPECT_EQ(VORAN::GetBom(0), VORAN::GetBom(0));

    std::wstring parts;
    for (std::int32_t i = 0; i < VORAN::GetNumOfAllParts(0); i++)
        parts += std::filesystem::path(VORAN::GetPartByIndex(i, 0)->GetFilePath()).filename().wstring() + L" ";
    // Each file counts once however often it is used, after the parts it consists of, and a
    // missing file doesn't count.
    EXPECT_EQ(parts, L"bolt.prt box.prt top.prt ");
    EXPECT_FALSE(VORAN::GetPartByIndex(-1, 0));
    EXPECT_FALSE(VORAN::GetPartByIndex(3, 0));
}

TEST_F(assembly_test, leads_from_a_sub_assembly_to_its_uses) {
    folder.write("bolt.prt", part_writer{});
    folder.write("box.prt", {{"bolt.prt", 1}, {"bolt.prt", 2}});
    folder.write("top.prt", {{"box.prt", 10}, {"box.prt", 20}});
    UG_COMPONENT* top = folder.open("top.prt");
    UG_COMPONENT *box = child(top, 1), *bolt = child(box, 1);
    EXPECT_EQ(path_of(top), std::vector<std::uint32_t>{});
    // The path names the instances from below the root down to the component. Both numbers are
    // equal because each is a tag in its own file: the second instance of top.prt and then the
    // second of box.prt.
    EXPECT_EQ(path_of(bolt), (std::vector<std::uint32_t>{first_tag + 1, first_tag + 1}));

    // This is the bolt in the tree of box.prt itself, and not one of its two uses in top.prt.
    // FindSubComponent leads from it to the use below a given box, so the same object finds
    // another bolt for each box. Without a box there is no use to find, whereas a component that
    // already belongs to the open assembly finds itself.
    UG_COMPONENT* own = bolt->GetInstance()->GetComponent();
    EXPECT_EQ(bolt->GetInstance()->GetOwningPart(), box->GetPart());
    EXPECT_NE(own, bolt);
    EXPECT_EQ(own->FindSubComponent(box), bolt);
    EXPECT_EQ(own->FindSubComponent(child(top, 0)), child(child(top, 0), 1));
    EXPECT_FALSE(own->FindSubComponent(nullptr));
    EXPECT_EQ(bolt->FindSubComponent(nullptr), bolt);

    // Without an active document the components still exist and can be called, but they no longer
    // tell anything about the tree. GetChildren still has to give an iterator, an empty one, since
    // hosts call GetCount on it without a check.
    VORAN::SetActiveDocument(0);
    EXPECT_EQ(top->GetChildren()->GetCount(), 0);
    EXPECT_EQ(bolt->GetLoadStatus(), VORAN_DOCUMENT_NOT_ACTIVE);
    EXPECT_FALSE(bolt->GetPart() || bolt->GetParent() || bolt->GetTransform() || bolt->GetInstance() ||
                 own->FindSubComponent(box));
    EXPECT_TRUE(bolt->GetEntity());
}

TEST_F(assembly_test, tells_quantities_and_overrides) {
    // A value that no case expects to be written, which shows whether GetQuantity left the count
    // alone.
    constexpr std::uint32_t untouched = 77;
    const struct {
        int overrides;
        record_writer quantity;
        std::uint8_t colour, layer, translucency;
        std::uint32_t kind, count;
    } cases[] = {
        {0x0001, record_writer().c(""), 1, 0, 0, 0, untouched},
        {0x010B, record_writer().c("OCC_component_count").i(5), 1, 1, 1, 1, 5},
        {0x020F, record_writer().c("OCC_component_measure").d(2.5).s("m"), 1, 1, 0, 2, untouched},
    };
    for (const auto& c : cases) {
        part_writer part{.file_name = "top.prt"};
        assembly_writer(part, {{.file = "bolt.prt", .overrides = c.overrides}});
        // The record at 0 is the root and the one at 1 its first child. It is changed after the
        // assembly_writer has created it and before the file is written.
        record_writer& bolt = part.store(6).declare("OCC_part_occurrence").objects[1];
        bolt.option("OCC_part_occurrence", "m_quantity", "OM::OptPointerValue", c.quantity);
        folder.write("top.prt", part);
        UG_QUANTITY quantity{};
        quantity.count = untouched;
        child(folder.open("top.prt"), 0)->GetQuantity(quantity);
        EXPECT_EQ(quantity.has_color, c.colour);
        EXPECT_EQ(quantity.has_layer, c.layer);
        EXPECT_EQ(quantity.has_translucency, c.translucency);
        EXPECT_EQ(quantity.kind, c.kind);
        EXPECT_EQ(quantity.count, c.count);
    }
}

// Returns "none" when the call fails and an empty text when it succeeds without finding
// attributes, so the two can be told apart. The loop and the last DeleteMemory run after a failure
// too, so GetAttributes has to set the count and the pointer in that case as well.
std::string attributes_of(UG_ENTITY* object, UG_ATTRIBUTE_SOURCE source) {
    std::int32_t count;
    UG_OBJECT_ATTRIBUTE* attributes;
    std::string text = object->GetAttributes(source, count, attributes) == VORAN_OK ? "" : "none";
    for (std::int32_t i = 0; i < count; i++) {
        text += std::string(attributes[i].title) + "=" + attributes[i].value.text + " ";
        for (char* part : {attributes[i].title, attributes[i].category, attributes[i].value.text}) VORAN::DeleteMemory(part);
    }
    VORAN::DeleteMemory(attributes);
    return text;
}

TEST_F(assembly_test, inherits_attributes) {
    part_writer bolt;
    bolt.store(1).add("ES_part_attribute").H().S().D().b(0, 0).attribute("C", "part").attribute("B", "part");
    folder.write("bolt.prt", bolt);
    part_writer part{.file_name = "top.prt"};
    assembly_writer(part, {{"bolt.prt"}, {"missing.prt"}});
    part.store(6).declare("OCC_part_occurrence").objects[1].attribute("A", "component");
    part.store(6).declare("OCC::BasicInstance").objects[0].attribute("B", "instance").attribute("A", "instance");
    folder.write("top.prt", part);
    UG_COMPONENT* component = child(folder.open("top.prt"), 0);
    UG_ENTITY *entity = component->GetEntity(), *instance = component->GetInstance()->GetEntity();
    // A title is looked up first in the component, then in the instance, then in the part: A is in
    // the first two and comes from the component, B is in the last two and comes from the
    // instance. The result is sorted by title, although the part has C before B. An instance asked
    // for the attributes of its instance fails, whereas a reference set is merely empty.
    const struct {
        UG_ATTRIBUTE_SOURCE source;
        const char *of_component, *of_instance;
    } cases[] = {
        {UG_ATTRIBUTES_OF_PART, "B=part C=part ", "B=part C=part "},
        {UG_ATTRIBUTES_OF_INSTANCE, "A=instance B=instance ", "none"},
        {UG_ATTRIBUTES_OF_REFERENCE_SET, "", ""},
        {UG_ATTRIBUTES_OWN, "A=component ", "A=instance B=instance "},
        {UG_ATTRIBUTES_ALL, "A=component B=instance C=part ", "A=instance B=instance C=part "},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(attributes_of(entity, c.source), c.of_component) << c.source;
        EXPECT_EQ(attributes_of(instance, c.source), c.of_instance) << c.source;
    }
    EXPECT_EQ(attributes_of(child(VORAN::GetRootComponent(0), 1)->GetEntity(), UG_ATTRIBUTES_ALL), "");
}

}  // namespace
}  // namespace voran
