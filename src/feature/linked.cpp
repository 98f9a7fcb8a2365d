/*
 * Reads the records of copied bodies and finds the bodies they came from. For a link, copied_body
 * gives a linked_source with file names and a tag, and find_linked_body tries them on the parts of
 * the document. For a promotion, find_promoted_body goes from body to body down the components.
 * IsLinked looks for a linking feature among those of a body.
 */
#include "feature/linked.h"

#include "assembly/component.h"
#include "assembly/promotion.h"
#include "feature/feature_blocks.h"
#include "feature/feature_table.h"
#include "geometry/body.h"
#include "part/document.h"
#include "reader/text.h"

#include <unordered_set>

// Copies of bodies: linked, extracted and promoted ones.
namespace voran {
namespace {

// All texts of the link that name a file, in their order.
std::vector<std::string> files_of(const cached_link& link) {
    std::vector<std::string> files;
    // A slash or backslash is what marks a file: "parts/wheel.prt" is taken, "wheel.prt" alone is
    // not.
    auto take = [&](const std::string& text) {
        if (text.find_first_of("/\\") != text.npos) files.push_back(text);
    };
    auto take_all = [&](const std::vector<std::string>& texts) { std::ranges::for_each(texts, take); };
    // The order counts, because find_linked_body stops at the first file that leads to a body.
    for (const auto* texts : {&link.parts, &link.features, &link.objects}) take_all(*texts);
    for (const auto* text : {&link.context, &link.arrangement, &link.time_stamp}) take(*text);
    std::vector<cached_attributes> all = link.attributes;
    all.push_back(link.link_attributes);
    for (const cached_attributes& attributes : all) {
        take_all(attributes.titles);
        take_all(attributes.values);
    }
    return files;
}

// Extracted and promoted bodies have the same record as linked ones.
template <fixed_text more> struct copied_body final : feature_parameters, gives<linked_source>, copied_topology {
    body_copy copy;

    void read(record& in) override {
        in.read<"$copy'copy' r", feature_blocks>(copy);
        // Reads on from where the common fields end. What the class has in addition is passed
        // over, not kept.
        in.read<more>();
    }
    void connect() override { feature->tell(feature->target<ug_solid>(feature->tail.result)); }

    const std::vector<pair>& faces() const override { return copy.faces; }
    const std::vector<pair>& edges() const override { return copy.edges; }

    bool give(linked_source& source) override {
        // Extracted and promoted bodies share this struct but have no linked source to give.
        if (feature->type_code != linked_body_feature) return false;
        source.files = files_of(copy.link.cached);
        // The last entry of the list goes before the single reference, which serves when the list
        // is empty. Without a reference entity the tag stays -1.
        ref body = copy.sources.empty() ? copy.source : copy.sources.back();
        if (const reference_entity* entity = feature->store->get_reference_entity(body)) source.tag = entity->tag;
        return true;
    }
};
template <fixed_text more> std::unique_ptr<feature_parameters> make() { return std::make_unique<copied_body<more>>(); }

constexpr parameter_class rows[] = {
    {"EXTRBDY_feature_parms PROM_feature_parms", make<"">},
    {"SPUNOUTLINE_parms", make<"[<SPUNOUTLINE_tracking: r i>] i r">},
};

}  // namespace

const std::span<const parameter_class> linked_parameters = rows;

UG_FEAT_LINKED_BODY find_linked_body(const ug_part& user, const linked_source& source) {
    for (const std::string& file : source.files) {
        // The search is by file name without the folders. A part that isn't found or ready, or has
        // no body under the tag, just leads on to the next file.
        ug_part* part = user.document().find_part(std::string(file_name(file)));
        object_store* model = part && part->ensure_ready() == VORAN_OK ? part->store(store_kind::model) : nullptr;
        if (auto* body = model ? dynamic_cast<UG_BODY*>(model->get_object_by_tag(source.tag)) : nullptr)
            return {part->answers(), body};
    }
    return {};
}

// Pass an empty path: instances are appended in the order met, starting at the promoted body, and
// a failure clears the whole list. A body without a promotion is returned at once and adds
// nothing.
ug_solid* find_promoted_body(const ug_feature_record& feature, std::vector<ug_entity*>& path) {
    auto* body = feature.target<ug_solid>(feature.tail.result);
    std::unordered_set<const ug_solid*> met;
    // The set ends the walk if the promotions lead back to a body already met; the result is then
    // null.
    while (body && met.insert(body).second) {
        const auto* promotion = dynamic_cast<const ug_promotion*>(body->promotion);
        if (!promotion) return body;
        const auto* component = promotion->link<ug_component>(promotion->source_component);
        if (component && component->place().instance) path.push_back(component->place().instance);
        body = promotion->find_source();
    }
    path.clear();
    return nullptr;
}

// A body that came from another part by a link
std::int32_t body_answers::IsLinked() {
    UG_FEATURES* features;
    // The answer has three values: -1 when the features can't be had, otherwise 1 or 0.
    if (GetFeatures(features) != VORAN_OK) return -1;
    return std::ranges::any_of(static_cast<ug_features*>(features)->listed.features,
                               [](const auto* feature) { return feature->type_code == linked_body_feature; });
}

}  // namespace voran
