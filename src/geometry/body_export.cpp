/*
 * Exports the Parasolid data of a body, to files or to memory for the host. Each way leads through
 * export_body, which checks the request and collects the bytes; its callers then add a file header
 * or copy the bytes for the host. Errors are thrown inside, and `guarded` turns them into the
 * returned code. Sizes and buffers are cleared first and set last, so a failed call leaves them
 * zero and null.
 */
#include "geometry/body.h"
#include "geometry/parasolid_kernel.h"
#include "object/guard.h"
#include "object/host_memory.h"
#include "part/document.h"
#include "platform/file.h"
#include "reader/text.h"

#include <algorithm>
#include <tuple>

namespace voran {
namespace {

// Appends the data that a body is stored with, or, with mode 1, those of the body alone. `xmm` is null for operations that can't
// give such data.
void export_body(const ug_solid& body, std::uint32_t mode, parasolid_data& data, parasolid_data* xmm, std::uint32_t& format) {
    throw_error(body.check_document_active());
    const parasolid_section& geometry = body.exact_geometry();
    bool has_xmm = body.subtype == UG_TYPE_SOLID_BODY_XMM || body.subtype == UG_TYPE_SHEET_BODY_XMM;
    // Mode 1 takes effect just with an identifier above 0, by which the kernel picks the body.
    // With identifier 0 the whole stored data are given.
    bool is_alone = mode == 1 && geometry.identifier > 0;
    // After this line `xmm` can be used without a test wherever has_xmm is true.
    if (has_xmm && !xmm) throw VORAN_NOT_THIS_BODY_KIND;
    if (has_xmm && is_alone) throw VORAN_NOT_THIS_BODY;
    std::optional<PS_COMPONENT> kernel;
    // The kernel is asked for just when a body has to be taken out of its holder, so other exports
    // work without one.
    if (is_alone && !(kernel = body.part->document().host->kernel())) throw VORAN_NO_KERNEL;

    std::vector<std::byte> all;
    // For a body alone the whole holder goes into scratch memory, from which append_body fills
    // `data`. Otherwise the bytes go straight into `data`.
    std::vector<std::byte>& bytes = is_alone ? all : data.bytes;
    std::size_t begin = bytes.size();
    // Whatever fails while appending is reported as VORAN_PARASOLID_FAILED, not by its own code.
    VORAN_ERROR error = guarded([&] {
        append_data(body.part->file(), geometry.holder(), bytes);
        if (has_xmm) append_xmm(body.part->file(), geometry.holder(), xmm->bytes);
    });
    if (error != VORAN_OK) throw VORAN_PARASOLID_FAILED;
    // `data` may hold bytes already, so only those from `begin` on are looked at. The span has to
    // be made after the appends, since a growing vector can move its memory.
    auto stored = std::span<const std::byte>(bytes).subspan(begin);
    // 1 for a partition and 0 otherwise; export_to_files chooses the file extension by it.
    format = is_partition(stored);
    if (is_alone) append_body(*kernel, stored, static_cast<std::uint32_t>(geometry.identifier), data);
}

// A part has one header for all its data. The header says what kind of data follows, as "GUISE=partition;".
new_file file_with_header(std::string path, std::string header, std::vector<std::byte>& data) {
    constexpr std::string_view word = "GUISE=";
    // Without the word both searches give npos and the header stays as it is. In
    // "GUISE=partition;" the semicolon is 15 characters behind the G and the word takes 6, so the
    // 9 characters between them are replaced.
    std::size_t kind = header.find(word), end = header.find(';', kind);
    if (kind != header.npos && end != header.npos)
        header.replace(kind + word.size(), end - kind - word.size(), is_partition(data) ? "partition" : "transmit");
    // Comes after the kind is settled, because is_partition has to see `data` without a header.
    // The caller's vector holds the header from here on.
    auto lines = std::as_bytes(std::span(header));
    data.insert(data.begin(), lines.begin(), lines.end());
    return new_file(std::move(path), data, VORAN_PARASOLID_FAILED);
}

VORAN_ERROR export_to_files(const ug_solid& body, const wchar_t* path, std::uint32_t mode, bool takes_xmm,
                            std::uint32_t& format) {
    return guarded([&] {
        parasolid_data data, xmm;
        export_body(body, mode, data, takes_xmm ? &xmm : nullptr, format);
        std::string name = narrow(path);
        if (name.empty()) throw VORAN_INVALID_OUTPUT_PATH;
        if (data.bytes.empty()) throw VORAN_PARASOLID_FAILED;  // the kernel doesn't know the body
        const std::string& header = body.part->body_geometry().file_header();
        // The path comes without an extension: "wheel" becomes "wheel.p_b" for a partition and
        // "wheel.x_b" otherwise. This file is built first but appears last, so an error while
        // building the xmm file is thrown before either has appeared.
        new_file file = file_with_header(name + (format == 1 ? ".p_b" : ".x_b"), header, data.bytes);
        if (!xmm.bytes.empty()) file_with_header(name + ".xmm_bin", header, xmm.bytes).appear();  // both or none
        file.appear();
    });
}

// Data for the host, as one buffer
std::tuple<std::uint32_t, std::uint8_t*> host_buffer(std::span<const std::byte> bytes) {
    // Sizes are given in 32 bits, so data of 4 GiB or more are refused.
    if (bytes.size() > UINT32_MAX) throw VORAN_PARASOLID_FAILED;
    return {static_cast<std::uint32_t>(bytes.size()), reinterpret_cast<std::uint8_t*>(host_copy(bytes))};
}

// The same in pieces, as the kernel gave them or of 1 MiB each.
std::tuple<std::int32_t, std::uint32_t*, std::uint8_t**> host_pieces(const parasolid_data& data) {
    std::vector<std::uint32_t> sizes;
    std::vector<std::uint8_t*> pieces;
    for (std::span<const std::byte> left = data.bytes; !left.empty(); left = left.subspan(sizes.back())) {
        // Without sizes from the kernel, 2.5 MiB become pieces of 1, 1 and 0.5 MiB. Empty data
        // give no piece at all.
        std::size_t size = std::min<std::size_t>(left.size(), 1 << 20);
        // One size is used for each pass, at the index of the piece about to be added. Together
        // the sizes have to cover exactly the bytes in `data`.
        if (!data.piece_sizes.empty()) size = data.piece_sizes[pieces.size()];
        auto [piece_size, piece] = host_buffer(left.first(size));
        sizes.push_back(piece_size), pieces.push_back(piece);
    }
    return {static_cast<std::int32_t>(pieces.size()), host_copy(std::span(sizes)), host_copy(std::span(pieces))};
}

}  // namespace

// Takes no xmm data, so a body that has them is refused with VORAN_NOT_THIS_BODY_KIND;
// ExportParasolidBody writes them to a second file.
VORAN_ERROR body_answers::ExportParasolid(const wchar_t* path, std::uint32_t& format) {
    return export_to_files(body_, path, 0, false, format);
}

VORAN_ERROR body_answers::ExportParasolidBody(const wchar_t* path, std::uint32_t mode, std::uint32_t& format) {
    return export_to_files(body_, path, mode, true, format);
}

VORAN_ERROR body_answers::GetParasolidBuffers(std::int32_t& count, std::uint32_t*& sizes, std::uint8_t**& pieces,
                                              std::uint32_t& format) {
    return GetParasolidBuffersMode(0, count, sizes, pieces, format);
}

VORAN_ERROR body_answers::GetParasolidBuffersMode(std::uint32_t mode, std::int32_t& count, std::uint32_t*& sizes,
                                                  std::uint8_t**& pieces, std::uint32_t& format) {
    count = 0, sizes = nullptr, pieces = nullptr;
    return guarded([&] {
        parasolid_data data;
        export_body(body_, mode, data, nullptr, format);
        std::tie(count, sizes, pieces) = host_pieces(data);
    });
}

VORAN_ERROR body_answers::GetParasolidBuffersWithXmm(std::uint32_t mode, std::int32_t& count, std::uint32_t*& sizes,
                                                     std::uint8_t**& pieces, std::int32_t& xmm_count, std::uint32_t*& xmm_sizes,
                                                     std::uint8_t**& xmm_pieces, std::uint32_t& format) {
    count = xmm_count = 0, sizes = xmm_sizes = nullptr, pieces = xmm_pieces = nullptr;
    return guarded([&] {
        parasolid_data data, xmm;
        export_body(body_, mode, data, &xmm, format);
        // Both sets are copied before an output is assigned, so an error in the second doesn't
        // leave the host with only the first.
        auto all = host_pieces(data), all_xmm = host_pieces(xmm);
        std::tie(count, sizes, pieces) = all;
        std::tie(xmm_count, xmm_sizes, xmm_pieces) = all_xmm;
    });
}

VORAN_ERROR body_answers::GetParasolidBuffer(std::uint32_t& size, std::uint8_t*& buffer, std::uint32_t& format) {
    return GetParasolidBufferMode(0, size, buffer, format);
}

VORAN_ERROR body_answers::GetParasolidBufferMode(std::uint32_t mode, std::uint32_t& size, std::uint8_t*& buffer,
                                                 std::uint32_t& format) {
    size = 0, buffer = nullptr;
    return guarded([&] {
        parasolid_data data;
        export_body(body_, mode, data, nullptr, format);
        std::tie(size, buffer) = host_buffer(data.bytes);
    });
}

VORAN_ERROR body_answers::GetParasolidBufferWithXmm(std::uint32_t mode, std::uint32_t& size, std::uint8_t*& buffer,
                                                    std::uint32_t& xmm_size, std::uint8_t*& xmm_buffer, std::uint32_t& format) {
    size = xmm_size = 0, buffer = xmm_buffer = nullptr;
    return guarded([&] {
        parasolid_data data, xmm;
        export_body(body_, mode, data, &xmm, format);
        // The same order as for pieces: both copies first, then the outputs. A body without xmm
        // data gives xmm_size 0.
        auto all = host_buffer(data.bytes), all_xmm = host_buffer(xmm.bytes);
        std::tie(size, buffer) = all;
        std::tie(xmm_size, xmm_buffer) = all_xmm;
    });
}

}  // namespace voran
