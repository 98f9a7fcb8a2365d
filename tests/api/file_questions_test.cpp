/*
 * Checks the questions that can be asked about a part file by its path: whether it is valid, its
 * version, child parts, reference sets, save time and preview. The tests write small parts or
 * broken bytes into a folder, ask through the public functions, and compare the results and error
 * codes. Names and buffers handed out are freed by the caller with DeleteMemory. The last test
 * runs over sample files and compares these answers with those of the same part opened as a
 * document.
 */
#include "api/file_questions.h"
#include "../support/part_writer.h"
#include "api/part_answers.h"
#include "part/part.h"
#include "platform/file.h"
#include "reader/text.h"
#include "support/samples.h"
#include "voran/voran.h"

#include <gtest/gtest.h>

#include <random>
#include <set>

namespace voran {
namespace {

namespace fs = std::filesystem;
using texts = std::vector<std::string>;
using bytes = std::vector<std::byte>;

// The numbers aren't padded, so one second past two in the afternoon reads "14:0:1".
std::string text_of(const UG_DATE& d) {
    std::ostringstream text;
    text << d.year << '-' << d.month << '-' << d.day << ' ' << d.hour << ':' << d.minute << ':' << d.second;
    return text.str();
}

using names_question = VORAN_ERROR (*)(const wchar_t*, std::int32_t&, char**&);
// Asks for a list of names, copies them and frees each name before the array that holds the
// pointers. If the count is 0 and the array null, the result is simply empty.
texts names_of(names_question ask, const std::wstring& path) {
    std::int32_t count = -1;
    char** names = nullptr;
    EXPECT_EQ(ask(path.c_str(), count, names), VORAN_OK);
    texts found(names, names + count);
    for (std::int32_t i = 0; i < count; i++) VORAN::DeleteMemory(names[i]);
    VORAN::DeleteMemory(names);
    return found;
}

class file_questions_test : public testing::Test {
protected:
    // Runs after every test, also a failed one, so no files are left for the next.
    ~file_questions_test() override { fs::remove_all(folder); }

    std::wstring path(const std::string& name) const { return wide((folder / name).string()); }
    std::wstring write(const std::string& name, const bytes& content) const {
        write_file((folder / name).string(), content);
        return path(name);
    }

