/*
 * Reads and changes one value in a `Store`, which is either a whole entry or one member of an
 * object. `write` and `clear` both end in `replace`, which changes only the store; `save` then
 * writes the file, so many quick changes can share one write.
 */
#include "data/settings/Setting.h"

#include <cstdint>
#include <nlohmann/json.hpp>

#include "base/Notices.h"
#include "base/storage/Store.h"
#include "base/text/UtilsTranslation.h"
#include "base/tr.h"

using data::SettingPlace;
using Texts = std::vector<std::string>;

bool data::save(Store& store) {
    const bool isSaved = store.save();
    // Success resets the flag, so a later failure is told again. The translation is checked first,
    // as otherwise the flag would be used up without a warning shown.
    if (isSaved)
        store.isLossTold = false;
    else if (UtilsTranslation::orNone() && !std::exchange(store.isLossTold, true))
        notices().transientWarning(tr("settings_notSaved"), 4000, true);
    return isSaved;
}

Json SettingPlace::value() const {
    Json whole = Store::open(store_).get(name_);
    return member_.empty() ? whole : member<Json>(whole, member_).value_or(Json());
}

void SettingPlace::replace(Json fresh) const {
    // An equal value leaves the store untouched, so `save` has nothing to write on its account.
    if (value() == fresh) return;
    Store& store = Store::open(store_);
    if (!member_.empty()) {
        Json whole = store.get(name_);
        // A member needs an object around it, so any other value under this name gives way to one.
        // Other members of an existing object are kept.
        if (!whole.is_object()) whole = Json::object();
        if (fresh.is_null())
            whole.erase(member_);
        else
            whole[member_] = std::move(fresh);
        fresh = std::move(whole);
    }
    store.set(name_, std::move(fresh));
}

bool SettingPlace::save() const {
    Store& store = Store::open(store_);
    return store.isSaved() || data::save(store);
}

template <>
std::optional<Texts> SettingPlace::read() const {
    const Json found = value();
    if (!found.is_array()) return {};
    Texts texts;
    // Skips what is not a text: ["a", 3, "b"] gives "a" and "b".
    for (const Json& each : found)
        if (each.is_string()) texts.push_back(each.get<std::string>());
    return texts;
}

template <class Kind>
std::optional<Kind> SettingPlace::read() const {
    Json found = value();
    if (std::same_as<Kind, Json> && !found.is_object()) return {};
    // Wraps the value in an object, because `member` does the conversion and expects one.
    return member<Kind>(Json::object({{name_, std::move(found)}}), name_);
}

template <class Kind>
void SettingPlace::write(const Kind& fresh) const {
    replace(fresh);
}

bool SettingPlace::isTaken() const {
    return !value().is_null();
}

void SettingPlace::clear() const {
    replace(nullptr);
}

// The templates are defined in this file, so each type used elsewhere needs its line here. Reading
// `Texts` has a specialisation above instead.
template std::optional<bool> SettingPlace::read() const;
template std::optional<int> SettingPlace::read() const;
template std::optional<std::int64_t> SettingPlace::read() const;
template std::optional<double> SettingPlace::read() const;
template std::optional<std::string> SettingPlace::read() const;
template std::optional<Json> SettingPlace::read() const;
template void SettingPlace::write(const bool&) const;
template void SettingPlace::write(const int&) const;
template void SettingPlace::write(const std::int64_t&) const;
template void SettingPlace::write(const double&) const;
template void SettingPlace::write(const std::string&) const;
template void SettingPlace::write(const Texts&) const;
template void SettingPlace::write(const Json&) const;
