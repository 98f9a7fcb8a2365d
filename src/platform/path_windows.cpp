/*
 * Converts text between UTF-8 and the UTF-16 of Windows, and builds on this to make absolute paths
 * for system calls and keys for comparing paths. A key ignores case and the kind of slash, but
 * doesn't make a path absolute.
 */
#include "platform/path_windows.h"

#include "platform/path.h"

#include <windows.h>

#include <algorithm>

namespace voran {
namespace {

std::wstring to_utf16(std::string_view text, UINT code_page, DWORD flags) {
    int size = static_cast<int>(text.size());
    // UTF-8 never has fewer bytes than its UTF-16 form has units, so this is room enough.
    std::wstring out(text.size(), L'\0');
    int used = MultiByteToWideChar(code_page, flags, text.data(), size, out.data(), size);
    return out.substr(0, static_cast<std::size_t>(used));
}

}  // namespace

std::wstring to_utf16(std::string_view text) {
    std::wstring out = to_utf16(text, CP_UTF8, MB_ERR_INVALID_CHARS);
    // The strict conversion gives nothing for invalid UTF-8, and only then, or for empty text, the
    // code page is used.
    return out.empty() ? to_utf16(text, CP_ACP, 0) : out;
}

std::string to_utf8(const std::wstring& text) {
    // One unit takes at most three bytes; a surrogate pair takes four for its two.
    std::string out(3 * text.size(), '\0');
    int used = WideCharToMultiByte(CP_UTF8, 0, text.data(), static_cast<int>(text.size()), out.data(),
                                   static_cast<int>(out.size()), nullptr, nullptr);
    return out.substr(0, static_cast<std::size_t>(used));
}

// Behind "\\?\" a path may be long, but is taken literally.
std::wstring system_path(const std::string& path) {
    constexpr std::size_t longest_plain_path = 247;  // of a folder
    std::wstring given = to_utf16(path);
    // The first call counts the closing null, the second doesn't: "C:\a" gives 5, then 4, and the
    // resize drops the null.
    std::wstring whole(GetFullPathNameW(given.c_str(), 0, nullptr, nullptr), L'\0');
    whole.resize(std::min<std::size_t>(GetFullPathNameW(given.c_str(), static_cast<DWORD>(whole.size()), whole.data(), nullptr),
                                       whole.size()));
    bool is_share = whole.starts_with(L"\\\\"), is_literal = whole.starts_with(L"\\\\?\\") || whole.starts_with(L"\\\\.\\");
    if (whole.size() <= longest_plain_path || is_literal) return whole;
    // "\\server\share" keeps one of its backslashes and becomes "\\?\UNC\server\share".
    return is_share ? L"\\\\?\\UNC" + whole.substr(1) : L"\\\\?\\" + whole;
}

std::string path_key(std::string_view path) {
    std::wstring key = to_utf16(path);
    std::replace(key.begin(), key.end(), L'/', L'\\');
    int size = static_cast<int>(key.size());
    LCMapStringEx(LOCALE_NAME_INVARIANT, LCMAP_UPPERCASE, key.data(), size, key.data(), size, nullptr, nullptr, 0);
    return to_utf8(key);
}

}  // namespace voran
