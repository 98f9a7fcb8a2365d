#pragma once

#include "object/attribute.h"
#include "object/record.h"
#include "voran/entity.h"

#include <memory>

namespace voran {

class object_store;
class ug_part;

// An object read from a part file. Small records that NX does not display derive from here; they have no name, colour or attributes.
struct ug_entity : UG_ENTITY, record_owner {
    virtual ~ug_entity() = default;

    // Reads the object's record from its first byte to its last.
    virtual void read(record& in) = 0;
    virtual bool is_displayable() const { return false; }
    // Is the object listed by UG_PART::GetObjects?
    virtual bool include_in_type_index() const { return true; }

    // The other objects that this one names. `link` gives an object of the same section, `target` also follows a reference to an
    // object of another section. Null for none, and for an object of another class.
    template <class T> T* link(ref to) const { return dynamic_cast<T*>(linked_object(to)); }
    template <class T> T* target(ref to) const { return dynamic_cast<T*>(target_object(to)); }

    // The value when the object's document is the active one, else what an operation answers when it refuses.
    template <class T> T when_active(const T& value, const std::type_identity_t<T>& refused = {}) const {
        return check_document_active() == VORAN_OK ? value : refused;
    }
    VORAN_ERROR check_document_active() const;

    // What objects name may be named again and again. So whatever is made of it is charged to the document's memory budget when the
    // part keeps it, and else compared with what is left.
    void charge(std::size_t bytes) const;
    void check_size(std::size_t bytes) const;

    ug_part* part = nullptr;
    object_store* store = nullptr;  // null for objects that are not stored themselves
    std::uint32_t index = 0;        // running number in the section
    std::int32_t tag = 0;           // persistent number in the section
    std::int32_t type = -1;         // NX object type
    bool is_read = false;

    std::int32_t GetType() override { return when_active(type, -1); }
    std::int32_t GetSubtype() override { return 0; }
    std::uint16_t GetViewDisplayFlag() override { return 0; }
    std::uint16_t GetColor() override { return 0; }
    std::uint16_t GetLayer() override { return 0; }
    std::uint8_t GetFont() override { return 0; }
    std::uint8_t GetWidth() override { return 0; }
    std::uint16_t GetBodyDisplayValue() override { return 0; }
    UG_COLOR* GetColorEntry() override { return nullptr; }
    bool IsColorOverridden() override { return false; }
    bool IsSketchCurve() override { return false; }
    std::uint32_t GetTag() override { return static_cast<std::uint32_t>(when_active(tag)); }
    const char* GetName() override { return nullptr; }
    void GetNamePosition(double*) override {}
    VORAN_ERROR GetAttributes(std::int32_t kind, std::int32_t& count, UG_OBJECT_ATTRIBUTE*& attributes) override;
    std::uint32_t GetAllAttributes(std::uint32_t& count, UG_OBJECT_ATTRIBUTE*& attributes) override;
    VORAN_ERROR GetAnnotations(UG_ITERATOR*& list) override;
    UG_ITERATOR* GetGroups() override { return nullptr; }
    VORAN_ERROR GetViews(UG_ITERATOR*& list) override;
    VORAN_ERROR GetSketchCurveFlags(std::uint8_t& mode, std::uint8_t& flag) override;
    std::uint8_t GetCurveModeFlag() override { return 0; }
    std::uint8_t GetSketchMemberFlag() override { return 1; }
    std::uint8_t GetDisplayWordFlag() override { return 0; }
    VORAN_ERROR GetOwningFeatures(UG_FEATURES*& table) override;
    VORAN_ERROR GetFeatures(UG_FEATURE_ITERATOR*& list) override;

private:
    ug_entity* linked_object(ref to) const;
    ug_entity* target_object(ref to) const;
};

// An interface of an object; null when it has none of that kind or its document is not active.
template <class Interface> Interface* cast_active(UG_ENTITY* entity) {
    return entity && entity->GetType() != -1 ? dynamic_cast<Interface*>(entity) : nullptr;
}

}  // namespace voran
