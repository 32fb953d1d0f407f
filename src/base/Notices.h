#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

// How records and rules reach the archer. The app fills it; until then messages go to the log.
struct Notices {
    virtual void transientWarning(std::string text, int ms = 500, bool isWarning = false) = 0;
    virtual void infoMessage(std::string text) = 0;
    virtual void warningMessage(std::string text) = 0;
    virtual void ask(std::string title, std::string text, std::vector<std::string> buttons,
                     std::function<void(int)> answer) = 0;                      // the button, from 1
    virtual void setTextMessage(std::string text, bool isWarning = false) = 0;  // line on the splash screen
    virtual void playSound(std::string_view name) = 0;
    virtual void doExitApp() = 0;
    virtual ~Notices() = default;
};

Notices& notices();
void notices(Notices*);  // from now on; nullptr: the log again
