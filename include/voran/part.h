#pragma once

#include "voran/entity.h"
#include "voran/expressions.h"
#include "voran/load_options.h"
#include "voran/mass_properties.h"
#include "voran/occurrence.h"
#include "voran/part_properties.h"

struct UG_POINT_SET;

enum UG_LAYER_STATUS : std::uint32_t {
    UG_LAYER_WORK = 0,  // new objects are put on it
    UG_LAYER_SELECTABLE = 1,
    UG_LAYER_VISIBLE = 2,  // but its objects can't be selected
    UG_LAYER_INVISIBLE = 3,
    UG_LAYER_UNKNOWN = 4,  // no number from 1 to 256, or the document is not active
};

// The order in which NX shows the components of an assembly.
enum UG_ASSEMBLY_ORDER : std::uint32_t {
    UG_ORDER_CHRONOLOGICAL = 0,
    UG_ORDER_ALPHANUMERIC = 1,
    UG_ORDER_ALPHABETIC = 2,
    UG_ORDER_USER_DEFINED = 3,
};

// What a part shows before its user chooses anything else.
struct UG_DEFAULT_REFERENCE_SET {
    UG_ENTITY* reference_set;  // null for "Entire Part"
    UG_ENTITY* component_set;  // null without components
};
static_assert(sizeof(UG_DEFAULT_REFERENCE_SET) == 16);

// A body that one view shows in place of another, which may lie in a component.
struct UG_VIEW_BODY {
    UG_ENTITY* body;
    UG_ENTITY* original;
    std::uint32_t path_count;
    std::uint32_t* path;  // the component of the original, as UG_PATH_IDS
};
static_assert(sizeof(UG_VIEW_BODY) == 32);

struct UG_VIEW_BODIES {
    std::uint8_t is_work_view;
    std::uint32_t count;
    UG_VIEW_BODY* bodies;
};
static_assert(sizeof(UG_VIEW_BODIES) == 16);

// One part file: the root part of a document, or the part of a component.
//
// A part that is not loaded yet is loaded by the first operation that needs it. While the document is not active, or when the
// part can't be loaded, getters answer 0, false or null where nothing else is said, and operations with a VORAN_ERROR give the
// reason and clear their outputs. What could not be read, as a file was missing or locked for a moment, stays missing until Load. What
// an operation gives belongs to the part, where the host is not said to free it.
struct UG_PART {
    virtual bool IsAssembly() = 0;
    // Is it the part of the document's own file?
    virtual bool IsRootPart() = 0;
    virtual bool IsDocumentActive() = 0;
    virtual bool IsLoaded() = 0;
    // Decides for the whole document whether parts of components are loaded, and reads what was missing in any of its parts. Then they
    // answer as in a new document, but for files that were saved again meanwhile; GetErrorCode tells how it went for this part. What the
    // host has from before stays valid.
    virtual void Load(VORAN_OPTIONS options) = 0;
    virtual const wchar_t* GetFilePath() = 0;
    // What went wrong with this part so far. With VORAN_FILE_CORRUPTED the part answers, but lacks what is damaged in the file; some of it
    // shows only when it is asked for. So it does when its file was out of reach meanwhile, or was saved again; other errors tell why.
    virtual VORAN_ERROR GetErrorCode() = 0;

    // The objects of a UG_TYPE, in a list that stays as it is. VORAN_INVALID_PARAMETER for faces and edges: their body lists them.
    // VORAN_FILE_CORRUPTED when a section with such objects is damaged; the list then has those of the others.
    virtual VORAN_ERROR GetObjects(std::uint32_t type, UG_ITERATOR** list) = 0;

    // --- Layers, colours, fonts
    // Is the layer visible?
    virtual bool IsLayerUsed(std::uint32_t layer) = 0;
    // A UG_LAYER_STATUS.
    virtual std::uint32_t GetLayerStatus(std::uint32_t layer) = 0;
    virtual UG_LAYOUT* GetLayout() = 0;
    // Null for a view that was not shown when the part was saved.
    virtual UG_VISIBLE_LAYERS_IN_VIEW* GetVisibleLayersInView(const char* view) = 0;
    virtual std::uint32_t GetNumLayerCategories() = 0;
    virtual UG_LAYER_CATEGORY* GetLayerCategory(std::uint32_t index) = 0;
    // How new objects of a UG_TYPE are shown: UG_TYPE_BODY stands for solid bodies, 1002 for sheet bodies.
    virtual UG_DEFAULT_SETTINGS* GetTypeSettings(std::uint32_t type) = 0;

