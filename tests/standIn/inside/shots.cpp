/*
 * Builds nested replies from the flat tables and counts shots. withParts hangs the parts beneath a
 * row, and roundWithShots uses it before adding up the scores. shotsOf lists an archer's shots
 * without their rounds.
 */
#include "standIn/inside/records.h"

// What was shot, counted from the arrows alone.
namespace standIn {

// Works on its own copy of the row. Each level adds an array under its name and passes the
// remaining levels on, until none is left. Deleted parts are left out, along with all that is
// beneath them.
Json withParts(Call& call, Json row, std::span<const Level> levels) {
    if (levels.empty()) return row;
    const auto& [table, column, name] = levels.front();
    // The array is there even without parts, so that roundWithShots can loop over it.
    Json& parts = row[name] = Json::array();
    for (const auto& [uuid, part] : call.service.tables[table])
        if (!part.isDeleted && textOf(part.columns, column) == textOf(row, "uuid"))
            parts.push_back(withParts(call, part.columns, levels.subspan(1)));
    return row;
}

namespace {

struct Sum {
    int score = 0, hits = 0, shots = 0, xs = 0;

    void add(const Sum& other) {
        score += other.score, hits += other.hits, shots += other.shots, xs += other.xs;
    }
    void writeTo(Json& row) const {
        row["score"] = score;
        row["hitCount"] = hits;
        row["shotsTaken"] = shots;
        // Only a row that already has a number here gets the count; 0 is such a number, "NULL" is
        // not.
        if (numberOf(row, "xCount")) row["xCount"] = xs;
    }
};

}  // namespace

Json roundWithShots(Call& call, Json round) {
    constexpr Level parts[] = {
        {"endSet", "roundUUID", "endSets"}, {"end", "setUUID", "ends"}, {"shot", "endUUID", "shots"}};
    round = withParts(call, std::move(round), parts);
    Sum ofRound;
    for (Json& set : round["endSets"]) {
        Sum ofSet;
        for (const Json& end : set["ends"])
            for (const Json& shot : end["shots"])
                if (const auto score = numberOf(shot, "score"))
                    ofSet.add({int(*score), *score > 0, 1, textOf(shot, "scoreString") == "X"});
        // Shots scored 10 with "X", 9 and 0, and one without a score, give a score of 19, 2 hits,
        // 3 shots and 1 X.
        ofSet.writeTo(set);
        ofRound.add(ofSet);
    }
    ofRound.writeTo(round);
    return round;
}

// A scored shot counts as one and is found by its archer; a journal entry brings its own count and
// is found by its owner. The list is not sorted by date, and a missing date becomes 0.
std::vector<Shots> shotsOf(Call& call, const std::string& archer) {
    std::vector<Shots> all;
    const auto dateOf = [](const Json& row) { return std::int64_t(numberOf(row, "date").value_or(0)); };
    for (const auto& [uuid, shot] : call.service.tables["shot"])
        if (!shot.isDeleted && textOf(shot.columns, "archerUUID") == archer &&
            numberOf(shot.columns, "score"))  // the others wait for their arrow
            all.push_back({dateOf(shot.columns), 1, true});
    for (const auto& [uuid, entry] : call.service.tables["logEntry"])
        if (!entry.isDeleted && textOf(entry.columns, "ownerUUID") == archer &&
            textOf(entry.columns, "logEntryType") == "SHOTS")
            all.push_back(
                {dateOf(entry.columns), int(numberOf(entry.columns, "intValue").value_or(0)), false});
    return all;
}

}  // namespace standIn
