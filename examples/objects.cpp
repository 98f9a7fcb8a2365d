// Lists the objects of a part, and tells what is known about a single one.

#include "inspect.h"

#include <cstdio>
#include <map>

namespace {

struct object_type {
    std::int32_t type;
    const char* name;
};
// Naming, searching, the layer table and the list of other objects all walk this table. A type
// missing here is called "object", and its layers and counts don't show up. The order is also that
// of the search and of the printed rows.
constexpr object_type types[] = {
    {UG_TYPE_BODY, "body"},
    {UG_TYPE_FACE, "face"},
    {UG_TYPE_EDGE, "edge"},
    {UG_TYPE_FACETED_MODEL, "faceted model"},
    {UG_TYPE_POINT, "point"},
    {UG_TYPE_LINE, "line"},
    {UG_TYPE_ARC, "arc"},
    {UG_TYPE_CONIC, "conic"},
    {UG_TYPE_BCURVE, "spline"},
    {UG_TYPE_CSYS, "coordinate system"},
    {UG_TYPE_PLANE, "plane"},
    {UG_TYPE_DATUM_AXIS, "datum axis"},
    {UG_TYPE_DATUM_PLANE, "datum plane"},
    {UG_TYPE_GROUP, "group"},
    {UG_TYPE_REFERENCE_SET, "reference set"},
    {UG_TYPE_COMPONENT, "component"},
    {UG_TYPE_CONSTRAINT, "constraint"},
    {UG_TYPE_DRAWING, "drawing"},
    {UG_TYPE_VIEW, "view"},
    {UG_TYPE_DIMENSION, "dimension"},
    {UG_TYPE_ANNOTATION, "annotation"},
    {UG_TYPE_TABLE, "table"},
    {UG_TYPE_PARTS_LIST, "parts list"},
    {UG_TYPE_PRODUCT_DEFINITION, "product definition"},
    {UG_TYPE_GDT_FEATURE, "GD&T feature"},
    {UG_TYPE_MATERIAL, "material"},
    {UG_TYPE_DISPLAY_MATERIAL, "display material"},
    {UG_TYPE_DISPLAY_TEXTURE, "display texture"},
    // Only bodies list these.
    {UG_TYPE_FACE, "face"},
    {UG_TYPE_EDGE, "edge"},
};
// The subtype of a body tells more than its type.
constexpr object_type body_types[] = {
    {UG_TYPE_SOLID_BODY, "solid"},
    {UG_TYPE_SOLID_BODY_XMM, "solid"},
    {UG_TYPE_SHEET_BODY, "sheet"},
    {UG_TYPE_SHEET_BODY_XMM, "sheet"},
};

UG_ENTITY* find_in(UG_ITERATOR& list, const std::string& tag) {
    // Tags are compared as decimal text, so "012" doesn't find object 12, and letters simply match
    // nothing.
    for (std::int32_t i = 0; i < list.GetCount(); i++)
        if (std::to_string(list.GetItem(i)->GetTag()) == tag) return list.GetItem(i);
    return nullptr;
}

// Dimensions also hold on to helpers that no list has.
UG_ENTITY* find_measured(UG_PART& part, const std::string& tag) {
    for (UG_ENTITY* object : objects_of(part, UG_TYPE_DIMENSION)) {
        std::uint32_t kind;
        UG_DIMENSION_RECORD record;
        if (UG_DIMENSION::cast(object)->GetDimension(kind, record) != VORAN_OK || !record.geometry) continue;
        for (std::int32_t i = 0; i < record.geometry->association_count; i++)
            if (UG_ENTITY* held = record.geometry->associations[i].object; held && std::to_string(held->GetTag()) == tag)
                return held;
    }
    return nullptr;
}

// The part's own lists come first, then the faces and edges that each body holds, then the objects
// that dimensions refer to. The first match is returned, and nullptr only when all three places
// fail.
UG_ENTITY* find_object(UG_PART& part, const std::string& tag) {
    UG_ITERATOR* list;
    for (const object_type& t : types)
        if (part.GetObjects(static_cast<std::uint32_t>(t.type), &list) == VORAN_OK)
            if (UG_ENTITY* found = find_in(*list, tag)) return found;
    for (UG_ENTITY* object : objects_of(part, UG_TYPE_BODY)) {
        UG_BODY& body = *UG_BODY::cast(object);
        if (UG_ENTITY* face = find_in(*body.GetFaces(), tag)) return face;
        if (UG_ENTITY* edge = find_in(*body.GetEdges(), tag)) return edge;
    }
    return find_measured(part, tag);
}

}  // namespace

// Copies the pointers into a vector, so callers can loop over it directly. A failed GetObjects
// gives an empty vector, and callers can't tell it from a type without objects.
std::vector<UG_ENTITY*> objects_of(UG_PART& part, std::int32_t type) {
    std::vector<UG_ENTITY*> objects;
    UG_ITERATOR* list;
    if (part.GetObjects(type, &list) != VORAN_OK) return objects;
    for (std::int32_t i = 0; i < list->GetCount(); i++) objects.push_back(list->GetItem(i));
    return objects;
}

std::string title_of(UG_ENTITY& object) {
    std::string tag = " " + std::to_string(object.GetTag());
    // The subtype goes first, because a solid body also matches the entry for bodies in types and
    // would be called just "body". With tag 12 it becomes "solid 12"; the titles_of that groups by
    // kind relies on the tag standing after the last space.
    for (const object_type& t : body_types)
        if (t.type == object.GetSubtype()) return t.name + tag;
    for (const object_type& t : types)
        if (t.type == object.GetType()) return t.name + tag;
    return "object" + tag;
}

