/*
 * Builds databases as they were at an earlier version, upgrades some of them step by step to 1.4
 * at most, and compares what queries return with literal text in which columns are joined by '|'
 * and NULL is written out. Checks of built-in rows open a fresh database at the version in
 * question. The fixture instead fills a 1.2 database in its constructor, and its tests call upTo()
 * before they query. The version given to upTo() matters, because later steps change some of the
 * same rows again. Helpers of OldDatabase and plain calls of db() work on the same database.
 */
#include "data/OldDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/constants/roundConstants.h"

using namespace databaseConstants;
using testing::ElementsAre;

namespace {

// A database at version 1.2 with an unfinished practice in a custom round, an animal round, and a damaged
// field round. The rows are not in the order of their identifiers.
struct RobinAt12 : OldDatabase, testing::Test {
    RobinAt12() : OldDatabase(1.2) {
        // The UPDATE runs before Marian is inserted, so her row keeps its own name and has no
        // email. Words with a colon, such as :fixed, are filled from the list after the SQL, and a
        // doubled quote stands for a single one, so the stored name is Robín O'Hood.
        db().run(R"(
            UPDATE archer SET name = 'Robín O''Hood', email = 'robin@example.org';
            INSERT INTO archer (uuid, name) VALUES ('0-marian', 'Marian');
            INSERT INTO distance (uuid, unitCount, unitType, distanceTypeUUID) VALUES
                ('own30', 30, 'Meters', :fixed), ('own33', 33, 'Meters', :fixed), ('own101', 101, 'Yards', :fixed);
            INSERT INTO roundType (uuid, name, roundCategoryUUID, faceGroupUUID) VALUES ('ownType', 'Mine', 'c', 'g');
            INSERT INTO roundSet (uuid, name, roundTypeUUID, distanceUUID, arrowsPerEnd) VALUES
                ('ownSetB', 'Far', 'ownType', 'own33', 3), ('ownSetA', 'Free', 'ownType', NULL, NULL);
            INSERT INTO keyvalue (uuid, "key", value) VALUES
                ('k1', 'lastDistanceUUID', 'own30'), ('k2', 'lastRoundTypeUUID', '10001');

            INSERT INTO note (uuid, noteTypeUUID, noteText) VALUES
                ('windy', :eventNote, 'Windy'), ('muddy', :eventNote, 'Muddy'), ('empty', :eventNote, NULL),
                ('tiller', :bowNote, 'Tiller'), ('noBow', :bowNote, 'Sold'), ('noPlace', :placeNote, 'Closed');
            UPDATE bow SET noteUUID = 'tiller' WHERE name = 'My Recurve Bow';
            INSERT INTO image (uuid, archerUUID, width, height, date, wasTweeted, wasFacebooked)
            VALUES ('picture', '0-marian', 4, 3, 1, 0, 0);

            INSERT INTO event (uuid, name, eventCategoryUUID, locationUUID, eventTypeUUID, noteUUID) VALUES
                ('club', 'Club night', :target, 'l', 't', 'windy'), ('woods', NULL, :field, 'l', 't', 'muddy');
            INSERT INTO round (uuid, roundTypeUUID, eventUUID, faceGroupUUID, scoringStyleUUID) VALUES
                ('practice', '10001', 'club', 'g', :tenX),
                ('animal', '518D3440-0252-8BD4-B1B6-B62A68750E2C', 'woods', 'g', :animal),
                ('damaged', 'ownType', 'woods', 'g', :tenX);
            INSERT INTO endSet (uuid, roundUUID, roundSetUUID, distanceUUID, arrowsPerEnd, numberedArrows) VALUES
                ('threes', 'practice', 'ownSetB', 'own30', 3, 0), ('free', 'practice', 'gone', 'own101', NULL, 0),
                ('stations', 'animal', NULL, NULL, NULL, 0),
                ('sound', 'damaged', NULL, NULL, 3, 0), ('lost', 'damaged', NULL, NULL, NULL, 0);
            INSERT INTO "end" (uuid, setUUID, roundEndUUID, archerUUID, isFaceFlipped) VALUES
                ('shot', 'threes', NULL, 'a', 0), ('unshot', 'threes', NULL, 'a', 0), ('open', 'free', NULL, 'a', 0),
                ('walkUp', 'stations', '518D3440-043E-8BD4-B1B6-B62A68750E2C', 'a', 0),
                ('peg', 'stations', '518D3441-0402-8BD4-B1B6-B62A68750E2C', 'a', 0),
                ('soundEnd', 'sound', NULL, 'a', 0), ('lostEnd', 'lost', NULL, 'a', 0);
            INSERT INTO arrow (uuid, endUUID, score) VALUES
                ('z', 'shot', 10), ('y', 'open', 7), ('x', 'shot', NULL), ('w', 'shot', 0), ('v', 'open', 8),
                ('u', 'walkUp', 21);
            INSERT INTO analysis (uuid, arrowUUID, arrowDiameter, archerUUID, distanceUUID, roundTypeUUID, score,
                scoreString, faceCmDiameter, endOfSet, locationUUID, bowUUID, quiverUUID, eventUUID, eventTypeUUID,
                roundUUID, setUUID, faceUUID, isFaceFlipped, faceGroupRowid, faceGroupUUID, faceGroupScaleFactor,
                scoringStyleRowid, scoringStyleUUID)
            SELECT column1, column1, column2, '0-marian', 'own30', '10001', 1, '', 1, 1, '', '', '', '', '', '', '',
                   '', 0, 5, '', 1, 5, '' FROM (VALUES ('z', 0.55), ('y', 1.0)))",
                 {{"fixed", distanceTypeFixedUUID},
                  {"eventNote", noteTypeEventUUID},
                  {"bowNote", noteTypeBowUUID},
                  {"placeNote", noteTypeLocationUUID},
                  {"target", eventCategoryTargetUUID},
                  {"field", eventCategoryFieldUUID},
                  {"tenX", scoreStyleZeroToTenXUUID},
                  {"animal", scoringStyleAnimalNfaa_UUID}});
    }

