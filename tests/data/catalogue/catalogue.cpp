/*
 * Reads the catalogue of rounds back from an OldDatabase and holds it against expected numbers,
 * counts and sample rows. The tests go down the tree of tables: a roundType has sets, a set may
 * have stations in roundEnd, and a station may have positions in roundArrow. Whole-table checks
 * catch missing or doubled rows, while the samples check that each column got its value. Rows come
 * back as one text per row, with columns joined by "|" and SQL nulls as "NULL". The last test
 * needs no database and only parses station names.
 */
#include "data/OldDatabase.h"
#include "data/catalogue/stationNames.h"
#include "data/constants/databaseConstants.h"

using namespace catalogue;
using testing::ElementsAre, testing::ElementsAreArray;

namespace {

// The SQL fragment names distanceUUID and faceUUID without a table, so it fits a query on roundSet
// as well as one on roundEnd. It yields two columns and has no comma at either end; the query
// around it must supply both.
struct Catalogue : testing::Test {
    // A set or a station: "18 Meters|FITA Full 40cm".
    static constexpr std::string_view distanceAndFace = R"(
        (SELECT unitCount || ' ' || unitType FROM distance WHERE uuid=distanceUUID),
        (SELECT printname FROM face WHERE uuid=faceUUID))";

    // GoogleTest builds the fixture anew for each test, so no test sees rows that another has
    // changed.
    OldDatabase old{1.0};
};

}  // namespace

// Databases in the field and later migration steps know the rows by these digits.
TEST_F(Catalogue, NumbersItsRowsWithoutGapOrOverlap) {
    // Counts in hexadecimal from 0x0001 to 0x054A, which is 1354 numbers, and leaves out 0x0549,
    // so 1353 rows are expected. A row added to the catalogue needs the upper bound moved, and a
    // number that is given up needs an exception like this one.
    std::vector<Uuid> expected;
    for (int number = 0x0001; number <= 0x054A; ++number)
        if (number != 0x0549) expected.push_back(countOn(0x0000_id, number));

    // UNION ALL keeps duplicates, so a number used in two tables comes out twice and breaks the
    // equality; a plain UNION would hide it. The LIKE leaves out rows whose identifier has another
    // form, such as the round type 10001.
    EXPECT_EQ(
        db().all<Uuid>(R"(SELECT uuid FROM (SELECT uuid FROM roundType UNION ALL SELECT uuid FROM roundSet
                                UNION ALL SELECT uuid FROM roundEnd) WHERE uuid LIKE '518D3440-%' ORDER BY uuid)"),
        expected);
    // The digits begin at character 10, after the eight of the first group and a hyphen. From 0269
    // to 0548 there are 736 numbers, as many as the 610 and 126 stations that the next test
    // counts.
    EXPECT_THAT(old.rows("SELECT substr(min(uuid), 10, 4), substr(max(uuid), 10, 4) FROM roundEnd"),
                ElementsAre("0269|0548"));
}

TEST_F(Catalogue, HasAllRoundsOfEachFamily) {
    // The left joins keep families without stations, and even Hidden, whose one type has no set.
    // Each join repeats the rows above it, so types, sets and stations are counted as DISTINCT;
    // positions are the last link and need no such care. Ordering by the smallest rowid lists the
    // families as they were inserted.
    EXPECT_THAT(old.rows(R"(
        SELECT category.name, count(DISTINCT type.uuid), count(DISTINCT roundSet.uuid),
               count(DISTINCT roundEnd.uuid), count(roundArrow.uuid)
        FROM roundType type JOIN roundCategory category ON category.uuid=roundCategoryUUID
        LEFT JOIN roundSet ON roundTypeUUID=type.uuid LEFT JOIN roundEnd ON roundSetUUID=roundSet.uuid
        LEFT JOIN roundArrow ON roundEndUUID=roundEnd.uuid GROUP BY 1 ORDER BY min(type.rowid))"),
                ElementsAre("Indoor|16|18|0|0", "FITA|32|107|0|0", "Metric|23|65|0|0", "Imperial|33|80|0|0",
                            "Aussie|24|64|0|0", "Nfaa Target|12|36|0|0", "Field|35|48|610|336",
                            "Field Animal|12|12|126|174", "Hidden|1|0|0|0", "Custom Target|1|1|0|0"));
}

