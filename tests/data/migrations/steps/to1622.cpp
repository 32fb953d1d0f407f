// Tests the steps from version 1.513 to 1.622.

#include <map>
#include <nlohmann/json.hpp>

#include "data/OldDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/sql/Transaction.h"
#include "data/sync/utilsCloudState.h"

using data::MigrationStep;
using namespace databaseConstants;
using std::string;
using testing::ElementsAre, testing::IsEmpty;

namespace {

string id(const Uuid& uuid) {
    return string(uuid.text());
}

const string archer = id(initialArcherUUID), targetRound = id(defaultRoundUUID),
             practice = id(genericRoundTypeUUID), animalRound = "518D3440-0251-8BD4-B1B6-B62A68750E2C";

// Columns that are not given get different values, so that a wrongly copied one is noticed.
void put(const string& table, const string& uuid, Json given = Json::object()) {
    // The identifier joins the given values, so the loop below treats it like any other column.
    given["uuid"] = uuid;
    string names, marks;
    std::vector<Json> values;
    // A column that is itself called rowid is left to SQLite, which numbers the rows as they are
    // inserted. Tests rely on that when they order by rowid.
    for (Query column("SELECT name, type, cid FROM pragma_table_info(:table) WHERE name <> 'rowid'",
                      {{"table", table}});
         column.next();) {
        const auto name = column[0].as<string>();
        // Text columns get 'the' and their name, others 100 plus their position, so column 18
        // holds 118. Two columns of one table therefore differ, and a value in a result tells
        // where it came from.
        const Json own =
            column[1].as<string>() == "TEXT" ? Json("the " + name) : Json(100 + column[2].as<int>());
        values.push_back(given.value(name, own));
        // Used values are taken out, so whatever remains after the loop matches no column of the
        // table. That catches a misspelled name, or one from another version, that would otherwise
        // be ignored.
        given.erase(name);
        names += (names.empty() ? "" : ", ") + quotedName(name);
        marks += marks.empty() ? "?" : ", ?";
    }
    // A failed ASSERT leaves just this function, which has to return void for it. The row is then
    // missing while the test goes on.
    ASSERT_THAT(given, IsEmpty()) << "no columns of " << table;
    Query insert("INSERT INTO " + quotedName(table) + " (" + names + ") VALUES (" + marks + ")");
    // Parameters of a statement count from 1, the vector from 0.
    for (int at = 0; at < std::ssize(values); ++at) insert.bind(at + 1, SqlValue::ofMember(values[at]));
    insert.next();
}

// The row without NULLs.
Json rowOf(const string& table, const string& uuid) {
    Query row("SELECT * FROM " + quotedName(table) + " WHERE uuid = :uuid", {{"uuid", uuid}});
    // A missing row gives a JSON null. Reading a field with [] then yields null as well, just as
    // for a column that is NULL, so a test that expects null cannot tell the two apart.
    return row.next() ? row.row() : Json();
}

// Starts at 1.513. Rows are put in under their old table and column names, then convert() runs the
// steps, and queries after it use the new names. The helpers link rows by giving them the same
// identifier.
struct Migration1600 : testing::Test, OldDatabase {
    Migration1600() : OldDatabase(1.513) {}

    // A round with one set and one end, all called `name`; `changes` are by table.
    static void putRound(const string& name, const string& roundType, Json changes = Json::object()) {
        // The changes are laid over the links set below, so a caller can also break one: {"round",
        // {{"eventUUID", "gone"}}} makes a round whose event does not exist.
        const auto with = [&](const string& table, Json values) {
            values.update(changes.value(table, Json::object()));
            put(table, name, values);
        };
        with("event", Json::object());
        with("round", {{"eventUUID", name}, {"roundTypeUUID", roundType}});
        with("endSet", {{"roundUUID", name}});
        with("end", {{"setUUID", name}});
    }

