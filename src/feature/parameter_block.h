#pragma once

#include "feature/feature_blocks.h"
#include "feature/parameter_value.h"
#include "object/guard.h"

// A type of features is a struct of named fields, a layout text, and a function that makes the block for the host:
//
//     struct stored_boss { stored_place place; ref diameter, height, taper_angle; };
//     UG_FEAT_BOSS boss_block(const ug_feature_record& feature, const stored_boss& stored);
//     {"BOSS_PARMS", make_parameters<"$place'place' r'diameter' r'height' r'taper angle'", boss_block>},
namespace voran {

// Parameters of which a host gets a block. It is made when the host first asks, and what it points at stands in the lists. Both begin
// empty, so a block is made whole or not kept.
template <class Block, class Lists = std::tuple<>> struct exported_parameters : feature_parameters, gives<Block> {
    bool give(Block& to) override {
        to = block();
        return true;
    }
    const Block& block() {
        std::scoped_lock hold(feature->part->lock);
        if (!block_) {
            lists = {};
            block_ = make_block();
        }
        return *block_;
    }

    const UG_FEAT_HEAD* head() override {
        if constexpr (requires(Block any) { any.head; }) return &block().head;
        else return nullptr;
    }

protected:
    Lists lists;
    virtual Block make_block() = 0;
    // Those with a name, among the references in some fields.
    template <class Fields> std::vector<ug_expression*> expressions_in(const Fields& fields) const {
        std::vector<ug_expression*> named;
        auto take = [&](ref value) {
            if (parameter_value found = value_of(*feature, value); found.name) named.push_back(found.expression);
        };
        visit_references(fields, take);
        return named;
    }

    // What a getter of an interface finds in the block or in the lists; null when they can't be made.
    template <class T, class Find> VORAN_ERROR give_made(T& to, Find find) {
        to = {};
        return guarded([&] {
            const Block& made = block();
            to = find(made);
        });
    }

private:
    std::optional<Block> block_;
};

template <fixed_text text, class Stored, class Block, Block (*make)(const ug_feature_record&, const Stored&)>
struct stored_parameters : exported_parameters<Block> {
    Stored stored;

    void read(record& in) override { in.fill<text, feature_blocks>(stored); }
    std::vector<ug_expression*> expressions() const override { return this->expressions_in(stored); }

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

}  // namespace voran