    fs::path folder = make_folder();
};

TEST_F(file_questions_test, tells_what_is_wrong_with_a_file) {
    part_writer old{.version = 12}, compound{.version = 30}, blocks{.version = 34}, recent{.version = 37}, damaged, empty;
    damaged.store(3).declare("OM::RootObject").claimed_count = 1000000;
    // The model is the first section, so removing the front leaves a part without one.
    empty.sections.pop_front();  // the model
    auto cut = [](bytes whole) {
        whole.resize(whole.size() / 2);
        return whole;
    };
    bytes noise(5000);
    // The fixed seed gives the same noise in every run.
    std::mt19937 random(1);
    for (std::byte& b : noise) b = static_cast<std::byte>(random());

    write("part.prt.1", blocks.bytes());
    write("PART.PRT", blocks.bytes());
    write("empty.prt", {});
    write("noise.prt", noise);
    write("cut compound document.prt", cut(compound.bytes()));
    write("cut blocks.prt", cut(blocks.bytes()));
    write("damaged.prt", damaged.bytes());
    write("without model.prt", empty.bytes());
    write("old.prt", old.bytes());
    write("new.prt", recent.bytes());
    fs::create_directory(folder / "folder.prt");

    const struct {
        const char* name;
        VORAN_ERROR error;
        // The version is told even when it is the reason for the error: 12 gives 32 as too old,
        // and 37 gives 57 as too new. For the other errors -1 is expected.
        int version = -1;
    } cases[] = {
        {"PART.PRT", VORAN_OK, 54},
        {"missing.prt", VORAN_FILE_NOT_FOUND},
        {"part.prt.1", VORAN_NOT_A_PART_FILE},
        {"folder.prt", VORAN_NO_PERMISSION},
        {"empty.prt", VORAN_NOT_A_PART_FILE},
        {"noise.prt", VORAN_NOT_A_PART_FILE},
        {"cut compound document.prt", VORAN_FILE_CORRUPTED},
        {"cut blocks.prt", VORAN_FILE_CORRUPTED},
        {"old.prt", VORAN_VERSION_TOO_OLD, 32},
        {"new.prt", VORAN_VERSION_TOO_NEW, 57},
    };
    // The output starts at 1, so that both a real version and -1 show that it was written. The
    // name counts as well as the content: "part.prt.1" holds the same bytes as "PART.PRT" and is
    // refused.
    for (const auto& c : cases) {
        EXPECT_EQ(VORAN::ValidateUgFile(path(c.name).c_str()), c.error) << c.name;
        std::int32_t version = 1;
        EXPECT_EQ(VORAN::GetFileVersion(path(c.name).c_str(), version), c.error) << c.name;
        EXPECT_EQ(version, c.version) << c.name;
    }
    EXPECT_EQ(VORAN::ValidateUgFile(nullptr), VORAN_NOT_A_PART_FILE);
    for (const char* name : {"damaged.prt", "without model.prt"})
        EXPECT_EQ(VORAN::ValidateUgFile(path(name).c_str()), VORAN_FILE_CORRUPTED) << name;
}

TEST_F(file_questions_test, clears_outputs_on_failure) {
    std::int32_t count = 1;
    std::uint32_t low = 1, high = 1, size = 1;
    // The pointers start at something that isn't null, and the numbers at 1, so that a call which
    // leaves its outputs alone is noticed.
    char text, *buffer = &text, **names = &buffer;
    bool answer = true;
    UG_DATE date{};
    const wchar_t* missing = L"/missing.prt";
    EXPECT_EQ(VORAN::GetChildDocuments(missing, count, names), VORAN_FILE_NOT_FOUND);
    EXPECT_TRUE(count == 0 && !names);
    // The call before has cleared both, so they are set again for the next one.
    count = 1, names = &buffer;
    EXPECT_EQ(VORAN::GetRefSetNames(missing, count, names), VORAN_FILE_NOT_FOUND);
    EXPECT_TRUE(count == 0 && !names);
    EXPECT_EQ(VORAN::GetPreviewBuffer(missing, size, buffer), VORAN_FILE_NOT_FOUND);
    EXPECT_TRUE(size == 0 && !buffer);
    EXPECT_EQ(VORAN::GetLastModifiedTime(missing, low, high), VORAN_FILE_NOT_FOUND);
    EXPECT_TRUE(low == 0 && high == 0);
    EXPECT_EQ(VORAN::IsPartModified(missing, date, answer), VORAN_FILE_NOT_FOUND);
    EXPECT_FALSE(answer);
    answer = true;
    EXPECT_EQ(VORAN::IsAssemblyFile(missing, answer), VORAN_FILE_NOT_FOUND);
    EXPECT_FALSE(answer);
}

// Places three parts, one of them twice.
part_writer assembly_writer(int version, bool is_big_endian) {
    part_writer part{.version = version, .is_big_endian = is_big_endian};
    store_writer& store = part.store(6);
    // Instances refer to these files by their index. The first, with 'R', is the assembly itself
    // and is not expected among its children.
    store.files = {{"assembly.prt", "", 'R', {}},
                   {"bolt.prt", "C:\\parts", 'O', {}},
                   {"nut.prt", "/parts", 'O', {}},
                   {"pin.prt", "", 'O', {}}};
    constexpr int no_such_file = 9;
    // File 2 is placed twice and must be named once. Index 9 is beyond the four files and must be
    // skipped. The children are expected in the order of their first placement: nut, bolt, pin.
    for (int file : {2, 1, 2, no_such_file, 3}) {
        extra_object placed = store.add_reference(file, 1);
        record_writer& instance = store.add(version < 29 ? "OCC_instance" : "OCC::BasicInstance").H().S();
        for (int i = 0; i < 16; i++) instance.d(0);
        // The reference to the placed file stands in a different position depending on the
        // version: before the four empty references up to 20, behind the texts from 21 to 24, and
        // as the second of four from 25 on. Each version gets it once.
        instance.until(20).r(placed).until(24).r(-1, -1, -1, -1).since(25).r(-1, placed, -1, -1);
        instance.s("name").s("id").s("MODEL").since(21).until(24).r(placed).since(25).r(-1);
    }
    // This instance ends after its header. It must spoil neither the answer that the part is an
    // assembly nor the list of the others.
    store.add("OCC_instance").H();  // damaged
    return part;
}

TEST_F(file_questions_test, names_the_parts_of_an_assembly) {
    const struct {
        int version;
        bool is_big_endian;
    } cases[] = {{18, true}, {21, false}, {25, false}, {27, true}, {28, false}, {31, false}, {34, false}, {36, false}};
    // The versions cover the three positions of the reference and both class names. The byte order
    // matters for the expected path of the bolt: a slash joins folder and name in big-endian
    // parts, a backslash in the others, while "/parts" gets a slash in both.
    for (auto [version, is_big_endian] : cases) {
        std::wstring file = write("assembly.prt", assembly_writer(version, is_big_endian).bytes());
        bool is_assembly = false;
        EXPECT_EQ(VORAN::IsAssemblyFile(file.c_str(), is_assembly), VORAN_OK) << version;
        EXPECT_TRUE(is_assembly) << version;
        EXPECT_EQ(names_of(VORAN::GetChildDocuments, file),
                  (texts{"/parts/nut.prt", is_big_endian ? "C:\\parts/bolt.prt" : "C:\\parts\\bolt.prt", "pin.prt"}))
            << version;
    }
    // A part without instances is no error; it has an empty list.
    EXPECT_EQ(names_of(VORAN::GetChildDocuments, write("part.prt", part_writer{}.bytes())), texts{});
}

TEST_F(file_questions_test, names_reference_sets_that_users_see) {
    for (int version : {18, 24, 30, 36}) {
        part_writer part{.version = version};
        // Of the kinds 0 to 5 just 0 and 5 are expected in the answer. The two sets of kind 5
        // share a name, and both are told.
        for (int kind : {0, 1, 2, 3, 4, 5, 5})
            part.store(1).add("ASSY_reference_design").H().S(kind).name("SET " + std::to_string(kind));
        part.store(1).add("Assy::ReferenceSet").H().S().name("Empty");
        EXPECT_EQ(names_of(VORAN::GetRefSetNames, write("part.prt", part.bytes())), (texts{"Empty", "SET 0", "SET 5", "SET 5"}))
            << version;
    }
}

// The model counts, not the header.
TEST_F(file_questions_test, tells_the_version_that_the_model_states) {
    part_writer part{.version = 29};
    // The cases above get 20 more than the version they write, which would be 49 for 29. The 43
    // stated here leads to 50 instead.
    part.store(1).declare("DISPLAY_root").version = 43;
    std::int32_t version = 0;
    EXPECT_EQ(VORAN::GetFileVersion(write("part.prt", part.bytes()).c_str(), version), VORAN_OK);
    EXPECT_EQ(version, 50);
}

// Central Europe, with daylight saving in summer.
class local_time_test : public file_questions_test {
protected:
    // The zone is set before the test body runs, as the hours expected below hold for that zone.
    local_time_test() { use_time_of_central_europe(); }
};

TEST_F(local_time_test, tells_when_a_part_was_saved) {
    part_writer part;
    // The save with the latest time counts, not the last in the list, whose time is 0. The first
    // is 12:00:01 UTC on 15 July 2020, which is two hours later in local summer time.
    part.saves = {{1594814401, "NX 12", "ann"}, {0, "NX 12", "bob, who renamed it"}};
    std::wstring file = write("part.prt", part.bytes());
    std::uint32_t low = 0, high = 0;
    EXPECT_EQ(VORAN::GetLastModifiedTime(file.c_str(), low, high), VORAN_OK);
    // The two halves form a count of 100-nanosecond steps since 1601: (1594814401 + 11644473600)
    // times 10000000.
    EXPECT_EQ(std::uint64_t{high} << 32 | low, 132392880010000000u);
    UG_DATE date{};
    EXPECT_EQ(VORAN::GetLastModifiedTime(file.c_str(), date), VORAN_OK);
    EXPECT_EQ(text_of(date), "2020-7-15 14:0:1");

    // The date equals the time of the save at first, so the part counts as unmodified. One second
    // less makes the save newer than the date. The answer starts as the opposite of what is
    // expected, to show that it is written.
    for (bool expected : {false, true}) {
        bool is_modified = !expected;
        EXPECT_EQ(VORAN::IsPartModified(file.c_str(), date, is_modified), VORAN_OK);
        EXPECT_EQ(is_modified, expected);
        date.second--;
    }
}

TEST_F(local_time_test, converts_dates_of_attributes) {
    UG_OBJECT_ATTRIBUTE attribute{};
    UG_DATE date{};
    // An attribute whose kind was never set has no time to convert.
    EXPECT_EQ(VORAN::GetLocalTime(attribute, date), VORAN_UNKNOWN_ATTRIBUTE);
    attribute.kind = UG_ATTRIBUTE_TICKS;
    attribute.value.ticks = {4, 10};
    EXPECT_EQ(VORAN::GetLocalTime(attribute, date), VORAN_OK);
    EXPECT_EQ(text_of(date), "1970-1-2 0:1:0");
    attribute.kind = UG_ATTRIBUTE_DATE;
    // The order is second, minute, hour, day, month, year, in UTC. In December one hour is added,
    // which moves 23:30:59 on the 31st into the next year; in July it is two hours, which gives
    // 1:30:59 on 1 August.
    attribute.value.date = {59, 30, 23, 31, 12, 2020};
    EXPECT_EQ(VORAN::GetLocalTime(attribute, date), VORAN_OK);
    EXPECT_EQ(text_of(date), "2021-1-1 0:30:59");
    attribute.value.date = {59, 30, 23, 31, 7, 2020};
    EXPECT_EQ(VORAN::GetLocalTime(attribute, date), VORAN_OK);
    EXPECT_EQ(text_of(date), "2020-8-1 1:30:59");
}

TEST_F(file_questions_test, gives_the_preview_image) {
    part_writer part;
    std::wstring without = write("without.prt", part.bytes());
    part.streams["images/preview"] = bytes(10, std::byte{7});
    std::wstring with = write("with.prt", part.bytes());
    bytes cut = part.bytes();
    // Five bytes less at the end are enough for the preview to be reported as corrupted.
    cut.resize(cut.size() - 5);

    std::uint32_t size = 0;
    char* buffer = nullptr;
    EXPECT_EQ(VORAN::GetPreviewBuffer(with.c_str(), size, buffer), VORAN_OK);
    // The size is passed along, because the bytes of an image needn't end with a zero.
    EXPECT_EQ(std::string(buffer, size), std::string(10, '\7'));
    VORAN::DeleteMemory(buffer);

    fs::path before = fs::current_path();
    // The second output name has no folder, so it is written to the current one. The old folder is
    // restored afterwards, as this one is removed with the fixture.
    fs::current_path(folder);
    for (const std::wstring& output : {path("image.jpg"), std::wstring(L"image in this folder.jpg")}) {
        EXPECT_EQ(VORAN::GetPreviewFile(with.c_str(), output.c_str()), VORAN_OK);
        EXPECT_EQ(read_text_file(narrow(output)), std::string(10, '\7'));
    }
    fs::current_path(before);
    EXPECT_EQ(VORAN::GetPreviewFile(without.c_str(), path("none.jpg").c_str()), VORAN_NO_PREVIEW);
    EXPECT_EQ(VORAN::GetPreviewFile(write("cut.prt", cut).c_str(), path("none.jpg").c_str()), VORAN_FILE_CORRUPTED);
    // Neither a part without a preview nor a damaged one may leave an output file behind.
    EXPECT_FALSE(fs::exists(folder / "none.jpg"));
    EXPECT_EQ(VORAN::GetPreviewFile(with.c_str(), nullptr), VORAN_INVALID_OUTPUT_PATH);
    // These are a missing folder in both spellings, the folder itself as the output, and a path
    // that uses a file as a folder.
    for (const char* bad : {"missing/image.jpg", "missing\\image.jpg", "", "with.prt/image.jpg"})
        EXPECT_EQ(VORAN::GetPreviewFile(with.c_str(), path(bad).c_str()), VORAN_INVALID_OUTPUT_PATH) << bad;
}

TEST(real_files, tell_the_same_as_the_opened_part) {
    for (const std::string& name : sample_files()) {
        SCOPED_TRACE(name);
        std::wstring path = wide(name);
        std::int32_t document = 0;
        VORAN::OpenFile(path.c_str(), VORAN_LOAD_STRUCTURE_ONLY, nullptr, &document);
        UG_PART* answers = VORAN::GetRootPart(document);
        ug_part* part = answers ? &part_behind(*answers) : nullptr;
        // Both ways must agree on whether the file can be read; if it can't, there is nothing more
        // to compare.
        EXPECT_EQ(VORAN::ValidateUgFile(path.c_str()) == VORAN_OK, part != nullptr);
        if (!part) continue;

        file_questions file(std::make_shared<file_source>(name));
        EXPECT_EQ(file.version(), part->version());
        // The latest save is looked for in the whole history. The maximum of an empty range is
        // undefined, so each readable sample must have at least one save.
        EXPECT_EQ(file.last_save(), std::ranges::max(part->history()->saves, {}, &save_record::time).time);
        EXPECT_EQ(file.is_assembly(), answers->IsAssembly());

        // This call has to come before the paths of the instances are asked for.
        VORAN::GetRootComponent(document);  // places the instances
        // These are sets because a part may be placed many times but is told once. The names of
        // reference sets below are counted, since several sets may share a name.
        std::set<std::wstring> placed, told;
        for (ug_entity* instance : part->objects_of_type(UG_TYPE_INSTANCE))
            placed.insert(UG_INSTANCE::cast(instance)->GetPartPath());
        for (const std::string& child : file.child_parts()) told.insert(wide(file_name(child)));
        EXPECT_EQ(told, placed);

        UG_ITERATOR* sets;
        answers->GetObjects(UG_TYPE_REFERENCE_SET, &sets);
        std::multiset<std::string> names;
        for (std::int32_t i = 0; i < sets->GetCount(); i++) names.insert(sets->GetItem(i)->GetName());
        auto told_names = file.reference_sets();
        EXPECT_EQ(std::multiset<std::string>(told_names.begin(), told_names.end()), names);
    }
    // Drops the documents opened in the loop, so that later tests start without them.
    VORAN::Terminate();
}

}  // namespace
}  // namespace voran
