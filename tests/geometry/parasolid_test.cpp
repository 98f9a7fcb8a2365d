/*
 * Puts body data into made parts and checks how they leave again: as files, as one buffer, in
 * pieces, or as a single body taken out by a kernel. made_bodies writes one body for each given
 * section and owns a folder for the output, so a test can also count what a failed export left
 * behind. The taken functions copy what the host gets and free it. fake_kernel stands in for a
 * real kernel; its counters are static and shared by all who use it, so a test has to reset them.
 */
#include "body_writer.h"
#include "platform/file.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

using namespace std::string_literals;

std::string header(const std::string& kind) {
    return "**ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz**\nGUISE=" + kind + ";\n**END_OF_HEADER**\n";
}
const std::string first_lines = header("partition"), lines_of_bodies = header("transmit");
// The s suffix keeps the zero bytes. The last byte of each number is the length of the text behind
// it: 0x14 is 20 for the partition, 8 for the bodies.
const std::string partition = "PS\0\0\0\x14: FILE (partition) ."s, bodies = "PS\0\0\0\x08: FILE ."s;

// A part with one body per section.
struct made_bodies : made_part {
    explicit made_bodies(part_writer& writer, const std::vector<geometry_section>& sections, int kind = 1)
        : made_part(add(writer, sections, kind)) {}
    // Removes the folder; the base class removes the part file afterwards.
    ~made_bodies() { std::filesystem::remove_all(folder); }

    // Bodies count in the order of the sections they were made for; at throws when there is no
    // such body.
    UG_BODY& operator[](std::size_t i) { return *UG_BODY::cast(part.objects_of_type(UG_TYPE_BODY).at(i)); }
    std::string file(const std::string& name) { return read_text_file((folder / name).string()); }
    // Counts every entry of the folder, directories too.
    std::size_t files() { return static_cast<std::size_t>(std::distance(std::filesystem::directory_iterator(folder), {})); }

    std::filesystem::path folder = std::filesystem::path(path).replace_extension();
    // Creates the folder on the way, so it has to be declared behind folder. Exports do not create
    // missing folders.
    std::wstring output = (std::filesystem::create_directory(folder), (folder / "body").wstring());
    // Neither 0 nor 1, so a test that compares it sees whether the call has set it.
    std::uint32_t format = 9;

private:
    // Static, because it runs before the base class is built: the writer must be complete when
    // made_part writes the file.
    static part_writer& add(part_writer& writer, const std::vector<geometry_section>& sections, int kind) {
        for (const geometry_section& section : sections) {
            add_section(writer, section);
            add_body(writer, section.id, kind, add_face(writer, 1));
        }
        return writer;
    }
};

// What the host gets, freed as the host has to.
std::string taken(std::uint32_t size, std::uint8_t* buffer) {
    std::string text(reinterpret_cast<const char*>(buffer), size);
    VORAN::DeleteMemory(buffer);
    return text;
}
std::vector<std::string> taken(std::int32_t count, std::uint32_t* sizes, std::uint8_t** pieces) {
    std::vector<std::string> texts;
    // Each piece is freed by itself, then the two arrays that held sizes and pointers.
    for (std::int32_t i = 0; i < count; i++) texts.push_back(taken(sizes[i], pieces[i]));
    VORAN::DeleteMemory(sizes);
    VORAN::DeleteMemory(pieces);
    return texts;
}
std::vector<std::string> pieces_of(UG_BODY& body, std::uint32_t mode, VORAN_ERROR expected = VORAN_OK) {
    std::int32_t count;
    std::uint32_t* sizes;
    std::uint8_t** pieces;
    std::uint32_t format;
    EXPECT_EQ(body.GetParasolidBuffersMode(mode, count, sizes, pieces, format), expected);
    // Runs after an expected error too, so the call has to set count and both arrays even when it
    // fails.
    return taken(count, sizes, pieces);
}

