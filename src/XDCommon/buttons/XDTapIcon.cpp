/*
 * Draws a small icon and, if it has help or an action, makes it react to taps: first the help
 * appears as a passing notice, then the action runs.
 */
#include "XDCommon/buttons/XDTapIcon.h"

#include "base/Notices.h"
#include "platform/press.h"
#include "platform/shapes.h"

XDTapIcon::XDTapIcon(Options options) : XD(options.box) {
    icon_ = add(ui::image({.file = {options.iconPath},
                           .at = {0, 0, options.alignY == Position::Bottom ? ui::BottomLeft : ui::TopLeft},
                           .size = ui::Size{options.size, options.size}}));

    const bool hasHelp = !options.tapString.empty() || options.tapStringBuilderCallback;
    // Leaves before a hint or a release handler is set, so the icon stays a mere picture.
    if (options.surpressTap || !(hasHelp || options.tapActionCallback)) return;
    hint = options.tapString;
    // The options are copied into the handler, because the constructor's parameter is gone by the
    // time of a tap. The builder runs at each tap, so its text can follow the current state; a
    // `tapString` takes precedence.
    ui::onRelease(*this, [hasHelp, options] {
        if (hasHelp)
            notices().transientWarning(
                options.tapString.empty() ? options.tapStringBuilderCallback() : options.tapString,
                options.helpDelayMilliseconds);
        if (options.tapActionCallback) options.tapActionCallback();
    });
}
