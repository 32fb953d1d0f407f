/*
 * Keeps the device's copy of who is connected with whom. A pair of people may be stored in either
 * direction, so the queries for a pair look for both. storeRequest replaces whatever the pair had
 * with the relation in the service's reply, and storeReply later updates that record in place. The
 * groups of a coach hang on the relation, not on the archer, through membership rows that refer to
 * its uuid; they decide whether it is in view.
 */
#include "model/people/XLogicRelation.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "base/Error.h"
#include "base/text/alphabetical.h"
#include "base/uuidIn.h"
#include "data/XLogicSyslog.h"
#include "data/sync/serverTime.h"
#include "model/people/XLogicUser.h"
#include "model/people/XLogicUserGroup.h"

namespace {

// The outer parentheses matter because AND binds more tightly than OR. Without them,
// "status=:status AND" would apply to the first direction only, and a mere request in the other
// direction would count as established.
constexpr std::string_view betweenTheTwo = R"((requesterUUID=:one AND receiverUUID=:other
                                               OR requesterUUID=:other AND receiverUUID=:one))";

// `andType` becomes part of the SQL text itself, so pass only fixed conditions that begin with "
// AND", or an empty text. Without a matching row the optional is empty and the comparison gives
// false.
bool isEstablishedBetween(const Uuid& one, const Uuid& other, const char* andType) {
    return db().first<int>(
               "SELECT 1 FROM relation WHERE status=:status AND " + std::string(betweenTheTwo) + andType,
               {{"status", XEnumRelationStatus::ESTABLISHED}, {"one", one}, {"other", other}}) == 1;
}

// Two archers are friends, and two different types make a coach and an archer, whichever comes
// first. Two coaches have no type of relation, so storeRequest turns them down.
std::optional<XEnumRelationType> typeBetween(XEnumUserType one, XEnumUserType other) {
    if (one != other) return XEnumRelationType::ARCHER_COACH;
    if (one == XEnumUserType::ARCHER) return XEnumRelationType::ARCHER_ARCHER;
    return {};
}

}  // namespace

Ptr<XLogicRelation> XLogicRelation::fetchRelation(const Uuid& uuid) {
    auto relation = fetch<XLogicRelation>(uuid);
    // Callers can then rely on finding both people, whichever side they ask for.
    const bool isWhole =
        relation && fetch<XLogicUser>(relation->requesterUUID) && fetch<XLogicUser>(relation->receiverUUID);
    return isWhole ? relation : nullptr;
}

std::optional<Uuid> XLogicRelation::uuidOfRelationship(const Uuid& one, const Uuid& other) {
    return db().first<Uuid>("SELECT uuid FROM relation WHERE " + std::string(betweenTheTwo),
                            {{"one", one}, {"other", other}});
}

bool XLogicRelation::areConnected(const Uuid& one, const Uuid& other) {
    return isEstablishedBetween(one, other, "");
}

// The query accepts both directions, so it does not tell which of the two is the coach: with the
// arguments exchanged, the answer is the same.
bool XLogicRelation::isCoachOf(const Uuid& coach, const Uuid& archer) {
    return isEstablishedBetween(coach, archer, " AND type='ARCHER_COACH'");
}

void XLogicRelation::deleteRelationshipIfExists(const Uuid& one, const Uuid& other) {
    Query gone("DELETE FROM relation WHERE " + std::string(betweenTheTwo) + " RETURNING uuid",
               {{"one", one}, {"other", other}}, "Unable to execute delete on relation: {code}");
    // Each deleted uuid must also leave the cache, so that no object there outlives its row.
    // Having no relation to delete is no error.
    for (Uuid uuid; gone.next(uuid);) db().uncache("relation", uuid);
}

// Does not count requests of people who are not on this device, since no list could show them.
int XLogicRelation::pendingRelationRequests(const Uuid& user, XEnumRelationType type) {
    // A count gives one row even if nothing matches, so there is always a value to dereference.
    return *db().first<int>(
        R"(SELECT count(*) FROM relation WHERE receiverUUID=:user AND type=:type AND status=:status
           AND requesterUUID IN (SELECT uuid FROM user))",
        {{"user", user}, {"type", stored(type)}, {"status", stored(XEnumRelationStatus::REQUESTED)}});
}

Ptr<XLogicRelation> XLogicRelation::storeRequest(const Json& reply, const Json& foundUser) {
    const auto uuid = uuidIn(reply, "uuid");
    const auto status = findEnum<XEnumRelationStatus>(member<std::string>(reply, "status").value_or(""));
    const auto foundType = findEnum<XEnumUserType>(member<std::string>(foundUser, "type").value_or(""));
    const auto me = fetchCurrentUser();
    const auto type = foundType ? typeBetween(me->typeEnum, *foundType) : std::nullopt;
    // Everything that can be checked without writing is checked before the transaction begins. The
    // last condition refuses a relation of the current user with themselves.
    if (!uuid || !status || !type || uuidIn(foundUser, "uuid") == me->uuid) return nullptr;

    Transaction transaction;
    // The other person is stored first, since fetchRelation and the lists leave out a relation
    // whose people are unknown here. If they cannot be stored, the method returns without a
    // commit.
    const auto found = XLogicUser::createOrUpdate(foundUser).user;
    if (!found) return nullptr;
    // Removes the old relation in either direction, so that the pair does not end up with two.
    // This shares the transaction with the new one: if its save fails, the old one is not lost.
    deleteRelationshipIfExists(me->uuid, found->uuid);

    const auto relation = create<XLogicRelation>();
    relation->uuid = *uuid;
    relation->requesterUUID = me->uuid;
    relation->receiverUUID = found->uuid;
    relation->statusEnum = *status;
    relation->typeEnum = *type;
    relation->serverUpdateSeconds = serverTimeOf(reply);
    relation->save();
    transaction.commit();
    return relation;
}

