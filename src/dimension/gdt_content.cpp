/*
 * Gathers into one object what hosts can ask about a tolerance feature. The constructor does all
 * the work, and its order matters: the tolerances fill limits_, add_shown_values then writes the
 * shown sizes into them, and add_faces comes last because it may clear the limits of a directed
 * dimension. The records given out hold plain pointers into strings_, limits_, face_tags_ and
 * face_lists_, or into the feature and what it names, so neither side may move or change
 * afterwards. strings_ and limits_ are deques because appending to a deque leaves earlier elements
 * in place.
 */
#include "dimension/gdt_content.h"

#include "annotation/components.h"
#include "annotation/support_objects.h"
#include "dimension/datum.h"
#include "dimension/dimension.h"
#include "dimension/frame.h"
#include "dimension/gdt_feature.h"
#include "dimension/gdt_instance.h"
#include "geometry/topology.h"
#include "object/attribute_objects.h"
#include "reader/text.h"

#include <algorithm>

namespace voran {
namespace {

// What defines a feature, by its class.
constexpr struct {
    std::string_view kind;
    std::int32_t number;
} definition_kinds[] = {
    {"TOL_FEAT_planar_orient", 1},
    {"TOL_FEAT_point", 4},
    {"TOL_FEAT_planar_xsect", 2},
    {"TOL_FEAT_region_def", 3},
};

// The directed record keeps a pointer to this, so it needs static storage.
constexpr std::int32_t no_numbers[2] = {};

// The first line of each text, with two blanks behind it
std::string written_on(const ug_dimension& dimension) {
    std::string all;
    // A text without lines adds nothing, not even blanks. Two texts that begin with "M8" and "6H"
    // give "M8  6H  ".
    for (const drawn_text& text : dimension.texts)
        if (std::vector<text_line> lines = lines_of(dimension, text); !lines.empty()) all += lines[0].text + "  ";
    return all;
}

}  // namespace

gdt_content::gdt_content(const ug_tol_feature& feature) : feature_(feature) {
    if (feature.has_frames) add_frames();
    add_tolerance(feature.tolerance, feature, true);
    for (const auto* further : linked<ug_tol_feat_tolerance>(feature, feature.tolerances))
        add_tolerance(further->content, *further, false);
    add_shown_values();
    add_datums();
    define();
    add_faces();
}

void gdt_content::add_text(std::int32_t kind, std::string text) {
    // The size must be read before the text is moved from in the next statement.
    feature_.charge(sizeof(std::string) + text.size());
    kind_texts.push_back({kind, strings_.emplace_back(std::move(text)).c_str()});
}

void gdt_content::add_frames() {
    for (const auto* frame : linked<ug_tol_fcf>(feature_, feature_.frames))
        for (const std::string& line : frame->lines())
            if (!line.empty()) frame_lines.push_back(line);
    for (const std::string& line : frame_lines) add_text(UG_GDT_FRAME_KIND, line);
    // The kind is listed once however many frames there are, and also when none of them has a line
    // to show.
    kinds.push_back(UG_GDT_FRAME_KIND);
}

void gdt_content::add_tolerance(const feature_tolerance& tolerance, const ug_entity& owner, bool is_own) {
    std::int32_t kind = tolerance.kind();
    if (kind == -1) return;
    kinds.push_back(kind);
    // The four lists are shared by all tolerances of the feature, so the texts of further ones
    // stand behind its own. A reference that does not lead to a parametric text is skipped.
    for (std::size_t list = 0; list < texts.size(); list++)
        for (const auto& item : tolerance.texts[list])
            if (owner.link<ug_parametric_text>(item.text))
                feature_.charge(sizeof(std::string) + texts[list].emplace_back(word_of(owner, item.text)).size());

    const auto& [code_1, code_2, code_3] = tolerance.codes;
    const char *text_1 = tolerance.first_text.c_str(), *text_2 = tolerance.second_text.c_str();
    // A thread is stored without limits, so it has to leave before they are asked for. Its codes
    // go into the record in another order than they were read: the second comes first.
    if (kind == UG_GDT_THREAD_KIND) {
        thread = {code_2, text_1, code_1, text_2, code_3};
        return;
    }
    add_text(kind, tolerance.limit_text(owner));
    UG_TOL_LIMIT_RECORD* limits = &limits_.emplace_back(tolerance.limits(owner));
    // Depth copies the limits instead of pointing at them, so add_shown_values has to set its
    // nominal value separately. The return keeps a depth from becoming the size, even when it is
    // the feature's own tolerance.
    if (kind == UG_GDT_DEPTH_KIND) {
        depth = {0, limits->first, limits->second, limits->limit_code, limits->value};
        return;
    }
    // The feature's own tolerance becomes the size whatever its kind, while further ones do so
    // just for these two kinds. The last that qualifies wins, as it overwrites the pointer.
    if (is_own || kind == UG_GDT_SIZE_KIND || kind == UG_GDT_WALL_THICKNESS_KIND) size = limits;
    if (kind == UG_GDT_LIMITS_AND_FITS_KIND)
        fit = {text_2, is_own ? text_1 : nullptr, {is_own ? code_1 : 0, code_2, 0, code_3}, limits};
    if (kind == UG_GDT_DIRECTED_DIMENSION_KIND) {
        // The second face list is still empty here. Its address is fixed, so add_faces can fill it
        // later and the record sees the result.
        directed = {tolerance.is_angular(), limits, &face_lists_[1], no_numbers};
        directed_limits_ = limits;
    }
}

// The size itself stands in a dimension that shows the tolerance, a depth in the one behind it.
void gdt_content::add_shown_values() {
    for (const auto* instance : linked<ug_tol_instance>(feature_, feature_.instances)) {
        auto dimensions = linked<ug_dimension>(*instance, instance->shown_by);
        if (dimensions.empty() || !instance->is_displayable()) continue;
        // Every limit record gets the value of the first dimension, and a later displayable
        // instance overwrites an earlier one. For a hole shown by dimensions 8 and 20, the limits
        // get 8 and the depth 20. If depth is the sole tolerance, there is no size or thread in
        // front of it and the second dimension is not used.
        for (UG_TOL_LIMIT_RECORD& limits : limits_) limits.nominal_value = dimensions[0]->value;
        if (dimensions.size() > 1 && depth && (size || thread)) depth->nominal_value = dimensions[1]->value;
        for (const ug_dimension* dimension : dimensions)
            if (thread && !dimension->texts.empty()) add_text(UG_GDT_THREAD_KIND, written_on(*dimension));
    }
}

// The texts of datum targets, as "A2", come after all others.
void gdt_content::add_datums() {
    auto datums = linked<ug_tol_datum>(feature_, feature_.datums);
    for (const ug_tol_datum* datum : datums) {
        // Kinds keep the order of the datums and include those without a label, unlike the texts.
        // A target A2 followed by a datum B gives the texts "B", "A2".
        kinds.push_back(datum->kind());
        if (!datum->is_target() && !datum->label().empty()) add_text(datum->kind(), datum->label());
    }
    for (const ug_tol_datum* datum : datums)
        if (datum->is_target() && !datum->label().empty())
            add_text(datum->kind(), datum->label() + std::to_string(datum->definition.number));
}

void gdt_content::define() {
    // An empty name is passed on as null, whereas the text is at least an empty string. Fields
    // that find no match below keep the zeros with which the definition starts.
    definition.name = feature_.name.empty() ? nullptr : feature_.name.c_str();
    definition.text = feature_.text.c_str();
    definition.value_1 = feature_.values[0];
    definition.value_2 = feature_.values[1];
    if (const auto* keywords = feature_.link<ug_tol_keywords>(feature_.keywords); keywords && !keywords->codes.empty()) {
        definition.keyword_count = static_cast<std::uint32_t>(keywords->codes.size());
        definition.keywords = keywords->codes.data();
    }
    if (const auto* known = first_match(definition_kinds, feature_.defined_by.kind)) definition.kind = known->number;
    if (const auto* object = feature_.link<ug_entity>(feature_.defined_by.object)) definition.tag = object->tag;
}

// A dimension from one group of faces to another says nothing when there is no second group.
void gdt_content::add_faces() {
    // Both groups go into one array, the first group in front. With 3 and 2 faces, face_count is
    // 5, the first list starts at element 0 and the second at element 3.
    std::size_t counts[2] = {};
    for (bool is_second : {false, true}) {
        const ug_face_set* set = feature_.set_of(is_second);
        if (!set) continue;
        counts[is_second] = set->faces[is_second].size();
        feature_.charge(counts[is_second] * sizeof(std::int32_t));
        for (ref face : set->faces[is_second]) {
            // A face that is not found still takes a place, as -1, so that the counts and the
            // start of the second list stay right.
            const auto* found = feature_.link<ug_face>(face);
            face_tags_.push_back(found ? found->tag : -1);
        }
    }
    // Pointers into face_tags_ are taken from here on, after the last push_back, since growth
    // would move the elements.
    if (face_tags_.empty()) return;
    definition.face_count = static_cast<std::int32_t>(face_tags_.size());
    definition.face_tags = face_tags_.data();
    definition.face_list_count = counts[1] > 0 ? 2 : 1;
    definition.face_lists = face_lists_.data();
    face_lists_[0] = {static_cast<std::int32_t>(counts[0]), counts[0] > 0 ? face_tags_.data() : nullptr};
    if (counts[1] > 0) {
        face_lists_[1] = {static_cast<std::int32_t>(counts[1]), face_tags_.data() + counts[0]};
    } else if (directed) {
        directed->second_faces = nullptr;
        // Form and limit code are all that survive the clearing, so they are saved first. When the
        // size shares this record, it is cleared with it.
        std::int32_t form = directed_limits_->form, limit_code = directed_limits_->limit_code;
        *directed_limits_ = {};
        directed_limits_->form = form;
        directed_limits_->limit_code = limit_code;
    }
}

}  // namespace voran
