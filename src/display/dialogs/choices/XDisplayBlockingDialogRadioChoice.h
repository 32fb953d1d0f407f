#pragma once

#include "display/dialogs/choices/ChoiceDialog.h"
#include "display/dialogs/choices/Choices.h"

// Asks for one of several choices.
//
//     nav().popup<XDisplayBlockingDialogRadioChoice<XEnumGender>>(scope_,
//         {.title = title, .choices = all, .currentChoice = gender, .callOnOk = [](auto chosen) { … }});
template <class Choice, display::ChoiceDialog::Form form = display::ChoiceDialog::plain>
class XDisplayBlockingDialogRadioChoice final : public display::ChoiceDialog {
public:
    struct Options {
        std::string title{};
        std::vector<Choice> choices;
        std::string emptyText{};  // shown if there are no choices
        std::optional<Choice> currentChoice{};
        Handler<const std::optional<Choice>&> callOnOk{};
        Handler<> callOnCancel{};
        bool showCloseButton = false;
    };
    explicit XDisplayBlockingDialogRadioChoice(const Options& options)
        : display::ChoiceDialog(options, form, [this] { return getChoice(); }),
          choices_(options.choices, options.currentChoice) {
        addRadios([this](ChoiceRows::Look look) { return choices_.makeRows(look); });
        if (options.choices.empty()) addLine(options.emptyText);
    }

    std::optional<Choice> getChoice() const {
        return choices_.one();
    }  // `currentChoice` until a row is pressed

private:
    display::Choices<Choice> choices_;
};

template <class Choice>
using XDisplayBlockingDialogScrollingRadioChoice =
    XDisplayBlockingDialogRadioChoice<Choice, display::ChoiceDialog::scrolling>;
