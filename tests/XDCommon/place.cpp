/*
 * Checks the arithmetic that places children along one axis, from a flow's packing, gap, padding
 * and length and each child's size, side and visibility. Each case is one call of place() with its
 * expected results.
 */
#include "XDCommon/layouts/place.h"

#include <gmock/gmock.h>

using toolkit::Flow;
using toolkit::FlowChild;
using toolkit::Pack;

TEST(Place, GivesEachChildItsPlace) {
    using enum FlowChild::Side;
    // In a line or a spread, a hidden child gets the place of the next shown one and uses no room;
    // in groups it gets none.
    const FlowChild hidden{30, Near, false};
    struct Case {
        const char* name;
        Flow flow;
        std::vector<FlowChild> children;
        std::vector<std::optional<double>> places;
    };
    // In "line", 2 + 20 + 5 = 27 and 27 + 30 + 5 = 62. "From the end" gives far edges: 200, then
    // 200 - 50 - 5 = 145. "Spread" shares 300 - 150 over four gaps of 37.5 and adds the leading 4,
    // hence 41.5; its own gap of 9 has no effect.
    for (const Case& c : std::vector<Case>{
             {"line", {Pack::Start, 5, 2, 3}, {{20}, {30}, {10}}, {2, 27, 62}},
             {"one hidden", {Pack::Start, 5, 2, 3}, {{20}, hidden, {10}}, {2, 27, 27}},
             {"overlapping", {Pack::Start, -2}, {{20}, {20}}, {0, 18}},
             {"from the end", {Pack::End, 5, 0, 0, 200}, {{50}, {50}}, {200, 145}},
             {"groups",
              {Pack::Groups, 2, 4, 4, 300},
              {{50, Near}, {30, Far}, {20, Far}, {40, Near}},
              {4, 266, 244, 56}},
             {"by far edges", {Pack::Groups, 2, 0, 2, 300, true}, {{40, Far}, {30, Far}}, {298, 256}},
             {"in no group",
              {Pack::Groups, 2, 0, 0, 100},
              {{20}, hidden, {20, Near, true, 4}, {5, Near}},
              {{}, {}, 4, 26}},
             {"spread", {Pack::Spread, 9, 4, 9, 300}, {{50}, hidden, {50}, {50}}, {41.5, 129, 129, 216.5}},
             {"nothing to spread", {Pack::Spread, 0, 0, 0, 300}, {}, {}}})
        EXPECT_EQ(place(c.flow, c.children), c.places) << c.name;
}
