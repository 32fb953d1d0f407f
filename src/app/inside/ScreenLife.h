#pragma once

#include <functional>
#include <memory>

#include "app/Screen.h"

namespace app {

// What the platform sees of a screen. It takes the screen through its states and runs its cleaners.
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
    void end();  // ends the screen, even if this is still held

private:
    using State = AnyScreen::State;

    std::unique_ptr<AnyScreen> screen_;
    Fill again_;
    bool hasFailedToShow_ = false;
};

}  // namespace app
