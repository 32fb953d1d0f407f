/*
 * Takes a device through joining, losing, leaving and rejoining an account, and compares its
 * database with the tables of a simulated service. Fixtures built on Connected start inside the
 * account, while those built on JoiningDevice start outside and join during the test. Faults are
 * queued in service.troubles under the name of a request before the step that sends it. Time is
 * then moved on by hand, and where the program ends itself, the test restarts it before it looks
 * at the result.
 */
#include "app/routes/menu.h"
#include "base/namedUuid.h"
#include "base/time/Clock.h"
#include "base/tr.h"
#include "cloud/UtilsCloud.h"
#include "data/XLogicDatabase.h"
#include "data/settings/Key.h"
#include "data/sync/XLogicChangeLog.h"
#include "data/sync/utilsCloudState.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/shots/XLogicShot.h"
#include "support/Cloud.h"
#include "support/Journey.h"
#include "support/OnScreen.h"
#include "support/Scoring.h"
#include "support/samples/matchRounds.h"
#include "support/shooting.h"

namespace {

struct ConnectedDevice : testing::Test, Connected<OnScreen> {};

// The whole text of the alert is compared with this, so one more sentence in the alert would fail
// the tests of a mailed copy.
std::string copyHasLeft() {
    return tr("utilsCloud_noLongerInAccount") + "\n\n" + tr("overlayCloudAccount_restartRequired");
}

}  // namespace

// Compares the number of rows for each table: those the service holds against the user's own rows
// that carry a time from the service. A row still waiting to be acknowledged would make the two
// differ.
TEST_F(ConnectedDevice, IsInStepWithTheService) {
    EXPECT_TRUE(utilsCloudState::isActiveMaster());
    for (const char* table : {"user", "bow", "quiver", "equipConfig", "location"})
        EXPECT_EQ(service.tables[table].size(),
                  db().all<Uuid>("SELECT uuid FROM " + std::string(table) +
                                     " WHERE ownerUUID=:user AND serverUpdateSeconds IS NOT NULL",
                                 {{"user", db().currentUserUUID}})
                      .size())
            << table;
    // Two empty tables would agree as well, so one of them has to hold something.
    EXPECT_FALSE(service.tables["bow"].empty());
}

TEST_F(ConnectedDevice, ThatTheServiceRefusesLeavesTheAccountAndKeepsItsArrows) {
    shooting::shoot(*shooting::newRound("Vegas 300"), "X 9 8");
    // Queued before the restart, because the new run is the one that gets the refusal.
    service.troubles["fetchDevice"] = {{standIn::Trouble::Unauthorized}};
    restart();
    ASSERT_TRUE(alert());
    EXPECT_EQ(alert()->text, tr("authorizationDeniedDisconnecting"));
    answer("OK");
    advance(30'000);
    // The answer may or may not have ended the program by now; only an ended one is started again.
    if (ended()) restart();
    EXPECT_TRUE(utilsCloudState::isDeviceDisconnected());
    EXPECT_EQ(db().first<int>("SELECT sum(score) FROM shot"), 27);
}

// On another computer nothing knows the login of the account.
TEST_F(ConnectedDevice, OpensAMailedCopyOfAnotherOneAndTellsOnlyThatItHasLeftTheAccount) {
    // Written directly, so that the next run finds itself halfway out of the account.
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Disconnecting);
    utilsCloudState::setCloudAccessKey("");
    restart();
    // Looks once a second, since a toast that came and went would be missed by a single look at
    // the end.
    for (int seconds = 0; seconds < 10 && !alert(); ++seconds) {
        advance(1000);
        EXPECT_EQ(where().toast, "");
    }
    ASSERT_TRUE(alert());
    EXPECT_EQ(alert()->text, copyHasLeft());
    EXPECT_TRUE(utilsCloudState::isDeviceDisconnected());
}