    // Ordering by rowid gives the order of insertion, so the expected lists also show that a step
    // which rewrites a table keeps its rows in sequence.
    static std::vector<std::string> owned(const std::string& table, const Uuid& owner) {
        return rows("SELECT uuid FROM " + quotedName(table) + " WHERE ownerUUID = :owner ORDER BY rowid",
                    {{"owner", owner}});
    }
};

}  // namespace

TEST(Version14, HasItsRowsInBothEditions) {
    struct Count {
        const char* table;
        // An entry with one number expects it in both editions, because coach starts as a copy of
        // archer. {"archer", 1, 0} expects one row in the Archer edition and none in the Coach
        // edition.
        int archer, coach = archer;
    };
    for (const Edition edition : {Edition::Archer, Edition::Coach}) {
        // The database is made anew for each edition and is gone before the next one opens.
        const OldDatabase old(1.4, {.edition = edition});
        // clang-format off
        for (const Count& c : {
                 // The element type of the list is deduced from its first entry, so that one has
                 // to spell out Count; the others may be bare braces.
                 Count{"faceGroup", 13}, {"scoringStyle", 16}, {"faceGroupToScoreStyle", 19}, {"face", 68},
                 {"roundCategory", 21}, {"distance", 612}, {"shaft", 4}, {"location", 5}, {"keyvalue", 1},
                 {"roundType", 210}, {"roundSet", 472}, {"roundEnd", 928}, {"roundArrow", 510}, {"user", 1},
                 {"archer", 1, 0}, {"archerPreference", 2, 0}, {"quiver", 4, 0}, {"bow", 2, 0}, {"coach", 0, 1}})
            EXPECT_EQ(old.count(c.table), edition == Edition::Archer ? c.archer : c.coach) << c.table;
        // clang-format on
        EXPECT_THAT(
            old.rows("SELECT type, count(*) FROM sqlite_master WHERE name NOT LIKE 'sqlite%' GROUP BY 1"),
            ElementsAre("table|48", "trigger|44"));
        EXPECT_THAT(old.rows("SELECT type FROM user"),
                    ElementsAre(edition == Edition::Archer ? "ARCHER" : "COACH"));
    }
}

