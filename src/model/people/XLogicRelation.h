#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "data/Record.h"
#include "data/enums.h"
#include "data/settings/SortOrder.h"

class XLogicUser;
class XLogicUserGroup;

// The relation between two friends, or a coach and an archer. It is managed by the service: the device stores
// only what that replies, and enters nothing in the change log.
class XLogicRelation final : public Record {
public:
    // nullptr: there is none, or one of the two people is unknown here.
    static Ptr<XLogicRelation> fetchRelation(const Uuid&);

    static std::optional<Uuid> uuidOfRelationship(const Uuid& one, const Uuid& other);
    // Whether both have agreed. Otherwise neither can send anything to the other.
    static bool areConnected(const Uuid& one, const Uuid& other);
    static bool isCoachOf(const Uuid& coach, const Uuid& archer);
    bool isEstablished() const { return statusEnum == XEnumRelationStatus::ESTABLISHED; }
    static void deleteRelationshipIfExists(const Uuid& one, const Uuid& other);

    // The number of requests that this user has not answered yet.
    static int pendingRelationRequests(const Uuid& user, XEnumRelationType);

    // Stores a request by the current user: `foundUser` is the service's record of the other one, and `reply`
    // the new relation, which replaces an older one. nullptr: nothing is stored, since these two cannot be
    // related.
    static Ptr<XLogicRelation> storeRequest(const Json& reply, const Json& foundUser);

    bool waitsFor(const Uuid& user) const;  // whether this user has been asked and has not answered

    // Takes over the service's reply to a change of this relation. false: it is unreadable, and nothing has
    // changed.
    bool storeReply(const Json& reply);

    const char* table() const override { return "relation"; }

    const Uuid& otherUUID(const Uuid& party) const;         // throws, like the next, if `party` is neither
    Ptr<XLogicUser> getOtherUser(const Uuid& party) const;  // nullptr: not on this device
    Ptr<XLogicUser> getNotCurrentUser() const;

    // The coach's groups to which this archer belongs, in the order of joining.
    std::vector<Ptr<XLogicUserGroup>> userGroups() const;
    void assertUserGroup(const XLogicUserGroup&);
    void deassertUserGroup(const XLogicUserGroup&);
    bool isInView() const;  // in the coach's lists: true for an archer without a group, or in a visible one

    Uuid requesterUUID, receiverUUID;
    XEnumRelationStatus statusEnum = XEnumRelationStatus::VOID;
    XEnumRelationType typeEnum = XEnumRelationType::VOID;
    std::optional<std::int64_t> serverUpdateSeconds;

protected:
    void columns(Columns&) override;
};

// By the name of whoever is not the current user.
[[nodiscard]] std::vector<Ptr<XLogicRelation>> sortRelations(std::vector<Ptr<XLogicRelation>>, SortOrder);
