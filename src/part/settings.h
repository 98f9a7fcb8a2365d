#pragma once

#include "object/entity_details.h"
#include "part/mass_properties.h"

namespace voran {

// Settings of the part, in two lists. The subtype tells what they mean, not the class.
struct ug_parameter : ug_entity_details {
    void read(record& in) override { in.read<"H S">(); }
    void take_integers(record&, std::uint32_t, const std::vector<std::int32_t>& values) override { integers = values; }
    void take_reals(record&, std::uint32_t, const std::vector<double>& values) override { reals = values; }

    std::vector<std::int32_t> integers;
    std::vector<double> reals;
};

// The record ends with the name of the application that saved the part.
struct ug_application_parameter final : ug_parameter {
    void read(record& in) override { in.read<"H S s 29-33:s">(); }
};

// What new bodies get. Since NX 10 the values stand in the record itself.
struct ug_solid_parameter final : ug_parameter {
    void read(record& in) override;
};

// The part's own attributes, and what was measured when it was saved.
struct ug_part_attribute final : ug_entity_details {
    void read(record& in) override { in.read<"H S D 32+:2s">(); }
    void take_record(record& in, std::string_view kind) override;

    std::optional<stored_mass_properties> mass;
    std::array<double, 16> box{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};
};

// How the part was last shown.
struct ug_display_root final : ug_entity_details {
    void read(record& in) override;

    struct {
        std::array<double, 12> colours{};           // two for each background, as fractions
        std::array<std::int32_t, 2> kinds{-1, -1};  // -1 when none is stored
    } background;
    ref layout;
};

// Views that are shown together.
struct ug_layout_base final : ug_entity_details {
    struct shown_view {
        ref view;
    };
    void read(record& in) override {
        in.read<"H S [h 4d r'view']'views' [r]'layout caches' r'work view' h b">(views, caches, work_view);
    }

    // The view in which the user worked; null when there was none.
    ug_entity_details* view_in_use() const;

    std::vector<shown_view> views;
    std::vector<ref> caches;
    ref work_view;
};
// The layout that was shown when the part was saved; null when the part does not tell.
const ug_layout_base* shown_layout(ug_part& part);
// The view that an object names; null for an object of another type.
ug_entity_details* view_of(const ug_entity& owner, ref view);

// The work view of a layout that was shown, where the user put another one in its place.
struct ug_layout_cache final : ug_entity {
    void read(record& in) override { in.read<"r r'view'">(view); }

    ref view;
};

// A view that was shown, with a mask of its layers.
struct ug_view_cache final : ug_entity {
    void read(record& in) override {
        in.read<"-22:42d 23+:39d [i]'visible layers' 23+:($perspective h) -22:i r'view' i 23+:i 25+:r">(visible_layers, view);
    }

    std::vector<std::int32_t> visible_layers;
    ref view;
};

struct ug_grid final : ug_entity_details {
    void read(record& in) override {
        in.read<"H S D @19:4f @2.0.0.18:4f @!2.0.0.18:(@-18:4d @20+:4d) 10i 26+:(6i b'flag') 4b'flags' b 25+:b">(flag, flags);
    }

    std::uint8_t flag = 0;
    std::array<std::uint8_t, 4> flags{};
};

// The colours of curves in sketches, by their state.
struct ug_sketch_colours final : ug_entity {
    void read(record& in) override { in.read<"5i i'second' 2i 19+:(i'first' i) 24+:2i 28+:i 30+:i">(second, first); }

    std::int32_t first = 0, second = 0;  // numbers in the palette
};

}  // namespace voran
