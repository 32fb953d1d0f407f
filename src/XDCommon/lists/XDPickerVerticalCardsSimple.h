/*
 * Builds one card for each data object and keeps the object in the card's `dataItem`, so that
 * callers can select and ask in terms of data instead of cards. The constructor sets up the list,
 * then the card constructor and the options, inserts the cards and applies the initial test last.
 * Cards added later should come from `createPickerItem`, since the lookup skips a card without a
 * `dataItem` of type `Data`.
 */
#pragma once

#include "XDCommon/lists/ExpandingCardList.h"

// What all cards of such a list have in common.
struct PickerItemOptions {
    std::optional<double> maxWidth{};  // none: what the list has room for
    double maxHeight = 44;
    CardStyle style = styles::relationStyle;
    std::optional<CardStyle> styleWarning = styles::relationExclusion;

    // `room` only steps in for an unset width: with a room of 290, none gives 290, while a set 200
    // stays 200.
    XDPickerItem::Options within(double room) const {
        return {maxWidth.value_or(room), maxHeight, style, styleWarning};
    }
};

template <class Data>
using PickerItemConstructor = std::function<Ptr<XDPickerItem>(const Data&, XDPickerItem::Options)>;

// The usual one: `.pickerItemConstructor = makeCard<BowCard>` for a `BowCard(Ptr<Bow>, Options)`.
template <class Card>
inline constexpr auto makeCard = [](const auto& data, XDPickerItem::Options options) {
    return std::make_shared<Card>(data, std::move(options));
};

// One card for each data object. Data objects are compared by `==`, so records by their identity.
template <class Data>
class XDPickerVerticalCardsSimple : public ExpandingCardList {
public:
    struct Options {
        Box box{};
        Required<double> maxWidth, maxHeight;
        std::vector<Data> dataObjects{};
        Required<PickerItemConstructor<Data>> pickerItemConstructor;
        PickerItemOptions pickerItemOptions{};
        Justify justify = Justify::Left;
        double itemGap = 4;
        bool includeScrollBar = true, includeLine = true;
        Callback onItemSelect{}, onItemReselect{};
        std::function<bool(const Data&)> initialSelectionTest{};
        std::string noPickerItemsMessage{};
    };
    // Cards get the list's width less 10 beside a scroll bar, else less 5: a list 300 wide leaves
    // 290 or 295. The base is complete by then, so `maxWidth()` can be asked.
    explicit XDPickerVerticalCardsSimple(Options options)
        : ExpandingCardList({.box = options.box,
                             .maxWidth = options.maxWidth,
                             .maxHeight = options.maxHeight,
                             .justify = options.justify,
                             .itemGap = options.itemGap,
                             .includeScrollBar = options.includeScrollBar,
                             .onItemSelectCallback = options.onItemSelect,
                             .onItemReselectCallback = options.onItemReselect,
                             .noPickerItemsMessage = options.noPickerItemsMessage},
                            options.includeLine),
          construct_(*options.pickerItemConstructor),
          itemOptions_(options.pickerItemOptions.within(maxWidth() - (options.includeScrollBar ? 10 : 5))) {
        for (const Data& data : options.dataObjects) insertItem(createPickerItem(data));
        // Has to follow the loop, because the search runs over the cards that are already in the
        // list.
        if (options.initialSelectionTest) selectWhere(options.initialSelectionTest);
    }

    Ptr<XDPickerItem> createPickerItem(const Data& data) const {  // for `insertItem`
        // The card's own constructor can't read `dataItem` yet, as it is filled in only
        // afterwards.
        const Ptr<XDPickerItem> card = construct_(data, itemOptions_);
        card->dataItem = data;
        return card;
    }

    void selectItemForDataItem(const Data& wanted) {
        selectWhere([&](const Data& data) { return data == wanted; });
    }

    // Gives a copy of the object, or nothing if no card is selected or the selected one is a child
    // card.
    std::optional<Data> selectedDataItem() const {
        const Data* data = selectedItem() ? dataItem(*selectedItem()) : nullptr;
        return data ? std::optional(*data) : std::nullopt;
    }

    static const Data* dataItem(const XDPickerItem& card) {  // a child card has none: nullptr
        // This form of `any_cast` gives nullptr for an empty or differently typed value and
        // doesn't throw. The pointer leads into the card, so it must not outlive it.
        return std::any_cast<Data>(&card.dataItem);
    }

private:
    void selectWhere(const std::function<bool(const Data&)>& isWanted) {
        // Runs over a copy, so that the loop holds even if selecting a card changes the list. It
        // doesn't stop at the first match: with duplicates, `selectItem` is called for each in
        // list order.
        for (const Ptr<XDPickerItem>& card : XDPickerItem::List(pickerList()))
            if (const Data* data = dataItem(*card); data && isWanted(*data)) selectItem(*card);
    }

    PickerItemConstructor<Data> construct_;
    XDPickerItem::Options itemOptions_;
};
