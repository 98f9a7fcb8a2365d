#pragma once

#include "text.h"

// --- part.cpp
int print_part(UG_PART& part);

// --- objects.cpp
std::vector<UG_ENTITY*> objects_of(UG_PART& part, std::int32_t type);
std::string title_of(UG_ENTITY& object);  // as "solid 1238"
std::string titles_of(UG_ITERATOR* objects);
bool is_hidden(UG_ENTITY& object);                                                // by the user
std::string layer_of(UG_ENTITY& object);                                          // as "1", or "1 hidden"
std::string titles_of(std::int32_t count, const UG_ASSOCIATION_RECORD* objects);  // as "faces 71 72, edge 12"
std::string take_titles(std::int32_t count, UG_ASSOCIATION_RECORD* objects);      // the same; frees the objects
std::string colour_of(UG_ENTITY& object);
table layers_in_use(UG_PART& part);
table other_objects_of(UG_PART& part);  // all but bodies, by kind
int print_object(UG_PART& part, const std::string& tag);

// --- shapes.cpp
table shape_of(UG_ENTITY& object, const length_unit& unit);

// --- bodies.cpp
table bodies_of(UG_PART& part);
table shape_of(UG_BODY& body, const length_unit& unit);
table shape_of(UG_FACE& face);
table shape_of(UG_EDGE& edge);
table shape_of(UG_FACETED_MODEL& model);
table masses_of(const UG_MASS_PROPERTIES& mass, const length_unit& unit);

// --- attributes.cpp
table attributes_of(UG_ENTITY& object);
void print_attributes(UG_PART& part);
void print_attributes(UG_ENTITY& object);

// --- assembly.cpp
int print_tree(UG_PART& part, const std::string&);
int print_bom(UG_PART& part, const std::string&);

// --- drawings.cpp
std::string name_of(UG_PART& part);  // its file, without the folder
table shape_of(UG_MODELING_VIEW& view, const length_unit& unit);
int print_drawings(UG_PART& part, const std::string&);
int save_pictures(UG_PART& part, const std::string& folder);

// --- features.cpp
std::string title_of(UG_FEATURES& features, std::uint32_t id);  // as "BLOCK (1, id 703)"
std::string makers_of(UG_ENTITY& object, UG_PART& part);        // the features that made it
int print_features(UG_PART& part, const std::string&);
int print_feature(UG_PART& part, const std::string& id);

// --- feature_holes.cpp
// What a hole, a pad, a pocket, a thread or a copy of features was made with; empty for other features.
std::string hole_feature(UG_FEATURES& features, std::uint32_t id, const length_unit& unit);

// --- feature_shapes.cpp
// What an extrude, a sweep, a blend, a boolean, a sheet or a primitive was made with; empty for other features.
std::string shape_feature(UG_FEATURES& features, std::uint32_t id, const length_unit& unit);

// --- materials.cpp
int print_materials(UG_PART& part, const std::string&);

// --- families.cpp
int print_family(UG_PART& part, const std::string&);
int save_spreadsheet(UG_PART& part, const std::string& file);

// --- notes.cpp
table shape_of(UG_ANNOTATION& annotation, const length_unit& unit);
int print_notes(UG_PART& part, const std::string&);

// --- export.cpp
bool make_folder(const std::string& folder);
std::vector<UG_PART*> parts_of(UG_PART& part);  // itself and, in an assembly, those of its components, each once
// Where the data of an object go, as "FOLDER/bracket_solid_1238_ARM"
std::wstring path_of(UG_ENTITY& object, UG_PART& part, const std::string& folder);
int report(table& lines, UG_ENTITY& object, const std::wstring& file, VORAN_ERROR error);  // 1 for a failure
int export_bodies(UG_PART& part, const std::string& folder);

// --- dimensions.cpp
int print_dimensions(UG_PART& part, const std::string&);

// --- tolerances.cpp
int print_tolerances(UG_PART& part, const std::string&);

// --- files.cpp
int print_error(const std::string& file, VORAN_ERROR error);
int print_in_brief(const std::vector<std::string>& arguments);
int save_preview(const std::string& file, const std::string& image);
