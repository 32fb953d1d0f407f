#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "base/Uuid.h"
#include "base/json.h"
#include "data/enumeration.h"

// One value between a field and the database. It refers to its text without copying it.
struct SqlValue {
    enum Kind : char { Null, Integer, Real, Text, Document };

    SqlValue() = default;
    SqlValue(std::nullopt_t) {}
    SqlValue(std::integral auto number) : kind(Integer), integer(number) {}  // true is 1
    SqlValue(double number) : kind(Real), real(number) {}
    SqlValue(std::string_view words) : kind(Text), text(words) {}
    SqlValue(const std::string& words) : kind(Text), text(words) {}
    SqlValue(const char* words) : kind(Text), text(words) {}
    SqlValue(const Uuid& id) : kind(id.isEmpty() ? Null : Text), text(id.text()) {}
    SqlValue(Enumeration auto value) : kind(Text), text(stored(value)) {}
    SqlValue(const std::same_as<Json> auto& json) : kind(Document), document(&json) {}  // stored as text
    template <class T>
    SqlValue(const std::optional<T>& value) : SqlValue(value ? SqlValue(*value) : SqlValue()) {}

    // From a member of a record that came from outside.
    static SqlValue ofMember(const Json&);

    // Throws if it does not fit. NULL empties an `optional` or a `Json`, and leaves other fields unchanged.
    void to(bool&) const;
    void to(int&) const;
    void to(std::int64_t&) const;
    void to(double&) const;
    void to(std::string&) const;
    void to(Uuid&) const;
    void to(Json&) const;  // null for a text that is no JSON
    template <Enumeration E>
    void to(E& field) const {
        if (kind != Null) field = kind == Text ? fetchEnum<E>(text) : fetchEnum<E>(as<std::string>());
    }
    template <class T>
    void to(std::optional<T>& field) const {
        kind == Null ? field.reset() : to(field.emplace());
    }

    template <class T>
    T as() const {
        T field{};
        to(field);
        return field;
    }

    Kind kind = Null;
    union {
        std::int64_t integer = 0;
        double real;
        const Json* document;
    };
    std::string_view text;
};

namespace data {

struct Param {  // {"end", endUUID} fills :end
    std::string_view name;
    SqlValue value;
};

}  // namespace data

using Params = std::initializer_list<data::Param>;
