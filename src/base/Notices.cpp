#include "base/Notices.h"

#include "base/inside/RunInside.h"
#include "base/log.h"

namespace {

struct LoggedNotices final : Notices {
    void transientWarning(std::string text, int, bool) override { logAlways(text); }
    void infoMessage(std::string text) override { logAlways(text); }
    void warningMessage(std::string text) override { logAlways("Warning: " + text); }
    void ask(std::string title, std::string text, std::vector<std::string>,
             std::function<void(int)>) override {
        logAlways("Nobody to ask: " + title + ": " + text);
    }
    void setTextMessage(std::string text, bool) override { logAlways(text); }
    void playSound(std::string_view) override {}
    void doExitApp() override { logAlways("Nobody to end the app"); }
};

}  // namespace

Notices& notices() {
    static LoggedNotices logged;
    const Run::Inside* run = Run::Inside::orNone();
    return run && run->notices ? *run->notices : logged;
}

void notices(Notices* filled) {
    Run::Inside::get().notices = filled;
}
