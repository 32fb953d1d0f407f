/*
 * Turns a sound name and the archer's style into an entry of `soundEffects` and plays its file.
 * `playSound` applies the settings for style and volume and then goes through `forcePlaySound`,
 * which sequences call directly, so these are heard regardless of the settings.
 */
#include "app/XLogicSound.h"

#include <algorithm>

#include "data/settings/sharedSettings.h"
#include "platform/sys.h"

namespace {

const SoundEffect& effectFor(SoundName name) {
    // Silent also takes "Simple", as a forced sound still needs an effect.
    const char* suffix = sharedSettings::effectMode.get() == SoundStyle::Full ? "Full" : "Simple";
    // The name with the suffix goes first, then the bare name.
    for (const std::string& wanted : {std::string(name) + suffix, std::string(name)})
        if (const auto known = std::ranges::find(soundEffects, wanted, &SoundEffect::name);
            known != std::end(soundEffects))
            return *known;
    // The table must hold "click", bare or with either suffix, or this would call itself without
    // end.
    return effectFor("click");
}

}  // namespace

void XLogicSound::playSound(SoundName name, bool looping) {
    // A setting of 66 plays at 0.66 and one of 250 counts as 100. Zero or less plays nothing.
    const double volume = std::min(sharedSettings::effectsVolume.get(), 100.);
    if (volume > 0 && sharedSettings::effectMode.get() != SoundStyle::Silent)
        forcePlaySound(name, looping, volume / 100.0);
}

std::optional<int> XLogicSound::forcePlaySound(SoundName name, bool looping, double volume) {
    const SoundEffect& effect = effectFor(name);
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
    // The timer holds its own copy of the rest, which gets shorter by one each time. Three sounds
    // with a delay of 200 start at about 0, 200 and 400 ms.
    if (!rest.sequence.empty()) scope_.after(spec.delay, [this, rest] { playSoundTimes(rest); });
}

std::string_view XLogicSound::fetchSoundName(SoundName name) {
    return effectFor(name).name;
}

std::span<const SoundEffect> XLogicSound::soundData() {
    return soundEffects;
}

XLogicSound& sounds() {
    return XLogicSound::get();
}
