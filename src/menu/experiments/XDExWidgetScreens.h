#pragma once

#include "menu/experiments/XDExWidget.h"
#include "menu/sponsors/XNetworkSponsorAds.h"

// Screens that are built, and that no other screen opens. One that gets a door elsewhere leaves this list.
class XDExWidgetScreens final : public XDExWidget {
public:
    explicit XDExWidgetScreens(const Options&);

private:
    void addAdverts();
    void addTeamFace();
    void addArcherGroups();
    void addSetupDetails();
    void addRoundDetails();
    void addCoachPieces();
    void addTournaments();

    std::optional<menu::XNetworkSponsorAds> adverts_;
};
