#include <deque>

#include "app/UtilsSplashScreen.h"
#include "base/time/Clock.h"
#include "cloud/sync/UtilsCloudSyncMaster.h"
#include "cloud/sync/UtilsCloudSyncMirror.h"
#include "data/XLogicSyslog.h"
#include "data/madeUpRows.h"
#include "data/migrations/schema.h"
#include "data/settings/Setting.h"
#include "data/settings/keys.h"
#include "data/signals.h"
#include "data/sync/XLogicChangeLog.h"
#include "data/sync/serverDeletions.h"
#include "data/sync/syncedTables.h"
#include "data/sync/uploadRow.h"
#include "data/sync/utilsCloudState.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/EventCardData.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/shots/XLogicShot.h"
#include "service.h"
#include "support/Cloud.h"
#include "support/samples/storedMedia.h"
#include "support/shooting.h"

using testing::AllOf;
using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

namespace {

using Lines = std::vector<std::string>;

// Answers each request from its list of replies, and then like a service without changes.
struct Script {
    // By the last word of the path: "masterSyncPullRecords/bow".
    std::map<std::string, std::deque<sys::Reply>> replies;
    // In the order of arrival, without the first part of the path: "secure/pullChangeRecords" is
    // kept as "pullChangeRecords".
    Lines paths;
    // Under the same names as the replies. A request without a body leaves nothing here.
    std::map<std::string, std::vector<Json>> bodies;

    // Empty lists tell the app that a step is done, so a run without any queued reply passes
    // through the tables and completes. A path that is not known here gets a bare ok.
    static Json quiet(const std::string& path) {
        const auto is = [&](const char* name) { return path.starts_with(name); };
        const Json device{{"role", "MASTER"}, {"state", "SYNCHRONIZING"}};
        if (is("startDeviceSync")) return {{"device", device}};
        if (is("fetchDevice")) return {{"status", "later"}};  // the app's own client is not to begin
        if (is("masterSyncDeletes")) return {{"deleteUUIDs", Json::array()}};
        if (is("masterSyncPushRecords")) return {{"updateValues", Json::array()}};
        if (is("masterSyncPullRecords")) return {{"objList", Json::array()}};
        if (is("masterSyncComplete")) return {{"obj", {{"state", "AUTHORING"}}}};
        if (is("countRecordsToPull")) return {{"recordsToSync", 0}};
        if (is("pullChangeRecords")) return {{"changeList", Json::array()}};
        return Json::object();
    }
    sys::Reply operator()(const sys::Request& request) {
        std::string path = Service::pathOf(request.url);
        if (path == "public/availability") return Service::json(Json::object());
        path = path.substr(path.find('/') + 1);
        paths.push_back(path);
        // This path goes on with a number after the table, as in
        // "masterSyncPushTableState/bow/1700000000". It is cut off so that a test can queue
        // replies and find bodies by the table alone.
        const std::string name =
            path.starts_with("masterSyncPushTableState") ? path.substr(0, path.rfind('/')) : path;
        if (!request.body.empty()) bodies[name].push_back(Json::parse(request.body));
        // The first use of a name creates an empty queue, which counts as nothing queued.
        auto& known = replies[name];
        if (known.empty()) return Service::json(quiet(path));
        // A copy, because pop_front destroys the element.
        const sys::Reply reply = known.front();
        known.pop_front();
        return reply;
    }
    void next(const std::string& name, Json reply) {
        replies[name].push_back(Service::json(std::move(reply)));
    }
};

struct Scripted : OnScreen {
    explicit Scripted(const std::string& language = "en",
                      std::shared_ptr<Script> with = std::make_shared<Script>())
        : OnScreen({.language = language, .services = allServices},
                   [with](const sys::Request& request) { return test::Answer((*with)(request), 5); }),
          script(*with) {
        utilsCloudState::setCloudAccessKey("key");
        advance(1000);
        utilsCloudState::setCloudDeviceRole(utilsCloudState::cloudDeviceRole_TBD);
        utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Synchronizing);
        // Forgets what the app asked while it started, so that a test can compare the whole list
        // of paths.
        script.paths.clear();
    }

    // Gives back the identifier of the stored row.
    std::string add(std::string_view table, Json values = Json::object()) {
        return storeRow(table, madeUpRow(table, std::move(values), me));
    }
    Json sent(std::string_view table, Json values = Json::object()) {
        // This time is 100.5 seconds after the epoch, and in whole seconds 100. That is the
        // serverUpdateSeconds which the tests expect for such a row, unless the caller brings its
        // own updatedAt.
        values.emplace("updatedAt", "1970-01-01T00:01:40.500Z");
        return madeUpRow(table, std::move(values), me);
    }
    static Json change(int id, std::string_view table, Json record) {
        return {{"id", id}, {"action", "PULL_FROM_SERVER"}, {"tableName", table}, {"obj", std::move(record)}};
    }
    static Json deletion(int id, std::string_view table, const std::string& uuid) {
        return {{"id", id}, {"action", "DELETE_FROM_DEVICE"}, {"tableName", table}, {"recordUUID", uuid}};
    }
    void beMaster(const char* state) {
        utilsCloudState::setCloudDeviceRole("MASTER");
        utilsCloudState::setCloudDeviceState(state);
    }
    static int count(std::string_view table) {
        return *db().first<int>("SELECT count(*) FROM " + quotedName(table));
    }
    // In the order of writing, so back() is the newest message.
    static Lines systemLog() { return db().all<std::string>("SELECT message FROM syslog ORDER BY rowid"); }
    static std::string stateOf(const char* table) {
        return keys::getCloudMasterTableSyncStatus(table)["syncState"];
    }
    bool isCovered() const { return splash().isShown(); }

    // Owned by the handler inside the base, which holds the shared pointer and outlives this
    // reference.
    Script& script;
    const std::string me{db().currentUserUUID.text()};
    int finished = 0;
    UtilsCloudSyncMaster master;
    UtilsCloudSyncMirror mirror;
};
struct Synchronisation : testing::Test, Scripted {};

TEST(SynchronisationScreen, CanBeReadAllTheWay) {
    for (const char* language : {"en", "es", "fr"}) {
        Scripted device(language);
        device.master.startDeviceSync([] {}, {});
        device.advance(150);  // the activity indicator has gone
        // Looks at the screen ten times per second until the cover goes away by itself.
        for (; device.isCovered(); device.advance(100)) EXPECT_THAT(device.flaws(), IsEmpty()) << language;
    }
}

