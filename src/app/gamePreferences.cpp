/*
 * Reads and writes the sound style and volume as two separate settings within one record, so that
 * changing one leaves the other alone.
 */
#include "app/gamePreferences.h"

#include <algorithm>
#include <cmath>

#include "data/settings/Setting.h"

constexpr auto enumData(SoundStyle) {
    // The stored names stand in the order of the enumerators.
    return EnumData{"SoundStyle", "", "full", "simple", "silent"};
}

namespace gamePreferences {
namespace {

const Setting<SoundStyle> storedMode{{"gamePreferences", "effectMode"}, SoundStyle::Simple};
const Setting<double> storedVolume{{"gamePreferences", "effectsVolume"}, 66};

}  // namespace

SoundStyle effectMode() {
    return storedMode.get();
}

void setEffectMode(SoundStyle style) {
    storedMode.set(style);
}

int effectsVolume() {
    // Whatever is stored is first limited, then rounded: 66.4 gives 66, 250 gives 100 and -5 gives
    // 0.
    return int(std::lround(std::clamp(storedVolume.get(), 0.0, 100.0)));
}

void setEffectsVolume(int volume) {
    Setting<int>{storedVolume.place}.set(volume);  // a fraction is read, but never written
}

// Writes down the defaults that are in force, and leaves a member alone that is already set.
void storeMissingDefaults() {
    if (!storedMode.isSet()) setEffectMode(effectMode());
    if (!storedVolume.isSet()) setEffectsVolume(effectsVolume());
}

}  // namespace gamePreferences
