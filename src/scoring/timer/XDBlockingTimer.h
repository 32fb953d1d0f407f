#pragma once

#include "XDCommon/popups/XDBlocking.h"
#include "base/time/SecondTap.h"
#include "platform/ReleaseAction.h"
#include "platform/shapes.h"
#include "scoring/timer/ShootingClock.h"

// The shooting clock over the whole screen, to be read from ten metres away: the time as large as it can be,
// and red while the line is held. It opens paused.
class XDBlockingTimer final : public XDBlocking {
public:
    struct Options {
        Required<Setting<scoring::TimerOptions>> timerOptions;  // in which it keeps the line that shoots
        std::function<void()> endOfCycleCallback{};             // each time that shots are to be counted
        // For the clock of one end, which a button of its own closes.
        std::function<void(int secondsLeft)> shootingCompleteCallback{};
        std::function<void()> exitCallback{};  // however it closes
    };
    explicit XDBlockingTimer(const Options&);

private:
    struct Control {
        ui::NodeRef button{};
        SecondTap secondTap{};  // it has come up, or acted
    };
    using Action = void (XDBlockingTimer::*)();

    void addPanel();
    void addControls();
    void addControl(Control&, std::string_view name, int column, Action);
    void addMenuButton(Control&, std::string_view titleKey, const char* color, double y, Action);
    ReleaseAction guarded(Control&, Action);

    void onPlay();
    void onPause();
    void onRestart();
    void onToEnd();
    void onStop();
    void onCancel() { exit(); }
    void pullArrows();
    void initNextCycle();

    void startTimer();
    void armTick();
    void updateTimeRemaining();
    void follow(const scoring::ShootingClock::Cues&);

    void update();
    void showControls();
    void setShootingFirstText();

    Options options_;
    scoring::TimerOptions timerOptions_;
    scoring::ShootingClock clock_;
    Timer countDownTimer_{};
    double due_ = 0;  // when the running second is over
    Hold awake_;

    Ptr<ui::Text> shootingFirst_, phaseText_, timeText_, statusText_;
    ui::NodeRef panel_;
    double phaseHeight_ = 0;
    std::string color_;  // of the time and its frame
    Control restartButton_, pauseButton_, playButton_, toEndButton_;
    Control pullArrowsButton_, nextCycle_, completeButton_, cancelButton_;
};
