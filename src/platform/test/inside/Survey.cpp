/*
 * Walks the stage from back to front and records what is in front: pictures of what is painted,
 * the visible ink of texts and the nodes that listen. `add` goes down the tree, handing each child
 * a copy of what it inherits, and `addLeaf` paints a node into a picture of its own while catching
 * its texts. The length of `paints` at each entry gives its place in depth, so the order of the
 * walk matters. The static functions ask the live stage instead.
 */
#include "platform/test/inside/Survey.h"

#include "platform/inside/Finger.h"
#include "platform/inside/Listeners.h"
#include "platform/inside/Matrix.h"
#include "platform/inside/measures.h"
#include "platform/inside/painting/Canvas.h"
#include "platform/inside/painting/brush.h"

namespace ui {

namespace {

bool isSomething(const Rect& r) {
    return r.w > 0 && r.h > 0;
}

Rect aroundBoth(const Rect& a, const Rect& b) {
    const double left = std::min(a.x, b.x), top = std::min(a.y, b.y);
    return {left, top, std::max(a.x + a.w, b.x + b.w) - left, std::max(a.y + a.h, b.y + b.h) - top};
}

bool sticksOut(const Rect& ink, const Rect& room) {
    constexpr double unnoticed = .75;
    const Rect inside = common(ink, room);
    return inside.w < ink.w - unnoticed || inside.h < ink.h - unnoticed;
}

constexpr double watermark = .125;  // the opacity of the strongest
constexpr double far = 1e6, frameWidth = 4;

}  // namespace

// Passed by value, so what one child changes never reaches its siblings. `window` must stay
// declared before `room` and `clear`, which start as copies of it.
struct Survey::Above {  // what an object inherits
    Matrix matrix{};
    double opacity = 1;
    Rect window = wholeScreen();
    Rect room = window;   // what can be scrolled into the window
    Rect clear = window;  // without the edges where scrolled content passes under a frame
    const Node* apart = nullptr;
    bool isSilent = false;  // it or a group around it has gone silent
};

Survey::Survey(Depth depth) : depth_(depth) {
    for (const Group* layer : Stage::get().groups())
        if (Finger::hears(*layer)) add(*layer, {});
}

void Survey::add(const Node& node, Above own) {
    if (!node.visible_ || node.alpha_ == 0) return;
    own.matrix = own.matrix * node.toParent();
    own.opacity *= std::min(node.alpha_, 1.);
    if (node.overlapsOnPurpose) own.apart = &node;
    if (!isSomething(common(own.matrix.around(node.reach()), own.window))) return;

    const Rect frame = own.matrix.around(node.frame()), seen = common(frame, own.window);
    own.isSilent |= node.isSilent_;
    const bool listens =
        !own.isSilent && node.listeners_ && !(node.listeners_->touch.empty() && node.listeners_->tap.empty());
    // All that is recorded so far lies behind this node. The three lists are emptied together,
    // because `paintsBehind` counts entries of `paints`.
    if (listens && fillsScreen(seen) && !isWithin(node, layer(Layer::Scene))) {  // the veil of a window
        paints.clear();
        letterings.clear();
        controls.clear();
    }
    if (node.isGroup_) {
        const auto& group = static_cast<const Group&>(node);
        if (group.clip_) {
            own.window = seen;
            own.room = common(own.room, frame);
        }
        // Scrolling comes after clipping, or the clip would cut the endless room again. A list 300
        // wide at x 10 keeps its words clear from 14 to 306.
        if (group.scrolls.across) {
            own.room = {-far, own.room.y, 2 * far, own.room.h};
            own.clear = common(own.clear, {seen.x + frameWidth, seen.y, seen.w - 2 * frameWidth, seen.h});
        }
        if (group.scrolls.down) {
            own.room = {own.room.x, -far, own.room.w, 2 * far};
            own.clear = common(own.clear, {seen.x, seen.y + frameWidth, seen.w, seen.h - 2 * frameWidth});
        }
        for (const NodeRef& child : group.children_) add(*child, own);
    } else if (depth_ == Depth::All && own.opacity > watermark) {
        addLeaf(node, own);
    }
    // Added after the children, so that a control's own pictures count as behind it and can't be
    // taken for its cover.
    if (listens && isSomething(seen) && !fillsScreen(seen))
        controls.push_back({&node, own.apart, seen, paints.size()});
}

void Survey::addLeaf(const Node& node, const Above& own) {
    if (const auto plain = node.plain(); plain && plain->a == 0) return;
    const Rect seen = common(own.matrix.around(node.reach()), own.window);
    const QRect pixels =
        QRectF(QPointF(seen.x, seen.y) * pixelsPerUnit, QSizeF(seen.w, seen.h) * pixelsPerUnit).toRect();
    // A Text with words is painted only so that `takeText` is called; one pixel is enough, and
    // nothing goes into `paints`.
    const bool isOnlyText = dynamic_cast<const Text*>(&node) && !node.texts().empty();
    QImage picture = clearImage(isOnlyText ? QSize(1, 1) : pixels.size());
    if (picture.isNull()) return;

    const QTransform toPicture(pixelsPerUnit, 0, 0, pixelsPerUnit, -pixels.x(), -pixels.y());
    const Matrix& m = own.matrix;
    QPainter painter(&picture);
    painter.setRenderHints(QPainter::Antialiasing);
    painter.setTransform(QTransform(m.a, m.b, m.c, m.d, m.x, m.y) * toPicture);
    Canvas canvas(painter, pixelsPerUnit);
    canvas.takeText = [&](const TextBlock& block, const TextOptions& options) {
        const auto* color = std::get_if<Rgba>(&options.color);
        if (color && color->a * own.opacity <= watermark) return;
        const QTransform t = painter.transform() * toPicture.inverted();
        const Matrix toStage{t.m11(), t.m12(), t.m21(), t.m22(), t.dx(), t.dy()};
        // The lengths that one unit across and one unit down have on the stage, whatever the
        // rotation. Scaled by .8 across and 1 down, a size of 20 stays 20 with a squeeze of .8.
        const double wide = std::hypot(toStage.a, toStage.b), high = std::hypot(toStage.c, toStage.d);
        // A node's own painting is added only after its texts, so 1 more counts it as behind them.
        Lettering lettering{{&node, own.apart, {}, paints.size() + (isOnlyText ? 0 : 1)},
                            options.text,
                            {},
                            options.fontSize * high,
                            std::min(wide, high) / std::max(wide, high),
                            false};
        for (const Rect& word : block.ink(options.fontSize)) {
            const Rect ink = toStage.around(word), part = common(common(ink, seen), own.clear);
            // Ink is held against what scrolling can show, not against the window, so a word
            // further down a list isn't cut. A word out of sight can still mark a text of which
            // another word is seen.
            if (sticksOut(ink, common(own.room, m.around(node.reach())))) lettering.isCut = true;
            if (!isSomething(part)) continue;
            lettering.seen = lettering.words.empty() ? part : aroundBoth(lettering.seen, part);
            lettering.words.push_back(part);
        }
        if (!lettering.words.empty()) letterings.push_back(std::move(lettering));
    };
    node.paint(canvas);
    // The painter must let go of the picture before it is moved away.
    painter.end();
    if (!isOnlyText)
        paints.push_back(
            {{&node, own.apart, seen, paints.size() + 1}, std::move(picture), pixels.topLeft(), own.opacity});
}

const Node* Survey::frontListener(Point at) {
    const std::vector<NodeRef> all = Finger::get().listening(at);
    return all.empty() ? nullptr : all.front().get();
}

const Node* Survey::obstacle(const Thing& control) {
    const Rect& r = control.seen;
    const Node* obstacle = nullptr;
    // The middle comes first: a control 100 wide at x 20 is tried at 70, 45, 95, 25 and 115. One
    // point that reaches the control or something within it is enough for nullptr; otherwise the
    // first listener found is the obstacle.
    for (const double across : {.5, .25, .75, .05, .95})
        for (const double down : {.5, .25, .75, .05, .95}) {
            const Node* front = frontListener({r.x + across * r.w, r.y + down * r.h});
            if (front && isWithin(*front, *control.node)) return nullptr;
            if (!obstacle) obstacle = front;
        }
    return obstacle;
}

std::size_t Survey::posture() {
    std::size_t sum = 0;
    for (const Group* group : Stage::get().groups())
        if (group != &layer(Layer::Toast)) addPosture(*group, sum);
    return sum;
}

// Looks don't count: a caret blinks and a clock ticks for ever.
void Survey::addPosture(const Node& node, std::size_t& sum) {
    if (!node.visible_) return;
    // Multiplying before each addition makes the order count, so siblings that change places
    // change the sum. A hidden node leaves out all it holds.
    sum = sum * 31 + std::hash<const Node*>()(&node);
    for (const double number : {node.x_, node.y_, node.xScale_, node.yScale_, node.rotation_, node.alpha_,
                                node.size_.w, node.size_.h})
        sum = sum * 31 + std::hash<double>()(number);
    if (node.isGroup_)
        for (const NodeRef& child : static_cast<const Group&>(node).children_) addPosture(*child, sum);
}

}  // namespace ui
