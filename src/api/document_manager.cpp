/*
 * Keeps the documents in the order in which they were made, the active one among them, and the
 * load options that the host set for all. Opening makes a document, gives it its options, has it
 * check its path and only then makes it active, so a refused path leaves the active document as it
 * was. One mutex guards the shared pointer, another the lists and options of the manager.
 */
#include "api/document_manager.h"

#include "platform/file.h"

namespace voran {
namespace {

std::mutex manager_lock;
// Only `terminate` deletes it. When a process ends without that, its threads may still be in the library.
std::shared_ptr<ug_document_manager>& manager = *new std::shared_ptr<ug_document_manager>;

}  // namespace

// The caller gets a share, so the manager outlives `terminate` for as long as that share is held.
std::shared_ptr<ug_document_manager> ug_document_manager::instance() {
    std::scoped_lock hold(manager_lock);
    if (!manager) manager = std::make_shared<ug_document_manager>();
    return manager;
}

void ug_document_manager::terminate() {
    std::scoped_lock hold(manager_lock);
    manager.reset();
}

// A document that can't be opened keeps its number.
VORAN_ERROR ug_document_manager::open_file(std::string path, VORAN_OPTIONS load, const VORAN_INPUT_OPTIONS* options,
                                           std::int32_t* id) {
    ug_document& document = new_document();
    apply_options(document, options);
    if (VORAN_ERROR error = document.open(std::move(path), load); error != VORAN_OK) return error;
    set_active_document(document.id);
    if (id) *id = document.id;
    return VORAN_OK;
}

ug_document& ug_document_manager::new_document() {
    std::scoped_lock hold(lock_);
    // The number is the place in the vector plus one: the third document gets 2 + 1 = 3 and stands
    // at index 2.
    return *documents_.emplace_back(std::make_unique<ug_document>(static_cast<std::int32_t>(documents_.size()) + 1, host));
}

void ug_document_manager::apply_options(ug_document& document, const VORAN_INPUT_OPTIONS* options) {
    std::scoped_lock hold(lock_);
    // The first source that exists decides alone; they are not merged. The file is read for each
    // document anew, so a change to it reaches the next one that is opened.
    if (options) document.options.apply(*options);
    else if (!options_file_.empty()) document.options.read(options_file_);
    else if (options_) document.options = *options_;
}

ug_document* ug_document_manager::get_document(std::int32_t id) {
    std::scoped_lock hold(lock_);
    return id >= 1 && static_cast<std::size_t>(id) <= documents_.size() ? documents_[static_cast<std::size_t>(id) - 1].get()
                                                                        : active_;
}

void ug_document_manager::set_active_document(std::int32_t id) {
    std::scoped_lock hold(lock_);
    // A number that no document has leaves all of them inactive and this pointer null.
    active_ = nullptr;
    for (const auto& document : documents_) {
        document->set_active(document->id == id);
        if (document->id == id) active_ = document.get();
    }
}

VORAN_ERROR ug_document_manager::set_load_options_file(const char* path) {
    if (!path || !exists(path)) return VORAN_FILE_NOT_FOUND;
    std::scoped_lock hold(lock_);
    options_file_ = path;
    return VORAN_OK;
}

void ug_document_manager::set_load_options(const UG_LOAD_OPTIONS& options) {
    load_options given;
    given.apply(options);
    std::scoped_lock hold(lock_);
    options_ = std::move(given);
}

}  // namespace voran
