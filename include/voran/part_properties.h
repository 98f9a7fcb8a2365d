#pragma once

#include "voran/attribute.h"
#include "voran/error.h"

#include <cstdint>

struct UG_ENTITY;

// What a part file says about the part as a whole. These objects belong to the part, and so do the texts and lists that they
// give, where the host is not said to free them. While the document is not active they answer 0 or null, or what else is said.

// A colour of the part's palette.
struct UG_COLOR {
    // 0 to 255.
    virtual double GetRed() = 0;
    virtual double GetGreen() = 0;
    virtual double GetBlue() = 0;
    // The place in the palette.
    virtual std::uint8_t GetIndex() = 0;
    virtual const char* GetName() = 0;

protected:
    ~UG_COLOR() = default;
};

// Layers that a user gave a name.
struct UG_LAYER_CATEGORY {
    virtual std::uint32_t GetLayerCount() = 0;
    // Numbers from 1 to 256 in no particular order; null when there are none.
    virtual const std::uint32_t* GetLayers() = 0;
    virtual const char* GetName() = 0;
    virtual const char* GetDescription() = 0;

protected:
    ~UG_LAYER_CATEGORY() = default;
};

struct UG_VISIBLE_LAYERS_IN_VIEW {
    virtual std::uint32_t GetLayerCount() = 0;
    virtual const std::uint32_t* GetLayers() = 0;

protected:
    ~UG_VISIBLE_LAYERS_IN_VIEW() = default;
};

// How new objects of one type are shown.
struct UG_DEFAULT_SETTINGS {
    virtual std::uint32_t GetColor() = 0;
    // The line font, 4 for a solid line: to compare with UG_ENTITY::GetWidth.
    virtual std::uint32_t GetFont() = 0;
    // The line width: 0 normal, 1 thick, 2 thin. Newer parts also count widths from 5 on, the thinnest first.
    virtual std::uint32_t GetWidth() = 0;

protected:
    ~UG_DEFAULT_SETTINGS() = default;
};

// A text attribute of the part.
struct UG_PART_ATTRIBUTES {
    virtual const char* GetTitle() = 0;
    virtual const char* GetValue() = 0;

protected:
    ~UG_PART_ATTRIBUTES() = default;
};

// The modification information of a component.
struct UG_MOD_INFO {
    // As stored.
    virtual std::uint32_t GetValue() = 0;

protected:
    ~UG_MOD_INFO() = default;
};

// The views that were shown together when the part was saved.
struct UG_LAYOUT {
    // The view in which the user worked, or null.
    virtual VORAN_ERROR GetWorkView(UG_ENTITY** view) = 0;
    virtual const char* GetWorkViewName() = 0;
    virtual const char* GetName() = 0;  // null when it has none
    // 0 for a layout without a name, and when a drawing was shown.
    virtual std::uint32_t GetViewCount() = 0;
    virtual VORAN_ERROR GetView(std::int32_t index, UG_ENTITY** view) = 0;
    // Null when the index is out of range.
    virtual const char* GetViewName(std::int32_t index) = 0;

protected:
    ~UG_LAYOUT() = default;
};

// The two backgrounds of the graphics window, for different ways of showing the part. Kind 0 is one colour, any other runs from
// `color` to `second`. Colours are red, green and blue from 0 to 255; -1 for none.
struct UG_DISPLAY_BACKGROUND {
    struct {
        std::uint32_t kind;
        double color[3];
        double second[3];
    } backgrounds[2];
};
static_assert(sizeof(UG_DISPLAY_BACKGROUND) == 112);

