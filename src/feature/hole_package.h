/*
 * Keeps what was stored for a hole package and answers a host's questions about it, form by form.
 * ug_hole_package has the stored fields and, next to them, a hole_sizes with the sizes that are in
 * use. The getters of hole_sizes have a form number in their names and pass it to an overload of
 * give along with the field to answer from. The block for the host is made through
 * exported_parameters, which keeps hole_package_lists beside it.
 */
#pragma once

#include "feature/feature_links.h"
#include "feature/hole.h"
#include "feature/thread.h"

namespace voran {

// The three optional parts may be absent, so test them before use. A member keeps a hole and its
// point together, so the two can't get out of step.
struct stored_hole_package {
    struct member {
        ref hole, point;
    };
    struct shape {
        class_name kind;
        stored_hole hole;
    };
    struct standard {
        ref name, size, screw, fit;
    };
    std::vector<member> holes;
    std::optional<shape> common;
    std::optional<stored_thread> thread;
    std::optional<standard> made_to;
};

// The sizes that all holes of a package have, as far as they are in use.
struct hole_sizes final : UG_FEATURE_HOLE_PACKAGE_FORM_AND_DIMENSION {
    using relief_sizes = stored_hole::hole_relief;
    using chamfer_sizes = stored_hole::hole_chamfer;

    // Before this has run, the getters would answer from the defaults below: no feature, the
    // general form and zero thread numbers.
    void take(const ug_feature_record& of, const stored_hole_package& stored);

    const ug_feature_record* feature = nullptr;
    // At most one of the forms 1, 2 and 3 can match this at a time.
    std::uint32_t kind = UG_HOLE_FORM_GENERAL;
    stored_hole_package::standard standard;
    relief_sizes relief;
    chamfer_sizes chamfer1, chamfer2, chamfer3;
    ref thread_length;
    std::uint32_t thread_flag = 0, thread_length_choice = 0;

    using value = UG_PART_EXPRESSION*;
    using byte = std::uint8_t;
    VORAN_ERROR GetForm1StandardValue1(value& to) override { return give(1, standard.size, to); }
    VORAN_ERROR GetForm1StandardValue4(value& to) override { return give(1, standard.fit, to); }
    // The stored field says that the chamfer is off and the host asks whether it is on, hence the
    // negation. With kind 1 and is_off false the flag is 1 with VORAN_OK; with kind 2 it is 0 with
    // VORAN_NOT_THIS_KIND. So a 0 means off only together with VORAN_OK.
    VORAN_ERROR GetForm1Chamfer1Flag(byte& to) override { return give(1, !chamfer1.is_off, to); }
    // The size is passed on without a look at is_off, so whether the chamfer is in use must be
    // asked through its flag.
    VORAN_ERROR GetForm1Chamfer1Value1(value& to) override { return give(1, chamfer1.size, to); }
    VORAN_ERROR GetForm1Chamfer1Value2(value& to) override { return give(1, chamfer1.angle, to); }
    VORAN_ERROR GetForm1Chamfer2Flag(byte& to) override { return give(1, !chamfer2.is_off, to); }
    VORAN_ERROR GetForm1Chamfer2Value1(value& to) override { return give(1, chamfer2.size, to); }
    VORAN_ERROR GetForm1Chamfer2Value2(value& to) override { return give(1, chamfer2.angle, to); }

    VORAN_ERROR GetForm2StandardValue3(value& to) override { return give(2, standard.screw, to); }
    VORAN_ERROR GetForm2StandardValue1(value& to) override { return give(2, standard.size, to); }
    VORAN_ERROR GetForm2StandardValue4(value& to) override { return give(2, standard.fit, to); }
    VORAN_ERROR GetForm2Chamfer1Flag(byte& to) override { return give(2, !chamfer1.is_off, to); }
    VORAN_ERROR GetForm2Chamfer1Value1(value& to) override { return give(2, chamfer1.size, to); }
    VORAN_ERROR GetForm2Chamfer1Value2(value& to) override { return give(2, chamfer1.angle, to); }
    VORAN_ERROR GetForm2Chamfer2Flag(byte& to) override { return give(2, !chamfer2.is_off, to); }
    VORAN_ERROR GetForm2Chamfer2Value1(value& to) override { return give(2, chamfer2.size, to); }
    VORAN_ERROR GetForm2Chamfer2Value2(value& to) override { return give(2, chamfer2.angle, to); }
    VORAN_ERROR GetForm2ReliefFlag(byte& to) override { return give(2, !relief.is_off, to); }
    VORAN_ERROR GetForm2ReliefValue1(value& to) override { return give(2, relief.depth, to); }
    VORAN_ERROR GetForm2Chamfer3Flag(byte& to) override { return give(2, !chamfer3.is_off, to); }
    VORAN_ERROR GetForm2Chamfer3Value1(value& to) override { return give(2, chamfer3.size, to); }
    VORAN_ERROR GetForm2Chamfer3Value2(value& to) override { return give(2, chamfer3.angle, to); }

