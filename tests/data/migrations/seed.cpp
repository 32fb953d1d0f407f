#include <gmock/gmock.h>

#include "support/DatabaseRun.h"

TEST(Seed, HasTheLayoutAndTheUserOfItsEdition) {
    for (const Edition edition : {Edition::Archer, Edition::Coach}) {
        const DatabaseRun run({.edition = edition});
        const bool isCoach = edition == Edition::Coach;
        EXPECT_THAT(db().all<std::string>("SELECT count(*) || ' ' || type FROM sqlite_master "
                                          "WHERE name NOT LIKE 'sqlite%' AND name NOT IN "
                                          "('changeLogRecordIndex', 'shotMetricShotIndex') "
                                          "GROUP BY type"),
                    testing::UnorderedElementsAre("50 table", "45 trigger", "13 index"));
        EXPECT_THAT(db().all<std::string>("SELECT type FROM user"),
                    testing::ElementsAre(isCoach ? "COACH" : "ARCHER"));
        EXPECT_EQ(db().first<int>("SELECT count(*) FROM user JOIN equipConfig setup "
                                  "ON setup.uuid = currentEquipConfigUUID JOIN bow ON bow.uuid = bowUUID "
                                  "JOIN quiver ON quiver.uuid = quiverUUID"),
                  isCoach ? 0 : 1);
    }
}
