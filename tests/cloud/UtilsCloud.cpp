/*
 * Runs the cloud client against a simulated service on a simulated clock, and checks which
 * requests go out, when they go, and what stays in the change log. A test queues troubles under
 * the name of a request, makes a change, advances the time and then reads the requests. Reading
 * them with asked() also uses them up, so a bare call to it marks where the stretch begins that
 * the next expectation covers. The groups follow a device from its start, through pushes, pulls
 * and conflicts with a second device, to its disconnection.
 */
#include "cloud/UtilsCloud.h"
#include "cloud/Client.h"

#include "Client.h"
#include "app/UtilsSplashScreen.h"
#include "base/time/Clock.h"
#include "base/tr.h"
#include "cloud/XDisplayCloudStatus.h"
#include "cloud/operations.h"
#include "model/people/XLogicLocation.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/shots/XLogicShot.h"
#include "support/Journey.h"
#include "support/shooting.h"

using namespace utilsCloudState;
using standIn::Trouble;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

// Saving the location leaves a pending record in the change log, so this is the shortest way to
// give the client something to push.
void addRange(const std::string& name) {
    const auto range = create<XLogicLocation>();
    range->name = name;
    range->save();
}

struct Lifecycle : Client {};

// The order counts: the device is validated before anything is exchanged. No pull follows the
// count, because no other device has sent anything.
TEST_F(Lifecycle, EachStartValidatesTheDeviceAndThenTheyExchange) {
    comeBack();
    EXPECT_THAT(asked(), ElementsAre("fetchDevice", "fetchCloudVersion", "countRecordsToPull"));
}

TEST_F(Lifecycle, ADeviceOfNoAccountOnlyAsksForTheVersion) {
    // The fixture begins as a connected master, so both role and state have to be changed before
    // the return to the foreground.
    setCloudDeviceRole(cloudDeviceRole_VOID);
    setCloudDeviceState(cloudDeviceState_Disconnected);
    comeBack();
    EXPECT_THAT(asked(), ElementsAre("fetchCloudVersion"));
}

TEST_F(Lifecycle, AnotherVersionStopsItForTheRunAndNothingElse) {
    service.cloudVersion = 1.81;
    comeBack();
    ASSERT_TRUE(alert());
    EXPECT_THAT(alert()->text, HasSubstr("newer version"));
    answer("OK");
    press("#CLOUD_STATUS");
    EXPECT_THAT(where().toast, HasSubstr("newer version"));
    // The alert was answered above, so one that shows after this second return would be a new one.
    // The device does not even ask for the version again.
    comeBack();
    EXPECT_THAT(asked(), IsEmpty());
    EXPECT_FALSE(alert()) << "once is enough";
    EXPECT_FALSE(ended());
}

TEST_F(Lifecycle, AnotherVersionIsNothingToADeviceOfNoAccount) {
    setCloudDeviceRole(cloudDeviceRole_VOID);
    setCloudDeviceState(cloudDeviceState_Disconnected);
    service.cloudVersion = 1.81;
    comeBack();
    // The difference is still noticed, but without an account there is nothing that it could stop,
    // so the archer is not told.
    EXPECT_EQ(cloudClient().isCloudVersionOk(), UtilsCloud::Version::NO);
    EXPECT_FALSE(alert());
    EXPECT_EQ(where().toast, "");
}

