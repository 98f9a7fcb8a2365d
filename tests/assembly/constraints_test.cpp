/*
 * Builds assemblies with constraints and checks what the host can read of them: their codes, sides
 * and expression, whether they are shown, and where inherited ones come from. constrained_assembly
 * writes a bolt.prt and prepares top.prt; a test adds the sides first, since a constraint refers
 * to their records, then the constraint, and lets open() write and load the file. What the host
 * gets depends on the active document and turns to defaults without it. The last test counts the
 * same things in sample files and skips those that are absent.
 */
#include "geometry/made_part.h"
#include "made_assembly.h"
#include "support/samples.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

// An assembly with constraints on its only component. The bolt behind it has a point with the tag 2.
struct constrained_assembly {
    explicit constrained_assembly(int version, int unit = 1) : part{.version = version, .file_name = "top.prt", .unit = unit} {
        part_writer bolt{.version = version};
        add_geometry(bolt, "POINT").d(0, 0, 0).c("");
        folder.write("bolt.prt", bolt);
        assembly_writer(part, {{"bolt.prt"}});
        // The root is object 0 of this class, since assembly_writer adds it first; the bolt is
        // object 1.
        component = &assembly.declare("OCC_part_occurrence").objects[1];
    }

    // One side of a constraint, with a point on it.
    template <class Geometry> record_writer& add_side(const Geometry& geometry, int code, double x) {
        record_writer& movable = assembly.add("COMPOS_movable_component").h(0, 0);
        add_place(movable, 0);
        movable.i(0, 0, 0).h(0, 0).i(0, 0).since(35).c("").r(*component).i(0).r(-1);
        movable.since(32).until(34).c("").i(0).r(-1);
        // The side refers to this path from version 32 on; up to version 31 it names the component
        // itself, next to the geometry.
        record_writer& path = assembly.add("Assy::Compos::BasicRefDataPath").h(0, 0).i(0, 0).b(0).r(-1, *component);

        record_writer& side = assembly.add("COMPOS_constraint_ref_data").h(0, 0).d(0, 0, 0, 0, 0, 0, 0, 0, 0).r(-1, movable);
        side.since(31).c("").i(0).h(code).since(29).b(0).r(-1).i(0).r(-1).b(0).d(x, 0, 0).s("");
        side.until(31).b(0).until(31).r(-1, -1, -1, geometry, *component).since(32).r(path, -1, -1, geometry);
        return side.i(0).r(-1);
    }

    // The sides are records, references or -1 for none. Their number is written ahead of them and
    // comes from the same arguments, so the two agree. Further fields can be added to the returned
    // record, as inherited constraints need.
    template <class Expression, class... T>
    record_writer& add_constraint(std::string_view class_name, int kind, const Expression& expression, const T&... sides) {
        record_writer& data = assembly.add("COMPOS_standard_constraint_data").h(0, 0).d(0, 0).b(1).i(sizeof...(T)).r(sides...);
        data.since(29).c("").i(kind, 2, 7).i(0, 0, 0).since(29).b(0).r(-1, expression).i(0).r(-1).i(0, 0);
        record_writer& constraint = assembly.add(class_name).H().S(1).d(0, 0).r(data).b(0).i(0);
        constraint.since(29).b(0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0);
        return constraint.s("").b(0).x(0).i(0).b(0, 0, 0);
    }

    // The host gets the constraints of the assembly.
    std::vector<UG_CONSTRAINT*> open() {
        // Moves the part out of the writer, so the constraints have to be complete here and open()
        // serves once.
        folder.write("top.prt", part);
        folder.open("top.prt");
        std::vector<UG_CONSTRAINT*> found;
        UG_ITERATOR* list = nullptr;
        EXPECT_EQ(VORAN::GetRootPart(0)->GetObjects(UG_TYPE_CONSTRAINT, &list), VORAN_OK);
        for (std::int32_t i = 0; i < list->GetCount(); i++) found.push_back(UG_CONSTRAINT::cast(list->GetItem(i)));
        return found;
    }

    part_folder folder;
    part_writer part;
    // A reference into part, which has to be declared above it: members are initialised in the
    // order of their declaration.
    store_writer& assembly = part.store(6);
    record_writer* component;
};

