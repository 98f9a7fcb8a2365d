/*
 * Reads the history of saves: the releases first, then for each release its users and their saves,
 * walking both lists backwards so that saves run from oldest to newest.
 */
#include "object/root_object.h"

namespace voran {
namespace {

using texts = std::vector<std::optional<std::string>>;

texts read_texts(record& in) {
    texts found;
    while (!in.read_class().empty()) found.push_back(in.read_optional_text());
    return found;
}

}  // namespace

void ug_root_object::read(record& in) {
    in.read<"i b">();
    for (auto& release : read_texts(in)) releases.push_back(release.value_or(""));
    // All releases must be in place before this loop, because each save keeps a view into them
    // that a later push_back could invalidate.
    for (auto release = releases.rbegin(); release != releases.rend(); ++release) read_saves(in, *release);
    in.read<"i h'version' 2b">(saved_version);
}

// Users stand newest first, their saves oldest first. A missing user is the one of the save before.
void ug_root_object::read_saves(record& in, std::string_view release) {
    texts users = read_texts(in);
    for (auto user = users.rbegin(); user != users.rend(); ++user) {
        save_record& save = saves.emplace_back();
        in.read<"i'time' 2i h'version' h'platform'">(save.time, save.version, save.platform);
        save.release = release;
        // A list never moves its strings, so views in earlier saves stay valid.
        if (*user) save.user = users_.emplace_back(std::move(**user));
        else if (saves.size() > 1) save.user = saves[saves.size() - 2].user;
    }
}

}  // namespace voran
