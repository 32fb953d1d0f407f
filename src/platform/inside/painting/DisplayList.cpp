/*
 * Flattens trees of nodes into a list of pictures and plain rectangles in pixels, in painting
 * order, and paints parts of the screen from it. `add` hands matrix, opacity, blend and clip down
 * to the leaves, and those that can be seen become entries. Given the list before, a leaf finds
 * its old entry by `slot_`, reuses its picture if it fits, and notes what changed. Add the trees
 * from the bottom up, then call `changedParts`, then `paint`; the list before must live until
 * `changedParts`, the nodes as long as `texts` is called.
 */
#include "platform/inside/painting/DisplayList.h"

#include <QPainter>
#include <algorithm>
#include <cmath>
#include <iterator>
#include <utility>

#include "platform/Group.h"
#include "platform/inside/measures.h"
#include "platform/inside/painting/Canvas.h"
#include "platform/inside/painting/Picture.h"
#include "platform/inside/painting/brush.h"

namespace ui {

namespace {

constexpr double faintest = .5 / 255;  // less than this changes no pixel
constexpr int ahead = 256;  // pixels painted around the visible part of what is larger than the screen
constexpr int strip = 128;  // pixels kept of an even middle, and drawn side by side

bool isUpright(const Matrix& m) {
    // True for quarter turns, mirrored or scaled or not: the edges stay along the pixels.
    return (m.b == 0 && m.c == 0) || (m.a == 0 && m.d == 0);
}

// Turns the picture by quarters and mirrors it, as an upright matrix does.
QImage turned(const QImage& picture, const Matrix& m) {
    const auto sign = [](double value) { return value > 0 ? 1 : value < 0 ? -1 : 0; };
    if (m.a > 0 && m.d > 0) return picture;
    // Only the signs count, since the picture already has its size in pixels.
    return picture.transformed(QTransform(sign(m.a), sign(m.b), sign(m.c), sign(m.d), 0, 0));
}

bool isOnlyMoved(const Matrix& from, const Matrix& to) {
    return from.a == to.a && from.b == to.b && from.c == to.c && from.d == to.d;
}

// Cut to `limit` before the numbers become integers, as objects may be of any size.
QRect pixels(const Rect& r, const QRect& limit, double (*low)(double), double (*high)(double)) {
    const double left = std::max<double>(low(r.x), limit.left()),
                 top = std::max<double>(low(r.y), limit.top()),
                 right = std::min<double>(high(r.x + r.w), limit.left() + limit.width()),
                 bottom = std::min<double>(high(r.y + r.h), limit.top() + limit.height());
    // Put as a negation so that NaN gives an empty rectangle too.
    if (!(left < right && top < bottom)) return {};
    return {int(left), int(top), int(right - left), int(bottom - top)};
}

bool isOutside(const Rect& r, const QRect& window) {  // with a pixel to spare for rounding
    // QRect::right() is the last pixel inside. In a window of 100 pixels from 0 it is 99, so an
    // object is outside from 101 on, or if it ends at -1 or before.
    return r.x >= window.right() + 2 || r.y >= window.bottom() + 2 || r.x + r.w <= window.left() - 1 ||
           r.y + r.h <= window.top() - 1;
}

// The tolerance absorbs rounding errors: 10.9999999 counts as 11 and does not touch pixel 10.
double floorOf(double value) {
    return std::floor(value + 1e-6);
}
double ceilingOf(double value) {
    return std::ceil(value - 1e-6);
}
double nearest(double value) {  // halves always go up, or neighbours would part where 0 lies between them
    // A cell from -0.5 to 0.5 goes from 0 to 1 and keeps its width of 1; std::round would make it
    // 2, from -1 to 1.
    return std::floor(value + .5);
}

QPainter::CompositionMode mode(Blend blend) {
    switch (blend) {
        case Blend::Add:
            return QPainter::CompositionMode_Plus;
        case Blend::Multiply:
            return QPainter::CompositionMode_Multiply;
        case Blend::Normal:
            break;
    }
    return QPainter::CompositionMode_SourceOver;
}

// Strip by strip: Qt hands what is higher to several threads and waits for them, which takes longer than
// filling it.
void fill(QPainter& painter, const QRect& part, const QColor& color) {
    constexpr int lines = 64;
    for (int top = part.top(); top <= part.bottom(); top += lines)
        painter.fillRect(part & QRect(part.left(), top, part.width(), lines), color);
}

// Replaces the rectangles by few that do not overlap, in whole cells, so that many small changes stay cheap.
std::vector<QRect> merged(const std::vector<QRect>& parts, QSize size) {
    constexpr int cell = 64;
    const int columns = (size.width() + cell - 1) / cell, rows = (size.height() + cell - 1) / cell;
    std::vector<char> isChanged(std::size_t(columns) * rows);
    // The parts index the cells directly, so they must lie within `size` and not be empty. The
    // clip boxes of entries do both.
    for (const QRect& part : parts)
        for (int y = part.top() / cell; y <= part.bottom() / cell; ++y)
            for (int x = part.left() / cell; x <= part.right() / cell; ++x) isChanged[y * columns + x] = true;

    std::vector<QRect> result;
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x < columns; ++x) {
            // A run of changed cells in this row. It lengthens a rectangle ending just above with
            // the same left edge and width: cells 1 to 3 changed in two rows give one part of 192
            // by 128.
            const int first = x;
            while (x < columns && isChanged[y * columns + x]) ++x;
            if (x == first) continue;
            const QRect run(first * cell, y * cell, (x - first) * cell, cell);
            const auto above = std::ranges::find_if(result, [&run](const QRect& r) {
                return r.bottom() + 1 == run.top() && r.left() == run.left() && r.width() == run.width();
            });
            if (above == result.end())
                result.push_back(run);
            else
                above->setBottom(run.bottom());
        }
    // The last column and row of cells may reach beyond the image.
    for (QRect& part : result) part &= QRect({}, size);
    return result;
}

// How many columns in the middle look the same, and need no painting. Panels and cards cover most of a
// screen: at 3 pixels a unit, a pop-up takes some 10 MB less without them.
int columnsToLeaveOut(const Node& node, const Matrix& m, int width) {
    const auto* even = m.b == 0 && m.c == 0 ? dynamic_cast<const HasEvenMiddle*>(&node) : nullptr;
    const auto end = even ? even->endWidth() : std::nullopt;
    if (!end) return 0;
    constexpr int rounding = 4;  // pixels by which an edge may be moved and smoothed
    // At 1000 pixels wide, with ends of 10 units and 2 pixels a unit, 1000 - 128 - 2 * (20 + 4) =
    // 824 columns are left out and 176 kept. A gain of one strip or less is not taken.
    const double spare = width - strip - 2 * (*end * std::abs(m.a) + rounding);
    return spare > strip ? int(spare) : 0;
}

// A part of a picture that shares its memory, since filling fresh memory with a copy takes long.
QImage partOf(const QImage& picture, const QRect& part) {
    // This second QImage keeps the shared pixels alive, and is deleted when the last image made
    // from the part goes. The offset needs pixels of four bytes.
    const auto whole = new QImage(picture);
    const uchar* const corner = whole->constScanLine(part.top()) + part.left() * sizeof(QRgb);
    return QImage(
        corner, part.width(), part.height(), whole->bytesPerLine(), whole->format(),
        [](void* image) { delete static_cast<QImage*>(image); }, whole);
}

// Cuts off the edges on which nothing is painted, and moves `at` accordingly.
void trim(QImage& picture, QPoint& at) {
    const auto isClear = [&picture](const QRect& part) {
        for (int y = part.top(); y <= part.bottom(); ++y) {
            const auto* row = reinterpret_cast<const QRgb*>(picture.constScanLine(y));
            if (std::any_of(row + part.left(), row + part.right() + 1, [](QRgb pixel) { return pixel != 0; }))
                return false;
        }
        return true;
    };
    // One row and one column always remain. A picture that is clear all over thus ends as a single
    // pixel and not as a null image, which would count as a failure.
    QRect full = picture.rect();
    while (full.height() > 1 && isClear({full.left(), full.top(), full.width(), 1}))
        full.setTop(full.top() + 1);
    while (full.height() > 1 && isClear({full.left(), full.bottom(), full.width(), 1}))
        full.setBottom(full.bottom() - 1);
    while (full.width() > 1 && isClear({full.left(), full.top(), 1, full.height()}))
        full.setLeft(full.left() + 1);
    while (full.width() > 1 && isClear({full.right(), full.top(), 1, full.height()}))
        full.setRight(full.right() - 1);
    if (full == picture.rect()) return;
    // Sharing keeps all of the old memory in use, so it is chosen only if more than half of the
    // pixels stay.
    const bool isMostOfIt = 2. * full.width() * full.height() > double(picture.width()) * picture.height();
    picture = isMostOfIt ? partOf(picture, full) : picture.copy(full);
    at += full.topLeft();
}

// Texts beside each other are one line, though they may not stand at quite the same height.
void sortAsRead(std::vector<Written>& texts) {
    std::ranges::stable_sort(texts, {}, [](const Written& text) { return text.at.y; });
    for (auto first = texts.begin(); first != texts.end();) {
        // The first text is the highest of its line, and those that start above its middle join
        // it. If it is at 10 and 20 high, one at 14 belongs to it and one at 22 starts the next
        // line.
        const double half = middle(first->at).y;
        const auto end =
            std::find_if(first + 1, texts.end(), [half](const Written& text) { return text.at.y >= half; });
        std::stable_sort(first, end, [](const Written& a, const Written& b) { return a.at.x < b.at.x; });
        first = end;
    }
}

}  // namespace

