#include "feature/feature_record.h"

#include "feature/feature_blocks.h"
#include "feature/feature_topology.h"
#include "geometry/geometry.h"
#include "object/guard.h"

namespace voran {
namespace {

struct stored_closing {
    owned_object owned;  // old releases have but one
    ref result;
    std::int32_t sequence = -1;
    std::int32_t relation = 0, status = 0;
};
struct stored_tail {
    struct made_feature {
        ref feature;
    };
    ref first_list, master, second_list;  // up to V16 these lists hold the transforms
    std::vector<ref> transforms;
    std::vector<made_feature> outputs;
    std::vector<owned_object> owned;
    stored_closing closing;
};

void take(feature_tail& tail, const stored_closing& closing) {
    if (closing.owned.body != 0) tail.owned.push_back(closing.owned);
    tail.result = closing.result;
    tail.sequence = closing.sequence;
    tail.status = closing.status;
    tail.relation = closing.relation;
}

// The kind of what a feature owns. It tells whether a tail was found that does not end with the record.
constexpr std::int32_t owned_body = 6005;

// How much may stand behind a tail. Of some releases no file was seen: like later ones, they may have a few bytes more than is known.
std::size_t longest_rest(const record& in) { return in.classes.release->is_proven ? 0 : 50; }

feature_tail read_tail(record& in, const ug_feature_record& feature) {
    stored_tail stored;
    in.read<"$tail'tail'", feature_blocks>(stored);
    const owned_object& last = stored.owned.empty() ? stored.closing.owned : stored.owned.back();
    const bool is_found = last.kind == (last.body == 0 ? 0 : owned_body);
    if (in.left() > (is_found ? longest_rest(in) : 0)) throw VORAN_READ_FAILED;
    feature_tail tail;
    tail.master = stored.master;
    tail.transforms = std::move(stored.transforms);
    for (ref list : {stored.first_list, stored.second_list})
        if (const auto* found = feature.link<ug_cm_list>(list))
            std::ranges::copy(found->values(), std::back_inserter(tail.transforms));
    tail.owned = std::move(stored.owned);
    for (stored_tail::made_feature made : stored.outputs) tail.outputs.push_back(made.feature);
    take(tail, stored.closing);
    return tail;
}

}  // namespace

void ug_feature_record::read(record& in) {
    read_head(in);
    const std::size_t start = in.position();
    const bool is_read = parameters && in.attempt([&] {
        parameters->read(in);
        tail = read_tail(in, *this);
    });
    // Only a record that was read to its last byte was surely understood.
    if (is_read && in.left() == 0) return;
    feature_tail likely = std::exchange(tail, {});
    in.seek(start);
    const bool is_found = read_end(in, 0);
    if (is_read && !is_found) {
        tail = std::move(likely);
        return;
    }
    if (parameters) {
        part->note_doubt();
        parameters = parameters->unread();
    }
    if (parameters) parameters->feature = this;
    if (is_found) return;
    in.seek(start);
    if (longest_rest(in) == 0 || !read_end(in, longest_rest(in))) throw VORAN_READ_FAILED;
}

void ug_feature_record::read_head(record& in) {
    in.read<"H S d -22:r -24:r -25:@!6.0.0.20:r -25:r 28+:5r r'transform' s'type'">(transform, type_name);
    std::string_view class_name = in.read_class();

    const feature_type& type = find_feature_type(type_name, class_name);
    type_code = type.code;
    kind_ = type.kind;
    parameters = make_parameters_of(type_name, class_name);
    if (parameters) parameters->feature = this;
    constexpr int first_frame_with_members = 34;  // version of the class: test builds of NX 8.5 have an older one
    if (type_code == datum_csys_feature && in.version == 30 && in.stored_class().version < first_frame_with_members)
        in.read<"$releases i", feature_blocks>();
    else in.read<"20+:$releases $schema", feature_blocks>();  // with members of the parameters

    if (!type.shown.empty()) type_name = type.shown;
    else if (type_name.empty()) type_name = (in.version >= 25 ? "UGS::" : "") + std::string(class_name);  // as it is stored
}

// Finds the last part of the tail behind parameters of an unknown class: it ends with the record, or at most `rest` bytes before.
bool ug_feature_record::read_end(record& in, std::size_t rest) {
    constexpr std::size_t longest = 100;
    const std::size_t end = in.position() + in.left();
    std::size_t size = 13, most = std::min(in.left(), longest + rest);
    if (!in.is_packed()) {
        // Its numbers have a fixed size, so what is left behind it tells that size.
        in.seek(end - most);
        if (!in.attempt([&] { in.read<"$closing", feature_blocks>(); })) return false;
        size = most - in.left();
        most = std::min(most, size + rest);
    }
    for (; size <= most; size++) {
        in.seek(end - size);
        // Since NX 5 the object that the feature made stands first of all, if there is any. This saves most attempts.
        const ref made = in.version >= 25 ? in.read_reference() : ref{};
        if ((!made || store->get_reference_entity(made)) && read_closing(in, end - size, rest)) return true;
    }
    return false;
}

// False when it does not end there, or names an object of this section.
bool ug_feature_record::read_closing(record& in, std::size_t start, std::size_t rest) {
    in.seek(start);
    stored_closing found;
    if (!in.attempt([&] { in.read<"$closing'closing'", feature_blocks>(found); }) || in.left() > rest) return false;
    if (rest > 0 && found.owned.kind != owned_body) return false;
    if (found.result && !store->get_reference_entity(found.result)) return false;
    take(tail, found);
    return true;
}

void ug_feature_record::take_option(record& in, const optional_member& member, stored_values&& value) {
    if (parameters) parameters->take_option(in, member, std::move(value));
}

VORAN_ERROR ug_feature_record::GetKind(std::int32_t& kind) {
    kind = kind_;
    return VORAN_OK;
}
VORAN_ERROR ug_feature_record::GetSequenceNumber(std::int32_t& number) {
    number = tail.sequence;
    return VORAN_OK;
}
VORAN_ERROR ug_feature_record::GetRecord(UG_ENTITY*& record) {
    record = this;
    return VORAN_OK;
}
VORAN_ERROR ug_feature_record::GetStatusFlag(std::uint8_t& flag) {
    flag = tail.status != 0;
    return VORAN_OK;
}
VORAN_ERROR ug_feature_record::GetOwnedObjects(UG_ITERATOR*& objects) {
    objects = nullptr;
    return guarded([&] { objects = owned_objects(); });
}

// Hosts know these features by their number in the part navigator, and by the name that the user gave, if any.
void ug_feature_record::claim(ug_geometry& made) {
    made.feature.id = static_cast<std::uint32_t>(tail.sequence);
    made.feature.name = name.empty() ? nullptr : name.c_str();
    tell(&made);
}

ug_solid* ug_feature_record::body() const {
    return tail.owned.empty() ? nullptr : bodies_of_features(*part).find(tail.owned.back().body);
}

UG_ITERATOR* ug_feature_record::owned_objects() {
    return owned_objects_.get(*part, [&] {
        std::vector<ug_solid*> found;
        for (const owned_object& owned : tail.owned) found.push_back(bodies_of_features(*part).find(owned.body));
        return found;
    });
}

// A body that a boolean or a sewing used up names its geometry no more, but the part still has it.
static void find_used_geometry(ug_part& part) {
    for (const auto& [number, body] : bodies_of_features(part).by_number) {
        const parasolid_section* geometry = part.body_geometry().find(number);
        if (geometry && !geometry->body) body->geometry = geometry;
    }
}

void connect_features(ug_part& part) {
    find_used_geometry(part);
    for (ug_feature_record* feature : part.read_objects<ug_feature_record>({"FEATURE_RECORD"}, store_kind::features))
        if (feature->parameters) feature->parameters->connect();
}

}  // namespace voran
