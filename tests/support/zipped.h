#pragma once

#include <zip.h>

#include <fstream>
#include <iterator>
#include <utility>
#include <vector>

#include "support/TemporaryFolder.h"

// The name of each file and its content.
using ZippedFiles = std::vector<std::pair<std::string, std::string>>;

// An archive as a server would send it.
inline std::string zipped(const ZippedFiles& files) {
    const TemporaryFolder folder;
    const std::string path = folder.path / "pack.zip";
    zip_t* zip = zip_open(path.c_str(), ZIP_CREATE, nullptr);
    for (const auto& [name, content] : files)
        zip_file_add(zip, name.c_str(), zip_source_buffer(zip, content.data(), content.size(), 0),
                     ZIP_FL_ENC_RAW);
    if (zip_close(zip) != 0) throw Error("no archive");
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}
