#pragma once

#include "object/entity_details.h"
#include "part/host_list.h"
#include "voran/groups.h"

namespace voran {

struct ug_group final : ug_entity_details, UG_GROUP {
    std::vector<ref> members;
    bool is_cleared = false;

    void read(record& in) override;
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;

    const char* GetName() override { return ug_entity_details::GetName(); }
    UG_ITERATOR* GetMembers() override;
    UG_ITERATOR* GetDisplayableSubgroups() override;
    std::uint8_t GetClearedFlag() override { return when_active(is_cleared); }
    std::uint8_t IsTopLevel() override;

private:
    host_list all_, subgroups_;
};

}  // namespace voran
