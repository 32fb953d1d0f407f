// The first stations of an animal round are shot from three positions. Each position becomes a station of its
// own, in the catalogue and in the rounds that were shot.

#include <array>
#include <map>

#include "data/XLogicDatabase.h"
#include "data/catalogue/rounds.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/change.h"
#include "data/migrations/steps.h"

using data::insertRows;
using data::numberRows;
using data::setByKey;
using catalogue::operator""_id;
using namespace databaseConstants;
using std::string, std::string_view;

namespace {

// Splits each three-position station of the table below into three stations, first in the
// catalogue and then in the ends shot there, and adds a scoring style for IBO faces. Both halves
// work alike: they list the arrows by rowid, leave the first where it is, and move the second and
// third to new rows. The old identifier lives on as the first position, so what refers to it stays
// valid. A separate step, migration1513, numbers the arrows of walk-up ends.
constexpr string_view failure = "unable to insert 1.512 patch: {code}";

// clang-format off
using Names = std::array<string_view, 3>;
// The place in the array is the position: the first name goes to the station that stays, the
// others to `second` and `third`. In `cub` the three names differ in distance, not in number.
constexpr Names
    longer {"Longer Walkup @ XL Target #1",     "Longer Walkup @ XL Target #2",     "Longer Walkup @ XL Target #3"},
    shorter{"Shorter Walkup @ Large Target #1", "Shorter Walkup @ Large Target #2", "Shorter Walkup @ Large Target #3"},
    youth  {"Walkup @ XL Target #1",            "Walkup @ XL Target #2",            "Walkup @ XL Target #3"},
    cub    {"Walkup From 30 @ XL Target",       "Walkup From 25 @ XL Target",       "Walkup From 20 @ XL Target"};

// One station to split. Its identifier finds both the catalogue row and the ends shot there. The
// two new identifiers are fixed, so each database gets the same ones for the same position.
struct Split {
    Uuid station;  // stays, as the first position
    Names names;
    Uuid second, third;
};
// Within each group of five the names come in the same order: longer, shorter, youth, shorter,
// cub.
constexpr Split roundEnds[] = {  // five each: NFAA 280, IFAA 280, NFAA 300, IFAA 300
    {0x043E_id, longer,  "5381FB35-D323-9FE4-1D50-AE7153640A3B", "5381FBBB-7368-E024-95B4-DABF4B6A499F"},
    {0x043F_id, shorter, "5381FB35-6829-90C4-7587-CAD5AA02F866", "5381FBBB-0238-EA34-19B1-C8C4B263ED57"},
    {0x0448_id, youth,   "5381FB35-8A6A-6974-657F-9E0A226D1D02", "5381FBBB-9177-55B4-11E2-EB5DC22B13FE"},
    {0x0449_id, shorter, "5381FB35-5807-5954-55F6-98E317BA06E5", "5381FBBB-7A78-8484-B198-96A97386FA00"},
    {0x0452_id, cub,     "5381FB35-3204-A6A4-7175-9CD94C82B232", "5381FBBB-DB6B-7CC4-65C3-FB7DD90D2DE8"},
    {0x045C_id, longer,  "5381FB35-8B86-15F4-7D0A-F5EE306E34AB", "5381FBBB-8FA2-F294-512F-9D20794352E4"},
    {0x045D_id, shorter, "5381FB35-E0B9-A744-012F-9EEC15EDB2A9", "5381FBBB-7BE0-D624-C165-B6953EED94C1"},
    {0x0466_id, youth,   "5381FB35-9313-FAF4-7194-DF488857F91F", "5381FBBB-0CB0-1BF4-E590-FD603E622E0C"},
    {0x0467_id, shorter, "5381FB35-D823-F514-9110-FF1C549F53CB", "5381FBBB-A4AB-1574-D168-ADC3888D640A"},
    {0x0470_id, cub,     "5381FB35-C3D8-A4C4-C967-C4B9469757B0", "5381FBBB-CFE8-AE04-919C-F2F109AD01B0"},
    {0x047A_id, longer,  "5381FB7D-4BA4-0734-25AC-90D5344D56D8", "5381FC0D-3CA6-D5D4-3164-D49BF61EEE11"},
    {0x047B_id, shorter, "5381FB7D-CE0B-6524-F561-DC28389EC875", "5381FC0D-99CF-0DD4-ED13-FFCD54D46893"},
    {0x0485_id, youth,   "5381FB7D-FD03-D174-616C-96A937609A8D", "5381FC0D-E233-A174-5D45-86E8614892A3"},
    {0x0486_id, shorter, "5381FB7D-38DD-3ED4-BDF5-E96F8E1554AF", "5381FC0D-FA88-09E4-95F4-8B897ACAF042"},
    {0x0490_id, cub,     "5381FB7D-F061-AEB4-B15E-BA53FF241E62", "5381FC0D-6D1D-BEE4-2D30-F6486569F6C2"},
    {0x049B_id, longer,  "5381FB7D-F113-34A4-49E8-F3F6D1E491CD", "5381FC0D-BC2E-71F4-DDA4-F00514D14913"},
    {0x049C_id, shorter, "5381FB7D-3417-D394-F939-E6159E2A01B6", "5381FC0D-DAD2-2C24-E94C-F768AEA4A0D0"},
    {0x04A6_id, youth,   "5381FB7D-3B95-EE24-3DB8-9809232C6DB9", "5381FC0D-8C9A-D474-D501-888959D456EE"},
    {0x04A7_id, shorter, "5381FB7D-DEDF-1994-2194-A91E8E954D95", "5381FC0D-EC57-6284-459B-FD220481412A"},
    {0x04B1_id, cub,     "5381FB7D-D1F7-EAB4-BDF6-B964DDFB3F60", "5381FC0D-EE37-7684-A515-A2BB0AC310BF"},
};
// clang-format on

using RowId = std::optional<std::int64_t>;

// Counts places from 0 and gives an empty RowId past the end, so an end with fewer than three
// arrows needs no special case. In the updates below, a comparison of rowid with NULL is true for
// no row, so nothing moves.
RowId atPlace(const std::vector<std::int64_t>& rows, std::size_t place) {
    return place < rows.size() ? RowId(rows[place]) : std::nullopt;
}

// Copies the station under a new identifier and name, then hands one arrow over to the copy.
// Owner, sequence type, round set and face come from the station, but the time is set to 120.
// Without a row for the station the INSERT would add nothing while the UPDATE still ran, so
// migration1512 checks for the row first.
void addPosition(const Uuid& station, const Uuid& position, string_view name, RowId roundArrow) {
    db().run(R"(
        INSERT INTO roundEnd (uuid, name, ownerUUID, sequenceTypeEnum, roundSetUUID, faceUUID, secondsPerEnd,
                              shotSequenceTypeUUID)
        SELECT :position, :name, ownerUUID, sequenceTypeEnum, roundSetUUID, faceUUID, 120, 'deprecated'
        FROM roundEnd WHERE uuid = :station;
        UPDATE roundArrow SET roundEndUUID = :position WHERE rowid = :arrow)",
             {{"station", station}, {"position", position}, {"name", name}, {"arrow", roundArrow}}, failure);
}

