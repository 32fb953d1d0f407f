#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/json.h"
#include "data/enums.h"
#include "data/settings/Setting.h"

// Choices that belong to this device: outside the database, never synchronised or purged, saved at once.
// Screens reach them as a `Setting`, at one of the places below. Null is "absent", and removes a key.
namespace appLocalPersistence {

data::SettingPlace globalPreference(std::string key);
Json getGlobalPreferenceValue(const std::string& key);
bool setGlobalPreferenceValue(const std::string& key, Json);  // false: it goes when the app closes

// The choices about one thing: `Setting<Uuid>{binPreferences(archer.text()).place("latestSelected")}`.
class Bin {
public:
    Bin(const char* store, std::string_view name) : store_(store), name_(name) {}

    data::SettingPlace place(std::string key) const { return {name_, std::move(key), store_}; }

    Json get(const std::string& key);  // leaves an empty bin where there was none
    bool getBoolean(const std::string& key);
    void set(const std::string& key, Json);
    void setEach(const Json& values);  // of an object, in one writing
    Json all() const;

private:
    const char* store_;
    std::string name_;
};
Bin archerPreferences(std::string_view archer);
Bin reportPreferences(std::string_view reportOrTabBar);
Bin binPreferences(std::string_view record);

// What the gallery and the journal show: everything, until a choice is made.
std::vector<XEnumMediaSubjectType> getMediaFilterSetting();
void setMediaFilterSetting(const std::vector<XEnumMediaSubjectType>&);
std::vector<XEnumLogEntryType> getJournalFilterSetting();
void setJournalFilterSetting(const std::vector<XEnumLogEntryType>&);

XEnumLanguageType getLanguageType();      // the phone's also for a chosen one that the app does not speak
bool setLanguageType(XEnumLanguageType);  // false: the next start would not know of it

}  // namespace appLocalPersistence
