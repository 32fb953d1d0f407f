#pragma once

#include <functional>

#include "XDCommon/popups/Modal.h"

namespace toolkit {

// A pop-up with one picture on a veil. It fades in, and a touch anywhere or the back key closes it.
class PictureView : public Modal {
public:
    void doGoBack() override { close(); }

protected:
    explicit PictureView(ui::Paint veil, std::function<void()> onDismiss = {});

    void close();

private:
    void backgroundTouchEnded() override { close(); }

    std::function<void()> onDismiss_;
    bool isClosing_ = false;
};

}  // namespace toolkit
