#pragma once

#include "display/dialogs/wheels/WheelDialog.h"

// Asks for one label of a list.
class XDisplayBlockingDialogValuePicker final : public display::WheelDialog {
public:
    struct Options {
        std::string title{};
        std::vector<std::string> choices;
        std::string currentChoice{};
        Handler<int> callOnOk{};
        Handler<> callOnCancel{};
        bool showCloseButton = false;
    };
    explicit XDisplayBlockingDialogValuePicker(const Options&);

    int getChoice() const { return row(0); }  // counts from 1; 0: there are no choices
};
