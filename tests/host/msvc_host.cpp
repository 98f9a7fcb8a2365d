// A host as MSVC builds it. It has no runtime of its own, so it can do without that compiler's files.
#include <voran/voran.h>

extern "C" int _fltused = 0;  // what a program with real numbers has to define

// Gives 0, or the number of the step that failed.
extern "C" int host() {
    const wchar_t* file = L"examples/bracket.prt";
    std::int32_t document;
    if (VORAN::OpenFile(file, VORAN_LOAD_COMPONENT_PARTS, nullptr, &document) != VORAN_OK) return 1;
    UG_PART* part = VORAN::GetRootPart(document);
    UG_ITERATOR* lines;
    if (!part || part->GetObjects(UG_TYPE_LINE, &lines) != VORAN_OK || lines->GetCount() != 6) return 2;

    double length = 0;
    for (std::int32_t i = 0; i < 6; i++) {
        double start[3], end[3];
        UG_LINE* line = UG_LINE::cast(lines->GetItem(i));
        line->GetStartPoint(start);
        line->GetEndPoint(end);
        for (int axis = 0; axis < 3; axis++)
            length += end[axis] > start[axis] ? end[axis] - start[axis] : start[axis] - end[axis];
    }
    if (length != 188) return 3;

    UG_OBJECT_ATTRIBUTE attribute;
    if (part->GetNumAttributes() != 2 || part->GetAttribute(0, attribute) != VORAN_OK) return 4;
    char* texts[] = {attribute.title, attribute.category, attribute.value.text};
    for (char* text : texts) VORAN::DeleteMemory(text);

    attribute.kind = UG_ATTRIBUTE_TICKS;
    attribute.value.ticks = {4, 10};
    UG_DATE date;
    if (VORAN::GetLocalTime(attribute, date) != VORAN_OK || date.day != 2) return 5;
    VORAN::Terminate();
    return 0;
}
