/*
 * Holds what a host sets, with the stored values read and written under one lock. Getters return
 * copies, so a caller goes on with its own value while another thread sets a new one. Refused
 * input leaves the earlier setting as it was.
 */
#include "part/host_settings.h"

#include "platform/file.h"
#include "platform/path.h"

namespace voran {

VORAN_ERROR host_settings::set_kernel(const PS_COMPONENT& kernel) {
    bool is_complete = kernel.get_identifier && kernel.free_blocks && kernel.free_items && kernel.receive && kernel.transmit &&
                       kernel.get_partition_items && kernel.receive_partition && kernel.get_bodies && kernel.prepare_transmit;
    if (!is_complete) return VORAN_NO_KERNEL;
    std::scoped_lock hold(lock_);
    kernel_ = kernel;
    return VORAN_OK;
}

std::optional<PS_COMPONENT> host_settings::kernel() {
    std::scoped_lock hold(lock_);
    return kernel_;
}

VORAN_ERROR host_settings::set_search_order(std::span<const VORAN_COMPONENT_SEARCH_PRIORITY> places) {
    if (places.empty()) return VORAN_INVALID_PARAMETER;
    std::scoped_lock hold(lock_);
    // A later list is ignored, yet reported as accepted.
    if (search_order_.empty()) search_order_.assign(places.begin(), places.end());
    return VORAN_OK;
}

std::vector<VORAN_COMPONENT_SEARCH_PRIORITY> host_settings::search_order() {
    std::scoped_lock hold(lock_);
    return search_order_;
}

VORAN_ERROR host_settings::set_substitute(std::string path, std::string substitute) {
    if (!exists(substitute)) return VORAN_FILE_NOT_FOUND;
    std::scoped_lock hold(lock_);
    // The key is made by path_key here and in substitute_for, and both must stay alike to find an
    // entry. A second substitute for a path replaces the first.
    substitutes_.insert_or_assign(path_key(path), std::move(substitute));
    return VORAN_OK;
}

std::optional<std::string> host_settings::substitute_for(const std::string& path) {
    std::scoped_lock hold(lock_);
    auto found = substitutes_.find(path_key(path));
    return found == substitutes_.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace voran
