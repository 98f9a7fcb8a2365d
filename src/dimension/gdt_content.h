#pragma once

#include "dimension/tolerance.h"

#include <deque>

namespace voran {

struct ug_tol_feature;

// What hosts are told about a feature, made from all that it names.
struct gdt_content {
    explicit gdt_content(const ug_tol_feature& feature);

    std::vector<std::int32_t> kinds;
    std::vector<UG_GDT_KIND_TEXT> kind_texts;
    std::vector<std::string> frame_lines;  // those of its frames
    std::array<std::vector<std::string>, 4> texts;

    // Null for a tolerance that the feature does not have. A fit and a directed dimension share their limits with the size when they
    // stand in the feature itself.
    UG_TOL_LIMIT_RECORD* size = nullptr;
    std::optional<UG_TOL_DIRECTED_RECORD> directed;
    std::optional<UG_TOL_FIT_RECORD> fit;
    std::optional<UG_TOL_DEPTH_RECORD> depth;
    std::optional<UG_TOL_THREAD_RECORD> thread;

    UG_GDT_FEATURE_DEFINITION definition{};

private:
    void add_text(std::int32_t kind, std::string text);
    void add_frames();
    void add_tolerance(const feature_tolerance& tolerance, const ug_entity& owner, bool is_own);
    void add_shown_values();
    void add_datums();
    void add_faces();
    void define();

    const ug_tol_feature& feature_;
    std::deque<std::string> strings_;
    std::deque<UG_TOL_LIMIT_RECORD> limits_;
    UG_TOL_LIMIT_RECORD* directed_limits_ = nullptr;
    std::vector<std::int32_t> face_tags_;
    std::array<UG_GDT_FACE_LIST, 2> face_lists_{};
};

}  // namespace voran
