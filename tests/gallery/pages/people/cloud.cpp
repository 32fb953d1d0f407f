/*
 * Registers the pages for the cloud: the status badge, the account overlay, the covers shown
 * during long work, the controls, and the locks that tie events to a device. No synchronization is
 * run by the page code; role, state, names and counters are set directly through utilsCloudState
 * or on the widgets. Several pages use a small local function that changes one thing, lets the
 * sheet settle and snaps it.
 */
#include "app/routes/cloud.h"
#include "app/routes/events.h"
#include "app/routes/scoring.h"
#include "base/tr.h"
#include "cloud/XDisplayCloudStatus.h"
#include "cloud/inside/Cover.h"
#include "cloud/screens/XDCloudControls.h"
#include "cloud/screens/XDCloudState.h"
#include "cloud/screens/XDisplayBlockingDialogCloudEventOptions.h"
#include "data/sync/utilsCloudState.h"
#include "gallery/Sheet.h"
#include "menu/cloud/joinCloud.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "support/shooting.h"

namespace {

const Page badge("cloudStatus", [](Sheet& sheet) {
    // Held here so that the same badge lives through all the steps; each one builds on the state
    // left by the one before.
    const auto badge = std::make_unique<XDisplayCloudStatus>();
    const auto snap = [&](const char* step) {
        sheet.settle();
        sheet.snap(step);
    };
    snap("starting");
    badge->showNetworkUnavailable();
    snap("unavailable");
    badge->showNetworkAvailable();
    badge->setDisconnectedVisibility(true);
    snap("disconnected");
    // The warning is switched off again before the counts are set, so the next picture shows 1204
    // up and 318 down without it.
    badge->setDisconnectedVisibility(false);
    badge->setUploadRecordCount(1204);
    badge->setDownloadRecordCount(318);
    snap("connected");
    badge->animateUploadArrow();
    // A fixed 100 is advanced instead of settling, to catch the arrow while it moves.
    sheet.advance(100);
    sheet.snap("uploading");
});

const Page scoring(
    "scoringUnderTheBadge",
    [](Sheet& sheet) {
        nav().go(route::SceneEditEnd{.endSet = shooting::newRound("Vegas 300")->endSets().front()->uuid});
        sheet.settle();
    },
    480, allServices);

const Page account(
    "cloudAccount",
    [](Sheet& sheet) {
        const auto show = [&] {
            nav().overlay(nav().showing(), route::OverlayCloudAccount{});
            sheet.settle();
        };
        // Presses one way and snaps the result without stepping back, so the next way must be
        // within reach from there.
        const auto choose = [&](const char* step, const std::string& way) {
            sheet.press(way);
            sheet.snap(step);
        };
        utilsCloudState::setCloudUsername("marian.of.the.greenwood.and.beyond@sherwood");
        utilsCloudState::setCloudPassword("oak");
        show();
        sheet.snap("waysIn");
        choose("create", tr("sceneCloudAccount_createNew"));
        choose("logIn", tr("sceneCloudAccount_existingAccount"));
        choose("forgotten", tr("sceneCloudAccount_forgotten"));
        // The overlay is closed and shown again after this change, because the ways to activate,
        // to get a new code and to disconnect are looked for in this state.
        utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Synchronizing);
        sheet.back();
        show();
        choose("activate", tr("sceneCloudAccount_activateAccount"));
        choose("newCode", tr("sceneCloudAccount_resendActivation"));
        choose("disconnect", tr("sceneCloudAccount_disconnect"));
    },
    480, allServices);

const Page covers("cloudAtWork", [](Sheet& sheet) {
    const auto snap = [&](const char* step, const std::string& text, const char* langKey) {
        // The cover is a local object and goes at the end of each call, so the next step starts
        // with its own. The bar stands at 12'345 of 50'000, about a quarter.
        cloud::Cover cover(text, true);
        cover.count(langKey, 50'000);
        cover.progress().setCurrentValue(12'345);
        sheet.settle();
        sheet.snap(step);
    };
    snap("beginning", tr("utilsCloud_masterSyncWarning"), "utilsCloud_syncMasterPushingLocalStatus");
    snap("removing", tr("utilsCloud_masterSyncPhase3", 12, 33), "utilsCloud_syncRecordsProgress");
    snap("sendingPictures", tr("utilsCloud_sendingPictures"), "utilsCloud_syncRecordsProgress");
    snap("disconnecting", tr("disconnectingFromQELCloud"), "recordsToUpdate");
});

const Page joining(
    "cloudJoining", [](Sheet&) { gotoQECloudUpgrade(nav().showing()); }, 480, allServices);

const Page controls("cloudControls", [](Sheet& sheet) {
    utilsCloudState::setCloudUsername("marian.of.the.greenwood.and.beyond@sherwood");
    sheet.column->appendItem<XDCloudControls>({.maxWidth = Sheet::width});
    const auto row = sheet.row();
    for (const ui::Color color : {ui::Color("GREEN"), ui::Color("YELLOW"), ui::Color("ORANGE")}) {
        const auto badge = row->appendItem<XDCloudState>({});
        // Only the green one may upload; yellow and orange can still download.
        const bool isOurs = color == "GREEN";
        badge->setCloudColor(color);
        isOurs ? badge->enableUpload() : badge->disableUpload();
        badge->enableDownload();
    }
    // Keeps the colour it was made with and has both directions disabled, as the contrast to the
    // three before it.
    const auto apart = row->appendItem<XDCloudState>({});
    apart->disableUpload();
    apart->disableDownload();
});

const Page eventsOfAnAccount("eventsOfAnAccount", [](Sheet& sheet) {
    using namespace utilsCloudState;
    setCloudDeviceRole(cloudDeviceRole_Master);
    setCloudDeviceState(cloudDeviceState_Authoring);
    const std::string names[] = {"Saturday at the club", "A tournament with a name that is rather long",
                                 "On the tablet"};
    // Matched to the names by index: the first event is locked to this device, the second to none,
    // the third to another device called tablet.
    const std::optional<std::string> holders[] = {getCloudDeviceUUID(), std::nullopt, "tablet"};
    for (int i = 0; i < 3; ++i) {
        const auto event = shooting::newEvent();
        event->name = names[i];
        event->save();
        shooting::shoot(*shooting::newRound("Vegas 300", {}, event), "X 10 9 9 9 8");
        // The lock comes last, after the event is saved and its round is shot.
        event->setDeviceLock(holders[i]);
    }
    nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID});
    sheet.settle();
});

const Page lockDialog("eventLockDialog", [](Sheet& sheet) {
    // The same three cases of a lock as for events: held by this device, held by another, held by
    // nobody. The first pair spells out its type so that the list can hold both a string and
    // nullopt.
    for (const auto& [step, holder] :
         {std::pair<const char*, std::optional<std::string>>{"free", utilsCloudState::getCloudDeviceUUID()},
          {"break", "another"},
          {"take", std::nullopt}}) {
        const auto dialog = nav().popup<XDisplayBlockingDialogCloudEventOptions>(
            nav().showing(), {.title = tr("xdPickerItemEvent_changeLockTitle"),
                              .lockedToDeviceUUID = holder,
                              .callOnOk = [] {}});
        sheet.settle();
        sheet.snap(step);
        // Removed before the next turn, otherwise the dialogs would pile up.
        dialog->remove();
    }
});

}  // namespace
