#pragma once

#include <cstdint>

#if defined(VORAN_BUILD)
#define VORAN_API __attribute__((visibility("default")))
#else
#define VORAN_API
#endif

// The result of most operations. VORAN::GetErrorMessage gives the text of a code.
enum VORAN_ERROR : std::int32_t {
    VORAN_OK = 0,
    VORAN_NOT_A_PART_FILE = 5,  // not a part file, or its name does not end in ".prt"
    VORAN_READ_FAILED = 6,      // a record, a section or the file ends too early, or anything unforeseen
    VORAN_FILE_NOT_FOUND = 7,
    VORAN_NO_PERMISSION = 8,
    VORAN_FILE_IN_USE = 9,
    VORAN_VERSION_TOO_OLD = 10,  // saved by a release before V13, or before the one that was needed
    VORAN_VERSION_TOO_NEW = 11,  // saved by a release after NX 1872
    VORAN_INVALID_OUTPUT_PATH = 12,
    VORAN_UNKNOWN_OBJECT = 13,
    VORAN_UNKNOWN_ATTRIBUTE = 14,
    VORAN_INVALID_PARAMETER = 15,  // an index is out of range, or a type or a text is not accepted
    VORAN_NO_PREVIEW = 16,
    VORAN_NO_SPREADSHEET = 17,
    VORAN_PART_NOT_LOADED = 18,
    VORAN_PART_NOT_FOUND = 19,  // no search found the file of a component
    VORAN_INVALID_COMPONENT_VERSION = 20,
    VORAN_INVALID_PART_VERSION = 21,
    VORAN_NOT_LOADED_OR_INVALID_VERSION = 22,
    VORAN_PARASOLID_FAILED = 23,
    VORAN_JT_FAILED = 24,
    VORAN_INVALID_ANNOTATION = 25,
    VORAN_VERSION_NOT_SUPPORTED = 26,
    VORAN_VERSION_NOT_APPLICABLE = 27,  // parts of this release do not have what was asked for
    VORAN_ENTITY_NOT_APPLICABLE = 28,   // objects of this kind do not have what was asked for
    VORAN_FILE_CORRUPTED = 29,          // something in the file is damaged; a part that is loaded answers with the rest
    VORAN_DOCUMENT_NOT_ACTIVE = 30,
    VORAN_NO_ATTRIBUTES = 31,  // objects of this kind do not have that source of attributes
    VORAN_NO_KERNEL = 32,      // VORAN::RegisterPSComponent was not called, or with a table that lacks functions
    VORAN_KERNEL_FAILED = 33,
    VORAN_NO_DEFAULT_REFERENCE_SET = 34,
    VORAN_NOT_THIS_BODY_KIND = 35,
    VORAN_NOT_THIS_BODY = 36,
    VORAN_NOT_THIS_KIND = 37,  // the getter does not fit the kind of the object
};
