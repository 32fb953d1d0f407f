/*
 * Keeps who takes part in which match, and answers with matches, tournaments and scores put
 * together from the stored records. The shared state is service.participants, which maps a match
 * to its archers and their status; the handlers move that status between the five values below.
 * Being invited or joining also makes the user a reader of the match and what it refers to. The
 * status then decides who may join, see the scores or find a tournament open to invited archers
 * only. takePart and participantsOf offer the same state to code outside.
 */
#include <algorithm>

#include "standIn/inside/records.h"

// Friends invite each other to matches, join or decline, and see what the others have shot.
namespace standIn {

namespace {

constexpr char joined[] = "JOINED", invited[] = "INVITED", uninvited[] = "UNINVITED", declined[] = "DECLINED",
               unjoined[] = "UNJOINED";

// Refusal does not return, so callers can use the reference without a check. Records marked
// deleted count as missing here, unlike with find.
const Record& existing(const Call& call, const char* table, const std::string& uuid) {
    const Record* const record = find(call.service, table, uuid);
    if (!record || record->isDeleted) refuse("It is gone.", {{"userMessage", "error_notPresentLocally"}});
    return *record;
}

const Record& ownMatch(const Call& call, const std::string& match) {
    const Record& record = existing(call, "match", match);
    if (textOf(record.columns, "ownerUUID") != caller(call)) refuse("Only its owner may do this.");
    return record;
}

// The archer's status in the match. Empty: they were never invited.
std::string statusIn(const Call& call, const std::string& match, const std::string& archer) {
    const auto participants = call.service.participants.find(match);
    if (participants == call.service.participants.end()) return "";
    const auto status = participants->second.find(archer);
    return status == participants->second.end() ? "" : status->second;
}

// Gives a user the match and all that it refers to, in an order in which a device can store it.
void letReadMatch(Call& call, const std::string& uuid, const std::string& user) {
    const Json match = existing(call, "match", uuid).columns;
    const std::string tournament = textOf(match, "tournamentUUID"), type = textOf(match, "roundTypeUUID");
    letRead(call, "user", textOf(match, "ownerUUID"), user);
    // The tournament may be missing from the table, and then there is no location to pass on.
    if (const Record* const held = find(call.service, "tournament", tournament))
        letRead(call, "location", textOf(held->columns, "locationUUID"), user);
    letReadRoundType(call, type, user);
    letRead(call, "tournament", tournament, user);
    letRead(call, "match", uuid, user);
}

// Anyone whose status is UNINVITED, DECLINED or UNJOINED is invited afresh, with a new
// notification. The early return for the other two keeps a repeated request from turning JOINED
// back into INVITED or from piling up notifications.
void invite(Call& call, const std::string& match, const std::string& archer) {
    const std::string status = statusIn(call, match, archer);
    if (status == joined || status == invited) return;  // a device asks again when it has lost the answer
    call.service.participants[match][archer] = invited;
    letReadMatch(call, match, archer);
    // The buffer takes 36 characters and the closing null. The counter keeps two invitations of
    // the same second apart: if lastNumber was 10, the uuid ends in 80000000000B.
    char uuid[37];
    std::snprintf(uuid, sizeof uuid, "%08X-0000-0004-0100-8000%08X", unsigned(call.now / 1000),
                  unsigned(++call.service.lastNumber));
    store(call, "notification",
          {{"uuid", uuid},
           {"ownerUUID", archer},
           {"toUUID", archer},
           {"recordUUID", match},
           {"notificationType", "MATCH_INVITE"},
           {"isRead", 0},
           {"date", call.now / 1000}});
}

void withdrawInvitation(Call& call, const std::string& match, const std::string& archer) {
    // The uuids are gathered first and erased afterwards, so that erase cannot disturb the loop
    // over the same table. The type is not compared: every undeleted notification to this archer
    // about this match goes.
    std::vector<std::string> stale;
    for (const auto& [uuid, record] : call.service.tables["notification"])
        if (!record.isDeleted && textOf(record.columns, "recordUUID") == match &&
            textOf(record.columns, "toUUID") == archer)
            stale.push_back(uuid);
    for (const std::string& uuid : stale) erase(call, "notification", uuid);
}

Json matchRecord(Call& call, const std::string& uuid) {
    const Record& record = existing(call, "match", uuid);
    Json match = serverRecord(record);
    // Indexing participants adds an empty entry for a match without any. That changes no answer,
    // since statusIn gives an empty status either way.
    const auto count = [&](const char* status) {
        return std::ranges::count(call.service.participants[uuid], status,
                                  [](const auto& each) { return each.second; });
    };
    match["participationCounts"] = {{"invitedCount", count(invited)}, {"joinedCount", count(joined)}};
    // A caller who was never invited gets no archerAssociation at all, rather than one with an
    // empty status.
    if (const std::string status = statusIn(call, uuid, caller(call)); !status.empty())
        match["archerAssociation"] = {{"status", status}};
    // Built-in round types are on every device, and unknown here.
    if (const Record* const type = find(call.service, "roundType", textOf(record.columns, "roundTypeUUID")))
        match["roundType"] = withParts(call, type->columns, roundTypeParts);
    return match;
}

std::vector<std::string> matchesOf(Call& call, const std::string& tournament) {
    std::vector<std::string> matches;
    for (const auto& [uuid, match] : call.service.tables["match"])
        if (!match.isDeleted && textOf(match.columns, "tournamentUUID") == tournament)
            matches.push_back(uuid);
    return matches;
}

Json tournamentRecord(Call& call, const std::string& uuid) {
    const Record& record = existing(call, "tournament", uuid);
    Json tournament = serverRecord(record);
    if (const Record* const place = find(call.service, "location", textOf(record.columns, "locationUUID")))
        tournament["location"] = place->columns;
    tournament["matches"] = Json::array();
    for (const std::string& match : matchesOf(call, uuid))
        tournament["matches"].push_back(matchRecord(call, match));
    return tournament;
}

// Publication depends on the column being there, not on its value. A tournament with any policy
// but INVITE is listed for everyone; otherwise the caller must own it or have some status in one
// of its matches. DECLINED and UNJOINED are enough for that, so a match once turned down can still
// be found.
bool isListed(Call& call, const std::string& uuid, const Record& tournament) {
    const Json& columns = tournament.columns;
    if (tournament.isDeleted || !columns.contains("isPublished") ||
        textOf(columns, "tournamentType") == "COACH_EVENT")
        return false;
    return textOf(columns, "participationPolicy") != "INVITE" ||
           textOf(columns, "ownerUUID") == caller(call) ||
           std::ranges::any_of(matchesOf(call, uuid), [&](const std::string& match) {
               return !statusIn(call, match, caller(call)).empty();
           });
}

Json findMatches(Call& call) {
    Json tournaments = Json::array();
    for (const auto& [uuid, tournament] : call.service.tables["tournament"])
        if (isListed(call, uuid, tournament)) tournaments.push_back(tournamentRecord(call, uuid));
    return {{"tournaments", tournaments}};
}

Json joinMatch(Call& call) {
    const std::string& match = call.segment(0);
    const std::string status = statusIn(call, match, caller(call));
    const Record* const tournament =
        find(call.service, "tournament", textOf(existing(call, "match", match).columns, "tournamentUUID"));
    // A match whose tournament is unknown counts as not open. There, INVITED, DECLINED and
    // UNJOINED all allow joining, so an archer may change their mind without a new invitation,
    // whereas UNINVITED and no status do not.
    const bool isOpen = tournament && textOf(tournament->columns, "participationPolicy") != "INVITE";
    if (!isOpen && (status.empty() || status == uninvited)) refuse("Nobody has asked you to this match.");
    // The status is written before the match record is built, so the answer already counts the
    // caller among the joined.
    call.service.participants[match][caller(call)] = joined;
    letReadMatch(call, match, caller(call));
    return {{"match", matchRecord(call, match)}};
}

Json declineMatchInvite(Call& call) {
    if (statusIn(call, call.segment(0), caller(call)).empty()) refuse("Nobody has asked you to this match.");
    call.service.participants[call.segment(0)][caller(call)] = declined;
    return Json::object();
}

// Only an existing entry is changed, so someone who never had a status does not gain one by
// withdrawing. The entry is kept as UNJOINED instead of being removed, which lets joinMatch accept
// the archer again.
void withdraw(Call& call, const std::string& match) {
    auto& participants = call.service.participants[match];
    if (const auto own = participants.find(caller(call)); own != participants.end()) own->second = unjoined;
}

Json withdrawFromMatch(Call& call) {
    withdraw(call, call.segment(0));
    return Json::object();
}

// The device forgets the tournament, too, and gets it afresh with the next invitation.
Json withdrawFromTournament(Call& call) {
    const std::string& tournament = call.segment(0);
    for (const std::string& match : matchesOf(call, tournament)) {
        withdraw(call, match);
        // Taking the caller out of the readers is what lets a later letReadMatch hand the records
        // over as new. matchesOf has just read these uuids from the table, so indexing creates
        // nothing here.
        call.service.tables["match"][match].readers.erase(caller(call));
    }
    // Indexing a map creates what it does not find, so this check keeps an unknown uuid from
    // leaving an empty tournament behind.
    if (find(call.service, "tournament", tournament))
        call.service.tables["tournament"][tournament].readers.erase(caller(call));
    return Json::object();
}

Json fetchMatchAsOwner(Call& call) {
    // Called for its refusal alone: it stops everyone but the owner before the list of archers is
    // built.
    ownMatch(call, call.segment(0));
    Json match = matchRecord(call, call.segment(0));
    match["matchToArcherMaps"] = Json::array();
    for (const auto& [archer, status] : call.service.participants[call.segment(0)])
        match["matchToArcherMaps"].push_back({{"archerUUID", archer}, {"status", status}});
    return {{"match", match}};
}

Json inviteArcherToMatch(Call& call) {
    ownMatch(call, call.segment(0));
    if (!areRelated(call.service, caller(call), call.segment(1)))
        refuse("This archer is no friend of yours.");
    invite(call, call.segment(0), call.segment(1));
    // The status is read back, not assumed: for an archer who had already joined, invite does
    // nothing and the answer is JOINED.
    return {{"matchToArcherMap", {{"status", statusIn(call, call.segment(0), call.segment(1))}}}};
}

Json uninviteArcherToMatch(Call& call) {
    const std::string &match = call.segment(0), &archer = call.segment(1);
    ownMatch(call, match);
    // Only an open invitation can be taken back. An archer who has joined stays so, and the owner
    // learns it from the status returned. UNINVITED, unlike DECLINED, bars joinMatch where the
    // tournament is by invitation.
    if (statusIn(call, match, archer) == invited) {
        call.service.participants[match][archer] = uninvited;
        withdrawInvitation(call, match, archer);
    }
    return {{"matchToArcherMap", {{"status", statusIn(call, match, archer)}}}};
}

// All that the participants have shot; each app shows no more than its archer may see.
Json fetchMatchScores(Call& call) {
    const std::string& match = call.segment(0);
    // Any status lets the caller look, even DECLINED, but the loop below shows only rounds whose
    // owner is JOINED at present. After an archer withdraws, their rounds vanish from the answer
    // although the records remain.
    if (statusIn(call, match, caller(call)).empty()) refuse("Nobody has asked you to this match.");
    Json rounds = Json::array();
    for (const auto& [uuid, round] : call.service.tables["round"]) {
        const std::string owner = textOf(round.columns, "ownerUUID");
        if (round.isDeleted || textOf(round.columns, "matchUUID") != match ||
            statusIn(call, match, owner) != joined)
            continue;
        // The reference into the array stays good because nothing is added to `rounds` before the
        // next turn of the loop.
        Json& shown = rounds.emplace_back(roundWithShots(call, round.columns));
        Json archer{{"uuid", owner}};
        if (const Record* const user = find(call.service, "user", owner))
            archer["name"] = textOf(user->columns, "name");
        if (const auto* const picture = pictureOf(call, owner)) archer["profileMediaUUID"] = picture->first;
        shown["event"] = {{"archer", archer}};
    }
    return {{"rounds", rounds}};
}

}  // namespace

// masterPushRowToServer sends matchToArcherMap rows here instead of storing them. The caller must
// own the match: their own row makes them JOINED at once, that of a related archer becomes an
// ordinary invitation. A row for anyone else is passed over without refusal, so the push still
// succeeds.
void takePart(Call& call, const Json& row) {
    const std::string match = textOf(row, "matchUUID"), archer = textOf(row, "archerUUID");
    ownMatch(call, match);
    if (archer == caller(call))
        call.service.participants[match][archer] = joined;
    else if (areRelated(call.service, caller(call), archer))
        invite(call, match, archer);
}

// Those merely invited are left out, as are those who declined or withdrew. An unknown match gives
// an empty list, and find is needed because indexing would alter the service.
std::vector<std::string> participantsOf(const Service& service, const std::string& match) {
    std::vector<std::string> archers;
    if (const auto known = service.participants.find(match); known != service.participants.end())
        for (const auto& [archer, status] : known->second)
            if (status == joined) archers.push_back(archer);
    return archers;
}

const std::vector<Route> matchRoutes = {
    {"GET", "secure/findMatches", findMatches},
    {"GET", "secure/joinMatch", joinMatch},
    {"GET", "secure/declineMatchInvite", declineMatchInvite},
    {"GET", "secure/fetchTournament",
     [](Call& call) {
         return Json{{"tournament", tournamentRecord(call, call.segment(0))}};
     }},
    {"GET", "secure/withdrawFromMatch", withdrawFromMatch},
    {"GET", "secure/withdrawFromTournament", withdrawFromTournament},
    {"GET", "secure/fetchMatchAsOwner", fetchMatchAsOwner},
    {"GET", "secure/fetchMatchScores", fetchMatchScores},
    {"GET", "secure/inviteArcherToMatch", inviteArcherToMatch},
    {"GET", "secure/uninviteArcherToMatch", uninviteArcherToMatch},
};

}  // namespace standIn
