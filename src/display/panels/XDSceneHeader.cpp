/*
 * Lays out a row of buttons from the left and fits the title, subtitle or title image into what is
 * left of the strip. The constructor adds the buttons first, because their number decides where
 * the titles may begin. Later changes of either text go through `writeTitles`, which measures both
 * again, since they share one right edge. The submit button is kept with its callback, so that it
 * can be hidden and the return key can press it.
 */
#include "display/panels/XDSceneHeader.h"

#include <algorithm>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/layouts/XDLayoutHorizontal.h"
#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/squeeze.h"
#include "base/edition.h"
#include "base/time/Clock.h"
#include "data/sync/utilsCloudState.h"
#include "model/people/XLogicUser.h"

namespace {

using Options = XDSceneHeader::Options;

// A button of 32 and the gap after it make a pitch of 34.
constexpr double gap = 2, buttonPitch = 32 + gap;
constexpr double badgeRoom = 50, textMargin = 6;
constexpr double titleTop = 3, subTitleTop = 26;

// The order here is the order in the row. A button is added only if its member of `Options` holds
// a callback.
constexpr struct {
    std::string_view name;
    ReleaseAction Options::*callback;
} buttons[] = {
    {"BACK", &Options::backCallback},         {"HOME", &Options::homeCallback},
    {"SUBMIT", &Options::submitCallback},     {"SUMMARY", &Options::summaryCallback},
    {"ANALYSIS", &Options::analysisCallback},
};

}  // namespace

XDSceneHeader::XDSceneHeader(const Options& options)
    : XD(options.box.withWidth(*options.maxWidth)),
      isCornerFree_(gCloudEnabled && !utilsCloudState::hasService() && !options.isCornerTaken),
      submit_(options.submitCallback) {
    const double width = options.maxWidth;
    // The image is 44 wide and fits into `badgeRoom`. The titles keep clear of it, because
    // `isCornerFree_` is false without the cloud.
    if (!gCloudEnabled && !options.isCornerTaken)
        add(ui::image({.file = {options.fubarImage + ".png"},
                       .at = {width, 0, ui::TopRight},
                       .size = ui::Size{44, 44}}))
            ->set(ui::Prop::Alpha, .5);
    // Must be set before the first `writeTitles`, which reads it. Three buttons give 3 * 34 = 102.
    buttonsRight_ = buttonPitch * addButtons(options);

    title_ = add(ui::text({.at = {0, 0, ui::Right},
                           .font = BoldFontName,
                           .fontSize = 25,
                           .align = ui::Align::Right,
                           .color = "VERY_DARK_ORANGE",
                           .embossed = true}));
    subTitle_ = add(ui::text({.at = {0, subTitleTop, ui::TopRight},
                              .font = BoldFontName,
                              .fontSize = 14,
                              .align = ui::Align::Right,
                              .color = "GRAY_DARK"}));
    // Both text nodes must exist by now, as either setter lays out the two together. The image
    // comes last: `setTitleText` would show the title again, and the image's size depends on
    // whether there is a subtitle.
    setTitleText(options.title);
    setSubTitleText(options.subTitleText);
    setTitleImage(options.titleImage);
}

int XDSceneHeader::addButtons(const Options& options) {
    const auto row = appendItem<XDLayoutHorizontal>({.xItemGap = gap}, {.x = gap, .y = gap});
    for (const auto& [name, callback] : buttons) {
        if (!(options.*callback)) continue;
        const auto button = row->appendItem(XDButton::getButton(name, options.*callback));
        if (callback == &Options::submitCallback) submitButton_ = button;
    }
    if (options.profileCallback)
        profileButton_ = row->appendItem<XDProfileButton>(
            {.size = options.profileImageSize, .actionCallback = *options.profileCallback});
    // The profile button counts as well, so it also moves the titles to the right.
    return row->getContainedItemsCount();
}

