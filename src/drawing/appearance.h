#pragma once

#include "object/entity_details.h"
#include "part/host_list.h"
#include "voran/appearance.h"

namespace voran {

// Materials and textures are named by the bodies that they are put on.
struct ug_appearance : ug_entity_details {
    std::vector<ref> bodies;

    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;

protected:
    UG_ITERATOR* users();

private:
    host_list users_;
};

struct ug_disp_material final : ug_appearance, UG_DISP_MATERIAL {
    std::array<double, 42> values{};
    std::array<std::int32_t, 9> integers{};

    void read(record& in) override;
    void take_record(record& in, std::string_view kind) override;

    const char* GetName() override { return ug_entity_details::GetName(); }
    void GetData(UG_DISP_MATERIAL_DATA& data) override;
    UG_ITERATOR* GetUsers() override { return users(); }
};

// A texture has a shader for each of four effects. What a part before NX 2 does not store is 0.
struct ug_disp_texture final : ug_appearance, UG_DISP_TEXTURE {
    struct {
        std::int32_t kind = 0;
        std::array<double, 14> values{};
        std::string file;
        std::int32_t integer = -1;
    } transparency;
    struct {
        std::int32_t kind = 0;
        std::array<double, 14> values{};
        std::string file;
        std::array<std::int32_t, 5> integers{};
    } displacement;
    struct {
        std::int32_t kind = 0;
        std::array<double, 15> values{};
    } space;
    struct {
        std::int32_t kind = 0;
        std::array<double, 39> values{};
        std::string file;
        std::array<std::int32_t, 4> integers{};
    } pattern;

    void read(record& in) override;
    void take_record(record& in, std::string_view kind) override;
    void take_integers(record& in, std::uint32_t code, const std::vector<std::int32_t>& values) override;
    void take_reals(record& in, std::uint32_t code, const std::vector<double>& values) override;

    const char* GetName() override { return ug_entity_details::GetName(); }
    void GetData(UG_DISP_TEXTURE_DATA& data) override;
    UG_ITERATOR* GetUsers() override { return users(); }

private:
    void take_pattern(record& in);
    int patterns_ = 0;  // how many were stored
};

}  // namespace voran
