#pragma once

#include "annotation/associations.h"
#include "dimension/dimension_drawing.h"

// The text of a callout, as of a hole: a paragraph has lines, a line has elements, and an element shows a dimension with texts before and
// behind it. Since NX 9.
namespace voran {

struct ug_annot_dimension;

struct ug_annot_callout_dimobjtext final : ug_association_record {
    ref paragraph;
    void read(record& in) override { in.read<"2h 5d r'paragraph'">(paragraph); }
};
struct ug_annot_text_paragraph final : ug_association_record {
    std::vector<ref> lines;
    void read(record& in) override { in.read<"2h 7d [r]'lines' b">(lines); }
};
struct ug_annot_text_line final : ug_association_record {
    std::vector<ref> elements;
    void read(record& in) override { in.read<"2h 7d [r]'elements'">(elements); }
};
struct ug_annot_callout_dimobjelementtext final : ug_association_record {
    ref object_text;
    std::uint8_t flag = 0;
    void read(record& in) override { in.read<"2h 5d r'object text' b b'flag'">(object_text, flag); }
};
struct ug_annot_dimobjtext final : ug_association_record {
    std::array<ref, 3> texts;  // the dimension, what stands before it, and what stands behind it
    void read(record& in) override { in.read<"2h 5d 3r'texts'">(texts); }
};
struct ug_annot_simpletext final : ug_association_record {
    ref element;
    void read(record& in) override { in.read<"2h 5d r'element'">(element); }
};
struct ug_annot_textelement final : ug_association_record {
    vec3 position{};
    std::array<double, 2> sizes{};  // the height of the box, and the size of its letters
    std::vector<std::string> lines;
    void read(record& in) override {
        in.read<"2h 14d 3d'position' d 2d'sizes' 33+:d <SimpleTextContent: [s]'lines' [i] i 4h>">(position, sizes, lines);
    }
};

// The callout of a dimension as hosts get it: a line for each element.
class dimension_callout {
public:
    explicit dimension_callout(const ug_annot_dimension& dimension);
    dimension_callout(const dimension_callout&) = delete;

    std::vector<UG_CALLOUT_LINE_RECORD> lines;

private:
    void add(const ug_annot_callout_dimobjelementtext& element);
    void add_text(text_list& line, const ug_annot_simpletext& text, bool is_behind);

    const ug_annot_dimension& dimension_;
    std::deque<text_list> texts_;
};
dimension_callout& callout_of(const ug_annot_dimension& dimension);  // made once

}  // namespace voran
