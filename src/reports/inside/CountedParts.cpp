#include "reports/inside/CountedParts.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace reports {

ShotSums& ShotSums::operator+=(const ShotSums& other) {
    const auto add = [](auto& to, const auto& from) {
        std::ranges::transform(to, from, to.begin(), std::plus());
    };
    add(totals, other.totals);
    for (const Dimension each : dimensions)
        for (const auto& [item, counts] : other.items[std::size_t(each)]) add(of(each, item), counts);
    earliest = std::min(earliest, other.earliest);
    latest = std::max(latest, other.latest);
    return *this;
}

std::array<int, 4>& ShotSums::of(Dimension dimension, std::string_view item) {
    Items& known = items[std::size_t(dimension)];
    const auto found = std::ranges::find(known, item, &Items::value_type::first);
    return found != known.end() ? found->second : known.emplace_back(item, std::array<int, 4>()).second;
}

ShotSums CountedParts::sum() const {
    ShotSums sum;
    for (const Part& part : parts) sum += part.sums;
    return sum;
}

void CountedParts::join() {
    std::vector<Part> joined;
    for (Part& part : parts) {
        joined.push_back(std::move(part));
        while (joined.size() > 1) {
            Part &last = joined.back(), &before = joined[joined.size() - 2];
            const int rows = before.place.rows + last.place.rows;
            if (rows > ShotConditions::Part::most || before.place.rows > 2 * last.place.rows) break;
            before.place = {before.place.after, last.place.last, rows};
            before.sums += last.sums;
            joined.pop_back();
        }
    }
    parts = std::move(joined);
}

std::string CountedParts::text() const {
    Json list = Json::array();
    for (const auto& [place, sums, isCounted] : parts)
        list.push_back(
            {place.after, place.last, place.rows, sums.totals, sums.items, sums.earliest, sums.latest});
    return Json{question, since, lastRow, tableRows, windowBegin, std::move(list)}.dump();
}

// What another version has written counts for nothing.
std::optional<CountedParts> CountedParts::from(const std::string& text) try {
    const Json stored = Json::parse(text);
    CountedParts counted{stored.at(0), stored.at(1), stored.at(2), stored.at(3), stored.at(4)};
    for (const Json& part : stored.at(5))
        counted.parts.push_back({.place = {part.at(0), part.at(1), part.at(2)},
                                 .sums = {part.at(3), part.at(4), part.at(5), part.at(6)},
                                 .isCounted = true});
    return counted;
} catch (const Json::exception&) {
    return {};
}

}  // namespace reports
