#include "display/dialogs/text/TextEntry.h"

#include <algorithm>

#include "XDCommon/buttons/XDButton.h"
#include "base/Notices.h"
#include "base/text/utilsString.h"
#include "base/text/validate.h"
#include "base/tr.h"

TextEntry::TextEntry(const Options& options) {
    constexpr double rim = 5, buttonRoom = 30;
    const ui::Size size{options.width, options.kind == lines ? 80. : 34.};
    const bool isClearable = options.kind == clearableLine;
    add(ui::box({.at = {0, 0, ui::TopLeft}, .size = size, .corner = 4, .fill = "GRAY"}));

    ui::InputOptions input{.at = {rim, rim, ui::TopLeft},
                           .size = {size.w - 2 * rim - (isClearable ? buttonRoom : 0), size.h - 2 * rim},
                           .text = options.text,
                           .lines = options.kind == lines,
                           .keyboard = options.inputType};
    if (options.maxLength)
        input.onChange = [this, limit = *options.maxLength](const std::string&) { keepWithin(limit); };
    if (options.onReturn)
        input.onReturn = [onReturn = options.onReturn] {
            ui::clearFocus();
            onReturn();
        };
    input_ = add(ui::input(std::move(input)));

    if (!isClearable) return;
    const auto clear = [this] {
        input_->text("");
        focus();
    };
    appendItem(XDButton::getButton("DELETE", clear), {.x = size.w - 33, .y = 1});
}

std::string TextEntry::getText() const {
    return utilsString::trim(input_->text());
}

std::optional<double> TextEntry::getNumber() const {
    std::string text = getText();
    std::ranges::replace(text, ',', '.');
    return numberIn(text);
}

void TextEntry::keepWithin(std::size_t maxLength) {
    const std::string text = input_->text();
    if (text.size() <= maxLength) return;
    input_->text(std::string(validate::cutTo(text, maxLength)));
    notices().playSound("badMove");
    notices().transientWarning(tr("warning_maxLength", maxLength), 0, true);
}