DisplayList::DisplayList(QSize size, const Matrix& toPixels, DisplayList* before)
    : size_(size), toPixels_(toPixels), before_(before) {
    if (before_) shown_.reserve(before_->shown_.size() + 100);
}

void DisplayList::add(const Node& node) {
    add(node, {.matrix = toPixels_, .clip = {.box = QRect({}, size_), .path = {}}});
    // Counted after the walk, so that entries carry the index of their own tree.
    ++trees_;
}

void DisplayList::add(const Node& node, const Above& above) {
    if (!node.visible_) return;
    const double opacity = above.opacity * std::min(node.alpha_, 1.);
    // Opacity only shrinks on the way down, so the whole subtree can be skipped. NaN ends here
    // too.
    if (!(opacity >= faintest)) return;

    // A node's own blend wins; a normal one takes that of its groups.
    const Blend blend = node.blend_ == Blend::Normal ? above.blend : node.blend_;
    const Matrix matrix = above.matrix * node.toParent();
    // This drops a group with all its children, so its reach must take them in.
    if (isOutside(matrix.around(node.reach()), above.clip.box)) return;
    if (!node.isGroup_) return addLeaf(node, {matrix, opacity, blend, above.clip});

    const auto& group = static_cast<const Group&>(node);
    Above inherited{matrix, opacity, blend, above.clip};
    if (group.clip_) {
        const Rect window = group.frame();
        inherited.clip.box = pixels(matrix.around(window), above.clip.box, nearest, nearest);
        if (inherited.clip.box.isEmpty()) return;
        if (!isUpright(matrix)) {
            // The box is only the outer bound of a turned window; the path, in pixels, cuts along
            // its real edges. Upright groups further down inherit the path unchanged.
            QPainterPath path;
            path.addPolygon(QTransform(matrix.a, matrix.b, matrix.c, matrix.d, matrix.x, matrix.y)
                                .map(QPolygonF(QRectF(0, 0, window.w, window.h))));
            if (above.clip.path) path = path.intersected(*above.clip.path);
            inherited.clip.path = std::make_shared<const QPainterPath>(std::move(path));
        }
    }
    for (const NodeRef& child : group.children_) add(*child, inherited);
}

