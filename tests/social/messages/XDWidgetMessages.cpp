/*
 * These tests open a message thread in a popup and check writing, arriving, reading and deleting,
 * for a conversation with one person and for a match. Own messages go through the dialog, while
 * others' messages are stored as if they had just arrived. The thread must follow the database
 * without being reopened. A test reads the outcome from the screen, from the stored messages, from
 * the log of changes or from the sounds played.
 */
#include <gmock/gmock.h>

#include "app/routes/social.h"
#include "data/sync/XLogicChangeLog.h"
#include "data/sync/serverDeletions.h"
#include "display/popups/XDBlockingPopup.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "model/people/conversations.h"
#include "support/OnScreen.h"
#include "support/samples/conversation.h"
#include "support/samples/storedMedia.h"

using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::Not;

namespace {

struct MessageThread : testing::Test, OnScreen {
    // Without this, the count of pending records could not tell what is waiting to be sent.
    MessageThread() { changeLog().enableStoreToLog(); }

    void open(const Uuid& other, XEnumMessageType type = XEnumMessageType::TO_USER) {
        const route::XDWidgetMessages route{.toUUID = other, .messageType = type};
        // The route is captured by value, so the builder does not depend on anything local to
        // open().
        const auto panel = [route](double width, double height) {
            return nav().panel(route, {width, height});
        };
        nav().popup<XDBlockingPopup>(nav().showing(),
                                     {.padding = 8, .title = "Marian", .contentBuilder = panel});
        settle();
    }
    // This does not check that the message was accepted. After a refusal the dialog is still open
    // and a test can go on in it.
    void write(const std::string& words) {
        press("#PLUS");
        type(words);
        press("OK");
    }
    // Reading uses the sounds up, so a test also calls this just to forget the earlier ones.
    std::vector<std::string> news() {  // the sounds since the last time
        std::vector<std::string> names;
        for (const Json& sound : newlyLogged("sound")) names.push_back(sound["name"]);
        return names;
    }

