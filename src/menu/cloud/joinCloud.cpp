/*
 * Opens the cloud overlays: what an account offers, the account itself, recent activity and the
 * state of this device. Joining takes two steps. gotoQECloudUpgrade shows the explanation, and
 * approving it runs openAccount, which goes on to the account if the app version, the store and
 * the local database allow it. A database that does not fit leads to an offer to mail the reasons.
 */
#include "menu/cloud/joinCloud.h"

#include "app/Navigation.h"
#include "app/phone.h"
#include "app/routes/cloud.h"
#include "app/routes/display.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "base/storage/BuildSettings.h"
#include "base/tr.h"
#include "cloud/UtilsCloud.h"
#include "cloud/screens/XDCloudControls.h"
#include "data/XLogicDatabase.h"
#include "data/purges.h"
#include "data/sync/utilsCloudState.h"
#include "platform/sys.h"

namespace {

// The issues stand in the body with a blank line after each, while the app version and the system
// go into the subject.
void mailIssues(const std::vector<std::string>& issues) {
    std::string body = "Issues encountered evaluating DB compatibility with cloud:\n";
    for (const std::string& issue : issues) body += issue + "\n\n";
    sys::mail(
        {.to = buildSettings().gExceptionEmailAddress,
         .subject = tr("utilsCore_errorMessageSubject") + ": " + textOf(appVersion) + " :: " + gOSType(),
         .body = body});
}

void openAccount(Scope& menu) {
    // Just a plain NO stops the archer here; with another answer the checks go on.
    if (cloudClient().isCloudVersionOk() == UtilsCloud::Version::NO)
        return warningAlert(tr("utilsCloud_appOutOfDate"));
    // A null pointer means that nothing is wrong with the store; otherwise it is the key of the
    // text that says why.
    if (const char* why = UtilsCloud::whyNoStore()) return warningAlert(tr(why));
    const data::CloudFitness fitness = isDatabaseOkToMigrateToCloud();
    if (fitness.isOk) {
        notices().playSound("forwardButton");
        return nav().overlay(menu, route::OverlayCloudAccount{});
    }
    // The explanation is still open at this point, so both answers hide it; the first one also
    // mails the issues, which it holds as its own copy.
    suggest(
        menu, tr("utilsCloud_localDBNotSyncable"),
        [issues = fitness.issues] {
            nav().hideOverlay();
            mailIssues(issues);
        },
        [] { nav().hideOverlay(); });
}

}  // namespace

void gotoQECloudUpgrade(Scope& menu) {
    if (utilsCloudState::fetchIsDeviceConnected()) return refuse();  // its first synchronisation is under way
    notices().playSound("forwardButton");
    const std::string_view promise = keyFor("xdQECloudBeta_splaination", "xdQECloudBeta_splainationCoach");
    nav().overlay(menu, route::OverlayHTMLView{.titleImage = "titles/qelCloud.png",
                                               .tlatorKey = std::string(promise),
                                               .hideSubmitButton = true,
                                               .approveCallback = [&menu] { openAccount(menu); },
                                               .declineCallback = [] { nav().hideOverlay(); }});
}

void showRecentActivity(Scope& menu) {
    // The report belongs to an account, so a device that is not the active master gets a warning
    // and no overlay.
    if (!utilsCloudState::isActiveMaster()) return warningAlert(tr("cloudAccountOnlyFeature"));
    notices().playSound("forwardButton");
    nav().overlay(menu, route::OverlayHTMLView{
                            .title = tr("recentActivityTitle"),
                            .securePath = "secure/activityReport/" + std::string(db().currentUserUUID.text()),
                            .hideSubmitButton = true});
}

void gotoQECloudStatus(Scope& owner) {
    using Host = route::OverlayScrollingView::Host;
    // An empty name drops the whole subtitle, or a label with nothing behind it would show.
    const std::string username = utilsCloudState::getCloudUsername();
    notices().playSound("forwardButton");
    nav().overlay(
        owner,
        route::OverlayScrollingView{
            .titleImage = "titles/qelCloud.png",
            .subtitle = username.empty() ? "" : tr("labelAndValue", tr("username"), username),
            .hideSubmit = true,
            .content = [](const Host& host) {
                return std::make_shared<XDCloudControls>(XDCloudControls::Options{.maxWidth = host.maxWidth});
            }});
}
