/*
 * Checks what product definitions tell about their attributes, about the geometry they belong to
 * and about the dimensions and symbols that show them. Each test writes linked records into a part
 * in memory, reads it through made_part and asks either the host's interface or the inner
 * functions. The links are what matters: a definition names attributes, geometry and what shows
 * it, while a separate record gives a number to an attribute. Several tests repeat this for
 * different versions, because the records and the expected titles differ between them.
 */
#include "annotation/product_definition.h"
#include "annotation/product_definition_instance.h"

#include "annotation/annotation_blocks.h"
#include "geometry/made_part.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// A prefix such as -20: or 21+: limits a field to versions up to 20 or from 21 on. The geometry of
// a definition thus stands before the attributes up to 20, and behind them later.
constexpr std::string_view definition = "H S -20:(h r'geometry') [r]'attributes' 21+:(h r'geometry') [r]'shown by' b i'flag'";
constexpr std::string_view attribute = "H S [r]'modifiers' s'type' s'category' [r]'values' b s'symbol name' i";
// The single h stands before the objects from version 32 on, and behind them up to 31.
constexpr std::string_view geometry = "H S 32+:h [r]'objects' -31:h";

// Puts an attribute into one line that can be compared. An item without a title shows as "-", and
// one without texts ends at its colon, so "Text: a b; -:" is an item with two texts, then one with
// neither title nor text.
std::string text_of(const UG_PMI_ATTRIBUTE& a) {
    std::string text = a.title ? a.title : "";
    for (std::int32_t i = 0; i < a.item_count; i++) {
        text += std::string("; ") + (a.items[i].title ? a.items[i].title : "-") + ":";
        for (std::int32_t t = 0; t < a.items[i].count; t++) text += std::string(" ") + a.items[i].texts[t];
    }
    return text;
}

std::string texts_of(UG_ENTITY* object) {
    std::int32_t count;
    UG_PMI_ATTRIBUTE* attributes;
    std::string text;
    // This is an EXPECT because an ASSERT can't be used in a function that returns a value.
    EXPECT_EQ(UG_PRODUCT_DEFINITION::cast(object)->GetAttributes(count, attributes), VORAN_OK);
    for (std::int32_t i = 0; i < count; i++) text += text_of(attributes[i]);
    // The texts have been copied by now, so the array may go.
    VORAN::DeleteMemory(attributes);
    return text;
}

TEST(product_definitions, say_what_their_attributes_hold) {
    // Each case gives the layout that follows the common part of an attribute, the values for it,
    // and the line expected from text_of. In the enterprise case the code is left empty and the
    // number is 77, and CAGE_code shows 77. In the locator case the three references come out last
    // as "-:", although they are stored before the five texts.
    const struct {
        const char *class_name, *rest;
        stored_fields fields;
        const char* text;
        // The generic note comes twice because of this. Its untitled reference is stored behind
        // the text in version 34 and before it in 20, and the items come out in the stored order.
        int version = 34;
    } cases[] = {
        {"SMSP_ATT_generic_note",
         "r'value' -20:r [s]'text' 21+:r s'revision'",
         {{"text", {"a", "b"}}, {"revision", "C"}},
         "A; Use: internal; Text: a b; -:; Revision: C"},
        {"SMSP_ATT_generic_note",
         "r'value' -20:r [s]'text' 21+:r s'revision'",
         {{"text", {"a", "b"}}, {"revision", "C"}},
         "A; Use: internal; -:; Text: a b; Revision: C",
         20},
        {"SMSP_ATT_enterprise",
         "s b s [s]'address' 26+:s'code' i'number'",
         {{"address", {"Road 1"}}, {"number", 77}},
         "A; Company_Name:; Division_Site:; Company_Address: Road 1; CAGE_code: 77"},
        {"SMSP_ATT_material_spec",
         "r'value' s [s] [s] s'material' 2r",
         {{"material", "Steel"}},
         "A; Use: internal; Revision:; Nomenclature:; Open Field:; Material: Steel"},
        {"SMSP_ATT_loc_designator",
         "3d'punch' 6d 28+:3r'values' 5s",
         {{"punch", {1.0, 0.0, 0.5}}},
         "A; Punch Direction Vector: (1,0,0.5,); Pin Direction Vector: (0,0,0,); Normal Direction Vector: (0,0,0,); Subscript:; "
         "Part Number:; Note Text:; Hot Spot:; Locator Change Level:; -:; -:; -:"},
        {"SMSP_ATT_spur_gear", "h 4d b 5d", {}, "A"},
        {"SMSP_ATT_user_defined", "", {}, "A"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.class_name);
        part_writer writer{.version = c.version};
        store_writer& model = writer.store(1);
        // The title "Use" is the name of this record, and "internal" its value. Only layouts with
        // a 'value' reference lead to it, so the enterprise case, for one, doesn't show it.
        record_writer& value = model.add("SMSP_VAL_list").name("Use").layout("H S b s'value' i", {{"value", "internal"}});
        stored_fields fields = c.fields;
        fields.emplace("value", value);
        record_writer& said = model.add(c.class_name).name("A").layout(std::string(attribute) + " " + c.rest, fields);
        model.add("SMSP_PD").layout(definition, {{"attributes", {said}}});
        made_part made(writer);
        // This has to stop the case, since the next line uses the first definition found.
        ASSERT_EQ(made.shown(UG_TYPE_PRODUCT_DEFINITION), 1);
        EXPECT_EQ(texts_of(made.first(UG_TYPE_PRODUCT_DEFINITION)), c.text);
    }
}

