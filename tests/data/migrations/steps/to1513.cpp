/*
 * Upgrades databases from 1.4 to 1.513 and checks both the built-in rows and what becomes of rows
 * an archer has added. Most tests insert old rows, call upTo(1.513) once and then query the new
 * columns, so values that exist only in the old form have to be read before that call. Tests that
 * need another edition or more than one run create their OldDatabase themselves; the others share
 * a fixture with a fixed time. Expected rows are text with '|' between the columns.
 */
#include "data/OldDatabase.h"
#include "data/constants/databaseConstants.h"

using namespace databaseConstants;
using testing::ElementsAre;

namespace {

struct At14 : OldDatabase, testing::Test {
    // The epoch stands in for the present, so that dates made up by a step can be predicted: a
    // change without any date gets 50000, and undated notes get 40000 and up.
    At14() : OldDatabase(1.4, {.epoch = 50'000}) {}
};

}  // namespace

TEST(Version1513, HasItsRowsInBothEditions) {
    for (const Edition edition : {Edition::Archer, Edition::Coach}) {
        const OldDatabase old(1.513, {.edition = edition});
        // clang-format off
        for (const auto& [table, rows] : {
                 // The first entry fixes the element type as a pair of text and int for the whole
                 // list. Of these tables, location alone differs between the editions.
                 std::pair{"face", 89}, {"faceGroup", 15}, {"scoringStyle", 18}, {"faceGroupToScoreStyle", 23},
                 {"roundCategory", 24}, {"distance", 614}, {"animal", 120}, {"logEntry", 0},
                 {"roundType", 213}, {"roundSet", 475}, {"roundEnd", 976}, {"roundArrow", 510},
                 {"location", edition == Edition::Archer ? 6 : 2}})
            EXPECT_EQ(old.count(table), rows) << table;
        // clang-format on
    }
}

TEST_F(At14, BuiltInRowsTakeTheirNewForm) {
    // Counted before the upgrade, while the sequence is still told by an identifier; afterwards it
    // is the word WALKUP. A count yields a row even for an empty result, so the value can be taken
    // without a check.
    const auto walkUps =
        *db().first<int>("SELECT count(*) FROM roundEnd WHERE shotSequenceTypeUUID = :walkUp",
                         {{"walkUp", shotSequenceTypeWalkupUUID}});
    upTo(1.513);
    // The upgrade adds 40 walk-up stations to those that were there, so the sum also shows that
    // none of the old ones lost its sequence.
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM roundEnd WHERE sequenceTypeEnum = 'WALKUP'"),
              walkUps + 40);
    // The old column stays but holds the same word in every row. The four counts add up to the 614
    // distances of a new database.
    EXPECT_THAT(rows("SELECT distanceTypeEnum, distanceTypeUUID, count(*) FROM distance GROUP BY 1, 2"),
                ElementsAre("FIXED|deprecated|600", "TBD|deprecated|1", "UNKNOWN|deprecated|1",
                            "VARIABLE|deprecated|12"));
    EXPECT_THAT(rows("SELECT name FROM faceGroup WHERE hasFaceAspects ORDER BY name"),
                ElementsAre("3D ASA", "3D ASA 14", "3D IBO", "nfas3D"));
    EXPECT_THAT(rows(R"(
        SELECT t.name, arrowsPerEnd, endsInSet FROM roundSet JOIN roundType AS t ON t.uuid = roundTypeUUID
        WHERE t.name LIKE '%Bray%' ORDER BY 1)"),
                ElementsAre("Imperial: Bray I|3|10", "Imperial: Bray II|3|10"));
    // Characters 10 to 13 are the second group of the identifier, which tells the four rows of
    // this animal apart. The animal appears once for each kind of 3D face, and the NFAS one shares
    // the IBO overlay.
    EXPECT_THAT(rows(R"(
        SELECT substr(animal.uuid, 10, 4), manufacturer, imageName, type, faceAspects, scoreOverlay
        FROM animal JOIN face ON face.uuid = faceUUID WHERE animal.langKey = 'db_animal_rinehart_elkBedded'
        ORDER BY animal.rowid)"),
                ElementsAre(R"(4F00|Rinehart|elkBedded|3D NFAS|["LEFT","RIGHT"]|IBO)",
                            R"(1014|Rinehart|elkBedded|3D IBO|["LEFT","RIGHT"]|IBO)",
                            R"(41E7|Rinehart|elkBedded|3D ASA|["LEFT","RIGHT"]|ASA)",
                            R"(0F75|Rinehart|elkBedded|3D ASA 14|["LEFT","RIGHT"]|ASA14)"));
}

TEST_F(At14, AnArchersOwnThirtyMetersDoNotStandInTheWayOfTheStafford) {
    // Same count, unit and type as the distance the round needs. A lookup by these values alone
    // could return this row and tie a built-in round to an archer's own distance.
    add("distance", {{"uuid", "own"},
                     {"unitCount", 30},
                     {"unitType", "Meters"},
                     {"distanceTypeUUID", distanceTypeFixedUUID.text()}});
    upTo(1.513);
    EXPECT_THAT(rows(R"(
        SELECT distanceUUID FROM roundSet JOIN roundType AS t ON t.uuid = roundTypeUUID
        WHERE t.langKey = 'db_roundType_Metric_stafford')"),
                ElementsAre("518A57FB-81E7-6CC4-2963-FE01A732658B"));
}

// The event is what saves the location: it refers to 'robin's', and removing the row would leave
// it without a place. No other location whose name ends in Range is left after the upgrade.
TEST(Version1513, ACoachKeepsAStarterLocationAtWhichAnArcherHasShot) {
    OldDatabase old(1.4, {.edition = Edition::Coach});
    old.add("location", {{"uuid", "robin's"}, {"name", "Backyard Range"}});
    old.add("event", {{"locationUUID", "robin's"}});
    old.upTo(1.513);
    EXPECT_THAT(old.rows("SELECT uuid FROM location WHERE name LIKE '%Range'"), ElementsAre("robin's"));
}

TEST(Version1513, RekeysTheMicroQuiverWhereTheOthersWere) {
    for (const bool othersWere : {false, true}) {
        OldDatabase old(1.4);
        // Another identifier for the skinny quiver marks a database whose quivers no longer have
        // their initial ones. There the micro quiver must get a different identifier too;
        // otherwise it has the initial one.
        if (othersWere) db().run("UPDATE quiver SET uuid = 'own' WHERE langKey = 'db_quiver_mySkinny'");
        old.upTo(1.513);
        // value() throws if the quiver is missing, so a lost row cannot pass as a different
        // identifier.
        EXPECT_EQ(db().first<Uuid>("SELECT uuid FROM quiver WHERE langKey = 'db_quiver_myMicro'").value() !=
                      initialQuiver_Micro,
                  othersWere);
    }
}

TEST_F(At14, SetsKnowHowTheyWereEnteredAndEndsWhichWayTheAnimalLooked) {
    // Each event gets a round with the same identifier. The entry type is known for the event
    // alone, so a set can find it only through its round.
    db().run(R"(
        INSERT INTO event (uuid, entryType, eventCategoryUUID, locationUUID, eventTypeUUID) VALUES
            ('typed', 'scores', '', '', ''), ('plotted', NULL, '', '', '');
        INSERT INTO round (uuid, eventUUID, roundTypeUUID, faceGroupUUID) SELECT uuid, uuid, '', '' FROM event;
        INSERT INTO endSet (uuid, roundUUID, faceUUID, numberedArrows) VALUES
            ('paper', 'typed', NULL, 0), ('foam', 'plotted', :animal, 0);
        INSERT INTO "end" (uuid, setUUID, isFaceFlipped, archerUUID) VALUES
            ('a', 'paper', 1, ''), ('b', 'foam', 0, ''), ('c', 'foam', 1, '');
        INSERT INTO keyvalue (uuid, "key", value) VALUES ('k', 'lastEntryType', 'scores'))",
             {{"animal", face3DASA_LARGE_UUID}});
    upTo(1.513);
    // 'scores' becomes CARD, and a missing entry type becomes TARGET.
    EXPECT_THAT(rows("SELECT entryTypeEnum FROM endSet ORDER BY rowid"), ElementsAre("CARD", "TARGET"));
    // End 'a' is flipped but its set has no face, so no side is recorded. On the animal face, not
    // flipped means LEFT and flipped means RIGHT.
    EXPECT_THAT(rows(R"(SELECT faceAspect FROM "end" ORDER BY rowid)"), ElementsAre("NULL", "LEFT", "RIGHT"));
    EXPECT_THAT(rows("SELECT value FROM keyvalue WHERE uuid = 'k'"), ElementsAre("CARD"));
}

