#pragma once

#include "XDCommon/buttons/XDTapIcon.h"

// The display family's icon needs nothing beyond the toolkit's.
using XDisplayTapIcon = XDTapIcon;
