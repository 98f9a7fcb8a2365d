#include "object/guard.h"
#include "object/object_class.h"
#include "part/document.h"
#include "support/ask.h"

#include <cstdlib>
#include <filesystem>
#include <set>

using namespace voran;

namespace {

struct stored_object {
    object_store* store;
    const object_class* known;
    std::uint32_t index;
};

// The objects of all part files in the folder that VORAN_SAMPLES names, class by class. Without that, the fuzzer has to run in the root
// of the project, and takes the example.
class sample_objects {
public:
    sample_objects() {
        const char* samples = std::getenv("VORAN_SAMPLES");
        std::set<std::string> files;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(samples ? samples : "examples"))
            if (entry.path().extension() == ".prt") files.insert(entry.path().string());
        document_.set_active(true);
        for (const std::string& file : files) {
            parts_.push_back(std::make_unique<ug_part>(document_, file, true));
            if (parts_.back()->ensure_loaded() == VORAN_OK) add_objects(*parts_.back());
        }
    }
    // Spread over the classes: most objects of a file are faces, edges and points.
    const stored_object& pick(std::uint16_t of_class, std::uint16_t number) const {
        auto found = std::next(classes_.begin(), of_class % static_cast<std::ptrdiff_t>(classes_.size()));
        return found->second[number % found->second.size()];
    }

private:
    void add_objects(ug_part& part) {
        for (object_store* store : part.all_stores())
            for (const ug_om_class& stored : store->classes().classes)
                if (const object_class* known = find_object_class(stored.name, store->version()).row)
                    for (std::uint32_t i = 0; i < stored.count; i++)
                        classes_[std::string(stored.name)].push_back({store, known, stored.first + i});
    }

    ug_document document_{1};
    std::vector<std::unique_ptr<ug_part>> parts_;
    std::map<std::string, std::vector<stored_object>> classes_;
};

void read_and_ask(const stored_object& stored) {
    std::unique_ptr<ug_entity> object = stored.known->make();
    object->part = &stored.store->part();
    object->store = stored.store;
    object->index = stored.index;
    object->type = stored.known->type.type;
    guarded([&] {
        record in(stored.store->classes(), stored.index, object.get());
        object->read(in);
    });
    ask_object(*object);
}

}  // namespace

// Parts keep all lists that they give. That looks like a leak, and takes ever more memory, so they are read anew at times.
extern "C" const char* __asan_default_options() { return "detect_leaks=0"; }

// Reads an object of a real part with some of its bytes changed. The input is its class, its number, and what is changed.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    static std::unique_ptr<sample_objects> objects;
    static int runs = 0;
    if (size < 4) return 0;
    if (runs++ % 200000 == 0) objects = std::make_unique<sample_objects>();
    const stored_object& stored = objects->pick(data[0] | data[1] << 8, data[2] | data[3] << 8);
    ug_om_stream in = stored.store->classes().object_bytes(stored.index);
    auto bytes = in.read_bytes(static_cast<std::int64_t>(std::min(in.left(), size - 4)));
    auto change = [&] {
        for (std::size_t i = 0; i < bytes.size(); i++) const_cast<std::byte&>(bytes[i]) ^= std::byte{data[4 + i]};
    };
    change();
    read_and_ask(stored);
    change();
    return 0;
}
