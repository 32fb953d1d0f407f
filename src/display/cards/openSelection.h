#pragma once

#include "app/Navigation.h"
#include "display/cards/XDWidgetSelectItem.h"
#include "display/popups/XDBlockingPopup.h"

// A pop-up in which one of several things is chosen: by Submit, or by a second tap on its card.
//
//     openSelection<Uuid>(scope_, {.padding = 8, .title = title},
//                         [=](double width, double height) { return XDWidgetSelectItem<Uuid>::Options{…}; },
//                         [=](std::optional<Uuid> chosen) { return …; });
template <class Data>
void openSelection(
    Scope& owner, XDBlockingPopup::Options popup,
    std::function<typename XDWidgetSelectItem<Data>::Options(double maxWidth, double maxHeight)> list,
    Handler<const std::optional<Data>&> choose) {  // without it, the list can be edited but not chosen from
    const auto submit = [choose](XDBlockingPopup& window) {
        if (choose(window.content<XDWidgetSelectItem<Data>>().getSelectedItem())) window.exit();
    };
    const auto window = std::make_shared<XDBlockingPopup*>();  // is set below, before a card can be tapped
    popup.contentBuilder = [=](double width, double height) {
        auto options = list(width, height);
        if (choose) options.onReselect = [=] { submit(**window); };
        return std::make_shared<XDWidgetSelectItem<Data>>(std::move(options));
    };
    if (choose) popup.submitCallback = submit;
    *window = nav().popup<XDBlockingPopup>(owner, popup).get();
}
