#pragma once

#include <optional>
#include <string>
#include <type_traits>

#include "base/Error.h"
#include "data/sql/SqlValue.h"

namespace data {

// The key-value table as it is stored: texts. It is read afresh each time, so it is right after a rollback, a
// purge and a restore.
std::optional<std::string> keyText(const std::string& key);
void setKeyText(const std::string& key, const std::string& text);
void tellUnreadableKey(const std::string& key);  // to the system log

}  // namespace data

// One of its keys, with the type of its value and what it reads as while it is unset or unreadable.
template <class T, class Unset = T>
struct Key {
    T get() const {
        const auto text = data::keyText(name);
        if (!text) return T(unset);
        if constexpr (std::is_same_v<T, bool>) return text == "true";
        try {
            return SqlValue(*text).as<T>();
        } catch (const Error&) {
            data::tellUnreadableKey(name);
            return T(unset);
        }
    }

    void set(const T& value) const {  // writes only what differs
        const std::string text = textOf(value);
        if (data::keyText(name).value_or(textOf(T(unset))) != text) data::setKeyText(name, text);
    }

    const char* name;
    Unset unset;

private:
    static std::string textOf(const T& value) {
        if constexpr (std::is_same_v<T, bool>)
            return value ? "true" : "false";
        else
            return SqlValue(value).as<std::string>();
    }
};

namespace data {

using TextKey = Key<std::string, const char*>;

}  // namespace data
