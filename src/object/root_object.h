#pragma once

#include "object/entity.h"

#include <list>

namespace voran {

// One save of a part.
struct save_record {
    std::int32_t time = 0;     // seconds since 1970; 0 when the file was only renamed or copied
    std::int16_t version = 0;  // counted by the part
    std::int16_t platform = 0;
    std::string_view user, release;  // they belong to the root object
};

// Every section has one: who saved it when, and with which release.
struct ug_root_object final : ug_entity {
    void read(record& in) override;
    bool include_in_type_index() const override { return false; }

    std::vector<std::string> releases;  // newest first
    std::vector<save_record> saves;     // oldest first
    std::int16_t saved_version = 0;

private:
    void read_saves(record& in, std::string_view release);

    std::list<std::string> users_;
};

}  // namespace voran
