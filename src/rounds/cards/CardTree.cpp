/*
 * Turns taps on a list of nested cards into selecting, opening and closing, and writes each step
 * to the remembered state, so that the list can be rebuilt from it. A first tap arrives in
 * selected(), further taps on the same card in reselected(), which calls open() or close(). The
 * remembered state, not the cards, decides what restore() opens, both at construction and when
 * update() replaces outdated children. So hiding children directly is temporary, while close() is
 * lasting.
 */
#include "rounds/cards/CardTree.h"

#include "base/Notices.h"
#include "platform/press.h"

namespace {

BrowserCard& browserCard(XDPickerItem& card) {
    return dynamic_cast<BrowserCard&>(card);
}

Ptr<BrowserCard> firstOf(const XDPickerItem::List& cards, auto condition) {
    for (const Ptr<XDPickerItem>& card : cards)
        if (condition(browserCard(*card))) return std::static_pointer_cast<BrowserCard>(card);
    return nullptr;
}

}  // namespace

CardTree::CardTree(Options options)
    : XDPickerVerticalCards(
          {.maxWidth = options.maxWidth,
           .maxHeight = options.maxHeight,
           .pickerList = std::move(options.cards),
           .justify = Justify::Right,
           .onItemSelectCallback = [this](XDPickerItem& card) { selected(browserCard(card)); },
           .onItemReselectCallback = [this](XDPickerItem& card) { reselected(browserCard(card)); },
           .noPickerItemsMessage = std::move(options.whenEmpty)}),
      state_(options.archer),
      leafChosen_(std::move(options.leafChosen)) {
    // This waits for the constructor's body because restore() reads state_, which is built after
    // the base class.
    if (const auto card = restore(pickerList())) jumpToItemIfNotVisible(*card);
}

Ptr<BrowserCard> CardTree::find(const Uuid& uuid) const {
    return firstOf(pickerList(), [&](const BrowserCard& card) { return card.uuid == uuid; });
}

// A card can be remembered without being selected, such as an open round in which an end is
// selected now. Selecting the round again would move the archer away from that end.
void CardTree::select(BrowserCard& card) {
    if (!card.isSelected() && !isRemembered(card)) selectItem(card);
}

void CardTree::selectAndOpen(BrowserCard& card) {
    if (!card.isSelected()) selectItem(card);
    if (!card.isOpen()) open(card);
}

// The list starts again at its top, since a new order moves everything.
void CardTree::sort(const Order& comesBefore) {
    if (const auto top = firstOf(pickerList(), std::mem_fn(&BrowserCard::isOpen))) close(*top);
    sortItems(comesBefore);
    if (!pickerList().empty()) jumpToItem(*pickerList().front());
}

void CardTree::deleteCard(const Uuid& uuid) {
    const auto card = find(uuid);
    if (!card) return;
    // Closing first makes the state forget the levels below. The level itself still names the
    // deleted card, but restore() stops when it finds no such card.
    if (isRemembered(*card)) state_.close(card->level);
    deleteItem(*card);
    update();
}

void CardTree::update() {
    if (const auto card = firstOf(pickerList(), std::mem_fn(&BrowserCard::hasOutdatedChildren))) {
        // Hiding leaves state_ untouched, so restore() still reads the card as open and shows its
        // children afresh, down to the deeper levels.
        card->hideChildren();
        restore({card});
    }
    updateInViewItems();
}

void CardTree::selected(BrowserCard& card) {
    // When restore() selects a card, there must be no sound, and the state it is reading must not
    // be overwritten.
    if (isRestoring_) return;
    notices().playSound("click");
    const auto isOtherOpenOne = [&](const BrowserCard& other) {
        return other.level == card.level && other.isOpen() && &other != &card;
    };
    if (const auto other = firstOf(pickerList(), isOtherOpenOne)) other->hideChildren();
    state_.select(card.level, {card.uuid, card.isOpen()});
    scrollToItemIfNotVisible(card);
    closedParts_.clear();
    secondTap_.expect();
}

// The second half of a double click never closes a card. If the first half has done so, it undoes that.
void CardTree::reselected(BrowserCard& card) {
    // Double click on an open card: the first tap closes it and fills closedParts_, the second
    // finds it closed and opens it with these parts. On a selected closed card, the first tap
    // opens it and the second ends at the next line.
    const bool isSecondTap = secondTap_.isExpected(ui::doubleClickMs());
    if (isSecondTap && card.isOpen()) return secondTap_.expect();
    notices().playSound("click");
    if (!card.canHaveChildren) {
        // The copy keeps the function alive even if the call destroys this list.
        if (const auto chosen = leafChosen_) chosen(card);
        return;
    }
    card.isOpen() ? close(card) : open(card, isSecondTap);
    secondTap_.expect();  // from now on, since a large event takes its time to open
}

void CardTree::open(BrowserCard& card, bool withParts) {
    card.whenReadyToOpen([this, &card, withParts] {
        card.showChildren();
        state_.select(card.level, {card.uuid, true});
        if (withParts) reopenParts(card);
        const auto& children = card.subPickers();
        if (!children.empty() && !isItemInViewEnough(*children.front())) scrollToItem(card);
    });
}

void CardTree::close(BrowserCard& card) {
    closedParts_.clear();
    // The parts are collected before hideChildren() takes them off the list.
    for (const Ptr<XDPickerItem>& part : pickerList())
        if (part->isOpen() && browserCard(*part).level > card.level)
            closedParts_.push_back(browserCard(*part).uuid);
    card.hideChildren();
    state_.close(card.level);
}

void CardTree::reopenParts(const BrowserCard& card) {
    // The exchange empties closedParts_, so the parts are reopened once. A part that is not listed
    // ends the loop.
    for (const Uuid& uuid : std::exchange(closedParts_, {})) {
        const auto part = find(uuid);
        if (!part) return;
        part->showChildren();
        state_.select(part->level, {uuid, true});
    }
    // Each reopened part has become the latest card, so this makes the tapped card the latest
    // again. It is already remembered as open, hence the levels below survive.
    state_.select(card.level, {card.uuid, card.isOpen()});
}

// Walks down one level per turn: finds the remembered card, opens it if it was open, and continues
// with its children. It ends at a level with nothing remembered or with a card that is gone.
Ptr<BrowserCard> CardTree::restore(XDPickerItem::List cards) {
    Ptr<BrowserCard> last;
    while (!cards.empty()) {
        const auto remembered = state_.at(browserCard(*cards.front()).level);
        if (!remembered) break;
        const auto card =
            firstOf(cards, [&](const BrowserCard& one) { return one.uuid == remembered->uuid; });
        if (!card) break;
        if (remembered->isOpen && card->canHaveChildren) card->showChildren();
        cards = card->subPickers();
        last = card;
    }
    // The latest card wins over the deepest one found, since the archer may have gone back to a
    // round after choosing an end in it.
    if (const auto latest = state_.latest())
        if (const auto card = find(*latest)) last = card;
    if (last && !last->isSelected()) {
        isRestoring_ = true;
        selectItem(*last);
        isRestoring_ = false;
    }
    return last;
}

bool CardTree::isRemembered(const BrowserCard& card) const {
    const auto remembered = state_.at(card.level);
    return remembered && remembered->uuid == card.uuid;
}
