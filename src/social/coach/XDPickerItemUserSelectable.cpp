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
    if (state() != State::Rendered) return;
    mark_->visible(isMarked);
    scope_.cancel(fade_);
    fade_ = ui::to(scope_, renderGroup(), {.alpha = isMarked ? 1 : unmarkedAlpha, .ms = 300});
}

void XDPickerItemUserSelectable::render() {
    const auto shown = XLogicUser::fetchIfExists(user);
    if (!shown) return;
    const double side = maxHeight() - 8;
    renderGroup().appendItem<XDisplayUserProfileMedia>(
        {.profileMediaUUID = shown->getProfileMediaUUID(), .size = side}, {.x = 4, .y = 4});
    renderGroup().appendItem<XDText>({.text = oneLine(shown->getDisplayString()),
                                      .x = 50,
                                      .y = maxHeight() / 2 - 10,
                                      .font = BoldFontName,
                                      .fontSize = 16,
                                      .scalingToWidthX = maxWidth() - 50 - markSize - 12,
                                      .leeway = {.height = 30, .isName = true}});
}

void XDPickerItemUserSelectable::renderComplete() {
    mark_ = renderGroup().add(ui::image({.file = {"icons/checkMark.png"},
                                         .at = {maxWidth() - 6, maxHeight() / 2, ui::Right},
                                         .size = {{markSize, markSize}}}));
    mark_->visible(isMarked_);
    setContentAlpha(isMarked_ ? 1 : unmarkedAlpha);
}
