/*
 * Draws a person's profile picture, inset by 2 on each side, and passes selection on to that
 * picture. render() looks the person up by id each time and sets picture_, which the two selection
 * hooks then use, so they need a rendered tile. derender() drops the pointer again.
 */
#include "social/coach/XDPickerItemUserProfile.h"

#include "base/tr.h"
#include "display/items/XDisplayUserProfileMedia.h"
#include "model/people/XLogicUser.h"
#include "platform/widgets.h"

XDPickerItemUserProfile::XDPickerItemUserProfile(const Tile& tile)
    : XDPickerItem({.maxWidth = tile.side, .maxHeight = tile.side, .style = styles::grayCard}),
      user(tile.user),
      close_(tile.onCloseCallback) {}

void XDPickerItemUserProfile::render() {
    const auto shown = XLogicUser::fetchIfExists(user);
    // An id with no user still gives a tile, without a media id and with an empty name.
    picture_ = renderGroup().appendItem<XDisplayUserProfileMedia>(
        {.profileMediaUUID = shown ? shown->getProfileMediaUUID() : std::nullopt,
         .size = maxWidth() - 4,
         .name = shown ? shown->getDisplayString() : "",
         .isSelectable = true},
        {.x = 2, .y = 2});
    // Without a callback there is no button.
    if (!close_) return;
    const auto cross = renderGroup().add(ui::button({.at = {maxWidth(), 0, ui::TopRight},
                                                     .size = {25, 25},
                                                     .image = {"icons/close.png"},
                                                     .onRelease = [this](ui::Node&) { close_(*this); }}));
    cross->name = "CLOSE";
    cross->hint = tr("button_close");
    cross->overlapsOnPurpose = true;
    cross->set(ui::Prop::Alpha, .8);
}

void XDPickerItemUserProfile::_assertionsForSelected() {
    picture_->setSelected(true);
}

void XDPickerItemUserProfile::_deassertionsForSelected() {
    picture_->setSelected(false);
}
