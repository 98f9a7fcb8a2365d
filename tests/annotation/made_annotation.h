/*
 * Writes annotation records into a part held in memory, for tests that need a part whose content
 * they know. One struct owns the part and a matrix record; its methods add further records to
 * store 1 of the part and tie them together by references. Texts and lines become component
 * records, which a record area then links to the annotation they belong to. The version given at
 * construction decides which classes, layouts and number orders are written.
 */
#pragma once

#include "annotation/annotation_blocks.h"
#include "geometry/geometry_blocks.h"
#include "geometry/made_part.h"

namespace voran {

// An annotation that stands in the model, on a plane whose X axis points along Y.
struct annotation_writer {
    // The part is declared before the matrix and so exists when the matrix record is added to its
    // store; the two members must keep that order. The six numbers are the X axis (0, 1, 0) and
    // the Y axis (-1, 0, 0).
    explicit annotation_writer(int version) : part{.version = version}, matrix(part.store(1).add("MATRIX").H().S()) {
        matrix.d(0, 1, 0, -1, 0, 0);
    }

    // The values in common go into the shared beginning of the annotation. A field that is named
    // in rest gets no value here, as the layout receives just common and status.
    record_writer& add(std::string_view class_name, std::string_view rest, stored_fields common = {}, int status = 3) {
        record_writer& object = part.store(1).add(class_name);
        std::string layout = "$annotation'common' $hold " + std::string(rest);
        object.layout(layout, {{"common", stored_value::of(std::move(common))}, {"status", status}}, list_of<annotation_blocks>);
        link_object(object, 0x40010061, matrix);
        return object;
    }
    // The callback gets a writer that already holds a 0 and the kind, and must return that same
    // content with its own values behind it, since the returned writer is what is stored.
    template <class Content> static void link(record_writer& object, std::string kind, Content content) {
        object.area("RM_one_complex_record_area", content(record_writer().i(0).c(std::move(kind))));
    }
    // Unigraphics V18 has one class for all of them.
    record_writer& add_component(std::string_view class_name, const std::string& rest, int subtype) {
        // Before version 19 the subtype is what tells a text (3) from a line (1), and class_name
        // and rest are not used. From 19 on the class tells them apart and the subtype is not
        // written.
        if (part.version < 19) return part.store(1).add("RM_entity").H().S(subtype);
        return part.store(1).add(class_name).layout("H S $pen " + rest, {}, list_of<annotation_blocks>);
    }
    record_writer& add_text(const std::string& lines) {
        record_writer& text = add_component("ANN_TEXT_dim_or_main_text", "4f 3f $lettering 2b", 3);
        link(text, "EDTEXT", [&](record_writer out) { return out.s(lines + "\x03").i(0); });
        return text;
    }
    // The numbers are stored in another order since NX 8.
    void add_text_to(record_writer& object, const std::string& lines, double x, double y, double angle = 0) {
        record_writer& text = add_text(lines);
        link(object, "TXTBL1", [&](record_writer out) {
            out.d(x, y, angle, 3.5, 10, 4, 3.5, 1, 0, 1).r(text);
            // The pair 1, 14 stands last before version 29 and first from then on; 10, 11, 12 keep
            // their order.
            return part.version < 29 ? out.i(10, 11, 12, 1, 14) : out.i(1, 14, 10, 11, 12);
        });
    }
    void add_line_to(record_writer& object, std::string_view class_name, int code, std::initializer_list<double> values) {
        record_writer& line = add_component(class_name, "", 1);
        record_writer content;
        // The count has to match the doubles that follow, so it is taken from the list itself.
        content.i(0).b(1).i(values.size());
        for (double value : values) content.d(value);
        line.area("RM_double_record_area", content);
        link(object, "LINEBK", [&](record_writer out) { return out.r(line).i(code, 3); });
    }

    // A label whose leader ends on a hidden point, which was made from an object. The path of the leader stands in a component since NX 10.
    // It is named twice, and still is one leader.
    template <class Object> record_writer& add_label_on(const Object& touched) {
        return add("Annot::LabelObject", "$note d", {{"shown", stored_value::of({{"association", add_leader_on(touched)}})}});
    }
    template <class Object> record_writer& add_leader_on(const Object& touched) {
        // The leader's path is written either into the leader or into its component, so its layout
        // is kept apart from both.
        const std::string path =
            "[<_: >'end' O 2t r'point' r'attached to' i r h]'corners' d b'filled' d'length' d'angle' 3b'head' "
            "<LEADER_stub: O d'length' 2d d'offset' d h'side' 32+:h b'all around'>'stub' b ";
        auto add_object = [&](std::string_view name, std::string_view layout, stored_fields fields) -> record_writer& {
            return part.store(1).add(name).layout(layout, fields, list_of<annotation_blocks>);
        };
        // The chain runs from the leader's end over tie to the hidden point, and from there to the
        // touched object as the source of the point. A reader has to follow every step to learn
        // what the leader points at.
        stored_value made_from = stored_value::of("PointOnObject", {{"source", touched}});
        record_writer& hidden = part.store(1).add("POINT").layout(
            "$model_object 3d'position' $point_definition'made from'",
            {{"position", {4, 0, 0}}, {"status", 2}, {"made from", made_from}}, list_of<geometry_blocks>);
        record_writer& anchor = add_object("ASSOC_annotation_point", "2h 2r 3d'position' r", {{"position", {1, 8, 0}}});
        record_writer& corner =
            add_object("Annot::ScreenPositionAssociativity", "$associativity r 3d'position'", {{"position", {4, 8, 0}}});
        record_writer& tie = add_object("Annot::PointAssociativity", "$associativity r r'object'", {{"object", hidden}});
        stored_value end =
            stored_value::of({{"end", stored_value::of("LEADER_arrowhead", {})}, {"point", corner}, {"attached to", tie}});
        stored_fields fields = {
            {"corners", stored_value::list({stored_value::of({}), end})},
            {"filled", 1},
            {"length", 2.5},
            {"angle", 30.0},
            {"head", {1, 0, 0}},
            {"stub", stored_value::of("LEADER_stub", {{"length", 1.0}, {"offset", 0.5}, {"side", 2}, {"all around", 1}})},
            {"anchor", anchor},
            {"display", part.version < 30 ? 0x0900 : 0x40800}};  // dashed and thick
        const bool is_in_component = part.version >= 32;
        // The component is written before the field that names it is put into the map, so it gets
        // the path values without a reference to itself. The leader then uses the same map, but
        // its layout names the component in place of the path.
        if (is_in_component) fields.emplace("component", add_object("Leader::PlainComponent", path + "$arrow", fields));
        record_writer& leader = add_object(
            "Leader::Plain", "H S D r'anchor' $arrow h 2b " + (is_in_component ? "3d 2r r'component' b" : path + "b"), fields);
        link_object(leader, 0x40010061, matrix);
        record_writer& reference = add_object("ANNOT_leader_ref", "r'leader' r", {{"leader", leader}});
        record_writer& named =
            add_object("Annot::LeaderAssociativity", "$associativity r'reference'", {{"reference", reference}});
        return add_object("Annot::Association", "[r]'items'", {{"items", {named, named}}});
    }

    part_writer part;
    // This refers to a record inside part, so a copy of the writer would still link to the matrix
    // of the writer it was copied from.
    record_writer& matrix;
};

}  // namespace voran
