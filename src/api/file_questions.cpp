/*
 * Finds the stores of objects in a part file and reads from them just the classes that a question
 * needs. `find_store` makes a store when it is first asked for and keeps it for later questions.
 * The constructor may already need the model store, because older files state the version of their
 * records there. `read_objects` then goes through the objects of a class under each of its names,
 * and the questions pick their answers from the result. Read errors that come up while a store is
 * made are reported as a corrupted file.
 */
#include "api/file_questions.h"

#include "object/root_object.h"
#include "reader/references.h"

#include <deque>
#include <unordered_set>

namespace voran {
namespace {

// The numbers are the types by which `find_store` looks for sections. `assembly` is also the index
// of its files in the stream of external references.
enum store_type { model = 1, features = 3, expressions = 4, assembly = 6, facets = 9 };

// Each class with all names that releases gave it.
constexpr std::string_view root_classes[] = {"OM::RootObject", "OM_root_object"};
constexpr std::string_view instance_classes[] = {"OCC::BasicInstance", "OCC_instance"};
constexpr std::string_view reference_set_classes[] = {"Assy::ReferenceSet", "ES_base_reference_set", "ASSY_reference_design",
                                                      "ASSY_reference_design_model", "ASSY_reference_design_lw"};

struct instance final : record_owner {
    // The file stands in another place in nearly every release, and is the second link where there is no reference entity.
    void read(record& in) {
        constexpr int test_build = 79;  // of NX 5, by the version of the class: it has a number in place of three links
        ref second;
        in.read<"H S 16d -20:r'file' r">(file);
        in.stored_class().version == test_build ? in.read<"i">() : in.read<"r'second' 21-28:2r">(second);
        in.read<"21-28:(3s r'file')">(file);
        // A link below the object count leads to an object of this store, and one from the count
        // on to a reference entity. With 500 objects, 503 is kept as entity 3, while 120 is an
        // object and gives way to the second link.
        if (file.index < static_cast<std::int32_t>(in.classes.object_count())) file = second;
    }
    ref file;
};

// The name and the flag are not set by `read`, but by the calls that a record makes to its owner.
struct reference_set final : record_owner {
    void read(record& in) { in.read<"H S">(); }
    void take_status(int subtype, int) override { is_hidden = subtype >= 1 && subtype <= 4; }  // NX keeps some for itself
    void take_record(record& in, std::string_view kind) override {
        if (kind == "NAMREC") in.linked<"NAMREC">(name);
    }
    bool is_hidden = false;
    std::string name;
};

// Damaged objects are left out.
template <class Object> std::deque<Object> read_objects(const class_table* classes, std::span<const std::string_view> names) {
    // The record gets the address of its object, and a deque doesn't move its elements when it
    // grows or shrinks at the end.
    std::deque<Object> objects;
    for (std::string_view name : names) {
        const ug_om_class* stored = classes ? classes->find_class(name) : nullptr;
        // Objects of a class are numbered in a row: first 40 and count 3 give 40, 41 and 42. A
        // missing table or class gives none.
        for (std::uint32_t i = 0; stored && i < stored->count; i++) {
            try {
                Object& object = objects.emplace_back();
                record in(*classes, stored->first + i, &object);
                object.read(in);
            } catch (VORAN_ERROR) {
                // The object was added before it was read, so the half-read one is taken out
                // again. Errors of other types, such as lack of memory, still reach the caller.
                objects.pop_back();
            }
        }
    }
    return objects;
}

std::vector<file_record> read_files(const part_file& part, const class_table& classes) {
    if (classes.has_part_references()) return read_file_records(classes);
    constexpr std::string_view stream = "UG_PART/ExternalReferences";
    // Without this stream the files can't be named, which is an error and not an empty list.
    if (!part.container().size_of(stream)) throw VORAN_READ_FAILED;
    return read_file_records(part.container().read(stream), part.budget())[assembly];
}

// Assemblies that were saved on Unix have "/" in their folders, and big-endian ones were saved there.
std::string path_of(const file_record& file, bool is_big_endian) {
    // Without a folder the bare file name is the path. Otherwise folder "/jobs/pump" and file
    // "bolt.prt" give "/jobs/pump/bolt.prt".
    if (file.folder.empty()) return file.file;
    bool is_of_unix = is_big_endian || file.folder.find('/') != std::string::npos;
    return file.folder + (is_of_unix ? '/' : '\\') + file.file;
}

// Other codes pass unchanged. `GetFileVersion` depends on that to recognize a version that is too
// old or too new.
VORAN_ERROR as_damage(VORAN_ERROR error) { return error == VORAN_READ_FAILED ? VORAN_FILE_CORRUPTED : error; }

}  // namespace

// `bytes` is declared before `classes` and so is filled first, which matters because the table
// looks into it.
file_questions::store::store(const part_file& file, const part_section& section, int version)
    : bytes(file.read_store(section)), classes(bytes, version, file.header().is_big_endian, &file.budget()) {
    classes.read_objects();
}

// The `try` covers the member initializers too. `open_` is declared before `file_`, so it is made
// while `file` still holds the source that is then moved away.
file_questions::file_questions(std::shared_ptr<const byte_source> file) try
    : open_(file->keep_open()), file_(std::move(file)), version_(file_.header().version) {
    // The table is itself read with the version of the header; only afterwards does its own
    // version take over for the records.
    if (const class_table* classes = version_ < 34 ? find_store(model) : nullptr) version_ = classes->version;
} catch (VORAN_ERROR error) {
    throw as_damage(error);
}

// Since NX 11 the header is right.
int file_questions::version() {
    const class_table* classes = version_ < 34 ? find_store(model) : nullptr;
    int stated = classes ? classes->version_of_display_root(true) : 0;
    // A stated 28 wins over the header, but 0 and 33 do not. The header is asked again because
    // `version_` may have been replaced by the version of the records.
    return stated == 0 || stated == 33 ? file_.header().version : stated;
}

const class_table* file_questions::find_store(int type) try {
    // Nodes of a map stay where they are, so pointers given out earlier remain valid when further
    // stores are added. A store that throws while it is made is not kept, and the next question
    // tries it again.
    if (auto known = stores_.find(type); known != stores_.end()) return &known->second.classes;
    for (const part_section& s : file_.sections()) {
        if (s.type != type || s.subtype != type) continue;
        return &stores_.try_emplace(type, file_, s, version_).first->second.classes;
    }
    return nullptr;
} catch (VORAN_ERROR error) {
    throw as_damage(error);
}

// A part may lack the others.
void file_questions::validate() {
    if (!find_store(model)) throw VORAN_FILE_CORRUPTED;
    // The results are dropped because a missing store is allowed; a damaged one throws.
    for (store_type type : {model, features, expressions, assembly, facets}) find_store(type);
}

std::uint32_t file_questions::last_save() {
    auto roots = read_objects<ug_root_object>(find_store(model), root_classes);
    if (roots.empty()) throw VORAN_READ_FAILED;
    std::uint32_t time = 0;
    // The last time that isn't zero wins: 100, 200, 0 gives 200. If all are zero, the answer is 0
    // and no error.
    for (const save_record& save : roots.front().saves)
        if (save.time != 0) time = static_cast<std::uint32_t>(save.time);
    return time;
}

bool file_questions::is_assembly() {
    // Only the class table is asked, and no instance is read.
    const class_table* classes = find_store(assembly);
    return classes && (classes->find_class("OCC::BasicInstance") || classes->find_class("OCC_instance"));
}

std::vector<std::string> file_questions::child_parts() {
    std::vector<std::string> paths;
    // Past this line the assembly store is known to exist, so the pointer below can be followed.
    if (!is_assembly()) return paths;
    const class_table& classes = *find_store(assembly);
    std::vector<reference_entity> references = read_reference_entities(classes);
    std::vector<file_record> files = read_files(file_, classes);
    std::unordered_set<std::string> known;
    for (const instance& i : read_objects<instance>(&classes, instance_classes)) {
        // A link below the count wraps round, as 120 - 500 gives 4294966916, and so fails the same
        // test as one that is too high.
        std::uint32_t reference = static_cast<std::uint32_t>(i.file.index) - classes.object_count();
        if (reference >= references.size()) continue;
        auto file = static_cast<std::uint32_t>(references[reference].file);
        if (file >= files.size()) continue;
        std::string path = path_of(files[file], file_.header().is_big_endian);
        // The set keeps a copy, so the path can still be moved. The order is that of first
        // appearance.
        if (known.insert(path).second) paths.push_back(std::move(path));
    }
    return paths;
}

std::vector<std::string> file_questions::reference_sets() {
    std::vector<std::string> names;
    for (const reference_set& set : read_objects<reference_set>(find_store(model), reference_set_classes))
        if (!set.name.empty() && !set.is_hidden) names.push_back(set.name);
    return names;
}

std::vector<std::byte> file_questions::preview() const { return read_picture(file_.container(), "preview"); }

int stated_version(std::shared_ptr<const byte_source> file) {
    // Goes by the header alone, without `file_questions`, whose constructor may refuse the
    // version.
    part_container container(std::move(file));
    ug_om_stream in(container.header(), container.header()[0] == std::byte{1});
    in.seek(8);
    int format = in.read_fixed<std::uint16_t>();
    // The offset grows by one at 35, so formats 34 and 35 both give 15, and 36 gives 16.
    return format < 35 ? format - 19 : format - 20;
}

}  // namespace voran
