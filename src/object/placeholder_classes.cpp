#include "object/entity_details.h"
#include "object/object_class.h"

namespace voran {
namespace {

// Objects of which the library reads only what all have in common: they are listed with name, colour and layer.
struct ug_displayed_placeholder final : ug_entity_details {
    void read(record& in) override { in.read<"H S D">(); }
};

constexpr std::string_view later = "only the common record is read";

constexpr object_class rows[] = {
    {"SMSP_INST_generic_note_sym SMSP_INST_specific_note_sym SMSP_INST_balloon_sym SMSP_INST_design_sym "
     "SMSP_INST_enterprise_sym SMSP_INST_process_spec_sym SMSP_INST_material_spec_sym SMSP_INST_part_spec_sym "
     "SMSP_INST_surfin_sym SMSP_INST_coord_note_sym SMSP_INST_combined SMSP_INST_user_defined "
     "SMSP::DraftingSurfaceFinishInstance SMSP::DraftingCombinedInstance",
     158, family::product_definitions, make<ug_displayed_placeholder>, later},
};

}  // namespace

const std::span<const object_class> placeholder_classes = rows;

}  // namespace voran
