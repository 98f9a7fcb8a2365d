#pragma once

#include "feature/parameter_value.h"

// A type of features is a struct of named fields, a layout text, and a function that makes the block for the host:
//
//     struct stored_boss { stored_place place; ref diameter, height, taper_angle; };
//     UG_FEAT_BOSS boss_block(const ug_feature_record& feature, const stored_boss& stored);
//     {"BOSS_PARMS", make_parameters<"$place'place' r'diameter' r'height' r'taper angle'", boss_block>},
namespace voran {

// Parameters of which a host gets a block. It is made when the host first asks.
template <class Block> struct exported_parameters : feature_parameters {
    const Block& block() {
        std::scoped_lock hold(feature->part->lock);
        if (!block_) block_ = make_block();
        return *block_;
    }

protected:
    virtual Block make_block() = 0;

private:
    std::optional<Block> block_;
};

template <fixed_text text, class Stored, class Block, Block (*make)(const ug_feature_record&, const Stored&)>
struct stored_parameters final : exported_parameters<Block> {
    Stored stored;

    void read(record& in) override { in.fill<text, feature_blocks>(stored); }
    std::vector<ug_expression*> expressions() const override {
        std::vector<ug_expression*> named;
        auto take = [&](ref value) {
            if (parameter_value found = value_of(*this->feature, value); found.name) named.push_back(found.expression);
        };
        this->visit_references(stored, take);
        return named;
    }

protected:
    Block make_block() override { return make(*this->feature, stored); }
};

template <auto make> struct block_maker;
template <class Stored, class Block, Block (*make)(const ug_feature_record&, const Stored&)> struct block_maker<make> {
    template <fixed_text text> using parameters = stored_parameters<text, Stored, Block, make>;
};
template <fixed_text text, auto make> std::unique_ptr<feature_parameters> make_parameters() {
    return std::make_unique<typename block_maker<make>::template parameters<text>>();
}

// The interface that the parameters of a feature have; null when they have another one.
template <class Interface> Interface* parameters_of(UG_FEATURE* feature) {
    auto* record = dynamic_cast<ug_feature_record*>(feature);
    return record ? dynamic_cast<Interface*>(record->parameters.get()) : nullptr;
}

}  // namespace voran
