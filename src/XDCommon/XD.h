#pragma once

#include "XDCommon/Component.h"

// Most components derive from `Component` by this short name.
using XD = Component;
