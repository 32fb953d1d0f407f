#pragma once

#include <string>
#include <vector>

#include "base/json.h"
#include "data/enums.h"
#include "data/settings/Setting.h"

// Choices that belong to this device. They are not in the database, so they are never synchronised or purged.
namespace appLocalPersistence {

// The place of a `Setting` that exists for each archer, report or other record:
// `Setting<Uuid>{binPreference(archer, "latestSelected")}`.
data::SettingPlace binPreference(const Uuid& record, std::string key);
data::SettingPlace reportPreference(std::string reportOrTabBar, std::string key);

// Values that belong to no record. null: absent; setting null removes the key.
data::SettingPlace globalPreference(std::string key);
Json getGlobalPreferenceValue(const std::string& key);
bool setGlobalPreferenceValue(const std::string& key, Json);  // false: lost when the app closes

// The filters of the gallery and the journal, which show everything until the archer makes a choice.
std::vector<XEnumMediaSubjectType> getMediaFilterSetting();
void setMediaFilterSetting(const std::vector<XEnumMediaSubjectType>&);
std::vector<XEnumLogEntryType> getJournalFilterSetting();
void setJournalFilterSetting(const std::vector<XEnumLogEntryType>&);

// `sharedSettings::languageType`
XEnumLanguageType getLanguageType();      // DEFAULT also for a stored one that is unknown
bool setLanguageType(XEnumLanguageType);  // false: lost when the app closes

}  // namespace appLocalPersistence
