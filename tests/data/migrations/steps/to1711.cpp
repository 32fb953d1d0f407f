/*
 * Tests the upgrade of a database from version 1.622 to 1.711 against both its rows and the
 * picture files beside it. A test first fills old tables through the fixture's helpers, then runs
 * the upgrade, and finally compares query results, written as column values joined by a bar, with
 * literal text or with a snapshot taken earlier. Old rows have to go in before the upgrade, since
 * that call changes the tables they are written to. The database and the documents folder are the
 * state shared by the helpers and the test bodies. Two tests go further and run the upgrade again,
 * once after a failure and once after setting the version back.
 */
#include <filesystem>

#include "data/OldDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/constants/roundConstants.h"
#include "data/migrations/schema.h"
#include "data/settings/keys.h"

using data::MigrationStep;
using namespace databaseConstants;
using std::string;
using testing::ElementsAre;

namespace {

// Picture identifiers that also form the file names, such as image followed by the identifier and
// .jpg. The tests expect a migrated picture to keep its identifier where it can, so these values
// turn up again in the media table.
const string photo = "53000000-0000-0004-0000-000000000001",
             snapshot = "53000000-0000-0004-0000-000000000002";

// Inheriting from OldDatabase puts its helpers in reach of the test bodies without qualification.
// Googletest constructs a new fixture for each test, so the constructor starts each one at 1.622.
struct Version1700 : testing::Test, OldDatabase {
    Version1700() : OldDatabase(1.622) {}

    // May be called more than once in a test: a failed upgrade can be tried again, and a finished
    // one repeats its steps once the stored version is set back.
    void upgrade() { upTo(1.711); }

    static File document(const string& path) { return {path, Folder::Documents}; }
    // The content is plain text such as 640x480, which the tests expect back as width 640, height
    // 480 and a size of 7, its length in bytes. Passing no content leaves an image row whose file
    // does not exist.
    void addPicture(const string& uuid, const std::optional<string>& content) {
        add("image", {{"uuid", uuid}, {"ownerUUID", "robin"}});
        if (content) utilsFile::overwriteFile(document("image" + uuid + ".jpg"), *content);
    }

    // An event, a round, a set and an end, all with this identifier.
    void addEnd(const string& uuid, std::string_view roundType, const Json& station = nullptr) {
        // Sharing one identifier across the four tables lets a test name a shot's end, set, round
        // and event with the same word. With no station given, roundEndUUID is null.
        add("event", {{"uuid", uuid}});
        add("round", {{"uuid", uuid}, {"eventUUID", uuid}, {"roundTypeUUID", roundType}});
        add("endSet", {{"uuid", uuid}, {"roundUUID", uuid}});
        add("end", {{"uuid", uuid}, {"setUUID", uuid}, {"roundEndUUID", station}, {"isComplete", 1}});
    }

    // "End #1|3|60|FIXED|NULL"
    static std::vector<string> endsOf(const Uuid& set) {
        // The left join keeps ends that have no face of their own and shows them with NULL in the
        // last column; an inner join would drop them. Sorting by rowid gives the order in which
        // the ends were stored.
        return rows(R"(SELECT name, shotsPerEnd, secondsPerEnd, sequenceTypeEnum, printname FROM roundEnd
                       LEFT JOIN face ON face.uuid = faceUUID WHERE roundSetUUID = :set
                       ORDER BY roundEnd.rowid)",
                    {{"set", set}});
    }
};

}  // namespace

