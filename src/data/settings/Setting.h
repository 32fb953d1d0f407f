#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <utility>

#include "base/Uuid.h"
#include "base/json.h"
#include "data/enumeration.h"

class Store;

namespace data {

// To its file. When that begins to fail, the archer is told that choices last only until the app closes.
bool save(Store&);

// Where a setting lies in its store: under a name, or as one member of the object of that name.
class SettingPlace {
public:
    SettingPlace(const char* name) : SettingPlace(std::string(name)) {}
    SettingPlace(std::string name, std::string member = "", const char* store = "settings")
        : name_(std::move(name)), member_(std::move(member)), store_(store) {}

    // For `bool`, `int`, `std::int64_t`, `double`, `std::string`, and `Json` that is an object.
    template <class Kind>
    std::optional<Kind> read() const;
    template <class Kind>
    void write(const Kind&) const;

    bool isTaken() const;
    void clear() const;
    void save() const;  // puts what was written on disk

private:
    Json value() const;
    void replace(Json) const;

    std::string name_, member_;
    const char* store_;
};

}  // namespace data

// A choice that belongs to the device, with its type and what it reads as while it is unset or unreadable:
//
//     const Setting<bool> usesLimit{"eventBrowserUseLimit", false};
//     const Setting<int> uses{{"gRating", "uses"}, 0};
//
// It holds a `bool`, a number, a text, a `Uuid`, an enumeration, a type with `fromJson` and `toJson`, or an
// `optional` of one of them.
template <class T>
struct Setting {
    T get() const {
        const auto value = read(static_cast<const T*>(nullptr));
        return value ? T(*value) : unset;
    }
    void set(const T& value) const {  // on disk when it returns; writes only what differs
        change(value);
        save();
    }
    bool isSet() const { return place.isTaken(); }  // to anything, readable or not

    // For a held stepper: everybody reads the new value at once, and it is on disk with the next `save` or
    // `set`.
    void change(const T& value) const { write(value); }
    void save() const { place.save(); }

    data::SettingPlace place;
    T unset{};

private:
    template <class V>
    std::optional<V> read(const std::optional<V>*) const {
        return read(static_cast<const V*>(nullptr));
    }
    template <class V>
    std::optional<V> read(const V* kind) const {
        if constexpr (Enumeration<V>) {
            return findEnum<V>(place.read<std::string>().value_or(""));
        } else if constexpr (std::same_as<V, Uuid>) {
            return Uuid::parse(place.read<std::string>().value_or(""));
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
    void write(const V& value) const {
        if constexpr (Enumeration<V>)
            place.write(std::string(stored(value)));
        else if constexpr (std::same_as<V, Uuid>)
            place.write(std::string(value.text()));
        else if constexpr (requires { &V::toJson; })
            place.write(value.toJson());
        else
            place.write(value);
    }
};
