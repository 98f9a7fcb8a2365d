/*
 * Runs out of memory on purpose, at one allocation after the other, and checks that the library
 * neither throws, nor leaks, nor loses later answers. The replaced operators new and delete keep
 * two counters: in_use for blocks still held and left for the allocations until one fails.
 * fail_allocation sets left around a piece of work, and fail_each_allocation repeats that until
 * the work gets through. The tests that open files close them with Terminate, so that the next
 * round starts afresh. Neither counter is atomic, so they count right only while one thread
 * allocates.
 */
#include "annotation/made_annotation.h"
#include "api/part_answers.h"
#include "assembly/made_assembly.h"
#include "feature/made_parameters.h"
#include "material/made_material.h"
#include "object/host_memory.h"
#include "object/object_class.h"
#include "support/ask.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <new>

namespace {

std::size_t in_use = 0;       // blocks that were not freed yet
std::size_t left = SIZE_MAX;  // allocations before the one that fails

}  // namespace

void* operator new(std::size_t size) {
    // When left is 0 this allocation fails, and the decrement wraps left to SIZE_MAX, so just one
    // fails and the following ones work again. The extra byte is there because malloc(0) may
    // return null, which would look like a failure.
    void* memory = left-- == 0 ? nullptr : std::malloc(size + 1);
    if (!memory) throw std::bad_alloc();
    in_use++;
    return memory;
}
// Goes through the throwing operator, so these allocations are counted and can fail as well, but
// with null instead of an exception.
void* operator new(std::size_t size, const std::nothrow_t&) noexcept try {
    return operator new(size);
} catch (const std::bad_alloc&) {
    return nullptr;
}
void operator delete(void* memory) noexcept {
    if (memory) in_use--;
    std::free(memory);
}
// The compiler may call this form when it knows the size; it has to reach the same counter and the
// same free.
void operator delete(void* memory, std::size_t) noexcept { operator delete(memory); }

