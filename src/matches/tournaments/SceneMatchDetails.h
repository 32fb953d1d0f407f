#pragma once

#include "app/routes/matches.h"
#include "display/buttons/XDisplayMenuButton.h"
#include "display/scenes/PaperScene.h"

// The details of a match, where the archer joins it and then starts to shoot.
class SceneMatchDetails final : public PaperScene<route::SceneMatchDetails> {
public:
    SceneMatchDetails();

    void open(const Route&) override;

private:
    void renderMatch();
    void join();
    void joined(const Uuid& match);
    void shoot() const;

    Ptr<XLogicMatch> match_;
    Ptr<XDisplayMenuButton> joinButton_, shootButton_;  // only one is visible
    Ptr<XD> content_;
    bool isJoining_ = false;
    double contentY_ = 0;
};
