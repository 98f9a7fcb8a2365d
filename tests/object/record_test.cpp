/*
 * Writes single records field by field and checks how they are read back by layout texts in
 * several versions. made_record builds the store for a version and opens the object as a record,
 * and read or fill then puts the named fields into variables or structs. Checks that nothing is
 * left, or that a last field has its value, show that the fields before were passed in their right
 * length. Later tests cover the common header, limits on nesting and failures.
 */
#include "object/record.h"

#include "object/attribute.h"
#include "object/compiled_blocks.h"
#include "object/guard.h"
#include "part/part_blocks.h"
#include "support/store_writer.h"

#include <gtest/gtest.h>

#include <sstream>

namespace voran {

// The first block uses the second, so reading a place needs both from the same family. The side
// exists from version 25 on; older records with the class Thing have nothing there.
inline constexpr layout_block test_blocks[] = {{"place", "3d'point' $way'way'"},
                                               {"way", "<Round: d'radius' | Thing: 25+:i'side'>"}};
// The declaration keeps the steps from being instantiated implicitly, and the definition below
// supplies them once. Both stand outside the unnamed namespace, since an explicit instantiation
// must be in a namespace that encloses its template.
extern template struct block_steps<test_blocks>;
template struct block_steps<test_blocks>;

namespace {

using texts = std::vector<std::string>;

// The only object of a store. It is written field by field, and then read as a version has it.
struct made_record {
    store_writer store{1, 1};
    // This refers into the store, so it has to be declared after it: members are initialised in
    // the order of declaration.
    record_writer& out = store.add("Thing");

