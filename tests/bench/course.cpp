/*
 * Times the start of a round on a new course, once through the app's classes and once with
 * prepared statements. Both take 20 events that were made before the loop, with the change log
 * already on, and use up one in each pass. The plain version writes in two transactions: the
 * course, then the round with its ends and totals.
 */
#include <benchmark/benchmark.h>

#include "bench/tools/LoggedWrite.h"
#include "data/constants/databaseConstants.h"
#include "data/sync/XLogicChangeLog.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/utilsEvent.h"
#include "model/targets/XLogicFaceGroup.h"
#include "rounds/course/CourseDraft.h"
#include "support/DatabaseRun.h"
#include "support/shooting.h"

// From the tap on Finish to a round that can be shot: stores a new 3D course, whose stations become ends. The
// comparison writes the same rows with plain SQLite.

using namespace databaseConstants;

namespace {

// Each pass takes the next event, so there must not be more iterations than events. The plain SQL
// is written for 100 stations with one arrow each: maxShots is 100 and maxScore 100 x 11 = 1100.
constexpr int coursesToStart = 20, stations = rounds::CourseDraft::mostStations;

std::vector<Ptr<XLogicEvent>> eventsInTheWoods() {
    changeLog().enableStoreToLog();
    std::vector<Ptr<XLogicEvent>> events(coursesToStart);
    std::ranges::generate(events, [] { return shooting::newEvent(XEnumCategoryType::THREE_D); });
    return events;
}

void startCourse(benchmark::State& state) {
    const DatabaseRun run;
    const auto events = eventsInTheWoods();
    rounds::CourseDraft course;
    course.useFaceGroup(*XLogicFaceGroup::fetchFaceGroup(faceGroup3DIBOUUID));
    course.name.name = "Woods";
    course.parts = {{.stations = stations, .arrowsPerStation = 1, .isMarked = true}};
    auto event = events.begin();
    // save() is called inside the loop, so storing the course is timed as well. event++ moves on
    // but yields the old position, from which the two stars lead to the pointer and to the event.
    for (auto _ : state) utilsEvent::buildNewRound(**event++, course.save());
    if (events[0]->rounds()[0]->fetchEndCount() != stations) state.SkipWithError("some stations are missing");
}
BENCHMARK(startCourse)->Iterations(coursesToStart);

void startCourseBare(benchmark::State& state) {
    const DatabaseRun run;
    const auto events = eventsInTheWoods();
    const Uuid owner = db().currentUserUUID;
    // The owner is read before this, while the app's database is still open. Only the uuids of the
    // events are used from here on, and those are in memory.
    db().close();
    Bare bare;
    const auto begin = bare.prepare("BEGIN"), commit = bare.prepare("COMMIT");
    // Prepared before the loop, so that parsing the SQL is not timed. The table end is quoted
    // because END is a keyword in SQL.
    const LoggedWrite addType(
        bare, "roundType",
        "INSERT INTO roundType (uuid, ownerUUID, name, description, useCount, roundCategoryUUID, "
        "faceGroupUUID) VALUES (?1, ?2, 'Woods', '', 0, ?3, ?4)"),
        addRoundSet(bare, "roundSet",
                    "INSERT INTO roundSet (uuid, ownerUUID, roundTypeUUID, setInRound, name, shotsPerEnd, "
                    "secondsPerEnd) VALUES (?1, ?2, ?3, 1, '100 stations', 1, 120)"),
        addStation(bare, "roundEnd",
                   "INSERT INTO roundEnd (uuid, ownerUUID, roundSetUUID, faceUUID, distanceUUID, "
                   "sequenceTypeEnum, name) "
                   "VALUES (?1, ?2, ?3, ?4, ?5, 'FIXED', 'Station')"),
        countUse(bare, "roundType", "UPDATE roundType SET useCount=1 WHERE uuid=?"),
        addRound(
            bare, "round",
            "INSERT INTO round (uuid, eventUUID, ownerUUID, roundTypeUUID, faceGroupUUID, "
            "scoringStyleUUID, minDate, maxDate) VALUES (?1, ?2, ?3, ?4, ?5, ?5, 1700000000, 1700000000)"),
        addSet(bare, "endSet",
               "INSERT INTO endSet (uuid, roundUUID, ownerUUID, roundSetUUID, name, entryType, setInRound, "
               "shotsPerEnd, date) VALUES (?1, ?2, ?3, ?4, 'End-Set #1', 'TARGET', 1, 1, 1700000000)"),
        numberStation(bare, "roundEnd", "UPDATE roundEnd SET stationNumber=7 WHERE uuid=?"),
        addEnd(
            bare, "end",
            R"(INSERT INTO "end" (uuid, setUUID, ownerUUID, roundEndUUID, timerState, startTime, deltaSeconds,
                  endOfSet, isComplete) VALUES (?1, ?2, ?3, ?4, 'INITIALIZED', 1700000000, 0, 9999, 0))");
    std::vector<LoggedWrite> totals;
    // The loop's level follows this order: 0 is the set, 1 the round and 2 the event.
    for (const char* table : {"endSet", "round", "event"})
        totals.push_back(
            {bare, table, std::string("UPDATE ") + table + " SET maxScore=1100, maxShots=100 WHERE uuid=?"});

    auto next = events.begin();
    for (auto _ : state) {
        const Uuid event = (*next++)->uuid, type = utilsUUID::getUUID(), roundSet = utilsUUID::getUUID(),
                   round = utilsUUID::getUUID(), set = utilsUUID::getUUID();
        std::vector<Uuid> ids(stations);
        std::ranges::generate(ids, [] { return utilsUUID::getUUID(); });
        bare.run(begin);
        // Parents go first: the type, the set that refers to it, then the stations that refer to
        // the set. With 100 stations these are 102 writes.
        addType({type, owner, roundCategoryCustom3D, faceGroup3DIBOUUID});
        addRoundSet({roundSet, owner, type});
        for (const Uuid& id : ids) addStation({id, owner, roundSet, face3DIBO_LARGE_UUID, distanceTBDUUID});
        bare.run(commit);

        bare.run(begin);
        addRound({round, event, owner, type, faceGroup3DIBOUUID});
        countUse({type});
        addSet({set, round, owner, roundSet});
        for (const Uuid& id : ids) numberStation({id});
        // One end for each station, tied to it by the last value. With 100 stations the second
        // transaction has 206 writes: 3 single ones, 100 numbers, 100 ends and 3 totals.
        for (const Uuid& id : ids) addEnd({utilsUUID::getUUID(), set, owner, id});
        for (int level = 0; level < 3; ++level)
            totals[level]({level == 0 ? set : level == 1 ? round : event});
        bare.run(commit);
    }
}
BENCHMARK(startCourseBare)->Iterations(coursesToStart);

}  // namespace
