/*
 * Keeps sums of shots for stretches of rows, adds them up, joins small neighbours and stores them
 * as JSON. ShotSums::of finds or creates the four counts of an item, and adding, writing and
 * reading build on it. text and from must agree on the order of the values, since nothing in the
 * JSON names them.
 */
#include "reports/inside/CountedParts.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace reports {

ShotSums& ShotSums::operator+=(const ShotSums& other) {
    const auto add = [](auto& to, const auto& from) {
        std::ranges::transform(to, from, to.begin(), std::plus());
    };
    add(totals, other.totals);
    // Items are matched by identifier, not by position, as the two lists can differ. One that is
    // new here starts from zeros.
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
        // A joined part has grown and may now fit the one before it, so the check repeats. Rows
        // 100 and 40 stay apart, since 100 > 80; 100 and 50 become 150 if the limit allows.
        while (joined.size() > 1) {
            Part &last = joined.back(), &before = joined[joined.size() - 2];
            const int rows = before.place.rows + last.place.rows;
            if (rows > 4 * ShotConditions::Part::most || before.place.rows > 2 * last.place.rows) break;
            // The new part reaches from the start of the earlier one to the end of the later, so
            // the parts must lie in the order of their rows.
            before.place = {before.place.after, last.place.last, rows};
            before.sums += last.sums;
            joined.pop_back();
        }
    }
    parts = std::move(joined);
}

// Each part is a row of numbers; the identifiers of the items are written only once.
std::string CountedParts::text() const {
    std::array<std::vector<std::string>, dimensions.size()> names;
    const ShotSums all = sum();
    for (const Dimension each : dimensions)
        for (const auto& [item, counts] : all.items[std::size_t(each)])
            names[std::size_t(each)].push_back(item);

    std::vector<std::vector<std::int64_t>> rows;
    // A copy, because `of` adds the items this part lacks. Their zeros give every row the same
    // columns.
    for (auto [place, sums] : parts) {
        auto& row = rows.emplace_back(std::initializer_list<std::int64_t>{place.after, place.last, place.rows,
                                                                          sums.earliest, sums.latest});
        const auto add = [&row](const auto& numbers) {
            row.insert(row.end(), numbers.begin(), numbers.end());
        };
        add(sums.totals);
        for (const Dimension each : dimensions)
            for (const std::string& item : names[std::size_t(each)]) add(sums.of(each, item));
    }
    return jsonText(Json{question, since, lastRow, tableRows, windowBegin, names, rows});
}

// Ignores the text of other versions of the app.
std::optional<CountedParts> CountedParts::from(const std::string& text) try {
    const Json stored = Json::parse(text);
    CountedParts counted{stored.at(0), stored.at(1), stored.at(2), stored.at(3), stored.at(4)};
    const std::array<std::vector<std::string>, dimensions.size()> names = stored.at(5);
    for (const Json& row : stored.at(6)) {
        std::size_t column = 0;
        // The comma fold runs from left to right, so the numbers are read in the order given.
        const auto take = [&](auto&... numbers) { (row.at(column++).get_to(numbers), ...); };
        auto& [place, sums] = counted.parts.emplace_back();
        take(place.after, place.last, place.rows, sums.earliest, sums.latest);
        for (int& total : sums.totals) take(total);
        for (const Dimension each : dimensions)
            for (const std::string& item : names[std::size_t(each)]) {
                std::array<int, 4> counts{};
                for (int& count : counts) take(count);
                // Leaves out the items that text only filled up with zeros for this part.
                if (counts[ShotSums::Offered] > 0) sums.of(each, item) = counts;
            }
    }
    return counted;
} catch (const Json::exception&) {
    // Broken JSON, a short row or a wrong type ends here, and the caller gets nothing at all
    // rather than some of the parts.
    return {};
}

}  // namespace reports
