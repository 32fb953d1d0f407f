/*
 * Drives a scrolling list from a frame timer. Touches, the wheel, the scroll bar and changes to
 * the cards alter the model and call wake(); nextFrame() then advances the model, puts the cards
 * in view into the tree and renders a few of them. The timer is cancelled once nothing moves or
 * has changed and no shown card waits to be rendered. Insertion, deletion and reordering change
 * both cards_ and the model, which must agree in order, before listChanged() renumbers the cards.
 * Hooks of a card may delete cards at many points, so loops run over copies and holds() is asked
 * again.
 */
#include "XDCommon/lists/XDPicker.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "app/look/fonts.h"
#include "base/Error.h"
#include "base/Notices.h"
#include "data/XLogicDatabase.h"
#include "platform/screen.h"
#include "platform/shapes.h"

using toolkit::ScrollAxis;

namespace {

using State = XDPickerItem::State;

constexpr double rightMargin = 8;  // beside cards that are justified right
constexpr double widestTap = 25;   // across the list
constexpr int rendersPerFrame = 2;

// Between two pixels, the parts of a card would not move together.
double onWholePixel(double units) {
    // At 2 pixels per unit, 10.3 units are 20.6 pixels, which round to 21 and give 10.5 units.
    const double pixels = ui::screen().pixelsPerUnit;
    return std::round(units * pixels) / pixels;
}

// Four strips, because one hollow box would be a picture as large as the list, to be painted in every frame.
ui::NodeRef outlineOf(const Frame& style, ui::Size size) {
    const double width = style.line.width;
    const auto outline = ui::group();
    if (!style.line.color || width <= 0) return outline;
    // Strips are placed by their centres. The horizontal ones are a line width longer and the
    // vertical ones a line width shorter, so they meet at the corners without overlapping: for 100
    // by 50 and a width of 2, they measure 102 by 2 and 2 by 48.
    for (const double y : {0., size.h})
        outline->add(
            ui::box({.at = {size.w / 2, y}, .size = {size.w + width, width}, .fill = style.linePaint()}));
    for (const double x : {0., size.w})
        outline->add(
            ui::box({.at = {x, size.h / 2}, .size = {width, size.h - width}, .fill = style.linePaint()}));
    return outline;
}

// The order before a change, {0, 1, 2} for three cards. After the change, the entry at a new place
// is the old index of the card that goes there.
std::vector<int> presentOrder(const XDPickerItem::List& cards) {
    std::vector<int> order(cards.size());
    std::iota(order.begin(), order.end(), 0);
    return order;
}

}  // namespace

// The model's options are worked out with options_ and isVertical_, so both must stay declared
// before model_. The parameter has been moved from by then.
XDPicker::XDPicker(Options options, ScrollAxis orientation)
    : XDClipped({options.box, options.maxWidth, options.maxHeight}),
      options_(std::move(options)),
      isVertical_(orientation == ScrollAxis::Vertical),
      model_({.window = along({maxWidth(), maxHeight()}),
              .lead = along({options_.style.padding.left, options_.style.padding.top}),
              .gap = options_.itemGap}) {
    scrolls = {.across = !isVertical_, .down = isVertical_};
    // Comes before the cards and the bar: insertItem() and wake() ask hasEnded(), which needs
    // cardLayer_.
    buildFrame();
    if (options_.includeScrollBar && !options_.scrollBar)
        options_.scrollBar =
            appendItem<XDScrollBar>({orientation, along({maxWidth(), maxHeight()})},
                                    isVertical_ ? Slot{.x = maxWidth() - XDScrollBar::thickness}
                                                : Slot{.y = maxHeight() - XDScrollBar::thickness});
    // The bar reports its place in its own units. At a scale of 0.2, a thumb dragged to 30 means
    // offset 150 in the list.
    if (options_.scrollBar)
        options_.scrollBar->onDrag = [this](double offset) {
            model_.jumpTo(offset / barScale());
            wake();
        };
    // The cards leave the options, which would otherwise keep a deleted card alive.
    for (Ptr<XDPickerItem>& card : std::exchange(options_.pickerList, {})) insertItem(std::move(card));
    // An empty list has had no insertion to do this, and needs it for its message.
    listChanged(0);
}

// Others may own a card for longer than the list lives, and its pointer back to the list must not
// dangle.
XDPicker::~XDPicker() {
    for (const Ptr<XDPickerItem>& card : cards_) card->picker_ = nullptr;
}