    const Uuid me = db().currentUserUUID, marian = talk::person("Marian");
};

TEST_F(MessageThread, WhatIsWrittenIsStoredForTheOtherAndShownLast) {
    talk::arrive({.from = marian, .words = "Shall we shoot at six?", .minutesAgo = 5});
    open(marian);
    EXPECT_TRUE(shows("Shall we shoot at six?") && shows("Marian:"));
    write("  Yes. ");
    EXPECT_TRUE(shows("Yes."));

    const auto thread = fetchMessagesBetween(me, marian);
    ASSERT_EQ(thread.size(), 2u);
    EXPECT_EQ(thread.back()->content, "Yes.");
    // Opening the thread marks the other's message as read, and one's own counts as read from the
    // start.
    EXPECT_TRUE(thread.front()->isRead && thread.back()->isRead);
    // Two messages are stored but one record is pending: the answer has to go out, the one that
    // arrived does not.
    EXPECT_EQ(changeLog().getPendingRecordCount(), 1);
    EXPECT_LT(find("Shall we shoot at six?")->y, find("Yes.")->y);
    EXPECT_LT(find("Shall we shoot at six?")->x, find("Yes.")->x) << "one's own stand at the right";
}

TEST_F(MessageThread, ACancelledMessageLeavesNothingNotEvenItsPicture) {
    open(marian);
    EXPECT_TRUE(shows("No messages yet. Tap + to write one."));
    // The picture is taken in before the message exists, so cancelling has to remove it too. The
    // sum of both tables must be 0.
    press({"#PLUS", "#GALLERY"});
    back();
    EXPECT_TRUE(shows("#PLUS")) << "the key closes the dialog alone";
    EXPECT_EQ(db().first<int>("SELECT (SELECT count(*) FROM media) + (SELECT count(*) FROM message)"), 0);
}

TEST_F(MessageThread, AMessageHasWordsOrAPicture) {
    open(marian);
    // Spaces alone are cut down to nothing and refused. The dialog stays open, which is why the
    // next press goes to #GALLERY without another #PLUS.
    write("  ");
    EXPECT_EQ(where().toast, "Write something, or add a picture.");
    EXPECT_THAT(fetchMessagesBetween(me, marian), IsEmpty());
    press({"#GALLERY", "OK"});
    EXPECT_THAT(fetchMessagesBetween(me, marian), testing::SizeIs(1));
}

TEST_F(MessageThread, NewsComeAtOnceAndWhatComesAgainOnlyRefreshesItsCard) {
    open(marian);
    news();
    const Uuid message = talk::arrive({.from = marian, .words = "Six?"});
    settle();
    EXPECT_TRUE(shows("Six?"));
    EXPECT_THAT(news(), Contains("newMessage"));
    // The thread is open, so the message is read as it arrives and Marian has no unread count.
    EXPECT_FALSE(unreadMessageCounts().contains(marian));

    // The same uuid makes this a new version of the message above: its words are replaced, no card
    // is added and no sound is played.
    talk::arrive({.from = marian, .words = "Seven?", .uuid = message});
    // Guy's message belongs to another conversation, so it must neither show here nor be heard.
    talk::arrive({.from = talk::person("Guy"), .words = "Me too"});
    settle();
    EXPECT_TRUE(shows("Seven?"));
    EXPECT_FALSE(shows("Six?") || shows("Me too"));
    EXPECT_THAT(news(), IsEmpty());

    // A deletion must reach the open thread too. Once its last message has gone, the hint for an
    // empty thread comes back.
    Transaction transaction;
    deleteRecord("message", message.text());
    transaction.commit();
    settle();
    EXPECT_TRUE(shows("No messages yet. Tap + to write one."));
}

TEST_F(MessageThread, ASuspendInTheMiddleOfWritingLosesNothing) {
    open(marian);
    press("#PLUS", 2);
    press("#COMMENT");
    type("On my way");
    suspend();
    resume();
    // The thread changes behind the open dialog, and the words typed before the suspend must
    // survive that as well.
    talk::arrive({.from = marian, .words = "Where are you?"});
    settle();
    press("OK");
    EXPECT_TRUE(shows("Where are you?") && shows("On my way"));
    EXPECT_TRUE(shows("#PLUS")) << "two taps open one dialog";
    EXPECT_EQ(fetchMessagesBetween(me, marian).size(), 2u);
}

TEST_F(MessageThread, OfAMatchShowsWhatAnybodySaysToIt) {
    // No match is stored; a uuid that nobody else uses is enough to address the thread.
    const Uuid match = utilsUUID::getUUID();
    open(match, XEnumMessageType::TO_MATCH);
    talk::arrive({.from = marian, .to = match, .words = "Good luck", .type = XEnumMessageType::TO_MATCH});
    // Marian writes this one to the user and not to the match, so the thread of the match must
    // leave it out.
    talk::arrive({.from = marian, .words = "Only for you"});
    settle();
    EXPECT_TRUE(shows("Good luck"));
    EXPECT_FALSE(shows("Only for you"));
    write("Thanks");
    // Marian's message and the answer make 2, so what is written in this thread is addressed to
    // the match.
    EXPECT_EQ(countMatchMessages(match), 2);
}

TEST_F(MessageThread, OnlyOnesOwnMessagesCanBeDeleted) {
    talk::arrive({.from = marian, .words = "Hers", .minutesAgo = 5});
    open(marian);
    // With just Marian's message in the thread no tray is offered, so there is no way to delete
    // hers.
    EXPECT_FALSE(shows("#TRAY"));
    write("Mine");
    press({"#TRAY", "#DELETE"});
    answer("No");
    EXPECT_TRUE(shows("Mine"));
    press({"#TRAY", "#DELETE"});
    answer("Yes");
    settle();
    EXPECT_FALSE(shows("Mine"));
    // The one that remains is Marian's.
    EXPECT_EQ(fetchMessagesBetween(me, marian).size(), 1u);
}

TEST_F(MessageThread, WhatComesFromOutsideHarmsNoCard) {
    // The name carries a line break, a character that turns the writing direction, and a tag. The
    // first message is 2048 letters without a space at which a line could break.
    const Uuid odd = talk::person("Will\n\u202EScarlet<b>");
    talk::arrive({.from = odd, .words = std::string(2048, 'W'), .minutesAgo = 2});
    talk::arrive({.from = odd, .words = "<b>&amp;</b> \u202E1 < 2", .minutesAgo = 1});
    open(odd);
    // The words must show letter by letter, with tags and entities neither interpreted nor
    // removed.
    EXPECT_TRUE(shows("<b>&amp;</b> \u202E1 < 2"));
    EXPECT_THAT(flaws(), IsEmpty());
}

TEST_F(MessageThread, TheTabOfAMatchCountsWhatIsUnread) {
    const Uuid match = utilsUUID::getUUID();
    const auto say = [&] {
        talk::arrive({.from = marian, .to = match, .words = "Ready?", .type = XEnumMessageType::TO_MATCH});
        settle();
    };
    // This message comes before the tab exists and the next one after it, so the tab must count
    // both and show 2.
    say();
    gQuickTabs().assertMatchMessagesTab({.toUUID = match, .messageType = XEnumMessageType::TO_MATCH},
                                        "Club final");
    // Forgets the first message's sound, so that exactly one is left for the second.
    news();
    say();
    EXPECT_TRUE(shows("2"));
    EXPECT_THAT(news(), ElementsAre("newMessage"));

    press("#MATCHMESSAGES");
    EXPECT_TRUE(shows("Club final") && shows("Ready?"));
    back();
    // Reading the thread from its tab takes the number away.
    EXPECT_FALSE(shows("2"));
    news();
    // Once its tab has gone, a message to this match arrives without a sound.
    gQuickTabs().deassertTab(QuickTab::MATCHMESSAGES);
    say();
    EXPECT_THAT(news(), IsEmpty());
}

}  // namespace
