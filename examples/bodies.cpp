// Bodies, and the faceted models that show them.

#include "inspect.h"

#include <cmath>

namespace {

// Mass properties are in metres, so a volume is scaled by the cube of the unit: 0.000002 m^3 at
// 1000 per metre gives 2000. A volume of 0 gives empty text.
std::string volume_of(const UG_MASS_PROPERTIES& mass, const length_unit& unit) {
    return mass.volume == 0 ? "" : text_of(mass.volume * std::pow(unit.per_metre, 3)) + " " + unit.name + "^3";
}

}  // namespace

table bodies_of(UG_PART& part) {
    table lines;
    for (UG_ENTITY* object : objects_of(part, UG_TYPE_BODY)) {
        UG_BODY& body = *UG_BODY::cast(object);
        UG_MASS_PROPERTIES mass;
        body.GetMassProperties(&mass);
        lines.push_back({title_of(*object), std::to_string(body.GetFaces()->GetCount()),
                         std::to_string(body.GetEdges()->GetCount()), layer_of(*object), colour_of(*object),
                         text_of(object->GetName()), volume_of(mass, unit_of(part))});
    }
    return lines;
}

table shape_of(UG_BODY& body, const length_unit& unit) {
    UG_MASS_PROPERTIES mass;
    body.GetMassProperties(&mass);
    table lines = masses_of(mass, unit);
    // The counts are put in front of what masses_of returned. For a body without mass that table
    // is empty, and the counts are then all that is shown.
    lines.insert(lines.begin(), {{"faces", std::to_string(body.GetFaces()->GetCount())},
                                 {"edges", std::to_string(body.GetEdges()->GetCount())}});
    return lines;
}

table shape_of(UG_FACE& face) { return {{"body", title_of(*face.GetBody())}, {"edges", titles_of(face.GetEdges())}}; }

table shape_of(UG_EDGE& edge) {
    UG_ENTITY* sides[2];
    edge.GetFaces(sides[0], sides[1]);
    std::string faces;
    // Either side may be null, as when an edge has one face. Testing the text so far, not the
    // position, keeps a comma from leading when the first side is missing.
    for (UG_ENTITY* side : sides)
        if (side) faces += (faces.empty() ? "" : ", ") + title_of(*side);
    return {{"body", title_of(*edge.GetBody())}, {"faces", faces}};
}

table masses_of(const UG_MASS_PROPERTIES& mass, const length_unit& unit) {
    // Without mass no line would mean anything, so the table is empty and the caller adds what
    // else it knows.
    if (mass.mass == 0) return {};
    double center[3];
    // The centre is a length and is scaled once, the area twice and the volume three times: 0.025
    // m becomes 25 at 1000 per metre. Mass and density stay in kilograms and metres whatever the
    // unit of the part.
    for (int i = 0; i < 3; i++) center[i] = mass.center[i] * unit.per_metre;
    return {
        {"mass", text_of(mass.mass) + " kg"},
        {"density", text_of(mass.density) + " kg/m^3"},
        {"volume", volume_of(mass, unit)},
        {"area", text_of(mass.area * std::pow(unit.per_metre, 2)) + " " + unit.name + "^2"},
        {"centre of mass", rounded(center) + " " + unit.name},
    };
}

// Polygons up to NX 4, JT data since NX 5
table shape_of(UG_FACETED_MODEL& model) {
    UG_ENTITY* shown;
    std::int32_t type;
    std::uint32_t polygons = model.GetFacetCount(), size;
    std::uint8_t* data;
    model.GetOwner(shown, type);
    // Only the size of the JT data is wanted, but the call hands over a buffer with it, which has
    // to be freed here. The size stays valid afterwards.
    model.GetJTBuffer(size, data);
    VORAN::DeleteMemory(data);
    return {
        {"shows", shown ? title_of(*shown) : ""},
        {"polygons", polygons == 0 ? "" : std::to_string(polygons)},
        {"JT data", size == 0 ? "" : std::to_string(size) + " bytes"},
        {"levels of detail", std::to_string(model.GetLabelGroupCount())},
    };
}
