#pragma once

#include "platform/file.h"
#include "reader/text.h"
#include "support/part_writer.h"
#include "support/system.h"
#include "voran/voran.h"

#include <cmath>
#include <filesystem>

namespace voran {

// A component as an assembly stores it, with those inside of it.
struct stored_component {
    std::string file;
    double x = 0;  // its place along the x axis of the assembly
    std::vector<stored_component> below = {};
    std::string reference_set = "Entire Part";
    std::int32_t saved = 0;  // the save of the part that the assembly has seen
    std::string name = " inherited";
    std::string folder = "";  // where the file was
    int overrides = 0;        // 1 the colour and 2 the layer of all that it shows, 256 the translucency
    int colour = 134, layer = 1;
    int display_word = 0;  // 4 hides all that it shows
};

// The tag of the instance behind the first component; the others follow.
constexpr int first_tag = 2;

inline void add_place(record_writer& record, double x) { record.d(1, 0, 0, x, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1); }

// The fields of a component; its instance and its file are references to other objects, or -1.
struct component_links {
    const record_writer *parent = nullptr, *first_child = nullptr, *next_sibling = nullptr;
};
template <class Instance, class File>
void write_component(record_writer& record, const stored_component& c, const component_links& links, const Instance& instance,
                     const File& file) {
    auto add = [&](const record_writer* to) { to ? record.r(*to) : record.r(-1); };
    record.H().S(1).D(c.colour, c.layer, c.display_word);
    add_place(record, c.x);
    add(links.first_child), add(links.next_sibling);
    record.b(0).r(-1);
    add(links.parent);
    record.s(links.parent ? c.reference_set : "").r(-1).until(19).r(file).since(20).r(-1);
    record.until(24).r(-1).until(24).i(c.saved).until(24).r(instance).since(17).until(24).r(-1).since(20).until(24).r(file);
    record.since(34).s("").since(25).r(instance, -1, file).since(25).i(c.saved).since(25).r(-1).h(c.overrides).since(15).b(0, 0);
}

// Writes the instances of an assembly, then its components, the root first.
class assembly_writer {
public:
    assembly_writer(part_writer& part, const std::vector<stored_component>& components) : store_(part.store(6)) {
        store_.declare("OCC::BasicInstance", "OM::TaggedObject");
        for (const stored_component& c : components) instances_.push_back(&add_instance(part, c));
        record_writer& root = store_.add("OCC_part_occurrence");
        std::vector<record_writer*> records = add_records(components);
        write_component(root, {}, {.first_child = records.empty() ? nullptr : records[0]}, -1, -1);
        write_below(components, records, root, "");
        components_ = records;
    }

    // A component below the root, for what else its record holds
    record_writer& component(std::size_t index) { return *components_[index]; }

private:
    extra_object refer_to(const std::string& file, const std::string& folder, int tag) {
        auto known = std::ranges::find(store_.files, file, &referenced_file::name);
        if (known == store_.files.end()) known = store_.files.insert(known, {file, folder, 'O', {}});
        return store_.add_reference(static_cast<int>(known - store_.files.begin()), tag);
    }

    record_writer& add_instance(const part_writer& part, const stored_component& c) {
        extra_object file = refer_to(c.file, c.folder, 1);
        record_writer& instance = store_.add(part.version < 29 ? "OCC_instance" : "OCC::BasicInstance").H().S();
        add_place(instance, c.x);
        instance.until(20).r(file).until(24).r(-1, -1, -1, -1).since(25).r(-1, file, -1, -1);
        instance.s(c.name).s("id of the part").s(c.reference_set).since(21).until(24).r(file).since(25).r(-1);
        instance.since(15).s("").since(18).until(20).s("").since(15).r(-1, -1).since(15).i(0).since(16).r(-1);
        return instance.since(16).until(19).r(-1).since(15).until(27).h(0).since(15).b(0, 0);
    }

    std::vector<record_writer*> add_records(const std::vector<stored_component>& components) {
        std::vector<record_writer*> records;
        for (std::size_t i = 0; i < components.size(); i++) records.push_back(&store_.add("OCC_part_occurrence"));
        return records;
    }