TEST_F(At14, TrainingNotesAndChangesBeginTheJournalEvenWithoutADate) {
    // Note 'b' is about an event and must stay out of the journal. The three changes have a date,
    // just a creation time, and neither of them.
    db().run(R"(
        INSERT INTO note (uuid, noteTypeUUID, noteTypeEnum, noteText, ownerUUID) VALUES
            ('c', '', 'TRAININGLOG', 'L''épaule', 'robin'), ('b', '', 'EVENT', 'Windy', 'robin'),
            ('a', '', 'TRAININGLOG', NULL, 'marian');
        INSERT INTO "change" (uuid, name, comment, date, created_at, archerUUID, ownerUUID) VALUES
            ('c', 'Limbs', 'Now 38 lb', 100, 1, '', 'robin'), ('b', 'String', '', NULL, 200, '', 'robin'),
            ('a', 'Tab', NULL, NULL, NULL, '', 'robin'))");
    upTo(1.513);
    // Notes come first, in row order, and even one without text is kept; having no date, they get
    // 40000 and 40001. A change takes its date, else its creation time, else the epoch, and its
    // name becomes the comment. Its old comment follows as a separate TEXT entry of the same date,
    // unless it was empty or NULL. The archer is filled in from the owner.
    EXPECT_THAT(
        rows("SELECT logEntryTypeEnum, date, comment, ownerUUID, archerUUID FROM logEntry ORDER BY rowid"),
        ElementsAre("TEXT|40000|L'épaule|robin|robin", "TEXT|40001|NULL|marian|marian",
                    "CHANGE|100|Limbs|robin|robin", "CHANGE|200|String|robin|robin",
                    "CHANGE|50000|Tab|robin|robin", "TEXT|100|Now 38 lb|robin|robin"));
}

