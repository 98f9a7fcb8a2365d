/*
 * The tests write small part files record by record, open them through the public interface and
 * compare the tags of the objects that come back, along with counts from sample files. Helpers
 * append sets, orders and attributes to a part_writer, whose folder then writes and opens the
 * file, so records must be complete before that step. Lists are compared as text, which checks
 * their order as well as their content. Later tests share a fixture with three instances of one
 * bolt and cover user orders, arrangements, attributes and component groups.
 */
#include "api/part_answers.h"
#include "assembly/component.h"
#include "assembly/component_order.h"
#include "geometry/body_writer.h"
#include "made_assembly.h"
#include "support/samples.h"
#include "voran/voran.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

struct reference_sets : testing::Test {
    part_folder folder;
};

// Each tag is followed by a space, so two objects give "6 8 " and an empty list gives "". The
// order of the list is kept.
std::string tags_of(UG_ITERATOR* list) {
    std::string tags;
    for (std::int32_t i = 0; i < list->GetCount(); i++) tags += std::to_string(list->GetItem(i)->GetTag()) + " ";
    return tags;
}

// A failed status is reported but does not end the test, and the list is read all the same.
std::string members(UG_REFERENCE_SET* set, std::uint32_t type) {
    UG_ITERATOR* list = nullptr;
    EXPECT_EQ(set->GetMembers(type, &list), VORAN_OK);
    return tags_of(list);
}

// Takes the first object of the type in root part 0 whose name matches exactly, case included, or
// null if there is none.
UG_ENTITY* find(std::int32_t type, const std::string& name) {
    UG_ITERATOR* all = nullptr;
    VORAN::GetRootPart(0)->GetObjects(static_cast<std::uint32_t>(type), &all);
    for (std::int32_t i = 0; i < all->GetCount(); i++)
        if (all->GetItem(i)->GetName() == name) return all->GetItem(i);
    return nullptr;
}
// The cast also receives the null of a search without result, and callers count on getting null
// back from it.
UG_REFERENCE_SET* find_set(const std::string& name) { return UG_REFERENCE_SET::cast(find(UG_TYPE_REFERENCE_SET, name)); }

TEST_F(reference_sets, of_real_files_hold_what_the_files_say) {
    const struct {
        std::string file, set;
        std::uint32_t type;
        int count;
    } cases[] = {
        {"nx4.0/kicad-packages3D-source/LED_Kingbright_KPBD-3224.prt", "MODEL", UG_TYPE_BODY, 1},
        {"nx7.0/Libin-1/Glass plate.prt", "MODEL", UG_TYPE_SHEET_BODY, 7},
        {"nx7.0/Libin-1/Glass plate.prt", "FACET", UG_TYPE_FACETED_MODEL, 8},
        {"nx7.5/Adapt-To-Write/assembly2.prt", "MODEL", UG_TYPE_COMPONENT, 4},
        {"nx12.0/ErgonomicVerticalKeyboard/CherryKey.prt", "REFERENCE", UG_TYPE_DATUM_PLANE, 6},
        {"nx12.0/ErgonomicVerticalKeyboard/ASM_MASTER_MidFingeColumn.prt", "MODEL", UG_TYPE_LINE, 26},
        {"nx12.0/ErgonomicVerticalKeyboard/ASM_MASTER_MidFingeColumn.prt", "MODEL", UG_TYPE_DIMENSION,
         0},  // seven of its sketches
        {"nx12.0/ErgonomicVerticalKeyboard/ASM_MASTER_MidFingeColumn.prt", "THREE ROWS", UG_TYPE_INSTANCE, 3},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.file + " " + c.set);
        const std::string file = sample(c.file);
        // A sample without a path is skipped, so its row neither passes nor fails.
        if (file.empty()) continue;
        VORAN::OpenFile(wide(file).c_str(), VORAN_LOAD_COMPONENT_PARTS, nullptr, nullptr);
        UG_REFERENCE_SET* set = find_set(c.set);
        UG_ITERATOR* list;
        // This has to stop the test, because the set is dereferenced next; the remaining rows are
        // then not run.
        ASSERT_TRUE(set);
        EXPECT_EQ(set->GetMembers(c.type, &list), VORAN_OK);
        EXPECT_EQ(list->GetCount(), c.count);
    }
}

