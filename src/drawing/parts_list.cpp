#include "drawing/tables.h"

#include "object/guard.h"
#include "object/host_memory.h"
#include "part/part.h"

namespace voran {

void ug_parts_list::read(record& in) {
    constexpr std::int32_t whole_list = 11;
    in.read<"H S">();
    displayable = subtype == whole_list;
    if (in.version < 20) return;
    UG_PLIST_SETTINGS& s = settings_;
    std::int32_t code_1 = 1, code_2 = 1;
    s.code_3 = s.code_4 = 1;
    in.read<
        "D [r]'sections' [r]'rows' [r]'columns' [r]'header rows' 29+:s f'real 1' f'real 2' f'real 3' f 20:2i 21+:2f i'value' i "
        "21+:2i 35+:i b'code 1' b'code 2' 29+:b b b'style' 29+:7b 2[r] b 20:b [r] r s'first callout' s'key column' s'text' "
        "s'skipped letters' s 21+:[r] 21-27:i'integer' 25-27:i 28+:b r 20:i'integer' 28+:(i'integer' 2i) 30+:i 28+:b'code 3' "
        "-24:b'code 4' 28+:b'code 4' b'code 5' 21+:b -27:b'code 3' 25-27:b'code 4'">(
        sections, rows, columns, header_rows, s.sections.real_1, s.sections.real_2, s.sections.real_3, s.sections.value, code_1,
        code_2, s.sections.style, first_callout_, key_column_, text_, skipped_letters_, s.integer, s.code_3, s.code_4, s.code_5);
    read_flags(in);
    auto widened = [](std::int32_t byte) { return byte < 128 ? byte : byte - 256; };
    s.sections.code_1 = widened(code_2);
    s.sections.code_2 = widened(code_1);
    s.sections.style = s.sections.style != 0 ? 3 : 2;
    s.first_callout = first_callout_.c_str();
    s.key_column = key_column_.c_str();
    s.text = text_.c_str();
    s.skipped_letters = skipped_letters_.c_str();
}

// Each release has them in another order.
void ug_parts_list::read_flags(record& in) {
    auto& [first, second, third] = flags_.flags;
    auto& [flag_1, flag_2, flag_3, flag_4, flag_5] = settings_.flags;
    in.read<
        "20:(b'flag 0' b'first' b'second') 21-24:(b'second' b'third') 25:b'first' 26-27:(b'second' b'third' b'flag 4') "
        "28+:(b'first' b'second' b'third' b'flag 0') b'flag 1' b'flag 2' b'flag 3' 20:b'third' 21-25:b'flag 0' "
        "25:(b'second' b'third') 21-24:b'first' 26-27:(b'first' b b'flag 0' b'flag 5') 28+:(b b'flag 4' b'flag 5') 29+:b">(
        settings_.flag_0, first, second, third, flag_4, flag_1, flag_2, flag_3, flag_5);
    for (std::uint8_t* flag : {&settings_.flag_0, &first, &second, &third, &flag_1, &flag_2, &flag_3, &flag_4, &flag_5})
        *flag = *flag != 0;
}

void ug_parts_list::GetSettings(UG_PLIST_SETTINGS*& settings) {
    settings = nullptr;
    if (check_document_active() == VORAN_OK) guarded([&] { settings = host_copy(std::span(&settings_, 1)); });
}

void ug_parts_list::GetFlags(UG_PLIST_FLAGS*& flags) {
    flags = nullptr;
    if (check_document_active() == VORAN_OK) guarded([&] { flags = host_copy(std::span(&flags_, 1)); });
}

}  // namespace voran

UG_PLIST* UG_PLIST::cast(UG_ENTITY* entity) { return voran::cast_active<UG_PLIST>(entity); }
