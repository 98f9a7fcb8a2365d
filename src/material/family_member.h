#pragma once

#include "object/entity.h"
#include "voran/components.h"

namespace voran {

// What an assembly keeps about a member of a part family that it places: the family, and the values of the member.
struct ug_part_family_instance_intent final : ug_entity {
    void read(record& in) override;
    bool include_in_type_index() const override { return false; }
    // `template_part` holds the family.
    UG_FAMILY_MEMBER_DATA for_host(ug_part& template_part) const;

private:
    struct value {
        std::string text;
        ref column;
    };
    ref family_;
    std::vector<value> values_;
    std::vector<const char*> texts_;
};

// The template that a member of a part family was made from; null for other parts, and when its file is not found.
ug_part* family_template_of(ug_part& member);

}  // namespace voran
