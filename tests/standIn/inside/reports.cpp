/*
 * Answers the requests for a round's details and for an archer's statistics. The round is put
 * together from the stored records. The statistics all go through report, which checks the access
 * and then takes the first answer it can get: a recorded one, a computed one or the empty one that
 * the route supplies.
 */
#include "standIn/inside/records.h"

// What an archer has shot, for those who may see it.
namespace standIn {

namespace {

// The first path segment is the round's uuid. A reader of the round needs no relation with its
// owner; anybody else does.
Json fetchRoundDetails(Call& call) {
    const Record* const round = find(call.service, "round", call.segment(0));
    if (!round || round->isDeleted) refuse("There is no such round.");
    if (!round->readers.contains(caller(call))) expectAccess(call, textOf(round->columns, "ownerUUID"));
    return {{"round", roundWithShots(call, round->columns)}};
}

// `nothing`: what it answers when nothing was shot.
Json report(Call& call, const std::string& request, const Json& nothing) {
    // The first path segment is the archer whose figures are wanted. The check stands before the
    // search, so that recorded answers are covered too.
    expectAccess(call, call.segment(0));
    std::string path = request;
    // "fetchShotData" with the segments "a" and "b" is looked up as "fetchShotData/a/b". The body
    // is not part of the key, so one recorded answer serves every body.
    for (const std::string& segment : call.path) path += '/' + segment;
    // std::tie makes these references, so no recorded answers are copied.
    const auto& [recorded, compute] = std::tie(call.service.reports, call.service.computeReport);
    if (const auto known = recorded.find(path); known != recorded.end()) return known->second;
    return compute ? compute(request, call.path, call.body) : nothing;
}

// The empty lists are written out, so that each member is present even when nothing was shot.
const Json noCounts = {{"maxShots", {{"totalShots", 0}, {"competitionShots", 0}, {"practiceShots", 0}}},
                       {"shotCount",
                        {{"totalShots", 0},
                         {"numberedShots", 0},
                         {"competitionShots", 0},
                         {"practiceShots", 0},
                         {"targetFaceShots", 0},
                         {"scoreCardShots", 0}}},
                       {"equipConfigData", Json::array()},
                       {"distanceData", Json::array()},
                       {"scoringStyleData", Json::array()},
                       {"roundTypeData", Json::array()},
                       {"faceData", Json::array()}};

const Json noChoices = {{"equipConfigData", Json::array()}, {"roundTypeData", Json::array()},
                        {"distanceData", Json::array()},    {"scoringStyleData", Json::array()},
                        {"faceData", Json::array()},        {"totalShots", 0}};

}  // namespace

// Each handler repeats the last part of its route, because report begins its key with that name
// and also passes it to computeReport. The empty answers differ in shape from route to route.
const std::vector<Route> reportRoutes = {
    {"GET", "secure/fetchRoundDetails", fetchRoundDetails},
    {"GET", "secure/fetchRoundTypeCounts",
     [](Call& call) {
         return report(call, "fetchRoundTypeCounts", {{"countMap", Json::object()}});
     }},
    {"GET", "secure/fetchFaceGroupCounts",
     [](Call& call) {
         return report(call, "fetchFaceGroupCounts", {{"countMap", Json::object()}});
     }},
    {"POST", "secure/fetchReportRoundTypeCounts",
     [](Call& call) {
         // Here countMap has fixed members, unlike the empty object of the plain counts.
         return report(call, "fetchReportRoundTypeCounts",
                       {{"countMap", {{"roundCount", 0}, {"byStyles", Json::object()}}},
                        {"counts", noCounts},
                        {"constraintSpace", noChoices}});
     }},
    {"POST", "secure/fetchReportFaceGroupCounts",
     [](Call& call) {
         return report(call, "fetchReportFaceGroupCounts",
                       {{"counts", noCounts}, {"constraintSpace", noChoices}});
     }},
    {"POST", "secure/fetchReportDigest",
     [](Call& call) { return report(call, "fetchReportDigest", Json::object()); }},
    {"POST", "secure/fetchShotData",
     [](Call& call) {
         return report(call, "fetchShotData", {{"shotData1", Json::array()}});
     }},
};

}  // namespace standIn
