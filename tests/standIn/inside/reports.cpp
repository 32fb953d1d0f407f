#include "standIn/inside/records.h"

// A round with its shots. All other reports are what a test has recorded, or empty.
namespace standIn {

namespace {

Json fetchRoundDetails(Call& call) {
    const Record* const round = find(call.service, "round", call.segment(0));
    if (!round || round->isDeleted) refuse("There is no such round.");
    const std::string owner = textOf(round->columns, "ownerUUID");
    if (owner != call.device->user && !areRelated(call.service, call.device->user, owner))
        refuse("This archer has not agreed to show it.");
    return {{"round", withParts(call, round->columns, roundParts)}};
}

Json recorded(Call& call, const char* name, Json otherwise) {
    std::string path = name;
    for (const std::string& segment : call.path) path += '/' + segment;
    const auto known = call.service.reports.find(path);
    return known == call.service.reports.end() ? otherwise : known->second;
}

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

const std::vector<Route> reportRoutes = {
    {"GET", "secure/fetchRoundDetails", fetchRoundDetails},
    {"GET", "secure/fetchRoundTypeCounts",
     [](Call& call) {
         return recorded(call, "fetchRoundTypeCounts", {{"countMap", Json::object()}});
     }},
    {"GET", "secure/fetchFaceGroupCounts",
     [](Call& call) {
         return recorded(call, "fetchFaceGroupCounts", {{"countMap", Json::object()}});
     }},
    {"POST", "secure/fetchReportRoundTypeCounts",
     [](Call& call) {
         return recorded(call, "fetchReportRoundTypeCounts",
                         {{"countMap", {{"roundCount", 0}, {"byStyles", Json::object()}}},
                          {"counts", noCounts},
                          {"constraintSpace", noChoices}});
     }},
    {"POST", "secure/fetchReportFaceGroupCounts",
     [](Call& call) {
         return recorded(call, "fetchReportFaceGroupCounts",
                         {{"counts", noCounts}, {"constraintSpace", noChoices}});
     }},
    {"POST", "secure/fetchReportDigest",
     [](Call& call) { return recorded(call, "fetchReportDigest", Json::object()); }},
    {"POST", "secure/fetchShotData",
     [](Call& call) {
         return recorded(call, "fetchShotData", {{"shotData1", Json::array()}});
     }},
};

}  // namespace standIn
