// What identification symbols, user symbols, weld symbols, datum targets and frames have of their own.

#include "annotation/annotation_answers.h"
#include "annotation/annotation_drawing.h"
#include "annotation/centerline.h"
#include "annotation/drawing_style.h"
#include "annotation/symbols.h"
#include "annotation/tolerance_frame.h"
#include "annotation/weld_symbol.h"
#include "geometry/points.h"
#include "object/guard.h"
#include "object/host_memory.h"
#include "part/expression.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace voran {
namespace {

// The origin marks one of nine points of the text's box: 1 is top left, 5 the middle. The symbol stands around the box.
vec3 centre_of(const ug_annotation& annotation, const drawn_text& text) {
    vec3 centre = annotation.axes().to_plane(annotation.common.origin);
    // Anchors 1 to 9 become places 0 to 8: the remainder by 3 is the column, the quotient the row.
    // Any other anchor counts as the middle, where no offset is needed.
    int place = text.anchor >= 1 && text.anchor <= 9 ? text.anchor - 1 : 4;
    // Half the width and half the height of the box, signed towards its middle. For a box of 40 by
    // 10, anchor 1 gives right 20 and down 5, anchor 9 gives -20 and -5.
    double right = (1 - place % 3) * text.values[4] / 2, down = (1 - place / 3) * text.values[5] / 2;
    double c = std::cos(text.values[2]), s = std::sin(text.values[2]);
    // The offset turns with the text by values[2], in radians. Down runs against the second axis
    // of the plane, so at angle 0 anchor 1 of that box puts the centre at origin + (20, -5).
    centre[0] += right * c + down * s;
    centre[1] += right * s - down * c;
    return centre;
}

// A copy that the host frees, with its texts. The unit stays with the part.
UG_EXPRESSION* host_expression(const ug_annot_shape* area, std::size_t i) {
    // A shape has two values, so i is 0 or 1. The result is null when the area, its value or the
    // expression is missing, or when the expression has no name.
    const auto* value = area ? area->link<ug_annot_value>(area->values[i]) : nullptr;
    auto* expression = value ? value->target<ug_expression>(value->expression) : nullptr;
    if (!expression || !expression->is_named()) return nullptr;
    expression->part->load_family(family::units);
    UG_EXPRESSION copy = expression->to_host();
    // The host frees these texts, so each one that is present is replaced by a copy of its own.
    for (char** text : {&copy.name, &copy.formula, &copy.comment})
        if (*text) *text = host_copy(std::string_view(*text));
    // Only an expression of the string kind has its value treated as text; for the others
    // value.string is not looked at.
    if (copy.kind == UG_EXPRESSION_STRING && copy.value.string)
        copy.value.string = host_copy(std::string_view(copy.value.string));
    return host_copy(std::span(&copy, 1));
}

// Null stands for an empty text, so the host has nothing to free for it.
char* host_text(const std::string& text) { return text.empty() ? nullptr : host_copy(text); }

// The kind of a datum target, from that of its area.
std::int32_t kind_of(const ug_datum_target& target, const ug_annot_shape* area) {
    const auto& stored = target.target;
    // In these older parts area_kind goes before the tests below: with version 25, area_kind 0 and
    // kind 2 the answer is circle, not line. An area_kind of 1 goes on to them.
    if (target.part->version() < 26 && stored.area_kind == 0) return ug_annot_shape::circle;
    if (target.part->version() < 26 && stored.area_kind == 2) return ug_annot_shape::rectangle;
    if (stored.kind == 2) return ug_annot_shape::line;
    // Kind 1 settles the matter for the PMI subtype alone. Other targets take the kind of their
    // area, and count as a point when they have none.
    if (stored.kind == 1 && target.subtype == UG_ANNOTATION_PMI_DATUM_TARGET) return ug_annot_shape::point;
    return area ? area->kind : ug_annot_shape::point;
}

}  // namespace

std::int32_t annotation_answers::GetSymbolShape() { return annotation_.symbol_shape; }
double annotation_answers::GetSymbolSize() { return annotation_.symbol_size; }

VORAN_ERROR annotation_answers::GetSymbol(UG_SYMBOL_RECORD& symbol) {
    symbol = {};
    if (!annotation_.is_framed()) return VORAN_ENTITY_NOT_APPLICABLE;
    symbol.shape = annotation_.symbol_shape;
    symbol.size = annotation_.symbol_size;
    // Without settings the colour, font and width keep the zeros set above.
    if (annotation_.settings) {
        const auto& codes = annotation_.settings->codes;
        host_colour(*annotation_.part, codes[21], symbol.color);
        symbol.font = host_font(codes[22], 0);
        symbol.width = host_pen_width(codes[1], 0);
    }
    // The centre is found in the plane of the annotation and then taken to model space. It stays
    // zero when there is no text or the axes are not given.
    if (!annotation_.texts.empty() && annotation_.axes().is_given)
        std::ranges::copy(annotation_.axes().to_model(centre_of(annotation_, annotation_.texts[0])), symbol.center);
    return VORAN_OK;
}

VORAN_ERROR annotation_answers::GetWeld(UG_WELD_RECORD& weld) {
    if (annotation_.subtype != UG_ANNOTATION_WELD_SYMBOL && annotation_.subtype != UG_ANNOTATION_PMI_WELD_SYMBOL)
        return VORAN_INVALID_ANNOTATION;
    return guarded([&] {
        // The record points to texts of the attributes and to lines that the weld_symbol itself
        // holds. The part therefore keeps that object, and the host gets a copy of the record
        // only.
        ug_part& part = *annotation_.part;
        weld =
            annotation_.weld.get(part, [&] { return part.keep(std::make_unique<weld_symbol>(annotation_.attributes)); }).record;
    });
}

