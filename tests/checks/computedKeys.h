#pragma once

#include <string>
#include <vector>

// The keys of texts that are not in the sources, because the code composes them or the database stores them.
std::vector<std::string> computedKeys();
