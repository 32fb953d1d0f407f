/*
 * Checks how the service's answer about a match is cut down to what the viewer may see, and how
 * Standing reads it. The helpers build rounds as JSON, showOnlyVisibleToCurrentArcher() changes
 * them in place, and Standing::of() then turns one round into totals. The helpers put in totals
 * that do not fit the arrows, so a result is right only if it was counted anew from the visible
 * ends.
 */
#include "matches/standings/standings.h"

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

using matches::Standing;

namespace {

constexpr Uuid robin{"00000001-0000-4000-8000-000000000001"};
constexpr Uuid marian{"00000002-0000-4000-8000-000000000001"};

// With the default labels an end is worth 10 + 9 + 0 = 19 points from three arrows, with two hits
// and one X. The expected totals are multiples of this.
struct EndShot {
    int number;
    bool isComplete = true;
    std::vector<std::string> labels = {"X", "9", "M"};
};

Json endSet(const std::string& roundSet, const std::vector<EndShot>& ends) {
    Json set{{"name", roundSet}, {"roundSetUUID", roundSet},
             {"score", 999},     {"maxScore", 90},
             {"shotsTaken", 99}, {"maxShots", 9},
             {"xCount", 99},     {"hitCount", 99}};
    set["ends"] = Json::array();
    for (const EndShot& end : ends) {
        Json shots = Json::array();
        // An empty label is an arrow that has not been shot; its score is null and not 0, which
        // would be a miss.
        for (const std::string& label : end.labels)
            shots.push_back({{"scoreString", label},
                             {"score", label == "X"   ? Json(10)
                                       : label == "M" ? Json(0)
                                       : label == ""  ? Json()
                                                      : Json(std::stoi(label))}});
        const bool isOfDevice = end.number % 2 == 1;  // a device sends `isComplete` as a number
        set["ends"].push_back({{"endOfSet", end.number},
                               {"isComplete", isOfDevice ? Json(int(end.isComplete)) : Json(end.isComplete)},
                               {"matchMetrics", R"({"opponentScore":20})"},
                               {"shots", shots}});
    }
    return set;
}

Json roundOf(const Uuid& archer, const std::vector<Json>& sets) {
    return {{"event", {{"archer", {{"uuid", archer.text()}, {"name", "Somebody"}}}}},
            {"score", 999},
            {"maxScore", 180},
            {"shotsTaken", 99},
            {"maxShots", 18},
            {"xCount", 99},
            {"hitCount", 99},
            {"endSets", sets}};
}

TEST(Standings, ShowOfOthersWhatTheViewerHasShot) {
    const std::vector<EndShot> whole = {{1}, {2}, {3}};
    struct Case {
        const char* name;
        std::vector<Json> own, others;
        Totals expected;
        // Counts positions and not end numbers: in the case with end 9999, that end stands third,
        // so 3 is given.
        int firstHidden;  // end of the first set; 0: none
    };
    // The totals after so many whole ends: seen(2) is 38 of 180 points, 6 of 18 arrows, 4 hits and
    // 2 X. The maxima do not shrink with what is hidden.
    const auto seen = [](int ends) { return Totals{19 * ends, 180, 3 * ends, 18, 2 * ends, ends}; };
    for (const Case& c : {
             // The limit is the highest end that the viewer has completed, taken for each set by
             // itself. In the third case end 2 is complete and end 1 is not, and still both are
             // shown. In the last case the other archer's unfinished end is visible, and only its
             // two arrows count.
             Case{"two ends", {endSet("A", {{1}, {2}, {3, false}})}, {endSet("A", whole)}, seen(2), 3},
             Case{"none yet", {endSet("A", {{1, false}})}, {endSet("A", whole)}, seen(0), 1},
             Case{"the second before the first",
                  {endSet("A", {{1, false}, {2}})},
                  {endSet("A", whole)},
                  seen(2),
                  3},
             Case{"each set by itself",
                  {endSet("A", {{1}}), endSet("B", {{1}, {2}})},
                  {endSet("A", whole), endSet("B", whole)},
                  seen(3),
                  2},
             Case{"a set that the viewer lacks",
                  {endSet("A", {{1}})},
                  {endSet("B", {{1}, {2}, {9999}})},
                  seen(2),
                  3},
             Case{"an arrow to come",
                  {endSet("A", {{1}})},
                  {endSet("A", {{1, false, {"X", "9", ""}}, {2}})},
                  {19, 180, 2, 18, 2, 1},
                  2},
         }) {
        SCOPED_TRACE(c.name);
        Json rounds{roundOf(marian, c.others), roundOf(robin, c.own)};
        // Copied before the call, because the rounds are changed in place. The viewer's own round
        // must come out untouched, false totals included.
        const Json own = rounds[1];
        matches::showOnlyVisibleToCurrentArcher(rounds, robin);
        EXPECT_EQ(Standing::of(rounds[0])->totals, c.expected);
        const Json& ends = rounds[0]["endSets"][0]["ends"];
        EXPECT_EQ(ends[c.firstHidden - 1]["shots"].size(), 0u);
        EXPECT_FALSE(ends[c.firstHidden - 1].contains("matchMetrics")) << "it tells who has won";
        // The end just before the hidden one must have kept its arrows, so that not too much is
        // taken away. If the first end is hidden there is none before it, and the check is
        // skipped.
        EXPECT_TRUE(c.firstHidden == 1 || ends[c.firstHidden - 2]["shots"].size() == 3u);
        EXPECT_EQ(rounds[1], own);
    }
}

TEST(Standings, ShowAllToWhoDoesNotShootAlong) {
    Json rounds{roundOf(marian, {endSet("A", {{1}})})};
    const Json whole = rounds;
    // Robin has no round in this match, so there is no progress to measure by, and the answer
    // stays as it came.
    matches::showOnlyVisibleToCurrentArcher(rounds, robin);
    EXPECT_EQ(rounds, whole);
}

TEST(Standings, WithoutAnXGetNone) {
    Json rounds{roundOf(marian, {endSet("A", {{1}})}), roundOf(robin, {endSet("A", {{1}})})};
    // The count is absent from the round and null in the set. Both must be read as no count, and
    // counting anew must not add one although the arrows include an X.
    rounds[0].erase("xCount");
    rounds[0]["endSets"][0]["xCount"] = nullptr;
    matches::showOnlyVisibleToCurrentArcher(rounds, robin);
    const Standing standing = *Standing::of(rounds[0]);
    EXPECT_EQ(standing.totals.xCount, std::nullopt);
    EXPECT_EQ(standing.endSets[0].totals.xCount, std::nullopt);
}

TEST(Standings, SurviveAnyReply) {
    // Each entry breaks off at another depth: no object, no event object, sets that are no list,
    // and sets and ends of wrong types. None of the four gives a standing.
    Json rounds = Json::parse(R"([7, {"event": 3}, {"event": {"archer": {"uuid": "x"}}, "endSets": {"a": 1}},
                                  {"endSets": [4, {"ends": [{"shots": 5, "endOfSet": "1"}, null]}]}])");
    // The viewer's round comes fifth, after the broken ones. Its first set is a mere string and is
    // left out, so one set remains.
    rounds.push_back(roundOf(robin, {Json("set"), endSet("A", {{1}})}));
    matches::showOnlyVisibleToCurrentArcher(rounds, robin);
    for (int i = 0; i < 4; ++i) EXPECT_FALSE(Standing::of(rounds[i]));
    EXPECT_EQ(Standing::of(rounds[4])->endSets.size(), 1u);
}

}  // namespace
