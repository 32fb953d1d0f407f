/*
 * Checks what a new database of the first version contains in either edition: the number of its
 * tables, triggers and built-in rows, and the bow and arrows with which an archer begins.
 */
#include "data/OldDatabase.h"
#include "data/constants/databaseConstants.h"

using namespace databaseConstants;
using testing::ElementsAre;

TEST(Version1000, HoldsTheBuiltInRowsOfItsEdition) {
    for (const Edition edition : {Edition::Archer, Edition::Coach}) {
        const OldDatabase old(1, {.edition = edition});
        // 1 for an archer and 0 for a coach, so that products such as 3 * own leave the coach
        // without quivers, bows and preferences.
        const int own = edition == Edition::Archer;
        // clang-format off
        std::map<std::string, int> filled = {
            {"bowType", 6}, {"skillLevel", 3}, {"distanceType", 3}, {"eventType", 2}, {"eventCategory", 4},
            {"roundCategory", 10}, {"shotSequenceType", 3}, {"shotType", 2}, {"noteType", 2},
            {"faceGroup", 11}, {"scoringStyle", 12}, {"faceGroupToScoreStyle", 15}, {"face", 43},
            {"distance", 71}, {"shaft", 3}, {"location", 4}, {"keyvalue", 1},
            {"roundType", 189}, {"roundSet", 431}, {"roundEnd", 736}, {"roundArrow", 510},
            {"archer", 1}, {"quiver", 3 * own}, {"bow", 2 * own}, {"archerPreference", 2 * own}};
        // clang-format on

        const auto tables =
            old.rows("SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite%'");
        EXPECT_EQ(tables.size(), 40);
        // The map lists 25 names for 40 tables. Looking up any other gives 0, so the tables that
        // are not listed must be empty.
        for (const std::string& table : tables) EXPECT_EQ(old.count(table), filled[table]) << table;
        EXPECT_EQ(db().first<int>("SELECT count(*) FROM sqlite_master WHERE type = 'trigger'"), 36);
        EXPECT_EQ(db().first<Uuid>("SELECT uuid FROM archer"), own ? initialArcherUUID : initialCoachUUID);
    }
}

TEST(Version1000, AnArcherBeginsWithTheRecurveAndSkinnyArrows) {
    const OldDatabase old(1);
    // A preference holds the identifier of either a bow or a quiver. The join that does not fit
    // gives NULL, and coalesce takes the bow's name or else that of the quiver's shaft.
    EXPECT_THAT(old.rows(R"(SELECT "key", coalesce(bow.name, shaft.name) FROM archerPreference
                            LEFT JOIN bow ON bow.uuid = value LEFT JOIN quiver ON quiver.uuid = value
                            LEFT JOIN shaft ON shaft.uuid = quiver.shaftUUID ORDER BY 1)"),
                ElementsAre("currentBowKey|My Recurve Bow", "currentQuiverKey|Skinny Shaft"));
}