// count(DISTINCT langKey) skips NULL and counts equal keys once. It can equal the number of rows
// only if no key is missing and none is used twice.
TEST(Version14, AllThatIsBuiltInHasAKeyAndBelongsToTheSystem) {
    const OldDatabase old(1.4);
    for (const std::string table :
         {"face", "faceGroup", "scoringStyle", "roundCategory", "roundType", "shaft", "bow", "quiver"})
        EXPECT_EQ(db().first<int>("SELECT count(DISTINCT langKey) FROM " + table), old.count(table)) << table;
    // DISTINCT would show a row without an owner as a second line, NULL, so one line proves that
    // the whole table belongs to the system.
    for (const std::string table : {"distance", "roundType", "roundSet", "roundEnd", "roundArrow"})
        EXPECT_THAT(old.rows("SELECT DISTINCT ownerUUID FROM " + table), ElementsAre(systemOwnerUUID.text()));

    // Slashes, colon and spaces of the name leave no trace in the key; the parts are joined with a
    // capital at the start of each later word.
    EXPECT_THAT(old.rows("SELECT langKey FROM roundType WHERE name = 'NFAA/American 900: Junior/Youth'"),
                ElementsAre("db_roundType_nfaaAmerican900JuniorYouth"));
    // The comparison yields 0 rather than NULL for the 84 sets, so they do have a key, just a
    // different one. 84 and 388 add up to the 472 sets counted above, and not one of them has a
    // name of its own.
    EXPECT_THAT(old.rows("SELECT name, langKey = 'db_roundSet_simple', count(*) FROM roundSet GROUP BY 1, 2"),
                ElementsAre("NULL|0|84", "NULL|1|388"));
    // Rows with a unitCountHigh are ranges and are left out. For whole positive numbers, 200
    // different counts with a maximum of 200 mean that none from 1 to 200 is missing in any of the
    // three units.
    EXPECT_THAT(old.rows(R"(
        SELECT unitType, count(DISTINCT unitCount), max(unitCount) FROM distance WHERE unitCountHigh IS NULL
        GROUP BY 1)"),
                ElementsAre("Feet|200|200", "Meters|200|200", "Yards|200|200"));
}

TEST(Version1301, NamesTheAmericanSetsInYards) {
    // This has to be asked at 1.301, because at 1.4 the built-in sets have no names any more.
    const OldDatabase old(1.301);
    // The last five letters are grouped, so a set with another ending would add a line. A single
    // line with 36 covers all sets of this category.
    EXPECT_THAT(old.rows(R"(
        SELECT substr(s.name, -5), count(*) FROM roundSet AS s JOIN roundType AS t ON t.uuid = roundTypeUUID
        WHERE roundCategoryUUID = :american GROUP BY 1)",
                         {{"american", roundCategoryNfaaTarget}}),
                ElementsAre("Yards|36"));
}

// The first archer is the one whose row comes first. '0-marian' sorts before any identifier made
// of hexadecimal digits, so a step that took the lowest identifier would choose Marian and fail
// here.
TEST_F(RobinAt12, ArchersBecomeUsersAndTheFirstOwnsWhatWasMadeHere) {
    upTo(1.301);
    EXPECT_THAT(rows("SELECT name, email, type, ownerUUID = uuid FROM user ORDER BY rowid"),
                ElementsAre("Robín O'Hood|robin@example.org|ARCHER|1", "Marian|NULL|ARCHER|1"));
    // Name and email have moved to the user. With DISTINCT, one line of NULLs stands for both
    // archers.
    EXPECT_THAT(rows("SELECT DISTINCT name, email FROM archer"), ElementsAre("NULL|NULL"));

    EXPECT_THAT(owned("distance", initialArcherUUID), ElementsAre("own30", "own33", "own101"));
    EXPECT_THAT(owned("roundType", initialArcherUUID), ElementsAre("ownType"));
    EXPECT_THAT(owned("roundSet", initialArcherUUID), ElementsAre("ownSetB", "ownSetA"));
    EXPECT_THAT(owned("location", systemOwnerUUID), ElementsAre(locationVirtualUUID.text()));
    // UNION drops duplicates, so a single line means that no event and no arrow has another owner
    // or none.
    EXPECT_THAT(rows("SELECT archerUUID FROM event UNION SELECT ownerUUID FROM arrow"),
                ElementsAre(initialArcherUUID.text()));
    // An image already names its archer, and that archer becomes the owner instead of the first
    // one.
    EXPECT_THAT(rows("SELECT ownerUUID FROM image"), ElementsAre("0-marian"));
    EXPECT_THAT(rows("SELECT name, langKey FROM roundType WHERE uuid = 'ownType'"), ElementsAre("Mine|NULL"));
}

