// What a part file says about the part as a whole.

#include "inspect.h"

#include <cstdlib>

namespace {

// "NX 12.0.0.27". More may follow it, and a part that was renamed has another text in its place.
std::string release_of(const std::string& text) {
    const char* digits = "0123456789.";
    for (const char* product : {"NX ", "Unigraphics "})
        if (text.rfind(product, 0) == 0) return text.substr(0, text.find_first_not_of(digits, text.find_first_of(digits)));
    return "";
}

std::string save_of(UG_SAVE_HISTORY& history, std::int32_t index) {
    UG_SAVE_RECORD save;
    history.GetRecord(index, &save);
    // The texts in the record belong to the caller. The time isn't shown but is freed all the
    // same; take frees the others after copying them.
    VORAN::DeleteMemory(save.time);
    std::string user = take(save.user), platform = take(save.platform), release = release_of(take(save.release));
    std::string text = text_of(save.date);
    if (!user.empty()) text += " by " + user;
    if (!platform.empty() && platform != "Unknown") text += " on " + platform;
    return release.empty() ? text : text + ", " + release;
}

// The box holds its centre, half its size along three axes, and these axes; the identity stands for none.
std::string size_of(UG_PART& part) {
    length_unit unit = unit_of(part);
    const double* box = part.GetMatrix()->GetMatrix();
    if (box[0] == 1 && box[15] == 1) return "";
    // The half sizes are in metres: 0.05 along an axis gives 2 * 0.05 * 1000 = 100 mm, and 0.0254
    // in a part in inches gives 2 in.
    auto length = [&](int axis) { return rounded(2 * box[3 + axis] * unit.per_metre); };
    return length(0) + " x " + length(1) + " x " + length(2) + " " + unit.name;
}

table summary_of(UG_PART& part) {
    std::string file = text_of(part.GetFilePath());
    UG_SAVE_HISTORY& history = *part.GetSaveHistory();
    std::int32_t saves = history.GetRecordCount();
    // With no saves there is no first or last record to read, so those cells stay empty and print
    // drops their rows. After a single save both rows show the same record.
    return {
        {"name", file.substr(file.rfind('/') + 1)},
        {"file", file},
        {"release", text_of(part.GetFileProperties()->GetSavedRelease())},
        {"version", std::to_string(history.GetVersion())},
        {"first saved", saves == 0 ? "" : save_of(history, 0)},
        {"last saved", saves == 0 ? "" : save_of(history, saves - 1)},
        {"saves", std::to_string(saves)},
        {"unit", unit_of(part).full_name},
        {part.IsAssembly() ? "size of own bodies" : "size", size_of(part)},
    };
}

std::string value_of(const UG_EXPRESSION& e) {
    // The kind decides which member of value is read; a kind without a case is taken for a vector.
    switch (e.kind) {
    case UG_EXPRESSION_NUMBER: return text_of(e.value.number);
    case UG_EXPRESSION_STRING: return text_of(e.value.string);
    case UG_EXPRESSION_INTEGER: return std::to_string(e.value.integer);
    case UG_EXPRESSION_BOOLEAN: return e.value.boolean ? "true" : "false";
    default: return rounded(e.value.vector);
    }
}

table expressions_of(UG_PART& part) {
    table lines;
    UG_EXPRESSIONS& expressions = *part.GetExpressions();
    for (std::int32_t i = 0; i < expressions.GetCount(); i++) {
        const UG_EXPRESSION& e = *expressions.GetExpression(i);
        std::string value = value_of(e) + (e.unit ? " " + text_of(e.unit) : ""), formula = text_of(e.formula);
        // A formula that is just the number says nothing new and is blanked. strtod stops at what
        // it can't read: "25" with value 25 goes, while "25*2" is read as 25, differs from 50 and
        // stays.
        if (e.kind == UG_EXPRESSION_NUMBER && std::strtod(e.formula, nullptr) == e.value.number) formula.clear();
        lines.push_back({text_of(e.name), value, formula, text_of(e.comment)});
    }
    return lines;
}

}  // namespace

int print_part(UG_PART& part) {
    print(summary_of(part));
    // Tables with a heading print nothing at all when they have no rows, so a part without
    // expressions shows no heading for them.
    print({"Layers", "categories"}, layers_in_use(part));
    print({"Bodies", "faces", "edges", "layer", "colour", "name", "volume"}, bodies_of(part));
    print({"Other objects", "count", "tags"}, other_objects_of(part));
    UG_MASS_PROPERTIES mass;
    if (part.GetPartAttributeBlock(mass) == VORAN_OK) print({"Mass properties"}, masses_of(mass, unit_of(part)));
    print({"Expressions", "value", "formula", "comment"}, expressions_of(part));
    print_attributes(part);
    for (UG_ENTITY* body : objects_of(part, UG_TYPE_BODY)) print_attributes(*body);
    return 0;
}
