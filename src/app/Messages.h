#pragma once

#include <functional>
#include <memory>
#include <string>

#include "app/Toast.h"
#include "base/Notices.h"
#include "base/Present.h"
#include "base/Scope.h"
#include "platform/Node.h"

// What the app tells the archer outside its screens: toasts, alerts, and the report of an error that nothing
// caught. `notices()` leads here.
class Messages final : public Notices, public Present<Messages> {
public:
    struct SceneNames {
        std::string current{}, previous{}, overlay{};  // empty: none
    };
    struct Options {
        std::function<void()> exit;
        std::function<SceneNames()> sceneNames;
    };
    explicit Messages(Options);
    ~Messages() override;

    // Only one toast shows at a time: a new one replaces the old.
    void transientWarning(std::string text, int ms = 500, bool isWarning = false) override;
    void transientWarningCancel();

    void infoMessage(std::string text) override;
    void ask(Scope& owner, std::string title, std::string text, std::vector<std::string> buttons,
             std::function<void(int)> answer, int usual = 1) override;

    // Both offer to mail the text to the developers. While their alert is open, further ones are dropped.
    void warningMessage(std::string text) override;             // the app goes on
    void errorMessage(const std::string& text);                 // the app ends
    bool isRecovering() const { return recovery_ != nullptr; }  // only closing the app is left

    void setTextMessage(std::string text, bool isWarning = false) override;
    void playSound(SoundName) override;
    void doExitApp() override;

private:
    void mailDevelopers(std::string subject, std::string body);
    void mailError(const std::string& text);
    void showRecovery();

    Options options_;
    bool isWarningOpen_ = false, isErrorOpen_ = false;
    std::weak_ptr<ui::Node> toast_;
    ui::NodeRef recovery_;
    Scope scope_;
};

inline Messages& messages() {
    return Messages::get();
}