// Covers tables whose rows must survive with the same values and in the same order. The listed
// columns have to exist both before and after the upgrade, because one query reads both states.
TEST_F(Version1700, RebuiltTablesKeepEveryValueAndTheOrderOfTheirRows) {
    // clang-format off
    const std::pair<string, string> kept[] = {
        {"mark",       "ownerUUID, sightingUUID, vPosition, hPosition, clickerPosition, extensionNotch, reversed"},
        {"favorite",   "ownerUUID, archerUUID, roundTypeUUID, name, options"},
        {"roundArrow", "ownerUUID, roundEndUUID, distanceUUID, shotCount"},
        {"logEntry",   "ownerUUID, archerUUID, intValue, floatValue, subType, logEntryTypeEnum, date, comment"},
        {"report",     "ownerUUID, archerUUID, name, \"index\", faceGroupUUID, options, serverConstraintSpace, "
                       "serverGraphData"},
        {"roundEnd",   "ownerUUID, roundSetUUID, faceUUID, distanceUUID, animalUUID, shotsPerEnd, secondsPerEnd, "
                       "name, sequenceTypeEnum, stationNumber"},
        {"analysis",   "ownerUUID, setUUID, roundUUID, eventUUID, archerUUID, quiverUUID, distanceUUID, bowUUID, "
                       "faceGroupUUID, faceUUID, scoringStyleUUID, roundTypeUUID, locationUUID, eventType, angle, "
                       "distance, score, scoreString, scoringSpot, shaftDiameter, arrowNumber, faceCmDiameter, "
                       "faceGroupScaleFactor, endOfSet, date, isSample, scoredInsideOut, faceAspect"}};
    // clang-format on
    const auto contents = [&] {
        std::vector<std::vector<string>> tables;
        // The length filter picks out the rows named a and b, leaving aside rows with longer
        // identifiers that the tables also hold.
        for (const auto& [table, columns] : kept)
            tables.push_back(rows("SELECT uuid, serverUpdateSeconds, created_at, updated_at, " + columns +
                                  " FROM " + table + " WHERE length(uuid) = 1 ORDER BY rowid"));
        return tables;
    };
    int value = 0;
    // Inserting b before a makes rowid order differ from alphabetical order, so a copy sorted by
    // uuid would be noticed.
    for (const auto& [table, columns] : kept)
        for (const char* uuid : {"b", "a"}) {
            Json row{{"uuid", uuid}};
            // The columns are read from the old table itself, so none is forgotten. The counter
            // gives each a different number, which exposes two swapped columns. The uuid is
            // already in the row, and emplace does not replace an existing key; rowid is left out
            // so that insertion order decides it.
            for (const string& name : rows("SELECT name FROM pragma_table_info(:table)", {{"table", table}}))
                if (name != "rowid") row.emplace(name, ++value);
            add(table, row);
        }
    const auto before = contents();
    upgrade();
    EXPECT_EQ(contents(), before);
    // The comparison yields 1 for both marks, so the new creation time is taken from created_at
    // and not from the time of the upgrade.
    EXPECT_THAT(rows("SELECT creationTimeStamp = created_at FROM mark"), ElementsAre("1", "1"));
    EXPECT_THAT(rows("SELECT DISTINCT arrowUUID FROM analysis"), ElementsAre("NULL"));
    EXPECT_THAT(rows("SELECT DISTINCT roundTypeUUID, serverCounts FROM report"), ElementsAre("NULL|NULL"));
}

// Rows with nulls or repeated identifiers must not make the upgrade fail. A null reversed becomes
// 0, a null created_at still yields a creation time, and of two analysis rows with the same uuid
// the later one, with score 9, remains.
TEST_F(Version1700, RowsThatTheNewTablesWouldRefuseLockNobodyOut) {
    add("mark", {{"reversed", nullptr}, {"created_at", nullptr}});
    add("analysis", {{"uuid", "twice"}, {"score", 7}});
    add("analysis", {{"uuid", "twice"}, {"score", 9}});
    upgrade();
    EXPECT_THAT(rows("SELECT reversed, creationTimeStamp FROM mark"), ElementsAre("0|1700000000"));
    EXPECT_THAT(rows("SELECT uuid, score FROM analysis"), ElementsAre("twice|9"));
}

TEST_F(Version1700, DiametersBecomeShaftsAndShotTypesWords) {
    // The values sit on both sides of each limit: 0.25 is still micro, 0.26 and 0.55 are skinny,
    // 0.56 and 0.7 midsize, and 0.71 and 1.0 line buster.
    for (const double diameter : {0.25, 0.26, 0.55, 0.56, 0.7, 0.71, 1.0})
        add("analysis", {{"shaftDiameter", diameter}});
    add("roundArrow", {{"ownerUUID", "robin"}, {"shotTypeUUID", shotTypeNormalUUID.text()}});
    add("roundArrow", {{"ownerUUID", "robin"}, {"shotTypeUUID", shotType123UUID.text()}});
    upgrade();
    EXPECT_THAT(db().all<Uuid>("SELECT shaftUUID FROM analysis ORDER BY rowid"),
                ElementsAre(shaftMicroUUID, shaftSkinnyUUID, shaftSkinnyUUID, shaftMidsizeUUID,
                            shaftMidsizeUUID, shaftLineBusterUUID, shaftLineBusterUUID));
    // The owner filter is needed because the upgrade adds roundArrow rows of its own.
    EXPECT_THAT(rows("SELECT shotType FROM roundArrow WHERE ownerUUID = 'robin' ORDER BY rowid"),
                ElementsAre("NORMAL", "FIRST_OF_3"));
}

