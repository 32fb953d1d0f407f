#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "base/Uuid.h"
#include "base/json.h"
#include "data/enumeration.h"

class Store;

namespace data {

// Writes the file. If that fails, tells the archer once that choices will be lost when the app closes.
bool save(Store&);

// The place of a setting in its file: a name, or a member of the object with that name.
class SettingPlace {
public:
    SettingPlace(const char* name) : SettingPlace(std::string(name)) {}
    SettingPlace(std::string name, std::string member = "", const char* store = "settings")
        : name_(std::move(name)), member_(std::move(member)), store_(store) {}

    // For `bool`, `int`, `std::int64_t`, `double`, `std::string`, a vector of `std::string`, and JSON
    // objects.
    template <class Kind>
    std::optional<Kind> read() const;
    template <class Kind>
    void write(const Kind&) const;

    bool isTaken() const;
    void clear() const;
    bool save() const;  // writes the file; false: lost when the app closes

private:
    Json value() const;
    void replace(Json) const;

    std::string name_, member_;
    const char* store_;
};

// Types that are stored as texts.
template <class V>
concept StoredAsText = Enumeration<V> || std::same_as<V, Uuid>;

template <StoredAsText V>
std::string textOf(const V& value) {
    if constexpr (Enumeration<V>)
        return std::string(stored(value));
    else
        return std::string(value.text());
}
template <StoredAsText V>
std::optional<V> valueIn(const std::string& text) {
    if constexpr (Enumeration<V>)
        return findEnum<V>(text);
    else
        return Uuid::parse(text);
}

}  // namespace data

// A choice that belongs to the device, with its type and the value to use while it is unset or unreadable:
//
//     const Setting<bool> usesLimit{"eventBrowserUseLimit", false};
//     const Setting<int> uses{{"gRating", "uses"}, 0};
//
// It holds a `bool`, a number, a text, a `Uuid`, an enumeration, a type with `fromJson` and `toJson`, an
// `optional` of one of them, or a `vector` of identifiers or enumerations, which leaves out unknown ones.
template <class T>
struct Setting {
    T get() const {
        const auto value = read(static_cast<const T*>(nullptr));
        return value ? T(*value) : unset;
    }
    bool set(const T& value) const {  // writes the file; false: lost when the app closes
        change(value);
        return save();
    }
    bool isSet() const { return place.isTaken(); }  // to anything, readable or not
    void setIfUnset() const {                       // to its default
        if (!isSet()) set(unset);
    }

    // For a control that changes quickly: the value counts at once, but the file is only written by the next
    // `save` or `set`.
    void change(const T& value) const { write(value); }
    bool save() const { return place.save(); }

    data::SettingPlace place;
    T unset{};

private:
    template <class V>
    std::optional<V> read(const std::optional<V>*) const {
        return read(static_cast<const V*>(nullptr));
    }
    template <class V>
    std::optional<std::vector<V>> read(const std::vector<V>*) const {
        const auto texts = place.read<std::vector<std::string>>();
        if (!texts) return {};
        std::vector<V> values;
        for (const std::string& text : *texts)
            if (const auto value = data::valueIn<V>(text)) values.push_back(*value);
        return values;
    }
    template <class V>
    std::optional<V> read(const V* kind) const {
        if constexpr (data::StoredAsText<V>) {
            return data::valueIn<V>(place.read<std::string>().value_or(""));
        } else if constexpr (requires { &V::toJson; }) {
            const auto object = place.read<decltype(kind->toJson())>();
            return object ? std::optional(V::fromJson(*object)) : std::nullopt;
        } else {
            return place.read<V>();
        }
    }

    template <class V>
    void write(const std::optional<V>& value) const {
        value ? write(*value) : place.clear();
    }
    template <class V>
    void write(const std::vector<V>& values) const {
        std::vector<std::string> texts;
        for (const V& value : values) texts.push_back(data::textOf(value));
        place.write(texts);
    }
    template <class V>
    void write(const V& value) const {
        if constexpr (data::StoredAsText<V>)
            place.write(data::textOf(value));
        else if constexpr (requires { &V::toJson; })
            place.write(value.toJson());
        else
            place.write(value);
    }
};
