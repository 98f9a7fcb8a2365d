/*
 * Reads the places where a product definition is shown, and answers what the host asks about them.
 * The subtype decides which links read takes from the record; displayed and shown_attribute follow
 * those links to the symbol and the attribute. GetText joins the lettering of the instance with
 * the lines of that attribute. GetPlacement makes its record at the first request and then hands
 * out the same one. Both check first that the document is active.
 */
#include "annotation/product_definition_instance.h"

#include "annotation/annotation_drawing.h"
#include "annotation/components.h"
#include "annotation/product_definition_attributes.h"
#include "annotation/support_objects.h"
#include "object/guard.h"
#include "object/host_memory.h"
#include "voran/datums.h"

#include <charconv>

namespace voran {
namespace {

// Subtypes
enum instance_form { collects = 0, shows_one = 1, collects_symbols = 2, shows_symbol = 3 };

// With six decimals, as a list of values has them
std::string text_of(double number) {
    // The largest double has 309 digits before the point; with sign, point and six decimals that
    // makes 317 characters. 2.5 gives "2.500000".
    char digits[400];
    return {digits, std::to_chars(digits, std::end(digits), number, std::chars_format::fixed, 6).ptr};
}

// A choice from a list says nothing here. Up to NX 5 the kind stands in place of the title.
std::string text_of(const UG_PMI_VALUE& value, int version) {
    constexpr const char* kinds[] = {"Integer", "Number", "String", nullptr, "URL"};
    // An empty answer makes lines_of go on to the value before this one. The null entry must stay
    // in its place, as the kind is the index.
    if (value.kind < 0 || value.kind > 4 || !kinds[value.kind]) return "";
    // For the integer 7, version 25 gives "Integer: 7", and version 26 with the title "Level"
    // gives "Level: 7".
    std::string title = version < 26 ? kinds[value.kind] : value.title ? value.title : "";
    std::string text = value.text ? value.text : "";
    if (value.kind == 0) text = std::to_string(value.integer);
    if (value.kind == 1) text = text_of(value.number);
    return title + ": " + text;
}

std::vector<text_line> lines_of(const ug_product_definition_attribute& attribute) {
    if (attribute.kind == UG_PMI_COORDINATE_NOTE) return {};
    // From the back, so the last value that has something to say wins; links to anything else are
    // passed over.
    for (auto to = attribute.values.rbegin(); to != attribute.values.rend(); ++to)
        if (const auto* stored = attribute.link<ug_product_definition_attribute_value>(*to))
            if (std::string value = text_of(stored->for_host(), attribute.part->version()); !value.empty())
                return {{attribute.name}, {value}};
    // Without a value the second line is empty but still there, so the count stays two.
    return {{attribute.name}, {""}};
}

}  // namespace

void ug_product_definition_instance::read(record& in) {
    read_shown(in, 21);
    in.read<"2r">();
    // Lists and links that a subtype does not have stay empty, so displayed can go through the
    // instances without asking for the subtype.
    if (subtype == collects || subtype == collects_symbols) in.read<"[r]'attributes' [r]'instances'">(attributes, instances);
    if (subtype == shows_one || subtype == shows_symbol) in.read<"r'attribute' 33+:d r'symbol' s b 30+:b">(attribute, symbol);
}

ug_annotation* ug_product_definition_instance::displayed() const {
    return part->known_about<ug_annotation*>(*this, [&] {
        ug_annotation* found = shown_symbol ? shown_symbol : dynamic_cast<ug_user_symbol*>(link<ug_annotation>(symbol));
        // The last instance with a symbol wins, even over the own one. Just its symbol is taken,
        // not what it displays, so instances that name each other cause no endless recursion.
        for (ref to : instances)
            if (const auto* other = link<ug_product_definition_instance>(to))
                if (auto* drawn = other->link<ug_user_symbol>(other->symbol)) found = drawn;
        return found;
    });
}

const ug_product_definition_attribute* ug_product_definition_instance::shown_attribute() const {
    // Subtypes 2 and 3 pass both tests and give null, and GetText then adds no lines.
    const ug_product_definition_attribute* found = nullptr;
    if (subtype == shows_one) found = link<ug_product_definition_attribute>(attribute);
    if (subtype == collects)
        for (ref to : attributes)
            if (const auto* last = link<ug_product_definition_attribute>(to)) found = last;
    return found;
}

struct product_definition_instance_answers::stored_placement {
    UG_PMI_INSTANCE_PLACEMENT record{};
    std::vector<UG_LEADER_BLOCK> leaders;