// There is no definition record in this part. The attribute itself names the dimension that shows
// it, so the dimension's name and number must be found from the attribute's side.
TEST(product_definitions, of_old_parts_leave_marks_to_their_attributes) {
    part_writer writer{.version = 24};
    record_writer& dimension = add_geometry(writer, "DIM_RAD");
    record_writer& mark = writer.store(1).add("SMSP_ATT_lw").name("width");
    mark.layout(std::string(attribute) + " r'shown by'", {{"shown by", dimension}});
    // The number 252 is stored neither in the dimension nor in the attribute, but in this record,
    // which refers to the attribute.
    writer.store(1).add("TOL_FEAT_subfeature_tol").layout("2h i'number' r'attribute'", {{"number", 252}, {"attribute", mark}});
    made_part made(writer);
    UG_ITERATOR* dimensions = nullptr;
    made.answers.GetObjects(UG_TYPE_DIMENSION, &dimensions);
    ASSERT_EQ(dimensions->GetCount(), 1);
    UG_DIMENSION& found = *UG_DIMENSION::cast(dimensions->GetItem(0));
    EXPECT_STREQ(found.GetProductDefinitionName(), "width");
    EXPECT_EQ(found.GetProductDefinitionIndex(), 252);
}

// One that marks a dimension tells its number and its faces, but is none for the host.
TEST(product_definitions, mark_what_shows_them) {
    part_writer writer;
    store_writer& model = writer.store(1);
    record_writer& point = add_geometry(writer, "POINT");
    record_writer& dimension = add_geometry(writer, "PMI::RadiusDimension");
    record_writer& mark = model.add("SMSP_ATT_lw").name("width").layout(attribute, {});
    model.add("TOL_FEAT_subfeature_tol").layout("2h i'number' r'attribute'", {{"number", 252}, {"attribute", mark}});
    // The two -1 are references to nothing. They must not count as objects, which is why one
    // associated object is expected below.
    record_writer& shapes = model.add("SMSP_GEOM").layout(geometry, {{"objects", {-1, point, -1}}});
    // Both definitions share the geometry. This one is shown by a dimension and so isn't listed
    // for the host; the next one, which nothing shows, is.
    model.add("SMSP_PD").layout(definition, {{"attributes", {mark}}, {"geometry", shapes}, {"shown by", {dimension}}});
    record_writer& note = model.add("SMSP_ATT_user_defined").layout(attribute, {});
    model.add("SMSP_PD").name("Definition 7").layout(definition, {{"attributes", {note}}, {"geometry", shapes}, {"flag", 5}});
    made_part made(writer);

    made.part.load_family(family::dimensions);
    product_definition_mark found = product_definition_of(*made.part.read_objects<ug_entity>({"PMI::RadiusDimension"})[0]);
    EXPECT_TRUE(found.is_shown);
    EXPECT_STREQ(found.name, "width");
    EXPECT_EQ(found.number, 252);
    ASSERT_TRUE(found.geometry);
    // The point belongs to the geometry of both definitions, but that doesn't make it something
    // that shows them.
    EXPECT_FALSE(product_definition_of(*made.part.read_objects<ug_entity>({"POINT"})[0]).is_shown);

    UG_ITERATOR* list = nullptr;
    made.answers.GetObjects(UG_TYPE_PRODUCT_DEFINITION, &list);
    ASSERT_EQ(list->GetCount(), 1);
    UG_PRODUCT_DEFINITION* listed = UG_PRODUCT_DEFINITION::cast(list->GetItem(0));
    EXPECT_STREQ(listed->GetName(), "Definition 7");
    // The stored flag is 5, yet the host is told 1.
    EXPECT_EQ(listed->GetFlag(), 1);
    EXPECT_EQ(listed->GetAssociatedObjects()->GetCount(), 1);
    made.document.set_active(false);
    // The count starts at 5 to prove that a refused call sets it to 0. The associated objects
    // still come as a list then, but an empty one.
    std::int32_t count = 5;
    UG_PMI_ATTRIBUTE* attributes;
    EXPECT_EQ(listed->GetAttributes(count, attributes), VORAN_DOCUMENT_NOT_ACTIVE);
    EXPECT_EQ(count, 0);
    EXPECT_EQ(listed->GetAssociatedObjects()->GetCount(), 0);
}

