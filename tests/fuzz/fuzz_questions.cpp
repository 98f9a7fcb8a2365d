#include "api/file_questions.h"
#include "platform/file.h"

// Asks all that is asked about files without a document.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    using namespace voran;
    auto bytes = std::as_bytes(std::span(data, size));
    auto file = std::make_shared<memory_source>(std::vector(bytes.begin(), bytes.end()));
    void (*const questions[])(file_questions&) = {
        [](file_questions& f) { f.child_parts(); }, [](file_questions& f) { f.reference_sets(); },
        [](file_questions& f) { f.last_save(); },   [](file_questions& f) { f.preview(); },
        [](file_questions& f) { f.validate(); },
    };
    try {
        stated_version(file);
        file_questions asked(file);
        for (auto ask : questions) {
            try {
                ask(asked);
            } catch (VORAN_ERROR) {}
        }
    } catch (VORAN_ERROR) {}
    return 0;
}
