#pragma once

#include <span>

#include "data/settings/Setting.h"

namespace scoring {

// The lines of archers, which shoot one after the other.
ENUMERATION(LineMode, "", oneLine, abLines, abcdLines);
std::string titleOf(LineMode);
std::span<const std::string_view> linesOf(LineMode);  // their names

// How a shooting clock runs. Times are seconds.
struct TimerOptions {
    // The highest that the settings offer.
    static constexpr int mostToTheLine = 30, mostWarning = 30, longestPhase = 960;

    static TimerOptions fromJson(const Json&);  // fields that cannot be read keep their default
    Json toJson() const;
    bool operator==(const TimerOptions&) const = default;

    int totalSeconds = 120;      // to shoot
    int warningCountdown = 10;   // the last seconds to shoot, each with a beep
    int toTheLineSeconds = 10;   // to walk to the line; 0: the archers stand there already
    int pauseBetweenCycles = 0;  // a rest before shooting is repeated
    bool autoRepeat = false;     // shooting starts again by itself
    bool autoCounting = false;   // the shots of each end are counted
    bool soundEnabled = true;
    LineMode modeId = LineMode::oneLine;
    int currentLineIndex = 1;  // the line that shoots now, or will shoot first; from 1
};

// Each place with a shooting clock has settings of its own.
inline const Setting<TimerOptions> endScoringTimerOptions{"endScoringTimerOptions"},
    timerUtility{"timerUtility"}, unscoredShotsTimerSettings{"unscoredShotsTimerSettings"};

}  // namespace scoring