void DisplayList::addLeaf(const Node& node, const Above& own) {
    const Rect reach = node.reach();
    const QRect& window = own.clip.box;

    Shown shown{.node = &node,
                .look = node.look_,
                .matrix = own.matrix,
                .opacity = own.opacity,
                .blend = own.blend,
                .tree = trees_,
                .window = window,
                .clip = own.clip};
    // With whole pixels here, a picture painted once still fits after the object has moved by any
    // number of them.
    shown.matrix.x = nearest(own.matrix.x);
    shown.matrix.y = nearest(own.matrix.y);

    // The slot may be stale or point at another node's entry, hence the checks of its range and of
    // the look.
    Shown* last = before_ && node.slot_ < before_->shown_.size() ? &before_->shown_[node.slot_] : nullptr;
    if (last && last->look != shown.look) last = nullptr;

    shown.plain = last ? last->plain : node.plain();
    if (shown.plain && isUpright(shown.matrix)) {
        // A plain colour needs no picture: its clip box is what gets filled. It comes from the
        // exact matrix, not the one with the rounded position.
        shown.clip.box = pixels(onWholePixels(own.matrix.around(reach)), window, nearest, nearest);
        if (!(shown.plain->a > 0)) return;
    } else if (!findPicture(shown, last, reach)) {
        return;
    }
    if (shown.clip.box.isEmpty()) return;

    // A list without one before it leaves the slots alone. The size is the index of this entry
    // only until it is added.
    if (before_) {
        compare(shown, last);
        node.slot_ = std::uint32_t(shown_.size());
    }
    shown_.push_back(std::move(shown));
}

