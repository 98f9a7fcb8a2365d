/*
 * Checks the life of documents: how they are numbered and activated, which load options they take,
 * and what they answer when their file is damaged, gone or replaced. The fixture gives each test a
 * folder of its own, writes parts into it and opens them through the public interface. Opening
 * succeeds even for a file that isn't there, so the tests look at the root part, at the error code
 * or at the lists of objects to see what was read. Some content is read when it is first asked
 * for, so the order of opening, asking and moving files is part of what is tested.
 */
#include "api/document_manager.h"
#include "api/part_answers.h"
#include "assembly/made_assembly.h"
#include "feature/made_feature.h"
#include "geometry/body_writer.h"
#include "support/ask.h"
#include "voran/voran.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <functional>
#include <thread>

namespace voran {
namespace {

using texts = std::vector<std::string>;

class documents : public testing::Test {
protected:
    std::wstring path(const std::string& file) const { return wide((folder.path / file).string()); }
    // VORAN_OK means that the name was accepted and a number given. It doesn't say that the file
    // exists, and several tests here open names that were never written.
    std::int32_t open(const std::string& file, VORAN_INPUT_OPTIONS* options = nullptr) const {
        std::int32_t document = 0;
        EXPECT_EQ(VORAN::OpenFile(path(file).c_str(), VORAN_LOAD_COMPONENT_PARTS, options, &document), VORAN_OK);
        return document;
    }

