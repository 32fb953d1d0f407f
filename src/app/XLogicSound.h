#pragma once

#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "base/Present.h"
#include "base/Scope.h"
#include "base/SoundName.h"

// Plays effects by name, in the archer's style: "backButton" is "backButtonFull" in the full style and a
// click in the others. Effects may overlap.
class XLogicSound : public Present<XLogicSound> {
public:
    struct SoundSpec {
        std::vector<SoundName> sequence;
        double delay = 0;  // ms from start to start
    };

    void playSound(SoundName, bool looping = false);  // as loud as the archer wants it, if at all

    // Heard even when effects are off.
    std::optional<int> forcePlaySound(SoundName, bool looping = false, double volume = 1);
    void stopSound(std::optional<int> channel);
    void playSoundTimes(const SoundSpec&);  // plays to its end, even when the screen that asked has gone

    static std::string_view fetchSoundName(SoundName);
    static std::span<const SoundEffect> soundData();

private:
    Scope scope_;
};

XLogicSound& sounds();