TEST_F(Version1700, WhatTheServiceHoldsIsDroppedAndWhatItLacksIsSentAgain) {
    const auto dropped = {"message", "relation", "team", "teamMap", "userGroup", "userGroupMap", "syslog"};
    // Each table gets a row first, as a count of zero afterwards would otherwise prove nothing.
    for (const char* table : dropped) add(table);
    db().run(R"(INSERT INTO changeLog (rowid, tablename, idOfRow, action, time_of, json, precidence)
                VALUES (41, 'bow', 'recurve', 'update', 1400, '{}', 3))");
    upgrade();
    for (const char* table : dropped) EXPECT_EQ(count(table), 0) << table;
    // The entry keeps its number 41 and its other values, loses the json column and gains the
    // state PENDING. Selecting everything also fixes the column order, and SQLite includes rowid
    // there because the table declares it as a column.
    EXPECT_THAT(rows("SELECT * FROM changeLog"), ElementsAre("41|bow|recurve|update|1400|3|PENDING"));
}

// A hit is a shot scoring above zero. The end good has 9, 1 and 0, so its set counts 2; the set
// second adds 1 for its 10, which gives the round and event 3. Zero and null scores leave poor at
// 0, and an event without rounds gets 0 rather than null.
TEST_F(Version1700, HitsAreCountedUpToTheEventWithoutDatingAnythingToday) {
    for (const char* uuid : {"good", "poor"}) addEnd(uuid, "type");
    add("endSet", {{"uuid", "second"}, {"roundUUID", "good"}});
    add("end", {{"uuid", "second"}, {"setUUID", "second"}});
    add("event", {{"uuid", "void"}});
    for (const auto& [end, score] : std::vector<std::pair<string, Json>>{
             {"good", 9}, {"good", 1}, {"good", 0}, {"second", 10}, {"poor", 0}, {"poor", nullptr}})
        add("shot", {{"endUUID", end}, {"score", score}});
    const auto dates = rows("SELECT updated_at FROM round");
    // Time moves on before the upgrade so that a round stamped with the current time would no
    // longer match the saved dates.
    advance(60'000);
    upgrade();
    const auto hits = [](const string& table) {
        return rows("SELECT uuid, hitCount FROM " + table + " ORDER BY 1");
    };
    EXPECT_THAT(hits("endSet"), ElementsAre("good|2", "poor|0", "second|1"));
    EXPECT_THAT(hits("round"), ElementsAre("good|3", "poor|0"));
    EXPECT_THAT(hits("event"), ElementsAre("good|3", "poor|0", "void|0"));
    EXPECT_EQ(rows("SELECT updated_at FROM round"), dates);
}

TEST_F(Version1700, ShotsThatLostTheirPlaceAtAStationGetItsLastOne) {
    // The station walkup has two arrows, and last is stored after near, so it is the one a shot
    // without a place should receive. The arrows stake and peg are alike in having no distance,
    // which leaves the round type to tell their ends apart.
    for (const auto& [uuid, station, distance] :
         std::vector<std::tuple<string, string, Json>>{{"near", "walkup", "far"},
                                                       {"last", "walkup", nullptr},
                                                       {"stake", "animal", nullptr},
                                                       {"peg", "unmarked", nullptr}})
        add("roundArrow", {{"uuid", uuid}, {"roundEndUUID", station}, {"distanceUUID", distance}});
    // This end has the same kind of arrow as unmarked but a different round type, and its shot is
    // given the arrow while the one at unmarked stays NULL.
    addEnd("animal", "518D3440-0251-8BD4-B1B6-B62A68750E2C", "animal");
    addEnd("target", "type");
    addEnd("unmarked", "type", "unmarked");
    addEnd("walkup", "type", "walkup");
    for (const char* end : {"animal", "target", "unmarked", "walkup"}) add("shot", {{"endUUID", end}});
    // A shot that already has its arrow must keep it, even though it is not the station's last.
    add("shot", {{"endUUID", "walkup"}, {"roundArrowUUID", "near"}});
    upgrade();
    EXPECT_THAT(rows("SELECT endUUID, roundArrowUUID FROM shot ORDER BY rowid"),
                ElementsAre("animal|stake", "target|NULL", "unmarked|NULL", "walkup|last", "walkup|near"));
}

// A shot takes its bow and quiver from the analysis row with the same uuid. A deleted quiver still
// counts as found and is kept; an identifier with no quiver row is replaced by the micro quiver. A
// shot without an analysis stays without equipment.
TEST_F(Version1700, ShotsLearnTheirEquipmentAndThoseOfALostQuiverGoToTheMicroQuiver) {
    add("quiver", {{"uuid", "retired"}, {"name", "Old ones"}, {"isDeleted", 1}});
    for (const char* quiver : {"retired", "lost"}) {
        add("shot", {{"uuid", quiver}, {"score", 8}});
        add("analysis", {{"uuid", quiver}, {"quiverUUID", quiver}, {"bowUUID", "recurve"}});
    }
    add("shot", {{"uuid", "unshot"}});
    upgrade();
    // If a shot pointed at a quiver that does not exist, coalesce would show its bare identifier
    // here instead of a name.
    EXPECT_THAT(
        rows(R"(SELECT shot.uuid, bowUUID, coalesce(name, quiverUUID) FROM shot
                        LEFT JOIN quiver ON quiver.uuid = quiverUUID ORDER BY shot.rowid)"),
        ElementsAre("retired|recurve|Old ones", "lost|recurve|My Micro Outdoor Arrows", "unshot|NULL|NULL"));
    // Joining on the quiver as well shows that the analysis rows were redirected together with
    // their shots.
    EXPECT_THAT(rows("SELECT uuid FROM analysis JOIN shot USING (uuid, quiverUUID) ORDER BY uuid"),
                ElementsAre("lost", "retired"));
}

TEST_F(Version1700, AMicroQuiverWithTheSeedsIdentifierGetsItsOwnEverywhere) {
    const string seeded(initialQuiver_Micro.text());
    add("shot", {{"uuid", "shot"}});
    add("analysis", {{"uuid", "shot"}, {"quiverUUID", seeded}});
    add("sighting", {{"quiverUUID", seeded}});
    // The arrows must be updated first, because their subquery still finds the quiver by its old
    // identifier. After the second statement that identifier is gone and the arrows would be left
    // behind.
    db().run(R"(UPDATE arrow SET quiverUUID = :seeded
                    WHERE quiverUUID = (SELECT uuid FROM quiver WHERE langKey = 'db_quiver_myMicro');
                UPDATE quiver SET uuid = :seeded, archerUUID = 'stranger' WHERE langKey = 'db_quiver_myMicro';
                UPDATE archerPreference SET value = :seeded WHERE "key" = 'currentQuiverKey';
                UPDATE user SET currentQuiverUUID = :seeded)",
             {{"seeded", seeded}});
    upgrade();
    const auto fresh = db().first<string>(R"(SELECT uuid FROM quiver WHERE langKey = 'db_quiver_myMicro'
                                             AND archerUUID = (SELECT uuid FROM user))");
    // A missing quiver falls back to the seeded identifier, so this fails both when no quiver is
    // found and when it was not renamed.
    ASSERT_NE(fresh.value_or(seeded), seeded);
    // The union gathers the places that refer to a quiver. The 29 expected references are 24
    // arrows plus one each from shot, analysis, sighting, archerPreference and user; one left on
    // the old identifier lowers the count.
    EXPECT_THAT(rows(R"(SELECT count(*) FROM (
                            SELECT quiverUUID FROM arrow UNION ALL SELECT quiverUUID FROM shot
                            UNION ALL SELECT quiverUUID FROM analysis UNION ALL SELECT quiverUUID FROM sighting
                            UNION ALL SELECT value FROM archerPreference
                            UNION ALL SELECT currentQuiverUUID FROM user) WHERE quiverUUID = :fresh)",
                     {{"fresh", fresh}}),
                ElementsAre(std::to_string(24 + 5)));
}

