/*
 * Connects the stored names of faceted models and their data to the classes that read them.
 * Several names differ only in the layout of their record, so the layout is a template argument
 * and one template serves them all. The models keep their levels and, if promoted, a source, while
 * points and topology are objects of their own, outside the facets family.
 */
#include "geometry/facets.h"
#include "geometry/geometry_blocks.h"
#include "object/object_class.h"
#include "voran/type.h"

namespace voran {
namespace {

// Nothing of this one is needed: the polygons name their model.
struct ug_facet_model final : ug_entity {
    // The fields are read without being stored.
    void read(record& in) override { in.read<"H S r">(); }
    bool include_in_type_index() const override { return false; }
};

// Each text makes a class of its own. Single and double precision records differ only in the text,
// and both end in the same lists of doubles.
template <fixed_text text> struct stored_facet_points final : ug_facet_points {
    void read(record& in) override { in.read<text, geometry_blocks>(vertices, normals); }
};

// Only the levels are kept, and the other fields are read to get past them.
template <fixed_text text> struct stored_faceted_model final : ug_faceted_model {
    void read(record& in) override { in.read<text, geometry_blocks>(levels); }
};
struct promoted_polygons final : ug_faceted_model {
    void read(record& in) override {
        // The source stands in different places, depending on the version. The ranges 20-24 and
        // 25-27 do not overlap, so at most one of the two reads fills it. The order of the reads
        // follows the record and cannot be changed.
        in.read<"H S D 20-24:(b i r 2h 3b r'source' r)">(source);
        in.read<"25+:(i 28+:2h 3b 28+:d [$level_of_detail]'levels' r i) 25-27:r'source'", geometry_blocks>(levels, source);
    }
};
struct promoted_jt_body final : ug_faceted_model {
    void read(record& in) override {
        in.read<"H S D i 28+:2h 3b [$level_of_detail]'levels' s 26+:r i r'source' r", geometry_blocks>(levels, source);
    }
};

// Rows with -1 have no type code for the host. The four data rows also have family::none, so
// loading the facets family does not name them.
constexpr object_class rows[] = {
    {"FACET_model", -1, family::facets, make<ug_facet_model>},
    {"FACET_topology", UG_TYPE_FACETED_MODEL, family::facets,
     make<stored_faceted_model<"H S D 20-24:(b i r 2h 3b) 25+:(i 28+:2h 3b 28+:d [$level_of_detail]'levels' r i)">>},
    {"FACET_promoted_topology", UG_TYPE_FACETED_MODEL, family::facets, make<promoted_polygons>},
    {"Facet::JT::Body Facet::JT::InteropBody", UG_TYPE_FACETED_MODEL, family::facets,
     make<stored_faceted_model<"H S D i 28+:2h 3b [$level_of_detail]'levels' s 26+:r i">>},
    {"Facet::JT::PromotedBody", UG_TYPE_FACETED_MODEL, family::facets, make<promoted_jt_body>},
    {"Facet::JT::BodyPartition", -1, family::facets, make<ug_facet_partition>},
    {"FACET_float_model_data", -1, family::none, make<stored_facet_points<"$facet_data [f]'vertices' [f]'normals' [f]">>},
    {"FACET_double_model_data", -1, family::none, make<stored_facet_points<"$facet_data [d]'vertices' [d]'normals' [d]">>},
    {"FACET_short_topology_data", -1, family::none, make<stored_facet_topology<false>>},
    {"FACET_int_topology_data FACET_topology_data", -1, family::none, make<stored_facet_topology<true>>},
};

}  // namespace

// Needs extern for the same reason as any const shared between files, and refers to the static
// rows without copying them.
extern const std::span<const object_class> facet_classes = rows;

}  // namespace voran
