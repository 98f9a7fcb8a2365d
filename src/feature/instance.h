/*
 * Declares the parameters of an array's instances and of rectangular and circular arrays. Both
 * arrays share ug_array, which has the matrix, the method and the search for the master. Their
 * getters answer partly from the fields as read and partly from the block that exported_parameters
 * makes on the first request and keeps. Connecting an array can change its master, not just the
 * array.
 */
#pragma once

#include "feature/feature_links.h"
#include "object/matrix.h"
#include "voran/pattern_features.h"

namespace voran {

// A copy in an array. What it is a copy of is the feature behind the transform set that it names.
struct ug_array_instance final : exported_parameters<UG_FEAT_INSTANCE>, UG_FEATURE_INSTANCE {
    ug_matrix4X4 matrix;
    ref named_parent;
    // An index that was never read goes out to the host as 4294967295, because the getters and the
    // block cast -1 to an unsigned number.
    std::int32_t first_index = -1, second_index = -1;

    void read(record& in) override {
        in.read<"6r <CM_matrix: 16d'matrix'> r'parent' 2r i'first index' i'second index'">(matrix.values, named_parent,
                                                                                           first_index, second_index);
    }
    // Follows the links anew at each call, so the answer reflects the links as they are at that
    // time, whereas the block keeps the parent found when it was made.
    ug_feature_record* parent() const;

    VORAN_ERROR GetParentFeature(UG_FEATURE*& to) override { return answer(parent(), to); }
    VORAN_ERROR GetFirstIndex(std::uint32_t& to) override { return answer(static_cast<std::uint32_t>(first_index), to); }
    VORAN_ERROR GetSecondIndex(std::uint32_t& to) override { return answer(static_cast<std::uint32_t>(second_index), to); }
    VORAN_ERROR GetMatrix(UG_MATRIX4X4*& to) override { return answer(&matrix, to); }

protected:
    UG_FEAT_INSTANCE make_block() override;
};

// It has no virtual methods and is found by a dynamic_cast from feature_parameters, so it must
// stay a public base of the array types.
struct ug_array {
    ug_matrix4X4 matrix;
    std::uint8_t stored_method = 0;

    // Values 0 to 2 pass unchanged and larger ones become 0: a stored 2 gives 2, a stored 3 gives
    // 0.
    std::uint32_t method() const { return stored_method <= 2 ? stored_method : 0; }
    // The feature that is repeated; an array of an array repeats the instance that it names.
    static ug_feature_record* master_of(const ug_feature_record& array);
    // A hole or a pocket that an array repeats has its results and its place from its first instance.
    static void complete_master(const ug_feature_record& array);
};

struct ug_rectangular_array final : exported_parameters<UG_FEAT_RECTANGULAR_ARRAY>, UG_FEATURE_RECTANGULAR_ARRAY, ug_array {
    ref x_count, y_count, x_offset, y_offset;
    std::array<ref, 3> x_direction, y_direction;

    void read(record& in) override;
    // Uses the tails of the named instance and of its parent, so those records must have been read
    // before this runs.
    void connect() override { complete_master(*feature); }
    std::vector<ug_expression*> expressions() const override {
        // Lists just those of the four that have a name. The references of the directions aren't
        // among them.
        return expressions_in(std::array{x_count, y_count, x_offset, y_offset});
    }

    VORAN_ERROR GetMasterFeature(UG_FEATURE*& to) override { return answer(master_of(*feature), to); }
    VORAN_ERROR GetMethod(std::uint32_t& to) override { return answer(method(), to); }
    VORAN_ERROR GetXDirection(double to[3]) override;
    VORAN_ERROR GetXCountExpression(UG_PART_EXPRESSION*& to) override { return give_expression(*feature, x_count, to); }
    VORAN_ERROR GetYCountExpression(UG_PART_EXPRESSION*& to) override { return give_expression(*feature, y_count, to); }
    VORAN_ERROR GetYDirection(double to[3]) override;
    VORAN_ERROR GetXOffsetExpression(UG_PART_EXPRESSION*& to) override { return give_expression(*feature, x_offset, to); }
    VORAN_ERROR GetYOffsetExpression(UG_PART_EXPRESSION*& to) override { return give_expression(*feature, y_offset, to); }
    VORAN_ERROR GetMatrix(UG_MATRIX4X4*& to) override { return answer(&matrix, to); }

protected:
    UG_FEAT_RECTANGULAR_ARRAY make_block() override;
};

struct ug_circular_array final : exported_parameters<UG_FEAT_CIRCULAR_ARRAY>, UG_FEATURE_CIRCULAR_ARRAY, ug_array {
    std::array<ref, 3> axis_point, reference_point, axis_direction;
    ref radius, count, angle;

    void read(record& in) override;
    void connect() override { complete_master(*feature); }
    std::vector<ug_expression*> expressions() const override { return expressions_in(std::array{radius, count, angle}); }

    VORAN_ERROR GetMasterFeature(UG_FEATURE*& to) override { return answer(master_of(*feature), to); }
    VORAN_ERROR GetMethod(std::uint32_t& to) override { return answer(method(), to); }
    VORAN_ERROR GetCountExpression(UG_PART_EXPRESSION*& to) override { return give_expression(*feature, count, to); }
    VORAN_ERROR GetAngleExpression(UG_PART_EXPRESSION*& to) override { return give_expression(*feature, angle, to); }
    // The lambda must take the block by reference: the array it returns decays to a pointer into
    // the block that is kept, and a copy would be gone when the host reads it.
    VORAN_ERROR GetAxis(const double*& to) override {
        return give_made(to, [](const auto& block) { return block.axis; });
    }
    VORAN_ERROR GetMatrix(UG_MATRIX4X4*& to) override { return answer(&matrix, to); }

protected:
    UG_FEAT_CIRCULAR_ARRAY make_block() override;
};

}  // namespace voran
