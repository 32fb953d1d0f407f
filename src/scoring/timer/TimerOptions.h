#pragma once

#include <span>

#include "data/settings/Setting.h"

namespace scoring {

// The groups of archers that shoot after one another.
ENUMERATION(LineMode, "", oneLine, abLines, abcdLines);
std::string titleOf(LineMode);
std::span<const std::string_view> linesOf(LineMode);  // their names

// How a shooting clock runs. Times are seconds.
struct TimerOptions {
    static constexpr int mostToTheLine = 30, mostWarning = 30, longestPhase = 960;  // that its settings offer

    static TimerOptions fromJson(const Json&);  // what cannot be read has its default
    Json toJson() const;
    bool operator==(const TimerOptions&) const = default;

    int totalSeconds = 120;      // to shoot
    int warningCountdown = 10;   // the last of them, each with a beep
    int toTheLineSeconds = 10;   // before a line shoots; 0: it stands there already
    int pauseBetweenCycles = 0;  // a rest before shooting is repeated
    bool autoRepeat = false;     // shooting starts again by itself
    bool autoCounting = false;   // the owner of the clock hears of each shooting that ends
    bool soundEnabled = true;
    LineMode modeId = LineMode::oneLine;
    int currentLineIndex = 1;  // that shoots now, or will shoot first
};

// One for each place that has a shooting clock.
inline const Setting<TimerOptions> endScoringTimerOptions{"endScoringTimerOptions"},
    timerUtility{"timerUtility"}, unscoredShotsTimerSettings{"unscoredShotsTimerSettings"};

}  // namespace scoring
