/*
 * Offers the scene changes of `Scenes` for one run, with their state hidden in `Inside`.
 */
#pragma once

#include "base/Present.h"
#include "base/Scope.h"
#include "platform/scenes.h"

namespace ui {

class SceneSwitch final : public Scenes, public Present<SceneSwitch> {
public:
    SceneSwitch();
    // Defined where `Inside` is complete, as deleting it requires.
    ~SceneSwitch() override;

    void show(Open) override;
    void showOverlay(Open) override;
    void hideOverlay() override;
    Scene* current() const override;
    Scene* overlay() const override;

private:
    struct Inside;
    std::unique_ptr<Inside> inside_;
};

}  // namespace ui