// The order of adding is the order of layers: background, cards, outline, catcher.
void XDPicker::buildFrame() {
    const ui::Size size{maxWidth(), maxHeight()};
    background_ = content().add(Frame{.fill = options_.style.fill}.box(size));
    cardLayer_ = content().add(ui::group());
    content().add(outlineOf(options_.style, size));

    // Lies over the cards while they move fast: a touch then stops the list and presses no button of a card.
    catcher_ = content().add(Frame{}.box(size));
    catcher_->visible(false);

    // Background and catcher share one handler, so a touch scrolls alike in a gap between cards
    // and on a list in fast motion.
    for (const ui::NodeRef& node : {background_, catcher_}) {
        node->onTouch([this](const ui::Touch& event) { return touch(event); });
        node->onTap([](const ui::Tap&) { return true; });
    }
    onWheel([this](double units) { return scrollBy(units); });
}

// Each card loses picker_ before remove(), because its removed() would otherwise call deleteItem()
// on a list that is being emptied.
void XDPicker::removed() {
    shown_.clear();
    selected_ = nullptr;
    for (const Ptr<XDPickerItem>& card : std::exchange(cards_, {})) {
        card->picker_ = nullptr;
        card->unrender();
        card->remove();
    }
}

double XDPicker::along(ui::Size size) const {
    return isVertical_ ? size.h : size.w;
}

// Places start at 1, so place 0, which swap() asks for above the first card, gives nullptr.
Ptr<XDPickerItem> XDPicker::itemAt(int index) const {
    return index >= 1 && index <= std::ssize(cards_) ? cards_[index - 1] : nullptr;
}

void XDPicker::insertItem(Ptr<XDPickerItem> card, std::optional<int> index) {
    if (card->picker_)
        throw Error("A card is inserted that already stands in a list, at place " +
                    std::to_string(card->pickerIndex_));
    if (hasEnded()) return;
    // Turns a place into an index and clamps it: with 3 cards, place 1 gives 0, while place 9
    // gives 3, the end.
    const int count = int(cards_.size()), at = index ? std::clamp(*index - 1, 0, count) : count;
    card->picker_ = this;
    // The card is measured before the next step moves the pointer away.
    model_.insert(at, along(card->measure()));
    cards_.insert(cards_.begin() + at, std::move(card));
    listChanged(at);
}

void XDPicker::deleteItem(XDPickerItem& card) {
    if (!holds(card) || hasEnded()) return;
    // Keeps the card alive to the end of this method, even if the list held the last other
    // reference.
    const Ptr<XDPickerItem> held = itemAt(card.pickerIndex_);
    // The family goes first, each child through its own deleteItem().
    card.hideSubPickers();
    if (held == selected_) clearSelection();
    if (!holds(card)) return;  // a hook of the card has already deleted it

    if (XDPickerItem* parent = std::exchange(card.parentPicker_, nullptr))
        std::erase(parent->subPickers_, held);
    // The place is read only now, since deleting the children may have renumbered the cards.
    const int at = std::exchange(card.pickerIndex_, 0) - 1;
    // With picker_ cleared, the remove() below does not lead back here through the card's
    // removed().
    card.picker_ = nullptr;
    cards_.erase(cards_.begin() + at);
    std::erase(shown_, held);
    model_.erase(at);
    listChanged(at);
    card.unrender();
    card.remove();
}

// A card at place 2 of three that moves down has index 1, so the order becomes {0, 2, 1}. At an
// end nothing changes except that refuse() is called.
bool XDPicker::swap(XDPickerItem& card, int step) {
    if (!holds(card)) return false;
    if (!itemAt(card.pickerIndex_ + step)) {
        refuse();
        return false;
    }
    const int at = card.pickerIndex_ - 1;
    std::vector<int> order = presentOrder(cards_);
    std::swap(order[at], order[at + step]);
    std::swap(cards_[at], cards_[at + step]);
    model_.reorder(order);
    listChanged(0);
    return true;
}

// Sorts indices instead of cards, because the model needs to know where each card came from: C, A,
// B sorted by name gives {1, 2, 0}. The cards are then written from a copy, since cards_ is
// overwritten on the way. Equal cards keep their order.
void XDPicker::sortItems(const std::function<bool(const XDPickerItem&, const XDPickerItem&)>& comesBefore) {
    const XDPickerItem::List before = cards_;
    std::vector<int> order = presentOrder(before);
    std::ranges::stable_sort(order, [&](int a, int b) { return comesBefore(*before[a], *before[b]); });
    std::ranges::transform(order, cards_.begin(), [&](int at) { return before[at]; });
    model_.reorder(order);
    listChanged(0);
}

