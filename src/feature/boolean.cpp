/*
 * Brings three stored forms of a boolean feature into one block for the host. Each form has its
 * layout in the table at the end and a function that picks target, tool and operation. They share
 * body_of, which passes over bodies that are gone.
 */
#include "feature/boolean.h"

#include "feature/parameter_block.h"
#include "feature/shape_objects.h"
#include "geometry/topology.h"

namespace voran {
namespace {

struct stored_boolean {
    boolean_component component;
};
// Up to version 24 the record names one tool, from 25 on a list; the other member stays empty.
struct stored_meta {
    ref tool;
    std::vector<ref> tools;
};
struct stored_copy {
    ref target, tool;
    std::vector<ref> tools;
    std::uint8_t flag_b = 0, flag_a = 0;
};

// A body without a number is gone, and so is its geometry.
ug_solid* body_of(const ug_feature_record& feature, ref stored) {
    const auto* body = feature.link<ug_bref>(stored);
    return body && body->entity.body == 0 ? nullptr : object_as<ug_solid>(feature, stored);
}
// The last one that is there
ug_solid* body_of(const ug_feature_record& feature, const std::vector<ref>& bodies, ref single = {}) {
    // The index runs one ahead, as an unsigned one cannot go below 0. If the last of three bodies
    // is gone, the second is given.
    for (std::size_t i = bodies.size(); i > 0; i--)
        if (ug_solid* body = body_of(feature, bodies[i - 1])) return body;
    return body_of(feature, single);
}

UG_FEAT_BOOLEAN boolean_block(const ug_feature_record& feature, const stored_boolean& stored) {
    const boolean_component& component = stored.component;
    // Here the operation is stored with the component; the other two forms ask the feature.
    return {.operation = static_cast<UG_FEAT_OPERATION>(component.operation),
            .target = body_of(feature, component.targets),
            .tool = body_of(feature, component.tools),
            .flag_a = component.flag_a == 1,
            .flag_b = component.flag_b == 1};
}
UG_FEAT_BOOLEAN meta_block(const ug_feature_record& feature, const stored_meta& stored) {
    UG_FEAT_BOOLEAN block{};
    block.operation = operation_of(feature);
    // The record names no target, so the body of the feature stands for it; both flags stay false.
    block.target = feature.body();
    block.tool = body_of(feature, stored.tools, stored.tool);
    return block;
}
UG_FEAT_BOOLEAN copy_block(const ug_feature_record& feature, const stored_copy& stored) {
    return {.operation = operation_of(feature),
            .target = body_of(feature, stored.target),
            .tool = body_of(feature, stored.tools, stored.tool),
            .flag_a = stored.flag_a == 1,
            .flag_b = stored.flag_b == 1};
}

constexpr parameter_class rows[] = {
    {"ModlFeature::BooleanParameters", make_parameters<"$boolean'component' b [r] 33+:b", boolean_block>},
    {"META_PARMS", make_parameters<"d r -24:(r'tool' 4b 19+:b) 25+:(5[r] [r]'tools' -29:h 2b)", meta_block>},
    {"BOOLEAN_COPY_BODIES_parms",
     make_parameters<"r'target' -24:r'tool' 25+:([r]'tools' b [r] -29:h) i h b'flag b' b'flag a' b", copy_block>},
};

}  // namespace

const std::span<const parameter_class> boolean_parameters = rows;

}  // namespace voran
