/*
 * Converts between JSON, the kinds of value SQLite stores, and the types of fields. `ofMember`
 * picks the kind for a JSON value, and the `to` functions fill a field, throwing through `misfit`
 * when the value cannot be represented. For most types Null leaves the field as it was, so callers
 * set a default first, as `Query::read` does.
 */
#include "data/sql/SqlValue.h"

#include <cmath>
#include <nlohmann/json.hpp>

#include "base/Error.h"
#include "base/text/numbers.h"

namespace {

[[noreturn]] void misfit(const SqlValue& value, const char* wanted) {
    throw Error('"' + value.as<std::string>() + "\" is no " + wanted);
}

// Old files and the service also have whole numbers as reals and as texts.
std::optional<double> numberOf(const SqlValue& value) {
    if (value.kind == SqlValue::Integer) return double(value.integer);
    if (value.kind == SqlValue::Real) return value.real;
    return value.kind == SqlValue::Text ? numberIn(value.text) : std::nullopt;
}

// Takes integers as they are, and reals or numeric texts if they are whole: 12.0 gives 12, while
// 12.5 is a misfit.
template <class Whole>
void toWhole(const SqlValue& value, Whole& field) {
    if (value.kind == SqlValue::Null) return;
    std::int64_t whole = value.integer;
    if (value.kind != SqlValue::Integer) {
        const auto number = numberOf(value);
        // Beyond 2 to the power of 53 a double no longer holds every whole number, so the result
        // might not be the one that was meant. The comparison with `trunc` also refuses NaN.
        if (!number || *number != std::trunc(*number) || std::abs(*number) > 0x1p53)
            misfit(value, "whole number");
        whole = std::int64_t(*number);
    }
    // 3000000000 passes for a 64-bit field but is a misfit for a 32-bit int, instead of being cut
    // off.
    if (!std::in_range<Whole>(whole)) misfit(value, "number of this size");
    field = Whole(whole);
}

}  // namespace

SqlValue SqlValue::ofMember(const Json& member) {
    if (member.is_null()) return {};
    if (member.is_boolean()) return member.get<bool>();
    if (member.is_string()) return member.get_ref<const std::string&>();
    if (!member.is_number()) return member;
    // An unsigned number above the 64-bit signed maximum, 9223372036854775807, is kept as a real,
    // which may round it but does not turn it negative.
    const bool isHuge =
        member.is_number_unsigned() && !std::in_range<std::int64_t>(member.get<std::uint64_t>());
    if (member.is_number_float() || isHuge) return member.get<double>();
    return member.get<std::int64_t>();
}

void SqlValue::to(bool& field) const {
    // Any whole number other than 0 is true.
    if (kind != Null) field = as<std::int64_t>() != 0;
}

void SqlValue::to(int& field) const {
    toWhole(*this, field);
}

void SqlValue::to(std::int64_t& field) const {
    toWhole(*this, field);
}

void SqlValue::to(double& field) const {
    if (kind == Null) return;
    const auto number = numberOf(*this);
    if (!number) misfit(*this, "number");
    field = *number;
}

void SqlValue::to(std::string& field) const {
    if (kind == Text) field = text;
    if (kind == Integer) field = std::to_string(integer);
    if (kind == Real) field = textOf(real);
    if (kind == Document) field = jsonText(*document);
}

void SqlValue::to(Uuid& field) const {
    if (kind == Null) return;
    const auto id = Uuid::parse(text);
    if (!id) misfit(*this, "identifier");
    field = *id;
}

void SqlValue::to(Json& field) const {
    if (kind == Null) field = nullptr;
    if (kind == Integer) field = integer;
    if (kind == Real) field = real;
    if (kind == Document) field = *document;
    // Parsing without exceptions marks bad text as discarded, which the next step turns into null.
    // Unlike the other conversions, this one therefore reports no misfit for unreadable text.
    if (kind == Text) field = Json::parse(text, nullptr, false);
    if (field.is_discarded()) field = nullptr;
}
