#pragma once

#include "XDCommon/rows/XDCheckbox.h"

// The display family's check box needs nothing beyond the toolkit's.
using XDisplayCheckboxOption = XDCheckbox;
