/*
 * Makes a folder with a unique name under the system's temporary path, and removes it with its
 * contents; two copies would delete the same folder, so there are none.
 */
#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>
#include <system_error>

#include "base/Error.h"

class TemporaryFolder {
public:
    TemporaryFolder() {
        std::string name = (std::filesystem::temp_directory_path() / "archer-XXXXXX").string();
        if (!mkdtemp(name.data())) throw Error("no temporary folder: " + name);
        path = name;
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    ~TemporaryFolder() {
        /* With an error code, remove_all reports a failure without throwing from the destructor. */
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    std::filesystem::path path;
};
