#pragma once

#include "XDCommon/Frame.h"
#include "XDCommon/XD.h"
#include "app/Screen.h"
#include "app/routes/menu.h"
#include "data/RecordWatcher.h"
#include "menu/CountBadges.h"
#include "menu/sponsors/SponsorStrip.h"
#include "platform/shapes.h"

// The app's home, where every way back ends. The back key leaves the app from here, and so does a suspend.
// Until the first set-up is complete it offers nothing but that.
class SceneMenu final : public Screen<route::SceneMenu> {
public:
    SceneMenu();
    void open(const route::SceneMenu&) override;
    void didShow() override;
    void willHide() override;
    bool handleBackKeyReleased() override;

private:
    void addTitle();
    void addSetupButton();
    Ptr<XD> addGroup(const std::string& title, std::initializer_list<int> rows, const Frame&);
    Ptr<XD> buttonRow(int number, const Frame&);
    void addJoinButton();
    void addShotCounter();
    void addAboutIcon();
    void refresh();
    void updateSponsors();
    void updateLayout();
    void updateShotsSubText();

    Ptr<XD> setupButton_;
    Ptr<XD> shootGroup_;
    Ptr<XD> cloudGroup_, joinButton_;  // one of them shows
    menu::CountBadges badges_;
    Ptr<menu::SponsorStrip> sponsors_;
    Ptr<ui::Text> shotCounter_;
    std::optional<RecordWatcher> otherDevices_;  // while it shows
    Hold withoutTabs_;                           // from a reset until the set-up is complete again
};
