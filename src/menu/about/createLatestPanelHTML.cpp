/*
 * Shows the release notes of this edition as an HTML page, read from a temporary file that is
 * written anew for each panel. Passages about the cloud, backups or earlier versions are cut out
 * first where they do not apply.
 */
#include "base/edition.h"
#include "base/tr.h"
#include "data/queries.h"
#include "data/sync/utilsCloudState.h"
#include "menu/about/panels.h"
#include "platform/widgets.h"
#include "sharing/backup/UtilsDropbox.h"

namespace {

// Removes what the notes mark as not for everybody: "<cloud>Or invite your friends.</cloud>"
void leaveOut(const std::string& tag, std::string& notes) {
    const std::string begin = '<' + tag + '>', end = "</" + tag + '>';
    // Relies on a closing tag behind each opening one. In "a<cloud>b</cloud>c" the cut starts at 1
    // and takes 9 + 8 - 1 = 16 characters, which leaves "ac".
    for (std::size_t from; (from = notes.find(begin)) != notes.npos;)
        notes.erase(from, notes.find(end, from) + end.size() - from);
}

}  // namespace

ui::NodeRef menu::createLatestPanelHTML(ui::Size size) {
    std::string notes = tr(keyFor("aboutRelease1800", "aboutQELCoach1800"));
    if (!utilsCloudState::hasService()) leaveOut("cloud", notes);
    if (!UtilsDropbox::isSetUp()) leaveOut("backup", notes);
    if (getShotCounts().total == 0) leaveOut("earlier", notes);  // a newcomer has no earlier version
    const File page{"aboutLatest.html", Folder::Temporary};
    utilsFile::overwriteFile(page, notes);
    return ui::page({.at = {0, 0, ui::TopLeft}, .size = size, .file = page});
}
