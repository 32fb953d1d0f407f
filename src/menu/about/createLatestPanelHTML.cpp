#include "base/edition.h"
#include "base/tr.h"
#include "menu/about/panels.h"
#include "platform/widgets.h"

ui::NodeRef menu::createLatestPanelHTML(ui::Size size) {
    const File notes{"aboutLatest.html", Folder::Temporary};
    utilsFile::overwriteFile(notes,
                             tr(edition() == Edition::Coach ? "aboutQELCoach1800" : "aboutRelease1800"));
    return ui::page({.at = {0, 0, ui::TopLeft}, .size = size, .file = notes});
}
