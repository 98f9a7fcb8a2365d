// What is written on a part and its drawings: notes, labels, symbols and centerlines, with their leaders.

#include "inspect.h"

#include <cstdio>

namespace {

struct kind_name {
    std::int32_t subtype;
    const char* name;
};
// Where a subtype comes with and without PMI, both carry one name, so UG_ANNOTATION_NOTE and
// UG_ANNOTATION_PMI_NOTE both print as note. What isn't listed still gets a row, under the
// fallback name in kind_of.
constexpr kind_name kinds[] = {
    {UG_ANNOTATION_NOTE, "note"},
    {UG_ANNOTATION_LABEL, "label"},
    {UG_ANNOTATION_ID_SYMBOL, "identification symbol"},
    {UG_ANNOTATION_GDT_SYMBOL, "tolerance symbol"},
    {UG_ANNOTATION_ASSORTED_PART, "assorted part"},
    {UG_ANNOTATION_USER_SYMBOL, "user symbol"},
    {UG_ANNOTATION_LINE_CENTERLINE, "centerline"},
    {UG_ANNOTATION_CIRCLE_CENTERLINE, "circle centerline"},
    {UG_ANNOTATION_BOLT_CENTERLINE, "bolt circle"},
    {UG_ANNOTATION_CYLINDER_CENTERLINE, "cylinder centerline"},
    {UG_ANNOTATION_PMI_NOTE, "note"},
    {UG_ANNOTATION_WELD_SYMBOL, "weld symbol"},
    {UG_ANNOTATION_PMI_LABEL, "label"},
    {UG_ANNOTATION_PMI_WELD_SYMBOL, "weld symbol"},
    {UG_ANNOTATION_PMI_DATUM, "datum"},
    {UG_ANNOTATION_PMI_DATUM_TARGET, "datum target"},
    {UG_ANNOTATION_PMI_FRAME, "tolerance frame"},
    {UG_ANNOTATION_PMI_LINE_CENTERLINE, "centerline"},
    {UG_ANNOTATION_PMI_BOLT_CENTERLINE, "bolt circle"},
    {UG_ANNOTATION_PMI_CYLINDER_CENTERLINE, "cylinder centerline"},
    {UG_ANNOTATION_PMI_USER_SYMBOL, "user symbol"},
};

std::string kind_of(UG_ENTITY& object) {
    for (const kind_name& kind : kinds)
        if (kind.subtype == object.GetSubtype()) return kind.name;
    return "annotation";
}

std::string place_of(UG_ANNOTATION& annotation) {
    double origin[3];
    annotation.GetModelOrigin(origin);
    return rounded(origin);
}

// The name of a view, of the model or on a sheet; what stands on the sheet itself is on paper
std::string place_name_of(UG_ENTITY& object) {
    // Views are read only after VORAN_OK, and just the first one is named, however many the object
    // stands in.
    UG_ITERATOR* views;
    if (object.GetViews(views) == VORAN_OK) return text_of(views->GetItem(0)->GetName());
    return object.GetViewDisplayFlag() == 1 ? "on paper" : "";
}

std::string end_of(const UG_LEADER_GEOMETRY_RECORD& leader) {
    return leader.attachment_count == 0 ? "" : title_of(*leader.attachment->object);
}

// Each row has three cells: an indented label, the path, and what the leader is attached to. The
// path runs from point_2 through the vertices to point_1, so two vertices give four places joined
// by "to", and no vertices give just the two ends.
table leaders_of(UG_ANNOTATION& annotation) {
    table lines;
    std::int32_t count;
    UG_LEADER_GEOMETRY_RECORD* leaders;
    annotation.GetLeaders(count, leaders);
    for (std::int32_t i = 0; i < count; i++) {
        const UG_LEADER_GEOMETRY_RECORD& leader = leaders[i];
        std::string path = rounded(leader.point_2);
        for (std::uint32_t j = 0; j < leader.vertex_count; j++) {
            // The vertices lie flat, three numbers each, so vertex 2 starts at index 6. The braces
            // below build the array of three that rounded asks for, since a pointer doesn't bind
            // to it.
            const double* v = leader.vertices + 3 * j;
            path += " to " + rounded({v[0], v[1], v[2]});
        }
        lines.push_back({"  leader", path + " to " + rounded(leader.point_1), end_of(leader)});
    }
    VORAN::DeleteMemory(leaders);
    return lines;
}

std::string segments_of(const UG_LINE_RECORD& line) {
    std::string text;
    for (std::int32_t i = 0; i < line.segment_count; i++) {
        // Six numbers make a segment, its start and then its end; segment 1 takes points[6] to
        // points[11].
        const double* p = line.points + 6 * i;
        text += (i == 0 ? "" : ", ") + rounded({p[0], p[1], p[2]}) + " to " + rounded({p[3], p[4], p[5]});
    }
    return text;
}

void add_texts(UG_ANNOTATION& annotation, table& lines) {
    UG_TEXT_RECORD* texts;
    annotation.GetTexts(texts);
    for (std::int32_t i = 0; texts && i < annotation.GetTextCount(); i++) {
        for (std::int32_t j = 0; j < texts[i].line_count; j++) {
            // Only the first line of a text names the place. The others have an empty first cell,
            // which print keeps, as it drops rows by their second cell.
            lines.push_back({j == 0 ? "text at " + rounded(texts[i].model_point) : "", text_of(texts[i].lines[j].text)});
            // Freed from the inside out: the characters of each line, then the array of lines,
            // then the records, since each is reached through the next.
            VORAN::DeleteMemory(texts[i].lines[j].text);
        }
        VORAN::DeleteMemory(texts[i].lines);
    }
    VORAN::DeleteMemory(texts);
}

}  // namespace

