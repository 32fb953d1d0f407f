#include "app/Toast.h"

#include "app/look/fonts.h"
#include "base/tr.h"
#include "platform/press.h"
#include "platform/screen.h"
#include "platform/transitions.h"

namespace app {

namespace {

constexpr double padding = 6;
constexpr double aboveText = 12.5, belowText = 5.5;  // the hint stands above
constexpr double fadeMs = 2000;

// Between the buttons of a header and the badge of the cloud.
constexpr double titleWidth = 128, badgeRoom = 50;

ui::Rect placeOf(const Toast::Options& options) {
    const ui::Area screen = ui::screen();
    constexpr double width = 280, belowScreenTop = 30;
    if (options.isOnTitle)
        return {screen.left + screen.width - badgeRoom - titleWidth, screen.top + 1, titleWidth, 0};
    return {screen.left + (screen.width - width) / 2, screen.top + belowScreenTop + options.yOffset, width,
            0};
}

}  // namespace

Toast::Toast(const Options& options) {
    const ui::Rect place = placeOf(options);
    set(ui::Prop::X, place.x + place.w / 2);
    set(ui::Prop::Y, place.y);
    name = "TOAST";
    overlapsOnPurpose = true;
    const auto message = ui::text({.text = options.message,
                                   .at = {0, aboveText, ui::Top},
                                   .font = NormalFontName,
                                   .fontSize = 11,
                                   .width = place.w - 2 * padding,
                                   .color = "WHITE"});
    add(ui::box({.at = {0, 0, ui::Top},
                 .size = {place.w, aboveText + message->size().h + belowText},
                 .corner = 3,
                 .fill = options.isWarning ? "RED_DARK" : "GRAY_DARK",
                 .line = "BLACK",
                 .lineWidth = 2}));
    add(message);
    add(ui::text({.text = tr("tapToDismiss"),
                  .at = {place.w / 2 - 4, 2, ui::TopRight},
                  .font = ItalicFontName,
                  .fontSize = 9,
                  .color = "GRAY"}));

    ui::onRelease(*this, [this] { remove(); }, {ui::Press::OnIt});
    ui::to(scope_, *this,
           {.alpha = 0, .ms = fadeMs, .delay = double(options.delay), .done = [this] { remove(); }});
}

}  // namespace app
