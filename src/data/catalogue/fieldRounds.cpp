/*
 * Builds the field, hunter, expert, international, Lake of the Woods and Flint rounds from
 * constant tables. Station tables go into a `Course` with the name of their faces, one or two
 * courses into a `Kind`, and `rounds` joins a kind with an age and its starting identifiers.
 * `fieldRounds` has `rowOf` expand each entry into sets and stations, the age selecting the column
 * of the station table. Rounds share these tables but count their identifiers by position, so
 * inserting or moving a station row renumbers stations in every round that uses it.
 */
#include <array>
#include <span>

#include "data/catalogue/families.h"
#include "data/catalogue/stationNames.h"
#include "data/constants/databaseConstants.h"

using namespace databaseConstants;

namespace catalogue {
namespace {

using ByAge = std::array<std::string_view, 3>;  // one station, as adults, youths and cubs shoot it

// The stations of one set: a part that several courses can share, then an ending. The spans only
// point to the arrays, so a course can be copied into many kinds without copying its stations.
struct Course {
    std::string_view faces;  // their print names without the size
    // Without an ending, `stations` is the entire course, as in `international10`.
    std::span<const ByAge> stations, lastStations{};
};

// What the rounds for different ages have in common: `field560` serves an adult, a youth and a cub
// round.
struct Kind {
    struct Set {
        std::string_view name;
        Course course;
    };
    std::string_view description;
    // Two at most. A kind with one set leaves the second without a name, and `rowOf` stops at the
    // first nameless entry, so a set that is to be stored needs a name.
    Set sets[2];
    // Given for `lake` alone; the other kinds keep the default.
    Uuid style{};
};

struct FieldRound {
    Uuid uuid, firstSet, firstStation;  // `countOn` gives the others
    std::string_view name;
    // A reference, so the kind must last as long as `rounds`, which the constants below do.
    const Kind& kind;
    // Also the index into a `ByAge`, whose texts must therefore stand in the order of the enum:
    // adults, youths, cubs.
    Age age;
};

// clang-format off

// Field and hunter courses share 13 stations. The last ones depend on whether there are 14 or 15.
constexpr ByAge fieldCore[] = {
    {"4 Shots @ 35cm from 15 Yards",     "4 Shots @ 35cm from 15 Yards",     "4 Shots @ 35cm from 10 Yards"},
    {"4 Shots @ 35cm from 20 Yards",     "4 Shots @ 35cm from 20 Yards",     "4 Shots @ 35cm from 10 Yards"},
    {"4 Shots @ 35cm from 25 Yards",     "4 Shots @ 35cm from 25 Yards",     "4 Shots @ 35cm from 10 Yards"},
    {"4 Shots @ 35cm from 30 Yards",     "4 Shots @ 35cm from 30 Yards",     "4 Shots @ 35cm from 10 Yards"},
    {"4 Shots @ 50cm from 40 Yards",     "4 Shots @ 50cm from 40 Yards",     "4 Shots Fan @ 50cm from 15 Yards"},
    {"4 Shots @ 50cm from 45 Yards",     "4 Shots @ 50cm from 45 Yards",     "4 Shots @ 50cm from 15 Yards"},
    {"4 Shots @ 50cm from 50 Yards",     "4 Shots @ 50cm from 50 Yards",     "4 Shots @ 50cm from 20 Yards"},
    {"4 Shots @ 65cm from 55 Yards",     "4 Shots @ 65cm from 40 Yards",     "4 Shots @ 65cm from 20 Yards"},
    {"4 Shots @ 65cm from 60 Yards",     "4 Shots @ 65cm from 45 Yards",     "4 Shots @ 65cm from 25 Yards"},
    {"4 Shots @ 65cm from 65 Yards",     "4 Shots @ 65cm from 50 Yards",     "4 Shots @ 65cm from 30 Yards"},
    {"4 Shot Fan @ 50cm from 35 Yards",  "4 Shot Fan @ 50cm from 35 Yards",  "4 Shots @ 50cm from 20 Yards"},
    {"Walkup 35F, 30F, 25F, 20F @ 20cm", "Walkup 35F, 30F, 25F, 20F @ 20cm", "4 Shots @ 20cm from 20 Feet"},
    {"Walkup 45, 40, 35, 30 @ 50cm",     "Walkup 45, 40, 35, 30 @ 50cm",     "4 Shots @ 50cm from 20 Yards"},
};
// Makes 13 + 1 = 14 stations with `fieldCore`.
constexpr ByAge fieldOf14[] = {
    {"Walkup 80, 70, 60, 50 @ 65cm", "4 Shots @ 65cm from 50 Yards", "Walkup 30, 25, 20, 15 @ 65cm"},
};
// Makes 13 + 2 = 15. It replaces `fieldOf14` and does not extend it: adults walk up from 65 yards
// here, but from 80 there.
constexpr ByAge fieldOf15[] = {
    {"Walkup 65, 60, 55, 50 @ 65cm", "4 Shots @ 65cm from 50 Yards", "4 Shots @ 65cm from 30 Yards"},
    {"Walkup 30, 25, 20, 15 @ 35cm", "Walkup 30, 25, 20, 15 @ 35cm", "4 Shots @ 35cm from 10 Yards"},
};

// As long as `fieldCore`, so that endings of one and two rows give 14 and 15 stations here too.
// Where adults walk up from 53, 58 or 64 yards, youths have one fixed distance.
constexpr ByAge hunterCore[] = {
    {"4 Shots @ 50cm from 40 Yards",    "4 Shots @ 50cm from 40 Yards",    "4 Shots @ 50cm from 20 Yards"},
    {"4 Shots @ 50cm from 44 Yards",    "4 Shots @ 50cm from 44 Yards",    "4 Shots @ 50cm from 20 Yards"},
    {"4 Shots @ 50cm from 48 Yards",    "4 Shots @ 50cm from 48 Yards",    "4 Shots @ 50cm from 20 Yards"},
    {"4 Shots @ 20cm from 11 Yards",    "4 Shots @ 20cm from 11 Yards",    "4 Shots @ 20cm from 20 Feet"},
    {"Walkup 53, 48, 44, 41 @ 50cm",    "4 Shots @ 50cm from 41 Yards",    "4 Shots @ 50cm from 20 Yards"},
    {"Walkup 58, 53, 48, 45 @ 65cm",    "4 Shots @ 65cm from 45 Yards",    "4 Shots @ 65cm from 25 Yards"},
    {"Walkup 64, 59, 55, 52 @ 65cm",    "4 Shots @ 65cm from 50 Yards",    "4 Shots @ 65cm from 30 Yards"},
    {"Walkup 2 Shots @ 23, 20 @ 35cm",  "Walkup 2 Shots @ 23, 20 @ 35cm",  "4 Shots @ 35cm from 10 Yards"},
    {"Walkup 2 Shots @ 19, 17 @ 35cm",  "Walkup 2 Shots @ 19, 17 @ 35cm",  "4 Shots @ 35cm from 10 Yards"},
    {"Walkup 2 Shots @ 15, 14 @ 35cm",  "Walkup 2 Shots @ 15, 14 @ 35cm",  "4 Shots @ 35cm from 10 Yards"},
    {"4 Shot Fan @ 50cm from 36 Yards", "4 Shot Fan @ 50cm from 36 Yards", "4 Shots @ 50cm from 15 Yards"},
    {"4 Shot Fan @ 35cm from 32 Yards", "4 Shot Fan @ 35cm from 32 Yards", "4 Shot Fan @ 35cm from 15 Yards"},
    {"4 Shot Fan @ 35cm from 28 Yards", "4 Shot Fan @ 35cm from 28 Yards", "4 Shots @ 35cm from 10 Yards"},
};
// The cub text is the same as in `fieldOf14`, while the adults' walk-up covers 70 to 58 yards, not
// 80 to 50.
constexpr ByAge hunterOf14[] = {
    {"Walkup 70, 65, 61, 58 @ 65cm", "4 Shots @ 65cm from 50 Yards", "Walkup 30, 25, 20, 15 @ 65cm"},
};
// Adults shoot the first of these from 58 yards, the last position of the walk-up in `hunterOf14`,
// and get a shorter walk-up as the 15th station.
constexpr ByAge hunterOf15[] = {
    {"4 Shots @ 65cm from 58 Yards", "4 Shots @ 65cm from 50 Yards", "4 Shots @ 65cm from 30 Yards"},
    {"Walkup 32, 28, 24, 20 @ 35cm", "Walkup 32, 28, 24, 20 @ 35cm", "4 Shots @ 35cm from 10 Yards"},
};

// Ten stations with 3 arrows of up to 5 points give 10 x 3 x 5 = 150, and the round with two sets
// 300. For youths the distances go back to 40 yards where the 65cm faces begin, so they end at 50
// yards while adults reach 65.
constexpr ByAge international[] = {
    {"3 Shots @ 35cm from 20 Yards", "3 Shots @ 35cm from 20 Yards", "3 Shots @ 35cm from 10 Yards"},
    {"3 Shots @ 35cm from 25 Yards", "3 Shots @ 35cm from 25 Yards", "3 Shots @ 35cm from 10 Yards"},
    {"3 Shots @ 35cm from 30 Yards", "3 Shots @ 35cm from 30 Yards", "3 Shots @ 35cm from 10 Yards"},
    {"3 Shots @ 50cm from 35 Yards", "3 Shots @ 50cm from 35 Yards", "3 Shots @ 50cm from 15 Yards"},
    {"3 Shots @ 50cm from 40 Yards", "3 Shots @ 50cm from 40 Yards", "3 Shots @ 50cm from 15 Yards"},
    {"3 Shots @ 50cm from 45 Yards", "3 Shots @ 50cm from 45 Yards", "3 Shots @ 50cm from 20 Yards"},
    {"3 Shots @ 50cm from 50 Yards", "3 Shots @ 50cm from 50 Yards", "3 Shots @ 50cm from 20 Yards"},
    {"3 Shots @ 65cm from 55 Yards", "3 Shots @ 65cm from 40 Yards", "3 Shots @ 65cm from 20 Yards"},
    {"3 Shots @ 65cm from 60 Yards", "3 Shots @ 65cm from 45 Yards", "3 Shots @ 65cm from 20 Yards"},
    {"3 Shots @ 65cm from 65 Yards", "3 Shots @ 65cm from 50 Yards", "3 Shots @ 65cm from 25 Yards"},
};

// Adults and youths have the distances of `international`, but faces of 40, 60 and 80cm in place
// of 35, 50 and 65cm. Cubs stand farther back than they do there.
constexpr ByAge lakeOfTheWoods[] = {
    {"3 Shots @ 40cm from 20 Yards", "3 Shots @ 40cm from 20 Yards", "3 Shots @ 40cm from 20 Yards"},
    {"3 Shots @ 40cm from 25 Yards", "3 Shots @ 40cm from 25 Yards", "3 Shots @ 40cm from 20 Yards"},
    {"3 Shots @ 40cm from 30 Yards", "3 Shots @ 40cm from 30 Yards", "3 Shots @ 40cm from 20 Yards"},
    {"3 Shots @ 60cm from 35 Yards", "3 Shots @ 60cm from 35 Yards", "3 Shots @ 60cm from 25 Yards"},
    {"3 Shots @ 60cm from 40 Yards", "3 Shots @ 60cm from 40 Yards", "3 Shots @ 60cm from 25 Yards"},
    {"3 Shots @ 60cm from 45 Yards", "3 Shots @ 60cm from 45 Yards", "3 Shots @ 60cm from 25 Yards"},
    {"3 Shots @ 60cm from 50 Yards", "3 Shots @ 60cm from 50 Yards", "3 Shots @ 60cm from 25 Yards"},
    {"3 Shots @ 80cm from 55 Yards", "3 Shots @ 80cm from 40 Yards", "3 Shots @ 80cm from 30 Yards"},
    {"3 Shots @ 80cm from 60 Yards", "3 Shots @ 80cm from 45 Yards", "3 Shots @ 80cm from 30 Yards"},
    {"3 Shots @ 80cm from 65 Yards", "3 Shots @ 80cm from 50 Yards", "3 Shots @ 80cm from 30 Yards"},
};

// Cubs shoot from the same distances at a larger face: 50cm for 35cm, and 35cm for 20cm. The texts
// for adults and youths are equal, so the round named "Adult/Youth" can use the adult column for
// both.
constexpr ByAge flint[] = {
    {"4 Shots @ 35cm from 25 Yards",       "4 Shots @ 35cm from 25 Yards",       "4 Shots @ 50cm from 25 Yards"},
    {"4 Shots @ 20cm from 20 Feet",        "4 Shots @ 20cm from 20 Feet",        "4 Shots @ 35cm from 20 Feet"},
    {"4 Shots @ 35cm from 30 Yards",       "4 Shots @ 35cm from 30 Yards",       "4 Shots @ 50cm from 30 Yards"},
    {"4 Shots @ 20cm from 15 Yards",       "4 Shots @ 20cm from 15 Yards",       "4 Shots @ 35cm from 15 Yards"},
    {"4 Shots @ 35cm from 20 Yards",       "4 Shots @ 35cm from 20 Yards",       "4 Shots @ 50cm from 20 Yards"},
    {"4 Shots @ 20cm from 10 Yards",       "4 Shots @ 20cm from 10 Yards",       "4 Shots @ 35cm from 10 Yards"},
    {"Walkup 30, 25, 20, 15 Yards @ 35cm", "Walkup 30, 25, 20, 15 Yards @ 35cm", "Walkup 30, 25, 20, 15 Yards @ 50cm"},
};
// Has the adult text alone. The other two columns are empty, so a kind with this table may be
// paired only with `Adult`. The longest distance, 60 feet, is exactly the limit of 20 yards.
constexpr ByAge flintWithin20Yards[] = {
    {"4 Shots @ 35cm from 50 Feet"},
    {"4 Shots @ 20cm from 20 Feet"},
    {"4 Shots @ 35cm from 60 Feet"},
    {"4 Shots @ 20cm from 45 Feet"},
    {"4 Shots @ 35cm from 40 Feet"},
    {"4 Shots @ 20cm from 30 Feet"},
    {"Walkup 60, 50, 40, 30 Feet @ 35cm"},
};

// The expert courses have the stations of the field courses and differ in the faces alone, so a
// change to `fieldCore` reaches the field and the expert rounds of both lengths.
constexpr Course
    field14         = {"NFAA Field",        fieldCore,  fieldOf14},
    field15         = {"NFAA Field",        fieldCore,  fieldOf15},
    expert14        = {"NFAA Expert Field", fieldCore,  fieldOf14},
    expert15        = {"NFAA Expert Field", fieldCore,  fieldOf15},
    hunter14        = {"NFAA Hunter",       hunterCore, hunterOf14},
    hunter15        = {"NFAA Hunter",       hunterCore, hunterOf15},
    international10 = {"NFAA Hunter",       international};

// The texts state the numbers of stations and arrows by hand, so they must be changed together
// with the courses. In `expert560`, 28 stations with 4 arrows of up to 5 points give the 560 of
// its name.
constexpr Kind
    field560         = {"4 Arrows at each of 28 Field Stations in two End-Sets of 14 Stations.",
                        {{"First 14 Field Stations", field14}, {"Second 14 Field Stations", field14}}},
    field280         = {"4 Arrows at each of 14 Field Stations.",
                        {{"14 Field Stations", field14}}},
    field300         = {"4 Arrows at each of 15 Field Stations.",
                        {{"15 Field Stations", field15}}},
    hunter560        = {"4 Arrows at each of 28 Hunter Stations in two End-Sets of 14 Stations.",
                        {{"First 14 Hunter Stations", hunter14}, {"Second 14 Hunter Stations", hunter14}}},
    hunter280        = {"4 Arrows at each of 14 Hunter Stations.",
                        {{"14 Hunter Stations", hunter14}}},
    hunter300        = {"4 Arrows at each of 15 Hunter Stations.",
                        {{"15 Hunter Stations", hunter15}}},
    fieldHunter560   = {"4 Arrows 14 Field Stations and 4 Arrows at 14 Hunter Stations.",
                        {{"First 14 Field Stations", field14}, {"Second 14 Hunter Stations", hunter14}}},
    expert560        = {"1-5 Scoring: 4 Arrows at each of 28 Field Stations in two End-Sets of 14 Stations.",
                        {{"First 14 Field Stations", expert14}, {"Second 14 Field Stations", expert14}}},
    expert300        = {"1-5 Scoring: 4 Arrows at each of 15 Field Stations.",
                        {{"15 Expert Field Stations", expert15}}},
    international150 = {"3 Arrows at each of 10 distances using different size Hunter Faces 3-4-5 Scoring.",
                        {{"3 Arrows at 10 Positions", international10}}},
    international300 = {"2 Units of 3 Arrows at each of 10 distances using different size Hunter Faces 3-4-5 Scoring.",
                        {{"3 Arrows at 10 Positions", international10}, {"3 Arrows at 10 Positions", international10}}},
    lake             = {"10 Stations 3 Arrows each. Shot with FITA Target using 1-5 scoring.",
                        {{"3 Arrows at 10 Positions", {"FITA Full", lakeOfTheWoods}}}, scoreStyleZeroToFiveXUUID},
    flintBowman      = {"7 Stations 4 Arrows each. Shot with NFAA Field face using 3, 4, 5 scoring.",
                        {{"4 Arrows at each of 7 Stations", {"NFAA Field", flint}}}},
    flintBowman20    = {"7 Stations 4 Arrows each. 20 Yard Limit on shot distances. Shot on NFAA Field Face.",
                        {{"4 Arrows at each of 7 Stations", {"NFAA Field", flintWithin20Yards}}}};

// Sets, rounds and stations share one run of numbers: sets 0x01FE to 0x0239, rounds 0x023A to
// 0x0268, stations 0x0269 to 0x0548, with the animal rounds in the gaps. An entry needs as many
// numbers from `firstStation` on as it has stations: the first takes 28, 0x0269 to 0x0284, and the
// second starts at 0x0285. The stations of round 0x0250 are out of line: they start at 0x03D5,
// before those of round 0x024A.
constexpr FieldRound rounds[] = {
    {0x023A_id, 0x01FE_id, 0x0269_id, "NFAA/IFAA Field/Field 560",                 field560,         Adult},
    {0x023B_id, 0x0200_id, 0x0285_id, "NFAA/IFAA Field/Field 280",                 field280,         Adult},
    {0x023C_id, 0x0201_id, 0x0293_id, "NFAA/IFAA Field/Field 560: Junior/Youth",   field560,         Youth},
    {0x023D_id, 0x0203_id, 0x02AF_id, "NFAA/IFAA Field 280: Junior/Youth",         field280,         Youth},
    {0x023E_id, 0x0204_id, 0x02BD_id, "NFAA/IFAA Field/Field 560: Cub",            field560,         Cub},
    {0x023F_id, 0x0206_id, 0x02D9_id, "NFAA/IFAA Field 280: Cub",                  field280,         Cub},
    {0x0240_id, 0x0207_id, 0x02E7_id, "NFAA/IFAA Hunter/Hunter 560",               hunter560,        Adult},
    {0x0241_id, 0x0209_id, 0x0303_id, "NFAA/IFAA Hunter 280",                      hunter280,        Adult},
    {0x0242_id, 0x020A_id, 0x0311_id, "NFAA/IFAA Hunter/Hunter 560: Junior/Youth", hunter560,        Youth},
    {0x0243_id, 0x020C_id, 0x032D_id, "NFAA/IFAA Hunter 280: Junior/Youth",        hunter280,        Youth},
    {0x0244_id, 0x020D_id, 0x033B_id, "NFAA/IFAA Hunter/Hunter 560: Cub",          hunter560,        Cub},
    {0x0245_id, 0x020F_id, 0x0357_id, "NFAA/IFAA Hunter 280: Cub",                 hunter280,        Cub},
    {0x0246_id, 0x0210_id, 0x0365_id, "NFAA/IFAA Field/Hunter 560",                fieldHunter560,   Adult},
    {0x0247_id, 0x0212_id, 0x0381_id, "NFAA/IFAA Field/Hunter 560: Junior/Youth",  fieldHunter560,   Youth},
    {0x0248_id, 0x0214_id, 0x039D_id, "NFAA/IFAA Field/Hunter 560: Cub",           fieldHunter560,   Cub},
    {0x0249_id, 0x0216_id, 0x03B9_id, "NFAA/IFAA Expert Field Only 560",           expert560,        Adult},
    {0x024A_id, 0x0218_id, 0x03E4_id, "NFAA/IFAA Field 300",                       field300,         Adult},
    {0x024B_id, 0x0219_id, 0x03F3_id, "NFAA/IFAA Field 300: Junior/Youth",         field300,         Youth},
    {0x024C_id, 0x021A_id, 0x0402_id, "NFAA/IFAA Field 300: Cub",                  field300,         Cub},
    {0x024D_id, 0x021B_id, 0x0411_id, "NFAA/IFAA Hunter 300",                      hunter300,        Adult},
    {0x024E_id, 0x021C_id, 0x0420_id, "NFAA/IFAA Hunter 300: Junior/Youth",        hunter300,        Youth},
    {0x024F_id, 0x021D_id, 0x042F_id, "NFAA/IFAA Hunter 300: Cub",                 hunter300,        Cub},
    {0x0250_id, 0x021E_id, 0x03D5_id, "NFAA/IFAA Expert Field 300",                expert300,        Adult},
    {0x025D_id, 0x022B_id, 0x04BC_id, "IFAA/NFAA International 150",               international150, Adult},
    {0x025E_id, 0x022C_id, 0x04C6_id, "IFAA/NFAA International 150: Junior/Youth", international150, Youth},
    {0x025F_id, 0x022D_id, 0x04D0_id, "IFAA/NFAA International 150: Cub",          international150, Cub},
    {0x0260_id, 0x022E_id, 0x04DA_id, "IFAA/NFAA International 300",               international300, Adult},
    {0x0261_id, 0x0230_id, 0x04EE_id, "IFAA/NFAA International 300: Junior/Youth", international300, Youth},
    {0x0262_id, 0x0232_id, 0x0502_id, "IFAA/NFAA International 300: Cub",          international300, Cub},
    {0x0263_id, 0x0234_id, 0x0516_id, "NFAA Lake of the Woods",                    lake,             Adult},
    {0x0264_id, 0x0235_id, 0x0520_id, "NFAA Lake of the Woods: Junior/Youth",      lake,             Youth},
    {0x0265_id, 0x0236_id, 0x052A_id, "NFAA Lake of the Woods: Cub",               lake,             Cub},
    {0x0266_id, 0x0237_id, 0x0534_id, "Flint Bowman Indoor Round: Adult/Youth",    flintBowman,      Adult},
    {0x0267_id, 0x0238_id, 0x053B_id, "Flint Bowman Indoor Round: Cub",            flintBowman,      Cub},
    {0x0268_id, 0x0239_id, 0x0542_id, "Flint Bowman 20 Yard Indoor Round",         flintBowman20,    Adult},
};

// clang-format on

RoundRow rowOf(const FieldRound& round) {
    RoundRow row{.uuid = round.uuid,
                 .name = std::string(round.name),
                 .description = std::string(round.kind.description),
                 .category = roundCategoryField,
                 .style = round.kind.style};
    // Runs on through both sets and does not restart with the second. In "NFAA/IFAA Field/Hunter
    // 560" the field stations have the offsets 0 to 13, and the hunter stations begin at 0x0365 +
    // 14 = 0x0373.
    int stationCount = 0;
    for (const auto& [name, course] : round.kind.sets) {
        // For a kind with one set, the second pass ends here.
        if (name.empty()) break;
        // The sets already in `row` give the offset, so this one must not be appended before its
        // identifier is made: the first round gets 0x01FE and then 0x01FF.
        SetRow set{.uuid = countOn(round.firstSet, int(row.sets.size())), .name = std::string(name)};
        // The ending comes second, so its stations take the highest numbers of the set. An empty
        // ending adds no station and uses up no number.
        for (const auto stations : {course.stations, course.lastStations})
            for (const ByAge& station : stations)
                set.stations.push_back(stationNamed(station[round.age], course.faces,
                                                    countOn(round.firstStation, stationCount++)));
        row.sets.push_back(std::move(set));
    }
    return row;
}

}  // namespace

std::vector<RoundRow> fieldRounds() {
    std::vector<RoundRow> rows;
    // Keeps the order of `rounds`, which rises by round identifier but leaves out 0x0251 to
    // 0x025C, the numbers of the animal rounds.
    for (const FieldRound& round : rounds) rows.push_back(rowOf(round));
    return rows;
}

}  // namespace catalogue
