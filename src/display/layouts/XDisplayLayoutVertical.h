#pragma once

#include "XDCommon/layouts/XDLayoutVertical.h"

// The display family's column needs nothing beyond the toolkit's.
using XDisplayLayoutVertical = XDLayoutVertical;
