#pragma once

#include "voran/attribute.h"
#include "voran/error.h"
#include "voran/kernel.h"
#include "voran/load_options.h"

#include <cstdint>

struct UG_BOM;
struct UG_COMPONENT;
struct UG_PART;

// The library itself. A host opens part files as documents, numbered from 1, and gets the root part of each. One document is
// active, and only its objects answer.
//
// Where an operation takes a document, 0 and the number of no document mean the active one. Outputs are cleared when it fails.
// Several threads may use the library at once, but options are set and documents opened before that, and Terminate comes last.
class VORAN_API VORAN {
public:
    VORAN() = delete;

    // Optional: any operation may be the first.
    static void Initialize();
    // Closes all documents and deletes all that the library owns: parts, objects, lists, options. The next call starts afresh.
    static void Terminate();
    // Frees a text, a record, an array or a buffer that an operation gave for the host to free. Null is ignored.
    static void DeleteMemory(void* memory);

    // --- Options for documents that are opened later without options of their own
    // A load-options file as NX writes it. It is read when a document is opened, and counts more than UG_LOAD_OPTIONS.
    static VORAN_ERROR SpecifyLoadOptions(const char* file);
    static VORAN_ERROR SpecifyLoadOptions(UG_LOAD_OPTIONS options);
    // Does nothing: load options hold until Terminate, or until others replace them.
    static void ClearLoadOptions();
    // The places to look for the part files of components, in this order, instead of the one that UG_LOAD_OPTIONS names. Only the
    // first list counts.
    static VORAN_ERROR SetComponentSearchPriorities(std::int32_t count, VORAN_COMPONENT_SEARCH_PRIORITY* priorities);
    // Loads another file wherever an assembly would load `component`, the full path of a part file.
    static VORAN_ERROR AssemSubstituteComponent(const wchar_t* component, const wchar_t* substitute);
    // Gives the library the host's Parasolid kernel, see UG_BODY. VORAN_NO_KERNEL when a function that it needs is null.
    static VORAN_ERROR RegisterPSComponent(PS_COMPONENT functions);

    // --- Documents
    // Makes a document of a part file, and the active one; only then `document` gets its number. `options` may be null. The file is
    // not read before it is needed: the document's first getter below loads it.
    static VORAN_ERROR OpenFile(const wchar_t* path, VORAN_OPTIONS load, VORAN_INPUT_OPTIONS* options, std::int32_t* document);
    // After the number of no document none is active.
    static VORAN_ERROR SetActiveDocument(std::int32_t document);
    // 0 when no document is active.
    static std::int32_t GetActiveDocument();

    // Null when the document is not active, and for good when its file could not be read: that takes a new document. ValidateUgFile gives
    // the reason.
    static UG_PART* GetRootPart(std::int32_t document);
    // The top of the component tree; null for a part that is not an assembly.
    static UG_COMPONENT* GetRootComponent(std::int32_t document);
    // The bill of materials; null for a part without components.
    static UG_BOM* GetBom(std::int32_t document);
    // The part files of an assembly that were found, its own among them. 0 for a part that is not an assembly.
    static std::int32_t GetNumOfAllParts(std::int32_t document);
    // One of these parts; null when the index is out of range.
    static UG_PART* GetPartByIndex(std::int32_t index, std::int32_t document);

    // --- Questions about a part file that need no document
    // Can the file be read? VORAN_VERSION_TOO_NEW, VORAN_FILE_CORRUPTED and others tell why not.
    static VORAN_ERROR ValidateUgFile(const wchar_t* path);
    // The version of the file format, 33 for V13 to 56 for NX 1872; -1 when it is unknown. It is given, too, with
    // VORAN_VERSION_TOO_OLD and VORAN_VERSION_TOO_NEW.
    static VORAN_ERROR GetFileVersion(const wchar_t* path, std::int32_t& version);
    // When the part was last saved: the two halves of a count of 100 nanoseconds since 1601-01-01 UTC.
    static VORAN_ERROR GetLastModifiedTime(const wchar_t* path, std::uint32_t& low, std::uint32_t& high);
    // The same in local time.
    static VORAN_ERROR GetLastModifiedTime(const wchar_t* path, UG_DATE& date);
    // Was the part saved after a date in local time?
    static VORAN_ERROR IsPartModified(const wchar_t* path, UG_DATE since, bool& modified);
    static VORAN_ERROR IsAssemblyFile(const wchar_t* path, bool& is_assembly);
    // The part files that an assembly places, in the folders where they were when it was saved. The host frees each name and then
    // the array.
    static VORAN_ERROR GetChildDocuments(const wchar_t* path, std::int32_t& count, char**& names);
    // The names of the part's reference sets, freed in the same way.
    static VORAN_ERROR GetRefSetNames(const wchar_t* path, std::int32_t& count, char**& names);
    // The preview image as an image file in memory. The host frees the buffer.
    static VORAN_ERROR GetPreviewBuffer(const wchar_t* path, std::uint32_t& size, char*& buffer);
    // Writes the preview image to a file, which may exist, in a directory, which must.
    static VORAN_ERROR GetPreviewFile(const wchar_t* path, const wchar_t* output);

    // --- Helpers
    // The date of an attribute of kind UG_ATTRIBUTE_TICKS or UG_ATTRIBUTE_DATE; VORAN_UNKNOWN_ATTRIBUTE for any other.
    static VORAN_ERROR GetLocalTime(UG_OBJECT_ATTRIBUTE attribute, UG_DATE& date);
    // English; "No Error" for codes without a text.
    static const char* GetErrorMessage(VORAN_ERROR code);
    // 17.2
    static double GetVORANVersion();
    // 20191003 for 2019-10-03
    static std::uint32_t GetVORANBuildDate();
};
