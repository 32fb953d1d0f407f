#include "journal/pictures/CropScreen.h"

#include <algorithm>
#include <cmath>

#include "app/look/covers.h"
#include "app/look/fonts.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "platform/screen.h"

namespace journal {

namespace {

constexpr double smallestSquare = 150;

// From where the finger came down, towards where it is. A mouse can leave the screen, the square cannot.
ui::Rect draggedSquare(const ui::Touch& touch) {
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

void CropScreen::addAdvice() {
    const double width = screenSize().w;
    const auto strip = add(ui::group({.x = screenCentre().x, .y = ui::screen().top + ui::screen().height}));
    const auto text = ui::text({.text = tr("picture_cropAdvice"),
                                .at = {0, -12, ui::Bottom},
                                .font = ItalicFontName,
                                .fontSize = 13,
                                .width = width - 16,
                                .align = ui::Align::Centre,
                                .color = "WHITE"});
    strip->add(
        ui::box({.at = {0, 0, ui::Bottom}, .size = {width, text->size().h + 24}, .fill = {"BLACK", .7}}));
    strip->add(text);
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
            outline({});
            return square.w < smallestSquare ? refuse(tr("selectPortionOfImage"), 2000) : cut(square);
    }
}

void CropScreen::outline(std::optional<ui::Rect> square) {
    if (outline_) outline_->remove();
    advice_->visible(!square);
    if (!square) return;
    outline_ = add(ui::box({.at = {square->x, square->y, ui::TopLeft},
                            .size = {square->w, square->h},
                            .fill = "TRANSPARENT",
                            .line = square->w < smallestSquare ? "RED" : "GREEN",
                            .lineWidth = 2}));
}

void CropScreen::cut(ui::Rect square) {
    const ui::Size size{square.w, square.h};
    const auto window = ui::group({.clip = size});
    window->add(ui::box({.at = {0, 0, ui::TopLeft}, .size = size, .fill = "BLACK"}));
    window->add(options_.photo)->set(ui::Prop::X, screenCentre().x - square.x);
    options_.photo->set(ui::Prop::Y, screenCentre().y - square.y);
    options_.onCut(window);
    remove();
}

}  // namespace journal
