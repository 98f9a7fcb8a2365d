#pragma once

#include "dimension/dimension_drawing.h"

namespace voran {

struct ug_gdt_instance;
struct ug_tol_datum_target_inst;
struct ug_tol_fcf;
struct ug_tol_feature;
struct ug_tol_ident_instance;
struct ug_tol_instance;

// What a tolerance feature is drawn of: a record for each dimension, frame or symbol that shows it, and their leaders.
class gdt_drawing {
public:
    // The lines are what the feature says in its frames.
    gdt_drawing(const ug_tol_feature& feature, const std::vector<std::string>& frame_lines);

    std::vector<UG_DIMENSION_RECORD> records;
    std::vector<UG_LEADER_BLOCK> leaders;

private:
    void add_leaders(const ug_gdt_instance& instance);
    void draw(const ug_tol_instance& instance);
    void draw(const ug_tol_ident_instance& instance);
    void draw(const ug_tol_datum_target_inst& instance);
    void draw(const ug_tol_fcf& frame);
    void add(UG_DIMENSION_RECORD record, text_list& texts, const ug_drawn_object& plane);
    void add(UG_DIMENSION_RECORD record, const ug_drawn_object& plane);

    const std::vector<std::string>& frame_lines_;
    std::deque<text_list> texts_;
    std::deque<std::vector<UG_TEXT_RECORD>> placed_texts_;
    std::deque<annotation_drawing> symbols_;
    std::deque<UG_DIMENSION_GEOMETRY> geometries_;
};

}  // namespace voran
