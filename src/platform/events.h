#pragma once

#include <functional>
#include <string>

namespace ui {

struct Events {  // handlers, set by the program
    std::function<void()> start, suspend, resume, exit;
    std::function<bool(const std::string& key, bool released)> key;  // "back" of a phone, "escape"
    std::function<bool()> mayClose{};                                // the desktop wants to close the window
};
Events& events();
void quit();  // when the present handler is through, `exit` runs once, and nothing after it

}  // namespace ui
