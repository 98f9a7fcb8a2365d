/*
 * Deals with parameters of which little or nothing is needed. Several are read only to reach what
 * stands behind them, one claims its point for the feature, one keeps the bodies of a cut, and
 * groups of features have an interface for hosts. A group finds its members in connect, and its
 * iterator, ids and block come from there, so connect must run before a host asks.
 */
#include "feature/feature_blocks.h"
#include "feature/feature_lists.h"
#include "geometry/geometry.h"
#include "geometry/topology.h"

#include <unordered_set>

namespace voran {
namespace {

// Parameters that are only read to get past them.
template <fixed_text text> struct passed final : feature_parameters {
    // The text must still match the record in full, since reading goes on from where it stops.
    void read(record& in) override { in.read<text, feature_blocks>(); }
};
template <fixed_text text> std::unique_ptr<feature_parameters> pass() { return std::make_unique<passed<text>>(); }

struct extracted_point final : feature_parameters {
    ref point;
    void read(record& in) override { in.read<"$extract r'point' 26+:b 28+:b 29+:b", feature_blocks>(point); }
    void connect() override {
        // A reference to anything but geometry claims nothing.
        if (auto* made = feature->target<ug_geometry>(point)) feature->claim(*made);
    }
};

struct acut final : cutting_parameters {
    void read(record& in) override { in.read<"16d -27:b [r] 28+:(b i) b [r] -20:[r] 21+:[r]'bodies'">(bodies); }
};

// Features that the designer put into a folder
struct feature_group final : feature_parameters, UG_FEATURE_GROUP, gives<UG_FEAT_GROUP> {
    // Which of the three numbers gives the type of the group depends on the version of the part,
    // as type() shows.
    struct {
        std::vector<ref> members;
        std::int32_t flag = 0, kind = 0, last_flag = 0;
    } stored;
    std::vector<std::uint32_t> ids;
    ug_feature_iterator* members = nullptr;  // null for an empty group

    void read(record& in) override {
        in.read<"16d -27:b [r]'members' b'flag' 28+:(i'kind' b'last flag')">(stored.members, stored.flag, stored.kind,
                                                                             stored.last_flag);
        // Whether this reference follows depends on the kind just read, so it cannot be part of
        // the first layout.
        if (in.version >= 32 && stored.kind == 0) in.read<"r">();
    }
    void connect() override {
        std::vector<ug_feature_record*> found;
        std::unordered_set<const ug_entity*> bodies;
        // Emptied so that connecting again does not double the ids.
        ids.clear();
        for (ref member : stored.members) {
            // Added before the member is looked up, so ids may be longer than the list of features
            // found.
            ids.push_back(static_cast<std::uint32_t>(member.index));
            auto* other = feature->link<ug_feature_record>(member);
            if (!other) continue;
            found.push_back(other);
            // Members that share a body tell of it once: three members on two bodies lead to two
            // calls.
            if (const ug_solid* body = other->body(); bodies.insert(body).second) feature->tell(body);
        }
        // Tests ids and not found, so a group whose members are all missing gets an empty iterator
        // instead of null.
        if (!ids.empty()) members = feature->part->keep(std::make_unique<ug_feature_iterator>(std::move(found)));
    }

    // Gives 0 or 1. The first flag decides before version 28, the last flag in 28 and the kind
    // after it, where 0 and 1 give 0 and others, such as 2 or -1, give 1.
    std::uint32_t type() const {
        int version = feature->part->version();
        if (version < 28) return stored.flag != 0;
        return version == 28 ? stored.last_flag != 0 : stored.kind < 0 || stored.kind > 1;
    }
    VORAN_ERROR GetGroupType(std::uint32_t& to) override {
        to = type();
        return VORAN_OK;
    }
    VORAN_ERROR GetMembers(UG_FEATURE_ITERATOR*& to) override {
        to = members;
        return VORAN_OK;
    }
    bool give(UG_FEAT_GROUP& group) override {
        // The block borrows the ids, so they must stay unchanged while a host uses it.
        group = {type(), static_cast<std::uint32_t>(ids.size()), ids.empty() ? nullptr : ids.data()};
        return true;
    }
};

template <class Parameters> std::unique_ptr<feature_parameters> make() { return std::make_unique<Parameters>(); }

constexpr parameter_class rows[] = {
    {"BREP_PARMS", pass<"">},
    {"CM_STUB_PARMS", pass<"b [r]">},
    {"FSET_parms", make<feature_group>},
    {"SKETCH_PARMS",
     pass<"24+:16d -21:b 27+:b [r] -21:b 24:(2b i) 25-26:2b 27+:[<SKET_extracted: [r] r>] 25+:$wave r -21:i 25+:i 27+:b "
          "33+:2b">},
    {"ACUT_parms", make<acut>},
    {"EXTRACT_face_parms", pass<"$copied_faces">},
    {"ModlFeature::ExtractFaceParms", pass<"$copied_faces r [$hint] -28:b 29+:i">},
    {"EXTRACT_point_parms", make<extracted_point>},
};

}  // namespace

const std::span<const parameter_class> plain_parameters = rows;

}  // namespace voran

UG_FEATURE_GROUP* UG_FEATURE_GROUP::cast(UG_FEATURE* feature) { return voran::feature_cast<UG_FEATURE_GROUP>(feature); }
