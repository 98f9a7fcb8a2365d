#pragma once

#include "part/part.h"
#include "voran/voran.h"

// Asks everything that hosts can ask, and reads every answer to its end, so that the sanitizers see where it leads.
namespace voran {

// Does it end the program when a getter that can give an error leaves an output as it was? Not for any bytes: an answer may look like that.
inline bool checks_outputs = false;

void ask_part(UG_PART& part);
void ask_features(UG_FEATURES& features);
// All that an object may be
void ask_object(UG_ENTITY& object);
void ask_components(UG_COMPONENT* component);

// Reads all families, then gives every object of the part, listed or not.
std::vector<ug_entity*> all_objects(ug_part& part);
void ask_all_objects(ug_part& part);

// False when the document's part can't be read.
bool ask_document(std::int32_t document);

// All that the thread was answered since the last call, as one number.
std::size_t take_answers();

}  // namespace voran
