#pragma once

#include <string>
#include <string_view>

namespace voran {

// The release that a format version stands for, as "NX 8.5".
std::string release_name(int version);

// The release that saved a part.
struct saving_release {
    std::string text;  // "NX 8.5.0.23"
    // The format version that the release belongs to. Test builds write that of their neighbour, so 20 may stand in the file, and 21 here.
    int number = 0;
    // Real parts of this release were read to the last byte of every record. How others are written is known less well.
    bool is_proven = false;

    saving_release() = default;
    saving_release(std::string saved_by, int version);
    // "7.5.4.4" is one build; "2.0.1 2.0.2" are all of two releases.
    bool is_one_of(std::string_view builds) const;
};
inline const saving_release unknown_release;

}  // namespace voran
