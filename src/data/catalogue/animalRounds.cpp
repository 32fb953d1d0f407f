/*
 * Builds the round types that are shot at animal faces of four sizes. A round is described by a
 * kind (faces, number of targets, texts) and an age, which selects the distances. `animalRounds`
 * goes through `animalTable`; one `rowOf` makes the round with its single set, and calls the other
 * to make a station from each target. Station identifiers are counted on from `firstTarget`, so
 * the order of the targets decides which identifier a station gets.
 */
#include <array>
#include <span>

#include "data/catalogue/families.h"
#include "data/constants/databaseConstants.h"

namespace catalogue {
namespace {

// Indexes `Faces`, so the order here must be that of the names in `nfaaFaces` and `ifaaFaces`.
enum Size { XLarge, Large, Medium, Small };
using Faces = std::array<std::string_view, 4>;

struct Target {
    std::string_view name;
    Size size;
    Distance from[3];  // several: a walk-up, of which each position counts as a station
};

struct AnimalKind {
    const Faces& faces;
    // Taken from the front of the age's table, so it may not exceed the 11 rows there: `first`
    // beyond the end is undefined. With 10, the last small target drops out.
    std::size_t targetCount;
    std::string_view setName, description;
};

struct AnimalRound {
    Uuid uuid, set, firstTarget;  // `countOn` gives the other targets
    std::string_view name;
    // The table keeps references, so a kind must last as long as `animalTable` does.
    const AnimalKind& kind;
    Age age;
};

// clang-format off

constexpr Faces
    nfaaFaces = {"NFAA Animal XLarge 14.25 x 8.75 in", "NFAA Animal Large 10.25 x 6.75 in",
                 "NFAA Animal Medium 6.75 x 4.25 in",  "NFAA Animal Small 3.375 x 2 in"},
    ifaaFaces = {"IFAA Animal XLarge 14.5 x 9 in",     "IFAA Animal Large 10.5 x 7 in",
                 "IFAA Animal Medium 7 x 4.5 in",      "IFAA Animal Small 3.625 x 2.5 in"};

// Ten targets make 14 stations: the two walk-ups count three each and the other eight one each, 3
// + 3 + 8. The eleventh target makes it 15.
constexpr Target adultTargets[] = {
    {"Longer Walkup @ XL Target",     XLarge, {yards(60, 40), yards(60, 40), yards(60, 40)}},
    {"Shorter Walkup @ Large Target", Large,  {yards(45, 30), yards(45, 30), yards(45, 30)}},
    {"Medium Animal Target #1",       Medium, {yards(35, 20)}},
    {"Medium Animal Target #2",       Medium, {yards(35, 20)}},
    {"Medium Animal Target #3",       Medium, {yards(35, 20)}},
    {"Medium Animal Target #4",       Medium, {yards(35, 20)}},
    {"Small Animal Target #1",        Small,  {yards(20, 10)}},
    {"Small Animal Target #2",        Small,  {yards(20, 10)}},
    {"Small Animal Target #3",        Small,  {yards(20, 10)}},
    {"Small Animal Target #4",        Small,  {yards(20, 10)}},
    {"Small Animal Target #5",        Small,  {yards(20, 10)}},
};
constexpr Target youthTargets[] = {
    {"Front marker of Walkup @ XL Target", XLarge, {40_yd, 40_yd, 40_yd}},
    {"Shorter Walkup @ Large Target",      Large,  {45_yd, 36_yd, 30_yd}},
    {"Medium Animal Target #1",            Medium, {28_yd}},
    {"Medium Animal Target #2",            Medium, {28_yd}},
    {"Medium Animal Target #3",            Medium, {28_yd}},
    {"Medium Animal Target #4",            Medium, {28_yd}},
    {"Small Animal Target #1",             Small,  {15_yd}},
    {"Small Animal Target #2",             Small,  {15_yd}},
    {"Small Animal Target #3",             Small,  {15_yd}},
    {"Small Animal Target #4",             Small,  {15_yd}},
    {"Small Animal Target #5",             Small,  {15_yd}},
};
// The rows agree with the other ages in size and number of positions, so 10 or 11 targets give 14
// or 15 stations here too. That is why the large target lists 20 yards three times.
constexpr Target cubTargets[] = {
    {"30, 25, 20 Walkup @ XL Target", XLarge, {30_yd, 25_yd, 20_yd}},
    {"20 Yards x 3 @ Large Target",   Large,  {20_yd, 20_yd, 20_yd}},
    {"Medium Animal Target #1",       Medium, {20_yd}},
    {"Medium Animal Target #2",       Medium, {15_yd}},
    {"Medium Animal Target #3",       Medium, {15_yd}},
    {"Medium Animal Target #4",       Medium, {10_yd}},
    {"Small Animal Target #1",        Small,  {10_yd}},
    {"Small Animal Target #2",        Small,  {10_yd}},
    {"Small Animal Target #3",        Small,  {10_yd}},
    {"Small Animal Target #4",        Small,  {20_ft}},
    {"Small Animal Target #5",        Small,  {20_ft}},
};
// Indexed by `Age`, so the order must follow that enum.
constexpr std::span<const Target> targetsByAge[] = {adultTargets, youthTargets, cubTargets};

constexpr AnimalKind
    nfaa280 = {nfaaFaces, 10, "14 NFAA Animal Stations", "10-21 NFAA Scoring: Up to 3 Arrows at each of 14 Field Stations."},
    ifaa280 = {ifaaFaces, 10, "14 IFAA Animal Stations", "10-20 IFAA Scoring: Up to 3 Arrows at each of 14 Field Stations."},
    nfaa300 = {nfaaFaces, 11, "15 NFAA Animal Stations", "10-21 NFAA Scoring: Up to 3 Arrows at each of 15 Field Stations."},
    ifaa300 = {ifaaFaces, 11, "15 IFAA Animal Stations", "10-20 IFAA Scoring: Up to 3 Arrows at each of 15 Field Stations."};

// The first targets lie 10 numbers apart in the 280 rounds and 11 in the 300 ones, so that no two
// rounds share a target. The first round has 0x043E to 0x0447, and the next begins at 0x0448.
constexpr AnimalRound animalTable[] = {
    {0x0251_id, 0x021F_id, 0x043E_id, "NFAA Animal 280",               nfaa280, Adult},
    {0x0252_id, 0x0220_id, 0x0448_id, "NFAA Animal 280: Junior/Youth", nfaa280, Youth},
    {0x0253_id, 0x0221_id, 0x0452_id, "NFAA Animal 280: Cub",          nfaa280, Cub},
    {0x0254_id, 0x0222_id, 0x045C_id, "IFAA Animal 280",               ifaa280, Adult},
    {0x0255_id, 0x0223_id, 0x0466_id, "IFAA Animal 280: Junior/Youth", ifaa280, Youth},
    {0x0256_id, 0x0224_id, 0x0470_id, "IFAA Animal 280: Cub",          ifaa280, Cub},
    {0x0257_id, 0x0225_id, 0x047A_id, "NFAA Animal 300",               nfaa300, Adult},
    {0x0258_id, 0x0226_id, 0x0485_id, "NFAA Animal 300: Junior/Youth", nfaa300, Youth},
    {0x0259_id, 0x0227_id, 0x0490_id, "NFAA Animal 300: Cub",          nfaa300, Cub},
    {0x025A_id, 0x0228_id, 0x049B_id, "IFAA Animal 300",               ifaa300, Adult},
    {0x025B_id, 0x0229_id, 0x04A6_id, "IFAA Animal 300: Junior/Youth", ifaa300, Youth},
    {0x025C_id, 0x022A_id, 0x04B1_id, "IFAA Animal 300: Cub",          ifaa300, Cub},
};

// clang-format on

StationRow rowOf(const Target& target, const Faces& faces, const Uuid& uuid) {
    StationRow row{.uuid = uuid,
                   .name = std::string(target.name),
                   .face = faces[target.size],
                   .seconds = secondsAtAStation};
    // Places of `from` that a table row leaves out make no position: a medium target gets one, a
    // walk-up three.
    for (const Distance& distance : target.from)
        if (distance.count > 0) row.positions.push_back({distance, 1, "FIRST_OF_3"});
    // The number of positions decides, not their distances, so the cubs' three times 20 yards is a
    // walk-up as well.
    if (row.positions.size() > 1) row.sequence = "WALKUP";
    return row;
}

RoundRow rowOf(const AnimalRound& round) {
    SetRow set{.uuid = round.set, .name = std::string(round.kind.setName)};
    // The stations already in the set give the offset from `firstTarget`: 0 for the first target
    // and 9 for the tenth, which for "NFAA Animal 280: Cub" is 0x0452 + 9 = 0x045B.
    for (const Target& target : targetsByAge[round.age].first(round.kind.targetCount))
        set.stations.push_back(
            rowOf(target, round.kind.faces, countOn(round.firstTarget, int(set.stations.size()))));
    return {.uuid = round.uuid,
            .name = std::string(round.name),
            .description = std::string(round.kind.description),
            .category = databaseConstants::roundCategoryFieldAnimal,
            .sets = {set}};
}

}  // namespace

std::vector<RoundRow> animalRounds() {
    std::vector<RoundRow> rows;
    for (const AnimalRound& round : animalTable) rows.push_back(rowOf(round));
    return rows;
}

}  // namespace catalogue
