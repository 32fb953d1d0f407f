#pragma once

#include <string>

#include "model/scoring/XLogicEvent.h"

// How the records of a tree find their parents.
struct Tree {
    static void loadBeneath(XLogicEvent&);                        // with one query a table
    static Ptr<XLogicRound> fillRound(const Json& serverRecord);  // read-only; throws when it does not fit

    // Conditions for the rows beneath the event ":event".
    static inline const std::string roundsOfEvent = "eventUUID=:event",
                                    setsOfEvent =
                                        "roundUUID IN (SELECT uuid FROM round WHERE " + roundsOfEvent + ")",
                                    endsOfEvent =
                                        "setUUID IN (SELECT uuid FROM endSet WHERE " + setsOfEvent + ")",
                                    shotsOfEvent =
                                        R"(endUUID IN (SELECT uuid FROM "end" WHERE )" + endsOfEvent + ")",
                                    metricsOfEvent =
                                        "shotUUID IN (SELECT uuid FROM shot WHERE " + shotsOfEvent + ")";

private:
    template <class Part, class Parent>
    static std::vector<Ptr<Part>> attach(std::vector<Ptr<Part>>, Uuid Part::*parentUUID,
                                         const std::vector<Ptr<Parent>>&);
    template <class Part>
    static void fillParts(ScoredRecord& parent, const Json& record, const char* list, auto beneathEach);
};
