/*
 * Writes small stores in several versions, byte orders and packings and checks that the class
 * table finds the same classes, objects, tags and shared texts in them. A table is built from the
 * bytes and a version, then read_objects is called, and read_tags after it where tags are needed.
 * Objects are then addressed by one index that runs through all classes in turn. The later tests
 * feed it wrong versions, false counts and damaged bytes.
 */
#include "reader/class_table.h"

#include "object/guard.h"
#include "support/damage.h"
#include "support/store_writer.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// Each form gives the version, whether it is big-endian and whether it is packed. Packing is tried
// from version 31 on, and 18 is the one version here without a list of optional members.
const section_form forms[] = {
    {18, false, false, ""}, {20, true, false, ""}, {24, false, false, ""}, {27, true, false, ""},
    {31, false, true, ""},  {33, true, false, ""}, {34, true, true, ""},   {36, false, true, ""},
};

std::string text_of(const section_form& form) {
    return "version " + std::to_string(form.version) + (form.is_big_endian ? ", big-endian" : "") +
           (form.is_packed ? ", packed" : "");
}

// Two lines, an object without a tag, and a point with the tag of the second line.
store_writer make_store() {
    // The order of these calls sets the indexes that the tests use: 0 and 1 are the lines, 2 is
    // the Relation and 3 the point. PLANE has no objects and so takes no index.
    store_writer store(1, 1);
    store.add("LINE").i(11);
    store.add("LINE").i(12);
    store.declare("PLANE", "OM::TaggedObject");
    store.declare("Relation").objects.emplace_back().i(13);
    store.add("POINT").i(14).tag = 3;
    store.member_number("LINE", "m_length");
    store.add_reference(0, 77);
    return store;
}

TEST(class_table, knows_the_objects_of_each_class) {
    for (const section_form& form : forms) {
        SCOPED_TRACE(text_of(form));
        auto bytes = make_store().bytes(form);
        class_table table(bytes, form.version, form.is_big_endian);
        table.read_objects();
        table.read_tags();
        EXPECT_EQ(table.is_packed, form.is_packed);
        EXPECT_EQ(table.object_count(), 4u);
        EXPECT_EQ(table.extra_count(), 1u);
        EXPECT_EQ(table.find_class("PLANE")->count, 0u);
        EXPECT_EQ(table.find_class("LINES"), nullptr);
        // The writer is given a member in every form, but below version 20 the table has none, and
        // the loop that follows then has nothing to check.
        ASSERT_EQ(table.members.size(), form.version < 20 ? 0u : 1u);
        for (const optional_member& m : table.members) EXPECT_TRUE(m.owner == "LINE" && m.member == "m_length");

        const struct {
            std::string_view name;
            std::int32_t tag, value;
        } objects[] = {{"LINE", 2, 11}, {"LINE", 3, 12}, {"Relation", 0, 13}, {"POINT", 3, 14}};
        // Tag 0 stands for an object without a tag, as the Relation shows.
        for (std::uint32_t i = 0; i < 4; i++) {
            EXPECT_EQ(table.classes[static_cast<std::size_t>(table.class_of(i))].name, objects[i].name);
            EXPECT_EQ(table.tag(i), objects[i].tag);
            ug_om_stream object = table.object_bytes(i);
            EXPECT_EQ(object.read_int32(), objects[i].value);
            // Each object holds one number and nothing else, so bytes left over would mean that
            // its end was set too far, into the next object.
            EXPECT_EQ(object.left(), 0u);
        }
        EXPECT_EQ(table.object_with_tag(2), 0u);
        EXPECT_EQ(table.object_with_tag(3), 3u);  // the later one
        EXPECT_EQ(table.object_with_tag(4), std::nullopt);
    }
}

TEST(class_table, leaves_out_parts_of_other_objects) {
    store_writer store = make_store();
    // The class claims three objects, but they are parts of others and have no place in the index.
    // If they were counted, the arc would come at 7 instead of 4.
    store.declare("Snapshot", "OM::SubObject").claimed_count = 3;
    store.add("ARC").i(15);
    auto bytes = store.bytes({34, false, true, ""});
    class_table table(bytes, 34, false);
    table.read_objects();
    EXPECT_EQ(table.object_count(), 5u);
    EXPECT_EQ(table.object_bytes(4).read_int32(), 15);
}

