#pragma once

#include "made_feature.h"
#include "part/part_blocks.h"

#include <gtest/gtest.h>

namespace voran {

// A part for features with values. Expressions lie in a section of their own, and other objects of the part in the first one.
struct feature_writer {
    part_writer part;

    explicit feature_writer(int version = 34) : part{.version = version} {
        for (char section : {'E', 'R'}) part.store(3).files.push_back({"bracket.prt", "", section, {}});
    }
    extra_object value(double number, std::string name = "", std::string formula = "") {
        record_writer& e = part.store(4).add("EXP_expression");
        e.layout(
            "$formula'definition' -22:(r 20+:r 21+:b i 21+:b b) 23+:d'value' 23-25:r 23+:r",
            {{"definition", stored_value::of({{"value", number}, {"name", std::move(name)}, {"formula", std::move(formula)}})},
             {"value", number}},
            list_of<part_blocks>);
        return part.store(3).add_reference(0, e.tag);
    }
    extra_object named(double number, const std::string& name) { return value(number, name, std::to_string(number)); }
    stored_value point(double x, double y, double z) { return {value(x), value(y), value(z)}; }
    extra_object object(const record_writer& of_model) { return part.store(3).add_reference(1, of_model.tag); }

    // A length that ends at a face, or goes through the body.
    record_writer& limit(const stored_value& face = -1) {
        return part.store(3)
            .add("PARM_CONSTRAINT")
            .layout("2h 2r 3d s 2x <TRIM_LENGTH_PARMS: r'value'>'length' r'limit' r i",
                    {{"length", stored_value::of("TRIM_LENGTH_PARMS", {{"value", value(9)}})}, {"limit", face}});
    }
    record_writer& face_reference(const record_writer& face) {
        return part.store(3).add("FACE_REFERENCE").layout("2h 2r O i r i r'face' 2i h", {{"face", object(face)}});
    }
};

// The block of the first feature that has one.
template <class Block> Block block_of(made_part& made) {
    made.part.load_family(family::features);
    for (ug_entity* object : made.part.objects_of_type(205)) {
        auto* parameters = feature_cast<gives<Block>>(dynamic_cast<UG_FEATURE*>(object));
        if (Block block{}; parameters && parameters->give(block)) return block;
    }
    ADD_FAILURE() << "no such block";
    return {};
}

}  // namespace voran