    // Write all fields before calling this, as the store is turned into bytes here. A later call
    // replaces the bytes and the class table, so a record from an earlier call must not be used
    // any more, nor may one outlive this object.
    record in(int version, record_owner* owner = nullptr) {
        bytes = store.bytes({version, false, version >= 31, ""});
        classes.emplace(bytes, version, false);
        // The objects must be read before one of them can be opened by its number.
        classes->read_objects();
        return record(*classes, static_cast<std::uint32_t>(out.number()), owner);
    }

private:
    std::vector<std::byte> bytes;
    // Optional because the table needs the finished bytes and is built anew for each version.
    std::optional<class_table> classes;
};

TEST(record, reads_what_a_version_has) {
    made_record made;
    // A limit holds for the next call only, and since and until combine. Version 27 therefore gets
    // 1, 2, 4, 5, the reals and 8, while 24 gets 1, 3, the reals and 8.
    made.out.b(1).since(25).h(2).until(24).i(3).since(26).until(28).q(4).since(27).until(27).x(5).d(6, 7).b(8);
    const struct {
        int version;
        std::array<int, 5> values;
    } cases[] = {
        {24, {1, 0, 3, 0, 0}}, {25, {1, 2, 0, 0, 0}}, {27, {1, 2, 0, 4, 5}}, {28, {1, 2, 0, 4, 0}}, {36, {1, 2, 0, 0, 0}}};
    for (const auto& c : cases) {
        std::array<int, 5> v{};
        std::int64_t q = 0;
        std::array<double, 2> reals{};
        record in = made.in(c.version);
        // Absent fields leave their variables at 0. The last byte has no name: it is read and
        // dropped, and left() shows that it was passed.
        in.read<"b'a' 25+:h'b' -24:i'c' 26-28:q'd' 27:x'e' 2d'reals' b">(v[0], v[1], v[2], q, v[4], reals);
        // The 64-bit field needs a variable of its own, so it is put into the array afterwards.
        v[3] = static_cast<int>(q);
        EXPECT_EQ(v, c.values) << c.version;
        EXPECT_EQ(reals, (std::array<double, 2>{6, 7}));
        EXPECT_EQ(in.left(), 0u);
    }
}

TEST(record, reads_lists) {
    struct point_list {
        std::vector<vec3> points;
        std::string name;
    };
    made_record made;
    made.out.b(1).i(2).i(10, 20);                                       // there may be a list
    // 0 and 128 both mean that no list follows, not even a count. The flag 127 further down does
    // announce one, so it is not enough to test for a value other than zero.
    made.out.b(0).b(128);                                               // flags for none
    made.out.i(3).h(5, 6, 7);                                           // there is always a list
    // Two entries: the first has a list with one point and the name "one", the second has a flag
    // for no points and the name "none".
    made.out.b(127).i(2).b(1).i(1).d(1, 2, 3).s("one").b(0).s("none");  // lists in a list
    made.out.b(9);
    for (int version : {30, 36}) {
        std::vector<std::int32_t> numbers, none, negative;
        std::vector<std::int16_t> words;
        std::vector<point_list> lists;
        int last = 0;
        // Square brackets expect a flag before the count, braces expect the count at once.
        made.in(version).read<"[i]'a' [i]'b' [i]'c' {h}'d' [[3d]'points' s'name']'e' b'last'">(numbers, none, negative, words,
                                                                                               lists, last);
        EXPECT_EQ(numbers, (std::vector{10, 20}));
        EXPECT_TRUE(none.empty() && negative.empty());
        EXPECT_EQ(words, (std::vector<std::int16_t>{5, 6, 7}));
        ASSERT_EQ(lists.size(), 2u);
        EXPECT_EQ(lists[0].points, (std::vector{vec3{1, 2, 3}}));
        EXPECT_EQ(lists[1].name, "none");
        EXPECT_EQ(last, 9);
    }
}

// The common part is read for whatever class is stored, then the branch that fits the name.
// "Solid::Body" fits Body by its last part and reads a number. "SolidBody" does not, so it falls
// to the branch "_" and reads a text. An empty name means that nothing was chosen, and the
// optional stays empty.
TEST(record, reads_what_the_chosen_class_has) {
    struct choice {
        class_name name;
        int common = 0, number = 0;
        std::string text;
    };
    const struct {
        const char *stored, *name;
        int common, number;
        const char* text;
    } cases[] = {{"Solid::Body", "Solid::Body", 1, 2, ""}, {"SolidBody", "SolidBody", 1, 0, "other"}, {"", "", 0, 0, ""}};
    for (const auto& c : cases) {
        made_record made;
        made.out.c(c.stored);
        if (c.common) made.out.i(1);
        if (c.number) made.out.i(2);
        if (*c.text) made.out.s(c.text);
        for (int version : {24, 36}) {
            std::optional<choice> chosen;
            record in = made.in(version);
            in.read<"<i'common'; Face Body: i'number' | _: s'text'>'choice'">(chosen);
            EXPECT_EQ(in.left(), 0u) << c.name;
            ASSERT_EQ(chosen.has_value(), *c.name != 0);
            if (!chosen) continue;
            EXPECT_EQ(chosen->name, c.name);
            EXPECT_EQ(chosen->common, c.common);
            EXPECT_EQ(chosen->number, c.number);
            EXPECT_EQ(chosen->text, c.text);
        }
    }
}

TEST(record, reads_chains_from_their_end) {
    struct link {
        class_name name;
        int number = 0;
    };
    made_record made;
    // The names come first, up to an empty one, and the values follow from the last name back: 3
    // belongs to Third, 2 to Second and 1 to First. The widths differ, so a wrong order would also
    // misread the bytes.
    made.out.c("First").c("Second").c("Third").c("").i(3).b(2).i(1);
    std::vector<link> chain;
    made.in(30).read<"*<First Third: i'n' | Second: b'n'>'chain'">(chain);
    ASSERT_EQ(chain.size(), 3u);
    EXPECT_EQ(chain[0].name, "Third");
    EXPECT_EQ(chain[1].number, 2);
    EXPECT_EQ(chain[2].number, 1);
}

TEST(record, reads_blocks) {
    made_record made;
    made.out.c("DISPLAY_background").d(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12).i(7, 8).i(5);
    struct background {
        std::array<double, 12> colours;
        std::array<int, 2> kinds;
    } wanted{};
    int last = 0;
    made.in(30).read<"$background'wanted' i'last'", part_blocks>(wanted, last);
    EXPECT_EQ(wanted.colours[11], 12);
    EXPECT_EQ(wanted.kinds[1], 8);
    EXPECT_EQ(last, 5);
    // Reset so that the second reading cannot pass on the value of the first. Without a name the
    // block is still read in full, but fills no variable.
    last = 0;
    made.in(30).read<"$background i'last'", part_blocks>(last);
    EXPECT_EQ(last, 5);
}

TEST(record, reads_texts_of_all_kinds) {
    made_record made;
    made.store.declare("Thing").shared_texts[0] = {"shared"};
    made.store.declare("Thing").shared_texts[1] = {"also", "shar\xE9"};
    // The bytes 5 and 6 lead into shared_texts[0] and shared_texts[1], and the integer picks the
    // entry: 6 with 1 is the second text, whose byte 0xE9 comes out as UTF-8. Index 2 is past the
    // end and gives an empty text, as does the byte 2.
    made.out.s("own").b(5).i(0).b(6).i(1).b(6).i(2).b(2).n("long").t("short");
    texts found(7);
    record in = made.in(34);
    in.read<"s'a' s'b' s'c' s'd' s'e' n'f' t'g'">(found[0], found[1], found[2], found[3], found[4], found[5], found[6]);
    EXPECT_EQ(found, (texts{"own", "shared", "sharé", "", "", "long", "short"}));
    EXPECT_EQ(in.left(), 0u);
}

// Near objects count from the referring one, reference entities from the end of the store.
TEST(record, finds_references) {
    made_record made;
    record_writer& far = made.store.add("Far");
    // These fill the store so that the plain number 200 is an object far from the referring one.
    for (int i = 0; i < 200; i++) made.store.add("Far");
    made.out.r(made.out, far, 200, -1, made.store.add_reference(0, 0));
    for (int version : {30, 36}) {
        std::array<ref, 5> links;
        made.in(version).read<"5r'links'">(links);
        int first = made.out.number();
        // Whatever way a link is stored, it is read as an object's number. The reference entity is
        // numbered right after the last object, hence object_count(), and -1 stays as it is and
        // counts as no link.
        EXPECT_EQ(links, (std::array<ref, 5>{ref{first}, ref{first + 1}, ref{200}, ref{-1}, ref{made.store.object_count()}}))
            << version;
        EXPECT_FALSE(links[3]);
    }
}

// Writes down what an object is told while its common header is read.
struct listener final : record_owner {
    std::ostringstream heard;
    void take_status(int subtype, int status) override { heard << "status " << subtype << ' ' << status << "; "; }
    void take_display(int colour, int layer, int word) override {
        heard << "display " << colour << ' ' << layer << ' ' << word << "; ";
    }
    void take_references(record&, std::uint32_t code, const std::vector<ref>& links) override {
        heard << code << " links " << links.size() << "; ";
    }
    void take_integers(record&, std::uint32_t code, const std::vector<std::int32_t>& v) override {
        // back() needs at least one value, which the areas written below provide.
        heard << code << " integers " << v.back() << "; ";
    }
    void take_reals(record&, std::uint32_t code, const std::vector<double>& v) override {
        heard << code << " reals " << v.back() << "; ";
    }
    void take_texts(record&, std::uint32_t code, const std::vector<std::string>& v) override {
        heard << code << " texts " << v.back() << "; ";
    }
    void take_record(record& in, std::string_view kind) override {
        std::string text;
        // The owner reads the content of a record itself. Kinds other than NAMREC are noted and
        // left unread.
        if (kind == "NAMREC") in.linked<"NAMREC">(text);
        heard << kind << ' ' << text << "; ";
    }
    void take_attribute(record&, ug_attr&& a) override { heard << "attribute " << a.title << "; "; }
    void take_option(record&, const optional_member& m, stored_values&& v) override {
        heard << m.owner << '.' << m.member << ' ' << v.reals[0] << "; ";
    }
};

TEST(record, tells_the_owner_what_hangs_on_it) {
    made_record made;
    made.out.H().S(5, 3).D(7, 12, 1).i(99);
    made.out.name("bracket").attribute("Material", "steel");
    made.out.area("RM_link_record_area", record_writer().i(1).b(1).i(2).r(-1, -1));
    made.out.area("RM_one_int_record_area", record_writer().i(2).i(20));
    made.out.area("RM_double_record_area", record_writer().i(3).b(1).i(2).d(0, 30));
    made.out.area("RM_string_record_area", record_writer().i(4).b(1).i(1).s("forty"));
    // The areas are told in the reverse of the order in which they were attached, and before the
    // object's own status and display, although H, S and D stand in that order in the layout.
    std::string areas = "4 texts forty; 3 reals 30; 2 integers 20; 1 links 2; attribute Material; NAMREC bracket; ";
    std::string own = "status 5 3; display 7 12 1; ";
    for (int version : {20, 24, 27, 30, 36}) {
        listener owner;
        record in = made.in(version, &owner);
        in.read<"H S D i">();
        EXPECT_EQ(owner.heard.str(), areas + own) << version;
        EXPECT_EQ(in.left(), 0u) << version;
    }
    // Added after the loop because only version 36 is asked for it. It is told after the areas,
    // though it was attached last.
    made.out.option("LINE", "m_length", "OM::OptDoubleValue", record_writer().d(2.5));
    listener owner;
    made.in(36, &owner).read<"H S D i">();
    EXPECT_EQ(owner.heard.str(), areas + "LINE.m_length 2.5; " + own);
}

// Rules may hold rules, and optional values others.
TEST(record, does_not_nest_without_end) {
    // Both records nest a thousand levels deep, one through rules and one through optional values.
    // The reader has to stop with an error before the recursion uses up the stack.
    made_record made;
    for (int depth = 0; depth < 1000; depth++)
        made.out.c("SC_EDGE").b(0).r(-1).b(0, 0, 0).b(0).c("SC_EDGE_mseedtan_parms").i(0).b(0).b(1).i(1);
    EXPECT_EQ(guarded([&] { made.in(30).read<"$rule", part_blocks>(); }), VORAN_READ_FAILED);

    made_record options;
    // This member holds options again, which is what lets the values nest.
    int member = options.store.member_number("Display::FacetingOptions", "m_nextInstance");
    for (int depth = 0; depth < 1000; depth++)
        options.out.c("OM::OptPointerValue").c("").x(member).c("FacetingOptionsAdvVisViews").d(1);
    EXPECT_EQ(guarded([&] { options.in(30).read<"O">(); }), VORAN_READ_FAILED);
}

// The members stand in the order of the layout's names, with the class name first. Keep the two in
// step when either changes.
struct made_way {
    class_name kind;
    double radius;
    std::int32_t side;
};
struct made_place {
    vec3 point;
    // Stays empty when the stored class name is empty, as for the second place in the test below.
    std::optional<made_way> way;
};
struct made_places {
    std::vector<made_place> places;
    std::vector<std::int32_t> numbers;
    std::string last;
};

// The writer goes by the same text as the reader, in each version.
TEST(record, fills_structs_with_blocks_of_a_family) {
    made_places read;
    // The integer, the Thing, the references and the header have no names, so made_places has no
    // members for them, yet they take up room in the record.
    constexpr fixed_text text = "H S D [$place]'places' i <Thing: i> 30+:{h}'numbers' [r] s'last'";
    made_record made;
    auto at = [](stored_value point, stored_value way) { return stored_value::of({{"point", point}, {"way", way}}); };
    made.out.layout(text.view(),
                    {{"places", stored_value::list({at({1, 2, 3}, stored_value::of("Thing", {{"side", 4}})), at({5, 6, 7}, 0)})},
                     {"numbers", {8, 9}},
                     {"last", "end"}},
                    list_of<test_blocks>);
    for (int version : {20, 30, 36}) {
        // Cleared for each version, so that a field absent from this one cannot keep the value of
        // the one before.
        read = {};
        record in = made.in(version);
        in.fill<text, test_blocks>(read);
        EXPECT_EQ(in.left(), 0u);
        ASSERT_EQ(read.places.size(), 2u);
        EXPECT_EQ(read.places[0].way->kind, "Thing");
        // The side is stored from version 25 on and the numbers from 30 on. In version 20 the
        // struct thus keeps 0 and an empty list, although the writer was given 4 and 8, 9.
        EXPECT_EQ(read.places[0].way->side, version < 25 ? 0 : 4);
        EXPECT_EQ(read.places[1].point, (vec3{5, 6, 7}));
        EXPECT_FALSE(read.places[1].way);
        EXPECT_EQ(read.numbers, version < 30 ? std::vector<std::int32_t>() : std::vector({8, 9}));
        EXPECT_EQ(read.last, "end");
    }
}

TEST(record, stands_where_it_stood_after_a_failed_attempt) {
    made_record made;
    made.out.h(1).i(2).d(3);
    record in = made.in(30);
    double value = 0;
    // The first two fields are read before the rule fails on the bytes of the real. The next
    // attempt starts at the 16-bit field again, so the position must have been put back to where
    // it was before.
    EXPECT_FALSE(in.attempt([&] { in.read<"h i $rule", part_blocks>(); }));
    EXPECT_TRUE(in.attempt([&] { in.read<"h i d'value'">(value); }));
    EXPECT_EQ(value, 3);
}

// Two errors are kept apart: a class that the layout or the store does not know is an unknown
// object, while running out of bytes is a failed reading. The cut value has 2 bytes where the
// integer needs 4.
TEST(record, tells_what_it_does_not_know) {
    const struct {
        const char* what;
        record_writer stored;
        VORAN_ERROR error;
    } cases[] = {
        {"another class", record_writer().c("Other"), VORAN_UNKNOWN_OBJECT},
        {"no class", record_writer().h(1000), VORAN_UNKNOWN_OBJECT},
        {"the end", record_writer(), VORAN_READ_FAILED},
        {"a cut value", record_writer().c("Thing").h(1), VORAN_READ_FAILED},
    };
    for (const auto& c : cases) {
        made_record made;
        // The assignment below replaces the whole writer, its tag included, so the object's own
        // tag is kept and put back.
        int number = made.out.tag;
        made.out = c.stored;
        made.out.tag = number;
        EXPECT_EQ(guarded([&] { made.in(30).read<"<Thing: i>">(); }), c.error) << c.what;
    }
}

}  // namespace
}  // namespace voran
