#pragma once

#include <functional>

#include "XDCommon/popups/Modal.h"

namespace journal {

// Shows a photo, of which the archer cuts out a square.
class CropScreen final : public Modal {
public:
    struct Options {
        ui::NodeRef photo;
        std::function<void(const ui::NodeRef& square)> onCut;  // the part of the screen inside the square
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
