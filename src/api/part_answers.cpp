#include "api/part_properties.h"
#include "assembly/component.h"
#include "assembly/component_order.h"
#include "assembly/occurrence_lists.h"
#include "drawing/view_bodies.h"
#include "object/guard.h"
#include "object/host_memory.h"
#include "part/document.h"
#include "reader/text.h"

#include <algorithm>

namespace voran {
namespace {

constexpr std::uint32_t last_layer = 256;

// What `get` finds in a part that can be asked, else 0, false or null.
template <class Get> auto ask(ug_part& part, Get get) {
    part_properties* properties = part.ready_properties();
    return properties ? get(*properties) : decltype(get(*properties)){};
}

// The first object of that name, class by class.
ug_entity* find_named(ug_part& part, std::initializer_list<std::string_view> classes, std::string_view name) {
    auto objects = part.read_objects<ug_entity_details>(classes);
    auto found = std::ranges::find(objects, name, &ug_entity_details::name);
    return found == objects.end() || name.empty() ? nullptr : *found;
}

bool has_class(ug_part& part, store_kind kind, std::string_view name) {
    const ug_om_reader* objects = part.ensure_ready() == VORAN_OK ? part.store(kind) : nullptr;
    return objects && objects->classes().find_class(name);
}

VORAN_ERROR give_sketch_colour(ug_part& part, std::int32_t ug_sketch_colours::*which, UG_COLOR** colour) {
    *colour = nullptr;
    return guarded([&] {
        throw_error(part.ensure_ready());
        if (part.version() < 19) throw VORAN_VERSION_NOT_APPLICABLE;
        const auto* colours = part.last_object<ug_sketch_colours>({"RM_sketch_color_prefs", "Sketch::Colors"});
        *colour = part.colour(colours ? static_cast<std::size_t>(colours->*which) : 0);
    });
}

}  // namespace

bool ug_part::IsAssembly() { return when_active(is_assembly_); }
bool ug_part::IsRootPart() { return when_active(is_root_); }
bool ug_part::IsDocumentActive() { return document_.is_active(); }
bool ug_part::IsLoaded() { return ensure_ready() == VORAN_OK; }
const wchar_t* ug_part::GetFilePath() { return wide_path_.c_str(); }
VORAN_ERROR ug_part::GetErrorCode() { return error_ != VORAN_OK ? error_ : refusal_; }

// Objects that the host may hold stay. A part that has none yet is read from the start.
void ug_part::Load(VORAN_OPTIONS options) {
    std::scoped_lock hold(lock);
    refusal_ = check_document_active();
    if (refusal_ != VORAN_OK) return;
    document_.load = options;
    if (error_ != VORAN_OK) {
        error_ = VORAN_OK;
        loaded_families_.clear();
        if (!properties_) forget();
    }
    ensure_loaded();
}

// --- Layers, colours, fonts

bool ug_part::IsLayerUsed(std::uint32_t layer) {
    return ask(*this, [&](part_properties& p) { return layer <= last_layer && p.settings.visible[layer]; });
}

std::uint32_t ug_part::GetLayerStatus(std::uint32_t layer) {
    const part_properties* p = ready_properties();
    if (!p || layer == 0 || layer > last_layer) return UG_LAYER_UNKNOWN;
    if (layer == p->settings.work_layer) return UG_LAYER_WORK;
    if (!p->settings.visible[layer]) return UG_LAYER_INVISIBLE;
    return p->settings.selectable[layer] ? UG_LAYER_SELECTABLE : UG_LAYER_VISIBLE;
}

UG_LAYOUT* ug_part::GetLayout() {
    return ask(*this, [](part_properties& p) { return &p.layout; });
}

UG_VISIBLE_LAYERS_IN_VIEW* ug_part::GetVisibleLayersInView(const char* view) {
    return ask(*this, [&](part_properties& p) {
        auto found = view ? p.visible_layers.find(std::string_view(view)) : p.visible_layers.end();
        return found == p.visible_layers.end() ? nullptr : &found->second;
    });
}

std::uint32_t ug_part::GetNumLayerCategories() {
    return ask(*this, [](part_properties& p) { return static_cast<std::uint32_t>(p.layer_categories.size()); });
}

UG_LAYER_CATEGORY* ug_part::GetLayerCategory(std::uint32_t index) {
    return ask(*this,
               [&](part_properties& p) { return index < p.layer_categories.size() ? &p.layer_categories[index] : nullptr; });
}

UG_DEFAULT_SETTINGS* ug_part::GetTypeSettings(std::uint32_t type) {
    return ask(*this, [&](part_properties& p) {
        auto found = p.type_settings.find(static_cast<std::int32_t>(type));
        if (found == p.type_settings.end()) found = p.type_settings.find(0);
        return found == p.type_settings.end() ? nullptr : &found->second;
    });
}

UG_COLOR* ug_part::GetColor(std::uint32_t index) { return ensure_ready() == VORAN_OK ? colour(index) : nullptr; }

// The colours up to Unigraphics V16 are 16, besides the background.
UG_COLOR** ug_part::GetColorTable(std::uint32_t& count) {
    count = 0;
    part_properties* p = ready_properties();
    std::uint32_t size = version_ < 17 ? 16 : 217;
    if (!p || p->palette.size() < size) return nullptr;
    count = size;
    return p->palette.data();
}

std::uint32_t ug_part::GetNumFonts() {
    return ask(*this, [](part_properties& p) { return static_cast<std::uint32_t>(p.fonts.size()); });
}

VORAN_ERROR ug_part::GetFont(std::int32_t number, char*& name, std::uint32_t& kind) {
    name = nullptr;
    return guarded([&] {
        throw_error(ensure_ready());
        const std::vector<text_font>& fonts = properties_->fonts;
        if (number < 1 || static_cast<std::size_t>(number) > fonts.size()) throw VORAN_INVALID_PARAMETER;
        const text_font& font = fonts[static_cast<std::size_t>(number) - 1];
        name = host_copy(font.name);
        kind = version_ < 28 ? 0 : std::min(static_cast<std::uint32_t>(font.kind), 2u);
    });
}

VORAN_ERROR ug_part::GetSketchColor1(UG_COLOR** colour) { return give_sketch_colour(*this, &ug_sketch_colours::first, colour); }
VORAN_ERROR ug_part::GetSketchColor2(UG_COLOR** colour) { return give_sketch_colour(*this, &ug_sketch_colours::second, colour); }

// --- Settings

UG_PART_DISPLAYPROPERTIES* ug_part::GetDisplayProperties() {
    return ask(*this, [](part_properties& p) { return &p.display; });
}

UG_FILE_PROPERTIES* ug_part::GetFileProperties() {
    return ask(*this, [](part_properties& p) { return &p.file; });
}

UG_SAVE_HISTORY* ug_part::GetSaveHistory() {
    return ask(*this, [](part_properties& p) { return &p.history; });
}

UG_EXPRESSIONS* ug_part::GetExpressions() {
    return ask(*this, [&](part_properties& p) -> UG_EXPRESSIONS* {
        std::scoped_lock hold(lock);
        load_family(family::units);
        if (!p.expressions) p.expressions.emplace(*this);
        return &*p.expressions;
    });
}

double ug_part::GetBaseParameter1() {
    ensure_ready();
    return properties_ ? properties_->settings.distance_tolerance : 0;
}

double ug_part::GetBaseParameter2() {
    ensure_ready();
    return properties_ ? properties_->settings.angle_tolerance : 0;
}

void ug_part::GetBaseParameter3(double& density, std::uint32_t& unit) {
    const part_properties* p = ready_properties();
    if (!p) return;
    density = p->settings.density;
    unit = p->settings.density_unit;
}

VORAN_ERROR ug_part::GetBaseParameterFlag(std::uint8_t& flag) {
    flag = ask(*this, [](part_properties& p) { return p.settings.flag; });
    return ensure_ready();
}

// --- What hangs on the part itself

std::uint32_t ug_part::GetNumAttributes() {
    return ask(*this, [](part_properties& p) { return static_cast<std::uint32_t>(p.attributes.size()); });
}

VORAN_ERROR ug_part::GetAttribute(std::int32_t index, UG_OBJECT_ATTRIBUTE& attribute) {
    return guarded([&] {
        throw_error(ensure_ready());
        const attribute_list& all = properties_->attributes;
        if (index < 0 || static_cast<std::size_t>(index) >= all.size()) throw VORAN_INVALID_PARAMETER;
        attribute = host_attribute(*all[static_cast<std::size_t>(index)]);
    });
}

UG_PART_ATTRIBUTES** ug_part::GetPartAttributes(std::uint32_t& count) {
    count = 0;
    return ask(*this, [&](part_properties& p) {
        count = static_cast<std::uint32_t>(p.text_list.size());
        return p.text_list.empty() ? nullptr : p.text_list.data();
    });
}

UG_MATRIX4X4* ug_part::GetMatrix() {
    return ask(*this, [](part_properties& p) { return &p.box; });
}

void ug_part::GetRealSetting(double& mass, std::uint8_t& is_stored) {
    const part_properties* p = ready_properties();
    if (!p) return;
    const stored_mass_properties* stored = p->mass();
    mass = stored ? stored->values.mass : 0;
    is_stored = stored != nullptr;
}

VORAN_ERROR ug_part::GetPartAttributeBlock(UG_MASS_PROPERTIES& properties) {
    return guarded([&] {
        throw_error(ensure_ready());
        const stored_mass_properties* stored = properties_->mass();
        properties = stored ? stored->values : UG_MASS_PROPERTIES{};
    });
}

VORAN_ERROR ug_part::GetDefaultReferenceSet(UG_DEFAULT_REFERENCE_SET& sets) {
    sets = {};
    return guarded([&] {
        throw_error(ensure_ready());
        if (!properties_->attribute_record) return;
        const stored_mass_properties* stored = properties_->mass();
        if (!stored && !is_assembly_) throw VORAN_NO_DEFAULT_REFERENCE_SET;
        std::string_view component_set = stored ? std::string_view(stored->component_set) : "";
        sets.component_set = find_named(*this, {"CSET"}, component_set.empty() ? "AllComponents" : component_set);
        if (!stored || equal_ignoring_case(stored->reference_set, "Entire Part")) return;
        sets.reference_set = find_named(*this,
                                        {"Assy::ReferenceSet", "ASSY_reference_design_model", "ASSY_reference_design",
                                         "ASSY_reference_design_lw", "ES_base_reference_set"},
                                        stored->reference_set);
    });
}

// --- Part families

bool ug_part::IsFamilyTemplate() { return has_class(*this, store_kind::model, "PART_family"); }
bool ug_part::IsFamilyInstance() { return has_class(*this, store_kind::assembly, "PART_family_instance"); }

// The part refers to the file of its template, and has the same id.
const wchar_t* ug_part::GetFamilyTemplatePath() {
    const wchar_t* path = nullptr;
    guarded([&] {
        if (!IsFamilyInstance()) return;
        for (const file_record& record : file_records_of(*store(store_kind::assembly))) {
            ug_part* used = document_.use_part(*this, record.file).get();
            if (used && used->part_id() == part_id() && used->IsFamilyTemplate()) path = used->GetFilePath();
        }
    });
    return path;
}

// --- Objects of other kinds

UG_MATRIX* ug_part::GetGdtView() { return nullptr; }
VORAN_ERROR ug_part::GetAnnotations(UG_ITERATOR** list) { return GetObjects(UG_TYPE_ANNOTATION, list); }

VORAN_ERROR ug_part::GetFeatures(UG_FEATURES** features) {
    *features = nullptr;
    VORAN_ERROR error = ensure_ready();
    return error != VORAN_OK ? error : VORAN_VERSION_TOO_OLD;
}

VORAN_ERROR ug_part::GetFeatureIterator(UG_FEATURE_ITERATOR** list) {
    *list = nullptr;
    VORAN_ERROR error = ensure_ready();
    return error != VORAN_OK ? error : VORAN_VERSION_TOO_OLD;
}

std::uint32_t ug_part::GetNumPointSets() { return 0; }

VORAN_ERROR ug_part::GetPointSet(std::int32_t, UG_POINT_SET** points) {
    *points = nullptr;
    VORAN_ERROR error = ensure_ready();
    return error != VORAN_OK ? error : VORAN_INVALID_PARAMETER;
}

bool ug_part::HasSbsmObjects() { return has_class(*this, store_kind::features, "SBSM_BASE_CLASS"); }

// --- Assemblies

std::uint32_t ug_part::GetNumOccurrences() {
    std::size_t count = 0;
    guarded([&] {
        if (ensure_ready() == VORAN_OK) count = changed_objects(*this).size();
    });
    return static_cast<std::uint32_t>(count);
}

void ug_part::GetOccurrence(std::int32_t index, UG_OCCURRENCE& occurrence) {
    guarded([&] {
        throw_error(ensure_ready());
        const std::vector<changed_object>& all = changed_objects(*this);
        if (index >= 0 && static_cast<std::size_t>(index) < all.size())
            occurrence = host_occurrence(all[static_cast<std::size_t>(index)]);
    });
}

std::uint32_t ug_part::GetNumOccurrenceOverrides() {
    std::size_t count = 0;
    guarded([&] {
        if (ensure_ready() == VORAN_OK) count = occurrence_overrides(*this).size();
    });
    return static_cast<std::uint32_t>(count);
}

VORAN_ERROR ug_part::GetOccurrenceOverride(std::int32_t index, UG_OCCURRENCE_OVERRIDE& occurrence) {
    occurrence = {};
    return guarded([&] {
        throw_error(ensure_ready());
        const std::vector<occurrence_override>& all = occurrence_overrides(*this);
        if (index < 0 || static_cast<std::size_t>(index) >= all.size()) throw VORAN_INVALID_PARAMETER;
        occurrence = all[static_cast<std::size_t>(index)].to_host();
    });
}

VORAN_ERROR ug_part::GetAssemblyOrder(std::uint32_t& order, std::uint8_t& flag) {
    order = UG_ORDER_CHRONOLOGICAL;
    flag = 0;
    return guarded([&] {
        throw_error(ensure_ready());
        if (version_ < 31) throw VORAN_VERSION_NOT_APPLICABLE;
        if (const ug_component_order* used = component_order_in_use(*this)) order = used->kind, flag = used->flag;
    });
}

VORAN_ERROR ug_part::GetViews(std::uint32_t& count, UG_VIEW_BODIES*& views) {
    count = 0;
    views = nullptr;
    return guarded([&] {
        throw_error(ensure_ready());
        std::vector<UG_VIEW_BODIES> found = host_views(*this);
        views = host_copy(std::span(found));
        count = static_cast<std::uint32_t>(found.size());
    });
}

}  // namespace voran
