/*
 * Makes three small part files from the fuzzer's bytes, has the library open the first with its
 * components, and asks questions about the document. A made_part fills a writer with declared
 * classes, an assembly and objects, and lets any_content write values that follow the library's
 * own layouts. It then loads its file through the real reader and changes bytes that the reader
 * refuses before it writes the file again. One choices object is handed by reference through all
 * of this, so each draw shifts what is made after it, and the order of the calls is part of what
 * an input means.
 */
#include "assembly/made_assembly.h"
#include "object/object_class.h"
#include "part/document.h"
#include "support/ask.h"

#include <fstream>
#include <regex>
#include <set>

using namespace voran;

namespace {

struct scratch_folder {
    std::filesystem::path path = std::filesystem::temp_directory_path() / ("voran_parts_" + std::to_string(getpid()));
    scratch_folder() { std::filesystem::create_directory(path); }
    ~scratch_folder() { std::filesystem::remove_all(path); }
};

// What the library compares with stands in its sources, so the fuzzer has to run in the root of the project.
std::vector<std::string> words_of_sources(const std::string& pattern) {
    const std::regex word(pattern);
    // A set sorts the words and drops repeats, so that a byte picks the same word in whatever
    // order the folder is walked.
    std::set<std::string> words;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("src")) {
        std::ifstream in(entry.path());
        for (std::string line; std::getline(in, line);)
            for (std::sregex_iterator found(line.begin(), line.end(), word), end; found != end; ++found)
                words.insert((*found)[1]);
    }
    return {words.begin(), words.end()};
}

// The bytes that steer what is made; zeros when they are used up.
class choices {
public:
    explicit choices(std::span<const std::uint8_t> bytes) : left_(bytes) {}
    int next() {
        if (left_.empty()) return 0;
        int first = left_[0];
        left_ = left_.subspan(1);
        return first;
    }
    int below(int limit) { return next() % limit; }
    template <class List> const auto& pick(const List& list) {
        auto number = static_cast<std::size_t>(next());
        // One byte reaches 256 entries, so a longer list takes a second one as the high part:
        // bytes 5 and 1 give 261. The list must not be empty, and the result refers into it.
        if (std::size(list) > 256) number |= static_cast<std::size_t>(next()) << 8;
        return std::data(list)[number % std::size(list)];
    }

private:
    std::span<const std::uint8_t> left_;
};

// Writes any values that a layout allows.
class any_content {
public:
    any_content(choices& from, int version) : from_(from), version_(version) {}

    void add(record_writer& out, layout_view layout) { add(out, layout.from, layout.to); }
    void add(record_writer& out, std::string_view text) {
        auto steps = layout_parser<300>::parse(text, list_of<common_blocks>);
        add(out, steps.begin(), steps.end());
    }

private:
    void add(record_writer& out, const layout_step* from, const layout_step* to) {
        // next() passes over the steps nested in this one, which the switch below reaches through
        // inside(). A step outside its versions, or with a repeat of 0, writes nothing.
        for (const layout_step* step = from; step != to; step = step->next())
            for (int i = 0; i < step->repeat && version_ >= step->first && version_ <= step->last; i++) add(out, *step);
    }

    void add(record_writer& out, const layout_step& step) {
        switch (step.kind) {
        case '(': return add(out, step.inside(), step.next());
        case '$': return add(out, *step.block);
        case '[':
        case '{': return add_list(out, step);
        case '<':
        case '*': return add_choice(out, step);
        case 'e': return add_linked_record(out);
        case 'O': out.c(""); return;
        case 's': out.s(text()); return;
        case 'd': out.d(from_.next() / 4.0 - 8); return;
        case 'f': out.f(from_.next()); return;
        case 'r': add_reference(out); return;
        case 'b': out.b(from_.next()); return;
        case 'h': out.h(from_.next() - 1); return;
        default: out.i(from_.next() - 1);
        }
    }

