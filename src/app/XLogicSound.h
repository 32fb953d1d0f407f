#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/Present.h"
#include "base/Scope.h"

// Plays effects by name, in the archer's style: "backButton" is "backButtonFull" in the full style and a
// click in the others. A name that is no effect is a click too. Effects may overlap.
class XLogicSound : public Present<XLogicSound> {
public:
    struct Effect {
        std::string_view name;
        double volumePercentage = 1;   // 0 to 1
        std::string_view file = name;  // in the resource folder "sounds", without ".wav"
    };
    struct SoundSpec {
        std::vector<std::string> sequence;
        double delay = 0;  // ms from start to start
    };

    void playSound(std::string_view name);  // as loud as the archer wants it, if at all

    void forcePlaySound(std::string_view name, double volume = 1);  // heard even when effects are off
    void playSoundTimes(const SoundSpec&);  // plays to its end, even when the screen that asked has gone

    static std::span<const Effect> soundData();

private:
    Scope scope_;
};

XLogicSound& sounds();
