/*
 * Takes VORAN_ERROR as a normal answer to broken input, so that a crash or another exception is
 * what stops the fuzzer.
 */
#include "platform/file.h"
#include "reader/container.h"

// Reads every stream of the input as a container.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    using namespace voran;
    auto bytes = std::as_bytes(std::span(data, size));
    try {
        part_container file(std::make_shared<memory_source>(std::vector(bytes.begin(), bytes.end())));
        for (const std::string& stream : file.streams()) {
            // Caught for each stream, so one that fails does not keep the rest from being read.
            try {
                file.read(stream);
            } catch (VORAN_ERROR) {}
        }
    } catch (VORAN_ERROR) {}
    return 0;
}
