/*
 * Reads standings out of the service's JSON, compares them for sorting and hides what a viewer may
 * not see yet. Hiding takes two passes: the first collects the highest completed end of each
 * end-set from the viewer's own round, and the second blanks later ends in the other rounds and
 * adds up their totals again. `Standing::of` reads totals as they stand, so hiding has to come
 * first.
 */
#include "matches/standings/standings.h"

#include <map>
#include <nlohmann/json.hpp>

#include "XDCommon/texts/oneLine.h"
#include "base/text/validate.h"
#include "base/uuidIn.h"

namespace matches {

namespace {

// Passes over a missing list and parts that are not objects, so callers need no such checks.
// `auto&` lets the same loop change a record or just read it.
void forEach(auto& record, const char* list, auto visit) {
    const auto parts = record.find(list);
    if (parts == record.end() || !parts->is_array()) return;
    for (auto& part : *parts)
        if (part.is_object()) visit(part);
}

std::optional<Uuid> archerOf(const Json& round) {
    const Json event = member<Json>(round, "event").value_or(Json());
    return uuidIn(member<Json>(event, "archer").value_or(Json()), "uuid");
}

std::string roundSetOf(const Json& endSet) {
    return member<std::string>(endSet, "roundSetUUID").value_or("");
}

bool isComplete(const Json& end) {  // devices send 0 or 1
    return member<bool>(end, "isComplete").value_or(member<int>(end, "isComplete").value_or(0) != 0);
}

int numberOf(const Json& end) {
    return member<int>(end, "endOfSet").value_or(0);
}

using Limits = std::map<std::string, int>;  // the last end that is shown, by `roundSetUUID`

void addLimits(const Json& ownRound, Limits& limits) {
    forEach(ownRound, "endSets", [&](const Json& endSet) {
        // Makes an entry of 0 even if no end is complete, so that in an end-set the viewer has yet
        // to finish an end of, the others' ends are hidden from number 1 on.
        int& highest = limits[roundSetOf(endSet)];
        forEach(endSet, "ends", [&](const Json& end) {
            if (isComplete(end)) highest = std::max(highest, numberOf(end));
        });
    });
}

void addShot(const Json& shot, Totals& totals) {
    const auto score = member<int>(shot, "score");
    // A shot without a score does not count as taken. An X worth 10 adds 10 points, a shot, a hit
    // and an X; a 0 adds just the shot.
    if (!score) return;
    totals += {.score = *score,
               .shotsTaken = 1,
               .hitCount = *score > 0,
               .xCount = member<std::string>(shot, "scoreString") == "X"};
}

void write(const Totals& totals, Json& record) {
    record["score"] = totals.score;
    record["hitCount"] = totals.hitCount;
    record["shotsTaken"] = totals.shotsTaken;
    // Records that came without an X count do not gain one.
    if (member<Json>(record, "xCount")) record["xCount"] = totals.xCount.value_or(0);
}

// Makes it look like an end that was not shot yet. Its match result must go, too, since it would reveal the
// score.
void hide(Json& end) {
    end["shots"] = Json::array();
    end["isComplete"] = false;
    end.erase("matchMetrics");
}

// If the viewer completed ends 1 to 3, the limit is 3: end 4 is blanked, and the totals come from
// ends 1 to 3. An end-set that the viewer's round lacks is limited by its own number of ends, so
// three ends numbered 1 to 3 stay.
void restrict(Json& round, const Limits& limits) {
    Totals ofRound;
    forEach(round, "endSets", [&](Json& endSet) {
        const auto shared = limits.find(roundSetOf(endSet));
        int limit = 0;
        if (shared != limits.end())
            limit = shared->second;
        else
            forEach(endSet, "ends", [&](const Json&) { ++limit; });
        Totals ofSet;
        forEach(endSet, "ends", [&](Json& end) {
            if (numberOf(end) > limit)
                hide(end);
            else
                forEach(end, "shots", [&](const Json& shot) { addShot(shot, ofSet); });
        });
        write(ofSet, endSet);
        ofRound += ofSet;
    });
    write(ofRound, round);
}

Totals totalsIn(const Json& record) {
    const auto number = [&](const char* key) { return member<int>(record, key).value_or(0); };
    return {.score = number("score"),
            .maxScore = number("maxScore"),
            .shotsTaken = number("shotsTaken"),
            .maxShots = number("maxShots"),
            .hitCount = number("hitCount"),
            .xCount = member<int>(record, "xCount")};
}

std::string nameIn(const Json& record) {
    return validate::trimName(oneLine(member<std::string>(record, "name").value_or("")));
}

}  // namespace

void showOnlyVisibleToCurrentArcher(Json& rounds, const Uuid& viewer) {
    Limits limits;
    bool shootsAlong = false;
    for (const Json& round : rounds)
        if (archerOf(round) == viewer) {
            shootsAlong = true;
            addLimits(round, limits);
        }
    if (!shootsAlong) return;
    for (Json& round : rounds)
        if (round.is_object() && archerOf(round) != viewer) restrict(round, limits);
}

std::optional<Standing> Standing::of(const Json& round) {
    const auto archer = archerOf(round);
    // Also guards the lookup of `event` and `archer` below, since `[]` on constant JSON must not
    // meet a missing key.
    if (!archer) return {};
    Standing standing{*archer, nameIn(round["event"]["archer"]), totalsIn(round), {}};
    if (standing.name.empty()) standing.name = tr("xlUser_noName");
    forEach(round, "endSets", [&](const Json& endSet) {
        standing.endSets.push_back({nameIn(endSet), totalsIn(endSet)});
    });
    return standing;
}

// Wraps around: after the last order, number 3 of 0 to 3, (3 + 1) % 4 leads back to 0.
StandingsOrder nextOrder(StandingsOrder order) {
    return StandingsOrder((int(order) + 1) % int(enumDataOf<StandingsOrder>.values.size()));
}

std::string nameOf(StandingsOrder order) {
    switch (order) {
        case StandingsOrder::scoreDecreasing:
            return tr("sorting_987");
        case StandingsOrder::scoreIncreasing:
            return tr("sorting_123");
        case StandingsOrder::nameIncreasing:
            return tr("sorting_nameABC");
        case StandingsOrder::nameDecreasing:
            return tr("sorting_nameZYX");
    }
    return {};
}

// Equal standings yield false both ways, as sorting requires. Names are compared by character
// codes, so "Zoe" comes before "adam".
bool comesBefore(StandingsOrder order, const Standing& one, const Standing& other) {
    switch (order) {
        case StandingsOrder::scoreDecreasing:
            return one.totals.score > other.totals.score;
        case StandingsOrder::scoreIncreasing:
            return one.totals.score < other.totals.score;
        case StandingsOrder::nameIncreasing:
            return one.name < other.name;
        case StandingsOrder::nameDecreasing:
            return one.name > other.name;
    }
    return false;
}

// Falls back to the default order if the stored id is missing or unknown. The stored name is not
// read.
ChosenOrder ChosenOrder::fromJson(const Json& stored) {
    const auto known = findEnum<StandingsOrder>(member<std::string>(stored, "id").value_or(""));
    return known ? ChosenOrder{*known} : ChosenOrder{};
}

Json ChosenOrder::toJson() const {
    return {{"id", stored(id)}, {"name", nameOf(id)}};
}

}  // namespace matches
