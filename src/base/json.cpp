#include "base/json.h"

#include <limits>
#include <nlohmann/json.hpp>

namespace {

const Json* found(const Json& object, std::string_view key) {
    if (!object.is_object()) return nullptr;
    const auto known = object.find(key);
    return known == object.end() || known->is_null() ? nullptr : &*known;
}

}  // namespace

template <>
std::optional<Json> member(const Json& object, std::string_view key) {
    const Json* value = found(object, key);
    return value ? std::optional(*value) : std::nullopt;
}

template <>
std::optional<bool> member(const Json& object, std::string_view key) {
    const Json* value = found(object, key);
    return value && value->is_boolean() ? std::optional(value->get<bool>()) : std::nullopt;
}

template <>
std::optional<std::string> member(const Json& object, std::string_view key) {
    const Json* value = found(object, key);
    return value && value->is_string() ? std::optional(value->get<std::string>()) : std::nullopt;
}

template <>
std::optional<double> member(const Json& object, std::string_view key) {
    const Json* value = found(object, key);
    return value && value->is_number() ? std::optional(value->get<double>()) : std::nullopt;
}

template <>
std::optional<std::int64_t> member(const Json& object, std::string_view key) {
    const Json* value = found(object, key);
    if (!value || !value->is_number_integer()) return {};
    if (value->is_number_unsigned() && value->get<std::uint64_t>() > std::numeric_limits<std::int64_t>::max())
        return {};
    return value->get<std::int64_t>();
}

template <>
std::optional<int> member(const Json& object, std::string_view key) {
    const auto value = member<std::int64_t>(object, key);
    return value && std::in_range<int>(*value) ? std::optional(static_cast<int>(*value)) : std::nullopt;
}
