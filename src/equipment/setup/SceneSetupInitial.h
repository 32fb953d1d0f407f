#pragma once

#include "app/routes/equipment.h"
#include "display/scenes/PaperScene.h"

// The first set-up: details, bow, quiver, preferences, and a button that makes bow and quiver the current
// setup. Archers who leave before that keep details and preferences, and begin again the next time.
class SceneSetupInitial final : public PaperScene<route::SceneSetupInitial> {
public:
    SceneSetupInitial();
    void open(const Route&) override;
    void didHide() override;

private:
    class Pages;

    static void goHome();
    void finalize();

    Ptr<Pages> pages_;
};
