#include "drawing/appearance.h"

#include "assembly/entity_occurrence.h"
#include "drawing/shader_values.h"
#include "geometry/geometry.h"
#include "geometry/topology.h"

namespace voran {
namespace {

template <class T, std::size_t n, std::size_t m> void copy_first(const std::array<T, n>& from, std::array<T, m>& to) {
    static_assert(n <= m);
    std::ranges::copy(from, to.begin());
}

const char* file_for(const std::string& file, std::int32_t kind, shader_kinds with_file) {
    return with_file & bit_of(kind) ? file.c_str() : nullptr;
}

// Hosts know five spaces in which a texture lies; the others are stored by the number of the dialog's entry.
std::int32_t space_of(std::int32_t stored) { return stored == 9 || stored == 10 ? 3 : stored == 11 ? 4 : stored; }
bool is_space(std::int32_t stored) { return (stored >= 0 && stored <= 2) || (stored >= 9 && stored <= 11); }

}  // namespace

// --- who is shown with it

void ug_appearance::take_references(record& in, std::uint32_t code, const std::vector<ref>& links) {
    constexpr std::uint32_t from_other_end = 0x20000000;
    ug_entity_details::take_references(in, code, links);
    if (code == (linked_display_material | from_other_end) || code == (linked_display_texture | from_other_end))
        bodies.insert(bodies.end(), links.begin(), links.end());
}

// A body of a component is named by what the assembly says about it there.
UG_ITERATOR* ug_appearance::users() {
    return users_.get_when_active(*part, [&] {
        std::vector<ug_solid*> found;
        for (ref body : bodies) {
            const auto* occurrence = target<ug_entity_occurrence>(body);
            found.push_back(occurrence ? dynamic_cast<ug_solid*>(occurrence->find_original()) : link<ug_solid>(body));
        }
        return found;
    });
}

// --- materials

void ug_disp_material::read(record& in) { in.read<"H S 20+:(h 42d'values' s 9i'integers')">(values, integers); }

// Up to Unigraphics V18 the values are in records of their own.
void ug_disp_material::take_record(record& in, std::string_view kind) {
    if (kind == "BASSHD") {
        std::array<double, 9> base;
        std::array<std::int32_t, 3> codes;
        in.linked<"BASSHD">(base, codes);
        copy_first(base, values);
        integers[1] = codes[0], integers[2] = codes[1], integers[7] = codes[2];
    } else if (kind == "OPTSHD") {
        std::array<double, 29> optional;
        std::array<std::int32_t, 2> codes;
        in.linked<"OPTSHD">(optional, codes);
        std::ranges::copy(optional, values.begin() + 9);
        integers[3] = codes[0], integers[5] = codes[1];
    } else {
        ug_appearance::take_record(in, kind);
    }
}

void ug_disp_material::GetData(UG_DISP_MATERIAL_DATA& data) {
    if (check_document_active() != VORAN_OK) return;
    data.kind = integers[7];
    std::ranges::fill(data.values, -1);
    give_shader_values<double>(material_values, data.kind, values, data.values);
    bool has_integers = data.kind == 14;
    if (has_integers) data.integers[0] = integers[5];
    data.integers[1] = has_integers ? integers[1] : -1;
    data.integers[2] = has_integers ? integers[2] : -1;
    data.flag = integers[3] == 5;
}

// --- textures

void ug_disp_texture::read(record& in) {
    std::int32_t stored_space = -1;
    in.read<
        "H S 20+:(h 2s <MATTEX_transparency_shader: i i'transparency' i 14d'transparency values' s'transparency file' "
        "i'transparency integer' i> <MATTEX_displacement_shader: i i'displacement' i 14d'displacement values' s'displacement file' "
        "5i'displacement integers'> <MATTEX_texturespace_shader: i i'space' i 15d'space values'> "
        "<MATTEX_pattern_shader: i i'pattern' i 39d'pattern values' s'pattern file' 4i'pattern integers'> 33+:r 2i)">(
        transparency.kind, transparency.values, transparency.file, transparency.integer, displacement.kind, displacement.values,
        displacement.file, displacement.integers, stored_space, space.values, pattern.kind, pattern.values, pattern.file,
        pattern.integers);
    if (is_space(stored_space)) space.kind = space_of(stored_space);
}

// Up to Unigraphics V18 all is in the header: the kinds of the four shaders in a list of six numbers, and records with their values.
void ug_disp_texture::take_integers(record&, std::uint32_t, const std::vector<std::int32_t>& values) {
    if (values.size() != 6) return;
    transparency.kind = values[1];
    displacement.kind = values[2];
    if (is_space(values[3])) space.kind = space_of(values[3]);
    pattern.kind = values[4];
}

void ug_disp_texture::take_reals(record&, std::uint32_t, const std::vector<double>& values) {
    if (values.size() == space.values.size()) std::ranges::copy(values, space.values.begin());
}

void ug_disp_texture::take_record(record& in, std::string_view kind) {
    if (kind == "TRNSHD") {
        std::array<double, 10> values;
        in.linked<"TRNSHD">(values, transparency.file);
        copy_first(values, transparency.values);
    } else if (kind == "DSPSHD") {
        std::array<double, 9> values;
        std::array<std::int32_t, 2> codes;
        in.linked<"DSPSHD">(values, codes);
        copy_first(values, displacement.values);
        copy_first(codes, displacement.integers);
    } else if (kind == "PATSHD") {
        take_pattern(in);
    } else {
        ug_appearance::take_record(in, kind);
    }
}

// The second record goes on with the values of the first one. Its file is that of the displacement.
void ug_disp_texture::take_pattern(record& in) {
    std::array<double, 12> values;
    bool is_first = patterns_++ == 0;
    in.linked<"PATSHD">(values, is_first ? pattern.file : displacement.file, pattern.integers[is_first ? 2 : 3]);
    std::ranges::copy(values, pattern.values.begin() + (is_first ? 0 : 12));
}

void ug_disp_texture::GetData(UG_DISP_TEXTURE_DATA& data) {
    if (check_document_active() != VORAN_OK) return;
    data.transparency.kind = transparency.kind;
    std::ranges::fill(data.transparency.values, -1);
    give_shader_values<double>(transparency_values, transparency.kind, transparency.values, data.transparency.values);
    data.transparency.file = file_for(transparency.file, transparency.kind, kinds({3, 4}));
    data.transparency.integer = transparency.kind == 5 ? transparency.integer : -1;

    data.displacement.kind = displacement.kind;
    std::ranges::fill(data.displacement.values, -2);
    std::ranges::fill(data.displacement.integers, -2);
    give_shader_values<double>(displacement_values, displacement.kind, displacement.values, data.displacement.values);
    give_shader_values<std::int32_t>(displacement_integers, displacement.kind, displacement.integers, data.displacement.integers);
    data.displacement.file = file_for(displacement.file, displacement.kind, kinds({5}));
    data.displacement.flag = displacement.integers[3] == 1;

    data.space.kind = space.kind;
    std::ranges::fill(data.space.values, -1);
    give_shader_values<double>(space_values, space.kind, space.values, data.space.values);

    data.pattern.kind = pattern.kind;
    std::ranges::fill(data.pattern.values, -1);
    data.pattern.integers[5] = data.pattern.integers[6] = -1;
    give_shader_values<double>(pattern_values, pattern.kind, pattern.values, data.pattern.values);
    give_shader_values<std::int32_t>(pattern_integers, pattern.kind, pattern.integers, data.pattern.integers);
    data.pattern.file = file_for(pattern.file, pattern.kind, kinds({11, 18, 19}));
}

}  // namespace voran

UG_DISP_MATERIAL* UG_DISP_MATERIAL::cast(UG_ENTITY* entity) { return voran::cast_active<UG_DISP_MATERIAL>(entity); }
UG_DISP_TEXTURE* UG_DISP_TEXTURE::cast(UG_ENTITY* entity) { return voran::cast_active<UG_DISP_TEXTURE>(entity); }
