/*
 * Shows a list of animal cards inside a thin frame and passes the animal of a selected card to the
 * owner. The list exists only from `render` on, and the choice travels from the card through its
 * data item to `selectCallback`.
 */
#include "equipment/animals/XDTabPanelAnimals.h"

#include "XDCommon/lists/XDPickerVerticalCardsSimple.h"
#include "equipment/animals/XDPickerItemAnimal.h"
#include "platform/shapes.h"

// The base is initialised before `options_`, so it reads the fields before they are moved away.
XDTabPanelAnimals::XDTabPanelAnimals(Options options)
    : XDTabPanel({.maxWidth = options.maxWidth,
                  .maxHeight = options.maxHeight,
                  .id = options.id,
                  .name = options.name}),
      options_(std::move(options)) {}

void XDTabPanelAnimals::render() {
    using Animals = XDPickerVerticalCardsSimple<Ptr<XLogicAnimal>>;
    // The list reports a card, but the owner wants an animal, so the card is traced back to the
    // data item it was made from.
    const auto tell = [this](const XDPickerItem& card) {
        const Choice& choose = *options_.selectCallback;
        choose(*Animals::dataItem(card));
    };
    // Has no visible fill, so only its line shows around the list.
    add(ui::box({.at = {0, 0, ui::TopLeft},
                 .size = {maxWidth(), maxHeight()},
                 .fill = ui::Rgba{0, 0, 0, 0},
                 .line = "GRAY_DARK",
                 .lineWidth = 2}));
    list_ = appendItem<Animals>({.maxWidth = maxWidth(),
                                 .maxHeight = maxHeight(),
                                 .dataObjects = options_.animalList,
                                 .pickerItemConstructor = makeCard<XDPickerItemAnimal>,
                                 .pickerItemOptions = {.maxHeight = XDPickerItemAnimal::height},
                                 .includeLine = false,
                                 .onItemSelect = tell});
}

void XDTabPanelAnimals::clearSelection() {
    // Before `render` there is no list, and so nothing to clear.
    if (list_) list_->clearSelection();
}
