/*
 * Turns stored JSON options into typed values, with none or a default for what is missing, and
 * writes ids back as a JSON list.
 */
#include "reports/inside/options.h"

namespace reports {

namespace {

std::optional<Uuid> idIn(const Json& value) {
    return value.is_string() ? Uuid::parse(value.get_ref<const std::string&>()) : std::nullopt;
}

}  // namespace

bool isOn(const Json& options, std::string_view key) {
    return member<bool>(options, key).value_or(false);
}

// Some devices store an empty list as an empty object, which also includes nothing. Only a missing option
// includes everything.
std::optional<std::vector<Uuid>> includedIn(const Json& options, Dimension which) {
    const auto stored = member<Json>(options, rowOf(which).included);
    if (!stored || !stored->is_structured()) return {};
    std::vector<Uuid> included;
    // An entry without a readable id stays in the list as a default `Uuid`, so the list keeps its
    // length.
    for (const Json& each : *stored) included.push_back(idIn(each).value_or(Uuid()));
    return included;
}

// Some devices store a pair without a first setup as an object: {"2": …}.
std::array<std::optional<Uuid>, 2> comparedSetupsIn(const Json& options) {
    std::array<std::optional<Uuid>, 2> pair;
    const Json stored = member<Json>(options, option::comparisonEquipConfigs).value_or(Json());
    // Place 0 belongs to key "1" of an object: {"2": id} fills only the second place, and an array
    // with one id only the first.
    for (std::size_t place = 0; place < pair.size(); ++place) {
        if (stored.is_array() && place < stored.size()) pair[place] = idIn(stored[place]);
        if (stored.is_object()) pair[place] = idIn(stored.value(std::to_string(place + 1), Json()));
    }
    return pair;
}

std::optional<ComparedChange> comparedChangeIn(const Json& options) {
    const auto stored = member<Json>(options, option::comparisonChangeBeforeAfter);
    if (!stored || !stored->is_object()) return {};
    ComparedChange compared{.uuid = idIn(stored->value("uuid", Json()))};
    // Missing fields keep the defaults of `ComparedChange`: with only `daysBefore` stored as 10,
    // the time runs from 10 days before to 30 days after.
    compared.date = member<std::int64_t>(*stored, "timeStamp").value_or(0);
    compared.daysBefore = member<int>(*stored, "daysBefore").value_or(compared.daysBefore);
    compared.daysAfter = member<int>(*stored, "daysAfter").value_or(compared.daysAfter);
    return compared;
}

// Starting from an array makes an empty list [] and not null, which `question` keeps for a missing
// filter.
Json listOf(const std::vector<Uuid>& ids) {
    Json list = Json::array();
    for (const Uuid& id : ids) list.push_back(id.text());
    return list;
}

}  // namespace reports
