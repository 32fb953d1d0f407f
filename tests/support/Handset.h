#pragma once

#include <initializer_list>
#include <nlohmann/json.hpp>

#include "platform/test/Device.h"

// For the start option `services`: every address is set, and none leads beyond this machine.
inline constexpr char allServices[] = "tests/support/services.json";
// The same with examples of sponsors, videos and translators.
inline constexpr char examples[] = "tests/support/examples.json";

// The device that all tests of screens use. An error that nothing in the app has caught fails the test,
// unless `takeErrors` has taken it.
class Handset : public test::Device {
public:
    using Device::Device;
    virtual ~Handset();

    void typeByHand(const std::string&);  // a key each 100 ms; "\n" is Return, "\b" is Backspace

    // Each waits until the screen has come to rest.
    void press(const std::string& what, int count = 1);
    void press(std::initializer_list<std::string> oneAfterTheOther);
    void back();
    void pause() { suspend(), resume(), settle(); }  // another app was in front for a moment
    void restart();                                  // the app starts again, and shows the menu

    bool shows(const std::string& what) const;  // a whole text, or with "#" a name
    std::vector<std::string> sounds() const;    // all that were played, in order
    std::vector<std::string> takeErrors();      // the messages of those since the last time

protected:
    virtual void cameToRest(const std::string& /*after*/) {}
};
