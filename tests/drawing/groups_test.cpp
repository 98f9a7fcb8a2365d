/*
 * Checks how groups, their members and the groups above them find each other, and that members
 * which are not read with the part are completed on demand. The tests write GROUP records and join
 * them with two kinds of links, one for each direction.
 */
#include "drawing/groups.h"

#include "annotation/made_annotation.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// The first key links a group to what it holds, the second links a group to one that holds it.
constexpr std::uint32_t members = 0x88010601, groups_above = 0xA8010601;
constexpr std::string_view layout = "H S D 24+:h 31+:(i b) 21+:b'cleared' 24+:b 30+:b 31+:b";

// An inner group with a point, in two outer ones.
TEST(groups, know_their_members_and_who_holds_them) {
    part_writer writer;
    record_writer& point = add_geometry(writer, "POINT").d(1, 2, 3).c("");
    // The inner group is added before the outer ones, and the test relies on this order when it
    // takes all[0] and all[1]. The stored 1 comes out as 0 from GetClearedFlag, and a group
    // without it gives 1.
    record_writer& inner = writer.store(1).add("GROUP").layout(layout, {{"cleared", 1}}).name("inner");
    link_object(inner, members, point);
    for (int i = 0; i < 2; i++) {
        record_writer& outer = writer.store(1).add("GROUP").layout(layout, {});
        link_object(outer, members, inner);
        link_object(inner, groups_above, outer);
    }
    made_part made(writer);

    const auto& all = made.part.objects_of_type(UG_TYPE_GROUP);
    ASSERT_EQ(all.size(), 3u);
    UG_GROUP *first = UG_GROUP::cast(all[0]), *second = UG_GROUP::cast(all[1]);
    EXPECT_STREQ(first->GetName(), "inner");
    EXPECT_EQ(second->GetName(), nullptr);
    ASSERT_EQ(first->GetMembers()->GetCount(), 1);
    EXPECT_EQ(first->GetMembers()->GetItem(0), made.first(UG_TYPE_POINT));
    EXPECT_EQ(first->GetDisplayableSubgroups()->GetCount(), 0);
    EXPECT_EQ(second->GetDisplayableSubgroups()->GetItem(0), all[0]);
    EXPECT_EQ(first->IsTopLevel(), 0);
    EXPECT_EQ(second->IsTopLevel(), 1);
    EXPECT_EQ(first->GetClearedFlag(), 0);
    EXPECT_EQ(second->GetClearedFlag(), 1);

    // The point has no link back to its group, so the answer can only come from the group's own
    // link to its member.
    EXPECT_EQ(made.first(UG_TYPE_POINT)->GetGroups()->GetItem(0), all[0]);
    EXPECT_EQ(all[0]->GetGroups()->GetCount(), 2);
}

// Notes are not read with the part.
TEST(groups, give_their_members_complete) {
    annotation_writer writer(33);
    record_writer& note = writer.add("Annot::BasicNote", "$note");
    link_object(writer.part.store(1).add("GROUP").layout(layout, {}), members, note);
    made_part made(writer.part);
    // The test loads no family by itself; asking for the member has to be enough to learn that it
    // is a note.
    UG_ENTITY* member = UG_GROUP::cast(made.first(UG_TYPE_GROUP))->GetMembers()->GetItem(0);
    ASSERT_TRUE(member);
    EXPECT_EQ(member->GetSubtype(), UG_ANNOTATION_NOTE);
}

}  // namespace
}  // namespace voran
