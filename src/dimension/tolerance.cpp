/*
 * Reads a tolerance as it stands inside a feature or in an object of its own, and gives its limits
 * to hosts as numbers and as text. The class name read first decides everything after it: which
 * fields follow, which kind hosts see and whether there are limits at all. One or two numbers may
 * be stored, and limits and limit_text both make up for a missing second one.
 */
#include "dimension/tolerance.h"

#include "dimension/tolerance_blocks.h"
#include "geometry/topology.h"

#include <algorithm>

namespace voran {
namespace {

// Several classes share a kind, so code that depends on the stored form, such as read_end, has to
// compare the class name.
constexpr std::pair<std::string_view, UG_GDT_KIND> tolerance_kinds[] = {
    {"TOL_FEAT_depth_tol", UG_GDT_DEPTH_KIND},
    {"TOL_FEAT_tol_of_size", UG_GDT_SIZE_KIND},
    {"TOL_FEAT_opposed_point", UG_GDT_SIZE_KIND},
    {"TOL_FEAT_opposed_line", UG_GDT_SIZE_KIND},
    {"TOL_FEAT_linear_dir_dim", UG_GDT_DIRECTED_DIMENSION_KIND},
    {"TOL_FEAT_angular_dir_dim", UG_GDT_DIRECTED_DIMENSION_KIND},
    {"TOL_FEAT_wall_thickness", UG_GDT_WALL_THICKNESS_KIND},
    {"TOL_FEAT_limits_and_fits", UG_GDT_LIMITS_AND_FITS_KIND},
    {"TOL_FEAT_thread_tol", UG_GDT_THREAD_KIND},
};

}  // namespace

// An absent tolerance has an empty class name and so gives -1, just as an unknown class does.
std::int32_t feature_tolerance::kind() const {
    for (const auto& [name, kind] : tolerance_kinds)
        if (kind_name == name) return kind;
    return -1;
}

// --- reading

void feature_tolerance::read(record& in, const ug_entity& owner) {
    kind_name = in.read_class();
    // No class means no tolerance, and nothing of it follows in the data.
    if (kind_name.empty()) return;
    if (kind() == -1) throw VORAN_READ_FAILED;  // the feature keeps what stands before
    if (kind() == UG_GDT_THREAD_KIND)
        return in.read<"r 4$texts'texts' h s'first text' s'second text' 3b'codes'", tolerance_blocks>(texts, first_text,
                                                                                                      second_text, codes);
    read_limits(in);
    read_end(in, owner);
}

// The class of the second number. Without one, the number in its place says which limit the first one is.
void feature_tolerance::read_limits(record& in) {
    in.read<"r 4$texts'texts' h'form' h $number'first' r h'limit code'", tolerance_blocks>(texts, form, first, limit_code);
    const auto& classes = in.classes.classes;
    // The number just read is either a limit code or the index of a class. It is checked against
    // both ends of the class list before it is used as an index. If it names the cache class, the
    // second number follows and the true limit code after it, which replaces the index.
    if (limit_code >= 0 && static_cast<std::size_t>(limit_code) < classes.size() &&
        classes[static_cast<std::size_t>(limit_code)].name == "TOL_cache") {
        second.kind = "TOL_cache";
        in.read<"$cache'second' h'limit code'", tolerance_blocks>(second.cache, limit_code);
    }
    in.read<"r 2h'selected'">(selected_by_cache);
}

void feature_tolerance::read_end(record& in, const ug_entity& owner) {
    if (kind() == UG_GDT_DIRECTED_DIMENSION_KIND) in.read<"h r h">();
    if (kind() == UG_GDT_LIMITS_AND_FITS_KIND) in.read<"s'first text' s'second text' 3h'codes'">(first_text, second_text, codes);
    if (kind_name == "TOL_FEAT_opposed_point") in.read<"<TOL_FEAT_point: r b | _: >">();
    if (kind_name != "TOL_FEAT_opposed_line") return;
    std::uint8_t has_edges = 0;
    in.read<"h b b'has edges'">(has_edges);
    // The count is present just when the flag is set. Each reference has to be looked up while
    // reading, as what it leads to decides whether a list follows before the next one.
    for (std::size_t left = has_edges ? in.read_count() : 0; left > 0; left--)
        if (owner.link<ug_edge>(in.read_reference())) in.read<"[r]">();  // only an edge is followed by others
}

// --- what hosts see

UG_TOL_LIMIT_RECORD feature_tolerance::limits(const ug_entity& owner) const {
    // With a single number both limits are the same: a lone 0.1 is given as first and as second.
    // The limit code tells how it is meant.
    const stored_number& last = second ? second : first;
    // The nominal value is not stored with the tolerance; gdt_content fills it in from the
    // dimension that shows it. The cache kind of the last number picks which of the two selected
    // values is passed on.
    return {
        .form = kind() == UG_GDT_DIRECTED_DIMENSION_KIND ? 0 : form,
        .nominal_value = 0,
        .first = first.value_of(owner),
        .second = last.value_of(owner),
        .limit_code = limit_code,
        .reserved = nullptr,
        .value = static_cast<std::uint16_t>(selected_by_cache[last.cache.kind == 1 ? 0 : 1]),
    };
}

std::string feature_tolerance::limit_text(const ug_entity& owner) const {
    constexpr std::int16_t upper_only = 2, lower_only = 7;
    if (kind() == UG_GDT_THREAD_KIND) return {};
    std::string text = format_tolerance_value(first.value_of(owner).value);
    if (second) return text + "  " + format_tolerance_value(second.value_of(owner).value);
    // A zero with as many decimals as the number beside it. If that is written "0.05", this is
    // "0.00", and the result is "0.05  0.00" for an upper limit, "0.00  -0.05" for a lower one and
    // "0.05  -0.05" otherwise. The maximum keeps the subtraction from wrapping around for texts
    // shorter than two characters.
    std::string nothing = "0." + std::string(std::max<std::size_t>(text.size(), 2) - 2, '0');
    if (limit_code == upper_only) return text + "  " + nothing;
    return (limit_code == lower_only ? nothing : text) + "  -" + text;
}

}  // namespace voran
