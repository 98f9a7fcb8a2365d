#pragma once

#include "part/document.h"

namespace voran {

// What stands behind the facade: the documents by number, and what the host set for all of them. Made by the first call.
class ug_document_manager {
public:
    static std::shared_ptr<ug_document_manager> instance();
    static void terminate();

    VORAN_ERROR open_file(std::string path, VORAN_OPTIONS load, const VORAN_INPUT_OPTIONS* options, std::int32_t* id);
    // The active document for 0 and for the number of no document; null when none is active.
    ug_document* get_document(std::int32_t id);
    void set_active_document(std::int32_t id);

    // Options for documents that come without their own. A file counts more than a record, whichever was set last.
    VORAN_ERROR set_load_options_file(const char* path);
    void set_load_options(const UG_LOAD_OPTIONS& options);

    const std::shared_ptr<host_settings> host = std::make_shared<host_settings>();

private:
    ug_document& new_document();
    void apply_options(ug_document& document, const VORAN_INPUT_OPTIONS* options);

    std::mutex lock_;
    std::vector<std::unique_ptr<ug_document>> documents_;
    ug_document* active_ = nullptr;
    std::string options_file_;
    std::optional<load_options> options_;
};

}  // namespace voran
