/*
 * Decodes what leads from one section to other sections and files. Reference entities hold the
 * number of a file record and a tag, and the file records say which file and section are meant.
 * Records come either from a stream that serves many sections and shares a table of texts, or from
 * a region of a single section with its texts in place. Items follow one another without a length,
 * so even unused fields have to be read to reach the next item. Memory is charged to a budget
 * before the lists are filled.
 */
#include "reader/references.h"

#include "reader/text.h"

namespace voran {
namespace {

// The limit counts stored bytes, before Latin-1 text grows in the conversion.
std::string path_text(std::string_view stored) { return utf8(stored.substr(0, longest_path)); }

// Where the referenced object lay in its assembly: never seen in a file.
bool skip_place(ug_om_stream& in) {
    if (in.read_u8() == 'N') return false;
    in.read_u8();
    for (std::size_t places = in.read_count(); places > 0; places--) {
        in.read_u8();
        for (int list = 0; list < 2; list++)
            for (std::size_t count = in.read_count(); count > 0; count--) in.read_int32();
        std::int32_t form = in.read_int32();
        // The form also serves as the number of doubles, so it is bounded by the bytes left before
        // the loop runs.
        if (form < 0 || static_cast<std::size_t>(form) > in.left()) throw VORAN_READ_FAILED;
        // Form 0 has nothing more, form 1 a counted run of bytes and one integer. Form 3 has three
        // doubles and two integers.
        if (form == 1) in.read_bytes(in.read_int16());
        for (int i = 0; form > 1 && i < form; i++) in.read_double();
        if (form > 1) in.read_int32();
        if (form != 0) in.read_int32();
    }
    return true;
}

reference_entity read_reference_entity(ug_om_stream& in, const class_table& classes) {
    std::uint8_t kind = in.read_u8();
    // Braces evaluate from left to right, so the file number is surely read before the tag.
    // Parentheses would not promise that.
    reference_entity found{in.read_int32(), in.read_int32()};
    if (kind == 5) in.read_int32();  // which save of the file had been seen
    if (kind == 5 && classes.version >= 29) in.read_int32();
    // Kind 8 without a place ends here and lacks the closing byte that is read below.
    if (kind == 8 && !skip_place(in)) return found;
    if (!classes.has_part_references() || classes.version >= 34) in.read_u8();
    return found;
}

// The numbers that are not fixed are packed unless the marker says otherwise.
class external_references {
public:
    external_references(std::span<const std::byte> bytes, memory_budget& budget) : in_(bytes), budget_(budget) {}

    file_records read() {
        if (as_text(in_.read_bytes(12)) != "EXTREFSTREAM") throw VORAN_FILE_CORRUPTED;
        // This has to be set before the first number that is not fixed, or the records would be
        // read at the wrong width.
        in_.set_packed(in_.read_u8() != 1);
        in_.read_bytes(3);
        auto texts_at = in_.read_fixed<std::uint32_t>();
        std::uint8_t form = in_.read_u8();
        std::vector<std::int32_t> sections(read_count(8));
        for (std::int32_t& section : sections) {
            section = in_.read_fixed<std::int32_t>();
            in_.read_fixed<std::int32_t>();  // where its records begin: right behind those before
        }
        if (form == 2) in_.read_bytes(8 * read_count(8));  // the same for symbol files, whose records stand behind all others
        // Records name their texts by number, so the table of texts is loaded first, and the
        // stream then returns to the records.
        std::size_t records_at = in_.position();
        in_.seek(texts_at);
        texts_.resize(read_count(2));
        for (std::string& text : texts_) text = path_text(as_text(in_.read_bytes(in_.read_fixed<std::int16_t>())));
        in_.seek(records_at);

        file_records found;
        for (std::int32_t section : sections) {
            in_.read_fixed<std::int32_t>();
            in_.read_u8();
            // A section listed twice gets the records of both groups in one list.
            auto& records = found[section];
            std::size_t left = in_.read_count();
            budget_.charge(left * sizeof(file_record));
            for (; left > 0; left--) records.push_back(read_record());
            in_.read_int32();
        }
        return found;
    }

private:
    std::size_t read_count(std::size_t smallest_item) {
        auto count = in_.read_fixed<std::uint32_t>();
        // Keeps a bad count from causing a huge allocation: with 100 bytes left and items of at
        // least 8, no more than 12 are accepted.
        if (count > in_.left() / smallest_item) throw VORAN_READ_FAILED;
        return count;
    }
    file_record read_record() {
        file_record record;
        record.is_damaged = in_.read_u8() != 1;
        // Nothing else is stored for such a record, but it still takes its place in the list, so
        // the numbers of later ones stay right.
        if (record.is_damaged) return record;
        for (std::string* text : {&record.file, &record.section, &record.folder}) {
            auto number = in_.read_fixed<std::uint32_t>();
            // A number outside the table marks the record as damaged, yet reading goes on to keep
            // the stream in step. Records share texts in the file but not in memory, so each copy
            // is charged.
            if (number < texts_.size()) budget_.charge(texts_[number].size()), *text = texts_[number];
            else record.is_damaged = true;
        }
        in_.read_fixed<std::int32_t>();
        in_.read_int16();
        record.saves.resize(in_.read_count());
        for (std::int32_t& time : record.saves) time = in_.read_int32();
        for (std::size_t left = in_.read_count(); left > 0; left--) in_.read_int32();
        return record;
    }

    ug_om_stream in_;
    memory_budget& budget_;
    std::vector<std::string> texts_;
};

}  // namespace

int section_number(std::string_view letter) {
    if (letter == "R") return 1;
    if (letter == "C") return 3;
    if (letter == "E") return 4;
    // The whole text is compared, so a letter followed by a body's number also gives 0.
    return letter == "O" ? 6 : 0;
}

std::vector<reference_entity> read_reference_entities(const class_table& classes) {
    ug_om_stream in = classes.extra_objects();
    classes.charge(classes.extra_count() * sizeof(reference_entity));
    std::vector<reference_entity> found;
    for (std::uint32_t left = classes.extra_count(); left > 0; left--) found.push_back(read_reference_entity(in, classes));
    return found;
}

file_records read_file_records(std::span<const std::byte> bytes, memory_budget& budget) {
    return external_references(bytes, budget).read();
}

// The name stands between three letters and the letter of its section, as "2RMbracket.prt O".
std::vector<file_record> read_file_records(const class_table& classes) {
    ug_om_stream in = classes.part_references();
    std::vector<file_record> found;
    while (in.left() > 0) {
        classes.charge(sizeof(file_record));
        file_record& record = found.emplace_back();
        std::string_view name = as_text(in.read_bytes(in.read_int32()));
        // The example becomes "bracket.prt O" here. The last blank, at 11, then parts the file
        // from section "O", and blanks within a file name do no harm. Without a blank the whole
        // rest is the file name, and the section stays empty.
        name.remove_prefix(std::min<std::size_t>(3, name.size()));
        std::size_t blank = name.rfind(' ');
        record.file = path_text(name.substr(0, blank));
        if (blank != name.npos) record.section = name.substr(blank + 1);
        record.folder = path_text(as_text(in.read_bytes(in.read_int32())));
        // An item is eight bytes, a time and a number that is dropped.
        record.saves.resize(in.read_count(8));
        for (std::int32_t& time : record.saves) {
            time = in.read_int32();
            in.read_int32();
        }
    }
    return found;
}

}  // namespace voran
