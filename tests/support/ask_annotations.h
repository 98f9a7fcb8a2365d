/*
 * Follows the answers of annotation getters down to their strings, numbers and linked objects.
 * ask_annotations is the way in: it takes any entity, asks for its readable text, and goes on to
 * shape, symbol and associations only if the entity is an annotation. The look overloads read a
 * record and free nothing, while the take functions read what the host owns and then free it.
 * Memory is released from the inside out, because the inner pointers can be reached only through
 * the outer records.
 */
#pragma once

#include "support/look.h"

// What hosts ask notes, symbols, frames and centerlines.
namespace voran {

inline void look(const UG_TEXT_RECORD& text) {
    look(text.class_name);
    for (std::int32_t i = 0; i < text.line_count; i++) look(text.lines[i].text);
}
// An association may come without sub ids, so the loop tests the pointer before it reads the count
// through it.
inline void look(const UG_ASSOCIATION_RECORD& to) {
    look(to.object);
    for (std::int32_t i = 0; to.sub_ids && i < to.sub_ids->count; i++) used = static_cast<std::size_t>(to.sub_ids->ids[i]);
}
// A segment takes six numbers in one flat array, so 2 segments make look_at read 12.
inline void look(const UG_LINE_RECORD& line) { look_at(line.points, 6 * line.segment_count); }
// Vertices lie flat, three numbers to a vertex: a count of 4 reads 12. The datum and the extension
// line are optional and null when absent.
inline void look(const UG_LEADER_GEOMETRY_RECORD& leader) {
    ask(leader.plane, &UG_MATRIX::GetXAxis);
    look_at(leader.vertices, 3 * static_cast<std::int32_t>(leader.vertex_count));
    for (std::uint32_t i = 0; i < leader.attachment_count; i++) look(leader.attachment[i]);
    if (leader.datum) look_at(leader.datum->datum_point, 3);
    if (leader.extension_line) look_at(leader.extension_line->end, 3);
}
inline void look(const UG_LEADER_BLOCK& leader) {
    ask(leader.plane, &UG_MATRIX::GetXAxis);
    look_at(leader.vertices, 3 * static_cast<std::int32_t>(leader.vertex_count));
    for (std::int32_t i = 0; i < leader.arrow_count; i++) look_at(&leader.arrows[i].x, 3);
}
inline void look(const UG_WELD_RECORD& weld) {
    for (const UG_WELD_SIDE* side : {&weld.top, &weld.bottom})
        for (const char* text : {side->angle, side->weld_count, side->size, side->pitch}) look(text);
    look(weld.standard);
    for (std::int32_t i = 0; i < weld.reference_line_count; i++) look(weld.reference_lines[i]);
}

// Records that the host frees
template <class T> void take(std::int32_t count, T* records) {
    // All records are read before the one block that holds them is freed. Pointers inside the
    // records are not freed here, so records that own inner memory need a function of their own,
    // as associations do.
    for (std::int32_t i = 0; i < count; i++) look(records[i]);
    VORAN::DeleteMemory(records);
}
inline void take_associations(std::int32_t count, UG_ASSOCIATION_RECORD* objects) {
    for (std::int32_t i = 0; i < count; i++) {
        look(objects[i]);
        // The id array goes first, then its holder, and the record array last. In another order,
        // the pointer to the ids would be read from freed memory.
        if (objects[i].sub_ids) VORAN::DeleteMemory(objects[i].sub_ids->ids), VORAN::DeleteMemory(objects[i].sub_ids);
    }
    VORAN::DeleteMemory(objects);
}
// Takes over the expression with its three texts, and accepts null.
inline void take_expression(UG_EXPRESSION* expression) {
    if (!expression) return;
    for (char* text : {expression->name, expression->formula, expression->comment}) look(text), VORAN::DeleteMemory(text);
    // The value is freed as a string only for the string kind. The kind is stored in the
    // expression itself, so this must come before the expression is freed.
    if (expression->kind == UG_EXPRESSION_STRING) VORAN::DeleteMemory(expression->value.string);
    VORAN::DeleteMemory(expression);
}

// The answers come as pointers to const and are only read here, not freed.
inline void ask_frame_row(UG_ANNOTATION_FCF_FRAME& row) {
    using r = UG_ANNOTATION_FCF_FRAME;
    const UG_FCF_TOLERANCE_RECORD* tolerance;
    if (row.GetTolerance(tolerance) == VORAN_OK && tolerance)
        for (const char* text : {tolerance->tolerance_value, tolerance->value_2, tolerance->value_3, tolerance->value_4,
                                 tolerance->basis_value_1, tolerance->basis_value_2})
            look(text);
    std::int32_t count;
    const UG_FCF_DATUM_REF_RECORD* datums;
    // The three getters share one signature, so one loop over member pointers serves them. Count
    // and array are read only after VORAN_OK.
    for (auto get : {&r::GetPrimaryDatumRefs, &r::GetSecondaryDatumRefs, &r::GetTertiaryDatumRefs})
        if ((row.*get)(count, datums) == VORAN_OK)
            for (std::int32_t i = 0; i < count; i++) look(datums[i].label);
    const char* label;
    for (auto get : {&r::GetPrimaryDatumLabel, &r::GetSecondaryDatumLabel, &r::GetTertiaryDatumLabel})
        if ((row.*get)(label) == VORAN_OK) look(label);
    const UG_FCF_INDICATOR_RECORD* indicators;
    // An indicator may have no datum reference; look then gets a null text.
    if (row.GetIndicators(count, indicators) == VORAN_OK)
        for (std::int32_t i = 0; i < count; i++) look(indicators[i].datum_ref ? indicators[i].datum_ref->label : nullptr);
}

inline void ask_frame(UG_ANNOTATION_FCF& frame) {
    ask(&frame, &UG_ANNOTATION_FCF::GetCharacteristic, &UG_ANNOTATION_FCF::IsComposite);
    std::uint32_t rows;
    frame.GetFrameCount(rows);
    UG_ANNOTATION_FCF_FRAME* row;
    // Asks one place before the first row and one past the last: with 2 rows, i runs -1, 0, 1, 2.
    // The cast matters, because compared with an unsigned count -1 would turn into a huge number
    // and the loop would not run at all.
    for (std::int32_t i = -1; i <= static_cast<std::int32_t>(rows); i++)
        if (frame.GetFrame(i, row) == VORAN_OK && row) ask_frame_row(*row);
    std::int32_t count;
    char** lines;
    // The result is not tested, so this relies on the getter setting count and lines even when it
    // gives an error. The same holds for other calls here whose answers are read straight away.
    for (std::uint32_t place = 0; place <= 4; place++) frame.GetTextLines(place, count, lines), take_texts(count, lines);
}

// Only the associations are handed over to be freed; the colour, the values and the curve are just
// read.
inline void ask_centerline(UG_ANNOTATION_CENTERLINE& line) {
    std::int32_t count;
    UG_ASSOCIATION_RECORD* objects;
    line.GetAssociations(count, objects), take_associations(count, objects);
    UG_COLOR* colour;
    line.GetColor(colour), look(colour);
    std::uint32_t value_count, width;
    const double* values;
    line.GetValues(value_count, values), look_at(values, static_cast<std::int32_t>(value_count));
    double size;
    std::uint8_t flag;
    line.GetLineWidth(width), line.GetSize1(size), line.GetSize2(size), line.GetOption(flag), line.IsFull(flag);
    UG_ENTITY* curve;
    line.GetCurve(curve), look(curve);
}

// Reads and frees the texts, leaders, centerlines, circles and arrows. The leader lines at the end
// come through a pointer to const and are only read.
inline void ask_shape(UG_ANNOTATION& note) {
    UG_TEXT_RECORD* texts;
    note.GetTexts(texts);
    for (std::int32_t i = 0; texts && i < note.GetTextCount(); i++) {
        look(texts[i]);
        // look has already read these lines, so their texts can go now, then the array of lines,
        // and after the loop the array of texts.
        for (std::int32_t n = 0; n < texts[i].line_count; n++) VORAN::DeleteMemory(texts[i].lines[n].text);
        VORAN::DeleteMemory(texts[i].lines);
    }
    VORAN::DeleteMemory(texts);

    std::int32_t count;
    UG_LEADER_GEOMETRY_RECORD* leaders;
    UG_LINE_RECORD* lines;
    UG_CIRCLE_RECORD* circles;
    UG_ARROW_RECORD* arrows;
    note.GetLeaders(count, leaders), take(count, leaders);
    if (note.GetCenterlinePoints(count, lines) == VORAN_OK) take(count, lines);
    if (note.GetCircleCenterlines(count, circles) == VORAN_OK) take(count, circles);
    // GetArrows gives no count of its own, so the length comes from GetArrowCount.
    note.GetArrows(arrows), take(note.GetArrowCount(), arrows);
    if (const UG_LEADER_LINES* drawn = note.GetLeaderLines()) {
        for (std::int32_t i = 0; i < drawn->line_record_count; i++) look(drawn->line_records[i]);
        for (std::int32_t i = 0; i < drawn->association_record_count; i++) look(drawn->association_records[i]);
    }
}

// Asks for each kind of symbol, whatever the note is. Where a result is tested, an error means
// that the record is not read.
inline void ask_symbol(UG_ANNOTATION& note) {
    UG_SYMBOL_RECORD symbol;
    note.GetSymbol(symbol);
    UG_WELD_RECORD weld;
    if (note.GetWeld(weld) == VORAN_OK) look(weld);
    std::int32_t count, kind;
    UG_LEADER_BLOCK* blocks;
    if (note.GetUserSymbols(count, blocks) == VORAN_OK) take(count, blocks);
    UG_USER_SYMBOL_PLACEMENT placement;
    if (note.GetUserSymbolPlacement(placement) == VORAN_OK) {
        look(placement.elements), look(placement.notes);
        ask(placement.anchor, &UG_POINT::GetCoordinates);
    }
    note.GetGdtSymbolKind(kind);
    UG_DATUM_TARGET_RECORD target;
    if (note.GetDatumTarget(target) == VORAN_OK) {
        // Both texts and the four expressions of a datum target belong to the host.
        // take_expression skips the values that are null.
        for (char* text : {target.text_1, target.text_2}) look(text), VORAN::DeleteMemory(text);
        for (UG_EXPRESSION* value : {target.value_1, target.value_2, target.value_3, target.value_4}) take_expression(value);
    }
    UG_ANNOTATION_FCF* frame;
    if (note.GetFcf(frame) == VORAN_OK && frame) ask_frame(*frame);
    UG_ANNOTATION_CENTERLINE* line;
    if (note.GetCenterline(line) == VORAN_OK && line) ask_centerline(*line);
}

inline void ask_annotations(UG_ENTITY& entity) {
    // Asked before the cast, so entities that are not annotations get this question too.
    char* text = UG_ANNOTATION::GetReadableText(&entity);
    look(text), VORAN::DeleteMemory(text);
    auto* note = dynamic_cast<UG_ANNOTATION*>(&entity);
    if (!note) return;
    using a = UG_ANNOTATION;
    ask(note, &a::GetMatrix, &a::GetOrigin, &a::GetModelOrigin, &a::GetLeaderCount, &a::GetSymbolShape, &a::GetSymbolSize,
        &a::GetProductDefinitionName, &a::GetProductDefinitionIndex);
    ask_shape(*note);
    ask_symbol(*note);
    std::int32_t count;
    UG_ASSOCIATION_RECORD* objects;
    if (note->GetAssociatedObjects(count, objects) == VORAN_OK) take_associations(count, objects);
    std::uint8_t flag;
    UG_COLOR* colour;
    note->IsSuppressed(flag), note->GetBackgroundFill(flag, colour), look(colour);
}

}  // namespace voran
