/*
 * Answers a host's questions about one part, from layers and fonts to assembly order. Simple
 * lookups go through ask, which readies the part by properties_of and turns a failure into 0,
 * false or null; calls that report an error run in guarded and clear their outputs first.
 * GetLayout and GetDisplayProperties share shown_, which is made on first use under part.lock.
 * Load notes whether the document refused it, and GetErrorCode reads that note. Many pointers
 * given out lead into the part's own data, while font names and view lists are copied with
 * host_copy.
 */
#include "api/part_answers.h"
#include "assembly/component.h"
#include "assembly/component_order.h"
#include "assembly/occurrence_lists.h"
#include "dimension/gdt_feature.h"
#include "drawing/view_bodies.h"
#include "feature/feature_point_sets.h"
#include "feature/feature_table.h"
#include "material/family_member.h"
#include "object/guard.h"
#include "object/host_memory.h"
#include "part/document.h"
#include "part/part_properties.h"
#include "reader/text.h"

#include <algorithm>

namespace voran {
namespace {

// Inclusive, and a layer's number is its index, so the tables of layers need 257 places with 0
// among them.
constexpr std::uint32_t last_layer = 256;

// Throws what keeps the part from answering.
part_properties& properties_of(ug_part& part) {
    // Must come first: properties() is dereferenced below without a check, on the word of
    // ensure_ready.
    throw_error(part.ensure_ready());
    return *part.properties();
}

// What `get` finds in a part that can be asked, else 0, false or null.
template <class Get> auto ask(ug_part& part, Get get) {
    return guarded_answer([&] { return get(properties_of(part)); });
}

// The first object of that name, class by class.
ug_entity* find_named(ug_part& part, std::initializer_list<std::string_view> classes, std::string_view name) {
    auto objects = part.read_objects<ug_entity_details>(classes);
    auto found = std::ranges::find(objects, name, &ug_entity_details::name);
    // An empty name gives null; otherwise the first object without a name would match it.
    return found == objects.end() || name.empty() ? nullptr : *found;
}

bool has_class(ug_part& part, store_kind kind, std::string_view name) {
    // The properties aren't used, but ask makes sure that the part is ready before its store is
    // looked at. A part without that store answers false.
    return ask(part, [&](part_properties&) {
        const object_store* objects = part.store(kind);
        return objects && objects->classes().find_class(name);
    });
}

// Serves both sketch colours; which picks the member that holds the colour's index.
VORAN_ERROR give_sketch_colour(ug_part& part, std::int32_t ug_sketch_colours::*which, UG_COLOR** colour) {
    if (!colour) return VORAN_INVALID_PARAMETER;
    *colour = nullptr;
    return guarded([&] {
        throw_error(part.ensure_ready());
        // Asked after ensure_ready, so that a part that can't be read reports its own error and
        // not one about its version.
        if (part.version() < 19) throw VORAN_VERSION_NOT_APPLICABLE;
        // A part without stored preferences gets the colour with index 0.
        const auto* colours = part.last_object<ug_sketch_colours>({"RM_sketch_color_prefs", "Sketch::Colors"});
        *colour = part.colour(colours ? static_cast<std::size_t>(colours->*which) : 0);
    });
}

}  // namespace

// The answers refer to the part and don't own it, so the part has to outlive them.
std::shared_ptr<UG_PART> make_answers(ug_part& part) { return std::make_shared<part_answers>(part); }

// The path is widened once here, so GetFilePath can give out a pointer that lasts as long as the
// answers and needs no loaded part.
part_answers::part_answers(ug_part& part) : part(part), path_(wide(part.path())) {}

// Needs a ready part, as properties() is dereferenced. display is built from layout and so has to
// come after it.
part_answers::shown_views::shown_views(ug_part& part) : layout(part), display(part, *part.properties(), layout) {}

// Both callers here come through ask, which makes sure of the properties that the constructor
// needs. Once made, the views stay in place, so pointers to them remain good while the answers
// live.
part_answers::shown_views& part_answers::shown() {
    std::scoped_lock hold(part.lock);
    if (!shown_) shown_.emplace(part);
    return *shown_;
}

bool part_answers::IsAssembly() { return part.when_active(part.is_assembly()); }
bool part_answers::IsRootPart() { return part.when_active(part.is_root()); }
bool part_answers::IsDocumentActive() { return part.document().is_active(); }
// Not a plain look at a flag: ensure_ready is run, and a part that it reports an error for counts
// as not loaded.
bool part_answers::IsLoaded() { return part.ensure_ready() == VORAN_OK; }
const wchar_t* part_answers::GetFilePath() { return path_.c_str(); }

VORAN_ERROR part_answers::GetErrorCode() {
    VORAN_ERROR error = part.error();
    // The document is checked again instead of repeating the refusal, so the error goes away once
    // the document has become active.
    if (error == VORAN_OK && was_refused_) error = part.check_document_active();
    if (error == VORAN_OK) error = guarded([&] { part.meet_components(); });  // memory may have run out in Load
    // Damage comes last, as the part can still answer with what is whole; the errors above go
    // before it.
    return error == VORAN_OK ? part.damage() : error;
}

void part_answers::Load(VORAN_OPTIONS options) {
    // Set by each call, so a later Load that is let through clears an earlier refusal. A refused
    // call leaves the document untouched.
    was_refused_ = !part.document().is_active();
    if (was_refused_) return;
    guarded([&] {
        part.document().load_again(options);
        part.ensure_loaded();
    });
}

// --- Layers, colours, fonts

bool part_answers::IsLayerUsed(std::uint32_t layer) {
    // The limit is tested before the table is read. Layer 0 is let through here, while
    // GetLayerStatus calls it unknown.
    return ask(part, [&](part_properties& p) { return layer <= last_layer && p.settings.visible[layer]; });
}

std::uint32_t part_answers::GetLayerStatus(std::uint32_t layer) {
    const part_properties* p = part.ready_properties();
    if (!p || layer == 0 || layer > last_layer) return UG_LAYER_UNKNOWN;
    // The work layer is tested first and is reported as such even if its visible flag is off. For
    // other layers, selectable counts only when visible: off and selectable gives
    // UG_LAYER_INVISIBLE.
    if (layer == p->settings.work_layer) return UG_LAYER_WORK;
    if (!p->settings.visible[layer]) return UG_LAYER_INVISIBLE;
    return p->settings.selectable[layer] ? UG_LAYER_SELECTABLE : UG_LAYER_VISIBLE;
}

UG_LAYOUT* part_answers::GetLayout() {
    return ask(part, [&](part_properties&) { return &shown().layout; });
}

UG_VISIBLE_LAYERS_IN_VIEW* part_answers::GetVisibleLayersInView(const char* view) {
    return ask(part, [&](part_properties& p) {
        // A null name takes the way of a name that isn't found, since a string_view can't be made
        // from null.
        auto found = view ? p.visible_layers.find(std::string_view(view)) : p.visible_layers.end();
        return found == p.visible_layers.end() ? nullptr : &found->second;
    });
}

std::uint32_t part_answers::GetNumLayerCategories() {
    return ask(part, [](part_properties& p) { return static_cast<std::uint32_t>(p.layer_categories.size()); });
}

UG_LAYER_CATEGORY* part_answers::GetLayerCategory(std::uint32_t index) {
    // Indexes start at 0; one past the end gives null. The pointer leads into the part's own list.
    return ask(part,
               [&](part_properties& p) { return index < p.layer_categories.size() ? &p.layer_categories[index] : nullptr; });
}

UG_DEFAULT_SETTINGS* part_answers::GetTypeSettings(std::uint32_t type) {
    return ask(part, [&](part_properties& p) { return p.settings_of(static_cast<std::int32_t>(type)); });
}

UG_COLOR* part_answers::GetColor(std::uint32_t index) { return part.ensure_ready() == VORAN_OK ? part.colour(index) : nullptr; }

// The colours up to Unigraphics V16 are 16, besides the background.
UG_COLOR** part_answers::GetColorTable(std::uint32_t& count) {
    count = 0;
    part_properties* p = part.ready_properties();
    // Read after ready_properties, so that the version is that of a part already readied.
    std::uint32_t size = part.version() < 17 ? 16 : 217;
    // A palette that is too short is not given at all, and count stays 0. A longer one is given
    // with the fixed size: version 16 with 217 colours still reports 16.
    if (!p || p->palette.size() < size) return nullptr;
    count = size;
    return p->palette.data();
}

std::uint32_t part_answers::GetNumFonts() {
    return ask(part, [](part_properties& p) { return static_cast<std::uint32_t>(p.fonts.size()); });
}

VORAN_ERROR part_answers::GetFont(std::int32_t number, char*& name, std::uint32_t& kind) {
    name = nullptr, kind = 0;
    return guarded([&] {
        const std::vector<text_font>& fonts = properties_of(part).fonts;
        // Font numbers start at 1. With three fonts, 1 to 3 lead to fonts[0] to fonts[2], while 0
        // and 4 are refused.
        if (number < 1 || static_cast<std::size_t>(number) > fonts.size()) throw VORAN_INVALID_PARAMETER;
        const text_font& font = fonts[static_cast<std::size_t>(number) - 1];
        name = host_copy(font.name);
        // Before version 28 the kind is 0 whatever is stored. Later, a kind above 2 is cut to 2,
        // so 5 becomes 2.
        kind = part.version() < 28 ? 0 : std::min(static_cast<std::uint32_t>(font.kind), 2u);
    });
}

VORAN_ERROR part_answers::GetSketchColor1(UG_COLOR** colour) {
    return give_sketch_colour(part, &ug_sketch_colours::first, colour);
}
VORAN_ERROR part_answers::GetSketchColor2(UG_COLOR** colour) {
    return give_sketch_colour(part, &ug_sketch_colours::second, colour);
}

// --- Settings

UG_PART_DISPLAYPROPERTIES* part_answers::GetDisplayProperties() {
    return ask(part, [&](part_properties&) { return &shown().display; });
}

UG_FILE_PROPERTIES* part_answers::GetFileProperties() {
    return ask(part, [](part_properties& p) { return &p.file; });
}

UG_SAVE_HISTORY* part_answers::GetSaveHistory() {
    return ask(part, [](part_properties& p) { return &p.history; });
}

UG_EXPRESSIONS* part_answers::GetExpressions() {
    return ask(part, [&](part_properties&) -> UG_EXPRESSIONS* {
        // The units are loaded before ug_expressions is built from the part; keep this order.
        part.load_family(family::units);
        return &part.known<ug_expressions>([&] { return std::make_unique<ug_expressions>(part); });
    });
}

double part_answers::GetBaseParameter1() {
    // The error is passed over: if there are properties, their tolerance is given even for a part
    // that ask would turn down. Null properties give 0.
    part.ensure_ready();
    return part.properties() ? part.properties()->settings.distance_tolerance : 0;
}

double part_answers::GetBaseParameter2() {
    part.ensure_ready();
    return part.properties() ? part.properties()->settings.angle_tolerance : 0;
}

void part_answers::GetBaseParameter3(double& density, std::uint32_t& unit) {
    density = 0, unit = 0;
    const part_properties* p = part.ready_properties();
    if (!p) return;
    density = p->settings.density;
    unit = p->settings.density_unit;
}

VORAN_ERROR part_answers::GetBaseParameterFlag(std::uint8_t& flag) {
    // ask drops the error and leaves 0 in flag, so ensure_ready is asked once more for the code to
    // return.
    flag = ask(part, [](part_properties& p) { return p.settings.flag; });
    return part.ensure_ready();
}

// --- What hangs on the part itself

std::uint32_t part_answers::GetNumAttributes() {
    return ask(part, [](part_properties& p) { return static_cast<std::uint32_t>(p.attributes.size()); });
}

VORAN_ERROR part_answers::GetAttribute(std::int32_t index, UG_OBJECT_ATTRIBUTE& attribute) {
    attribute = {};
    return guarded([&] {
        const attribute_list& all = properties_of(part).attributes;
        // Indexes start at 0, unlike font numbers. On a refused index the attribute stays cleared.
        if (index < 0 || static_cast<std::size_t>(index) >= all.size()) throw VORAN_INVALID_PARAMETER;
        attribute = host_attribute(*all[static_cast<std::size_t>(index)]);
    });
}

UG_PART_ATTRIBUTES** part_answers::GetPartAttributes(std::uint32_t& count) {
    count = 0;
    return ask(part, [&](part_properties& p) {
        // Set together with the pointer, so a part that can't be asked leaves count at 0 beside
        // null.
        count = static_cast<std::uint32_t>(p.text_list.size());
        return p.text_list.empty() ? nullptr : p.text_list.data();
    });
}

UG_MATRIX4X4* part_answers::GetMatrix() {
    // The matrix given is what the properties hold as box.
    return ask(part, [](part_properties& p) { return &p.box; });
}

void part_answers::GetRealSetting(double& mass, std::uint8_t& is_stored) {
    mass = 0, is_stored = 0;
    const part_properties* p = part.ready_properties();
    if (!p) return;
    const stored_mass_properties* stored = p->mass();
    mass = stored ? stored->values.mass : 0;
    // Tells a stored mass of 0 from no stored mass, as both give 0 in mass.
    is_stored = stored != nullptr;
}

VORAN_ERROR part_answers::GetPartAttributeBlock(UG_MASS_PROPERTIES& properties) {
    properties = {};
    return guarded([&] {
        // Without stored values the call succeeds and properties stay zeroed; an error means that
        // the part couldn't be asked.
        if (const stored_mass_properties* stored = properties_of(part).mass()) properties = stored->values;
    });
}

VORAN_ERROR part_answers::GetDefaultReferenceSet(UG_DEFAULT_REFERENCE_SET& sets) {
    sets = {};
    return guarded([&] {
        part_properties& properties = properties_of(part);
        // Succeeds with both sets empty.
        if (!properties.attribute_record) return;
        const stored_mass_properties* stored = properties.mass();
        // An assembly may do without stored values: it goes on with the component set alone.
        // Another part has nothing to offer then.
        if (!stored && !part.is_assembly()) throw VORAN_NO_DEFAULT_REFERENCE_SET;
        std::string_view component_set = stored ? std::string_view(stored->component_set) : "";
        // With an empty stored name the set called AllComponents is looked for; null if the part
        // has none of that name.
        sets.component_set = find_named(part, {"CSET"}, component_set.empty() ? "AllComponents" : component_set);
        // The test for null has to stay in front, as stored is read next. A reference set stored
        // as "ENTIRE PART" leaves reference_set null, and the call succeeds.
        if (!stored || equal_ignoring_case(stored->reference_set, "Entire Part")) return;
        sets.reference_set = find_named(part,
                                        {"Assy::ReferenceSet", "ASSY_reference_design_model", "ASSY_reference_design",
                                         "ASSY_reference_design_lw", "ES_base_reference_set"},
                                        stored->reference_set);
    });
}

// --- Part families

bool part_answers::IsFamilyTemplate() { return has_class(part, store_kind::model, "PART_family"); }
bool part_answers::IsFamilyInstance() { return has_class(part, store_kind::assembly, "PART_family_instance"); }

const wchar_t* part_answers::GetFamilyTemplatePath() {
    const wchar_t* path = nullptr;
    guarded([&] {
        if (const ug_part* from = family_template_of(part)) path = from->answers()->GetFilePath();
    });
    return path;
}

// --- Objects of other kinds

UG_MATRIX* part_answers::GetGdtView() {
    return ask(part, [&](part_properties&) -> UG_MATRIX* {
        // Loads the family before last_object looks for the view among its objects.
        part.load_family(family::gdt);
        const auto* shown = part.last_object<ug_tol_gdt_view>({"TOL_FEAT_gdt_view"});
        return shown ? shown->link<ug_matrix>(shown->matrix) : nullptr;
    });
}

// The check for a null list and the empty list on failure come from GetObjects.
VORAN_ERROR part_answers::GetAnnotations(UG_ITERATOR** list) { return GetObjects(UG_TYPE_ANNOTATION, list); }

VORAN_ERROR part_answers::GetFeatures(UG_FEATURES** features) {
    if (!features) return VORAN_INVALID_PARAMETER;
    *features = nullptr;
    return guarded([&] { *features = &features_of(part); });
}

VORAN_ERROR part_answers::GetFeatureIterator(UG_FEATURE_ITERATOR** list) {
    if (!list) return VORAN_INVALID_PARAMETER;
    *list = nullptr;
    // The iterator is a member of the table that GetFeatures gives out, so both show the same
    // features and last equally long.
    return guarded([&] { *list = &features_of(part).listed; });
}

std::uint32_t part_answers::GetNumPointSets() {
    return ask(part, [&](part_properties&) { return static_cast<std::uint32_t>(point_sets_of(part).size()); });
}

VORAN_ERROR part_answers::GetPointSet(std::int32_t index, UG_POINT_SET** points) {
    if (!points) return VORAN_INVALID_PARAMETER;
    *points = nullptr;
    return guarded([&] {
        throw_error(part.ensure_ready());
        const auto& sets = point_sets_of(part);
        if (index < 0 || static_cast<std::size_t>(index) >= sets.size()) throw VORAN_INVALID_PARAMETER;
        *points = sets[static_cast<std::size_t>(index)].get();
    });
}

bool part_answers::HasSbsmObjects() { return has_class(part, store_kind::features, "SBSM_BASE_CLASS"); }

// --- Assemblies

std::uint32_t part_answers::GetNumOccurrences() {
    std::size_t count = 0;
    guarded([&] {
        // Counts the same list that GetOccurrence indexes. A failure gives 0.
        if (part.ensure_ready() == VORAN_OK) count = changed_objects(part).size();
    });
    return static_cast<std::uint32_t>(count);
}

void part_answers::GetOccurrence(std::int32_t index, UG_OCCURRENCE& occurrence) {
    occurrence = {};
    guarded([&] {
        throw_error(part.ensure_ready());
        const std::vector<changed_object>& all = changed_objects(part);
        // There is no error to return, so an index out of range shows as a cleared occurrence.
        // GetOccurrenceOverride refuses it with VORAN_INVALID_PARAMETER instead.
        if (index >= 0 && static_cast<std::size_t>(index) < all.size())
            occurrence = host_occurrence(all[static_cast<std::size_t>(index)]);
    });
}

std::uint32_t part_answers::GetNumOccurrenceOverrides() {
    std::size_t count = 0;
    guarded([&] {
        if (part.ensure_ready() == VORAN_OK) count = occurrence_overrides(part).size();
    });
    return static_cast<std::uint32_t>(count);
}

VORAN_ERROR part_answers::GetOccurrenceOverride(std::int32_t index, UG_OCCURRENCE_OVERRIDE& occurrence) {
    occurrence = {};
    return guarded([&] {
        throw_error(part.ensure_ready());
        const std::vector<occurrence_override>& all = occurrence_overrides(part);
        if (index < 0 || static_cast<std::size_t>(index) >= all.size()) throw VORAN_INVALID_PARAMETER;
        occurrence = all[static_cast<std::size_t>(index)].to_host();
    });
}

VORAN_ERROR part_answers::GetAssemblyOrder(std::uint32_t& order, std::uint8_t& flag) {
    order = UG_ORDER_CHRONOLOGICAL;
    flag = 0;
    return guarded([&] {
        throw_error(part.ensure_ready());
        if (part.version() < 31) throw VORAN_VERSION_NOT_APPLICABLE;
        // With no order in use the call succeeds and the chronological default stands. The
        // defaults also stay beside the error for versions below 31.
        if (const ug_component_order* used = component_order_in_use(part)) order = used->kind, flag = used->flag;
    });
}

VORAN_ERROR part_answers::GetViews(std::uint32_t& count, UG_VIEW_BODIES*& views) {
    count = 0;
    views = nullptr;
    return guarded([&] {
        throw_error(part.ensure_ready());
        std::vector<UG_VIEW_BODIES> found = host_views(part);
        // found ends with this block, so the host needs a copy. count is set after it: if copying
        // throws, the host sees 0 and null together.
        views = host_copy(std::span(found));
        count = static_cast<std::uint32_t>(found.size());
    });
}

}  // namespace voran
