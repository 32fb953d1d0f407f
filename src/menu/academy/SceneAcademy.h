#pragma once

#include "app/routes/menu.h"
#include "base/storage/BuildSettings.h"
#include "display/scenes/PaperScene.h"

// Videos that teach archery, from the build settings.
class SceneAcademy final : public PaperScene<route::SceneAcademy> {
public:
    SceneAcademy();
    void open(const Route&) override;

private:
    void playVideo(const BuildSettings::Video&);
};
