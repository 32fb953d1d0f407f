/*
 * Reads members of JSON objects without throwing when the kind is wrong. Each version of `member`
 * looks the key up through `found`, checks the kind of the value and only then converts it. Whole
 * numbers take a path of their own, since they must also fit the type asked for.
 */
#include "base/json.h"

#include <cmath>
#include <cstdint>
#include <limits>
#include <nlohmann/json.hpp>
#include <string>
#include <utility>

namespace {

// The pointer leads into `object`, so it holds only while that lives unchanged. The versions of
// `member` return copies.
const Json* found(const Json& object, std::string_view key) {
    if (!object.is_object()) return nullptr;
    const auto known = object.find(key);
    return known == object.end() || known->is_null() ? nullptr : &*known;
}

template <class T>
std::optional<T> found(const Json& object, std::string_view key, bool (Json::*isKind)() const noexcept) {
    const Json* value = found(object, key);
    return value && (value->*isKind)() ? std::optional(value->get<T>()) : std::nullopt;
}

template <class T>
std::optional<T> foundWhole(const Json& object, std::string_view key) {
    const Json* value = found(object, key);
    if (!value || !value->is_number()) return {};
    if (value->is_number_float()) {  // other programs may write 25.0 for 25
        // One past the largest value, 2147483648 for `int`. It is a power of two and so exact as a
        // `double`, which the largest `std::int64_t` is not.
        constexpr double end = -double(std::numeric_limits<T>::min());
        const auto number = value->get<double>();
        // For `int`, 25.0 gives 25, while 25.5 and 2147483648.0 give none. Not-a-number fails the
        // first comparison.
        const bool isWhole = number == std::trunc(number) && number >= -end && number < end;
        return isWhole ? std::optional(T(number)) : std::nullopt;
    }
    // The library stores unsigned and signed numbers apart. Each is compared in its own type,
    // since a large unsigned one would turn negative in a signed type.
    const bool fits = value->is_number_unsigned() ? std::in_range<T>(value->get<std::uint64_t>())
                                                  : std::in_range<T>(value->get<std::int64_t>());
    return fits ? std::optional(value->get<T>()) : std::nullopt;
}

}  // namespace

template <>
std::optional<Json> member(const Json& object, std::string_view key) {
    const Json* value = found(object, key);
    return value ? std::optional(*value) : std::nullopt;
}
template <>
std::optional<bool> member(const Json& object, std::string_view key) {
    return found<bool>(object, key, &Json::is_boolean);
}
template <>
std::optional<std::string> member(const Json& object, std::string_view key) {
    return found<std::string>(object, key, &Json::is_string);
}
template <>
std::optional<double> member(const Json& object, std::string_view key) {
    return found<double>(object, key, &Json::is_number);
}
template <>
std::optional<std::int64_t> member(const Json& object, std::string_view key) {
    return foundWhole<std::int64_t>(object, key);
}
template <>
std::optional<int> member(const Json& object, std::string_view key) {
    return foundWhole<int>(object, key);
}

std::string jsonText(const Json& json) {
    // `false` leaves letters outside ASCII as they are, without escapes.
    return json.dump(-1, ' ', false, Json::error_handler_t::replace);
}
