#include "platform/file.h"
#include "reader/text.h"
#include "support/ask.h"
#include "voran/voran.h"

#include <unistd.h>
#include <filesystem>

using namespace voran;

namespace {

struct scratch_folder {
    std::string path = std::filesystem::temp_directory_path() / ("voran_fuzz_" + std::to_string(getpid()));
    scratch_folder() { std::filesystem::create_directory(path); }
    ~scratch_folder() { std::filesystem::remove_all(path); }
};

}  // namespace

// Opens the input as a part, and asks what hosts ask about it and all its objects.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    static const scratch_folder folder;
    std::string path = folder.path + "/part.prt";
    write_file(path, std::as_bytes(std::span(data, size)));
    VORAN::OpenFile(wide(path).c_str(), VORAN_LOAD_COMPONENT_PARTS, nullptr, nullptr);
    ask_document(0);
    VORAN::Terminate();
    return 0;
}
