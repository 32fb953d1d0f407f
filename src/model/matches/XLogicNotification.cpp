/*
 * Picks out the invitations to matches that are stored on this device, and removes those that are
 * answered or have lost their match. The list and the unread count share one SQL condition, so an
 * invitation whose match is absent appears in neither. Finding the newest invitation to a match
 * and erasing all of them share one query, which is bound to the current user.
 */
#include "model/matches/XLogicNotification.h"

#include "base/tr.h"
#include "model/matches/XLogicMatch.h"
#include "model/people/XLogicUser.h"

namespace {

// Needs :to bound by the caller. The table name is quoted because MATCH is an SQL keyword.
const std::string canBeOpened =
    R"(toUUID=:to AND notificationType='MATCH_INVITE' AND recordUUID IN (SELECT uuid FROM "match"))";

// Newest first. Equal dates are ordered by uuid and not by rowid, because a rowid belongs to one
// database and can differ between devices.
std::vector<Ptr<XLogicNotification>> invitationsTo(const Uuid& match) {
    return load<XLogicNotification>(
        "toUUID=:archer AND notificationType=:type AND recordUUID=:match ORDER BY date DESC, uuid DESC",
        {{"archer", db().currentUserUUID},
         {"type", stored(XEnumNotificationType::MATCH_INVITE)},
         {"match", match}});
}

}  // namespace

std::vector<Ptr<XLogicNotification>> XLogicNotification::fetchNotifications(const Uuid& toUUID) {
    return load<XLogicNotification>(canBeOpened + " ORDER BY date DESC, rowid DESC LIMIT 100",
                                    {{"to", toUUID}}, Sharing::Shared);
}

void XLogicNotification::deleteStale(const Uuid& toUUID) {
    Transaction transaction;
    // An invitation without a recordUUID goes too: a comparison with NULL finds no match. The list
    // is complete before the first erase.
    for (const auto& stale : load<XLogicNotification>(
             R"(toUUID=:to AND notificationType=:type
               AND NOT EXISTS (SELECT 1 FROM "match" WHERE uuid=recordUUID))",
             {{"to", toUUID}, {"type", stored(XEnumNotificationType::MATCH_INVITE)}}))
        stale->erase();
    transaction.commit();
}

int XLogicNotification::unreadNotificationCount(const Uuid& toUUID) {
    // count(*) gives a row even when nothing fits, so there is a value to dereference. Unlike the
    // list, the count has no limit of 100.
    return *db().first<int>("SELECT count(*) FROM notification WHERE isRead=0 AND " + canBeOpened,
                            {{"to", toUUID}});
}

std::optional<Uuid> XLogicNotification::newestInvitationTo(const Uuid& match) {
    const auto invitations = invitationsTo(match);
    return invitations.empty() ? std::nullopt : std::optional(invitations.front()->uuid);
}

void XLogicNotification::eraseInvitationsTo(const Uuid& match) {
    Transaction transaction;
    for (const auto& invitation : invitationsTo(match)) invitation->erase();
    transaction.commit();
}

Ptr<XLogicMatch> XLogicNotification::fetchMatch() const {
    return XLogicMatch::fetchMatchIfExists(recordUUID);
}

std::string XLogicNotification::getDisplayString() const {
    const auto match = fetchMatch();
    if (!match) return tr("xlNotification_matchGone");
    const auto owner = XLogicUser::fetchIfExists(match->ownerUUID);
    const std::string from = owner ? "  (" + owner->getDisplayString() + ")" : "";
    // The leading :: is needed, since the method of the same name hides the function for the enum.
    return tr("labelAndValue", ::getDisplayString(notificationTypeEnum), match->name + from);
}

void XLogicNotification::columns(Columns& column) {
    column("toUUID", toUUID, Never);
    column("recordUUID", recordUUID, Never);
    column("notificationType", notificationTypeEnum, Never);
    column("isRead", isRead, Never);
}
