#pragma once

#include "feature/feature_parameters.h"

namespace voran {

// Parameters that are the fields of a plain struct.
template <class Fields> struct with_fields : feature_parameters { Fields fields; };

// For the row of a class: its fields are read by one text. Classes that share fields begin with the same text; `rest` is what only
// one of them has behind it.
template <class Fields, fixed_text text, fixed_text rest = ""> std::unique_ptr<feature_parameters> read_as() {
    struct parameters final : with_fields<Fields> {
        void read(record& in) override {
            in.fill<text, feature_blocks>(this->fields);
            in.read<rest, feature_blocks>();
        }
    };
    return std::make_unique<parameters>();
}

}  // namespace voran
