#pragma once

#include "object/entity_details.h"
#include "object/guard.h"
#include "object/matrix.h"

#include <cstring>

namespace voran {

// What the linked areas of these objects hold, by the code in front of each.
enum area_code : std::uint32_t {
    linked_matrix = 0x40010061,
    shape_numbers = 0x0C040020,  // the shape of conics, planes, frames and datums
    bcurve_integers = 0x00033560,
    bcurve_poles = 0x0C1035C0,
    bcurve_knots = 0x0C043580,
    sketch_flags = 0x000179C0,
    linked_sketch = 0x2C010A01,
    constraints_of_curve = 0x3C0116A1,
    constraints_of_axis = 0x2C0115E1,
    view_of_object = 0x28010181,       // the view in which something stands
    excluded_views = 0x080131E1,       // views that don't count as those of the object
    stored_translucency = 0x00011EE0,  // of bodies, faceted models and components
    linked_facets = 0x24016AA1,        // the faceted model of a body or a face
    linked_display_material = 0x08015F21,
    linked_display_texture = 0x08015F01,
};

// The feature that made a point, a frame or a datum; the part says so when its features are read.
struct making_feature {
    std::uint32_t id = UINT32_MAX;
    const char* name = nullptr;  // belongs to the feature
    bool is_owner = false;
};

// A point, a curve, a plane, a frame or a datum. It is listed when it lies on a layer, unless its status says that it is gone.
struct ug_geometry : ug_entity_details {
    making_feature feature;

    void take_display(int colour, int layer, int display_word) override;
    bool IsColorOverridden() override;

protected:
    // Some shapes stand in the header, as a list of numbers in the order of their fields.
    template <class Shape> static void take_shape(std::uint32_t code, const std::vector<double>& values, Shape& into) {
        static_assert(sizeof(Shape) % sizeof(double) == 0);
        if (code != shape_numbers || values.size() < sizeof(Shape) / sizeof(double)) return;
        std::memcpy(&into, values.data(), sizeof into);
    }
};

// Fills the host's buffer, if there is one and the document is active.
void give(const ug_entity& owner, const vec3& values, double* to);

// Reads the features first, as only they know.
making_feature feature_of(const ug_geometry& object);

// What points, frames and datums answer about the feature that made them.
template <class Object, class Interface> struct feature_answers : Interface {
    explicit feature_answers(const Object& object) : object_(object) {}
    const char* GetFeatureName() override { return feature_of(object_).name; }
    std::uint32_t GetFeatureId() override { return feature_of(object_).id; }

protected:
    const Object& object_;
};
template <class Object, class Interface> struct feature_owned_answers : feature_answers<Object, Interface> {
    using feature_answers<Object, Interface>::feature_answers;
    std::uint8_t IsFeatureOwned() override { return feature_of(this->object_).is_owner; }
};

// The linked orientation; one without axes when there is none, null when the document is not active.
UG_MATRIX* orientation(const ug_entity& owner, ref matrix);

}  // namespace voran
