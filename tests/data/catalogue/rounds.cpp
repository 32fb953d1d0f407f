/*
 * Inserts a small made-up round into a seeded database and checks what insertRounds and
 * insertMissingRounds do with it. The round refers to its distance by value and to a face by name,
 * so the fixture adds both rows first; the insertion has to find them and store their identifiers.
 */
#include "data/catalogue/rounds.h"
#include "data/SeededDatabase.h"
#include "data/constants/databaseConstants.h"

using namespace catalogue;
using testing::StrEq, testing::ThrowsMessage;

namespace {

struct CatalogueRounds : SeededDatabase {
    std::string addDistance() const {
        return add("distance", {{"unitCount", 333}, {"unitType", "Meters"}, {"distanceTypeEnum", "FIXED"}});
    }

    // Declared before the rounds because members are initialised in this order and walkup already
    // needs the identifier of the face.
    const std::string distance = addDistance(), face = add("face", {{"printname", "Straw Bale"}});
    const StationRow walkup{.uuid = 0xF003_id,
                            .name = "Walkup",
                            .face = id(face),
                            .sequence = "WALKUP",
                            .positions = {{333_m, 2, "FIRST_OF_3", 0xF004_id}}};
    // Not const, since tests alter it before inserting. The first set has no name of its own and
    // gets one from its numbers: 3 arrows * 20 ends make "60 Arrows at 333 Meters".
    RoundRow flight{.uuid = 0xF000_id,
                    .name = "Flight",
                    .category = databaseConstants::roundCategoryFita,
                    .sets = {{0xF001_id, 333_m, "Straw Bale", 3, 20, 120},
                             {.uuid = 0xF002_id, .name = "Home", .stations = {walkup}}}};
};

}  // namespace

TEST_F(CatalogueRounds, AreStoredInTheColumnsOfTodayAndBelongToTheSystem) {
    // Now two rows match 333 Meters, and the set must still refer to the one from the fixture.
    addDistance();  // an archer's own, of the same value
    insertRounds({flight});

    const Json set = db().row("roundSet", 0xF001_id), position = db().row("roundArrow", 0xF004_id);
    EXPECT_EQ(db().row("roundType", 0xF000_id)["faceGroupUUID"], row("face", face)["faceGroupUUID"]);
    EXPECT_EQ(set["name"], "60 Arrows at 333 Meters");
    EXPECT_EQ(set["shotsPerEnd"], 3);
    EXPECT_EQ(set["distanceUUID"], distance);
    EXPECT_EQ(db().row("roundEnd", 0xF003_id)["sequenceTypeEnum"], "WALKUP");
    EXPECT_EQ(position["shotType"], "FIRST_OF_3");
    EXPECT_EQ(position["ownerUUID"], databaseConstants::systemOwnerUUID.text());
}

TEST_F(CatalogueRounds, OneThatIsThereFailsOrIsPassedOver) {
    insertRounds({flight});
    EXPECT_THAT([&] { insertRounds({flight}); },
                ThrowsMessage<Error>(testing::StartsWith("unable to assert an initial roundInsert")));

    // The identifier stays the same, so the round counts as present and its stored name is kept.
    flight.name = "Changed";
    insertMissingRounds({flight});
    EXPECT_EQ(db().row("roundType", 0xF000_id)["name"], "Flight");
}

TEST_F(CatalogueRounds, AnUnknownDistanceIsNamed) {
    flight.sets[0].distance = yards(400, 300);
    EXPECT_THAT(
        [&] { insertRounds({flight}); },
        ThrowsMessage<Error>(StrEq("Could not locate the distance for unitCount = 400 / unitType = Yards")));
}
