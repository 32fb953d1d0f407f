#pragma once

#include "XDCommon/layouts/XDLayout.h"

// The display family's plain layout needs nothing beyond the toolkit's.
using XDisplayLayout = XDLayout;