    virtual UG_PART_DISPLAYPROPERTIES* GetDisplayProperties() = 0;
    virtual UG_FILE_PROPERTIES* GetFileProperties() = 0;
    virtual UG_SAVE_HISTORY* GetSaveHistory() = 0;
    // The part's text attributes: an array of `count`.
    virtual UG_PART_ATTRIBUTES** GetPartAttributes(std::uint32_t& count) = 0;
    // The part's stored mass in kilograms. The flag tells that the record is there: most parts have one with a mass of 0.
    virtual void GetRealSetting(double& mass, std::uint8_t& is_stored) = 0;
    // The bounding box of the part's own bodies in metres, as 16 numbers: the centre, half the size along each of three axes, these axes,
    // and half the diagonal. The identity when none is stored.
    virtual UG_MATRIX4X4* GetMatrix() = 0;
    // The distance tolerance of the part's bodies in its unit, and the angle tolerance in degrees. Both can be read at any time.
    virtual double GetBaseParameter1() = 0;
    virtual double GetBaseParameter2() = 0;
    // The density of new bodies and its unit: 1 lb/in^3, 3 g/cm^3, 4 kg/m^3.
    virtual void GetBaseParameter3(double& density, std::uint32_t& unit) = 0;
    // A colour of the palette by UG_ENTITY::GetColor; 0 is the background.
    virtual UG_COLOR* GetColor(std::uint32_t index) = 0;
    // The palette: an array of `count`.
    virtual UG_COLOR** GetColorTable(std::uint32_t& count) = 0;

    // --- Part families
    // The file of the template that this member of a part family was made from; null for other parts.
    virtual const wchar_t* GetFamilyTemplatePath() = 0;
    virtual bool IsFamilyTemplate() = 0;
    virtual bool IsFamilyInstance() = 0;

    // The orientation in which geometric tolerances are shown; null when none is stored.
    virtual UG_MATRIX* GetGdtView() = 0;
    virtual UG_EXPRESSIONS* GetExpressions() = 0;
    // The same as GetObjects of UG_TYPE_ANNOTATION.
    virtual VORAN_ERROR GetAnnotations(UG_ITERATOR** list) = 0;
    // VORAN_VERSION_TOO_OLD for parts whose features can't be read, mostly those before Unigraphics V16. VORAN_FILE_CORRUPTED when their
    // section is damaged.
    virtual VORAN_ERROR GetFeatures(UG_FEATURES** features) = 0;
    virtual VORAN_ERROR GetFeatureIterator(UG_FEATURE_ITERATOR** list) = 0;

    // --- Attributes of all kinds
    virtual std::uint32_t GetNumAttributes() = 0;
    // The host frees the texts.
    virtual VORAN_ERROR GetAttribute(std::int32_t index, UG_OBJECT_ATTRIBUTE& attribute) = 0;

    virtual std::uint32_t GetNumPointSets() = 0;
    virtual VORAN_ERROR GetPointSet(std::int32_t index, UG_POINT_SET** points) = 0;

    // --- What an assembly changes about the objects of its components
    virtual std::uint32_t GetNumOccurrences() = 0;
    virtual void GetOccurrence(std::int32_t index, UG_OCCURRENCE& occurrence) = 0;
    virtual std::uint32_t GetNumOccurrenceOverrides() = 0;
    virtual VORAN_ERROR GetOccurrenceOverride(std::int32_t index, UG_OCCURRENCE_OVERRIDE& occurrence) = 0;

    // Does the part hold modelling objects of the classes SBSM?
    virtual bool HasSbsmObjects() = 0;
    // A UG_ASSEMBLY_ORDER and its flag as stored. VORAN_VERSION_NOT_APPLICABLE before NX 9.
    virtual VORAN_ERROR GetAssemblyOrder(std::uint32_t& order, std::uint8_t& flag) = 0;
    // The instances and the components right below the root: as a user ordered them, else by their ids.
    virtual UG_ITERATOR* GetInstances() = 0;
    virtual UG_ITERATOR* GetComponentOccurrences() = 0;
    // The stored mass properties.
    virtual VORAN_ERROR GetPartAttributeBlock(UG_MASS_PROPERTIES& properties) = 0;

    virtual std::uint32_t GetNumFonts() = 0;
    // A text font by its number, from 1 on. The kind is 1 for fonts of the system, since NX 7.5. The host frees the name.
    virtual VORAN_ERROR GetFont(std::int32_t number, char*& name, std::uint32_t& kind) = 0;
    // Two colours for curves in sketches. VORAN_VERSION_NOT_APPLICABLE for parts of Unigraphics V18 and older.
    virtual VORAN_ERROR GetSketchColor1(UG_COLOR** color) = 0;
    virtual VORAN_ERROR GetSketchColor2(UG_COLOR** color) = 0;
    // VORAN_NO_DEFAULT_REFERENCE_SET when a part that is not an assembly stores none.
    virtual VORAN_ERROR GetDefaultReferenceSet(UG_DEFAULT_REFERENCE_SET& sets) = 0;
    // The views with bodies of their own. The host frees each path, each list of bodies and then the array.
    virtual VORAN_ERROR GetViews(std::uint32_t& count, UG_VIEW_BODIES*& views) = 0;
    // A setting of the part as stored.
    virtual VORAN_ERROR GetBaseParameterFlag(std::uint8_t& flag) = 0;

protected:
    ~UG_PART() = default;
};
