#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

// Files by their full path. After a failure `errno` holds the system's reason.

std::optional<std::string> readWhole(const std::string& path);

// In one step: whoever reads the file, also after a power cut, finds the old content or the new one. `fill`
// writes the new one to the file that it is given.
bool replaceWhole(const std::string& path, const std::function<bool(const std::string& fresh)>& fill);
bool replaceWhole(const std::string& path, std::string_view content);
