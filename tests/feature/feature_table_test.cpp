/*
 * Checks the table of features that a host asks by id, on a small part that the fixture writes
 * anew for each test. The part mixes features that a host sees with three that it does not, and
 * their sequence numbers differ from their order in the file. The tests read the lists, step from
 * feature to feature, and try ids and indices that do not fit.
 */
#include "made_feature.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

using ids = std::vector<std::uint32_t>;

ids ids_of(UG_FEAT_ITERATOR* list) {
    ids found;
    for (std::int32_t i = 0; i < list->GetCount(); i++) found.push_back(list->GetFeatureId(i));
    return found;
}

const written_parameters plain = {"made_by_a_later_release", "d"};
stored_value made(const record_writer& feature) { return stored_value::of("SLAVE_FEATURE", {{"feature", feature}}); }

// Members are initialised in the order of declaration, and each record is written by its member's
// initialiser. So part must stay behind the records that it reads, and moving a record changes the
// file order that the tests expect.
struct feature_table : testing::Test {
    part_writer writer{.version = 33};
    record_writer& curve = writer.store(1).add("Line").layout("S", {});
    record_writer& second = add_feature(writer, "A later type", plain, {{"sequence", 8}});
    record_writer& sketch = add_feature(writer, "SKETCH", plain, {{"sequence", 6}});
    record_writer& without_type = add_feature(writer, "", {}, {{"sequence", 7}});
    record_writer& packed = add_feature(writer, "SIMPLE HOLE", plain, {{"sequence", 9}});
    // Shares the sequence number 9 with packed, which is its output. A step on from 8 must land
    // here and not on the hole inside.
    record_writer& package = add_feature(writer, "HOLE PACKAGE", {"BREP_PARMS", ""},
                                         {{"sequence", 9}, {"status", 4}, {"outputs", stored_value::list({made(packed)})}});
    record_writer& single = add_feature(writer, "SIMPLE HOLE", plain, {{"sequence", 3}});
    record_writer& instance = add_feature(writer, "INSTANCE", plain, {{"sequence", 5}});
    made_part part{writer};
    UG_FEATURES* features = nullptr;

    void SetUp() override { ASSERT_EQ(part.part.answers()->GetFeatures(&features), VORAN_OK); }
    static std::uint32_t id(const record_writer& record) { return static_cast<std::uint32_t>(record.number()); }
    std::int32_t next(const record_writer& of) {
        // No test expects -7, so it shows up if the call leaves the argument alone.
        std::int32_t found = -7;
        EXPECT_EQ(features->GetNextFeature(id(of), found), 1);
        return found;
    }
    std::int32_t previous(const record_writer& of) {
        std::int32_t found = -7;
        EXPECT_EQ(features->GetPreviousFeature(id(of), found), 1);
        return found;
    }
};

TEST_F(feature_table, lists_what_hosts_see_in_the_order_of_the_file) {
    // The sketch, without_type and packed are left out. File order puts second, with number 8,
    // before single, with number 3.
    const ids expected = {id(second), id(package), id(single), id(instance)};
    EXPECT_EQ(ids_of(features->GetFeatures()), expected);
    UG_FEATURE_ITERATOR* list = nullptr;
    ASSERT_EQ(part.part.answers()->GetFeatureIterator(&list), VORAN_OK);
    ASSERT_EQ(list->GetCount(), 4);
    std::int32_t kind = -7;
    EXPECT_EQ(list->GetFeature(1)->GetKind(kind), VORAN_OK);
    EXPECT_EQ(kind, UG_FEATURE_KIND_HOLE_PACKAGE);
    // With four features the last index is 3. Outside the range the answer is null, or 0 for an
    // id.
    EXPECT_EQ(list->GetFeature(4), nullptr);
    EXPECT_EQ(features->GetFeatures()->GetFeatureId(-1), 0u);
}

TEST_F(feature_table, knows_a_feature_by_its_id) {
    std::int32_t number = 0, code = 0;
    std::uint32_t flag = 7;
    char* name = nullptr;
    // Although packed is missing from the lists, its id still gets answers.
    EXPECT_EQ(features->GetSequenceNumber(id(packed), number), 1);
    EXPECT_EQ(features->GetTypeCode(id(packed), code), 1);
    EXPECT_EQ(features->GetStatusFlag(id(package), flag), 1);
    EXPECT_EQ(features->GetTypeName(id(second), name), 1);
    EXPECT_EQ(number, 9);
    EXPECT_EQ(code, 1017);
    EXPECT_EQ(flag, 1u);
    EXPECT_STREQ(name, "A later type");
    VORAN::DeleteMemory(name);

    // The sketch is not known by its id at all. Here name still holds the freed address, so the
    // null must come from the call.
    EXPECT_EQ(features->GetTypeName(id(sketch), name), -1);
    EXPECT_EQ(name, nullptr);
    EXPECT_EQ(features->GetRecord(id(sketch)), nullptr);
    UG_FEAT_LINKED_BODY linked{&part.answers, nullptr};
    EXPECT_EQ(features->GetLinkedBody(id(single), linked), -1);
    EXPECT_FALSE(linked.part);
    EXPECT_EQ(features->GetAuxValue(id(sketch)), UINT32_MAX);
}

TEST_F(feature_table, clears_what_consists_of_pointers) {
    // Block is deduced from the getter, so one lambda serves five types. Each byte is set to 1
    // first, so that only the call can have cleared the block.
    auto expect_cleared = [&]<class Block>(std::int32_t (UG_FEATURES::*getter)(std::uint32_t, Block&)) {
        Block block, none{};
        std::memset(&block, 1, sizeof block);
        EXPECT_EQ((features->*getter)(id(single), block), -1);
        EXPECT_EQ(std::memcmp(&block, &none, sizeof block), 0);
    };
    expect_cleared(&UG_FEATURES::GetOffset);
    expect_cleared(&UG_FEATURES::GetMirrorBody);
    expect_cleared(&UG_FEATURES::GetResizeFace);
    expect_cleared(&UG_FEATURES::GetPointSet);
    expect_cleared(&UG_FEATURES::GetLinkedBody);
}

TEST_F(feature_table, steps_from_number_to_number) {
    // Steps go by sequence number: 3, 8, 9. The numbers 5, 6 and 7 of instance, sketch and
    // without_type are passed over.
    EXPECT_EQ(next(single), static_cast<std::int32_t>(id(second)));
    EXPECT_EQ(next(second), static_cast<std::int32_t>(id(package)));
    EXPECT_EQ(next(package), -1);
    EXPECT_EQ(previous(second), static_cast<std::int32_t>(id(single)));
    EXPECT_EQ(previous(single), -1);
    // The instance is listed but takes no part in the steps. It gets 0, not the -1 that marks
    // either end.
    EXPECT_EQ(next(instance), 0);
}

TEST_F(feature_table, refuses_when_the_document_is_not_active) {
    // The table was fetched while the document was active, and the pointer stays usable. Its calls
    // now refuse one by one: the number keeps its 7, and the list is empty, not null.
    part.document.set_active(false);
    std::int32_t number = 7;
    EXPECT_EQ(features->GetSequenceNumber(id(single), number), VORAN_DOCUMENT_NOT_ACTIVE);
    EXPECT_EQ(number, 7);
    EXPECT_EQ(features->GetFeatures()->GetCount(), 0);
    EXPECT_EQ(features->GetRecord(id(single)), nullptr);
    EXPECT_EQ(part.part.answers()->GetFeatures(&features), VORAN_DOCUMENT_NOT_ACTIVE);
}

}  // namespace
}  // namespace voran
