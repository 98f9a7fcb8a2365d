// Reads every object of every part file below the folders, and tells for each class and version whether its reader reached the last byte.

#include "feature/feature_record.h"
#include "object/object_class.h"
#include "part/document.h"

#include <cstdio>
#include <cstring>
#include <filesystem>
#include <set>

namespace {

using namespace voran;

// An object that is neither exact nor an error was read without failure but left bytes over. An
// empty stops_early means that the reader has no excuse for that. The view owns no text, so what
// it points to must outlive the report.
struct row {
    std::size_t objects = 0, exact = 0, bytes_left = 0, errors = 0;
    std::string_view stops_early;
};

// Collects over all files: read_file() is called for each, and report() once at the end. Rows are
// keyed by class name and store version, so the same class in two versions gets two rows.
struct audit {
    std::string only_class;
    std::map<std::pair<std::string, int>, row> rows;
    std::size_t files = 0, refused = 0, without_reader = 0, damaged_files = 0;
    std::set<std::string> unknown_classes;
    struct {
        std::string file;
        std::vector<std::byte> bytes;
    } smallest;  // object of the only class

    void read_file(const std::string& path) {
        ug_document document(1);
        ug_part part(document, path, true);
        // A file that can't be loaded is only counted and printed; it does not make report()
        // false.
        if (VORAN_ERROR error = part.ensure_loaded(); error != VORAN_OK) {
            refused++;
            std::printf("%s: error %d\n", path.c_str(), error);
            return;
        }
        files++;
        for (object_store* store : part.all_stores())
            for (const ug_om_class& stored : store->classes().classes) read_class(part, *store, stored);
        // Asked after the classes are read, so a damaged file still adds its objects to the rows.
        if (part.damage() == VORAN_OK) return;
        damaged_files++;
        std::printf("%s: damaged\n", path.c_str());
    }

    void read_class(ug_part& part, object_store& store, const ug_om_class& stored) {
        if (stored.count == 0 || (!only_class.empty() && stored.name != only_class)) return;
        // Comes before the search for a reader, so the bytes of a class that has none can be shown
        // too.
        if (!only_class.empty()) keep_smallest(part, store, stored);
        const object_class* known = find_object_class(stored.name, store.version()).row;
        if (!known) {
            without_reader += stored.count;
            unknown_classes.emplace(stored.name);
            return;
        }
        row& counts = rows[{std::string(stored.name), store.version()}];
        counts.stops_early = known->stops_early;
        // The objects of a class have consecutive indices: first 10 and count 3 give 10, 11 and
        // 12.
        for (std::uint32_t i = stored.first; i < stored.first + stored.count; i++) {
            std::unique_ptr<ug_entity> object = known->make();
            object->part = &part;
            object->store = &store;
            object->index = i;
            counts.objects++;
            try {
                // One failing object does not stop the others. It stays in the object count and
                // adds an error, which fails the report even for a row with a reason.
                record in(store.classes(), i, object.get());
                object->read(in);
                counts.exact += in.left() == 0;
                counts.bytes_left += in.left();
                auto* feature = dynamic_cast<ug_feature_record*>(object.get());
                if (feature && !feature->parameters) counts.stops_early = "of some types only the head and the tail are read";
            } catch (VORAN_ERROR) {
                counts.errors++;
            }
        }
    }

    void keep_smallest(const ug_part& part, const object_store& store, const ug_om_class& stored) {
        for (std::uint32_t i = stored.first; i < stored.first + stored.count; i++) {
            ug_om_stream in = store.classes().object_bytes(i);
            // Without the test for an empty file name nothing would ever be kept, since no size is
            // below that of the empty vector. Of equal sizes the first stays: 40, 24, 24 keeps the
            // second.
            if (!smallest.file.empty() && in.left() >= smallest.bytes.size()) continue;
            auto bytes = in.read_bytes(static_cast<std::int64_t>(in.left()));
            // The bytes are copied because the part is gone by the time they are printed.
            smallest = {part.path(), {bytes.begin(), bytes.end()}};
        }
    }

    void print_smallest() const {
        std::printf("the smallest object, %zu bytes, in %s:", smallest.bytes.size(), smallest.file.c_str());
        for (std::size_t i = 0; i < smallest.bytes.size(); i++)
            std::printf(i % 16 == 0 ? "\n%02x" : " %02x", std::to_integer<unsigned>(smallest.bytes[i]));
        std::puts("");
    }

    // Prints the rows; true when every reader reached the last byte of every object, or stops early with a reason.
    bool report() const {
        row total;
        bool is_good = damaged_files == 0;
        std::printf("%-48s %7s %9s %9s %9s %7s\n", "class", "version", "objects", "exact", "left", "errors");
        for (const auto& [key, r] : rows) {
            std::printf("%-48s %7d %9zu %9zu %9zu %7zu", key.first.c_str(), key.second, r.objects, r.exact, r.bytes_left,
                        r.errors);
            std::printf(r.stops_early.empty() ? "\n" : "  %.*s\n", static_cast<int>(r.stops_early.size()), r.stops_early.data());
            total.objects += r.objects;
            total.exact += r.exact;
            total.bytes_left += r.bytes_left;
            total.errors += r.errors;
            // With 10 objects, 8 of them exact and no errors, a row passes only if it has a
            // reason. Classes without a reader are printed but don't count against the result.
            is_good = is_good && r.errors == 0 && (r.exact == r.objects || !r.stops_early.empty());
        }
        std::printf(
            "%zu files, %zu refused, %zu damaged files; %zu objects, %zu exact, %zu bytes left, %zu errors; %zu objects of %zu classes have no reader\n",
            files, refused, damaged_files, total.objects, total.exact, total.bytes_left, total.errors, without_reader,
            unknown_classes.size());
        for (const std::string& name : unknown_classes) std::printf("no reader: %s\n", name.c_str());
        if (!smallest.file.empty()) print_smallest();
        return is_good;
    }
};

}  // namespace

int main(int count, char** arguments) {
    audit all;
    std::vector<std::string> folders;
    for (int i = 1; i < count; i++) {
        if (std::strcmp(arguments[i], "--class") == 0 && i + 1 < count) all.only_class = arguments[++i];
        else folders.emplace_back(arguments[i]);
    }
    if (folders.empty()) {
        std::puts("use: part_audit FOLDER... [--class NAME]");
        return 2;
    }
    // The set gives a sorted order and drops paths that are spelled alike, as when a folder is
    // named twice.
    std::set<std::string> files;
    for (const std::string& folder : folders)
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
            if (entry.is_regular_file() && entry.path().extension() == ".prt") files.insert(entry.path().string());
    for (const std::string& file : files) all.read_file(file);
    // The report comes first in the condition, so it is printed even when no file could be loaded,
    // which also gives 1.
    return all.report() && all.files != 0 ? 0 : 1;
}
