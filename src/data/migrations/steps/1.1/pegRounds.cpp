// The FITA field rounds of version 1.1. Every target has a peg of each colour to shoot from; the red one is
// farthest away.

#include <array>

#include "data/XLogicDatabase.h"
#include "data/catalogue/rounds.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/steps/1.1/dbMigration1100.h"

using data::replaceRows;

namespace {

using namespace catalogue;
using namespace databaseConstants;
using std::string, std::to_string;

// 0x2'0101_peg is "518D3442-0101-8BD4-B1B6-B62A68750E2C".
consteval Uuid operator""_peg(unsigned long long digits) {
    // The loop places the lowest hexadecimal digit first and works leftwards, passing over place
    // 8, the hyphen. In 0x2'0101 the digits 1, 0, 1, 0 go to places 12 to 9 and the 2 goes to
    // place 7, the end of the first group. A number of more than five digits would lose its upper
    // ones without an error.
    char text[] = "518D3440-0000-8BD4-B1B6-B62A68750E2C";
    for (const int place : {12, 11, 10, 9, 7}) {
        text[place] = "0123456789ABCDEF"[digits % 16];
        digits /= 16;
    }
    return text;
}

// Distances are found by identifier, since an archer may have made an older one with the same value.
struct Range {
    Uuid uuid;
    int nearest, farthest;  // metres
};

struct Pegs {
    struct AtFace {
        int cm;
        Range unmarked;
        std::array<int, 3> marked;  // metres
    };

    std::string_view colour;
    Uuid category;
    // The order counts: stationsOf numbers the stations by their place in this list, so moving a
    // face would give its stations other identifiers.
    std::array<AtFace, 4> faces;
};

enum Course { Unmarked, Marked };

// Twelve targets.
struct PegSet {
    Uuid uuid;
    Course course;
    // The other stations count on from here: four in an unmarked set, twelve in a marked one. The
    // second unmarked set of a 24-target round therefore begins at 0x2'0106, after 0x2'0102 to
    // 0x2'0105.
    Uuid firstStation;
};

struct PegRound {
    // A round with one set compares that set with itself and so is not mixed. There must be at
    // least one set, as front() and back() are undefined on an empty vector.
    bool isMixed() const { return sets.front().course != sets.back().course; }