TEST_F(At14, EachPositionOfAnAnimalWalkUpBecomesAStationWithItsArrow) {
    // 'split' has an arrow for each of four positions, two of them without a score. 'bare' has no
    // arrows. 'whole' belongs to a station of another kind, and both its arrows have place 0.
    db().run(R"(
        INSERT INTO "end" (uuid, setUUID, roundEndUUID, endOfSet, isComplete, startTime, firstPlacementTime,
                           archerUUID, isFaceFlipped) VALUES
            ('split', 'one', :cub, 5, 1, 70, 80, '', 0), ('bare', 'two', :cub, 9999, 0, NULL, NULL, '', 0),
            ('whole', 'three', (SELECT uuid FROM roundEnd WHERE name = '20 Yards x 3 @ Large Target'), 2, 1, 1, 2, '', 0);
        INSERT INTO arrow (uuid, endUUID, score, arrowInEnd) VALUES
            ('d', 'split', 0, 1), ('q', 'whole', 0, 0), ('c', 'split', 17, 2), ('b', 'split', NULL, 3),
            ('a', 'split', NULL, 4), ('p', 'whole', 16, 0))",
             {{"cub", "518D3440-0452-8BD4-B1B6-B62A68750E2C"}});
    upTo(1.513);
    // Positions 1 to 4 go to 30, 25, 20 and again 30, so 'a' joins 'd' as second arrow. The
    // station of 'b', which has no score, is not complete and has no placement time but keeps the
    // start time. 'bare' is split as well, and the LEFT JOIN keeps its stations visible. 'whole'
    // stays one end, and its arrows are numbered in row order.
    EXPECT_THAT(rows(R"(
        SELECT setUUID, station.name, endOfSet, isComplete, startTime, firstPlacementTime, arrow.uuid, arrowInEnd
        FROM "end" JOIN roundEnd AS station ON station.uuid = roundEndUUID LEFT JOIN arrow ON endUUID = "end".uuid
        ORDER BY setUUID, station.rowid, arrow.rowid)"),
                ElementsAre("one|Walkup From 30 @ XL Target|5|1|70|80|d|1",
                            "one|Walkup From 30 @ XL Target|5|1|70|80|a|2",
                            "one|Walkup From 25 @ XL Target|1|1|70|80|c|1",
                            "one|Walkup From 20 @ XL Target|9999|0|70|NULL|b|1",
                            "three|20 Yards x 3 @ Large Target|2|1|1|2|q|1",
                            "three|20 Yards x 3 @ Large Target|2|1|1|2|p|2",
                            "two|Walkup From 30 @ XL Target|9999|0|NULL|NULL|NULL|NULL",
                            "two|Walkup From 25 @ XL Target|9999|0|NULL|NULL|NULL|NULL",
                            "two|Walkup From 20 @ XL Target|9999|0|NULL|NULL|NULL|NULL"));
    // Grouping by name and distance would show a stray distance as an extra line, so the arrows of
    // these stations are all at the distance in the station's name.
    EXPECT_THAT(rows(R"(
        SELECT name, unitCount, count(*) FROM roundEnd JOIN roundArrow ON roundEndUUID = roundEnd.uuid
        JOIN distance ON distance.uuid = roundArrow.distanceUUID WHERE name LIKE 'Walkup From %' GROUP BY 1, 2)"),
                ElementsAre("Walkup From 20 @ XL Target|20|4", "Walkup From 25 @ XL Target|25|4",
                            "Walkup From 30 @ XL Target|30|4"));
}
