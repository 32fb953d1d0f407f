#pragma once

#include "XDCommon/popups/Handler.h"
#include "XDCommon/popups/Modal.h"
#include "platform/shapes.h"

class TextEntry;

// A question in a box over the dimmed screen. Each handler that is given adds its button. Those of OK, Cancel
// and Yes may return false, which keeps the dialog open. Once it is closing, no handler runs.
//
//     const auto dialog =
//         nav().popup<XDisplayBlockingDialog>(scope_, {.title = tr("warning"), .callOnYes = erase});
//     dialog->assertContentGroup(
//         newSplaination({.text = question, .width = dialog->availableContentWidth()}));
//
// The other dialogs derive from it, and build their content in their constructors.
class XDisplayBlockingDialog : public Modal {
public:
    struct Options {
        Box box{};
        std::string title{};
        std::optional<double> boxHeight{};  // none: nearly that of the screen
        double xPadding = 25;
        bool showOkButton = true, showCancelButton = false, showCloseButton = false;
        Handler<> callOnOk{}, callOnCancel{};
        Handler<> callOnYes{}, callOnNo{};
        Handler<> callOnApprove{}, callOnDecline{}, callOnSkip{};
        Handler<> backgroundTapCallback{};  // such a tap also hides the keyboard
    };
    explicit XDisplayBlockingDialog(Options);

    double availableContentWidth() const;
    void assertContentGroup(const ui::NodeRef&);  // centres under the title what begins at x = 0
    void updateTitle(const std::string&);

    void doOK();
    bool doCancel();  // false: it stays open
    void doGoBack() override { doCancel(); }
    void clean();  // fades it out and ends it, without asking a handler
    bool isExiting() const { return isExiting_; }

protected:
    void removed() override { isExiting_ = true; }  // an override calls this one

    // For a dialog with OK and Cancel, from its own options. OK hands over what `answer` returns.
    static Options question(const auto& kind, double boxHeight, auto answer, double xPadding = 25) {
        return {.title = kind.title,
                .boxHeight = boxHeight,
                .xPadding = xPadding,
                .showCancelButton = true,
                .showCloseButton = kind.showCloseButton,
                .callOnOk = [ok = kind.callOnOk, answer] { return ok(answer()); },
                .callOnCancel = kind.callOnCancel};
    }
    static constexpr double wide = 8;  // an `xPadding` for rows with pictures
    double innerWidth() const { return availableContentWidth() - 10; }  // for inputs and lists

    // An input for several lines, to be appended. While it is edited, the dialog moves up as far as a
    // keyboard on the screen would cover the input.
    Ptr<TextEntry> commentBox(const std::string& text, std::optional<std::size_t> maxLength);

private:
    void addButtons(double y);
    void addCloseIcon();
    void closeIfDone(const Handler<>&);
    void closeAfter(const Handler<>&);
    void backgroundTapped() override;

    double commentUnderKeyboard() const;

    Options options_;
    Ptr<ui::Text> title_;
    Ptr<TextEntry> comment_;
    ui::NodeRef coverBorder_;
    bool isExiting_ = false;
};
