// Feature control frames and datums with the faces that they hold for, and product definitions.

#include "inspect.h"

#include <algorithm>
#include <cstdio>

namespace {

// The characteristic code is the index into this table, so the order is fixed and the bounds check
// in frame_of must change along with the number of entries.
constexpr const char* characteristics[] = {
    "straightness",  // 0, as UG_ANNOTATION_FCF counts them
    "flatness",     "circularity",      "cylindricity", "profile of a line", "profile of a surface",
    "angularity",   "perpendicularity", "parallelism",  "position",          "concentricity",
    "symmetry",     "circular runout",  "total runout",
};

// Serves both the tolerance itself and each datum reference, as both count 1 for least and 2 for
// maximum material. Any other code adds nothing.
std::string condition_of(std::int32_t code) { return code == 1 ? " (L)" : code == 2 ? " (M)" : ""; }

// "Ø.005 (M) | A | B"
std::string row_of(UG_ANNOTATION_FCF_FRAME& frame) {
    const UG_FCF_TOLERANCE_RECORD* tolerance;
    // The call can succeed and still give null when no tolerance is stored; the row is then empty,
    // without its datums.
    if (frame.GetTolerance(tolerance) != VORAN_OK || !tolerance) return "";
    std::string text =
        (tolerance->code_1 == 1 ? "Ø" : "") + text_of(tolerance->tolerance_value) + condition_of(tolerance->code_2);
    using f = UG_ANNOTATION_FCF_FRAME;
    // The three getters share one signature, so a single loop over member pointers visits the
    // places in order of precedence.
    for (auto get_datums : {&f::GetPrimaryDatumRefs, &f::GetSecondaryDatumRefs, &f::GetTertiaryDatumRefs}) {
        // Set anew for each place, so that a getter that leaves it alone adds no datums.
        std::int32_t count = 0;
        const UG_FCF_DATUM_REF_RECORD* datums;
        (frame.*get_datums)(count, datums);
        // A bar opens a place and a hyphen joins the datums that share it: A and B in the first
        // place and C in the second give " | A-B | C".
        for (std::int32_t i = 0; i < count; i++)
            text += (i ? "-" : " | ") + text_of(datums[i].label) + condition_of(datums[i].modifier);
    }
    return text;
}

std::string frame_of(UG_ANNOTATION_FCF& all) {
    std::int32_t characteristic = all.GetCharacteristic();
    // The code is -1 when there is no characteristic, which must not reach the table.
    std::string text = characteristic >= 0 && characteristic < 14 ? characteristics[characteristic] : "";
    std::uint32_t count = 0;
    all.GetFrameCount(count);
    UG_ANNOTATION_FCF_FRAME* frame;
    for (std::uint32_t i = 0; i < count; i++)
        if (all.GetFrame(static_cast<std::int32_t>(i), frame) == VORAN_OK && frame) text += (i ? ", " : " ") + row_of(*frame);
    return text;
}

// What a frame or a datum says; empty for other annotations.
std::string tolerance_of(UG_ENTITY& object) {
    constexpr std::int32_t datum = 2524, datum_target = 2525;
    UG_ANNOTATION_FCF* frame;
    // Asked before the subtype, since the answer itself tells whether this is a feature control
    // frame. Where the call fails, datums are still found by their subtype below.
    if (UG_ANNOTATION::cast(&object)->GetFcf(frame) == VORAN_OK && frame) return frame_of(*frame);
    if (object.GetSubtype() != datum && object.GetSubtype() != datum_target) return "";
    std::string letters = take(UG_ANNOTATION::GetReadableText(&object));
    // "|A|" becomes "A", which reads as "datum A" in the end.
    letters.erase(std::remove(letters.begin(), letters.end(), '|'), letters.end());  // the sides of its frame
    return (object.GetSubtype() == datum ? "datum " : "datum target ") + letters;
}

table tolerances(UG_PART& part) {
    table lines;
    for (UG_ENTITY* object : objects_of(part, UG_TYPE_ANNOTATION)) {
        std::string text = tolerance_of(*object);
        // An empty text marks an annotation of another kind; it is left before its associated
        // objects are fetched.
        if (text.empty()) continue;
        UG_ANNOTATION& annotation = *UG_ANNOTATION::cast(object);
        std::int32_t number = annotation.GetProductDefinitionIndex(), count;
        UG_ASSOCIATION_RECORD* faces;
        annotation.GetAssociatedObjects(count, faces);
        // A negative number means that no product definition numbers the annotation, so the cell
        // stays blank. The array in `faces` is the host's to free; it is handed to take_titles and
        // not used afterwards.
        lines.push_back({number < 0 ? "" : std::to_string(number), text, take_titles(count, faces)});
    }
    return lines;
}

// Older parts hold features, each with all that is said about it.
table tolerance_features(UG_PART& part) {
    table lines;
    for (UG_ENTITY* object : objects_of(part, UG_TYPE_GDT_FEATURE)) {
        UG_GDT_FEATURE& feature = *UG_GDT_FEATURE::cast(object);
        std::int32_t count = 0;
        UG_GDT_KIND_TEXT* texts = nullptr;
        std::string text;
        feature.GetKindTexts(&count, &texts);
        for (std::int32_t i = 0; i < count; i++) text += (i ? ", " : "") + text_of(texts[i].text);
        // Only after the loop, which reads the array; `text` holds its own copy by then.
        VORAN::DeleteMemory(texts);
        // Zeroed, so that the loop below finds no faces if the call fills in nothing.
        UG_GDT_FEATURE_DEFINITION definition{};
        feature.GetDefinition(&definition);
        // Tags 41 and 57 add ", faces 41 57".
        for (std::int32_t i = 0; i < definition.face_count; i++)
            text += (i ? " " : ", faces ") + std::to_string(definition.face_tags[i]);
        lines.push_back({title_of(*object), text});
    }
    return lines;
}

// What an attribute of a product definition says: "Text: deburr all edges"
std::string content_of(const UG_PMI_ATTRIBUTE& attribute) {
    std::string text;
    for (std::int32_t i = 0; i < attribute.item_count; i++) {
        const UG_PMI_LIST_ITEM& item = attribute.items[i];
        std::string all;
        for (std::int32_t j = 0; j < item.count; j++) all += (j ? " " : "") + text_of(item.texts[j]);
        // Items without texts are left out, so the comma depends on what is already written and
        // not on the index: if the first item is empty, the second still starts without one.
        if (!all.empty()) text += (text.empty() ? "" : ", ") + text_of(item.title) + ": " + all;
    }
    return text;
}

table product_definitions(UG_PART& part) {
    table lines;
    for (UG_ENTITY* object : objects_of(part, UG_TYPE_PRODUCT_DEFINITION)) {
        UG_PRODUCT_DEFINITION& definition = *UG_PRODUCT_DEFINITION::cast(object);
        std::string name = text_of(definition.GetName());
        std::int32_t count = 0;
        UG_PMI_ATTRIBUTE* attributes = nullptr;
        definition.GetAttributes(count, attributes);
        // One line for each attribute, with the name and the faces on the first only, so that the
        // lines read as a group. A definition without attributes gives no line.
        for (std::int32_t i = 0; i < count; i++)
            lines.push_back({i ? "" : name, text_of(attributes[i].type), text_of(attributes[i].category),
                             text_of(attributes[i].title), content_of(attributes[i]),
                             i ? "" : titles_of(definition.GetAssociatedObjects())});
        VORAN::DeleteMemory(attributes);
    }
    return lines;
}

}  // namespace

int print_tolerances(UG_PART& root, const std::string&) {
    bool has_tolerances = false;
    for (UG_PART* part : parts_of(root)) {
        table annotations = tolerances(*part), features = tolerance_features(*part), definitions = product_definitions(*part);
        // Gathered over all parts, so the message at the end appears only when none of them has
        // anything to show. Empty tables print no heading either.
        has_tolerances = has_tolerances || !annotations.empty() || !features.empty() || !definitions.empty();
        print({name_of(*part), "tolerance", "holds for"}, annotations);
        print({name_of(*part), "tolerance"}, features);
        print({"product definition", "type", "category", "title", "content", "holds for"}, definitions);
    }
    if (!has_tolerances) std::puts("The part has no tolerances or product definitions.");
    return 0;
}
