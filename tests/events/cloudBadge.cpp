/*
 * Checks the cloud badge on an event card, which tells which device may change the event and lets
 * the archer free, take or break that lock. A single tap explains the state in a toast, and a
 * double tap opens a dialog with the fitting action. The fixture signs in, makes one event and
 * shows the list. The tests then set the lock locally or through a second device on the same
 * service, and compare the stored holder, the toast and the dialog.
 */
#include <gmock/gmock.h>

#include "app/routes/events.h"
#include "base/time/Clock.h"
#include "base/tr.h"
#include "cloud/UtilsCloud.h"
#include "data/sync/utilsCloudState.h"
#include "model/scoring/events/XLogicEvent.h"
#include "support/Cloud.h"
#include "support/OnScreen.h"
#include "support/shooting.h"

namespace {

struct EventOfAnAccount : testing::Test, Connected<OnScreen> {
    // The event below is a member, so it already exists when this body runs and the list opens
    // with it.
    EventOfAnAccount() {
        nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID});
        settle();
    }
    // Taps the badge and returns the toast that is then showing, which may be empty.
    std::string told(int taps = 1) {
        press("#CLOUD_STATE", taps);
        return where().toast;
    }
    // Fetches the event anew, so it gives the present lock and not that of an older object.
    // Nothing means that no device holds it.
    std::optional<std::string> holder() const { return XLogicEvent::fetchEvent(event)->lockedToDeviceUUID; }

    const Uuid event = shooting::newEvent()->uuid;
};

TEST_F(EventOfAnAccount, IsFreedAndTakenByTwoTaps) {
    // A new event belongs to the device that made it, so the test begins with the lock held here.
    const std::string thisDevice = utilsCloudState::getCloudDeviceUUID();
    EXPECT_EQ(told(), tr("xdPickerItemEvent_lockedToDevice"));
    // Lets the first toast go, since the double tap is checked to leave none.
    advance(6000);
    press("#CLOUD_STATE", 2);
    EXPECT_TRUE(shows(tr("xdBDCloudEventOptions_freeLock")));
    EXPECT_EQ(where().toast, "") << "only a single tap explains";
    press("Cancel");
    EXPECT_EQ(holder(), thisDevice);

    press("#CLOUD_STATE", 2);
    press("OK");
    EXPECT_EQ(holder(), std::nullopt);
    EXPECT_EQ(told(), tr("xdPickerItemEvent_lockedToNoDevice"));
    press("#CLOUD_STATE", 2);
    EXPECT_TRUE(shows(tr("xdBDCloudEventOptions_takeLock")));
    press("OK");
    EXPECT_EQ(holder(), thisDevice);
}

TEST_F(EventOfAnAccount, IsTakenOverByASlowDoubleClick) {
    const ui::Rect at = find("#CLOUD_STATE").value();
    // The second tap comes 330 ms after the first, still as part of a double click. The toast must
    // be absent right after each tap, so the explanation has to wait until a second tap is ruled
    // out.
    for (const double pause : {330., 600.}) {
        tapAt({at.x + at.w / 2, at.y + at.h / 2});
        EXPECT_EQ(where().toast, "") << "only a single tap explains";
        advance(pause);
    }
    EXPECT_TRUE(shows(tr("xdBDCloudEventOptions_freeLock")));
}

TEST_F(EventOfAnAccount, IsTakenOverFromAnotherDevice) {
    XLogicEvent::fetchEvent(event)->setDeviceLock("tablet-QEL");
    // Shows the list again, so that the badge is built with the new holder.
    nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID});
    settle();
    EXPECT_EQ(told(), tr("xdPickerItemEvent_lockedToOtherDevice"));
    press("#CLOUD_STATE", 2);
    EXPECT_TRUE(shows(tr("xdBDCloudEventOptions_breakLock")));
    press("OK");
    EXPECT_EQ(holder(), utilsCloudState::getCloudDeviceUUID());
}

