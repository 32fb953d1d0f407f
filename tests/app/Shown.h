#pragma once

#include "app/UtilsSplashScreen.h"
#include "app/look/appPictures.h"
#include "app/look/covers.h"
#include "base/storage/BuildSettings.h"
#include "base/text/UtilsTranslation.h"
#include "platform/screen.h"
#include "support/Handset.h"

// A started device with the app's look and texts, and a screen that counts what gets through to it.
struct Shown : Handset {
    explicit Shown(StartOptions options = {}) : Handset(options) {
        test::program([](const StartOptions&) { return nullptr; });
        start();
        appPictures::install();
        build.emplace(options.services);
        translator.emplace(options.language.value_or("en"));
        const ui::NodeRef beneath = ui::layer(ui::Layer::Popup).add(screenCover("WHITE"));
        beneath->onTouch([this](const ui::Touch&) { return ++gotThrough; });
        beneath->onTap([this](const ui::Tap&) { return ++gotThrough; });
    }

    std::optional<BuildSettings> build;
    std::optional<UtilsTranslation> translator;
    UtilsSplashScreen splashScreen;
    int gotThrough = 0;
};

inline constexpr ui::Size tallPhone{320, 700};  // 110 units above the canvas and below it
