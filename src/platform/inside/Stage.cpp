/*
 * Keeps the display tree as a stack of groups and paints it into a picture when something has
 * changed. `changed` marks the picture as outdated and wakes the loop; `picture` then arranges the
 * groups, lists what is to be seen and repaints the parts that differ. `texts` and `leftEdge` call
 * `picture` first, because they read the list it leaves in `shown`. The `drawn` methods paint
 * separate images and leave that state alone.
 */
#include "platform/inside/Stage.h"

#include <QImage>
#include <QPainter>
#include <array>
#include <cmath>
#include <utility>

#include "base/Loop.h"
#include "platform/inside/Hint.h"
#include "platform/inside/keys/KeyFocus.h"
#include "platform/inside/painting/DisplayList.h"
#include "platform/inside/painting/Picture.h"
#include "platform/inside/painting/TextBlock.h"
#include "platform/inside/painting/brush.h"

namespace ui {

namespace {

constexpr Size canvas{320, 480};
constexpr std::size_t layers = 6;

// Fits the canvas into the window and extends the visible area evenly on the sides with room left.
// A window of 640 by 1136 gives a fit of 2 and 320 by 568 units, with `top` at -44.
Area visibleArea(Size window, std::optional<double> pixelsPerUnit) {
    const double fit = std::min(window.w / canvas.w, window.h / canvas.h);
    const double width = window.w / fit, height = window.h / fit;
    return {.left = (canvas.w - width) / 2,
            .top = (canvas.h - height) / 2,
            .width = width,
            .height = height,
            .pixelsPerUnit = pixelsPerUnit.value_or(fit),
            .statusBar = 0};
}

// Moves the point at `left` and `top` to pixel 0, 0. With a scale of 2 and `top` at -44, a y of
// -44 becomes -88 + 88 = 0.
Matrix toPixels(double scale, double left, double top) {
    return {scale, 0, 0, scale, -left * scale, -top * scale};
}

// Paints the nodes into a new picture, which is null if no picture can have this size.
template <class Nodes>
QImage drawing(Size pixels, const Matrix& matrix, const QColor& background, const Nodes& nodes) {
    constexpr double longest = 32767;
    // Put as a negation so that NaN fails too, and tested before the conversion to int, which
    // could overflow.
    if (!(pixels.w >= 1 && pixels.h >= 1 && pixels.w <= longest && pixels.h <= longest)) return {};
    const QSize size(int(pixels.w), int(pixels.h));
    QImage image(size, QImage::Format_RGB32);
    if (image.isNull()) return image;
    DisplayList list(size, matrix);
    for (const Node* node : nodes) list.add(*node);
    list.paint(image, image.rect(), background);
    return image;
}

}  // namespace

struct Stage::Inside {
    Area area;
    std::optional<double> offeredHeight;
    // One for each layer, and behind them in the array the one that `top` returns.
    std::array<std::shared_ptr<Group>, layers + 1> groups;
    QImage picture;
    Paint surroundings = "WHITE";
    QImage besidePicture;  // one column of the surroundings; null: not painted yet
    bool isChanged = true;
    // What the picture shows now.
    std::unique_ptr<DisplayList> shown = std::make_unique<DisplayList>(QSize(), Matrix());
};

Stage::Stage(Size window, std::optional<double> pixelsPerUnit) : inside_(std::make_unique<Inside>()) {
    inside_->area = visibleArea(window, pixelsPerUnit);
    for (auto& group : inside_->groups) {
        group = ui::group();
        group->isLayer_ = true;
    }
    // Told directly, because `isChanged` starts as true and `changed` would return without a word
    // to the loop.
    loop().changed();
}

Stage::~Stage() {
    forgetPainters();
}

Group& Stage::layer(Layer layer) {
    return *inside_->groups.at(std::size_t(layer));
}
Group& Stage::top() {
    return *inside_->groups.back();
}

// Messages are arranged last, and again after each change, as they avoid covering the rest.
void Stage::arrange() {
    Group::arrangeWaiting();
    if (!inside_->isChanged) return;
    for (const NodeRef& message : layer(Layer::Toast).children())
        if (message->isGroup_) static_cast<Group&>(*message).arrangeSoon();
    Group::arrangeWaiting();
}

std::vector<Group*> Stage::groups() {
    arrange();
    std::vector<Group*> groups;
    for (const auto& group : inside_->groups) groups.push_back(group.get());
    return groups;
}

const Area& Stage::area() const {
    return inside_->area;
}

void Stage::pixelsPerUnit(double value) {
    inside_->area.pixelsPerUnit = value;
    changed();
}

void Stage::shape(Size window) {
    // Keeps the present scale: another shape shows more or fewer units, not larger ones.
    inside_->area = visibleArea(window, inside_->area.pixelsPerUnit);
    changed();
}

bool Stage::offerHeight(double height) {
    constexpr double least = 4;  // the size of a window is in whole pixels
    // Noted even when the answer is false, so `takeHeight` goes by the latest offer. With a height
    // of 568, 571 is refused and 572 accepted.
    inside_->offeredHeight = height;
    return std::abs(height - inside_->area.height) >= least;
}

bool Stage::takeHeight() {
    // Without an offer this is the present height, which differs by 0 and so changes nothing. The
    // same holds for a second call after a successful one.
    const double height = inside_->offeredHeight.value_or(inside_->area.height);
    if (!offerHeight(height)) return false;
    inside_->area.height = height;
    changed();
    return true;
}

void Stage::changed() {
    // The loop hears of the first change only; the flag is cleared by `picture`.
    if (std::exchange(inside_->isChanged, true)) return;
    loop().changed();
}

bool Stage::isChanged() const {
    return inside_->isChanged;
}

const QImage& Stage::picture() {
    // Comes before the flag is cleared, so changes made while arranging are part of this picture
    // and do not ask for another.
    arrange();
    if (!std::exchange(inside_->isChanged, false)) return inside_->picture;
    const Area& area = inside_->area;
    const double scale = area.pixelsPerUnit;
    // The small addition makes up for rounding errors: 1135.9999999 counts as 1136, not 1135.
    const auto whole = [scale](double units) { return int(units * scale + 1e-6); };
    // Rounded down, so that a full-screen box covers each pixel in full.
    const QSize size(whole(area.width), whole(area.height));
    // At the same size the old pixels must stay, as only the changed parts are painted over them.
    if (inside_->picture.size() != size) inside_->picture = rawImage(size, QImage::Format_RGB32);

    auto list =
        std::make_unique<DisplayList>(size, toPixels(scale, area.left, area.top), inside_->shown.get());
    // From back to front: the groups, then the mark of the key focus, then the hint.
    for (const auto& group : inside_->groups) list->add(*group);
    KeyFocus* const keys = KeyFocus::orNone();
    if (const Node* const mark = keys ? keys->mark() : nullptr) list->add(*mark);
    Hint* const hint = Hint::orNone();
    if (const Node* const label = hint ? hint->label() : nullptr) list->add(*label);
    for (const QRect& part : list->changedParts()) list->paint(inside_->picture, part, Qt::black);
    // The new list was given a pointer to the old one, which therefore goes only after the
    // painting.
    inside_->shown = std::move(list);
    return inside_->picture;
}

void Stage::surroundings(Paint paint) {
    inside_->surroundings = std::move(paint);
    // A null image has height 0, so the next `leftEdge` paints the column anew.
    inside_->besidePicture = {};
}

QImage Stage::leftEdge() {
    // Also brings `shown` up to date, whose veils are used below.
    const QSize size = picture().size();
    QImage& light = inside_->besidePicture;
    if (light.height() != size.height()) {  // filling it takes too long for each frame of a drag
        light = QImage(1, size.height(), QImage::Format_RGB32);
        // The brush is laid out for the whole picture, so the column shows what the paint has at
        // its left edge.
        QPainter(&light).fillRect(
            light.rect(), brush(inside_->surroundings, {0, 0, double(size.width()), double(size.height())}));
    }
    // The veils go on a copy; on the kept column they would add up from call to call.
    QImage edge = light;
    for (const QColor& veil : inside_->shown->veils()) QPainter(&edge).fillRect(edge.rect(), veil);
    return edge;
}

QImage Stage::drawn(const Rect& part, double pixelsPerUnit) {
    // The half rounds to the nearest pixel, as `drawing` cuts off fractions: 99.6 becomes 100.
    return drawing({part.w * pixelsPerUnit + .5, part.h * pixelsPerUnit + .5},
                   toPixels(pixelsPerUnit, part.x, part.y), Qt::black, groups());
}

QImage Stage::drawn(const Node& alone, double pixelsPerUnit) {
    Group::arrangeWaiting();
    // The box in the frame of the parent, so the node's own transformation is included. Its corner
    // becomes pixel 0, 0.
    const Rect place = alone.toParent().around(alone.frame());
    return drawing({place.w * pixelsPerUnit + 1e-6, place.h * pixelsPerUnit + 1e-6},
                   toPixels(pixelsPerUnit, place.x, place.y), Qt::white, std::array{&alone});
}

std::vector<Written> Stage::texts() {
    // Refreshes the list if needed; the image itself is not used.
    picture();
    return inside_->shown->texts();
}

}  // namespace ui
