#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/json.h"
#include "data/enums.h"

class Store;

// Choices that belong to this device: outside the database, never synchronised or purged, saved at once.
// A key is a named constant beside the screen that uses it. Null is "absent", and setting it removes a key.
namespace appLocalPersistence {

Json getGlobalPreferenceValue(const std::string& key);
void setGlobalPreferenceValue(const std::string& key, Json);

// The choices about one thing: `binPreferences(archer.text()).set(latestSelected, round.text())`.
class Bin {
public:
    Bin(Store& store, std::string_view name) : store_(store), name_(name) {}

    Json get(const std::string& key);  // leaves an empty bin where there was none
    bool getBoolean(const std::string& key);
    void set(const std::string& key, Json);
    void setEach(const Json& values);  // of an object, in one writing
    Json all() const;

private:
    Store& store_;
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

XEnumLanguageType getLanguageType();  // the phone's also for a chosen one that the app does not speak
void setLanguageType(XEnumLanguageType);

}  // namespace appLocalPersistence
