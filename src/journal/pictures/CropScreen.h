#pragma once

#include <functional>

#include "XDCommon/popups/Modal.h"

namespace journal {

// Shows a photo on black, for the archer to drag a square over it, or to give it up. It closes with either
// answer.
class CropScreen final : public Modal {
public:
    struct Options {
        ui::NodeRef photo;
        std::function<void(const ui::NodeRef& square)> onCut;  // what the screen showed inside it
        std::function<void()> onBack;
    };
    explicit CropScreen(Options);

    void doGoBack() override;
    bool handleReturnKey() override;  // takes the middle of the photo

private:
    void addAdvice();
    void follow(const ui::Touch&);
    void outline(std::optional<ui::Rect>);
    void cut(ui::Rect square);

    Options options_;
    ui::NodeRef advice_, outline_;
};

}  // namespace journal
