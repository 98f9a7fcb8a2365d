/*
 * Translates between format versions and the names of releases. The constructor starts from the
 * version in the file and lets the saved release text correct it for older parts. Whether the
 * release counts as proven depends on that correction, while is_one_of looks at the text alone.
 */
#include "reader/release.h"

#include "reader/text.h"

#include <algorithm>

namespace voran {
namespace {

struct release {
    int version;
    std::string_view name;
};
constexpr release releases[] = {
    {19, "Unigraphics NX"}, {20, "V2.0"},    {21, "NX 3.0"},  {22, "NX 4.0"},  {23, "NX 4.0"},  {24, "NX 4.0"},
    {25, "NX 5.0"},         {26, "NX 6.0"},  {27, "NX 7.0"},  {28, "NX 7.5"},  {29, "NX 8.0"},  {30, "NX 8.5"},
    {31, "NX 9.0"},         {32, "NX 10.0"}, {33, "NX 11.0"}, {34, "NX 12.0"}, {35, "NX 1847"}, {36, "NX 1872"},
};

// Releases of which builds wrote another format version. NX 4 has three.
constexpr release old_releases[] = {
    {15, "V15"},  {16, "V16"},    {17, "V17"},  {18, "V18"},    {19, "V19"},  {19, "NX 1.0"},
    {19, "V1.0"}, {20, "NX 2.0"}, {20, "V2.0"}, {21, "NX 3.0"}, {21, "V3.0"}, {25, "NX 5.0"},
};
constexpr int last_uncertain = 25;  // newer parts may name an old release when another program has converted them

}  // namespace

std::string release_name(int version) {
    for (const release& r : releases)
        if (r.version == version) return std::string(r.name);
    // Versions outside the table get a made-up name, so 18 gives "V18.0".
    return "V" + std::to_string(version) + ".0";
}

saving_release::saving_release(std::string saved_by, int version) : text(std::move(saved_by)), number(version) {
    for (const release& r : old_releases)
        if (version <= last_uncertain && text.find(r.name) != text.npos) number = r.version;
    constexpr int proven[] = {18, 20, 21, 24, 25, 26, 27, 28, 29, 30, 31, 32, 33, 34, 36};
    is_proven = number == version && std::ranges::count(proven, version) != 0;
}

bool saving_release::is_one_of(std::string_view builds) const {
    std::string_view stored = text;
    stored.remove_prefix(std::min(stored.find_first_of("0123456789"), stored.size()));
    bool is_one = false;
    visit_names(builds, ' ', [&](std::string_view build) {
        is_one |= stored.starts_with(build) && (stored.size() == build.size() || stored[build.size()] == '.');
    });
    return is_one;
}

}  // namespace voran
