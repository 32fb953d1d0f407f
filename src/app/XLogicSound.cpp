#include "app/XLogicSound.h"

#include <algorithm>

#include "app/gamePreferences.h"
#include "platform/sys.h"

namespace {

using Effect = XLogicSound::Effect;

// tools/sounds makes their files.
// clang-format off
constexpr Effect effects[] = {
    // In every style
    {"click"},
    {"badMove"},
    {"newMessage"},
    {"arrowPickup"},
    {"camera"},
    {"checkmarkOn"},
    {"checkmarkOff"},
    {"timeWarning"},
    {"timeOver"},
    {"clearChime"},
    // In one style
    {"arrowReleaseSimple"},
    {"arrowReleaseFull"},
    {"sortFull"},
    {"backButtonFull"},
    {"forwardButtonFull"},
    {"tabButtonFull"},
    {"startGameFull"},
    {"pictureExpandFull"},
    {"lastFull"},
    {"nextFull"},
    {"updateFull"},
    {"newItemFull",       0.2},
    {"openFull",          0.6},
    {"closeFull",         0.15},
    {"openOverlaySceneFull"},
    {"windowShrinkFull",  1, "openOverlaySceneFull"},
};
// clang-format on

const Effect& effectFor(std::string_view name) {
    const char* suffix = gamePreferences::effectMode() == SoundStyle::Full ? "Full" : "Simple";
    for (const std::string& wanted : {std::string(name) + suffix, std::string(name)})
        if (const auto known = std::ranges::find(effects, wanted, &Effect::name); known != std::end(effects))
            return *known;
    return effectFor("click");
}

}  // namespace

void XLogicSound::playSound(std::string_view name) {
    const int volume = gamePreferences::effectsVolume();
    if (volume > 0 && gamePreferences::effectMode() != SoundStyle::Silent)
        forcePlaySound(name, volume / 100.0);
}

void XLogicSound::forcePlaySound(std::string_view name, double volume) {
    const Effect& effect = effectFor(name);
    sys::play(std::string(effect.file), volume * effect.volumePercentage);
}

void XLogicSound::playSoundTimes(const SoundSpec& spec) {
    if (spec.sequence.empty()) return;
    forcePlaySound(spec.sequence.front());
    // One timer at a time: after a hold-up, signals that fell due together could not be counted.
    const SoundSpec rest{{spec.sequence.begin() + 1, spec.sequence.end()}, spec.delay};
    if (!rest.sequence.empty()) scope_.after(spec.delay, [this, rest] { playSoundTimes(rest); });
}

std::span<const Effect> XLogicSound::soundData() {
    return effects;
}

XLogicSound& sounds() {
    return XLogicSound::get();
}