// Two ends share a picture, one picture has no file and one has content without dimensions. The
// last two produce no media row, yet they do not stop the upgrade.
TEST_F(Version1700, EachEndAndEntryGetsItsPictureEvenIfTheyShareOne) {
    addPicture(photo, "640x480");
    addPicture(snapshot, "90x120");
    addPicture("missing", {});
    addPicture("unreadable", "?");
    for (const auto& [end, picture] : std::vector<std::pair<string, string>>{
             {"first", photo}, {"second", photo}, {"third", "missing"}, {"fourth", "unreadable"}})
        add("end", {{"uuid", end}, {"imageUUID", picture}});
    add("logEntry", {{"uuid", "entry"}, {"imageUUID", snapshot}});
    upgrade();

    EXPECT_THAT(rows(R"(SELECT owningRecordUUID, mediaSubjectType, width, height, size, archerUUID, ownerUUID,
                               mediaType, cloudStateType FROM media ORDER BY rowid)"),
                ElementsAre("first|END_MEDIA|640|480|7|robin|robin|PICTURE|LOCAL_ONLY",
                            "second|END_MEDIA|640|480|7|robin|robin|PICTURE|LOCAL_ONLY",
                            "entry|LOG_ENTRY|90|120|6|robin|robin|PICTURE|LOCAL_ONLY"));
    const auto media = rows("SELECT uuid FROM media ORDER BY rowid");
    // The first end keeps the identifier of the shared picture, and the second needs a new one,
    // which cannot be known in advance. The assertion stops the test here because the loop below
    // relies on these three rows.
    ASSERT_THAT(media, ElementsAre(photo, testing::_, snapshot));
    for (const string& uuid : media) {
        // The copy made for the second end has a new name, so it is compared with the photo. The
        // source files are read after the upgrade and therefore have to remain in place.
        EXPECT_EQ(utilsFile::readFile(document("pictures/image" + uuid + ".jpg")),
                  utilsFile::readFile(document("image" + (uuid == snapshot ? snapshot : photo) + ".jpg")));
        EXPECT_EQ(utilsFile::readFile(document("pictures/icon" + uuid + ".jpg")), "60x60");
    }
    // Three media with a picture and an icon each make six files, so no temporary or partial file
    // may be left behind.
    EXPECT_EQ(utilsFile::list(document("pictures")).size(), 6);
    EXPECT_EQ(count("changeLog"), 0);
}

