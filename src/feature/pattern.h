/*
 * Declares what is kept of a pattern and its copies, first as stored and then as the host asks for
 * it. The pattern owns the placed copies, while an instance borrows a pointer to one of them and
 * to the record of the pattern. Until those are set, an instance refuses to give a block or an
 * answer.
 */
#pragma once

#include "feature/feature_links.h"
#include "object/iterator.h"
#include "object/matrix.h"
#include "voran/pattern_features.h"

namespace voran {

struct stored_pattern {
    struct copy {
        std::array<double, 16> matrix{};
        std::vector<std::int32_t> indexes;
        // Any value but 0 keeps the copy out of ug_pattern::copies.
        std::uint8_t is_skipped = 0;
    };
    struct chosen_layout {
        class_name kind;
    };
    vec3 reference_point{};
    std::optional<chosen_layout> layout;  // one of nine
    std::vector<copy> copies;

    std::uint32_t kind() const;  // a UG_PATTERN_KIND
};

struct pattern_lists {
    feature_links masters, made;
};

// Copies of features in newer parts, and features that were mirrored there.
struct ug_pattern final : exported_parameters<UG_FEAT_PATTERN, pattern_lists>, UG_FEATURE_PATTERN {
    struct placed_copy {
        std::uint32_t first_index = 0, second_index = 0;
        ug_matrix4X4 matrix;
    };
    std::vector<ref> masters;
    stored_pattern pattern;
    // Filled by read and not to grow or shrink after connect, which hands out addresses of its
    // elements.
    std::vector<placed_copy> copies;  // without those that the designer left out

    void read(record& in) override;
    void connect() override;

    VORAN_ERROR GetMasterFeatures(UG_FEATURE_ITERATOR*& to) override {
        // make_block fills the list, so it is read inside the lambda and not before the call.
        return give_made(to, [&](auto&) { return lists.masters.list; });
    }
    VORAN_ERROR GetDefinitionVector(double to[3]) override;
    VORAN_ERROR GetPatternKind(std::uint32_t& to) override { return answer(pattern.kind(), to); }
    VORAN_ERROR GetInstanceFeatures(UG_FEATURE_ITERATOR*& to) override {
        return give_made(to, [&](auto&) { return lists.made.list; });
    }

protected:
    UG_FEAT_PATTERN make_block() override;
};

// One copy of all masters. Its pattern tells it where it stands.
struct ug_pattern_instance final : exported_parameters<UG_FEAT_PATTERN_INSTANCE, feature_links>, UG_FEATURE_PATTERN_INSTANCE {
    ug_feature_record* pattern = nullptr;
    // Stays null when the pattern has made more features than it has copies.
    ug_pattern::placed_copy* place = nullptr;

    void read(record& in) override;
    bool give(UG_FEAT_PATTERN_INSTANCE& to) override { return place && exported_parameters::give(to); }

    VORAN_ERROR GetPatternFeature(UG_FEATURE*& to) override { return when_placed(pattern, to); }
    // The argument is worked out before when_placed can check place, so it needs its own test.
    VORAN_ERROR GetFirstIndex(std::uint32_t& to) override { return when_placed(place ? place->first_index : UINT32_MAX, to); }
    VORAN_ERROR GetSecondIndex(std::uint32_t& to) override { return when_placed(place ? place->second_index : UINT32_MAX, to); }
    VORAN_ERROR GetInstanceData(UG_MATRIX4X4*& to) override { return when_placed(place ? &place->matrix : nullptr, to); }
    VORAN_ERROR GetOutputFeatures(UG_FEATURE_ITERATOR*& to) override {
        // Returns early with a null iterator, so give_made is not reached for an instance without
        // a place.
        if (!place) return when_placed(nullptr, to);
        return give_made(to, [&](auto&) { return lists.list; });
    }

protected:
    UG_FEAT_PATTERN_INSTANCE make_block() override;

private:
    // Writes the output on failure too, so the host finds null or UINT32_MAX there and no old
    // value. T follows from the output alone, which lets nullptr and a pointer to a record be
    // passed as found.
    template <class T> VORAN_ERROR when_placed(const std::type_identity_t<T>& found, T& to) const {
        to = found;
        return place ? VORAN_OK : VORAN_READ_FAILED;
    }
};

}  // namespace voran
