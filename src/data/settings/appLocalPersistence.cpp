/*
 * Builds the places under which settings are stored, and reads and writes values that belong to
 * the device. The filters and the language go through a `Setting`, while the two functions for
 * global values open the store directly. Both ways meet in the store named by `globalStore`.
 */
#include "data/settings/appLocalPersistence.h"

#include <nlohmann/json.hpp>

#include "base/storage/Store.h"
#include "data/settings/sharedSettings.h"

using data::SettingPlace;

namespace appLocalPersistence {

namespace {

constexpr const char* globalStore = "globalPreferences";

// Made anew for each call, with the full list of filterable subjects as the default.
Setting<std::vector<XEnumMediaSubjectType>> mediaSubjectsInView() {
    return {globalPreference("mediaSubjectsInView"), fetchFilterableEnums<XEnumMediaSubjectType>()};
}

Setting<std::vector<XEnumLogEntryType>> journalTypesInView() {
    return {globalPreference("journalTypesInView"), valuesInOrder<XEnumLogEntryType>()};
}

}  // namespace

SettingPlace binPreference(const Uuid& record, std::string key) {
    return {std::string(record.text()), std::move(key), "binnedPreferences"};
}

SettingPlace reportPreference(std::string reportOrTabBar, std::string key) {
    return {std::move(reportOrTabBar), std::move(key), "reportPreferences"};
}

// The key takes the first position here and the second stays empty, unlike the two places above,
// where the record or report comes first.
SettingPlace globalPreference(std::string key) {
    return {std::move(key), "", globalStore};
}

Json getGlobalPreferenceValue(const std::string& key) {
    return Store::open(globalStore).get(key);
}

bool setGlobalPreferenceValue(const std::string& key, Json value) {
    Store& store = Store::open(globalStore);
    // The store holds the new value before the attempt to save it, so a failed save returns false
    // without undoing the change.
    store.set(key, std::move(value));
    return data::save(store);
}

std::vector<XEnumMediaSubjectType> getMediaFilterSetting() {
    return mediaSubjectsInView().get();
}

void setMediaFilterSetting(const std::vector<XEnumMediaSubjectType>& subjects) {
    mediaSubjectsInView().set(subjects);
}

std::vector<XEnumLogEntryType> getJournalFilterSetting() {
    return journalTypesInView().get();
}

void setJournalFilterSetting(const std::vector<XEnumLogEntryType>& types) {
    journalTypesInView().set(types);
}

XEnumLanguageType getLanguageType() {
    return sharedSettings::languageType.get();
}

bool setLanguageType(XEnumLanguageType language) {
    return sharedSettings::languageType.set(language);
}

}  // namespace appLocalPersistence