TEST_F(RobinAt12, NotesKnowTheirSubjectEvenANamelessOne) {
    upTo(1.301);
    // Of six notes four remain. 'empty' goes because it has no text, and 'noBow' because no bow
    // refers to it. 'noPlace' has no location either but stays, with 'invalid' and a default name
    // in place of its subject. The event without a name leaves just the prefix 'Event: '.
    EXPECT_THAT(rows("SELECT noteText, noteTypeEnum, uuidOfTable, name FROM note ORDER BY rowid"),
                ElementsAre("Windy|EVENT|club|Event: Club night", "Muddy|EVENT|woods|Event: ",
                            "Tiller|BOW|" + std::string(initialBow_MyRecurve.text()) + "|Bow: My Recurve Bow",
                            "Closed|LOCATION|invalid|<DEFAULT>"));
}

TEST_F(RobinAt12, NothingPointsToTheOldIdentifierOfTheSampleRound) {
    upTo(1.301);
    // Five places that held or could hold '10001' are merged by UNION. One that still had the old
    // identifier would add a second line. The value in keyvalue is plain text, which no reference
    // between tables would bring along.
    EXPECT_THAT(rows(R"(
        SELECT uuid FROM roundType WHERE name = 'Indoor 6 Arrow Practice'
        UNION SELECT roundTypeUUID FROM roundSet WHERE uuid LIKE '518D3440-054A-%'
        UNION SELECT roundTypeUUID FROM round WHERE uuid = 'practice' UNION SELECT roundTypeUUID FROM analysis
        UNION SELECT value FROM keyvalue WHERE "key" = 'lastRoundTypeUUID')"),
                ElementsAre(custom6ArrowRoundTypeUUID.text()));
}

TEST_F(RobinAt12, ArrowsAndSetsGetTheirPlacesShaftsAndTotals) {
    upTo(1.302);
    // Places count the arrows of one end in row order: z, x and w of 'shot' get 1, 2 and 3, while
    // v is the second of 'open'. z takes its diameter from its analysis, and arrows without an
    // analysis get a shaft of 0.7. The filter leaves out y, whose diameter is 1 and whose shaft is
    // checked next.
    EXPECT_THAT(rows(R"(
        SELECT arrow.uuid, arrowInEnd, arrowDiameter FROM arrow JOIN shaft ON shaft.uuid = shaftUUID
        WHERE endUUID IN ('shot', 'open') AND arrowDiameter <> 1 ORDER BY arrow.rowid)"),
                ElementsAre("z|1|0.55", "x|2|0.7", "w|3|0.7", "v|2|0.7"));
    EXPECT_THAT(rows("SELECT shaftUUID FROM arrow WHERE uuid = 'y'"),
                ElementsAre(shaftLineBusterUUID.text()));
    // 'threes' has two ends of three arrows, so at most 6 arrows and 60 points; z with 10 and w
    // with 0 count as scored, x with NULL does not. 'free' has no arrow count, so its two existing
    // arrows set the limits 2 and 20. The two animal stations allow six arrows of at most 21,
    // which makes 126. A reference to a round set that does not exist becomes NULL.
    EXPECT_THAT(
        rows(R"(
        SELECT uuid, roundSetUUID, setInRound, score, maxScore, arrowsScored, maxArrows FROM endSet
        WHERE roundUUID <> 'damaged' ORDER BY rowid)"),
        ElementsAre("threes|ownSetB|1|10|60|2|6", "free|NULL|2|15|20|2|2", "stations|NULL|1|21|126|1|6"));
    // The places follow the order of the rows; by identifier ownSetA would come first.
    EXPECT_THAT(rows("SELECT uuid, setInRound FROM roundSet WHERE roundTypeUUID = 'ownType' ORDER BY rowid"),
                ElementsAre("ownSetB|1", "ownSetA|2"));
}

