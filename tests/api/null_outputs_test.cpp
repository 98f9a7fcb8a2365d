/*
 * Checks what operations do with their output pointers when they can't or won't answer. The first
 * two tests pass null pointers, to a part that was written and opened and to bare objects that are
 * given no part, and expect VORAN_INVALID_PARAMETER or at least a harmless return. The last test
 * turns on checks_outputs and lets ask_object question an object of every class in
 * object_classes(), with the document active and then inactive.
 */
#include "assembly/component.h"
#include "assembly/constraints.h"
#include "drawing/tables.h"
#include "drawing/views.h"
#include "feature/instance.h"
#include "feature/pattern.h"
#include "geometry/body.h"
#include "geometry/made_part.h"
#include "object/object_class.h"
#include "support/ask.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// The braced list calls the getters from left to right with a null pointer, and all of them have
// run before the first result is compared.
template <class Object, class... Getters> void expect_refusal(Object& object, Getters... getters) {
    for (VORAN_ERROR error : {(object.*getters)(nullptr)...}) EXPECT_EQ(error, VORAN_INVALID_PARAMETER);
}

TEST(null_outputs, are_refused_by_parts) {
    // One save is written, so index 0 of the save history below is a record that exists and the
    // null pointer is what is tested.
    part_writer writer{.version = 30, .saves = {{1557144000, "NX 8.5.0.23", "anna"}}};
    made_part made(writer);
    UG_PART& part = made.answers;
    expect_refusal(part, &UG_PART::GetAnnotations, &UG_PART::GetFeatures, &UG_PART::GetFeatureIterator, &UG_PART::GetSketchColor1,
                   &UG_PART::GetSketchColor2);
    // An argument precedes the output here, so expect_refusal, which passes nothing but the
    // pointer, can't make this call.
    EXPECT_EQ(part.GetObjects(UG_TYPE_LINE, nullptr), VORAN_INVALID_PARAMETER);
    EXPECT_EQ(part.GetPointSet(0, nullptr), VORAN_INVALID_PARAMETER);
    expect_refusal(*part.GetLayout(), &UG_LAYOUT::GetWorkView);
    EXPECT_EQ(part.GetLayout()->GetView(0, nullptr), VORAN_INVALID_PARAMETER);
    expect_refusal(*part.GetDisplayProperties(), &UG_PART_DISPLAYPROPERTIES::GetWorkView,
                   &UG_PART_DISPLAYPROPERTIES::GetBackground);

    UG_FILE_PROPERTIES& file = *part.GetFileProperties();
    // No results are compared: these calls pass by returning without a write through the null
    // pointer.
    file.GetCreationDate(nullptr), file.GetHeaderDate(nullptr), file.GetLastSaveDate(nullptr);
    UG_SAVE_HISTORY& history = *part.GetSaveHistory();
    std::int32_t count;
    char** texts;
    // GetSaveTimeTexts has two outputs. Each is null once while the other is valid, so that a
    // check of only one of them would not be enough.
    history.GetRecord(0, nullptr), history.GetSaveTimeTexts(&texts, nullptr), history.GetSaveTimeTexts(nullptr, &count);
    EXPECT_FALSE(history.IsSavedAfter(nullptr));
}

TEST(null_outputs, are_refused_by_objects) {
    // These objects stand alone on the stack, without part or store, so a getter has to look at
    // its pointer before it needs either.
    ug_solid solid;
    body_answers body(solid);
    expect_refusal(body, &UG_BODY::GetMassProperties);
    ug_component component;
    EXPECT_EQ(component.GetEntities(UG_TYPE_LINE, nullptr), VORAN_INVALID_PARAMETER);
    ug_constraint constraint;
    expect_refusal<UG_CONSTRAINT>(constraint, &UG_CONSTRAINT::GetExpression, &UG_CONSTRAINT::GetSourceConstraint,
                                  &UG_CONSTRAINT::GetComponent);
    EXPECT_EQ(constraint.GetReference(0, nullptr), VORAN_INVALID_PARAMETER);
    ug_constraint_reference side;
    expect_refusal<UG_CONSTRAINT_REFERENCE>(side, &UG_CONSTRAINT_REFERENCE::GetPoint);
    ug_view view;
    expect_refusal<UG_MODELING_VIEW>(view, &UG_MODELING_VIEW::GetReversedAxes, &UG_MODELING_VIEW::GetAxes,
                                     &UG_MODELING_VIEW::GetEyePoint, &UG_MODELING_VIEW::GetOrigin, &UG_MODELING_VIEW::GetBounds);
    ug_rectangular_array array;
    expect_refusal<UG_FEATURE_RECTANGULAR_ARRAY>(array, &UG_FEATURE_RECTANGULAR_ARRAY::GetXDirection,
                                                 &UG_FEATURE_RECTANGULAR_ARRAY::GetYDirection);
    ug_pattern pattern;
    expect_refusal<UG_FEATURE_PATTERN>(pattern, &UG_FEATURE_PATTERN::GetDefinitionVector);
    ug_tabular_note table;
    EXPECT_EQ(table.GetSectionOrigin(0, nullptr), VORAN_INVALID_PARAMETER);
}

// Whoever refuses writes its outputs, too.
TEST(outputs, are_cleared_by_objects_of_all_classes) {
    // This switch lives outside the test, so it must be set back at the end or later tests in the
    // same program would run with it.
    checks_outputs = true;
    part_writer writer;
    made_part made(writer);
    for (bool is_active : {true, false}) {
        made.document.set_active(is_active);
        for (std::span<const object_class> classes : object_classes())
            for (const object_class& row : classes) {
                // The object comes from its class row and not from a record, so part, store and
                // type are filled in by hand before ask_object may use them. Each object gets the
                // model store, whatever its class.
                std::unique_ptr<ug_entity> object = row.make();
                object->part = &made.part;
                object->store = made.part.store(store_kind::model);
                object->type = row.type.type;
                ask_object(*object);
            }
    }
    checks_outputs = false;
}

}  // namespace
}  // namespace voran