// A set of kind 3 is expected not to be found by name. The fields depend on the version of the
// part, and the record is returned so that callers can append to it.
record_writer& add_empty_set(part_writer& part, const std::string& name, int kind = 0) {
    record_writer& set = part.store(1).add("Assy::ReferenceSet").H().S(kind).D().name(name);
    return set.since(35).h(0).since(31).i(0).since(18).until(28).h(-1).since(29).c("").since(21).b(0);
}

// The objects of a set stand in its linked data up to NX 5, and in a list of their own since.
template <class... T> record_writer& add_set(part_writer& part, const std::string& name, const T&... objects) {
    record_writer& set = add_empty_set(part, name);
    // The list is the number of objects followed by references to them. Versions 25 and 26 in the
    // test below stand on either side of this switch.
    if (part.version < 26)
        return set.area("RM_link_record_area", record_writer().i(0x08011CE1).b(1).i(sizeof...(T)).r(objects...));
    // The contents are added to the store that already holds the set, so the reference to the set
    // must survive that. The set is returned, not the contents, so later additions go to the set.
    return set.r(-1, part.store(1).add("Assy::ReferenceSetContents").b(1).i(sizeof...(T)).r(objects...), -1);
}

TEST_F(reference_sets, list_their_objects_by_type) {
    for (int version : {15, 18, 24, 25, 26, 30, 34, 36}) {
        SCOPED_TRACE(version);
        part_writer part{.version = version};
        add_section(part, {1001, "solid"});
        // The hidden point differs from the others in its last argument 0, and the gone body in
        // naming 0 where the solid names section 1001.
        record_writer &hidden = add_geometry(part, "POINT", 0).d(1, 0, 0).c(""),
                      &point = add_geometry(part, "POINT").d(2, 0, 0).c(""),
                      &other = add_geometry(part, "POINT").d(3, 0, 0).c(""), &solid = add_body(part, 1001, 1),
                      &gone = add_body(part, 0, 1);
        // Of these eight entries only the solid and the point may come out, each once: the hidden
        // point and the gone body are left out, the second mention of the point adds nothing, and
        // the three numbers lead to no object.
        add_set(part, "A", solid, point, hidden, gone, point, -1, -2, 1000000);
        add_set(part, "B", other, solid);
        add_empty_set(part, "hidden", 3);
        folder.write("part.prt", part);
        folder.open("part.prt");
        EXPECT_FALSE(find_set("hidden"));
        UG_REFERENCE_SET *a = find_set("A"), *b = find_set("B");
        ASSERT_TRUE(a && b);
        EXPECT_EQ(members(a, UG_TYPE_POINT), std::to_string(point.tag) + " ");
        EXPECT_EQ(members(b, UG_TYPE_POINT), std::to_string(other.tag) + " ");
        EXPECT_EQ(members(a, UG_TYPE_SOLID_BODY), std::to_string(solid.tag) + " ");
        // Both sets hold the same solid, so asking for bodies in general must give the same list.
        EXPECT_EQ(members(a, UG_TYPE_BODY), members(b, UG_TYPE_BODY));
        for (std::uint32_t type : {UG_TYPE_SHEET_BODY, UG_TYPE_LINE, UG_TYPE_INSTANCE, UG_TYPE_COMPONENT, UG_TYPE_REFERENCE_SET})
            EXPECT_EQ(members(a, type), "") << type;
        UG_ITERATOR *solids, *sheets;
        VORAN::GetRootPart(0)->GetObjects(UG_TYPE_SOLID_BODY, &solids);
        VORAN::GetRootPart(0)->GetObjects(UG_TYPE_SHEET_BODY, &sheets);
        // The gone body must be missing from the part as a whole too, as a solid and as a sheet.
        EXPECT_EQ(tags_of(solids) + "| " + tags_of(sheets), std::to_string(solid.tag) + " | ");
    }
}

