#pragma once

#include "XDCommon/layouts/XDLayoutHorizontal.h"

// The display family's row needs nothing beyond the toolkit's.
using XDisplayLayoutHorizontal = XDLayoutHorizontal;
