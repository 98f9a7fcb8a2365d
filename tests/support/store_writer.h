#pragma once

#include "record_writer.h"

#include <deque>
#include <optional>

namespace voran {

// A class with its objects. Names are those since NX 5, without "UGS::".
struct class_writer {
    std::string name, parent;
    int version = 200;  // newer than all that readers tell apart
    std::deque<record_writer> objects = {};
    std::vector<std::string> shared_texts[2] = {};  // since NX 12; a record names them by b(5).i(number) and b(6).i(number)
    std::optional<int> claimed_count = {};          // in place of the true one
};

// A part file that objects refer to; the letter names the section: R model, C features, E expressions, O assembly.
struct referenced_file {
    std::string name, folder;
    char section;
    std::vector<std::int32_t> saves;
};

// What the bytes of a section depend on.
struct section_form {
    int version;
    bool is_big_endian, is_packed;
    std::string saved_file_name, release = "";
};

// One section of a part file: a store of objects, or other data.
class store_writer {
public:
    store_writer(int type, int subtype) : type(type), subtype(subtype) { declare("OM::RootObject", "OM::TaggedObject"); }

    int type, subtype;
    std::vector<std::byte> data;  // when not empty, in place of the objects
    std::vector<referenced_file> files;

    // A new object with the next tag. Its class is declared when it is new.
    record_writer& add(std::string_view class_name, std::string_view parent = "OM::TaggedObject");
    class_writer& declare(std::string_view class_name, std::string_view parent = "");
    extra_object add_reference(int file, int tag);

    int class_number(std::string_view name);
    int member_number(std::string_view owner, std::string_view member);
    int object_count() const;

    std::vector<std::byte> bytes(const section_form& form);

private:
    struct reference {
        int file, tag;
    };
    struct member {
        std::string owner, name;
    };
    // Where things stand, counted from the end of the class table.
    struct places {
        std::vector<std::uint32_t> objects;
        std::vector<std::optional<std::uint32_t>> shared_texts;
        std::uint32_t files, references;
    };

    bool derives_from(const class_writer& c, std::string_view base);
    void number_objects();
    places write_content(number_writer& out, int version, const saving_release& saved_by);
    void write_shared_texts(number_writer& out, const class_writer& c) const;
    void write_files(number_writer& out) const;
    void write_references(number_writer& out, int version) const;
    void write_table(number_writer& out, const section_form& form, const places& at, std::uint32_t table_size);
    void write_classes(number_writer& out, int version);
    void write_classes_since_nx12(number_writer& out);

    std::deque<class_writer> classes_;
    std::vector<member> members_;
    std::vector<reference> references_;
    int next_tag_ = 2;  // 1 is the root object's
};

}  // namespace voran