TEST(parasolid, data_leave_as_files_and_buffers) {
    // The data decide the ending, not the stored text: those that name a partition give .p_b and
    // format 1, the others .x_b and format 0, also when they break off after four bytes.
    struct {
        int version;
        bool is_packed;
        std::string data, ending;
    } cases[] = {
        {24, false, bodies, ".x_b"},
        {29, false, partition, ".p_b"},
        {31, true, partition, ".p_b"},
        {36, true, bodies, ".x_b"},
        {36, true, "B\x09\0\0\0partition"s, ".p_b"},
        {36, false, "PS\0\0"s, ".x_b"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.version);
        part_writer writer{.version = c.version};
        std::string stored = c.is_packed ? deflated(c.data) : c.data;
        made_bodies made(writer, {{.id = 8, .data = stored, .text = first_lines + "x", .is_packed = c.is_packed}});
        EXPECT_EQ(made[0].ExportParasolid(made.output.c_str(), made.format), VORAN_OK);
        EXPECT_EQ(made.format, c.ending == ".p_b");
        // The header is made to fit the data. The stored text always has the partition header with
        // an x behind it, yet transmitted bodies get their own header and the x never appears.
        EXPECT_EQ(made.file("body" + c.ending), (c.ending == ".p_b" ? first_lines : lines_of_bodies) + c.data);

        std::uint32_t size;
        std::uint8_t* buffer;
        EXPECT_EQ(made[0].GetParasolidBuffer(size, buffer, made.format), VORAN_OK);
        EXPECT_EQ(taken(size, buffer), c.data);
    }
}

TEST(parasolid, large_data_come_in_pieces) {
    // Appending the current length, 14, then 16, then 18, keeps the pieces from being alike, so a
    // swapped or repeated piece would show.
    std::string data = bodies;
    while (data.size() < 2'500'000) data += std::to_string(data.size());
    for (bool is_packed : {false, true}) {
        part_writer writer;
        made_bodies made(writer, {{.id = 8, .data = is_packed ? deflated(data) : data, .is_packed = is_packed}});
        std::vector<std::string> pieces = pieces_of(made[0], 0);
        // Pieces hold 1048576 bytes: two full ones make 2097152, and the rest of the 2.5 million
        // goes into the third.
        ASSERT_EQ(pieces.size(), 3u);
        EXPECT_EQ(pieces[0].size(), 1u << 20);
        EXPECT_EQ(pieces[0] + pieces[1] + pieces[2], data);
    }
}

TEST(parasolid, damaged_data_are_an_error) {
    std::string packed = deflated(partition), changed = packed;
    changed.back()++;
    // In order: no data and no owner, a section that is its own owner and would lead round in a
    // circle, bytes that are not deflated, packed data one byte short, and packed data with the
    // last byte changed.
    geometry_section cases[] = {
        {.id = 8, .data = ""},
        {.id = 8, .data = "", .owner = 8},
        {.id = 8, .data = "not packed", .is_packed = true},
        {.id = 8, .data = packed.substr(0, packed.size() - 1), .is_packed = true},
        {.id = 8, .data = changed, .is_packed = true},
    };
    for (const geometry_section& section : cases) {
        SCOPED_TRACE(&section - cases);
        part_writer writer;
        made_bodies made(writer, {section});
        EXPECT_EQ(made[0].ExportParasolid(made.output.c_str(), made.format), VORAN_PARASOLID_FAILED);
        // A failed export leaves no file, not even a begun one.
        EXPECT_EQ(made.files(), 0u);
        EXPECT_TRUE(pieces_of(made[0], 0, VORAN_PARASOLID_FAILED).empty());
    }
}

TEST(parasolid, data_that_would_fill_the_memory_are_refused) {
    part_writer writer;
    // Forty million equal characters pack into a small section, so the refusal has to come from
    // the unpacked size.
    made_bodies made(writer, {{.id = 8, .data = deflated(partition + std::string(40'000'000, '0')), .is_packed = true}});
    EXPECT_EQ(made[0].ExportParasolid(made.output.c_str(), made.format), VORAN_PARASOLID_FAILED);
    EXPECT_EQ(made.files(), 0u);
}

TEST(parasolid, files_need_a_place) {
    part_writer writer;
    made_bodies made(writer, {{.id = 8, .data = bodies}});
    EXPECT_EQ(made[0].ExportParasolid((made.output + L"/missing/body").c_str(), made.format), VORAN_INVALID_OUTPUT_PATH);
    EXPECT_EQ(made[0].ExportParasolid(nullptr, made.format), VORAN_INVALID_OUTPUT_PATH);
}

