#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "data/Record.h"
#include "data/enums.h"

class XLogicUser;
class XLogicUserGroup;

// What joins two people: friendship, or a coach's work with an archer. The service decides on it, so all that
// is stored comes from its replies and its records, and the change log gets nothing.
class XLogicRelation final : public Record {
public:
    // nullptr: it is gone, or one of the two is unknown here.
    static Ptr<XLogicRelation> fetchRelation(const Uuid&);

    static std::optional<Uuid> uuidOfRelationship(const Uuid& one, const Uuid& other);
    // Both have agreed to it. Else nothing that one of them sends would reach the other.
    static bool areConnected(const Uuid& one, const Uuid& other);
    static bool isCoachOf(const Uuid& coach, const Uuid& archer);
    bool isEstablished() const { return statusEnum == XEnumRelationStatus::ESTABLISHED; }
    static void deleteRelationshipIfExists(const Uuid& one, const Uuid& other);

    // Those that wait for this user's answer.
    static int pendingRelationRequests(const Uuid& user, XEnumRelationType);

    // The current user has asked `foundUser`, as the service calls that record, and `reply` is the relation
    // that it made of it, in place of any older one. nullptr: nothing is stored, since these two cannot be
    // related.
    static Ptr<XLogicRelation> storeRequest(const Json& reply, const Json& foundUser);

    bool waitsFor(const Uuid& user) const;  // who has been asked, and has not answered yet

    // What the service made of this relation. false: unreadable, and nothing has changed.
    bool storeReply(const Json& reply);

    const char* table() const override { return "relation"; }

    const Uuid& otherUUID(const Uuid& party) const;         // throws for a stranger, as does the next one
    Ptr<XLogicUser> getOtherUser(const Uuid& party) const;  // nullptr: that user's record is gone
    Ptr<XLogicUser> getNotCurrentUser() const;

    // The coach's groups with this archer, in the order in which the archer joined them.
    std::vector<Ptr<XLogicUserGroup>> userGroups() const;
    void assertUserGroup(const XLogicUserGroup&);
    bool isInView() const;  // for the coach's lists: in no group at all, or in one that is shown

    Uuid requesterUUID, receiverUUID;
    XEnumRelationStatus statusEnum = XEnumRelationStatus::VOID;
    XEnumRelationType typeEnum = XEnumRelationType::VOID;
    std::optional<std::int64_t> serverUpdateSeconds;

protected:
    void columns(Columns&) override;
};
