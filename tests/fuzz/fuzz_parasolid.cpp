// Sections with the geometry of bodies made of the input. Its first byte is the version of the part.

#include "geometry/body.h"
#include "geometry/body_writer.h"

using namespace voran;

namespace {

void ask(UG_BODY& body) {
    std::uint32_t size, xmm_size, format, state;
    std::uint8_t *buffer, *xmm_buffer;
    // One call gives two buffers, and each must be released on its own.
    body.GetParasolidBufferWithXmm(0, size, buffer, xmm_size, xmm_buffer, format);
    VORAN::DeleteMemory(buffer);
    VORAN::DeleteMemory(xmm_buffer);
    body.GetPartitionState(state);
    // The count is asked once and the models are visited from last to first. GetTag uses each one,
    // so a bad pointer shows itself.
    for (std::int32_t i = body.GetLinkedModelCount(); i > 0; i--) body.GetLinkedModel(i - 1)->GetTag();
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    if (size == 0) return 0;
    auto input = std::as_bytes(std::span(data + 1, std::min<std::size_t>(size, 10000) - 1));
    part_writer writer{.version = 13 + data[0] % 24};
    for (int id = 2; id < 6; id++) {
        // Stores 2 to 5 each get a quarter of the input, rounded down. With 10 bytes each gets 2
        // and the last 2 are left out; below 4 bytes the sections are empty.
        auto section = input.subspan(input.size() / 4 * static_cast<std::size_t>(id - 2), input.size() / 4);
        writer.store(id, 16).data = {section.begin(), section.end()};
        add_body(writer, id, id == 2 ? 17 : 1, add_face(writer, 1));
    }
    made_part made(writer);
    for (ug_entity* object : made.part.objects_of_type(UG_TYPE_BODY)) ask(dynamic_cast<UG_BODY&>(*object));
    return 0;
}
