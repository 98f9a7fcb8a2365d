/*
 * Turns the save records of a part and the header of its file into answers for a host. The history
 * looks into the records on each question, while the file properties make their texts once, in the
 * constructor, and then hand out pointers to them. Answers depend on the document being active:
 * otherwise a host gets zero, false or null, or its date or record stays as it was. A save without
 * a time borrows the one before it through timed_save.
 */
#include "part/part_history.h"

#include "object/date.h"
#include "object/guard.h"
#include "object/host_memory.h"
#include "part/part.h"
#include "reader/text.h"

#include <algorithm>

namespace voran {
namespace {

struct platform {
    std::int16_t code;
    const char* name;
};
constexpr platform platforms[] = {
    {4, "HP Risc"},   {6, "Sun Sparc"},   {8, "SGI Irix"},    {11, "IBM AIX"}, {12, "OSF Alpha"}, {14, "NT Alpha"},
    {15, "NT Intel"}, {16, "NT Itanium"}, {17, "HP Itanium"}, {18, "NT x64"},  {19, "Linux x64"},
};

const char* platform_name(std::int16_t code) {
    const platform* known = std::ranges::find(platforms, code, &platform::code);
    return known == std::end(platforms) ? "Unknown" : known->name;
}

// Keeps the last two digits of each number, with a leading zero: 7 gives "07", and the year 2009
// gives "09".
std::string two_digits_each(int a, int b, int c, char between) {
    std::string text;
    for (int number : {a, b, c}) {
        if (!text.empty()) text += between;
        text += {static_cast<char>('0' + number / 10 % 10), static_cast<char>('0' + number % 10)};
    }
    return text;
}
std::string time_text(const calendar_time& t) { return two_digits_each(t.hour, t.minute, t.second, ':'); }
std::string date_text(const calendar_time& t) { return two_digits_each(t.month, t.day, t.year, '/'); }

// Hosts know the last text by this spelling.
std::string text_of(const save_record& save) {
    if (save.time == 0) return "<Same as prevoius>";
    calendar_time t = to_local_time(save.time);
    return time_text(t) + " - " + date_text(t);
}

char* copy_if_any(std::string_view text) { return text.empty() ? nullptr : host_copy(text); }

// The empty list is static because ug_save_history keeps a reference to what this returns.
const std::vector<save_record>& saves_of(const ug_part& part) {
    static const std::vector<save_record> none;
    return part.history() ? part.history()->saves : none;
}

}  // namespace

ug_save_history::ug_save_history(const ug_part& part) : part(part), saves(saves_of(part)) {}

const save_record* ug_save_history::timed_save(std::size_t index) const {
    // Walks back to older saves. Going below index 0 wraps to the largest size_t, which fails the
    // bound and ends the loop; an index that is too large from the start gives null the same way.
    for (; index < saves.size(); index--)
        if (saves[index].time != 0) return &saves[index];
    return nullptr;
}

std::uint32_t ug_save_history::GetVersion() {
    return part.when_active(saves.empty() ? 0u : static_cast<std::uint32_t>(saves.back().version));
}

void ug_save_history::GetSaveTimeTexts(char*** texts, std::int32_t* count) {
    if (!texts || !count) return;
    *texts = nullptr;
    *count = 0;
    if (part.check_document_active() != VORAN_OK) return;
    guarded([&] {
        // The outputs are set only when every text is copied, so an exception on the way leaves
        // the null and the zero from above.
        std::vector<char*> copies;
        for (const save_record& save : saves) copies.push_back(host_copy(text_of(save)));
        *texts = host_copy(std::span(copies));
        *count = static_cast<std::int32_t>(copies.size());
    });
}

bool ug_save_history::IsSavedAfter(const UG_DATE* date) {
    const save_record* last = last_save();
    // Strictly later, and compared in local time, so the host's date has to be local too.
    return part.when_active(date && last && to_local_time(last->time) > from_date(*date));
}

bool ug_save_history::IsSavedAfterDate(std::uint32_t date) {
    const save_record* last = last_save();
    if (!last) return false;
    // The date is a decimal number of year, month and day: 7 March 2009 is 20090307. A save on the
    // very day does not count as after it.
    calendar_time t = to_local_time(last->time);
    return part.when_active(static_cast<std::uint32_t>(t.year * 10000 + t.month * 100 + t.day) > date);
}

std::int32_t ug_save_history::GetRecordCount() { return part.when_active(static_cast<std::int32_t>(saves.size())); }

void ug_save_history::GetRecord(std::int32_t index, UG_SAVE_RECORD* record) {
    if (!record || part.check_document_active() != VORAN_OK) return;
    *record = {0, nullptr, nullptr, nullptr, nullptr, record->date};
    // An index out of range leaves the record cleared, except for its date, which keeps what the
    // host had there.
    if (index < 0 || static_cast<std::size_t>(index) >= saves.size()) return;
    guarded([&] {
        const save_record& save = saves[static_cast<std::size_t>(index)];
        // The text and the date may differ in origin: a save without a time says so in its text,
        // but its date is that of the nearest older save with a time. With none, the date is made
        // from time 0.
        const save_record* timed = timed_save(static_cast<std::size_t>(index));
        *record = {save.version,           host_copy(text_of(save)),  host_copy(platform_name(save.platform)),
                   copy_if_any(save.user), copy_if_any(save.release), to_date(to_local_time(timed ? timed->time : 0))};
    });
}

ug_file_properties::ug_file_properties(ug_part& part, const ug_save_history& history)
    : part_(part),
      history_(history),
      title_(wide(header().title)),
      text_(wide(header().text)),
      part_id_(wide(header().part_id)),
      release_(wide(part.release())) {
    // Without a readable model store the text stays empty and the format counts as not packed.
    if (const object_store* model = part.store(store_kind::model)) {
        system_ = wide(utf8(model->classes().loader_text));
        is_packed_ = model->classes().is_packed;
    }
    const save_record* last = history.last_save();
    if (!last) return;
    // A timed save was found, so the list is not empty and front() may be called.
    const save_record* first = &history.saves.front();
    user_ = wide(last->user);
    created_ = texts_of(*first);
    // A part with a single save has no modification texts, though GetLastSaveDate still gives the
    // date of that save.
    if (last != first) modified_ = texts_of(*last);
}

ug_file_properties::date_texts ug_file_properties::texts_of(const save_record& save) {
    calendar_time t = to_local_time(save.time);
    return {wide(date_text(t)), wide(time_text(t))};
}

const part_header& ug_file_properties::header() const { return part_.file().header(); }
// The pointer stays good because the texts don't change after construction.
const wchar_t* ug_file_properties::answer(const std::wstring& text) const { return part_.when_active(text.c_str()); }

void ug_file_properties::give(std::int64_t seconds, calendar_time (*convert)(std::int64_t), UG_DATE* date) const {
    if (date && part_.check_document_active() == VORAN_OK) *date = to_date(convert(seconds));
}

std::uint32_t ug_file_properties::GetHeaderNumber() { return part_.when_active(static_cast<std::uint32_t>(header().number)); }
// The type is named because deduction would make it an array of wchar_t, which no function can
// return.
const wchar_t* ug_file_properties::GetPlatformName() { return part_.when_active<const wchar_t*>(L"Unknown"); }
std::uint8_t ug_file_properties::IsPackedFormat() { return part_.when_active<std::uint8_t>(is_packed_); }

void ug_file_properties::GetCreationDate(UG_DATE* date) {
    give(history_.saves.empty() ? 0 : history_.saves.front().time, to_local_time, date);
}
// The header's time is given in UTC, unlike the creation and last save dates, which are local.
void ug_file_properties::GetHeaderDate(UG_DATE* date) { give(header().save_time, to_utc, date); }
void ug_file_properties::GetLastSaveDate(UG_DATE* date) {
    const save_record* last = history_.last_save();
    give(last ? last->time : 0, to_local_time, date);
}

}  // namespace voran