// A symbol shows the title of an attribute, and its value. Another one collects it, and is what the definition names.
TEST(product_definitions, are_shown_by_symbols) {
    const struct {
        int version;
        // The value record is named "Count". Version 34 uses that name as the title, while version
        // 25 is expected to say "Integer".
        const char* value;
    } cases[] = {{25, "Integer: 5"}, {34, "Count: 5"}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.version);
        part_writer writer{.version = c.version};
        store_writer& model = writer.store(1);
        auto add = [&](const char* class_name, std::string layout, stored_fields fields) -> record_writer& {
            return model.add(class_name).layout(layout, fields, list_of<annotation_blocks>);
        };
        record_writer& value = add("SMSP_VAL_integer", "H S b i'value'", {{"value", 5}}).name("Count");
        // The helper takes a std::string, and a string_view doesn't turn into one by itself.
        record_writer& said = add("SMSP_ATT_user_defined", std::string(attribute), {{"values", stored_value::list({value})}});
        said.name("Bolts");
        record_writer& point = add("ASSOC_annotation_point", "2h 2r 3d'position' r", {{"position", {4, 5, 6}}});
        record_writer& drawn = add("Annot::UserSymbol", "$annotation $hold 2d 6d 2r 4b 31+:b h b", {});
        record_writer& symbol =
            add("SMSP_INST_generic_note_sym", "$shown 2r r 33+:d r'symbol' s b 30+:b", {{"subtype", 1}, {"symbol", drawn}});
        // This record has the anchor point but no symbol field. The place therefore comes from
        // here, with 6 as its third coordinate, and the displayed object through the instances.
        record_writer& all = add("SMSP_INST_combined", "$shown'shown' 2r [r]'attributes' [r]'instances'",
                                 {{"shown", stored_value::of({{"anchor", point}})},
                                  {"attributes", stored_value::list({said})},
                                  {"instances", stored_value::list({symbol})}});
        add("SMSP_PD", std::string(definition),
            {{"attributes", stored_value::list({said})}, {"shown by", stored_value::list({all})}});
        made_part made(writer);

        ASSERT_EQ(made.shown(UG_TYPE_PRODUCT_DEFINITION), 1);
        UG_ITERATOR* places = UG_PRODUCT_DEFINITION::cast(made.first(UG_TYPE_PRODUCT_DEFINITION))->GetInstances();
        ASSERT_EQ(places->GetCount(), 1);
        UG_PRODUCT_DEFINITION_INSTANCE& place = *UG_PRODUCT_DEFINITION_INSTANCE::cast(places->GetItem(0));
        EXPECT_EQ(place.GetPlacement()->kind, 0);
        EXPECT_EQ(place.GetPlacement()->origin[2], 6);
        ASSERT_TRUE(place.GetDisplayedObject());
        EXPECT_STREQ(place.GetDisplayedObject()->GetProductDefinitionName(), "Bolts");
        UG_TEXT_RECORD* text;
        ASSERT_EQ(place.GetText(text), VORAN_OK);
        ASSERT_EQ(text->line_count, 2);
        EXPECT_STREQ(text->lines[0].text, "Bolts");
        EXPECT_STREQ(text->lines[1].text, c.value);
        // The inner texts are freed first, then the lines and the record, because each pointer is
        // stored in the block that is freed after it.
        for (std::int32_t i = 0; i < text->line_count; i++) VORAN::DeleteMemory(text->lines[i].text);
        VORAN::DeleteMemory(text->lines);
        VORAN::DeleteMemory(text);
    }
}

}  // namespace
}  // namespace voran