    explicit stored_placement(const ug_product_definition_instance& instance) {
        constexpr std::int32_t with_marked_stub = 1;
        for (const ug_leader* leader : leaders_of(instance)) {
            instance.charge(sizeof(UG_LEADER_BLOCK));
            UG_LEADER_BLOCK& block = leaders.emplace_back(shape_of(*leader).block);
            if (block.stub_flag) block.kind = with_marked_stub;
        }
        if (const auto* symbol = dynamic_cast<const ug_user_symbol*>(instance.displayed()))
            if (UG_POINT* anchor = symbol->placement().anchor)
                for (UG_LEADER_BLOCK& block : leaders) anchor->GetCoordinates(block.symbol_point);
        // The record points into the vector, so this waits until the last leader is in: growth
        // would move them. No leaders give a null pointer, and without an anchor the origin stays
        // 0.
        record = {instance.kind, static_cast<std::int32_t>(leaders.size()), leaders.empty() ? nullptr : leaders.data(), {}};
        if (const auto* anchor = instance.link<ug_ann_point>(instance.common.shown.anchor))
            std::ranges::copy(anchor->position, record.origin);
    }
};

const UG_PMI_INSTANCE_PLACEMENT* product_definition_instance_answers::GetPlacement() {
    if (instance_.shown_symbol || instance_.check_document_active() != VORAN_OK) return nullptr;
    // If the making fails, placement_ stays null: the host gets null, and the next call tries
    // again.
    guarded([&] {
        std::scoped_lock hold(instance_.part->lock);
        if (!placement_) placement_ = instance_.part->keep(std::make_unique<stored_placement>(instance_));
    });
    return placement_ ? &placement_->record : nullptr;
}

UG_ANNOTATION* product_definition_instance_answers::GetDisplayedObject() {
    return guarded_answer([&] { return instance_.when_active<UG_ANNOTATION*>(instance_.displayed()); });
}

bool product_definition_instance_answers::IsValid() { return instance_.check_document_active() == VORAN_OK; }

VORAN_ERROR product_definition_instance_answers::GetText(UG_TEXT_RECORD*& text) {
    text = nullptr;
    return guarded([&] {
        throw_error(instance_.check_document_active());
        UG_TEXT_RECORD record = new_text();
        if (const auto* lettering = lettering_of(instance_)) {
            constexpr std::int32_t middle = 5;
            // This replaces the whole record, so it comes before the lines are added and before
            // the anchor is set. Without lettering the defaults of new_text remain.
            record = written_as(*lettering);
            record.anchor = middle, record.color = instance_.colour, record.width_code = instance_.width - 3;
        }
        if (const auto* attribute = instance_.shown_attribute()) {
            const std::vector<text_line> lines = lines_of(*attribute);
            record.line_count = static_cast<std::int32_t>(lines.size());
            record.lines = host_lines(lines);
        }
        // Set last, so an error on the way leaves the null from the start.
        text = host_copy(std::span(&record, 1));
    });
}

UG_MATRIX* product_definition_instance_answers::GetMatrix() {
    return instance_.when_active<UG_MATRIX*>(instance_.link<ug_matrix>(instance_.matrix));
}

VORAN_ERROR product_definition_instance_answers::IsSuppressed(std::uint8_t& is_suppressed) {
    return instance_.give_suppression(is_suppressed);
}

VORAN_ERROR product_definition_instance_answers::GetBackgroundFill(std::uint8_t& is_filled, UG_COLOR*& color) {
    return instance_.give_background(is_filled, color);
}

}  // namespace voran

UG_PRODUCT_DEFINITION_INSTANCE* UG_PRODUCT_DEFINITION_INSTANCE::cast(UG_ENTITY* entity) {
    return voran::cast_active<UG_PRODUCT_DEFINITION_INSTANCE>(entity);
}
