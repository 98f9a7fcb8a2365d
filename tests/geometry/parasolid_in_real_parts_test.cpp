/*
 * Exports the bodies of real sample parts and compares the files with what the parts themselves
 * state. For each body that is not a mesh, check_export looks at the header and the length of the
 * data, then check_numbers at the order of face and edge numbers. The bodies share one output
 * folder, which is removed at the end.
 */
#include "geometry/body.h"
#include "platform/file.h"
#include "reader/text.h"
#include "support/real_part.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace voran {
namespace {

namespace fs = std::filesystem;

// Behind deflated data stand a checksum and their true size.
std::uint64_t stated_size(const ug_part& part, const parasolid_section& section) {
    if (!section.is_packed) return section.data.size;
    // The 4 skips the checksum: for 200 bytes at offset 1000 the size is read at 1204.
    std::vector<std::byte> bytes = part.file().read_section({.offset = section.data.offset + section.data.size + 4, .size = 4});
    return ug_om_stream(bytes, true).read_fixed<std::uint32_t>();
}

void check_export(const ug_part& part, ug_solid& body, const fs::path& folder) {
    std::uint32_t format;
    ASSERT_EQ(UG_BODY::cast(&body)->ExportParasolid(wide((folder / "body").string()).c_str(), format), VORAN_OK);
    std::string text = read_text_file((folder / (format == 1 ? "body.p_b" : "body.x_b")).string());
    std::size_t header = text.find("**END_OF_HEADER");
    // The data begin behind the line break that ends the marker line. Without a marker, npos + 1
    // wraps to 0 and the check for PS fails on the asterisks.
    header = text.find('\n', header) + 1;
    EXPECT_TRUE(text.starts_with("**ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz**"));
    EXPECT_NE(text.find(format == 1 ? "GUISE=partition;" : "GUISE=transmit;"), text.npos);
    EXPECT_EQ(text.substr(header, 2), "PS");
    EXPECT_EQ(text.size() - header, stated_size(part, body.geometry->holder()));
}

// Numbers count up within the data: a body comes behind its faces and edges, and before those of the next body.
void check_numbers(const ug_solid& body) {
    EXPECT_FALSE(body.faces.objects.empty());
    auto last = static_cast<std::uint32_t>(body.geometry->identifier);
    // No unsigned number lies below 0, so such a body has nothing to compare with.
    if (last == 0) return;
    for (const ug_face* face : body.faces.objects) EXPECT_LT(face->full_number(), last);
    for (const ug_edge* edge : body.edges.objects) EXPECT_LT(edge->full_number(), last);
}

TEST(real_files, give_the_geometry_of_all_bodies) {
    fs::path folder = fs::temp_directory_path() / ("voran_bodies_" + std::to_string(getpid()));
    fs::create_directory(folder);
    for (const std::string& file : sample_files()) {
        SCOPED_TRACE(file);
        real_part real(file);
        // A sample that cannot be opened is skipped and does not fail the test.
        if (!real) continue;
        for (ug_entity* object : real.part.objects_of_type(UG_TYPE_BODY)) {
            auto& body = dynamic_cast<ug_solid&>(*object);
            SCOPED_TRACE(body.tag);
            if (body.subtype == UG_TYPE_SOLID_BODY_XMM || body.subtype == UG_TYPE_SHEET_BODY_XMM)
                continue;  // meshes have no faces
            check_export(real.part, body, folder);
            check_numbers(body);
        }
    }
    fs::remove_all(folder);
}

}  // namespace
}  // namespace voran
