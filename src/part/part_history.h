/*
 * Answers a host's questions about the saves of a part and about its file. The save history refers
 * to the records of the root object without copying them. The file properties take from it and
 * from the file header what they need, keep it as wide texts, and go back to both for dates, so
 * part and history must outlive them.
 */
#pragma once

#include "object/root_object.h"
#include "platform/time.h"
#include "reader/part_file.h"
#include "voran/part_properties.h"

namespace voran {

class ug_part;

// The saves of a part. When the file was only renamed or copied, the save has no time of its own.
struct ug_save_history final : UG_SAVE_HISTORY {
    explicit ug_save_history(const ug_part& part);

    // The newest save up to an index that has a time; null when there is none.
    const save_record* timed_save(std::size_t index) const;
    // Without saves, size() - 1 wraps to the largest size_t, which timed_save finds out of range
    // and answers with null.
    const save_record* last_save() const { return timed_save(saves.size() - 1); }

    std::uint32_t GetVersion() override;
    void GetSaveTimeTexts(char*** texts, std::int32_t* count) override;
    bool IsSavedAfter(const UG_DATE* date) override;
    bool IsSavedAfterDate(std::uint32_t date) override;
    std::int32_t GetRecordCount() override;
    void GetRecord(std::int32_t index, UG_SAVE_RECORD* record) override;

    const ug_part& part;
    // Bound once, at construction, so the part's history must be known by then; otherwise this is
    // an empty list for good.
    const std::vector<save_record>& saves;
};

struct ug_file_properties final : UG_FILE_PROPERTIES {
    ug_file_properties(ug_part& part, const ug_save_history& history);

    std::uint32_t GetHeaderNumber() override;
    const wchar_t* GetTitle() override { return answer(title_); }
    const wchar_t* GetSectionHeaderText() override { return answer(system_); }
    const wchar_t* GetSavedRelease() override { return answer(release_); }
    const wchar_t* GetLastEntryText() override { return answer(user_); }
    const wchar_t* GetPlatformName() override;
    std::uint8_t IsPackedFormat() override;
    const wchar_t* GetCreationDateText() override { return answer(created_.date); }
    const wchar_t* GetCreationTimeText() override { return answer(created_.time); }
    void GetCreationDate(UG_DATE* date) override;
    void GetHeaderDate(UG_DATE* date) override;
    const wchar_t* GetModificationDateText() override { return answer(modified_.date); }
    const wchar_t* GetModificationTimeText() override { return answer(modified_.time); }
    void GetLastSaveDate(UG_DATE* date) override;
    const wchar_t* GetPartName() override { return answer(part_id_); }
    const wchar_t* GetHeaderText() override { return answer(text_); }

private:
    struct date_texts {
        std::wstring date, time;
    };
    static date_texts texts_of(const save_record& save);
    const part_header& header() const;
    // Gives a pointer into a string of this object, or null while the document is not active.
    const wchar_t* answer(const std::wstring& text) const;
    void give(std::int64_t seconds, calendar_time (*convert)(std::int64_t), UG_DATE* date) const;

    // Must stay declared before the texts, as their initialisers read it through header().
    const ug_part& part_;
    const ug_save_history& history_;
    std::wstring title_, text_, part_id_, system_, release_, user_;
    bool is_packed_ = false;
    // The second stays empty when the first save is also the last one with a time.
    date_texts created_, modified_;
};

}  // namespace voran
