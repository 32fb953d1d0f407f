/*
 * Lays out a switch with a title, and optionally an icon and a subtitle, from left to right. An
 * extra touch area behind the texts extends the switch, so that a press on the words counts too. A
 * locked row puts the switch back and refuses with its warning instead of calling back.
 */
#include "XDCommon/rows/XDCheckbox.h"

#include "XDCommon/rows/inside/switchRow.h"
#include "XDCommon/rows/switchTitle.h"
#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/fonts.h"
#include "base/Notices.h"
#include "platform/transitions.h"

namespace {

constexpr double titleRise = 6, lineDrop = 8;  // from the middle of the box

}  // namespace

XDCheckbox::XDCheckbox(const Options& options) : XD(options.box.withWidth(options.maxWidth)) {
    const double left = options.icon.empty() ? 0 : add(switchRow::icon(options.icon))->size().w + 4;
    const bool hasSubtitle = !options.subtitle.empty();
    // The options are captured by value, because presses come long after the constructor's
    // argument is gone.
    const auto pressed = [this, options] {
        if (options.isLocked)
            snapBack(options.isChecked, options.isLockedWarning);
        else if (options.stateChangeCallback)
            options.stateChangeCallback();
    };
    const ui::SwitchOptions toggle{.at = {left, 0, ui::TopLeft}, .on = options.isChecked, .onPress = pressed};
    cbox_ = add(ui::toggle(toggle));
    cbox_->name = options.title;

    const double middle = cbox_->size().h / 2;
    // Must be set before `setSubtitle` is called below, which squeezes to this width.
    titleWidth_ = switchRow::titleWidth(box()) - left;
    title_ = add(ui::text({.text = oneLine(options.title),
                           .at = {left + 38, middle - (hasSubtitle ? titleRise : 0), ui::Left},
                           .font = BoldFontName,
                           .fontSize = 13,
                           .color = "BLACK"}));
    squeeze(*title_, titleWidth_, {.height = hasSubtitle ? 16 : cbox_->size().h, .isName = true});
    if (hasSubtitle) {
        // Made without a text, so that `setSubtitle` is the one place that fills and squeezes it.
        subtitle_ = add(ui::text({.at = {left + 38, middle + lineDrop, ui::Left},
                                  .font = ItalicFontName,
                                  .fontSize = 10,
                                  .color = "BLACK"}));
        setSubtitle(options.subtitle);
    }

    const double from = left + cbox_->size().w;
    // Measured after the squeezing, so that the area ends where the longer text really does.
    const double text = std::max(title_->extent().w, hasSubtitle ? subtitle_->extent().w : 0);
    const double to = title_->get(ui::Prop::X) + text;
    // With no icon, a box 30 wide and a text of 100, the area runs from 30 to 138. It goes to the
    // back to leave the box on top.
    add(switchTitleArea(cbox_, toggle, {from, 0}, to - from))->toBack();
}

void XDCheckbox::setSubtitle(const std::string& text) {
    subtitle_->text(oneLine(text));
    squeeze(*subtitle_, titleWidth_, {.height = 12});
}

void XDCheckbox::setTextAlpha(double alpha) {
    // A fade still running would pull the title to its old target, so it ends even if no new one
    // is needed.
    scope_.cancel(textFade_);
    if (title_->get(ui::Prop::Alpha) != alpha)
        textFade_ = ui::to(scope_, *title_, {.alpha = alpha, .ms = 300});
}

void XDCheckbox::snapBack(bool isChecked, const std::string& warning) {
    cbox_->on(isChecked);
    refuse(warning);
}
