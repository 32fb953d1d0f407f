#pragma once

#include <optional>
#include <string>

// The name of a built-in row: the text of its key, or its stored English name if there is no such text.
std::string builtInName(const std::optional<std::string>& langKey, const std::string& name);

// Translates names that the app stores in English, such as "End-Set #2" and those of stations. Any other name
// is returned unchanged.
std::string translatedName(const std::string& stored);

// Whether the app has proposed this name, and not the archer: "Event #12", "New Location".
bool isProposedName(const std::string& shown);
