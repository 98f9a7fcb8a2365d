#pragma once

#include "reader/part_file.h"

#include <map>

namespace voran {

// Answers questions about a part file without a document. Reads only the sections and objects that a question needs, and a section
// only once. Throws VORAN_FILE_CORRUPTED when a section is damaged.
class file_questions {
public:
    explicit file_questions(std::shared_ptr<const byte_source> file);

    void validate();            // looks into all stores of objects
    int version();              // of the format, 13 to 36, as hosts know it
    std::uint32_t last_save();  // in seconds since 1970
    bool is_assembly();
    // The part files that an assembly places, each once, in the folders where they were when it was saved.
    std::vector<std::string> child_parts();
    std::vector<std::string> reference_sets();
    std::vector<std::byte> preview() const;  // an image file

private:
    // A class table, and the bytes that it looks into.
    struct store {
        store(const part_file& file, const part_section& section, int version);
        std::vector<std::byte> bytes;
        class_table classes;
    };
    const class_table* find_store(int type);  // null when the part has none

    std::shared_ptr<const void> open_;  // keeps the file open between reads
    part_file file_;
    int version_;  // of the records
    std::map<int, store> stores_;
};

// The version of a file that may be too old or too new for all other questions.
int stated_version(std::shared_ptr<const byte_source> file);

}  // namespace voran
