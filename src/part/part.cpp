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

// A text may go on behind the release: "NX 12.0.0.27 - External User Function".
std::string release_in(std::string_view text) {
    constexpr std::string_view digits = "0123456789.";
    text = text.substr(0, 200);  // thousands of saves may share an endless one
    for (std::string_view word : release_words) {
        std::size_t start = text.find(word);
        if (start == text.npos) continue;
        std::size_t end = text.find_first_not_of(digits, text.find_first_of(digits, start));
        return std::string(text.substr(start, end - start));
    }
    return {};
}

// Texts of other releases than the one that the format belongs to come from programs that convert parts, those of saves without a
// time from renaming.
std::string release_of(const ug_root_object& history, int version) {
    std::string name = release_name(version);
    std::string_view word = name;
    if (word.ends_with(".0")) word.remove_suffix(2);
    for (auto save = history.saves.rbegin(); save != history.saves.rend(); ++save) {
        std::string release = save->time == 0 ? "" : release_in(save->release);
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

VORAN_ERROR ug_part::check_document_active() const { return document_.is_active() ? VORAN_OK : VORAN_DOCUMENT_NOT_ACTIVE; }

VORAN_ERROR ug_part::open() {
    std::scoped_lock hold(lock);
    if (state_ != load_state::unread) return error_;
    error_ = guarded([&] {
        auto source = std::make_shared<file_source>(path_);
        auto open = source->keep_open();
        std::uint64_t known_size = std::exchange(budgeted_size_, std::max(budgeted_size_, source->size()));
        document_.budget->add_file(budgeted_size_ - known_size);  // a file that is loaded again may have grown
        file_ = keep(std::make_unique<part_file>(source, document_.budget));
        version_ = file().header().version;
        is_assembly_ = file().is_assembly();
        list_stores();
    });
    state_ = error_ == VORAN_OK ? load_state::opened : load_state::failed;
    return error_;
}

VORAN_ERROR ug_part::ensure_loaded() {
    if (state_ == load_state::loaded) return error_;
    std::scoped_lock hold(lock);
    if (open() != VORAN_OK || state_ != load_state::opened) return error_;  // also when the load itself asks
    state_ = load_state::loading;
    error_ = guarded([&] { load(); });
    state_ = error_ == VORAN_OK ? load_state::loaded : load_state::failed;
    return error_;
}

// A part that could not be loaded is read from the start, one that lacks a family of objects reads that on the next request.
void ug_part::load_again(VORAN_OPTIONS options) {
    std::scoped_lock hold(lock);
    document_.load = options;
    if (state_ == load_state::failed) {
        guarded([&] { forget(); });
    } else {
        std::erase_if(loaded_families_, [](const auto& read) { return read.second != VORAN_OK; });
        error_ = VORAN_OK;
    }
    ensure_loaded();
}

// Back to a part that was not opened yet. What it had is kept: other parts and threads may hold it.
void ug_part::forget() {
    auto retire = [this](auto&... had) {
        (std::swap(*keep(std::make_unique<std::remove_reference_t<decltype(had)>>()), had), ...);
    };
    retire(stores_, file_records_, objects_by_type_, assembly_, entire_part_, body_geometry_, known_);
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
    damaged_sections_ = 0;
    for (const part_section& section : file().sections())
        if (section.is_store() || section.is_facet_store()) stores_.push_back({section});
}

object_store* ug_part::open_store(store_slot& slot) {
    constexpr std::uint64_t empty = 4;  // sound parts have such sections
    if (!slot.was_asked_for) {
        slot.was_asked_for = true;
        guarded([&] { slot.objects = std::make_unique<object_store>(*this, slot.where, version_); });
        if (!slot.objects && slot.where.size > empty) damaged_sections_++;
    }
    return slot.objects.get();
}

object_store* ug_part::store(store_kind kind) {
    std::scoped_lock hold(lock);
    auto number = static_cast<std::size_t>(kind);
    for (store_slot& slot : stores_)
        if (slot.where.is_store() && number-- == 0) return open_store(slot);
    return nullptr;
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
void ug_part::mark_own(std::vector<file_record>& records, const object_store& store) const {
    for (file_record& record : records) record.is_own = equal_ignoring_case(record.file, store.classes().saved_file_name);
}

const std::vector<file_record>& ug_part::file_records_of(const object_store& store) {
    std::scoped_lock hold(lock);
    if (!file_records_) {
        file_records_.emplace();
        guarded([&] {
            constexpr std::string_view stream = "UG_PART/ExternalReferences";
            if (file().container().size_of(stream))
                *file_records_ = read_file_records(file().container().read(stream), file().budget());
            for (auto& [section, records] : *file_records_) mark_own(records, store);
        });
    }
    auto records = file_records_->find(store.number());
    if (records == file_records_->end()) {
        records = file_records_->try_emplace(store.number()).first;
        guarded([&] {
            records->second = read_file_records(store.classes());
            mark_own(records->second, store);
        });
    }
    return records->second;
}

const file_record* ug_part::find_file(const object_store& from, const reference_entity& entity) {
    const std::vector<file_record>& records = file_records_of(from);
    const auto file = static_cast<std::size_t>(entity.file);
    return entity.file >= 0 && file < records.size() ? &records[file] : nullptr;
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

ug_entity* ug_part::find_target_in_components(const object_store& from, const reference_entity& entity) {
    const file_record* record = find_file(from, entity);
    ug_part* used = record ? document_.find_used_part(*this, record->file) : nullptr;
    return used && used->ensure_loaded() == VORAN_OK ? used->find_object(*record, entity.tag) : nullptr;
}

}  // namespace voran