// Kinds 3 and 11 hold a component where they name no geometry.
TEST(constraints, know_what_they_hold) {
    // The flag 1 shows the constraint, but not in version 25; 2049 is 2048 + 1, and the 2048 hides
    // it again. The point of a side is stored as 0.0254, which reads as 25.4 with unit 1 and as 1
    // with unit 2.
    const struct {
        int version, unit, kind, flags;
        double x;
        bool is_shown, holds_component;
    } cases[] = {
        {25, 1, 1, 1, 25.4, false, false}, {26, 2, 3, 1, 1, true, true},      {29, 1, 11, 2049, 25.4, false, true},
        {31, 2, 1, 1, 1, true, false},     {32, 1, 3, 0, 25.4, false, true},  {34, 2, 1, 1, 1, true, false},
        {35, 1, 1, 1, 25.4, true, false},  {36, 2, 11, 2048, 1, false, true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.version);
        constrained_assembly top(c.version, c.unit);
        // The constructor has entered bolt.prt once already; this second entry is the last, hence
        // size() - 1, and the tag 2 in it is the point.
        top.assembly.files.push_back({"bolt.prt", "", 'R', {}});
        extra_object point = top.assembly.add_reference(static_cast<int>(top.assembly.files.size()) - 1, 2);
        // Three sides: one on the point, one without geometry, and 1000000, a number that leads to
        // no record. GetReferenceCount still says 3, while GetReference(2) is refused. The code 5
        // of the second side reaches the host as 0.
        record_writer& stored = top.add_constraint("COMPOS_standard_constraint", c.kind, -1, top.add_side(point, 1, 0.0254),
                                                   top.add_side(-1, 5, 0), 1000000);
        // Whether a constraint is shown stands in another store, in a record that refers to the
        // constraint through an entry for top.prt itself.
        store_writer& model = top.part.store(1);
        model.files = {{"top.prt", "", 'O', {}}};
        model.add("COMPOS_displayed_constraint").H().S(2).D().r(model.add_reference(0, stored.tag), -1).i(c.flags, 0);

        std::vector<UG_CONSTRAINT*> all = top.open();
        ASSERT_EQ(all.size(), 1);
        UG_CONSTRAINT* constraint = all[0];
        EXPECT_EQ(constraint->GetCode0(), c.kind);
        EXPECT_EQ(constraint->GetCode1(), 2);
        EXPECT_EQ(constraint->GetCode2(), 7);
        EXPECT_EQ(constraint->GetFlag(), c.is_shown);
        std::uint32_t count;
        EXPECT_EQ(constraint->GetReferenceCount(count), VORAN_OK);
        EXPECT_EQ(count, 3);

        UG_CONSTRAINT_REFERENCE *first, *second, *missing;
        ASSERT_EQ(constraint->GetReference(0, &first), VORAN_OK);
        ASSERT_EQ(constraint->GetReference(1, &second), VORAN_OK);
        for (int i : {-1, 2}) EXPECT_EQ(constraint->GetReference(i, &missing), VORAN_INVALID_PARAMETER);
        EXPECT_FALSE(missing);
        UG_ENTITY* bolt = child(VORAN::GetRootComponent(0), 0)->GetEntity();
        ASSERT_TRUE(first->GetGeometry());
        EXPECT_EQ(first->GetGeometry()->GetType(), UG_TYPE_POINT);
        EXPECT_EQ(first->GetComponent(), bolt);
        EXPECT_EQ(first->GetMovableComponent(), bolt);
        EXPECT_EQ(first->GetCode(), 1);
        EXPECT_NEAR(point_of([&](double* to) { first->GetPoint(to); })[0], c.x, 1e-12);
        EXPECT_EQ(second->GetGeometry(), c.holds_component ? bolt : nullptr);
        EXPECT_EQ(second->GetCode(), 0);

        // Without an active document the old pointers still answer, with 0, 1 and 9 as the codes
        // and null for the objects.
        VORAN::SetActiveDocument(-1);
        EXPECT_EQ(std::vector({constraint->GetCode0(), constraint->GetCode1(), constraint->GetCode2()}),
                  std::vector<std::uint32_t>({0, 1, 9}));
        EXPECT_EQ(constraint->GetReference(0, &first), VORAN_DOCUMENT_NOT_ACTIVE);
        EXPECT_FALSE(first || second->GetGeometry() || second->GetComponent() || second->GetMovableComponent());
    }
}

// The host owns the texts and the structure. The value is freed as a text just for string
// expressions, and the structure goes last, as the pointers are read from it.
void free_expression(UG_EXPRESSION* expression) {
    if (!expression) return;
    for (char* text : {expression->name, expression->formula, expression->comment, expression->unit}) VORAN::DeleteMemory(text);
    if (expression->kind == UG_EXPRESSION_STRING) VORAN::DeleteMemory(expression->value.string);
    VORAN::DeleteMemory(expression);
}

