#include "feature/feature_record.h"

namespace voran {
namespace {

// Parameters that are only read to get past them.
template <fixed_text text> struct passed final : feature_parameters {
    void read(record& in) override { in.read<text, feature_blocks>(); }
};
template <fixed_text text> std::unique_ptr<feature_parameters> pass() { return std::make_unique<passed<text>>(); }

struct extracted_point final : feature_parameters {
    ref point;
    void read(record& in) override { in.read<"$extract r'point' 26+:b 28+:b 29+:b", feature_blocks>(point); }
    void connect() override { feature->tell(feature->target<ug_entity>(point)); }
};

constexpr parameter_class rows[] = {
    {"BREP_PARMS", pass<"">},
    {"CM_STUB_PARMS", pass<"b [r]">},
    {"FSET_parms", pass<"16d -27:b [r] b 28+:(i b)">},
    {"SKETCH_PARMS",
     pass<"24+:16d -21:b 27+:b [r] -21:b 24:(2b i) 25-26:2b 27+:[<SKET_extracted: [r] r>] 25+:$wave r -21:i 25+:i 27+:b "
          "33+:2b">},
    {"ACUT_parms", pass<"16d -27:b [r] 28+:(b i) b 2[r]">},
    {"EXTRACT_face_parms", pass<"$copied_faces">},
    {"ModlFeature::ExtractFaceParms", pass<"$copied_faces r [$hint] -28:b 29+:i">},
    {"EXTRACT_point_parms", [] { return std::unique_ptr<feature_parameters>(std::make_unique<extracted_point>()); }},
};

}  // namespace

const std::span<const parameter_class> plain_parameters = rows;

}  // namespace voran
