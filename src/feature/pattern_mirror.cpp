/*
 * Reads mirrored sets of features, mirrored bodies and copied objects, and gives blocks for the
 * first two. A mirror set lends its matrix to its object map in connect and later uses the same
 * map to pair each copy with its original. Holes that a package brings along are taken out before
 * the pairing. A mirrored body is described in one step from its stored references.
 */
#include "feature/feature_blocks.h"
#include "feature/hole_package.h"
#include "feature/linked.h"
#include "feature/pattern.h"
#include "geometry/datums.h"
#include "geometry/topology.h"

#include <unordered_set>

// What was mirrored at a plane: features, a body, or other objects
namespace voran {
namespace {

struct mirror_lists {
    // The block points into both lists, and entries at the same position are given as a pair.
    feature_links mirrored, copies;
};

struct ug_mirror_set final : exported_parameters<UG_FEAT_MIRROR_SET, mirror_lists>, UG_FEATURE_MIRROR {
    struct mirrored_feature {
        ref feature;
    };
    ug_matrix4X4 matrix;
    std::vector<ref> copies;
    std::vector<mirrored_feature> mirrored;
    ref object_map, plane;

    void read(record& in) override {
        in.read<
            "16d'matrix' -27:b [r]'copies' 28+:(b i) b [<DM_input_feature: r'feature' 22+:[$owned] -21:2i h>]'mirrored' r'object map' "
            "22+:[<DM_bref_map_entry: 2r>] 21+:[r] 29+:[<DM_ref_point_dir: r 3[r]>] r'plane' i 25+:r 29+:b",
            feature_blocks>(matrix.values, copies, mirrored, object_map, plane);
    }

    void connect() override {
        // The map gets the address and not a copy, so this object must stay in place while the map
        // uses the matrix.
        if (auto* map = feature->link<ug_object_map>(object_map)) map->mirror = &matrix;
    }

