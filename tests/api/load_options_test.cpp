/*
 * Checks how load_options fills itself from three sources: the text of an options file, a
 * UG_LOAD_OPTIONS structure and a host's VORAN_INPUT_OPTIONS, which may name a file and carry such
 * a structure. Tests of text go through parsed(), which starts from a fresh object, so a value
 * that a text doesn't set shows its default. The other tests call apply() themselves, some
 * repeatedly on one object to see what a later call keeps. apply() has no result that they read,
 * so refusals are observed as the error code of guarded().
 */
#include "part/load_options.h"
#include "object/guard.h"

#include <gtest/gtest.h>

#include <unistd.h>
#include <filesystem>
#include <fstream>

namespace voran {
namespace {

using texts = std::vector<std::string>;

load_options parsed(std::string_view text) {
    load_options options;
    options.parse(text);
    return options;
}

// Values may stand behind their keyword or on the lines below it, with or without quotes.
constexpr std::string_view whole_file = R"(LoadOptions_SearchPaths:
D:\lib...
"D:\my  parts"
LoadOptions_LoadComponents: load_selected_components
LoadOptions_LoadSubstitution: allow_substitution
LoadOptions_LoadOption: load_from_search_dirs
LoadOptions_LoadFilters: load_no_components
LoadOptions_ReferenceSets:
    "Entire Part"
    "Empty" "3/4""
LoadOptions_ApplyAllLevels: yes
)";

TEST(load_options, reads_a_file) {
    load_options options = parsed(whole_file);
    EXPECT_EQ(options.search_paths, (texts{"D:\\lib...", "D:\\my  parts"}));
    // Only the outer quotes are taken off: "3/4"" keeps its inch mark and becomes 3/4".
    EXPECT_EQ(options.reference_sets, (texts{"Entire Part", "Empty", "3/4\""}));
    EXPECT_EQ(options.option, UG_LOAD_FROM_SEARCH_PATHS);
    EXPECT_EQ(options.filter, UG_LOAD_NO_COMPONENTS);
    EXPECT_TRUE(options.allow_substitution);
    EXPECT_TRUE(options.apply_to_all_levels);
}

TEST(load_options, skips_a_byte_order_mark) {
    // The escape \xBF ends before the L, which is no hexadecimal digit. A text that went on with a
    // letter from A to F would change the mark.
    EXPECT_EQ(parsed("\xEF\xBB\xBFLoadOptions_SearchPaths: /a").search_paths, texts{"/a"});
}

TEST(load_options, reads_the_words_behind_keywords) {
    // A filter of load_no_components gives way to load_all_components in the first row, but
    // use_last_set wins over it in the third. Unknown words fall back to the directory and to all
    // components.
    const struct {
        std::string_view components, option, filter;
        UG_LOAD_OPTION expected_option;
        UG_LOAD_FILTER expected_filter;
    } cases[] = {
        {"load_all_components", "load_as_saved", "load_no_components", UG_LOAD_AS_SAVED, UG_LOAD_ALL_COMPONENTS},
        {"load_no_components", "LOAD_AS_SAVED", "LOAD_NO_COMPONENTS", UG_LOAD_AS_SAVED, UG_LOAD_NO_COMPONENTS},
        {"load_all_components", "load_from_dir", "use_last_set", UG_LOAD_FROM_DIRECTORY, UG_LOAD_LAST_COMPONENT_SET},
        {"other", "other", "other", UG_LOAD_FROM_DIRECTORY, UG_LOAD_ALL_COMPONENTS},
    };
    for (const auto& c : cases) {
        // The keywords follow each other on one line, the first in lower case, so neither line
        // breaks nor case may matter.
        std::string text = "loadoptions_loadcomponents: " + std::string(c.components) + " LoadOptions_LoadSubstitution: no";
        text += " LoadOptions_LoadOption: " + std::string(c.option) + " LoadOptions_LoadFilters: " + std::string(c.filter);
        load_options options = parsed(text);
        EXPECT_EQ(options.option, c.expected_option) << text;
        EXPECT_EQ(options.filter, c.expected_filter) << text;
        EXPECT_FALSE(options.allow_substitution);
    }
}

TEST(load_options, needs_no_filter_and_no_reference_sets) {
    std::string text = "LoadOptions_LoadSubstitution: no LoadOptions_LoadOption: load_as_saved LoadOptions_ReferenceSets: ";
    EXPECT_EQ(parsed(text + "\"A\" LoadOptions_ApplyAllLevels: NO").reference_sets, texts{"A"});
    load_options options = parsed(text + "LoadOptions_ApplyAllLevels: YES");
    EXPECT_EQ(options.reference_sets, texts{});
    EXPECT_TRUE(options.apply_to_all_levels);
}

TEST(load_options, keeps_what_a_cut_file_says) {
    for (std::size_t size = 0; size < whole_file.size(); size++) {
        load_options options = parsed(whole_file.substr(0, size));
        // The position of the line break equals the number of characters before it, so from that
        // size on the word load_from_search_dirs is complete. One character less leaves
        // load_from_search_dir, which must not count.
        EXPECT_EQ(options.option == UG_LOAD_FROM_SEARCH_PATHS, size >= whole_file.find("\nLoadOptions_LoadFilters:")) << size;
    }
}

TEST(load_options, takes_known_values_of_a_structure) {
    const wchar_t* paths[] = {L"/parts", L"/支架"};
    // Names of reference sets come as single bytes: C1 is Á in Latin-1 and must turn into UTF-8,
    // as the wide paths do.
    const char* sets[] = {"Empty", "\xC1rea"};
    load_options options;
    options.apply({UG_LOAD_AS_SAVED, 2, paths, true, 2, sets, UG_LOAD_LAST_COMPONENT_SET, true});
    EXPECT_EQ(options.option, UG_LOAD_AS_SAVED);
    EXPECT_EQ(options.filter, UG_LOAD_LAST_COMPONENT_SET);
    EXPECT_TRUE(options.allow_substitution);
    EXPECT_TRUE(options.apply_to_all_levels);

    // Values outside the enumerations become defaults. The counts of -1 add no texts and cause no
    // refusal, and the lists of the first call stay, as the checks behind the loop show.
    for (int unknown : {7, -1}) {
        options.apply({UG_LOAD_OPTION(unknown), -1, nullptr, false, -1, nullptr, UG_LOAD_FILTER(unknown), false});
        EXPECT_EQ(options.option, UG_LOAD_FROM_DIRECTORY);
        EXPECT_EQ(options.filter, UG_LOAD_ALL_COMPONENTS);
    }
    EXPECT_EQ(options.search_paths, (texts{"/parts", "/支架"}));
    EXPECT_EQ(options.reference_sets, (texts{"Empty", "Área"}));
}

TEST(load_options, refuses_texts_that_are_missing) {
    const wchar_t* paths[] = {L"/parts", nullptr};
    const char* sets[] = {nullptr};
    const UG_LOAD_OPTIONS cases[] = {{{}, 1, nullptr, true, 0, nullptr, {}, false},
                                     {{}, 2, paths, true, 0, nullptr, {}, false},
                                     {{}, 0, nullptr, true, 1, sets, {}, false}};
    for (const UG_LOAD_OPTIONS& given : cases) {
        load_options options;
        EXPECT_EQ(guarded([&] { options.apply(given); }), VORAN_INVALID_PARAMETER);
        // Each structure asks for substitution, so false shows that a refused structure leaves
        // this flag untouched.
        EXPECT_FALSE(options.allow_substitution);
        VORAN_INPUT_OPTIONS input{0, {}, 1, paths, nullptr};
        EXPECT_EQ(guarded([&] { options.apply(input); }), VORAN_INVALID_PARAMETER);
    }
}

TEST(load_options, takes_a_file_and_substitutes_that_exist) {
    std::filesystem::path file = std::filesystem::temp_directory_path() / ("load_options_" + std::to_string(getpid()));
    // The temporary stream closes at the end of this statement, so the file is complete before
    // apply() opens it.
    std::ofstream(file) << whole_file;
    std::wstring path = file.wstring();
    const wchar_t* components[] = {L"bolt", L"nut"};
    // The options file doubles as a substitute that exists. The second path doesn't exist, so nut
    // gets no entry.
    const wchar_t* substitutes[] = {path.c_str(), L"/no/such.prt"};

    VORAN_INPUT_OPTIONS input{};
    input.file = path.c_str();
    input.substitution_count = 2;
    input.components = components;
    input.substitutes = substitutes;
    load_options options;
    options.apply(input);
    EXPECT_EQ(options.option, UG_LOAD_FROM_SEARCH_PATHS);
    EXPECT_EQ(options.substitutions, (std::map<std::string, std::string>{{"bolt", file.string()}}));

    // With the file gone, the same input is still accepted: the options keep their defaults and
    // bolt loses its substitute, too.
    std::filesystem::remove(file);
    load_options defaults;
    defaults.apply(input);
    EXPECT_EQ(defaults.option, UG_LOAD_FROM_DIRECTORY);
    EXPECT_TRUE(defaults.substitutions.empty());

    input.has_options = 1;
    input.options = {UG_LOAD_AS_SAVED, 0, nullptr, false, 0, nullptr, UG_LOAD_ALL_COMPONENTS, false};
    defaults.apply(input);
    EXPECT_EQ(defaults.option, UG_LOAD_AS_SAVED);
}

}  // namespace
}  // namespace voran
