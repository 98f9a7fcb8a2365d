/*
 * Checks error messages and the return to a fresh state through the public functions alone. The
 * second test runs the same steps twice with Terminate between them, so whatever outlives
 * Terminate makes the second round fail.
 */
#include "assembly/made_assembly.h"
#include "voran/voran.h"

#include <gtest/gtest.h>

namespace voran {
namespace {

TEST(facade, explains_errors) {
    EXPECT_STREQ(VORAN::GetErrorMessage(VORAN_NOT_A_PART_FILE), "File is not a valid UG file");
    EXPECT_STREQ(VORAN::GetErrorMessage(VORAN_DOCUMENT_NOT_ACTIVE), "Document is not active");
    // Codes without a message of their own, even negative or far too large ones, get the text for
    // no error.
    for (int code : {0, 31, 37, -1, 1000})
        EXPECT_STREQ(VORAN::GetErrorMessage(static_cast<VORAN_ERROR>(code)), "No Error") << code;
}

// Whatever was opened and set before is gone.
TEST(facade, starts_afresh_after_the_end) {
    part_folder folder;
    folder.write("part.prt", part_writer{});
    folder.write("assembly.prt", {{.file = "part.prt", .x = 1}});
    std::wstring path = wide((folder.path / "assembly.prt").string());
    for (int time = 0; time < 2; time++) {
        EXPECT_EQ(VORAN::GetActiveDocument(), 0);
        EXPECT_EQ(VORAN::GetRootPart(1), nullptr);
        EXPECT_EQ(VORAN::GetRootComponent(1), nullptr);
        EXPECT_EQ(VORAN::GetBom(1), nullptr);
        EXPECT_EQ(VORAN::GetNumOfAllParts(1), 0);
        EXPECT_EQ(VORAN::GetPartByIndex(0, 1), nullptr);
        EXPECT_EQ(VORAN::SetActiveDocument(1), VORAN_OK);
        VORAN::ClearLoadOptions();
        VORAN::DeleteMemory(nullptr);

        std::int32_t document = 0;
        EXPECT_EQ(VORAN::OpenFile(path.c_str(), VORAN_LOAD_COMPONENT_PARTS, nullptr, &document), VORAN_OK);
        EXPECT_EQ(document, 1);
        EXPECT_EQ(VORAN::GetActiveDocument(), 1);
        EXPECT_EQ(text_of(VORAN::GetRootComponent(1)), "assembly(part 1)");
        EXPECT_EQ(VORAN::GetNumOfAllParts(1), 2);
        // There are two parts, so 2 is the first index out of range.
        EXPECT_EQ(VORAN::GetPartByIndex(2, 1), nullptr);
        EXPECT_TRUE(VORAN::GetPartByIndex(0, 1)->IsRootPart());
        EXPECT_STREQ(VORAN::GetBom(1)->GetFirstItem()->GetData()->file_name, "part.prt");

        VORAN_COMPONENT_SEARCH_PRIORITY nowhere = VORAN_SEARCH_SEARCH_PATHS;
        EXPECT_EQ(VORAN::SetComponentSearchPriorities(0, &nowhere), VORAN_INVALID_PARAMETER);
        EXPECT_EQ(VORAN::SetComponentSearchPriorities(1, nullptr), VORAN_INVALID_PARAMETER);
        // This setting and the substitution below come after the assembly was read, so they can't
        // change this round. If they outlived Terminate, the next round would search elsewhere for
        // part.prt or get the assembly in its place, and the texts expected above would differ.
        EXPECT_EQ(VORAN::SetComponentSearchPriorities(1, &nowhere), VORAN_OK);
        EXPECT_EQ(VORAN::AssemSubstituteComponent(path.c_str(), L"/missing.prt"), VORAN_FILE_NOT_FOUND);
        EXPECT_EQ(VORAN::AssemSubstituteComponent(wide((folder.path / "part.prt").string()).c_str(), path.c_str()), VORAN_OK);
        VORAN::Terminate();
    }
}

}  // namespace
}  // namespace voran
