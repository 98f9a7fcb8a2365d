#pragma once

#include "annotation/associations.h"
#include "voran/annotation_records.h"

#include <memory>
#include <set>

// What annotations and dimensions touch.
namespace voran {

struct ug_component;
struct ug_drawn_object;

// An object, with the component that holds it if it lies in another part.
struct attached_object {
    ug_entity* object = nullptr;
    ug_component* component = nullptr;
};

// The object that a reference names, also in a component; null when that part can't be loaded.
attached_object follow(const ug_entity& from, ref to);
// Leaders and dimensions end on hidden points and curves. What is meant is that from which they were made, some steps away.
attached_object visible_source(attached_object hidden);

// Points, curves, edges, faces, bodies and datums, each once. A feature stands for its faces; what else is there adds nothing.
class geometry_list {
public:
    void add(const attached_object& meant);
    std::vector<attached_object> objects;

private:
    std::set<std::pair<const ug_entity*, const ug_component*>> known_;
};

// What leaders touch.
void add_ends(const std::vector<ug_leader*>& leaders, std::vector<attached_object>& to);

// What an association names, each as `visible_source` gives it: geometry, or drawn objects, which hold on to more. Then what its leaders
// touch.
const std::vector<attached_object>& tied_by(const ug_annot_association& association);

// The geometry that a drawn object holds on to, also by way of others. `component`: that which holds the drawn object itself.
std::vector<attached_object> geometry_of(const ug_drawn_object& drawn, ug_component* component = nullptr);
// The first geometry behind an object that something is tied to, or that object itself; null for none.
attached_object first_geometry(const attached_object& tied);

// Each object once, in the order of tags; that of another component is another one.
std::vector<attached_object> by_tag(std::vector<attached_object> objects);

// Records for the host. What they point at is kept here.
class association_list {
public:
    void add(attached_object to, std::array<std::int32_t, 3> codes = {-1, -1, -1});
    void add(const UG_ASSOCIATION_RECORD& record);  // and a copy of its path
    std::vector<UG_ASSOCIATION_RECORD>& records() { return records_; }
    UG_ASSOCIATION_RECORD* data() { return records_.empty() ? nullptr : records_.data(); }
    std::int32_t count() const { return static_cast<std::int32_t>(records_.size()); }

private:
    struct path_ids {
        std::vector<std::int32_t> ids;
        UG_ID_LIST list;
    };
    std::vector<UG_ASSOCIATION_RECORD> records_;
    std::vector<std::unique_ptr<path_ids>> paths_;
};

// A copy of records that the host frees: the ids of each, its list, and the array.
UG_ASSOCIATION_RECORD* host_associations(std::span<UG_ASSOCIATION_RECORD> records);

}  // namespace voran
