/*
 * Builds the records of tolerance features in the first store of one part: words, numbers, datums,
 * tolerances and sets of faces. Small records are made first and handed to the helpers that name
 * them. The record of a feature is written in sequence, by begin, tolerance and end in that order,
 * because each appends to the same record.
 */
#pragma once

#include "annotation/annotation_blocks.h"
#include "dimension/tolerance_blocks.h"
#include "geometry/made_part.h"
#include "part/part_blocks.h"

namespace voran {

// Writes tolerance features with what they name. No real file shows them.
struct tolerance_writer {
    // Declared before model, which is bound to a store of this part while the writer is
    // constructed.
    part_writer part{.version = 24};
    store_writer& model = part.store(1);

    record_writer& point(double x, double y, double z) { return add_geometry(part, "POINT").d(x, y, z).c(""); }
    record_writer& word(const char* text) { return model.add("SYMBOL_master").layout("2h s'name' 2h", {{"name", text}}); }

    // A value as features and frames store it
    stored_value cache(double value, int decimals) {
        // The layout names 'value' twice, once for versions up to 29 and once from 30 on, so the
        // number is stored under either rule.
        record_writer& number = model.add("SCALAR").layout(
            "$model_object -29:d'value' $measured 20-29:r 21+:s 30+:(d'value' r) i", {{"value", value}}, list_of<part_blocks>);
        // The decimals stand beside the reference and do not change the number: 0.125 with two
        // decimals is stored as 0.125, and rounding is left to the reader.
        return stored_value::of({{"value", number}, {"decimals", decimals}});
    }
    // Wraps the same content with its class name, for places where the layout expects a named
    // kind.
    stored_value number(double value, int decimals) { return stored_value::of("TOL_cache", {{"cache", cache(value, decimals)}}); }

    // --- datums

    record_writer& datum_of(std::string kind, stored_fields content) {
        // The layout lists one alternative for each kind of datum. The kind selects one of them,
        // and the names in content have to be those of that alternative.
        return model.add("TOL_FEAT_datum")
            .layout(
                "$feature <TOL_FEAT_datum_ident_parms: [r]'features' <_: r'label'>'label' | TOL_FEAT_co_datum: [r]'members' "
                "| TOL_FEAT_target_point: i'number' 2r r'point' | TOL_FEAT_target_line: i'number' r'point' r'second point' "
                "| TOL_FEAT_circular_area: i'number' 2r r'point' r 2r b'flag' $number'first size' $number "
                "| TOL_FEAT_user_defined_area: i'number' 2r r'point' 3r b'flag' [r]'boundary'>'datum'",
                {{"datum", stored_value::of(std::move(kind), std::move(content))}}, list_of<tolerance_blocks>);
    }
    // The letters go into a record of their own, which the label refers to. Without features, an
    // empty list is stored.
    record_writer& datum(const char* label, std::vector<stored_value> features = {}) {
        record_writer& text = model.add("ANNOT_label").layout("s'text' r", {{"text", label}});
        return datum_of("TOL_FEAT_datum_ident_parms", {{"label", stored_value::of("ANNOT_label", {{"label", text}})},
                                                       {"features", stored_value::list(features)}});
    }
    // The two datums are not named directly. Each is wrapped in a reference record, and the
    // members keep the order first, second.
    record_writer& compound_datum(const record_writer& first, const record_writer& second) {
        record_writer &one = model.add("TOL_FEAT_multiple_reference").r(first, -1),
                      &other = model.add("TOL_FEAT_multiple_reference").r(second, -1);
        return datum_of("TOL_FEAT_co_datum", {{"members", {one, other}}});
    }

    // --- features

    // A tolerance, in a feature or in a record of its own
    record_writer& tolerance(record_writer& into, std::string kind, stored_value first, int limit_code) {
        // Appends to the record given and returns it, so writing can go on behind it. The limit
        // code lies between the two layouts and has to be written there; the form 3 and the values
        // 5 and 6 are the same for each tolerance.
        return into.c(std::move(kind))
            .layout("r 4$texts h'form' h $number'first' r", {{"form", 3}, {"first", std::move(first)}}, list_of<tolerance_blocks>)
            .h(limit_code)
            .layout("r 2h'values'", {{"values", {5, 6}}});
    }
    // Writes just the head of a separate record. The result can be passed to tolerance(), which
    // appends the content.
    record_writer& further_tolerance() { return model.add("TOL_FEAT_tolerance").layout("2h r 5h 3b", {}); }

    // What stands in front of the feature's own tolerance, and behind it
    record_writer& begin(record_writer& feature, const stored_fields& fields) {
        // Ends where the feature's own tolerance starts, so tolerance() has to follow on the
        // returned record before end().
        return feature.layout("$feature'common' h r'faces' [$rule] 2t s'text' [r] 2r b [r]'frames'", fields,
                              list_of<tolerance_blocks>);
    }
    void end(record_writer& feature, const stored_fields& fields) {
        // Completes the record and returns nothing. Lists such as 'tolerances' and 'datums' are
        // found by name in fields.
        feature.layout(
            "[r]'tolerances' [r]'instances' h r'keywords' <_: r'object'>'defined by' r'parent' [r]'datums' r 2h'values' b",
            fields);
    }
    record_writer& faces(std::vector<stored_value> first, std::vector<stored_value> second) {
        std::vector<stored_value> all;
        // Faces of the first list carry no group, and those of the second get group 1. Both go
        // into one list, the first ones in front.
        for (const stored_value& face : first) all.push_back(stored_value::of({{"face", face}}));
        for (const stored_value& face : second) all.push_back(stored_value::of({{"face", face}, {"group", 1}}));
        return model.add("FACE_SET").layout("H S [i] [h r'face' h'group' 2i]'faces'", {{"faces", stored_value::list(all)}});
    }
};

}  // namespace voran