struct UG_PART_DISPLAYPROPERTIES {
    // The unit of all lengths: 0 millimetres, 1 inches; all bits set when the document is not active.
    virtual std::uint32_t GetPartUnits() = 0;
    // "View Dependent" when a drawing was shown, else "Model".
    virtual const char* GetWorkViewMode() = 0;
    // The name of the drawing's view, else "Not Available".
    virtual const char* GetDependentViewName() = 0;
    virtual const char* GetLayoutName() = 0;
    // The view in which the user worked, or the drawing that was shown. VORAN_VERSION_NOT_SUPPORTED when there is none.
    virtual VORAN_ERROR GetWorkView(UG_ENTITY** view) = 0;
    virtual const char* GetWorkViewName() = 0;
    // The work layer.
    virtual std::uint32_t GetBaseParameterValue() = 0;
    // Always 1.
    virtual double GetDisplayScale() = 0;
    // Settings of the grid as stored; the first one has all bits set when the document is not active.
    virtual std::uint32_t GetGridValue() = 0;
    virtual std::uint8_t GetFirstGridFlag() = 0;
    virtual std::uint8_t GetSecondGridFlag() = 0;
    // A setting of the work view as stored; all bits set when the document is not active.
    virtual std::uint32_t GetLayoutValue() = 0;
    // All bits are set when the part stores no background.
    virtual VORAN_ERROR GetBackground(UG_DISPLAY_BACKGROUND* background) = 0;

protected:
    ~UG_PART_DISPLAYPROPERTIES() = default;
};

struct UG_FILE_PROPERTIES {
    // A number and a title from the file's header, mostly 0 and empty.
    virtual std::uint32_t GetHeaderNumber() = 0;
    virtual const wchar_t* GetTitle() = 0;
    // The operating system that saved the file, as "x64/Windows NT".
    virtual const wchar_t* GetSectionHeaderText() = 0;
    // The release that saved the file, as "NX 12.0.0.27".
    virtual const wchar_t* GetSavedRelease() = 0;
    // The user who saved the file.
    virtual const wchar_t* GetLastEntryText() = 0;
    // Always "Unknown".
    virtual const wchar_t* GetPlatformName() = 0;
    // 1 when the file stores numbers in their short form, as some files do since NX 3 and most since NX 9.
    virtual std::uint8_t IsPackedFormat() = 0;
    // The first save, as "10/03/19" and "14:05:09" in local time. It may be that of the template from which the part was made.
    virtual const wchar_t* GetCreationDateText() = 0;
    virtual const wchar_t* GetCreationTimeText() = 0;
    virtual void GetCreationDate(UG_DATE* date) = 0;
    // The date of the header, by the clock of the machine that saved the part.
    virtual void GetHeaderDate(UG_DATE* date) = 0;
    // Empty when the part was saved only once.
    virtual const wchar_t* GetModificationDateText() = 0;
    virtual const wchar_t* GetModificationTimeText() = 0;
    virtual void GetLastSaveDate(UG_DATE* date) = 0;
    // The part's own id, which stays the same from save to save and which assemblies store, too.
    virtual const wchar_t* GetPartName() = 0;
    virtual const wchar_t* GetHeaderText() = 0;

protected:
    ~UG_FILE_PROPERTIES() = default;
};

// One save of the part. The host frees the texts; user and release are null when none is stored.
struct UG_SAVE_RECORD {
    std::int32_t version;
    char* time;      // as GetSaveTimeTexts gives it
    char* platform;  // as "NT x64"
    char* user;
    char* release;
    UG_DATE date;  // in local time
};
static_assert(sizeof(UG_SAVE_RECORD) == 56);

// The saves of the part, the oldest first.
struct UG_SAVE_HISTORY {
    // Of the last save.
    virtual std::uint32_t GetVersion() = 0;
    // The local time of each save as "14:05:09 - 10/03/19", or "<Same as prevoius>". The host frees each text and then the array.
    virtual void GetSaveTimeTexts(char*** texts, std::int32_t* count) = 0;
    // Was the part saved after a local time?
    virtual bool IsSavedAfter(const UG_DATE* date) = 0;
    // Was it saved after a day, written as 20191003?
    virtual bool IsSavedAfterDate(std::uint32_t date) = 0;
    virtual std::int32_t GetRecordCount() = 0;
    // Version 0 and null texts when the index is out of range.
    virtual void GetRecord(std::int32_t index, UG_SAVE_RECORD* record) = 0;

protected:
    ~UG_SAVE_HISTORY() = default;
};
