/*
 * Builds part files in memory in three forms, plain, compound document and named blocks, and reads
 * their streams by path through one container. The container checks the outer structure as soon as
 * it is opened, so most damage is reported there, while some shows only when a stream is read.
 * Error codes keep apart files that are no part files, files that end too early and files that
 * contradict themselves.
 */
#include "reader/container.h"

#include "platform/compound_document.h"
#include "support/part_writer.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstring>

namespace voran {
namespace {

part_container open(std::vector<std::byte> bytes) { return part_container(std::make_shared<memory_source>(std::move(bytes))); }

std::vector<std::byte> bytes_of(std::string_view text) {
    auto bytes = std::as_bytes(std::span(text));
    return {bytes.begin(), bytes.end()};
}

// Gives VORAN_OK if nothing is thrown. Exceptions of other types are not caught and fail the test.
template <class Action> VORAN_ERROR error_of(Action action) {
    try {
        action();
    } catch (VORAN_ERROR error) {
        return error;
    }
    return VORAN_OK;
}

TEST(container, gives_the_same_streams_in_all_forms) {
    for (auto [version, form] : {std::pair(18, container_form::plain), std::pair(30, container_form::compound_document),
                                 std::pair(34, container_form::named_blocks)}) {
        part_writer part{.version = version, .form = form};
        part.title = "title";
        part.streams["images/preview"] = bytes_of("picture");
        part.streams["FastLoad/JT"] = bytes_of("facets");
        part.streams["UG_PART/DisplayJT"] = bytes_of("more facets");
        part.streams["part/attrs"] = {};
        part_container file = open(part.bytes());
        EXPECT_EQ(file.form(), form);
        EXPECT_EQ(std::memcmp(file.header().data() + 34, "title", 5), 0);
        // The part stream answers to the same path in all three forms, even in the plain one. The
        // place read lies 12 + 64 = 76 bytes behind the start of the directory.
        auto mark = file.read("UG_PART/UG_PART", file.directory_at() + 12 + 4 * 16, 4);  // behind the section directory
        EXPECT_EQ(mark, bytes_of("\xC0\xD1\xF1\xED"));
        if (form == container_form::plain) continue;
        EXPECT_EQ(file.read("images/preview"), bytes_of("picture"));
        EXPECT_EQ(file.read("FastLoad/JT"), bytes_of("facets"));
        EXPECT_EQ(file.read("UG_PART/DisplayJT"), bytes_of("more facets"));
        EXPECT_EQ(file.size_of("FastLoad/JT"), 6u);
        // An empty stream has no size at all here, not a size of 0.
        EXPECT_EQ(file.size_of("part/attrs"), std::nullopt);
        EXPECT_EQ(file.streams().size(), 5u);
    }
}

TEST(container, refuses_what_a_stream_does_not_hold) {
    part_writer part;
    part.streams["images/preview"] = bytes_of("picture");
    part_container file = open(part.bytes());
    // The stream has seven bytes, so reading nothing at 7 is still allowed and one byte is too
    // much. With offset 1 and length UINT64_MAX the sum would wrap to 0. A name that is not there
    // has an error of its own.
    EXPECT_EQ(error_of([&] { file.read("images/preview", 7, 0); }), VORAN_OK);
    EXPECT_EQ(error_of([&] { file.read("images/preview", 7, 1); }), VORAN_READ_FAILED);
    EXPECT_EQ(error_of([&] { file.read("images/preview", 1, UINT64_MAX); }), VORAN_READ_FAILED);
    EXPECT_EQ(error_of([&] { file.read("images/drawings"); }), VORAN_UNKNOWN_OBJECT);
}

TEST(container, tells_what_is_wrong_with_a_file) {
    // Works on a copy and overwrites as many bytes as the type of the value has: a plain 0 changes
    // four, std::uint64_t eight and 'X' one. The type of each number below therefore matters.
    auto patched = [](std::vector<std::byte> file, std::size_t at, auto value) {
        std::memcpy(file.data() + at, &value, sizeof value);
        return file;
    };
    const auto named = part_writer{.streams = {{"UG_PART/DisplayJT", bytes_of("facets")}}}.bytes();
    const auto name = bytes_of("UG_PART/UG_PART");
    // Finds where the name of the main block first stands, so that the name and the fields behind
    // it can be changed without fixed positions.
    auto main_block = static_cast<std::size_t>(std::search(named.begin(), named.end(), name.begin(), name.end()) - named.begin());

    // The code depends on how far a file is recognised: "xxUGII" passes for the beginning of a
    // part file and fails for its length, while plain text is no part file at all. UINT64_MAX - 3
    // lies so close to the top that adding four or more wraps to a small position.
    const struct {
        const char* what;
        std::vector<std::byte> file;
        VORAN_ERROR error;
    } cases[] = {
        {"nothing", {}, VORAN_NOT_A_PART_FILE},
        {"something else", bytes_of("a text that is no part file"), VORAN_NOT_A_PART_FILE},
        {"cut header", bytes_of("xxUGII"), VORAN_READ_FAILED},
        {"cut directory", {named.begin(), named.begin() + 60}, VORAN_READ_FAILED},
        {"no footer there", patched(named, 17, std::uint64_t{100}), VORAN_NOT_A_PART_FILE},
        {"footer outside", patched(named, 17, UINT64_MAX - 3), VORAN_FILE_CORRUPTED},
        {"no blocks", patched(named, 31, 0), VORAN_NOT_A_PART_FILE},
        {"too many blocks", patched(named, 31, INT32_MAX), VORAN_READ_FAILED},
        {"endless name", patched(named, 35, UINT32_MAX), VORAN_READ_FAILED},
        {"other main block", patched(named, main_block, 'X'), VORAN_NOT_A_PART_FILE},
        {"other document", make_compound_document({{"Workbook", bytes_of("table")}}), VORAN_NOT_A_PART_FILE},
    };
    for (const auto& c : cases) EXPECT_EQ(error_of([&] { open(c.file); }), c.error) << c.what;

    // This file opens without an error, because the false size comes to light only when the block
    // is read.
    part_container too_large = open(patched(named, main_block + name.size() + 8, UINT64_MAX - 100));
    EXPECT_EQ(error_of([&] { too_large.read("UG_PART/UG_PART"); }), VORAN_READ_FAILED);
}

// The whole file is there, but the table of sectors ends the part stream too early.
TEST(container, refuses_a_document_that_has_lost_some_of_its_part_stream) {
    auto document = make_compound_document({{"UG_PART/UG_PART", std::vector<std::byte>(10000)}});
    // The 10000 bytes take 20 sectors, and entry 5 of the table, which fills the last 512 bytes,
    // now ends the chain after six of them, at 3072 bytes. Opening must fail at once, rather than
    // a later read.
    std::uint32_t end = 0xFFFFFFFE;
    std::memcpy(document.data() + document.size() - 512 + 4 * 5, &end, sizeof end);
    EXPECT_EQ(error_of([&] { open(document); }), VORAN_FILE_CORRUPTED);
}

}  // namespace
}  // namespace voran