// Both numbers become 1 because each position takes a single arrow. The first arrow also passes
// through here: its end stays the same, but its numbers are set like the others.
void makeFirstArrowOf(string_view end, RowId arrow) {
    db().run("UPDATE arrow SET endUUID = :end, arrowNumber = 1, arrowInEnd = 1 WHERE rowid = :arrow",
             {{"end", end}, {"arrow", arrow}}, failure);
}

// A station that has not been shot yet has the place 9999.
void addEndAt(const Uuid& position, string_view oldEnd, RowId arrow) {
    // Generated, unlike the identifiers of the catalogue, because one station may have been shot
    // many times and each new end needs its own.
    const Uuid end = utilsUUID::getUUID();
    // A count without GROUP BY returns one row even if no arrow is found, so each old end yields
    // exactly one new end. If the arrow has a score, isShot is 1, and the end gets place 1, is
    // complete and keeps the time of first placement. Without a score it gets 9999, 0 and NULL.
    db().run(R"(
        INSERT INTO "end" (uuid, ownerUUID, setUUID, archerUUID, startTime, roundEndUUID, endOfSet, isComplete,
                           firstPlacementTime, isFaceFlipped, timerState)
        SELECT :end, ownerUUID, setUUID, archerUUID, startTime, :position, iif(isShot, 1, 9999), isShot,
               iif(isShot, firstPlacementTime, NULL), 0, 'NA'
        FROM "end", (SELECT count(score) AS isShot FROM arrow WHERE rowid = :arrow) WHERE uuid = :old)",
             {{"end", end}, {"position", position}, {"old", oldEnd}, {"arrow", arrow}}, failure);
    makeFirstArrowOf(end.text(), arrow);
}

