#pragma once

#include <cstddef>
#include <cstdint>

// How a compound document is stored: sectors of one size behind a header, and a table that names for each sector the one that
// follows it in its stream. Small streams stand together in one "mini stream", which has sectors and a table of its own.
namespace voran::compound {

constexpr unsigned char signature[8] = {0xD0, 0xCF, 0x11, 0xE0, 0xA1, 0xB1, 0x1A, 0xE1};

// In place of a sector number.
constexpr std::uint32_t none = 0xFFFFFFFF, end_of_chain = 0xFFFFFFFE, table_sector = 0xFFFFFFFD, list_sector = 0xFFFFFFFC;
constexpr std::uint32_t last_sector = 0xFFFFFFF9;

constexpr std::size_t mini_sector_size = 64;
constexpr std::size_t tables_in_header = 109;

struct header {
    unsigned char signature[8];
    std::uint32_t class_id[4];
    std::uint16_t minor_version, major_version;  // major 3 with sectors of 512 bytes, 4 with 4096
    std::uint16_t byte_order;
    std::uint16_t sector_bits, mini_sector_bits;
    std::uint16_t reserved[3];
    std::uint32_t directory_sectors;  // 0 in version 3
    std::uint32_t table_sectors;
    std::uint32_t first_directory;
    std::uint32_t transaction;
    std::uint32_t smallest_own;  // smaller streams are in the mini stream
    std::uint32_t first_mini_table, mini_table_sectors;
    std::uint32_t first_list, list_sectors;  // more places of table sectors; each list ends with the next one
    std::uint32_t tables[tables_in_header];
};
static_assert(sizeof(header) == 512);

enum class entry_kind : std::uint8_t { free, folder, stream, root = 5 };

// The entries of a folder are a sorted tree; the folder names its top.
struct entry {
    char16_t name[32] = {};
    std::uint16_t name_size = 0;  // in bytes, with the zero behind it
    entry_kind kind = entry_kind::free;
    std::uint8_t is_black = 1;
    std::uint32_t left = none, right = none, child = none;
    std::uint32_t class_id[4] = {};
    std::uint32_t state = 0;
    std::uint32_t times[4] = {};
    std::uint32_t first = 0;  // of the root: the mini stream
    std::uint64_t size = 0;
};
static_assert(sizeof(entry) == 128);

}  // namespace voran::compound