TEST_F(Catalogue, StoresRoundTypes) {
    struct Case {
        std::string_view name, stored;  // face group, style, description
    };
    // The subqueries give NULL where a round has no face group or style, so a lost reference would
    // show up here too. Style names are cut to eight characters: "Imperial" just fits, while "5
    // Ring S" is only the beginning of a name.
    for (const Case& c : std::initializer_list<Case>{
             // clang-format off
             {"Imperial: Worcester", "Worcester|NULL|60 Arrows at 20 Yards. 12 Ends of 5 Arrows in 3 minutes."},
             {"FITA Men Senior",     "FITA Target|NULL|Shoot 6 Ends of 6 Arrows in 4 minutes per End at each of 90, 70, 50 and 30 Meters."},
             {"Metric I",            "FITA Target|NULL|Shoot 6 Ends of 6 Arrows at each of 70, 60, 50 and 30 Meters, given 4 minutes per end."},
             {"Imperial: York",      "FITA Target|Imperial|6 doz. at 100 Yards, 4 doz. at 80 Yards and 2 doz. at 60 yards. Ends of 6 Arrows in 4 minutes."},
             {"Aussie: Drake",       "FITA Target|NULL|90 Arrows at 30 Meters on 80cm Face"},
             {"NFAA/American 810",   "FITA Target|Imperial|30 Arrows at each of 60, 50 and 40 Yards. 5-Zone Scoring"},
             {"NFAA/IFAA Hunter 280", "NFAA Field|NULL|4 Arrows at each of 14 Hunter Stations."},
             {"NFAA Lake of the Woods", "FITA Target|5 Ring S|10 Stations 3 Arrows each. Shot with FITA Target using 1-5 scoring."},
             {"Practice Session",    "NULL|NULL|Configure to suit your needs."},
             // clang-format on
         })
        EXPECT_THAT(old.rows(R"(SELECT (SELECT name FROM faceGroup WHERE uuid=faceGroupUUID),
                                       (SELECT substr(name, 1, 8) FROM scoringStyle WHERE uuid=defaultScoringStyleUUID),
                                       description FROM roundType WHERE name=:name)",
                             {{"name", c.name}}),
                    ElementsAre(c.stored));
    // Sets point to their round by identifier, and that need not be a numbered one: the set 0x054A
    // belongs to the type "10001".
    EXPECT_THAT(old.rows("SELECT roundTypeUUID FROM roundSet WHERE uuid IN (:first, :sample) ORDER BY uuid",
                         {{"first", 0x0042_id}, {"sample", 0x054A_id}}),
                ElementsAre(databaseConstants::defaultRoundUUID.text(), "10001"));
}

TEST_F(Catalogue, StoresSets) {
    struct Case {
        Uuid set;
        std::string_view stored;
    };
    // After the two names come distance, face, arrows per end, ends and seconds per end. Arrows
    // times ends give the number in the set's name, as 3 * 20 = 60 for the first case. The
    // distance is compared apart from the name because the two can differ: Vegas 300 says 18
    // Meters and is stored with 20 Yards. A set made of stations, like 0x0211, has NULL in all
    // five columns.
    for (const Case& c : std::initializer_list<Case>{
             // clang-format off
             {0x0009_id, "FITA Combined|60 Arrows at 18 Meters|18 Meters|FITA Full 40cm|3|20|120"},
             {0x0013_id, "Vegas 300|30 Arrows at 18 Meters|20 Yards|FITA Vegas 3-Spot|3|10|120"},
             {0x00AC_id, "FITA Compound Individual|15 Arrows at 50 Meters|50 Meters|FITA 6 Ring 80cm|3|5|240"},
             {0x00ED_id, "Long Metric III|36 Arrows at 40 Meters|50 Meters|FITA Full 122cm|6|6|240"},
             {0x0107_id, "Imperial: York|48 Arrows at 80 Yards|80 Yards|FITA Full 122cm|6|8|240"},
             {0x017F_id, "Aussie: Intermediate|36 Arrows at 25 Meters|25 Meters|FITA Full 80cm|6|6|240"},
             {0x01FB_id, "NFAA 600 Classic/Dakota: Cub|20 Arrows at 10 Meters|10 Yards|FITA Full 92cm|5|4|240"},
             {0x0211_id, "NFAA/IFAA Field/Hunter 560|Second 14 Hunter Stations|NULL|NULL|NULL|NULL|NULL"},
             {0x054A_id, "Indoor 6 Arrow Practice|60 Arrows at 18 Meters|18 Meters|FITA Full 40cm|6|10|240"},
             // clang-format on
         })
        EXPECT_THAT(old.rows("SELECT (SELECT name FROM roundType WHERE uuid=roundTypeUUID), name, " +
                                 std::string(distanceAndFace) +
                                 ", arrowsPerEnd, endsInSet, secondsPerEnd FROM roundSet WHERE uuid=:set",
                             {{"set", c.set}}),
                    ElementsAre(c.stored));
}

