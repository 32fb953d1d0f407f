#pragma once

#include "app/routes/equipment.h"
#include "display/scenes/PaperScene.h"

// One form of the setup panel, on a screen of its own.
class SceneSetupDetails final : public PaperScene<route::SceneSetupDetails> {
public:
    void open(const Route&) override;
    void didShow() override;
    void willHide() override;

private:
    Ptr<XD> content_;
};
