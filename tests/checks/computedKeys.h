#pragma once

#include <string>
#include <vector>

// The keys of texts that stand nowhere in the sources, because the code puts them together or rows store
// them.
std::vector<std::string> computedKeys();
