/*
 * Turns the stored parameters of blocks, cylinders, spheres and cones into the blocks that callers
 * get. A table row pairs a class name with a maker; the object it makes reads the record by the
 * layout text into a stored struct, from which a function such as block_block builds the result.
 * Sizes are handed out as expression names, while positions and directions are resolved to
 * numbers. Blocks and cylinders go through make_following, which can also reset the feature's
 * transform, so reading them may change the feature itself.
 */
#include "feature/parameter_block.h"
#include "feature/placement.h"
#include "feature/shape_objects.h"

namespace voran {
namespace {

using ref3 = std::array<ref, 3>;

// Length, width and height are read but do not reach the result: block_block names the sizes by
// the order of the feature's expressions.
struct stored_block {
    ref3 origin{};
    ref length, width, height;
    ref3 base_corner{}, top_corner{}, x_direction{}, y_direction{};
    ref point;
};
struct stored_cylinder {
    stored_place place;
    ref diameter, height;
    ref axis;
};
struct stored_sphere {
    ref3 centre{};
    ref diameter;
};
struct stored_cone {
    ref3 position{};
    ref first_size;
    ref3 sizes{};
    ref last_size;
    ref3 direction{};
};

// The first names that the parameters have, whatever they belong to.
template <std::size_t count> void give_names(const ug_feature_record& feature, const char* (&names)[count]) {
    // Names go by position in the expression list. With room for three and only two expressions,
    // the third entry keeps the null that the caller set; with five expressions, the last two are
    // left out. The pointers lead into the expressions' own strings, so they hold only while those
    // strings live unchanged.
    std::vector<ug_expression*> named = feature.parameters->expressions();
    for (std::size_t i = 0; i < std::min(count, named.size()); i++) names[i] = named[i]->definition.name.c_str();
}

// A direction that is left out reaches vector_of as three empty references.
UG_FEAT_HEAD head_of(const ug_feature_record& feature, const ref3& position, UG_FEAT_POSITION_FORM form,
                     const ref3& direction = {}, const ref3& along = {}) {
    UG_FEAT_HEAD head{};
    head.form = form;
    std::ranges::copy(vector_of(feature, position), head.position);
    std::ranges::copy(vector_of(feature, direction), head.direction);
    std::ranges::copy(vector_of(feature, along), head.along);
    return head;
}

UG_FEAT_BLOCK block_block(const ug_feature_record& feature, const stored_block& stored) {
    UG_FEAT_BLOCK block{};
    block.head = head_of(feature, stored.origin, UG_FEAT_POSITION_OF_CORNER, stored.x_direction, stored.y_direction);
    block.operation = operation_of(feature);
    give_names(feature, block.sizes);
    return block;
}
UG_FEAT_CYLINDER cylinder_block(const ug_feature_record& feature, const stored_cylinder& stored) {
    UG_FEAT_CYLINDER block{};
    block.head = head_of(feature, stored.place);
    block.operation = operation_of(feature);
    give_names(feature, block.sizes);
    return block;
}
UG_FEAT_SPHERE sphere_block(const ug_feature_record& feature, const stored_sphere& stored) {
    UG_FEAT_SPHERE block{};
    block.head = head_of(feature, stored.centre, UG_FEAT_POSITION_UNKNOWN);
    block.operation = operation_of(feature);
    give_names(feature, block.sizes);
    return block;
}
UG_FEAT_CONE cone_block(const ug_feature_record& feature, const stored_cone& stored) {
    UG_FEAT_CONE block{};
    block.head = head_of(feature, stored.position, UG_FEAT_POSITION_AND_DIRECTION, stored.direction);
    block.operation = operation_of(feature);
    give_names(feature, block.sizes);
    // A cone gives its sizes twice: as names from the expression list, and here as numbers from
    // the three stored references.
    std::ranges::copy(vector_of(feature, stored.sizes), block.numbers);
    return block;
}

// A primitive that follows a point or an axis has its transform in its position already.
template <fixed_text text, auto make, auto followed> std::unique_ptr<feature_parameters> make_following() {
    using stored_primitive = typename block_maker<make>::template parameters<text>;
    struct following final : stored_primitive {
        void read(record& in) override {
            // The base has to read first, since it fills the field that `followed` points to. When
            // that reference is empty, the transform stays as it is.
            stored_primitive::read(in);
            if (this->stored.*followed) this->feature->transform = {};
        }
    };
    return std::make_unique<following>();
}

constexpr parameter_class rows[] = {
    {"BLOCK_PARMS",
     make_following<
         "29+:b 3r'origin' r'length' r'width' r'height' 3r'base corner' 3r'top corner' 3r'x direction' 3r'y direction' "
         "26+:(i r'point' 2r)",
         block_block, &stored_block::point>},
    {"CYLINDER_PARMS", make_following<"29+:b 30+:6d $place'place' r'diameter' r'height' 26+:(r'axis' r i b)", cylinder_block,
                                      &stored_cylinder::axis>},
    {"SPHERE_PARMS", make_parameters<"29+:b 30+:6d 3r'centre' r'diameter' 26+:(2r i)", sphere_block>},
    // Never seen in a file
    {"CONE_PARMS",
     make_parameters<"29+:b 30+:6d 3r'position' r'first size' 3r'sizes' r'last size' 3r'direction' 2r 26+:(i 3r) -25:13h "
                     "26-27:(6i 2b) 28+:13h",
                     cone_block>},
};

}  // namespace

const std::span<const parameter_class> primitive_parameters = rows;

}  // namespace voran
