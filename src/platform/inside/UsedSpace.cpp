#include "platform/inside/UsedSpace.h"

#include "platform/Group.h"
#include "platform/inside/Listeners.h"
#include "platform/inside/Matrix.h"
#include "platform/inside/SceneSwitch.h"
#include "platform/inside/Stage.h"
#include "platform/inside/measures.h"
#include "platform/inside/position.h"
#include "platform/press.h"

namespace ui {

namespace {

// How much it matters that a message hides a thing; 1 for a small text.
constexpr double inList = .02;  // the archer can scroll it out from under the message
constexpr double title = 10, control = 10;
constexpr double titleHeight = 15;  // higher texts are titles or stand on buttons

}  // namespace

// What the splash, the activity indicator or an alert covers counts, as a message may outlast them.
UsedSpace::UsedSpace() {
    const SceneSwitch* scenes = SceneSwitch::orNone();
    const Layer shown = scenes && scenes->overlay() ? Layer::Overlay : Layer::Scene;
    for (const Layer each : {shown, Layer::Chrome, Layer::Popup}) add(layer(each), {wholeScreen(), 1});
}

void UsedSpace::add(const Node& node, Part around) {
    if (!node.visible_ || node.alpha_ == 0 || node.isSilent_) return;
    const Matrix toStage = node.toStageMatrix();
    const Rect seen = common(toStage.around(node.frame()), around.at);
    if (seen.w <= 0 || seen.h <= 0) return;

    const bool scrolls = dynamic_cast<const Scroller*>(&node);
    if (scrolls) around.weight = inList;
    // The end of a list is hidden sooner than its beginning, where archers read first.
    const Rect screen = wholeScreen();
    const double below = (screen.y + screen.h - seen.y) / screen.h;
    const double weight = around.weight < 1 ? around.weight * below : 1;
    if (node.listeners_ && fillsScreen(seen)) {
        if (!isWithin(node, layer(Layer::Scene)))
            parts_.clear();  // this is the veil of a window, which covers all before it
    } else if (node.listeners_ && !scrolls) {
        parts_.push_back({seen, weight * control});
    }
    for (const Written& text : node.texts())
        if (const Rect at = common(toStage.around(text.at), seen); at.w > 0 && at.h > 0)
            parts_.push_back({at, weight * (text.at.h > titleHeight ? title : 1), true});
    if (!node.isGroup_) return;
    const auto& group = static_cast<const Group&>(node);
    if (group.clip_) around.at = seen;
    for (const NodeRef& child : group.children_) add(*child, around);
}

// Half a word cannot be read, but a large face can be used without its rim.
double UsedSpace::hiddenBy(const Rect& box) const {
    double sum = 0;
    for (const auto& [at, weight, isText] : parts_)
        if (const Rect both = common(at, box); both.w > 0 && both.h > 0)
            sum += weight * (isText ? 1 : both.w * both.h / (at.w * at.h));
    return sum;
}

Rect UsedSpace::clearPlaceFor(const Rect& wanted) const {
    constexpr double air = 3;
    const Rect screen = wholeScreen();
    Rect best = wanted;
    double least = hiddenBy(wanted);
    if (least == 0) return wanted;
    const auto consider = [&](double y) {
        if (y < screen.y || y + wanted.h > screen.y + screen.h) return;
        const Rect other{wanted.x, y, wanted.w, wanted.h};
        const double hidden = hiddenBy(other);
        const bool isNearer = std::abs(y - wanted.y) < std::abs(best.y - wanted.y);
        if (hidden > least || (hidden == least && !isNearer)) return;
        best = other;
        least = hidden;
    };
    consider(screen.y + screen.h - air - wanted.h);
    for (const Part& part : parts_) {
        consider(part.at.y - air - wanted.h);
        consider(part.at.y + part.at.h + air);
    }
    return best;
}

}  // namespace ui
