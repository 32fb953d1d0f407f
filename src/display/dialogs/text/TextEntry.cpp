/*
 * Draws a plate with a text input on it and limits what the input takes in. The constructor passes
 * the caller's callbacks on to the input and adds `admit`, which gets the coming text and the rest
 * of the text and returns the part to keep. The limit counts bytes, but the warning counts
 * characters. `admit` is bound to a plain `this`, so the input must not call it once the entry is
 * gone.
 */
#include "display/dialogs/text/TextEntry.h"

#include <algorithm>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/texts/oneLine.h"
#include "base/Notices.h"
#include "base/text/utilsString.h"
#include "base/text/validate.h"
#include "base/tr.h"

namespace {

// The limit is in bytes, and an accented letter takes two. So the warning counts what was kept.
std::ptrdiff_t charactersIn(std::string_view text) {
    // In UTF-8 the bytes 10xxxxxx continue a character, so only the others are counted.
    return std::ranges::count_if(text, [](char byte) { return (byte & 0b1100'0000) != 0b1000'0000; });
}

}  // namespace

TextEntry::TextEntry(const Options& options) : options_(options) {
    constexpr double rim = 5, buttonRoom = 30;
    const ui::Size size{options.width, options.kind == lines ? 80. : 34.};
    const bool isClearable = options.kind == clearableLine;
    add(ui::box({.at = {0, 0, ui::TopLeft}, .size = size, .corner = 4, .fill = options.backing}));

    // The rim is taken off on both sides, and the button's room only if there is one: a width of
    // 300 leaves 260 with the button and 290 without.
    input_ = add(ui::input({.at = {rim, rim, ui::TopLeft},
                            .size = {size.w - 2 * rim - (isClearable ? buttonRoom : 0), size.h - 2 * rim},
                            .text = options.text,
                            .purpose = options.purpose,
                            .lines = options.kind == lines,
                            .isProposal = options.isProposal,
                            .keyboard = options.inputType,
                            .onBegan = options.onBegan,
                            .onEnded = options.onEnded,
                            .onReturn = options.onReturn,
                            .onChange = options.onChange,
                            .admit = std::bind_front(&TextEntry::admit, this)}));
    if (options.kind == lines) input_->name = "COMMENT";

    if (!isClearable) return;
    const auto clear = [this] {
        input_->clear();
        focus();
    };
    appendItem(XDButton::getButton("DELETE", clear, {.keys = ui::Press::Nothing}),
               {.x = size.w - 33, .y = 1});
}

std::string TextEntry::getText() const {
    return utilsString::trim(input_->text());
}

// A pasted name may have line breaks.
std::string TextEntry::admit(const std::string& coming, const std::string& rest) const {
    const std::string text = options_.kind == lines ? coming : oneLine(coming);
    // Without a limit this is the greatest `size_t`, so the text passes whole.
    const std::size_t limit = options_.maxLength.value_or(text.npos);
    if (rest.size() + text.size() <= limit) return text;
    // `min` keeps the unsigned subtraction from wrapping round. With a limit of 10, a rest of 7
    // leaves 3 bytes, and a rest of 12 leaves 0.
    const std::string part(validate::cutTo(text, limit - std::min(limit, rest.size())));
    refuse();
    notices().transientWarning(tr("warning_maxLength", charactersIn(rest + part)), 0, true);
    return part;
}
