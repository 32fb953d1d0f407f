#include "display/dialogs/text/TextEntry.h"

#include <algorithm>

#include "XDCommon/buttons/XDButton.h"
#include "app/Messages.h"
#include "base/Notices.h"
#include "base/text/utilsString.h"
#include "base/text/validate.h"
#include "base/tr.h"

namespace {

// The limit is in bytes, of which an accented letter takes two: the warning names what was kept.
std::ptrdiff_t charactersIn(std::string_view text) {
    return std::ranges::count_if(text, [](char byte) { return (byte & 0b1100'0000) != 0b1000'0000; });
}

}  // namespace

TextEntry::TextEntry(const Options& options) : options_(options) {
    constexpr double rim = 5, buttonRoom = 30;
    const ui::Size size{options.width, options.kind == lines ? 80. : 34.};
    const bool isClearable = options.kind == clearableLine;
    add(ui::box({.at = {0, 0, ui::TopLeft}, .size = size, .corner = 4, .fill = options.backing}));

    input_ = add(ui::input({.at = {rim, rim, ui::TopLeft},
                            .size = {size.w - 2 * rim - (isClearable ? buttonRoom : 0), size.h - 2 * rim},
                            .text = options.text,
                            .lines = options.kind == lines,
                            .keyboard = options.inputType,
                            .onBegan = options.onBegan,
                            .onEnded = options.onEnded,
                            .onReturn = options.onReturn,
                            .onChange = [this](const std::string&) { edited(); }}));
    if (options.kind == lines) input_->name = "COMMENT";

    if (!isClearable) return;
    const auto clear = [this] {
        input_->text("");
        focus();
        edited();
    };
    appendItem(XDButton::getButton("DELETE", clear), {.x = size.w - 33, .y = 1});
}

std::string TextEntry::getText() const {
    return utilsString::trim(input_->text());
}

void TextEntry::edited() {
    if (const auto limit = options_.maxLength; limit && input_->text().size() > *limit) {
        input_->text(std::string(validate::cutTo(input_->text(), *limit)));
        refuse();
        messages().transientWarning(tr("warning_maxLength", charactersIn(input_->text())), 0, true,
                                    options_.toastOffset);
    }
    if (options_.onChange) options_.onChange(input_->text());
}
