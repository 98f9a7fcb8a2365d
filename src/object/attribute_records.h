#pragma once

#include "object/attribute.h"

#include <map>
#include <span>

namespace voran {

using attribute_list = std::vector<const ug_attr*>;

// The title, also when only a description or a definition has it; empty for none.
std::string_view title_of(const ug_attr& attribute);

// Attributes of several objects, each title once, in the order of titles. Those without a title are left out.
class attributes_by_title {
public:
    // Of two with the same title the last one counts, whatever stood there before.
    void replace(std::span<const ug_attr> attributes);
    // Titles that stand there already are kept.
    void add(std::span<const ug_attr> attributes);
    attribute_list list() const;

private:
    std::map<std::string_view, const ug_attr*> by_title_;
};

// What the host gets. It frees the texts, and the array.
UG_OBJECT_ATTRIBUTE host_attribute(const ug_attr& attribute);
UG_OBJECT_ATTRIBUTE* host_attributes(const attribute_list& attributes);

}  // namespace voran
