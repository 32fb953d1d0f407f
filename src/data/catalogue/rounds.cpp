/*
 * Stores each round as a tree of rows, from the round through its sets and stations down to the
 * positions, where a row carries its parent's identifier. A `Writer` opens the four tables and
 * notes which columns each has at that moment. It then turns every struct into a list of columns
 * that covers the older and the newer form of the schema, and `Table` drops those that the table
 * lacks. Faces and distances given by value are resolved to identifiers on the way.
 */
#include "data/catalogue/rounds.h"

#include <algorithm>
#include <cstdio>

#include "base/Error.h"
#include "data/XLogicDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/referenceRows.h"
#include "data/migrations/schema.h"

using data::Param;

namespace catalogue {
namespace {

using namespace databaseConstants;

// Inserts rows that are given with the columns of all versions, of which it uses those that the table has.
class Table {
public:
    // The columns are read once, so a table that is altered afterwards needs a new object. Both
    // texts are kept as views and must outlive it.
    Table(std::string_view name, std::string_view failure)
        : name_(name),
          failure_(failure),
          columns_(db().all<std::string>("SELECT name FROM pragma_table_info(:table)", {{"table", name}})) {}

    bool has(std::string_view column) const { return std::ranges::count(columns_, column) > 0; }

    // A column's name is also the name of its placeholder, which ties each value to its column
    // whatever is left out: with just `uuid` and `name` present the statement has (uuid, name)
    // VALUES (:uuid, :name). The whole row is still passed on, with the values of skipped columns.
    void insert(Params row) const {
        std::string names, values;
        for (const Param& column : row) {
            if (!has(column.name)) continue;
            names.append(names.empty() ? "" : ", ").append(column.name);
            values.append(values.empty() ? ":" : ", :").append(column.name);
        }
        db().run("INSERT INTO " + quotedName(name_) + " (" + names + ") VALUES (" + values + ")", row,
                 failure_);
    }

private:
    std::string_view name_, failure_;
    std::vector<std::string> columns_;
};

// An empty string is a value of its own in SQL, so it has to be turned into NULL here. Names and
// descriptions are stored without this step.
SqlValue orNull(const std::string& text) {
    return text.empty() ? SqlValue() : SqlValue(text);
}

// A print name takes precedence over an identifier. A face with neither gives the empty
// identifier.
Uuid find(const Face& face) {
    return face.printname.empty() ? face.uuid : fetchFaceUUID(face.printname);
}

// A count of zero means that the distance was given by its identifier, or not at all. `to` tells a
// range from a fixed distance: it is 0 for 18_m and 40 for yards(60, 40).
Uuid find(const Distance& distance) {
    if (distance.count == 0) return distance.uuid;
    return distance.to == 0 ? fetchFixedDistanceUUID(distance.count, distance.unit)
                            : fetchVariableDistanceUUID(distance.count, distance.to, distance.unit);
}

// The first station's face goes before the set's own, which may be empty when there are stations.
// `at` throws for a round without sets.
Uuid faceGroupOf(const RoundRow& round) {
    if (!round.faceGroup.isEmpty()) return round.faceGroup;
    const SetRow& set = round.sets.at(0);
    const Uuid face = find(set.stations.empty() ? set.face : set.stations.front().face);
    return db().first<Uuid>("SELECT faceGroupUUID FROM face WHERE uuid=:face", {{"face", face}}).value();
}

std::string nameOf(const SetRow& set) {
    if (!set.name.empty()) return set.name;
    if (set.distance.count == 0)
        throw Error("the set " + std::string(set.uuid.text()) + " needs a name, or a distance by its value");
    // 3 arrows an end and 20 ends give 60. `value` throws if either is not set, so a set without a
    // name needs both.
    return std::to_string(set.arrows.value() * set.ends.value()) + " Arrows at " +
           std::to_string(set.distance.count) + " " + std::string(set.distance.unit);
}

// Up to version 1.4 the sequence was a row of another table.
const Uuid& rowOf(std::string_view sequence) {
    // Any other text, "FIXED" included, counts as a single position.
    return sequence == "WALKUP" ? shotSequenceTypeWalkupUUID
           : sequence == "FAN"  ? shotSequenceTypeFanUUID
                                : shotSequenceTypeSinglePositionUUID;
}

// Each `write` stores its own row before those of its children, so that a parent is there when a
// row refers to it.
class Writer {
public:
    explicit Writer(const Failures& failures)
        : rounds_("roundType", failures.round),
          sets_("roundSet", failures.set),
          stations_("roundEnd", failures.station),
          positions_("roundArrow", failures.position) {}

