/*
 * Lays out the cloud account of this device: its user name, a button to fetch everything again and
 * one to disconnect. A resync goes through several steps, each started by the one before: send
 * what is unsent, ask the archer, let the service reset this device, then delete the local data
 * and start the synchronisation. Until the service has answered with a usable role and state, no
 * local data is deleted. The wait for sending lives in untilSent_, apart from scope_, so that it
 * can be cancelled alone.
 */
#include "cloud/screens/XDCloudControls.h"

#include "XDCommon/rows/XDKeywordValue.h"
#include "XDCommon/texts/XDText.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "base/text/shownNumber.h"
#include "cloud/UtilsCloud.h"
#include "cloud/operations.h"
#include "cloud/screens/accountReplies.h"
#include "data/XLogicSyslog.h"
#include "data/sync/utilsCloudState.h"
#include "display/rows/XDisplayLaunchPoint.h"
#include "platform/sys.h"

XDCloudControls::XDCloudControls(const Options& options)
    : XDLayoutVertical({.maxWidth = options.maxWidth, .yItemGap = 5}), disconnected_(options.disconnected) {
    const double width = options.maxWidth;
    appendItem(ui::box({.at = {0, 0, ui::TopLeft}, .size = {width, 2}, .fill = "GRAY"}));
    appendItem<XDText>({.text = tr("qelCloud"),
                        .x = width / 2,
                        .font = BoldFontName,
                        .fontSize = 14,
                        .align = ui::Align::Centre});
    appendItem<XDKeywordValue>({.maxWidth = width - 20,
                                .keywordText = tr("username"),
                                .valueText = utilsCloudState::getCloudUsername()},
                               {.x = 10});
    const bool hasService = utilsCloudState::hasService();
    if (hasService)
        appendItem<XDisplayLaunchPoint>(
            {.maxWidth = width,
             .description = tr("sceneCloudAccountStatus_resyncFromCloud"),
             .data2Text = tr("sceneCloudAccountStatus_resyncFromCloudSplaination"),
             .buttonName = "CLOUDRESYNC",
             .releaseAction = [this] { handleResyncAccount(); }});
    // On a Coach device that has both the service and its keys, the list ends here without a way
    // to disconnect. If either is missing, the button is offered there, too.
    if (hasService && edition() == Edition::Coach && !cloudClient().whyNoKeys()) return;
    appendItem<XDisplayLaunchPoint>({.maxWidth = width,
                                     .description = tr("sceneCloudControl_disconnectLaunchPointDesc"),
                                     .data2Text = tr("sceneCloudControl_disconnectLaunchPointData2"),
                                     .buttonName = "CLOUD_DISCONNECT",
                                     .releaseAction = [this] { disconnect(); }});
}

// What is unsent goes first, which may take long. The archer can stop waiting for it.
void XDCloudControls::handleResyncAccount() {
    // A second tap drops the earlier wait with its timer and question, and starts afresh.
    untilSent_.clear();
    // The question with the cancel button comes after half a second, so it does not flash up when
    // sending is quick.
    untilSent_.after(500, [this] {
        notices().ask(untilSent_, tr("qelCloud"), tr("sceneCloudAccountStatus_sendingFirst"), {tr("cancel")},
                      [this](int) { untilSent_.clear(); });
    });
    // The guard binds the answer to untilSent_. If the archer cancels, the scope is cleared and no
    // confirmation follows, even if the sending finishes later.
    cloudClient().pushAll(untilSent_.guard([this](int unsent) {
        // Removes the timer or the open question before the next question appears.
        untilSent_.clear();
        // With 0 unsent records the plain question is enough. With 3 the text names the 3 that
        // would be lost.
        const std::string question =
            unsent == 0 ? tr("sceneCloudAccountStatus_confirmResync")
                        : tr("sceneCloudAccountStatus_confirmResyncWithLoss", shownCount(unsent));
        confirm(scope_, question, [] {
            const auto failed = [](const Json*) {
                cloudClient().startSyncOperations();  // the service may have reset this device all the same
                return false;
            };
            // The service has reset this device, so its data must be reset, too, even if this screen has
            // closed. But once the service was silent, the archer may have shot: then nothing is deleted.
            const auto done = [heard = cloudClient().whileAvailable().weak()](const Json& reply) {
                heard.expired() ? cloudClient().startSyncOperations() : purgeAndStart(reply);
            };
            utilsCloud::purgeDeviceState({appScope(), {.ok = done, .failed = failed}});
        });
    }));
}

void XDCloudControls::purgeAndStart(const Json& reply) {
    const auto device = cloud::deviceStatusIn(reply);
    // Checked before anything is deleted. An unusable reply leaves the records as they are, and
    // the synchronisation goes on with them.
    if (!device) {
        cloud::refuseReply("The service reset this device without a role or state");
        return cloudClient().startSyncOperations();
    }
    // Runs inside the transaction that deletes the records, so the new role, state and flag are
    // stored together with the deletion or not at all.
    const auto store = [device] {
        device->store();
        // Otherwise the archer's details here would replace newer ones.
        utilsCloudState::setReturningToAccount(true);
        return true;
    };
    // The flag is ignored because `store` has no way to say no: it returns true.
    cloud::replaceLocalData(store, [](bool) {
        XLogicSyslog::warning("Force resync with cloud complete.");
        cloudClient().startSyncOperations();
    });
}

void XDCloudControls::disconnect() {
    // The guard keeps disconnected_ from being called once this control is gone, while the
    // disconnection itself goes on.
    confirm(scope_, tr("sceneCloudControl_confirmDisconnect"),
            [done = scope_.guard(disconnected_)] { cloudClient().disconnect(done, true); });
}
