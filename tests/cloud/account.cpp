/*
 * Drives the account overlay from the menu against scripted replies, and checks the request it
 * sends, the message the archer sees and what is stored on the device. The usual path is to choose
 * a way, fill in its fields and press the button; the reply then decides whether the device
 * connects, asks a question or stays as it was. Replies have to be set before the button is
 * pressed. The overlay offers its ways by the device state, so tests that change the state close
 * it and open it again.
 */
#include "app/routes/cloud.h"
#include "app/routes/menu.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "data/purges.h"
#include "data/sql/Transaction.h"
#include "data/sync/utilsCloudState.h"
#include "model/people/XLogicLocation.h"
#include "model/people/XLogicUser.h"
#include "service.h"
#include "support/firstPages.h"
#include "support/samples/gear.h"
#include "support/samples/journalEntries.h"

using firstPages::fillIn;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsSupersetOf;
using namespace utilsCloudState;

namespace {

// An account as the service describes it to this device.
Json account(const char* role, const Json& user = {}) {
    // The state is the same for every account made here; the role tells them apart. The tests use
    // VOID for an account that still needs its activation and TBD for one that may connect.
    return {{"accessKey", "key"},
            {"secret", "secret"},
            {"device", {{"role", role}, {"state", "SYNCHRONIZING"}}},
            {"user", user}};
}

struct CloudAccount : testing::Test, WithService {
    CloudAccount() {
        nav().go(route::SceneMenu{});
        settle();
        openAccount();
    }
    void openAccount() {
        // The callback counts how often the overlay reports success to the page that opened it.
        nav().overlay(nav().showing(), route::OverlayCloudAccount{.successCallback = [this] { ++told; }});
        settle();
    }
    void choose(const std::string& wayKey) { press(tr(wayKey)); }
    void doIt() { press(tr("sceneCloudAccount_buttonDoIt")); }
    void logIn() {
        choose("sceneCloudAccount_existingAccount");
        fillIn(*this, "#USERNAME", "robin");
        fillIn(*this, "#PASSWORD", "oak tree");
        doIt();
    }
    std::string bodyOf(const std::string& path) {
        // Finds the first request to a path. A test that sends to the same path twice would still
        // see the body of the first.
        for (const sys::Request& request : service.requests)
            if (Service::pathOf(request.url) == path) return request.body;
        return "not sent";
    }
    int told = 0;
};

TEST_F(CloudAccount, IsMadeThenActivatedWithTheCodeFromTheMail) {
    // Set beforehand, so that the check below proves that making an account clears it.
    setReturningToAccount(true);  // by a log-in that was never completed
    choose("sceneCloudAccount_createNew");
    fillIn(*this, "#USERNAME", "robin");
    fillIn(*this, "#PASSWORD", "oak tree");
    fillIn(*this, "#EMAIL", "robin@sherwood.example");
    // The password field must not show what was typed.
    EXPECT_FALSE(shows("oak tree"));
    service.replies["public/createAccount"] = Service::json(account("VOID"));
    doIt();
    // The body is form-encoded: the space becomes a plus, the @ becomes %40 and even the dot is
    // escaped as %2E.
    EXPECT_THAT(bodyOf("public/createAccount"),
                HasSubstr("username=robin&password=oak+tree&email=robin%40sherwood%2Eexample&type=ARCHER"));
    EXPECT_EQ(alert()->text, tr("sceneCloudAccount_createdInfoBeta"));
    answer("OK");
    settle();
    EXPECT_EQ(fetchCurrentUser()->email, "robin@sherwood.example");
    EXPECT_EQ(getCloudAccessSecret(), "secret");
    EXPECT_FALSE(isReturningToAccount()) << "a new account gets everything";
    EXPECT_TRUE(fetchNeedsActivation());

    // Opened anew, because the account that now exists changes the ways on offer.
    back();
    openAccount();
    choose("sceneCloudAccount_activateAccount");
    fillIn(*this, "#CODE", "4711");
    service.replies["public/activateAccount"] =
        Service::json({{"credentialsStatus", "ACTIVATED"}, {"device", account("TBD")["device"]}});
    doIt();
    EXPECT_THAT(bodyOf("public/activateAccount"), HasSubstr("code=4711&email=robin%40sherwood%2Eexample"));
    // The role comes from the device part of the activation's reply and replaces the VOID that
    // creating the account had brought.
    EXPECT_EQ(getCloudDeviceRole(), cloudDeviceRole_TBD);
    EXPECT_EQ(where().overlay, "");
    EXPECT_GE(told, 1);
}

TEST_F(CloudAccount, OffersOnlyWhatTheDeviceCanDoNext) {
    // Collects the ways that are visible, in the order of this list, which the expectations
    // follow.
    const auto offered = [this] {
        std::vector<std::string> keys;
        for (const char* key : {"createNew", "existingAccount", "forgotten", "activateAccount",
                                "resendActivation", "disconnect"})
            if (shows(trComputed("sceneCloudAccount_" + std::string(key)))) keys.push_back(key);
        return keys;
    };
    EXPECT_THAT(offered(), ElementsAre("createNew", "existingAccount", "forgotten"));
    EXPECT_FALSE(shows(tr("sceneCloudAccount_buttonDoIt")));
    // This state alone stands for an account that was made but not activated: its owner can
    // activate it, ask for another code or leave it, but not make a second one.
    setCloudDeviceState(cloudDeviceState_Synchronizing);
    back();
    openAccount();
    EXPECT_THAT(offered(), ElementsAre("activateAccount", "resendActivation", "disconnect"));
}

TEST_F(CloudAccount, AWrongPasswordChangesNothing) {
    // After a refused log-in no key may be stored, and the overlay stays open for another try.
    service.replies["public/accountLogin"] = sys::Reply{.status = 401};
    logIn();
    EXPECT_EQ(where().toast, tr("overlayCloudAccount_loginFailed"));
    EXPECT_EQ(getCloudAccessKey(), "");
    EXPECT_TRUE(isDeviceDisconnected());
    EXPECT_EQ(where().overlay, "overlayCloudAccount");
}

TEST_F(CloudAccount, APasswordIsTypedAnewNotOntoTheWrongOne) {
    logIn();
    // Typed after a log-in with "oak tree". If the field kept the old text, the result would be
    // both passwords in a row.
    fillIn(*this, "#PASSWORD", "yew bow");
    EXPECT_EQ(getCloudPassword(), "yew bow");
}

TEST_F(CloudAccount, AsksTheServiceNothingWhileAFieldIsEmpty) {
    choose("sceneCloudAccount_createNew");
    fillIn(*this, "#USERNAME", "robin");
    doIt();
    // The user name is filled in, so the password is the first field found empty, and the message
    // names it.
    EXPECT_EQ(where().toast, tr("requiredField", tr("password")));
    EXPECT_EQ(bodyOf("public/createAccount"), "not sent");
}

TEST_F(CloudAccount, OfThisArcherConnectsWithoutAQuestion) {
    // The reply names the user who is already on this device, so nothing has to be replaced and no
    // question is asked.
    service.replies["public/accountLogin"] =
        Service::json(account("TBD", {{"uuid", db().currentUserUUID.text()}, {"name", "Robin"}}));
    service.replies["secure"] = {};  // the first synchronisation waits
    logIn();
    EXPECT_EQ(where().toast, tr("sceneCloudAccount_nowConnected"));
    // Read while the first synchronisation is still waiting for its answer.
    EXPECT_TRUE(isReturningToAccount());
    EXPECT_EQ(getCloudAccessKey(), "key");
}

TEST_F(CloudAccount, OfAnotherArcherReplacesWhatIsHereOnlyWhenAsked) {
    const Uuid mine = db().currentUserUUID, theirs = utilsUUID::getUUID();
    gear::use(gear::setup("Yew"));
    const auto hasBow = [] { return db().first<int>("SELECT count(*) FROM bow WHERE name='Yew bow'") == 1; };
    service.replies["public/accountLogin"] = Service::json(account(
        "TBD", {{"uuid", theirs.text()}, {"name", "Marian"}, {"type", "ARCHER"}, {"email", "m@s.example"}}));
    logIn();
    // The setup in use does not count as work of the archer, so the milder question comes first.
    // The journal entry written below turns it into the stricter one.
    EXPECT_EQ(alert()->text, tr("sceneCloudAccount_uuidInUseOfNew"));
    answer("No");
    settle();
    entries::write({.comment = "Keep the elbow high"});
    doIt();
    EXPECT_EQ(alert()->text, tr("sceneCloudAccount_uuidInUse"));
    answer("No");
    settle();
    // After two refusals the user, the bow and the missing key are as they were before the log-in.
    EXPECT_EQ(db().currentUserUUID, mine);
    EXPECT_TRUE(hasBow());
    EXPECT_EQ(getCloudAccessKey(), "");

    // Holds back the answers to the synchronisation, so what is seen below comes from the log-in
    // alone.
    service.replies["secure"] = {};
    doIt();
    answer("Yes");
    settle();
    EXPECT_EQ(where().toast, tr("sceneCloudAccount_nowConnected"));
    EXPECT_EQ(db().currentUserUUID, theirs);
    EXPECT_EQ(fetchCurrentUser()->name, "Marian");
    EXPECT_FALSE(hasBow());
    EXPECT_EQ(getCloudDeviceRole(), cloudDeviceRole_TBD);
    // The new user must have been stored, not just set in memory.
    restart();
    EXPECT_EQ(db().currentUserUUID, theirs);
}

TEST_F(CloudAccount, NoEquipmentGoesBehindTheQuestionToANewArcher) {
    gear::use(gear::setup("Yew"));
    // What the first pages create is no work that could be lost. Any of the additions below has to
    // change that.
    EXPECT_FALSE(holdsWork()) << "after the first pages";
    const std::pair<const char*, std::function<void()>> additions[] = {
        {"a bow", [] { gear::bow("Osage"); }},
        {"a quiver", [] { gear::quiver("Cedars"); }},
        {"a setup",
         [] {
             // Reuses the current bow and quiver, so the setup is the one new thing here.
             const auto other = create<XLogicEquipConfig>();
             other->bowUUID = gear::current()->bowUUID;
             other->quiverUUID = gear::current()->quiverUUID;
             other->save();
         }},
        {"a place",
         [] {
             const auto meadow = create<XLogicLocation>();
             meadow->name = "Meadow";
             meadow->save();
         }},
        {"a starter bow with a name",
         [] { db().run("UPDATE bow SET name='Osage' WHERE langKey='db_bow_myRecurve'"); }}};
    for (const auto& [what, add] : additions) {
        // Rolls the addition back at the end of each pass. Every case is thus tested alone, and
        // the last check finds the device as it was at the beginning.
        Transaction undone;
        add();
        EXPECT_TRUE(holdsWork()) << what;
    }
    EXPECT_FALSE(holdsWork());
}

TEST_F(CloudAccount, OfTheOtherEditionIsRefused) {
    // The user is a stranger to this device, which would normally raise the question about
    // replacing. The type is checked before that, so no alert may appear.
    service.replies["public/accountLogin"] =
        Service::json(account("TBD", {{"uuid", utilsUUID::getUUID().text()}, {"type", "COACH"}}));
    logIn();
    EXPECT_EQ(where().toast, tr("sceneCloudAccount_otherEdition"));
    EXPECT_FALSE(alert());
    EXPECT_TRUE(isDeviceDisconnected());
    EXPECT_EQ(getCloudAccessKey(), "");
}

TEST_F(CloudAccount, AReplyWithoutSenseIsToldAndChangesNothing) {
    const Json good = account("TBD", {{"uuid", db().currentUserUUID.text()}});
    // Fills in the fields once. The loop then only presses the button again.
    logIn();
    for (const char* path :
         {"/accessKey", "/secret", "/device", "/device/role", "/device/state", "/user", "/user/uuid"}) {
        Json reply = good;
        // Puts a number where a text or an object belongs, in one place at a time. The sound reply
        // is copied for each pass, so the errors do not add up.
        reply[Json::json_pointer(path)] = 7;
        service.replies["public/accountLogin"] = Service::json(reply);
        // Lets the message of the pass before disappear, so that it cannot pass for this one's.
        advance(5000);
        doIt();
        EXPECT_EQ(where().toast, tr("utilsCloudCommunications_notFavorable")) << path;
        EXPECT_TRUE(isDeviceDisconnected()) << path;
        EXPECT_EQ(getCloudAccessKey(), "") << path;
    }
}

TEST_F(CloudAccount, WhyNoneWasMadeIsTold) {
    choose("sceneCloudAccount_createNew");
    fillIn(*this, "#USERNAME", "robin");
    fillIn(*this, "#PASSWORD", "oak tree");
    fillIn(*this, "#EMAIL", "robin@sherwood.example");
    const std::string taken = "The user name \"robin\" is taken.", unsure = tr("noReply_createAccount");
    // The first reply brings a finished text, which is shown as it is. The second brings a key
    // that has to be translated. After the last two nobody can know whether the account was made,
    // so both give the same cautious message.
    const std::pair<sys::Reply, std::string> cases[] = {
        {Service::json({{"status", "error"}, {"message", taken}}), taken},
        {Service::json({{"status", "error"}, {"userMessage", "qelcloudMessage_duplicateUser"}}),
         "This user name is taken. Please choose another one."},
        {{.status = 200}, unsure},
        {{.networkError = true}, unsure},
    };
    for (const auto& [reply, told] : cases) {
        service.replies["public/createAccount"] = reply;
        advance(10'000);
        doIt();
        EXPECT_EQ(where().toast, told);
    }
}

TEST_F(CloudAccount, AnEmptyReplyIsToldWhateverWasAsked) {
    setCloudDeviceState(cloudDeviceState_Synchronizing);
    back();
    openAccount();
    for (const char* way : {"sceneCloudAccount_activateAccount", "sceneCloudAccount_resendActivation"}) {
        choose(way);
        // Only the activation has a field for the code.
        if (shows("#CODE")) fillIn(*this, "#CODE", "4711");
        fillIn(*this, "#EMAIL", "robin@sherwood.example");
        for (const sys::Reply& reply : {sys::Reply{.status = 200}, Service::json({})}) {
            // Each way asks one of the two paths, so both can be given the same reply.
            service.replies["public/activateAccount"] = service.replies["public/resendActivateCode"] = reply;
            advance(6000);
            // Makes sure that the earlier message has gone; otherwise the check after the button
            // could succeed on the old one.
            ASSERT_EQ(where().toast, "");
            doIt();
            EXPECT_NE(where().toast, "") << way;
        }
    }
}

TEST_F(CloudAccount, AnActivationWithAnUnknownStatusIsToldAndChangesNothing) {
    setCloudDeviceState(cloudDeviceState_Synchronizing);
    back();
    openAccount();
    choose("sceneCloudAccount_activateAccount");
    fillIn(*this, "#CODE", "4711");
    fillIn(*this, "#EMAIL", "robin@sherwood.example");
    // The device part is sound and would make the role TBD. With an unknown status it must not be
    // applied, so the role stays VOID.
    service.replies["public/activateAccount"] =
        Service::json({{"credentialsStatus", "MAYBE"}, {"device", account("TBD")["device"]}});
    doIt();
    EXPECT_EQ(where().toast, tr("utilsCloudCommunications_notFavorable"));
    EXPECT_EQ(getCloudDeviceRole(), cloudDeviceRole_VOID);
    // The newest line of the system log names the status that was not understood, which the
    // archer's message does not do.
    EXPECT_EQ(db().first<std::string>("SELECT message FROM syslog ORDER BY rowid DESC"),
              "Unexpected credentialsState returned from QELCloud: MAYBE");
}

TEST_F(CloudAccount, ForgottenAndNewCodesGoToTheAddressThatIsShown) {
    choose("sceneCloudAccount_forgotten");
    fillIn(*this, "#EMAIL", "robin@sherwood.example");
    doIt();
    EXPECT_EQ(bodyOf("public/forgotAccount"), "email=robin%40sherwood%2Eexample&type=ARCHER");
    ASSERT_TRUE(alert());
    EXPECT_EQ(alert()->text, tr("sceneCloudAccount_forgotInfo"));
    answer("OK");

    setCloudDeviceState(cloudDeviceState_Synchronizing);
    back();
    openAccount();
    choose("sceneCloudAccount_resendActivation");
    fillIn(*this, "#EMAIL", "robin@sherwood.example");
    service.replies["public/resendActivateCode"] = Service::json({{"sent", true}});
    doIt();
    ASSERT_TRUE(alert());
    EXPECT_EQ(alert()->text, tr("sceneCloudAccount_activationResent"));
    answer("OK");
    // After a new code was sent, the overlay moves on to the field where it has to be entered.
    EXPECT_TRUE(shows("#CODE"));
}

TEST_F(CloudAccount, TwoQuickTapsSendOneRequest) {
    choose("sceneCloudAccount_forgotten");
    fillIn(*this, "#EMAIL", "robin@sherwood.example");
    // Forgets the earlier requests, so that the list below holds just those of the two taps.
    service.requests.clear();
    // Without an answer the first request is still open when the second tap comes, which is the
    // moment a double request could slip out.
    service.replies["public/forgotAccount"] = {};
    press(tr("sceneCloudAccount_buttonDoIt"), 2);
    EXPECT_THAT(service.paths(), ElementsAre("public/forgotAccount"));

    EXPECT_TRUE(where().isBusy);
    back();
    EXPECT_FALSE(where().isBusy);  // whoever leaves need not wait for the answer
}

}  // namespace