// The instances 2, 3 and 4 stand behind the components 6, 7 and 8; the root component is 5.
struct assemblies_with_sets : reference_sets {
    assemblies_with_sets() {
        folder.write("bolt.prt", part_writer{});
        assembly_writer(part, {{"bolt.prt"}, {"bolt.prt"}, {"bolt.prt"}});
        // Entry 0 is the part itself, so references made with index 0 lead to objects of this same
        // file.
        model.files = {{part.file_name, "", 'O', {}}};
    }

    // Writes the part anew on each call, so a test can add records first and then open it
    // repeatedly with different load options.
    UG_COMPONENT* open(VORAN_OPTIONS load = VORAN_LOAD_COMPONENT_PARTS) {
        folder.write(part.file_name, part);
        return folder.open(part.file_name, load);
    }
    extra_object refer_to(int tag) { return model.add_reference(0, tag); }
    // The ordinary list of the set stays empty; the instances stand only in the extra area, in the
    // order of the tags. The bytes 'A', 0 in each entry name the set that the instance shows of
    // its own part.
    void add_set_with_instances(const std::string& name, std::vector<int> tags) {
        record_writer shown;
        shown.i(0x80D58CF).b(1).i(tags.size());
        for (int tag : tags) shown.c("RSINST").r(refer_to(tag)).b(1).i(2).b('A', 0).s("");
        add_set(part, name).area("RM_complex_record_area", shown);
    }

    part_writer part;
    // Refers into part, which must therefore be declared before it: members are initialised in the
    // order of their declaration.
    store_writer& model = part.store(1);
};

TEST_F(assemblies_with_sets, list_instances_and_their_components) {
    // The tag 1000 belongs to no instance and must be dropped.
    add_set_with_instances("A", {4, 2, 1000});
    open();
    UG_REFERENCE_SET* set = find_set("A");
    // GetMembers keeps the order of the set, 4 before 2, and the components follow as 8 and 6.
    // GetInstances and GetComponents give the order of the assembly instead.
    EXPECT_EQ(members(set, UG_TYPE_INSTANCE), "4 2 ");
    EXPECT_EQ(members(set, UG_TYPE_COMPONENT), "8 6 ");
    EXPECT_EQ(tags_of(set->GetInstances()), "2 4 ");
    EXPECT_EQ(tags_of(set->GetComponents()), "6 8 ");

    VORAN::SetActiveDocument(-1);
    UG_ITERATOR* list = nullptr;
    EXPECT_EQ(set->GetMembers(UG_TYPE_INSTANCE, &list), VORAN_DOCUMENT_NOT_ACTIVE);
    // Even a refused call must hand out a list, an empty one, as the count is read from it without
    // a check.
    EXPECT_EQ(list->GetCount() + set->GetInstances()->GetCount() + set->GetComponents()->GetCount(), 0);
    EXPECT_FALSE(set->GetName());
}

// Builds the chain from the bottom up, since each record refers to one made before it: manager,
// order, map, then the places of the children. In the map the parent and its places stand at the
// same position, 1, of two lists of two.
template <class... T> void add_user_order(store_writer& assembly, const record_writer& parent, const T&... children) {
    record_writer& places = assembly.add("Assy::Core::OrderHolder").b(1).i(sizeof...(T)).r(children...);
    record_writer& map = assembly.add("Assy::Core::OrderObjectMap").i(0, 0, 0).b(1).i(2).r(-1, parent).b(0).i(0);
    map.b(1).i(2).r(-1, places);
    record_writer& order = assembly.add("Assy::Core::UserDefinedComponentOrder").h(0, 0).s("mine").b(1).r(map).since(36).b(1);
    assembly.add("Assy::Core::OrderManager").b(0).r(order).s("").since(36).s("").i(0);
}

