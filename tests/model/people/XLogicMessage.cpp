/*
 * Checks that a message's text is trimmed and shortened by saving, that it can be fetched again by
 * its uuid, and that erasing it leaves neither its row nor its media. Each test gets an unsaved
 * message from write and calls save itself, because a second save of the same message throws.
 */
#include "model/people/XLogicMessage.h"

#include "model/ModelTest.h"
#include "model/people/conversations.h"

using testing::ElementsAre, testing::IsEmpty;

namespace {

struct Messages : ModelTest {
    Ptr<XLogicMessage> write(const std::string& content) const {
        const auto message = XLogicMessage::newFor(coach, XEnumMessageType::TO_USER);
        message->content = content;
        return message;
    }

    const Uuid coach = utilsUUID::getUUID();
};

TEST_F(Messages, AreStoredReadAndTrimmedAndUploadedWithoutTheFlag) {
    const auto message = write(" \n Bring your tabs. ");
    message->save();
    EXPECT_EQ(fetch<XLogicMessage>(message->uuid), message);

    const Json stored = rowOf(*message);
    EXPECT_EQ(stored["content"], "Bring your tabs.");
    EXPECT_EQ(stored["isRead"], 1);
    EXPECT_EQ(stored["fromUUID"], me);
    EXPECT_EQ(stored["messageType"], "TO_USER");
    EXPECT_FALSE(stored.contains("mediaUUID"));
    EXPECT_THAT(entries(), ElementsAre("insert message PENDING"));
    EXPECT_THROW(message->save(), Error) << "a message is never edited";
}

TEST_F(Messages, ALongOneEndsOnAWholeCharacter) {
    // An arrow takes three bytes in UTF-8, so 682 of them fill 2046 bytes and one more would reach
    // 2049. The cut must fall between two arrows, not inside one.
    std::string arrows;
    while (arrows.size() < 2100) arrows += "➶";
    const auto message = write(arrows);
    message->save();
    EXPECT_EQ(message->content, arrows.substr(0, 2046));
}

TEST_F(Messages, GoWithTheirPicture) {
    const auto message = write("Look");
    message->save();
    // The picture is tied to the message only by owningRecordUUID, and erase has to follow that
    // link.
    add("media", {{"owningRecordUUID", text(message->uuid)}});
    message->erase();
    EXPECT_EQ(count("message") + count("media"), 0);
    EXPECT_THAT(fetchMessagesBetween(archer, coach), IsEmpty());
}

}  // namespace
