#pragma once

#include "voran/views.h"

// A drawing sheet. The notes and dimensions on it are listed by the part, not by the sheet.
struct VORAN_API UG_DRAWING {
    static UG_DRAWING* cast(UG_ENTITY* entity);

    // Belongs to the sheet.
    virtual const char* GetName() = 0;
    virtual std::int32_t GetViewCount() = 0;
    // Null when the index is out of range.
    virtual UG_DRAFTING_VIEW* GetView(std::int32_t index) = 0;
    // The picture that the part stores of the sheet, a JPEG file, unchanged; the host frees the buffer. VORAN_NO_PREVIEW when there is
    // none, VORAN_INVALID_OUTPUT_PATH when it can't be written.
    virtual VORAN_ERROR WritePreviewFile(const wchar_t* path) = 0;
    virtual VORAN_ERROR GetPreviewBuffer(std::uint32_t& size, std::uint8_t*& buffer) = 0;

protected:
    ~UG_DRAWING() = default;
};