    part_folder folder;
};

// The numbers are exact, so no documents may be left over from before. The first file gets 1, the
// four refused names use up 2 to 5, and the next file gets 6.
TEST_F(documents, are_numbered) {
    std::int32_t number = -1;
    EXPECT_EQ(open("one.prt"), 1);
    for (const wchar_t* name : {L"two.prt.1", L"prt", L"", static_cast<const wchar_t*>(nullptr)})
        EXPECT_EQ(VORAN::OpenFile(name, VORAN_LOAD_COMPONENT_PARTS, nullptr, &number), VORAN_NOT_A_PART_FILE);
    // A refused call leaves the output as it was, and leaves the active document active.
    EXPECT_EQ(number, -1);
    EXPECT_EQ(VORAN::GetActiveDocument(), 1);
    EXPECT_EQ(open("SIX.PRT"), 6);  // a document that can't be opened keeps its number
    // The number may be left out by passing null; the document is opened and made active all the
    // same.
    EXPECT_EQ(VORAN::OpenFile(path("seven.prt").c_str(), VORAN_LOAD_COMPONENT_PARTS, nullptr, nullptr), VORAN_OK);
    EXPECT_EQ(VORAN::GetActiveDocument(), 7);
}

TEST_F(documents, answer_while_they_are_active) {
    folder.write("one.prt", part_writer{});
    folder.write("two.prt", part_writer{.version = 24});
    std::int32_t one = open("one.prt");
    UG_PART* first = VORAN::GetRootPart(one);
    ASSERT_TRUE(first);
    std::int32_t two = open("two.prt");
    UG_ITERATOR* list;
    // Opening the second document made it the active one. The first part still exists, but answers
    // that it isn't active.
    EXPECT_FALSE(VORAN::GetRootPart(one));
    EXPECT_FALSE(first->IsDocumentActive());
    EXPECT_EQ(first->GetObjects(UG_TYPE_LINE, &list), VORAN_DOCUMENT_NOT_ACTIVE);
    // The numbers 0 and 99 belong to no document here, and lead to the active one.
    for (std::int32_t id : {two, 0, 99}) EXPECT_EQ(VORAN::GetRootPart(id)->GetFilePath(), path("two.prt")) << id;

    VORAN::SetActiveDocument(one);
    // Activating the document again gives back the same part object, so a pointer kept by the host
    // stays good.
    EXPECT_EQ(VORAN::GetRootPart(one), first);
    EXPECT_EQ(first->GetObjects(UG_TYPE_LINE, &list), VORAN_OK);
    // An unknown number is accepted, but leaves no document active, so even the first one has no
    // root part to give.
    EXPECT_EQ(VORAN::SetActiveDocument(99), VORAN_OK);
    EXPECT_EQ(VORAN::GetActiveDocument(), 0);
    EXPECT_FALSE(VORAN::GetRootPart(one));
}

TEST_F(documents, keep_why_their_file_was_not_read) {
    // Version 37 is too new to be read. The file is then replaced by one that can be read, but the
    // document keeps its first result and still has no root part.
    folder.write("new.prt", part_writer{.version = 37});
    std::int32_t document = open("new.prt");
    EXPECT_FALSE(VORAN::GetRootPart(document));
    folder.write("new.prt", part_writer{});
    EXPECT_FALSE(VORAN::GetRootPart(document));
    EXPECT_FALSE(VORAN::GetRootComponent(0));
}

// What was read stays; what was not is missing.
TEST_F(documents, outlive_their_file) {
    part_writer writer;
    writer.store(1).add("POINT");
    writer.store(1).add("Facet::JT::Body").H().S().D();
    folder.write("part.prt", writer);
    UG_PART* part = VORAN::GetRootPart(open("part.prt"));
    ASSERT_TRUE(part);
    std::filesystem::remove(folder.path / "part.prt");
    UG_ITERATOR* list;
    EXPECT_EQ(part->GetObjects(UG_TYPE_POINT, &list), VORAN_OK);
    EXPECT_EQ(list->GetCount(), 1);
    // The model was read before the file was removed, and is still there. The features weren't
    // asked for until now, so there is nothing left to read them from.
    ug_part& inside = part_behind(*part);
    EXPECT_TRUE(inside.store(store_kind::model));
    EXPECT_FALSE(inside.store(store_kind::features));
}

// Ends the process while four threads are still opening and asking. They are detached because they
// never finish: joining them would wait forever, and destroying a thread that is still joinable
// would end the program with an error.
[[noreturn]] void end_while_threads_read() {
    for (int i = 0; i < 4; i++)
        std::thread([] {
            for (std::int32_t document = 0;;) {
                VORAN::OpenFile(L"examples/bracket.prt", VORAN_LOAD_COMPONENT_PARTS, nullptr, &document);
                ask_document(document);
            }
        }).detach();
    // This gives the threads time to get into their reading before the exit begins.
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    std::exit(0);
}

// Hosts may end without Terminate. Not run with Wine, which may stop a thread that holds a lock of its own, and then never ends.
TEST(documents_at_the_end, are_left_to_threads) {
    // Each round runs in a process of its own, since the function never returns. It is repeated
    // because what the threads are doing at the moment of the exit differs from run to run.
    for (int i = 0; i < 10; i++) EXPECT_EXIT(end_while_threads_read(), testing::ExitedWithCode(0), "");
}

texts search_paths(std::int32_t document) {
    return ug_document_manager::instance()->get_document(document)->options.search_paths;
}

// The record keeps the address of the caller's pointer, so the pointer is taken by reference. With
// a parameter passed by value that address would be invalid after the return. The caller's
// variable must live as long as the options are in use.
UG_LOAD_OPTIONS options_with(const wchar_t* const& path) {
    return {UG_LOAD_FROM_SEARCH_PATHS, 1, &path, false, 0, nullptr, UG_LOAD_ALL_COMPONENTS, false};
}

TEST_F(documents, take_their_own_options_or_those_of_all) {
    const wchar_t *common = L"/common", *own = L"/own";
    EXPECT_EQ(search_paths(open("a.prt")), texts{});
    EXPECT_EQ(VORAN::SpecifyLoadOptions(options_with(common)), VORAN_OK);
    EXPECT_EQ(search_paths(open("a.prt")), texts{"/common"});
    // Options passed with the call win over the common ones, for this document.
    VORAN_INPUT_OPTIONS input{1, {options_with(own)}, 0, nullptr, nullptr};
    EXPECT_EQ(search_paths(open("a.prt", &input)), texts{"/own"});

    // A file counts more than a record, whichever came last. It is read when a document is opened.
    std::string file = (folder.path / "load_options.def").string();
    EXPECT_EQ(VORAN::SpecifyLoadOptions(file.c_str()), VORAN_FILE_NOT_FOUND);
    EXPECT_EQ(VORAN::SpecifyLoadOptions(nullptr), VORAN_FILE_NOT_FOUND);
    // An empty file is enough to be accepted. Its text is written after the record was specified,
    // and still counts, which shows that the file is read at opening.
    write_file(file, {});
    EXPECT_EQ(VORAN::SpecifyLoadOptions(file.c_str()), VORAN_OK);
    EXPECT_EQ(VORAN::SpecifyLoadOptions(options_with(common)), VORAN_OK);
    write_file(file, std::as_bytes(std::span(std::string_view("LoadOptions_SearchPaths: /file"))));
    EXPECT_EQ(search_paths(open("a.prt")), texts{"/file"});
    // Clearing doesn't undo the option file; it takes Terminate to drop it.
    VORAN::ClearLoadOptions();
    EXPECT_EQ(search_paths(open("a.prt")), texts{"/file"});
    VORAN::Terminate();
    EXPECT_EQ(search_paths(open("a.prt")), texts{});
}

// One that ends too early is listed with what was read; one that can't be understood is not.
TEST_F(documents, lose_only_damaged_objects) {
    part_writer writer{.version = 30};
    store_writer& model = writer.store(1);
    // The four points are one that ends after its colour, one that ends before a full set of
    // display values, one whose header names an unknown member, and one behind it that must still
    // be found. Expected are the subtypes 1, 2, 4 and the colours 7, 0, 9: the second keeps its
    // subtype but gets colour 0, and the third is left out.
    model.add("POINT").H().S(1).D(7);
    model.add("POINT").H().S(2).h(7);
    model.add("POINT").h(0, 0).r(-1).c("Unknown").c("").x(model.member_number("POINT", "m_unknown"));
    model.add("POINT").H().S(4).D(9);
    folder.write("part.prt", writer);
    UG_ITERATOR* list;
    ASSERT_EQ(VORAN::GetRootPart(open("part.prt"))->GetObjects(UG_TYPE_POINT, &list), VORAN_OK);
    std::vector<int> subtypes, colours;
    for (std::int32_t i = 0; i < list->GetCount(); i++) {
        subtypes.push_back(list->GetItem(i)->GetSubtype());
        colours.push_back(list->GetItem(i)->GetColor());
    }
    EXPECT_EQ(subtypes, (std::vector{1, 2, 4}));
    EXPECT_EQ(colours, (std::vector{7, 0, 9}));
}

// Writes a complete point, so that a single byte added behind it already counts as damage.
record_writer& add_point(part_writer& part) { return part.store(1).add("POINT").H().S(1).D(7).i(0).d(1, 2, 3).c(""); }

// The part answers, but lacks something.
TEST_F(documents, tell_what_is_damaged) {
    const struct {
        const char* what;
        std::function<void(part_writer&)> damage;
        // An empty text is found at the very start and overwrites zero bytes, so such cases change
        // nothing here.
        std::string text;      // in the file, that is overwritten
        // With 0 the damage shows in the error code alone, and the requests below succeed.
        // Otherwise the request for this type fails, and the others still succeed.
        std::uint32_t wanted;  // the type of what is read on request
    } cases[] = {
        {"an object", [](auto& part) { part.store(1).add("POINT").H().S().h(7); }, "", 0},
        {"bytes behind an object", [](auto& part) { add_point(part).b(0); }, "", 0},
        {"a class", [](auto& part) { part.store(1).declare("LI\x9DNE"); }, "", 0},
        {"texts that objects share", [](auto&) {}, "\x08shared", 0},
        {"the section of a body", [](auto& part) { add_body(part, 77, 1); }, "", 0},
        {"the number of a section", [](auto& part) { part.store(4).type = 77; }, "", 0},
        {"the parameters of a feature",
         [](auto& part) {
             add_feature(part, "SIMPLE HOLE", {"SIMPLE_HOLE_PARMS", ""});
         },
         "", 0},
        {"the assembly", [](auto& part) { part.store(6).data.resize(100); }, "", 0},
        {"the name of a file", {}, std::string("\1\0\0\0\0\1\0\0\0\2\0\0\0", 13), 0},
        {"expressions", [](auto& part) { part.store(4).declare("EXP_expression").claimed_count = 1000000; }, "", 0},
        {"components", [](auto& part) { part.store(6).add("OCC::BasicInstance").H(); }, "", 0},
        {"references", {}, "EXTREFSTREAM", 0},
        {"no references", {}, "UG_PART/ExternalReferences", 0},
        {"features", [](auto& part) { part.store(3).declare("FEATURE_RECORD").claimed_count = 1000000; }, "", 205},
        {"polygons", [](auto& part) { part.store(20, 9).declare("FACET_topology_data").claimed_count = 1000000; }, "",
         UG_TYPE_FACETED_MODEL},
    };
    // The first round runs every case without its damage. This proves that the errors of the
    // second round come from the damage and not from the part as it was written.
    for (bool is_damaged : {false, true})
        for (const auto& c : cases) {
            SCOPED_TRACE(c.what);
            part_writer writer;
            assembly_writer(writer, {{"bolt.prt"}});
            add_point(writer);
            writer.store(1).declare("POINT").shared_texts[0] = {"shared"};
            // Cases that work by overwriting have no function, and calling an empty one would
            // throw.
            if (is_damaged && c.damage) c.damage(writer);
            std::vector<std::byte> bytes = writer.bytes();
            const auto text = std::as_bytes(std::span(c.text));
            auto found = std::search(bytes.begin(), bytes.end(), text.begin(), text.end());
            if (is_damaged && found != bytes.end()) std::fill_n(found, text.size(), std::byte{'X'});
            write_file((folder.path / "part.prt").string(), bytes);

            UG_PART* part = VORAN::GetRootPart(open("part.prt"));
            ASSERT_TRUE(part);
            auto expected = [&](std::uint32_t asked) {
                return is_damaged && c.wanted == asked ? VORAN_FILE_CORRUPTED : VORAN_OK;
            };
            UG_FEATURES* features;
            UG_FEATURE_ITERATOR* feature_list;
            UG_ITERATOR* list;
            EXPECT_EQ(part->GetFeatures(&features), expected(205));
            EXPECT_EQ(part->GetFeatureIterator(&feature_list), expected(205));
            EXPECT_EQ(part->GetObjects(UG_TYPE_FACETED_MODEL, &list), expected(UG_TYPE_FACETED_MODEL));
            // This has to come after the requests, since some damage is met only when the features
            // or polygons are read.
            EXPECT_EQ(part->GetErrorCode(), is_damaged ? VORAN_FILE_CORRUPTED : VORAN_OK);
            ASSERT_EQ(part->GetObjects(UG_TYPE_POINT, &list), VORAN_OK);
            // The complete point was added before any damage, so it is the first in the list and
            // must be readable in every case.
            EXPECT_EQ(list->GetItem(0)->GetSubtype(), 1);
        }
}

// NX 4 changed its records while it was built, and no part of that time is known. Nor are records of some classes.
TEST_F(documents, doubt_only_what_is_known_of_a_release) {
    struct {
        int version, sound_points;
        VORAN_ERROR error;
    } cases[] = {{22, 1, VORAN_OK}, {24, 1, VORAN_FILE_CORRUPTED}, {24, 0, VORAN_OK}};
    for (const auto& c : cases) {
        part_writer writer{.version = c.version};
        auto add = [&]() -> record_writer& { return writer.store(1).add("POINT").H().S().D().d(1, 2, 3).c(""); };
        for (int i = 0; i < c.sound_points; i++) add();
        // The surplus byte counts as damage in version 24 if another point of the part fits what
        // is known of the class. With no such point the layout itself is in doubt, and no error is
        // told. In version 22 the error code stays VORAN_OK even beside a sound point.
        for (int i = 0; i < 2; i++) add().b(0);
        folder.write("part.prt", writer);
        UG_PART* part = VORAN::GetRootPart(open("part.prt"));
        ASSERT_TRUE(part);
        EXPECT_EQ(part->GetErrorCode(), c.error) << c.version;
    }
}

// As on a network drive, or when the host has too many files open.
TEST_F(documents, read_what_was_out_of_reach_when_they_are_loaded_again) {
    folder.write("part.prt", part_writer{});
    const auto file = folder.path / "part.prt", elsewhere = folder.path / "away.prt";
    UG_PART* part = VORAN::GetRootPart(open("part.prt"));
    ASSERT_TRUE(part);
    // The features are asked for here for the first time, after the file was moved, so they can't
    // come from what was read before.
    auto expect_error = [&](VORAN_ERROR error) {
        UG_FEATURES* features;
        EXPECT_EQ(part->GetFeatures(&features), error);
        EXPECT_EQ(part->GetErrorCode(), error);
    };
    std::filesystem::rename(file, elsewhere);
    expect_error(VORAN_FILE_NOT_FOUND);
    part->Load(VORAN_LOAD_COMPONENT_PARTS);
    expect_error(VORAN_FILE_NOT_FOUND);
    std::filesystem::rename(elsewhere, file);
    // Putting the file back isn't enough: the failure is kept until Load is called, which then
    // reads the features through the same part object.
    expect_error(VORAN_FILE_NOT_FOUND);
    part->Load(VORAN_LOAD_COMPONENT_PARTS);
    expect_error(VORAN_OK);
}

}  // namespace
}  // namespace voran
