/*
 * Turns the calls of a host into calls on the shared manager and its documents. Calls that set
 * something run inside `guarded`, where `throw_error` passes on an error code that `guarded` then
 * returns. Calls that ask something go through `ask_document`, which finds the document by its
 * number and gives a fixed refusal when there is no answer. Document number 0 stands for the
 * active document.
 */
#include "voran/facade.h"
#include "api/document_manager.h"
#include "assembly/bom.h"
#include "assembly/component.h"
#include "object/guard.h"
#include "reader/text.h"

#include <new>

using namespace voran;

namespace {

struct message {
    VORAN_ERROR code;
    const char* text;
};
// The texts are string literals that `GetErrorMessage` hands out as they are, so a host must not
// give them to `DeleteMemory`.
constexpr message messages[] = {
    {VORAN_NOT_A_PART_FILE, "File is not a valid UG file"},
    {VORAN_READ_FAILED, "An unknown error occurred during read operation"},
    {VORAN_FILE_NOT_FOUND, "File not found using current search options"},
    {VORAN_NO_PERMISSION,
     "File could not be opened because the caller has insufficient permissions, or file is already opened in another application"},
    {VORAN_FILE_IN_USE, "Access denied because file is already opened in another application"},
    {VORAN_VERSION_TOO_OLD, "File version is lower than V13"},
    {VORAN_VERSION_TOO_NEW, "File version is higher than NX 1872"},
    {VORAN_INVALID_OUTPUT_PATH, "The output file path is invalid"},
    {VORAN_UNKNOWN_OBJECT, "Unknown object"},
    {VORAN_UNKNOWN_ATTRIBUTE, "Unknown attribute"},
    {VORAN_INVALID_PARAMETER, "Invalid input parameter"},
    {VORAN_NO_PREVIEW, "Preview file not found"},
    {VORAN_NO_SPREADSHEET, "Spreadsheet file not found"},
    {VORAN_PART_NOT_LOADED, "Part is not loaded"},
    {VORAN_PART_NOT_FOUND, "Part file not found"},
    {VORAN_INVALID_COMPONENT_VERSION, "Part is an invalid version of the component"},
    {VORAN_INVALID_PART_VERSION, "Part is not a valid version of the component part"},
    {VORAN_NOT_LOADED_OR_INVALID_VERSION,
     "Part is not loaded as per load option OR Part is not a valid version of the component part"},
    {VORAN_PARASOLID_FAILED, "An error occured while extracting Parasolid file from the part file"},
    {VORAN_JT_FAILED, "Error extracting JT file"},
    {VORAN_INVALID_ANNOTATION, "Invalid annotation/GDT feature"},
    {VORAN_VERSION_NOT_SUPPORTED, "Not supported for the given version"},
    {VORAN_VERSION_NOT_APPLICABLE, "Not applicable for the given version"},
    {VORAN_ENTITY_NOT_APPLICABLE, "Not applicable for the given entity"},
    {VORAN_FILE_CORRUPTED, "The file has been corrupted"},
    {VORAN_DOCUMENT_NOT_ACTIVE, "Document is not active"},
};

// What `ask` answers about the document; `refused` when there is none, or when anything fails.
template <class Answer, class Ask> Answer ask_document(std::int32_t id, Answer refused, Ask ask) {
    // The answer is replaced only after `ask` has returned, so an error halfway leaves the refusal
    // in place. What `guarded` returns is dropped here: the host learns that there is no answer,
    // but not why.
    Answer answer = refused;
    guarded([&] {
        if (ug_document* document = ug_document_manager::instance()->get_document(id)) answer = ask(*document);
    });
    return answer;
}

}  // namespace

void VORAN::Initialize() {
    // Any first call would make the manager; this one only does it early.
    guarded([] { ug_document_manager::instance(); });
}
// The next call makes a new manager, so document numbers start at 1 again, and options, search
// order, substitutes and kernel functions have to be set again.
void VORAN::Terminate() { ug_document_manager::terminate(); }
// Frees raw memory without running destructors, so it fits only blocks that came from `::operator
// new`. Null does nothing.
void VORAN::DeleteMemory(void* memory) { ::operator delete(memory); }