    void add_list(record_writer& out, const layout_step& list) {
        int count = from_.below(4);
        // Up to three entries. An empty '[' list is a zero flag alone, while an empty '{' list is
        // a zero count; with two entries the first writes 1, 2 and the entries, the second 2 and
        // the entries.
        if (list.kind == '[') out.b(count != 0);
        if (list.kind == '{' || count != 0) out.i(count);
        for (; count > 0; count--) add(out, list.inside(), list.next());
    }

    void add_choice(record_writer& out, const layout_step& choice) {
        std::vector<const layout_step*> branches;
        for (const layout_step* branch = choice.inside(); branch != choice.next(); branch = branch->next())
            if (branch->kind == ':') branches.push_back(branch);
        const layout_step* branch = from_.pick(branches);
        // The picked word goes out before the loop below moves on: a branch with a repeat of 0
        // only names a case and shares the contents of the next branch that has some.
        out.c(std::string(branch->word()));
        if (choice.kind == '*') out.c("");
        while (branch->repeat == 0) branch = branch->next();
        // A group at the head of the choice is common to its branches and stands before their own
        // contents.
        if (choice.inside()->kind == '(') add(out, *choice.inside());
        add(out, branch->inside(), branch->next());
    }

    void add_linked_record(record_writer& out) {
        const linked_record& row = from_.pick(linked_records);
        out.c(std::string(row.kind));
        add(out, row.text);
    }

    void add_reference(record_writer& out) {
        // Of 256 bytes, 200 give -1 to 22, which suits the 24 objects of a part, and the others an
        // extra object from 0 to 15: 30 gives 5, 210 gives 2.
        int to = from_.next();
        if (to < 200) out.r(to % 24 - 1);
        else out.r(extra_object{to % 16});
    }

    std::string text() {
        return std::string(static_cast<std::size_t>(from_.below(20)), static_cast<char>('0' + from_.below(60)));
    }

    choices& from_;
    int version_;
};

// A part with objects of any classes. Their heads are as in most records; what follows is any bytes, as far as the reader takes them.
class made_part {
public:
    // The version runs from 13 to 36; a byte of 30 gives 13 + 6 = 19.
    explicit made_part(choices& from)
        : from_(from),
          part_{.version = 13 + from.below(24), .is_packed = true, .saves = {{1, "NX 8.5", "ann"}}},
          subject_(from.pick(object_classes())) {
        // This comes before anything else is put in the stores, since try_classes relies on these
        // classes having low numbers.
        declare_small_classes();
        part_.form = part_.version < 34 ? container_form::plain : container_form::named_blocks;
        assembly_writer components(part_, {{.file = "0.prt"}, {.file = "1.prt", .x = 1, .below = {{.file = "2.prt"}}}});
        for (store_writer& store : part_.sections) {
            store.files.push_back({std::to_string(from.below(3)) + ".prt", "", "RCEO" [from.below(4)], {}});
            for (int tag = 1; tag <= 16; tag++) store.add_reference(static_cast<int>(store.files.size()) - 1, tag);
        }
        for (int i = 0; i < 24; i++) add_object();
    }

    // The file is written twice because mend reads it from disk with the library's own reader and
    // puts its changes into the records of part_, from which the second write takes them.
    void write(const std::filesystem::path& path) {
        write_file(path, part_.bytes());
        mend(path);
        write_file(path, part_.bytes());
    }

private:
    struct made_object {
        int store;
        // Points into the store of part_, so records have to stay where they are while more are
        // added.
        record_writer* record;
    };

    // The layouts name more small records than have a number of one byte, so each part has others.
    void declare_small_classes() {
        static const std::vector<std::string> names = words_of_sources(R"re([<|] ?([A-Z][\w:]+)(?: [A-Z][\w:]+)*: )re");
        // The window of 100 names moves by 4 for each step of the byte and wraps at the end of the
        // list: 10 begins at name 40.
        std::size_t first = static_cast<std::size_t>(from_.next() * 4);
        for (store_writer& store : part_.sections)
            for (std::size_t i = 0; i < small_classes; i++) store.declare(names[(first + i) % names.size()]);
    }