TEST_F(assemblies_with_sets, follow_the_order_of_a_user) {
    auto& components = part.store(6).declare("OCC_part_occurrence").objects;
    // Index 0 is the root and 1 to 3 are the components 6, 7 and 8, so the user's order is 8, 6,
    // 7.
    add_user_order(part.store(6), components[0], components[3], components[1], components[2]);
    add_set_with_instances("A", {2, 3, 4});
    UG_COMPONENT* root = open();
    std::uint32_t kind;
    std::uint8_t flag;
    EXPECT_EQ(VORAN::GetRootPart(0)->GetAssemblyOrder(kind, flag), VORAN_OK);
    EXPECT_EQ(kind, UG_ORDER_USER_DEFINED);
    EXPECT_EQ(flag, 1);
    EXPECT_EQ(tags_of(root->GetChildren()), "8 6 7 ");
    EXPECT_EQ(tags_of(root->GetSortedChildren()), "8 6 7 ");
    UG_REFERENCE_SET* set = find_set("A");
    // The set lists the instances 2, 3, 4, yet its members come in the user's order, which takes
    // precedence over that of the set.
    EXPECT_EQ(members(set, UG_TYPE_COMPONENT), "8 6 7 ");
    EXPECT_EQ(tags_of(set->GetInstances()), "4 2 3 ");

    UG_PART& assembly = *VORAN::GetRootPart(0);
    UG_ITERATOR* list;
    EXPECT_EQ(tags_of(assembly.GetInstances()), "4 2 3 ");
    EXPECT_EQ(tags_of(assembly.GetComponentOccurrences()), "8 6 7 ");
    EXPECT_EQ(assembly.GetObjects(UG_TYPE_COMPONENT, &list), VORAN_OK);
    EXPECT_EQ(tags_of(list), "8 6 7 ");
    EXPECT_EQ(assembly.GetObjects(UG_TYPE_INSTANCE, &list), VORAN_OK);
    EXPECT_EQ(tags_of(list), "4 2 3 ");
}

// Only the second arrangement counts, and in it what has the code 0.
TEST_F(assemblies_with_sets, know_what_an_arrangement_places) {
    store_writer& assembly = part.store(6);
    auto& instances = assembly.declare("OCC::BasicInstance").objects;
    // Stored before the first arrangement because that one refers to it; it is second in the chain
    // that starts at the manager.
    record_writer& second = assembly.add("CONFG_configuration").h(0, 0).r(-1, -1, -1).s("").r(-1, -1, -1).b(0).i(0);
    record_writer& first = assembly.add("CONFG_configuration").h(0, 0).r(-1, -1, -1).s("").r(second, -1, -1).b(0).i(0);
    assembly.add("CONFG_manager").r(-1, -1, -1, first, -1, -1, -1, -1);
    auto add = [&](const record_writer& arrangement, const record_writer& instance, int code) {
        assembly.add("CONFG_component_data").h(0, 0).r(arrangement, -1, -1).s("").r(-1).h(0).r(instance).i(6, 0, code, 0, 0);
    };
    // The first line of data is in the wrong arrangement and the third has the code 1, which
    // leaves only the instance at index 1.
    add(first, instances[0], 0), add(second, instances[1], 0), add(second, instances[2], 1);
    UG_COMPONENT* root = open();
    EXPECT_EQ(arranged_components(part_behind(*VORAN::GetRootPart(0))),
              std::unordered_set<const ug_component*>({static_cast<ug_component*>(child(root, 1))}));
}

