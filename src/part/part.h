#pragma once

#include "object/families.h"
#include "object/object_store.h"
#include "object/root_object.h"
#include "voran/load_options.h"

#include <atomic>
#include <map>
#include <mutex>
#include <unordered_map>

struct UG_COLOR;
struct UG_PART;

namespace voran {

class parasolid_sections;
class ug_document;
struct assembly_tree;
struct part_properties;
struct ug_reference_set;

// A part file with all that was read from it: where every object finds its section, its links and its families. The document owns it
// until VORAN::Terminate.
class ug_part final {
public:
    ug_part(ug_document& document, std::string path, bool is_root);
    ~ug_part();

    // Reads the header and the directory. The first result stays. When memory runs out, the exception goes on, here and below: that
    // says nothing about the file, and the next question begins again.
    VORAN_ERROR open();
    // Reads the objects that every host needs, once. Families of other objects are read on their first request.
    VORAN_ERROR ensure_loaded();
    VORAN_ERROR check_document_active() const;
    // Reads what could not be read. True when there are other answers now. Objects that the host or another part may hold stay.
    bool try_again();
    // Both, as nearly every question of a host needs them. Throws nothing.
    VORAN_ERROR ensure_ready();
    // Parts of components may come when their assembly was asked before. Then it forgets what it knows about other objects, and
    // completes its tree. Who holds something of that may go on reading it.
    void meet_components();
    int arrivals() const { return arrivals_; }  // how often that was
    template <class T> T when_active(const T& value, const std::type_identity_t<T>& refused = {}) const {
        return check_document_active() == VORAN_OK ? value : refused;
    }

    // What the host gets for the part.
    UG_PART* answers() const { return answers_.get(); }

    const std::string& path() const { return path_; }
    VORAN_ERROR error() const { return error_; }
    // Why something that was asked for is missing, while the part has the rest: its file is damaged, or was out of reach.
    VORAN_ERROR damage() const;
    void note_damage() { is_damaged_ = true; }
    // No real part has this. Where a release is known by its rules alone, they may be wrong instead.
    void note_doubt() { is_damaged_ = is_damaged_ || saved_by_.is_proven; }
    bool is_loaded() const { return state_ == load_state::loaded; }
    bool was_interrupted() const { return state_ == load_state::unread && error_ != VORAN_OK; }
    bool is_root() const { return is_root_; }
    // Known when the part is open.
    const part_file& file() const { return *file_.load(); }
    std::string part_id() const { return file_ ? file().header().part_id : std::string(); }
    bool is_assembly() const { return is_assembly_; }
    // The components; null for a part without any, and for one that is not loaded.
    const assembly_tree* assembly() const { return is_loaded() ? assembly_.get() : nullptr; }
    // The reference set that shows all; no file stores it. Known when the part is loaded.
    ug_reference_set& entire_part() const { return *entire_part_; }
    int version() const { return version_; }
    ug_document& document() const { return document_; }
    // Known when the part is loaded. Layouts ask for it with an @.
    const saving_release& saved_by() const { return saved_by_; }
    const std::string& release() const { return saved_by_.text; }
    // Before Unigraphics V15 parts had no features that can be read.
    bool has_features() const;
    const ug_root_object* history() const { return history_; }

    // Null when the part lacks the store, or when it can't be read.
    object_store* store(store_kind kind);
    std::vector<object_store*> all_stores();
    std::vector<object_store*> facet_stores();
    bool has_damaged_facets() const;  // among those that were asked for
    // What a reference entity stands for: an object of this part, or one of a part that it places as a component.
    ug_entity* find_target(const object_store& from, const reference_entity& entity);
    ug_entity* find_target_in_components(const object_store& from, const reference_entity& entity);
    // The files that objects of a store refer to, and the one that a reference entity names; null for none.
    const std::vector<file_record>& file_records_of(const object_store& store);
    const file_record* find_file(const object_store& from, const reference_entity& entity);
    // Reads the objects of a family, once. VORAN_FILE_CORRUPTED when a section that holds some is damaged.
    VORAN_ERROR load_family(family name);
    // The same for all objects of an NX type.
    VORAN_ERROR load_objects(std::int32_t type);

    // Links from the other end. A family that was read tells which objects its own ones name; no object is changed by it. Asking
    // reads the families that know.
    void relate(relation why, const ug_entity& object, ug_entity& by) {
        constexpr std::size_t size = 32;
        file().budget().charge(size);
        related_[{&object, why}].push_back(&by);
    }
    const std::vector<ug_entity*>& related(relation why, const ug_entity& object);

    // The objects of an NX type, in the order in which they were read.
    void index_object(ug_entity& object) { objects_by_type_[object.type].push_back(&object); }
    const std::vector<ug_entity*>& objects_of_type(int type) const;
    // The objects of some classes, or the last of them, as far as they were read.
    template <class T>
    std::vector<T*> read_objects(std::initializer_list<std::string_view> classes, store_kind kind = store_kind::model);
    template <class T> T* last_object(std::initializer_list<std::string_view> classes) {
        auto found = read_objects<T>(classes);
        return found.empty() ? nullptr : found.back();
    }