VORAN_ERROR annotation_answers::GetUserSymbols(std::int32_t& count, UG_LEADER_BLOCK*& leaders) {
    if (annotation_.subtype != UG_ANNOTATION_GDT_SYMBOL && !annotation_.is_user_symbol()) return VORAN_INVALID_ANNOTATION;
    return give_list(count, leaders, [&] {
        // A copy, so that the new symbol points below do not reach the drawing.
        std::vector<UG_LEADER_BLOCK> blocks = drawing().blocks;
        UG_USER_SYMBOL_PLACEMENT placement;
        // The placement is looked at only after success. A GDT symbol that is no ug_user_symbol
        // fails here and keeps the points that the drawing gave.
        if (GetUserSymbolPlacement(placement) == VORAN_OK && placement.anchor)
            for (UG_LEADER_BLOCK& leader : blocks) placement.anchor->GetCoordinates(leader.symbol_point);
        return blocks;
    });
}

VORAN_ERROR annotation_answers::GetUserSymbolPlacement(UG_USER_SYMBOL_PLACEMENT& placement) {
    const auto* symbol = dynamic_cast<const ug_user_symbol*>(&annotation_);
    if (!symbol) return VORAN_INVALID_ANNOTATION;
    return guarded([&] { placement = symbol->placement(); });
}

VORAN_ERROR annotation_answers::GetGdtSymbolKind(std::int32_t& kind) {
    constexpr int first_version_with_frames = 25;  // older parts have one class for all of these symbols
    kind = -1;
    if (annotation_.check_document_active() != VORAN_OK) return VORAN_DOCUMENT_NOT_ACTIVE;
    bool is_on_drawing = annotation_.subtype == UG_ANNOTATION_GDT_SYMBOL;
    bool is_target = is_on_drawing && dynamic_cast<const ug_datum_target*>(&annotation_);
    bool is_frame =
        is_on_drawing && dynamic_cast<const ug_frame*>(&annotation_) && annotation_.part->version() >= first_version_with_frames;
    // A datum target goes first, and 1 is the answer for whatever is neither: a frame in a part of
    // version 24 gives 1, one of version 25 gives 2.
    kind = is_target ? 0 : is_frame ? 2 : 1;
    return VORAN_OK;
}

VORAN_ERROR annotation_answers::GetDatumTarget(UG_DATUM_TARGET_RECORD& record) {
    record = {};
    const auto* found = dynamic_cast<const ug_datum_target*>(&annotation_);
    if (!found) return VORAN_ENTITY_NOT_APPLICABLE;
    return guarded([&] {
        const auto& target = found->target;
        const auto* area = found->link<ug_annot_shape>(target.area);
        // Filled apart and handed over at the end, so a failure on the way leaves the host's
        // record empty.
        UG_DATUM_TARGET_RECORD made{};
        // Codes outside the accepted ones become 0: a first code of 3, or a second code of 5 or 7.
        made.code_1 = target.first_code <= 2 ? target.first_code : 0;
        made.code_2 = target.second_code <= 6 && target.second_code != 5 ? target.second_code : 0;
        made.has_angle = found->part->version() >= 32 && target.has_angle == 1;
        // Stored in degrees and given in radians, so 90 becomes about 1.57.
        made.angle = made.has_angle ? target.angle * std::numbers::pi / 180 : 0;
        made.kind = kind_of(*found, area);
        made.text_1 = host_text(target.text);
        made.code_3 = target.third_code;
        made.text_2 = host_text(area && area->kind == ug_annot_shape::other ? area->text : target.area_text);
        UG_EXPRESSION *first = host_expression(area, 0), *second = host_expression(area, 1);
        // The kind of the area decides which fields the two values go to. Shapes other than the
        // rectangle and the ring read one value at most, so the default case has only the first to
        // place.
        switch (area ? area->kind : ug_annot_shape::other) {
        case ug_annot_shape::rectangle: made.value_4 = first, made.value_3 = second; break;
        case ug_annot_shape::ring: made.value_2 = first, made.value_1 = second; break;
        default: made.value_1 = first;
        }
        record = made;
    });
}

VORAN_ERROR annotation_answers::GetFcf(UG_ANNOTATION_FCF*& frame) {
    frame = nullptr;
    const auto* found = dynamic_cast<const ug_frame*>(&annotation_);
    if (!found) return VORAN_ENTITY_NOT_APPLICABLE;
    if (found->part->version() < 26) return VORAN_VERSION_NOT_SUPPORTED;
    // A frame without rows is no error: the host gets VORAN_OK and a null pointer.
    if (!found->rows.empty()) frame = &found->answers;
    return VORAN_OK;
}

VORAN_ERROR annotation_answers::GetCenterline(UG_ANNOTATION_CENTERLINE*& centerline) {
    centerline = nullptr;
    if (annotation_.check_document_active() != VORAN_OK) return VORAN_DOCUMENT_NOT_ACTIVE;
    const auto* found = dynamic_cast<const ug_centerline*>(&annotation_);
    if (!found) return VORAN_ENTITY_NOT_APPLICABLE;
    centerline = &found->answers;
    return VORAN_OK;
}

}  // namespace voran
