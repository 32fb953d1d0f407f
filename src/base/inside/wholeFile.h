#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

// Files by their full path. After a failure `errno` holds the system's reason.

std::optional<std::string> readWhole(const std::string& path);

// Replaces a file in one step: also after a power cut it has either the old content or the new one. `fill`
// writes the new content to the path that it is given.
bool replaceWhole(const std::string& path, const std::function<bool(const std::string& fresh)>& fill);
bool replaceWhole(const std::string& path, std::string_view content);
