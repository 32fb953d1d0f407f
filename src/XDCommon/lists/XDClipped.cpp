/*
 * Clips its content to the asked size plus a rim of one unit all round, and shifts the content
 * group inward by that rim.
 */
#include "XDCommon/lists/XDClipped.h"

namespace {

constexpr double rim = 1;

Box boxOf(const XDClipped::Options& options) {
    Box box = options.box.withWidth(*options.maxWidth);
    box.maxHeight = *options.maxHeight;
    return box;
}

}  // namespace

XDClipped::XDClipped(Options options)
    : XD(boxOf(options), {.clip = ui::Size{options.maxWidth + 2 * rim, options.maxHeight + 2 * rim}}),
      content_(add<XD>({}, {rim, rim})) {}
