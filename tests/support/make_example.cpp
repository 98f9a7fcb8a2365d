// Writes examples/bracket.prt: a steel bracket without a body, as NX 12 would have saved its curves.
// use: make_example FILE

#include "part_writer.h"
#include "platform/file.h"

#include <cstdio>
#include <numbers>

namespace {

using namespace voran;

constexpr int curve_colour = 134, datum_colour = 124;
constexpr int curve_layer = 41, datum_layer = 61;

// The count stands in front of the values and is taken from the vector, so the two can't disagree.
record_writer integers(int code, std::vector<std::int32_t> values) {
    record_writer area;
    area.i(code).b(1).i(values.size());
    for (std::int32_t value : values) area.i(value);
    return area;
}

// Bit n stands for layer n, for 1 to 256.
std::vector<std::int32_t> layer_mask(int first, int last) {
    // Layer 41 is bit 9 of word 1, and layer 256 is bit 0 of word 8. The words behind that stay
    // zero.
    std::vector<std::int32_t> words(17);
    for (int layer = first; layer <= last; layer++) words[layer / 32] |= 1u << layer % 32;
    return words;
}

void add_tables(store_writer& model) {
    // The background, and the 6 x 6 x 6 mixtures of red, green and blue.
    record_writer colours;
    // 217 is the background and the 216 mixtures; it must change with the loop below.
    colours.i(0x130AC6).b(1).i(217).c("CLRDEF").d(0.8, 0.8, 0.8).s("Background").i(0);
    // The digits of n to base 6 are the steps down from full red, green and blue. For n = 133 they
    // are 3, 4 and 1, which gives 0.4, 0.2 and 0.8 under the name "Colour 134". The divisions by
    // 36 and 6 must stay in integers to cut out the digits.
    for (int n = 0; n < 216; n++)
        colours.c("CLRDEF").d(1 - n / 36 / 5.0, 1 - n / 6 % 6 / 5.0, 1 - n % 6 / 5.0).s("Colour " + std::to_string(n + 1)).i(0);
    model.add("COLOR_table").H().S().area("RM_complex_record_area", colours);
    model.add("UGFONT_table").H().S().b(1).i(1).c("UGFONT_entry").s("blockfont").i(0);

    const struct {
        const char* name;
        int first, last;
    } categories[] = {{"ALL", 1, 256}, {"CURVES", curve_layer, 60}, {"DATUMS", datum_layer, 80}};
    for (const auto& c : categories) {
        auto mask = integers(0x110620, layer_mask(c.first, c.last));
        model.add("LAYER_category").H().S().name(c.name).area("RM_int_record_area", mask);
    }
}

void add_settings(store_writer& model) {
    model.add("ES_part_attribute")
        .H()
        .S()
        .D()
        .b(0, 0)
        .name("bracket.prt")
        .attribute("Material", "S235JR")
        .attribute("Drawing number", "BR-1001", "Documents");

    // Layers that can be selected, layers in use, and a third list; then the work layer.
    auto layers = layer_mask(1, 256), in_use = layer_mask(curve_layer, curve_layer);
    // Both layers fall into word 1, as bits 9 and 29, so the second is added to the mask and
    // doesn't replace it.
    in_use[datum_layer / 32] |= 1 << datum_layer % 32;
    layers.insert(layers.end(), in_use.begin(), in_use.end());
    // Two masks of 17 words make 34; growing to 51 adds the third one, all zero.
    layers.resize(51);
    model.add("LAYER_parameter").H().S(22).area("RM_int_record_area", integers(0x10040, layers));
    std::vector<std::int32_t> application(85);
    // The work layer comes right behind the three masks, which fill the words 0 to 50 here only up
    // to the last one of the third.
    application[50] = curve_layer;
    model.add("ACOM_parameter").H().S(20).s("UG_APP_MODELING").area("RM_int_record_area", integers(0x10040, application));

    // Tolerances for distances and angles, and the density in kg/m^3.
    model.add("Solid::Parameter").H().S(13).d(0, 0, 0.0254, 0.5, 7831, 0, 0, 0, 0).i(4).b(0, 0, 0, 0);
}

// The outline of the bracket in x and y, with a fillet, and a hole through its base.
void add_geometry(store_writer& model) {
    // The common head of everything that is displayed. It returns the record itself, so that the
    // caller can go on adding fields to it.
    auto begin = [&](const char* class_name, int colour, int layer) -> record_writer& {
        return model.add(class_name).H().S().D(colour, layer, 0, 4).i(0);
    };
    // The arcs below refer to these two after more objects were added, which relies on the store
    // leaving its records in place.
    auto& front = model.add("MATRIX").H().S(0, 2).d(1, 0, 0, 0, 1, 0);
    auto& top = model.add("MATRIX").H().S(0, 2).d(1, 0, 0, 0, 0, 1);

    constexpr double corners[][2] = {{14, 8}, {60, 8}, {60, 0}, {0, 0}, {0, 40}, {8, 40}, {8, 14}};
    // Seven corners give six lines. The outline stays open between the last corner (8, 14) and the
    // first (14, 8), where the fillet goes.
    for (std::size_t i = 0; i + 1 < std::size(corners); i++) {
        const auto &from = corners[i], &to = corners[i + 1];
        begin("WireFrame::Line", curve_colour, curve_layer).i(0).d(from[0], from[1], 0, to[0], to[1], 0).c("");
    }
    constexpr double pi = std::numbers::pi;
    // With the centre (14, 14) and radius 6, the arc from pi to 1.5 pi runs from (8, 14) to (14,
    // 8) and so closes the outline.
    begin("ARC", curve_colour, curve_layer).i(0).d(14, 14, 0, 6, pi, 1.5 * pi).r(front).c("").name("fillet");
    // The centre counts along the axes of the matrix: 40 and 15 in `top` are x = 40 and z = 15,
    // the place of the point "hole centre".
    begin("ARC", curve_colour, curve_layer).i(0).d(40, 15, 0, 3.25, 0, 2 * pi).r(top).c("").name("hole");
    begin("POINT", curve_colour, curve_layer).d(40, 0, 15).c("").name("hole centre");
    begin("POINT", curve_colour, curve_layer).d(0, 0, 0).c("");

    // Origin, normal, and the corners in which the plane is shown.
    record_writer plane;
    // 18 numbers: three for the origin, three for the normal and twelve for four corners, which
    // lie 5 outside the outline of 60 by 40.
    plane.i(0x0C040020).b(1).i(18).d(0, 0, 15, 0, 0, 1, -5, -5, 15, 65, -5, 15, 65, 45, 15, -5, 45, 15);
    begin("DPLANE", datum_colour, datum_layer)
        .d(0)
        .c("")
        .i(0)
        .b(0, 0)
        .name("middle")
        .area("RM_one_link_record_area", record_writer().i(0x40010061).r(front))
        .area("RM_double_record_area", plane);
}

// Millimetres, by the numbers of the quantity and of the unit.
record_writer& add_unit(store_writer& model) {
    // The two objects refer to each other, so both are added first and the fields of `length` are
    // completed afterwards.
    auto& length = model.add("Part::Unit::ProxySystemMeasure");
    auto& millimetre = model.add("Part::Unit::SystemType").r(length).h(2);
    length.r(-1, -1).b(1).i(1).r(millimetre).r(-1).i(0);
    return millimetre;
}

void add_expressions(store_writer& expressions, const record_writer& unit) {
    // The unit belongs to another store, so it is reached through a reference made from its tag
    // and not directly.
    const extra_object millimetres = expressions.add_reference(0, unit.tag);
    auto add = [&](const char* name, const char* formula, double value, auto... uses) {
        auto& e = expressions.add("EXP_expression").h(0, 0).s(name).s(formula).r(-1);
        // Expressions used in the formula follow as a flag, a count and references, so they must
        // have been added before.
        if constexpr (sizeof...(uses) == 0) e.b(0);
        else e.b(1).i(sizeof...(uses)).r(*uses...);
        e.c("").i(0, 0).b(0, 0, 0).d(value).r(millimetres);
        return &e;
    };
    // Formulas are not evaluated here: each value must be given to match its text, such as 8 - 2 =
    // 6 for the fillet. The geometry has its own numbers too, among them the radius 3.25 for the
    // hole of 6.5.
    auto thickness = add("thickness", "8", 8);
    add("width", "60", 60);
    add("height", "40", 40);
    add("depth", "30", 30);
    add("hole", "6.5 // for M6", 6.5);
    add("fillet", "thickness - 2", 6, thickness);
}

}  // namespace

int main(int count, char** arguments) try {
    if (count != 2) return std::puts("use: make_example FILE"), 2;
    part_writer part{.id = "bracket-1001"};
    part.saves = {{1557144000, "NX 12.0.0.27", "anna"}, {1557232200, "NX 12.0.2.9", "ben"}};
    part.time = part.saves.back().time;
    add_tables(part.store(1));
    add_settings(part.store(1));
    add_geometry(part.store(1));
    part.store(4).files = {{part.file_name, "C:\\parts", 'R', {1557144000, 1557232200}}};
    // The unit goes into section 1 and the expressions into section 4; the unit must exist first
    // because its tag is needed.
    add_expressions(part.store(4), add_unit(part.store(1)));
    write_file(arguments[1], part.bytes());
} catch (VORAN_ERROR error) {
    std::printf("error %d\n", error);
    return 1;
}