// Since NX 1872 the name of a part reference may hold the ids of all components below it.
TEST_F(reference_sets, follow_ids_in_part_references) {
    // The children 3, 4 and 5 have the ids 10, 20 and 30, so 20/30/10 gives 4 5 3. In 30/40/20 the
    // id 40 is unknown, and child 3, which is not named, takes its place. Two ids for three
    // children, or none, leave the user's order in force.
    const struct {
        const char *ids, *children;
    } cases[] = {
        {"a/b/20/30/10", "4 5 3 "},
        {"a/b/30/40/20", "5 3 4 "},
        {"a/b/30/10", "4 3 5 "},
        {"", "4 3 5 "},
    };
    for (const auto& c : cases) {
        part_writer part{.version = 36};
        store_writer& assembly = part.store(6);
        assembly.files = {{"bolt.prt", "", 'O', {}}};
        assembly.declare("OCC::BasicInstance", "OM::TaggedObject");
        record_writer *root = &assembly.add("OCC_part_occurrence"), *children[3];
        // All records are created before they are filled, as parent and siblings refer to each
        // other. Their order of creation gives the children the tags 3, 4 and 5.
        for (record_writer*& child : children) child = &assembly.add("OCC_part_occurrence");
        record_writer& reference = assembly.add("OCC_part_reference").H().S().D().s("").s("").r(-1);
        reference.option("OCC_part_reference", "name", "OM::OptStringValue", record_writer().s(c.ids));
        write_component(*root, {}, {.first_child = children[0]}, -1, reference);
        for (int i = 0; i < 3; i++)
            write_component(*children[i], {}, {.parent = root, .next_sibling = i < 2 ? children[i + 1] : nullptr},
                            assembly.add_reference(0, 10 * (i + 1)), -1);
        // Names only the second and the first child; the third, left out, comes last, which gives
        // 4 3 5.
        add_user_order(assembly, *root, *children[1], *children[0]);
        folder.write("top.prt", part);
        EXPECT_EQ(tags_of(folder.open("top.prt")->GetChildren()), c.children) << c.ids;
    }
}

// Inside of a sub-assembly the set that lists an instance tells what it shows.
TEST_F(assemblies_with_sets, choose_what_their_instances_show) {
    part_writer bolt;
    add_empty_set(bolt, "A").r(-1, -1, -1);
    folder.write("bolt.prt", bolt);
    add_set_with_instances("B", {2});
    folder.write(part.file_name, part);
    // Makes three levels: top, the sub-assembly with the set B, and the bolt with the set A.
    folder.write("top.prt", {{part.file_name}});
    UG_PART* sub_assembly = child(folder.open("top.prt"), 0)->GetPart();
    UG_ITERATOR *sets, *instances;
    ASSERT_EQ(sub_assembly->GetObjects(UG_TYPE_REFERENCE_SET, &sets), VORAN_OK);
    ASSERT_EQ(sub_assembly->GetObjects(UG_TYPE_INSTANCE, &instances), VORAN_OK);
    UG_INSTANCE* instance = UG_INSTANCE::cast(instances->GetItem(0));
    EXPECT_STREQ(instance->GetReferenceSet()->GetName(), "Entire Part");
    // Called for its effect, not its result: before it the instance shows "Entire Part", after it
    // the set A.
    members(UG_REFERENCE_SET::cast(sets->GetItem(0)), UG_TYPE_INSTANCE);
    EXPECT_STREQ(instance->GetReferenceSet()->GetName(), "A");
}

// Prints title and text in the order received. It dereferences the text, so it suits only
// attributes that have one.
std::string attributes_from(UG_ENTITY* set, int source) {
    std::string text;
    for (const ug_attr* attribute : dynamic_cast<ug_entity_details*>(set)->attributes_from(source))
        text += std::string(title_of(*attribute)) + "=" + *attribute->text + " ";
    return text;
}

