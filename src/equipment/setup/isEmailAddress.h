#pragma once

#include <string>

namespace equipment {

// It catches slips of the finger, no more: something, "@", something, a dot, two letters; and no blank.
bool isEmailAddress(const std::string&);

}  // namespace equipment
