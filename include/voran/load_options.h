#pragma once

#include <cstdint>

// How much of an assembly a document loads.
enum VORAN_OPTIONS : std::uint32_t {
    VORAN_LOAD_COMPONENT_PARTS = 0,
    VORAN_LOAD_STRUCTURE_ONLY = 1,  // the component tree without the parts behind it
};

// Where the part file of a component is looked for.
enum UG_LOAD_OPTION : std::int32_t {
    UG_LOAD_AS_SAVED = 0,        // in the directory where the assembly found it when it was saved
    UG_LOAD_FROM_DIRECTORY = 1,  // in the directory of the document; the default
    UG_LOAD_FROM_SEARCH_PATHS = 2,
};

// Which components are loaded.
enum UG_LOAD_FILTER : std::int32_t {
    UG_LOAD_ALL_COMPONENTS = 0,
    UG_LOAD_NO_COMPONENTS = 1,
    UG_LOAD_LAST_COMPONENT_SET = 2,  // those that were loaded when the assembly was saved
};

// Places to look for a component's part file, see VORAN::SetComponentSearchPriorities.
enum VORAN_COMPONENT_SEARCH_PRIORITY : std::int32_t {
    VORAN_SEARCH_DOCUMENT_DIRECTORY = 0,
    VORAN_SEARCH_RELATIVE_AS_SAVED = 1,  // where it was saved, as seen from the part that uses it
    VORAN_SEARCH_SAVED_DIRECTORY = 2,
    VORAN_SEARCH_SEARCH_PATHS = 3,
};

// The library copies what these records point to.
struct UG_LOAD_OPTIONS {
    UG_LOAD_OPTION load_option;
    std::int32_t search_path_count;
    const wchar_t* const* search_paths;  // directories; one that ends in "..." is searched with all below it
    bool allow_substitution;             // also load a part that is not the one the assembly was saved with
    std::int32_t reference_set_count;
    const char* const* reference_sets;  // the names of those to show, the most wanted first
    UG_LOAD_FILTER load_filter;
    bool apply_to_all_levels;  // accepted, but changes nothing
};
static_assert(sizeof(UG_LOAD_OPTIONS) == 40);

// The options of one document.
struct VORAN_INPUT_OPTIONS {
    std::int32_t has_options;  // 0: `file` counts, else `options`
    union {
        UG_LOAD_OPTIONS options;
        const wchar_t* file;  // a load-options file as NX writes it
    };
    // Pairs of a component and a file to load for it. They are kept but not applied: see VORAN::AssemSubstituteComponent.
    std::int32_t substitution_count;
    const wchar_t* const* components;
    const wchar_t* const* substitutes;
};
static_assert(sizeof(VORAN_INPUT_OPTIONS) == 72);