TEST_F(Lifecycle, ItBeginsWhenTheKeyRingHasItsPassword) {
    // Both endings start from a ring that is still asking. For ten seconds the client must send
    // nothing and must not cover the screen; only the ring's answer lets it go on.
    for (const test::KeyRing end : {test::KeyRing::Refuses, test::KeyRing::Opens}) {
        keyRing(test::KeyRing::Asks);
        restart();
        asked();
        advance(10'000);
        EXPECT_THAT(asked(), IsEmpty());
        EXPECT_FALSE(where().isBusy);
        keyRing(end);
        advance(1000);
        const bool isOpen = end == test::KeyRing::Opens;
        // The bool serves as the expected number: one validation if the ring opens, none if it
        // refuses.
        EXPECT_EQ(std::ranges::count(asked(), "fetchDevice"), isOpen);
        EXPECT_THAT(where().toast, HasSubstr(isOpen ? "" : "locked"));
        EXPECT_EQ(shows("#UNAVAILABLE"), !isOpen);
        // A ring that stays locked is no reason to give up the account, so the role survives both
        // endings.
        EXPECT_TRUE(isActiveMaster());
    }
}

TEST_F(Lifecycle, WhatTheServiceSaysOfTheDeviceDecides) {
    struct Case {
        const char *role, *state, *alert, *toast;
        bool exchanges;
    };
    // clang-format off
    const Case cases[] = {
        {"MASTER", "AUTHORING",     "",                      "",          true},
        {"MASTER", "SYNCHRONIZING", "first synchronization", "",          false},
        {"MASTER", "ASLEEP",        "",                      "not ready", false},
        {"VOID",   "SYNCHRONIZING", "",                      "",          false},
    };
    // clang-format on
    for (const Case& c : cases) {
        // Every case begins as a working master again, because the case before has left the device
        // with what the service said of it.
        setCloudDeviceRole(cloudDeviceRole_Master);
        setCloudDeviceState(cloudDeviceState_Authoring);
        addRange("Range");
        // This changes the service's own entry. The device learns of it only by validating itself
        // during comeBack().
        known().role = c.role;
        known().state = c.state;
        comeBack();
        EXPECT_EQ(standing(), std::string(c.role) + " " + c.state);
        EXPECT_THAT(alert() ? alert()->text : "", HasSubstr(c.alert)) << standing();
        EXPECT_THAT(where().toast, HasSubstr(c.toast)) << standing();
        // The range added above is the probe: it leaves the change log only where the device may
        // exchange.
        EXPECT_EQ(changeLog().getPendingRecordCount() == 0, c.exchanges) << standing();
        advance(5000);
    }
}

TEST_F(Lifecycle, AFailedValidationIsRepeatedUntilTheClientStops) {
    for (const Trouble::Kind kind :
         {Trouble::BadGateway, Trouble::Empty, Trouble::Noise, Trouble::Refused, Trouble::Lost}) {
        // Two failures and then a good answer make three requests, which have to fit into the 22
        // seconds of comeBack() and the line after it. The kinds range from a bad gateway to a
        // lost connection, and none may end the attempts.
        failNext("fetchDevice", {kind}, 2);
        comeBack();
        advance(21'000);
        EXPECT_EQ(std::ranges::count(asked(), "fetchDevice"), 3) << kind;
        EXPECT_EQ(changeLog().getPendingRecordCount(), 0) << kind;
    }
}

TEST_F(Lifecycle, ADeviceThatTheServiceHasForgottenKeepsItsReports) {
    shooting::shoot(*shooting::newRound("Vegas 300"), "X 9 8");
    // There are no reports yet, so the three found below must have been computed when the device
    // learned that it was disconnected.
    ASSERT_EQ(db().first<int>("SELECT count(*) FROM analysis"), 0);
    service.devices[getCloudDeviceUUID()].state = cloudDeviceState_Disconnected;
    comeBack();
    settle();
    EXPECT_EQ(standing(), "TBD DISCONNECTED");
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM analysis"), 3);
    EXPECT_FALSE(where().isBusy);
    addRange("Range");
    advance(6000);
    int waiting = 0;
    // The callback gets the number of unsent records. As `waiting` starts at 0, a larger number
    // also proves that the callback has run, although the device has no connection to wait for.
    cloudClient().pushAll([&](int unsent) { waiting = unsent; });  // as for the standings of a match
    advance(100);
    EXPECT_GT(waiting, 0);
    EXPECT_EQ(where().toast, "") << "it waits for the next log-in";
}

// Its reports have been computed from what was there.
TEST_F(Lifecycle, AForgottenDeviceTakesNothingFromAReplyThatComesLate) {
    // A second device of the same account and the same user. It runs on the app's clock, so the
    // changes of both devices lie on one time line.
    standIn::Phone tablet{service, [] { return Clock::epoch() * 1000; }, "tablet-QEL",
                          std::string(db().currentUserUUID.text())};
    tablet.logIn("robin");
    tablet.startSync();
    tablet.push("location", {{"uuid", utilsUUID::getUUID().text()}, {"name", "Far"}});
    // The reply is due after five seconds. The device is forgotten after one, and
    // startSyncOperations() lets it find out, so the reply with the tablet's location meets a
    // device that has already left.
    failNext("pullChangeRecords", {Trouble::Late, "", 5000});
    cloudClient().forceCloudPull();
    advance(1000);
    service.devices[getCloudDeviceUUID()].state = cloudDeviceState_Disconnected;
    cloudClient().startSyncOperations();
    advance(10'000);
    EXPECT_EQ(standing(), "TBD DISCONNECTED");
    EXPECT_FALSE(db().first<int>("SELECT 1 FROM location WHERE name='Far'"));
}

TEST_F(Lifecycle, WhatAForgottenDeviceCorrectsReachesTheAccountThatItJoinsAgain) {
    const auto round = shooting::newRound("Vegas 300");
    shooting::shoot(*round, "X 9 8");
    comeBack();
    // The service has the arrow as X from here on. The 7 at the end can therefore only come from
    // the correction made while the device was disconnected.
    ASSERT_EQ(changeLog().getPendingRecordCount(), 0);
    service.devices[getCloudDeviceUUID()].state = cloudDeviceState_Disconnected;
    comeBack();
    settle();
    const auto event = XLogicEvent::fetchEvent(round->eventUUID);
    const auto arrow = event->rounds().front()->endSets().front()->ends().front()->shots().front();
    arrow->enter("7");
    join();
    // Joining may ask questions on its way. Each is answered with its first button until the app
    // ends.
    while (!ended()) {
        advance(1000);
        if (alert()) answer(alert()->buttons.front());
    }
    EXPECT_EQ(service.tables["shot"][std::string(arrow->uuid.text())].columns["scoreString"], "7");
}

struct Exchange : Client {};

// The five seconds run from the first change, and later ones do not prolong them: nothing has gone
// after 4.9 seconds, and all three have gone after 5.2. A change made after that starts a new wait
// of its own.
TEST_F(Exchange, ChangesGoUpOneByOneFiveSecondsAfterTheFirst) {
    for (const char* name : {"A", "B", "C"}) addRange(name);
    asked();
    advance(4900);
    EXPECT_THAT(asked(), IsEmpty());
    advance(300);
    EXPECT_THAT(asked(),
                ElementsAre("masterPushRowToServer", "masterPushRowToServer", "masterPushRowToServer"));
    EXPECT_EQ(cloudStatus().uploadRecordCount(), 0);
    addRange("D");
    advance(5100);
    EXPECT_THAT(asked(), ElementsAre("masterPushRowToServer"));
}

// Each kind costs one attempt: the push at five seconds fails and keeps its record pending, and
// the next one, five seconds later, succeeds. Even an unauthorized push leaves the device a
// master, whereas unauthorized image requests start a disconnection further below.
TEST_F(Exchange, APushThatFailsIsTriedAgain) {
    for (const Trouble::Kind kind : {Trouble::Unauthorized, Trouble::BadGateway, Trouble::Empty,
                                     Trouble::Noise, Trouble::Refused, Trouble::Lost, Trouble::Unheard}) {
        failNext("masterPushRowToServer", {kind});
        addRange("Range");
        asked();
        advance(5100);
        EXPECT_THAT(asked(), ElementsAre("masterPushRowToServer")) << kind;
        EXPECT_GT(changeLog().getPendingRecordCount(), 0) << kind;
        EXPECT_EQ(where().toast, "") << kind;
        advance(5100);
        EXPECT_EQ(changeLog().getPendingRecordCount(), 0) << kind;
        EXPECT_TRUE(isActiveMaster()) << kind;
    }
}

// For example a picture that is too large. Only the parts of a refused record wait with it.
TEST_F(Exchange, WhatTheServiceNeverTakesHoldsNobodyElseUp) {
    comeBack();
    const auto round = shooting::newRound("Vegas 300"), other = shooting::newRound("Vegas 300");
    const std::string refused(round->eventUUID.text());
    // The event of the first round is refused. Its round and arrows have to wait with it, since
    // the service does not know what they belong to.
    service.neverTaken.insert(refused);
    for (const auto& each : {round, other}) shooting::shoot(*each, "X 9 8");
    // Joins the labels of all arrows that the service has. Every label shot here is one character
    // long, so the length of the result is the number of arrows.
    const auto labels = [&] {
        std::string all;
        for (const auto& [uuid, shot] : service.tables["shot"]) all += shot.columns.value("scoreString", "");
        return all;
    };
    advance(30'000);
    EXPECT_EQ(labels().size(), 3);
    // Only the round of the other event has arrived, and the three labels above are its arrows.
    EXPECT_EQ(service.tables["round"].size(), 1);

    other->endSets().front()->ends()[1]->shoot("7");
    advance(5500);
    EXPECT_EQ(labels().size(), 4) << "an arrow of another round is not delayed";

    comeBack();
    advance(30'000);
    // More than the three arrows are left, because the event and the round above them wait as
    // well.
    EXPECT_GT(changeLog().getPendingRecordCount(), 3);
    service.neverTaken.clear();
    // Coming back tries the refused records at once instead of sitting out the wait that their
    // failures have earned. Three arrows of each round and the single 7 make seven.
    comeBack();
    advance(5000);
    EXPECT_EQ(labels().size(), 7);
    EXPECT_EQ(changeLog().getPendingRecordCount(), 0);
}

// The service knows the event already, so its arrows need not wait.
TEST_F(Exchange, ARefusedCorrectionHoldsNoArrowsUp) {
    const auto round = shooting::newRound("Vegas 300");
    comeBack();
    const auto event = XLogicEvent::fetchEvent(round->eventUUID);
    // comeBack() has already sent the event, so the refusal hits a correction to it and not its
    // creation.
    service.neverTaken.insert(std::string(event->uuid.text()));
    event->name = "\xF0\x9F\x8F\xB9";
    event->save();
    event->rounds().front()->endSets().front()->ends().front()->shoot("X");
    advance(30'000);
    // What is left is the event's correction. The arrow has passed it.
    EXPECT_EQ(changeLog().getPendingRecordCount(), 1);

    service.neverTaken.clear();
    event->name = "Bow";
    event->save();
    advance(5500);
    EXPECT_EQ(changeLog().getPendingRecordCount(), 0);
}

TEST_F(Exchange, ALineThatLosesEverythingIsTriedLessAndLessOften) {
    // Far more failures than can be used up, so the line stays bad for the whole half hour. At a
    // steady five seconds there would be 360 attempts, and fewer than twelve are allowed, for all
    // eight records together.
    failNext("masterPushRowToServer", {Trouble::Lost}, 1000);
    for (const char* name : {"A", "B", "C", "D", "E", "F", "G", "H"}) addRange(name);
    asked();
    advance(1'800'000);
    EXPECT_LT(std::ranges::count(asked(), "masterPushRowToServer"), 12);
    service.troubles.clear();
    // The return to the foreground ends the long wait, so all eight records go up within six
    // seconds.
    comeBack();
    advance(5000);
    EXPECT_EQ(changeLog().getPendingRecordCount(), 0);
}

// Whether the connection has lost them, or the service has refused them.
TEST_F(Exchange, WhatHasFailedSeveralTimesDoesNotWaitLongOnAGoodLine) {
    for (const Trouble::Kind kind : {Trouble::Lost, Trouble::Refused}) {
        for (const char* name : {"A", "B"}) addRange(name);
        // The four failures are shared by the two records, whichever of them is tried.
        failNext("masterPushRowToServer", {kind}, 4);
        advance(90'000);
        EXPECT_EQ(changeLog().getPendingRecordCount(), 0) << kind;
        // All four failures were really met, so the empty change log is the result of repeated
        // attempts and not of an untroubled first one.
        EXPECT_THAT(service.troubles["masterPushRowToServer"], IsEmpty());
    }

    addRange("C");
    failNext("masterPushRowToServer", {Trouble::Lost});
    advance(5200);
    ASSERT_EQ(changeLog().getPendingRecordCount(), 1);
    // The push has just failed and its next attempt is seconds away. A pull that is answered
    // brings it forward, so the record is gone 100 milliseconds later.
    cloudClient().forceCloudPull();
    advance(100);
    EXPECT_EQ(changeLog().getPendingRecordCount(), 0) << "the answer shows that the line is good";
}

TEST_F(Exchange, TheArcherHearsOnceOfWhatFailsAgainAndAgain) {
    for (const char* name : {"masterPushRowToServer", "countRecordsToPull"}) {
        SCOPED_TRACE(name);
        failNext(name, {Trouble::Refused}, 100);
        addRange("Range");
        asked();
        cloudClient().forceCloudPull();
        // Looks once a second for half an hour. There must be some seconds with a toast, but fewer
        // than ten, although at least seven attempts fail in that time.
        int secondsOfToasts = 0;
        for (int second = 0; second < 1800; ++second) {
            advance(1000);
            secondsOfToasts += where().toast != "";
        }
        EXPECT_GT(secondsOfToasts, 0);
        EXPECT_LT(secondsOfToasts, 10);
        EXPECT_LE(changeLog().getPendingRecordCount(), 2) << "the range, and a line in the system log";
        const auto tries = std::ranges::count(asked(), name);
        EXPECT_GT(tries, 6);
        EXPECT_LT(tries, 15);

        service.troubles.clear();
        // A double tap asks for an exchange by hand, which does not wait for the next attempt. It
        // also empties the change log before the second request name has its turn.
        press("#CLOUD_STATUS", 2);
        advance(3000);
        EXPECT_EQ(changeLog().getPendingRecordCount(), 0);
    }
}

TEST_F(Exchange, WhatHasGoneMeanwhileHoldsNobodyUp) {
    for (int i = 0; i < 100; ++i) addRange("Gone");
    addRange("Range");
    // Deleted by plain SQL, so the hundred entries in the change log stay and point to rows that
    // no longer exist. They have to be cleared within two seconds together with the one real
    // range, so a missing row must not cost a wait.
    db().run("DELETE FROM location WHERE name='Gone'");
    cloudClient().pushChangesToCloud();
    advance(2000);
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM changeLog WHERE tablename='location'"), 0);
}

TEST_F(Exchange, ALetterThatAnOlderVersionHasCutInTwoStopsNothing) {
    // The byte C3 opens a two-byte UTF-8 character whose second byte is missing. A JSON writer may
    // throw on such text, and then neither this record nor the B behind it would ever leave.
    for (const char* name : {"Caf\xC3", "B"}) addRange(name);
    advance(6000);
    EXPECT_EQ(changeLog().getPendingRecordCount(), 0);
}

TEST_F(Exchange, APullThatFailsIsTriedAgain) {
    standIn::Phone tablet{service, [] { return Clock::epoch() * 1000; }, "tablet-QEL",
                          std::string(db().currentUserUUID.text())};
    tablet.logIn("robin");
    tablet.startSync();
    for (const char* name : {"countRecordsToPull", "pullChangeRecords"}) {
        // The location is named after the request that fails, so each round looks for its own
        // record. The first round loses the count, the second the pull that follows it.
        tablet.push("location", {{"uuid", utilsUUID::getUUID().text()}, {"name", name}});
        failNext(name, {Trouble::Lost});
        cloudClient().forceCloudPull();
        advance(6000);
        EXPECT_TRUE(db().first<int>("SELECT 1 FROM location WHERE name=:name", {{"name", name}})) << name;
    }
}

// Otherwise the service might accept our change after we have taken another device's, and the two would
// differ for good.
TEST_F(Exchange, PushesAndPullsTakeTurns) {
    comeBack();
    standIn::Phone tablet{service, [] { return Clock::epoch() * 1000; }, "tablet-QEL",
                          std::string(db().currentUserUUID.text())};
    tablet.logIn("robin");
    tablet.startSync();
    tablet.push("location", {{"uuid", utilsUUID::getUUID().text()}, {"name", "Tablet's"}});
    for (const char* name : {"A", "B"}) addRange(name);
    // The delays make overlaps visible. The push of A starts at 5 seconds and is answered at 7,
    // while the pull is asked for at 5.2. The pull then runs from 7 to 9, and a second pull, which
    // acknowledges the first, comes before the push of B.
    failNext("masterPushRowToServer", {Trouble::Late, "", 2000});
    failNext("pullChangeRecords", {Trouble::Late, "", 2000});
    asked();
    advance(5200);
    cloudClient().syncMirrorWithCloud({});
    advance(1000);
    EXPECT_THAT(asked(), ElementsAre("masterPushRowToServer"));
    advance(2000);
    EXPECT_THAT(asked(), ElementsAre("countRecordsToPull", "pullChangeRecords"));
    advance(2000);
    EXPECT_THAT(asked(), ElementsAre("pullChangeRecords", "masterPushRowToServer"));
}

// The line has come back, and the service gets the old version only then.
TEST_F(Exchange, ANewerVersionDoesNotOvertakeAnOlderOne) {
    const auto range = create<XLogicLocation>();
    for (const char* name : {"Old", "New"}) {
        range->name = name;
        range->save();
        // The push of the old name starts at 5 seconds and is answered only at 25. The new name is
        // saved at 5.5.
        if (range->name == "Old") failNext("masterPushRowToServer", {Trouble::Late, "", 20'000});
        advance(5500);
    }
    failNext("availability", {Trouble::BadGateway});
    asked();
    advance(9000);
    // This is at 20 seconds, with the old push still open. If the new name went now, the old one
    // would reach the service after it and replace it. At 26 seconds the old push is over and the
    // new name has gone.
    EXPECT_THAT(asked(), Not(Contains("masterPushRowToServer")));
    advance(6000);
    EXPECT_EQ(changeLog().getPendingRecordCount(), 0);
    EXPECT_EQ(service.tables["location"][std::string(range->uuid.text())].columns["name"], "New");
}

// The screen is covered for an archer who waits.
TEST_F(Exchange, NobodyWaitsForAServiceThatIsAway) {
    addRange("Range");
    // A pull of forty seconds keeps the push from its turn, since the two never overlap.
    failNext("pullChangeRecords", {Trouble::Late, "", 40'000});
    standIn::Phone tablet{service, [] { return Clock::epoch() * 1000; }, "tablet-QEL",
                          std::string(db().currentUserUUID.text())};
    tablet.logIn("robin");
    tablet.startSync();
    tablet.push("location", {{"uuid", utilsUUID::getUUID().text()}, {"name", "Tablet's"}});
    cloudClient().syncMirrorWithCloud({});
    // Empty until the callback has run, which a plain 0 could not tell from a callback that
    // reports nothing unsent.
    std::optional<int> unsent;
    cloudClient().pushAll([&](int count) { unsent = count; });
    advance(500);
    EXPECT_EQ(unsent, std::nullopt);
    // Once the service proves to be away, the waiting archer is released within six seconds, long
    // before the pull would have ended, and learns that one record was not sent.
    failNext("availability", {Trouble::BadGateway}, 10);
    advance(6000);
    EXPECT_EQ(unsent, 1);
}

TEST_F(Exchange, NobodyWaitsForWhatAnEarlierRunHasSent) {
    addRange("Range");
    // Marks the record as on its way, although no request of this run will bring an answer for it.
    // pushAll() must therefore call back before it returns, with the record counted as unsent; no
    // time passes before the check.
    db().run("UPDATE changeLog SET state='SENT'");
    std::optional<int> unsent;
    cloudClient().pushAll([&](int count) { unsent = count; });
    EXPECT_EQ(unsent, 1);
}

TEST_F(Exchange, OneChainPushesHoweverOftenItIsAsked) {
    for (const char* name : {"A", "B"}) addRange(name);
    failNext("masterPushRowToServer", {Trouble::Late, "", 500});
    asked();
    // Three calls for two records. With answers that take 500 milliseconds, parallel chains would
    // show more than one push after 400; the single chain sends B as soon as A is answered.
    for (int i = 0; i < 3; ++i) cloudClient().pushChangesToCloud();
    advance(400);
    EXPECT_THAT(asked(), ElementsAre("masterPushRowToServer"));
    advance(300);
    EXPECT_EQ(changeLog().getPendingRecordCount(), 0);
}

// An arrow that the tablet has corrected, and this device, too.
struct SharedArrow : Client {
    SharedArrow() {
        // The service must have the arrow before the tablet can correct it, because push() starts
        // from the row that the service holds.
        comeBack();
        tablet.logIn("robin");
        tablet.startSync();
        push("shot", uuid, "scoreString", "6");
    }
    // Sends the service's whole row with one column changed, as if the tablet had edited just
    // that.
    void push(const std::string& table, const Uuid& record, const char* column, const Json& value) {
        Json row = service.tables[table][std::string(record.text())].columns;
        row[column] = value;
        tablet.push(table, row);
    }
    // The forced pull first brings this device up to date. The lock is set after it, so this
    // device does not know yet that the tablet holds the event.
    void takeOverOnTablet() {
        cloudClient().forceCloudPull();
        advance(2000);
        push("event", round->eventUUID, "lockedToDeviceUUID", "tablet-QEL");
    }
    // Fetched anew on each call, so that it shows what a pull has stored meanwhile.
    Ptr<XLogicShot> arrow() const {
        return XLogicEvent::fetchEvent(round->eventUUID)->rounds()[0]->endSets()[0]->ends()[0]->shots()[0];
    }
    // The correction is settled when the device and the service agree and nothing is left to send.
    void expectEverywhere(const std::string& label) {
        EXPECT_EQ(arrow()->scoreString, label);
        EXPECT_EQ(service.tables["shot"][std::string(uuid.text())].columns["scoreString"], label);
        EXPECT_EQ(changeLog().getPendingRecordCount(), 0);
    }
    // The order of these members matters: the arrow is shot into the round, and both exist before
    // the constructor's body sends them.
    const Ptr<XLogicRound> round = shooting::newRound("Vegas 300");
    const Uuid uuid = round->endSets()[0]->ends()[0]->shoot("X")->uuid;
    standIn::Phone tablet{service, [] { return Clock::epoch() * 1000; }, "tablet-QEL",
                          std::string(db().currentUserUUID.text())};
};

// The service has not heard that this device has the tablet's: it refuses ours, and sends the tablet's again.
TEST_F(SharedArrow, TheLastCorrectionCountsWhenAnAcknowledgementWasLost) {
    // The troubles are used in this order: the first pull arrives late but whole, and the second,
    // which would acknowledge it, gets lost.
    failNext("pullChangeRecords", {Trouble::Late});
    failNext("pullChangeRecords", {Trouble::Lost});
    cloudClient().forceCloudPull();
    advance(2000);
    ASSERT_EQ(arrow()->scoreString, "6");
    arrow()->enter("10");
    advance(10'000);
    expectEverywhere("10");
}

// The tablet's 6 reached the service first and this device has not pulled it. As nobody has taken
// the event over, the 10 entered here still wins.
TEST_F(SharedArrow, TheDeviceThatHoldsTheEventIsRight) {
    arrow()->enter("10");
    advance(11'000);
    expectEverywhere("10");
}

TEST_F(SharedArrow, WhoHasTakenTheEventOverIsRight) {
    takeOverOnTablet();
    // The tablet corrects the arrow after taking the event over. The 10 entered here loses to its
    // 5, and the archer is warned about it.
    push("shot", uuid, "scoreString", "5");
    arrow()->enter("10");
    advance(6000);
    EXPECT_EQ(where().toast, tr("xlChangeLog_outOfSyncWarning"));
    advance(5000);
    expectEverywhere("5");
}

// A device that returns to its account sends what it had when it left.
TEST_F(SharedArrow, IsNotLostToOneThatWasNeverShot) {
    takeOverOnTablet();
    Json unshot = service.tables["shot"][std::string(uuid.text())].columns;
    // The tablet holds the event and would win by the rule above, but a row without a score must
    // not wipe out an arrow that was shot.
    unshot["score"] = unshot["scoreString"] = nullptr;
    tablet.push("shot", unshot);
    arrow()->enter("10");
    advance(11'000);
    expectEverywhere("10");

    // This time the 10 has nothing pending, and the service's copy has been overwritten. The
    // device has to keep its score on the pull and also send it again.
    tablet.push("shot", unshot);  // the service has heard of the 10 by now
    cloudClient().forceCloudPull();
    advance(11'000);
    expectEverywhere("10");
}

TEST_F(Exchange, ManyChangesArriveBehindTheScreen) {
    standIn::Phone tablet{service, [] { return Clock::epoch() * 1000; }, "tablet-QEL",
                          std::string(db().currentUserUUID.text())};
    tablet.logIn("robin");
    tablet.startSync();
    for (int i = 0; i < 120; ++i)
        tablet.push("location", {{"uuid", utilsUUID::getUUID().text()}, {"name", "Far"}});
    const auto known = [] { return db().first<int>("SELECT count(*) FROM location WHERE name='Far'"); };
    failNext("pullChangeRecords", {Trouble::Late, "", 15'000});
    cloudClient().forceCloudPull();
    int blocked = 0;
    for (int second = 0; second < 20; ++second) {
        advance(1000);
        // Counts the seconds in which a splash, a busy sign or a toast got in the archer's way.
        // The slow reply makes the pull last most of the twenty seconds.
        blocked += splash().isShown() || where().isBusy || where().toast != "";
    }
    EXPECT_EQ(blocked, 0);
    EXPECT_EQ(known(), 120);
}

TEST_F(Exchange, OnlyWhoeverAskedIsToldThatAllIsUpToDate) {
    addRange("Range");
    press("#CLOUD_STATUS", 2);
    advance(500);
    EXPECT_EQ(where().toast, tr("sync_inSync"));
    EXPECT_EQ(changeLog().getPendingRecordCount(), 0);
    // The check that runs each minute has happened in this time. It found nothing new either, but
    // nobody asked for it.
    advance(70'000);
    EXPECT_EQ(where().toast, "");
}

TEST_F(Exchange, PullsAreCheckedEachMinuteAndSoonerInAConversation) {
    comeBack();
    asked();
    advance(59'000);
    EXPECT_THAT(asked(), IsEmpty());
    advance(1500);
    EXPECT_THAT(asked(), ElementsAre("countRecordsToPull"));
    // The forced pull accounts for the first count. The second, within 8.5 seconds, shows that the
    // interval is now much shorter than the minute measured above.
    cloudClient().setPullCheckFrequencyFast();
    cloudClient().forceCloudPull();
    advance(8500);
    EXPECT_THAT(asked(), ElementsAre("countRecordsToPull", "countRecordsToPull"));
}

struct AskedExchange : Connected<Journey> {};

// The toast that ends an exchange is still up when the archer presses a button of the page, and
// the press must reach it.
TEST_F(AskedExchange, CoversNoControlWithItsEnd) {
    press("#SHOOT");
    tap("#CLOUD_STATUS", 2);
    advance(300);
    ASSERT_EQ(where().toast, tr("sync_inSync"));
    press("New event");
    EXPECT_FALSE(where().popups.empty());
}

struct Disconnecting : Client {
    // Expects that three arrows were shot before, since it looks for their three reports. They
    // have to be computed although the device has left the account.
    void expectDisconnected() {
        settle();
        EXPECT_EQ(standing(), "VOID DISCONNECTED");
        EXPECT_EQ(db().first<int>("SELECT count(*) FROM analysis"), 3);
        ASSERT_TRUE(alert());
        EXPECT_THAT(alert()->text, HasSubstr("start again"));
        EXPECT_FALSE(where().isBusy);
    }
};

TEST_F(Disconnecting, WhateverTheServiceAnswersItHappensOnce) {
    shooting::shoot(*shooting::newRound("Vegas 300"), "X 9 8");
    for (const Trouble::Kind kind : {Trouble::Unauthorized, Trouble::BadGateway, Trouble::Empty,
                                     Trouble::Noise, Trouble::Refused, Trouble::Late, Trouble::Lost}) {
        // The round before has left the device disconnected, so it is connected again by hand.
        setCloudDeviceRole(cloudDeviceRole_Master);
        setCloudDeviceState(cloudDeviceState_Authoring);
        failNext("disconnectDevice", {kind});
        int done = 0;
        // The second call comes while the first is under way. Both callbacks must run, but the
        // service is asked once, and an answer that fails or never comes must not keep the device
        // connected.
        cloudClient().disconnect([&] { ++done; }, true);
        cloudClient().disconnect([&] { ++done; });
        expectDisconnected();
        EXPECT_EQ(done, 2) << kind;
        EXPECT_EQ(std::ranges::count(asked(), "disconnectDevice"), 1) << kind;
        restart();
        advance(1000);
    }
}

TEST_F(Disconnecting, IsOverWhenTheArcherClosesTheAppAtOnce) {
    cloudClient().disconnect();
    while (!alert()) advance(17);
    // Answers within a frame or so of the alert's appearance. By then the disconnection must
    // already be stored, because the restart follows at once.
    answer("OK");
    restart();
    EXPECT_EQ(standing(), "VOID DISCONNECTED");
}

TEST_F(Disconnecting, GoesOnAfterASuspend) {
    shooting::shoot(*shooting::newRound("Vegas 300"), "X 9 8");
    // The answer is due after five seconds, but the app goes to the background after one. The
    // disconnection has to finish after the return all the same.
    failNext("disconnectDevice", {Trouble::Late, "", 5000});
    cloudClient().disconnect();
    advance(1000);
    comeBack();
    expectDisconnected();
}

TEST_F(Disconnecting, SeveralRefusedRequestsStartOne) {
    shooting::shoot(*shooting::newRound("Vegas 300"), "X 9 8");
    // Three image requests are refused as unauthorized. Each would be a reason to disconnect, and
    // together they may cause only one request for it.
    failNext("fetchImage", {Trouble::Unauthorized}, 3);
    asked();
    Scope scope;
    for (int i = 0; i < 3; ++i) utilsCloud::fetchImage(utilsUUID::getUUID(), {scope, {}});
    expectDisconnected();
    EXPECT_EQ(std::ranges::count(asked(), "disconnectDevice"), 1);
}

}  // namespace
