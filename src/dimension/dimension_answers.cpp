/*
 * Answers what a host asks about one dimension. The calls that do their work here clear their
 * results first and then go on inside guarded, where errors are thrown as codes, so a failed call
 * leaves zeros or null behind. There the document is checked for being active before anything is
 * built or read. Drawings, callouts and preferences are made on demand and kept, which lets hosts
 * hold pointers into them.
 */
#include "dimension/dimension_answers.h"

#include "annotation/product_definition.h"
#include "dimension/dimension.h"
#include "dimension/dimension_callout.h"
#include "dimension/dimension_preferences.h"

namespace voran {
namespace {

// GetPreferences and GetValue refuse parts below this version: 18 is refused, 19 is answered. The
// calls for drawings and callouts have no such limit.
constexpr int first_with_values = 19;

// The kind is set last, so it stays 0 when making the drawing throws. The record is a copy, but
// its pointers lead into the drawing that the part keeps.
VORAN_ERROR give_drawing(const ug_dimension& dimension, bool has_height, std::uint32_t& kind, UG_DIMENSION_RECORD& record) {
    kind = 0;
    record = {};
    return guarded([&] {
        throw_error(dimension.check_document_active());
        record = dimension.drawing(has_height).record;
        kind = static_cast<std::uint32_t>(dimension.subtype);
    });
}

}  // namespace

VORAN_ERROR dimension_answers::GetDimension(std::uint32_t& kind, UG_DIMENSION_RECORD& record) {
    return give_drawing(dimension_, false, kind, record);
}

VORAN_ERROR dimension_answers::GetDimensionCached(std::uint32_t& kind, UG_DIMENSION_RECORD& record) {
    return give_drawing(dimension_, true, kind, record);
}

const char* dimension_answers::GetProductDefinitionName() { return name_of_definition(dimension_); }
std::int32_t dimension_answers::GetProductDefinitionIndex() { return number_of_definition(dimension_); }

VORAN_ERROR dimension_answers::GetCalloutLineCount(std::uint32_t& count) {
    count = 0;
    return guarded([&] {
        throw_error(dimension_.check_document_active());
        count = static_cast<std::uint32_t>(callout_of(dimension_).lines.size());
    });
}

VORAN_ERROR dimension_answers::GetCalloutLine(std::int32_t index, UG_CALLOUT_LINE_RECORD*& line) {
    line = nullptr;
    return guarded([&] {
        throw_error(dimension_.check_document_active());
        std::vector<UG_CALLOUT_LINE_RECORD>& lines = callout_of(dimension_).lines;
        // The sign is tested before the cast, since -1 as a size_t would be a huge number. With
        // three lines, 0 to 2 are valid.
        if (index < 0 || static_cast<std::size_t>(index) >= lines.size()) throw VORAN_INVALID_PARAMETER;
        line = &lines[static_cast<std::size_t>(index)];
    });
}

VORAN_ERROR dimension_answers::GetAssociatedObjects(std::int32_t& count, UG_ASSOCIATION_RECORD*& objects) {
    return give_concerned(dimension_, count, objects);
}

VORAN_ERROR dimension_answers::GetPreferences(UG_DIMENSION_PREFERENCES*& preferences) {
    preferences = nullptr;
    return guarded([&] {
        throw_error(dimension_.check_document_active());
        if (dimension_.part->version() < first_with_values) throw VORAN_VERSION_NOT_SUPPORTED;
        // Test and assignment need the same lock, or two threads could both find null and each
        // make an object.
        std::scoped_lock hold(dimension_.part->lock);
        if (!preferences_) preferences_ = dimension_.part->keep(std::make_unique<ug_dimension_preferences>(dimension_));
        preferences = preferences_;
    });
}

VORAN_ERROR dimension_answers::GetValue(double& value) {
    value = 0;
    return guarded([&] {
        throw_error(dimension_.check_document_active());
        if (dimension_.part->version() < first_with_values) throw VORAN_VERSION_NOT_SUPPORTED;
        value = dimension_.value;
    });
}

VORAN_ERROR dimension_answers::IsSuppressed(std::uint8_t& is_suppressed) { return dimension_.give_suppression(is_suppressed); }

VORAN_ERROR dimension_answers::GetBackgroundFill(std::uint8_t& is_filled, UG_COLOR*& color) {
    return give_background_of_definition(dimension_, is_filled, color);
}

}  // namespace voran

UG_DIMENSION* UG_DIMENSION::cast(UG_ENTITY* entity) { return voran::cast_active<UG_DIMENSION>(entity); }
