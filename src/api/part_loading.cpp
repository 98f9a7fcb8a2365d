#include "assembly/assembly_tree.h"
#include "assembly/occurrence.h"
#include "assembly/promotion.h"
#include "assembly/reference_sets.h"
#include "drawing/view_bodies.h"
#include "geometry/topology.h"
#include "part/part.h"
#include "part/part_properties.h"

namespace voran {

// What happens in order when a part is loaded.
void ug_part::load() {
    auto open = file().source().keep_open();
    settle_version();
    file_records_of(*store(store_kind::model));  // while the file can be read: many answers need them
    if (has_features()) read_family(family::expressions);
    read_family(family::model);
    if (has_features()) read_family(family::directions);
    body_geometry_ = std::make_shared<parasolid_sections>(file(), version_);
    link_bodies(*this);
    hide_bodies_of_views(*this);
    entire_part_ = std::make_shared<ug_reference_set>(*this);
    if (is_assembly_) {
        read_family(family::assembly);
        open.reset();  // its components need many files
        assembly_ = build_assembly(*this);
        if (!assembly_) note_damage();  // its components can't be read
        link_occurrences(*this);
        show_promoted(*this);
    }
    properties_ = std::make_shared<part_properties>(*this);  // last: only a part that could be loaded has them
}

// When the parts of its components can be had later.
void ug_part::complete_assembly() {
    build_again(*this, *assembly_);
    show_promoted(*this);
}

}  // namespace voran
