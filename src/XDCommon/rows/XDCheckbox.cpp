#include "XDCommon/rows/XDCheckbox.h"

#include "XDCommon/rows/inside/switchRow.h"
#include "XDCommon/rows/switchTitle.h"
#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/fonts.h"
#include "base/Notices.h"
#include "platform/transitions.h"

XDCheckbox::XDCheckbox(const Options& options) : XD(options.box.withWidth(options.maxWidth)) {
    const double left = options.icon.empty() ? 0 : add(switchRow::icon(options.icon))->size().w + 4;
    const auto pressed = [this, options] {
        if (options.isLocked)
            snapBack(options.isChecked, options.isLockedWarning);
        else if (options.stateChangeCallback)
            options.stateChangeCallback();
    };
    const ui::SwitchOptions toggle{.at = {left, 0, ui::TopLeft}, .on = options.isChecked, .onPress = pressed};
    cbox_ = add(ui::toggle(toggle));
    cbox_->name = options.title;

    title_ = add(ui::text({.text = oneLine(options.title),
                           .at = {left + 38, cbox_->size().h / 2, ui::Left},
                           .font = BoldFontName,
                           .fontSize = 13,
                           .color = "BLACK"}));
    squeeze(*title_, switchRow::titleWidth(box()) - left, {.height = cbox_->size().h, .isName = true});

    const double from = left + cbox_->size().w, to = title_->get(ui::Prop::X) + title_->extent().w;
    add(switchTitleArea(cbox_, toggle, {from, 0}, to - from))->toBack();
}

void XDCheckbox::setTextAlpha(double alpha) {
    scope_.cancel(textFade_);
    if (title_->get(ui::Prop::Alpha) != alpha)
        textFade_ = ui::to(scope_, *title_, {.alpha = alpha, .ms = 300});
}

void XDCheckbox::snapBack(bool isChecked, const std::string& warning) {
    cbox_->on(isChecked);
    refuse(warning);
}
