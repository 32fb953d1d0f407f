/*
 * Finds what the keyboard can reach at this moment. The constructor walks the listening groups
 * from the stage downwards and notes stops with their places; stops() then puts them into reading
 * order. A tour is a snapshot with plain pointers to its scrollers, so it holds only while the
 * stage stays as it is. The free functions judge single nodes and find the neighbour in an arrow's
 * direction.
 */
#include "platform/inside/keys/KeyTour.h"

#include <algorithm>
#include <cmath>

#include "platform/inside/Finger.h"
#include "platform/inside/Listeners.h"
#include "platform/inside/Stage.h"
#include "platform/inside/measures.h"
#include "platform/inside/position.h"
#include "platform/inside/widgets/parts.h"
#include "platform/press.h"
#include "platform/widgets.h"

namespace ui {

KeyTour::KeyTour(NodeRef holder) : holder_(std::move(holder)) {
    for (Group* group : Stage::get().groups())
        if (Finger::hears(*group) && group != &layer(Layer::Toast)) add(*group, stops_);
}

void KeyTour::add(Node& node, std::vector<Stop>& stops) {
    // A hidden, silent or fully transparent node takes everything in it out of the tour; a grey
    // one loses only its own stop.
    if (!node.visible_ || node.alpha_ == 0 || node.isSilent_) return;
    if (!isGrey(node) && node.listeners_ && !node.listeners_->key.empty() && isWithinReach(node))
        if (const Rect at = node.stageBounds(); at.w > 0 && at.h > 0 && !fillsScreen(at))
            stops.push_back({at, {node.shared_from_this()}});
    if (!node.isGroup_) return;
    auto& group = static_cast<Group&>(node);
    if (!dynamic_cast<Scroller*>(&group)) return addChildren(group, stops);
    if (isWithinReach(group)) scrollers_.push_back(&group);
    // What scrolls is sorted by itself and enters as one stop, so its rows do not mix with the
    // controls beside it.
    std::vector<Stop> inside;
    addChildren(group, inside);
    if (!inside.empty()) stops.push_back({visiblePart(group), asRead(std::move(inside))});
}

void KeyTour::addChildren(const Group& group, std::vector<Stop>& stops) {
    const std::size_t from = stops.size();
    for (Node* child : group.listening()) add(*child, stops);
    joinRadios(stops, from);
}

// Looks only at the stops from `from` on, those of one group. A radio alone in its row stays
// loose, so the call for the group around the rows can still join it with the others.
void KeyTour::joinRadios(std::vector<Stop>& stops, std::size_t from) {
    const auto isLoose = [](const Stop& stop) { return !stop.isQuestion && isRadio(stop.nodes.front()); };
    const auto first = stops.begin() + from;
    if (std::count_if(first, stops.end(), isLoose) < 2) return;
    std::vector<Stop> radios;
    std::copy_if(first, stops.end(), std::back_inserter(radios), isLoose);
    stops.erase(std::remove_if(first, stops.end(), isLoose), stops.end());

    Stop joined{.at = {}, .nodes = {}, .isQuestion = true};
    for (const Stop& radio : radios) joined.at = together(joined.at, radio.at);
    const Question& question = questions_.emplace_back(asRead(std::move(radios)));
    // The holder stands for its question even while another radio is on, so it stays among the
    // stops.
    joined.nodes = {std::ranges::count(question, holder_) > 0 ? holder_ : chosenOf(question)};
    stops.push_back(std::move(joined));
}

// Line by line. What begins above the middle of another stands on its line.
std::vector<NodeRef> KeyTour::asRead(std::vector<Stop> stops) {
    std::ranges::stable_sort(stops, {}, [](const Stop& stop) { return stop.at.y; });
    std::vector<NodeRef> nodes;
    for (auto line = stops.begin(); line != stops.end();) {
        // The first stop of a line sets the limit: at y 100 and 40 high, its middle is 120, so one
        // at 115 joins the line and one at 120 begins the next.
        const auto isLower = [half = middle(line->at).y](const Stop& stop) { return stop.at.y >= half; };
        const auto next = std::find_if(line + 1, stops.end(), isLower);
        std::stable_sort(line, next, [](const Stop& a, const Stop& b) { return a.at.x < b.at.x; });
        for (; line != next; ++line) nodes.insert(nodes.end(), line->nodes.begin(), line->nodes.end());
    }
    return nodes;
}

// Whoever has filled in a form wants its OK before any other button.
std::vector<NodeRef> KeyTour::stops() const {
    const auto isAnswer = [](const NodeRef& node) {
        return isText(node) || dynamic_cast<const Switch*>(node.get());
    };
    const auto isOk = [](const NodeRef& node) {
        const auto* const group = dynamic_cast<const Group*>(node.get());
        return group && group->isOk();
    };
    std::vector<NodeRef> nodes = asRead(stops_);
    // `buttons` is the place after the last answer, or the beginning if there is none. With a text
    // among them, name, Cancel, Help, OK becomes name, OK, Cancel, Help.
    const auto buttons = std::find_if(nodes.rbegin(), nodes.rend(), isAnswer).base();
    const auto ok = std::find_if(buttons, nodes.end(), isOk);
    if (ok != nodes.end() && std::ranges::any_of(nodes, isText)) std::rotate(buttons, ok, ok + 1);
    return nodes;
}

std::vector<NodeRef> KeyTour::inViewWith(const NodeRef& node) const {
    std::vector<NodeRef> nodes;
    for (const Stop& stop : stops_) {
        // More than one node means something that scrolls. If it has the node, what was gathered
        // before is dropped and the search ends there.
        const bool holdsIt = stop.nodes.size() > 1 && std::ranges::count(stop.nodes, node) > 0;
        if (holdsIt) nodes.clear();
        std::ranges::copy(stop.nodes, std::back_inserter(nodes));
        if (holdsIt) break;
    }
    std::erase_if(nodes, [](const NodeRef& node) {
        const Rect seen = visiblePart(*node);
        return seen.w <= 0 || seen.h <= 0;
    });
    return nodes;
}

bool isWithinReach(const Node& node) {
    if (!node.onStage() || !Finger::hears(node)) return false;
    if (const Rect seen = visiblePart(node); seen.w > 0 && seen.h > 0) {
        std::vector<NodeRef> there = Finger::get().listening(middle(seen));
        const auto isToast = [](const NodeRef& front) { return isWithin(*front, layer(Layer::Toast)); };
        std::erase_if(there, isToast);  // it goes by itself
        return there.empty() || isWithin(*there.front(), node) || isBehind(*there.front(), node);
    }
    // Out of sight, the node counts if its nearest scroller can bring it in. A row below a list
    // that scrolls down shares no height with it, so only the shared width is tested. The scroller
    // must be within reach itself.
    Rect shown = node.stageBounds();
    for (const Group* group = node.parent(); group; group = group->parent()) {
        shown = common(shown, group->stageBounds());  // what a closed tray hides cannot be scrolled to
        if (dynamic_cast<const Scroller*>(group))
            return (group->scrolls.down ? shown.w : shown.h) > 0 && isWithinReach(*group);
    }
    return false;
}

bool isGrey(const Node& node) {
    return node.get(Prop::Alpha) <= parts::disabled;
}

bool isText(const NodeRef& node) {
    return dynamic_cast<const Input*>(node.get());
}
bool isRadio(const NodeRef& node) {
    const auto* const choice = dynamic_cast<const Switch*>(node.get());
    return choice && choice->isRadio();
}
bool isOn(const NodeRef& node) {
    const auto* const choice = dynamic_cast<const Switch*>(node.get());
    return choice && choice->on();
}

NodeRef chosenOf(const KeyTour::Question& radios) {
    const auto chosen = std::ranges::find_if(radios, isOn);
    return chosen == radios.end() ? radios.front() : *chosen;
}

// What only overlaps `here`, such as the buttons on a card, does not lie in any direction from it.
NodeRef nextThatWay(const Node& here, Key::Kind arrow, const std::vector<NodeRef>& all) {
    const bool isLevel = arrow == Key::Left || arrow == Key::Right;
    const bool isBack = arrow == Key::Left || arrow == Key::Up;
    // Left turns {100, 20, 50, 10} into {20, -150, 10, 50}: what lies farther left gets a larger
    // y, so one calculation serves all four arrows.
    const auto turned = [&](const Rect& r) {  // so that the way leads down
        const Rect upright = isLevel ? Rect{r.y, r.x, r.h, r.w} : r;
        return isBack ? Rect{upright.x, -upright.y - upright.h, upright.w, upright.h} : upright;
    };
    const Rect from = turned(here.stageBounds());
    NodeRef nearest;
    double least = 0;
    for (const NodeRef& node : all) {
        const Rect to = turned(node->stageBounds());
        const double aside = std::max({0., to.x - from.x - from.w, from.x - to.x - to.w});
        // Left and Right stay in the row; Up and Down may lead aside.
        if (to.y < middle(from).y || (isLevel && aside > 0)) continue;
        // Down from {0, 0, 100, 40}, {0, 60, 100, 40} costs 120 and {150, 50, 100, 40} costs 100 +
        // 50 + 37.5, so the one straight below wins. Of equals, the first in the list stays.
        const double distance = 2 * (to.y - from.y) + aside + std::abs(middle(to).x - middle(from).x) / 4;
        if (!nearest || distance < least) nearest = node, least = distance;
    }
    return nearest;
}

}  // namespace ui
