/*
 * Answers questions about a part file by its path, without opening a document. Each question about
 * a file opens it anew, asks one `file_questions` object and returns the error that was thrown on
 * the way, so nothing is kept between calls. Outputs of these questions are first set to an empty
 * value, which the host finds there when the file can't be read. The last function reads no file
 * and converts the time in an attribute.
 */
#include "api/file_questions.h"
#include "object/date.h"
#include "object/guard.h"
#include "object/host_memory.h"
#include "platform/file.h"
#include "reader/text.h"
#include "voran/facade.h"

using namespace voran;

namespace {

// Throws its error instead of returning it, so it must be called inside `guarded`.
std::shared_ptr<const byte_source> open(const wchar_t* path) {
    std::string name = narrow(path);
    // The length is tested first, as `size() - 4` would wrap round for a shorter name.
    if (name.size() < 4 || !equal_ignoring_case(std::string_view(name).substr(name.size() - 4), ".prt"))
        throw VORAN_NOT_A_PART_FILE;
    return std::make_shared<file_source>(name);
}

template <class Ask> VORAN_ERROR ask_file(const wchar_t* path, Ask ask) {
    return guarded([&] {
        file_questions file(open(path));
        ask(file);
    });
}

}  // namespace

VORAN_ERROR VORAN::ValidateUgFile(const wchar_t* path) {
    return ask_file(path, [](file_questions& file) { file.validate(); });
}

VORAN_ERROR VORAN::GetFileVersion(const wchar_t* path, std::int32_t& version) {
    version = -1;
    // The host gets the version with 20 added: 28 leaves here as 48.
    VORAN_ERROR error = ask_file(path, [&](file_questions& file) { version = file.version() + 20; });
    // The version is worth telling even when it is the reason for the refusal, so it is read again
    // from the header alone. The first error is still returned, and if this second try fails, the
    // version stays -1.
    if (error == VORAN_VERSION_TOO_OLD || error == VORAN_VERSION_TOO_NEW)
        guarded([&] { version = stated_version(open(path)) + 20; });
    return error;
}

VORAN_ERROR VORAN::GetLastModifiedTime(const wchar_t* path, std::uint32_t& low, std::uint32_t& high) {
    low = high = 0;
    return ask_file(path, [&](file_questions& file) {
        constexpr std::uint64_t seconds_from_1601_to_1970 = 11644473600;
        // A Windows file time counts steps of 100 ns since 1601, ten million to the second. Second
        // 0 of 1970 gives 116444736000000000, which is split into high 0x019DB1DE and low
        // 0xD53E8000. The constant has 64 bits, so the sum does too.
        std::uint64_t time = (file.last_save() + seconds_from_1601_to_1970) * 10000000;
        low = static_cast<std::uint32_t>(time);
        high = static_cast<std::uint32_t>(time >> 32);
    });
}

VORAN_ERROR VORAN::GetLastModifiedTime(const wchar_t* path, UG_DATE& date) {
    date = to_date(to_local_time(0));
    return ask_file(path, [&](file_questions& file) { date = to_date(to_local_time(file.last_save())); });
}

VORAN_ERROR VORAN::IsPartModified(const wchar_t* path, UG_DATE since, bool& modified) {
    modified = false;
    // The given date is taken as local time, so the time of the save is made local before they are
    // compared. Equal times count as not modified.
    return ask_file(path, [&](file_questions& file) { modified = to_local_time(file.last_save()) > from_date(since); });
}

VORAN_ERROR VORAN::IsAssemblyFile(const wchar_t* path, bool& is_assembly) {
    is_assembly = false;
    return ask_file(path, [&](file_questions& file) { is_assembly = file.is_assembly(); });
}

VORAN_ERROR VORAN::GetChildDocuments(const wchar_t* path, std::int32_t& count, char**& names) {
    count = 0;
    names = nullptr;
    return ask_file(path, [&](file_questions& file) { names = host_texts(file.child_parts(), count); });
}

VORAN_ERROR VORAN::GetRefSetNames(const wchar_t* path, std::int32_t& count, char**& names) {
    count = 0;
    names = nullptr;
    return ask_file(path, [&](file_questions& file) { names = host_texts(file.reference_sets(), count); });
}

VORAN_ERROR VORAN::GetPreviewBuffer(const wchar_t* path, std::uint32_t& size, char*& buffer) {
    size = 0;
    buffer = nullptr;
    return ask_file(path, [&](file_questions& file) {
        std::vector<std::byte> image = file.preview();
        // Both outputs are set after the copy is made, so a failure leaves null and 0 together.
        buffer = reinterpret_cast<char*>(host_copy(std::span(image)));
        size = static_cast<std::uint32_t>(image.size());
    });
}

VORAN_ERROR VORAN::GetPreviewFile(const wchar_t* path, const wchar_t* output) {
    return guarded([&] {
        std::string to = narrow(output), into(folder(to));
        // A bare file name has no folder to look for and is accepted.
        if (to.empty() || (!into.empty() && !exists(into))) throw VORAN_INVALID_OUTPUT_PATH;
        // The picture is read in full before the file is written, so a part whose preview can't be
        // read leaves no output behind.
        write_file(to, file_questions(open(path)).preview());
    });
}

VORAN_ERROR VORAN::GetLocalTime(UG_OBJECT_ATTRIBUTE attribute, UG_DATE& date) {
    if (attribute.kind == UG_ATTRIBUTE_TICKS) {
        auto [day, time] = attribute.value.ticks;
        // A day has 14400 ticks of 6 seconds, and day 3 is the zero point. Day 5 with 100 ticks is
        // (2 * 14400 + 100) * 6 = 173400 seconds. Widening the day first keeps the product in 64
        // bits.
        date = to_date(to_utc(((std::int64_t{day} - 3) * 14400 + time) * 6));
    } else if (attribute.kind == UG_ATTRIBUTE_DATE) {
        date = to_date(to_local_time(from_utc(from_date(attribute.value.date))));
    } else {
        return VORAN_UNKNOWN_ATTRIBUTE;
    }
    return VORAN_OK;
}
