#pragma once

#include "XDCommon/lists/XDPickerVerticalCards.h"
#include "base/time/SecondTap.h"
#include "rounds/cards/BrowserCard.h"

// A list of cards that open into the cards of their parts. The first tap selects a card, the next ones open
// and close it, but a double click leaves it open. One card of each level is open at most. The list opens as
// the archer left it.
class CardTree final : public XDPickerVerticalCards {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        Required<Uuid> archer;
        XDPickerItem::List cards{};                      // of the top level; each a `BrowserCard`
        std::function<void(BrowserCard&)> leafChosen{};  // the second tap on a card that cannot open
        std::string whenEmpty{};
    };
    using Order = std::function<bool(const XDPickerItem&, const XDPickerItem&)>;
    explicit CardTree(Options);

    Ptr<BrowserCard> find(const Uuid&) const;  // nullptr: none is listed

    void select(BrowserCard&);  // unless it was the last one selected on its level
    void selectAndOpen(BrowserCard&);
    void sort(const Order& comesBefore);  // closes all
    void deleteCard(const Uuid&);         // if it is listed
    void update();                        // after its records have changed

private:
    void selected(BrowserCard&);
    void reselected(BrowserCard&);
    void open(BrowserCard&, bool withParts = false);  // that were open before
    void close(BrowserCard&);
    void reopenParts(const BrowserCard&);
    Ptr<BrowserCard> restore(XDPickerItem::List cards);  // returns the selected card, or nullptr
    bool isRemembered(const BrowserCard&) const;

    BrowserState state_;
    std::function<void(BrowserCard&)> leafChosen_;
    SecondTap secondTap_;            // on the card that was tapped last
    std::vector<Uuid> closedParts_;  // that were open in the card that was closed last
    bool isRestoring_ = false;
};