// A message from the service is waiting while a finger holds an arrow over the face.
struct ScoringArcher : Connected<Journey> {
    // Runs begin while the finger is still down, and for ten seconds neither an alert nor a busy
    // screen may get in its way. The arrow, released at the centre, must still count 10. Only then
    // does the archer go to the menu, where the alert with the given words has to appear within
    // ten seconds. begin must therefore both prepare the message and start the request that brings
    // it.
    void hearsAfterwards(const std::function<void()>& begin, const std::string& words) {
        press({"#SHOOT", "New event", "Target", "OK", "#SCORE_TARGET"});
        thumb::carry(*this, 1, {0, 0});
        begin();
        advance(10'000);
        EXPECT_FALSE(alert() || where().isBusy);
        up();
        advance(1100);
        EXPECT_EQ(db().first<int>("SELECT sum(score) FROM shot"), 10);
        nav().go(route::SceneMenu{});
        for (int seconds = 0; seconds < 10 && !alert(); ++seconds) advance(1000);
        ASSERT_TRUE(alert());
        EXPECT_EQ(alert()->text, words);
    }
};

TEST_F(ScoringArcher, IsNotAskedWhetherToGoOnWithTheFirstSynchronisation) {
    hearsAfterwards(
        [this] {
            // at throws if the service doesn't know this device, where [] would quietly add an
            // entry.
            service.devices.at(utilsCloudState::getCloudDeviceUUID()).state = "SYNCHRONIZING";
            cloudClient().startSyncOperations();
        },
        tr("utilsCloud_continueSync"));
}

TEST_F(ScoringArcher, DoesNotLeaveTheAccountInTheMiddleOfAnEnd) {
    hearsAfterwards(
        [this] {
            // The refusal waits for the request that the forced pull sends, so it arrives in the
            // middle of the end.
            service.troubles["countRecordsToPull"] = {{standIn::Trouble::Unauthorized}};
            cloudClient().forceCloudPull();
        },
        tr("overlayCloudAccount_restartRequired"));
}

// The signal comes back to a device on which a mailed copy was opened.
TEST_F(ScoringArcher, DoesNotLeaveTheAccountOfACopyInTheMiddleOfAnEnd) {
    hearsAfterwards(
        [] {
            // No restart follows here, so the running program meets this state while the archer is
            // scoring.
            utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Disconnecting);
            cloudClient().startSyncOperations();
        },
        copyHasLeft());
}

// Cloud has to stand before OnScreen among the bases: the device is built with server(), and bases
// are constructed in this order and destroyed in reverse.
struct JoiningDevice : testing::Test, Cloud, OnScreen {
    JoiningDevice() : OnScreen({.services = allServices}, server()) {}

