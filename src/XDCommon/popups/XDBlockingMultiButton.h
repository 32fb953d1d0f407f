#pragma once

#include "XDCommon/buttons/XDMultiButton.h"
#include "XDCommon/popups/XDBlocking.h"

// A quick choice: a row of buttons under the one that was pressed. A button does not close it; its callback
// does, by `closePopup(*touch.target)`.
class XDBlockingMultiButton final : public XDBlocking {
public:
    struct Options {
        XDBlocking::Options blocking{};
        Required<ui::Point> under;
        XDMultiButton::Options row;
    };
    explicit XDBlockingMultiButton(const Options&);
};

ui::Point topCentreOf(const ui::Node& pressed);  // on the screen
