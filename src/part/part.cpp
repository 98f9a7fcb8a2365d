#include "part/part.h"

#include "object/guard.h"
#include "part/document.h"
#include "part/part_properties.h"
#include "platform/file.h"
#include "reader/text.h"

#include <algorithm>

namespace voran {
namespace {

// How releases begin in the texts that saves leave behind.
constexpr std::string_view release_words[] = {"Unigraphics V", "V18.0",  "Unigraphics NX", "V2.0", "NX 3.0", "NX 4.0",
                                              "NX 5.0",        "NX 6.0", "NX 7",           "NX 8", "NX 9",   "NX 1"};

// A text may go on behind the release: "NX 12.0.0.27 - External User Function". Other products of the family save parts under their own
// name, with the numbers of the release that is expected: "Mechatronics Concept Designer 12.0.0.27".
std::string release_in(std::string_view text, std::string_view expected) {
    constexpr std::string_view digits = "0123456789.";
    text = text.substr(0, 200);  // thousands of saves may share an endless one
    auto release_at = [&](std::size_t start) {
        std::size_t end = text.find_first_not_of(digits, text.find_first_of(digits, start));
        return std::string(text.substr(start, end - start));
    };
    for (std::string_view word : release_words)
        if (std::size_t start = text.find(word); start != text.npos) return release_at(start);
    if (!expected.starts_with("NX ")) return {};
    std::size_t start = text.find(std::string(expected.substr(2)) + '.');
    return start == text.npos ? "" : "NX" + release_at(start);
}

// Texts of other releases than the one that the format belongs to come from programs that convert parts, those of saves without a
// time from renaming.
std::string release_of(const ug_root_object& history, int version) {
    std::string name = release_name(version);
    std::string_view word = name;
    if (word.ends_with(".0")) word.remove_suffix(2);
    for (auto save = history.saves.rbegin(); save != history.saves.rend(); ++save) {
        std::string release = save->time == 0 ? "" : release_in(save->release, word);
        if (release.empty()) continue;
        bool may_be_another = version >= 29 && version <= 33;
        return may_be_another && release.find(word) == release.npos ? name : release;
    }
    return name;
}

}  // namespace

ug_part::ug_part(ug_document& document, std::string path, bool is_root)
    : document_(document), path_(std::move(path)), is_root_(is_root), answers_(make_answers(*this)) {}
ug_part::~ug_part() = default;

VORAN_ERROR ug_part::check_document_active() const {
    if (!document_.is_active()) return VORAN_DOCUMENT_NOT_ACTIVE;
    host_copies::set_limit(document_.budget->left());
    return VORAN_OK;
}

VORAN_ERROR ug_part::damage() const {
    const VORAN_ERROR away = file_ ? file().source().error() : VORAN_OK;
    return away == VORAN_OK && is_damaged_ ? VORAN_FILE_CORRUPTED : away;
}

// Nobody knows what a part lacks whose file was out of reach meanwhile.
template <class Step> void ug_part::advance(load_state next, Step step) try {
    step();
    throw_error(file().source().error());
    error_ = VORAN_OK;
    state_ = next;
} catch (VORAN_ERROR error) {
    error_ = error;
    state_ = load_state::failed;
} catch (...) {
    forget(false);
    budgeted_size_ = 0;  // as nothing of the file is left
    error_ = VORAN_READ_FAILED;
    throw;
}

VORAN_ERROR ug_part::open() {
    std::scoped_lock hold(lock);
    if (state_ != load_state::unread) return error_;
    advance(load_state::opened, [&] {
        auto source = std::make_shared<file_source>(path_);
        auto open = source->keep_open();
        std::uint64_t known_size = std::exchange(budgeted_size_, std::max(budgeted_size_, source->size()));
        document_.budget->add_file(budgeted_size_ - known_size);  // a file that is loaded again may have grown
        file_ = keep(std::make_unique<part_file>(source, document_.budget));
        version_ = file().header().version;
        list_stores();
        if (!is_readable([&] { is_assembly_ = file().is_assembly(); })) note_damage();
    });
    return error_;
}

VORAN_ERROR ug_part::ensure_loaded() {
    if (state_ == load_state::loaded) return error_;
    std::scoped_lock hold(lock);
    if (open() != VORAN_OK || state_ != load_state::opened) return error_;  // also when the load itself asks
    state_ = load_state::loading;
    arrivals_ = document_.arrivals();
    advance(load_state::loaded, [&] { load(); });
    return error_;
}

VORAN_ERROR ug_part::ensure_ready() {
    return guarded([&] {
        throw_error(check_document_active());
        throw_error(ensure_loaded());
    });
}

// One that is loaded keeps its objects, and reads what it lacks on the next request. What is damaged stays so.
bool ug_part::try_again() {
    std::scoped_lock hold(lock);
    if (!is_loaded()) return error_ != VORAN_OK && read_anew();
    std::erase_if(loaded_families_,
                  [](const auto& read) { return read.second != VORAN_OK && read.second != VORAN_FILE_CORRUPTED; });
    error_ = VORAN_OK;
    if (!file().source().is_back()) return false;
    for (store_slot& slot : stores_) slot.is_readable = true;
    return true;
}

// For a part that failed. The same file would fail again.
bool ug_part::read_anew() {
    const VORAN_ERROR before = error_;
    const bool was_open = !stores_.empty();
    if (was_open && file().source().error() == VORAN_OK && is_readable([&] { file().source().keep_open(); })) return false;
    forget(was_open);
    return open() != before;
}

void ug_part::meet_components() {
    if (arrivals_ == document_.arrivals() || !is_loaded()) return;
    std::scoped_lock hold(lock);
    const int arrivals = document_.arrivals();  // more may come meanwhile
    if (arrivals_ == arrivals) return;
    if (assembly_) complete_assembly();
    retire(known_);
    loaded_families_.erase(family::annotation_links);  // of all links from the other end, only these lead into components
    arrivals_ = arrivals;
}

// Back to a part that was not opened yet. What it had is kept when other parts and threads may hold it.
void ug_part::forget(bool may_be_held) {
    auto drop = [&]<class... Had>(Had&... had) { may_be_held ? retire(had...) : ((had = Had()), ..., void()); };
    drop(known_, related_, objects_by_type_, assembly_, entire_part_, body_geometry_, file_records_, stores_);
    loaded_families_.clear();
    history_ = nullptr;
    state_ = load_state::unread;
}

// The header tells the format of the records roughly. The model tells it exactly, but for NX 7.5, which is told by the release.
void ug_part::settle_version() {
    object_store* model = store(store_kind::model);
    if (!model) throw VORAN_READ_FAILED;
    version_ = model->version();
    read_family(family::history);
    history_ = last_object<ug_root_object>({"OM_root_object", "OM::RootObject"});
    std::string release = history_ ? release_of(*history_, version_) : release_name(version_);
    if (version_ == 27 && release.find("NX 7.5") != release.npos) model->set_version(version_ = 28);
    saved_by_ = {std::move(release), version_};
}

bool ug_part::has_features() const {
    return version_ >= 16 || release().starts_with("Unigraphics V15") || release().starts_with("Unigraphics V16");
}

void ug_part::list_stores() {
    stores_.clear();
    is_damaged_ = false;
    for (const part_section& section : file().sections())
        if (section.is_store() || section.is_facet_store()) stores_.push_back({section});
    if (stores_.empty()) throw VORAN_READ_FAILED;
}

bool ug_part::store_slot::is_damaged() const {
    constexpr std::uint64_t empty = 4;  // sound parts have such sections
    return !is_readable && where.size > empty;
}

object_store* ug_part::open_store(store_slot& slot) {
    if (!slot.objects && slot.is_readable) {
        slot.is_readable = is_readable([&] { slot.objects = std::make_unique<object_store>(*this, slot.where, version_); });
        if (slot.is_damaged() && file().source().error() == VORAN_OK) note_damage();  // else it was out of reach
    }
    return slot.objects.get();
}

ug_part::store_slot* ug_part::slot_of(store_kind kind) {
    constexpr std::int32_t numbers[] = {1, 3, 4, 6};
    const std::int32_t number = numbers[static_cast<std::size_t>(kind)];
    auto slot = std::ranges::find_if(
        stores_, [&](const store_slot& one) { return one.where.type == number && one.where.subtype == number; });
    return slot == stores_.end() ? nullptr : &*slot;
}

object_store* ug_part::store(store_kind kind) {
    std::scoped_lock hold(lock);
    store_slot* slot = slot_of(kind);
    if (!slot) note_doubt();
    return slot ? open_store(*slot) : nullptr;
}

std::vector<object_store*> ug_part::all_stores() {
    std::scoped_lock hold(lock);
    std::vector<object_store*> found;
    for (store_slot& slot : stores_)
        if (object_store* objects = open_store(slot)) found.push_back(objects);
    return found;
}

std::vector<object_store*> ug_part::facet_stores() {
    std::scoped_lock hold(lock);
    std::vector<object_store*> found;
    for (store_slot& slot : stores_)
        if (object_store* objects = slot.where.is_facet_store() ? open_store(slot) : nullptr) found.push_back(objects);
    return found;
}

bool ug_part::has_damaged_facets() const {
    std::scoped_lock hold(lock);
    return std::ranges::any_of(stores_, [](const store_slot& slot) { return slot.where.is_facet_store() && slot.is_damaged(); });
}

const std::vector<ug_entity*>& ug_part::objects_of_type(int type) const {
    static const std::vector<ug_entity*> none;
    auto found = objects_by_type_.find(type);
    return found == objects_by_type_.end() ? none : found->second;
}

UG_COLOR* ug_part::colour(std::size_t number) const {
    return properties_ && number < properties_->palette.size() ? properties_->palette[number] : nullptr;
}

// --- references to other sections

// Thousands of objects may refer to the same file, so its name is compared once.
void ug_part::check_files(std::vector<file_record>& records, const object_store& store) {
    for (file_record& record : records) {
        record.is_own = equal_ignoring_case(record.file, store.classes().saved_file_name);
        if (record.is_damaged) note_damage();
    }
}

const std::vector<file_record>& ug_part::file_records_of(const object_store& store) {
    std::scoped_lock hold(lock);
    auto read = [&](auto read_records) {
        decltype(read_records()) found;
        if (!is_readable([&] { found = read_records(); })) note_damage();
        return found;
    };
    if (!file_records_) {
        file_records found = read([&]() -> file_records {
            constexpr std::string_view stream = "UG_PART/ExternalReferences";
            if (!file().container().size_of(stream)) return {};
            return read_file_records(file().container().read(stream), file().budget());
        });
        for (auto& [section, records] : found) check_files(records, store);
        file_records_ = std::move(found);
    }
    auto records = file_records_->find(store.number());
    if (records == file_records_->end()) {
        std::vector<file_record> found = read([&] { return read_file_records(store.classes()); });
        check_files(found, store);
        records = file_records_->emplace(store.number(), std::move(found)).first;
    }
    return records->second;
}

const file_record* ug_part::find_file(const object_store& from, const reference_entity& entity) {
    const std::vector<file_record>& records = file_records_of(from);
    const auto file = static_cast<std::size_t>(entity.file);
    if (entity.file >= 0 && file < records.size()) return &records[file];
    if (entity.file >= 0) note_damage();
    return nullptr;
}

ug_entity* ug_part::find_object(const file_record& record, std::int32_t tag) {
    for (store_kind kind : {store_kind::model, store_kind::features, store_kind::expressions, store_kind::assembly}) {
        object_store* objects = store(kind);
        if (objects && objects->number() == section_number(record.section)) return objects->get_object_by_tag(tag);
    }
    return nullptr;
}

ug_entity* ug_part::find_target(const object_store& from, const reference_entity& entity) {
    const file_record* record = find_file(from, entity);
    return record && record->is_own ? find_object(*record, entity.tag) : nullptr;
}

// Thousands of objects may refer to the same file. While the part is loaded, its components are not known yet.
ug_part* ug_part::find_component_part(const file_record& record) {
    if (!is_loaded()) return document_.find_used_part(*this, record.file);
    std::scoped_lock hold(lock);
    using component_parts = std::unordered_map<const file_record*, ug_part*>;
    auto [found, is_new] = known<component_parts>([] { return std::make_unique<component_parts>(); }).try_emplace(&record);
    if (is_new) found->second = document_.find_used_part(*this, record.file);
    return found->second;
}

ug_entity* ug_part::find_target_in_components(const object_store& from, const reference_entity& entity) {
    const file_record* record = find_file(from, entity);
    ug_part* used = record ? find_component_part(*record) : nullptr;
    return used && used->ensure_loaded() == VORAN_OK ? used->find_object(*record, entity.tag) : nullptr;
}

}  // namespace voran