    // Moves on in steps of a second and answers an alert with its first button, so it suits
    // questions whose first button means going on. It stops early once the program has ended;
    // 60'000 gives at most 60 steps.
    void agreeFor(double ms) {
        for (; ms > 0 && !ended(); ms -= 1000) {
            advance(1000);
            if (alert()) answer(alert()->buttons.front());
        }
    }
    // Joining counts as done only when the program has ended itself within a minute; the restart
    // then opens the joined account.
    void joinAndRestart() {
        join();
        agreeFor(60'000);
        ASSERT_TRUE(ended());
        restart();
    }
    void leave() {
        advance(30'000);  // waiting changes are sent first
        cloudClient().disconnect();
        agreeFor(30'000);
        restart();
    }
};

// The service knows that the device is in step, but its reply was lost.
TEST_F(JoiningDevice, ReportsAfterTheAccountCountOnlyWhatIsStillShot) {
    const auto round = shooting::newRound("Vegas 300");
    shooting::shoot(*round, "X 9 8");
    // Unheard lets the service finish its part, so the two sides disagree until the device asks
    // again.
    service.troubles["masterSyncComplete"] = {{standIn::Trouble::Unheard}};
    join();
    agreeFor(60'000);
    restart();
    agreeFor(10'000);
    ASSERT_TRUE(utilsCloudState::isActiveMaster());
    ASSERT_EQ(utilsCloudState::getCloudDeviceState(), "AUTHORING");

    // One of three arrows is taken back after the account was joined. The analysis written on
    // leaving must then have 2 rows; 3 would mean that it was made from the earlier state.
    XLogicRound::fetchRoundIfExists(round->uuid)
        ->endSets()
        .front()
        ->ends()
        .front()
        ->shots()
        .front()
        ->recallShot();
    cloudClient().disconnect();
    agreeFor(30'000);
    restart();
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM analysis"), 2);
}

TEST_F(JoiningDevice, GoesOnSoonAfterALostRequest) {
    // Each of the three steps of joining fails once, yet all of it must be over within the same
    // minute.
    for (const char* name : {"startDeviceSync", "masterSyncDifference", "masterSyncComplete"})
        service.troubles[name] = {{standIn::Trouble::Lost}};
    join();
    agreeFor(60'000);
    ASSERT_TRUE(ended());
    restart();
    EXPECT_EQ(utilsCloudState::getCloudDeviceState(), "AUTHORING");
}

TEST_F(JoiningDevice, ArrowsShotWithoutAnAccountComeAlongWhenTheArcherReturns) {
    // Only the UUID is kept, and shoot fetches the round anew, because the restarts in between
    // would outlive an object loaded earlier.
    const Uuid round = shooting::newRound("Vegas 300")->uuid;
    const auto shoot = [&](const char* labels) { shooting::shoot(*XLogicRound::fetchRound(round), labels); };
    shoot("X 9 8");
    joinAndRestart();
    shoot("7");
    leave();
    shoot("6 5  4");
    joinAndRestart();

    // 27 from before joining, 7 inside the account and 6 + 5 + 4 = 15 outside make 49, on the
    // device and at the service alike.
    EXPECT_EQ(XLogicRound::fetchRound(round)->totals.score, 49);
    int score = 0;
    for (const auto& [uuid, shot] : service.tables["shot"]) score += shot.columns.value("score", 0);
    EXPECT_EQ(score, 49);
}

// Otherwise it would be told only what changes from then on.
TEST_F(JoiningDevice, WhoPutsAMailedCopyBackReturnsToAllThatTheAccountHas) {
    const Uuid round = shooting::newRound("Vegas 300")->uuid, wrong = shooting::newRound("Vegas 300")->uuid;
    joinAndRestart();
    const File copy{"copy.db", Folder::Documents};
    // Copied before the arrows and the deletion, so the copy knows of neither.
    db().copyToSend(copy);
    shooting::shoot(*XLogicRound::fetchRound(round), "X 9 8");
    XLogicRound::fetchRound(wrong)->event()->deleteEvent(appScope(), [](bool) {});
    advance(30'000);  // until all is sent
    // The file may be exchanged only while the database is closed.
    db().close();
    db().replace(db().dbFile, copy);
    restart();

    agreeFor(30'000);
    ASSERT_TRUE(ended());
    restart();
    EXPECT_TRUE(utilsCloudState::isDeviceDisconnected());
    joinAndRestart();
    // Both changes have to come from the account: 10 + 9 + 8 = 27 for the one round, and the other
    // one gone.
    EXPECT_EQ(XLogicRound::fetchRound(round)->totals.score, 27);
    EXPECT_FALSE(XLogicRound::fetchRoundIfExists(wrong));
}

// The key ring keeps the login that this computer had, which may be somebody else's.
TEST_F(JoiningDevice, AFolderOfAnotherComputerNeedsALoginOfItsOwn) {
    joinAndRestart();
    const std::string login = service.devices.at("test-QEL").key;
    // The folder now claims to belong to another device, while the login at hand is still that of
    // test-QEL.
    data::setKeyText("cloudDeviceUUID", "laptop-QEL");
    restart();
    EXPECT_EQ(where().toast, tr("cloud_credentialsGone"));

    press({"#SETUP", "#CLOUD_DISCONNECT"});
    answer("Yes");
    agreeFor(30'000);
    ASSERT_TRUE(ended());
    restart();
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Disconnecting);  // as after a kill
    restart();
    agreeFor(30'000);
    ASSERT_TRUE(ended());
    restart();
    // Neither leaving nor the interrupted leaving after it may use up or replace the login of the
    // other device.
    EXPECT_EQ(service.devices["test-QEL"].key, login) << "that other login goes on";

    // Name and password are given again, since the folder has no login of its own to return with.
    utilsCloudState::setCloudUsername("robin");
    utilsCloudState::setCloudPassword("secret");
    press({"#JOIN_CLOUD", "Approve", tr("sceneCloudAccount_existingAccount")});
    press(tr("sceneCloudAccount_buttonDoIt"));
    agreeFor(60'000);
    ASSERT_TRUE(ended());
    restart();
    EXPECT_EQ(where().toast, "");
    EXPECT_EQ(utilsCloudState::standing(), utilsCloudState::Standing::InStep);
}

// The archer goes on with her phone while this device is out of the account, by one of three ways.
struct ReturningDevice : JoiningDevice, testing::WithParamInterface<std::string> {
    // Logs a phone in to the same account, takes this device out in the way that the parameter
    // names, and lets change act through the phone. Disconnected leaves by itself, and Forgotten
    // learns from the service that it is out. CopyPutBack stays in while the phone works and only
    // afterwards falls back to the older copy. All three must end outside the account, ready to
    // join again.
    void beAwayWhile(const std::function<void(standIn::Phone&)>& change) {
        // The phone takes its time from the same clock, turned into milliseconds, so that changes
        // on both sides can be put in order.
        standIn::Phone phone{service, [] { return Clock::epoch() * 1000; }, "phone-QEL",
                             std::string(db().currentUserUUID.text())};
        phone.logIn("robin");
        phone.startSync();
        advance(30'000);  // until all is sent
        const File copy{"copy.db", Folder::Documents};
        if (GetParam() == "Disconnected") leave();
        if (GetParam() == "CopyPutBack") db().copyToSend(copy);
        if (GetParam() == "Forgotten") {
            service.devices.at(utilsCloudState::getCloudDeviceUUID()).state = "DISCONNECTED";
            cloudClient().startSyncOperations();
            settle();
        }
        change(phone);
        if (GetParam() == "CopyPutBack") {
            // The service has by now delivered the phone's changes, which the copy put back next
            // doesn't contain.
            advance(120'000);  // until it has all of that
            db().close();
            db().replace(db().dbFile, copy);
            restart();
            agreeFor(30'000);
            restart();
        }
        ASSERT_TRUE(utilsCloudState::isDeviceDisconnected());
    }
    // Returns a copy of the row, which a test can alter and push without touching the service's
    // own.
    Json columns(const char* table, const Uuid& uuid) {
        return service.tables[table].at(std::string(uuid.text())).columns;
    }
};
// The value becomes part of the test's name, which GoogleTest limits to letters, digits and
// underscores. beAwayWhile compares the same strings, so a new way needs a branch there.
INSTANTIATE_TEST_SUITE_P(Ways, ReturningDevice, testing::Values("Disconnected", "Forgotten", "CopyPutBack"),
                         [](const auto& way) { return way.param; });

TEST_P(ReturningDevice, PutsNothingOldOverWhatIsNewer) {
    const auto made = shooting::newRound("Vegas 300");
    const Uuid event = made->eventUUID, round = made->uuid;
    shooting::shoot(*made, "X 9 8");
    const auto ends = made->endSets().front()->ends();
    // The phone corrects the first arrow and takes back the second. place is the UUID of a shot in
    // the next end, derived from that end and the number 1.
    const Uuid corrected = ends[0]->shots()[0]->uuid, takenBack = ends[0]->shots()[1]->uuid,
               opened = ends[1]->uuid, place = utilsUUID::named({opened}, 1);
    joinAndRestart();
    beAwayWhile([&](standIn::Phone& phone) {
        // Lays the changes over the complete row, so the columns not named keep what the service
        // has.
        const auto push = [&](const char* table, Json row, const Json& changes) {
            row.update(changes);
            phone.push(table, row);
        };
        // A minute ahead of this device's clock, so that the phone's changes to these two arrows
        // are the newer ones.
        const std::int64_t later = Clock::epoch() + 60;
        push("event", columns("event", event),
             {{"name", "Club evening"}, {"lockedToDeviceUUID", "phone-QEL"}});
        push("shot", columns("shot", corrected), {{"score", 7}, {"scoreString", "7"}, {"date", later}});
        push("shot", columns("shot", takenBack),
             {{"score", "NULL"}, {"scoreString", "NULL"}, {"date", later}});
        // The corrected shot serves as a pattern; with another UUID and end it becomes an arrow of
        // its own.
        push("shot", columns("shot", corrected),
             {{"uuid", place.text()}, {"endUUID", opened.text()}, {"score", 5}, {"scoreString", "5"}});
    });

    const auto own = XLogicRound::fetchRound(round)->endSets().front()->ends();
    // Opens the end in which the phone has already shot, but adds no arrow; this must not wipe out
    // the phone's 5.
    own[1]->beginScoring();
    shooting::shoot(*own[2], "6 6 6");
    joinAndRestart();
    advance(120'000);
    const auto known = XLogicEvent::fetchEvent(event);
    EXPECT_EQ(known->name, "Club evening");
    EXPECT_EQ(known->lockedToDeviceUUID, "phone-QEL");
    EXPECT_EQ(columns("event", event)["name"], "Club evening");
    EXPECT_EQ(columns("event", event)["lockedToDeviceUUID"], "phone-QEL");
    // The X became 7, the 9 was taken back and the 8 stayed; with the phone's 5 and three sixes
    // that makes 38.
    EXPECT_EQ(known->totals.score, 7 + 8 + 5 + 18);
    int score = 0;
    // A score taken back is the text NULL here, so only numbers may be added up.
    for (const auto& [uuid, shot] : service.tables["shot"])
        if (shot.columns.value("score", Json()).is_number()) score += shot.columns["score"].get<int>();
    EXPECT_EQ(score, 7 + 8 + 5 + 18);
    EXPECT_EQ(changeLog().getPendingRecordCount(), 0);
}

// Whoever tidies up a device that has left must not empty the account.
TEST_F(JoiningDevice, OnlyWhatWasDeletedBeforeItLeftIsGoneWhenItReturns) {
    const Uuid before = shooting::newRound("Vegas 300")->eventUUID,
               outside = shooting::newRound("Vegas 300")->eventUUID;
    joinAndRestart();
    const auto erase = [](const Uuid& event) {
        XLogicEvent::fetchEvent(event)->deleteEvent(appScope(), [](bool isGone) { EXPECT_TRUE(isGone); });
    };
    advance(30'000);
    erase(before);
    cloudClient().disconnect();  // before the deletion is sent
    agreeFor(30'000);
    restart();
    // Deleted while outside the account, so this one has to come back on joining, unlike the
    // first.
    erase(outside);
    joinAndRestart();
    advance(120'000);
    const auto isInTheAccount = [this](const Uuid& event) {
        // The service keeps a deleted record and marks it, so at finds it in either case.
        return !service.tables["event"].at(std::string(event.text())).isDeleted;
    };
    EXPECT_FALSE(isInTheAccount(before));
    EXPECT_FALSE(XLogicEvent::fetchEventIfExists(before));
    // The one round left belongs to the event that came back.
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM round"), 1) << "its parts came along";
    EXPECT_TRUE(isInTheAccount(outside));
    EXPECT_TRUE(XLogicEvent::fetchEventIfExists(outside));
}

TEST_F(JoiningDevice, ARestoredBackupTakesNoEventFromTheDeviceThatHoldsIt) {
    const Uuid held = shooting::newRound("Vegas 300")->eventUUID;
    joinAndRestart();
    XLogicEvent::fetchEvent(held)->setDeviceLock("phone-QEL");
    leave();
    // Claims the events for this device while it is outside; on its return the phone's lock in the
    // account has to win.
    XLogicEvent::setDeviceToThisDevice();  // by the restore
    joinAndRestart();
    EXPECT_EQ(XLogicEvent::fetchEvent(held)->lockedToDeviceUUID, "phone-QEL");
}

TEST_F(JoiningDevice, ANewAccountGetsEverythingThoughAnOldOneHadIt) {
    const auto round = shooting::newRound("Vegas 300");
    shooting::shoot(*round, "X 9 8");
    db().run("UPDATE event SET lockedToDeviceUUID='old computer-QEL'");
    joinAndRestart();
    EXPECT_FALSE(XLogicEvent::fetchEvent(round->eventUUID)->isLocked()) << "no other device can hold it";
    leave();
    // The next join has to make a new account, although the rows on the device have already been
    // sent to an old one.
    service.accounts.clear();
    advance(60'000);
    const std::int64_t before = Clock::epoch();
    joinAndRestart();
    for (const char* table : {"bow", "event", "round", "end", "shot"}) {
        EXPECT_FALSE(service.tables[table].empty());
        // Records sent for the old account would bear an earlier time, so this shows that all were
        // sent anew.
        for (const auto& [uuid, record] : service.tables[table]) EXPECT_GE(record.seconds(), before) << table;
    }
}

TEST_F(JoiningDevice, WhoReturnsIsStillInHerMatch) {
    joinAndRestart();
    const auto made = matchRounds::newMatch("Vegas 300");
    made->announceParticipants({});
    const Uuid match = made->uuid, round = matchRounds::ownRoundIn(*made)->uuid;
    leave();
    // Shot outside the account; the round must bring these 27 points along without losing its
    // match.
    shooting::shoot(*XLogicRound::fetchRound(round), "X 9 8");
    joinAndRestart();

    EXPECT_TRUE(XLogicMatch::fetchMatchIfExists(match));
    EXPECT_EQ(XLogicRound::fetchRound(round)->matchUUID, match);
    // The service's record is checked too, as the device could still know the match when the
    // service has lost it.
    const Json& known = service.tables["round"][matchRounds::text(round)].columns;
    EXPECT_EQ(known["matchUUID"], matchRounds::text(match)) << "else the standings leave it out";
    EXPECT_EQ(known["score"], 27);
}
