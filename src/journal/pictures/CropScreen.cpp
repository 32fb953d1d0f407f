/*
 * Shows a photo centred on black and lets the user drag out a square, which goes to `onCut` as a
 * clipped group. Touches that begin on the black sheet run through `follow`, which outlines the
 * square during the drag and at its end either refuses it or passes it to `cut`. The return key
 * goes straight to `cut` with a centred square. Squares are in screen coordinates, and `cut`
 * relies on the photo still standing at the screen's centre.
 */
#include "journal/pictures/CropScreen.h"

#include <algorithm>
#include <cmath>

#include "app/Messages.h"
#include "app/look/covers.h"
#include "app/look/fonts.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "display/buttons/XDisplayMenuButton.h"
#include "platform/screen.h"

namespace journal {

namespace {

constexpr double smallestSquare = 150;

// The square from the start of the touch towards the finger. It stays on the screen, which a mouse can leave.
ui::Rect draggedSquare(const ui::Touch& touch) {
    // The shorter of the two distances becomes the side, so the square fits both ways, and the
    // signs tell which way it grows. A drag from 200, 300 to 120, 500 gives dx -80, dy 200 and
    // side 80, with the top left corner at 120, 300.
    const ui::Area screen = ui::screen();
    const double dx = std::clamp(touch.x, screen.left, screen.left + screen.width) - touch.xStart;
    const double dy = std::clamp(touch.y, screen.top, screen.top + screen.height) - touch.yStart;
    const double side = std::min(std::abs(dx), std::abs(dy));
    return {touch.xStart - (dx < 0 ? side : 0), touch.yStart - (dy < 0 ? side : 0), side, side};
}

}  // namespace

CropScreen::CropScreen(Options options) : Modal({}, "BLACK"), options_(std::move(options)) {
    const ui::NodeRef sheet = add(screenCover("BLACK"));
    sheet->name = "CROP";
    sheet->onTouch([this](const ui::Touch& touch) {
        if (touch.beganHere) follow(touch);
        return true;
    });
    add(options_.photo)->set(ui::Prop::X, screenCentre().x);
    options_.photo->set(ui::Prop::Y, screenCentre().y);
    addAdvice();
}

void CropScreen::doGoBack() {
    options_.onBack();
    remove();
}

bool CropScreen::handleReturnKey() {
    // Takes the photo's shorter edge, but no less than a drag must reach. A photo of 400 by 300
    // gives 300. One of 120 by 90 gives 150, and the black box in `cut` shows around it.
    const auto [width, height] = options_.photo->extent();
    const double side = std::max(std::min(width, height), smallestSquare);
    cut({screenCentre().x - side / 2, screenCentre().y - side / 2, side, side});
    return true;
}

void CropScreen::addAdvice() {
    constexpr double height = 56, gap = 8;
    const ui::Area screen = ui::screen();
    const auto strip = appendItem<XD>({}, {.x = screen.left, .y = screen.top + screen.height - height});
    strip->add(ui::box({.at = {0, 0, ui::TopLeft}, .size = {screen.width, height}, .fill = {"BLACK", .7}}));
    const auto cancel = std::make_shared<XDisplayMenuButton>(
        XDisplayMenuButton::Options{.buttonTitle = tr("cancel"),
                                    .releaseAction = [this] { doGoBack(); },
                                    .size = XDisplayMenuButton::isMini,
                                    .backgroundColor = "BUTTON_BGCOLOR_RED"});
    // The text begins after the button and a gap on either side of it. A button 60 wide puts it at
    // 76, which leaves 236 on a screen 320 wide.
    const double besideIt = cancel->measure().w + 2 * gap;
    strip->appendItem(cancel, {.x = gap + cancel->measure().w / 2, .y = height / 2});
    strip->add(ui::text({.text = tr("picture_cropAdvice"),
                         .at = {besideIt, height / 2, ui::Left},
                         .font = ItalicFontName,
                         .fontSize = 13,
                         .width = screen.width - besideIt - gap,
                         .color = "WHITE"}));
    strip->overlapsOnPurpose = true;  // with a tall photo
    advice_ = strip;
}

void CropScreen::follow(const ui::Touch& touch) {
    const ui::Rect square = draggedSquare(touch);
    switch (touch.phase) {
        case ui::Phase::Began:
            return touch.target->takeFocus();
        case ui::Phase::Moved:
            return outline(square);
        case ui::Phase::Cancelled:
            return outline({});
        case ui::Phase::Ended:
            // Clears the outline before the decision, so that a refused square leaves the photo
            // with its advice again. A side of exactly 150 is accepted.
            outline({});
            return square.w < smallestSquare ? refuse(tr("selectPortionOfImage"), 2000) : cut(square);
    }
}

// Replaces the previous outline, as each move brings a new square. The advice hides meanwhile,
// because it lies over the bottom of the screen where the square may go.
void CropScreen::outline(std::optional<ui::Rect> square) {
    if (outline_) outline_->remove();
    advice_->visible(!square);
    if (!square) return;
    outline_ = add(ui::box({.at = {square->x, square->y, ui::TopLeft},
                            .size = {square->w, square->h},
                            .fill = "TRANSPARENT",
                            .line = square->w < smallestSquare ? "RED" : ui::Color("GREEN"),
                            .lineWidth = 2}));
}

void CropScreen::cut(ui::Rect square) {
    messages().transientWarningCancel();  // an earlier square may have been too small
    const ui::Size size{square.w, square.h};
    const auto window = ui::group({.clip = size});
    window->add(ui::box({.at = {0, 0, ui::TopLeft}, .size = size, .fill = "BLACK"}));
    // Adding the photo to the window changes its origin to the square's corner, so the same offset
    // comes off its position. With the centre at 160 and the square at 60, the photo goes to 100
    // and the square's content begins at 0.
    window->add(options_.photo)->set(ui::Prop::X, screenCentre().x - square.x);
    options_.photo->set(ui::Prop::Y, screenCentre().y - square.y);
    options_.onCut(window);
    remove();
}

}  // namespace journal