// With one of each form that the name of a field station can have.
TEST_F(Catalogue, StoresStationsWithTheirPositions) {
    struct Case {
        Uuid station;
        std::string_view stored;
        std::vector<std::string_view> positions{};
    };
    // The first column is the number of the station's set. A station shot from one distance holds
    // it itself and has no positions. A walk-up has NULL for distance and arrows, since each
    // position carries its own: "2|23|Yards" means two shots from 23 yards. Station 0x04BB shows
    // that a Single Position may be stored this way as well.
    for (const Case& c : std::initializer_list<Case>{
             // clang-format off
             {0x0269_id, "01FE|15 Yards|NFAA Field 35cm|4|Single Position"},
             {0x0273_id, "01FE|35 Yards|NFAA Field 50cm|4|Multi-Position Fan"},
             {0x0274_id, "01FE|NULL|NFAA Field 20cm|NULL|Walk Up",        {"1|35|Feet", "1|30|Feet", "1|25|Feet", "1|20|Feet"}},
             {0x02C1_id, "0204|15 Yards|NFAA Field 50cm|4|Multi-Position Fan"},
             {0x02EE_id, "0207|NULL|NFAA Hunter 35cm|NULL|Walk Up",       {"2|23|Yards", "2|20|Yards"}},
             {0x03E2_id, "021E|NULL|NFAA Expert Field 65cm|NULL|Walk Up", {"1|65|Yards", "1|60|Yards", "1|55|Yards", "1|50|Yards"}},
             {0x0515_id, "0233|25 Yards|NFAA Hunter 65cm|3|Single Position"},
             {0x0527_id, "0235|40 Yards|FITA Full 80cm|3|Single Position"},
             {0x053C_id, "0238|20 Feet|NFAA Field 35cm|4|Single Position"},
             {0x0548_id, "0239|NULL|NFAA Field 35cm|NULL|Walk Up",        {"1|60|Feet", "1|50|Feet", "1|40|Feet", "1|30|Feet"}},
             {0x043E_id, "021F|NULL|NFAA Animal XLarge 14.25 x 8.75 in|NULL|Walk Up",       {"1|60-40|Yards", "1|60-40|Yards", "1|60-40|Yards"}},
             {0x04BB_id, "022A|NULL|IFAA Animal Small 3.625 x 2.5 in|NULL|Single Position", {"1|20|Feet"}},
             // clang-format on
         }) {
        // Names the station in the message when either of the two checks below fails.
        SCOPED_TRACE(c.station.text());
        EXPECT_THAT(old.rows("SELECT substr(roundSetUUID, 10, 4), " + std::string(distanceAndFace) + R"(,
                                 arrowsPerEnd, (SELECT name FROM shotSequenceType WHERE uuid=shotSequenceTypeUUID)
                             FROM roundEnd WHERE uuid=:station)",
                             {{"station", c.station}}),
                    ElementsAre(c.stored));
        // In SQLite, joining text with NULL gives NULL, so COALESCE falls back to unitCount unless
        // both ends of a range are set, as in "60-40". The rowid keeps the positions in the order
        // of their insertion. For a case without positions the empty list demands that there are
        // no rows.
        EXPECT_THAT(
            old.rows(R"(SELECT shotCount, COALESCE(unitCountHigh || '-' || unitCountLow, unitCount), unitType
                                FROM roundArrow JOIN distance ON distance.uuid=distanceUUID
                                WHERE roundEndUUID=:station ORDER BY roundArrow.rowid)",
                     {{"station", c.station}}),
            ElementsAreArray(c.positions));
    }
    // The same 174 as the positions of the Field Animal family in the count above.
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM roundArrow WHERE shotTypeUUID=:type",
                              {{"type", databaseConstants::shotType123UUID}}),
              174);
}

// The names are odd in different ways: Meters as the unit, no face size, a single walk-up
// distance, and no comma between 40 and 35. Each must throw rather than give a station with wrong
// values.
TEST(StationNames, AMistypedOneIsRefused) {
    for (const char* name : {"4 Shots @ 35cm from 15 Meters", "4 Shots from 15 Yards", "Walkup 45 @ 50cm",
                             "Walkup 45, 40 35, 30 @ 50cm"})
        EXPECT_THROW(stationNamed(name, "NFAA Field", 0x0001_id), Error) << name;
}