// A size found during rendering replaces a guess, so the cards around it must not glide. A later
// change, such as a card that unfolds, may.
void XDPicker::onItemSizeChanged(const XDPickerItem& card) {
    const int at = card.pickerIndex_ - 1;
    isRendering_ ? model_.correct(at, along(card.measure())) : model_.resize(at, along(card.measure()));
    wake();
}

// Cards before `from` keep their places, so renumbering starts there. It must follow every change
// of cards_, as the places serve as indices into the model.
void XDPicker::listChanged(int from) {
    for (int at = from; at < std::ssize(cards_); ++at) cards_[at]->pickerIndex_ = at + 1;
    updateNoValuesMessage();
    wake();
}

void XDPicker::updateNoValuesMessage() {
    if (!cards_.empty() && message_) std::exchange(message_, nullptr)->remove();
    if (!cards_.empty() || message_ || options_.noPickerItemsMessage.empty()) return;
    message_ = content().add(ui::text({.text = options_.noPickerItemsMessage,
                                       .at = {maxWidth() / 2, maxHeight() / 2},
                                       .font = ItalicFontName,
                                       .fontSize = 14,
                                       .width = maxWidth() - 20,
                                       .align = ui::Align::Centre,
                                       .color = "BLACK"}));
}

// Hooks and callbacks may delete the card, or the whole list.
void XDPicker::selectItem(XDPickerItem& card) {
    if (!holds(card)) return;
    // Holds the card while the hooks of the old selection run, which may delete it; hence the
    // second holds() below.
    const Ptr<XDPickerItem> held = itemAt(card.pickerIndex_);
    if (held == selected_) return itemReselected(card);
    clearSelection();
    if (!holds(card)) return;
    // Set before the hook, so that code called from it already finds this card as the selected
    // one. The callback comes last.
    selected_ = held;
    card.setSelected(true);
    if (holds(card)) itemSelected(card);
}

void XDPicker::tell(Callback callback, XDPickerItem& card) {
    if (callback) callback(card);
}

void XDPicker::clearSelection() {
    // selected_ is empty before the hook runs, so a nested call finds nothing more to clear.
    if (const Ptr<XDPickerItem> card = std::exchange(selected_, nullptr)) card->setSelected(false);
    wake();
}

void XDPicker::scrollToItem(const XDPickerItem& card) {
    if (!holds(card)) return;
    // A remembered jump would be repeated by renderBareCards() and would cut the slide short.
    jumpedTo_.reset();
    model_.slideTo(model_.offsetFor(card.pickerIndex_ - 1));
    wake();
}

void XDPicker::scrollToItemIfNotVisible(const XDPickerItem& card) {
    if (!isItemInViewEnough(card)) scrollToItem(card);
}

void XDPicker::jumpToItem(const XDPickerItem& card) {
    if (!holds(card)) return;
    // Remembered because heights may still be guesses: as cards around it are rendered,
    // renderBareCards() jumps again.
    jumpedTo_ = itemAt(card.pickerIndex_);
    hasJumped_ = true;
    model_.finishGlides();
    model_.jumpTo(model_.offsetFor(card.pickerIndex_ - 1));
    wake();
}

void XDPicker::jumpToItemIfNotVisible(const XDPickerItem& card) {
    if (!isItemInViewEnough(card)) return jumpToItem(card);
    // The card is not moved now. With hasJumped_ false, renderBareCards() jumps only if new
    // heights push it out of view.
    jumpedTo_ = itemAt(card.pickerIndex_);
    hasJumped_ = false;
}

bool XDPicker::isItemInView(const XDPickerItem& card) const {
    return holds(card) && model_.isInView(card.pickerIndex_ - 1);
}

bool XDPicker::isItemInViewEnough(const XDPickerItem& card) const {
    return holds(card) && model_.isInViewEnough(card.pickerIndex_ - 1);
}

void XDPicker::updateInViewItems() {
    // Goes over a copy, since a refresh may delete its card and so change shown_. True keeps each
    // refresh from climbing to the parents.
    for (const Ptr<XDPickerItem>& card : XDPickerItem::List(shown_)) card->refresh(true);
}

void XDPicker::clearHighlights() {
    for (const Ptr<XDPickerItem>& card : cards_) card->clearHighlight();
}

bool XDPicker::handleBackKeyReleased() {
    // Stops at the first card that handles the key. The copy guards against cards that vanish
    // while doing so.
    return std::ranges::any_of(XDPickerItem::List(shown_), &XDPickerItem::handleBackKeyReleased);
}

