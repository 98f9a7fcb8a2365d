#pragma once

#include "annotation/annotation_drawing.h"
#include "voran/dimensions.h"

#include <deque>

namespace voran {

struct drawn_text;
struct ug_dimension;
struct ug_drawn_object;

UG_DIMENSION_GEOMETRY geometry_of(line_list& lines, association_list& associations);

// Texts as hosts get them, with what they point at.
class text_list {
public:
    void add(const ug_drawn_object& owner, const drawn_text& text);
    void add(const ug_drawn_object& owner, UG_TEXT_RECORD text, const std::vector<std::string>& lines);
    // In the order in which they are read, not in that of the file.
    void sort();

    std::vector<UG_TEXT_RECORD> records;

private:
    std::deque<std::string> texts_;
    std::deque<std::vector<UG_TEXT_LINE>> lines_;
};

// What a dimension is drawn of, as hosts get it.
class dimension_drawing {
public:
    dimension_drawing(const ug_dimension& dimension, bool has_height);
    dimension_drawing(const dimension_drawing&) = delete;

    UG_DIMENSION_RECORD record{};
    text_list texts;

private:
    void add_lines();
    void add_arrows();
    void add_arcs();
    void add_associations();
    void take_pens();

    const ug_dimension& dimension_;
    const bool has_height_;
    double height_ = 0;  // of all points
    UG_DIMENSION_GEOMETRY geometry_{};
    line_list lines_;
    std::vector<UG_ARROW_RECORD> arrows_;
    std::vector<UG_CIRCLE_RECORD> arcs_;
    association_list associations_;
};

}  // namespace voran