    // Null while the document is not active, and when the part can't be loaded.
    part_properties* ready_properties() { return ensure_ready() == VORAN_OK ? properties_.get() : nullptr; }
    part_properties* properties() const { return is_loaded() ? properties_.get() : nullptr; }
    // A colour of the palette; null beyond it.
    UG_COLOR* colour(std::size_t number) const;

    // Where the exact geometry of its bodies is.
    parasolid_sections& body_geometry() const { return *body_geometry_; }

    // Held while the part completes something on request. It may be taken by the thread that holds it.
    mutable std::recursive_mutex lock;

    // Keeps what the host must not free: it dies with the part.
    template <class T> T* keep(std::unique_ptr<T> item) {
        std::scoped_lock hold(lock);
        T* kept = item.get();
        kept_.emplace_back(std::shared_ptr<T>(std::move(item)));
        return kept;
    }

    // What a floor above knows about the part as a whole, made on the first request.
    template <class T, class Make> T& known(Make make) {
        std::scoped_lock hold(lock);
        std::shared_ptr<void>& slot = known_[&mark_of<T>];
        if (!slot) slot = std::shared_ptr<T>(make());
        return *static_cast<T*>(slot.get());
    }
    // The same about one object, for all those that name it. Each place that asks has answers of its own, as `make` has a type of its own.
    template <class T, class Make> T& known_about(const ug_entity& object, Make make) {
        struct answers : std::unordered_map<const ug_entity*, T> {};
        std::scoped_lock hold(lock);
        answers& all = known<answers>([] { return std::make_unique<answers>(); });
        auto found = all.find(&object);
        return (found == all.end() ? all.emplace(&object, make()).first : found)->second;
    }

private:
    enum class load_state { unread, opened, loading, failed, loaded };

    template <class Step> void advance(load_state next, Step step);
    void load();  // in part_loading.cpp, as it knows all kinds of objects
    bool read_anew();
    void complete_assembly();
    void forget(bool may_be_held);
    template <class... Had> void retire(Had&... had) { (std::swap(*keep(std::make_unique<Had>()), had), ...); }
    void settle_version();
    void list_stores();
    void check_files(std::vector<file_record>& records, const object_store& store);
    ug_entity* find_object(const file_record& record, std::int32_t tag);
    ug_part* find_component_part(const file_record& record);
    void read_family(family name);

    ug_document& document_;
    std::string path_;
    bool is_root_;
    std::atomic<bool> is_assembly_ = false;
    std::atomic<part_file*> file_ = nullptr;
    std::uint64_t budgeted_size_ = 0;  // of the file, as far as the document's budget counts it
    std::atomic<int> version_ = 0;
    saving_release saved_by_;
    std::atomic<load_state> state_ = load_state::unread;
    std::atomic<VORAN_ERROR> error_ = VORAN_OK;
    std::atomic<bool> is_damaged_ = false;
    std::atomic<int> arrivals_ = 0;

    // A store is read when it is first asked for.
    struct store_slot {
        part_section where;
        bool is_readable = true;
        std::unique_ptr<object_store> objects = nullptr;
        bool is_damaged() const;
    };
    store_slot* slot_of(store_kind kind);
    object_store* open_store(store_slot& slot);
    std::vector<store_slot> stores_;
    std::optional<file_records> file_records_;
    const ug_root_object* history_ = nullptr;
    // Only the floors above know what these are.
    std::shared_ptr<part_properties> properties_;
    std::shared_ptr<parasolid_sections> body_geometry_;
    std::shared_ptr<ug_reference_set> entire_part_;
    std::shared_ptr<assembly_tree> assembly_;
    std::shared_ptr<UG_PART> answers_;
    std::map<int, std::vector<ug_entity*>> objects_by_type_;
    std::map<family, VORAN_ERROR> loaded_families_;
    std::map<std::pair<const ug_entity*, relation>, std::vector<ug_entity*>> related_;
    std::vector<std::shared_ptr<const void>> kept_;
    // By the address of a mark that each type has. On Windows, std::type_index gives no order to types that only one source file knows.
    template <class T> static inline char mark_of = 0;
    std::map<const void*, std::shared_ptr<void>> known_;
};

// In part_answers.cpp
std::shared_ptr<UG_PART> make_answers(ug_part& part);

template <class T> std::vector<T*> ug_part::read_objects(std::initializer_list<std::string_view> classes, store_kind kind) {
    std::vector<T*> found;
    object_store* objects = store(kind);
    for (std::string_view name : classes) {
        if (!objects) break;
        for (const auto& object : objects->objects_of(name))
            if (T* wanted = dynamic_cast<T*>(object.get()); wanted && wanted->is_read) found.push_back(wanted);
    }
    return found;
}

}  // namespace voran
