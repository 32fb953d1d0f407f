/*
 * Starts captures and draws the decorated pictures that get stored. The two entry points check
 * that the device has the source and then leave the work to `Capture`, which reports through the
 * callback in `NewPicture`. The watermark function builds a framed group around a photo, and the
 * drawing for a missing picture uses it too.
 */
#include "journal/pictures/utilsMedia.h"

#include <algorithm>

#include "XDCommon/media/fittedPicture.h"
#include "app/look/covers.h"
#include "app/look/fonts.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "journal/pictures/Capture.h"
#include "platform/screen.h"

namespace utilsMedia {

void newPictureFromGallery(Scope& owner, NewPicture wanted) {
    if (!sys::has(sys::Source::Library)) return warningAlert(tr("noPhotoLibrary"));
    journal::Capture::start(owner, sys::Source::Library, std::move(wanted));
}

void newPictureFromCamera(Scope& owner, NewPicture wanted) {
    if (!sys::has(sys::Source::Camera)) return warningAlert(tr("noCamera"));
    journal::Capture::start(owner, sys::Source::Camera, std::move(wanted));
}

Ptr<ui::Group> photoOverlayQELWatermark(const ui::NodeRef& photo) {
    constexpr double rim = 2;
    constexpr ui::Size largestMark{300, 50};
    // Measured before the photo is moved into the frame, since the frame's size and the shift
    // below both depend on where it stands now.
    const ui::Rect area = photo->stageBounds();
    const auto framed = ui::group({.x = ui::screen().left, .y = ui::screen().top});
    framed->add(ui::box(
        {.at = {0, 0, ui::TopLeft}, .size = {area.w + 2 * rim, area.h + 2 * rim}, .fill = "DARK_ORANGE"}));
    // White paper for transparent pictures.
    framed->add(ui::box({.at = {rim, rim, ui::TopLeft}, .size = {area.w, area.h}, .fill = "WHITE"}));
    // Shifts the photo so that its top left corner meets the inside of the rim. If its area begins
    // at x 10, the group goes to -8 and the photo's edge lands at 2.
    framed->add(ui::group({.x = rim - area.x, .y = rim - area.y}))->add(photo);
    framed
        ->add(ui::image({.file = {"watermarks/qelWatermark.png"},
                         .at = {area.w, area.h, ui::BottomRight},
                         .size = shrunkInto({area.w / 2, area.h}, largestMark)}))
        ->set(ui::Prop::Alpha, .8);
    return framed;
}

void drawMissingPicture(const XLogicMedia& media) {
    constexpr double roomForTheText = 120;
    const ui::Size fitted = fittedInto(screenSize(), sizeOf(media));
    // A very flat or small picture still gets room for the text: a fitted size of 300 by 60
    // becomes 300 by 120.
    const double w = std::max(fitted.w, roomForTheText), h = std::max(fitted.h, roomForTheText);
    const auto panel = ui::group({.clip = ui::Size{w, h}});
    panel->add(ui::box({.at = {w / 2, h / 2}, .size = {w - 4, h - 4}, .fill = "ORANGE_VERYLIGHT"}));
    panel->add(ui::text({.text = tr("xlMedia_imageMissing"),
                         .at = {w / 2, .4 * h},
                         .font = ItalicFontName,
                         .width = w - 20,
                         .align = ui::Align::Centre,
                         .color = "BLACK"}));
    ui::saveJpeg(*photoOverlayQELWatermark(panel), media.getPath());
}

}  // namespace utilsMedia