void DisplayList::compare(const Shown& shown, Shown* last) {
    bool isSame = last && last->isSameAs(shown);
    if (isSame) {
        last->isSeen = true;
        const int slot = int(last - before_->shown_.data());
        // If entries 0, 1, 2 now come as 0, 2, 1, the last has slot 1 after 2 was met. It looks
        // the same, but what overlaps there may be covered differently, so its box is painted
        // again.
        isSame = slot >= newestBefore_;  // otherwise the objects have changed their order
        newestBefore_ = std::max(newestBefore_, slot);
    }
    if (!isSame) changed_.push_back(shown.clip.box);
}

bool DisplayList::findPicture(Shown& shown, const Shown* last, const Rect& reach) const {
    const Matrix& m = shown.matrix;
    constexpr int far = 1 << 24;
    // Keeps later sums of positions and sizes well within int, and turns NaN away.
    if (!(std::abs(m.x) < far && std::abs(m.y) < far)) return false;
    const QPoint origin(int(m.x), int(m.y));
    const QRect all = pixels(m.around(reach), QRect(-far, -far, 2 * far, 2 * far), floorOf, ceilingOf);
    shown.clip.box &= all;
    if (shown.clip.box.isEmpty()) return false;

    // A picture is reusable if the object only moved, and if it holds either all of the object or
    // at least what is visible now. As `at` counts from the origin, the picture moves along.
    const auto fits = [&](const Shown& earlier) {
        return !earlier.picture.isNull() && isOnlyMoved(earlier.matrix, m) &&
               (earlier.isWhole ||
                QRect(origin + earlier.at, earlier.picture.size()).contains(shown.clip.box));
    };
    if (last && fits(*last)) {
        shown.picture = last->picture;
        shown.at = last->at;
        shown.leftOut = last->leftOut;
        shown.isWhole = last->isWhole;
    } else {
        makePicture(shown, all);
    }
    // Trimmed edges leave the box, so they are neither drawn nor counted as changed.
    shown.clip.box &= shown.pictured();
    return !shown.picture.isNull();  // it is null when memory is short or the file has gone
}

