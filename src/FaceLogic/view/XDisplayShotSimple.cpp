/*
 * Describes a shot as a list of images, an optional ring and then the tinted dot. The constructor
 * turns the list into child nodes and `paintDot` hands the same list to a pen, so both ways give
 * the same look.
 */
#include "FaceLogic/view/XDisplayShotSimple.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double ringSize = 32, ringAlpha = .4;
constexpr double thickest = 300;  // pixels: only a damaged record has a thicker shaft

const ShotStyle plainStyle{.color = "SHOT_COLOR_GREEN"};

// Rounds up to an even number of pixels: 5.2 gives 2 * 3 = 6. Zero, negative and NaN widths, and
// those from 300 up, give the smallest dot, 2.
double sideOf(double shaftPixels) {
    const bool isSound = shaftPixels > 0 && shaftPixels < thickest;
    return isSound ? 2 * std::ceil(shaftPixels / 2) : 2;
}

std::vector<ui::ImageOptions> imagesOf(ui::Point at, double shaftPixels, const ShotStyle& style,
                                       double alpha = 1) {
    const double side = sideOf(shaftPixels);
    // The colour's own alpha is multiplied with the caller's, so .5 and .5 give .25. The ring
    // starts from `ringAlpha` instead.
    const double ownAlpha = style.color->a;
    std::vector<ui::ImageOptions> images;
    if (style.showZoomRing)
        images.push_back({.file = {"facePlotting/arrowRingRaw.png"},
                          .at = {at.x, at.y},
                          .size = ui::Size{ringSize, ringSize},
                          .tint = {style.color, ringAlpha * alpha}});
    images.push_back({.file = {"facePlotting/shotRaw" + style.pattern + ".png"},
                      .at = {at.x, at.y},
                      .size = ui::Size{side, side},
                      .tint = {style.color, ownAlpha * alpha}});
    return images;
}

}  // namespace

XDisplayShotSimple::XDisplayShotSimple(const Options& options) : shotUUID(options.shot->uuid) {
    const double shaftPixels = options.shot->shaftDiameter * options.pixelsPerCentimeter;
    for (const ui::ImageOptions& image : imagesOf({}, shaftPixels, options.shotStyle.value_or(plainStyle)))
        add(ui::image(image));
}

void XDisplayShotSimple::paintDot(ui::Pen& pen, ui::Point at, double shaftPixels,
                                  const std::optional<ShotStyle>& style, double alpha) {
    for (const ui::ImageOptions& image : imagesOf(at, shaftPixels, style ? *style : plainStyle, alpha))
        pen.image(image);
}

double XDisplayShotSimple::widthOfDot(double shaftPixels, const std::optional<ShotStyle>& style) {
    // The ring has a fixed size, so a shaft of 40 pixels is wider than its ring of 32 and decides
    // the width.
    return std::max(sideOf(shaftPixels), style && style->showZoomRing ? ringSize : 0);
}
