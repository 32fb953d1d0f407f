#pragma once

#include "XDCommon/Component.h"

// The base of the toolkit's components and of most of the app's own. It needs nothing beyond the common base.
using XD = Component;
