/*
 * Registers two pages for the backup screen, one without the service and one that goes through
 * login, backup, restore and refusal. The second answers requests from a HostedFiles object, which
 * the page also steers to make the service fall silent or fail. Its steps build on each other: the
 * restore relies on the backup made before it.
 */
#include "app/routes/equipment.h"
#include "base/tr.h"
#include "gallery/Sheet.h"
#include "support/HostedFiles.h"
#include "support/samples/storedMedia.h"
#include "support/shooting.h"

namespace {

// A single object for the page body and for the request handler, so that changes made in one are
// seen by the other. The page begins by resetting it.
HostedFiles& hosted() {
    static HostedFiles files;
    return files;
}

void openBackup(Sheet& sheet) {
    nav().go(route::SceneSetupDetails{.userUUID = db().currentUserUUID,
                                      .title = tr("xdSetupDropbox_Title"),
                                      .operation = route::SetupOperation::Dropbox});
    sheet.settle();
}

const Page backupWithoutService("backupWithoutService", openBackup);

const Page backupPanel(
    "backup",
    [](Sheet& sheet) {
        hosted() = {};
        for (int i = 0; i < 30; ++i) storedMedia(32, 24)->save();
        shooting::shoot(*shooting::newRound("Vegas 300"), "X 10 9");
        openBackup(sheet);
        sheet.snap("disconnected");
        sheet.press("#AUTHORIZE");
        sheet.snap("login");
        sheet.web(hosted().allow(sheet.logged("web").back()["page"]));
        sheet.settle();
        sheet.snap("connected");

        const auto confirm = [&sheet](const char* button) {
            sheet.press(button);
            sheet.answer(sheet.alert()->buttons.front());
            sheet.advance(500);
        };
        // Counted from the requests made so far, to let the backup get going first: after 40
        // requests the value would be 52. It goes back to 0 before the second attempt.
        hosted().silentFrom = hosted().service.requests + 12;
        confirm("#BACKUP");
        sheet.snap("sending");
        hosted().silentFrom = 0;
        sheet.advance(61'000);
        sheet.snap("broken");
        confirm("#BACKUP");
        sheet.advance(6000);
        sheet.snap("backedUp");

        hosted().service.troubles[hosted().service.requests + 3] = standIn::FileHosting::Lost;
        // The folder is emptied by deleting and recreating it, so the restore finds none of the 30
        // pictures there.
        utilsFile::deleteVolume({"pictures", Folder::Documents});
        utilsFile::createFolder({"pictures", Folder::Documents});
        confirm("#RESTORE");
        sheet.settle();
        sheet.snap("restored");

        sheet.lose("keyService");
        // The service forgets its tokens while the app still holds its own, which leads to the
        // refusal snapped below.
        hosted().service.tokens.clear();
        openBackup(sheet);
        sheet.advance(6000);
        sheet.snap("refused");
        sheet.press("#DEAUTHORIZE");
        sheet.snap("withoutKeyService");
        sheet.lose("webPopup");
        sheet.press("#AUTHORIZE");
        sheet.answer(sheet.alert()->buttons.front());
        sheet.settle();
        sheet.snap("lastAddress");
    },
    480, allServices, [](const sys::Request& request) { return hosted().server()(request); });

}  // namespace
