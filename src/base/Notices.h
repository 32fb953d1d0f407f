#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Scope.h"
#include "base/SoundName.h"

// How records and rules, which know no screen, tell the archer something. `app` implements it; until that is
// set, messages go to the log.
struct Notices {
    virtual void transientWarning(std::string text, int ms = 500, bool isWarning = false) = 0;
    virtual void infoMessage(std::string text) = 0;
    virtual void warningMessage(std::string text) = 0;
    // When `owner` ends, the question closes without an answer. Buttons count from 1; the Return key presses
    // the one in `usual`.
    virtual void ask(Scope& owner, std::string title, std::string text, std::vector<std::string> buttons,
                     std::function<void(int button)> answer, int usual = 1) = 0;
    virtual void setTextMessage(std::string text, bool isWarning = false) = 0;  // line on the splash screen
    virtual void playSound(SoundName) = 0;
    virtual void doExitApp() = 0;
    virtual ~Notices() = default;
};

Notices& notices();
void notices(Notices*);  // sets them; nullptr: the log

// Tells the archer that what they tried was refused: by a sound, and by a toast if a reason is given.
void refuse(std::string why = {}, int ms = 1000, bool isWarning = true);

void warningAlert(std::string text);  // an alert with the button "OK"

// Asks yes or no before something that cannot be undone: the Return key means no.
void confirm(Scope& owner, std::string question, std::function<void()> onYes,
             std::function<void()> onNo = {});
void confirm(Scope& owner, std::string title, std::string question, std::function<void()> onYes,
             std::function<void()> onNo = {});
// Asks yes or no before something that loses nothing: the Return key means yes.
void suggest(Scope& owner, std::string question, std::function<void()> onYes,
             std::function<void()> onNo = {});