TEST_F(Version1700, WithoutRoomForAPictureTheStepWaitsAndLosesNone) {
    for (const string& picture : {photo, snapshot}) {
        addPicture(picture, "640x480");
        add("end", {{"imageUUID", picture}});
    }
    // The folder must exist before a link can be placed in it.
    utilsFile::createFolder(document("pictures"));
    // On Linux, writing to /dev/full fails as if the disk had no space left. The link lies where
    // the second picture is first written, so that write fails while the first picture can still
    // be stored.
    std::filesystem::create_symlink("/dev/full",
                                    utilsFile::path(document("pictures/image" + snapshot + ".jpg.new")));
    EXPECT_THROW(upgrade(), Mishap);
    // The old version and the absent media table show that the failed attempt left no
    // half-finished database behind.
    EXPECT_EQ(keys::getDatabaseVersion(), 1.622);
    EXPECT_FALSE(doesTableExist("media"));

    // The test does not remove the link between the attempts, so the second one has to get past it
    // unaided and still deliver both pictures.
    upgrade();
    EXPECT_THAT(rows("SELECT uuid FROM media ORDER BY rowid"), ElementsAre(photo, snapshot));
}

TEST_F(Version1700, MatchesEndInAShootOffAndMostLeaveTheFaceToTheirSet) {
    // A user's own distance of 18 meters already exists. The query below excludes it, so a round
    // that had picked it instead of the supplied distance would return no row.
    add("distance", {{"unitCount", 18}, {"unitType", "Meters"}, {"ownerUUID", "robin"}});
    upgrade();
    const auto round = [](const Uuid& uuid) {
        // Apart from the texts this checks the links: with inner joins, a missing set, category,
        // face or distance makes the whole result empty.
        return rows(R"(SELECT roundType.name, roundType.langKey, matchType, useCount, roundCategory.langKey,
                              roundSet.name, roundSet.langKey, secondsPerEnd, unitCount, printname
                       FROM roundType JOIN roundSet ON roundTypeUUID = roundType.uuid
                       JOIN roundCategory ON roundCategory.uuid = roundCategoryUUID
                       JOIN face ON face.uuid = faceUUID
                       JOIN distance ON distance.uuid = distanceUUID AND distance.ownerUUID <> 'robin'
                       WHERE roundType.uuid = :uuid)",
                    {{"uuid", uuid}});
    };
    EXPECT_THAT(
        round(roundTypeUUID_WA18EliminationRound),
        ElementsAre("WA Recurve Elimination @18M|db_roundType_WA18EliminationRound|WA_RECURVE_ELIMINATION|3|"
                    "db_roundCategory_waElimination|6 Points to Win at 18 Meters|db_roundSet_WA18Elimination|"
                    "60|18|FITA Full 40cm"));
    EXPECT_THAT(
        round(roundTypeUUID_WA50MixedTeamCompoundEliminationRound),
        ElementsAre(
            "WA Mixed Team Compound Elimination @50|db_roundType_WA50MixedTeamCompoundEliminationRound|"
            "WA_TEAM_COMPOUND_ELIMINATION|3|db_roundCategory_fitaTeam|High Score Wins|"
            "db_roundSet_WA50MixedTeamCompoundElimination|80|50|FITA 6 Ring 80cm"));
    EXPECT_THAT(endsOf(roundSetUUID_WA70TeamRecurveEliminationRound),
                ElementsAre("End #1|6|120|FIXED|NULL", "End #2|6|120|FIXED|NULL", "End #3|6|120|FIXED|NULL",
                            "End #4|6|120|FIXED|NULL", "End #5: Shoot-Off|3|60|FIXED|NULL"));
    // Index 5 is the sixth end, and at throws if there are fewer. Unlike the ends above, this
    // shoot-off names a face of its own.
    EXPECT_EQ(endsOf(roundSetUUID_WA50CompoundEliminationRound).at(5),
              "End #6: Shoot-Off|1|20|FIXED|FITA 6 Ring 80cm");
    EXPECT_THAT(rows("SELECT count(*) FROM roundEnd WHERE faceUUID IS NULL"), ElementsAre("96"));
}

