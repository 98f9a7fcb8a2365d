/*
 * Lets eight threads use the library at the same time, on one shared document and on documents of
 * their own. run_in_threads starts the work in all threads together and returns when the last has
 * ended, so opening before it and closing behind it need no lock. Besides the expectations, the
 * tests depend on running through without a crash or a hang, and a tool that watches for data
 * races can see more in them.
 */
#include "assembly/made_assembly.h"
#include "part/document.h"
#include "reader/text.h"
#include "support/ask.h"
#include "support/samples.h"
#include "voran/voran.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <latch>
#include <set>
#include <thread>

namespace voran {
namespace {

// part_files lists as many files, and open_documents_of_their_own expects the numbers 1 to 8, so
// these must change together.
constexpr int thread_count = 8;

// Runs the same work in all threads at once.
template <class Work> void run_in_threads(Work work) {
    // Holds each thread until all eight have arrived, so that the work overlaps. It stands before
    // the threads because they are destroyed, and so joined, first; the latch and the work outlive
    // their use.
    std::latch start(thread_count);
    std::vector<std::jthread> threads;
    threads.reserve(thread_count);
    for (int number = 0; number < thread_count; number++) {
        // The number is copied, as the loop goes on changing it while the threads start.
        threads.emplace_back([&, number] {
            start.arrive_and_wait();
            work(number);
        });
    }
}

// Eight part files, assemblies among them where samples are there.
std::vector<std::string> part_files() {
    std::vector<std::string> files = {
        sample("nx4.0/kicad-packages3D-source/L_Bourns-SRU8028_8.0x8.0mm.prt"),
        sample("nx7.5/Adapt-To-Write/assembly2.prt"),
        sample("nx8.5/CADproject/Assembly_new.prt"),
        sample("nx9.0/kassenautomat.CAD/muenzausgabe-komplett.prt"),
        sample("nx10.0/ChrisBox/Nut_ISO_4032_M3.prt"),
        sample("nx11.0/ProyectoDinamica/Project.prt"),
        sample("nx12.0/ErgonomicVerticalKeyboard/ASM_Key.prt"),
        sample("nx1872/cd2024/組合.prt"),
    };
    // A missing sample is an empty path. Replacing it keeps the list at eight, so each thread has
    // a file by its number, though several may get the same one.
    std::ranges::replace(files, "", "examples/bracket.prt");
    return files;
}

TEST(threads, share_a_document) {
    for (const std::string& file : part_files()) {
        VORAN::OpenFile(wide(file).c_str(), VORAN_LOAD_COMPONENT_PARTS, nullptr, nullptr);
        run_in_threads([&](int) { EXPECT_TRUE(ask_document(0)) << file; });
        VORAN::Terminate();
    }
}

TEST(threads, load_and_activate_while_others_ask) {
    part_folder folder;
    part_writer damaged;
    // These 100 zero bytes take the place of the store's objects, as bytes returns data unchanged.
    damaged.store(1).data.resize(100);
    folder.write("damaged.prt", damaged);
    folder.write("box.prt", {{"damaged.prt"}});
    folder.write("top.prt", {{"box.prt"}, {"damaged.prt"}});
    folder.open("top.prt");
    // Three although damaged.prt is used twice: it counts as one part. The indexes below rely on
    // this number.
    ASSERT_EQ(VORAN::GetNumOfAllParts(1), 3);
    run_in_threads([](int number) {
        for (int i = 0; i < 20; i++) {
            UG_PART* part = VORAN::GetPartByIndex(i % 3, 1);
            // Thread 0 switches the active document, threads 1 to 3 load, and 4 to 7 ask. In 20
            // rounds the index i % 3 brings each of them to all three parts several times.
            if (number == 0) VORAN::SetActiveDocument(i % 2);
            else if (number < 4 && part) part->Load(VORAN_LOAD_COMPONENT_PARTS);
            else if (part) ask_part(*part), ask_document(1);
        }
    });
}

TEST(threads, ask_while_components_arrive) {
    part_folder folder;
    folder.write("bolt.prt", part_writer{});
    folder.write("box.prt", {{"bolt.prt", 1}, {"bolt.prt", 2}}, part_writer{.saves = {{100, "NX 12.0.0.27", "user"}}});
    folder.write("top.prt", {{"box.prt", 10, {{"bolt.prt", 11}}}, {"bolt.prt", 5}});
    std::vector<std::string> files = part_files();
    // An assembly with nested components, so that there is a tree to load even where no samples
    // are.
    files.push_back((folder.path / "top.prt").string());
    for (const std::string& file : files) {
        VORAN::OpenFile(wide(file).c_str(), VORAN_LOAD_STRUCTURE_ONLY, nullptr, nullptr);
        run_in_threads([&](int number) {
            UG_PART* part = VORAN::GetRootPart(0);
            // Threads 0 and 4 load the components while the other six count parts. The file was
            // opened with its structure only, so that this loading is left for the threads.
            if (number % 4 == 0 && part) part->Load(VORAN_LOAD_COMPONENT_PARTS);
            else VORAN::GetNumOfAllParts(0);  // while the tree is built again
            EXPECT_TRUE(ask_document(0)) << file;
        });
        VORAN::Terminate();
    }
}

TEST(threads, open_documents_of_their_own) {
    std::vector<std::string> files = part_files();
    // Each thread writes only its own element, so the array needs no lock. A number that is never
    // set stays 0 and fails the comparison.
    std::array<std::int32_t, thread_count> numbers{};
    run_in_threads([&](int i) {
        VORAN::OpenFile(wide(files[static_cast<std::size_t>(i)]).c_str(), VORAN_LOAD_COMPONENT_PARTS, nullptr,
                        &numbers[static_cast<std::size_t>(i)]);
    });
    // Which thread gets which number is left open, so they are compared as a set; a number given
    // twice would leave it with fewer than eight.
    EXPECT_EQ(std::set<std::int32_t>(numbers.begin(), numbers.end()), (std::set<std::int32_t>{1, 2, 3, 4, 5, 6, 7, 8}));
    VORAN::Terminate();
}

TEST(threads, read_parts_of_their_own) {
    std::vector<std::string> files = part_files();
    run_in_threads([&](int i) {
        // The document belongs to this thread alone and ends with its work, so what the threads
        // still share is what lies behind the documents.
        ug_document document(i + 1);
        document.set_active(true);
        document.open(files[static_cast<std::size_t>(i)], VORAN_LOAD_COMPONENT_PARTS);
        ug_part* part = document.root_part();
        // A failed assertion leaves only this lambda; the other threads go on.
        ASSERT_TRUE(part) << files[static_cast<std::size_t>(i)];
        ask_part(*part->answers());
        ask_all_objects(*part);
    });
}

}  // namespace
}  // namespace voran
