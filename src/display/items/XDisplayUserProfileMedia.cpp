/*
 * Builds a tile from layers: a black frame, an orange one over it, the picture, and on request a
 * name strip and a close icon. A selectable tile starts pale, and setSelected moves it between its
 * two looks by fading the framed group and the orange frame. A tile that is not selectable opens
 * its picture in a pop-up when tapped. The name and the close icon lie outside the framed group,
 * so they do not turn pale with it.
 */
#include "display/items/XDisplayUserProfileMedia.h"

#include <utility>

#include "XDCommon/media/PictureOrPlaceholder.h"
#include "XDCommon/media/XDisplayShowImage.h"
#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/squeeze.h"
#include "app/Navigation.h"
#include "base/tr.h"
#include "model/journal/XLogicMedia.h"
#include "platform/press.h"
#include "platform/shapes.h"
#include "platform/transitions.h"
#include "platform/widgets.h"

namespace {

constexpr double unselectedTile = .4, tileFadeMs = 300;

// The offset of -2 and the extra 4 leave a rim of 2 on each side: a picture of 50 gets a box of
// 54.
ui::NodeRef tileFrame(double side, ui::Paint color) {
    return ui::box({.at = {-2, -2, ui::TopLeft}, .size = {side + 4, side + 4}, .corner = 2, .fill = color});
}

}  // namespace

XDisplayUserProfileMedia::XDisplayUserProfileMedia(const Options& options) : XDisplayItem(options.box) {
    const double side = options.size;
    name = "PROFILE_TILE";
    framed_ = add(ui::group());
    framed_->add(tileFrame(side, "BLACK"));
    // It has the size of the black frame and is added after it, so its alpha alone decides which
    // colour the rim shows.
    selectedRect_ = framed_->add(tileFrame(side, "BURNT_ORANGE"));
    selectedRect_->set(ui::Prop::Alpha, 0);
    picture_ = framed_->add<PictureOrPlaceholder>({{side, side}});
    updateImage(options.profileMediaUUID);
    if (options.name.empty())
        hint = tr("picture");
    else
        addName(options.name, side);
    if (options.closeCallback) addCloseIcon(options.closeCallback, side);
    if (options.isSelectable)
        framed_->set(ui::Prop::Alpha, unselectedTile);
    else
        enlargeOnTap();
}

void XDisplayUserProfileMedia::updateImage(const std::optional<Uuid>& media) {
    picture_->show(media, {XLogicMedia::unknownMediaFilenameUser});
}

void XDisplayUserProfileMedia::setSelected(bool isSelected) {
    // Stores the new state and stops if it equals the old one, so a repeated call starts no second
    // fade.
    if (std::exchange(isSelected_, isSelected) == isSelected) return;
    if (closeIcon_) closeIcon_->visible(isSelected);
    ui::to(scope_, *framed_, {.alpha = isSelected ? 1 : unselectedTile, .ms = tileFadeMs});
    ui::to(scope_, *selectedRect_, {.alpha = isSelected ? 1 : 0, .ms = tileFadeMs});
}

void XDisplayUserProfileMedia::addName(const std::string& text, double side) {
    const ui::Place foot{side / 2, side, ui::Bottom};
    add(ui::box({.at = foot, .size = {side, 12}, .fill = {"BLACK", .5}}));
    const auto label = add(ui::text({.text = oneLine(text), .at = foot, .fontSize = 10, .color = "WHITE"}));
    label->overlapsOnPurpose = true;
    squeeze(*label, side, {.isName = true});
}

void XDisplayUserProfileMedia::addCloseIcon(std::function<void()> close, double side) {
    closeIcon_ = add(ui::button({.at = {side, 0, ui::TopRight},
                                 .size = {25, 25},
                                 .image = {"icons/close.png"},
                                 .onRelease = [this, close](ui::Node&) {
                                     if (isSelected_) close();
                                 }}));
    closeIcon_->name = "CLOSE";
    closeIcon_->hint = tr("button_close");
    closeIcon_->overlapsOnPurpose = true;
    closeIcon_->set(ui::Prop::Alpha, .8);
    closeIcon_->visible(false);
}

void XDisplayUserProfileMedia::enlargeOnTap() {
    // The picture is asked for its media at the tap, so the pop-up follows a later updateImage.
    ui::onRelease(*this,
                  [this] { nav().popup<XDisplayShowImage>(nav().showing(), {picture_->mediaUUID()}); });
}
