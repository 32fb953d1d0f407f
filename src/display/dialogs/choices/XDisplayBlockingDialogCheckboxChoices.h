/*
 * Joins the layout of ChoiceDialog with Choices, which turns values into rows and ticked rows back
 * into values. The constructor has the rows made, and OK hands the ticked values to the handler.
 */
#pragma once

#include "display/dialogs/choices/ChoiceDialog.h"
#include "display/dialogs/choices/Choices.h"

// Asks for any number of choices. If they scroll, two buttons tick and untick all of them.
template <class Choice, display::ChoiceDialog::Form form = display::ChoiceDialog::plain>
class XDisplayBlockingDialogCheckboxChoices final : public display::ChoiceDialog {
public:
    struct Options {
        std::string title{};
        // A current choice that equals none of the choices gets no row, and so is missing from the
        // answer.
        std::vector<Choice> choices, currentChoices;
        Handler<const std::vector<Choice>&> callOnOk{};
        Handler<> callOnCancel{};
        bool showCloseButton = false;
    };
    // The base receives the answer function before choices_ exists. That works because the
    // function is only stored then and runs on OK.
    explicit XDisplayBlockingDialogCheckboxChoices(const Options& options)
        : display::ChoiceDialog(options, form, [this] { return getChoices(); }),
          choices_(options.choices, options.currentChoices) {
        addCheckboxes([this](ChoiceRows::Look look) { return choices_.makeRows(look); });
    }

    // Reads the rows, so it needs those that the constructor makes.
    std::vector<Choice> getChoices() const { return choices_.several(); }  // in the order of `choices`
    void selectAll() { rows_->setAll(true); }
    void deselectAll() { rows_->setAll(false); }

private:
    display::Choices<Choice> choices_;
};

template <class Choice>
using XDisplayBlockingDialogScrollingCheckboxes =
    XDisplayBlockingDialogCheckboxChoices<Choice, display::ChoiceDialog::scrolling>;