TEST_F(assemblies_with_sets, inherit_the_attributes_of_the_part) {
    model.add("ES_part_attribute").H().S().D().b(0, 0).attribute("A", "part").attribute("B", "part");
    // B stands in both the part and the sets, to show which wins: the set's own value does when
    // all attributes are asked for.
    for (const char* name : {"MODEL", "Empty"}) add_set(part, name).attribute("C", "set").attribute("B", "set");
    open();
    UG_ENTITY *set = find(UG_TYPE_REFERENCE_SET, "MODEL"), *empty = find(UG_TYPE_REFERENCE_SET, "Empty");
    EXPECT_EQ(attributes_from(set, UG_ATTRIBUTES_OF_PART), "B=part A=part ");
    EXPECT_EQ(attributes_from(set, UG_ATTRIBUTES_OWN), "B=set C=set ");
    EXPECT_EQ(attributes_from(set, UG_ATTRIBUTES_ALL), "A=part B=set C=set ");
    // The set named Empty inherits nothing, and asking for all gives nothing either, although it
    // was written with the same attributes as MODEL.
    EXPECT_EQ(attributes_from(empty, UG_ATTRIBUTES_OF_PART) + attributes_from(empty, UG_ATTRIBUTES_ALL), "");
    for (int source : {UG_ATTRIBUTES_OF_INSTANCE, UG_ATTRIBUTES_OF_REFERENCE_SET})
        EXPECT_THROW(attributes_from(set, source), VORAN_ERROR);
}

TEST_F(assemblies_with_sets, choose_components_by_name) {
    // Spreads the members over two lists. The -1, the -2 and the instance 2 must not appear among
    // the members.
    auto add_group = [&](const char* name, int first, int second) {
        model.add("CSET").H().S().name(name).b(1).i(3).r(-1, refer_to(first), -2).b(1).i(2).r(refer_to(second), refer_to(2)).h(0);
    };
    add_group("ALLCOMPONENTS", 6, 7);
    add_group("CurrentComponents", 6, 7);
    add_group("CURRENTCOMPONENTS", 6, 5);
    add_group("mine", 6, 5);
    // ALLCOMPONENTS and CURRENTCOMPONENTS give the root 5 instead of what they store.
    // CurrentComponents, which differs only in case, gives its stored 6 and 7, but nothing when
    // only the structure is loaded. An ordinary name gives its stored members either way.
    const struct {
        VORAN_OPTIONS load;
        const char *name, *members;
    } cases[] = {
        {VORAN_LOAD_COMPONENT_PARTS, "ALLCOMPONENTS", "5 "},
        {VORAN_LOAD_STRUCTURE_ONLY, "ALLCOMPONENTS", "5 "},
        {VORAN_LOAD_COMPONENT_PARTS, "CurrentComponents", "6 7 "},
        {VORAN_LOAD_STRUCTURE_ONLY, "CurrentComponents", ""},
        {VORAN_LOAD_COMPONENT_PARTS, "CURRENTCOMPONENTS", "5 "},
        {VORAN_LOAD_STRUCTURE_ONLY, "CURRENTCOMPONENTS", "5 "},
        {VORAN_LOAD_COMPONENT_PARTS, "mine", "6 5 "},
        {VORAN_LOAD_STRUCTURE_ONLY, "mine", "6 5 "},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        open(c.load);
        UG_COMPONENT_GROUP* group = UG_COMPONENT_GROUP::cast(find(UG_TYPE_COMPONENT_GROUP, c.name));
        ASSERT_TRUE(group);
        std::string tags;
        UG_ENTITY* member;
        // The first index past the end fails, which ends the loop.
        for (std::int32_t i = 0; group->GetMember(i, &member) == VORAN_OK; i++) tags += std::to_string(member->GetTag()) + " ";
        EXPECT_EQ(tags, c.members);
        // Each tag here has one digit and a space, so the text is twice as long as the count; tags
        // from 10 on would break this.
        EXPECT_EQ(group->GetCount() * 2, tags.size());
        // A negative index must fail and also reset the pointer, which may still hold a value from
        // before.
        EXPECT_EQ(group->GetMember(-1, &member), VORAN_INVALID_PARAMETER);
        EXPECT_FALSE(member);
    }
}

}  // namespace
}  // namespace voran
