#pragma once

#include <string>

#include "model/scoring/events/XLogicEvent.h"

namespace model {

// Builds the tree of an event from rows or from a record of the service.
struct Tree {
    static void loadBeneath(XLogicEvent&);                        // with one query for each table
    static Ptr<XLogicRound> fillRound(const Json& serverRecord);  // read-only; throws if it does not fit

    // Conditions for the rows beneath the event ":event". They use joins, since SQLite makes a temporary
    // table for each nested "IN".
    // clang-format off
    static inline const std::string
        upFromSet      = " JOIN round ON round.uuid=roundUUID WHERE eventUUID=:event)",
        upFromEnd      = " JOIN endSet ON endSet.uuid=setUUID" + upFromSet,
        upFromShot     = R"( JOIN "end" ON "end".uuid=endUUID)" + upFromEnd,
        roundsOfEvent  = "eventUUID=:event",
        setsOfEvent    = "roundUUID IN (SELECT uuid FROM round WHERE eventUUID=:event)",
        endsOfEvent    = "setUUID IN (SELECT endSet.uuid FROM endSet" + upFromSet,
        shotsOfEvent   = R"(endUUID IN (SELECT "end".uuid FROM "end")" + upFromEnd,
        metricsOfEvent = "rowid IN (SELECT shotMetric.rowid FROM shotMetric JOIN shot ON shot.uuid=shotUUID" +
                         upFromShot;
    // clang-format on

private:
    template <class Part, class Parent>
    static std::vector<Ptr<Part>> attach(std::vector<Ptr<Part>>, Uuid Part::*parentUUID,
                                         const std::vector<Ptr<Parent>>&);
    template <class Part>
    static void fillParts(ScoredRecord& parent, const Json& record, const char* list, auto beneathEach);
};

}  // namespace model
