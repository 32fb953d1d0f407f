#include "data/settings/appLocalPersistence.h"

#include <nlohmann/json.hpp>

#include "base/storage/Store.h"

using data::SettingPlace;

namespace appLocalPersistence {

namespace {

constexpr const char* mediaFilterKey = "mediaSubjectsInView";
constexpr const char* journalFilterKey = "journalTypesInView";
constexpr const char* languageKey = "languageType";
constexpr const char* globalStore = "globalPreferences";

bool keep(const char* storeName, const std::string& key, Json value) {
    Store& store = Store::open(storeName);
    store.set(key, std::move(value));
    return data::save(store);
}

template <Enumeration E>
std::vector<E> filter(const std::string& key, std::vector<E> everything) {
    const Json words = getGlobalPreferenceValue(key);
    if (!words.is_array()) return everything;
    std::vector<E> values;
    for (const Json& word : words)
        values.push_back(fetchEnum<E>(word.is_string() ? word.get<std::string>() : word.dump()));
    return values;
}

template <Enumeration E>
void setFilter(const std::string& key, const std::vector<E>& values) {
    Json words = Json::array();
    for (const E value : values) words.push_back(stored(value));
    setGlobalPreferenceValue(key, std::move(words));
}

}  // namespace

SettingPlace globalPreference(std::string key) {
    return {std::move(key), "", globalStore};
}

Json getGlobalPreferenceValue(const std::string& key) {
    return Store::open(globalStore).get(key);
}

bool setGlobalPreferenceValue(const std::string& key, Json value) {
    return keep(globalStore, key, std::move(value));
}

Json Bin::get(const std::string& key) {
    const Json values = Store::open(store_).get(name_);
    if (values.is_null()) keep(store_, name_, Json::object());
    return member<Json>(values, key).value_or(Json());
}

bool Bin::getBoolean(const std::string& key) {
    return get(key) == true;
}

void Bin::set(const std::string& key, Json value) {
    setEach(Json::object({{key, std::move(value)}}));
}

void Bin::setEach(const Json& changes) {
    Json values = all();
    for (const auto& [key, value] : changes.items()) {
        if (value.is_null())
            values.erase(key);
        else
            values[key] = value;
    }
    keep(store_, name_, std::move(values));
}

Json Bin::all() const {
    Json values = Store::open(store_).get(name_);
    return values.is_object() ? values : Json::object();
}

Bin archerPreferences(std::string_view archer) {
    return {"archerPreferences", archer};
}

Bin reportPreferences(std::string_view reportOrTabBar) {
    return {"reportPreferences", reportOrTabBar};
}

Bin binPreferences(std::string_view record) {
    return {"binnedPreferences", record};
}

std::vector<XEnumMediaSubjectType> getMediaFilterSetting() {
    return filter(mediaFilterKey, fetchFilterableEnums<XEnumMediaSubjectType>());
}

void setMediaFilterSetting(const std::vector<XEnumMediaSubjectType>& subjects) {
    setFilter(mediaFilterKey, subjects);
}

std::vector<XEnumLogEntryType> getJournalFilterSetting() {
    return filter(journalFilterKey, valuesInOrder<XEnumLogEntryType>());
}

void setJournalFilterSetting(const std::vector<XEnumLogEntryType>& types) {
    setFilter(journalFilterKey, types);
}

XEnumLanguageType getLanguageType() {
    const Json word = getGlobalPreferenceValue(languageKey);
    if (!word.is_string()) return XEnumLanguageType::DEFAULT;
    return findEnum<XEnumLanguageType>(word.get<std::string>()).value_or(XEnumLanguageType::DEFAULT);
}

bool setLanguageType(XEnumLanguageType language) {
    return setGlobalPreferenceValue(languageKey, stored(language));
}

}  // namespace appLocalPersistence
