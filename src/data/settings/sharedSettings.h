#pragma once

#include "data/enums.h"
#include "data/settings/Key.h"
#include "data/settings/Setting.h"
#include "data/settings/SortOrder.h"

enum class SoundStyle { Full, Simple, Silent };
constexpr auto enumData(SoundStyle) {
    return EnumData{"SoundStyle", "", "full", "simple", "silent"};
}

// The settings that several modules use. All others are declared beside the screen that uses them.
namespace sharedSettings {

// The choices on the page of preferences. The two keys are stored in the database, so that a backup contains
// them.
inline const Setting<SoundStyle> effectMode{{"gamePreferences", "effectMode"}, SoundStyle::Simple};
inline const Setting<double> effectsVolume{{"gamePreferences", "effectsVolume"}, 66};  // 0 to 100
inline constexpr Key<XEnumEntryType> lastEntryType{"lastEntryType", XEnumEntryType::TARGET};
inline constexpr Key<bool> doShowHits{"doShowHits", false};
inline const Setting<XEnumLanguageType> languageType{{"languageType", "", "globalPreferences"},
                                                     XEnumLanguageType::DEFAULT};  // the phone's

inline const Setting<bool> setupComplete{"setupComplete", false};  // the first pages have been completed
inline const Setting<SortOrder> endSortOrder{"endSortOrder", SortOrder::Increasing};
inline const Setting<std::optional<Uuid>> lastSelectedRoundUUID{"lastSelectedRoundUUID"};

// A developer sets both in a debug run, to act as somebody else on another device.
inline const Setting<std::optional<std::string>> currentDatabaseName{"currentDatabaseName"};
inline const Setting<std::optional<std::string>> deviceUUID{"deviceUUID"};

}  // namespace sharedSettings