TEST(constraints, give_their_expression) {
    constrained_assembly top(34);
    store_writer& expressions = top.part.store(4);
    // The stored formula is cut at the two slashes: "10" with its quotes becomes the formula and "
    // wide" with its blank the comment.
    record_writer& distance = expressions.add("EXP_string").h(0, 0).s("gap").s("\"10\" // wide");
    distance.r(-1).b(0).c("").i(0, 0).b(0, 0, 0).s("10");
    top.assembly.files.push_back({"top.prt", "", 'E', {}});
    extra_object reference = top.assembly.add_reference(static_cast<int>(top.assembly.files.size()) - 1, distance.tag);
    top.add_constraint("COMPOS_standard_constraint", 4, reference);
    top.add_constraint("COMPOS_standard_constraint", 4, -1);
    std::vector<UG_CONSTRAINT*> all = top.open();
    ASSERT_EQ(all.size(), 2);

    UG_EXPRESSION* expression = nullptr;
    EXPECT_EQ(all[0]->GetExpression(&expression), VORAN_OK);
    ASSERT_TRUE(expression);
    EXPECT_STREQ(expression->name, "gap");
    EXPECT_STREQ(expression->formula, "\"10\"");
    EXPECT_STREQ(expression->comment, " wide");
    EXPECT_STREQ(expression->value.string, "10");
    free_expression(expression);
    // The pointer is left over from the freed expression, so the null has to come from this call.
    EXPECT_EQ(all[1]->GetExpression(&expression), VORAN_OK);
    EXPECT_FALSE(expression);
}

// Parts before NX 5 have no constraints.
TEST(constraints, lead_to_the_sub_assembly_that_they_come_from) {
    // The version is that of the bolt; top.prt stays at 34. With 24 the reference to the source
    // finds no constraint, so the expected tag is 0.
    for (int version : {24, 34}) {
        constrained_assembly inner(version), top(34);
        record_writer& original = inner.add_constraint("COMPOS_standard_constraint", 1, -1);
        extra_object source = top.assembly.add_reference(0, original.tag);
        top.add_constraint("COMPOS_inherited_constraint", 1, -1).r(-1).b(1).i(1).r(source, *top.component).i(0);
        // Replaces the plain bolt.prt that the constructor of top wrote, and has to come before
        // open().
        top.folder.write("bolt.prt", inner.part);
        std::vector<UG_CONSTRAINT*> all = top.open();
        ASSERT_EQ(all.size(), 1);
        EXPECT_TRUE(all[0]->IsInherited());

        UG_ENTITY *component = nullptr, *found = nullptr;
        EXPECT_EQ(all[0]->GetComponent(&component), VORAN_OK);
        EXPECT_EQ(component, child(VORAN::GetRootComponent(0), 0)->GetEntity());
        EXPECT_EQ(all[0]->GetSourceConstraint(&found), VORAN_OK);
        EXPECT_EQ(found ? found->GetTag() : 0, version < 25 ? 0 : original.tag);
    }
}

TEST(constraints, of_real_files_hold_components_together) {
    const struct {
        const char* file;
        int constraints, sides, with_geometry, with_expression;
    } cases[] = {
        {"nx8.5/CADproject/Assembly_new.prt", 5, 10, 10, 0},
        {"nx11.0/ProyectoDinamica/Project.prt", 10, 19, 19, 0},
        {"nx12.0/ErgonomicVerticalKeyboard/ASM_MASTER_MidFingeColumn.prt", 10, 20, 20, 0},
        {"nx1872/cd2024/組裝.prt", 13, 25, 25, 5},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.file);
        const std::string file = sample(c.file);
        if (file.empty()) continue;
        VORAN::OpenFile(wide(file).c_str(), VORAN_LOAD_COMPONENT_PARTS, nullptr, nullptr);
        UG_ITERATOR* list;
        ASSERT_EQ(VORAN::GetRootPart(0)->GetObjects(UG_TYPE_CONSTRAINT, &list), VORAN_OK);
        EXPECT_EQ(list->GetCount(), c.constraints);
        int sides = 0, with_geometry = 0, with_expression = 0;
        for (std::int32_t i = 0; i < list->GetCount(); i++) {
            UG_CONSTRAINT* constraint = UG_CONSTRAINT::cast(list->GetItem(i));
            UG_CONSTRAINT_REFERENCE* side;
            // The refusal behind the last side ends the loop. A side counts as one with geometry
            // when it has its component too.
            for (std::int32_t k = 0; constraint->GetReference(k, &side) == VORAN_OK; k++) {
                sides++;
                with_geometry += side->GetGeometry() && side->GetComponent();
            }
            UG_EXPRESSION* expression;
            EXPECT_EQ(constraint->GetExpression(&expression), VORAN_OK);
            with_expression += expression != nullptr;
            free_expression(expression);
        }
        EXPECT_EQ(std::tuple(sides, with_geometry, with_expression), std::tuple(c.sides, c.with_geometry, c.with_expression));
    }
    // No part_folder is here to end the library.
    VORAN::Terminate();
}

}  // namespace
}  // namespace voran
