#pragma once

#include <cstdint>

// A part file that an assembly uses. The texts belong to the library.
struct UG_BOM_DATA {
    const char* file_name;
    const char* directory;   // without a separator at its end
    std::uint32_t quantity;  // how many components use the part
    std::uint8_t is_assembly;
};
static_assert(sizeof(UG_BOM_DATA) == 24);

struct UG_BOM_Item {
    // Both are null when the document is not active.
    virtual const UG_BOM_DATA* GetData() = 0;
    // Null for the last.
    virtual UG_BOM_Item* GetNext() = 0;

protected:
    ~UG_BOM_Item() = default;
};

// The bill of materials of an assembly, see VORAN::GetBom: each part below the root once.
struct UG_BOM {
    virtual UG_BOM_Item* GetFirstItem() = 0;

protected:
    ~UG_BOM() = default;
};
