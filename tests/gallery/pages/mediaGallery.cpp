/*
 * Registers two pages about pictures. The first walks through the media scene, from empty to a
 * full gallery and then the full-screen picture with its tag, share and filter steps; the second
 * takes a picture for an end from the scoring screen.
 */
#include "app/routes/journal.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "gallery/Sheet.h"
#include "support/Scoring.h"
#include "support/samples/storedMedia.h"

namespace {

const Page mediaGallery("mediaGallery", [](Sheet& sheet) {
    const auto open = [&sheet] {
        nav().go(route::SceneMedia{.archerUUID = db().currentUserUUID});
        sheet.settle();
    };
    open();
    sheet.snap("empty");
    sheet.back();

    // The two formats alternate, six of each. The large size is only a number on the record, and
    // it is saved before the scene is opened again.
    for (int i = 0; i < 12; ++i) {
        const auto media = i % 2 ? storedMedia(120, 160) : storedMedia(160, 120);
        media->size = 12'345'678;
        media->save();
    }
    open();
    sheet.press("#GALLERY");
    sheet.snap("full");
    sheet.press("#PICTURE");
    sheet.snap("fullScreen");
    sheet.drag({160, 200}, {220, 200});
    sheet.back();
    sheet.snap("tooLarge");
    sheet.press("#TAG");
    sheet.snap("tag");
    sheet.back();
    sheet.press("#SHARE");
    sheet.snap("share");
    sheet.back();
    sheet.press("#FILTER");
    sheet.snap("filter");
});

const Page endPicture("endPicture", [](Sheet& sheet) {
    sheet.camera(true);
    // The holder is created before gQuickTabs() is asked to hide one of its tabs.
    XDQuickTabHolder::createSingleton();
    gQuickTabs().hideTab(QuickTab::SETUP);
    thumb::openScoring(sheet, shooting::newRound("Vegas 300"));
    sheet.press("#ENDSETMEDIA");
    sheet.snap("empty");
    sheet.press("#CAMERA");
    sheet.snap("taken");
    sheet.back();
    sheet.snap("thumb");
});

}  // namespace
