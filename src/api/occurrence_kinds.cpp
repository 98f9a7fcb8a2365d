/*
 * Lets a component show objects as occurrences of their originals. occurrence_in looks for one in
 * the component's map and otherwise goes through the kinds table until a maker accepts the
 * original; the result is kept in the map for later calls. An occurrence answers through the
 * Answers base bound to the original, and overrides what differs in an assembly. A body_occurrence
 * comes back to occurrence_in for its faces, edges, linked bodies and faceted model. The kind set
 * there is needed later by GetOwningFeatures and GetFeatures.
 */
#include "annotation/annotation.h"
#include "assembly/occurrence.h"
#include "assembly/promotion.h"
#include "dimension/dimension.h"
#include "geometry/body.h"
#include "geometry/conics.h"
#include "geometry/curves.h"
#include "geometry/datums.h"
#include "geometry/facets.h"
#include "geometry/points.h"
#include "object/guard.h"
#include "part/part.h"

#include <unordered_set>

namespace voran {
namespace {

// An occurrence answers what the original answers, except for what the kinds below answer themselves.
template <class Object, class Answers> struct occurrence_of : ug_occurrence, Answers {
    occurrence_of(ug_component& component, Object& original) : ug_occurrence(component, original), Answers(original) {}
};

// Faces and edges of an occurrence don't lead back to it.
struct face_occurrence final : occurrence_of<ug_face, face_answers> {
    using occurrence_of::occurrence_of;
    UG_ENTITY* GetBody() override { return nullptr; }
    std::uint32_t GetFeatureId() override { return UINT32_MAX; }
    // Succeeds with a null list, so VORAN_OK alone doesn't tell that there is one.
    VORAN_ERROR GetGdtObjects(UG_ITERATOR*& list) override {
        list = nullptr;
        return VORAN_OK;
    }
};

struct edge_occurrence final : occurrence_of<ug_edge, edge_answers> {
    using occurrence_of::occurrence_of;
    UG_ENTITY* GetBody() override { return nullptr; }
};

struct faceted_model_occurrence final : occurrence_of<ug_faceted_model, faceted_model_answers> {
    using occurrence_of::occurrence_of;
    VORAN_ERROR GetLabelEntity(std::int32_t group, std::int32_t index, UG_COLOR*& colour) override {
        // The original is asked first, so a group or index that it refuses keeps its error. A
        // colour of the occurrence itself then replaces that of whichever label was asked for.
        VORAN_ERROR error = faceted_model_answers::GetLabelEntity(group, index, colour);
        if (error == VORAN_OK && has_own_colour) colour = GetColorEntry();
        return error;
    }
};

struct promotion_occurrence final : occurrence_of<ug_promotion, promotion_answers> {
    using occurrence_of::occurrence_of;
    UG_ENTITY* GetSourceComponent() override {
        // The path of the source component is looked up anew from this occurrence's component,
        // which gives the counterpart below that component. Null without a source.
        const auto* source = promotion_.link<ug_component>(promotion_.source_component);
        return when_active<UG_ENTITY*>(source ? component.find(source->path()) : nullptr);
    }
};

struct body_occurrence final : occurrence_of<ug_solid, body_answers> {
    body_occurrence(ug_component& component, ug_solid& original) : occurrence_of(component, original), body(original) {}

    UG_ITERATOR* GetFaces() override {
        return list(faces, [&] { return body.faces.objects; });
    }
    UG_ITERATOR* GetEdges() override {
        return list(edges, [&] { return body.edges.objects; });
    }
    // Count and items come from the same kept list, so an index stays good between calls.
    std::int32_t GetLinkedModelCount() override { return list_linked()->GetCount(); }
    UG_ENTITY* GetLinkedModel(std::int32_t index) override { return list_linked()->GetItem(index); }
    UG_ENTITY* GetFacetedModel() override {
        // The model of the original is turned into its occurrence, so that the host stays within
        // the component.
        auto* model = dynamic_cast<ug_entity_details*>(body_answers::GetFacetedModel());
        return guarded_answer([&] { return model ? occurrence_in(component, *model) : nullptr; });
    }
    UG_ENTITY* GetDisplayMaterial() override {
        // A material set for the occurrence in change goes before that of the original.
        UG_ENTITY* own = change ? object_of_family(*change, change->display_material, family::display_materials) : nullptr;
        return own ? own : body_answers::GetDisplayMaterial();
    }
    UG_ENTITY* GetDisplayTexture() override {
        UG_ENTITY* own = change ? object_of_family(*change, change->display_texture, family::display_textures) : nullptr;
        return own ? own : body_answers::GetDisplayTexture();
    }

private:
    using occurrence_list = topology_list<ug_occurrence>;
    // A list is made once, when the host asks for it.
    template <class Find> UG_ITERATOR* list(std::unique_ptr<occurrence_list>& known, Find find_originals) {
        // Given out when the list can't be made, so the host gets an empty list and not null.
        static occurrence_list none;
        UG_ITERATOR* found = &none;
        guarded([&] {
            throw_error(check_document_active());
            std::scoped_lock hold(part->lock);
            if (!known) {
                // Filled aside and moved over at the end: if making an occurrence throws halfway,
                // known stays null and the next call starts afresh.
                auto made = std::make_unique<occurrence_list>();
                // occurrence_in takes component.part->lock while part->lock is held. It returns
                // null for an original that no kind accepts, so faces, edges and bodies need their
                // entries in kinds.
                for (ug_entity_details* original : find_originals()) made->objects.push_back(occurrence_in(component, *original));
                known = std::move(made);
            }
            found = known.get();
        });
        return found;
    }
    UG_ITERATOR* list_linked() {
        return list(linked, [&] {
            const std::vector<ug_solid*>& neighbours = body.exact_geometry().holder().all_bodies;
            // Without neighbours there is no need to gather what the component shows.
            if (neighbours.empty()) return std::vector<ug_entity_details*>();
            const std::vector<ug_entity_details*> bodies = shown_objects(component, UG_TYPE_BODY);
            // A set, as each neighbour is looked up in it; the loop goes through neighbours and so
            // keeps their order.
            const std::unordered_set<const ug_entity_details*> shown(bodies.begin(), bodies.end());
            std::vector<ug_entity_details*> found;
            for (ug_solid* other : neighbours)
                if (shown.contains(other)) found.push_back(other);
            return found;
        });
    }

