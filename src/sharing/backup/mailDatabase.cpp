/*
 * Mails the archer a zipped copy of the database. mailDatabase() copies and zips behind a busy
 * indicator, and mailArchive() then deletes the unzipped copy and opens the mail, or first warns
 * if the archive is large.
 */
#include "sharing/backup/mailDatabase.h"

#include <cmath>
#include <filesystem>

#include "app/behindIndicator.h"
#include "base/Notices.h"
#include "base/text/shownNumber.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"

namespace backup {

namespace {

const File copy{"archery.db", Folder::Temporary}, archive{"archery.db.zip", Folder::Temporary};

// Mail makes a file a third larger, and many services take only 20 MB in all.
constexpr int mostMegabytes = 15;

void mailArchive(Scope& owner, sys::Mail letter, bool isZipped) {
    // Comes before the check, so that the copy is also removed when zipping has failed.
    utilsFile::fileRemove(copy);
    if (!isZipped) return notices().transientWarning(tr("about_zipFailed"), 2000, true);
    letter.files = {{archive, "binary"}};
    const auto mail = [letter] { sys::mail(letter); };
    // Rounds up, so 15,000,000 bytes give 15 and are mailed at once, while 15,000,001 give 16 and
    // bring up the suggestion. An unknown size counts as 0.
    const int megabytes = int(std::ceil(double(utilsFile::fileSize(archive).value_or(0)) / 1e6));
    if (megabytes <= mostMegabytes) return mail();
    const std::string folder = std::filesystem::path(utilsFile::path(db().dbFile)).parent_path();
    suggest(owner, tr("about_largeDatabase", shownCount(megabytes), shownCount(mostMegabytes), folder), mail);
}

}  // namespace

sys::Mail mailToOneself() {
    return {.subject = tr("backup_subject")};
}

void mailDatabase(Scope& owner, const sys::Mail& letter) {
    notices().playSound("click");
    behindIndicator(owner, [&owner, letter] {
        db().copyToSend(copy);
        // The callback holds its own letter, as zipping may end after mailDatabase() has returned,
        // and holds `busy` to keep the app marked as busy until then.
        sys::zip(owner, copy, archive, [&owner, letter, busy = sys::busy()](bool isZipped) {
            mailArchive(owner, letter, isZipped);
        });
    });
}

}  // namespace backup
