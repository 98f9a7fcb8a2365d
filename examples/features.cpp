// The steps by which a part was modelled, and what they made.

#include "inspect.h"

#include <algorithm>
#include <cstdio>
#include <map>

namespace {

// The id is the key for calls to the library; the number only sets the order and is shown to the
// user.
struct listed_feature {
    std::uint32_t id;
    std::int32_t number;
};

// As the part navigator shows them. Features with the same number stay in the order of the file.
std::vector<listed_feature> in_navigator_order(UG_FEATURES& features) {
    std::vector<listed_feature> list;
    UG_FEAT_ITERATOR* all = features.GetFeatures();
    for (std::int32_t i = 0; i < all->GetCount(); i++) {
        // The number starts at 0, so a feature that gets none from the call below still has a
        // defined place in the order, before those numbered from 1.
        listed_feature feature{all->GetFeatureId(i), 0};
        features.GetSequenceNumber(feature.id, feature.number);
        list.push_back(feature);
    }
    std::stable_sort(list.begin(), list.end(), [](const auto& a, const auto& b) { return a.number < b.number; });
    return list;
}

std::string type_of(UG_FEATURES& features, std::uint32_t id) {
    char* name;
    features.GetTypeName(id, name);
    return take(name);
}

std::string state_of(UG_FEATURES& features, std::uint32_t id) {
    // If the call sets nothing, the 0 stays and the feature counts as being in the model.
    std::uint32_t is_gone = 0;
    features.GetStatusFlag(id, is_gone);
    return is_gone ? "not in the model" : "";
}

std::string name_of(UG_FEATURES& features, std::uint32_t id) { return text_of(features.GetRecord(id)->GetName()); }

std::string join(const std::vector<std::string>& texts) {
    std::string all;
    for (const std::string& text : texts) all += (all.empty() ? "" : ", ") + text;
    return all;
}

std::vector<std::string> titles_of(UG_FEAT_ITERATOR& list, UG_FEATURES& features) {
    std::vector<std::string> titles;
    for (std::int32_t i = 0; i < list.GetCount(); i++) titles.push_back(title_of(features, list.GetFeatureId(i)));
    return titles;
}

// By the id of a feature the bodies that it helped to make
std::map<std::uint32_t, std::vector<std::string>> bodies_by_feature(UG_PART& part) {
    // The library is asked by body, so the lists are turned around here: the title of a body is
    // added to each feature in its table. A feature that is in the tables of two bodies gets both
    // titles.
    std::map<std::uint32_t, std::vector<std::string>> bodies;
    for (UG_ENTITY* object : objects_of(part, UG_TYPE_BODY)) {
        UG_FEATURES* features;
        if (UG_BODY::cast(object)->GetFeatures(features) != VORAN_OK || !features) continue;
        UG_FEAT_ITERATOR* list = features->GetFeatures();
        for (std::int32_t i = 0; i < list->GetCount(); i++) bodies[list->GetFeatureId(i)].push_back(title_of(*object));
    }
    return bodies;
}

// The holes of a package are not listed by themselves.
std::string holes_of(UG_FEATURES& features, std::uint32_t id) {
    UG_FEAT_HOLE_PACKAGE package;
    if (features.GetHolePackage(id, package) != 1 || package.count == 0) return "";
    std::string ids;
    // The ids of the holes come before the text of the hole: holes 12 and 13 give "features 12 13:
    // ".
    for (std::int32_t i = 0; i < package.count; i++) ids += " " + std::to_string(package.holes[i]);
    return "features" + ids + ": ";
}

// What the designer typed or chose
std::string sizes_of(UG_FEATURES& features, std::uint32_t id, const length_unit& unit) {
    // Holes are asked for first, and shape_feature only gets what hole_feature does not know. The
    // ids of a package are put in front only when there is a text for them to introduce.
    std::string hole = hole_feature(features, id, unit);
    return hole.empty() ? shape_feature(features, id, unit) : holes_of(features, id) + hole;
}

table placement_of(UG_MATRIX4X4* transform) {
    // An empty table lets print_feature append the lines without a check of its own.
    if (!transform) return {};
    table lines;
    const double* m = transform->GetMatrix();
    for (int i = 0; i < 3; i++) {
        // The matrix is stored by rows, so the image of an axis is a column: for X these are the
        // elements 0, 4 and 8.
        const double(&axis)[3] = {m[i], m[4 + i], m[8 + i]};
        // The first text has to be a std::string. A plain literal plus a char would move a pointer
        // instead of adding a letter.
        lines.push_back({std::string("moves ") + "XYZ"[i] + " axis to", rounded(axis)});
    }
    const double(&origin)[3] = {m[3], m[7], m[11]};
    lines.push_back({"and origin to", rounded(origin)});
    return lines;
}

}  // namespace