    void add_object() {
        // Repeats are weights: three of eight objects go to store 1, two each to 3 and 6, one to
        // 4. The list is a temporary, so the number is copied out at once.
        int store = from_.pick(std::array{1, 1, 1, 3, 3, 4, 6, 6});
        bool is_feature = store == 3 && from_.below(2) == 0;
        record_writer& object = part_.store(store).add(is_feature ? "FEATURE_RECORD" : any_class());
        objects_.push_back({store, &object});
        if (is_feature) add_feature_head(object);
        else object.H().S(from_.next() - 1, from_.below(8)).D(from_.next(), from_.next());
        for (int i = from_.below(4); i > 0; i--) add_area(object);
        for (int i = from_.below(4); i > 0 && part_.version >= 21; i--) add_option(object);

        // Nothing, small numbers, and near objects
        std::string rest;
        for (int size = from_.below(64); size > 0; size--) {
            int byte = from_.next();
            // Of 256 bytes, 100 become zero; 130 becomes 2, 170 becomes 50, and those from 220 on
            // stay as they are.
            rest += static_cast<char>(byte < 100 ? 0 : byte < 160 ? byte % 8 : byte < 220 ? 40 + byte % 32 : byte);
        }
        object.raw(rest + std::string(200, '\0'));
    }

    // Half of them of one subject, as such objects look for each other
    std::string any_class() {
        const object_class& row = from_.pick(from_.below(2) == 0 ? subject_ : from_.pick(object_classes()));
        std::vector<std::string> names;
        visit_names(row.names, ' ', [&](auto name) { names.emplace_back(name); });
        return from_.pick(names);
    }

