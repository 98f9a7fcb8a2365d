#include "object/unit_conversion.h"

namespace voran {
namespace {

constexpr int last_quantity = 87;
constexpr int strain = 15;
constexpr int custom_unit = 100;

// One of a unit in base units, and where its zero lies.
struct unit_size {
    double factor;
    double add = 0;
    constexpr double from_base(double value) const { return (value - add) / factor; }
};

struct unit_row {
    int quantity, unit;
    unit_size metric, english;
};

// Odd digits are NX's own: part files up to NX 4 list such sizes too.
constexpr unit_row units[] = {
    // length in mm or in
    {0, 1, {1000}, {39.370078740157}},                                      // m
    {0, 2, {1}, {0.03937007874016}},                                        // mm
    {0, 3, {25.4}, {1}},                                                    // in
    {0, 4, {304.8}, {12}},                                                  // ft
    {0, 5, {10}, {0.39370078740157}},                                       // cm
    {0, 6, {1e6}, {39370.078740157}},                                       // km
    {0, 7, {1609344}, {63360}},                                             // mile
    {0, 8, {0.001}, {3.937007874e-5}},                                      // micrometre
    {0, 9, {1e-6}, {3.937008e-8}},                                          // nanometre
    {0, 10, {1e-7}, {3.93701e-9}},                                          // angstrom
    // area in mm^2 or in^2
    {1, 1, {1e6}, {1550.0031000062}},                                       // m^2
    {1, 2, {1}, {0.00155000310001}},                                        // mm^2
    {1, 3, {645.16}, {1}},                                                  // in^2
    {1, 4, {92903.04}, {144}},                                              // ft^2
    {1, 5, {100}, {0.15500031000062}},                                      // cm^2
    // volume in mm^3 or in^3
    {2, 1, {1e9}, {61023.744094732}},                                       // m^3
    {2, 2, {1}, {6.102374409e-5}},                                          // mm^3
    {2, 3, {16387.064}, {1}},                                               // in^3
    {2, 4, {28316846.592}, {1728}},                                         // ft^3
    {2, 5, {1000}, {0.06102374409473}},                                     // cm^3
    // mass in kg or lbf-sec^2/in
    {3, 1, {1}, {0.00571014715473}},                                        // kg
    {3, 2, {0.001}, {5.71014715e-6}},                                       // g
    {3, 3, {1000}, {5.7101471547327}},                                      // t
    {3, 4, {14.593902937206}, {0.08333333333333}},                          // slug
    {3, 5, {175.12683524648}, {1}},                                         // lbf-sec^2/in
    {3, 6, {0.45359237}, {0.00259007918096}},                               // lbm
    {3, 7, {9.80665}, {0.05599741459496}},                                  // kgf-sec^2/m
    {3, 8, {0.00980665}, {5.599741459e-5}},                                 // kgf-sec^2/mm; by this name it should be 9806.65 kg
    {3, 9, {1000}, {5.7101471547327}},                                      // Mg
    // time in seconds
    {6, 2, {60}, {60}},                                                     // min
    {6, 3, {3600}, {3600}},                                                 // hour
    // angle in degrees
    {7, 1, {57.295779513082}, {57.295779513082}},                           // radian
    // temperature in C or F
    {18, 1, {1}, {1.8000000000002, 32.000000000003}},                       // C
    {18, 2, {0.55555555555556, -17.777777777778}, {1}},                     // F
    {18, 3, {1, -273.15}, {1.8, -459.67}},                                  // K
    {18, 4, {0.55555555555556, -273.15}, {1, -459.67}},                     // R
};

}  // namespace

double from_base_unit(double stored, bool inches, int quantity, int unit, double add, double factor) {
    if (unit == custom_unit) {
        bool is_kept = quantity < 0 || quantity > last_quantity || (quantity == strain && !inches) || factor == 0;
        return is_kept ? stored : unit_size{factor, add}.from_base(stored);
    }
    for (const unit_row& row : units) {
        if (row.quantity == quantity && row.unit == unit) return (inches ? row.english : row.metric).from_base(stored);
    }
    return stored;
}

}  // namespace voran
