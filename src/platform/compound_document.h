#pragma once

#include "platform/stored_stream.h"

#include <map>

namespace voran {

// Compound documents are small file systems inside of a file: folders and streams.
bool is_compound_document(const byte_source& file);
// Throws VORAN_NOT_A_PART_FILE or VORAN_READ_FAILED.
std::vector<stored_stream> streams_of_compound_document(const byte_source& file);

// A document with streams by path. Above 2 GB it needs sectors of 4096 bytes, which some programs can't read.
std::vector<std::byte> make_compound_document(const std::map<std::string, std::vector<std::byte>>& streams,
                                              int sector_size = 512);

}  // namespace voran