    void add_feature_head(record_writer& object) {
        static const std::vector<std::string> types = words_of_sources(R"re(\{"([A-Z0-9_ ]+)[^"]*", \w+(?:, 0)?\},)re");
        static const std::vector<std::string> parameters = words_of_sources(R"re(\{"(\w+)[^"]*",\s*(?:make|pass)<)re");
        object.layout("H S d -22:r -24:r -25:2r 28+:5r r s'type'", {{"type", from_.pick(types)}}).c(from_.pick(parameters));
    }

    void add_area(record_writer& object) {
        static const std::vector<std::string> codes = words_of_sources("(0x[0-9A-F]{5,8})");
        if (from_.below(4) == 0) {
            object.attribute("title", "value");
            return;
        }
        const record_area& row = from_.pick(record_areas);
        // Eight digits can exceed a signed int, so the code is read as unsigned and then wraps:
        // 0xFFFFFFFF would become -1.
        record_writer content = record_writer().i(static_cast<std::int32_t>(std::stoul(from_.pick(codes), nullptr, 16)));
        any_content(from_, part_.version).add(content, row.layout);
        object.area(std::string(row.kind), std::move(content));
    }

    void add_option(record_writer& object) {
        static const std::vector<std::string> members = words_of_sources("\"([a-z]+_\\w+)\"");
        const optional_value& value = from_.pick(optional_values);
        const optional_object& known = from_.pick(optional_objects);
        bool is_object = from_.below(3) == 0;
        record_writer content;
        any_content(from_, part_.version).add(content, is_object ? known.layout : value.layout);
        object.option(is_object ? std::string(known.owner) : "RM_entity",
                      is_object ? std::string(known.member) : from_.pick(members),
                      std::string(part_.version < 25 ? value.old_kind : value.kind), std::move(content));
    }

    // Reads each object. What its reader refuses becomes another class or zero, which is nothing in all records.
    void mend(const std::filesystem::path& path) {
        ug_document document{1};
        document.set_active(true);
        ug_part part(document, path.string(), true);
        part.ensure_loaded();
        for (made_object& object : objects_)
            for (object_store* store : part.all_stores())
                if (store->number() == object.store) mend(*store, *object.record);
    }

    static void mend(object_store& store, record_writer& object) {
        auto index = static_cast<std::uint32_t>(object.number());
        ug_om_stream stored = store.classes().object_bytes(index);
        std::span<const std::byte> all = stored.read_bytes(static_cast<std::int64_t>(stored.left()));
        // The change goes into the loaded part's own bytes, so that the next try of refused reads
        // it.
        char* bytes = const_cast<char*>(reinterpret_cast<const char*>(all.data()));
        // Each round goes back from where the reader stopped to the last byte that isn't zero:
        // stopped at 12 with bytes 10 and 11 zero, it changes byte 9. If there is none, the record
        // stays refused.
        for (refusal found = refused(store, index); found.error != VORAN_OK; found = refused(store, index)) {
            std::size_t at = found.at;
            while (at > 0 && bytes[at - 1] == 0) at--;
            if (at == 0) break;
            char& byte = bytes[at - 1];
            // Another class is only tried when the byte right before the stop can be the class
            // number that was not known.
            if (found.error != VORAN_UNKNOWN_OBJECT || at != found.at || !try_classes(store, index, byte, at)) byte = 0;
        }
        // A fresh writer replaces the record, so the tag has to be carried over.
        std::int32_t tag = object.tag;
        object = record_writer().raw({bytes, all.size()});
        object.tag = tag;
    }

    // The reader knows another class here, perhaps one of the next.
    static bool try_classes(object_store& store, std::uint32_t index, char& number, std::size_t at) {
        for (int tries = 0; tries < 20; tries++) {
            // Gives 2 to 101, the numbers taken to be those of the small classes, and each try
            // goes on by 2: 200 gives 72 + 2 = 74, then 76.
            number = static_cast<char>((number & 127) % small_classes + 2);
            refusal found = refused(store, index);
            // Getting past this byte is enough, as mend goes on with whatever is refused later.
            if (found.error == VORAN_OK || found.at > at) return true;
        }
        return false;
    }

    struct refusal {
        VORAN_ERROR error = VORAN_OK;
        std::size_t at = 0;  // where the reader stopped
    };
    static refusal refused(object_store& store, std::uint32_t index) {
        const class_table& table = store.classes();
        const std::string_view name = table.classes[static_cast<std::size_t>(table.class_of(index))].name;
        const object_class* known = find_object_class(name, store.version()).row;
        // A class without a reader can't be refused, so its bytes stay as they were made.
        if (!known) return {};
        std::unique_ptr<ug_entity> object = known->make();
        object->part = &store.part();
        object->store = &store;
        object->index = index;
        record in(table, index, object.get());
        try {
            object->read(in);
            return {};
        } catch (VORAN_ERROR error) {
            // The record is made outside the try block so that its position can still be asked
            // here.
            return {error, in.position()};
        }
    }

    static constexpr int small_classes = 100;  // their numbers take one byte

    choices& from_;
    part_writer part_;
    std::span<const object_class> subject_;
    std::vector<made_object> objects_;
};

}  // namespace

// Makes parts that are sound in form and random in meaning, and that use each other.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    constexpr std::size_t most = 4096;  // part files, which other fuzzers begin with, tell this one nothing
    if (size > most) return 0;
    static const scratch_folder folder;
    choices from({data, size});
    // The three parts draw from the same bytes in turn, so a short input leaves the later ones to
    // be made from zeros.
    for (const char* name : {"0.prt", "1.prt", "2.prt"}) made_part(from).write(folder.path / name);
    VORAN::OpenFile(wide((folder.path / "0.prt").string()).c_str(), VORAN_LOAD_COMPONENT_PARTS, nullptr, nullptr);
    ask_document(0);
    VORAN::Terminate();
    return 0;
}
