#pragma once

#include "XDCommon/texts/XDText.h"

// The display family's label needs nothing beyond the toolkit's.
using XDisplayItemText = XDText;
