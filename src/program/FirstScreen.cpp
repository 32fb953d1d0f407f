/*
 * Builds a small target game: a face made of circles, a button, and a line of text that counts. A
 * press of the button runs `shoot`, which adds a mark to the face's group, lets it shrink into
 * place and rewrites the count. The marks and the number live as long as the screen and are not
 * stored.
 */
#include "program/FirstScreen.h"

#include <cmath>
#include <numbers>

#include "XDCommon/buttons/XDMenuButton.h"
#include "app/LifeCycle.h"
#include "app/look/fonts.h"
#include "app/look/frames.h"
#include "base/Random.h"
#include "base/tr.h"
#include "platform/transitions.h"

namespace {

constexpr char ink[] = "VERY_DARK_ORANGE";
constexpr ui::Rgba hit{.3, 1, .1};

struct Ring {
    double radius;
    ui::Rgba color;
};
// From the largest to the smallest, since they are added in this order and a later one covers the
// middle of those before it.
constexpr Ring rings[] = {
    {80, {.98, .98, .96}}, {64, {.17, .165, .17}}, {48, {.25, .66, .87}},
    {32, {.93, .25, .23}}, {16, {1, .85, .23}},
};

}  // namespace

FirstScreen::FirstScreen() {
    scope_.keep(lifeCycle().gDontExitOnMenuSuspend());  // unlike a menu it has something to lose: its arrows
    view->add(createBackground());
    view->add(createTitleImage("imgs/menuTitle.png"));
    addFace();
    addButton();
    // Has no text until the first shot.
    count_ = view->add(ui::text({.at = {160, 440}, .font = ItalicFontName, .color = ink}));
}

void FirstScreen::addFace() {
    face_ = view->add(ui::group({.x = 160, .y = 210}));
    // A box whose corner is half its width is a circle: radius 80 gives 160x160 with a corner of
    // 80.
    for (const Ring& ring : rings)
        face_->add(ui::box({.at = {0, 0},
                            .size = {2 * ring.radius, 2 * ring.radius},
                            .corner = ring.radius,
                            .fill = ring.color,
                            .line = ink,
                            .lineWidth = .5}));
}

void FirstScreen::addButton() {
    const auto button =
        view->add(std::make_shared<XDMenuButton>(XDMenuButton::Options{.buttonTitle = tr("shoot"),
                                                                       .releaseAction = [this] { shoot(); },
                                                                       .size = XDMenuButton::isShort,
                                                                       .backgroundColor = "QEL_GREEN"}));
    // Centres the button on x = 160 by its measured width: one 120 wide goes to 100.
    button->moveTo(160 - button->measure().w / 2, 360);
}

// Somewhere on the face, the middle more often than the rim.
void FirstScreen::shoot() {
    // An even spread of distances crowds the middle, because inner rings have less area than outer
    // ones of the same breadth. With parts from 0 to 1, the centre of a mark stays 4 or more
    // inside the rim at 80.
    const double distance = 76 * Random::part(), direction = 2 * std::numbers::pi * Random::part();
    const auto arrow =
        face_->add(ui::box({.at = {distance * std::cos(direction), distance * std::sin(direction)},
                            .size = {9, 9},
                            .corner = 4.5,
                            .fill = hit,
                            .line = ink,
                            .lineWidth = 1}));
    // Sets the mark to three times its size at once and brings it back to its normal scale in 300
    // ms.
    ui::from(scope_, *arrow, {.xScale = 3, .yScale = 3, .ms = 300, .ease = ui::Ease::OutQuad});
    ++arrows_;
    count_->text(std::to_string(arrows_) + ' ' + (arrows_ == 1 ? tr("arrow") : tr("arrows")));
}
