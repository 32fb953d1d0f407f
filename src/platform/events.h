#pragma once

#include <functional>
#include <string>

namespace ui {

struct Events {  // handlers, set by the program
    std::function<void()> start, suspend, resume, exit;
    std::function<bool(const std::string& key, bool released)> key;  // "back" of a phone, "escape"
    std::function<bool()> mayClose{};                                // the desktop wants to close the window
    std::function<void()> reshaped{};  // the archer has made the window taller or shorter: see `takeShape`
};
Events& events();
bool takeShape();  // gives `screen()` the height of the window; false: it has not changed
void quit();       // `exit` runs after the present handler, and nothing after that

}  // namespace ui