    ug_solid& body;
    // Null until first asked for, then kept as long as the occurrence, since the host holds
    // pointers to them.
    std::unique_ptr<occurrence_list> faces, edges, linked;
};

template <class Occurrence, class Object>
std::unique_ptr<ug_occurrence> make_as(ug_component& component, ug_entity_details& original) {
    auto* object = dynamic_cast<Object*>(&original);
    // Null when the original is of another class, which sends occurrence_in on to the next entry
    // of the same type. The three conic entries are told apart in this way.
    return object ? std::make_unique<Occurrence>(component, *object) : nullptr;
}
template <class Object, class Answers> constexpr auto make_of = make_as<occurrence_of<Object, Answers>, Object>;

}  // namespace

// The objects that components show, and what else an occurrence has from its original.
enum { has_subtype = 1, has_owners = 2, has_features = 4 };
struct occurrence_kind {
    std::int32_t type;
    std::unique_ptr<ug_occurrence> (*make)(ug_component& component, ug_entity_details& original);
    // Flags from above, combined. For UG_TYPE_CSYS they are 1 | 2 = 3: the subtype is copied and
    // owning features come from the original, but 3 & 4 is 0, so GetFeatures falls back to the
    // base class.
    int inherited = 0;
};
constexpr occurrence_kind kinds[] = {
    {UG_TYPE_POINT, make_of<ug_point, point_answers>, has_owners | has_features},
    {UG_TYPE_LINE, make_of<ug_line, line_answers>, has_owners | has_features},
    {UG_TYPE_ARC, make_of<ug_arc, arc_answers>, has_owners | has_features},
    {UG_TYPE_CONIC, make_as<occurrence_of<ug_conic, ellipse_answers>, ug_ellipse>, has_subtype | has_owners | has_features},
    {UG_TYPE_CONIC, make_as<occurrence_of<ug_conic, parabola_answers>, ug_parabola>, has_subtype | has_owners | has_features},
    {UG_TYPE_CONIC, make_as<occurrence_of<ug_conic, hyperbola_answers>, ug_hyperbola>, has_subtype | has_owners | has_features},
    {UG_TYPE_BCURVE, make_of<ug_bcurve, bcurve_answers>, has_owners | has_features},
    {UG_TYPE_FACE, make_as<face_occurrence, ug_face>},
    {UG_TYPE_EDGE, make_as<edge_occurrence, ug_edge>},
    {UG_TYPE_ANNOTATION, make_of<ug_annotation, annotation_answers>, has_subtype},
    {UG_TYPE_DIMENSION, make_of<ug_annot_dimension, dimension_answers>, has_subtype},
    {UG_TYPE_CSYS, make_of<ug_csystem, csystem_answers>, has_subtype | has_owners},
    {UG_TYPE_PLANE, make_of<ug_plane, plane_answers>},
    {UG_TYPE_BODY, make_as<body_occurrence, ug_solid>, has_subtype | has_owners | has_features},
    {UG_TYPE_FACETED_MODEL, make_as<faceted_model_occurrence, ug_faceted_model>, has_subtype},
    {UG_TYPE_DATUM_AXIS, make_of<ug_daxis, daxis_answers>, has_owners},
    {UG_TYPE_DATUM_PLANE, make_of<ug_dplane, dplane_answers>, has_owners},
    {UG_TYPE_PROMOTION, make_as<promotion_occurrence, ug_promotion>},
};

ug_occurrence* occurrence_in(ug_component& component, ug_entity_details& original) {
    std::scoped_lock hold(component.part->lock);
    // Makes an empty entry for a new original. It stays empty if no kind fits, so null is returned
    // and the next call searches again.
    auto& known = component.occurrences[&original];
    for (const occurrence_kind& kind : kinds) {
        if (known || kind.type != original.type) continue;
        std::unique_ptr<ug_occurrence> made = kind.make(component, original);
        if (!made) continue;
        // Set before the occurrence is given out, as its feature methods read kind without a
        // check.
        made->kind = &kind;
        if (kind.inherited & has_subtype) made->subtype = original.subtype;
        known = std::move(made);
    }
    return static_cast<ug_occurrence*>(known.get());
}

// Kinds without has_owners, such as faces and dimensions, don't ask the original but give the base
// class's answer.
VORAN_ERROR ug_occurrence::GetOwningFeatures(UG_FEATURES*& table) {
    return kind->inherited & has_owners ? original.GetOwningFeatures(table) : ug_entity_details::GetOwningFeatures(table);
}

VORAN_ERROR ug_occurrence::GetFeatures(UG_FEATURE_ITERATOR*& list) {
    return kind->inherited & has_features ? original.GetFeatures(list) : ug_entity_details::GetFeatures(list);
}

}  // namespace voran
