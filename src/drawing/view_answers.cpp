/*
 * Answers the host's questions about views and view sets from the links and numbers that were read
 * with the part. Links are followed when an answer is asked for; lights, cameras and drawn objects
 * have their families loaded first. Sections and lights are made once and then kept in the view,
 * under the lock of the part. Objects that name no view are listed for the part as a whole, and a
 * view counts them after its own.
 */
#include "assembly/component.h"
#include "dimension/gdt_instance.h"
#include "drawing/cameras.h"
#include "drawing/pictures.h"
#include "drawing/views.h"
#include "part/part_tables.h"
#include "part/settings.h"

#include <algorithm>
#include <unordered_map>

namespace voran {
namespace {

VORAN_ERROR copy_axes(const std::array<vec3, 3>& axes, double* to) {
    if (!to) return VORAN_INVALID_PARAMETER;
    for (const vec3& axis : axes) to = std::ranges::copy(axis, to).out;
    return VORAN_OK;
}

vec3 reversed(const vec3& v) { return {-v[0], -v[1], -v[2]}; }

// Only these types are searched for objects that stand in all views. Their order is the order of
// the list, and so of the indices that GetObject gives to its items.
constexpr std::int32_t drawn_types[] = {UG_TYPE_ANNOTATION, UG_TYPE_DIMENSION, UG_TYPE_PMI_INSTANCE, 2481 /* datum symbols */};

// Both directions are asked: the views that the object names itself, and the views that list it,
// as connect_views recorded them. A view that shows a sheet is not recorded there.
bool stands_in_all_views(const ug_drawn_object& object) {
    return object.is_displayable() && object.views.empty() && object.part->related(relation::view, object).empty();
}

// A symbol stands for the product definition that it shows, or for the tolerance.
void add_meant(ug_drawn_object& shown, std::vector<ug_entity*>& to) {
    // One symbol may add several definitions or none, so a list made here need not be as long as
    // the list of symbols.
    if (shown.type == UG_TYPE_PMI_INSTANCE)
        std::ranges::copy(shown.part->related(relation::product_definition, shown), std::back_inserter(to));
    else if (dynamic_cast<const ug_gdt_instance*>(&shown)) to.push_back(shown.link<ug_entity>(shown.common.shown.instance));
    else if (shown.is_displayable()) to.push_back(&shown);
}

// What names no view stands in all of them.
UG_ITERATOR& shown_everywhere(ug_part& part) {
    struct shown {
        host_list list;
    };
    return *part.known<shown>([] { return std::make_unique<shown>(); }).list.get(part, [&] {
        std::vector<ug_entity*> found;
        for (std::int32_t type : drawn_types)
            for (ug_entity* object : part.objects_of_type(type))
                if (auto* drawn = dynamic_cast<ug_drawn_object*>(object); drawn && stands_in_all_views(*drawn))
                    add_meant(*drawn, found);
        return found;
    });
}

}  // namespace

// --- on a sheet

UG_COMPONENT* ug_view::GetComponent() {
    return guarded_answer([&] { return when_active<UG_COMPONENT*>(target<ug_component>(component)); });
}
UG_PART* ug_view::GetPart() { return when_active<UG_PART*>(component ? nullptr : part->answers()); }

// --- of the model

std::unique_ptr<ug_section_plane> ug_view::make_section() const {
    // The section in the view's own record wins over a linked one. A link may lead to the owner of
    // the section, or to a dynamic section that leads on to the owner.
    if (own_section) return std::make_unique<ug_section_plane>(*part, *own_section);
    const auto* dynamic = link<ug_dynamic_section>(section_object);
    const auto* owner = dynamic ? dynamic->link<ug_section_owner>(dynamic->owner) : link<ug_section_owner>(section_object);
    if (!owner) return nullptr;
    auto made = std::make_unique<ug_section_plane>(*part, *owner);
    // Title and grid belong to the dynamic section, not to the owner, so a section that was linked
    // directly goes without them.
    if (dynamic) {
        made->name = dynamic->title;
        made->has_grid = dynamic->link<ug_grid>(dynamic->grid);
    }
    return made;
}

UG_SECTION_PLANE* ug_view::GetSectionPlane() {
    UG_SECTION_PLANE* section = nullptr;
    guarded([&] {
        std::scoped_lock hold(part->lock);
        // A null result is not remembered: a view without a section looks for it again at each
        // call.
        if (!section_) section_ = make_section();
        section = section_.get();
    });
    return when_active(section);
}

UG_MATRIX* ug_view::GetMatrix() { return when_active<UG_MATRIX*>(link<ug_matrix>(matrix)); }

VORAN_ERROR ug_view::WriteImageFile(const wchar_t* path) { return write_picture(*part, {"model_views/", name}, path); }
VORAN_ERROR ug_view::GetImageBuffer(std::uint32_t& size, std::uint8_t*& buffer) {
    return give_picture(*part, {"model_views/", name}, size, buffer);
}

// A view names its lights in their order. In old parts it may be the light that names the view.
std::vector<UG_LIGHT> ug_view::find_lights() const {
    std::vector<UG_LIGHT> found;
    auto add = [&](const ug_part_table* source) {
        if (!source || !source->light) return;
        found.push_back(*source->light);
        // The name is borrowed from the table, which must outlive the list.
        found.back().name = source->name.empty() ? nullptr : source->name.c_str();
    };
    for (ref light : lights) add(link<ug_part_table>(light));
    if (!found.empty()) return found;
    for (const auto* source : part->read_objects<ug_part_table>({"LIGHT_source", "RM_entity"}))
        if (std::ranges::count(source->linked, ref{static_cast<std::int32_t>(index)})) add(source);
    return found;
}

void ug_view::GetLights(UG_LIGHTS& to) {
    to = {};
    guarded([&] {
        throw_error(check_document_active());
        part->load_family(family::lights);
        std::scoped_lock hold(part->lock);
        if (host_lights_.empty()) host_lights_ = find_lights();
        to.count = static_cast<std::int32_t>(host_lights_.size());
        to.lights = host_lights_.empty() ? nullptr : host_lights_.data();
    });
    // Set outside the guarded part, so the host gets both even when the lights could not be found.
    to.flag = lighting.flag != 0;
    to.value = lighting.value;
}

const UG_CAMERA* ug_view::GetCamera() {
    const UG_CAMERA* found = nullptr;
    guarded([&] {
        throw_error(check_document_active());
        part->load_family(family::cameras);
        if (auto* stored = link<ug_camera>(camera)) found = &stored->for_host();
    });
    return found;
}

// Must come before either list is made, since they are filled from what is loaded by then.
void ug_view::require_objects() {
    throw_error(check_document_active());
    for (family needed : {family::leaders, family::dimensions, family::annotations, family::gdt, family::product_definitions})
        part->load_family(needed);
}

UG_ITERATOR* ug_view::list_objects() {
    return shown_.get(*part, [&] {
        std::vector<ug_entity*> found;
        for (ref object : objects)
            if (auto* shown = link<ug_drawn_object>(object)) add_meant(*shown, found);
        return found;
    });
}

VORAN_ERROR ug_view::GetObjectCount(std::uint32_t& count) {
    count = 0;
    return guarded([&] {
        require_objects();
        count = static_cast<std::uint32_t>(list_objects()->GetCount() + shown_everywhere(*part).GetCount());
    });
}

UG_ENTITY* ug_view::GetObject(std::int32_t index) {
    UG_ENTITY* object = nullptr;
    guarded([&] {
        require_objects();
        std::int32_t own = list_objects()->GetCount();
        // Indices run through the view's own list first: with 3 own objects and 2 shown
        // everywhere, index 4 is item 1 of the second list.
        object = index < own ? list_objects()->GetItem(index) : shown_everywhere(*part).GetItem(index - own);
    });
    return object;
}

// While a drawing is shown, the layout of the model only keeps its work view.
std::uint8_t ug_view::IsWorkView() {
    return guarded_answer([&]() -> std::uint8_t {
        const ug_layout_base* layout = shown_layout(*part);
        const auto* used = layout ? dynamic_cast<const ug_view*>(layout->view_in_use()) : nullptr;
        // Without a view in use the answer is false. If the one in use shows no sheet, it alone is
        // the work view.
        if (!used || !used->shows_sheet()) return when_active(used == this);
        auto keeps_this = [&](const ug_layout_cache* cache) { return cache->link<ug_view>(cache->view) == this; };
        return when_active(std::ranges::any_of(part->read_objects<ug_layout_cache>({"LAYOUT_layout_cache"}), keeps_this));
    });
}

// --- the geometry of a view of the model

std::array<vec3, 3> ug_view::axes() const {
    const auto* stored = link<ug_matrix>(matrix);
    if (!stored) return {{{1, 0, 0}, {0, 1, 0}, {0, 0, 1}}};
    // The third axis is not taken from the matrix but computed: x (1, 0, 0) and y (0, 1, 0) give z
    // (0, 0, 1).
    return {stored->x_axis, stored->y_axis, cross(stored->x_axis, stored->y_axis)};
}

// Turns the centre back into the coordinates of the model. With x axis (0, 1, 0) and centre (5, 0,
// 0) the result is (0, -5, 0), as the stored centre has its signs reversed.
vec3 ug_view::origin() const {
    vec3 point{};
    std::array<vec3, 3> frame = axes();
    for (std::size_t axis = 0; axis < 3; axis++)
        for (std::size_t i = 0; i < 3; i++) point[i] -= centre[axis] * frame[axis][i];
    return point;
}

VORAN_ERROR ug_view::GetViewValue2(double& value) { return value = front, VORAN_OK; }
VORAN_ERROR ug_view::GetViewValue1(double& value) { return value = back, VORAN_OK; }

VORAN_ERROR ug_view::GetReversedAxes(double to[9]) {
    const auto [x, y, z] = axes();
    // Turning two axes round keeps the frame right-handed. Without a matrix nothing is turned.
    return copy_axes(link<ug_matrix>(matrix) ? std::array{reversed(x), y, reversed(z)} : std::array{x, y, z}, to);
}

VORAN_ERROR ug_view::GetEyePoint(double to[3]) {
    if (!to) return VORAN_INVALID_PARAMETER;
    vec3 point = origin(), towards_eye = axes()[2];
    // The farther of the two counts, so the eye does not lie behind the front plane: front 50 and
    // eye distance 200 give 200, and an eye distance of 0 gives 50.
    double distance = std::max(front, perspective.eye_distance);
    for (std::size_t i = 0; i < 3; i++) to[i] = point[i] + distance * towards_eye[i];
    return VORAN_OK;
}

VORAN_ERROR ug_view::GetAxes(double to[9]) { return copy_axes(axes(), to); }
VORAN_ERROR ug_view::GetOrigin(double to[3]) {
    if (!to) return VORAN_INVALID_PARAMETER;
    std::ranges::copy(origin(), to);
    return VORAN_OK;
}
// An eye distance below 0.1 counts as none here, though GetEyeDistance still gives it.
VORAN_ERROR ug_view::GetEyeDistanceFlag(std::uint32_t& flag) { return flag = perspective.eye_distance >= 0.1, VORAN_OK; }
VORAN_ERROR ug_view::GetEyeDistance(double& distance) { return distance = perspective.eye_distance, VORAN_OK; }
VORAN_ERROR ug_view::GetBounds(double to[4]) {
    if (!to) return VORAN_INVALID_PARAMETER;
    std::ranges::copy(bounds, to);
    return VORAN_OK;
}

// --- view sets

// The orientation of a view counts as used by the first view that has it.
UG_MODELING_VIEW* view_set_answers::GetModelingView() {
    ug_view* found = nullptr;
    guarded([&] {
        using views_by_matrix = std::unordered_map<std::int32_t, const ug_view*>;
        const auto& first = set_.part->known<views_by_matrix>([&] {
            auto all = std::make_unique<views_by_matrix>();
            for (const ug_view* view : set_.part->read_objects<ug_view>({"VIEW_base"}))
                if (view->matrix) all->try_emplace(view->matrix.index, view);
            return all;
        });
        // The last match wins. If A and B share matrix 7, with A read first, and C alone has 9, a
        // set of all three gives B.
        for (ref member : set_.views)
            if (auto* view = set_.link<ug_view>(member); view && view->matrix && first.at(view->matrix.index) != view)
                found = view;
    });
    return set_.when_active<UG_MODELING_VIEW*>(found);
}

UG_ITERATOR* view_set_answers::GetViews() {
    return list_.get_when_active(*set_.part, [&] {
        std::vector<ug_view*> found;
        for (ref view : set_.views) found.push_back(set_.link<ug_view>(view));
        return found;
    });
}

}  // namespace voran

// A ug_view has both interfaces, so the type of the object cannot tell them apart; the subtype set
// on reading does.
UG_DRAFTING_VIEW* UG_DRAFTING_VIEW::cast(UG_ENTITY* entity) {
    return entity && entity->GetSubtype() == UG_TYPE_DRAFTING_VIEW ? voran::cast_active<UG_DRAFTING_VIEW>(entity) : nullptr;
}
UG_MODELING_VIEW* UG_MODELING_VIEW::cast(UG_ENTITY* entity) {
    return entity && entity->GetSubtype() == UG_TYPE_MODELING_VIEW ? voran::cast_active<UG_MODELING_VIEW>(entity) : nullptr;
}
UG_VIEW_SET* UG_VIEW_SET::cast(UG_ENTITY* entity) { return voran::cast_active<UG_VIEW_SET>(entity); }
