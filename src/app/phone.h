#pragma once

#include <string>

// The kind of phone that the app runs on.
std::string gOSType();  // "ios", "android", "simulator"
bool gIsSimulator();
bool isHd();  // two or more pixels a canvas unit
