/*
 * Gives each file test a folder that is made along with the fixture and removed with all its
 * contents by the destructor, and helpers that turn names into paths in it and thrown errors into
 * values.
 */
#pragma once

#include "platform/directory.h"
#include "platform/file.h"
#include "support/system.h"

#include <gtest/gtest.h>

namespace voran {

namespace fs = std::filesystem;

inline std::vector<std::byte> as_bytes(std::string_view text) {
    auto bytes = std::as_bytes(std::span(text));
    return {bytes.begin(), bytes.end()};
}

class file_test : public testing::Test {
protected:
    ~file_test() override { fs::remove_all(folder); }
    std::string path(const std::string& name) const { return (folder / path_of(name)).string(); }
    VORAN_ERROR error(const std::string& name) const {
        try {
            // Made only to see whether opening throws; it is gone again at the end of the block.
            file_source file(path(name));
        } catch (VORAN_ERROR e) {
            return e;
        }
        return VORAN_OK;
    }

    fs::path folder = make_folder();
};

}  // namespace voran
