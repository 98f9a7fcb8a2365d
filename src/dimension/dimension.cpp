/*
 * Reads dimensions and dimension sets from records and derives from them what drawings and hosts
 * need. Reading follows a fixed order, first the common part, then the value, then what the kind
 * adds, because each read goes on where the one before it stopped. Drawings are made later, when
 * they are asked for, and are handed to the part to keep.
 */
#include "dimension/dimension.h"

#include "annotation/product_definition.h"
#include "dimension/dimension_drawing.h"

namespace voran {
void ug_dimension::read_common(record& in) {
    ug_drawn_object::read_common(in);
    in.read<"28+:d 33+:3d 2h 2b -18:b -19:d'first value' 24+:b 25+:3b'preferences' 30+:3b">(first_value_, preferences);
}

// Behind the value stand the brackets and fits of newer releases. What a user put together from lines and texts has no value.
void ug_dimension::read_value(record& in) {
    constexpr std::int32_t assorted = 15;
    // Leaving here keeps value at 0 and takes nothing from the record, so the next read starts
    // where the value would have stood.
    if (subtype == assorted) return;
    in.read<
        "d'value' r 28:b 28-30:r -27:b 26+:h 30+:2s 31+:(2r 2h 2r) 20-23:3f 24+:4f 20:b 21-24:3b 25-28:4b 29:5b 30:6b 31:7b 32:8b "
        "33:9b 34+:10b">(value);
}

void ug_dimension::take_record(record& in, std::string_view kind) {
    if (kind != "PBDIMR") return ug_drawn_object::take_record(in, kind);
    // Without this record settings stay empty, and the drawing then works with zeros and a
    // placement of -1.
    dimension_settings& stored = settings.emplace();
    in.linked<"PBDIMR">(stored.values, stored.codes);
}

void ug_dimension::take_option(record& in, const optional_member& member, stored_values&& stored) {
    if (member.member == "secondary_extline1") second_extensions[0] = std::move(stored.reals);
    else if (member.member == "secondary_extline2") second_extensions[1] = std::move(stored.reals);
    else ug_drawn_object::take_option(in, member, std::move(stored));
}

// Texts of other kinds are all of one kind for hosts.
UG_TEXT_RECORD ug_dimension::describe(const drawn_text& text) const {
    constexpr std::int32_t stored_symbol = 62, symbol = 6, other = 7, bottom_left = 7;
    UG_TEXT_RECORD record = ug_drawn_object::describe(text);
    std::int32_t stored = text.codes[3];
    // Kinds below 8 pass unchanged, 62 becomes 6 and the rest 7: a stored 5 stays 5, a stored 40
    // turns into 7.
    record.kind = stored < 8 ? stored : stored == stored_symbol ? symbol : other;
    record.anchor = bottom_left;
    return record;
}

const dimension_drawing& ug_dimension::drawing(bool has_height) const {
    // The bool is the index, false 0 and true 1, so both forms can be kept side by side.
    return drawings_[has_height].get(*part, [&] { return part->keep(std::make_unique<dimension_drawing>(*this, has_height)); });
}

std::vector<attached_object> ug_annot_dimension::find_concerned(asked_objects&) const {
    std::vector<attached_object> found;
    if (const auto* geometry = product_definition_of(*this).geometry) found = geometry->listed();
    return found.empty() ? by_tag(geometry_of(*this)) : found;
}

bool ug_annot_dimension::read_common(record& in) {
    if (in.version >= 18) return ug_dimension::read_common(in), true;
    // False makes the read methods stop at once, so value stays 0 for these parts.
    if (in.version < 16) return in.read<"H S D">(), false;
    read_shown(in);
    in.read<"@!18.0.0.10:4f'box' @18.0.0.10:r 3f'origin'">(common.box, common.origin);
    return false;
}

void ug_ordinate_origin::read(record& in) {
    if (!read_common(in)) return;
    in.read<"25+:r 31+:<LWVSizeRecipe: r x> 34+:r'zero text' 25+:4b">(zero_text);
}

// A stored radius of 5 gives 10. A minor angle of 150 and a major angle of 210 both give 30
// degrees, about 0.5236 in radians.
double size_of_feature(feature_size kind, double stored) {
    constexpr double per_degree = 0.01745328888888889;  // not quite pi / 180, but hosts have always got it so
    if (kind == feature_size::radius) return 2 * stored;
    if (kind == feature_size::minor_angle) return (180 - stored) * per_degree;
    if (kind == feature_size::major_angle) return (stored - 180) * per_degree;
    return stored;
}

void ug_dimension_set::read(record& in) {
    read_shown(in, 21);
    in.read<"d [r]'dimensions' [d]">(dimensions);
}

std::uint32_t dimension_set_answers::GetSetType() {
    return set_.when_active(static_cast<std::uint32_t>(set_.subtype), UINT32_MAX);
}

UG_ITERATOR* dimension_set_answers::GetDimensions() {
    return members_.get_when_active(*set_.part, [&] {
        // Members that do not link to a ug_annot_dimension are left out, so a host may get fewer
        // than the record lists.
        std::vector<ug_entity*> found;
        for (ref member : set_.dimensions)
            if (auto* dimension = set_.link<ug_annot_dimension>(member)) found.push_back(dimension);
        return found;
    });
}

}  // namespace voran

UG_DIMENSION_SET* UG_DIMENSION_SET::cast(UG_ENTITY* entity) { return voran::cast_active<UG_DIMENSION_SET>(entity); }