// `all`: the pixels that the object covers.
void DisplayList::makePicture(Shown& shown, const QRect& all) const {
    const Matrix& m = shown.matrix;
    // Objects up to twice the area of the screen are painted whole; doubles keep the products from
    // overflowing.
    shown.isWhole = double(all.width()) * all.height() <= 2. * size_.width() * size_.height();
    const QPoint origin(int(m.x), int(m.y));
    const auto* ready = isUpright(m) ? dynamic_cast<const HasPicture*>(shown.node) : nullptr;
    if (ready && (shown.isWhole || ready->isKeptWhole())) {
        shown.isWhole = true;
        // On all pixels that it touches, so that pictures side by side leave no gap.
        const QSize pixels = m.a != 0 ? all.size() : all.size().transposed();
        shown.picture = turned(ready->picture(pixels, toPixels_.a), m);
        shown.at = all.topLeft() - origin;
        return;
    }

    // The margin lets a large object scroll by up to 256 pixels before it is painted anew.
    const QRect part = shown.isWhole ? all : all & shown.clip.box.adjusted(-ahead, -ahead, ahead, ahead);
    shown.leftOut = shown.isWhole ? columnsToLeaveOut(*shown.node, m, part.width()) : 0;
    shown.picture = clearImage(part.size() - QSize(shown.leftOut, 0));
    if (shown.picture.isNull()) return;
    shown.at = part.topLeft() - origin;
    QPainter painter(&shown.picture);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    const auto paintFrom = [&](int left) {
        // Moves screen column `left` and the top row of `part` to the picture's corner.
        painter.setTransform({m.a, m.b, m.c, m.d, m.x - left, m.y - part.y()});
        Canvas canvas(painter, toPixels_.a);
        shown.node->paint(canvas);
    };
    if (shown.leftOut > 0) {
        // The node is painted twice, each time clipped to one half. The second time it is shifted
        // by the columns left out, so that its right end meets the left one at the seam.
        const int seam = shown.picture.width() / 2;
        painter.setClipRect(0, 0, seam, part.height());
        paintFrom(part.x());
        // The clip is given in pixels, so the transform of the first half must go.
        painter.resetTransform();
        painter.setClipRect(seam, 0, shown.picture.width() - seam, part.height());
        // No trimming here: `drawPicture` expects the seam at half of the width.
        return paintFrom(part.x() + shown.leftOut);
    }
    paintFrom(part.x());
    // The painter must let go of the image before it is trimmed.
    painter.end();
    if (shown.isWhole) trim(shown.picture, shown.at);
}

QRect DisplayList::Shown::pictured() const {
    return {QPoint(int(matrix.x), int(matrix.y)) + at, picture.size() + QSize(leftOut, 0)};
}

void DisplayList::Shown::drawPicture(QPainter& painter, const QRect& part) const {
    const QRect all = pictured();
    // Puts `count` columns of the picture, starting at `from`, at column `to` of the object, cut
    // to `part`.
    const auto drawColumns = [&](int from, int to, int count) {
        const QRect place = part & QRect(all.x() + to, all.y(), count, all.height());
        if (!place.isEmpty())
            painter.drawImage(place.topLeft(), picture, place.translated(from - to - all.x(), -all.y()));
    };
    if (leftOut == 0) return drawColumns(0, 0, picture.width());
    const int seam = picture.width() / 2;
    drawColumns(0, 0, seam);
    // Repeats the strip around the seam across the gap: 824 columns take six strips of 128 and one
    // of 56.
    for (int done = 0; done < leftOut; done += strip)
        drawColumns(seam - strip / 2, seam + done, std::min(strip, leftOut - done));
    drawColumns(seam, seam + leftOut, picture.width() - seam);
}

bool DisplayList::Shown::isSameAs(const Shown& other) const {
    // Paths are compared by pointer, and each list makes new ones, so whatever a turned group
    // clips counts as changed.
    return look == other.look && matrix == other.matrix && opacity == other.opacity && blend == other.blend &&
           clip.box == other.clip.box && clip.path == other.clip.path;
}

