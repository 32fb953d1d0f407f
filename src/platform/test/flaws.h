#pragma once

#include <string>
#include <vector>

namespace test {

// A sentence for each thing in front that is hard to read or to reach.
std::vector<std::string> findFlaws();

}  // namespace test
