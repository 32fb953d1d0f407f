#include "XDCommon/lists/XDClipped.h"

namespace {

constexpr double rim = 1;

Box boxOf(const XDClipped::Options& options) {
    Box box = options.box.withWidth(options.maxWidth.value);
    box.maxHeight = options.maxHeight.value;
    return box;
}

}  // namespace

XDClipped::XDClipped(Options options)
    : XD(boxOf(options), {.clip = ui::Size{options.maxWidth + 2 * rim, options.maxHeight + 2 * rim}}),
      content_(add(std::make_shared<XD>())) {
    content_->moveTo(rim, rim);
}