    // A component inside of a sub-assembly has its instance in the file of the sub-assembly.
    void write_below(const std::vector<stored_component>& components, const std::vector<record_writer*>& records,
                     const record_writer& parent, const std::string& sub_assembly) {
        for (std::size_t i = 0; i < components.size(); i++) {
            const stored_component& c = components[i];
            std::vector<record_writer*> below = add_records(c.below);
            component_links links{&parent, below.empty() ? nullptr : below[0], i + 1 < records.size() ? records[i + 1] : nullptr};
            extra_object file = refer_to(c.file, c.folder, 1);
            if (sub_assembly.empty()) write_component(*records[i], c, links, *instances_[i], file);
            else write_component(*records[i], c, links, refer_to(sub_assembly, "", first_tag + static_cast<int>(i)), file);
            write_below(c.below, below, *records[i], c.file);
        }
    }

    store_writer& store_;
    std::vector<record_writer*> instances_, components_;
};

// How an assembly changes an object of a component. Zeros leave it as the part has it.
struct object_change {
    int colour = 0, layer = 0;
    int display_word = 128 | 3 << 8;  // shown, with the width of the part
};

template <class Component>
record_writer& add_change(part_writer& part, const Component& component, const std::string& file, int tag,
                          const object_change& change = {}) {
    store_writer& store = part.store(6);
    store.files.push_back({file, "", 'R', {}});
    extra_object object = store.add_reference(static_cast<int>(store.files.size()) - 1, tag);
    return store.add("OCC_entity_occurrence")
        .H()
        .h(70, 0, 0, 0)
        .i(change.display_word)
        .h(change.colour, change.layer)
        .r(component, -1, object);
}

// A folder with part files, and a document of one of them.
struct part_folder {
    ~part_folder() {
        VORAN::Terminate();
        std::filesystem::remove_all(path);
    }

    // A copy of a written part would refer to the objects of the original.
    void write(const std::string& file, part_writer&& part) const {
        std::filesystem::path to = path / path_of(file);
        std::filesystem::create_directories(to.parent_path());
        write_file(to.string(), part.bytes());
    }
    void write(const std::string& file, part_writer& part) const { write(file, std::move(part)); }
    void write(const std::string& file, const std::vector<stored_component>& components, part_writer part = {}) const {
        part.file_name = file_name(file);
        assembly_writer writer(part, components);
        write(file, std::move(part));
    }

    UG_COMPONENT* open(const std::string& file, VORAN_OPTIONS load = VORAN_LOAD_COMPONENT_PARTS,
                       VORAN_INPUT_OPTIONS* options = nullptr) const {
        VORAN::OpenFile(wide((path / path_of(file)).make_preferred().string()).c_str(), load, options, nullptr);
        return VORAN::GetRootComponent(0);
    }

    std::filesystem::path path = make_folder();
};

// The tree in one line: "top(bolt 5, box 10(nut 11 error 19))".
inline std::string text_of(UG_COMPONENT* component) {
    if (!component) return "nothing";
    const char* name = component->GetEntity()->GetName();
    std::string text = name ? name : "?";
    if (component->GetParent()) text += " " + std::to_string(std::lround(component->GetTransform()->GetMatrix()[3]));
    if (VORAN_ERROR error = component->GetLoadStatus(); error != VORAN_OK) text += " error " + std::to_string(error);
    UG_ITERATOR* children = component->GetChildren();
    for (std::int32_t i = 0; i < children->GetCount(); i++)
        text += (i == 0 ? "(" : ", ") + text_of(UG_COMPONENT::cast(children->GetItem(i)));
    return children->GetCount() == 0 ? text : text + ")";
}

inline UG_COMPONENT* child(UG_COMPONENT* component, std::int32_t index) {
    return UG_COMPONENT::cast(component->GetChildren()->GetItem(index));
}

// Null when the component shows none of this type.
inline UG_ENTITY* first(UG_COMPONENT* component, std::uint32_t type) {
    UG_ITERATOR* list;
    return component->GetEntities(type, &list) == VORAN_OK && list->GetCount() != 0 ? list->GetItem(0) : nullptr;
}

}  // namespace voran
