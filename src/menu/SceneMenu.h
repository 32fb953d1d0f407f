#pragma once

#include "XDCommon/XD.h"
#include "app/Screen.h"
#include "app/routes/menu.h"
#include "platform/shapes.h"

// The app's home, where every way back ends. The back key leaves the app from here, and so does a suspend.
class SceneMenu final : public Screen<route::SceneMenu> {
public:
    SceneMenu();
    void open(const route::SceneMenu&) override;
    void didShow() override;
    bool handleBackKeyReleased() override;

private:
    void addTitle();
    void addShootGroup();
    void addButtons(XD& group);
    void addShotCounter();
    void updateShotsSubText();

    Ptr<ui::Text> shotCounter_;
};
