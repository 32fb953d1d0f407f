#pragma once

enum class SoundStyle { Full, Simple, Silent };

// The record of that name in the settings. What is missing or unreadable there counts as its default. A
// change is saved at once and leaves the other members as they are.
namespace gamePreferences {

SoundStyle effectMode();
void setEffectMode(SoundStyle);

int effectsVolume();  // 0 to 100
void setEffectsVolume(int);

void storeMissingDefaults();  // at the start of the app

}  // namespace gamePreferences
