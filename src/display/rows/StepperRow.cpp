/*
 * Puts a stepper beside a text: a press calls the owner's step and then asks its text callback for
 * the new words.
 */
#include "display/rows/StepperRow.h"

#include "platform/widgets.h"

StepperRow::StepperRow(Options options) : options_(std::move(options)) {
    const auto pressed = [this](int direction) {
        options_.step(direction);
        showText();
    };
    const auto stepper =
        add(ui::stepper({.at = {0, 0, ui::TopLeft}, .repeatMs = options_.repeatMs, .onPress = pressed}));
    stepper->name = options_.name;
    height_ = stepper->size().h;

    const double left = stepper->size().w + 8;
    text_ = appendItem<XDText>({.width = options_.maxWidth - left, .font = BoldFontName, .fontSize = 13},
                               {.x = left});
    showText();
}

void StepperRow::showText() {
    text_->setText(options_.text());
    // Measured after setText, because the new text may wrap differently. One taller than the
    // stepper starts at 0, not above the row.
    text_->set(ui::Prop::Y, std::max(0., (height_ - text_->measure().h) / 2));
}
