/*
 * Reads messages between two users or in a match, marks them as read and counts the unread ones.
 * Reading comes before marking, so callers can still see which messages were new. Marking drops
 * the cached copies and tells listeners about each changed message once the transaction is
 * committed.
 */
#include "model/people/conversations.h"

#include <algorithm>

#include "data/signals.h"

namespace {

// A union, so that each part uses the index on receivers.
constexpr std::string_view conversation = R"(message.rowid IN (
    SELECT rowid FROM message WHERE toUUID=:other AND fromUUID=:user
    UNION SELECT rowid FROM message WHERE toUUID=:user AND fromUUID=:other
    UNION SELECT rowid FROM message WHERE toUUID=:other AND messageType='TO_MATCH'))";

// The condition becomes part of the SQL text, so it must be fixed text from this code, with values
// passed in params. RETURNING yields just the rows that were still unread, so nothing is announced
// for the others.
void markAsRead(std::string_view condition, Params params, std::string_view error) {
    Transaction transaction;
    Query marked(
        "UPDATE message SET isRead=1 WHERE isRead=0 AND " + std::string(condition) + " RETURNING uuid",
        params, error);
    for (Uuid message; marked.next(message);) {
        // A cached copy would still say unread the next time the message is loaded.
        db().uncache("message", message);
        tellAfterCommit({RowAction::Update, "message", message, Origin::Ours});
    }
    transaction.commit();
}

}  // namespace

Ptr<XLogicMessage> fetchMessageDAO(const Uuid& uuid) {
    const auto message = firstOf(load<XLogicMessage>("uuid=:uuid", {{"uuid", uuid}}));
    if (message && !message->isRead)
        markAsRead("uuid=:uuid", {{"uuid", uuid}},
                   "Unable to mark message as read result: {code} reason: {message}");
    return message;
}

std::vector<Ptr<XLogicMessage>> fetchMessagesBetween(const Uuid& user, const Uuid& other) {
    // When `other` is a match, the third part of the condition finds the messages of all its
    // participants, whoever sent them. Messages without a server time sort last, among themselves
    // in the order of storing.
    auto messages =
        load<XLogicMessage>(std::string(conversation) + " ORDER BY serverUpdateSeconds NULLS LAST, rowid",
                            {{"user", user}, {"other", other}});
    // Avoids a write transaction when nothing is unread.
    if (!std::ranges::all_of(messages, [](const auto& message) { return message->isRead; }))
        setMatchMessagesAsRead(user, other);
    return messages;
}

void setMatchMessagesAsRead(const Uuid& user, const Uuid& other) {
    markAsRead(conversation, {{"user", user}, {"other", other}},
               "Unable to mark messages are read result: {code} reason: {message}");
}

int countMatchMessages(const Uuid& match) {
    // An aggregate without GROUP BY yields a row even for an empty table, so there is a value to
    // dereference.
    return *db().first<int>("SELECT count(*) FROM message WHERE toUUID=:match", {{"match", match}});
}

int countUnreadMatchMessages(const Uuid& match) {
    return *db().first<int>("SELECT count(*) FROM message WHERE toUUID=:match AND isRead=0",
                            {{"match", match}});
}

std::map<Uuid, int> unreadMessageCounts() {
    std::map<Uuid, int> counts;
    // A sender without unread messages gets no row and is absent from the map, so look senders up
    // with find or count as zero what is missing.
    Query sender(R"(SELECT fromUUID, count(*) FROM message WHERE isRead=0 AND messageType='TO_USER'
                    GROUP BY fromUUID)");
    int count = 0;
    for (Uuid uuid; sender.next(uuid, count);) counts[uuid] = count;
    return counts;
}

int unreadMessageFromUsersOfType(const Uuid& receiver, XEnumUserType sender) {
    // The iif picks the other side of each relation: if the receiver made the request, the one who
    // got it, otherwise the requester. Testing with IN instead of joining the relations keeps a
    // message from being counted twice when two relations link the same people.
    return *db().first<int>(
        R"(SELECT count(*) FROM message JOIN user ON user.uuid=fromUUID
           WHERE isRead=0 AND toUUID=:receiver AND user.type=:type
           AND fromUUID IN (SELECT iif(requesterUUID=:receiver, receiverUUID, requesterUUID) FROM relation
                            WHERE status=:connected AND :receiver IN (requesterUUID, receiverUUID)))",
        {{"receiver", receiver}, {"type", sender}, {"connected", XEnumRelationStatus::ESTABLISHED}});
}
