/*
 * Compares what scoring writes to the database with what a test expects, reading totals and
 * analysis rows by SQL instead of through the model's getters. Tests shoot through the model, then
 * pass the round to expectStored, which checks its set, the round itself and its event. Where
 * saved state matters, reloaded empties the cache first, so that the round is built from its rows
 * again.
 */
#pragma once

#include "data/constants/roundConstants.h"
#include "data/sync/utilsCloudState.h"
#include "model/ModelTest.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/shots/XLogicShot.h"
#include "support/shooting.h"

using namespace databaseConstants;
using namespace shooting;
using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::Throws, testing::ThrowsMessage;

struct ScoringTest : ModelTest {
    using ModelTest::ModelTest;

    // The stored totals: "57/300 6/30 X1 H5" is points, arrows, Xs if they count, and hits.
    static std::string storedTotals(const TotalledRecord& record) {
        // Joining NULL with || gives NULL, so ifnull drops the whole X part for a record without
        // an xCount.
        return *db().first<std::string>(
            "SELECT score||'/'||maxScore||' '||shotsTaken||'/'||maxShots||ifnull(' X'||xCount, '')||' "
            "H'||hitCount "
            "FROM " +
                std::string(record.table()) + " WHERE uuid=:uuid",
            {{"uuid", record.uuid}});
    }
    // Checks set, round and event, which must have one set and one round.
    static void expectStored(const XLogicRound& round, const std::string& totals) {
        EXPECT_EQ(storedTotals(*round.endSets().front()), totals);
        EXPECT_EQ(storedTotals(round), totals);
        EXPECT_EQ(storedTotals(*round.event()), totals);
        EXPECT_EQ(strayAnalysisRows(), 0);
    }

    // The number of scored shots without a row in `analysis`, rows without a shot, and rows with other
    // values.
    static int strayAnalysisRows() {
        const std::string ofShots = R"(
            SELECT shot.uuid, shot.score, scoreString, distance, angle, endOfSet, firstPlacementTime, locationUUID,
                   eventType
            FROM shot JOIN "end" ON "end".uuid=endUUID JOIN endSet ON endSet.uuid=setUUID
                 JOIN round ON round.uuid=roundUUID JOIN event ON event.uuid=eventUUID
            WHERE shot.score IS NOT NULL)";
        const std::string rows =
            "SELECT uuid, score, scoreString, distance, angle, endOfSet, date, locationUUID, eventType FROM "
            "analysis";
        // EXCEPT looks one way only and treats NULLs as equal, so both directions are needed. A
        // shot whose row differs in one value counts twice.
        return count(ofShots + " EXCEPT " + rows, {}) + count(rows + " EXCEPT " + ofShots, {});
    }
    using ModelTest::count;
    // The using-declaration above keeps the inherited overloads visible, which this one would
    // otherwise hide.
    static int count(const std::string& query, Params params) {
        return *db().first<int>("SELECT count(*) FROM (" + query + ")", params);
    }
    // Grows with the rows changed on this connection, so two equal readings mean that nothing was
    // written in between.
    static int changesSoFar() { return *db().first<int>("SELECT total_changes()"); }

    static Ptr<XLogicRound> reloaded(const Ptr<XLogicRound>& round) {
        db().uncacheAll();
        return XLogicRound::fetchRound(round->uuid);
    }
    static Ptr<XLogicEnd> endOf(const Ptr<XLogicRound>& round, int place) {  // in its first set, from 1
        return round->endSets().front()->ends().at(place - 1);
    }
    static void connectToCloud(const char* role = utilsCloudState::cloudDeviceRole_TBD) {
        utilsCloudState::setCloudDeviceRole(role);
        utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Authoring);
    }
};
