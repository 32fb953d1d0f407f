#pragma once

#include "app/Navigation.h"
#include "app/routes/events.h"
#include "base/Error.h"
#include "support/Handset.h"

// The whole app on a device, with its splash gone.
struct Started : Handset {
    explicit Started(StartOptions options = {}) : Handset(std::move(options)) {
        start();
        advance(1000);
    }
};

// Whether a tap on SHOOT leads on to the archer's events.
inline bool menuAnswers(test::Device& device) try {
    device.tap("#SHOOT");
    return nav().currentScene() == route::SceneBrowserEvent::name;
} catch (const Error&) {
    return false;
}