bool XDPicker::touch(const ui::Touch& event) {
    const ui::Point finger = content().fromStage({event.x, event.y});
    const double at = isVertical_ ? finger.y : finger.x;
    const double across = isVertical_ ? event.x - event.xStart : event.y - event.yStart;
    wake();
    // A list that is asleep drops the finger, so no tap or fling comes of it.
    if (!isAwake() || event.phase == ui::Phase::Cancelled) {
        model_.letGo();
    } else if (event.phase == ui::Phase::Began) {
        background_->takeFocus();
        model_.press(at, event.ms);
    } else if (event.phase == ui::Phase::Moved) {
        model_.drag(at, event.ms);
    } else if (const auto tapped = model_.release(at, event.ms); const auto again = clickedBefore(event)) {
        // The card of the first click wins over `tapped`, because the list may have moved under
        // the finger since. A way of firstDrag or more is a drag, and a shielded card ignores the
        // click.
        const double way = std::hypot(event.x - event.xStart, event.y - event.yStart);
        if (way >= firstDrag || again->shield_) return true;
        scrollToItemIfNotVisible(*again);  // the touch has stopped the list on the way there
        selectItem(*again);
    } else if (tapped && std::abs(across) < widestTap) {
        // The model counts from 0, so its result indexes cards_ directly. A finger that strayed 24
        // units sideways still taps, at 25 it does not.
        selectItem(*cards_[*tapped]);
    }
    return true;
}

// The card that the first half of a double click has selected, and perhaps moved.
Ptr<XDPickerItem> XDPicker::clickedBefore(const ui::Touch& event) const {
    // The cast gives nullptr for a row that is no card, and holds() rules out cards of other lists
    // or already deleted ones.
    const auto* const card = dynamic_cast<XDPickerItem*>(event.row);
    return card && holds(*card) ? itemAt(card->pickerIndex_) : nullptr;
}

bool XDPicker::follow(const ui::Touch& event) {
    const auto place = [this](ui::Point onStage) {
        const ui::Point own = content().fromStage(onStage);
        return isVertical_ ? own.y : own.x;
    };
    const double from = place({event.xStart, event.yStart}), at = place({event.x, event.y});
    const double across = isVertical_ ? event.x - event.xStart : event.y - event.yStart;
    const bool hasMore = model_.length() > along({maxWidth(), maxHeight()});
    // The touch is taken over only if it goes farther along the list than across it: 30 along and
    // 40 across leaves it where it is.
    if (!isAwake() || !hasMore || std::abs(at - from) <= std::max(firstDrag, std::abs(across))) return false;
    takeOver(*background_);
    // Pressed at the place where the touch began, so that the way already gone counts as part of
    // the drag.
    model_.press(from, event.ms);
    return touch(event);
}

bool XDPicker::scrollBy(double units) {
    if (!isAwake() || !model_.hasMore()) return false;
    model_.jumpTo(model_.offset() + units);
    wake();
    return true;
}

void XDPicker::resume() {
    isSuspended_ = false;
    wake();
}

bool XDPicker::isAwake() const {
    return !isSuspended_ && db().isOpen();
}

// Can be called at any time and any number of times: frames_ allows one timer, and an ended list
// starts none.
void XDPicker::wake() {
    hasChanged_ = true;
    if (frames_ == Timer::None && !hasEnded())
        frames_ = scope_.eachFrame([this](double ms) { nextFrame(ms); });
}

void XDPicker::nextFrame(double ms) {
    if (!isAwake()) {
        scope_.cancel(frames_);
        // The timer stays off here; resume() wakes the list again.
        if (isSuspended_) return;
        // While the list waits for the database, frames_ holds this timer, so a wake() in between
        // starts no second one.
        frames_ = scope_.afterOpen(0, [this] {
            frames_ = Timer::None;
            wake();
        });
        return;
    }
    // Whatever was inserted or jumped to before the first frame appears in place, and does not
    // count as scrolling.
    if (!std::exchange(wasShown_, true)) {
        model_.finishGlides();
        drawnOffset_ = model_.offset();
    }
    // The flag is cleared before the work, so a wake() from a hook during this frame sets it again
    // and keeps the timer running.
    if (std::exchange(hasChanged_, false) || model_.isMoving() || model_.isHeld()) {
        model_.advance(ms);
        catcher_->visible(model_.isFast());
        updateScrollBar();
        showCardsInView();
    }
    const bool hasBareCards = renderBareCards(model_.offset() != drawnOffset_);
    drawnOffset_ = model_.offset();
    // A finger that rests does not keep the timer alive; its next event wakes the list through
    // touch().
    if (!hasBareCards && !hasChanged_ && !model_.isMoving()) scope_.cancel(frames_);
}

