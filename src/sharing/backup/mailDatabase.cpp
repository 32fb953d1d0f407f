#include "sharing/backup/mailDatabase.h"

#include "app/behindIndicator.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "platform/sys.h"

namespace backup {

namespace {

const File copy{"archery.db", Folder::Temporary}, archive{"archery.db.zip", Folder::Temporary};

// Without a recipient: the backup is the archer's own.
void mailArchive(bool isZipped) {
    utilsFile::fileRemove(copy);
    if (!isZipped) return notices().transientWarning(tr("about_zipFailed"), 2000, true);
    sys::mail({.subject = tr("sceneBrindleCove_supportEmail"), .files = {{archive, "binary"}}});
}

}  // namespace

void mailDatabase(Scope& owner) {
    notices().playSound("click");
    behindIndicator(owner, [&owner] {
        db().copyToSend(copy);
        sys::zip(owner, copy, archive, [busy = sys::busy()](bool isZipped) { mailArchive(isZipped); });
    });
}

}  // namespace backup