    void write(const RoundRow& round) const {
        // The values are worked out before `Table` looks at the columns, so the face group is
        // looked up even where the table has no column for it.
        rounds_.insert({{"uuid", round.uuid},
                        {"ownerUUID", systemOwnerUUID},
                        {"name", round.name},
                        {"langKey", orNull(round.langKey)},
                        {"description", round.description},
                        {"roundCategoryUUID", round.category},
                        {"faceGroupUUID", faceGroupOf(round)},
                        {"defaultScoringStyleUUID", round.style},
                        {"useCount", round.useCount},
                        {"matchType", round.matchType}});
        for (const SetRow& set : round.sets) write(set, round.uuid);
    }

private:
    void write(const SetRow& set, const Uuid& round) const {
        // The arrows go to whichever of the two column names the table has; with one fixed name,
        // `Table` would drop the value in the other form.
        sets_.insert({{"uuid", set.uuid},
                      {"ownerUUID", systemOwnerUUID},
                      {"roundTypeUUID", round},
                      {"name", nameOf(set)},
                      {"langKey", orNull(set.langKey)},
                      {"distanceUUID", find(set.distance)},
                      {"faceUUID", find(set.face)},
                      {sets_.has("arrowsPerEnd") ? "arrowsPerEnd" : "shotsPerEnd", set.arrows},
                      {"endsInSet", set.ends},
                      {"secondsPerEnd", set.seconds}});
        for (const StationRow& station : set.stations) write(station, set.uuid);
    }

    void write(const StationRow& station, const Uuid& set) const {
        // A table with `sequenceTypeEnum` stores the sequence as text, and the identifier column,
        // if present, gets "deprecated". Without it the text is dropped and the identifier of the
        // matching row is stored.
        stations_.insert(
            {{"uuid", station.uuid},
             {"ownerUUID", systemOwnerUUID},
             {"roundSetUUID", set},
             {"name", station.name},
             {"distanceUUID", find(station.distance)},
             {"faceUUID", find(station.face)},
             {stations_.has("arrowsPerEnd") ? "arrowsPerEnd" : "shotsPerEnd", station.arrows},
             {"secondsPerEnd", station.seconds},
             {"sequenceTypeEnum", station.sequence},
             {"shotSequenceTypeUUID",
              stations_.has("sequenceTypeEnum") ? "deprecated" : rowOf(station.sequence).text()}});
        for (const PositionRow& position : station.positions) write(position, station.uuid);
    }

    void write(const PositionRow& position, const Uuid& station) const {
        const bool isNormal = position.type == "NORMAL";
        // A position without an identifier gets a new one at each call, so it differs from one
        // database to the next.
        positions_.insert({{"uuid", position.uuid.isEmpty() ? utilsUUID::getUUID() : position.uuid},
                           {"ownerUUID", systemOwnerUUID},
                           {"roundEndUUID", station},
                           {"distanceUUID", find(position.distance)},
                           {"shotCount", position.arrows},
                           {"shotType", position.type},
                           {"shotTypeUUID", isNormal ? shotTypeNormalUUID : shotType123UUID}});
    }

    Table rounds_, sets_, stations_, positions_;
};

}  // namespace

// Writes without a look at what is stored, so it suits tables that do not hold these rounds yet.
void insertRounds(const std::vector<RoundRow>& rounds, const Failures& failures) {
    const Writer writer(failures);
    for (const RoundRow& round : rounds) writer.write(round);
}

// Only the round's own identifier is looked up. If it is there, its sets and stations are left as
// they are, even if they differ from the given ones.
void insertMissingRounds(const std::vector<RoundRow>& rounds, const Failures& failures) {
    const Writer writer(failures);
    for (const RoundRow& round : rounds)
        if (!doesRowExist("roundType", round.uuid)) writer.write(round);
}

// Reads the digits as a hexadecimal number and writes the sum back with leading zeros: 000F and 1
// step give 0010. The sum must stay within FFFF, since a fifth digit would make the text longer
// than an identifier.
Uuid countOn(const Uuid& first, int steps) {
    std::string text(first.text());
    // Room for the eight digits of a 32-bit number and the final zero.
    char digits[9];
    std::snprintf(digits, sizeof digits, "%04X", std::stoi(text.substr(9, 4), nullptr, 16) + steps);
    return Uuid::parse(text.replace(9, 4, digits)).value();
}

}  // namespace catalogue
