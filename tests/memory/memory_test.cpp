#include "assembly/made_assembly.h"
#include "support/ask.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <new>

namespace {

std::size_t in_use = 0;       // blocks that were not freed yet
std::size_t left = SIZE_MAX;  // allocations before the one that fails

}  // namespace

void* operator new(std::size_t size) {
    void* memory = left-- == 0 ? nullptr : std::malloc(size + 1);
    if (!memory) throw std::bad_alloc();
    in_use++;
    return memory;
}
void* operator new(std::size_t size, const std::nothrow_t&) noexcept try {
    return operator new(size);
} catch (const std::bad_alloc&) {
    return nullptr;
}
void operator delete(void* memory) noexcept {
    if (memory) in_use--;
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept { operator delete(memory); }

namespace voran {
namespace {

// Does the work again and again. Each time a later allocation fails, until none does. An exception that leaves it ends the test.
template <class Work> void fail_each_allocation(Work work) noexcept {
    std::size_t number = 0;
    for (bool failed = true; failed; number++) {
        left = number;
        work();
        failed = std::exchange(left, SIZE_MAX) > SIZE_MAX / 2;
    }
}

void ask_file(const wchar_t* path) {
    std::int32_t count;
    char** names;
    std::uint32_t size;
    char* image;
    VORAN::ValidateUgFile(path);
    VORAN::GetChildDocuments(path, count, names), take_texts(count, names);
    VORAN::GetRefSetNames(path, count, names), take_texts(count, names);
    VORAN::GetPreviewBuffer(path, size, image), VORAN::DeleteMemory(image);
}

// Loads again what failed. The assembly still has the components that it found at first.
void open_file(const wchar_t* path) {
    VORAN::OpenFile(path, VORAN_LOAD_COMPONENT_PARTS, nullptr, nullptr);
    VORAN::GetRootPart(0);
    for (std::int32_t i = VORAN::GetNumOfAllParts(0) - 1; i >= 0; i--)
        if (UG_PART* part = VORAN::GetPartByIndex(i, 0)) part->Load(VORAN_LOAD_COMPONENT_PARTS);
    UG_COMPONENT* root = VORAN::GetRootComponent(0);
    UG_ITERATOR* children = root ? root->GetChildren() : nullptr;
    if (children) ask(UG_COMPONENT::cast(children->GetItem(0)), &UG_COMPONENT::GetReferenceSetName, &UG_COMPONENT::GetPart);
    VORAN::GetBom(0);
}

void ask_document_in_pieces() {
    UG_PART& part = *VORAN::GetRootPart(0);
    auto ask_each = [&](auto ask) {
        fail_each_allocation([&] {
            part.Load(VORAN_LOAD_COMPONENT_PARTS);  // reads again what failed before
            ask();
        });
    };
    ask_each([&] { ask_part(part); });
    ask_each([&] { ask_changes(part); });
    ask_each([&] { ask_components(VORAN::GetRootComponent(0)); });
    for (ug_entity* object : all_objects(part_behind(part))) ask_each([&] { ask_object(*object); });
}

TEST(memory, may_run_out_at_any_time) {
    part_folder folder;
    part_writer bolt;
    bolt.saves = {{1557144000, "NX 12.0.0.27", "anna"}};
    bolt.store(1).add("WireFrame::Line").H().S().D(134, 41).i(0, 0).d(0, 0, 0, 1, 2, 3).c("").attribute("Material", "S235JR");
    folder.write("bolt.prt", bolt);
    folder.write("top.prt", {{"bolt.prt"}});

    for (const std::wstring& file : {wide((folder.path / "top.prt").string()), std::wstring(L"examples/bracket.prt")}) {
        std::size_t before = 0;
        for (int run = 0; run < 2; run++) {  // the first one also makes what the library keeps for good
            before = in_use;
            fail_each_allocation([&] { ask_file(file.c_str()); });
            fail_each_allocation([&] { open_file(file.c_str()), VORAN::Terminate(); });
            open_file(file.c_str());
            ask_document_in_pieces();
            VORAN::Terminate();
        }
        EXPECT_EQ(in_use, before);
    }
}

}  // namespace
}  // namespace voran