    // A shot is an arrow row plus an analysis with the same identifier. The quiver is passed to
    // the analysis alone, while the arrow's number goes into both.
    static void putShot(const string& name, const string& end, Json number = 3,
                        const string& quiver = "quiver", const string& roundType = targetRound) {
        put("arrow", name, {{"endUUID", end}, {"arrowNumber", number}, {"sequenceNumber", 2}});
        put("analysis", name,
            {{"arrowUUID", name},
             {"arrowNumber", number},
             {"quiverUUID", quiver},
             {"roundTypeUUID", roundType}});
    }

    // Each chain is broken at one place: the round, the set or the end names a parent that is
    // gone, or the round type is unknown. The shot 'no end' has no round at all.
    static void putOrphans() {
        putRound("no event", targetRound, {{"round", {{"eventUUID", "gone"}}}});
        putRound("no round", targetRound, {{"endSet", {{"roundUUID", "gone"}}}});
        putRound("no set", targetRound, {{"end", {{"setUUID", "gone"}}}});
        putRound("no type", "gone");
        for (const char* name : {"no event", "no round", "no set", "no end"}) putShot(name, name);
        putShot("no type", "no type", 3, "quiver", "gone");
    }

    void convert() { upTo(1.622); }
};

TEST_F(Migration1600, RebuiltTablesKeepEveryField) {
    putRound("x", targetRound,
             {{"event",
               {{"eventTypeUUID", id(eventTypeCompetitionUUID)},
                {"eventCategoryUUID", id(eventCategory3DUUID)},
                {"isHistorical", 1}}}});
    put("arrow", "x", {{"endUUID", "x"}});
    put("analysis", "x",
        {{"arrowUUID", "x"},
         {"roundTypeUUID", targetRound},
         {"eventTypeUUID", id(eventTypeCompetitionUUID)}});
    put("bow", "x", {{"bowTypeUUID", id(bowTypeFlatbowUUID)}});
    for (const char* table : {"shaft", "roundSet", "roundEnd"}) put(table, "x");

    // Says how a converted row differs from the old one: fields with a new name, fields that
    // disappear, and fields that are added or get another value. Whatever is not listed has to
    // arrive unchanged.
    struct Case {
        string from, to;
        std::vector<std::pair<string, string>> renamed;
        std::vector<string> gone;
        Json added = Json::object();
    };
    using Pair = std::pair<string, string>;
    const Pair taken{"arrowsScored", "shotsTaken"}, most{"maxArrows", "maxShots"},
        perEnd{"arrowsPerEnd", "shotsPerEnd"};
    // clang-format off
    const Case cases[] = {
        {"event", "event", {taken, most},
         {"eventTypeUUID", "eventCategoryUUID", "entryType", "noteUUID", "syncState"},
         {{"eventType", "COMPETITION"}, {"categoryType", "3D"},
          {"lockedToDeviceUUID", utilsCloudState::getCloudDeviceUUID()}}},
        {"round", "round", {taken, most}, {"isFavorite", "syncState"}},
        {"endSet", "endSet", {taken, most, perEnd, {"entryTypeEnum", "entryType"}}, {"syncState"},
         {{"timerEnabled", 1}, {"shotMetrics", 0}}},
        {"end", "end", {}, {"rowid", "archerUUID", "isFaceFlipped", "syncState"}},
        {"arrow", "shot", {{"arrowInEnd", "shotInEnd"}}, {"sequenceNumber", "syncState"},
         {{"archerUUID", "the ownerUUID"}}},
        {"analysis", "analysis", {{"arrowUUID", "shotUUID"}, {"arrowDiameter", "shaftDiameter"}},
         {"eventTypeUUID", "isFaceFlipped", "faceGroupRowid", "scoringStyleRowid", "sequenceNumber"},
         {{"eventType", "COMPETITION"}}},
        {"bow", "bow", {}, {"bowTypeUUID", "noteUUID", "syncState"},
         {{"bowType", "FLATBOW"}, {"handednessType", "UNKNOWN"}}},
        {"shaft", "shaft", {{"arrowDiameter", "diameter"}}, {}},
        {"roundSet", "roundSet", {perEnd}, {"syncState"}},
        {"roundEnd", "roundEnd", {perEnd}, {"syncState"}},
    };
    // clang-format on
    std::map<string, Json> expected;
    // The expectation is built from the rows as they are now, so this loop has to run before
    // convert(), which replaces the tables.
    for (const Case& c : cases) {
        Json& row = expected[c.to] = rowOf(c.from, "x");
        for (const auto& [old, now] : c.renamed) {
            // at() throws for a field that is not in the old row, so a wrong name in the table
            // above cannot go unnoticed. erase() in the next loop accepts one silently.
            row[now] = row.at(old);
            row.erase(old);
        }
        for (const string& column : c.gone) row.erase(column);
        row.update(c.added);
    }

    convert();

    // Whole rows are compared, so a new column with a value that is not listed fails too. A new
    // column that is NULL does not show.
    for (const auto& [table, row] : expected) EXPECT_EQ(rowOf(table, "x"), row) << table;
}

TEST_F(Migration1600, EmptyAndUnknownValuesLockNobodyOut) {
    const Json noTotals = {
        {"score", nullptr}, {"maxScore", nullptr}, {"arrowsScored", nullptr}, {"maxArrows", nullptr}};
    Json event = {{"hasPicts", nullptr}, {"isSample", nullptr}, {"isHistorical", nullptr}, {"name", nullptr}};
    event.update(noTotals);
    putRound("x", targetRound, {{"event", event}, {"round", noTotals}});
    putShot("x", "x");
    put("bow", "x");
    // The conversion gives quivers their numbered arrows, and a missing count must not stop it.
    // The test just needs convert() to get past this row.
    put("quiver", "uncounted", {{"arrowCount", nullptr}});

    convert();

    // Event and round have no totals, so they take them from the end set, whose columns at
    // positions 17 to 20 hold 117 to 120. Missing flags become 0, and identifiers that stand for
    // no known type become UNKNOWN.
    EXPECT_THAT(
        rows("SELECT score, maxScore, shotsTaken, maxShots, hasPicts, isSample, isHistorical, eventType, "
             "categoryType FROM event"),
        ElementsAre("118|117|119|120|0|0|0|UNKNOWN|UNKNOWN"));
    EXPECT_THAT(rows("SELECT score, maxScore, shotsTaken, maxShots FROM round"),
                ElementsAre("118|117|119|120"));
    // The same unknown event type becomes PRACTICE in an analysis, unlike in the event, and an
    // unknown bow type becomes VOID.
    EXPECT_THAT(rows("SELECT eventType FROM analysis"), ElementsAre("PRACTICE"));
    EXPECT_EQ(rowOf("bow", "x")["bowType"], "VOID");
}

TEST_F(Migration1600, Timers) {
    struct Case {
        Json seconds, isComplete;
        string state;
    };
    for (const Case& c :
         {Case{0, 0, "NA"}, Case{90, 1, "NA"}, Case{nullptr, nullptr, "NA"}, Case{9, 1, "RUNNING"}})
        putRound(c.seconds.dump(), targetRound,
                 {{"endSet", {{"secondsPerEnd", c.seconds}}},
                  {"end", {{"timerState", c.state}, {"isComplete", c.isComplete}}}});
    convert();
    // Only the set with 0 seconds has its timer off. A missing time counts as on here, whereas the
    // options of a favorite treat it as off.
    EXPECT_THAT(rows("SELECT timerEnabled FROM endSet ORDER BY rowid"), ElementsAre("0", "1", "1", "1"));
    // NA is resolved by whether the end is complete: not complete gives INITIALIZED, complete
    // gives CANCELED, and unknown leaves NA. RUNNING is kept even though that end is complete.
    EXPECT_THAT(rows("SELECT timerState FROM \"end\" ORDER BY rowid"),
                ElementsAre("INITIALIZED", "CANCELED", "NA", "RUNNING"));
}

TEST_F(Migration1600, LongTextsAreCutInBytesAtAWholeCharacter) {
    // One space, 61 letters and é, which takes two bytes in UTF-8, make 64 bytes but 63
    // characters.
    const string fits = " " + string(61, 'a') + "é";
    put("location", "fits", {{"name", fits}});
    put("location", "longer", {{"name", fits + "z"}});
    // The quote in front makes 65 bytes and moves the limit of 64 into the middle of é. The whole
    // character has to go, which leaves 63 bytes. The space at the front is not trimmed in any of
    // these names.
    put("bow", "split", {{"name", "'" + fits}});
    // This field has a lower limit: of 33 digits 32 remain.
    put("mark", "sight", {{"hPosition", string(33, '7')}});
    convert();
    EXPECT_EQ(rowOf("location", "fits")["name"], fits);
    EXPECT_EQ(rowOf("location", "longer")["name"], fits);
    EXPECT_EQ(rowOf("bow", "split")["name"], "' " + string(61, 'a'));
    EXPECT_EQ(rowOf("mark", "sight")["hPosition"], string(32, '7'));
}

TEST_F(Migration1600, UsersTakeOverTheirArchersDetails) {
    db().run("UPDATE archer SET dateOfBirth = 86400, gender = 'Female', skillLevelUUID = :expert",
             {{"expert", skillLevelExpertUUID}});
    // Each setting gets a value made from its own key, so a bow and a quiver that were swapped
    // would be noticed.
    db().run("UPDATE archerPreference SET value = 'my ' || \"key\"");
    // This user has no archer row, so the details have to stay NULL and must not be taken from the
    // one archer there is. The visibility is set for both.
    put("user", "coach");
    convert();
    EXPECT_THAT(
        rows("SELECT uuid, dateOfBirth, gender, skillLevel, currentBowUUID, currentQuiverUUID, visibility "
             "FROM user ORDER BY rowid"),
        ElementsAre(archer + "|86400|Female|ADVANCED|my currentBowKey|my currentQuiverKey|DISCOVERABLE",
                    "coach|NULL|NULL|NULL|NULL|NULL|DISCOVERABLE"));
}

TEST_F(Migration1600, TheMicroQuiverGetsItsNameUnlessItsArcherGaveItOne) {
    // Has the same key as the built-in quiver but a name given by its archer. A step that went by
    // the key alone would overwrite it.
    put("quiver", "renamed", {{"langKey", "db_quiver_myMicro"}, {"name", "Field arrows"}});
    convert();
    EXPECT_THAT(rows("SELECT name FROM quiver WHERE langKey = 'db_quiver_myMicro' ORDER BY rowid"),
                ElementsAre("My Micro Outdoor Arrows", "Field arrows"));
}

TEST_F(Migration1600, FlaggedRoundsBecomeFavorites) {
    // The second and third set are added to the round 'two sets' with put(), since putRound()
    // makes just one set for a round.
    const auto set = [](Json roundSet, Json seconds) {
        return Json{{"roundUUID", "two sets"},  {"roundSetUUID", roundSet},
                    {"secondsPerEnd", seconds}, {"numberedArrows", 1},
                    {"entryTypeEnum", "CARD"},  {"faceUUID", nullptr},
                    {"arrowsPerEnd", 6},        {"endsInSet", 5}};
    };
    putRound("plain", targetRound, {{"round", {{"isFavorite", 0}}}});
    putRound(
        "two sets", targetRound,
        {{"event",
          {{"eventTypeUUID", id(eventTypePracticeUUID)}, {"eventCategoryUUID", id(eventCategoryTargetUUID)}}},
         {"round", {{"isFavorite", 1}, {"useInsideOut", 1}, {"scoringStyleUUID", nullptr}}},
         {"endSet", set("far", 240)}});
    put("endSet", "second", set("near", nullptr));
    // Without a round set there is no key under which its options could be stored, so this set
    // must be missing from the result.
    put("endSet", "its round set is gone", set(nullptr, 120));
    putRound("practice", practice,
             {{"round", {{"isFavorite", 1}, {"useInsideOut", 0}}},
              {"endSet", {{"secondsPerEnd", 0}, {"numberedArrows", 0}, {"entryTypeEnum", "TARGET"}}}});

    convert();

    // An ASSERT, because the lines below index two rows and must not run with fewer. The round
    // whose flag is 0 has made no favorite.
    ASSERT_THAT(rows("SELECT roundTypeUUID, ownerUUID, archerUUID, name FROM favorite ORDER BY rowid"),
                ElementsAre(targetRound + "|the ownerUUID|the archerUUID|NULL",
                            practice + "|the ownerUUID|the archerUUID|NULL"));
    const auto options = db().all<Json>("SELECT options FROM favorite ORDER BY rowid");
    // For a type with round sets, the options are stored under the identifier of each set. Values
    // that were NULL are left out: the scoring style, the face and the seconds of 'near'. A
    // missing time switches the timer off here. timerEnabled and useInsideOut become booleans,
    // while numberedArrows stays a number.
    EXPECT_EQ(options[0], Json::parse(R"({
        "categoryType": "TARGET", "eventType": "PRACTICE", "locationUUID": "the locationUUID",
        "faceGroupUUID": "the faceGroupUUID", "useInsideOut": true, "setOptions": {
            "far":  {"numberedArrows": 1, "entryType": "CARD", "shotsPerEnd": 6, "endsInSet": 5,
                     "timerEnabled": true, "secondsPerEnd": 240},
            "near": {"numberedArrows": 1, "entryType": "CARD", "shotsPerEnd": 6, "endsInSet": 5,
                     "timerEnabled": false}}})"));
    EXPECT_EQ(options[1]["useInsideOut"], false);
    // For this round type the options of its set are stored directly, without a key, and they
    // include face and distance. Shots per end and ends in the set are left out although the row
    // has both.
    EXPECT_EQ(options[1]["setOptions"], Json::parse(R"({
        "faceUUID": "the faceUUID", "distanceUUID": "the distanceUUID", "numberedArrows": 0,
        "entryType": "TARGET", "secondsPerEnd": 0, "timerEnabled": false})"));
}

TEST_F(Migration1600, OnlyAnimalRoundsKeepWhichArrowItWas) {
    putRound("animal", animalRound);
    putRound("target", targetRound);
    for (const char* name : {"animal", "target"}) putShot(name, name);
    convert();
    // putShot() gives both arrows the sequence number 2. In the animal round it moves to
    // clusterShotNumber, in the target round it is dropped, and the old column is empty in both.
    EXPECT_THAT(rows("SELECT uuid, clusterShotNumber, sequenceNumber FROM shot ORDER BY rowid"),
                ElementsAre("animal|2|NULL", "target|NULL|NULL"));
}

TEST_F(Migration1600, ShotsNameTheArrowOfTheirOwnQuiver) {
    // Deleted, but its arrows are needed all the same, because old shots still refer to it.
    put("quiver", "six", {{"arrowCount", 6}, {"isDeleted", 1}, {"ownerUUID", "Robin"}});
    put("quiver", "full", {{"arrowCount", 24}, {"ownerUUID", "Marian"}});
    putRound("x", targetRound);
    putShot("a", "x", 3, "six");
    putShot("b", "x", 3, "full");
    putShot("no number", "x", nullptr, "six");
    // Arrows are numbered from 1 to 24, so 25 finds none even in a full quiver.
    putShot("no such arrow", "x", 25, "full");
    putShot("no such quiver", "x", 3, "gone");

    convert();

    // Every quiver gets 24 arrows whatever its count, including the built-in ones and the deleted
    // one.
    EXPECT_EQ(count("arrow"), 24 * count("quiver"));
    // The count decides how many arrows are active. For 'six' the sum is 6 and the highest active
    // number is 6, so exactly 1 to 6 are active.
    EXPECT_THAT(
        rows("SELECT ownerUUID, min(number), max(number), sum(isActive), max(number * isActive) FROM arrow "
             "WHERE quiverUUID IN ('six', 'full') GROUP BY quiverUUID"),
        ElementsAre("Marian|1|24|24|24", "Robin|1|24|6|6"));
    // Both quivers have an arrow 3, so a link by number alone would mix them up. The shots without
    // a number, with number 25 or with an unknown quiver have no arrow and are filtered out.
    for (const string table : {"shot", "analysis"})
        EXPECT_THAT(
            rows("SELECT it.uuid, arrow.quiverUUID, number FROM " + table +
                 " it LEFT JOIN arrow ON arrow.uuid = arrowUUID WHERE arrowUUID IS NOT NULL ORDER BY 1"),
            ElementsAre("a|six|3", "b|full|3"))
            << table;
}

TEST_F(Migration1600, OrphansGoAndNothingElse) {
    putRound("whole", targetRound);
    putShot("whole", "whole");
    putOrphans();
    convert();
    // A break removes everything below it: without its event, a round goes together with its set,
    // end and shot.
    for (const string table : {"shot", "end"})
        EXPECT_THAT(rows("SELECT uuid FROM " + quotedName(table)), ElementsAre("whole")) << table;
    // Rows above a break stay. 'no set' loses its end, but its set and round are intact; 'no
    // round' loses the set, while its round still has an event.
    EXPECT_THAT(rows("SELECT uuid FROM endSet ORDER BY rowid"), ElementsAre("whole", "no set"));
    EXPECT_THAT(rows("SELECT uuid FROM round ORDER BY rowid"), ElementsAre("whole", "no round", "no set"));
    EXPECT_THAT(rows("SELECT uuid FROM analysis WHERE uuid IN ('whole', 'no end', 'no type')"),
                ElementsAre("whole"));
}

// The layout and all rows, without dates. New identifiers are replaced by numbers.
std::vector<string> everything() {
    std::map<string, string> made;
    // Arrows and favorites get their identifiers during the conversion, so these differ from run
    // to run. An empty text marks one that has not been numbered yet.
    for (const string& uuid : db().all<string>("SELECT uuid FROM arrow UNION ALL SELECT uuid FROM favorite"))
        made.emplace(uuid, "");
    int counted = 0;

    // Sorted by name, as a repeated step may create tables in another order. Indexes that SQLite
    // makes itself have no SQL and are left out.
    auto lines = db().all<string>("SELECT sql FROM sqlite_master WHERE sql IS NOT NULL ORDER BY name");
    for (const string& table :
         db().all<string>("SELECT name FROM sqlite_master WHERE type = 'table' ORDER BY name"))
        for (Query query("SELECT * FROM " + quotedName(table) + " ORDER BY _rowid_"); query.next();) {
            Json row = query.row();
            row.erase("created_at");
            row.erase("updated_at");
            for (Json& value : row) {
                const auto known = value.is_string() ? made.find(value) : made.end();
                if (known == made.end()) continue;
                // Numbers are given in the order in which the identifiers first appear, so two
                // runs agree exactly when the same rows refer to each other.
                if (known->second.empty()) known->second = "#" + std::to_string(++counted);
                value = known->second;
            }
            lines.push_back(table + row.dump());
        }
    return lines;
}

TEST_F(Migration1600, CutOffAfterAnyStepItComesOutTheSame) {
    put("quiver", "quiver");
    putRound("animal", animalRound,
             {{"event", {{"eventTypeUUID", id(eventTypeCompetitionUUID)}}}, {"round", {{"isFavorite", 1}}}});
    putShot("animal", "animal");
    putOrphans();

    const std::vector<MigrationStep> steps = chain.stepsFrom(1.513);
    // Runs the first `done` steps, then the whole conversion from the start, as if the program had
    // been stopped before the new version was stored.
    const auto cutOffAfter = [&](int done) {
        // Not committed, so it takes the changes back when the lambda returns. Each call depends
        // on that to start from the same 1.513 rows.
        const Transaction undone;
        // The previous call has left the version at the end of the chain, and with that convert()
        // would find nothing to do.
        db().dbVersion = 1.513;
        for (int step = 0; step < done; ++step) steps[step].run();
        // A step run by itself must not raise the version. If it did, convert() would skip the
        // steps that are meant to run a second time.
        EXPECT_EQ(db().dbVersion, 1.513);
        convert();
        return everything();
    };
    const auto atOneGo = cutOffAfter(0);
    for (int done = 1; done <= 12; ++done) {
        const auto lines = cutOffAfter(done);
        // Finds the first line that differs, so that a failure prints one row instead of the whole
        // database. If one list is merely longer, its extra line is compared with an empty text.
        const auto [ours, theirs] = std::ranges::mismatch(lines, atOneGo);
        EXPECT_EQ(ours == lines.end() ? "" : *ours, theirs == atOneGo.end() ? "" : *theirs)
            << "after " << done;
    }
}

// ---- Shots that version 1.618 lost ----

struct Migration1622 : testing::Test, OldDatabase {
    Migration1622() : OldDatabase(1.622) {
        put("end", "second", {{"setUUID", "set"}, {"endOfSet", 2}});
        put("end", "first", {{"setUUID", "set"}, {"endOfSet", 1}});
    }