// Two of the arrows are in no cloud, and the third one is.
TEST(SynchronisationScreen, TellsOnceWhichUnsentArrowsWentWithADeletedEvent) {
    for (const char* language : {"en", "es", "fr"}) {
        Scripted device(language);
        device.beMaster("AUTHORING");
        const auto round = shooting::newRound("Vegas 300");
        shooting::shoot(*round, "9");
        // Only the 9 has a score at this moment, so it alone is marked as known to the service.
        // The 8 and the 7 follow without such a time, and they are the 2 in the message.
        db().run("UPDATE shot SET serverUpdateSeconds=5 WHERE score IS NOT NULL");
        changeLog().enableStoreToLog();
        shooting::shoot(*round, "8 7");
        const auto event = XLogicEvent::fetchEvent(round->eventUUID);
        device.script.next("countRecordsToPull", {{"recordsToSync", 2}});
        // The round goes before its event. Its arrows must be remembered until the event is gone
        // too, or the message would name the round's loss and then an event without arrows.
        device.script.next("pullChangeRecords",
                           {{"changeList",
                             {Scripted::deletion(1, "round", std::string(round->uuid.text())),
                              Scripted::deletion(2, "event", std::string(event->uuid.text()))}}});
        device.mirror.syncMirrorWithCloud({.changes = [] {}});
        device.advance(2000);
        EXPECT_EQ(device.where().toast, tr("cloudSync_eventDeleted", event->getDisplayString(), 2));
        EXPECT_THAT(device.flaws(), IsEmpty()) << language;
        // What was deleted with the event must not wait for an upload any longer.
        EXPECT_EQ(changeLog().getPendingRecordCount(), 0);
    }
}

// They were shot after the device had left its account.
TEST(SynchronisationScreen, TellsAfterALogInWhichUnsentArrowsWentWithADeletedEvent) {
    for (const char* language : {"en", "es", "fr"}) {
        Scripted device(language);
        const auto round = shooting::newRound("Vegas 300");
        shooting::shoot(*round, "9 8 7");
        const auto event = XLogicEvent::fetchEvent(round->eventUUID);
        // The text is made beforehand, since the event can no longer be asked for its name
        // afterwards. None of the arrows has a time of the service, so all 3 are lost.
        const std::string lost = tr("cloudSync_eventDeleted", event->getDisplayString(), 3);
        device.script.next("masterSyncDeletesRequestedByServer/event",
                           {{"deleteUUIDs", {{{"recordUUID", event->uuid.text()}}}}});
        device.master.startDeviceSync([] {}, {});
        device.settle();
        ASSERT_TRUE(device.alert());
        // The loss shares the alert with the request to restart, so the archer cannot miss it
        // behind a second message.
        EXPECT_EQ(device.alert()->text, lost + "\n\n" + tr("connectedRestartRequired"));
        EXPECT_THAT(device.flaws(), IsEmpty()) << language;
        device.answer(device.alert()->buttons.front());
    }
}

