#pragma once

#include "XDCommon/popups/XDBlocking.h"
#include "base/time/SecondTap.h"
#include "platform/ReleaseAction.h"
#include "platform/shapes.h"
#include "scoring/timer/ShootingClock.h"

// The shooting clock over the whole screen. It can be read from ten metres away, and is red while it stands
// still. It opens paused.
class XDBlockingTimer final : public XDBlocking {
public:
    struct Options {
        Required<Setting<scoring::TimerOptions>> timerOptions;  // it also keeps there which line shoots
        std::function<void()> endOfCycleCallback{};             // each time that shots are to be counted
        // Given for the clock of a single end, which then has a button to finish it.
        std::function<void(int secondsLeft)> shootingCompleteCallback{};
        std::function<void()> exitCallback{};  // however it closes
    };
    explicit XDBlockingTimer(const Options&);

private:
    struct Control {
        ui::NodeRef button{};
        SecondTap secondTap{};  // expected after the button has appeared or was pressed
    };
    using Action = void (XDBlockingTimer::*)();

    void addPanel();
    void addControls();
    void addControl(Control&, std::string_view name, int column, Action);
    void addMenuButton(Control&, std::string_view titleKey, ui::Color, double y, Action);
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
    double due_ = 0;  // when the current second ends
    Hold awake_;

    Ptr<ui::Text> shootingFirst_, phaseText_, timeText_, statusText_;
    ui::NodeRef panel_;
    double phaseHeight_ = 0;
    ui::Color color_;  // of the time and its frame
    Control restartButton_, pauseButton_, playButton_, toEndButton_;
    Control pullArrowsButton_, nextCycle_, completeButton_, cancelButton_;
};
