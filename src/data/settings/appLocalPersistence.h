#pragma once

#include <string>
#include <vector>

#include "base/json.h"
#include "data/enums.h"
#include "data/settings/Setting.h"

// Choices that belong to this device: outside the database, never synchronised or purged, saved at once.
namespace appLocalPersistence {

// Where a `Setting` lies that there is for each archer, report or other record:
// `Setting<Uuid>{binPreference(archer, "latestSelected")}`.
data::SettingPlace binPreference(const Uuid& record, std::string key);
data::SettingPlace reportPreference(std::string reportOrTabBar, std::string key);

// What belongs to no record. Null is "absent", and removes a key.
data::SettingPlace globalPreference(std::string key);
Json getGlobalPreferenceValue(const std::string& key);
bool setGlobalPreferenceValue(const std::string& key, Json);  // false: it goes when the app closes

// What the gallery and the journal show: everything, until a choice is made.
std::vector<XEnumMediaSubjectType> getMediaFilterSetting();
void setMediaFilterSetting(const std::vector<XEnumMediaSubjectType>&);
std::vector<XEnumLogEntryType> getJournalFilterSetting();
void setJournalFilterSetting(const std::vector<XEnumLogEntryType>&);

// `sharedSettings::languageType`
XEnumLanguageType getLanguageType();      // the phone's also for a chosen one that the app does not speak
bool setLanguageType(XEnumLanguageType);  // false: the next start would not know of it

}  // namespace appLocalPersistence
