#include "menu/about/DatabaseLink.h"

#include "app/behindIndicator.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "menu/Prose.h"
#include "platform/press.h"
#include "platform/sys.h"

using menu::DatabaseLink;

namespace {

const File copy{"archery.db", Folder::Temporary}, archive{"archery.db.zip", Folder::Temporary};

// Without a recipient: the backup is the archer's own.
void mailArchive(bool isZipped) {
    utilsFile::fileRemove(copy);
    if (!isZipped) return notices().transientWarning(tr("about_zipFailed"), 2000, true);
    sys::mail({.subject = tr("sceneBrindleCove_supportEmail"), .files = {{archive, "binary"}}});
}

}  // namespace

DatabaseLink::DatabaseLink(double maxWidth) {
    const auto link = add(menu::link({.text = tr("sceneOverlayAbout_emailDBLink"), .maxWidth = maxWidth}));
    link->onTap([this](const ui::Tap& tap) {
        if (tap.count == 2) mailDatabase();
        return true;
    });
    ui::onPressKey(*link, [this] { mailDatabase(); });
}

void DatabaseLink::mailDatabase() {
    notices().playSound("click");
    behindIndicator(scope_, [this] {
        db().copyToSend(copy);
        sys::zip(scope_, copy, archive, [busy = sys::busy()](bool isZipped) { mailArchive(isZipped); });
    });
}
