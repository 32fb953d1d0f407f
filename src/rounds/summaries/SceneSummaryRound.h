#pragma once

#include "app/routes/rounds.h"
#include "display/scenes/PaperScene.h"

// The round that the archer has just shot.
class SceneSummaryRound final : public PaperScene<route::SceneSummaryRound> {
public:
    SceneSummaryRound();
    void open(const Route&) override;
    void willHide() override;

private:
    Ptr<XD> body_;
};