TEST_F(RobinAt12, OnlyTheFieldRoundWithAnEndWithoutStationIsDeleted) {
    upTo(1.31);
    // 'practice' also has ends without a station, but its event is a target event. 'animal' is a
    // field round whose ends have stations. 'damaged' fails on 'lostEnd' and goes as a whole, so
    // its set 'sound' and the end in it disappear too.
    EXPECT_THAT(rows("SELECT uuid FROM round ORDER BY rowid"), ElementsAre("practice", "animal"));
    EXPECT_THAT(rows("SELECT uuid FROM endSet ORDER BY rowid"), ElementsAre("threes", "free", "stations"));
    EXPECT_THAT(rows(R"(SELECT uuid FROM "end" ORDER BY rowid)"),
                ElementsAre("shot", "unshot", "open", "walkUp", "peg"));
}

TEST_F(RobinAt12, OwnDistancesGiveWayToBuiltInOnes) {
    // Read before the upgrade, while both distances of 30 meters exist, so the archer's own one
    // has to be excluded by its identifier.
    const auto builtIn30 = db().first<std::string>(
        "SELECT uuid FROM distance WHERE unitCount = 30 AND unitType = 'Meters' AND uuid <> 'own30'");
    upTo(1.301);
    // own30 still exists at this version, but the built-in set must not have picked it up.
    EXPECT_THAT(rows("SELECT distanceUUID FROM roundSet WHERE uuid = :cub",
                     {{"cub", roundSetFitaOutdoor_Cub30_UUID}}),
                ElementsAre(builtIn30));

    upTo(1.4);
    EXPECT_THAT(owned("distance", initialArcherUUID), ElementsAre("own101"));
    // An end set, the analyses and a remembered setting all named own30. One line shows that they
    // were redirected together when it was removed.
    EXPECT_THAT(rows(R"(
        SELECT distanceUUID FROM endSet WHERE uuid = 'threes' UNION SELECT distanceUUID FROM analysis
        UNION SELECT value FROM keyvalue WHERE "key" = 'lastDistanceUUID')"),
                ElementsAre(builtIn30));
    // 'Far' has a distance and an arrow count, so it takes the common key in place of its name,
    // and own33 gives way to another distance. 'Free' has neither and keeps its name without a
    // key.
    EXPECT_THAT(
        rows("SELECT name, langKey, distanceUUID FROM roundSet WHERE roundTypeUUID = 'ownType' ORDER BY "
             "rowid"),
        ElementsAre("NULL|db_roundSet_simple|52A0D7E0-2033-7F74-35AB-E15B430F931C", "Free|NULL|NULL"));
    // The owner comes from the archer of the analysis, not from the first archer. Both row numbers
    // were inserted as 5 and are reset to 0.
    EXPECT_THAT(rows("SELECT DISTINCT ownerUUID, faceGroupRowid, scoringStyleRowid FROM analysis"),
                ElementsAre("0-marian|0|0"));
}

TEST(Version14, KeepsTheWithdrawnRoundTypeOnlyIfItWasShot) {
    for (const bool wasShot : {false, true}) {
        OldDatabase old(1.2);
        // The last INSERT selects its row under the condition :shot, so it adds a round in the
        // second pass and nothing in the first.
        db().run(R"(
            INSERT INTO roundType (uuid, name, roundCategoryUUID, faceGroupUUID) VALUES (:type, 'Old', 'c', 'g');
            INSERT INTO roundSet (uuid, roundTypeUUID) VALUES ('set', :type);
            INSERT INTO round (uuid, roundTypeUUID, eventUUID, faceGroupUUID) SELECT 'r', :type, 'e', 'g' WHERE :shot)",
                 {{"type", withdrawnRoundTypeUUID}, {"shot", wasShot}});
        old.upTo(1.4);
        // wasShot counts as 0 or 1: the set of a type that was shot stays beside the 472 built-in
        // ones, otherwise it goes with its type.
        EXPECT_EQ(old.count("roundSet"), 472 + wasShot);
        EXPECT_EQ(old.rows("SELECT name FROM roundType WHERE langKey IS NULL").size(), wasShot);
    }
}
