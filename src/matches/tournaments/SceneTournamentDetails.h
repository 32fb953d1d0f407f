#pragma once

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/tabs/XDScrollView.h"
#include "app/routes/matches.h"
#include "display/scenes/PaperScene.h"

// The details of a tournament, and its matches.
class SceneTournamentDetails final : public PaperScene<route::SceneTournamentDetails> {
public:
    SceneTournamentDetails();

    void open(const Route&) override;

private:
    void resyncTournament();
    void renderTournament();
    void addHeading(const char* key);
    void addFacts();
    void addMatches();

    Ptr<XLogicTournament> tournament_;  // as the cloud service last sent it
    double listTop_ = 0;
    Ptr<XDScrollView> list_;
};
