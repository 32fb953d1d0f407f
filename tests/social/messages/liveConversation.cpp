/*
 * One conversation is carried between this app and a second phone through the test's service. The
 * two are connected first; then the test moves the clock and checks how soon a message from either
 * side arrives. An open thread is kept up to date within seconds, while after it closes the app
 * asks less often.
 */
#include <gmock/gmock.h>

#include "app/routes/social.h"
#include "cloud/operations.h"
#include "support/Cloud.h"
#include "support/OnScreen.h"

namespace {

struct LiveConversation : testing::Test, Connected<OnScreen> {
    LiveConversation() {
        // Marian's request has to come first, since friendUser() answers it. The second that
        // follows gives the answer time to go through.
        marian.get("frindUserRequest/" + me);
        utilsCloud::friendUser(other, {appScope(), {.ok = [](const Json&) {}}});
        advance(1000);
        marian.changes();
    }
    // Give each message a number of its own, because its uuid is made from it.
    void say(int number, const std::string& words) {
        marian.push("message", {{"uuid", standIn::rowId(number)},
                                {"fromUUID", marian.user},
                                {"toUUID", me},
                                {"messageType", "TO_USER"},
                                {"content", words}});
    }

    const std::string me{db().currentUserUUID.text()};
    standIn::Phone marian = phone("marian");
    // Parsed from Marian's phone, so it must be declared after it.
    const Uuid other = *Uuid::parse(marian.user);
};

}  // namespace

TEST_F(LiveConversation, AnAnswerShowsWithinSecondsWhileItIsOpen) {
    const auto thread = page->appendItem(nav().panel(route::XDWidgetMessages{.toUUID = other}, {310, 440}));
    settle();
    press({"#PLUS", "#COMMENT"});
    type("Six o'clock?");
    press("OK");
    advance(8000);
    EXPECT_THAT(marian.changes().dump(), testing::HasSubstr("Six o'clock?"));

    say(1, "Half past");
    advance(9000);
    EXPECT_TRUE(shows("Half past"));

    thread->remove();
    advance(9000);  // the check that was due
    say(2, "No, seven");
    const auto unread = [] { return *db().first<int>("SELECT count(*) FROM message WHERE isRead=0"); };
    advance(15'000);
    EXPECT_EQ(unread(), 0) << "it is asked for more rarely now";
    // 65 seconds after it was sent, the message has been fetched. It stays unread because no
    // thread is open, while "Half past" was read on arrival.
    advance(50'000);
    EXPECT_EQ(unread(), 1);
}
