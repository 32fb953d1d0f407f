#pragma once

#include <functional>

#include "XDCommon/popups/Modal.h"

// The base of the pop-ups. It opens and closes without a fade. Its origin is that of the canvas.
class XDBlocking : public Modal {
public:
    struct Options {
        Box box{};
        ui::Color color = "BLACK";  // dims the screen
        double alpha = .5;
        bool exitOnBackgroundTouch = true;
        std::function<void()> callOnOk{};         // adds an OK button
        std::function<void()> onCloseCallback{};  // adds a close icon
        std::function<void()> exitCallback{};     // whenever it closes; its content is still there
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

void closePopup(ui::Node& content);  // closes the pop-up that this stands in, if there is one
