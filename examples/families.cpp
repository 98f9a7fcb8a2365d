// The members of a part family, and the spreadsheet behind them.

#include "inspect.h"

#include <cstdio>

namespace {

row take_row(UG_PART_FAMILY& family, std::uint32_t number) {
    std::int32_t count;
    char** texts;
    row cells;
    // After a failure the count and the texts are not set, so nothing is read or freed and the row
    // is empty.
    if (family.GetRow(number, count, texts) != VORAN_OK) return cells;
    for (std::int32_t i = 0; i < count; i++) cells.push_back(take(texts[i]));
    // The texts were freed one by one by take; what is left is the array that held their pointers.
    VORAN::DeleteMemory(texts);
    return cells;
}

// The names of the columns, and what the template itself has in them
table template_of(UG_PART_FAMILY& family) {
    row names, values;
    UG_FAMILY_VALUE value;
    // No count is asked for: the first index that fails ends the loop. Names and values grow
    // together, so both rows have the same length.
    for (std::int32_t i = 0; family.GetAttribute(i, value) == VORAN_OK; i++) {
        names.push_back(take(value.column));
        values.push_back(take(value.value));
    }
    return {names, values};
}

}  // namespace

int print_family(UG_PART& part, const std::string&) {
    std::vector<UG_ENTITY*> families = objects_of(part, UG_TYPE_PART_FAMILY);
    if (families.empty()) std::puts("The part is no template of a part family.");
    for (UG_ENTITY* object : families) {
        UG_PART_FAMILY& family = *UG_PART_FAMILY::cast(object);
        table members = template_of(family);
        // The names are copied before the erase, which moves the values of the template to the
        // front. They are then members[0] and get a mark in one more cell, behind the last named
        // column.
        row names = members[0];
        members.erase(members.begin());
        members[0].push_back("(the template)");
        std::uint32_t count;
        family.GetRowCount(count);
        for (std::uint32_t i = 0; i < count; i++) members.push_back(take_row(family, i));
        print(names, members);
    }
    return 0;
}

int save_spreadsheet(UG_PART& part, const std::string& file) {
    std::vector<UG_ENTITY*> families = objects_of(part, UG_TYPE_PART_FAMILY);
    // Starting with this error gives a part without a family the same message and the same result
    // 1 as a family without a spreadsheet.
    VORAN_ERROR error = VORAN_NO_SPREADSHEET;
    // If there are several families, the first one is exported.
    if (!families.empty()) error = UG_PART_FAMILY::cast(families[0])->ExportSpreadsheet(wide(file).c_str());
    if (error == VORAN_NO_SPREADSHEET) std::puts("The part holds no spreadsheet.");
    else if (error != VORAN_OK) print_error(file, error);
    return error == VORAN_OK ? 0 : 1;
}
