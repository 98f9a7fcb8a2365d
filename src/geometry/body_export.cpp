#include "geometry/body.h"
#include "geometry/parasolid_kernel.h"
#include "object/guard.h"
#include "object/host_memory.h"
#include "part/document.h"
#include "platform/file.h"
#include "reader/text.h"

#include <algorithm>
#include "voran/facade.h"

namespace voran {
namespace {

// Appends the data that a body is stored with, or, with mode 1, those of the body alone. `xmm` is null for operations that can't
// give such data.
void export_body(const ug_solid& body, std::uint32_t mode, parasolid_data& data, parasolid_data* xmm, std::uint32_t& format) {
    throw_error(body.check_document_active());
    bool has_xmm = body.subtype == UG_TYPE_SOLID_BODY_XMM || body.subtype == UG_TYPE_SHEET_BODY_XMM;
    bool is_alone = mode == 1 && body.geometry->identifier > 0;
    if (has_xmm && !xmm) throw VORAN_NOT_THIS_BODY_KIND;
    if (has_xmm && is_alone) throw VORAN_NOT_THIS_BODY;
    std::optional<PS_COMPONENT> kernel;
    if (is_alone && !(kernel = body.part->document().host->kernel())) throw VORAN_NO_KERNEL;

    std::vector<std::byte> all;
    std::vector<std::byte>& bytes = is_alone ? all : data.bytes;
    std::size_t begin = bytes.size();
    VORAN_ERROR error = guarded([&] {
        append_data(body.part->file(), body.geometry->holder(), bytes);
        if (has_xmm) append_xmm(body.part->file(), body.geometry->holder(), xmm->bytes);
    });
    if (error != VORAN_OK) throw VORAN_PARASOLID_FAILED;
    auto stored = std::span<const std::byte>(bytes).subspan(begin);
    format = is_partition(stored);
    if (is_alone) append_body(*kernel, stored, static_cast<std::uint32_t>(body.geometry->identifier), data);
}

// A part has one header for all its data. The header says what kind of data follows, as "GUISE=partition;".
void write_with_header(const std::string& file, std::string header, std::vector<std::byte>& data) {
    constexpr std::string_view word = "GUISE=";
    std::size_t kind = header.find(word), end = header.find(';', kind);
    if (kind != header.npos && end != header.npos)
        header.replace(kind + word.size(), end - kind - word.size(), is_partition(data) ? "partition" : "transmit");
    auto lines = std::as_bytes(std::span(header));
    data.insert(data.begin(), lines.begin(), lines.end());
    write_file(file, data, VORAN_PARASOLID_FAILED);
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
        write_with_header(name + (format == 1 ? ".p_b" : ".x_b"), header, data.bytes);
        if (!xmm.bytes.empty()) write_with_header(name + ".xmm_bin", header, xmm.bytes);
    });
}

struct host_delete {
    void operator()(void* memory) const { VORAN::DeleteMemory(memory); }
};
template <class T> using host_array = std::unique_ptr<T[], host_delete>;

// Data for the host, as one buffer. The host gets it when nothing can fail any more.
class host_buffer {
public:
    explicit host_buffer(std::span<std::byte> bytes) : size_(static_cast<std::uint32_t>(bytes.size())) {
        if (bytes.size() > UINT32_MAX) throw VORAN_PARASOLID_FAILED;
        bytes_.reset(host_copy(bytes));
    }
    void release(std::uint32_t& size, std::uint8_t*& buffer) {
        size = size_;
        buffer = reinterpret_cast<std::uint8_t*>(bytes_.release());
    }

private:
    std::uint32_t size_;
    host_array<std::byte> bytes_;
};

// The same in pieces, as the kernel gave them or of 1 MiB each.
class host_pieces {
public:
    explicit host_pieces(parasolid_data& data) {
        std::span<std::byte> left = data.bytes;
        for (std::size_t i = 0; !left.empty(); i++) {
            std::size_t size = data.piece_sizes.empty() ? std::min<std::size_t>(left.size(), 1 << 20) : data.piece_sizes[i];
            buffers_.emplace_back(left.first(size));
            left = left.subspan(size);
        }
        std::vector<std::uint32_t> sizes(buffers_.size());
        std::vector<std::uint8_t*> pieces(buffers_.size());
        sizes_.reset(host_copy(std::span(sizes)));
        pieces_.reset(host_copy(std::span(pieces)));
    }
    void release(std::int32_t& count, std::uint32_t*& sizes, std::uint8_t**& pieces) {
        for (std::size_t i = 0; i < buffers_.size(); i++) buffers_[i].release(sizes_[i], pieces_[i]);
        count = static_cast<std::int32_t>(buffers_.size());
        sizes = sizes_.release();
        pieces = pieces_.release();
    }

private:
    std::vector<host_buffer> buffers_;
    host_array<std::uint32_t> sizes_;
    host_array<std::uint8_t*> pieces_;
};

}  // namespace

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
        host_pieces(data).release(count, sizes, pieces);
    });
}

VORAN_ERROR body_answers::GetParasolidBuffersWithXmm(std::uint32_t mode, std::int32_t& count, std::uint32_t*& sizes,
                                                     std::uint8_t**& pieces, std::int32_t& xmm_count, std::uint32_t*& xmm_sizes,
                                                     std::uint8_t**& xmm_pieces, std::uint32_t& format) {
    count = xmm_count = 0, sizes = xmm_sizes = nullptr, pieces = xmm_pieces = nullptr;
    return guarded([&] {
        parasolid_data data, xmm;
        export_body(body_, mode, data, &xmm, format);
        host_pieces all(data), all_xmm(xmm);
        all.release(count, sizes, pieces);
        all_xmm.release(xmm_count, xmm_sizes, xmm_pieces);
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
        host_buffer(data.bytes).release(size, buffer);
    });
}

VORAN_ERROR body_answers::GetParasolidBufferWithXmm(std::uint32_t mode, std::uint32_t& size, std::uint8_t*& buffer,
                                                    std::uint32_t& xmm_size, std::uint8_t*& xmm_buffer, std::uint32_t& format) {
    size = xmm_size = 0, buffer = xmm_buffer = nullptr;
    return guarded([&] {
        parasolid_data data, xmm;
        export_body(body_, mode, data, &xmm, format);
        host_buffer all(data.bytes), all_xmm(xmm.bytes);
        all.release(size, buffer);
        all_xmm.release(xmm_size, xmm_buffer);
    });
}

}  // namespace voran
