/*
 * `press`, `back` and `restart` act through `Device`, call `settle`, and only then `cameToRest`,
 * where a subclass can look at the finished screen. `takeErrors` and the destructor both read
 * `newlyLogged`, so an error that a test has taken is not reported again at the end.
 */
#include "support/Handset.h"

#include <gtest/gtest.h>

#include <algorithm>

Handset::~Handset() {
    // Ending comes first, so that errors logged while the app ends are reported, too.
    end();
    for (const Json& error : newlyLogged("error"))
        ADD_FAILURE() << "Nothing has caught this error: " << error["message"].get<std::string>() << '\n'
                      << error["trace"].get<std::string>();
}

void Handset::typeByHand(const std::string& text) {
    for (const char sign : text) {
        sign == '\b' ? key("delete") : type({sign});
        advance(100);
    }
}

void Handset::press(const std::string& what, int count) {
    tap(what, count);
    settle();
    cameToRest(what);
}

void Handset::press(std::initializer_list<std::string> oneAfterTheOther) {
    for (const std::string& what : oneAfterTheOther) press(what);
}

void Handset::back() {
    key("back");
    settle();
    cameToRest("the back key");
}

void Handset::restart() {
    Device::restart();
    settle();
    cameToRest("a restart");
}

bool Handset::shows(const std::string& what) const {
    // A name that is not found is still looked up as a whole text.
    return (what.starts_with('#') && find(what)) || std::ranges::count(texts(), what) > 0;
}

std::vector<std::string> Handset::sounds() const {
    std::vector<std::string> names;
    for (const Json& sound : logged("sound")) names.push_back(sound["name"]);
    return names;
}

std::vector<std::string> Handset::takeErrors() {
    std::vector<std::string> messages;
    for (const Json& error : newlyLogged("error")) messages.push_back(error["message"]);
    return messages;
}
