#include "api/document.h"


namespace voran {

bool ug_part::IsAssembly() { return when_active(is_assembly_, false); }
bool ug_part::IsRootPart() { return when_active(is_root_, false); }
bool ug_part::IsDocumentActive() { return document_.is_active(); }
bool ug_part::IsLoaded() { return false; }
void ug_part::Load(VORAN_OPTIONS) {}
const wchar_t* ug_part::GetFilePath() { return wide_path_.c_str(); }
VORAN_ERROR ug_part::GetErrorCode() { return error_; }
bool ug_part::IsLayerUsed(std::uint32_t) { return false; }
std::uint32_t ug_part::GetLayerStatus(std::uint32_t) { return {}; }
UG_LAYOUT* ug_part::GetLayout() { return {}; }
UG_VISIBLE_LAYERS_IN_VIEW* ug_part::GetVisibleLayersInView(const char*) { return {}; }
std::uint32_t ug_part::GetNumLayerCategories() { return {}; }
UG_LAYER_CATEGORY* ug_part::GetLayerCategory(std::uint32_t) { return {}; }
UG_DEFAULT_SETTINGS* ug_part::GetTypeSettings(std::uint32_t) { return {}; }
UG_PART_DISPLAYPROPERTIES* ug_part::GetDisplayProperties() { return {}; }
UG_FILE_PROPERTIES* ug_part::GetFileProperties() { return {}; }
UG_SAVE_HISTORY* ug_part::GetSaveHistory() { return {}; }
UG_PART_ATTRIBUTES** ug_part::GetPartAttributes(std::uint32_t&) { return {}; }
void ug_part::GetRealSetting(double&, std::uint8_t&) {}
UG_MATRIX4X4* ug_part::GetMatrix() { return {}; }
double ug_part::GetBaseParameter1() { return {}; }
double ug_part::GetBaseParameter2() { return {}; }
void ug_part::GetBaseParameter3(double&, std::uint32_t&) {}
UG_COLOR* ug_part::GetColor(std::uint32_t) { return {}; }
UG_COLOR** ug_part::GetColorTable(std::uint32_t&) { return {}; }
const wchar_t* ug_part::GetFamilyTemplatePath() { return {}; }
bool ug_part::IsFamilyTemplate() { return false; }
bool ug_part::IsFamilyInstance() { return false; }
UG_MATRIX* ug_part::GetGdtView() { return {}; }
UG_EXPRESSIONS* ug_part::GetExpressions() { return {}; }
VORAN_ERROR ug_part::GetAnnotations(UG_ITERATOR** list) { return GetObjects(UG_TYPE_ANNOTATION, list); }
VORAN_ERROR ug_part::GetFeatures(UG_FEATURES**) { return VORAN_OK; }
VORAN_ERROR ug_part::GetFeatureIterator(UG_FEATURE_ITERATOR**) { return VORAN_OK; }
std::uint32_t ug_part::GetNumAttributes() { return {}; }
VORAN_ERROR ug_part::GetAttribute(std::int32_t, UG_OBJECT_ATTRIBUTE&) { return VORAN_OK; }
std::uint32_t ug_part::GetNumPointSets() { return {}; }
VORAN_ERROR ug_part::GetPointSet(std::int32_t, UG_POINT_SET**) { return VORAN_OK; }
std::uint32_t ug_part::GetNumOccurrences() { return {}; }
void ug_part::GetOccurrence(std::int32_t, UG_OCCURRENCE&) {}
std::uint32_t ug_part::GetNumOccurrenceOverrides() { return {}; }
VORAN_ERROR ug_part::GetOccurrenceOverride(std::int32_t, UG_OCCURRENCE_OVERRIDE&) { return VORAN_OK; }
bool ug_part::HasSbsmObjects() { return false; }
VORAN_ERROR ug_part::GetAssemblyOrder(std::uint32_t&, std::uint8_t&) { return VORAN_OK; }
UG_ITERATOR* ug_part::GetInstances() { return {}; }
UG_ITERATOR* ug_part::GetComponentOccurrences() { return {}; }
VORAN_ERROR ug_part::GetPartAttributeBlock(UG_MASS_PROPERTIES&) { return VORAN_OK; }
std::uint32_t ug_part::GetNumFonts() { return {}; }
VORAN_ERROR ug_part::GetFont(std::int32_t, char*&, std::uint32_t&) { return VORAN_OK; }
VORAN_ERROR ug_part::GetSketchColor1(UG_COLOR**) { return VORAN_OK; }
VORAN_ERROR ug_part::GetSketchColor2(UG_COLOR**) { return VORAN_OK; }
VORAN_ERROR ug_part::GetDefaultReferenceSet(UG_DEFAULT_REFERENCE_SET&) { return VORAN_OK; }
VORAN_ERROR ug_part::GetViews(std::uint32_t&, UG_VIEW_BODIES*&) { return VORAN_OK; }
VORAN_ERROR ug_part::GetBaseParameterFlag(std::uint8_t&) { return VORAN_OK; }

}  // namespace voran
