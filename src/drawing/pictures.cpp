#include "drawing/pictures.h"

#include "object/guard.h"
#include "object/host_memory.h"
#include "part/part.h"
#include "platform/file.h"
#include "reader/text.h"

namespace voran {
namespace {

// Parts of big-endian machines have no pictures that hosts could show.
std::vector<std::byte> picture(ug_part& part, const picture_place& place) {
    throw_error(part.check_document_active());
    if (place.name.empty() || part.file().header().is_big_endian) throw VORAN_NO_PREVIEW;
    return read_picture(part.file().container(), std::string(place.folder).append(place.name).append(place.file));
}

}  // namespace

VORAN_ERROR give_picture(ug_part& part, const picture_place& place, std::uint32_t& size, std::uint8_t*& buffer) {
    size = 0;
    buffer = nullptr;
    return guarded([&] {
        std::vector<std::byte> bytes = picture(part, place);
        if (bytes.size() > UINT32_MAX) throw VORAN_NO_PREVIEW;
        buffer = reinterpret_cast<std::uint8_t*>(host_copy(std::span(bytes)));
        size = static_cast<std::uint32_t>(bytes.size());
    });
}

VORAN_ERROR write_picture(ug_part& part, const picture_place& place, const wchar_t* path) {
    return guarded([&] {
        std::vector<std::byte> bytes = picture(part, place);
        std::string file = narrow(path);
        if (file.empty()) throw VORAN_INVALID_OUTPUT_PATH;
        write_file(file, bytes);
    });
}

}  // namespace voran
