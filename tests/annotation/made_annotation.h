#pragma once

#include "annotation/annotation_blocks.h"
#include "geometry/made_part.h"

namespace voran {

// An annotation that stands in the model, on a plane whose X axis points along Y.
struct annotation_writer {
    explicit annotation_writer(int version) : part{.version = version}, matrix(part.store(1).add("MATRIX").H().S()) {
        matrix.d(0, 1, 0, -1, 0, 0);
    }

    record_writer& add(std::string_view class_name, std::string_view rest, stored_fields common = {}, int status = 3) {
        record_writer& object = part.store(1).add(class_name);
        std::string layout = "$annotation'common' $hold " + std::string(rest);
        object.layout(layout, {{"common", stored_value::of(std::move(common))}, {"status", status}}, list_of<annotation_blocks>);
        link_object(object, 0x40010061, matrix);
        return object;
    }
    template <class Content> static void link(record_writer& object, std::string kind, Content content) {
        object.area("RM_one_complex_record_area", content(record_writer().i(0).c(std::move(kind))));
    }
    record_writer& add_text(const std::string& lines) {
        record_writer& text = part.store(1).add("ANN_TEXT_dim_or_main_text");
        text.layout("H S $pen 4f 3f $lettering 2b", {}, list_of<annotation_blocks>);
        link(text, "EDTEXT", [&](record_writer out) { return out.s(lines + "\x03").i(0); });
        return text;
    }
    // The numbers are stored in another order since NX 8.
    void add_text_to(record_writer& object, const std::string& lines, double x, double y, double angle = 0) {
        record_writer& text = add_text(lines);
        link(object, "TXTBL1", [&](record_writer out) {
            out.d(x, y, angle, 3.5, 10, 4, 3.5, 1, 0, 1).r(text);
            return part.version < 29 ? out.i(10, 11, 12, 1, 14) : out.i(1, 14, 10, 11, 12);
        });
    }
    void add_line_to(record_writer& object, std::string_view class_name, std::initializer_list<double> values) {
        record_writer& line = part.store(1).add(class_name).layout("H S $pen", {}, list_of<annotation_blocks>);
        record_writer content;
        content.i(0).b(1).i(values.size());
        for (double value : values) content.d(value);
        line.area("RM_double_record_area", content);
        link(object, "LINEBK", [&](record_writer out) { return out.r(line).i(0, 0); });
    }

    part_writer part;
    record_writer& matrix;
};

}  // namespace voran