table shape_of(UG_ANNOTATION& annotation, const length_unit& unit) {
    table lines = {{"place", place_of(annotation) + " " + unit.name}};
    add_texts(annotation, lines);
    if (const UG_LEADER_LINES* drawn = annotation.GetLeaderLines())
        for (std::int32_t i = 0; i < drawn->line_record_count; i++)
            lines.push_back({"lines in its plane", segments_of(drawn->line_records[i])});
    std::int32_t count;
    UG_CIRCLE_RECORD* circles;
    if (annotation.GetCircleCenterlines(count, circles) == VORAN_OK)
        for (std::int32_t i = 0; i < count; i++)
            lines.push_back({"arc", "around " + rounded(circles[i].center) + ", radius " + rounded(circles[i].radius)});
    VORAN::DeleteMemory(circles);
    // The table of a single object has two cells a row, so path and attachment are joined into
    // one.
    for (const row& leader : leaders_of(annotation)) lines.push_back({"leader", leader[1] + "  " + leader[2]});
    return lines;
}

int print_notes(UG_PART& root, const std::string&) {
    bool has_notes = false;
    for (UG_PART* part : parts_of(root)) {
        table lines;
        for (UG_ENTITY* object : objects_of(*part, UG_TYPE_ANNOTATION)) {
            UG_ANNOTATION& annotation = *UG_ANNOTATION::cast(object);
            std::string text = take(UG_ANNOTATION::GetReadableText(object));
            lines.push_back(
                {kind_of(*object) + " " + std::to_string(object->GetTag()), text, place_of(annotation), place_name_of(*object)});
            // Leaders follow their annotation. Their label brings two spaces and print adds two
            // more to each row, so they stand deeper than the annotation above them.
            for (const row& leader : leaders_of(annotation)) lines.push_back(leader);
        }
        has_notes = has_notes || !lines.empty();
        // Without a slash rfind gives npos, and adding 1 wraps it to 0, so the whole path is kept.
        // A part with no annotations prints no heading either, because print returns on an empty
        // table.
        std::string file = text_of(part->GetFilePath());
        print({file.substr(file.rfind('/') + 1), "text", "place in " + std::string(unit_of(*part).name), "stands in"}, lines);
    }
    if (!has_notes) std::puts("Nothing is written on the part.");
    return 0;
}
