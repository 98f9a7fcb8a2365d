#pragma once

#include "inspect.h"

// One line about a feature, made of parts that may be missing.
std::string joined(const std::vector<std::string>& parts);
std::string counted(std::int32_t count, const std::string& thing);  // "6 edges", "1 edge"
std::string counted(UG_ITERATOR* list, const std::string& thing);
// A value by its expression, as "25 mm (p7 = depth)".
std::string size_of(UG_FEATURES& features, const char* name, const std::string& unit);

struct feature {
    UG_FEATURES& all;
    std::uint32_t id;
    const length_unit& unit;
    std::uint32_t copy = id;  // in an array: it has the sizes of this feature, and a place of its own

    // "diameter 6.6 mm (p12 = hole)", and nothing for a size without a name
    std::string length(const std::string& title, const char* name) const { return size(title, name, unit.name); }
    std::string angle(const std::string& title, const char* name) const { return size(title, name, "degrees"); }
    std::string factor(const std::string& title, const char* name) const { return size(title, name, ""); }
    // Null for a size that is 0, where most features have none
    const char* if_any(const char* name) const { return name && all.GetParameters()->GetValue(name) != 0 ? name : nullptr; }
    // "at 12, 0, 8": where a point of the feature stands in the part
    std::string place(const double (&point)[3]) const;
    std::string place(const UG_FEAT_HEAD& head) const { return place(head.position); }

private:
    std::string size(const std::string& title, const char* name, const char* in_unit) const {
        return name ? title + ' ' + size_of(all, name, in_unit) : "";
    }
};

// The line of the first block that a feature has; empty when it has none of them.
template <class Line, class... Blocks>
std::string first_line(const feature& f, Line line, std::int32_t (UG_FEATURES::*... get)(std::uint32_t, Blocks&)) {
    std::string text;
    auto ask = [&]<class Block>(std::int32_t (UG_FEATURES::*get_block)(std::uint32_t, Block&)) {
        Block block{};
        if ((f.all.*get_block)(f.id, block) != 1) return false;
        text = line(f, block);
        return true;
    };
    (ask(get) || ...);
    return text;
}
