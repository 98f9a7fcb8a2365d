/*
 * Describes a stored point and the set of points that one feature made, both in the form in which
 * hosts ask for them. A point is read as an object of the part and answers through a second base,
 * while a set keeps nothing of its own and passes on two lists.
 */
#pragma once

#include "geometry/wireframe.h"
#include "voran/datums.h"

namespace voran {

struct ug_point;
struct point_answers : feature_owned_answers<ug_point, UG_POINT> {
    using feature_owned_answers::feature_owned_answers;
    void GetCoordinates(double point[3]) override;
};

struct ug_point final : ug_wireframe, point_answers {
    vec3 position{};

    // This base is built before `position`, so it gets a reference to a point that is not complete
    // yet.
    ug_point() : point_answers(*this) {}
    void read(record& in) override;
};

// What one feature made, and on what. It is no object of the file: the part makes it from the feature.
struct ug_point_set final : UG_POINT_SET {
    ug_point_set(const ug_part& part, UG_ITERATOR& points, UG_ITERATOR& objects)
        : part_(part), points_(points), objects_(objects) {}

    std::int32_t GetCount1() override { return count(points_); }
    VORAN_ERROR GetItem1(std::int32_t index, UG_ENTITY*& point) override { return item(points_, index, point); }
    std::int32_t GetCount2() override { return count(objects_); }
    VORAN_ERROR GetItem2(std::int32_t index, UG_ENTITY*& object) override { return item(objects_, index, object); }

private:
    std::int32_t count(UG_ITERATOR& list) const;
    VORAN_ERROR item(UG_ITERATOR& list, std::int32_t index, UG_ENTITY*& item) const;

    // The part and both lists are only referred to and must outlive the set.
    const ug_part& part_;
    UG_ITERATOR &points_, &objects_;
};

}  // namespace voran
