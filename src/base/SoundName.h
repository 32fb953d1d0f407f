#pragma once

#include <string_view>

// A sound of the app. `tools/sounds` writes its file.
struct SoundEffect {
    std::string_view name;
    double volumePercentage = 1;   // 0 to 1
    std::string_view file = name;  // in the resource folder "sounds", without ".wav"
};

// clang-format off
inline constexpr SoundEffect soundEffects[] = {
    // For every style of sounds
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
    // For one style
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

// The name of a sound, with or without its style. "backButton" is "backButtonFull" in the full style. In the
// simple one it is a click, since there is no "backButtonSimple". A misspelt name doesn't compile.
class SoundName {
public:
    consteval SoundName(const char* name) : name_(name) {
        for (const SoundEffect& effect : soundEffects) {
            if (!effect.name.starts_with(name_)) continue;
            const std::string_view style = effect.name.substr(name_.size());
            if (style.empty() || style == "Full" || style == "Simple") return;
        }
        throw "There is no sound of this name.";
    }
    constexpr SoundName(const SoundEffect& effect) : name_(effect.name) {}

    constexpr operator std::string_view() const { return name_; }

private:
    std::string_view name_;
};
