/*
 * Builds what many screens share: the frame of a popup, the paper, several kinds of titles, the
 * effect of a press and the colours of rows. Nearly all of it is placed by the screen's area,
 * which is read anew at each call, so nothing here keeps a state. Overlay and image titles count
 * from the screen's top edge, whereas the analysis title counts from the origin of its group.
 */
#include "app/look/frames.h"

#include <algorithm>

#include "app/look/covers.h"
#include "app/look/fonts.h"
#include "platform/screen.h"
#include "platform/transitions.h"

using app::Orientation;
using app::RowColor;

namespace {

constexpr double titlePadding = 2;

// What x means depends on the anchor: with Top it is the middle of the title, with TopRight its
// right edge. The size of 300 by 50 keeps the shape of 6 to 1 for which the title is painted, so a
// change of one number needs a change of the other.
ui::NodeRef titleImage(const std::string& path, double x, ui::Anchor anchor) {
    const ui::NodeRef title = ui::image(
        {.file = {path}, .at = {x, ui::screen().top + titlePadding, anchor}, .size = ui::Size{300, 50}});
    title->name = "TITLE";
    return title;
}

// The place is passed on with its anchor, so a caller that gives none gets the default of
// ui::Place, and one that gives Top hangs the text from that point.
std::shared_ptr<ui::Text> titleText(const std::string& text, ui::Place at, double fontSize, ui::Color color) {
    return ui::text({.text = text,
                     .at = at,
                     .font = BoldFontName,
                     .fontSize = fontSize,
                     .color = color,
                     .embossed = true});
}

}  // namespace

// The padding is left free on both sides, so it is taken off twice: on a screen of 360 by 640 a
// padding of 10 gives a panel of 340 by 620. It has to stay below half of the screen's shorter
// side, or no panel remains. The dimming cover is added before the panel, which would otherwise be
// dimmed too. The border is not part of the group: the caller adds it after the content, so that
// it covers the content's edges.
PopupFrame createPopupFrame(double padding) {
    const ui::Size panel{screenSize().w - 2 * padding, screenSize().h - 2 * padding};
    const auto frame = ui::group();
    frame->add(screenCover({"BLACK", .5}));
    frame->add(ui::box({.at = screenCentre(), .size = panel, .corner = 5, .fill = appColors::popupGradient}));
    return {frame, ui::box({.at = screenCentre(),
                            .size = panel,
                            .corner = 5,
                            .fill = "TRANSPARENT",
                            .line = appColors::popupGradient,
                            .lineWidth = 3})};
}

ui::NodeRef createBackground() {
    return screenPicture("backgroundParchment.jpg");
}

ui::NodeRef createTitleImage(const std::string& imageName) {
    return titleImage(imageName, screenCentre().x, ui::Top);
}

// The anchor is the right edge, which ends 10 before that of the screen. The folder is put in
// front here, unlike in createTitleImage, which takes the path as it is.
ui::NodeRef assertTitleImage(ui::Group& view, const std::string& imageName) {
    const ui::Area screen = ui::screen();
    return view.add(titleImage("imgs/" + imageName, screen.left + screen.width - 10, ui::TopRight));
}

// The text is placed 60 below the top of the screen, 2 of padding and 58 more, while a title image
// takes up the room from 2 to 52.
std::shared_ptr<ui::Text> assertOverlayTitle(ui::Group& view, const std::string& text, bool darkLetters,
                                             double fontSize) {
    return view.add(titleText(text, {screenCentre().x, ui::screen().top + titlePadding + 58}, fontSize,
                              darkLetters ? "VERY_DARK_ORANGE" : ui::Color("ORANGE")));
}

// The place is in the group's own coordinates, so the text is centred on the screen when the
// group's origin lies at the screen's left edge. The text has to exist before it can be squeezed,
// because its measured size decides the scale.
std::shared_ptr<ui::Text> assertAnalysisTitle(ui::Group& group, const std::string& text) {
    const auto title = group.add(titleText(text, {screenSize().w / 2, 0, ui::Top}, 22, "BURNT_ORANGE"));
    constexpr double narrowest = .85;  // one that is wider still gets smaller
    // Leaves 20 free on both sides and never enlarges. On a screen 360 wide, a title of 400 gets
    // 320 / 400 = .8, and one of 200 stays at 1. The inner max keeps an empty title, whose width
    // may be 0, from dividing by zero.
    const double fit = std::min(1., (screenSize().w - 40) / std::max(1., title->size().w));
    title->set(ui::Prop::XScale, fit);
    // Down to .85 the letters get narrower but keep their height. Below that the height shrinks as
    // well, so that their shape stays at .85: a fit of .8 gives a height of .8 / .85, about .94.
    title->set(ui::Prop::YScale, std::min(1., fit / narrowest));
    return title;
}

// The node jumps to 1.1 and eases back within half a second. The end is a scale of 1 whatever it
// was before, so the node's normal scale has to be 1. A second press during the animation sets it
// to 1.1 again.
void onPressAnimation(Scope& scope, ui::Node& pressed) {
    for (const ui::Prop scale : {ui::Prop::XScale, ui::Prop::YScale}) pressed.set(scale, 1.1);
    ui::to(scope, pressed, {.xScale = 1, .yScale = 1, .ms = 500, .ease = ui::Ease::OutQuad});
}

// Neighbouring rows differ because the parity of the number decides, while the colour for a
// pressed row is the same for both. Comparing with 0 also puts negative numbers right, as -1 % 2
// is -1 and so counts as odd.
RowColor nextRowColor(int rowNumber) {
    constexpr ui::Rgba even{1, 1, 1, .5}, odd{1, .95, .65, .25}, pressed{0, .5, 0, .5};
    return {rowNumber % 2 == 0 ? even : odd, pressed};
}

// Higher bars count as 20: a bar of 44 gives 20, one of 0 gives 0.
double getRealStatusBarHeight() {
    return std::min(ui::screen().statusBar, 20.);
}

// A screen that is exactly square counts as landscape.
Orientation currentOrientation() {
    return screenSize().h > screenSize().w ? Orientation::Portrait : Orientation::Landscape;
}
