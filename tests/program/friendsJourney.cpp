#include "data/XLogicDatabase.h"
#include "support/Cloud.h"
#include "support/Journey.h"

using testing::HasSubstr;

namespace {

struct WithFriends : Connected<Journey> {
    explicit WithFriends(StartOptions options = {}) : Connected(std::move(options)) {
        restart();
        advance(2000);  // it has heard that the service is there
    }

    // A copy of the text, taken before the constructor body restarts the app, so it does not
    // depend on the database staying open.
    const std::string me{db().currentUserUUID.text()};

    void waitForTheCloud() {  // which is asked every minute
        // In milliseconds: one second more than the minute, so that at least one request falls
        // within the wait.
        advance(61'000);
        settle();
    }
    // Hides the find of Journey, which is why the tests name Journey::find when they look for a
    // text.
    void find(const std::string& name) {
        press({"#FIND_USER", "#EMAIL_ADDRESS"});
        type(standIn::mailOf(name));
        press({"#SEARCH", "Yes"});
    }
    // The number makes the row's id, so each message of a test needs its own.
    void write(standIn::Phone& from, int number, const std::string& words) const {
        from.push("message", {{"uuid", standIn::rowId(number)},
                              {"ownerUUID", from.user},
                              {"fromUUID", from.user},
                              {"toUUID", me},
                              {"messageType", "TO_USER"},
                              {"content", words}});
    }
};
struct CoachWithArchers : WithFriends {
    CoachWithArchers() : WithFriends({.edition = "coach"}) {}
};

TEST_F(WithFriends, AnArcherFindsAFriendAndTheyWriteToEachOther) {
    standIn::Phone zoe = phone("zoe");
    press("#ARCHERS");
    find("zoe");
    EXPECT_TRUE(shows("Connection: Requested"));

    zoe.get("friendUser/" + me);
    write(zoe, 1, "Six o'clock at the range?");
    waitForTheCloud();
    EXPECT_TRUE(shows("#UNREAD"));
    EXPECT_FALSE(Journey::find("Connection: "));
    press("#HOME");
    EXPECT_TRUE(shows("#ARCHER_MESSAGES"));

    press({"#ARCHERS", "#UNREAD"});
    EXPECT_TRUE(shows("Six o'clock at the range?"));
    press({"#PLUS", "#GALLERY", "#COMMENT"});
    type("Yes!");
    press("OK");
    EXPECT_TRUE(shows("Yes!"));
    back();
    EXPECT_FALSE(shows("#UNREAD"));
    waitForTheCloud();
    const std::string news = zoe.changes().dump();
    EXPECT_THAT(news, HasSubstr("Yes!"));
    EXPECT_THAT(news, HasSubstr("serializedImage"));

    write(zoe, 2, "I can't come.");
    // The message and the end of the friendship arrive together. The menu must then show no unread
    // messages, although one was just sent.
    zoe.get("unfriendUser/" + me);
    waitForTheCloud();
    EXPECT_TRUE(Journey::find("Connection: ") && shows("#RETRY"));
    press("#HOME");
    EXPECT_FALSE(shows("#ARCHER_MESSAGES"));
}

TEST_F(CoachWithArchers, ACoachApprovesAndReadsWhatTheArcherShares) {
    standIn::Phone robin = phone("archie");
    robin.push("logEntry", {{"uuid", standIn::rowId(1)},
                            {"ownerUUID", robin.user},
                            {"logEntryType", "TEXT"},
                            {"date", 1'700'000'000},
                            {"comment", "New string"}});
    // Here the archer asks and the coach approves, the other way round from the test above. The
    // entry was pushed before that, and is read only after the approval.
    robin.get("frindUserRequest/" + me);
    waitForTheCloud();
    EXPECT_TRUE(shows("#FRIEND_REQUESTS"));

    press({"#ARCHERS", "archie", "#SUBMIT"});
    EXPECT_TRUE(Journey::find("Shots"));
    press({"#TRAY", "#JOURNAL_ARCHER"});
    EXPECT_TRUE(shows("New string"));
    back();
    press("#OVERVIEW");
    EXPECT_EQ(where().overlay, "overlayHTMLView");
    back();
    press({"#TRAY", "#ANALYSIS"});
    EXPECT_EQ(where().scene, "sceneAnalysis");
    back();
    EXPECT_TRUE(shows("archie"));
    press("#HOME");
    EXPECT_FALSE(shows("#FRIEND_REQUESTS"));
}

}  // namespace