TEST(parasolid, some_bodies_have_more_data) {
    for (bool is_packed : {false, true}) {
        part_writer writer;
        auto stored = [&](const std::string& data) { return is_packed ? deflated(data) : data; };
        geometry_section section{.id = 8, .data = stored(partition), .text = first_lines, .is_packed = is_packed};
        section.xmm = stored("PS more");
        section.bodies = {{8, 10}};
        made_bodies made(writer, {section}, 17);
        // A body with additional data is refused by the plain export, and mode 1 does not take it
        // either; mode 0 of ExportParasolidBody writes both files.
        EXPECT_EQ(made[0].ExportParasolid(made.output.c_str(), made.format), VORAN_NOT_THIS_BODY_KIND);
        EXPECT_EQ(made[0].ExportParasolidBody(made.output.c_str(), 1, made.format), VORAN_NOT_THIS_BODY);
        EXPECT_EQ(made.files(), 0u);
        EXPECT_EQ(made[0].ExportParasolidBody(made.output.c_str(), 0, made.format), VORAN_OK);
        EXPECT_EQ(made.file("body.p_b"), first_lines + partition);
        EXPECT_EQ(made.file("body.xmm_bin"), lines_of_bodies + "PS more");
        // A directory with the name of the second file makes that file impossible to write.
        std::filesystem::create_directory(made.output + L"2.xmm_bin");
        EXPECT_EQ(made[0].ExportParasolidBody((made.output + L"2").c_str(), 0, made.format), VORAN_INVALID_OUTPUT_PATH);
        // body.p_b, body.xmm_bin and the directory: the first file of the failed export is gone
        // again.
        EXPECT_EQ(made.files(), 3u);

        std::uint32_t size, xmm_size;
        std::uint8_t *buffer, *xmm_buffer;
        EXPECT_EQ(made[0].GetParasolidBufferWithXmm(0, size, buffer, xmm_size, xmm_buffer, made.format), VORAN_OK);
        EXPECT_EQ(taken(size, buffer), partition);
        EXPECT_EQ(taken(xmm_size, xmm_buffer), "PS more");
    }
}

// The numbers of faces and edges go on where those of the body before end.
TEST(parasolid, bodies_share_data) {
    part_writer writer;
    // Sections without data lead to their owner, 9 by way of 7 to 5, so the first four bodies give
    // the same partition. Section 11 stands alone.
    made_bodies made(writer, {{.id = 5, .data = partition, .parts = {6}, .bodies = {{7, 40}, {5, 10}, {9, 25}}},
                              {.id = 6, .data = "", .owner = 5},
                              {.id = 7, .data = "", .owner = 5},
                              {.id = 9, .data = "", .owner = 7},
                              {.id = 11, .data = bodies}});
    // Each body writes its face as number 1, and the next lower identifier is added. The
    // identifiers are 10, 25 and 40, so the first faces are 1, 10 + 1 = 11 and 25 + 1 = 26.
    struct {
        std::uint32_t section, identifier, first_face, state;
        std::int32_t neighbours;
    } expected[] = {{5, 10, 1, 1, 4}, {5, 10, 1, 2, 4}, {5, 40, 26, 0, 4}, {5, 25, 11, 0, 4}, {11, 0, 1, 0, 0}};
    for (std::size_t i = 0; i < std::size(expected); i++) {
        SCOPED_TRACE(i);
        std::uint32_t state;
        EXPECT_EQ(made[i].GetPartitionId(), expected[i].section);
        EXPECT_EQ(made[i].GetParasolidIdentifier(), expected[i].identifier);
        EXPECT_EQ(UG_FACE::cast(made[i].GetFaces()->GetItem(0))->GetFaceNumber(0), expected[i].first_face);
        EXPECT_EQ(made[i].GetPartitionState(state), expected[i].state != 0);
        EXPECT_EQ(state, expected[i].state);
        EXPECT_EQ(made[i].GetLinkedModelCount(), expected[i].neighbours);
        EXPECT_EQ(pieces_of(made[i], 0), std::vector{i == 4 ? bodies : partition});
    }
    std::int32_t place = 0;
    // The linked models include the body itself. They follow the list of section 5, which names 7,
    // 5 and 9, and then its part 6.
    for (std::size_t i : {2, 0, 3, 1}) EXPECT_EQ(UG_BODY::cast(made[3].GetLinkedModel(place++)), &made[i]);
    EXPECT_EQ(made[3].GetLinkedModel(4), nullptr);
}

// A kernel that knows three bodies, 1 to 3, and transmits each in two blocks.
struct fake_kernel {
    // lists counts what was handed out and not yet freed; calls numbers the calls that may fail,
    // and failing_call picks one of them.
    static inline int lists, calls, failing_call;
    static inline std::string received;

