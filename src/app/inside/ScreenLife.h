#pragma once

#include <functional>
#include <memory>

#include "app/Screen.h"

namespace app {

// Stands for a screen before the platform and takes it through its steps, so that no screen has to remember
// its state or its cleaners.
class ScreenLife final : public ui::Scene {
public:
    explicit ScreenLife(std::unique_ptr<AnyScreen>);
    ~ScreenLife() override;

    using Fill = std::function<void(AnyScreen&)>;
    // `again` fills it anew, if the scene that was to replace it fails to open.
    void open(const Fill&, Fill again = {});
    void didShow() override;
    void willHide() override;
    void didHide() override;
    bool handleBackKeyReleased() override;
    void end();  // of the screen, whoever still holds this

private:
    using State = AnyScreen::State;

    std::unique_ptr<AnyScreen> screen_;
    Fill again_;
    bool hasFailedToShow_ = false;
};

}  // namespace app
