#pragma once

#include "XDCommon/rows/XDRadioButton.h"

// The display family's radio needs nothing beyond the toolkit's.
using XDisplayItemRadio = XDRadioButton;
