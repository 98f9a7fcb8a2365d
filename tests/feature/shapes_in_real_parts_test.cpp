#include "feature/boolean.h"
#include "feature/feature_record.h"
#include "feature/stored_fields.h"
#include "part/document.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

namespace voran {
namespace {

TEST(shapes_in_real_parts, unite_and_subtract_as_their_record_says) {
    const char* folder = std::getenv("VORAN_SAMPLES");
    if (!folder) GTEST_SKIP() << "VORAN_SAMPLES does not name a folder with part files";
    int count = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".prt") continue;
        ug_document document(1);
        ug_part part(document, entry.path().string(), true);
        if (part.ensure_loaded() != VORAN_OK) continue;
        part.load_family(family::features);
        for (auto* feature : part.read_objects<ug_feature_record>({"FEATURE_RECORD"}, store_kind::features)) {
            auto* boolean = dynamic_cast<with_fields<boolean_fields>*>(feature->parameters.get());
            if (!boolean) continue;
            EXPECT_EQ(boolean->fields.component.operation, feature->tail.relation) << entry.path() << ' ' << feature->index;
            count++;
        }
    }
    EXPECT_GT(count, 20);
}

}  // namespace
}  // namespace voran
