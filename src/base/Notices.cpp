/*
 * Finds who shows messages and questions to the archer, and builds the common alerts and yes-or-no
 * questions on that. `notices()` gives what was set for the current run, or else a stand-by that
 * writes to the log, so callers need not check.
 */
#include "base/Notices.h"

#include "base/inside/RunInside.h"
#include "base/log.h"
#include "base/tr.h"

namespace {

struct LoggedNotices final : Notices {
    void transientWarning(std::string text, int, bool) override { logAlways(text); }
    void infoMessage(std::string text) override { logAlways(text); }
    void warningMessage(std::string text) override { logAlways("Warning: " + text); }
    // `answer` is not called, so neither the yes nor the no of a question happens.
    void ask(Scope&, std::string title, std::string text, std::vector<std::string>, std::function<void(int)>,
             int) override {
        logAlways("Nobody to ask: " + title + ": " + text);
    }
    void setTextMessage(std::string text, bool) override { logAlways(text); }
    void playSound(SoundName) override {}
    void doExitApp() override { logAlways("Nobody to end the app"); }
};

void askYesOrNo(Scope& owner, std::string title, std::string question, const std::function<void()>& onYes,
                const std::function<void()>& onNo, int usual) {
    // Copies both handlers, since the answer may come after this function has returned. Button 1
    // is yes and any other number is no; an empty handler is skipped.
    const auto answer = [onYes, onNo](int button) {
        if (const auto& chosen = button == 1 ? onYes : onNo) chosen();
    };
    notices().ask(owner, std::move(title), std::move(question), {tr("yes"), tr("no")}, answer, usual);
}

}  // namespace

Notices& notices() {
    static LoggedNotices logged;
    const Run::Inside* run = Run::Inside::orNone();
    return run && run->notices ? *run->notices : logged;
}

// Keeps only the pointer, so the object must outlive its use here. Throws when there is no run.
void notices(Notices* filled) {
    Run::Inside::get().notices = filled;
}

void refuse(std::string why, int ms, bool isWarning) {
    notices().playSound("badMove");
    if (!why.empty()) notices().transientWarning(std::move(why), ms, isWarning);
}

void warningAlert(std::string text) {
    // Belongs to the app's scope, so the alert does not close with the screen that caused it.
    notices().ask(appScope(), tr("warning"), std::move(text), {tr("ok")}, {});
}

void confirm(Scope& owner, std::string question, std::function<void()> onYes, std::function<void()> onNo) {
    confirm(owner, tr("warning"), std::move(question), std::move(onYes), std::move(onNo));
}

void confirm(Scope& owner, std::string title, std::string question, std::function<void()> onYes,
             std::function<void()> onNo) {
    // The 2 is the place of "no" among the buttons of `askYesOrNo`.
    askYesOrNo(owner, std::move(title), std::move(question), onYes, onNo, 2);
}

void suggest(Scope& owner, std::string question, std::function<void()> onYes, std::function<void()> onNo) {
    askYesOrNo(owner, tr("warning"), std::move(question), onYes, onNo, 1);
}
