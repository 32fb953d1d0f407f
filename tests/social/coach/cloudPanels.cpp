/*
 * These tests cover panels that show an archer what the cloud holds: the statistics box, a picture
 * in a message, and a journal read from afar. A test fills the tables of its own service, may
 * queue troubles for a named request, and moves the clock by hand to make stored answers old or
 * replies late. It then checks what shows, how many requests went out and what the local database
 * holds.
 */
#include <gmock/gmock.h>

#include "app/routes/social.h"
#include "base/tr.h"
#include "data/settings/appLocalPersistence.h"
#include "social/coach/XDCWidgetBoxArcherStats.h"
#include "support/Cloud.h"
#include "support/OnScreen.h"
#include "support/samples/conversation.h"
#include "support/samples/storedMedia.h"

using standIn::Trouble;

namespace {

// The archer opens these panels for their own account, which needs no second person.
struct CloudPanels : testing::Test, Connected<OnScreen> {
    template <class Route>
    Ptr<Component> open(Route route, double height) {
        const auto panel = page->appendItem(nav().panel(route, {300, height}));
        settle();
        return panel;
    }
    Ptr<Component> openStatistics() {
        const auto box = page->appendItem(std::make_shared<XDCWidgetBoxArcherStats>(me, ui::Size{300, 54}));
        settle();
        return box;
    }
    // Taking the count also uses it up, so a call tells how many requests were made since the call
    // before.
    std::size_t asked() { return newlyLogged("request").size(); }

    const Uuid me = db().currentUserUUID;
    const std::string user{me.text()};
};

TEST_F(CloudPanels, StatisticsAreAskedForOnceAnHourOrByADoubleTap) {
    // Drops the requests made while the app started, so that the next count is the box's own.
    asked();
    auto box = openStatistics();
    EXPECT_TRUE(shows("Shots: 0") && find("Updated:"));
    EXPECT_EQ(asked(), 1u);

    // The service now knows one shot, so a box that still shows 0 is showing its stored answer.
    service.tables["shot"]["a"] = {.columns = {{"archerUUID", user}, {"date", Clock::epoch()}, {"score", 9}}};
    box->remove();
    box = openStatistics();
    EXPECT_TRUE(shows("Shots: 0"));
    EXPECT_EQ(asked(), 0u) << "the stored answer is new enough";

    // A double tap asks at once, however new the stored answer is.
    tapAt({150, 30}, 2);
    settle();
    EXPECT_TRUE(shows("Shots: 1"));

    box->remove();
    // 3601 seconds is one second past the hour, so the reopened box asks by itself and runs into
    // the trouble set below.
    advance(3601 * 1000);
    service.troubles["fetchReportArcherData"] = {{Trouble::BadGateway}};
    openStatistics();
    EXPECT_TRUE(shows("Shots: 1")) << "the old figures stay until then";
    EXPECT_TRUE(find("1 hour"));
    EXPECT_EQ(where().toast, "") << "nobody has asked for it";

    // The first trouble was spent on the box's own request, so another is needed for the one the
    // user asks for. This time the failure is told in a toast.
    service.troubles["fetchReportArcherData"] = {{Trouble::BadGateway}};
    tapAt({150, 30}, 2);
    advance(100);
    EXPECT_EQ(where().toast, tr("updateFromServerFailed"));
}

TEST_F(CloudPanels, AListThatOpensAsksForNewStatisticsAndLeavesTheOldOnesReadable) {
    openStatistics()->remove();
    service.tables["shot"]["a"] = {.columns = {{"archerUUID", user}, {"date", Clock::epoch()}, {"score", 9}}};
    service.troubles["fetchReportArcherData"] = {{.kind = Trouble::Late, .ms = 3000}};
    advance(5000);
    // The time given last is now, and the stored answer is 5 seconds older than that. The box must
    // therefore ask again, although the hour is far from over.
    page->appendItem(std::make_shared<XDCWidgetBoxArcherStats>(me, ui::Size{300, 54}, Clock::epoch()));
    // One second into a reply that takes three, the old figures must still show. The next advance
    // brings it to four seconds, and the new figure is there.
    advance(1000);
    EXPECT_TRUE(shows("Shots: 0"));
    tapAt({150, 30});
    EXPECT_THAT(sounds(), testing::Not(testing::Contains("badMove"))) << "nothing covers them";
    advance(3000);
    EXPECT_TRUE(shows("Shots: 1"));
}

TEST_F(CloudPanels, StatisticsComeOnceTheServiceIsThere) {
    // The stored answer is dated a day ahead, so by its age alone it would look new until
    // tomorrow. The box must still ask, and the service's 0 then replaces the 5.
    appLocalPersistence::binPreference(me, "archerStats")
        .write(Json{{"lastestServerData", {{"shotsAllTime", 5}}},
                    {"lastestServerDataTime", Clock::epoch() + 86'400}});  // the clock was set back
    suspend();
    resume();  // the service has not answered yet
    openStatistics();
    EXPECT_TRUE(shows("Shots: 5"));
    EXPECT_EQ(where().toast, "");
    // The old 5 shows without any complaint while the service is silent. Within these six seconds
    // it answers and the box catches up without a tap.
    advance(6000);
    EXPECT_TRUE(shows("Shots: 0"));
}

TEST_F(CloudPanels, APictureThatOnlyTheCloudHasIsFetchedForItsMessage) {
    const auto media = storedMedia(160, 120);
    // The picture is read from the local file here, so this must come before the files are
    // deleted.
    service.tables["media"][talk::text(media->uuid)] = {
        .columns = {{"ownerUUID", user}}, .picture = *utilsFile::imageFileToString(media->getPath())};
    XLogicMedia::deleteMediaFiles(media->uuid);

    const Uuid coach = talk::person("Coach", XEnumUserType::COACH);
    // The message names a picture for which no media row exists here, so opening it has to fetch
    // the image.
    talk::arrive({.from = coach, .words = "See you there", .mediaUUID = media->uuid});
    open(route::XDWidgetMessages{.toUUID = coach}, 400);
    press("#PICTURE");
    EXPECT_THAT(where().popups, testing::ElementsAre("XDisplayShowImage"));
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM media"), 0) << "it is only a copy to look at";
}

TEST_F(CloudPanels, AJournalInTheCloudIsReadAndNotStored) {
    service.tables["logEntry"]["a"] = {.columns = {{"uuid", utilsUUID::getUUID().text()},
                                                   {"ownerUUID", user},
                                                   {"logEntryType", "TEXT"},
                                                   {"date", 1000},
                                                   {"comment", "Anchor lower"}}};
    // Counted before the panel opens, so the last check holds however many entries the database
    // starts with.
    const int before = *db().first<int>("SELECT count(*) FROM logEntry");
    open(route::XDWidgetJournalRemote{.journalOwnerUUID = me}, 400);
    press("Anchor lower");
    // Even the pressed entry offers no tray, since a journal read from the cloud is not to be
    // changed here.
    EXPECT_FALSE(shows("#TRAY"));
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM logEntry"), before);
}

}  // namespace