    VORAN_ERROR GetForm3StandardValue1(value& to) override { return give(3, standard.size, to); }
    VORAN_ERROR GetForm3StandardValue4(value& to) override { return give(3, standard.fit, to); }
    VORAN_ERROR GetForm3ThreadInteger(std::uint32_t& to) override { return give(3, thread_length_choice, to); }
    VORAN_ERROR GetForm3ThreadFlag(std::uint32_t& to) override { return give(3, thread_flag, to); }
    VORAN_ERROR GetForm3ThreadValue(value& to) override { return give(3, thread_length, to); }
    VORAN_ERROR GetForm3ReliefFlag(byte& to) override { return give(3, !relief.is_off, to); }
    VORAN_ERROR GetForm3ReliefValue3(value& to) override { return give(3, relief.diameter, to); }
    VORAN_ERROR GetForm3ReliefValue1(value& to) override { return give(3, relief.depth, to); }
    VORAN_ERROR GetForm3ReliefValue2(value& to) override { return give(3, relief.angle, to); }
    VORAN_ERROR GetForm3Chamfer1Flag(byte& to) override { return give(3, !chamfer1.is_off, to); }
    VORAN_ERROR GetForm3Chamfer1Value1(value& to) override { return give(3, chamfer1.size, to); }
    VORAN_ERROR GetForm3Chamfer1Value2(value& to) override { return give(3, chamfer1.angle, to); }
    // The extra chamfer has no fields of its own: its three getters answer from chamfer1, as the
    // Chamfer1 getters of this form do.
    VORAN_ERROR GetForm3ExtraChamferFlag(byte& to) override { return give(3, !chamfer1.is_off, to); }
    VORAN_ERROR GetForm3ExtraChamferValue2(value& to) override { return give(3, chamfer1.angle, to); }
    VORAN_ERROR GetForm3ExtraChamferValue1(value& to) override { return give(3, chamfer1.size, to); }
    VORAN_ERROR GetForm3Chamfer2Flag(byte& to) override { return give(3, !chamfer2.is_off, to); }
    VORAN_ERROR GetForm3Chamfer2Value1(value& to) override { return give(3, chamfer2.size, to); }
    VORAN_ERROR GetForm3Chamfer2Value2(value& to) override { return give(3, chamfer2.angle, to); }

    // Public because ug_hole_package calls it for the standard's name. The two overloads below
    // serve only the getters of this struct.
    VORAN_ERROR give(std::uint32_t of_kind, ref stored, value& to) const;

private:
    // Writes to in both cases, so after a question about another form the host finds a zero value
    // and no leftover of its own.
    template <class T> VORAN_ERROR give(std::uint32_t of_kind, T found, T& to) const {
        to = of_kind == kind ? found : T{};
        return of_kind == kind ? VORAN_OK : VORAN_NOT_THIS_KIND;
    }
    // A bool and a byte can't both be T, so flags need this overload. The explicit <byte> selects
    // the template; a plain give would call this overload again without end.
    VORAN_ERROR give(std::uint32_t of_kind, bool found, byte& to) const { return give<byte>(of_kind, found, to); }
};

// Finish filling places before taking the address of an element, since a growing vector moves its
// elements.
struct hole_package_lists {
    feature_links holes;
    std::vector<UG_FEAT_HOLE_PACKAGE_MEMBER> places;
};

struct ug_hole_package final : exported_parameters<UG_FEAT_HOLE_PACKAGE, hole_package_lists>, UG_FEATURE_HOLE_PACKAGE {
    explicit ug_hole_package(bool is_linked) : is_linked(is_linked) {}

    const bool is_linked;  // to a package of another part
    stored_hole_package stored;
    hole_sizes sizes;
    ref linked;

    void read(record& in) override;
    void take_option(record& in, const optional_member& member, stored_values&& value) override;
    void connect() override;
    std::vector<ug_expression*> expressions() const override;

    VORAN_ERROR GetForm(std::uint32_t& to) override;
    VORAN_ERROR GetMembers(UG_FEATURE_ITERATOR*& holes) override;
    VORAN_ERROR GetFormAndDimension(UG_FEATURE_HOLE_PACKAGE_FORM_AND_DIMENSION*& to) override;
    VORAN_ERROR GetFlag(std::uint8_t& flag) override;
    VORAN_ERROR GetForm1StandardExpression(UG_PART_EXPRESSION*& to) override { return sizes.give(1, sizes.standard.name, to); }
    VORAN_ERROR GetForm2StandardExpression(UG_PART_EXPRESSION*& to) override { return sizes.give(2, sizes.standard.name, to); }
    VORAN_ERROR GetForm3StandardExpression(UG_PART_EXPRESSION*& to) override { return sizes.give(3, sizes.standard.name, to); }

protected:
    // Runs inside block(), under the lock of the part and with empty lists. If it throws, no block
    // is kept and the next request starts again.
    UG_FEAT_HOLE_PACKAGE make_block() override;
};

}  // namespace voran
