/*
 * Builds a complete part file in memory from the sections of a part_writer. Root objects and
 * external references are made first, then the header and the section stream, and last the
 * container around them. Directories stand in front of what they list, so their sizes are worked
 * out beforehand and the places in them depend on these sums. A change to the width of an entry
 * must therefore be made in the sum as well.
 */
#include "part_writer.h"

#include "platform/compound_document.h"

#include <algorithm>

namespace voran {
namespace {

constexpr std::size_t header_size = 540;

std::vector<std::byte> header(const part_writer& part) {
    number_writer out(part.is_big_endian);
    // Fills up with zeros, but also cuts off what goes beyond the position. That leaves 132 bytes
    // each for the title and the text, and 104 for the id.
    auto go_to = [&](std::size_t position) { out.bytes.resize(position); };
    auto add_text = [&](const std::string& text) {
        out.add_int16(static_cast<std::int16_t>(text.size()));
        out.add_bytes(text);
    };
    out.add_fixed(std::uint16_t{0x010D});
    out.add_bytes("UGII  ");
    // Version 14 gives 33 and version 15 gives 35, so 34 does not occur.
    out.add_fixed(static_cast<std::uint16_t>(part.version + (part.version < 15 ? 19 : 20)));
    go_to(30);
    out.add_int16(1);
    add_text(part.title);
    go_to(166);
    add_text(part.text);
    go_to(300);
    out.add_fixed(static_cast<std::uint16_t>(part.time / 86400 + 3));
    // The time of day is counted in steps of six seconds, which makes at most 14399 and fits 16
    // bits; a remainder is lost.
    out.add_fixed(static_cast<std::uint16_t>(part.time % 86400 / 6));
    out.add_bytes(part.id);
    go_to(408);
    out.add_fixed(static_cast<std::uint16_t>(part.unit));
    go_to(header_size);
    return out.bytes;
}

// The section directory and the sections. `start` is what their places count from.
std::vector<std::byte> part_stream(part_writer& part, std::size_t start) {
    number_writer directory(part.is_big_endian), sections(part.is_big_endian);
    // Three words at the front, then four for each section, or five from version 35 on. This must
    // match what the loop below adds.
    std::size_t directory_size = 12 + part.sections.size() * (part.version >= 35 ? 20 : 16);
    std::string release = part.saves.empty() ? "" : part.saves.back().release;
    auto add_mark = [&](std::uint32_t mark) {
        // Written byte by byte, so that the mark looks the same in either byte order.
        for (int i = 3; i >= 0; i--) sections.add_u8(mark >> 8 * i & 0xFF);
    };
    for (std::int32_t word : {1, static_cast<std::int32_t>(part.sections.size()), 0}) directory.add_fixed(word);
    for (store_writer& section : part.sections) {
        add_mark(0xC0D1F1ED);
        directory.add_fixed(section.type);
        directory.add_fixed(section.subtype);
        // The mark has already been added, so the place is that of the content behind it. For four
        // sections of version 34 and a start of 0, the first is 12 + 4 * 16 + 4 = 80.
        directory.add_fixed(static_cast<std::uint32_t>(start + directory_size + sections.bytes.size()));
        for (int words = part.version >= 35 ? 2 : 1; words > 0; words--) directory.add_fixed(std::int32_t{0});
        sections.add_bytes(section.bytes({part.version, part.is_big_endian, part.is_packed, part.file_name, release}));
    }
    directory.add_bytes(sections.bytes);
    directory.add_bytes("\xFF\xFF");
    return directory.bytes;
}
// The files that objects refer to, section by section; texts stand in a list behind them. Little-endian in all files.
std::vector<std::byte> external_references(const part_writer& part) {
    std::vector<std::string> texts;
    // Equal texts share one number. The list grows while the records are made, so it can be
    // written only after them.
    auto text_number = [&](const std::string& text) {
        auto known = std::find(texts.begin(), texts.end(), text);
        if (known == texts.end()) known = texts.insert(known, text);
        return static_cast<std::int32_t>(known - texts.begin());
    };
    std::vector<const store_writer*> stores;
    // Sections that were given as raw data have no entry here.
    for (const store_writer& section : part.sections)
        if (section.data.empty()) stores.push_back(&section);

    // 25 is the sum of the name (12), two words (8), one byte and the count (4). Each store adds
    // its type and its place, 8 bytes together.
    std::size_t records_at = 25 + 8 * stores.size();
    number_writer out, records(false, part.is_packed);
    out.add_bytes("EXTREFSTREAM");
    out.add_fixed(part.is_packed ? 3 : 1);
    std::vector<std::size_t> places;
    for (const store_writer* store : stores) {
        places.push_back(records_at + records.bytes.size());
        records.add_fixed(std::int32_t{1});
        records.add_u8(0);
        records.add_int32(static_cast<std::int32_t>(store->files.size()));
        for (const referenced_file& f : store->files) {
            records.add_u8(1);
            for (const std::string& text : {f.name, std::string(1, f.section), f.folder, std::string("RM")})
                records.add_fixed(text_number(text));
            records.add_int16(0);
            records.add_int32(static_cast<std::int32_t>(f.saves.size()));
            for (std::int32_t time : f.saves) records.add_int32(time);
            records.add_int32(0);
        }
        records.add_int32(0);
    }
    out.add_fixed(static_cast<std::uint32_t>(records_at + records.bytes.size()));
    out.add_u8(1);
    out.add_fixed(static_cast<std::uint32_t>(stores.size()));
    for (std::size_t i = 0; i < stores.size(); i++) {
        out.add_fixed(stores[i]->type);
        out.add_fixed(static_cast<std::uint32_t>(places[i]));
    }
    out.add_bytes(records.bytes);
    out.add_fixed(static_cast<std::uint32_t>(texts.size()));
    for (const std::string& text : texts) {
        out.add_int16(static_cast<std::int16_t>(text.size()));
        out.add_bytes(text);
    }
    return out.bytes;
}

// Releases and users stand newest first, the saves themselves oldest first.
void add_root_object(store_writer& store, const std::vector<part_save>& saves) {
    record_writer& root = store.add("OM::RootObject");
    root.tag = 1;
    root.i(64).b(0);
    std::vector<std::vector<part_save>> by_release;
    for (const part_save& save : saves) {
        // Only neighbouring saves are grouped: returning to an earlier release starts a new group.
        if (by_release.empty() || by_release.back()[0].release != save.release) by_release.emplace_back();
        by_release.back().push_back(save);
    }
    for (const auto& release : reversed(by_release)) root.c("OM::SaveAuditTrail").s(release[0].release);
    root.c("");
    // For saves 1 and 2 with release A and 3 with B, the releases above are B, A. Here follow
    // users 2, 1 and times 1, 2, then user 3 and time 3.
    for (const auto& release : by_release) {
        for (const part_save& save : reversed(release)) root.c("OM::SaveAuditTrailEntry").s(save.user);
        root.c("");
        for (const part_save& save : release) root.i(save.time, 0, 0).h(1, save.platform);
    }
    root.i(1).h(1).b(0, 0);
}

using block = std::pair<std::string, std::vector<std::byte>>;

// Two directories: blocks that were added after the others are listed at the end of the file.
std::vector<std::byte> named_blocks(const std::vector<std::byte>& header, std::vector<block> blocks) {
    // Moves the blocks for the second directory to the end and keeps the order otherwise; `added`
    // points to the first of them.
    auto added =
        std::stable_partition(blocks.begin(), blocks.end(), [](const block& b) { return b.first != "UG_PART/DisplayJT"; });
    // 26 is the length of the path (4), "/Root/" (6) and two numbers of 8 bytes.
    auto entry_size = [](const block& b) { return 26 + b.first.size(); };
    // 35 bytes stand before the first entry: 17, the place of the second directory (8), "HEADER"
    // (6) and the count (4). The entry of the folder, two zero bytes and the part header follow;
    // with the other entries added, `place` is where the content begins.
    std::uint64_t place = 35 + entry_size({}) + 2 + header.size();
    for (auto b = blocks.begin(); b != added; ++b) place += entry_size(*b);
    std::uint64_t end = place;
    for (const block& b : blocks) end += b.second.size();

    number_writer out, footer, content;
    auto add_entry = [](number_writer& directory, const std::string& path, std::uint64_t first, std::uint64_t second) {
        directory.add_fixed(static_cast<std::uint32_t>(path.size()));
        directory.add_bytes(path);
        directory.add_fixed(first);
        directory.add_fixed(second);
    };
    auto add_blocks = [&](number_writer& directory, auto from, auto to) {
        for (; from != to; ++from) {
            add_entry(directory, "/Root/" + from->first, place + content.bytes.size(), from->second.size());
            content.add_bytes(from->second);
        }
    };
    out.add_bytes("SPLMSSTR");
    out.bytes.resize(17);
    // The second directory comes right behind all content, at `end`. Without one, the largest
    // number stands here.
    out.add_fixed(added == blocks.end() ? UINT64_MAX : end);
    out.add_bytes("HEADER");
    // The folder counts as an entry too.
    out.add_fixed(static_cast<std::int32_t>(1 + (added - blocks.begin())));
    add_entry(out, "/Root/", 0x11D18E7AB3C888E1, 0x02B3CE6A0008D98A);  // a folder has a class id here
    add_blocks(out, blocks.begin(), added);
    out.add_int16(0);
    out.add_bytes(header);
    // This also appends to `content`, so it must come before the content is written.
    add_blocks(footer, added, blocks.end());
    out.add_bytes(content.bytes);
    if (added != blocks.end()) {
        out.add_bytes("FOOTER");
        out.add_fixed(static_cast<std::int32_t>(blocks.end() - added));
        out.add_bytes(footer.bytes);
    }
    return out.bytes;
}

std::vector<std::byte> joined(std::vector<std::byte> first, const std::vector<std::byte>& second) {
    first.insert(first.end(), second.begin(), second.end());
    return first;
}

}  // namespace

store_writer& part_writer::store(int type, int subtype) {
    // A subtype of 0 stands for the same number as the type. The sections are a deque, so adding
    // one leaves references to the others valid.
    if (subtype == 0) subtype = type;
    auto known = std::find_if(sections.begin(), sections.end(), [&](auto& s) { return s.type == type && s.subtype == subtype; });
    return known == sections.end() ? sections.emplace_back(type, subtype) : *known;
}

std::vector<std::byte> part_writer::bytes() {
    if (!saves.empty()) {
        for (store_writer& section : sections) {
            // Changes the part itself. Sections with raw data or with a root object of their own
            // are left as they are.
            if (section.data.empty() && section.declare("OM::RootObject").objects.empty()) add_root_object(section, saves);
        }
    }
    // A copy, so that the streams made here don't end up in the member.
    auto parts = streams;
    if (version >= 28) parts["UG_PART/ExternalReferences"] = external_references(*this);
    if (form == container_form::named_blocks) {
        // The header is stored apart from the sections in this form, so places count from 0.
        // Below, both share a stream and the places include the 540 bytes of the header.
        parts["UG_PART/UG_PART"] = part_stream(*this, 0);
        return named_blocks(header(*this), {parts.begin(), parts.end()});
    }
    parts["UG_PART/UG_PART"] = joined(header(*this), part_stream(*this, header_size));
    if (form == container_form::plain) return parts["UG_PART/UG_PART"];
    if (auto jt = parts.extract("FastLoad/JT")) {
        // The key of a map entry can be changed only while the entry is taken out.
        jt.key() = "UG_PART/JT";
        parts.insert(std::move(jt));
    }
    return make_compound_document(parts);
}

}  // namespace voran
