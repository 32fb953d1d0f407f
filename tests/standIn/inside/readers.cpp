/*
 * Works out who may read a record, as a set of users kept in the record itself. A newly stored row
 * gets its readers from addReaders, while letRead opens a record that is already stored and queues
 * a change for the new reader's devices. Relations are records too: two users are connected when
 * both are readers of the same one. The queued changes take their numbers from one counter of the
 * service, so the order of the calls is the order in which devices hear of things.
 */
#include <algorithm>

#include "standIn/inside/records.h"

// Decides whose devices get a record.
namespace standIn {

namespace {

constexpr const char* readingColumns[] = {  // the users named in these columns get the record, too
    "ownerUUID", "requesterUUID", "receiverUUID", "fromUUID", "toUUID"};

constexpr const char* shownToCoaches[] = {"bow", "quiver", "arrow", "equipConfig", "media"};

// A coach has the archer's equipment and pictures, but not those of messages, which name no archer.
bool isShownToCoaches(const std::string& table, const Json& row) {
    // A message's picture with an owner but no archerUUID compares an empty text with the owner,
    // and so stays hidden from coaches.
    return std::ranges::count(shownToCoaches, table) > 0 &&
           (table != "media" || textOf(row, "archerUUID") == textOf(row, "ownerUUID"));
}

// The records that an event or a round refers to, which the archer's devices may lack.
void letReadSubjects(Call& call, const Json& row, const std::string& user) {
    // A column that names no stored record has no effect, because letRead returns when find has no
    // match.
    letRead(call, "location", textOf(row, "locationUUID"), user);
    letRead(call, "tournament", textOf(row, "tournamentUUID"), user);
    letReadRoundType(call, textOf(row, "roundTypeUUID"), user);
}

}  // namespace

// Does not look at the status, so a relation that is still waiting for consent counts here, unlike
// in areRelated.
const Record* relationWith(Call& call, const std::string& other) {
    for (const auto& [uuid, relation] : call.service.tables["relation"])
        if (!relation.isDeleted && relation.readers.contains(caller(call)) &&
            relation.readers.contains(other))
            return &relation;
    return nullptr;
}

bool areRelated(const Service& service, const std::string& user, const std::string& other) {
    // The service is const here, so the table is looked up with find; operator[] might have to
    // insert it.
    const auto relations = service.tables.find("relation");
    return relations != service.tables.end() && std::ranges::any_of(relations->second, [&](const auto& each) {
               const Record& relation = each.second;
               return !relation.isDeleted && relation.readers.contains(user) &&
                      relation.readers.contains(other) && textOf(relation.columns, "status") == "ESTABLISHED";
           });
}

// The record must exist, because the result of find is dereferenced as it is. The private columns
// are erased from the copy that is sent, not from the stored record.
Json recordFor(Call& call, const std::string& table, const std::string& uuid) {
    Json sent = serverRecord(*find(call.service, table, uuid));
    if (table == "user" && uuid != caller(call) && !relationWith(call, uuid))
        for (const char* known : {"email", "phone", "dateOfBirth"}) sent.erase(known);
    return sent;
}

void expectAccess(const Call& call, const std::string& user) {
    if (user != caller(call) && !areRelated(call.service, caller(call), user))
        refuse("This archer has not agreed to show it.");
}

// Does nothing for a missing or deleted record, or for somebody who can read it already, so
// repeated calls queue no second change. Each MASTER device of the user gets its own number: with
// lastNumber at 7, two devices get 8 and 9.
void letRead(Call& call, const std::string& table, const std::string& uuid, const std::string& user) {
    if (!find(call.service, table, uuid)) return;
    Record& record = call.service.tables[table][uuid];
    if (record.isDeleted || !record.readers.insert(user).second) return;
    for (auto& [id, device] : call.service.devices)
        if (device.role == "MASTER" && device.user == user)
            device.changes.add({++call.service.lastNumber, table, uuid});
}

void letCoachRead(Call& call, const std::string& archer, const std::string& coach, bool mayRead) {
    for (const char* table : shownToCoaches)
        for (auto& [uuid, record] : call.service.tables[table]) {
            if (textOf(record.columns, "ownerUUID") != archer || !isShownToCoaches(table, record.columns))
                continue;
            // Granting goes through letRead, which tells the coach's devices. Withdrawing only
            // removes the coach from the readers and queues nothing.
            if (mayRead)
                letRead(call, table, uuid, coach);
            else
                record.readers.erase(coach);
        }
}

void letReadRoundType(Call& call, const std::string& type, const std::string& user) {
    // The lambda receives itself as `self` in order to recurse. Each step looks for parts whose
    // column names the record above, then goes one level down with that part's uuid, until no
    // levels are left.
    const auto letReadParts = [&](const auto& self, std::span<const Level> levels, const std::string& above) {
        if (levels.empty()) return;
        for (const auto& [uuid, part] : call.service.tables[levels.front().table])
            if (textOf(part.columns, levels.front().column) == above) {
                letRead(call, levels.front().table, uuid, user);
                self(self, levels.subspan(1), uuid);
            }
    };
    // The round type comes before its parts, and each part before its own, so that a device hears
    // of a parent first.
    letRead(call, "roundType", type, user);
    letReadParts(letReadParts, roundTypeParts, type);
}

// Only adds readers and never removes one. store calls it before telling the devices, so the
// changes queued here get lower numbers than that of the record itself.
void addReaders(Call& call, const std::string& table, Record& record) {
    const Json& row = record.columns;
    for (const char* column : readingColumns) {
        const std::string user = textOf(row, column);
        // The toUUID of a message can also name a match, which has no account; that case is
        // handled further down.
        if (!call.service.accounts.contains(user)) continue;
        if (table == "message" && user != caller(call)) {
            if (!areRelated(call.service, caller(call), user)) continue;
            // The picture has to come before its message.
            letRead(call, "media", textOf(row, "mediaUUID"), user);
        }
        record.readers.insert(user);
    }
    if (table == "message")  // one in the chat of a match goes to all who take part
        for (const std::string& user : participantsOf(call.service, textOf(row, "toUUID"))) {
            letRead(call, "user", textOf(row, "fromUUID"), user);
            letRead(call, "media", textOf(row, "mediaUUID"), user);
            record.readers.insert(user);
        }
    if (table == "media")  // a portrait goes to all who know that person
        if (const Record* const person = find(call.service, "user", textOf(row, "owningRecordUUID")))
            record.readers.insert(person->readers.begin(), person->readers.end());

    const std::string archer = textOf(row, "archerUUID");
    if ((table == "event" || table == "media") && areRelated(call.service, caller(call), archer))
        record.readers.insert(archer);  // whom a coach has scored or photographed
    if (isShownToCoaches(table, row))
        for (const auto& [user, account] : call.service.accounts)
            if (account.type == "COACH" && areRelated(call.service, caller(call), user))
                record.readers.insert(user);
    // Readers pass down one level at a time, from a round to its endSet and on to the end and the
    // shot. The parent has to be stored first, or its readers are not passed on.
    if (const Record* const above = findParent(call.service, table, parentOf(table, row)))
        record.readers.insert(above->readers.begin(), above->readers.end());
    // Has to come last, since it runs over the finished set of readers. It changes the readers of
    // other records only, so the loop stays valid.
    if (table == "event" || table == "round")
        for (const std::string& user : record.readers)
            if (user != caller(call)) letReadSubjects(call, row, user);
}

}  // namespace standIn
