/*
 * Treats the input as a file in memory, asks its stated version, then all questions; a thrown
 * VORAN_ERROR just ends the run.
 */
#include "../../tools/all_questions.h"
#include "platform/file.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    using namespace voran;
    auto bytes = std::as_bytes(std::span(data, size));
    auto file = std::make_shared<memory_source>(std::vector(bytes.begin(), bytes.end()));
    try {
        stated_version(file);
        ask_all_questions(file);
    } catch (VORAN_ERROR) {}
    return 0;
}
