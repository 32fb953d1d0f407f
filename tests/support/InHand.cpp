/*
 * Lets a test act on the device as a user would: `press`, `back` and `restart` each act, let the
 * app settle, and hand the screen to `cameToRest` with a word on what came before. Sounds and
 * errors are read from the device's log.
 */
#include "support/InHand.h"

#include <gtest/gtest.h>

#include <algorithm>

InHand::~InHand() {
    end();
    for (const Json& error : newlyLogged("error"))
        ADD_FAILURE() << "Nothing has caught this error: " << error["message"].get<std::string>() << '\n'
                      << error["trace"].get<std::string>();
}

void InHand::press(const std::string& what, int count) {
    tap(what, count);
    settle();
    cameToRest(what);
}

void InHand::press(std::initializer_list<std::string> oneAfterTheOther) {
    // Each press comes to rest before the next, so a later name may stand on a screen that an
    // earlier press has opened.
    for (const std::string& what : oneAfterTheOther) press(what);
}

void InHand::back() {
    key("back");
    settle();
    cameToRest("the back key");
}

void InHand::restart() {
    Device::restart();
    settle();
    cameToRest("a restart");
}

bool InHand::shows(const std::string& what) const {
    return (what.starts_with('#') && find(what)) || std::ranges::count(texts(), what) > 0;
}

std::vector<std::string> InHand::sounds() const {
    std::vector<std::string> names;
    for (const Json& sound : logged("sound")) names.push_back(sound["name"]);
    return names;
}

std::vector<std::string> InHand::takeErrors() {
    std::vector<std::string> messages;
    for (const Json& error : newlyLogged("error")) messages.push_back(error["message"]);
    return messages;
}