    // Gives 1, an error, for the chosen call and 0 for the others.
    static std::int32_t call() { return ++calls == failing_call; }
    static std::int32_t give(std::int32_t* count, PS_ITEM** items, std::initializer_list<PS_ITEM> list) {
        // A failing call hands out nothing, so lists must stay as it is.
        if (call()) return 1;
        lists++;
        *count = static_cast<std::int32_t>(list.size());
        *items = new PS_ITEM[3];
        std::ranges::copy(list, *items);
        return 0;
    }
    static PS_COMPONENT functions() {
        PS_COMPONENT k{};
        k.receive = [](PS_MEMORY_BLOCK first, std::int32_t, std::int32_t* count, PS_ITEM** items) {
            received.assign(first.bytes, first.size);
            return give(count, items, {100});
        };
        k.receive_partition = [](PS_MEMORY_BLOCK first, std::int32_t, PS_ITEM* partition) {
            received.assign(first.bytes, first.size);
            *partition = 99;
            return call();
        };
        k.get_partition_items = [](PS_ITEM partition, std::int32_t* count, PS_ITEM** items) {
            // 99 + 1 is 100, the item that receive gives directly, so both ways lead to the same
            // bodies.
            return give(count, items, {partition + 1});
        };
        k.get_bodies = [](PS_ITEM item, std::int32_t* count, PS_ITEM** items) {
            EXPECT_EQ(item, 100);
            return give(count, items, {1, 2, 3});
        };
        k.get_identifier = [](PS_ITEM body, std::uint32_t* identifier) {
            // Bodies 1 to 3 get 10, 20 and 30. This function does not count as a call, so the test
            // cannot make it fail.
            return *identifier = static_cast<std::uint32_t>(body) * 10, 0;
        };
        k.prepare_transmit = [](std::int32_t, const PS_ITEM*) { return call(); };
        k.transmit = [](std::int32_t, const PS_ITEM* body, std::int32_t, void*, PS_MEMORY_BLOCK* first) {
            if (call()) return 1;
            lists++;
            *first = {new PS_MEMORY_BLOCK{nullptr, 1, &"123"[*body - 1]}, 5, "body "};
            return 0;
        };
        k.free_items = [](PS_ITEM* items) { return delete[] items, lists--, 0; };
        // The first block belongs to the caller; only the second was allocated. Both together
        // count as one list.
        k.free_blocks = [](PS_MEMORY_BLOCK* first) { return delete first->next, lists--, 0; };
        return k;
    }
};

TEST(parasolid, kernel_takes_out_single_bodies) {
    for (const std::string& data : {partition, bodies}) {
        part_writer writer;
        made_bodies made(writer, {{.id = 8, .data = data, .text = first_lines, .bodies = {{8, 10}, {9, 20}, {10, 70}}},
                                  {.id = 9, .data = "", .owner = 8},
                                  {.id = 10, .data = "", .owner = 8}});
        pieces_of(made[1], 1, VORAN_NO_KERNEL);
        PS_COMPONENT kernel = fake_kernel::functions();
        // A kernel that lacks a function is refused and not kept: the next call still finds none.
        kernel.prepare_transmit = nullptr;
        EXPECT_EQ(made.document.host->set_kernel(kernel), VORAN_NO_KERNEL);
        pieces_of(made[1], 1, VORAN_NO_KERNEL);

        EXPECT_EQ(made.document.host->set_kernel(fake_kernel::functions()), VORAN_OK);
        fake_kernel::calls = 0;
        // Identifier 20 leads to body 2 of the kernel, whose blocks arrive as two pieces.
        EXPECT_EQ(pieces_of(made[1], 1), std::vector({"body "s, "2"s}));
        EXPECT_EQ(fake_kernel::received, data);
        EXPECT_EQ(made[1].ExportParasolidBody(made.output.c_str(), 1, made.format), VORAN_OK);
        EXPECT_EQ(made.file(data == partition ? "body.p_b" : "body.x_b"), lines_of_bodies + "body 2");

        // The calls since the reset come from two equal runs, one for pieces and one for a file,
        // so half of them is one run. Each step of a run fails once.
        for (int last = fake_kernel::calls / 2, i = 1; i <= last; i++) {
            fake_kernel::calls = 0, fake_kernel::failing_call = i;
            pieces_of(made[1], 1, VORAN_KERNEL_FAILED);
        }
        // Calls count from 1, so 0 lets none fail; the next round of data needs this.
        fake_kernel::failing_call = 0;

        std::wstring unknown = made.output + L"-70";
        // The kernel has no body with identifier 70. The buffers come back empty without an error,
        // while the export fails.
        EXPECT_TRUE(pieces_of(made[2], 1).empty());
        EXPECT_EQ(made[2].ExportParasolidBody(unknown.c_str(), 1, made.format), VORAN_PARASOLID_FAILED);
        EXPECT_EQ(made.files(), 1u);
        // All lists and blocks were given back, also after each failed call.
        EXPECT_EQ(fake_kernel::lists, 0);
    }
}

}  // namespace
}  // namespace voran