TEST_F(EventOfAnAccount, TellsWhoWantsToGoOnWithARoundHowToTakeItOver) {
    const auto round = shooting::newRound("Vegas 300", {}, XLogicEvent::fetchEvent(event));
    const std::string name = XLogicEvent::fetchEvent(event)->name;
    // The words depend on the holder: an event on another device has to be taken over, a free one
    // just taken.
    for (const auto& [device, words] :
         {std::pair<std::optional<std::string>, const char*>{"tablet-QEL", "event_takeItOver"},
          {std::nullopt, "event_takeIt"}}) {
        XLogicEvent::fetchEvent(event)->setDeviceLock(device);
        nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID, .once = {.refresh = true}});
        settle();
        // In the second pass the event may still be open, and pressing its name then could close
        // it.
        if (!shows("Vegas 300")) press({name, name});
        press({"Vegas 300", "#SCORE_TARGET"});
        EXPECT_EQ(where().toast, trComputed(words));
        // Lets the toast go, so that the next pass reads its own.
        advance(6000);
    }
}

TEST_F(EventOfAnAccount, TakesRoundsOnceItIsTakenOver) {
    XLogicEvent::fetchEvent(event)->setDeviceLock("tablet-QEL");
    nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID});
    settle();
    const std::string name = XLogicEvent::fetchEvent(event)->name;
    press({name, name});
    EXPECT_FALSE(shows("#ADD_ROUND"));
    press("#CLOUD_STATE", 2);
    press("OK");
    // The button appears on the card without the list being opened again.
    EXPECT_TRUE(shows("#ADD_ROUND"));
}

TEST_F(EventOfAnAccount, IsTakenOverWithWhatTheOtherDeviceHasChangedLast) {
    advance(6000);  // it is uploaded
    standIn::Phone tablet{service, [] { return Clock::epoch() * 1000; }, "tablet-QEL",
                          std::string(db().currentUserUUID.text())};
    tablet.logIn("robin");
    tablet.startSync();
    // The row is taken from the service after the upload, so a push changes just the columns set
    // here and keeps the others.
    Json row = service.tables["event"][std::string(event.text())].columns;
    row["lockedToDeviceUUID"] = "tablet-QEL";
    tablet.push("event", row);
    cloudClient().forceCloudPull();
    advance(3000);
    // The tablet must really hold the lock here, or the takeover below would prove nothing.
    ASSERT_EQ(holder(), "tablet-QEL");
    // This change is on the service but hasn't been pulled here. Taking the lock must fetch it
    // first, or the older local name would win.
    row["name"] = "On the tablet";
    tablet.push("event", row);

    press("#CLOUD_STATE", 2);
    press("OK");
    advance(10'000);
    EXPECT_EQ(holder(), utilsCloudState::getCloudDeviceUUID());
    EXPECT_EQ(XLogicEvent::fetchEvent(event)->name, "On the tablet");
}

TEST_F(EventOfAnAccount, StaysWithADeviceThatTookItWhileTheDialogAsked) {
    XLogicEvent::fetchEvent(event)->setDeviceLock({});
    nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID});
    settle();
    press("#CLOUD_STATE", 2);
    EXPECT_TRUE(shows(tr("xdBDCloudEventOptions_takeLock")));
    // The lock changes while the dialog still offers to take a free event. The confirmation
    // therefore has to look at the present holder again, and must leave the lock alone if there is
    // one.
    XLogicEvent::fetchEvent(event)->setDeviceLock("tablet-QEL");
    press("OK");
    EXPECT_EQ(holder(), "tablet-QEL");
    EXPECT_EQ(where().toast, tr("xdPickerItemEvent_lockedToOtherDevice"));
    press("#CLOUD_STATE", 2);
    // Breaking the lock is a step of its own, offered when the badge is double tapped again.
    EXPECT_TRUE(shows(tr("xdBDCloudEventOptions_breakLock")));
}

}  // namespace
