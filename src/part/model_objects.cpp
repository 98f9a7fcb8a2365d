#include "part/model_objects.h"

#include "voran/type.h"

namespace voran {

void ug_rm_part::read(record& in) {
    in.read<
        "2h -30:256r 26-27:2r 31+:[r] "
        "[<RM_creation_display_data: i'colour' i'font' i'width' -27:(h'subtype' h'type') 28+:(h'type' h'subtype') "
        "b'body kind'>]'settings' "
        "-25:2r 28+:2r 30+:r 31+:[i] 34+:s 26+:O 2b 20+:b 21+:b 32+:4b">(settings);
}

ug_rm_part::setting ug_rm_part::setting_for(std::int32_t type) const {
    constexpr std::int32_t sheet_body = 1002, sheet = 2;
    setting found;
    auto take = [&](std::int32_t wanted, std::int32_t body_kind) {
        for (const setting& s : settings) {
            if (s.type != wanted || s.subtype != -1 || (s.body_kind == sheet) != (body_kind == sheet)) continue;
            for (auto field : {&setting::colour, &setting::font, &setting::width})
                if (found.*field == unset && s.*field != -1) found.*field = s.*field;
        }
    };
    take(type == sheet_body ? UG_TYPE_BODY : type, type == sheet_body ? sheet : 0);
    take(0, 0);
    return found;
}

}  // namespace voran
