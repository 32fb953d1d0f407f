#pragma once

#include "menu/experiments/XDExWidget.h"
#include "menu/sponsors/XNetworkSponsorAds.h"

// The screens that no other screen leads to. One that gets a way in elsewhere leaves this list.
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
