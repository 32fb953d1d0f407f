#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// Zip archives, by full paths. Both may run beside the loop, and log nothing.
namespace sys {

bool zipFile(const std::string& source, const std::string& archive);

// Into a new folder, which appears whole or not at all; the answer names the files in it. Only regular files
// with safe relative names are taken; with more than `limit` bytes in all, nothing is.
std::optional<std::vector<std::string>> unzipInto(const std::string& folder, const std::string& archive,
                                                  std::uint64_t limit = 500'000'000);

}  // namespace sys
