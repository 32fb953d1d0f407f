/*
 * Shows one person as a row with picture, name and a mark, and dims the picture and name while the
 * person is unmarked. render() draws those two into the render group, and renderComplete() then
 * adds the mark and sets the opacity at once. After that setMarked() swaps the mark and fades the
 * content to its new opacity.
 */
#include "social/coach/XDPickerItemUserSelectable.h"

#include "XDCommon/texts/XDText.h"
#include "XDCommon/texts/oneLine.h"
#include "display/items/XDisplayUserProfileMedia.h"
#include "model/people/XLogicUser.h"
#include "platform/transitions.h"

namespace {

constexpr double unmarkedAlpha = .4, markSize = 20;

}  // namespace

XDPickerItemUserSelectable::XDPickerItemUserSelectable(const Uuid& shown, bool isMarked,
                                                       const Options& options)
    : XDPickerItem(options), user(shown), isMarked_(isMarked) {}

void XDPickerItemUserSelectable::setMarked(bool isMarked) {
    isMarked_ = isMarked;
    // Before rendering, storing the flag is enough, since renderComplete() reads it.
    if (state() != State::Rendered) return;
    drawMark();
    // A running fade is stopped first, or two quick taps would leave two fades pulling at the same
    // opacity.
    scope_.cancel(fade_);
    fade_ = ui::to(scope_, renderGroup(), {.alpha = isMarked ? 1 : unmarkedAlpha, .ms = 300});
}

void XDPickerItemUserSelectable::render() {
    const auto shown = XLogicUser::fetchIfExists(user);
    if (!shown) return;
    const double side = maxHeight() - 8;
    renderGroup().appendItem<XDisplayUserProfileMedia>(
        {.profileMediaUUID = shown->getProfileMediaUUID(), .size = side}, {.x = 4, .y = 4});
    // In a row 300 wide the name gets 300 - 50 - 20 - 12 = 218 and ends by 268, while the mark
    // starts at 274.
    renderGroup().appendItem<XDText>({.text = oneLine(shown->getDisplayString()),
                                      .x = 50,
                                      .y = maxHeight() / 2 - 10,
                                      .font = BoldFontName,
                                      .fontSize = 16,
                                      .scalingToWidthX = maxWidth() - 50 - markSize - 12,
                                      .leeway = {.height = 30, .isName = true}});
}

void XDPickerItemUserSelectable::renderComplete() {
    drawMark();
    setContentAlpha(isMarked_ ? 1 : unmarkedAlpha);
}

// It never pales, so that an unmarked person does not look disabled.
void XDPickerItemUserSelectable::drawMark() {
    if (mark_) mark_->remove();
    mark_ = add(ui::image({.file = {isMarked_ ? "icons/checkMark.png" : "icons/checkmarkEmpty.png"},
                           .at = {maxWidth() - 6, maxHeight() / 2, ui::Right},
                           .size = {{markSize, markSize}}}));
}
