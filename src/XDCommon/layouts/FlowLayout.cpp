#include "XDCommon/layouts/FlowLayout.h"

#include <algorithm>

#include "base/Error.h"
#include "platform/transitions.h"

namespace toolkit {

namespace {

using Side = FlowChild::Side;

constexpr double spreadRowGlideMs = 500;

}  // namespace

FlowLayout::FlowLayout(Options options, Arrangement arrangement)
    : XDLayout(std::move(options)), arrangement_(arrangement) {}

FlowLayout::Content FlowLayout::placeItems(bool animate) {
    const bool isRow = arrangement_.direction == Direction::Row,
               isDisplay = arrangement_.family == Family::Display;
    Content content;
    std::vector<FlowChild> children;
    children.reserve(items().size());
    for (const Item& item : items()) {
        FlowChild& child = children.emplace_back(FlowChild{.isVisible = item.node->visible()});
        if (!child.isVisible) continue;
        const ui::Size size = item.measure();
        child.length = isRow ? size.w : size.h;
        if (arrangement_.pack == Pack::Groups) {
            child.side = sideOf(item);
            if (isDisplay && !isRow && runsTheSameWay(item))
                child.lead = item.component->box().padTop.value_or(0);
        }
        if (content.count++ > 0) content.gaps += arrangement_.gap;
        content.length += child.length;
        content.breadth = std::max(content.breadth, isRow ? size.h : size.w);
        if (child.side != Side::None)
            (child.side == Side::Near ? content.nearGroup : content.farGroup) +=
                child.length + arrangement_.gap;
    }

    const Flow flow{.pack = arrangement_.pack,
                    .gap = arrangement_.gap,
                    .padNear = isRow ? padding().left : padding().top,
                    .padFar = isRow ? padding().right : padding().bottom,
                    .room = (isRow ? box().maxWidth : box().maxHeight).value_or(0),
                    .farEdge = isDisplay};
    const auto places = place(flow, children);
    for (std::size_t i = 0; i < places.size(); ++i) send(items()[i], places[i], animate);
    return content;
}

// In a column, a component that belongs to neither group stays where it is.
Side FlowLayout::sideOf(const Item& item) const {
    const bool isRow = arrangement_.direction == Direction::Row;
    if (item.slot.position == (isRow ? Position::Left : Position::Top)) return Side::Near;
    if (item.slot.position == (isRow ? Position::Right : Position::Bottom)) return Side::Far;
    if (runsTheSameWay(item))
        throw Error("item.styleSizing was not recognized: p1 ... ask for better programmers.");
    if (isRow || !item.component)
        throw Error("item.stylePosition was not recognized: p2 ... ask for better programmers.  Name: " +
                    item.node->name);
    return Side::None;
}

bool FlowLayout::runsTheSameWay(const Item& item) const {
    const auto* const layout = dynamic_cast<const FlowLayout*>(item.component);
    return layout && layout->arrangement_.direction == arrangement_.direction;
}

// An item appears at its first place, and glides to later ones.
void FlowLayout::send(Item& item, std::optional<double> place, bool animate) {
    const bool isRow = arrangement_.direction == Direction::Row;
    const std::optional<double> before = std::exchange(item.place, place);
    const bool glides = animate && before && item.node->visible() && !item.slot.neverAnimate;
    if (glides && before == place) return;
    if (item.glide != Timer::None) scope_.cancel(item.glide);
    if (!place) return;
    if (!glides) return item.node->set(isRow ? ui::Prop::X : ui::Prop::Y, *place);

    // A component around this one is as large as what is drawn in it, which is known only on arrival.
    ui::Move move{
        .ms = arrangement_.pack == Pack::Spread && runsTheSameWay(item) ? spreadRowGlideMs : glideMs,
        .done = [this] { changed(); }};
    (isRow ? move.x : move.y) = place;
    item.glide = ui::to(scope_, *item.node, std::move(move));
}

void FlowLayout::alignInRow(const Content& content, double part) {
    for (const Item& item : items())
        if (item.node->visible())
            item.node->set(ui::Prop::Y, padding().top + (content.breadth - item.measure().h) * part);
}

}  // namespace toolkit
