/*
 * Builds a pop-up from three layers: the dimmed screen, an opaque plate and a titled box that
 * holds the list. The constructor does all the work, in an order that matters, because the plate
 * takes its measures from the filled box. Selections go straight to the caller's callbacks, and a
 * caller who wants to close the pop-up on a selection must do so there.
 */
#pragma once

#include "XDCommon/layouts/XDWidgetTitleBox.h"
#include "XDCommon/lists/XDPickerVerticalCardsSimple.h"
#include "XDCommon/popups/XDBlocking.h"
#include "XDCommon/texts/oneLine.h"
#include "app/look/appColors.h"
#include "app/look/covers.h"
#include "platform/shapes.h"

// A list of cards in a titled box. Selecting a card does not close it.
template <class Data>
class XDBlockingListPicker final : public XDBlocking {
public:
    using Picker = XDPickerVerticalCardsSimple<Data>;
    struct Options {
        XDBlocking::Options blocking{};
        Required<std::string> titleString;
        std::vector<Data> dataObjects;
        Required<PickerItemConstructor<Data>> pickerItemConstructor;
        PickerItemOptions pickerItemOptions{};
        // The defaults leave 20 units free on each side of the screen.
        double maxWidth = screenSize().w - 40, maxHeight = screenSize().h - 40;
        XDPicker::Callback onItemSelect{}, onItemReselect{};
    };
    explicit XDBlockingListPicker(const Options& options) : XDBlocking(options.blocking) {
        // The corner is placed as if the box had its full size, so the largest possible box would
        // be centred.
        const auto titleBox = appendItem<XDWidgetTitleBox>(
            {.box = {.maxHeight = options.maxHeight},
             .maxWidth = options.maxWidth,
             .titleString = oneLine(options.titleString)},
            {.x = screenCentre().x - options.maxWidth / 2, .y = screenCentre().y - options.maxHeight / 2});
        // The list gets 4 units less in width and 40 less in height than the box may have, so that
        // it fits inside with the title.
        picker =
            titleBox->template appendItem<Picker>({.maxWidth = options.maxWidth - 4,
                                                   .maxHeight = options.maxHeight - 40,
                                                   .dataObjects = options.dataObjects,
                                                   .pickerItemConstructor = options.pickerItemConstructor,
                                                   .pickerItemOptions = options.pickerItemOptions,
                                                   .includeLine = false,
                                                   .onItemSelect = options.onItemSelect,
                                                   .onItemReselect = options.onItemReselect});
        // Read only after the list is in, since the box may grow with its content.
        const ui::Rect frame = titleBox->stageBounds();  // of the plate under the translucent box
        add(ui::box({.at = {frame.x, frame.y, ui::TopLeft},
                     .size = {frame.w, frame.h},
                     .corner = 3,
                     .fill = appColors::popupGradient}));
        // The plate was added later and would otherwise cover the box.
        titleBox->toFront();
    }

    Ptr<Picker> picker;
};
