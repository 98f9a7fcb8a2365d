// Dimensions as a drafter writes them, with what they measure.

#include "inspect.h"

#include <cmath>
#include <cstdio>

namespace {

// Angles are kept apart in two places of size_of: they get a degree sign instead of the unit, and
// they keep the metric number style in a part measured in inches.
bool is_angle(std::uint32_t kind) { return kind == UG_DIMENSION_MINOR_ANGLE || kind == UG_DIMENSION_MAJOR_ANGLE; }

// Some that are stored as a radius show a diameter.
std::string sign_of(std::uint32_t kind, const std::string& written) {
    // The stored kind alone cannot tell the two apart, so the text of the dimension decides. The
    // sign searched for is the diameter symbol, while the one returned is the letter Ø.
    if (kind == UG_DIMENSION_RADIUS) return written.find("⌀") == written.npos ? "R" : "Ø";
    bool is_round = kind == UG_DIMENSION_DIAMETER || kind == UG_DIMENSION_HOLE || kind == UG_DIMENSION_CYLINDRICAL;
    return is_round ? "Ø" : "";
}

// In inches, drawings have no 0 in front of the point, and always the same number of decimals.
struct number_style {
    bool in_inches;

    std::string fixed(double number, int decimals) const {
        char text[60];
        double scale = std::pow(10, decimals);
        // The small addition lifts halves that binary numbers store a little too low. 1.005 times
        // 100 is 100.49999999999999, which would round to 100; with the addition it gives 101, and
        // the text is "1.01".
        std::snprintf(text, sizeof text, "%.*f", decimals, std::round(number * scale + 1e-6) / scale);
        // 0.25 with three decimals is "0.250" and becomes ".250" in inches. The test looks at the
        // first character, so a sign must not be in front; offset therefore passes the bare amount
        // and writes the sign itself.
        return in_inches && text[0] == '0' ? text + 1 : text;
    }
    std::string size(double number, int decimals) const {
        // Outside inches the number is rounded but not padded, so the count of decimals is an
        // upper bound here and not a fixed width.
        return in_inches ? fixed(number, decimals)
                         : text_of(std::round(number * std::pow(10, decimals)) / std::pow(10, decimals));
    }
    std::string offset(double number, int decimals) const {
        // signbit also sees the sign of a negative zero, which a comparison with 0 would miss.
        // limits_of depends on that.
        return (std::signbit(number) ? "-" : "+") + fixed(std::abs(number), decimals);
    }
};

std::string limits_of(const UG_DIMENSION_TOLERANCE& t, number_style style) {
    // The side that a one-sided tolerance lacks counts as zero, and the lower zero is negative so
    // that it is written with a minus. An upper limit of 0.1 alone, with two decimals, gives "
    // +0.10/-0.00".
    double upper = t.form == UG_TOLERANCE_LOWER_ONLY ? 0 : t.upper, lower = t.form == UG_TOLERANCE_UPPER_ONLY ? -0.0 : t.lower;
    // Limits of 0.1 and -0.1 add up to zero and are written once, as " ±0.10", even if the form is
    // not the equal one. The small margin absorbs rounding in the stored numbers.
    if (t.form == UG_TOLERANCE_EQUAL || std::abs(upper + lower) < 1e-9) return " ±" + style.fixed(upper, t.decimals);
    return " " + style.offset(upper, t.decimals) + "/" + style.offset(lower, t.decimals);
}

std::string size_of(UG_ENTITY& object, const length_unit& unit) {
    UG_DIMENSION& dimension = *UG_DIMENSION::cast(&object);
    std::uint32_t kind;
    UG_DIMENSION_RECORD record;
    double value;
    UG_DIMENSION_PREFERENCES* preferences;
    const UG_DIMENSION_TOLERANCE* tolerance = nullptr;
    const UG_DIMENSION_FORMAT* const* format = nullptr;
    if (dimension.GetDimension(kind, record) != VORAN_OK || dimension.GetValue(value) != VORAN_OK) return "";
    // If there are no preferences, both pointers stay null; the size then gets three decimals and
    // no tolerance.
    if (dimension.GetPreferences(preferences) == VORAN_OK) preferences->GetRecord1(tolerance), preferences->GetRecord2(format);

    const number_style style{unit.name == std::string("in") && !is_angle(kind)};
    const std::string sign = sign_of(kind, take(UG_ANNOTATION::GetReadableText(&object)));
    const std::string size = sign + style.size(value, format ? (*format)->decimals : 3);
    const std::string behind = is_angle(kind) ? "°" : std::string(" ") + unit.name;
    // A missing tolerance is treated as the form for none, which ends in the default case. The
    // cases that read the tolerance are thus reached only when there is one.
    switch (tolerance ? tolerance->form : UG_TOLERANCE_NONE) {
    case UG_TOLERANCE_LIMITS: return size + limits_of(*tolerance, style) + behind + " as limits";
    case UG_TOLERANCE_FIT: return size + limits_of(*tolerance, style) + behind + " as a fit";
    case UG_TOLERANCE_EQUAL:
    case UG_TOLERANCE_UPPER_ONLY:
    case UG_TOLERANCE_LOWER_ONLY: return size + limits_of(*tolerance, style) + behind;
    case UG_TOLERANCE_BASIC: return size + behind + " basic";
    case UG_TOLERANCE_REFERENCE: return size + behind + " reference";
    default: return size + behind;
    }
}

// As "dimension 20530 (252)", with the number that NX shows behind its name, if there is one
std::string name_of(UG_ENTITY& object, UG_DIMENSION& dimension) {
    // Zero is a valid number; a negative one means that there is none.
    std::int32_t number = dimension.GetProductDefinitionIndex();
    return title_of(object) + (number < 0 ? "" : " (" + std::to_string(number) + ")");
}

// What no product definition names is known by what the dimension is attached to.
std::string measured_by(UG_DIMENSION& dimension) {
    std::int32_t count;
    UG_ASSOCIATION_RECORD* objects;
    dimension.GetAssociatedObjects(count, objects);
    // The objects that the dimension itself names come first. The associations of its geometry are
    // asked for only when those give no titles, and the result is empty if there is no geometry
    // either.
    if (std::string titles = take_titles(count, objects); !titles.empty()) return titles;
    std::uint32_t kind;
    UG_DIMENSION_RECORD record;
    if (dimension.GetDimension(kind, record) != VORAN_OK || !record.geometry) return "";
    return titles_of(record.geometry->association_count, record.geometry->associations);
}

}  // namespace

