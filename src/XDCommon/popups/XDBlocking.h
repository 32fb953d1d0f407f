#pragma once

#include <functional>

#include "XDCommon/popups/Modal.h"

// The base of the pop-ups: there at once, and gone at once. Its origin is that of the canvas.
class XDBlocking : public Modal {
public:
    struct Options {
        Box box{};
        ui::Color color = "BLACK";  // of the scrim
        double alpha = .5;
        bool exitOnBackgroundTouch = true;
        std::function<void()> callOnOk{};         // adds an OK button
        std::function<void()> onCloseCallback{};  // adds a close icon
        std::function<void()> exitCallback{};     // however it closes; its content is still there
    };
    explicit XDBlocking(Options);

    void exit();  // only the first call counts
    void doGoBack() override { exit(); }

protected:
    virtual bool canSubmit() { return true; }

    // In the middle of the screen's lower edge.
    ui::NodeRef addBottomButton(const std::string& title, ui::Color, std::function<void()>);
    void updatePositions(bool animate) override;
    void backgroundTouchEnded() override;

private:
    void submit();
    void addCloseIcon();

    Options options_;
    ui::NodeRef okButton_, closeIcon_;
    bool hasExited_ = false;
};

void closePopup(ui::Node& content);  // the one that this stands in, however deep; in none: nothing