bool XLogicRelation::waitsFor(const Uuid& user) const {
    return statusEnum == XEnumRelationStatus::REQUESTED && receiverUUID == user;
}

bool XLogicRelation::storeReply(const Json& reply) {
    // The status is read before any field changes, which is what lets `false` mean that the
    // relation is as it was.
    const auto status = findEnum<XEnumRelationStatus>(member<std::string>(reply, "status").value_or(""));
    if (!status) return false;
    statusEnum = *status;
    // A reply without a time keeps the one already known.
    if (const auto time = serverTimeOf(reply)) serverUpdateSeconds = time;
    // If the receiver has asked again, the two have changed places.
    if (uuidIn(reply, "requesterUUID") == receiverUUID && uuidIn(reply, "receiverUUID") == requesterUUID)
        std::swap(requesterUUID, receiverUUID);
    save();
    return true;
}

void XLogicRelation::columns(Columns& column) {
    column("requesterUUID", requesterUUID);
    column("receiverUUID", receiverUUID);
    column("status", statusEnum);
    column("type", typeEnum, Once);
    column("serverUpdateSeconds", serverUpdateSeconds);
}

// The result refers to a field of this relation. It must not be used after the relation is gone,
// and storeReply may exchange the two values behind it; copy it to keep it longer.
const Uuid& XLogicRelation::otherUUID(const Uuid& party) const {
    if (party == requesterUUID) return receiverUUID;
    if (party == receiverUUID) return requesterUUID;
    throw Error("The user passed in is not part of the given relation");
}

Ptr<XLogicUser> XLogicRelation::getOtherUser(const Uuid& party) const {
    return fetch<XLogicUser>(otherUUID(party));
}

Ptr<XLogicUser> XLogicRelation::getNotCurrentUser() const {
    return getOtherUser(db().currentUserUUID);
}

std::vector<Ptr<XLogicUserGroup>> XLogicRelation::userGroups() const {
    std::vector<Ptr<XLogicUserGroup>> groups;
    // A membership whose group is not on this device is passed over, so the result can be shorter
    // than the list of memberships.
    for (const auto& membership :
         load<XLogicUserGroupMap>("relationUUID=:uuid ORDER BY rowid", {{"uuid", uuid}}))
        if (auto group = fetch<XLogicUserGroup>(membership->userGroupUUID))
            groups.push_back(std::move(group));
    return groups;
}

void XLogicRelation::assertUserGroup(const XLogicUserGroup& group) {
    // Joining a group twice would otherwise add a second membership row.
    if (std::ranges::count(userGroups(), group.uuid, &XLogicUserGroup::uuid) > 0) return;
    XLogicUserGroupMap membership;
    membership.userGroupUUID = group.uuid;
    membership.relationUUID = uuid;
    membership.save();
}

void XLogicRelation::deassertUserGroup(const XLogicUserGroup& group) {
    const auto memberships =
        load<XLogicUserGroupMap>("relationUUID=:relation AND userGroupUUID=:group ORDER BY rowid",
                                 {{"relation", uuid}, {"group", group.uuid}});
    // If the archer is not in the group, nothing happens.
    if (!memberships.empty()) memberships.back()->erase();
}

bool XLogicRelation::isInView() const {
    const auto groups = userGroups();
    // One visible group is enough: an archer in a hidden and a visible group is shown, and one
    // whose groups are all hidden is not.
    return groups.empty() || std::ranges::any_of(groups, &XLogicUserGroup::getVisibility);
}

// Each relation must include the current user, or otherUUID throws, and the other person must be
// on this device, since their name is read without a check. Lists from XLogicUser::relations() of
// the current user meet both conditions.
std::vector<Ptr<XLogicRelation>> sortRelations(std::vector<Ptr<XLogicRelation>> relations, SortOrder order) {
    std::ranges::stable_sort(relations, [order](const auto& one, const auto& other) {
        const std::string ofOne = alphabetical(one->getNotCurrentUser()->getDisplayString()),
                          ofOther = alphabetical(other->getNotCurrentUser()->getDisplayString());
        // Decreasing order has its own comparison instead of a reversal, so that people with equal
        // names keep their given order both ways.
        return order == SortOrder::Decreasing ? ofOne > ofOther : ofOne < ofOther;
    });
    return relations;
}
