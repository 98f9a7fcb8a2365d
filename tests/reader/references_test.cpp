/*
 * Checks how an object of another file is named: a reference entity gives a tag and the index of a
 * file, and a list of file records gives name, folder and saves for that index. Up to version 27
 * the records are in the object store itself, later in a stream of their own with a list for each
 * store. make_part writes the same two files and two references for either place, so the same
 * expectations hold for both.
 */
#include "reader/references.h"

#include "platform/file.h"
#include "support/damage.h"
#include "support/part_writer.h"

#include <gtest/gtest.h>

#include <cstring>

namespace voran {
namespace {

constexpr std::string_view reference_stream = "UG_PART/ExternalReferences";

part_writer make_part(int version, bool is_packed) {
    part_writer part{.version = version, .is_packed = is_packed};
    // The byte 0xDF is a Latin-1 letter, so the name also shows that texts are turned into UTF-8.
    part.store(6).files = {{"bracket.prt", "", 'R', {}}, {"Gro\xDF 1.prt", "D:\\parts", 'O', {100, 200}}};
    part.store(6).add_reference(1, 40000);
    part.store(6).add_reference(0, 5);
    return part;
}

TEST(references, name_objects_of_other_files) {
    // 27 and 28 are the two sides of the move from the store to the stream.
    for (auto [version, is_packed] : {std::pair(18, false), {27, false}, {28, false}, {30, true}, {34, true}, {36, false}}) {
        SCOPED_TRACE(version);
        part_writer part = make_part(version, is_packed);
        part_file file(std::make_shared<memory_source>(part.bytes()));
        auto bytes = file.read_section(file.sections()[3]);
        class_table table(bytes, version, false);
        // The reference entities are objects of the store, so the objects are read first. The file
        // records don't wait for this: cut_endless_names reads them without it.
        table.read_objects();

        auto references = read_reference_entities(table);
        ASSERT_EQ(references.size(), 2u);
        EXPECT_EQ(references[0].file, 1);
        EXPECT_EQ(references[0].tag, 40000);
        EXPECT_EQ(references[1].file, 0);

        EXPECT_EQ(table.has_part_references(), version <= 27);
        auto files = version <= 27 ? read_file_records(table)
                                   : read_file_records(file.container().read(reference_stream), file.budget())[6];
        ASSERT_EQ(files.size(), 2u);
        EXPECT_EQ(files[0].file, "bracket.prt");
        EXPECT_EQ(files[0].section, "R");
        EXPECT_EQ(files[1].file, "Groß 1.prt");
        EXPECT_EQ(files[1].folder, "D:\\parts");
        EXPECT_EQ(files[1].saves, (std::vector{100, 200}));
    }
}

// Some parts have a second list behind the first one, for symbol files.
TEST(references, pass_those_of_symbol_files) {
    part_file file(std::make_shared<memory_source>(make_part(30, false).bytes()));
    std::vector<std::byte> bytes = file.container().read(reference_stream);
    std::int32_t texts_at, stores, others[] = {1, 6, 0};
    // Byte 16 holds where the texts begin, byte 21 the number of stores in the first list, whose
    // rows of 8 bytes start at byte 25. Neither the count nor what follows it is aligned, hence
    // memcpy.
    std::memcpy(&texts_at, &bytes[16], 4), std::memcpy(&stores, &bytes[21], 4);
    // The second list takes three numbers, 12 bytes, and pushes the texts back by as much.
    texts_at += sizeof others;
    std::memcpy(&bytes[16], &texts_at, 4);
    bytes[20] = std::byte{2};
    auto added = std::as_bytes(std::span(others));
    // With one store in the first list this is byte 33. The new list names store 6 again, and its
    // entry must not replace the files found before.
    bytes.insert(bytes.begin() + 25 + 8 * stores, added.begin(), added.end());
    EXPECT_EQ(read_file_records(bytes, file.budget())[6].at(0).file, "bracket.prt");
}

TEST(references, cut_endless_names) {
    for (int version : {27, 30}) {
        part_writer part{.version = version};
        part.store(6).files = {{std::string(30000, 'f'), std::string(30000, 'd'), 'O', {}}};
        part_file file(std::make_shared<memory_source>(part.bytes()));
        auto bytes = file.read_section(file.sections()[3]);
        class_table table(bytes, version, false);
        auto files = version <= 27 ? read_file_records(table)
                                   : read_file_records(file.container().read(reference_stream), file.budget())[6];
        // Name and folder are each cut from 30000 to 1040 bytes, in both places where records are
        // kept.
        EXPECT_EQ(files.at(0).file.size() + files[0].folder.size(), 2 * 1040u) << version;
    }
}

TEST(references, survive_lies) {
    for (bool is_packed : {false, true}) {
        part_file file(std::make_shared<memory_source>(make_part(30, is_packed).bytes()));
        read_damaged(file.container().read(reference_stream),
                     [&](const std::vector<std::byte>& bytes) { read_file_records(bytes, file.budget()); });
    }
    // Version 27 keeps its records in the store, so here the damage reaches the class table, the
    // objects and both readers of references.
    store_writer store(6, 6);
    store.files = {{"a.prt", "/parts", 'O', {100}}};
    store.add_reference(0, 5);
    read_damaged(store.bytes({27, false, false, ""}), [](const std::vector<std::byte>& bytes) {
        class_table table(bytes, 27, false);
        table.read_objects();
        read_reference_entities(table);
        read_file_records(table);
    });
}

}  // namespace
}  // namespace voran