std::string titles_of(UG_ITERATOR* objects) {
    std::string titles;
    for (std::int32_t i = 0; objects && i < objects->GetCount(); i++)
        titles += (i == 0 ? "" : ", ") + title_of(*objects->GetItem(i));
    return titles;
}

// Tests a single bit: font 5 (binary 101) counts as hidden, font 3 (binary 011) doesn't.
bool is_hidden(UG_ENTITY& object) { return object.GetFont() & 4; }

// Gathers the tags by kind: edge 7, face 12, face 12 and face 15 give "edge 7, faces 12 15". The
// map puts the kinds in alphabetical order, and null objects are skipped.
std::string titles_of(std::int32_t count, const UG_ASSOCIATION_RECORD* objects) {
    std::map<std::string, std::string> tags;  // by kind
    for (std::int32_t i = 0; i < count; i++) {
        if (!objects[i].object) continue;
        std::string title = title_of(*objects[i].object);
        // Splitting at the last space keeps names of two words whole: "datum plane 30" gives
        // "datum plane" and " 30". The space stays with the tag, so that 12 isn't taken for the
        // end of 112.
        std::size_t end = title.rfind(' ');
        std::string& known = tags[title.substr(0, end)];
        if (!known.ends_with(title.substr(end))) known += title.substr(end);  // both ends may hold on to one object
    }
    std::string titles;
    // A lone tag has its only space at 0, as in " 12". A second tag puts a space further on, at 3
    // in " 12 15", and the kind gets its plural s.
    for (const auto& [kind, all] : tags) titles += (titles.empty() ? "" : ", ") + kind + (all.rfind(' ') > 0 ? "s" : "") + all;
    return titles;
}

// Takes over the array: the titles are made first, as the records are gone afterwards. sub_ids is
// tested before its ids are reached, and the ids go before the struct that points to them.
std::string take_titles(std::int32_t count, UG_ASSOCIATION_RECORD* objects) {
    std::string titles = titles_of(count, objects);
    for (std::int32_t i = 0; i < count; i++) {
        if (objects[i].sub_ids) VORAN::DeleteMemory(objects[i].sub_ids->ids);
        VORAN::DeleteMemory(objects[i].sub_ids);
    }
    VORAN::DeleteMemory(objects);
    return titles;
}

std::string layer_of(UG_ENTITY& object) {
    std::uint16_t layer = object.GetLayer();
    std::string number = layer == 0 ? "" : layer > 256 ? "of NX" : std::to_string(layer);
    return number + (is_hidden(object) ? " hidden" : "");
}

std::string colour_of(UG_ENTITY& object) {
    UG_COLOR* colour = object.GetColor() == 0 ? nullptr : object.GetColorEntry();
    return colour ? text_of(colour->GetName()) : "";
}

table layers_in_use(UG_PART& part) {
    std::map<std::uint32_t, std::string> categories;
    // Indexing the map makes an entry with empty text, so a layer without a category is still
    // listed. The loop after this one only adds names to layers found here, which leaves out a
    // category's unused layers.
    for (const object_type& t : types)
        for (UG_ENTITY* object : objects_of(part, t.type)) categories[object->GetLayer()];
    for (std::uint32_t i = 0; i < part.GetNumLayerCategories(); i++) {
        UG_LAYER_CATEGORY& category = *part.GetLayerCategory(i);
        for (std::uint32_t j = 0; j < category.GetLayerCount(); j++)
            if (auto layer = categories.find(category.GetLayers()[j]); layer != categories.end())
                layer->second += (layer->second.empty() ? "" : ", ") + text_of(category.GetName());
    }
    table lines;
    for (const auto& [layer, names] : categories)
        if (layer >= 1 && layer <= 256) lines.push_back({"layer " + std::to_string(layer), names});
    return lines;
}

table other_objects_of(UG_PART& part) {
    table lines;
    for (const object_type& t : types) {
        std::vector<UG_ENTITY*> objects = objects_of(part, t.type);
        // Bodies have a table of their own in print_part.
        if (objects.empty() || t.type == UG_TYPE_BODY) continue;
        std::string tags;
        for (std::size_t i = 0; i < objects.size() && i < 5; i++) tags += std::to_string(objects[i]->GetTag()) + " ";
        lines.push_back({t.name, std::to_string(objects.size()), objects.size() > 5 ? tags + ".." : tags});
    }
    return lines;
}

int print_object(UG_PART& part, const std::string& tag) {
    UG_ENTITY* object = find_object(part, tag);
    if (!object) {
        std::fprintf(stderr, "The part has no object %s.\n", tag.c_str());
        return 1;
    }
    // Cells may stay empty here, since print drops rows whose second cell is empty. The line font
    // is four bits of the width, from bit 2 on: a width of 44 gives 44 >> 2 = 11, and & 15 leaves
    // it at 11.
    table lines = {
        {"object", title_of(*object)},
        {"name", text_of(object->GetName())},
        {"type, subtype", std::to_string(object->GetType()) + ", " + std::to_string(object->GetSubtype())},
        {"layer", layer_of(*object)},
        {"colour", colour_of(*object)},
        {"line font", std::to_string(object->GetWidth() >> 2 & 15)},
        {"made by", makers_of(*object, part)},
    };
    UG_ITERATOR* views;
    if (object->GetViews(views) == VORAN_OK) lines.push_back({"views", titles_of(views)});
    lines.push_back({"groups", titles_of(object->GetGroups())});
    for (const row& line : shape_of(*object, unit_of(part))) lines.push_back(line);
    print(lines);
    print_attributes(*object);
    return 0;
}
