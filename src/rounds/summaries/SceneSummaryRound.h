#pragma once

#include "XDCommon/XD.h"
#include "app/Navigation.h"
#include "app/routes/rounds.h"

// The round that the archer has just shot.
class SceneSummaryRound final : public Screen<route::SceneSummaryRound> {
public:
    SceneSummaryRound();
    void open(const Route&) override;
    void willHide() override;

private:
    void goHome();

    const Ptr<XD> page_ = std::make_shared<XD>();
    Ptr<XD> body_;
};