// A header may say the version before or behind. What follows the names differs between 19 and 20, 24 and 25, and 31 and 32.
TEST(class_table, takes_the_version_from_the_display_root) {
    // The table is told the version in header while the bytes are written in version, and
    // for_hosts is what the display root alone suggests. With 27 and root 37 the version becomes
    // 28. Root 31 goes with both 24 and 25, so it cannot settle the version by itself. Root 99 is
    // unknown and gives 0, and root 5 points to 13, far from 35; both times the header is kept.
    const struct {
        int header, display_root, version, for_hosts;
    } cases[] = {{27, 37, 28, 28}, {19, 27, 20, 20}, {20, 25, 19, 19}, {25, 31, 24, 24}, {24, 31, 25, 25}, {22, 29, 22, 21},
                 {23, 31, 23, 24}, {31, 50, 32, 32}, {32, 47, 31, 31}, {28, 40, 28, 29}, {30, 99, 30, 0},  {35, 5, 35, 13}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.display_root);
        store_writer store = make_store();
        // Parts of other objects are claimed only from version 32 on, and the count of 4 below
        // shows that they were left out.
        store.declare("Snapshot", "OM::SubObject").claimed_count = c.version >= 32 ? 3 : 0;
        store.declare("DISPLAY_root").version = c.display_root;
        auto bytes = store.bytes({c.version, false, false, ""});
        class_table table(bytes, c.header, false);
        table.read_objects();
        table.read_tags();
        EXPECT_EQ(table.version, c.version);
        EXPECT_EQ(table.version_of_display_root(true), c.for_hosts);
        EXPECT_EQ(table.object_count(), 4u);
        // The point is the last object, so its value comes out right only if the bounds of those
        // before it do.
        EXPECT_EQ(table.object_bytes(3).read_int32(), 14);
    }
}

TEST(class_table, has_texts_that_objects_share) {
    for (bool is_packed : {false, true}) {
        store_writer store = make_store();
        store.declare("LINE").shared_texts[0] = {"one", "two"};
        store.declare("LINE").shared_texts[1] = {"three"};
        auto bytes = store.bytes({36, false, is_packed, ""});
        class_table table(bytes, 36, false);
        table.read_objects();
        // The flag chooses between the two lists of the class and the last number counts from 0
        // within the list. An index outside the list, even a negative one, gives an empty text.
        EXPECT_EQ(table.shared_text(1, false, 1), "two");
        EXPECT_EQ(table.shared_text(1, true, 0), "three");
        EXPECT_EQ(table.shared_text(1, true, 1), "");
        EXPECT_EQ(table.shared_text(1, true, -1), "");
        EXPECT_EQ(table.shared_text(3, false, 0), "");  // of another class
        // Both lines hold a single number, so equal lengths show that the shared texts are not
        // counted as bytes of the first one.
        EXPECT_EQ(table.object_bytes(0).left(), table.object_bytes(1).left());
    }
}

// Two bytes name a text, so a small file could otherwise fill the memory.
TEST(class_table, tells_what_is_wrong) {
    // Changes the first byte of the last place where the text occurs. The text has to occur, since
    // the place is used without a check.
    auto patched = [](store_writer store, std::string_view text, char letter) {
        auto bytes = store.bytes({30, false, false, "bracket.prt"});
        auto wanted = std::as_bytes(std::span(text));
        *std::find_end(bytes.begin(), bytes.end(), wanted.begin(), wanted.end()) = static_cast<std::byte>(letter);
        return bytes;
    };
    store_writer sound = make_store(), too_many = sound, negative = sound;
    // The count is compared with the bytes that are there before it is believed, so a million
    // objects in a tiny store count as damage.
    too_many.declare("LINE").claimed_count = 1000000;
    negative.declare("LINE").claimed_count = -1;
    auto cut = sound.bytes({30, false, false, ""});
    cut.resize(cut.size() / 2);
    const struct {
        const char* what;
        std::vector<std::byte> bytes;
        VORAN_ERROR error;
    } cases[] = {
        {"nothing", {}, VORAN_READ_FAILED},
        {"too short", cut, VORAN_READ_FAILED},
        {"something else", patched(sound, "OM\1", 'X'), VORAN_FILE_CORRUPTED},
        {"no class", patched(sound, "\6\x9", '\5'), VORAN_FILE_CORRUPTED},
        {"no members", patched(sound, "opt_att", 'X'), VORAN_FILE_CORRUPTED},
        {"no tagged objects", patched(sound, "UGS::OM::TaggedObject", 'X'), VORAN_READ_FAILED},
        {"more objects than bytes", too_many.bytes({30, false, false, ""}), VORAN_FILE_CORRUPTED},
        {"less than no objects", negative.bytes({30, false, false, ""}), VORAN_FILE_CORRUPTED},
    };
    for (const auto& c : cases) {
        // All three steps are guarded together, because some faults show when the table is built
        // and others only when objects or tags are read.
        VORAN_ERROR error = guarded([&] {
            class_table table(c.bytes, 30, false);
            table.read_objects();
            table.read_tags();
        });
        EXPECT_EQ(error, c.error) << c.what;
    }
}

TEST(class_table, survives_lies) {
    for (const section_form& form : {section_form{24, false, false, ""}, section_form{36, true, true, ""}}) {
        store_writer store = make_store();
        store.declare("LINE").shared_texts[0] = {"one", "two"};
        // The results are dropped: what counts is that every call comes to an end on damaged
        // bytes. The loop runs up to a count taken from those bytes, so the count itself must stay
        // within bounds.
        read_damaged(store.bytes(form), [&](const std::vector<std::byte>& bytes) {
            class_table table(bytes, form.version, form.is_big_endian);
            table.read_objects();
            table.read_tags();
            for (std::uint32_t i = 0; i < table.object_count(); i++) {
                table.shared_text(i, false, 1);
                table.object_bytes(i);
            }
        });
    }
}

}  // namespace
}  // namespace voran
