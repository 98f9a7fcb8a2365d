#pragma once

#include "api/file_questions.h"

namespace voran {

// Asks about a part file all that needs no document, as a file browser does. Not every file has every answer.
inline void ask_all_questions(std::shared_ptr<const byte_source> source) {
    file_questions file(std::move(source));
    void (*const questions[])(file_questions&) = {
        [](file_questions& f) { f.validate(); },    [](file_questions& f) { f.last_save(); },
        [](file_questions& f) { f.child_parts(); }, [](file_questions& f) { f.reference_sets(); },
        [](file_questions& f) { f.preview(); },
    };
    for (auto ask : questions) {
        try {
            ask(file);
        } catch (VORAN_ERROR) {}
    }
}

}  // namespace voran
