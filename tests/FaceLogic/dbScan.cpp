/*
 * Runs dbScan over a table of small layouts and compares groups, centres and spreads. Positions
 * are given along a line and laid out in two dimensions, so the expected values can be worked out
 * by hand.
 */
#include "FaceLogic/groups/dbScan.h"

#include <gmock/gmock.h>

TEST(DbScan, GathersInTheOrderGivenAndJoinsInOnePass) {
    struct Group {
        std::vector<int> shots;
        double centre, spread;
    };
    struct Case {
        const char* what;
        std::vector<double> onALine;
        double reach, minNeighbours;
        std::vector<Group> groups;
    };
    // A shot counts among its own neighbours: in -1, 0, 1 only the middle one has three. In the
    // second case shot 4 is in both groups, which still stay apart. Spread is the root mean square
    // distance from the centre, cut to two decimals: 1.118 becomes 1.11.
    const Case cases[] = {
        {"a chain", {0, 1, 2, 3, 4}, 1.5, 1.25, {{{0, 1, 2, 3, 4}, 2, 1.41}}},
        {"its link comes last", {0, 4, 2, 1, 3}, 1.5, 1.25, {{{0, 3, 2, 4}, 1.5, 1.11}, {{1, 4}, 3.5, .5}}},
        {"just within reach; one alone is none", {0, 2.5, 10, 20}, 2.5, 1, {{{0, 1}, 1.25, 1.25}}},
        {"just out of reach", {0, 2.501}, 2.5, 1, {}},
        {"three are less than 3.5", {0, .1, .2, 9}, 1, 3.5, {}},
        {"too few around itself, but gathered later", {-1, 0, 1}, 1, 3, {{{0, 1, 2}, 0, .81}}},
        {"in one hole", {3, 3, 3}, 1, 1, {{{0, 1, 2}, 3, 0}}},
        {"rounding does not cut the spread", {-.29, .29}, 1, 1, {{{0, 1}, 0, .29}}},
        {"no shots", {}, 1, 0, {}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.what);
        std::vector<ui::Point> points;
        // The direction .6, .8 has length 1, so distances along the line stay as given.
        for (double x : c.onALine) points.push_back({.6 * x, .8 * x});
        const std::vector<ShotGroup> found = dbScan(points, c.reach, c.minNeighbours);
        // Stops here on a mismatch, as the loop below reads both lists by the same index.
        ASSERT_EQ(found.size(), c.groups.size());
        for (std::size_t i = 0; i < found.size(); ++i) {
            EXPECT_EQ(found[i].shots, c.groups[i].shots);
            EXPECT_NEAR(found[i].center.x, .6 * c.groups[i].centre, 1e-9);
            EXPECT_NEAR(found[i].center.y, .8 * c.groups[i].centre, 1e-9);
            EXPECT_EQ(found[i].spread, c.groups[i].spread);
        }
    }
}
