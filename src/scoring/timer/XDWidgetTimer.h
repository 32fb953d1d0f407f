#pragma once

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "scoring/timer/TimerOptions.h"

// The settings of a shooting clock, with a button to start it if `showStartTimer`.
class XDWidgetTimer final : public XD {
public:
    struct Options {
        Required<double> maxWidth;
        Required<Setting<scoring::TimerOptions>> timerOptions;
        // What is not shown is switched off.
        bool showAutoCount = false, showAutoRepeat = false, showModes = false, showStartTimer = false;
        std::function<void()> endOfCycleCallback{};  // when the clock has shots to count
    };
    explicit XDWidgetTimer(const Options&);

private:
    void addSteppers();
    void addModes();
    void addToggles();
    void addStartButton();
    void startTimer();
    void showLines();
    void save();
    void removed() override;

    Options options_;
    scoring::TimerOptions timerOptions_;
    Timer saveTimer_{};
    Ptr<XDLayoutVertical> settings_, buttons_;
    Ptr<XD> rest_, lines_;
};
