// Prints what a part file holds. It uses only what any host has: the headers in include/voran. The other files here each show one
// side of the library; inspect.h lists them.

#include "inspect.h"

#include <clocale>
#include <cstdio>

#ifdef _WIN32
#include <windows.h>
#endif

namespace {

// What else to do with a part
struct option {
    // The argument is shown in the help, and run also reads it as a rule: if it is empty, the
    // option takes no argument.
    std::string name, argument, help;
    int (*run)(UG_PART& part, const std::string& argument);
};
// Both the help and the search in run read this list, so a new option needs only a row here and a
// function of the type of option::run.
const option options[] = {
    {"--object", "TAG", "one object, with its attributes", print_object},
    {"--features", "", "the steps by which the part was modelled", print_features},
    {"--feature", "ID", "one of them, with its faces and edges", print_feature},
    {"--export", "FOLDER", "writes bodies as Parasolid data, and faceted models as JT data", export_bodies},
    {"--tree", "", "the components of an assembly, with their places", print_tree},
    {"--drawings", "", "the drawing sheets with their views, tables and parts lists", print_drawings},
    {"--materials", "", "what the part is made of, with all properties", print_materials},
    {"--family", "", "the members of a part family, with what sets them apart", print_family},
    {"--spreadsheet", "FILE", "writes the spreadsheet that a part family was made with", save_spreadsheet},
    {"--notes", "", "what is written on the part and its drawings, and what it points at", print_notes},
    {"--tolerances", "", "geometric tolerances with their faces, and product definitions", print_tolerances},
    {"--pictures", "FOLDER", "writes the stored pictures of drawings and views", save_pictures},
    {"--bom", "", "the part files that an assembly uses, and how often", print_bom},
    {"--dimensions", "", "the dimensions, with their tolerances and what they measure", print_dimensions},
};

int print_usage() {
    table lines = {{"inspect PART", "what a part file holds"}};
    for (const option& o : options) lines.push_back({"inspect PART " + o.name + " " + o.argument, o.help});
    lines.push_back({"inspect --brief PART...", "one line for each part, and for each one in a folder"});
    lines.push_back({"inspect --preview PART IMAGE", "writes the preview image to a file"});
    print(lines);
    return 2;  // for arguments that make no sense
}

int run(const std::vector<std::string>& arguments) {
    // These two come before the search for an option because their first argument is not a part
    // file.
    if (arguments.size() > 1 && arguments[0] == "--brief") return print_in_brief({arguments.begin() + 1, arguments.end()});
    if (arguments.size() == 3 && arguments[0] == "--preview") return save_preview(arguments[1], arguments[2]);
    // Help that was asked for is a success: the comma drops the 2 of print_usage and returns 0.
    if (arguments == std::vector<std::string>{"--help"}) return print_usage(), 0;
    const option* chosen = nullptr;
    // The count has to fit as well as the name: "arm.prt --tree" has two arguments, "arm.prt
    // --object 40" has three. An option with its argument missing therefore stays unknown and
    // leads to the help.
    for (const option& o : options)
        if (arguments.size() == (o.argument.empty() ? 2 : 3) && arguments[1] == o.name) chosen = &o;
    // Without an option only a single argument is left as valid, and it must not look like an
    // option itself.
    if (!chosen && (arguments.size() != 1 || arguments[0].rfind("--", 0) == 0)) return print_usage();

    std::wstring file = wide(arguments[0]);
    std::int32_t document = 0;
    VORAN_ERROR error = VORAN::ValidateUgFile(file.c_str());
    // The file is opened only after it passed the check, and the error keeps the result of
    // whichever step failed.
    if (error == VORAN_OK) error = VORAN::OpenFile(file.c_str(), VORAN_LOAD_COMPONENT_PARTS, nullptr, &document);
    UG_PART* part = error == VORAN_OK ? VORAN::GetRootPart(document) : nullptr;
    // For an option without an argument, the last element is the name of the option itself. The
    // function gets it all the same, because all options share one signature; print_features, for
    // one, does not read it.
    if (part) return chosen ? chosen->run(*part, arguments.back()) : print_part(*part);
    return print_error(arguments[0], error);
}

// Goes around run so that the library is shut down after each of its many returns, also when only
// the help was printed. No part may be used after that.
int inspect(const std::vector<std::string>& arguments) {
    int result = run(arguments);
    VORAN::Terminate();
    return result;
}

}  // namespace

#ifdef _WIN32
// `main` would get no names outside of the system's code page.
int wmain(int count, wchar_t** arguments) {
    // The texts are printed as UTF-8, and the console has to be told so before the first output.
    SetConsoleOutputCP(CP_UTF8);
    std::vector<std::string> texts;
    // Starts at 1 because the first argument is the name of the program, which run does not
    // expect.
    for (int i = 1; i < count; i++) texts.push_back(text_of(arguments[i]));
    return inspect(texts);
}
#else
int main(int count, char** arguments) {
    std::setlocale(LC_CTYPE, "C.UTF-8");  // for wide texts
    return inspect({arguments + 1, arguments + count});
}
#endif