int print_dimensions(UG_PART& root, const std::string&) {
    bool has_dimensions = false;
    for (UG_PART* part : parts_of(root)) {
        const length_unit unit = unit_of(*part);
        table lines;
        for (UG_ENTITY* object : objects_of(*part, UG_TYPE_DIMENSION)) {
            UG_DIMENSION& dimension = *UG_DIMENSION::cast(object);
            lines.push_back({name_of(*object, dimension), size_of(*object, unit), take(UG_ANNOTATION::GetReadableText(object)),
                             measured_by(dimension)});
        }
        // The flag gathers over all parts, so the message below appears once, and only if none of
        // them has a dimension.
        has_dimensions |= !lines.empty();
        print({name_of(*part), "size", "written", "measures"}, lines);
        table sets;
        for (UG_ENTITY* object : objects_of(*part, UG_TYPE_DIMENSION_SET)) {
            UG_DIMENSION_SET& set = *UG_DIMENSION_SET::cast(object);
            std::string members;
            UG_ITERATOR* dimensions = set.GetDimensions();
            for (std::int32_t i = 0; i < dimensions->GetCount(); i++)
                members += (i ? ", " : "") + size_of(*dimensions->GetItem(i), unit);
            sets.push_back({set.GetSetType() == 0 ? "chain" : "baseline", members});
        }
        print({"sets", "dimensions"}, sets);
    }
    if (!has_dimensions) std::puts("The part has no dimensions.");
    return 0;
}