void XDPicker::showCardsInView() {
    XDPickerItem::List inView;
    for (const int at : model_.inView()) inView.push_back(cards_[at]);
    // shown_ gets its new value before the hooks in unrender() run, because a card deleted by them
    // is erased from shown_. The loops use local lists, which also keep the cards alive.
    for (const Ptr<XDPickerItem>& card : std::exchange(shown_, inView)) {
        if (std::ranges::count(inView, card) > 0) continue;
        ui::group()->insert(card);  // takes it out of the tree, but not for good
        card->unrender();
    }
    for (const Ptr<XDPickerItem>& card : inView) {
        if (!holds(*card)) continue;
        // Cards already drawn are moved too, as this is what makes the list scroll.
        place(*card);
        if (card->state_ != State::Unrendered) continue;
        cardLayer_->insert(card);
        card->preRender();
    }
    // The tray of the selected card may hang over the next card.
    if (selected_ && selected_->parent() && cardLayer_->children().back() != selected_) selected_->toFront();
}

void XDPicker::place(XDPickerItem& card) const {
    // Start and offset are rounded apart, so gaps stay constant while scrolling. At one pixel per
    // unit, starts 10.4 and 20.6 are always 11 apart; rounding the differences would give 11 at
    // offset 0 but 10 at offset 0.3.
    const double at = onWholePixel(model_.start(card.pickerIndex_ - 1)) - onWholePixel(model_.offset());
    if (!isVertical_) return card.moveTo(at, options_.style.padding.top);
    const double right = maxWidth() - card.maxWidth() - rightMargin;
    switch (options_.justify) {
        case Justify::Left:
            return card.moveTo(options_.style.padding.left, at);
        case Justify::Right:
            return card.moveTo(right, at);
        case Justify::Adaptive:
            return card.moveTo(
                card.options_.stylePosition == Position::Right ? right : options_.style.padding.left, at);
    }
}

// Cards read records, so only a few are rendered in a frame, the middle ones first. True: some are left.
bool XDPicker::renderBareCards(bool isScrolling) {
    const auto isBare = [](const Ptr<XDPickerItem>& card) { return card->state_ == State::Prerendered; };
    // A start of 100, a length of 40, an offset of 50 and a window of 200 give 120 - 50 - 100, so
    // a distance of 30.
    const auto distanceFromMiddle = [this](const Ptr<XDPickerItem>& card) {
        const double middle = model_.start(card->pickerIndex_ - 1) + along(card->measure()) / 2;
        return std::abs(middle - model_.offset() - along({maxWidth(), maxHeight()}) / 2);
    };
    // The bare cards are collected anew on each pass, since rendering one may delete it or others.
    for (int rendered = 0; rendered < rendersPerFrame; ++rendered) {
        XDPickerItem::List bare;
        std::ranges::copy_if(shown_, std::back_inserter(bare), isBare);
        if (bare.empty()) break;
        const Ptr<XDPickerItem> card = std::ranges::min(bare, {}, distanceFromMiddle);
        // Tells onItemSizeChanged() to correct the place without a glide.
        isRendering_ = true;
        card->metaRender();
        isRendering_ = false;
        if (isScrolling) card->finishFade();  // it would be gone before it could be read
    }
    if (hasChanged_ && !hasEnded()) {  // a card has found that it needs another height
        if (const auto goal = jumpedTo_.lock(); goal && (hasJumped_ || !isItemInViewEnough(*goal)))
            jumpToItem(*goal);
        // Done in this same frame, so that cards which shrank leave no hole at the edge. Newly
        // shown cards then count as bare below.
        showCardsInView();
    }
    const bool hasMore = std::ranges::any_of(shown_, isBare);
    // All cards in view have their heights now, so the target of the jump needs no more watching.
    if (!hasMore) jumpedTo_.reset();
    return hasMore;
}

// For a window of 200 and a length of 1000 this is 0.2: the thumb is 40 long and offset 300 puts
// it at 60. A list shorter than its window gets 1.
double XDPicker::barScale() const {
    return std::min(1., along({maxWidth(), maxHeight()}) / model_.length());
}

void XDPicker::updateScrollBar() {
    XDScrollBar* const bar = options_.scrollBar.get();
    if (!bar) return;
    bar->visible(model_.hasMore());
    const double scale = barScale();
    bar->updateThumb(along({maxWidth(), maxHeight()}) * scale, model_.offset() * scale);
    // deleteItem() clears the selection before it takes a card's place away, so the index below
    // belongs to a card in the list.
    if (!selected_) return bar->hideSelectedMarker();
    bar->updateSelectedMarker(along(selected_->measure()) * scale,
                              model_.start(selected_->pickerIndex_ - 1) * scale);
}
