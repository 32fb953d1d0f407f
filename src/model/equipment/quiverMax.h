#pragma once

#include <optional>

#include "base/basics.h"

class XLogicUser;

// How many arrows are in the quiver of the archer's current setup; none: there is no such archer or setup.
std::optional<int> quiverMaxOf(const Ptr<XLogicUser>& archer);
