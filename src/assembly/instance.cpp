/*
 * Reads instances, which place a part in an assembly, and the overrides of their positions, and
 * answers the host about an instance. Reading brings the layouts of many versions, some test
 * builds included, to the same fields. The part itself is not known from reading: place() sets it
 * later, and the answers about part, load status and reference set build on that.
 */
#include "assembly/instance.h"

#include "assembly/component.h"
#include "assembly/reference_sets.h"
#include "object/guard.h"
#include "part/document.h"

#include <algorithm>

namespace voran {

// Brings the matrix to a divisor of 1: with 2 at index 15 and 10 at index 3, index 3 becomes 5. A
// divisor of 0 leaves the position undivided and is replaced by 1 as well.
void divide_position(ug_matrix4X4& placement) {
    double& divisor = placement.values[15];
    if (divisor != 0)
        for (std::size_t i : {3, 7, 11}) placement.values[i] /= divisor;
    divisor = 1;
}

// Gives the number of a test build that has a layout of its own, else 0, which read() takes as the
// usual layout.
int test_build(const ug_part& part) {
    if (part.version() < 24 || part.version() > 25) return 0;
    auto is = [&](std::string_view builds) { return part.saved_by().is_one_of(builds); };
    if (is("5.0.0.6 5.0.0.10 5.0.0.16 5.0.0.17 5.0.0.18 5.0.0.19 5.0.0.20 5.0.0.21 5.0.0.22")) return 22;
    return is("5.0.0.23") ? 23 : is("5.0.0.24") ? 24 : 0;
}

void ug_instance::read(record& in) {
    in.read<"H S 16d'transform'">(transform.values);
    divide_position(transform);
    ref first_link;
    bool is_first_nx3 = in.version == 20 && part->saved_by().number == 21;  // its test builds store less
    if (int build = test_build(*part)) {
        build == 24 ? in.read<"r'first link' i">(first_link) : in.read<"r'first link' 3r">(first_link);
        in.read<"s'name' s'part id' s'reference set' r'part file'">(name, part_id, reference_set, part_link);
    } else {
        // The part file stands at different places of the record depending on the version, yet
        // ends up in the same link.
        in.read<
            "-20:@-20:r'part file' r'first link' -24:3r 25+:(r'part file' 2r) s'name' s'part id' s'reference set' "
            "21-24:r'part file' 25+:r'family member'">(part_link, first_link, name, part_id, reference_set, family_member);
    }
    // The first link has two uses: below version 25 it is the family member, and where no part
    // file is stored it also leads to the part.
    if (in.version < 25) family_member = first_link;
    if (part_link.index <= 0) part_link = first_link;
    // Nothing is kept of these fields, but they must be passed over for the flag behind them to be
    // read from the right place.
    if (!is_first_nx3) in.read<"15+:(s 18-20:s 2r i 16+:r 16-19:r)">();
    in.read<"15+:(-27:h b b'flag')">(flag);
}

void ug_instance::place(const placed_part& found) {
    // A new value gets a new object that the part keeps; the old one is not written to, and an
    // equal value changes nothing.
    if (found != placed()) placed_ = part->keep(std::make_unique<placed_part>(found));
}

UG_PART* ug_instance::GetPart() { return check_document_active() == VORAN_OK ? placed().answers() : nullptr; }
UG_PART* ug_instance::GetOwningPart() { return when_active(part->answers()); }
UG_COMPONENT* ug_instance::GetComponent() { return when_active(component); }
VORAN_ERROR ug_instance::GetLoadStatus() {
    return guarded([&] { throw_error(when_active(placed().status(), VORAN_DOCUMENT_NOT_ACTIVE)); });
}

// Inside of a sub-assembly the reference set of the sub-assembly decides.
UG_REFERENCE_SET* ug_instance::GetReferenceSet() {
    // Loaded once, so that the test and the use below see the same pointer even if it is replaced
    // meanwhile.
    const std::string* in_list = part->is_root() ? nullptr : reference_set_in_list.load();
    return guarded_answer([&]() -> UG_REFERENCE_SET* {
        const ug_part* shown = check_document_active() == VORAN_OK ? placed().get() : nullptr;
        return shown ? &choose_reference_set(*shown, in_list ? *in_list : reference_set) : nullptr;
    });
}

void ug_instance_override::read(record& in) {
    std::vector<ref> objects;
    in.read<"2h 16d'transform' 16d [r]'instances'">(transform.values, objects);
    for (ref object : objects) {
        // Collects tags, not pointers: for a reference entity the tag that it holds, for an
        // instance found by the link its own. Other objects are skipped.
        if (const reference_entity* other = store->get_reference_entity(object))
            instances.push_back(static_cast<std::uint32_t>(other->tag));
        else if (const auto* instance = link<ug_instance>(object)) instances.push_back(static_cast<std::uint32_t>(instance->tag));
    }
}

}  // namespace voran

UG_INSTANCE* UG_INSTANCE::cast(UG_ENTITY* entity) { return voran::cast_active<UG_INSTANCE>(entity); }
