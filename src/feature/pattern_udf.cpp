/*
 * Reads user-defined features in two forms and describes them to the host by their members,
 * expressions and references. The placed form has the same record with more behind it, so it
 * derives from the other. connect marks the members with the feature they belong to, and
 * make_block builds the arrays that the block points into. These arrays are kept in the object,
 * while their texts still point into the stored strings, which must not change afterwards.
 */
#include "feature/feature_blocks.h"
#include "feature/feature_links.h"
#include "voran/pattern_features.h"

// User-defined features: several features under one name, with the values that may be changed when they are placed
namespace voran {
namespace {

// Gives the host null for an empty text. The pointer is borrowed from the string.
const char* text_of(const std::string& text) { return text.empty() ? nullptr : text.c_str(); }

struct stored_udf {
    // One struct serves three kinds of expression, and kind tells which fields were filled:
    // options for a choice, from, to and range for a range, and none of these for a plain one.
    struct value {
        class_name kind;
        ref expression;
        std::string text;
        std::vector<std::string> options;
        std::string from, to;
        std::int32_t range = 0;
    };
    std::vector<ref> members;
    std::vector<value> values;
    std::vector<ref> references;
    std::vector<std::string> reference_texts;
    // The host sees every value but -1 as set, 0 included.
    std::int32_t flag = -1;
};

// An empty text leaves a null entry instead of being dropped, so positions stay the same.
std::vector<const char*> texts_of(const std::vector<std::string>& texts) {
    std::vector<const char*> pointers;
    for (const std::string& text : texts) pointers.push_back(text_of(text));
    return pointers;
}

struct udf_lists {
    std::vector<std::uint32_t> members;
    // One inner list for each value, to which the entry in values points.
    std::vector<std::vector<const char*>> options;
    std::vector<UG_FEAT_UDF_EXPRESSION> values;
    std::vector<UG_ENTITY*> references;
    std::vector<const char*> reference_texts;
};

struct ug_udf : exported_parameters<UG_FEAT_UDF, udf_lists> {
    stored_udf udf;

    void read(record& in) override {
        in.fill<
            "16d 28+:[r]'members' [<FSET_exp_option: r'expression' s'text' [s]'options' "
            "| FSET_exp_range: r'expression' s'text' s'from' s'to' i'range' | FSET_exp: r'expression' s'text'>]'values' "
            "28+:i -27:[r]'members' b [r]'references' [s]'reference texts' 21+:b [b] 29+:s i'flag' "
            "<VISED_cgm_object: 4d b [<VISED_cgm_line: 2[d] i>] [h 7d] -28:(r 2i r [r] r) 29+:5i>",
            feature_blocks>(udf);
    }
    // The name that the designer gave it is the type of the feature and of its members.
    void connect() override {
        // The feature marks itself even without a name, but its members only when it has one.
        feature->user_defined = feature;
        if (feature->name.empty()) return;
        for (ref link : udf.members)
            if (auto* member = feature->link<ug_feature_record>(link)) member->user_defined = feature;
    }
    std::vector<ug_expression*> expressions() const override { return expressions_in(udf.values); }

protected:
    UG_FEAT_UDF make_block() override {
        // The loops below append, so lists must be empty when this runs.
        auto& [members, options, values, references, reference_texts] = lists;
        for (ref member : udf.members) members.push_back(static_cast<std::uint32_t>(member.index));
        // A value without options still adds an empty list, so that options[i] belongs to
        // values[i].
        for (const stored_udf::value& value : udf.values) options.push_back(texts_of(value.options));
        for (std::size_t i = 0; i < udf.values.size(); i++) values.push_back(value_block(udf.values[i], options[i]));
        for (ref object : udf.references) references.push_back(object_of(*feature, object));
        reference_texts = texts_of(udf.reference_texts);
        // One index serves references and texts: with three references and two texts the third
        // text is null, and surplus texts are cut off. Without any text the list stays empty and
        // is given as null.
        if (!reference_texts.empty()) reference_texts.resize(references.size());
        auto list = [](auto& items) { return items.empty() ? nullptr : items.data(); };
        auto count = [](const auto& items) { return static_cast<std::int32_t>(items.size()); };
        return {.member_count = count(members),
                .members = list(members),
                .expression_count = count(values),
                .expressions = list(values),
                .reference_count = count(references),
                .references = list(references),
                .reference_texts = list(reference_texts),
                .name = text_of(feature->name),
                .flag = udf.flag != -1};
    }

private:
    UG_FEAT_UDF_EXPRESSION value_block(const stored_udf::value& value, const std::vector<const char*>& options) const {
        // When no expression is found, the name is null and the value 0, but the text, the options
        // and the range are still given.
        const ug_expression* expression = value_of(*feature, value.expression).expression;
        // A class that is neither of the two named here counts as plain.
        return {.kind = value.kind == "FSET_exp_option"  ? UG_UDF_EXPRESSION_OPTIONS
                        : value.kind == "FSET_exp_range" ? UG_UDF_EXPRESSION_RANGE
                                                         : UG_UDF_EXPRESSION_PLAIN,
                .text = text_of(value.text),
                .name = expression ? text_of(expression->definition.name) : nullptr,
                .value = expression ? expression->definition.number : 0,
                .option_count = static_cast<std::int32_t>(options.size()),
                .options = options.empty() ? nullptr : options.data(),
                .from = text_of(value.from),
                .to = text_of(value.to),
                .range = value.range};
    }
};

struct placed_udf final : ug_udf {
    void read(record& in) override {
        // The common part has to be read first, because the rest stands behind it in the record.
        ug_udf::read(in);
        in.read<"29+:([r] r b)">();
    }
};

constexpr parameter_class rows[] = {
    {"UDFS_def_parms", [] { return std::unique_ptr<feature_parameters>(std::make_unique<ug_udf>()); }},
    {"UDFS_ins_parms", [] { return std::unique_ptr<feature_parameters>(std::make_unique<placed_udf>()); }},
};

}  // namespace

const std::span<const parameter_class> udf_parameters = rows;

}  // namespace voran
