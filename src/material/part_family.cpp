/*
 * Gives hosts the table of a part family, the values of its template and its workbook. The family
 * gathers the links of its header, and linked() picks those of one type in their order: the
 * attributes are taken by index, while of several tables or spreadsheets the last one counts. Rows
 * are walked from their chains once, under the lock of the part, and kept. Errors are thrown as
 * codes inside guarded(), and outputs are cleared before it, so a failed call leaves them empty.
 * Texts in the answers are copies made by host_copy().
 */
#include "material/part_family.h"

#include "assembly/instance.h"
#include "geometry/topology.h"
#include "material/material.h"
#include "object/guard.h"
#include "object/host_memory.h"
#include "part/expression.h"
#include "part/part.h"
#include "part/part_properties.h"
#include "platform/compound_document.h"
#include "platform/file.h"
#include "reader/text.h"

#include <charconv>
#include <map>

namespace voran {
namespace {

// What a column holds, by its subtype. Of others, as the number and the file of the member, the template has no value.
enum column_kind { part_attribute = 6, component = 8, expression = 9, always_no = 10, density = 11, always_yes = 12 };

// With the digits that it needs: a density of 7.85e-6 as well as 100.
std::string text_of(double number) {
    char text[32];
    // to_chars writes no closing zero, so the string is made from both ends. The shortest form of
    // a double has at most 24 characters, which fits in 32.
    return {text, std::to_chars(text, text + sizeof text, number).ptr};
}

// The first text attribute with the title wins; attributes of other kinds are passed over even if
// the title fits.
std::optional<std::string> value_of(const ug_part_attribute& attributes, std::string_view title) {
    for (const ug_attr* attribute : attributes.own_attributes())
        if (attribute->kind == UG_ATTRIBUTE_STRING && title_of(*attribute) == title) return attribute->text;
    return {};
}

// The file of the part, without ".prt"
std::optional<std::string> value_of(const ug_instance& instance) {
    const std::string_view file = instance.file;
    // Cuts the last four characters: "bolt.prt" gives "bolt". A name of four characters or fewer
    // gives nothing.
    return file.size() > 4 ? std::optional(std::string(file.substr(0, file.size() - 4))) : std::nullopt;
}

std::string value_of(const ug_expression& expression) {
    if (expression.kind == UG_EXPRESSION_NUMBER) return text_of(shown_number(&expression));
    // Anything that is neither a number nor an integer is shown by its formula.
    return expression.kind == UG_EXPRESSION_INTEGER ? std::to_string(expression.integer) : expression.definition.formula;
}

// That of its material, else what new bodies of the part get
double density_of(const ug_solid& body) {
    // Comes before the link is followed, so that the material is there to be found.
    body.part->load_family(family::materials);
    const auto* material = body.link<ug_material>(body.material);
    std::optional<double> own = material ? material->density() : std::nullopt;
    return own.value_or(body.part->properties() ? body.part->properties()->settings.density : 0);
}

// The array holds the copies and no end mark, so callers must hand out the count with it.
char** copy_texts(const std::vector<std::string_view>& texts) {
    std::vector<char*> copies;
    for (std::string_view text : texts) copies.push_back(host_copy(text));
    return host_copy(std::span(copies));
}

}  // namespace

// --- columns

ug_entity* ug_family_attribute::linked_object() const {
    // Subtypes that are not listed have no object, and so no value either.
    switch (subtype) {
    case part_attribute:
    case density: return link<ug_entity>(object);
    case component: return target<ug_instance>(object);
    case expression: return target<ug_expression>(object);
    default: return nullptr;
    }
}

std::optional<std::string> ug_family_attribute::value() const {
    // The two constant columns are answered before the lookup, since they need no object.
    if (subtype == always_no) return "NO";
    if (subtype == always_yes) return "YES";
    const ug_entity* found = linked_object();
    if (const auto* attributes = dynamic_cast<const ug_part_attribute*>(found)) return value_of(*attributes, name);
    if (const auto* instance = dynamic_cast<const ug_instance*>(found)) return value_of(*instance);
    if (const auto* other = dynamic_cast<const ug_expression*>(found)) return value_of(*other);
    if (const auto* body = dynamic_cast<const ug_solid*>(found)) return text_of(density_of(*body));
    return {};
}

UG_FAMILY_VALUE ug_family_attribute::for_host() const {
    std::optional<std::string> text = value();
    // A column without a value gives a null text, which differs from an empty one. The object is
    // handed out itself, not as a copy.
    return {host_copy(name), static_cast<std::uint32_t>(subtype), linked_object(), text ? host_copy(*text) : nullptr};
}

// --- the table

// Chains of damaged files may come back to where they were: no more cells than there are objects.
const std::vector<ug_family_table::row>& ug_family_table::rows() {
    std::scoped_lock hold(part->lock);
    if (rows_) return *rows_;
    std::vector<row> found;
    const auto* chain = link<ug_table_chain>(records);
    // One allowance of cells for the whole table: cells_of() takes it by reference and lowers it
    // with each cell, so a loop in the chains cannot multiply over the rows.
    std::size_t left = store->classes().object_count();
    // A negative count becomes 0, and a count above the number of objects is cut to that number.
    std::size_t count = std::min(left, static_cast<std::size_t>(chain ? std::max(chain->count, 0) : 0));
    const auto* record = chain ? link<ug_table_record>(chain->first) : nullptr;
    // The count decides how many rows there are, not the chain: with a count of 5 and 3 records,
    // the last two rows are empty.
    for (; found.size() < count; record = record ? link<ug_table_record>(record->next) : nullptr)
        found.push_back(record ? cells_of(*record, left) : row{});
    return rows_.emplace(std::move(found));
}

ug_family_table::row ug_family_table::cells_of(const ug_table_record& record, std::size_t& left) const {
    row cells;
    const auto* chain = link<ug_table_chain>(record.cells);
    const auto* cell = chain ? link<ug_table_string>(chain->first) : nullptr;
    // Stops at the end of the chain, at the number of titles or when the allowance is used up, so
    // a row never has more cells than there are columns.
    for (; cell && cells.size() < column_count() && left > 0; cell = link<ug_table_string>(cell->next), left--)
        cells.push_back(cell);
    return cells;
}

// --- the spreadsheet

// Older parts hold the folder of a workbook without the file that was around it.
std::vector<std::byte> ug_spreadsheet::workbook() const {
    const part_container& file = part->file().container();
    std::string folder = "Spreadsheets/" + sheet + "/";
    if (sheet.empty() || part->file().header().is_big_endian) throw VORAN_NO_SPREADSHEET;
    // A package is a complete file and is given as it is, before the workbook is looked for.
    if (file.size_of(folder + "Package")) return file.read(folder + "Package");
    if (!file.size_of(folder + "Workbook")) throw VORAN_NO_SPREADSHEET;
    if (file.form() == container_form::named_blocks) return file.read(folder + "Workbook");
    // In other containers the streams are put back into a compound document. The workbook is known
    // to be there; the other three are left out if missing.
    std::map<std::string, std::vector<std::byte>> streams;
    // The octal escapes end before the letter. In hexadecimal, "\x5D" would be read as one
    // character.
    for (const char* name : {"\1CompObj", "Workbook", "\5SummaryInformation", "\5DocumentSummaryInformation"})
        if (file.size_of(folder + name)) streams[name] = file.read(folder + name);
    return make_compound_document(streams);
}

// --- what hosts ask

void ug_part_family::read(record& in) {
    std::string text;
    in.read<"H S 3i 29+:i s'text'">(text);
    text_ = wide(text);
}

void ug_part_family::take_references(record& in, std::uint32_t code, const std::vector<ref>& links) {
    ug_entity_details::take_references(in, code, links);
    // Keeps the links of all codes; linked() sorts them out by type later.
    links_.insert(links_.end(), links.begin(), links.end());
}

template <class T> std::vector<T*> ug_part_family::linked() const {
    std::vector<T*> found;
    for (ref object : links_)
        if (T* wanted = link<T>(object)) found.push_back(wanted);
    return found;
}

ug_family_table& ug_part_family::table() const {
    throw_error(check_document_active());
    std::vector<ug_family_table*> tables = linked<ug_family_table>();
    if (tables.empty()) throw VORAN_UNKNOWN_OBJECT;
    // The pointers in the local vector belong to the store, so the reference outlives it.
    return *tables.back();
}

void ug_part_family::GetRowCount(std::uint32_t& count) {
    // The call returns no error, so a host sees a failure as a count of 0.
    count = 0;
    guarded([&] { count = static_cast<std::uint32_t>(table().rows().size()); });
}

void ug_part_family::GetColumnCount(std::uint32_t& count) {
    count = 0;
    guarded([&] { count = static_cast<std::uint32_t>(table().column_count()); });
}

VORAN_ERROR ug_part_family::GetAttribute(std::int32_t column, UG_FAMILY_VALUE& value) {
    value = {};
    return guarded([&] {
        throw_error(check_document_active());
        std::vector<ug_family_attribute*> attributes = linked<ug_family_attribute>();
        // The limit is the number of linked attributes, not the number of titles that
        // GetColumnCount() gives. The sign is tested first, because -1 would become a huge index
        // in the cast.
        if (column < 0 || static_cast<std::size_t>(column) >= attributes.size()) throw VORAN_INVALID_PARAMETER;
        value = attributes[static_cast<std::size_t>(column)]->for_host();
    });
}

VORAN_ERROR ug_part_family::GetColumn(std::uint32_t column, std::int32_t& count, char**& texts) {
    count = 0;
    texts = nullptr;
    return guarded([&] {
        ug_family_table& all = table();
        if (column >= all.column_count()) throw VORAN_INVALID_PARAMETER;
        std::vector<std::string_view> cells;
        // A row that is too short gives an empty text, so the count stays that of the rows and
        // index n is still row n.
        for (const auto& row : all.rows()) cells.push_back(column < row.size() ? row[column]->text : std::string_view{});
        texts = copy_texts(cells);
        // Set last, so that the count is not raised if copying fails.
        count = static_cast<std::int32_t>(cells.size());
    });
}

VORAN_ERROR ug_part_family::GetRow(std::uint32_t number, std::int32_t& count, char**& texts) {
    count = 0;
    texts = nullptr;
    return guarded([&] {
        ug_family_table& all = table();
        if (number >= all.rows().size()) throw VORAN_INVALID_PARAMETER;
        std::vector<std::string_view> cells;
        for (const ug_table_string* cell : all.rows()[number]) cells.push_back(cell->text);
        // Can only lengthen the row, as cells_of() stops at the number of columns: 3 cells under 5
        // titles get two empty texts.
        cells.resize(all.column_count());
        texts = copy_texts(cells);
        count = static_cast<std::int32_t>(cells.size());
    });
}

VORAN_ERROR ug_part_family::ExportSpreadsheet(const wchar_t* path) {
    return guarded([&] {
        throw_error(check_document_active());
        std::vector<ug_spreadsheet*> sheets = linked<ug_spreadsheet>();
        if (sheets.empty() || !path) throw VORAN_NO_SPREADSHEET;
        std::vector<std::byte> bytes;
        // Its own guard turns whatever goes wrong while reading into VORAN_NO_SPREADSHEET. Errors
        // of write_file() are outside it and keep their own code.
        if (guarded([&] { bytes = sheets.back()->workbook(); }) != VORAN_OK) throw VORAN_NO_SPREADSHEET;
        write_file(narrow(path), bytes);
    });
}

}  // namespace voran

UG_PART_FAMILY* UG_PART_FAMILY::cast(UG_ENTITY* entity) { return voran::cast_active<UG_PART_FAMILY>(entity); }
