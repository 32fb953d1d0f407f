#pragma once

#include "XDCommon/rows/XDLaunchPoint.h"

// The launch point of the display family: a little more indented, and all of it answers a tap.
class XDisplayLaunchPoint final : public XDLaunchPoint {
public:
    explicit XDisplayLaunchPoint(const Options& options)
        : XDLaunchPoint(options,
                        {.dotIndent = 5, .headingIndent = 10, .textIndent = 16, .isTextClickable = true}) {}
};
