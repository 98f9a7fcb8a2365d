/*
 * Builds whole part files in memory with part_writer, opens them as a part_file and compares
 * header, sections and kind with what was put in. The versions are chosen on both sides of changes
 * in the format, and those outside the supported range must be refused with an error that tells
 * the direction. The last test hands files to read_damaged and bounds what a section may give when
 * its file lies.
 */
#include "reader/part_file.h"

#include "object/guard.h"
#include "platform/file.h"
#include "support/damage.h"
#include "support/part_writer.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

part_file open(std::vector<std::byte> bytes) { return part_file(std::make_shared<memory_source>(std::move(bytes))); }

TEST(part_file, reads_the_header) {
    constexpr std::int64_t day = 86400;
    for (bool is_big_endian : {false, true}) {
        part_writer part{.version = 30, .is_big_endian = is_big_endian};
        part.title = std::string(132, 't');
        // The text is Latin-1 and comes back as UTF-8. It is split because "c" is a hexadecimal
        // digit, too, and would become part of the escape.
        part.text =
            "Fl\xE4"
            "che";
        part.id = std::string(200, 'i');
        // Six seconds before the end of a day, so a time that was cut or rounded to days would not
        // match.
        part.time = 18000 * day + day - 6;
        part.unit = 2;
        part_file file = open(part.bytes());
        EXPECT_EQ(file.header().is_big_endian, is_big_endian);
        EXPECT_EQ(file.header().version, 30);
        EXPECT_EQ(file.header().number, 1);
        EXPECT_EQ(file.header().title, part.title);
        EXPECT_EQ(file.header().text, "Fläche");
        EXPECT_EQ(file.header().save_time, part.time);
        EXPECT_TRUE(file.header().is_in_inches());
    }
}

TEST(part_file, knows_the_releases) {
    const struct {
        int version;
        VORAN_ERROR error;
        const char* release;
    } cases[] = {{12, VORAN_VERSION_TOO_OLD, "V12.0"},
                 {13, VORAN_OK, "V13.0"},
                 {19, VORAN_OK, "Unigraphics NX"},
                 {22, VORAN_OK, "NX 4.0"},
                 {34, VORAN_OK, "NX 12.0"},
                 {36, VORAN_OK, "NX 1872"},
                 {37, VORAN_VERSION_TOO_NEW, "V37.0"}};
    for (const auto& c : cases) {
        part_writer part{.version = c.version};
        // For a refused version open() throws before the inner comparison, and only the error
        // counts.
        EXPECT_EQ(guarded([&] { EXPECT_EQ(open(part.bytes()).header().version, c.version); }), c.error) << c.version;
        // Versions without a name of their own get "V" and the number, even those that cannot be
        // opened.
        EXPECT_EQ(release_name(c.version), c.release);
    }
}

TEST(part_file, finds_the_sections) {
    for (int version : {18, 24, 30, 34, 36}) {
        part_writer part{.version = version};
        part.sections = {{1, 1}, {3, 5}, {12, 9}, {7, 15}, {20, 21}};
        part.sections.back().data = std::vector<std::byte>(100, std::byte{7});
        part_file file = open(part.bytes());
        ASSERT_EQ(file.sections().size(), 5u);
        std::string kinds;
        for (const part_section& s : file.sections()) kinds += s.is_store() ? 's' : s.is_facet_store() ? 'f' : '-';
        EXPECT_EQ(kinds, "s-fs-") << version;
        EXPECT_EQ(class_table(file.read_section(file.sections()[3]), version, false).version, version);
        std::vector<std::byte> last = file.read_section(file.sections()[4]);
        // A section may come back longer than what was written. If it is shorter, resize fills it
        // with zeros, which differ from the sevens and fail the comparison.
        last.resize(100);
        EXPECT_EQ(last, part.sections.back().data) << version;
    }
}

TEST(part_file, is_an_assembly_when_it_places_others) {
    const struct {
        int version;
        std::string_view class_name;
        bool is_assembly;
    } cases[] = {{24, "OCC_instance", true},
                 {28, "OCC_instance", true},
                 {34, "OCC::BasicInstance", true},
                 {34, "OCC_part_occurrence", false}};
    for (const auto& c : cases) {
        part_writer part{.version = c.version};
        // The class is only declared and gets no object here: its name in the store is enough to
        // decide.
        part.store(6).declare(c.class_name);
        EXPECT_EQ(open(part.bytes()).is_assembly(), c.is_assembly) << c.class_name;
    }
    part_writer damaged;
    // Forty zero bytes are no class table. The answer must be an error then, not "no assembly".
    damaged.store(6).data = std::vector<std::byte>(40);
    EXPECT_EQ(guarded([&] { open(damaged.bytes()).is_assembly(); }), VORAN_FILE_CORRUPTED);
}

TEST(part_file, survives_lies) {
    for (int version : {18, 35}) {
        part_writer part{.version = version, .form = version < 34 ? container_form::plain : container_form::named_blocks};
        for (store_writer& section : part.sections) section.data = std::vector<std::byte>(9, std::byte{1});
        read_damaged(part.bytes(), [](const std::vector<std::byte>& bytes) {
            part_file file = open(bytes);
            // A false length must not make a section larger than the whole file.
            for (const part_section& section : file.sections()) EXPECT_LE(file.read_section(section).size(), bytes.size());
        });
    }
}

}  // namespace
}  // namespace voran
