#include "XDCommon/layouts/XDLayout.h"

#include "base/Error.h"
#include "platform/transitions.h"

using toolkit::Padding;

namespace {

Padding paddingOf(const Box& box, const Padding& frame) {
    return {box.padLeft.value_or(frame.left), box.padRight.value_or(frame.right),
            box.padTop.value_or(frame.top), box.padBottom.value_or(frame.bottom)};
}

}  // namespace

XDLayout::XDLayout(Options options)
    : XD(std::move(options.box)),
      padding_(paddingOf(box(), options.frameStyle.padding)),
      borderColor_(options.frameStyle.linePaint()) {
    if (options.frameStyle.hasBox()) borderBox_ = add(options.frameStyle.box());
}

double XDLayout::availableContentWidth() const {
    if (!box().maxWidth) throw Error("A layout without 'maxWidth' is asked for its available width");
    return *box().maxWidth - padding_.left - padding_.right;
}

double XDLayout::availableContentHeight() const {
    if (!box().maxHeight) throw Error("A layout without 'maxHeight' is asked for its available height");
    return *box().maxHeight - padding_.top - padding_.bottom;
}

void XDLayout::setBorderColor(ui::Paint color) {
    borderColor_ = color;
    if (borderBox_) borderBox_->line(color);
}

void XDLayout::setBorderSize(double size) {
    if (borderBox_) borderBox_->line(borderColor_, size);
}

void XDLayout::setBackgroundColor(ui::Paint color) {
    if (borderBox_) borderBox_->fill(color);
}

ui::Size XDLayout::measure() const {
    settle();
    return {measured_.w, box().fixedHeight.value_or(measured_.h)};
}

void XDLayout::updatePositions(bool animate) {
    const ui::Size content = sizeOfContent();
    const ui::Size size{box().maxWidth.value_or(content.w + padding_.left + padding_.right),
                        box().maxHeight.value_or(content.h + padding_.top + padding_.bottom)};
    fit(size, size, animate);
}

ui::Size XDLayout::sizeOfContent() {
    if (borderBox_) borderBox_->visible(false);
    const ui::Size content = size();
    if (borderBox_) borderBox_->visible(true);
    return content;
}

void XDLayout::fit(ui::Size measured, ui::Size frameBox, bool animate) {
    measured_ = measured;
    if (!borderBox_) return;
    const std::optional<ui::Size> before = std::exchange(boxSize_, frameBox);
    if (animate && before && before->w == frameBox.w && before->h == frameBox.h) return;
    scope_.cancel(resize_);
    if (animate && before) {
        resize_ =
            ui::to(scope_, *borderBox_,
                   {.width = frameBox.w, .height = frameBox.h, .ms = glideMs, .done = [this] { changed(); }});
    } else {
        borderBox_->set(ui::Prop::Width, frameBox.w);
        borderBox_->set(ui::Prop::Height, frameBox.h);
    }
}
