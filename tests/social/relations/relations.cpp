/*
 * These tests cover the list of friends, archers and coaches: finding someone, asking, answering,
 * ending, and reaching them by chat, phone or mail. Other people act through phones of their own
 * on the test's service. Their records are then copied into the local database by bring(), so a
 * test need not wait for a pull. Most steps end in a check of the stored relation or of the card
 * that shows it. The last test calls the checks on phone numbers and mail addresses directly.
 */
#include <gmock/gmock.h>

#include "app/routes/social.h"
#include "data/settings/appLocalPersistence.h"
#include "data/sync/serverDeletions.h"
#include "data/sync/serverRecords.h"
#include "model/people/XLogicRelation.h"
#include "model/people/XLogicUser.h"
#include "social/relations/contact.h"
#include "support/Cloud.h"
#include "support/OnScreen.h"
#include "support/samples/conversation.h"
#include "support/samples/people.h"
#include "support/samples/storedMedia.h"

namespace {

using Status = XEnumRelationStatus;
using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::IsEmpty;

struct People : testing::Test, Connected<OnScreen> {
    using Connected::Connected;

    void openRelations(XEnumUserType others = XEnumUserType::ARCHER) {
        nav().go(route::SceneManageRelationships{.userUUID = db().currentUserUUID, .userType = others});
        settle();
    }
    // Stores the service's records, as a pull does.
    void bring(const std::string& table) {
        // All records of the table go in with one commit.
        Transaction transaction;
        for (const auto& [uuid, record] : service.tables[table]) {
            // The user's own row is left as it is here, not replaced by the service's copy.
            if (table == "user" && uuid == db().currentUserUUID.text()) continue;
            // Works on a copy, so the service's record keeps its columns. The uuid comes from the
            // table's key and the time from the record itself.
            Json row = record.columns;
            row["uuid"] = uuid;
            row["updatedAt"] = talk::gmt(record.seconds());
            insertOrUpdateRecord(table, row);
        }
        transaction.commit();
    }
    // Signs up another person, lets them ask this user for a connection and stores the result
    // here. The user is brought before the relation that refers to them. The phone is returned so
    // that a test can act for that person or look up their relation.
    standIn::Phone whoAsks(const std::string& name, const std::string& type = "ARCHER") {
        standIn::Phone other = phone(name, type);
        other.get("frindUserRequest/" + talk::text(db().currentUserUUID));
        bring("user");
        bring("relation");
        return other;
    }
    // Fetched anew on each call, so a check sees the present state. The result is null while the
    // two have no relation.
    static Ptr<XLogicRelation> relationWith(const standIn::Phone& other) {
        const auto uuid = XLogicRelation::uuidOfRelationship(db().currentUserUUID, *Uuid::parse(other.user));
        return uuid ? XLogicRelation::fetchRelation(*uuid) : nullptr;
    }
    // Expects the search to be closed. After a search that found nobody, go back() before calling
    // this again.
    void search(const std::string& email) {
        press("#FIND_USER");
        type(email);
        press("#SEARCH");
    }
};
// The same tools in the coach edition.
struct Archers : People {
    Archers() : People({.edition = "coach"}) {}
};

TEST_F(People, AreFoundByEmailAndAsked) {
    const standIn::Phone zoe = phone("zoe");
    openRelations();
    search("nobody@example.org");
    EXPECT_THAT(where().toast, HasSubstr("Archer not found"));
    back();
    // This finds the user's own account, which cannot be asked.
    search("robin@example.org");
    EXPECT_THAT(where().toast, HasSubstr("your own"));
    back();
    search("zoe@example.org");
    EXPECT_TRUE(shows("E-mail: ") && shows("zoe@example.org"));
    // Finding someone sends nothing: until "Yes" is pressed there is no relation. The address
    // stays in its field, so #SEARCH alone repeats the search.
    press("No");
    EXPECT_EQ(relationWith(zoe), nullptr);
    press({"#SEARCH", "Yes"});
    EXPECT_EQ(where().overlay, "");
    EXPECT_TRUE(shows("Connection: Requested"));
    const auto relation = relationWith(zoe);
    ASSERT_TRUE(relation);
    EXPECT_EQ(relation->requesterUUID, db().currentUserUUID);

    search("zoe@example.org");
    EXPECT_THAT(where().toast, HasSubstr("already"));
}

TEST_F(People, AreSeenBeforeAnythingIsSent) {
    standIn::Phone zoe = phone("zoe");
    const auto portrait = storedMedia(160, 120);
    zoe.push("media", {{"uuid", portrait->uuid.text()},
                       {"owningRecordUUID", zoe.user},
                       {"serializedImage", *utilsFile::imageFileToString(portrait->getPath())}});
    // The picture has been read and sent by now. Deleting the local files makes the service the
    // sole place to get it from.
    XLogicMedia::deleteMediaFiles(portrait->uuid);
    openRelations();
    // The first search cannot load the portrait and must not complain. The second one meets no
    // trouble and leaves the picture in local storage.
    service.troubles["fetchImage"] = {{standIn::Trouble::Refused}};
    search("zoe@example.org");
    EXPECT_EQ(where().toast, "") << "the placeholder tells enough";
    press({"No", "#SEARCH"});
    EXPECT_TRUE(XLogicMedia::findImage(portrait->uuid));
}

TEST_F(People, AreShownWithTheirNewPortraitAtOnce) {
    standIn::Phone zoe = whoAsks("zoe");
    openRelations();
    // The file lies here from the start, but nothing ties it to zoe, so her card cannot show it
    // before the media record comes.
    const auto portrait = storedMedia(160, 120);
    const std::string picture = "#" + XLogicMedia::findImage(portrait->uuid)->path;
    EXPECT_FALSE(shows(picture));
    zoe.push("media", {{"uuid", portrait->uuid.text()},
                       {"ownerUUID", zoe.user},
                       {"owningRecordUUID", zoe.user},
                       {"mediaType", "PICTURE"},
                       {"mediaSubjectType", "PROFILE"},
                       {"cloudStateType", "LOCAL_ONLY"},
                       {"width", 160},
                       {"height", 120},
                       {"size", 1}});
    // Zoe's request alone must let this user read her portrait, as they are not connected yet.
    EXPECT_TRUE(
        service.tables["media"].begin()->second.readers.contains(std::string(db().currentUserUUID.text())));
    // The list is already open and must take up the new portrait without being opened again.
    bring("media");
    settle();
    EXPECT_TRUE(shows(picture));
}

TEST_F(People, AnswerRequestsEndThemAndAskAgain) {
    const standIn::Phone zoe = whoAsks("zoe");
    openRelations();
    press({"zoe", "#SUBMIT"});
    EXPECT_EQ(relationWith(zoe)->statusEnum, Status::ESTABLISHED);
    EXPECT_FALSE(shows("#SUBMIT") || find("Connection: "));

    press({"#TRAY", "#DELETE"});
    answer("No");
    press({"#TRAY", "#DELETE"});
    answer("Yes");
    settle();
    // Zoe asked, so this user is the receiver. Ending the connection gives the same status as
    // turning the request down.
    EXPECT_EQ(relationWith(zoe)->statusEnum, Status::RECEIVER_DECLINED);
    EXPECT_TRUE(shows("Connection: Declined or ended"));
    press({"#TRAY", "#CHAT"});
    EXPECT_THAT(where().popups, IsEmpty());  // only for those who are connected
    press("#RETRY");
    // Asking again swaps the roles: this user is now the requester. Neither button is left,
    // because the next move is zoe's.
    EXPECT_EQ(relationWith(zoe)->requesterUUID, db().currentUserUUID);
    EXPECT_FALSE(shows("#RETRY") || shows("#SUBMIT"));
}

TEST_F(People, ReadWhatACoachWhoAsksWouldSee) {
    const std::string whatShows = "If you accept, this coach will see your results, journal and pictures.";
    whoAsks("zoe");
    openRelations();
    // Zoe's request is still open here, so it is her type and not the state of the request that
    // keeps the warning away.
    EXPECT_FALSE(shows(whatShows)) << "a friend sees less";
    whoAsks("carl", "COACH");
    openRelations(XEnumUserType::COACH);
    EXPECT_TRUE(shows(whatShows));
    press("#SUBMIT");
    // The warning belongs to the decision and goes once it is made.
    EXPECT_FALSE(shows(whatShows));
}

TEST_F(People, AreCalledAndMailedFromTheirCards) {
    people::relate({.name = "Kim", .email = "kim@example.org", .phone = "+44 (0)20 7946 0000"},
                   Status::ESTABLISHED);
    people::relate({.name = "Sam"}, Status::ESTABLISHED);
    openRelations();
    press({"Kim", "#TRAY", "#PHONE"});
    answer("No");
    press({"#TRAY", "#PHONE"});
    answer("Yes");
    press({"#TRAY", "#EMAIL"});
    answer("Yes");
    ASSERT_THAT(logged("address"), testing::SizeIs(1));
    // The "No" above opened nothing, so this is the one address logged. The number loses its
    // spaces and its "(0)" but keeps the plus sign.
    EXPECT_EQ(logged("address").front()["address"], "tel:+442079460000");
    ASSERT_THAT(logged("mail"), testing::SizeIs(1));
    EXPECT_EQ(logged("mail").front()["to"], "kim@example.org");

    // Sam has neither a number nor an address, so both ways must end in an alert instead of an
    // empty link.
    press("Sam");
    for (const char* way : {"#PHONE", "#EMAIL"}) {
        press({"#TRAY", way});
        EXPECT_THAT(alert().value().text, HasSubstr("is known")) << way;
        answer("OK");
    }
}

TEST_F(People, WhoAsksIsSeenAtOnceAmongManyFriends) {
    // Enough friends to make a long list, in which a new request could easily be overlooked.
    for (int i = 0; i < 12; ++i) people::relate({"Friend " + std::to_string(i)}, Status::ESTABLISHED);
    const standIn::Phone zoe = whoAsks("zoe");
    // The message is there before the two are connected. Its unread mark has to wait until the
    // request is accepted.
    talk::arrive({.from = *Uuid::parse(zoe.user)});
    openRelations();
    EXPECT_TRUE(shows("Wants to connect with you"));
    EXPECT_LT(Connected::find("zoe")->y, Connected::find("Friend 0")->y);
    EXPECT_FALSE(shows("#UNREAD")) << "nobody could open it yet";
    press("#SUBMIT");
    EXPECT_TRUE(shows("#UNREAD"));
    EXPECT_FALSE(shows("#SUBMIT") || shows("Wants to connect with you"));

    whoAsks("kim");  // while the list shows
    settle();
    // Zoe is a friend by now, so the newer request goes above her.
    EXPECT_LT(Connected::find("kim")->y, Connected::find("zoe")->y);
}

TEST_F(People, AReplyCountsAfterItsCardHasGone) {
    const standIn::Phone zoe = whoAsks("zoe");
    openRelations();
    // The reply takes two seconds, so the list that sent it has been replaced before it comes.
    service.troubles["friendUser"].push_back({.kind = standIn::Trouble::Late, .ms = 2000});
    press("zoe");
    // A bare tap lets the test change the scene while the answer is still on its way.
    tap("#SUBMIT");
    nav().go(
        route::SceneManageRelationships{.userUUID = db().currentUserUUID, .userType = XEnumUserType::COACH});
    // Three seconds are enough for the late reply, which must be stored even though its card no
    // longer exists.
    advance(3000);
    EXPECT_EQ(relationWith(zoe)->statusEnum, Status::ESTABLISHED);
}

TEST_F(People, ARequestWhoseReplyWasLostCanBeMadeAgain) {
    const standIn::Phone zoe = phone("zoe");
    openRelations();
    service.troubles["frindUserRequest"] = {{standIn::Trouble::Unheard}};
    search("zoe@example.org");
    press("Yes");
    advance(60'000);
    // A minute later nothing is stored here about the request. The search is still open with its
    // address, so the same question can be put again and must be accepted.
    EXPECT_EQ(relationWith(zoe), nullptr);
    press({"#SEARCH", "Yes"});
    EXPECT_TRUE(shows("Connection: Requested"));
}

TEST_F(People, AHastyThumbAnswersOnce) {
    const standIn::Phone zoe = whoAsks("zoe");
    openRelations();
    press("zoe");
    // 300 ms is long enough for both taps to fall before the reply.
    service.troubles["friendUser"] = {{.kind = standIn::Trouble::Late, .ms = 300}};
    newlyLogged("request");
    // The place is worked out once, before the first tap, because the button may be gone or
    // changed when the second one lands.
    const ui::Rect place = *find("#SUBMIT");
    const ui::Point at{place.x + place.w / 2, place.y + place.h / 2};
    tapAt(at);
    tapAt(at);
    settle();
    EXPECT_EQ(relationWith(zoe)->statusEnum, Status::ESTABLISHED);
    // A second answer would make this 3.
    EXPECT_EQ(newlyLogged("request").size(), 2u) << "the answer, and then the figures";
}

TEST_F(People, WhoLeavesTakesOnlyTheCard) {
    const standIn::Phone zoe = whoAsks("zoe");
    openRelations();
    press({"zoe", "#SUBMIT", "#TRAY", "#CHAT"});
    // Both records go while the chat is open, as when the other person deletes their account.
    Transaction transaction;
    deleteRecord("relation", relationWith(zoe)->uuid.text());
    deleteRecord("user", zoe.user);
    transaction.commit();
    settle();
    EXPECT_THAT(where().popups, Contains(HasSubstr("XDBlockingPopup")));
    // The open chat must still take a message, although the person it goes to is no longer stored.
    press({"#PLUS", "#COMMENT"});
    type("Bye");
    press("OK");
    back();
    EXPECT_TRUE(shows("#FIND_USER"));
    EXPECT_FALSE(shows("zoe"));
}

TEST_F(People, TheListFollowsTheService) {
    const standIn::Phone zoe = whoAsks("zoe");
    openRelations();
    pause();
    // From here on the list is not opened again, so the new request, the unread mark and the
    // deletion below must all reach it as it stands.
    press({"zoe", "#SUBMIT"});
    whoAsks("abe");
    talk::arrive({.from = *Uuid::parse(zoe.user)});
    settle();
    EXPECT_TRUE(shows("abe") && shows("#UNREAD"));

    Transaction transaction;
    deleteRecord("relation", relationWith(zoe)->uuid.text());
    transaction.commit();
    settle();
    EXPECT_FALSE(shows("zoe"));
    EXPECT_TRUE(shows("abe"));
}

TEST_F(People, TheLastActionIsOneTouchAway) {
    const standIn::Phone zoe = whoAsks("zoe");
    openRelations();
    press({"zoe", "#SUBMIT"});
    // The shortcut appears after an action has been used, so a card that has just been accepted
    // has none.
    EXPECT_FALSE(shows("#LAST_ACTION"));
    press({"#TRAY", "#CHAT"});
    EXPECT_THAT(where().popups, Contains(HasSubstr("XDBlockingPopup")));
    // The first step back closes the chat, the second leaves the list.
    back();
    back();
    openRelations();  // the same card is selected again
    // One press must open the chat again, without the tray.
    press("#LAST_ACTION");
    EXPECT_THAT(where().popups, Contains(HasSubstr("XDBlockingPopup")));
}

TEST_F(Archers, OfACoachShowWhatTheyShareOnceTheyAgree) {
    const standIn::Phone zoe = whoAsks("zoe");
    openRelations(XEnumUserType::COACH);  // a coach has archers only
    press("zoe");
    EXPECT_FALSE(shows("#OVERVIEW"));
    // Before the request is accepted the archer's pictures stay closed: the scene must not change.
    // The same two presses at the end do open them.
    press({"#TRAY", "#GALLERY"});
    EXPECT_EQ(where().scene, "sceneManageRelationships");
    press("#SUBMIT");
    EXPECT_TRUE(shows("#OVERVIEW"));
    press({"#TRAY", "#JOURNAL", "#PLUS", "#COMMENT"});
    type("Elbow");
    press("OK");
    back();
    // The entry just written in the archer's journal shows on the card when the coach comes back.
    EXPECT_TRUE(shows("#NOTES"));
    press({"#TRAY", "#GALLERY"});
    EXPECT_EQ(where().scene, "sceneMedia");
}

// Plain functions are tested here, so no screen or service is set up.
TEST(WaysOutside, OpenNothingButWhatTheyAre) {
    using namespace social;
    // The "(0)" is dropped after a country code, because it is dialled at home only: "+44
    // (0)20-79" gives "+442079".
    EXPECT_EQ(dialled("+44 (0)20-79"), "+442079");
    // Without a plus sign the zero in brackets belongs to the number and stays, while brackets,
    // spaces and dots go.
    EXPECT_EQ(dialled("(020) 79.46"), "0207946");
    // No digits means no number. Codes with a star or hash are refused as a whole, not cut down to
    // the digits in them.
    for (const char* no : {"", "phone", "+", "*#06#", "**21*0900123#"})
        EXPECT_EQ(dialled(no), std::nullopt) << no;
    for (const char* yes : {"a.b+c@example.org", "x@y"}) EXPECT_TRUE(isMailAddress(yes)) << yes;
    // A comma, question mark or percent sign has a meaning of its own in a mail link, so an
    // address with one is refused rather than repaired.
    for (const char* no :
         {"", "zoe", "@x", "a@", "a@b,c@d", "a@b?cc=c@d", "-a@b", "a@b c", "a%0A@b", "<a@b>"})
        EXPECT_FALSE(isMailAddress(no)) << no;
}

}  // namespace