    // An analysis without a shot, by default in the end 'first' and without an arrow number.
    static void putLost(const string& uuid, const Json& changes = Json::object()) {
        Json values = {{"setUUID", "set"}, {"endOfSet", 1}, {"arrowNumber", nullptr}};
        values.update(changes);
        put("analysis", uuid, values);
    }

    // Runs the first step after 1.618 again, by itself, on the finished layout.
    void repair() { chain.stepsFrom(1.618).front().run(); }
};

TEST_F(Migration1622, ALostShotComesBackFromItsAnalysis) {
    put("arrow", "mine", {{"quiverUUID", "quiver"}, {"number", 3}});
    // Number 4 exists, but in another quiver. 'without arrow' asks for number 4 of 'quiver' and so
    // must get no arrow.
    put("arrow", "another's", {{"quiverUUID", "other"}, {"number", 4}});
    putLost("lost", {{"endOfSet", 2}, {"quiverUUID", "quiver"}, {"arrowNumber", 3}, {"shaftDiameter", 0.55}});
    putLost("without arrow", {{"quiverUUID", "quiver"}, {"arrowNumber", 4}});
    // Kept from before the repair, both as the source of the expected fields and to show that the
    // repair leaves the analysis as it was.
    const Json analysis = rowOf("analysis", "lost");

    repair();

    // endOfSet 2 leads to the end 'second', where it is the first shot, and a diameter of 0.55
    // means the skinny shaft. NULL columns do not appear in the row, so the comparison also shows
    // that nothing else was filled in.
    Json expected = {
        {"endUUID", "second"}, {"shotInEnd", 1}, {"arrowUUID", "mine"}, {"shaftUUID", id(shaftSkinnyUUID)}};
    for (const char* field : {"uuid", "ownerUUID", "archerUUID", "date", "angle", "distance", "score",
                              "scoreString", "scoringSpot"})
        expected[field] = analysis.at(field);
    Json shot = rowOf("shot", "lost");
    shot.erase("created_at");
    shot.erase("updated_at");
    EXPECT_EQ(shot, expected);
    EXPECT_EQ(rowOf("analysis", "lost"), analysis);
    EXPECT_THAT(rows("SELECT arrowUUID FROM shot WHERE uuid = 'without arrow'"), ElementsAre("NULL"));
}

TEST_F(Migration1622, LostShotsTakeThePlacesThatScoredOnesLeave) {
    // Has a score, so it keeps its end, its place 2 and its 9; the analysis of the same name with
    // 1 must not overwrite it.
    put("shot", "scored", {{"endUUID", "first"}, {"shotInEnd", 2}, {"score", 9}});
    put("shot", "damaged", {{"endUUID", "second"}, {"score", nullptr}});
    // Exists without a score and in an end that is not its own. Its analysis brings it back into
    // 'first' with 7.
    put("shot", "b", {{"endUUID", "elsewhere"}, {"score", nullptr}});
    put("shot", "not shot yet", {{"endUUID", "elsewhere"}, {"shotInEnd", 1}, {"score", nullptr}});
    putLost("scored", {{"score", 1}});
    putLost("twice", {{"score", 2}});
    putLost("b", {{"score", 7}});
    putLost("twice", {{"score", 8}});
    putLost("beyond the last end", {{"endOfSet", 3}});
    putLost("before the first end", {{"endOfSet", 0}});
    putLost("of a set without ends", {{"setUUID", "empty"}});
    putLost("sample", {{"isSample", 1}});
    repair();
    // 'b' and 'twice' are placed in row order around the scored shot: 'b' takes 1, 2 is taken,
    // 'twice' gets 3. Of its two analyses the later one counts, hence the 8. An endOfSet of 0 or
    // 3, a set without ends and a sample give no shot.
    EXPECT_THAT(
        rows("SELECT endUUID, shotInEnd, uuid, score FROM shot ORDER BY 1, 2"),
        ElementsAre("elsewhere|1|not shot yet|NULL", "first|1|b|7", "first|2|scored|9", "first|3|twice|8"));
}

TEST_F(Migration1622, ShaftFollowsFromTheDiameter) {
    // The values sit close to the limits: micro reaches at least to 0.26, skinny covers 0.27 to
    // 0.56, and midsize includes 0.7 and 0.71.
    const std::pair<double, Uuid> cases[] = {{0.26, shaftMicroUUID},   {0.27, shaftSkinnyUUID},
                                             {0.56, shaftSkinnyUUID},  {0.7, shaftMidsizeUUID},
                                             {0.71, shaftMidsizeUUID}, {1, shaftLineBusterUUID}};
    for (const auto& [diameter, shaft] : cases)
        putLost(std::to_string(diameter), {{"shaftDiameter", diameter}});
    repair();
    for (const auto& [diameter, shaft] : cases)
        EXPECT_EQ(rowOf("shot", std::to_string(diameter))["shaftUUID"], id(shaft)) << diameter;
}

TEST_F(Migration1622, OnAnAnimalTheScoreTellsWhichArrowHit) {
    struct Case {
        string roundType;
        Uuid faces, style;
        int score;
        Json arrow;
    };
    // Each animal scoring has its own points for the first, second and third arrow, so 18, 14 and
    // 10 or 21 and 17 tell which one hit. The last three cases each change one thing, the scoring
    // style, the face or the round type, and then the score says nothing about the arrow.
    const Uuid ifaa = faceGroupAnimalIfaaUUID, nfaa = faceGroupAnimalNfaaUUID;
    // clang-format off
    const Case cases[] = {
        {animalRound, ifaa,              scoringStyleAnimalIfaa_UUID, 18, 1},
        {animalRound, ifaa,              scoringStyleAnimalIfaa_UUID, 14, 2},
        {animalRound, ifaa,              scoringStyleAnimalIfaa_UUID, 10, 3},
        {animalRound, nfaa,              scoringStyleAnimalNfaa_UUID, 21, 1},
        {animalRound, nfaa,              scoringStyleAnimalNfaa_UUID, 17, 2},
        {animalRound, nfaa,              scoreStyleZeroToTenXUUID,    10, nullptr},
        {animalRound, faceGroupFitaUUID, scoringStyleAnimalNfaa_UUID, 21, nullptr},
        {practice,    nfaa,              scoringStyleAnimalNfaa_UUID, 21, nullptr},
    };
    // clang-format on
    for (const Case& c : cases)
        putLost(std::to_string(&c - cases), {{"roundTypeUUID", c.roundType},
                                             {"faceGroupUUID", id(c.faces)},
                                             {"scoringStyleUUID", id(c.style)},
                                             {"score", c.score}});
    repair();
    // This has to hold before the loop, because a shot that was not restored reads as null too and
    // would pass for the cases that expect no arrow.
    ASSERT_EQ(count("shot"), std::ssize(cases));
    for (const Case& c : cases)
        EXPECT_EQ(rowOf("shot", std::to_string(&c - cases))["clusterShotNumber"], c.arrow) << &c - cases;
}

}  // namespace
