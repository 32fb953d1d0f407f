#pragma once

#include <optional>
#include <string>
#include <type_traits>

#include "base/Error.h"
#include "data/sql/SqlValue.h"

namespace data {

// Texts in the table `keyvalue`. They are read from the database each time, so they are right after a
// rollback or a restore.
std::optional<std::string> keyText(const std::string& key);
void setKeyText(const std::string& key, const std::string& text);
void tellUnreadableKey(const std::string& key);  // to the system log

}  // namespace data

// A value in the database by its name, with its type and the value to use while it is unset or unreadable.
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

    void set(const T& value) const {  // writes only if it differs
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
