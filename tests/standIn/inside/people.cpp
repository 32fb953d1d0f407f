/*
 * Lets users look each other up, builds the relation between two of them, and serves the journal,
 * pictures and shot counts that depend on it. Requests, acceptances and refusals all end in
 * storeRelation, which hands out the user records, stores the relation and then settles what a
 * coach may read. The handlers that show an archer's data call expectAccess before they collect
 * any; fetchImage does so only where no simpler rule admits the caller.
 */
#include <algorithm>
#include <array>
#include <cstdio>

#include "standIn/inside/records.h"

// Archers and coaches find each other, and see what the other lets them see.
namespace standIn {

namespace {

constexpr std::int64_t daySeconds = 86'400;

Json findUserViaEmail(Call& call) {
    const auto found = std::ranges::find_if(call.service.accounts, [&](const auto& each) {
        return each.second.isActive && each.second.email == call.segment(0) &&
               each.second.type == call.segment(1);
    });
    // No match is answered with an empty object and not refused. The address must be equal to the
    // letter, and the account active and of the type asked for.
    if (found == call.service.accounts.end()) return Json::object();
    Json user = serverRecord(*find(call.service, "user", found->first));
    if (const auto* picture = pictureOf(call, found->first)) user["profileMediaUUID"] = picture->first;
    return {{"user", user}};
}

// Each side gets the other's `user` record before the relation.
Json storeRelation(Call& call, Json relation) {
    const std::string requester = textOf(relation, "requesterUUID"),
                      receiver = textOf(relation, "receiverUUID");
    // This has to be found out before store is called, after which the relation's uuid is known in
    // any case.
    const bool isNew = !find(call.service, "relation", textOf(relation, "uuid"));
    for (const auto& [user, other] : {std::pair(requester, receiver), std::pair(receiver, requester)}) {
        if (const auto* picture = pictureOf(call, other)) letRead(call, "media", picture->first, user);
        if (isNew) call.service.tables["user"][other].readers.erase(user);  // who may know less from a match
        letRead(call, "user", other, user);
    }
    const Record& stored = store(call, "relation", std::move(relation));
    // Runs after store, so areRelated judges by the new status. Both orders are tried because
    // either side may be the coach, and the result is passed on whether the relation now holds or
    // has ended.
    for (const auto& [archer, coach] : {std::pair(requester, receiver), std::pair(receiver, requester)})
        if (call.service.accounts.at(coach).type == "COACH")
            letCoachRead(call, archer, coach, areRelated(call.service, archer, coach));
    return {{"relation", serverRecord(stored)}};
}

Json frindUserRequest(Call& call) {
    const std::string& other = call.segment(0);
    const auto& accounts = call.service.accounts;
    if (other == caller(call) || !accounts.contains(other)) refuse("There is no such archer.");
    const bool isCoach = accounts.at(caller(call)).type == "COACH",
               isOtherCoach = accounts.at(other).type == "COACH";
    if (isCoach && isOtherCoach) refuse("A coach cannot be the coach of another.");

    char uuid[37];
    std::snprintf(uuid, sizeof uuid, "%08X-0000-4000-8000-000000000000", unsigned(++call.service.lastNumber));
    Json relation{{"uuid", uuid}, {"type", isCoach || isOtherCoach ? "ARCHER_COACH" : "ARCHER_ARCHER"}};
    // A known relation keeps its uuid and type, so two people do not gather several. An
    // established one is returned as it is, without being stored again.
    if (const Record* known = relationWith(call, other)) {
        relation = known->columns;
        if (textOf(relation, "status") == "ESTABLISHED") return {{"relation", serverRecord(*known)}};
    }
    // Asking someone who has already asked you is taken as consent. If A asks B, the status is
    // REQUESTED with A as requester; if B then asks A, it becomes ESTABLISHED. In the other cases,
    // such as after a refusal, the caller becomes the requester of a new request.
    const bool isAskedBack =
        textOf(relation, "status") == "REQUESTED" && textOf(relation, "receiverUUID") == caller(call);
    relation["status"] = isAskedBack ? "ESTABLISHED" : "REQUESTED";
    if (!isAskedBack) {
        relation["requesterUUID"] = caller(call);
        relation["receiverUUID"] = other;
    }
    return storeRelation(call, std::move(relation));
}

Json friendUser(Call& call) {
    const Record* const known = relationWith(call, call.segment(0));
    // Only the receiver can accept, so a requester cannot establish the relation alone.
    if (!known || textOf(known->columns, "receiverUUID") != caller(call))
        refuse("This archer has not asked.");
    Json relation = known->columns;
    relation["status"] = "ESTABLISHED";
    return storeRelation(call, std::move(relation));
}

Json unfriendUser(Call& call) {
    const Record* const known = relationWith(call, call.segment(0));
    if (!known) refuse("There is no such relation.");
    Json relation = known->columns;
    // The status records which side ended it. As neither value is REQUESTED or ESTABLISHED, a
    // later frindUserRequest starts over with a new request.
    const bool isReceiver = textOf(relation, "receiverUUID") == caller(call);
    relation["status"] = isReceiver ? "RECEIVER_DECLINED" : "REQUESTER_DECLINED";
    return storeRelation(call, std::move(relation));
}

Json fetchArcherJournal(Call& call) {
    expectAccess(call, call.segment(0));
    std::vector<Json> entries;
    for (const auto& [uuid, entry] : call.service.tables["logEntry"]) {
        if (entry.isDeleted || textOf(entry.columns, "ownerUUID") != call.segment(0)) continue;
        Json& sent = entries.emplace_back(entry.columns);
        const auto* const picture = pictureOf(call, uuid);
        if (!picture) continue;
        sent["mediaUUID"] = picture->first;
        sent["mediaWidth"] = picture->second.columns.value("width", 0);
        sent["mediaHeight"] = picture->second.columns.value("height", 0);
    }
    // Newest first; an entry without a date counts as 0 and so comes after those with later dates.
    std::ranges::sort(entries, std::greater(), [](const Json& entry) { return entry.value("date", 0.); });
    return {{"logEntries", entries}};
}

Json fetchImage(Call& call) {
    const Record* const media = find(call.service, "media", call.segment(0));
    if (!media || media->isDeleted || media->picture.empty()) refuse("There is no such picture.");
    // A picture whose owning record is an account is a portrait, which every caller may fetch,
    // since it also appears with search results. Other pictures need the caller among the readers
    // or access to the owner's data.
    const bool isPortrait = call.service.accounts.contains(textOf(media->columns, "owningRecordUUID"));
    if (!isPortrait && !media->readers.contains(caller(call)))
        expectAccess(call, textOf(media->columns, "ownerUUID"));
    return {{"image", {{"serializedImage", media->picture}}}};
}

// The past seven days end today, and months are those of UTC.
Json fetchReportArcherData(Call& call) {
    expectAccess(call, call.segment(0));
    if (call.segment(1) != "archerStatsForCard") refuse("There is no such report.");
    // Whole days since the epoch, so that subtracting two such numbers counts calendar days in UTC
    // and not spans of 24 hours.
    const std::int64_t today = call.now / 1000 / daySeconds;
    const std::string thisMonth = isoTime(call.now).substr(0, 7);
    const std::int64_t dayOfMonth = std::stoi(isoTime(call.now).substr(8, 2));
    // Going back as many days as the month has run lands on the last day of the month before. From
    // 15 March 2024, 15 days back is 29 February, which gives "2024-02".
    const std::string lastMonth = isoTime(call.now - dayOfMonth * daySeconds * 1000).substr(0, 7);
    int allTime = 0;
    std::vector<int> days(7);
    std::map<std::string, std::array<int, 2>> months;  // unscored, scored
    for (const auto& [date, count, areScored] : shotsOf(call, call.segment(0))) {
        allTime += count;
        // Today goes into the last slot and the day six days ago into the first: ago 0 gives 6,
        // ago 6 gives 0. Older or future shots miss this list but still count in allTime and in
        // their month.
        if (const std::int64_t ago = today - date / daySeconds; ago >= 0 && ago < 7)
            days[std::size_t(6 - ago)] += count;
        months[isoTime(date * 1000).substr(0, 7)][areScored] += count;
    }
    // Indexing yields two zeros for a month without shots, so both months are present in the
    // report.
    const auto month = [&](const std::string& name) {
        return Json{{"unscored", months[name][0]}, {"scored", months[name][1]}};
    };
    return {{"data",
             {{"shotsAllTime", allTime},
              {"shotsPast7Days", days},
              {"shotsThisMonth", month(thisMonth)},
              {"shotsLastMonth", month(lastMonth)}}}};
}

Json activityReport(Call& call) {
    expectAccess(call, call.segment(0));
    int shots = 0;
    for (const Shots& each : shotsOf(call, call.segment(0))) shots += each.count;
    return "<html><body><h1>Activity</h1><p>" + std::to_string(shots) + " arrows in all</p></body></html>";
}

}  // namespace

const std::vector<Route> peopleRoutes = {
    {"GET", "secure/findUserViaEmail", findUserViaEmail},
    {"GET", "secure/frindUserRequest", frindUserRequest},  // the app spells it so
    {"GET", "secure/friendUser", friendUser},
    {"GET", "secure/unfriendUser", unfriendUser},
    {"GET", "secure/fetchArcherJournal", fetchArcherJournal},
    {"GET", "secure/fetchImage", fetchImage},
    {"GET", "secure/activityReport", activityReport},
    {"GET", "secure/fetchReportArcherData", fetchReportArcherData},
};

}  // namespace standIn
