#include "data/conversations.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/XLogicDatabase.h"

namespace {

const std::string conversation = R"((fromUUID=:user AND toUUID=:other OR fromUUID=:other AND toUUID=:user
                                     OR messageType='TO_MATCH' AND toUUID=:other))";

// Of several pictures the last one, so that no message comes twice.
std::vector<Json> messagesWhere(const std::string& condition, Params params) {
    Query message(R"(SELECT picture, message.* FROM message
                     LEFT JOIN (SELECT owningRecordUUID, uuid AS picture, max(rowid) FROM media
                                GROUP BY owningRecordUUID) ON owningRecordUUID=message.uuid
                     WHERE )" +
                      condition + " ORDER BY serverUpdateSeconds NULLS LAST, message.rowid",
                  params);
    std::vector<Json> rows;
    while (message.next()) {
        Json& row = rows.emplace_back(message.row());
        row.erase("mediaUUID");
        if (row.erase("picture")) row["mediaUUID"] = message[0].text;
    }
    return rows;
}

bool isUnread(const Json& message) {
    return member<int>(message, "isRead") == 0;
}

void markAsRead(const std::string& condition, Params params, std::string_view error) {
    Query marked("UPDATE message SET isRead=1 WHERE isRead=0 AND " + condition + " RETURNING uuid", params,
                 error);
    while (marked.next()) db().uncache("message", marked[0].as<Uuid>());
}

}  // namespace

Json fetchMessageDAO(const Uuid& message) {
    auto found = messagesWhere("uuid=:uuid", {{"uuid", message}});
    if (found.empty()) return nullptr;
    if (isUnread(found.front()))
        markAsRead("uuid=:uuid", {{"uuid", message}},
                   "Unable to mark message as read result: {code} reason: {message}");
    return std::move(found.front());
}

std::vector<Json> fetchMessagesBetween(const Uuid& user, const Uuid& other) {
    auto messages = messagesWhere(conversation, {{"user", user}, {"other", other}});
    if (std::ranges::any_of(messages, isUnread)) setMatchMessagesAsRead(user, other);
    return messages;
}

void setMatchMessagesAsRead(const Uuid& user, const Uuid& other) {
    markAsRead(conversation, {{"user", user}, {"other", other}},
               "Unable to mark messages are read result: {code} reason: {message}");
}

int countMatchMessages(const Uuid& match) {
    return *db().first<int>("SELECT count(*) FROM message WHERE toUUID=:match", {{"match", match}});
}

int countUnreadMatchMessages(const Uuid& match) {
    return *db().first<int>("SELECT count(*) FROM message WHERE toUUID=:match AND isRead=0",
                            {{"match", match}});
}
