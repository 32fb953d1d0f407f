#pragma once

#include <utility>

#include "app/Navigation.h"
#include "base/Notices.h"

// Opens another scene, with the sound of going on. `goHome` leads back to the menu.
template <class R>
void goForward(R route) {
    notices().playSound("forwardButton");
    nav().go(std::move(route));
}
