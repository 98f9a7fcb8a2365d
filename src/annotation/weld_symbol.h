#pragma once

#include "object/attribute_records.h"
#include "voran/annotations.h"

#include <span>

namespace voran {

// What a weld symbol says stands in attributes of its annotation, such as "SIZE FOR TOP". The texts stay theirs.
class weld_symbol {
public:
    explicit weld_symbol(std::span<const ug_attr> attributes);
    weld_symbol(const weld_symbol&) = delete;

    UG_WELD_RECORD record{};

private:
    void take_text(std::string_view title, const char* value);
    void take_real(double value);
    void split_reference_text(std::int32_t count);

    double first_value_ = 0;
    const char* reference_text_ = nullptr;
    std::vector<std::string> lines_;
    std::vector<const char*> line_texts_;
};

}  // namespace voran
