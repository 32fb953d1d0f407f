/*
 * Stores made-up users and messages for conversations. person() writes a user's row and returns
 * its uuid, which can then be the sender in a Said; arrive() turns that into a record in the form
 * of the service and stores it in a transaction of its own.
 */
#pragma once

#include <ctime>

#include "base/time/Clock.h"
#include "data/XLogicDatabase.h"
#include "data/enums.h"
#include "data/madeUpRows.h"
#include "data/sql/Transaction.h"
#include "data/sync/serverRecords.h"

// People, and what they say, as the service brings it.
namespace talk {

inline std::string text(const Uuid& uuid) {
    return std::string(uuid.text());
}

inline Uuid person(const std::string& name, XEnumUserType type = XEnumUserType::ARCHER) {
    return *Uuid::parse(storeRow(
        "user", madeUpRow("user", {{"name", name}, {"type", stored(type)}}, text(utilsUUID::getUUID()))));
}

// Takes seconds since 1970 and writes them in UTC, with a fraction that is always zero: 0 gives
// 1970-01-01T00:00:00.000Z.
inline std::string gmt(std::int64_t moment) {  // as the service writes it
    const std::time_t seconds = moment;
    char written[32];
    std::strftime(written, sizeof written, "%FT%T.000Z", std::gmtime(&seconds));
    return written;
}

struct Said {
    // The receiver is read when a Said is made, so a later change of user does not alter it.
    Uuid from{}, to = db().currentUserUUID;
    std::string words{};
    int minutesAgo = 0;
    XEnumMessageType type = XEnumMessageType::TO_USER;
    std::optional<Uuid> mediaUUID{}, uuid{};  // `uuid`: of a message that comes a second time
};
inline Uuid arrive(const Said& said) {
    // A uuid that is given makes the record meet the row stored before, which is then updated and
    // not doubled.
    const Uuid uuid = said.uuid.value_or(utilsUUID::getUUID());
    Json record{{"uuid", uuid.text()},
                {"ownerUUID", said.from.text()},
                {"fromUUID", said.from.text()},
                {"toUUID", said.to.text()},
                {"content", said.words},
                {"messageType", stored(said.type)},
                {"updatedAt", gmt(Clock::epoch() - 60 * said.minutesAgo)}};
    // Without media the key is absent, rather than there with an empty value.
    if (said.mediaUUID) record["mediaUUID"] = said.mediaUUID->text();
    Transaction transaction;
    insertOrUpdateRecord("message", record);
    transaction.commit();
    return uuid;
}

}  // namespace talk
