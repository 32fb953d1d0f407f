#include "program/FirstScreen.h"

#include <cmath>
#include <numbers>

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
constexpr Ring rings[] = {
    {80, {.98, .98, .96}}, {64, {.17, .165, .17}}, {48, {.25, .66, .87}},
    {32, {.93, .25, .23}}, {16, {1, .85, .23}},
};

ui::Paint overCream(ui::Rgba color) {  // at half strength, so that black text stays readable
    return ui::Rgba{(color.r + .97) / 2, (color.g + .92) / 2, (color.b + .78) / 2};
}

}  // namespace

FirstScreen::FirstScreen() {
    scope_.keep(lifeCycle().gDontExitOnMenuSuspend());  // unlike a menu it has something to lose: its arrows
    view->add(createBackground());
    view->add(createTitleImage("imgs/menuTitle.png"));
    addFace();
    addButton();
    count_ = view->add(ui::text({.at = {160, 440}, .font = ItalicFontName, .color = ink}));
}

void FirstScreen::addFace() {
    face_ = view->add(ui::group({.x = 160, .y = 210}));
    for (const Ring& ring : rings)
        face_->add(ui::box({.at = {0, 0},
                            .size = {2 * ring.radius, 2 * ring.radius},
                            .corner = ring.radius,
                            .fill = ring.color,
                            .line = ink,
                            .lineWidth = .5}));
}

void FirstScreen::addButton() {
    constexpr ui::Rgba edge{.27, .4, .07};
    const auto button = view->add(ui::group({.x = 160, .y = 380}));
    button->add(ui::box({.size = {110, 40}, .fill = ui::Rgba{0, 0, 0, 0}}));
    button->add(ui::box({.size = {108, 36}, .corner = 6, .fill = edge, .line = edge, .lineWidth = 1}));
    button->add(ui::box({.at = {0, -1},
                         .size = {108, 34},
                         .corner = 6,
                         .fill = overCream(appColors::getColor("QEL_GREEN"))}));
    button->add(ui::text({.text = tr("shoot"),
                          .at = {0, -1},
                          .font = BoldFontName,
                          .fontSize = 20,
                          .color = "BLACK",
                          .embossed = true}));
    button->onTouch([this](const ui::Touch& touch) {
        const auto scale = [&](double scale, double ms) {
            ui::to(scope_, *touch.target, {.xScale = scale, .yScale = scale, .ms = ms});
        };
        if (touch.phase == ui::Phase::Began) {
            touch.target->takeFocus();
            scale(.9, 0);
        } else if (touch.phase != ui::Phase::Moved) {
            scale(1.1, 0);
            scale(1, 300);
            if (touch.phase == ui::Phase::Ended) shoot();
        }
        return true;
    });
}

// Somewhere on the face, the middle more often than the rim.
void FirstScreen::shoot() {
    const double distance = 76 * Random::part(), direction = 2 * std::numbers::pi * Random::part();
    const auto arrow =
        face_->add(ui::box({.at = {distance * std::cos(direction), distance * std::sin(direction)},
                            .size = {9, 9},
                            .corner = 4.5,
                            .fill = hit,
                            .line = ink,
                            .lineWidth = 1}));
    ui::from(scope_, *arrow, {.xScale = 3, .yScale = 3, .ms = 300, .ease = ui::Ease::OutQuad});
    ++arrows_;
    count_->text(std::to_string(arrows_) + ' ' + (arrows_ == 1 ? tr("arrow") : tr("arrows")));
}
