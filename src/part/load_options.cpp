/*
 * Fills load options from a host's structures or from the text of a load-options file. Input
 * options either carry a ready structure or name a file, which is read and parsed word by word.
 * Host texts are checked before a member changes, and lists are appended to, so repeated calls add
 * up.
 */
#include "part/load_options.h"

#include "platform/file.h"
#include "reader/text.h"

#include <algorithm>
#include <span>

namespace voran {
namespace {

constexpr std::string_view blanks = " \t\r\n\v\f";

constexpr struct {
    std::string_view word;
    UG_LOAD_OPTION option;
} option_words[] = {
    {"load_as_saved", UG_LOAD_AS_SAVED},
    {"load_from_dir", UG_LOAD_FROM_DIRECTORY},
    {"load_from_search_dirs", UG_LOAD_FROM_SEARCH_PATHS},
};

// The words of a load-options file. One in double quotes may hold blanks, and quotes that no blank follows.
class word_reader {
public:
    explicit word_reader(std::string_view text) : rest_(text) {}

    std::string_view word;  // empty behind the last one
    bool is_quoted = false;

    // Steps to the next word and tells whether there was one. An empty pair of quotes gives an
    // empty word but still true, so loops must go by the result.
    bool next() {
        rest_.remove_prefix(std::min(rest_.find_first_not_of(blanks), rest_.size()));
        bool found = !rest_.empty();
        is_quoted = rest_.starts_with('"');
        rest_.remove_prefix(is_quoted);
        word = rest_.substr(0, is_quoted ? closing_quote() : rest_.find_first_of(blanks));
        // Takes the closing quote along. The limit is for a quoted word that is never closed and
        // so reaches to the end.
        rest_.remove_prefix(std::min(word.size() + is_quoted, rest_.size()));
        return found;
    }
    bool is(std::string_view text) const { return equal_ignoring_case(word, text); }
    bool next_is(std::string_view text) { return next() && is(text); }
    void find(std::string_view text) {
        // Starts with the current word, so a keyword that was just read isn't skipped. If none
        // matches, the rest of the text is used up.
        while (!is(text) && next()) {}
    }

private:
    bool is_end(std::size_t at) const { return at >= rest_.size() || blanks.find(rest_[at]) != blanks.npos; }
    std::size_t closing_quote() const {
        // A quote closes the word only before a blank or the end: "a"b" c gives the word a"b.
        std::size_t at = rest_.find('"');
        while (at != rest_.npos && !is_end(at + 1)) at = rest_.find('"', at + 1);
        return at;
    }

    std::string_view rest_;
};

// Texts of the host. A count below 0 is accepted, a text that is missing is not.
template <class T> std::span<const T* const> texts_of(std::int32_t count, const T* const* texts) {
    std::span<const T* const> all(texts, texts && count > 0 ? static_cast<std::size_t>(count) : 0);
    bool is_complete = (texts || count <= 0) && std::ranges::count(all, nullptr) == 0;
    if (!is_complete) throw VORAN_INVALID_PARAMETER;
    return all;
}

}  // namespace

void load_options::apply(const UG_LOAD_OPTIONS& options) {
    auto folders = texts_of(options.search_path_count, options.search_paths);
    auto sets = texts_of(options.reference_set_count, options.reference_sets);
    auto is_known = [](std::int32_t value) { return value >= 0 && value <= 2; };
    // Numbers other than 0 to 2 fall back to the defaults.
    option = is_known(options.load_option) ? options.load_option : UG_LOAD_FROM_DIRECTORY;
    filter = is_known(options.load_filter) ? options.load_filter : UG_LOAD_ALL_COMPONENTS;
    allow_substitution = options.allow_substitution;
    apply_to_all_levels = options.apply_to_all_levels;
    for (const wchar_t* folder : folders) search_paths.push_back(narrow(folder));
    for (const char* set : sets) reference_sets.push_back(utf8(set));
}

void load_options::apply(const VORAN_INPUT_OPTIONS& options) {
    auto files = texts_of(options.substitution_count, options.substitutes);
    auto components = texts_of(options.substitution_count, options.components);
    options.has_options ? apply(options.options) : read(narrow(options.file));
    for (std::size_t i = 0; i < files.size(); i++) {
        std::string file = narrow(files[i]);
        // Pairs whose file doesn't exist are dropped. For a component named twice, the last
        // existing file counts.
        if (exists(file)) substitutions[narrow(components[i])] = file;
    }
}

void load_options::read(const std::string& file) {
    try {
        parse(read_text_file(file));
    } catch (VORAN_ERROR) {}
}

// The keywords have a fixed order. Without one of them, those behind it don't count.
void load_options::parse(std::string_view text) {
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    word_reader in(text);
    if (in.next_is("LoadOptions_SearchPaths:")) {
        while (in.next() && !in.is("LoadOptions_LoadComponents:")) search_paths.push_back(utf8(in.word));
    }
    // The loop above may have stopped at this keyword, or the first word may already be it, so the
    // current word is tested before another is read.
    bool loads_all = in.is("LoadOptions_LoadComponents:") && in.next_is("load_all_components");

    in.find("LoadOptions_LoadSubstitution:");
    if (in.next_is("allow_substitution")) allow_substitution = true;

    in.find("LoadOptions_LoadOption:");
    in.next();
    for (const auto& row : option_words) {
        if (in.is(row.word)) option = row.option;
    }

    if (in.next_is("LoadOptions_LoadFilters:")) {
        // Files that load all components name this filter too.
        if (in.next_is("load_no_components")) filter = loads_all ? UG_LOAD_ALL_COMPONENTS : UG_LOAD_NO_COMPONENTS;
        // Tests the word that next_is has just read, not a new one.
        if (in.is("use_last_set")) filter = UG_LOAD_LAST_COMPONENT_SET;
    }

    in.find("LoadOptions_ReferenceSets:");
    while (in.next()) {
        // Set names count only in quotes. An unquoted word has at least one letter here, so
        // substr(1) can't throw.
        if (in.is_quoted) reference_sets.push_back(utf8(in.word));
        else if (equal_ignoring_case(in.word.substr(1), "oadOptions_ApplyAllLevels:")) break;  // whatever its first letter
    }
    if (in.next_is("YES")) apply_to_all_levels = true;
}

}  // namespace voran
