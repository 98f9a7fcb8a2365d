#include "part/mass_properties.h"

namespace voran {
namespace {

// Two codes are stored with another number than the rest of the library has for them.
std::uint32_t unit_code(std::int32_t stored) { return static_cast<std::uint32_t>(stored == 5 ? 1 : stored == 6 ? 5 : stored); }

}  // namespace

stored_mass_properties read_mass_properties(record& in) {
    std::array<double, 21> d{};
    std::array<std::string, 2> names;
    std::array<std::int32_t, 7> codes{};
    in.linked<"MASSPR">(d, names, codes);

    // Up to NX 7.5 the units and the names had another order.
    constexpr std::size_t order[] = {0, 1, 2, 3, 4, 5, 6}, old_order[] = {6, 3, 1, 5, 0, 2, 4};
    bool is_old = in.version < 29;
    std::uint32_t units[7];
    for (std::size_t i = 0; i < 7; i++) units[i] = unit_code(codes[(is_old ? old_order : order)[i]]);

    stored_mass_properties found;
    // clang-format off
    found.values = {units[0], d[0], d[1],
                    units[1], d[2], d[3],
                    units[2], d[4], d[5],
                    units[3], d[6], d[7],
                    units[4], {d[8], d[9], d[10]}, d[11],
                    units[5], {d[12], d[13], d[14]}, {d[15], d[16], d[17]}, d[18],
                    units[6]};
    // clang-format on
    found.reference_set = names[is_old ? 1 : 0];
    found.component_set = names[is_old ? 0 : 1];
    return found;
}

}  // namespace voran
