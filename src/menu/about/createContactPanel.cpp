/*
 * Builds the contact tab as one scrolling page of text, links and stars, filled from top to
 * bottom. The help desk, the support address, the rating stars and the cloud figures each appear
 * when a build setting, the store page or the state of the cloud gives cause for them. The
 * database part is added in any case, but its wording and its recipient change when no support
 * address is set. Mails to support share one translated subject.
 */
#include "XDCommon/tabs/scrollingArea.h"
#include "app/RatePrompt.h"
#include "app/phone.h"
#include "base/tr.h"
#include "cloud/XDisplayCloudStatus.h"
#include "data/XLogicDatabase.h"
#include "data/sync/utilsCloudState.h"
#include "menu/Prose.h"
#include "menu/about/DatabaseLink.h"
#include "menu/about/panels.h"
#include "menu/mailSupport.h"
#include "platform/press.h"
#include "sharing/backup/mailDatabase.h"

using menu::Prose;

namespace {

std::string subject() {
    return tr("sceneBrindleCove_supportEmail");
}

void mailCloudState() {
    // A count that is not known is written as "nil", so that the reader can tell it from a real 0.
    const auto shown = [](std::optional<int> count) { return count ? std::to_string(*count) : "nil"; };
    std::vector<std::pair<const char*, std::string>> lines = {
        {"userUUID", std::string(db().currentUserUUID.text())},
        {"deviceUUID", utilsCloudState::getCloudDeviceUUID()},
        {"deviceRole", utilsCloudState::getCloudDeviceRole()},
        {"deviceState", utilsCloudState::getCloudDeviceState()}};
    // The two counts come from the status badge; without one the mail has just the four lines
    // above.
    if (const auto* const badge = XDisplayCloudStatus::orNone()) {
        lines.emplace_back("uploadCount", shown(badge->uploadRecordCount()));
        lines.emplace_back("downloadCount", shown(badge->downloadRecordCount()));
    }
    std::string body;
    // The brackets make " = " and the value a string first, since two bare character pointers
    // cannot be added. A count of 3 gives "uploadCount = 3".
    for (const auto& [name, value] : lines) body += name + (" = " + value) + '\n';
    mailSupport({.subject = subject(), .body = body});
}

void addStars(Prose& page, const std::string& address) {
    page.paragraph(tr("sceneVQRate"));
    const auto stars = ui::image({.file = {"buttonOverlays/starsFiveOfFive.png"},
                                  .at = {0, 0, ui::TopLeft},
                                  .size = ui::Size{260, 40}});
    stars->set(ui::Prop::Alpha, .4);
    stars->name = "RATE";
    // The address is copied into the handler, because the parameter refers to a local string of
    // createContactPanel that is gone by the time of a tap.
    ui::onRelease(*stars, [address] { sys::openOutside(address); });
    page.centre(stars);
}

// Without anybody to help, it is a backup for the archers themselves.
void addDatabase(Prose& page, const std::string& support) {
    if (support.empty()) page.heading(tr("xdSetupDropbox_Title"));
    page.paragraph(tr(support.empty() ? "backup_byMail" : "sceneOverlayAbout_emailDB"));
    const sys::Mail letter =
        support.empty() ? backup::mailToOneself() : sys::Mail{.to = support, .subject = subject()};
    page.centre(std::make_shared<menu::DatabaseLink>(page.textWidth, letter));
    if (support.empty() && utilsCloudState::isActiveMaster())
        page.paragraph(tr("backup_folderInAccount", tr("sceneCloudAccountStatus_resyncFromCloud")));
}

}  // namespace

ui::NodeRef menu::createContactPanel(ui::Size size) {
    const auto area = scrollingArea({0, 0, size.w, size.h});
    Prose& page = *area->content().add(std::make_shared<Prose>(size.w));
    const BuildSettings& build = buildSettings();

    if (!build.helpDeskURL.empty()) {
        page.heading(tr("support"));
        page.paragraph(tr("sceneVQSupportText") + ':');
        // The handler keeps a reference, so the build settings must outlive the panel.
        page.link(tr("sceneVQBrowsFaqs"), [&build] { sys::openOutside(build.helpDeskURL); });
    }
    if (!build.gSupportEmailAddress.empty()) {
        page.heading(tr("sceneVQContact"));
        page.paragraph(tr("sceneVQEmail") + ':');
        page.link(build.gSupportEmailAddress, [] { mailSupport({.subject = subject()}); });
    }
    // An empty address, from either source, leaves out the stars.
    const std::string store = gIsSimulator() ? build.appIconURL : storePage();
    if (!store.empty()) addStars(page, store);

    if (utilsCloudState::hasService() || utilsCloudState::gIsCloudEnabledAccount()) {
        page.paragraph(tr("sceneOverlayAbout_emailMetrics"));
        page.link(tr("sceneOverlayAbout_emailMetricsLink"), mailCloudState);
    }
    addDatabase(page, build.gSupportEmailAddress);
    return area;
}
