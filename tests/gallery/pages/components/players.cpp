/*
 * Stacks a photo player above a video player, both built from one set of options whose callbacks
 * do nothing.
 */
#include "XDCommon/media/XDPlayerPhoto.h"
#include "XDCommon/media/XDPlayerVideo.h"
#include "gallery/Sheet.h"
#include "support/samples/storedMedia.h"

namespace {

const Page players("players", [](Sheet& sheet) {
    const auto nothing = [] {};
    const XDPlayer::Options options{Sheet::width, 220,     nothing, [](MediaSwipe) { return false; },
                                    nothing,      nothing, nothing};
    // The photo is appended first, which fixes its place on top, though it gets its media after
    // the video.
    const auto photo = sheet.column->appendItem<XDPlayerPhoto>(options);
    sheet.column->appendItem<XDPlayerVideo>(options)->setMedia(storedMedia(640, 360, XEnumMediaType::VIDEO));
    photo->setMedia(storedMedia(640, 480));
    sheet.advance(300);
    sheet.snap("");
});

}  // namespace
