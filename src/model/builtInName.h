#pragma once

#include <optional>
#include <string>

// What a built-in row is called: the text of its key, or its stored English name when there is no such text.
std::string builtInName(const std::optional<std::string>& langKey, const std::string& name);
