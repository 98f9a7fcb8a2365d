#pragma once

#include "object/attribute_records.h"
#include "object/entity.h"
#include "object/families.h"

namespace voran {

// An object with a colour, a layer, a name and attributes: nearly everything that a designer sees.
struct ug_entity_details : ug_entity {
    bool is_displayable() const override { return displayable; }

    void take_status(int subtype, int status) override;
    void take_display(int colour, int layer, int display_word) override;
    void take_references(record& in, std::uint32_t code, const std::vector<ref>& links) override;
    void take_attribute(record& in, ug_attr&& attribute) override;
    void take_record(record& in, std::string_view kind) override;

    // The attributes from a UG_ATTRIBUTE_SOURCE. Throws VORAN_NO_ATTRIBUTES when objects of this type don't have that source.
    virtual attribute_list attributes_from(int source) const;
    virtual attribute_list stored_attributes() const;
    // Those that this object names itself. Most are named by the others.
    virtual std::vector<ug_entity*> linked_annotations() const { return {}; }
    attribute_list stored_attributes(bool inherited) const;
    attribute_list own_attributes() const { return stored_attributes(false); }

    std::int32_t subtype = -1;
    std::uint16_t status = 0;
    std::uint16_t colour = 0;  // number in the part's palette
    std::uint16_t layer = 0;
    std::uint8_t font = 0;           // 4 for an object that the user hid
    std::uint8_t width = 0;          // of a line, with its font
    std::uint8_t display_flags = 0;  // as stored: `font` leaves out what says nothing to a host
    bool displayable = true;
    std::uint8_t other_records = 0;  // name, position and mass properties: they are counted with the attributes
    std::string name;
    std::optional<vec3> name_position;
    std::vector<ug_attr> attributes;

    std::int32_t GetSubtype() override { return when_active(subtype); }
    std::uint16_t GetColor() override { return when_active(colour); }
    std::uint16_t GetLayer() override { return when_active(layer); }
    std::uint8_t GetFont() override { return when_active(font); }
    std::uint8_t GetWidth() override { return when_active(width); }
    UG_COLOR* GetColorEntry() override;
    const char* GetName() override { return when_active(name.empty() ? nullptr : name.c_str()); }
    void GetNamePosition(double position[3]) override;
    VORAN_ERROR GetAttributes(std::int32_t source, std::int32_t& count, UG_OBJECT_ATTRIBUTE*& attributes) override;
    std::uint32_t GetAllAttributes(std::uint32_t& count, UG_OBJECT_ATTRIBUTE*& attributes) override;
    VORAN_ERROR GetAnnotations(UG_ITERATOR*& list) override;
    UG_ITERATOR* GetGroups() override;
    VORAN_ERROR GetViews(UG_ITERATOR*& list) override;
    VORAN_ERROR GetSketchCurveFlags(std::uint8_t& mode, std::uint8_t& flag) override;
    std::uint8_t GetDisplayWordFlag() override;
    // In feature_owners.cpp, as only features know what they made
    VORAN_ERROR GetOwningFeatures(UG_FEATURES*& table) override;
    VORAN_ERROR GetFeatures(UG_FEATURE_ITERATOR*& list) override;

private:
    UG_ITERATOR* list_related(relation why);

    std::uint32_t with_text_ = 0;  // how many attributes have got the text that they refer to, or need none
};

}  // namespace voran
