#include "assembly/instance.h"

#include "assembly/component.h"
#include "assembly/reference_sets.h"
#include "object/guard.h"
#include "part/document.h"

#include <algorithm>
#include <charconv>

namespace voran {

void divide_position(ug_matrix4X4& placement) {
    double& divisor = placement.values[15];
    if (divisor != 0)
        for (std::size_t i : {3, 7, 11}) placement.values[i] /= divisor;
    divisor = 1;
}

int test_build(const ug_part& part) {
    constexpr std::string_view word = "NX 5.0.0.";
    constexpr int first_builds[] = {6, 10, 16, 17, 18, 19, 20, 21, 22};
    if (part.version() < 24 || part.version() > 25 || !part.release().starts_with(word)) return 0;
    int build = 0;
    std::from_chars(part.release().data() + word.size(), part.release().data() + part.release().size(), build);
    if (std::ranges::find(first_builds, build) != std::end(first_builds)) return 22;
    return build == 23 || build == 24 ? build : 0;
}

void ug_instance::read(record& in) {
    in.read<"H S 16d'transform'">(transform.values);
    divide_position(transform);
    ref first_link;
    if (int build = test_build(*part)) {
        build == 24 ? in.read<"r i">() : in.read<"4r">();
        in.read<"s'name' s'part id' s'reference set' r'part file'">(name, part_id, reference_set, part_link);
    } else {
        in.read<
            "-20:r'part file' r'first link' -24:3r 25+:(r'part file' 2r) s'name' s'part id' s'reference set' "
            "21-24:r'part file' 25+:r'family member'">(part_link, first_link, name, part_id, reference_set, family_member);
    }
    if (in.version < 25) family_member = first_link;
    if (part_link.index <= 0) part_link = first_link;
    in.read<"15+:(s 18-20:s 2r i 16+:r 16-19:r -27:h b b'flag')">(flag);
}

UG_PART* ug_instance::GetPart() { return check_document_active() == VORAN_OK ? placed.answers() : nullptr; }
UG_PART* ug_instance::GetOwningPart() { return when_active(part->answers()); }
UG_COMPONENT* ug_instance::GetComponent() { return when_active(component); }
VORAN_ERROR ug_instance::GetLoadStatus() { return when_active(placed.status(), VORAN_DOCUMENT_NOT_ACTIVE); }

// Inside of a sub-assembly the reference set of the sub-assembly decides.
UG_REFERENCE_SET* ug_instance::GetReferenceSet() {
    const ug_part* shown = check_document_active() == VORAN_OK ? placed.get() : nullptr;
    const std::string* in_list = part->is_root() ? nullptr : reference_set_in_list.load();
    return guarded_answer([&]() -> UG_REFERENCE_SET* {
        return shown ? &choose_reference_set(*shown, in_list ? *in_list : reference_set) : nullptr;
    });
}

void ug_instance_override::read(record& in) {
    std::vector<ref> objects;
    in.read<"2h 16d'transform' 16d [r]'instances'">(transform.values, objects);
    for (ref object : objects) {
        if (const reference_entity* other = store->get_reference_entity(object))
            instances.push_back(static_cast<std::uint32_t>(other->tag));
        else if (const auto* instance = link<ug_instance>(object)) instances.push_back(static_cast<std::uint32_t>(instance->tag));
    }
}

}  // namespace voran

UG_INSTANCE* UG_INSTANCE::cast(UG_ENTITY* entity) { return voran::cast_active<UG_INSTANCE>(entity); }