void XDSceneHeader::setTitleText(const std::string& text) {
    titleText_ = oneLine(text);
    title_->visible(!text.empty());
    writeTitles();
}

void XDSceneHeader::setSubTitleText(const std::string& text) {
    subTitleText_ = oneLine(text);
    subTitle_->visible(!text.empty());
    writeTitles();
}

// Title and subtitle end at the same right edge. If they are long and the corner is free, they reach into it.
void XDSceneHeader::writeTitles() {
    const double width = *box().maxWidth, left = buttonsRight_ + textMargin;
    // With a width of 320 and two buttons, `left` is 68 + 6 = 74. The room is then 320 - 50 - 74 =
    // 196, or 240 if the corner is free.
    const double room = width - (isCornerFree_ ? textMargin : badgeRoom) - left;
    // 34 - 3 = 31 for a title alone, 26 - 3 = 23 above a subtitle.
    const double titleHeight = (subTitleText_.empty() ? buttonPitch : subTitleTop) - titleTop;
    title_->text(titleText_);
    subTitle_->text(subTitleText_);
    squeeze(*title_, room, {.height = titleHeight, .isName = true});
    squeeze(*subTitle_, room, {.height = 20.2, .isName = true});  // two lines of the smallest type

    // Measured after squeezing. At a width of 320 the edge is normally 270; with `left` at 74, a
    // title 230 wide moves it to 304.
    const double right =
        std::max({width - badgeRoom, left + title_->extent().w, left + subTitle_->extent().w});
    title_->set(ui::Prop::X, right);
    // The title is anchored at the middle of its right side, so Y is the centre of its space: 18.5
    // alone, 14.5 above a subtitle.
    title_->set(ui::Prop::Y, titleTop + titleHeight / 2);
    subTitle_->set(ui::Prop::X, right);
    changed();
}

void XDSceneHeader::setTitleImage(const std::string& path) {
    if (titleImage_) std::exchange(titleImage_, nullptr)->remove();
    if (path.empty()) return;
    title_->visible(false);
    // The image is six times as wide as high. Above a subtitle it is at most 138 by 23, and from
    // its top at 2 it ends at 25, just short of 26.
    const double widest = subTitleText_.empty() ? 240 : 6 * (subTitleTop - titleTop);  // to stay above it
    // The lower bound keeps the size from turning negative where the buttons fill a narrow strip.
    const double width = std::clamp(*box().maxWidth - buttonsRight_ - badgeRoom, 0., widest);
    titleImage_ = appendItem(ui::image(
        {.file = {path}, .at = {*box().maxWidth - 45, 2, ui::TopRight}, .size = ui::Size{width, width / 6}}));
}

void XDSceneHeader::showSubmitButton(bool isShown) {
    if (submitButton_) submitButton_->visible(isShown);
}

bool XDSceneHeader::handleReturnKey() {
    // False leaves the key to others, so a hidden button cannot be pressed by it.
    if (!submitButton_ || !submitButton_->visible()) return false;
    // The callback gets the same kind of event as from a finger that lifts off the button.
    // `submit_` cannot be empty here, as the button exists only if the callback was given.
    submit_({.phase = ui::Phase::Ended, .ms = Clock::ms(), .target = submitButton_.get()});
    return true;
}

void XDSceneHeader::setArcherUUID(const std::optional<Uuid>& archer) {
    if (profileButton_) profileButton_->setArcherUUID(archer);
}

void XDSceneHeader::tellWhose(const Uuid& archer) {
    setArcherUUID(archer);
    setSubTitleText(nameUnlessOwn(archer));
}

std::string XDSceneHeader::nameUnlessOwn(const Uuid& archer) {
    // The name is empty for the user and also for an archer who is not found. `tellWhose` then
    // hides the subtitle.
    const auto other = archer == db().currentUserUUID ? nullptr : XLogicUser::fetchIfExists(archer);
    return other ? other->getDisplayString() : "";
}
