/*
 * Ties product definitions to the objects that show them and answers questions from either end.
 * connect_product_definitions records, under one relation, which tolerances, attributes,
 * definitions and instances refer to an object; number_of, product_definition_of and instance_of
 * look things up there, so it has to run before them. product_definition_of folds all that is said
 * about an object into one product_definition_mark, from which the name, the number and the
 * permission to list concerned objects are taken. In the other direction,
 * product_definition_answers starts from a definition and lists its attributes, instances and
 * geometry.
 */
#include "annotation/product_definition.h"

#include "annotation/product_definition_instance.h"
#include "object/host_memory.h"

#include <algorithm>

namespace voran {
namespace {

// Which annotations have the text of a mark, as a user symbol has; by their subtype.
constexpr std::int32_t symbols[] = {25101, 2523};

constexpr std::int32_t concerned_types[] = {UG_TYPE_POINT,  UG_TYPE_LINE, UG_TYPE_ARC,  UG_TYPE_CONIC,
                                            UG_TYPE_BCURVE, UG_TYPE_FACE, UG_TYPE_EDGE, UG_TYPE_BODY};

// The symbol that says what a mark does not, in parts below NX 5.
ug_annotation* symbol_of(const ug_product_definition& definition) {
    // Of several symbols the last one counts. A statement that leads to no attribute, or to one
    // without an annotation, is passed over.
    ug_annotation* symbol = nullptr;
    for (ref statement : definition.statements) {
        const auto* mark = definition.link<ug_product_definition_attribute>(statement);
        auto* shown = mark ? mark->link<ug_annotation>(mark->shown_by) : nullptr;
        if (shown && std::ranges::count(symbols, shown->subtype)) symbol = shown;
    }
    return symbol;
}

// The last one counts.
std::int32_t number_of(const ug_product_definition_attribute& attribute) {
    // Tolerances share this relation with other kinds of entities, hence the cast. Without a
    // tolerance the number is -1.
    const std::vector<ug_entity*>& named = attribute.part->related(relation::product_definition, attribute);
    for (auto by = named.rbegin(); by != named.rend(); ++by)
        if (const auto* tolerance = dynamic_cast<const ug_subfeature_tolerance*>(*by)) return tolerance->number;
    return -1;
}

// The pointer leads into the entity's own string, so it holds only as long as that string does.
// Null for an empty name lets replace keep an earlier one.
const char* name_of(const ug_entity_details& said) { return said.name.empty() ? nullptr : said.name.c_str(); }

// A definition counts as shown from the start, even without statements. An attribute without a
// name leaves the name of an earlier one in place.
const product_definition_mark& mark_of(const ug_product_definition& definition) {
    return definition.part->known_about<product_definition_mark>(definition, [&] {
        product_definition_mark mark{.is_shown = true};
        for (ref statement : definition.statements) {
            const auto* attribute = definition.link<ug_product_definition_attribute>(statement);
            if (!attribute) continue;
            if (const char* name = name_of(*attribute)) mark.name = name;
            mark.number = number_of(*attribute);
        }
        mark.geometry = definition.link<ug_product_definition_geom>(definition.geometry);
        return mark;
    });
}

// An attribute by itself comes with is_shown false: it can bring a name and a number, but it
// neither sets nor clears the flag, without which give_concerned and give_background_of_definition
// refuse.
void replace(product_definition_mark& mark, const product_definition_mark& later) {
    mark.is_shown |= later.is_shown;
    if (later.name) mark.name = later.name;
    if (later.number != 0) mark.number = later.number;
    if (later.geometry) mark.geometry = later.geometry;
}

}  // namespace

const std::vector<attached_object>& ug_product_definition_geom::listed() const {
    return part->known_about<std::vector<attached_object>>(*this, [&] {
        geometry_list found;
        for (ref to : objects) found.add(follow(*this, to));
        return found.objects;
    });
}

void ug_product_definition::read(record& in) {
    in.read<"H S -20:(h r'geometry') [r]'statements' 21+:(h r'geometry') [r]'shown by' b i'flag'">(geometry, statements, shown_by,
                                                                                                   flag);
}

bool ug_product_definition::is_displayable() const {
    const bool has_symbol = symbol_of(*this);
    // One statement that leads to no attribute is enough to hide the definition, and so is a plain
    // mark when no symbol completes it.
    for (ref statement : statements) {
        const auto* attribute = link<ug_product_definition_attribute>(statement);
        if (!attribute || (attribute->kind == UG_PMI_MARK && !has_symbol)) return false;
    }
    // An empty shown_by passes this test, so a definition that nothing shows can still be
    // displayable.
    return std::ranges::all_of(shown_by, [&](ref object) {
        const auto* shown = link<ug_drawn_object>(object);
        return link<ug_product_definition_instance>(object) || link<ug_annotation>(object) ||
               (shown && shown->type == UG_TYPE_DIMENSION);
    });
}

const char* product_definition_answers::GetName() { return definition_.when_active(name_of(definition_)); }

std::uint8_t product_definition_answers::GetFlag() { return definition_.when_active(definition_.flag != 0); }

VORAN_ERROR product_definition_answers::GetAttributes(std::int32_t& count, UG_PMI_ATTRIBUTE*& attributes) {
    // Both are cleared before anything can fail, so after an error the host finds 0 and null.
    count = 0;
    attributes = nullptr;
    return guarded([&] {
        throw_error(definition_.check_document_active());
        // The number of statements is an upper bound, as those without an attribute are left out
        // below. The check comes before memory is taken.
        definition_.check_size(definition_.statements.size() * sizeof(UG_PMI_ATTRIBUTE));
        std::vector<UG_PMI_ATTRIBUTE> found;
        for (ref statement : definition_.statements)
            if (auto* attribute = definition_.link<ug_product_definition_attribute>(statement))
                found.push_back(attribute->for_host());
        // The copy is shallow: pointers inside the records still lead to arrays that the
        // attributes keep. The count is set last, so it stays 0 if copying fails.
        attributes = host_copy(std::span(found));
        count = static_cast<std::int32_t>(found.size());
    });
}

// A symbol that says it all stands for itself.
UG_ITERATOR* product_definition_answers::GetInstances() {
    return instances_.get_when_active(*definition_.part, [&] {
        std::vector<ug_entity*> found;
        // With a symbol, shown_by is not consulted: one instance is made up for the symbol and is
        // the whole answer. The part keeps it, because the list holds bare pointers. Its part and
        // type are set by hand, as it is not read from a record.
        if (ug_annotation* symbol = symbol_of(definition_)) {
            auto* made = definition_.part->keep(std::make_unique<ug_product_definition_instance>());
            made->part = definition_.part, made->type = UG_TYPE_PMI_INSTANCE, made->shown_symbol = symbol;
            return std::vector<ug_entity*>{made};
        }
        for (ref object : definition_.shown_by) found.push_back(definition_.link<ug_product_definition_instance>(object));
        return found;
    });
}

UG_ITERATOR* product_definition_answers::GetAssociatedObjects() {
    return concerned_.get_when_active(*definition_.part, [&] {
        std::vector<ug_entity*> found;
        const auto* geometry = definition_.link<ug_product_definition_geom>(definition_.geometry);
        // The references are resolved from the geometry that holds them, not from the definition.
        // Without geometry the loop runs over an empty list.
        for (ref object : geometry ? geometry->objects : std::vector<ref>())
            if (auto* shape = geometry->link<ug_entity>(object); shape && std::ranges::count(concerned_types, shape->type))
                found.push_back(shape);
        return found;
    });
}

const product_definition_mark& product_definition_of(const ug_entity& shown) {
    return shown.part->known_about<product_definition_mark>(shown, [&] {
        // An object that nothing refers to keeps these defaults: not shown, no name, number -1.
        // Otherwise the entries are applied in the order of the relation, and later ones override.
        product_definition_mark mark;
        for (ug_entity* by : shown.part->related(relation::product_definition, shown)) {
            if (const auto* definition = dynamic_cast<const ug_product_definition*>(by)) replace(mark, mark_of(*definition));
            // Below NX 5 an attribute may name what it marks by itself.
            if (const auto* attribute = dynamic_cast<const ug_product_definition_attribute*>(by))
                replace(mark, {.name = name_of(*attribute), .number = number_of(*attribute)});
        }
        return mark;
    });
}

const char* name_of_definition(const ug_drawn_object& shown) {
    const char* name = nullptr;
    // The error that guarded returns is dropped, since the caller gets a plain pointer; null then
    // stands for a failure as well as for no name.
    guarded([&] { name = shown.when_active(product_definition_of(shown).name); });
    return name;
}

std::int32_t number_of_definition(const ug_drawn_object& shown) {
    // 0 is left when the question fails, whereas -1 is the answer for an object without a number.
    std::int32_t number = 0;
    guarded([&] { number = shown.when_active(product_definition_of(shown).number); });
    return number;
}

std::vector<attached_object> concerned_by(const ug_drawn_object& shown) {
    asked_objects asked;
    return product_definition_of(shown).is_shown ? shown.concerned(asked) : std::vector<attached_object>();
}

VORAN_ERROR give_concerned(const ug_drawn_object& shown, std::int32_t& count, UG_ASSOCIATION_RECORD*& objects) {
    count = 0;
    objects = nullptr;
    return guarded([&] {
        // An object that no definition shows gets an error here, while concerned_by alone would
        // return an empty list for it.
        if (!product_definition_of(shown).is_shown) throw VORAN_ENTITY_NOT_APPLICABLE;
        association_list found;
        for (const attached_object& object : concerned_by(shown)) found.add(object);
        objects = host_associations(found.records());
        count = found.count();
    });
}

VORAN_ERROR give_background_of_definition(const ug_drawn_object& shown, std::uint8_t& is_filled, UG_COLOR*& color) {
    is_filled = 0;
    color = nullptr;
    return guarded([&] {
        if (!product_definition_of(shown).is_shown) throw VORAN_ENTITY_NOT_APPLICABLE;
        throw_error(shown.give_background(is_filled, color));
    });
}

// If several instances show the symbol, the last one recorded is returned.
const ug_product_definition_instance* instance_of(const ug_entity& symbol) {
    const ug_product_definition_instance* found = nullptr;
    for (ug_entity* by : symbol.part->related(relation::product_definition, symbol))
        if (const auto* instance = dynamic_cast<const ug_product_definition_instance*>(by)) found = instance;
    return found;
}

// The marks are recorded before the definitions because replace lets later entries override
// earlier ones. Tolerances hang on the attribute, not on the shown object, which is why number_of
// asks with the attribute.
void connect_product_definitions(ug_part& part) {
    for (ug_subfeature_tolerance* tolerance : part.read_objects<ug_subfeature_tolerance>({"TOL_FEAT_subfeature_tol"}))
        if (const auto* attribute = tolerance->link<ug_entity>(tolerance->attribute))
            part.relate(relation::product_definition, *attribute, *tolerance);
    for (ug_product_definition_attribute* mark : part.read_objects<ug_product_definition_attribute>({"SMSP_ATT_lw"}))
        if (const auto* shown = mark->link<ug_drawn_object>(mark->shown_by))
            part.relate(relation::product_definition, *shown, *mark);
    for (ug_product_definition* definition : part.read_objects<ug_product_definition>({"SMSP_PD"}))
        for (ug_entity* shown : linked<ug_entity>(*definition, definition->shown_by)) {
            part.relate(relation::product_definition, *shown, *definition);
            auto* instance = dynamic_cast<ug_product_definition_instance*>(shown);
            const ug_annotation* symbol = instance ? instance->displayed() : nullptr;
            if (!symbol) continue;
            // The definition names only the instance, so the symbol it displays gets relations of
            // its own: one to the definition, for product_definition_of, and one to the instance,
            // for instance_of.
            part.relate(relation::product_definition, *symbol, *definition);
            part.relate(relation::product_definition, *symbol, *instance);
        }
}

}  // namespace voran

UG_PRODUCT_DEFINITION* UG_PRODUCT_DEFINITION::cast(UG_ENTITY* entity) {
    return voran::cast_active<UG_PRODUCT_DEFINITION>(entity);
}