    Uuid uuid;
    std::string_view name;
    const Pegs& pegs;
    std::vector<PegSet> sets;
};

// clang-format off
constexpr Uuid distance5MetersUUID = 0x1'1000_peg;
// Colours share these ranges: from10to15 serves the red pegs at the 20 cm face and the yellow ones
// at the 40 cm face. A change here reaches several rounds, and addPegDistances has to write the
// same limits to the table.
constexpr Range
    from5to10  {0x1'1001_peg,  5, 10},
    from10to15 {0x1'1002_peg, 10, 15},
    from10to20 {0x1'1003_peg, 10, 20},
    from15to25 {0x1'1004_peg, 15, 25},
    from15to30 {0x1'1005_peg, 15, 30},
    from20to35 {0x1'1006_peg, 20, 35},
    from30to45 {0x1'1007_peg, 30, 45},
    from35to55 {0x1'1008_peg, 35, 55};

constexpr Pegs red{"Red", roundCategoryFitaFieldRedPegs, {{
    {20, from10to15, {10, 15, 20}},
    {40, from15to25, {20, 25, 30}},
    {60, from20to35, {35, 40, 45}},
    {80, from35to55, {50, 55, 60}}}}};

constexpr Pegs blue{"Blue", roundCategoryFitaFieldBluePegs, {{
    {20, from5to10,  { 5, 10, 15}},
    {40, from10to20, {15, 20, 25}},
    {60, from15to30, {30, 35, 40}},
    {80, from30to45, {40, 45, 50}}}}};

constexpr Pegs yellow{"Yellow", roundCategoryFitaFieldYellowPegs, {{
    {20, from5to10,  { 5, 10, 15}},
    {40, from10to15, {10, 15, 20}},
    {60, from15to25, {20, 25, 30}},
    {80, from20to35, {35, 40, 45}}}}};

// Identifiers have to be written out, as they follow no single pattern: the unmarked set 0x4'0401
// has its stations from 0x4'0102 on, but the marked set 0x5'0401 from 0x5'0402 on.
std::vector<PegRound> pegRounds() { return {
    {0x1'0100_peg, "FITA Field Unmarked 12: Red Pegs", red,
     {{0x1'0101_peg, Unmarked, 0x1'0102_peg}}},
    {0x2'0100_peg, "FITA Field Unmarked 24: Red Pegs", red,
     {{0x2'0101_peg, Unmarked, 0x2'0102_peg}, {0x2'1101_peg, Unmarked, 0x2'0106_peg}}},
    {0x1'0200_peg, "FITA Field Unmarked 12: Blue Pegs", blue,
     {{0x1'0201_peg, Unmarked, 0x1'0202_peg}}},
    {0x2'0200_peg, "FITA Field Unmarked 24: Blue Pegs", blue,
     {{0x2'0201_peg, Unmarked, 0x2'0202_peg}, {0x2'1201_peg, Unmarked, 0x2'0206_peg}}},
    {0x1'0300_peg, "FITA Field Unmarked 12: Yellow Pegs", yellow,
     {{0x1'0301_peg, Unmarked, 0x1'0302_peg}}},
    {0x2'0300_peg, "FITA Field Unmarked 24: Yellow Pegs", yellow,
     {{0x2'0301_peg, Unmarked, 0x2'0302_peg}, {0x2'1301_peg, Unmarked, 0x2'0306_peg}}},
    {0x1'0400_peg, "FITA Field Marked 12: Red Pegs", red,
     {{0x1'0401_peg, Marked, 0x1'0402_peg}}},
    {0x2'0400_peg, "FITA Field Marked 24: Red Pegs", red,
     {{0x2'0401_peg, Marked, 0x2'0402_peg}, {0x3'0401_peg, Marked, 0x3'0402_peg}}},
    {0x1'0500_peg, "FITA Field Marked 12: Blue Pegs", blue,
     {{0x1'0501_peg, Marked, 0x1'0502_peg}}},
    {0x2'0500_peg, "FITA Field Marked 24: Blue Pegs", blue,
     {{0x2'0501_peg, Marked, 0x2'0502_peg}, {0x3'0501_peg, Marked, 0x3'0502_peg}}},
    {0x1'0600_peg, "FITA Field Marked 12: Yellow Pegs", yellow,
     {{0x1'0601_peg, Marked, 0x1'0602_peg}}},
    {0x2'0600_peg, "FITA Field Marked 24: Yellow Pegs", yellow,
     {{0x2'0601_peg, Marked, 0x2'0602_peg}, {0x3'0601_peg, Marked, 0x3'0602_peg}}},
    {0x4'0400_peg, "FITA Field 12 Unmarked / 12 Marked: Red Pegs", red,
     {{0x4'0401_peg, Unmarked, 0x4'0102_peg}, {0x5'0401_peg, Marked, 0x5'0402_peg}}},
    {0x4'0500_peg, "FITA Field 12 Unmarked / 12 Marked: Blue Pegs", blue,
     {{0x4'0501_peg, Unmarked, 0x4'0202_peg}, {0x5'0501_peg, Marked, 0x5'0502_peg}}},
    {0x4'0600_peg, "FITA Field 12 Unmarked / 12 Marked: Yellow Pegs", yellow,
     {{0x4'0601_peg, Unmarked, 0x4'0302_peg}, {0x5'0601_peg, Marked, 0x5'0602_peg}}},
};}
// clang-format on

// An unmarked set has one station for each face size, from which the archer chooses for each end.
std::vector<StationRow> stationsOf(const PegSet& set, const Pegs& pegs) {
    std::vector<StationRow> stations;
    for (const Pegs::AtFace& face : pegs.faces) {
        // The number of stations so far is the offset of the new one, so the first gets
        // firstStation itself. The size serves twice: 20 gives both "@ 20cm Face" in the name and
        // the face "FITA Field 20cm".
        const auto add = [&](const string& words, Distance distance) {
            const string size = to_string(face.cm) + "cm";
            stations.push_back({countOn(set.firstStation, int(stations.size())),
                                words + " Meter @ " + size + " Face", distance, "FITA Field " + size});
        };
        if (set.course == Unmarked) {
            const Range& range = face.unmarked;
            add("Unmarked " + to_string(range.nearest) + "-" + to_string(range.farthest), range.uuid);
        } else {
            // The 5 metre row is added by addPegDistances and goes by its own identifier; the
            // other distances go through meters(). The 40 cm face of the red pegs gives "Marked 20
            // Meter @ 40cm Face", then the same for 25 and 30.
            for (const int metres : face.marked)
                add("Marked " + to_string(metres), metres == 5 ? distance5MetersUUID : meters(metres));
        }
    }
    return stations;
}

string wordFor(Course course) {
    return course == Marked ? "Marked" : "Unmarked";
}

// The mixed rounds have two mistakes that are in every database: their unmarked targets have the
// ranges of the red pegs for all colours, and their marked set has a number of ends (until version 1.4).
SetRow rowOf(const PegSet& set, const PegRound& round) {
    // The four stations of an unmarked set do not tell how many ends it has, so 12 is stated. A
    // round that is marked throughout leaves the number empty and has twelve stations instead.
    const bool isUnmarked = set.course == Unmarked;
    return {.uuid = set.uuid,
            .arrows = 3,
            .ends = isUnmarked || round.isMixed() ? std::optional(12) : std::nullopt,
            .seconds = 120,
            .name = "12 FITA Field: " + wordFor(set.course) + " " + string(round.pegs.colour),
            .stations = stationsOf(set, isUnmarked && round.isMixed() ? red : round.pegs)};
}

string descriptionOf(const PegRound& round) {
    if (round.isMixed())
        return "Shoot 3 Arrows @ 12 Marked and 12 Unmarked using the " + string(round.pegs.colour) + " Pegs";
    // The round is not mixed, so its first set speaks for the whole. Two sets give 12 * 2 = 24
    // targets.
    return "Shoot 3 Arrows " + to_string(12 * round.sets.size()) + " Targets @ " +
           wordFor(round.sets.front().course) + " Distances";
}

RoundRow rowOf(const PegRound& round) {
    RoundRow row{.uuid = round.uuid,
                 .name = string(round.name),
                 .description = descriptionOf(round),
                 .category = round.pegs.category,
                 .style = scoreStyle123456_UUID};
    for (const PegSet& set : round.sets) row.sets.push_back(rowOf(set, round));
    return row;
}

// Ends go first, then sets, then the round, so that a failure on the way leaves no row pointing to
// a deleted one.
void deleteWhatIsThereOf(const PegRound& round) {
    const std::string_view error = dbMigration1100::newRowErrors.deleting;
    for (const PegSet& set : round.sets)
        db().run("DELETE FROM roundEnd WHERE roundSetUUID = :set", {{"set", set.uuid}}, error);
    db().run("DELETE FROM roundSet WHERE roundTypeUUID = :round; DELETE FROM roundType WHERE uuid = :round",
             {{"round", round.uuid}}, error);
}

}  // namespace

// Unlike the ranges in yards, these have the smaller number in `unitCountHigh`.
void dbMigration1100::addPegDistances() {
    // The first number of a range lies near its middle and is written by hand, not worked out: 7
    // for 5 to 10, 23 for 15 to 30. A fixed distance has only that number and leaves both limits
    // null.
    constexpr auto null = std::nullopt;
    const Uuid fixed = distanceTypeFixedUUID, variable = distanceTypeVariableUUID;
    // clang-format off
    replaceRows("distance", "uuid, unitCount, unitCountHigh, unitCountLow, unitType, distanceTypeUUID", {
        {from5to10.uuid,      7,  5,    10,   "Meters", variable},
        {from10to15.uuid,     12, 10,   15,   "Meters", variable},
        {from10to20.uuid,     15, 10,   20,   "Meters", variable},
        {from15to25.uuid,     20, 15,   25,   "Meters", variable},
        {from15to30.uuid,     23, 15,   30,   "Meters", variable},
        {from20to35.uuid,     27, 20,   35,   "Meters", variable},
        {from30to45.uuid,     37, 30,   45,   "Meters", variable},
        {from35to55.uuid,     45, 35,   55,   "Meters", variable},
        {distance5MetersUUID, 5,  null, null, "Meters", fixed},
    }, newRowErrors);
    // clang-format on
}

void dbMigration1100::addPegRounds() {
    std::vector<RoundRow> rows;
    for (const PegRound& round : pegRounds()) {
        // The old rows have to go before insertRounds writes new ones under the same identifiers.
        deleteWhatIsThereOf(round);
        rows.push_back(rowOf(round));
    }
    insertRounds(rows);
}
