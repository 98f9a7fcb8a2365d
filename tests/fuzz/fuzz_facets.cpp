/*
 * Puts the same input bytes into a made part twice over, as a JT stream and as facet records, then
 * asks for the JT buffer and walks the facets of both topologies. A corner outside the points
 * aborts the run, which the fuzzer reports like a crash.
 */
#include "geometry/facets.h"
#include "geometry/made_part.h"
#include "object/guard.h"

using namespace voran;

namespace {

// Every corner must name a point, or none.
void check_facets(ug_facet_topology& topology) {
    // A point takes three numbers, so nine of them allow the corners 0 to 2.
    std::size_t vertices = topology.points()->vertices.size() / 3;
    const std::uint32_t* corners;
    // The walk ends at the first place without a facet.
    for (std::int32_t i = 0; UG_FACET* facet = topology.facet(i); i++) {
        facet->GetIndicesA(corners);
        for (std::uint32_t corner = 0; corner < facet->GetIndexCount(); corner++)
            if (corners[corner] >= vertices && corners[corner] != UINT32_MAX) std::abort();
    }
}

void read_jt_data(UG_FACETED_MODEL& model) {
    std::uint32_t size;
    std::uint8_t* buffer;
    model.GetJTBuffer(size, buffer);
    VORAN::DeleteMemory(buffer);
}

}  // namespace

// Makes facets and JT data of the input. Its first byte is the version of the part.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    if (size == 0) return 0;
    // The limit counts the version byte, so at most 999 bytes go into the part. subspan(1) needs
    // the check for empty input above.
    auto input = std::as_bytes(std::span(data, std::min<std::size_t>(size, 1000))).subspan(1);
    // The remainder keeps the version between 13 and 36: a first byte of 30 gives 19.
    part_writer writer{.version = 13 + data[0] % 24};
    writer.store(1).add("Facet::JT::Body").H().S(3).D();
    writer.streams["FastLoad/JT"] = {input.begin(), input.end()};
    for (std::string_view name : {"FACET_double_model_data", "FACET_short_topology_data", "FACET_int_topology_data"}) {
        record_writer& record = writer.store(20, 9).add(name);
        for (std::byte byte : input) record.b(static_cast<int>(byte));
    }

    made_part made(writer);
    made.part.load_family(family::facets);
    read_jt_data(*UG_FACETED_MODEL::cast(made.first(UG_TYPE_FACETED_MODEL)));
    for (object_store* store : made.part.facet_stores())
        for (std::string_view name : {"FACET_short_topology_data", "FACET_int_topology_data"})
            guarded([&] { check_facets(dynamic_cast<ug_facet_topology&>(*store->objects_of(name)[0])); });
    return 0;
}