    VORAN_ERROR GetMirroredFeatures(UG_FEATURE_ITERATOR*& to) override {
        return give_made(to, [&](auto&) { return lists.mirrored.list; });
    }
    VORAN_ERROR GetPlaneFace(UG_ENTITY*& to) override {
        return give_made(to, [](const auto& block) { return block.plane; });
    }
    VORAN_ERROR GetMatrix(UG_MATRIX4X4*& to) override { return answer(&matrix, to); }
    VORAN_ERROR GetCopies(UG_FEATURE_ITERATOR*& to) override {
        return give_made(to, [&](auto&) { return lists.copies.list; });
    }

protected:
    UG_FEAT_MIRROR_SET make_block() override;

private:
    bool is_single(ref stored) const;
    std::vector<ref> without_packed_holes(const std::vector<ref>& all) const;
};

// Sets and placed user-defined features stand for others that are in the list too.
bool ug_mirror_set::is_single(ref stored) const {
    // A link to something other than a feature record is not single either, so make_block drops
    // its copy when it pairs by the map.
    auto* named = feature->link<ug_feature_record>(stored);
    return named && !feature_cast<UG_FEATURE_MIRROR>(named) && !feature_cast<gives<UG_FEAT_UDF>>(named);
}

// A package of the same list brings its holes along.
std::vector<ref> ug_mirror_set::without_packed_holes(const std::vector<ref>& all) const {
    // Needs two passes, since a package may stand behind its holes in the list. With links 9, 5
    // and 8, where 8 is a package that holds 9, the result is 5 and 8: the package stays, and so
    // does the order.
    std::unordered_set<std::int32_t> packed;
    for (ref link : all)
        if (auto* package = feature_cast<ug_hole_package>(feature->link<ug_feature_record>(link)))
            for (const stored_hole_package::member& member : package->stored.holes) packed.insert(member.hole.index);
    std::vector<ref> rest;
    std::ranges::copy_if(all, std::back_inserter(rest), [&](ref link) { return !packed.contains(link.index); });
    return rest;
}

// The object map tells of which feature each copy is. Without one, or when it lacks copies, the lists stay as they are stored.
UG_FEAT_MIRROR_SET ug_mirror_set::make_block() {
    std::vector<ref> sources, made = without_packed_holes(copies);
    for (const mirrored_feature& input : mirrored) sources.push_back(input.feature);
    const auto* map = feature->link<ug_object_map>(object_map);
    // Compares with the copies that are left without packed holes: three of them and a map of two
    // originals lead to the lists as stored.
    if (map && !map->originals.empty() && map->originals.size() >= made.size()) {
        std::unordered_set<std::int32_t> known;
        // Taken from the sources before they are cleared. Packed holes are left out here too, so a
        // copy whose original is such a hole is dropped below.
        for (ref source : without_packed_holes(sources)) known.insert(source.index);
        sources.clear();
        // Returns true to drop a copy and otherwise adds its original, so both lists grow in step.
        // This relies on one call for each copy, from front to back. When copies 21, 22 and 23
        // come from 11, a set and 13, what stays is 21 and 23 with 11 and 13.
        std::erase_if(made, [&](ref copy) {
            auto original = map->originals.find(copy.index);
            if (original == map->originals.end() || !is_single(original->second) || !known.contains(original->second.index))
                return true;
            sources.push_back(original->second);
            return false;
        });
    } else {
        // Brings back the packed holes that made lost above, as the sources still have theirs.
        made = copies;
    }
    lists = {feature_links(*feature, sources), feature_links(*feature, made)};
    // Lists of unequal length cannot be paired. The block then has count 0 and no lists, but still
    // the plane and the matrix.
    const bool is_paired = lists.mirrored.count() == lists.copies.count();
    return {.count = is_paired ? lists.copies.count() : 0,
            .features = is_paired ? lists.mirrored.ids() : nullptr,
            .plane = object_of(*feature, plane),
            .matrix = &matrix,
            .copies = is_paired ? lists.copies.ids() : nullptr};
}

struct stored_mirrored_body {
    ref source;  // up to V16, and in the first V17
    body_copy copy;
    ref plane;
};

UG_FEAT_MIRROR_BODY mirrored_body_block(const ug_feature_record& feature, const stored_mirrored_body& stored) {
    const body_copy& copy = stored.copy;
    ref source = stored.source;
    // When no source was read directly, the body copy names it. The last of several sources
    // counts, so 4 and 7 give 7.
    if (!source) source = copy.sources.empty() ? copy.source : copy.sources.back();
    // An object of another class becomes null in the casts, so a host never gets one under the
    // wrong type.
    return {.body = dynamic_cast<ug_solid*>(object_of(feature, source)),
            .plane = dynamic_cast<ug_dplane*>(object_of(feature, stored.plane)),
            .result = dynamic_cast<ug_solid*>(feature.made_object())};
}

struct copied_objects final : feature_parameters {
    // Read only to get past it; nothing is kept or given to a host.
    void read(record& in) override { in.read<"29+:3d r <MODPOS_transformer_new: <TRANS_SMART_parm: [r] 3r 2i b>>">(); }
};

constexpr parameter_class rows[] = {
    {"DM_mirror_pattern", [] { return std::unique_ptr<feature_parameters>(std::make_unique<ug_mirror_set>()); }},
    {"MODL_mirror_body_parms",
     make_parameters<"@15 16 17.0.1.1:(2[$track] 2r r'source' r 2b) @!15 16 17.0.1.1:$copy'copy' r'plane' r b 28+:2b",
                     mirrored_body_block>},
    {"TRANSCOPY_PARMS", [] { return std::unique_ptr<feature_parameters>(std::make_unique<copied_objects>()); }},
};

}  // namespace

const std::span<const parameter_class> mirror_parameters = rows;

}  // namespace voran

UG_FEATURE_MIRROR* UG_FEATURE_MIRROR::cast(UG_FEATURE* feature) { return voran::feature_cast<UG_FEATURE_MIRROR>(feature); }