bool DisplayList::Shown::covers(const QRect& part) const {
    // True if nothing below can show through, which lets `paint` start here.
    return opacity == 1 && blend == Blend::Normal && !clip.path && clip.box.contains(part) &&
           (picture.isNull() ? plain->a >= 1 : !picture.hasAlphaChannel());
}

std::vector<QRect> DisplayList::changedParts() {
    // The comparison ends with this call; another one would answer with the whole screen.
    const DisplayList* before = std::exchange(before_, nullptr);
    if (!before || before->size_ != size_ || before->toPixels_ != toPixels_) return {QRect({}, size_)};
    // Entries that no leaf matched have gone or changed, so their old places need painting too.
    for (const Shown& last : before->shown_)
        if (!last.isSeen) changed_.push_back(last.clip.box);
    return merged(std::exchange(changed_, {}), size_);
}

void DisplayList::paint(QImage& image, const QRect& part, const QColor& background) const {
    // Searched from the top down: what lies under the first entry that covers the part is skipped.
    // Only if there is none does the background show.
    const auto lowest = std::find_if(shown_.rbegin(), shown_.rend(),
                                     [&part](const Shown& shown) { return shown.covers(part); });
    QPainter painter(&image);
    if (lowest == shown_.rend()) painter.fillRect(part, background);
    // `base` points one past the entry found, hence the step back.
    for (auto shown = lowest == shown_.rend() ? shown_.begin() : std::prev(lowest.base());
         shown != shown_.end(); ++shown) {
        const QRect visible = shown->clip.box & part;
        if (visible.isEmpty()) continue;
        painter.setOpacity(shown->opacity);
        painter.setCompositionMode(mode(shown->blend));
        if (shown->clip.path) painter.setClipPath(*shown->clip.path);
        // An entry without a picture has a plain colour, as `addLeaf` drops those with neither.
        if (shown->picture.isNull())
            fill(painter, visible, color(*shown->plain));
        else
            shown->drawPicture(painter, visible);
        if (shown->clip.path) painter.setClipping(false);
    }
}

std::vector<QColor> DisplayList::veils() const {
    std::vector<QColor> veils;
    const QRect screen({}, size_);
    for (const Shown& shown : shown_) {
        if (!shown.clip.box.contains(screen)) continue;
        if (!shown.picture.isNull()) {
            // A picture that hides the whole screen hides the veils below it; one that lets them
            // through changes nothing.
            if (shown.covers(screen)) veils.clear();
            continue;
        }
        veils.push_back(color(*shown.plain));
        veils.back().setAlphaF(float(shown.plain->a * shown.opacity));
    }
    return veils;
}

Rect DisplayList::unitsOf(const QRect& r) const {
    const Point corner = toPixels_.back({double(r.x()), double(r.y())});
    // Dividing by the scales alone requires that `toPixels_` does not turn: 100 pixels at 2 a unit
    // are 50 units.
    return {corner.x, corner.y, r.width() / toPixels_.a, r.height() / toPixels_.d};
}

std::vector<Written> DisplayList::texts() const {
    constexpr double readable = .05;
    std::vector<std::vector<Written>> trees(trees_);
    for (const Shown& shown : shown_) {
        for (Written& text : shown.node->texts()) {
            text.opacity *= shown.opacity;
            if (text.text.empty() || text.opacity < readable) continue;
            // Cut to the visible window, in units of the stage; a text that is wholly clipped is
            // dropped below.
            text.at = common(shown.node->toStageMatrix().around(text.at), unitsOf(shown.window));
            if (text.at.w <= 0 || text.at.h <= 0) continue;
            text.node = shown.node;
            trees[shown.tree].push_back(std::move(text));
        }
    }
    std::vector<Written> texts;
    // The tree added last lies on top, so its texts come first. Sorting each tree by itself keeps
    // a pop-up's texts apart from those beneath.
    for (auto tree = trees.rbegin(); tree != trees.rend(); ++tree) {
        sortAsRead(*tree);
        std::ranges::move(*tree, std::back_inserter(texts));
    }
    return texts;
}

}  // namespace ui