// Lists the arrows before the first one moves, since a moved arrow no longer belongs to the
// station. With rowids 11, 12 and 13, row 11 stays, 12 goes to `second` and 13 to `third`.
void splitStation(const Split& split) {
    const auto roundArrows =
        db().all<std::int64_t>("SELECT rowid FROM roundArrow WHERE roundEndUUID = :station ORDER BY rowid",
                               {{"station", split.station}});
    setByKey("roundEnd", "uuid, name", {{split.station, split.names[0]}}, failure);
    addPosition(split.station, split.second, split.names[1], atPlace(roundArrows, 1));
    addPosition(split.station, split.third, split.names[2], atPlace(roundArrows, 2));
}

void splitEndsShotAt(const Split& split) {
    const string ends = R"(SELECT uuid FROM "end" WHERE roundEndUUID = :station)";
    const Params station = {{"station", split.station}};

    // Filled before the loop below changes endUUID, so each list still shows the arrows as they
    // were shot.
    std::map<string, std::vector<std::int64_t>> arrows;  // read at once: there is no index by end
    for (Query arrow("SELECT endUUID, rowid FROM arrow WHERE endUUID IN (" + ends + ") ORDER BY rowid",
                     station);
         arrow.next();)
        arrows[arrow[0].as<string>()].push_back(arrow[1].as<std::int64_t>());

    // The ends added in this loop refer to the new positions, not to the station, so this query
    // does not match them. An end without arrows gets an empty list from the map and is still
    // given its two companions.
    for (const string& end : db().all<string>(ends + " ORDER BY rowid", station)) {
        makeFirstArrowOf(end, atPlace(arrows[end], 0));
        addEndAt(split.second, end, atPlace(arrows[end], 1));
        addEndAt(split.third, end, atPlace(arrows[end], 2));
    }
}

void addIbo12Style() {
    constexpr string_view styleFailure = "unable to update face aspects: {code}";
    insertRows("scoringStyle", "uuid, langKey, name, description, isScoreStylePerArrow",
               {{scoringStyle3DIBO12_UUID, "db_scoringStyle_scoringStyle3DIBO12", "IBO 12,10,8,5,0",
                 "deprecated", 1}},
               styleFailure);
    // Adds a style to the group; the links that the group already has are not touched.
    insertRows("faceGroupToScoreStyle", "faceGroupUUID, scoringStyleUUID",
               {{faceGroup3DIBOUUID, scoringStyle3DIBO12_UUID}}, styleFailure);
}

}  // namespace

void dbMigration1500::migration1512() {
    addIbo12Style();
    for (const Split& split : roundEnds) {
        if (!doesRowExist("roundEnd", split.station)) continue;
        // The new stations are entered before the ends that will refer to them.
        splitStation(split);
        splitEndsShotAt(split);
    }
}

void dbMigration1500::migration1513() {
    // Covers each walk-up end in the database, not only those split above, and sets arrowInEnd but
    // not arrowNumber.
    numberRows("arrow", "arrowInEnd", {.within = "endUUID", .where = R"(endUUID IN (
        SELECT "end".uuid FROM "end" JOIN roundEnd ON roundEnd.uuid = roundEndUUID
        WHERE sequenceTypeEnum = 'WALKUP'))"},
               "unable to insert 1.513 patch: {code} reason: {message}");
}