TEST(SynchronisationScreen, TellsWhichUnsentArrowsWentWithAPartOfAnEvent) {
    Scripted device("en");
    device.beMaster("AUTHORING");
    changeLog().enableStoreToLog();
    // Both arrows of a pass lie in the first end. Deleting the round, the end-set or the end
    // therefore loses 2, and deleting the first shot loses 1.
    for (const auto& [table, arrows] :
         {std::pair("round", 2), std::pair("endSet", 2), std::pair("end", 2), std::pair("shot", 1)}) {
        const auto round = shooting::newRound("Vegas 300");
        shooting::shoot(*round, "8 7");
        const auto end = round->endSets().front()->ends().front();
        const std::map<std::string, Uuid> parts{{"round", round->uuid},
                                                {"endSet", round->endSets().front()->uuid},
                                                {"end", end->uuid},
                                                {"shot", end->shots().front()->uuid}};
        const std::string name = round->event()->getDisplayString();
        device.script.next("countRecordsToPull", {{"recordsToSync", 1}});
        device.script.next(
            "pullChangeRecords",
            {{"changeList", {Scripted::deletion(1, table, std::string(parts.at(table).text()))}}});
        device.mirror.syncMirrorWithCloud({.changes = [] {}});
        device.advance(2000);
        EXPECT_EQ(device.where().toast, tr("cloudSync_partDeleted", name, arrows)) << table;
        // Lets the message go away, so that the next pass cannot mistake it for its own.
        device.advance(10'000);
    }
}

TEST_F(Synchronisation, EachSideGetsWhatItLacks) {
    // Leaves no other bows, so that the batches below can be counted exactly.
    db().run("DELETE FROM bow");
    for (int bow = 0; bow < 101; ++bow) add("bow");
    // Belongs to somebody else and is not reported. The device's own are 101, gone and wanted,
    // together 103, which go out as 100 and 3.
    add("bow", {{"ownerUUID", utilsUUID::getUUID().text()}});
    const std::string gone = add("bow"), wanted = add("bow", {{"name", "Mine"}});
    const Json theirs = sent("bow", {{"name", "Theirs"}});
    // The service asks for a row that the device does not have. The entry must come back as it
    // was, with its hint, under uuidsNotFound.
    const Json unknown{{"uuid", utilsUUID::getUUID().text()}, {"hint", 7}};
    script.next("masterSyncDeletesRequestedByServer/bow", {{"deleteUUIDs", {{{"recordUUID", gone}}}}});
    script.next("masterSyncPushRecordsToServer/bow",
                {{"updateValues", Json::array()}, {"nextUUIDs", {{{"uuid", wanted}}, unknown}}});
    script.next(
        "masterSyncPushRecordsToServer/bow",
        {{"updateValues",
          {{{"uuid", wanted}, {"updatedAt", "1970-01-01T00:01:40.500Z"}, {"serverUpdateSeconds", 100}}}}});
    script.next("masterSyncPullRecords/bow", {{"objList", {theirs}}});

    master.startDeviceSync(
        [&] {
            // The work is finished before the alert asks for a restart, so the caller is told
            // first.
            ++finished;
            EXPECT_FALSE(alert());
        },
        {});
    advance(30);
    EXPECT_TRUE(isCovered());
    settle();

    const auto& states = script.bodies["masterSyncPushTableState/bow"];
    ASSERT_THAT(states, ElementsAre(SizeIs(100), SizeIs(3)));
    EXPECT_EQ(states[0][0].size(), 1);  // only the identifier: it was never uploaded
    // The first request has nothing to report and fetches the list. The second one reports the row
    // that was deleted because of it.
    EXPECT_THAT(script.bodies["masterSyncDeletesRequestedByServer/bow"],
                ElementsAre(Json::array(), Json{gone}));
    const auto& uploads = script.bodies["masterSyncPushRecordsToServer/bow"];
    ASSERT_THAT(uploads, SizeIs(2));
    // The first upload is empty and only asks what is wanted. The reply names two rows, and the
    // second upload answers for both.
    EXPECT_EQ(uploads[0], (Json{{"arrayToSend", Json::array()}, {"uuidsNotFound", Json::array()}}));
    EXPECT_EQ(uploads[1]["arrayToSend"][0]["name"], "Mine");
    EXPECT_EQ(uploads[1]["uuidsNotFound"], Json{unknown});
    // The receipt gives the time in whole seconds, 100 for the row's 100.5, and goes out with the
    // next request.
    EXPECT_THAT(script.bodies["masterSyncPullRecords/bow"],
                ElementsAre(Json::array(), Json{{{"uuid", theirs["uuid"]}, {"serverUpdateSeconds", 100}}}));

    EXPECT_TRUE(db().row("bow", Uuid::parse(gone).value()).is_null());
    EXPECT_EQ(db().row("bow", Uuid::parse(wanted).value())["serverUpdateSeconds"], 100);
    EXPECT_EQ(db().row("bow", Uuid::parse(theirs["uuid"].get<std::string>()).value())["name"], "Theirs");
    EXPECT_EQ(count("analysis"), 0);
    // The state named by the reply to masterSyncComplete is taken over, and from now on changes
    // are logged for upload.
    EXPECT_EQ(utilsCloudState::getCloudDeviceState(), "AUTHORING");
    EXPECT_TRUE(keys::changeLoggingEnabled.get());
    EXPECT_FALSE(isCovered());
    EXPECT_EQ(finished, 1);
    ASSERT_TRUE(alert());
    answer("OK");
    // The answer to the alert ends the app. Its next start begins with the new data.
    EXPECT_TRUE(ended());
}

TEST_F(Synchronisation, PicturesAreCountedByThemselves) {
    const std::string pictures[] = {add("media"), add("media")};
    const auto stored = [&](int picture) {
        return Json{{{"uuid", pictures[picture]},
                     {"updatedAt", "1970-01-01T00:01:40.500Z"},
                     {"serverUpdateSeconds", 100}}};
    };
    const auto wanted = [&](int picture) { return Json{{{"uuid", pictures[picture]}}}; };
    const auto upload = "masterSyncPushRecordsToServer/media";
    // The total is 2 + 1 pictures and 50,000 shots, which makes the 50,003 in the texts. Pictures
    // also have a count of their own, since each takes much longer than a row.
    script.next("masterSyncDifference/media", {{"recordsToPush", 2}, {"recordsToPull", 1}});
    script.next("masterSyncDifference/shot", {{"recordsToPull", 50'000}});
    script.next(upload, {{"updateValues", Json::array()}, {"nextUUIDs", wanted(0)}});
    // Each reply confirms one picture and asks for the next, so the count passes through 0 and 1
    // of 2.
    script.next(upload, {{"updateValues", stored(0)}, {"nextUUIDs", wanted(1)}});
    script.next(upload, {{"updateValues", stored(1)}});
    script.next("masterSyncPullRecords/media", {{"objList", {sent("media")}}});

    master.startDeviceSync([&] { ++finished; }, {});
    std::set<std::string> told;
    // Steps of 1 ms catch texts that stand only until the next reply. The set keeps each once.
    for (int ms = 0; ms < 10'000 && !finished; ++ms) {
        advance(1);
        if (const Lines seen = texts(); seen.size() > 1) told.insert(seen[1] + ": " + seen[0]);
    }
    // The last line stops at 3 because the announced shots never come: their pull is answered with
    // an empty list, which also ends that table.
    EXPECT_THAT(told,
                testing::IsSupersetOf(
                    {"Removing what is deleted elsewhere\n1 of 33: 0 of 50,003 done",
                     "Sending your pictures: 0 of 2 done", "Sending your pictures: 1 of 2 done",
                     "Sending your scores\n2 of 33: 2 of 50,003 done", "Fetching your pictures: 0 of 1 done",
                     "Fetching your scores\n33 of 33: 3 of 50,003 done"}));
    answer("OK");
}

TEST_F(Synchronisation, AStoppedOneGoesOnWhereEachTableIs) {
    db().run("DELETE FROM bow");
    for (int bow = 0; bow < 150; ++bow) add("bow");
    script.next("masterSyncPushTableState/bow", Json::object());
    // The first batch of 100 bows is accepted and the second one fails. The table stays at
    // PUSHING_STATE with the first batch noted as sent.
    script.replies["masterSyncPushTableState/bow"].push_back({.status = 502});
    master.startDeviceSync([&] { ++finished; }, {});
    settle();
    EXPECT_FALSE(isCovered());
    EXPECT_EQ(stateOf("bow"), "PUSHING_STATE");

    // A suspend ends it silently, wherever it is.
    master.startSyncMasterWithCloud([&] { ++finished; }, {});
    // Just long enough for the run to begin, so that the suspend hits it in the middle.
    advance(4);
    EXPECT_TRUE(isCovered());
    pause();
    EXPECT_FALSE(isCovered());

    // Removes the failing replies and the bodies of the earlier runs, so that only the last run is
    // counted.
    script.replies.clear();
    script.bodies.clear();
    master.startSyncMasterWithCloud([&] { ++finished; }, {});
    settle();
    // 150 less the 100 already accepted. Sending the states from the start would show up as two
    // batches here.
    EXPECT_THAT(script.bodies["masterSyncPushTableState/bow"], ElementsAre(SizeIs(50)));
    EXPECT_EQ(stateOf("bow"), "INSYNC");
    // Neither the failed run nor the suspended one has called its callback.
    EXPECT_EQ(finished, 1);
    answer("OK");
}

TEST_F(Synchronisation, AfterAVacuumTheStatesAreSentAnew) {
    keys::setCloudMasterTableSyncStatus("shot", {{"syncState", "PUSHING_STATE"}, {"lastRowIdSent", 900}});
    keys::setCloudMasterTableSyncStatus("bow", {{"syncState", "SYNC_UPLOAD"}, {"lastRowIdSent", 30}});
    // A vacuum may number the rows anew, and a remembered row number then points anywhere. The
    // shots are still being reported by row number and must start again at 0. The bows are past
    // that stage and keep their 30.
    db().vacuumDatabase();
    EXPECT_EQ(keys::getCloudMasterTableSyncStatus("shot")["lastRowIdSent"], 0);
    EXPECT_EQ(keys::getCloudMasterTableSyncStatus("bow")["lastRowIdSent"], 30);
}

TEST_F(Synchronisation, ABusyServiceIsAskedAgainLater) {
    int busy = 0;
    script.next("startDeviceSync", {{"status", "no"}, {"isBusy", true}});
    // Adds 1 only if the app is told that the service is busy, and not for another failure.
    master.startDeviceSync([&] { ++finished; }, [&](bool isBusy) { busy += isBusy; });
    settle();
    EXPECT_EQ(busy, 1);
    // The refusal ends the run: no table is touched, and the same request is not repeated at once.
    EXPECT_THAT(script.paths, ElementsAre("startDeviceSync"));
}

TEST_F(Synchronisation, APullTakesTheChangesInTheirOrder) {
    beMaster("AUTHORING");
    const Json bow = sent("bow", {{"name", "First"}});
    Json renamed = bow;
    renamed["name"] = "Second";
    // A column that this app does not know, with a value that no column could hold. The rest of
    // the row must still be stored.
    renamed["colour of the future"] = {{"r", 1}};
    Json homeless = sent("event");
    // The last two changes cannot simply be stored: an event without its location, and a row for
    // keyvalue. They are acknowledged like the others, since they would come again with each pull,
    // and the message says that something is missing.
    homeless.erase("locationUUID");
    const std::string gone = add("quiver");
    script.next("countRecordsToPull", {{"recordsToSync", 5}});
    script.next(
        "pullChangeRecords",
        {{"changeList", {change(1, "bow", bow), change(2, "bow", renamed), deletion(3, "quiver", gone)}}});
    script.next("pullChangeRecords",
                {{"changeList", {change(4, "event", homeless), change(5, "keyvalue", bow)}}});

    Lines endings;
    const auto caller = [&](const std::string& name) {
        return cloud::Pulled{.changes = [&endings, name] { endings.push_back(name); }};
    };
    mirror.syncMirrorWithCloud(caller("first"));
    // The second caller joins the pull that is under way. Both are told at its end, in the order
    // in which they asked.
    mirror.syncMirrorWithCloud(caller("second"));
    settle();
    EXPECT_THAT(endings, ElementsAre("first", "second"));
    // Each request acknowledges the batch before it, so the ids go out only after their changes
    // are stored.
    EXPECT_THAT(script.bodies["pullChangeRecords"],
                ElementsAre(Json::array(), Json({1, 2, 3}), Json({4, 5})));
    EXPECT_EQ(db().row("bow", Uuid::parse(bow["uuid"].get<std::string>()).value())["name"], "Second");
    EXPECT_TRUE(db().row("quiver", Uuid::parse(gone).value()).is_null());
    EXPECT_EQ(where().toast, tr("cloudSync_incomplete"));
    EXPECT_FALSE(isCovered());
}

// They may wait for what another device has only just sent.
TEST_F(Synchronisation, WhoAsksDuringAPullGetsTheNewest) {
    beMaster("AUTHORING");
    const auto known = [] { return *db().first<int>("SELECT count(*) FROM bow WHERE name='New'"); };
    // Lets a pull get as far as the given request, adds a change at the service, and only then
    // asks for a second pull.
    const auto joinAfter = [&](const std::string& request, std::size_t times) {
        const int before = known();
        std::optional<int> found;
        while (std::ranges::count(script.paths, request) < std::ptrdiff_t(times)) advance(1);
        // Script chooses its reply when the request arrives, so the one that is under way cannot
        // contain this change. It is found only if the app asks the service again for the second
        // caller.
        script.next("countRecordsToPull", {{"recordsToSync", 1}});
        script.next("pullChangeRecords",
                    {{"changeList", {change(2, "bow", sent("bow", {{"name", "New"}}))}}});
        // Counts at the moment of the callback. A look after settle() would also pass if the
        // caller were told too early.
        const auto note = [&] { found = known(); };
        mirror.syncMirrorWithCloud({.changes = note, .noChanges = note});
        settle();
        EXPECT_EQ(found, before + 1) << request;
        script.replies.clear();
        script.paths.clear();
    };
    // Here the first pull has found nothing and could end at once, but it has to ask again.
    mirror.syncMirrorWithCloud({.noChanges = [] {}});
    joinAfter("countRecordsToPull", 1);

    // Here the second request already acknowledges the first batch, the last moment at which
    // somebody can still join.
    script.next("countRecordsToPull", {{"recordsToSync", 1}});
    script.next("pullChangeRecords", {{"changeList", {change(1, "bow", sent("bow"))}}});
    mirror.syncMirrorWithCloud({});
    joinAfter("pullChangeRecords", 2);
}

// A newer service must not cut off all older apps.
TEST_F(Synchronisation, AChangeOfAnUnknownKindIsPassedOver) {
    beMaster("AUTHORING");
    script.next("countRecordsToPull", {{"recordsToSync", 3}});
    // One action is an unknown word, the other one is not even text. Both ids are acknowledged
    // together with the bow, or the service would offer them for ever and block what lies behind
    // them.
    script.next("pullChangeRecords", {{"changeList",
                                       {{{"id", 1}, {"action", "EXPLODE"}},
                                        {{"id", 2}, {"action", {7}}},
                                        change(3, "bow", sent("bow", {{"name", "Behind it"}}))}}});
    mirror.syncMirrorWithCloud({.changes = [&] { ++finished; }});
    settle();
    EXPECT_EQ(finished, 1);
    EXPECT_THAT(script.bodies["pullChangeRecords"], ElementsAre(IsEmpty(), Json({1, 2, 3})));
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM bow WHERE name='Behind it'"), 1);
    EXPECT_THAT(systemLog(), Contains(HasSubstr("Unexpected Action during Sync: EXPLODE")));
}

// Otherwise it would come back here, and be deleted everywhere else.
TEST_F(Synchronisation, WhatTheArcherHasDeletedDoesNotComeBack) {
    beMaster("AUTHORING");
    const Json bow = sent("bow");
    changeLog().enableStoreToLog();
    // The deletion is logged but has not reached the service, which therefore still offers the
    // bow.
    changeLog().deleteTableRecord("bow", Uuid::parse(bow["uuid"].get<std::string>()).value());
    script.next("countRecordsToPull", {{"recordsToSync", 2}});
    script.next("pullChangeRecords",
                {{"changeList", {change(1, "bow", bow), change(2, "quiver", sent("quiver"))}}});
    // Counted after the deletion. The quiver shows that only the deleted row is passed over and
    // not its whole batch.
    const int bows = count("bow"), quivers = count("quiver");
    mirror.syncMirrorWithCloud({.changes = [&] { ++finished; }});
    settle();
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(count("bow"), bows);
    EXPECT_EQ(count("quiver"), quivers + 1);
    EXPECT_THAT(script.bodies["pullChangeRecords"], ElementsAre(IsEmpty(), Json({1, 2})));
}

// Otherwise the arrow would count as changed here, and one that is taken back elsewhere would stay.
TEST_F(Synchronisation, WhatALaterVersionReplacesNoLongerWaits) {
    beMaster("AUTHORING");
    const std::string bow = add("bow", {{"name", "Ours"}});
    const Uuid uuid = Uuid::parse(bow).value();
    changeLog().enableStoreToLog();
    // Makes our version wait for its upload, as after a change by the archer.
    changeLog().saveTableRecord("bow", uuid, false);
    script.next("countRecordsToPull", {{"recordsToSync", 1}});
    script.next("pullChangeRecords",
                {{"changeList", {change(1, "bow", sent("bow", {{"uuid", bow}, {"name", "Theirs"}}))}}});
    mirror.syncMirrorWithCloud({.changes = [&] { ++finished; }});
    settle();
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(db().row("bow", uuid)["name"], "Theirs");
    // If it still waited, the device would send the row back as its own change.
    EXPECT_EQ(changeLog().waitingAction("bow", uuid), "");
}

// Another device has shot them without a signal. An end may also come after its arrows.
TEST_F(Synchronisation, ArrowsOfADeletedRoundGoUntilTheServiceHearsOfIt) {
    beMaster("AUTHORING");
    changeLog().enableStoreToLog();
    const auto round = shooting::newRound("Vegas 300");
    const auto set = std::string(round->endSets().front()->uuid.text());
    // The deletion waits in the log, and the service goes on sending parts of the round.
    round->event()->deleteRound(appScope(), *round, [](bool isGone) { EXPECT_TRUE(isGone); });
    const int shots = count("shot"), ends = count("end");
    // The arrow comes first, and nothing here knows its end yet. Only the end in the next batch
    // names the end-set of the deleted round. Then both have to go, and the counts are as before.
    const Json end = sent("end", {{"setUUID", set}});
    script.next("countRecordsToPull", {{"recordsToSync", 2}});
    script.next(
        "pullChangeRecords",
        {{"changeList", {change(1, "shot", sent("shot", {{"endUUID", end["uuid"]}, {"score", 9}}))}}});
    script.next("pullChangeRecords", {{"changeList", {change(2, "end", end)}}});
    mirror.syncMirrorWithCloud({.changes = [&] { ++finished; }});
    settle();
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(count("shot"), shots);
    EXPECT_EQ(count("end"), ends);
}

TEST_F(Synchronisation, WithoutChangesAPullSaysSo) {
    beMaster("AUTHORING");
    mirror.syncMirrorWithCloud({});
    advance(50);
    EXPECT_EQ(where().toast, tr("sync_alreadyInSync"));
    // A count of 0 ends the pull. The changes themselves are not even asked for.
    EXPECT_THAT(script.paths, ElementsAre("countRecordsToPull"));
}

// Whatever comes: no fatal report, nothing of it is taken or acknowledged, and the screen is free again.
TEST_F(Synchronisation, AReplyWithoutSenseStoresNothingAndEndsTheSynchronisation) {
    const Json bow = sent("bow");
    // A sound change stands before the broken one, to show that the list is refused as a whole and
    // not stored up to the fault.
    const auto changes = [&](Json last) {
        return Json{{"changeList", Json::array({change(1, "bow", bow), std::move(last)})}};
    };
    struct Case {
        std::string path;
        Json reply;
        std::string logged;
    };
    // The text is a part of the last line in the system log. It tells which check refused the
    // reply, so a case cannot pass because of some other failure. In the third upload the row's
    // 100.5 seconds are 100 here, and the service claims 101.
    const Case cases[] = {
        {"startDeviceSync", Json::object(), "names no role"},
        {"startDeviceSync", {{"device", {{"role", 7}, {"state", {1}}}}}, "names no role"},
        {"masterSyncDeletesRequestedByServer/bow", Json::object(), "no list deleteUUIDs"},
        {"masterSyncDeletesRequestedByServer/bow", {{"deleteUUIDs", {1, nullptr}}}, "No recordUUID"},
        {"masterSyncPushRecordsToServer/bow", {{"updateValues", 1e300}}, "no list updateValues"},
        {"masterSyncPushRecordsToServer/bow", {{"updateValues", {Json::object()}}}, "Time not the same"},
        {"masterSyncPushRecordsToServer/bow",
         {{"updateValues",
           {{{"uuid", bow["uuid"]}, {"updatedAt", bow["updatedAt"]}, {"serverUpdateSeconds", 101}}}}},
         "Time not the same on server and client ... 100 vs. 101"},
        {"masterSyncPullRecords/bow", {{"objList", "none"}}, "no list objList"},
        {"masterSyncPullRecords/bow", {{"objList", {{{"uuid", 5}}}}}, "No uuid"},
        {"masterSyncComplete", {{"obj", {{"state", 1}}}}, "names no state"},
        {"countRecordsToPull", {{"recordsToSync", "many"}}, "no recordsToSync"},
        {"countRecordsToPull", {{"recordsToSync", UINT64_MAX}}, "no recordsToSync"},
        {"pullChangeRecords", {{"changeList", {{"id", 1}}}}, "no changeList"},
        {"pullChangeRecords", changes(7), "has no id"},
        {"pullChangeRecords", changes({{"action", "DELETE_FROM_DEVICE"}}), "has no id"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.path + ' ' + c.reply.dump());
        const bool isPull = c.path == "pullChangeRecords" || c.path == "countRecordsToPull";
        int errors = 0;
        script.replies.clear();
        script.bodies.clear();
        // Without an announced change the app would never come to ask for the list.
        if (c.path == "pullChangeRecords") script.next("countRecordsToPull", {{"recordsToSync", 2}});
        script.next(c.path, c.reply);
        if (isPull) {
            beMaster("AUTHORING");
            mirror.syncMirrorWithCloud({.changes = [&] { ++finished; }, .error = [&] { ++errors; }});
        } else {
            master.startDeviceSync([&] { ++finished; }, {});
        }
        settle();
        EXPECT_THAT(systemLog().back(), HasSubstr(c.logged));
        EXPECT_EQ(where().toast, tr("cloudSync_senseless"));
        // Only a pull has an error callback here, so exactly one call is expected for it and none
        // otherwise.
        EXPECT_EQ(errors, isPull);
        EXPECT_FALSE(isCovered());
        EXPECT_TRUE(db().row("bow", Uuid::parse(bow["uuid"].get<std::string>()).value()).is_null());
        // A second body would be an acknowledgement or another try.
        EXPECT_LE(script.bodies[c.path].size(), 1);
        // Lets the message disappear, so that the next case has to bring its own.
        advance(5000);
    }
    EXPECT_EQ(finished, 0);
}

// Values that are no records are acknowledged, and everything else arrives.
TEST_F(Synchronisation, StrangeValuesBlockNothing) {
    beMaster("AUTHORING");
    // Seven tables with seven values, each in two forms, make 98 changes, and the bow at the end
    // is the 99th. Their ids are simply their places in the list.
    Json list = Json::array();
    for (const std::string_view table :
         {"event", "shot", "media", "user", "message", "notification", "match"})
        for (const Json& strange : {Json(UINT64_MAX), Json(1e308), Json(-1), Json("\xF0\x9F\x8F\xB9"),
                                    Json(true), Json{{"a", 1}}, Json(std::string(100'000, 'x'))}) {
            Json record = sent(table);
            // Identifier and time stay whole, since a change without them is refused earlier,
            // together with its list.
            for (auto& [name, value] : record.items())
                if (name != "uuid" && name != "updatedAt") value = strange;
            list.push_back(change(int(list.size()), table, record));
            Json onlyNumbers = sent(table);
            // References and texts stay whole here, so the row gets further and its odd numbers
            // are really read.
            for (auto& [name, value] : onlyNumbers.items())
                if (value.is_number()) value = strange;
            list.push_back(change(int(list.size()), table, onlyNumbers));
        }
    list.push_back(change(int(list.size()), "bow", sent("bow", {{"name", "Sound"}})));
    script.next("countRecordsToPull", {{"recordsToSync", 1}});
    script.next("pullChangeRecords", {{"changeList", list}});
    mirror.syncMirrorWithCloud({.changes = [&] { ++finished; }});
    settle();
    EXPECT_EQ(finished, 1);
    // A single refused change would keep the bow behind it from arriving.
    EXPECT_THAT(script.bodies["pullChangeRecords"], ElementsAre(IsEmpty(), SizeIs(list.size())));
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM bow WHERE name='Sound'"), 1);
}

TEST_F(Synchronisation, AFullDiskAcknowledgesNothing) {
    beMaster("AUTHORING");
    script.next("countRecordsToPull", {{"recordsToSync", 2}});
    script.next("pullChangeRecords",
                {{"changeList",
                  {change(1, "quiver", sent("quiver")),
                   change(2, "bow", sent("bow", {{"name", std::string(200'000, 'x')}}))}}});
    const int quivers = count("quiver");
    int errors = 0;
    // SQLite does not go below the present size, so this only forbids the file to grow. The quiver
    // may still find room, but the long name of the bow cannot.
    db().run("PRAGMA max_page_count=1");
    mirror.syncMirrorWithCloud({.error = [&] { ++errors; }});
    settle();
    EXPECT_EQ(errors, 1);
    // The quiver came before the failure and is rolled back with its batch. A stored but
    // unacknowledged half would be wrong in another way at the next pull.
    EXPECT_EQ(count("quiver"), quivers);
    EXPECT_THAT(script.bodies["pullChangeRecords"], ElementsAre(IsEmpty()));
    EXPECT_FALSE(isCovered());
    // Gives room again to whatever the device still writes.
    db().run("PRAGMA max_page_count=1000000");
}

TEST_F(Synchronisation, APictureForWhichThereIsNoRoomComesAgain) {
    const auto photo = storedMedia(64, 48);
    Json row =
        sent("media",
             {{"mediaType", "PICTURE"}, {"cloudStateType", "LOCAL_ONLY"}, {"mediaSubjectType", "UNTAGGED"}});
    row["serializedImage"] = utilsFile::imageFileToString(photo->getPath()).value();
    const File picture = XLogicMedia::pictureFile(Uuid::parse(row["uuid"].get<std::string>()).value());
    // Each write to /dev/full fails as on a full disk. The link stands where the picture is first
    // written, so the database has room and the picture has none.
    std::filesystem::create_symlink("/dev/full", utilsFile::path(picture) + ".part.new");
    beMaster("SYNCHRONIZING");
    // The first pass fails and the second succeeds, so the number also serves as the expected
    // count of finished runs, rows and files.
    for (int arrivals : {0, 1}) {
        script.next("masterSyncPullRecords/media", {{"objList", {row}}});
        master.startSyncMasterWithCloud([&] { ++finished; }, {});
        settle();
        EXPECT_EQ(finished, arrivals);
        EXPECT_EQ(count("media"), arrivals);
        EXPECT_EQ(utilsFile::fileExists(picture), arrivals == 1);
        EXPECT_FALSE(isCovered());
        EXPECT_EQ(alert()->text, tr(arrivals ? "connectedRestartRequired" : "xlDatabase_diskFull"));
        answer("OK");
    }
    // The second request is empty like the first: the failed picture was not acknowledged, and so
    // it comes again. Only the third one holds a receipt.
    EXPECT_THAT(script.bodies["masterSyncPullRecords/media"], ElementsAre(IsEmpty(), IsEmpty(), SizeIs(1)));
}

TEST_F(Synchronisation, AnEventThatIsScoredTakesArrowsWhileAnotherOneChanges) {
    beMaster("AUTHORING");
    const auto round = shooting::newRound("Vegas 300"), other = shooting::newRound("Vegas 300");
    const auto end = round->endSets().front()->ends().front();
    // Begins the scoring of this event, whose objects are now held in memory.
    end->shoot("X");

    const std::string otherEnd(other->endSets().front()->ends().front()->uuid.text());
    script.next("countRecordsToPull", {{"recordsToSync", 1}});
    script.next("pullChangeRecords",
                {{"changeList", {change(1, "shot", sent("shot", {{"endUUID", otherEnd}, {"score", 9}}))}}});
    mirror.syncMirrorWithCloud({.changes = [&] { ++finished; }});
    settle();
    EXPECT_EQ(finished, 1);
    EXPECT_NO_THROW(end->shoot("9"));
    // The arrow went into the first end, yet the last one refuses too. The whole loaded round is
    // out of date, and a total written from it would lack the 9.
    EXPECT_THROW(other->endSets().front()->ends().back()->shoot("9"), Mishap);  // it lacks the new arrow
}

// The answer to its upload was lost. Without a time of the service, it would replace newer versions when this
// device returns to its account another time.
TEST_F(Synchronisation, WhatTheServiceHasNotConfirmedIsSentOnceMore) {
    utilsCloudState::setReturningToAccount(true);
    const auto lost = add("bow"), confirmed = add("bow", {{"serverUpdateSeconds", 5}});
    master.startDeviceSync([&] { ++finished; }, {});
    settle();
    ASSERT_EQ(finished, 1);
    // The row without a time of the service waits for another upload, although this run has
    // completed. The one with the time 5 does not.
    EXPECT_EQ(changeLog().waitingAction("bow", *Uuid::parse(lost)), "update");
    EXPECT_EQ(changeLog().waitingAction("bow", *Uuid::parse(confirmed)), "");
    answer("OK");
}

// Each device sends the sums of the arrows that it knew.
struct OutsideShots : Synchronisation {
    // As the rows hold them, from the event down to the end-set, and as the round's card counts them.
    static std::vector<Totals> totalsOf(const Uuid& event) {
        // Forces a reading from the database. The objects in memory might show sums that were
        // never stored.
        db().uncacheAll();
        const auto stored = XLogicEvent::fetchEvent(event);
        const auto round = stored->rounds().front();
        return {stored->totals, round->totals, round->endSets().front()->totals, round->fetchScore()};
    }
    static Json rowOf(std::string_view table, const Uuid& uuid) {
        // The fixed time makes a row that the app could upload look like one that comes from the
        // service.
        Json row = data::uploadRow(table, uuid, data::WithFiles::FirstTime);
        row["updatedAt"] = "1970-01-01T00:01:40.500Z";
        return row;
    }
    // The shaft is borrowed from the first shot, so the end must already have shots.
    Json arrow(const XLogicEnd& end, int score) {
        return sent("shot", {{"endUUID", end.uuid.text()},
                             {"archerUUID", me},
                             {"shaftUUID", end.shots().front()->shaftUUID.text()},
                             {"score", score},
                             {"scoreString", std::to_string(score)}});
    }

    // Stands before the rounds, because both are created in it.
    const Ptr<XLogicEvent> event = shooting::newEvent();
    const Ptr<XLogicRound> kept = shooting::newRound("Vegas 300", {}, event),
                           gone = shooting::newRound("Vegas 300", {}, event);
};

TEST_F(OutsideShots, AreInTheTotalsAlsoOfALockedEvent) {
    beMaster("AUTHORING");
    changeLog().enableStoreToLog();
    // Taken before the first arrow, so its sums are zero. It arrives later as another device's
    // version, and its zeros must not win.
    const Json early = rowOf("event", event->uuid);
    shooting::shoot(*kept, "X 10 9");
    shooting::shoot(*gone, "5 5 5");
    event->setDeviceLock("tablet-QEL");
    // Now nothing of our own waits, and the incoming rows meet no unsent change. Whatever is
    // pending at the end would come from the pull.
    changeLog().purgeChangeLog();

    Json locked = early;
    locked["lockedToDeviceUUID"] = "tablet-QEL";
    const auto end = kept->endSets().front()->ends().front();
    int summed = 0;
    Scope listening;
    // Counts the signals for this one end-set. Sixty arrows in a batch must lead to one new sum
    // and not to sixty.
    recordChanged.connect(listening, [&](const RecordChange& change) {
        summed += change.is<XLogicSet>() && change.uuid == kept->endSets().front()->uuid;
    });
    script.next("countRecordsToPull", {{"recordsToSync", 63}});
    Json list{deletion(1, "round", std::string(gone->uuid.text())), change(2, "event", locked)};
    // Ids 3 to 62 are 60 arrows with the score 1.
    for (int id = 3; id <= 62; ++id) list.push_back(change(id, "shot", arrow(*end, 1)));
    script.next("pullChangeRecords", {{"changeList", list}});
    mirror.syncMirrorWithCloud({.changes = [&] { ++finished; }});
    settle();
    ASSERT_EQ(finished, 1);

    const auto totals = totalsOf(event->uuid);
    // X, 10 and 9 give 29, and the new arrows add 60. The three fives went with the deleted round.
    EXPECT_EQ(totals[0].score, 29 + 60);
    EXPECT_EQ(totals[0].shotsTaken, 3 + 60);
    EXPECT_THAT(totals, Each(totals[0]));
    EXPECT_EQ(EventCardData::fetch(event->uuid)->totals, totals[0]);
    EXPECT_EQ(summed, 1) << "once in a batch";
    EXPECT_EQ(changeLog().getPendingRecordCount(), 0);
}

TEST_F(OutsideShots, MayComeBeforeTheirEvent) {
    beMaster("AUTHORING");
    const Json whole = rowOf("event", event->uuid), round = rowOf("round", kept->uuid),
               set = rowOf("endSet", kept->endSets().front()->uuid);
    const auto end = kept->endSets().front()->ends().front();
    // Gives the end its shots, which arrow() needs.
    end->beginScoring();
    // From the round down to the shot, but without the event. The parts must be kept although
    // nothing stands above them yet.
    const Json parts{change(1, "round", round), change(2, "endSet", set),
                     change(3, "end", rowOf("end", end->uuid)), change(4, "shot", arrow(*end, 9))};
    const Uuid id = event->uuid, part = kept->uuid;
    // The rows above were read first, since the deletion takes them away.
    deleteRecord("event", id.text());
    // Two separate pulls: first the parts, then the event.
    for (const Json& list : {parts, Json::array({change(5, "event", whole)})}) {
        script.next("countRecordsToPull", {{"recordsToSync", list.size()}});
        script.next("pullChangeRecords", {{"changeList", list}});
        mirror.syncMirrorWithCloud({.changes = [&] { ++finished; }});
        settle();
    }
    EXPECT_EQ(finished, 2);
    ASSERT_TRUE(doesRowExist("round", part));
    const auto totals = totalsOf(id);
    // The event came with sums from before the arrow, so the 9 shows that they were formed anew
    // when it arrived.
    EXPECT_EQ(totals[0].score, 9);
    EXPECT_THAT(totals, Each(totals[0]));
}

TEST_F(OutsideShots, AreInTheTotalsAfterTheFirstSynchronisation) {
    shooting::shoot(*kept, "X 10 9");
    const auto end = kept->endSets().front()->ends().front();
    script.next("masterSyncPullRecords/shot", {{"objList", {arrow(*end, 7)}}});
    master.startDeviceSync([&] { ++finished; }, {});
    settle();
    ASSERT_EQ(finished, 1);
    const auto totals = totalsOf(event->uuid);
    // 29 from this device and 7 from the other one.
    EXPECT_EQ(totals[0].score, 36);
    // The event also holds the second round, so only the round is compared in full with its card.
    EXPECT_EQ(totals[1], totals[3]);
    answer("OK");
}

struct Joining : testing::Test, Cloud, OnScreen {
    // Cloud stands before OnScreen among the bases, because server() is called here and needs it
    // ready.
    Joining() : OnScreen({.services = allServices}, server()) {}

    // Answers the alerts until the app ends itself, and then starts it again. The limit of 300
    // seconds turns a synchronisation that hangs into a failure.
    void joinToTheEnd() {
        join();
        for (int seconds = 0; seconds < 300 && !ended(); ++seconds) {
            advance(1000);
            if (alert()) answer(alert()->buttons.front());
        }
        ASSERT_TRUE(ended());
        restart();
    }
    // Leaving the account also ends the app, so what follows in a test runs on a fresh start.
    void leave() {
        cloudClient().disconnect();
        settle();
        answer("OK");
        restart();
    }
};

// The first reply was lost. The service has begun a synchronisation, and the device continues it with nothing
// done.
TEST_F(Joining, WhatWasShotOutsideTheAccountArrivesThoughAReplyWasLost) {
    const auto round = shooting::newRound("Vegas 300");
    shooting::shoot(*round, "X 10 9");
    joinToTheEnd();
    leave();

    const auto away = shooting::newRound("Vegas 300");
    shooting::shoot(*away, "8 7 6");
    // The service carries the request out, but the device never hears of it. The next attempt
    // meets a synchronisation that has already begun.
    service.troubles["startDeviceSync"].push_back({standIn::Trouble::Unheard});
    joinToTheEnd();
    std::string labels;
    // The rows do not stand in the order of shooting, so the labels are compared by their length
    // alone: 13 characters with the spaces. A lost arrow makes it shorter, a doubled one longer.
    for (const auto& [uuid, shot] : service.tables["shot"])
        if (const auto label = shot.columns.value("scoreString", ""); !label.empty()) labels += label + ' ';
    EXPECT_EQ(labels.size(), std::string("X 10 9 8 7 6 ").size()) << labels;
}

// A mailed copy has none. What was drawn in their place must not replace them anywhere.
TEST_F(Joining, PicturesThatAreNotHereComeFromTheAccount) {
    std::map<std::string, std::string> files;  // by record
    // Each width is used once, so no two files are alike and a mix-up shows.
    const auto take = [&](int width) {
        const auto photo = storedMedia(width, 48);
        photo->save();
        files[std::string(photo->uuid.text())] = utilsFile::imageFileToString(photo->getPath()).value();
        return photo->getPath();
    };
    const File missing = take(60), empty = take(61), drawn = take(62), here = take(63);
    joinToTheEnd();
    leave();
    // Three kinds of damage while the device is outside the account: no file, an empty one, and a
    // different picture. The file here stays untouched, and the one with width 64 is new to the
    // account.
    utilsFile::fileRemove(missing);
    utilsFile::overwriteFile(empty, "");
    utilsFile::copyFile(here, drawn);
    take(64);
    joinToTheEnd();
    for (const auto& [uuid, file] : files) {
        // The original has to be back on the device, and the service must not have taken over the
        // damaged file.
        EXPECT_EQ(utilsFile::imageFileToString(XLogicMedia::pictureFile(Uuid::parse(uuid).value())), file);
        EXPECT_EQ(service.tables["media"][uuid].picture, file);
    }
}

// Whatever either side has missed: afterwards both hold the same rows, with the same values.
TEST_F(Joining, BothSidesHoldTheSameAfterwards) {
    const auto kept = shooting::newRound("Vegas 300"), gone = shooting::newRound("Vegas 300");
    shooting::shoot(*kept, "X 10 9  9 9 M");
    connect(*this);

    const std::string me(db().currentUserUUID.text()), eventGone(gone->eventUUID.text());
    // The tablet uses the app's own clock, in milliseconds, so the times of both devices can be
    // compared.
    standIn::Phone tablet(
        service, [] { return Clock::epoch() * 1000; }, "tablet-QEL", me);
    tablet.logIn("robin");
    tablet.startSync();
    for (int bow = 1; bow <= 250; ++bow)
        tablet.push("bow", madeUpRow("bow", {{"uuid", standIn::rowId(bow)}, {"name", "Tablet's"}}, me));
    tablet.get("masterDeleteRowFromServer/event/" + eventGone);
    // From here on both sides have missed something: the device lacks 250 bows and a deletion, the
    // service lacks the round that is shot next.
    utilsCloudState::setReturningToAccount(true);  // as if it had left, and returned
    shooting::shoot(*shooting::newRound("FITA 720"), "X 10 9 9 9 8  7 7 7 7 7 7");

    int finished = 0;
    UtilsCloudSyncMaster master;
    master.startDeviceSync([&] { ++finished; }, {});
    settle();
    ASSERT_EQ(finished, 1);
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM bow WHERE name='Tablet''s'"), 250);
    EXPECT_FALSE(doesRowExist("event", Uuid::parse(eventGone).value()));

    // Compares identifiers and times of the service, table by table. Equal times stand for the
    // same version of a row.
    for (const data::SyncedTable& table : tablesToSync()) {
        const std::string name(table.tableName);
        std::map<std::string, Json> here, there;
        for (const Uuid& uuid :
             db().all<Uuid>("SELECT uuid FROM " + quotedName(name) + " WHERE " + std::string(table.where),
                            {{"user", db().currentUserUUID}}))
            here[std::string(uuid.text())] = db().row(name, uuid)["serverUpdateSeconds"];
        // Deleted rows stay in the service's table with a mark, and it also holds rows of other
        // users. Neither belongs on this device.
        for (const auto& [uuid, record] : service.tables[name])
            if (!record.isDeleted && record.readers.contains(me)) there[uuid] = record.seconds();
        EXPECT_EQ(here, there) << name;
    }
}

}  // namespace
