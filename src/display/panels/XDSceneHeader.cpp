#include "display/panels/XDSceneHeader.h"

#include <algorithm>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/layouts/XDLayoutHorizontal.h"
#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/squeeze.h"
#include "base/edition.h"

namespace {

using Options = XDSceneHeader::Options;

constexpr double gap = 2, buttonPitch = 32 + gap;

constexpr struct {
    std::string_view name;
    ReleaseAction Options::*callback;
} buttons[] = {
    {"BACK", &Options::backCallback},         {"HOME", &Options::homeCallback},
    {"SUBMIT", &Options::submitCallback},     {"SUMMARY", &Options::summaryCallback},
    {"ANALYSIS", &Options::analysisCallback},
};

}  // namespace

XDSceneHeader::XDSceneHeader(const Options& options) : XD(options.box.withWidth(*options.maxWidth)) {
    const double width = options.maxWidth, titleRight = width - 50;
    if (!gCloudEnabled)
        add(ui::image({.file = {options.fubarImage + ".png"},
                       .at = {width, 0, ui::TopRight},
                       .size = ui::Size{44, 44}}))
            ->set(ui::Prop::Alpha, .5);
    maxTitleWidth_ = width - (buttonPitch * addButtons(options) + 80);

    title_ = add(ui::text({.at = {titleRight, 0, ui::TopRight},
                           .font = BoldFontName,
                           .fontSize = 25,
                           .color = "VERY_DARK_ORANGE",
                           .embossed = true}));
    subTitle_ = add(ui::text(
        {.at = {titleRight, 26, ui::TopRight}, .font = BoldFontName, .fontSize = 14, .color = "GRAY_DARK"}));
    setTitleText(options.title);
    setTitleImage(options.titleImage);
    setSubTitleText(options.subTitleText);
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
    return row->getContainedItemsCount();
}

void XDSceneHeader::write(ui::Text& line, const std::string& text) {
    line.visible(!text.empty());
    line.text(oneLine(text));
    squeeze(line, maxTitleWidth_);
    changed();
}

void XDSceneHeader::setTitleImage(const std::string& path) {
    if (titleImage_) std::exchange(titleImage_, nullptr)->remove();
    if (path.empty()) return;
    title_->visible(false);
    const double width = std::clamp(maxTitleWidth_ + 30, 0., 240.);  // smaller where it would cover a button
    titleImage_ = appendItem(ui::image(
        {.file = {path}, .at = {*box().maxWidth - 45, 2, ui::TopRight}, .size = ui::Size{width, width / 6}}));
}

void XDSceneHeader::showSubmitButton(bool isShown) {
    if (submitButton_) submitButton_->visible(isShown);
}

void XDSceneHeader::setArcherUUID(const std::optional<Uuid>& archer) {
    if (profileButton_) profileButton_->setArcherUUID(archer);
}
