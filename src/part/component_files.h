#pragma once

#include <map>
#include <mutex>
#include <string>

namespace voran {

class ug_part;

// Finds files by their names. Upper and lower case only count where both are there. Each folder is listed once.
class folder_lists {
public:
    // Of several files in subfolders the last one; empty when there is none. Links to folders are not followed.
    std::string find(const std::string& folder, const std::string& name, bool with_subfolders);
    void forget();  // lists each folder anew

private:
    std::mutex lock_;
    std::map<std::pair<std::string, bool>, std::multimap<std::string, std::string>> lists_;  // from lower case to paths
};

// Where the options of the document say that a component's file is; also when there is none at that place.
std::string find_component_file(ug_part& parent, const std::string& name);

}  // namespace voran
