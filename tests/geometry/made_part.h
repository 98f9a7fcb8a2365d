#pragma once

#include "part/document.h"
#include "support/part_writer.h"
#include "voran/voran.h"

#include <unistd.h>

#include <filesystem>
#include <fstream>

namespace voran {

// A part made by a test, opened in a document that is active.
struct made_part {
    explicit made_part(part_writer& writer) : made_part(writer.bytes()) {}
    explicit made_part(const std::vector<std::byte>& bytes) {
        std::ofstream file(path, std::ios::binary);
        file.write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
        file.close();
        document.set_active(true);
        error = part.ensure_loaded();
    }
    ~made_part() { std::filesystem::remove(path); }

    // The first object of an NX type, also when it is not shown; null when there is none.
    UG_ENTITY* first(int type) {
        const auto& objects = part.objects_of_type(type);
        return objects.empty() ? nullptr : objects[0];
    }
    // How many objects of an NX type does the host get?
    int shown(int type) {
        UG_ITERATOR* list = nullptr;
        answers.GetObjects(static_cast<std::uint32_t>(type), &list);
        return list->GetCount();
    }

    std::string path = (std::filesystem::temp_directory_path() / ("voran_test_" + std::to_string(getpid()) + ".prt")).string();
    ug_document document{1};
    ug_part part{document, path, true};
    UG_PART& answers = *part.answers();
    VORAN_ERROR error;
};

// Most geometry begins with the common record; the first two fields behind it came with NX 9 and NX 1847.
inline record_writer& add_geometry(part_writer& part, std::string_view class_name, int status = 3, int layer = 1, int font = 0) {
    return part.store(1).add(class_name).H().S(0, status).D(1, layer, font).since(35).h(0).since(31).i(0);
}
inline record_writer& add_curve(part_writer& part, std::string_view class_name, int status = 3, int layer = 1, int font = 0) {
    return add_geometry(part, class_name, status, layer, font).since(25).i(0);
}

// Linked data, as it stands in the header.
template <class... T> record_writer& link_reals(record_writer& object, std::uint32_t code, T... values) {
    return object.area("RM_double_record_area", record_writer().i(code).b(1).i(sizeof...(values)).d(values...));
}
template <class... T> record_writer& link_integers(record_writer& object, std::uint32_t code, T... values) {
    return object.area("RM_int_record_area", record_writer().i(code).b(1).i(sizeof...(values)).i(values...));
}
template <class T> record_writer& link_object(record_writer& object, std::uint32_t code, const T& other) {
    return object.area("RM_one_link_record_area", record_writer().i(code).r(other));
}

// A point in the host's buffer, for comparisons.
template <class Get> vec3 point_of(Get get) {
    vec3 point{-1, -1, -1};
    get(point.data());
    return point;
}

}  // namespace voran