std::string title_of(UG_FEATURES& features, std::uint32_t id) {
    std::int32_t number;
    // Only 1 means that the feature was found. An unknown id gives an empty title, and no type is
    // asked for.
    if (features.GetSequenceNumber(id, number) != 1) return "";
    return type_of(features, id) + " (" + std::to_string(number) + ", id " + std::to_string(id) + ")";
}

// Faces and edges know the features by their ids, all other objects have a table of them.
std::string makers_of(UG_ENTITY& object, UG_PART& part) {
    UG_FEATURES* features;
    // This is the table of the whole part, in which the ids from faces and edges are looked up.
    if (part.GetFeatures(&features) != VORAN_OK) return "";
    if (auto* face = UG_FACE::cast(&object)) return title_of(*features, face->GetFeatureId());
    if (auto* edge = UG_EDGE::cast(&object)) {
        std::uint32_t first, second;
        edge->GetFeatureIds(first, second);
        // An edge carries two feature ids. If both are the same, as 12 and 12, the feature is
        // named once.
        return title_of(*features, first) + (second == first ? "" : ", " + title_of(*features, second));
    }
    // From here on the variable holds the object's own table instead of that of the part, and the
    // ids listed in it are looked up in that same table.
    if (object.GetOwningFeatures(features) != VORAN_OK || !features) return "";
    return join(titles_of(*features->GetFeatures(), *features));
}

int print_features(UG_PART& part, const std::string&) {
    UG_FEATURES* features;
    if (VORAN_ERROR error = part.GetFeatures(&features); error != VORAN_OK) return print_error("features", error);
    if (features->GetFeatures()->GetCount() == 0) std::puts("The part has no features.");
    // Made once before the loop, since it goes through all bodies of the part. For a feature
    // without bodies, bodies[id] below adds an empty list, which join turns into an empty cell.
    auto bodies = bodies_by_feature(part);
    table lines;
    for (auto [id, number] : in_navigator_order(*features))
        lines.push_back({std::to_string(number), std::to_string(id), type_of(*features, id), name_of(*features, id),
                         state_of(*features, id), join(bodies[id]), sizes_of(*features, id, unit_of(part))});
    print({"number", "id", "type", "name", "", "bodies", "sizes"}, lines);
    return 0;
}

int print_feature(UG_PART& part, const std::string& text) {
    UG_FEATURES* features;
    if (VORAN_ERROR error = part.GetFeatures(&features); error != VORAN_OK) return print_error("features", error);
    // Text that does not start with a number becomes 0. Whether such a feature exists is left to
    // the lookup below, and the message repeats the text as it was typed.
    auto id = static_cast<std::uint32_t>(std::strtoul(text.c_str(), nullptr, 10));
    std::int32_t number;
    if (features->GetSequenceNumber(id, number) != 1) {
        std::fprintf(stderr, "The part has no feature %s.\n", text.c_str());
        return 1;
    }
    table lines = {
        {"feature", type_of(*features, id)},
        {"name", name_of(*features, id)},
        {"number", std::to_string(number)},
        {"state", state_of(*features, id)},
        {"sizes", sizes_of(*features, id, unit_of(part))},
        {"bodies", join(bodies_by_feature(part)[id])},
        {"owns", titles_of(features->GetFeatureObjects(id))},
        {"faces", titles_of(features->GetFaceReferences(id))},
        {"edges", titles_of(features->GetEdgeReferences(id))},
    };
    // The placement comes last and adds no lines for a feature without a transform.
    for (const row& line : placement_of(features->GetTransform(id))) lines.push_back(line);
    print(lines);
    print_attributes(*features->GetRecord(id));
    return 0;
}
