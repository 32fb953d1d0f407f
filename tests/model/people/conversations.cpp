/*
 * Checks how messages are fetched as conversations, with one person or in a match, and how unread
 * ones are counted. Fetching a conversation also marks it as read, yet the returned messages still
 * tell how they were before, so the order of calls matters and a second fetch gives another result
 * than the first.
 */
#include "model/people/conversations.h"

#include "model/ModelTest.h"

using testing::ElementsAre;

namespace {

struct Conversations : ModelTest {
    // Type and isRead can be set through more. Text, sender and receiver are written last and win
    // over anything given there.
    std::string say(const char* text, const std::string& from, const std::string& to,
                    Json more = Json::object()) {
        if (!more.contains("messageType")) more["messageType"] = "TO_USER";
        more.update({{"content", text}, {"fromUUID", from}, {"toUUID", to}});
        return add("message", more);
    }
    Lines readWith(const std::string& other) {  // "*": it was unread
        Lines lines;
        for (const auto& message : fetchMessagesBetween(id(me), id(other)))
            lines.push_back(message->content + (message->isRead ? "" : "*"));
        return lines;
    }
    const std::string coach = newId(), stranger = newId(), match = newId();
};

TEST_F(Conversations, ComeInOrderAndAreReadAfterwards) {
    // Added first but without a server time, as it has not been sent. It belongs at the end, after
    // the messages with times 1 and 2.
    say("unsent", me, coach, {{"isRead", 1}});
    say("second", me, coach, {{"serverUpdateSeconds", 2}});
    say("first", coach, me, {{"serverUpdateSeconds", 1}});
    say("aside", stranger, me);
    EXPECT_THAT(readWith(coach), ElementsAre("first*", "second*", "unsent"));
    EXPECT_THAT(readWith(coach), ElementsAre("first", "second", "unsent"));
    // Still unread: opening the conversation with the coach must not touch messages from others.
    EXPECT_THAT(readWith(stranger), ElementsAre("aside*"));
}

TEST_F(Conversations, OfAMatchHoldWhatAnyoneSaid) {
    say("read", coach, match, {{"messageType", "TO_MATCH"}, {"isRead", 1}});
    say("new", stranger, match, {{"messageType", "TO_MATCH"}});
    EXPECT_EQ(countMatchMessages(id(match)), 2);
    EXPECT_EQ(countUnreadMatchMessages(id(match)), 1);
    // A match is the receiver itself, so its messages are found by the match's uuid whoever sent
    // them.
    setMatchMessagesAsRead(id(me), id(match));
    EXPECT_THAT(readWith(match), ElementsAre("read", "new"));
}

TEST_F(Conversations, AMessageComesOnceWithItsLastPicture) {
    const auto message = say("look", coach, me);
    const auto first = fetchMessageDAO(id(message));
    EXPECT_FALSE(first->isRead);
    EXPECT_EQ(first->mediaUUID, std::nullopt);

    add("media", {{"owningRecordUUID", message}});
    const auto picture = add("media", {{"owningRecordUUID", message}});
    EXPECT_EQ(fetchMessageDAO(id(message))->mediaUUID, id(picture));
    // No star, because fetching the single message had already marked it as read. Two pictures
    // still give one line, not two.
    EXPECT_THAT(readWith(coach), ElementsAre("look"));
    EXPECT_EQ(fetchMessageDAO(id(coach)), nullptr);
}

TEST_F(Conversations, APictureForAGroupIsNamedByEachMessage) {
    const auto picture = newId();  // the cloud has it
    say("look", coach, me, {{"mediaUUID", picture}});
    // No media row exists here, so the uuid must come from the message's own column.
    EXPECT_EQ(fetchMessagesBetween(id(me), id(coach)).front()->mediaUUID, id(picture));
}

TEST_F(Conversations, UnreadMessagesAreCountedForThoseWhoCanOpenThem) {
    const auto addUser = [this](const char* type) { return add("user", {{"type", type}}); };
    const auto trainer = addUser("COACH"), friendOfMine = addUser("ARCHER");
    for (const auto& sender : {trainer, trainer, friendOfMine, stranger}) say("new", sender, me);
    say("old", trainer, me, {{"isRead", 1}});
    say("to all", trainer, match, {{"messageType", "TO_MATCH"}});
    const auto connect = [this](const std::string& one, const std::string& other, const char* status) {
        add("relation", {{"requesterUUID", one}, {"receiverUUID", other}, {"status", status}});
    };
    connect(me, trainer, "ESTABLISHED");
    connect(friendOfMine, me, "RECEIVER_DECLINED");

    // The trainer sent four messages: one is read already and one went to the match, which leaves
    // 2.
    const std::map<Uuid, int> counts{{id(trainer), 2}, {id(friendOfMine), 1}, {id(stranger), 1}};
    EXPECT_EQ(unreadMessageCounts(), counts);
    EXPECT_EQ(unreadMessageFromUsersOfType(id(me), XEnumUserType::COACH), 2);
    // The friend's message is in the map above but not here, because this count needs an
    // established relation. The stranger has no user row and never counts.
    EXPECT_EQ(unreadMessageFromUsersOfType(id(me), XEnumUserType::ARCHER), 0);
    db().run("UPDATE relation SET status='ESTABLISHED'");
    EXPECT_EQ(unreadMessageFromUsersOfType(id(me), XEnumUserType::ARCHER), 1);
}

}  // namespace
