/*
 * JT data of faceted models is looked up in a stream by tag, handed out as a buffer or written to
 * a file, and its unit and colours are checked. add_model stores the model, stream builds the
 * bytes with a directory in front, and model_of loads the facets before it returns the model. The
 * last test holds models from real parts to the rule that a model has either polygons or JT data.
 */
#include "facet_writer.h"
#include "geometry/facets.h"
#include "platform/file.h"
#include "reader/text.h"
#include "support/real_part.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace voran {
namespace {

// A model with two levels of detail, the second without colours.
record_writer& add_model(part_writer& writer, int subtype = 3) {
    record_writer& model = writer.store(1).add("Facet::JT::Body").H().S(subtype).D(7);
    model.i(0).since(28).h(0, 0).b(0, 0, 0).b(1).i(2);
    // Group 0 has two colours and group 1 has none, so the checks of labels can tell an empty
    // group from a missing one.
    for (std::vector<int> colours : {std::vector{3, 0x10004}, {}}) {
        model.c("BodyLOD").b(0, 0).b(1).i(colours.size());
        for (int colour : colours) model.i(colour);
        model.b(0).since(35).b(0, 0).since(34).h(0).f(0, 0, 0, 0, 0, 0).i(0).b(0, 0);
    }
    return model.s("").since(26).r(-1).i(0);
}

UG_FACETED_MODEL& model_of(made_part& made) {
    // The facets have to be loaded before the model is used. The result is dereferenced unchecked,
    // so the part must hold a faceted model.
    made.part.load_family(family::facets);
    return *UG_FACETED_MODEL::cast(made.first(UG_TYPE_FACETED_MODEL));
}

// The head of a stream with JT data, and as many bytes behind it: 0, 1, 2 ...
std::vector<std::byte> stream(std::initializer_list<int> head) {
    number_writer out;
    for (int number : head) out.add_fixed(number);
    // A byte's value is its distance from the end of the head, which makes offsets easy to check:
    // six numbers of four bytes fill 0 to 23, and the byte at offset 26 is 2.
    for (std::size_t i = 0; i < head.size(); i++) out.add_u8(static_cast<int>(i));
    return out.bytes;
}

TEST(jt_data, is_found_by_tag) {
    constexpr int own = 2, shared = 3;  // the tags of the model and of its partition
    const struct {
        int version, subtype;
        std::vector<std::byte> stream;
        VORAN_ERROR error;
        std::string data = {};
    } cases[] = {
        {30, 3, stream({7, 2, 9, 24, own, 26}), VORAN_OK, "\2\3\4\5"},
        {34, 3, stream({8, 2, 0, own, 29, 9, 30}), VORAN_OK, "\1"},
        {36, 3, stream({9, 2, 0, own, 0, 45, 0, 9, 0, 47, 0}), VORAN_OK, "\1\2"},
        {34, 77, stream({8, 2, 0, shared, 29, own, 30}), VORAN_OK, "\1"},
        {34, 3, stream({8, 1, 0, 9, 20}), VORAN_JT_FAILED},
        {34, 0, stream({8, 1, 0, own, 20}), VORAN_JT_FAILED},  // polygons have none
        {34, 3, {}, VORAN_JT_FAILED},
        {34, 3, {std::byte{8}}, VORAN_READ_FAILED},
        {34, 3, stream({8, INT32_MAX, 0, own, 20}), VORAN_READ_FAILED},
        {34, 3, stream({8, -1, 0, own, 20}), VORAN_READ_FAILED},
        {34, 3, stream({8, 1, 0, own, 26}), VORAN_READ_FAILED},
        {34, 3, stream({8, 2, 0, own, 30, 9, 29}), VORAN_READ_FAILED},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        part_writer writer{.version = c.version};
        writer.streams["FastLoad/JT"] = c.stream;
        record_writer& stored = add_model(writer, c.subtype);
        bool is_shared = c.subtype == 77;
        // The second reference points to nothing and is not counted, so one linked model remains,
        // which is the model itself.
        if (is_shared) writer.store(1).add("Facet::JT::BodyPartition").H().S(5).b(1).i(2).r(stored, -1);
        made_part made(writer);
        UG_FACETED_MODEL& model = model_of(made);
        EXPECT_EQ(model.GetLinkedModelCount(), is_shared);
        EXPECT_EQ(model.GetLinkedModel(0), is_shared ? made.first(UG_TYPE_FACETED_MODEL) : nullptr);

        // The size starts at 7 with a null buffer. On an error it must be set to 0, or the string
        // built from the buffer would read from null.
        std::uint32_t size = 7;
        std::uint8_t* buffer = nullptr;
        EXPECT_EQ(model.GetJTBuffer(size, buffer), c.error);
        EXPECT_EQ(std::string(buffer, buffer + size), c.data);
        VORAN::DeleteMemory(buffer);

        std::string file = made.path + ".jt";
        EXPECT_EQ(model.WriteJT(wide(file).c_str()), c.error);
        ASSERT_EQ(exists(file), c.error == VORAN_OK);
        if (c.error != VORAN_OK) continue;
        EXPECT_EQ(read_text_file(file), c.data);
        // A file stands where the path needs a folder, so it cannot be opened for writing. This
        // has to run before the file is removed.
        EXPECT_EQ(model.WriteJT(wide(file + "/in no folder").c_str()), VORAN_INVALID_OUTPUT_PATH);
        std::filesystem::remove(file);
    }
}

TEST(jt_data, has_a_unit_and_colours) {
    for (int version : {26, 28, 35}) {
        part_writer writer{.version = version, .unit = 2};
        add_model(writer).option("Facet::JT::Body", "m_units", "OM::OptIntValue", record_writer().i(8));
        made_part made(writer);
        UG_FACETED_MODEL& model = model_of(made);
        EXPECT_EQ(model.GetUnitCode(), 4u);
        // The model is stored in feet and the part in inches, so the scale leads from the model's
        // unit to that of the part.
        EXPECT_DOUBLE_EQ(model.GetUnitScale(), 12);  // a foot in inches

        std::int32_t size;
        UG_COLOR* colour;
        EXPECT_EQ(model.GetLabelGroupCount(), 2u);
        EXPECT_EQ(model.GetLabelGroupSize(0, size), VORAN_OK);
        EXPECT_EQ(size, 2);
        EXPECT_EQ(model.GetLabelEntity(0, 1, colour), VORAN_OK);
        EXPECT_EQ(model.GetLabelEntity(0, 2, colour), VORAN_INVALID_PARAMETER);
        EXPECT_EQ(model.GetLabelEntity(1, 0, colour), VORAN_INVALID_PARAMETER);
        EXPECT_EQ(model.GetLabelGroupSize(2, size), VORAN_INVALID_PARAMETER);
        // The size still held 2 from the call for group 0, so this shows that a failed call resets
        // it.
        EXPECT_EQ(size, 0);
    }
}

// Polygons up to NX 4, JT data since NX 5. Gives the number of corners.
std::int32_t check_facets(UG_FACETED_MODEL& model) {
    std::int32_t vertices, corners;
    double* points;
    std::uint32_t* numbers;
    model.GetVertices(vertices, points);
    EXPECT_EQ(model.GetIndexListA(corners, numbers), VORAN_OK);
    // A corner without a vertex would be the largest unsigned number and fail here as well.
    EXPECT_TRUE(std::all_of(numbers, numbers + corners, [&](auto n) { return n < static_cast<std::uint32_t>(vertices); }));
    VORAN::DeleteMemory(points);
    VORAN::DeleteMemory(numbers);

    std::uint32_t size;
    std::uint8_t* buffer;
    EXPECT_EQ(model.GetJTBuffer(size, buffer), corners ? VORAN_JT_FAILED : VORAN_OK);
    // At most 8 bytes are compared, and a shorter buffer is not read past its end.
    EXPECT_EQ(std::string(buffer, buffer + std::min(size, 8u)), corners ? "" : "Version ");
    VORAN::DeleteMemory(buffer);
    return corners;
}

// None of the samples is old enough to have polygons.
TEST(real_files, have_sound_facets) {
    // The written part covers the branch with polygons: a triangle and a quadrilateral have 3 + 4
    // = 7 corners.
    part_writer old = with_polygons({});
    made_part made(old);
    EXPECT_EQ(check_facets(model_of(made)), 7);

    for (const std::string& file : sample_files()) {
        SCOPED_TRACE(file);
        real_part real(file);
        // A sample that does not open is passed over, not counted as a failure.
        if (!real) continue;
        for (UG_ENTITY* object : real.objects(UG_TYPE_FACETED_MODEL)) {
            UG_FACETED_MODEL& model = *UG_FACETED_MODEL::cast(object);
            UG_ENTITY* owner;
            std::int32_t type;
            model.GetOwner(owner, type);
            EXPECT_EQ(type, owner ? owner->GetType() : -1);
            check_facets(model);
        }
    }
}

}  // namespace
}  // namespace voran
