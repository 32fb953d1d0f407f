/*
 * Checks the fixed identifiers that the database is seeded with. The first test reads the two
 * headers as text, so that a newly added constant is covered without being listed here; their
 * paths are relative, and the tests must run from the folder that holds src. The others check
 * properties that lie in the digits themselves: sort order and halves that can be combined.
 */
#include "data/constants/databaseConstants.h"

#include <gmock/gmock.h>

#include <fstream>
#include <set>

using namespace databaseConstants;
using testing::MatchesRegex;

namespace {

TEST(DatabaseConstants, IdentifiersAreDistinctAndInLayout) {
    std::set<std::string> seen;
    for (const char* header :
         {"src/data/constants/databaseConstants.h", "src/data/constants/roundConstants.h"}) {
        std::ifstream source(header);
        ASSERT_TRUE(source) << header;
        // Kept from line to line, because a declaration may break before its value. Only the next
        // line that starts with "inline" changes it.
        bool isIdentifier = false;
        for (std::string line; std::getline(source, line);) {
            if (line.starts_with("inline")) isIdentifier = line.starts_with("inline constexpr Uuid");
            const auto at = line.find("= \"");
            if (!isIdentifier || at == line.npos) continue;
            // Skips the three characters of the match; 36 is the length of an identifier with its
            // hyphens.
            const std::string id = line.substr(at + 3, 36);
            EXPECT_THAT(id, MatchesRegex("[0-9A-F]{8}-[0-9A-F]{4}-[0-9A-F]{3}4-[0-9A-F][159D][0-9A-F]{2}-"
                                         "[89A-F][0-9A-F]{11}"));
            EXPECT_TRUE(seen.insert(id).second) << line;
        }
    }
    // Shows that the search found constants at all; without it, a changed way of writing them
    // would let the test pass on nothing.
    EXPECT_TRUE(seen.contains(std::string(shotType123UUID.text())));
}

TEST(DatabaseConstants, TheFaceThatShowsMoreSortsFirst) {
    const Uuid sixRing40 = "5189BBA4-0048-CCD4-DDAD-83343B6D20C3";
    const Uuid fiveRing122 = "5189BBA4-0100-84B4-29A4-CAD207E25BB3";  // the last of the five-ring faces
    EXPECT_LT(faceFita40_UUID, sixRing40);
    for (const Uuid& threeRing : {faceFita3Ring40CM_UUID, faceFita3Ring60CM_UUID, faceFita3Ring80CM_UUID,
                                  faceFita3Ring92CM_UUID, faceFita3Ring122CM_UUID}) {
        EXPECT_LT(fiveRing122, threeRing);
        EXPECT_LT(threeRing, std::min(faceFita3RingVegas40CM_UUID, faceFita3RingVegas60CM_UUID));
    }
    EXPECT_LT(faceNfaaIndoor40_UUID, faceNfaaIndoor5Spot_UUID);
}

TEST(DatabaseConstants, EachBowWithEachQuiverGivesASetupOfItsOwn) {
    std::set<std::string> setups;
    for (const Uuid& bow : {initialBow_MyRecurve, initialBow_MyCompound, initialBow_MySampleBow})
        for (const Uuid& quiver : {initialQuiver_Skinny, initialQuiver_Midsized, initialQuiver_Linebusters,
                                   initialQuiver_Micro, initialQuiver_SampleData})
            setups.insert(std::string(bow.text().substr(0, 18)).append(quiver.text().substr(18)));
    EXPECT_EQ(setups.size(), 15);
}

}  // namespace
