#pragma once

#include <string>

namespace reports {

// The text under a bar in the archer's language. The cloud service labels its bars in English: "End #3 (12)",
// "Mar 01, 2024". Any other label is returned unchanged.
std::string shownLabel(std::string);

}  // namespace reports
