#pragma once

#include <optional>

#include "base/basics.h"

class XLogicUser;

// The number of arrows in the quiver of the archer's current setup; none: there is no such archer or setup.
std::optional<int> quiverMaxOf(const Ptr<XLogicUser>& archer);
