/*
 * Puts a text entry above a column of radio rows and answers with both values at once. The answer
 * reads `textField_` and `choices_` when it is called, not when the dialog is built. It is handed
 * to the base class before either member exists, so it must not be called during construction of
 * the base.
 */
#pragma once

#include "display/dialogs/XDisplayBlockingDialog.h"
#include "display/dialogs/choices/Choices.h"
#include "display/dialogs/text/TextEntry.h"

// Asks for one line of text and for one of a few choices.
template <class Choice>
class XDisplayBlockingDialogNameAndChoices final : public XDisplayBlockingDialog {
public:
    // The text is trimmed and may be empty, and the choice may be missing, so `callOnOk` has to
    // deal with both.
    struct Answer {
        std::string text;
        std::optional<Choice> choice;
    };
    struct Options {
        std::string title{}, textValue{};
        std::optional<std::size_t> maxLength{};  // in bytes
        ui::Keyboard inputType = ui::Keyboard::Default;
        std::vector<Choice> choices;
        std::optional<Choice> currentChoice{};
        Handler<const Answer&> callOnOk{};
        Handler<> callOnCancel{};
        bool showCloseButton = false;
    };
    // The height grows by one pitch for each choice; the fixed 150 is for everything else, the
    // text entry included.
    explicit XDisplayBlockingDialogNameAndChoices(const Options& options)
        : XDisplayBlockingDialog(question(options, ChoiceRows::pitch * options.choices.size() + 150,
                                          [this] {
                                              return Answer{getTextValue(), getChoice()};
                                          })),
          choices_(options.choices, options.currentChoice) {
        const auto content = std::make_shared<XD>();
        textField_ = content->appendItem<TextEntry>({.width = innerWidth(),
                                                     .kind = TextEntry::line,
                                                     .text = options.textValue,
                                                     .maxLength = options.maxLength,
                                                     .inputType = options.inputType},
                                                    {.y = 10});
        // The rows are indented by 25 and narrower by as much, so they end at the right edge of
        // the entry. The entry starts at 10 and is 34 high, so 54 leaves a gap of 10.
        content->appendItem(choices_.makeRows({.width = innerWidth() - 25}), {.x = 25, .y = 54});
        assertContentGroup(content);
        textField_->focus();
    }

    std::string getTextValue() const { return textField_->getText(); }
    // This is `currentChoice` until a row is pressed.
    std::optional<Choice> getChoice() const { return choices_.one(); }

private:
    Ptr<TextEntry> textField_;
    display::Choices<Choice> choices_;
};
