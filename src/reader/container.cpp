/*
 * Turns a part file into a list of named streams, whichever of three layouts it has. The
 * constructor chooses the layout from the first bytes, then fills the list and copies the header.
 * Later reads change neither: they look a stream up by name and fetch its bytes from the shared
 * file. A directory without a non-empty part stream is refused on opening.
 */
#include "reader/container.h"

#include "platform/compound_document.h"
#include "reader/text.h"

#include <algorithm>

namespace voran {
namespace {

constexpr std::string_view part_stream = "UG_PART/UG_PART";

std::string text_at(const byte_source& file, std::uint64_t at, std::uint64_t size) {
    // Compared by subtraction, as at + size could wrap, and before the text is allocated, so a
    // damaged length can't ask for more memory than the file has bytes.
    if (at > file.size() || size > file.size() - at) throw VORAN_READ_FAILED;
    std::string text(size, '\0');
    file.read(at, std::as_writable_bytes(std::span(text)));
    return text;
}

// Numbers of the block directory have their least significant byte first in all files.
template <class T> T number_at(const byte_source& file, std::uint64_t at) {
    T value;
    file.read(at, std::as_writable_bytes(std::span(&value, 1)));
    return value;
}

}  // namespace

part_container::part_container(std::shared_ptr<const byte_source> file) : file_(std::move(file)) {
    auto open = file_->keep_open();
    std::string start = text_at(*file_, 0, std::min<std::uint64_t>(file_->size(), 8));
    if (start == "SPLMSSTR") {
        read_named_blocks();
    } else if (is_compound_document(*file_)) {
        read_compound_document();
    } else if (start.size() >= 6 && start.substr(2, 4) == "UGII") {
        form_ = container_form::plain;
        streams_.emplace_back(std::string(part_stream), file_->size()).append(0, file_->size());
        file_->read(0, header_);
    } else {
        throw VORAN_NOT_A_PART_FILE;
    }
}

// "SPLMSSTR", the place of a second directory at 17, the first directory at 31, and the header two bytes behind it.
void part_container::read_named_blocks() {
    form_ = container_form::named_blocks;
    // With a single block named "/Root/UG_PART/UG_PART" (21 bytes), the directory ends at 31 + 4 +
    // 4 + 21 + 16 = 76, and the header starts at 78.
    std::uint64_t header = read_block_directory(31) + 2;
    auto footer = number_at<std::uint64_t>(*file_, 17);
    // All bits set means that there is no second directory.
    if (footer != UINT64_MAX) {
        // Ten bytes are the word "FOOTER" and the four-byte count behind it.
        bool is_inside = footer <= file_->size() && file_->size() - footer >= 10;
        if (!is_inside) throw VORAN_FILE_CORRUPTED;  // the file was cut
        if (text_at(*file_, footer, 6) != "FOOTER") throw VORAN_NOT_A_PART_FILE;
        // These blocks go behind those of the first directory, so for a name in both, the first
        // non-empty one is found.
        read_block_directory(footer + 6);
    }
    if (!find(part_stream)) throw VORAN_NOT_A_PART_FILE;
    file_->read(header, header_);
}

// A count, and for each block its name, place and size. Gives the end of the directory.
std::uint64_t part_container::read_block_directory(std::uint64_t at) {
    auto count = number_at<std::int32_t>(*file_, at);
    at += 4;
    for (std::int32_t i = 0; i < count; i++) {
        auto length = number_at<std::uint32_t>(*file_, at);
        std::string name = text_at(*file_, at + 4, length);
        // Moves past the whole entry before a folder is skipped; the two numbers are then read
        // backwards from its end.
        at += 4 + length + std::uint64_t{16};
        auto place = number_at<std::uint64_t>(*file_, at - 16);
        auto size = number_at<std::uint64_t>(*file_, at - 8);
        if (name.ends_with('/')) continue;  // a folder, with a class id in place of the two numbers
        if (name.starts_with("/Root/")) name.erase(0, 6);
        stored_stream& block = streams_.emplace_back(utf8(name), size);
        // A block that reaches beyond the file stays listed with its size but gets no bytes, so
        // the other streams can still be read.
        if (place <= file_->size() && size <= file_->size() - place) block.append(place, size);
    }
    return at;
}

void part_container::read_compound_document() {
    form_ = container_form::compound_document;
    streams_ = streams_of_compound_document(*file_);
    for (stored_stream& s : streams_)
        if (s.path == "UG_PART/JT") s.path = "FastLoad/JT";
    const stored_stream* part = find(part_stream);
    if (!part) throw VORAN_NOT_A_PART_FILE;
    // Checked before the header is taken, which here is the start of the part stream itself.
    if (part->held < part->size) throw VORAN_FILE_CORRUPTED;
    auto header = part->read(*file_, 0, header_.size());
    std::copy(header.begin(), header.end(), header_.begin());
}

const stored_stream* part_container::find(std::string_view stream) const {
    // Passing over empty streams keeps an empty entry from hiding a later one of the same name.
    auto found =
        std::find_if(streams_.begin(), streams_.end(), [&](const stored_stream& s) { return s.path == stream && s.size != 0; });
    return found == streams_.end() ? nullptr : &*found;
}

const stored_stream& part_container::get(std::string_view stream) const {
    const stored_stream* found = find(stream);
    if (!found) throw VORAN_UNKNOWN_OBJECT;
    return *found;
}

std::optional<std::uint64_t> part_container::size_of(std::string_view stream) const {
    const stored_stream* found = find(stream);
    return found ? std::optional(found->size) : std::nullopt;
}

std::vector<std::string> part_container::streams() const {
    std::vector<std::string> names;
    for (const stored_stream& s : streams_)
        if (s.size != 0) names.push_back(s.path);
    return names;
}

std::vector<std::byte> part_container::read(std::string_view stream, std::uint64_t at, std::uint64_t size) const {
    return get(stream).read(*file_, at, size);
}

std::vector<std::byte> part_container::read(std::string_view stream) const {
    const stored_stream& whole = get(stream);
    // Asks for the size that the directory states, so a stream with missing bytes fails instead of
    // coming back short.
    return whole.read(*file_, 0, whole.size);
}

std::vector<std::byte> read_picture(const part_container& file, const std::string& name) try {
    return file.read("images/" + name);
} catch (VORAN_ERROR error) {
    if (error == VORAN_UNKNOWN_OBJECT) throw VORAN_NO_PREVIEW;
    // Errors other than these two go on to the caller unchanged.
    throw error == VORAN_READ_FAILED ? VORAN_FILE_CORRUPTED : error;
}

}  // namespace voran
