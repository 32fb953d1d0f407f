#pragma once

#include <optional>
#include <string>

// What a built-in row is called: the text of its key, or its stored English name when there is no such text.
std::string builtInName(const std::optional<std::string>& langKey, const std::string& name);

// A name that the app stores and sends in English, such as "End-Set #2" or that of a station, in the archer's
// language. Any other name comes back as it is.
std::string translatedName(const std::string& stored);

// The app has called it so until the archer has a better name for it: "Event #12", "New Location".
bool isProposedName(const std::string& shown);