TEST_F(Version1700, TheAnimal560GoesTwiceFromTheLargestAnimalsToTheSmallest) {
    upgrade();
    EXPECT_THAT(
        rows("SELECT name, langKey, faceUUID FROM roundSet WHERE roundTypeUUID = :round ORDER BY rowid",
             {{"round", roundTypeUUID_ifaaAnimal560}}),
        ElementsAre("Set1 of IFAA Animal/Animal 560|db_roundType_ifaaAnimal560Set1|NULL",
                    "Set2 of IFAA Animal/Animal 560|db_roundType_ifaaAnimal560Set2|NULL"));
    // Both sets have no face, so the stations must bring their own. Index 2 is the last of three
    // extra-large targets, and index 6 is the first medium one, after three more stations in
    // between.
    const auto stations = endsOf(roundSetUUID_nfaaAnimal560Set2);
    ASSERT_EQ(stations.size(), 14);
    EXPECT_EQ(stations[2], "Longer Walkup @ XL Target #3|NULL|120|WALKUP|NFAA Animal XLarge 14.25 x 8.75 in");
    EXPECT_EQ(stations[6], "Medium Animal Target #1|NULL|120|FIXED|NFAA Animal Medium 6.75 x 4.25 in");
    // Sorting groups by their smallest rowid keeps the order of the stations, from far to near.
    // The sums 3, 3, 4 and 4 add up to the fourteen stations. The distance column needs its table
    // name because roundEnd has one too.
    EXPECT_THAT(
        rows(R"(SELECT unitCountHigh, unitCountLow, shotType, sum(shotCount) FROM roundArrow
                        JOIN roundEnd ON roundEnd.uuid = roundEndUUID
                        JOIN distance ON distance.uuid = roundArrow.distanceUUID
                        WHERE roundSetUUID = :set GROUP BY 1, 2, 3 ORDER BY min(roundEnd.rowid))",
             {{"set", roundSetUUID_nfaaAnimal560Set2}}),
        ElementsAre("60|40|FIRST_OF_3|3", "45|30|FIRST_OF_3|3", "35|20|FIRST_OF_3|4", "20|10|FIRST_OF_3|4"));
}