namespace voran {
namespace {

// False when the work makes fewer allocations.
template <class Work> bool fail_allocation(std::size_t number, Work work) noexcept {
    left = number;
    work();
    // After a failure left has wrapped and is near SIZE_MAX; otherwise it is at most number. With
    // number 3 and five allocations the fourth fails and left ends at SIZE_MAX - 1, which gives
    // true. With two allocations left ends at 1, which gives false. The exchange also switches
    // failing off for the code that follows.
    return std::exchange(left, SIZE_MAX) > SIZE_MAX / 2;
}

// Does the work again and again. Each time a later allocation fails, until none does. An exception that leaves it ends the test.
template <class Work> void fail_each_allocation(Work work) noexcept {
    std::size_t number = 0;
    while (fail_allocation(number++, work)) {}
}

// Results are not looked at, since a failure may be the right answer; what counts is that nothing
// is thrown and that nothing stays behind.
void ask_file(const wchar_t* path) {
    host_copies copies;  // what a host would free
    std::int32_t count;
    char** names;
    std::uint32_t size;
    char* image;
    VORAN::ValidateUgFile(path);
    VORAN::GetChildDocuments(path, count, names);
    VORAN::GetRefSetNames(path, count, names);
    VORAN::GetPreviewBuffer(path, size, image);
}

// Loads again what failed. The assembly still has the components that it found at first.
void open_file(const wchar_t* path) {
    VORAN::OpenFile(path, VORAN_LOAD_COMPONENT_PARTS, nullptr, nullptr);
    VORAN::GetRootPart(0);
    for (std::int32_t i = VORAN::GetNumOfAllParts(0) - 1; i >= 0; i--)
        if (UG_PART* part = VORAN::GetPartByIndex(i, 0)) part->Load(VORAN_LOAD_COMPONENT_PARTS);
    UG_COMPONENT* root = VORAN::GetRootComponent(0);
    UG_ITERATOR* children = root ? root->GetChildren() : nullptr;
    if (UG_COMPONENT* child = children ? UG_COMPONENT::cast(children->GetItem(0)) : nullptr) {
        child->GetReferenceSetName();
        child->GetPart();
    }
    VORAN::GetBom(0);
}

// Expects an open document, as it uses the root part without a test. Work with n allocations runs
// n + 1 times from its start, so small pieces save much: 1000 allocations at once mean 1001 long
// runs, ten pieces of 100 mean 101 short runs each.
void ask_document_in_pieces() {
    UG_PART& part = *VORAN::GetRootPart(0);
    auto ask_each = [&](auto ask) {
        fail_each_allocation([&] {
            part.Load(VORAN_LOAD_COMPONENT_PARTS);  // reads again what failed before
            ask();
        });
    };
    ask_each([&] { ask_part(part); });
    ask_each([&] { ask_components(VORAN::GetRootComponent(0)); });
    for (ug_entity* object : all_objects(part_behind(part))) ask_each([&] { ask_object(*object); });
}

TEST(memory, may_run_out_at_any_time) {
    part_folder folder;
    part_writer bolt;
    bolt.saves = {{1557144000, "NX 12.0.0.27", "anna"}};
    bolt.store(1).add("WireFrame::Line").H().S().D(134, 41).i(0, 0).d(0, 0, 0, 1, 2, 3).c("").attribute("Material", "S235JR");
    folder.write("bolt.prt", bolt);
    folder.write("top.prt", {{"bolt.prt"}});

    for (const std::wstring& file : {wide((folder.path / "top.prt").string()), std::wstring(L"examples/bracket.prt")}) {
        std::size_t before = 0;
        for (int run = 0; run < 2; run++) {  // the first one also makes what the library keeps for good
            // Taken anew in the second run, so only what that run leaves behind counts.
            before = in_use;
            fail_each_allocation([&] { ask_file(file.c_str()); });
            // Terminate is part of the failing work too, so closing is also tried on a file that
            // was opened only in part.
            fail_each_allocation([&] { open_file(file.c_str()), VORAN::Terminate(); });
            open_file(file.c_str());
            ask_document_in_pieces();
            VORAN::Terminate();
        }
        EXPECT_EQ(in_use, before);
    }
}

part_writer noted_part() {
    annotation_writer writer(34);
    record_writer& edge = writer.part.store(1).add("WireFrame::Line").H().S(0, 3).D().i(0, 0).d(0, 0, 0, 1, 2, 3).c("");
    writer.add_text_to(writer.add_label_on(edge), "60<$s>", 2, 3);
    writer.add_text_to(writer.add("Annot::BasicNote", "$note"), "OUTSIDE", 2, 3);
    // A member of a local object is not moved by itself on return, so this would copy without
    // std::move.
    return std::move(writer.part);
}

// A package with two holes, and a user-defined feature that holds it.
part_writer part_with_features() {
    // Built from the inside out: the holes first, then the package that lists them, then the
    // feature that has the package as a member, as a reference needs a record that exists.
    feature_writer writer;
    stored_value place = stored_value::of({{"position", writer.point(1, 2, 3)}, {"direction", writer.point(0, 0, -1)}});
    auto add_hole = [&](const char* diameter) {
        record_writer& hole =
            add_feature(writer.part, "SIMPLE_HOLE",
                        {"SIMPLE_HOLE_PARMS",
                         "$hole'hole' r'diameter' r r",
                         {{"hole", stored_value::of({{"place", place}})}, {"diameter", writer.named(6.6, diameter)}}});
        record_writer& point = add_geometry(writer.part, "POINT").d(4, 5, 6).c("");
        return stored_value::of("EntityFeatureMap", {{"hole", hole}, {"point", writer.object(point)}});
    };
    stored_value holes = stored_value::list({add_hole("p1"), add_hole("p2")});
    record_writer& package = add_feature(writer.part, "HOLE PACKAGE",
                                         {"ModlFeature::HolePackageParms",
                                          "r [<EntityFeatureMap: r'hole' r'point' i i b>]'holes' 3<None: > <None: > r 5i",
                                          {{"holes", holes}}});
    add_feature(writer.part, "UDF_DEF",
                {"UDFS_def_parms",
                 "16d [r]'members' [<FSET_exp: r'expression' s'text'>]'values' i b [r] [s] b [b] s i <None: >",
                 {{"members", stored_value::list({package})},
                  {"values", stored_value::list(
                                 {stored_value::of("FSET_exp", {{"expression", writer.named(4, "size")}, {"text", "Size?"}})})}}})
        .name("clip");
    return std::move(writer.part);
}

part_writer steel_part() {
    part_writer writer;
    record_writer& category = writer.store(1).add("Part::PropTableEntity::Property");
    category.layout("s'name' <Part::PropTable::TextValue: s'value' b>'value' <None: > 3b",
                    {{"name", "Category"}, {"value", stored_value::of("Part::PropTable::TextValue", {{"value", "METAL"}})}});
    record_writer& table = writer.store(1)
                               .add("Part::PropTableEntity::PropTable")
                               .layout("s [r]'properties' i", {{"properties", stored_value::list({category})}});
    writer.store(1).add("PHYS_material").layout("H S s r'table' x i i b", {{"table", table}}).name("STEEL");
    return writer;
}

// With two lights on a view, and a component whose part is loaded when somebody asks for it
part_writer lit_assembly() {
    part_writer writer{.file_name = "part.prt"};
    // The test that uses this part has to write bolt.prt to the same folder.
    assembly_writer(writer, {{"bolt.prt"}});
    record_writer links;
    links.i(0x08015F41).b(1).i(2);
    for (const char* name : {"Sun", "Lamp"}) {
        record_writer& light = writer.store(1).add("LIGHT_source").H().S().name(name);
        light.area("RM_one_complex_record_area",
                   record_writer().i(0).c("LIGHT").d(0.7, 1, 1, 1, 0, 0, 200, 1, 2, 3, 0, 0, 0, 0).i(1, 1, 0, 0, 0, 0));
        links.r(light);
    }
    writer.store(1).add("VIEW_base").H().S(7).area("RM_link_record_area", links);
    return writer;
}

// Notes, materials, views, components and features, with all that they tell
void ask_lists() {
    UG_PART* part = VORAN::GetRootPart(0);
    if (!part) return;
    for (std::uint32_t type : {UG_TYPE_ANNOTATION, UG_TYPE_MATERIAL, UG_TYPE_VIEW}) {
        UG_ITERATOR* list;
        part->GetObjects(type, &list);
        for (std::int32_t i = 0; list && i < list->GetCount(); i++) ask_object(*list->GetItem(i));
    }
    UG_FEATURES* features;
    if (part->GetFeatures(&features) == VORAN_OK) ask_features(*features);
    ask_components(VORAN::GetRootComponent(0));
}

TEST(memory, takes_nothing_but_one_answer_when_it_runs_out) {
    part_folder folder;
    folder.write("bolt.prt", noted_part());
    for (auto make : {noted_part, part_with_features, steel_part, lit_assembly}) {
        folder.write("part.prt", make());
        // The file is opened with failing switched off, so only the questions are hit. The answers
        // of the failing pass are taken away in between, which leaves those of the second pass to
        // be compared: what failed once must answer in full the next time.
        auto ask_anew = [&](std::size_t failing) {
            VORAN::OpenFile(wide((folder.path / "part.prt").string()).c_str(), VORAN_LOAD_COMPONENT_PARTS, nullptr, nullptr);
            bool has_failed = fail_allocation(failing, ask_lists);
            take_answers();
            ask_lists();
            VORAN::Terminate();
            return has_failed;
        };
        // SIZE_MAX / 2 is out of reach, so nothing fails here and the number of answers becomes
        // the measure for the rounds below.
        ask_anew(SIZE_MAX / 2);
        const std::size_t all = take_answers();
        for (std::size_t number = 0; ask_anew(number); number++) ASSERT_EQ(take_answers(), all) << number;
    }
}

// The first expression that is asked for makes the list by which all are found.
TEST(memory, may_run_out_when_an_array_gives_its_expression) {
    feature_writer writer;
    add_feature(writer.part, "LINEAR_ISET",
                {"LINEAR_ISET_PARMS", "r'count' 11r <None: > 2i b", {{"count", writer.named(3, "count")}}});
    part_folder folder;
    folder.write("part.prt", std::move(writer.part));
    const std::wstring path = wide((folder.path / "part.prt").string());
    // Set by the last round, in which nothing fails. The document is closed by then, so the
    // pointer is only tested and not followed.
    UG_PART_EXPRESSION* count = nullptr;
    auto ask_anew = [&] {
        VORAN::OpenFile(path.c_str(), VORAN_LOAD_COMPONENT_PARTS, nullptr, nullptr);
        UG_FEATURE_ITERATOR* features = nullptr;
        if (UG_PART* part = VORAN::GetRootPart(0)) part->GetFeatureIterator(&features);
        if (features) UG_FEATURE_RECTANGULAR_ARRAY::cast(features->GetFeature(0))->GetXCountExpression(count);
        VORAN::Terminate();
    };
    ask_anew();  // also makes what the library keeps for good
    fail_each_allocation(ask_anew);
    EXPECT_TRUE(count);
}

// The sub-assembly has one more bolt than the assembly knows.
TEST(memory, may_run_out_when_components_arrive) {
    part_folder folder;
    folder.write("bolt.prt", part_writer{});
    folder.write("box.prt", {{"bolt.prt", 1}, {"bolt.prt", 2}}, part_writer{.saves = {{100, "NX 12.0.0.27", "user"}}});
    folder.write("top.prt", {{"box.prt", 10, {{"bolt.prt", 11}}}});
    const std::wstring path = wide((folder.path / "top.prt").string());
    bool has_failed = true;
    for (std::size_t number = 0; has_failed; number++) {
        // Loading the structure only leaves box with the one bolt that top.prt tells of; Load then
        // reads box.prt, which has two. Both must be there even after an allocation failed, and
        // the part must not count as failed.
        VORAN::OpenFile(path.c_str(), VORAN_LOAD_STRUCTURE_ONLY, nullptr, nullptr);
        UG_PART* part = VORAN::GetRootPart(0);
        UG_COMPONENT* box = UG_COMPONENT::cast(VORAN::GetRootComponent(0)->GetChildren()->GetItem(0));
        EXPECT_EQ(box->GetChildren()->GetCount(), 1);
        has_failed = fail_allocation(number, [&] { part->Load(VORAN_LOAD_COMPONENT_PARTS); });
        EXPECT_EQ(part->GetErrorCode(), VORAN_OK) << number;
        EXPECT_EQ(box->GetChildren()->GetCount(), 2) << number;
        VORAN::Terminate();
    }
}

TEST(memory, may_run_out_when_a_symbol_is_asked_for_first) {
    part_writer writer;
    writer.store(1).add("SMSP_INST_combined").layout("$shown 2r [r] [r]", {}, list_of<annotation_blocks>);
    bool has_failed = true;
    for (std::size_t number = 0; has_failed; number++) {
        // A new part in each round, because what the first question makes would otherwise be there
        // already. The displayed object is not compared: what matters is that no exception leaves
        // the work.
        made_part made(writer);
        ASSERT_EQ(made.shown(UG_TYPE_PMI_INSTANCE), 1);
        auto* instance = UG_PRODUCT_DEFINITION_INSTANCE::cast(made.first(UG_TYPE_PMI_INSTANCE));
        has_failed = fail_allocation(number, [&] { instance->GetDisplayedObject(); });
    }
}

// So they can be made again where they are.
TEST(memory, is_not_needed_by_objects_that_were_not_read) {
    for (std::span<const object_class> classes : object_classes())
        for (const object_class& row : classes) {
            // One block is the object itself; a second would mean that making it allocates more.
            // The object is freed at the end of the round, before the next count is taken.
            std::size_t before = in_use;
            std::unique_ptr<ug_entity> object = row.make();
            EXPECT_EQ(in_use, before + 1) << row.names;
        }
}

}  // namespace
}  // namespace voran
