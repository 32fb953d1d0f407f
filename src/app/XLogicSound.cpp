#include "app/XLogicSound.h"

#include <algorithm>

#include "data/settings/sharedSettings.h"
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
    const char* suffix = sharedSettings::effectMode.get() == SoundStyle::Full ? "Full" : "Simple";
    for (const std::string& wanted : {std::string(name) + suffix, std::string(name)})
        if (const auto known = std::ranges::find(effects, wanted, &Effect::name); known != std::end(effects))
            return *known;
    return effectFor("click");
}

}  // namespace

void XLogicSound::playSound(std::string_view name, bool looping) {
    const double volume = std::min(sharedSettings::effectsVolume.get(), 100.);
    if (volume > 0 && sharedSettings::effectMode.get() != SoundStyle::Silent)
        forcePlaySound(name, looping, volume / 100.0);
}

std::optional<int> XLogicSound::forcePlaySound(std::string_view name, bool looping, double volume) {
    const Effect& effect = effectFor(name);
    return sys::play(std::string(effect.file), volume * effect.volumePercentage, looping);
}

void XLogicSound::stopSound(std::optional<int> channel) {
    if (channel) sys::stop(*channel);
}

void XLogicSound::playSoundTimes(const SoundSpec& spec) {
    if (spec.sequence.empty()) return;
    forcePlaySound(spec.sequence.front());
    // One timer at a time: after a hold-up, signals that fell due together could not be counted.
    const SoundSpec rest{{spec.sequence.begin() + 1, spec.sequence.end()}, spec.delay};
    if (!rest.sequence.empty()) scope_.after(spec.delay, [this, rest] { playSoundTimes(rest); });
}

std::string_view XLogicSound::fetchSoundName(std::string_view name) {
    return effectFor(name).name;
}

std::span<const Effect> XLogicSound::soundData() {
    return effects;
}

XLogicSound& sounds() {
    return XLogicSound::get();
}
