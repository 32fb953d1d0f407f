#pragma once

#include "app/routes/rounds.h"
#include "display/scenes/PaperScene.h"

// The summary of the round that the archer has just shot.
class SceneSummaryRound final : public PaperScene<route::SceneSummaryRound> {
public:
    SceneSummaryRound();
    void open(const Route&) override;
    void willHide() override;

private:
    const Ptr<XD> body_ = page->appendItem<XD>({}, {.y = contentTop});
};
