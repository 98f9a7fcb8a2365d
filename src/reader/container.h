#pragma once

#include "platform/stored_stream.h"

#include <array>
#include <memory>
#include <optional>
#include <string_view>

namespace voran {

enum class container_form { named_blocks, compound_document, plain };

// A part file as named streams, in any of its three forms: named blocks since NX 12, compound documents before, and, in the
// oldest releases, the part stream alone.
//   UG_PART/UG_PART              section directory and sections
//   UG_PART/ExternalReferences   the other files that objects refer to
//   FastLoad/JT                  facets of the bodies
//   images/preview               and more images below images/
class part_container {
public:
    explicit part_container(std::shared_ptr<const byte_source> file);

    const byte_source& source() const { return *file_; }
    container_form form() const { return form_; }
    std::span<const std::byte> header() const { return header_; }
    // Where the section directory stands in the stream UG_PART/UG_PART.
    std::uint64_t directory_at() const { return form_ == container_form::named_blocks ? 0 : header_.size(); }

    // An empty stream counts as missing.
    std::optional<std::uint64_t> size_of(std::string_view stream) const;
    std::vector<std::string> streams() const;
    // Throws VORAN_UNKNOWN_OBJECT when there is no such stream, VORAN_READ_FAILED when not all of the range is there.
    std::vector<std::byte> read(std::string_view stream, std::uint64_t at, std::uint64_t size) const;
    std::vector<std::byte> read(std::string_view stream) const;

private:
    void read_named_blocks();
    std::uint64_t read_block_directory(std::uint64_t at);
    void read_compound_document();
    const stored_stream* find(std::string_view stream) const;
    const stored_stream& get(std::string_view stream) const;

    std::shared_ptr<const byte_source> file_;
    container_form form_;
    std::vector<stored_stream> streams_;
    std::array<std::byte, 540> header_;
};

// A stored picture, by its name below images/. Throws VORAN_NO_PREVIEW when there is none, VORAN_FILE_CORRUPTED when it is cut.
std::vector<std::byte> read_picture(const part_container& file, const std::string& name);

}  // namespace voran