TEST_F(Version1700, OnlyThe420StyleCannotBeScoredInsideOut) {
    upgrade();
    // The left joins keep a style even when no round type uses it, so a further style of this kind
    // would appear as an extra row with NULLs. A null in canInsideOut would not be selected, as
    // NOT NULL is not true in SQL.
    EXPECT_THAT(rows(R"(SELECT roundType.langKey, shotsPerEnd, endsInSet FROM scoringStyle
                        JOIN faceGroupToScoreStyle AS pair ON scoringStyleUUID = scoringStyle.uuid
                        LEFT JOIN roundType ON defaultScoringStyleUUID = scoringStyle.uuid
                                           AND roundType.faceGroupUUID = pair.faceGroupUUID
                        LEFT JOIN roundSet ON roundTypeUUID = roundType.uuid WHERE NOT canInsideOut)"),
                ElementsAre("db_rountType_nfaaIndoor420Round|5|12"));
}

TEST_F(Version1700, AVersion17WhoseStationsNeedAFaceIsMended) {
    add("end", {{"deltaSeconds", nullptr}});
    add("end", {{"deltaSeconds", 95}});
    // Builds a version 1.7 database by cutting the first step down to its first piece of work and
    // letting it stop at 1.7. The later upgrade then continues from there.
    MigrationStep to17 = chain.stepsFrom(1.622).front();
    to17.work.resize(1);
    to17.reaches = 1.7;
    to17.run();
    // Edits the stored table definition directly, which adds the constraint without rebuilding the
    // table or checking its rows. RESET ends the editing and makes SQLite read the schema again.
    db().run(R"(PRAGMA writable_schema = ON;
                UPDATE sqlite_master SET sql = replace(sql, '"faceUUID" TEXT', '"faceUUID" TEXT NOT NULL')
                    WHERE name = 'roundEnd';
                PRAGMA writable_schema = RESET)");
    // The replacement does nothing if the definition is written differently, so the test first
    // makes sure that the constraint is really there.
    ASSERT_TRUE(isRowNotNull("roundEnd", "faceUUID"));
    const auto stations = rows("SELECT uuid, name, roundSetUUID FROM roundEnd ORDER BY rowid");

    upgrade();
    // The stations were already created by the shortened step, so mending the table must keep
    // their identifiers, their sets and their order.
    EXPECT_EQ(rows("SELECT uuid, name, roundSetUUID FROM roundEnd ORDER BY rowid"), stations);
    EXPECT_THAT(rows("SELECT count(*) FROM roundEnd WHERE faceUUID IS NULL"), ElementsAre("96"));
    // A null deltaSeconds becomes 0, while 95 stays.
    EXPECT_THAT(rows(R"(SELECT deltaSeconds FROM "end" ORDER BY rowid)"), ElementsAre("0", "95"));
}

TEST_F(Version1700, ASecondRunChangesNothing) {
    addPicture(photo, "640x480");
    add("end", {{"imageUUID", photo}});
    add("favorite");
    upgrade();
    // These rows go into tables that the first run emptied or rebuilt. A repeated run that cleared
    // them or filled them in again would change the file.
    for (const char* table : {"message", "syslog", "mark", "analysis", "logEntry"}) add(table);
    // SENT and the filled report columns differ from the PENDING and NULL that the first run
    // writes, so resetting them would be noticed.
    add("changeLog", {{"state", "SENT"}});
    add("report", {{"serverCounts", "{}"}, {"roundTypeUUID", "type"}});
    const auto once = wholeFile();

    // Setting the version back makes the steps apply again to a database that has already been
    // through them.
    db().dbVersion = 1.622;
    upgrade();
    EXPECT_EQ(wholeFile(), once);
}