VORAN_ERROR VORAN::SpecifyLoadOptions(const char* file) {
    return guarded([&] { throw_error(ug_document_manager::instance()->set_load_options_file(file)); });
}

VORAN_ERROR VORAN::SpecifyLoadOptions(UG_LOAD_OPTIONS options) {
    return guarded([&] { ug_document_manager::instance()->set_load_options(options); });
}

void VORAN::ClearLoadOptions() {}

// A negative count is accepted, but changes nothing.
VORAN_ERROR VORAN::SetComponentSearchPriorities(std::int32_t count, VORAN_COMPONENT_SEARCH_PRIORITY* priorities) {
    // Has to come before the cast below, which would turn -1 into the largest std::size_t and make
    // a span far beyond the list.
    if (count < 0 && priorities) return VORAN_OK;
    return guarded([&] {
        // Without a list the count is ignored, and an empty order is passed on.
        std::size_t places = priorities ? static_cast<std::size_t>(count) : 0;
        throw_error(ug_document_manager::instance()->host->set_search_order({priorities, places}));
    });
}

VORAN_ERROR VORAN::AssemSubstituteComponent(const wchar_t* component, const wchar_t* substitute) {
    return guarded(
        [&] { throw_error(ug_document_manager::instance()->host->set_substitute(narrow(component), narrow(substitute))); });
}

VORAN_ERROR VORAN::RegisterPSComponent(PS_COMPONENT functions) {
    return guarded([&] { throw_error(ug_document_manager::instance()->host->set_kernel(functions)); });
}

VORAN_ERROR VORAN::OpenFile(const wchar_t* path, VORAN_OPTIONS load, VORAN_INPUT_OPTIONS* options, std::int32_t* document) {
    return guarded([&] { throw_error(ug_document_manager::instance()->open_file(narrow(path), load, options, document)); });
}

VORAN_ERROR VORAN::SetActiveDocument(std::int32_t document) {
    return guarded([&] { ug_document_manager::instance()->set_active_document(document); });
}

std::int32_t VORAN::GetActiveDocument() {
    // Real numbers start at 1, so the answer 0 can only mean that no document is active.
    return ask_document(0, 0, [](ug_document& document) { return document.id; });
}

UG_PART* VORAN::GetRootPart(std::int32_t document) {
    // The answer type is named because it can't be taken from `nullptr`. The root part is loaded
    // before it answers. It also needs its document to be active: after documents 1 and 2 are
    // opened, asking for 1 gives null until `SetActiveDocument(1)` is called.
    return ask_document<UG_PART*>(document, nullptr, [](ug_document& d) {
        const ug_part* root = d.root_part();
        return root ? root->answers() : nullptr;
    });
}

UG_COMPONENT* VORAN::GetRootComponent(std::int32_t document) {
    return ask_document<UG_COMPONENT*>(document, nullptr, [](ug_document& d) { return root_component(d); });
}

UG_BOM* VORAN::GetBom(std::int32_t document) {
    return ask_document<UG_BOM*>(document, nullptr, [](ug_document& d) { return bom_of(d); });
}

std::int32_t VORAN::GetNumOfAllParts(std::int32_t document) {
    return ask_document(document, 0, [](ug_document& d) { return static_cast<std::int32_t>(assembly_parts(d).size()); });
}

UG_PART* VORAN::GetPartByIndex(std::int32_t index, std::int32_t document) {
    return ask_document<UG_PART*>(document, nullptr, [&](ug_document& d) {
        // The same list gives `GetNumOfAllParts` its count, so with 5 parts the places 0 to 4 are
        // valid. The sign is tested before the cast, as a negative index would become a huge one.
        const std::vector<ug_part*>& parts = assembly_parts(d);
        return index >= 0 && static_cast<std::size_t>(index) < parts.size() ? parts[static_cast<std::size_t>(index)]->answers()
                                                                            : nullptr;
    });
}

const char* VORAN::GetErrorMessage(VORAN_ERROR code) {
    // VORAN_OK has no entry in the table, so it runs through the loop to the text below it.
    for (const message& m : messages)
        if (m.code == code) return m.text;
    return "No Error";
}

double VORAN::GetVORANVersion() { return 17.2; }
std::uint32_t VORAN::GetVORANBuildDate() { return 20191003; }
