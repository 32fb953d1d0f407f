/*
 * Builds a framed picture in the middle of the screen, with the scoring zones over it and a text
 * band below. The texts are prepared and measured first, because the frame depends on the height
 * of the band. Then everything is added from back to front: frame, picture, logo, zones, band and
 * texts.
 */
#include "equipment/animals/XDisplayShowAnimal.h"

#include "app/look/covers.h"
#include "app/look/fonts.h"
#include "equipment/animals/utilsAnimalImages.h"
#include "model/targets/XLogicAnimal.h"
#include "platform/shapes.h"

using utilsAnimalImages::fileOf, utilsAnimalImages::Image;

XDisplayShowAnimal::XDisplayShowAnimal(const Options& options) : PictureView({"BLACK", .8}) {
    constexpr double side = 256, rim = 4, textWidth = 240;
    const XLogicAnimal& animal = **options.animal;
    const ui::Place centre = screenCentre();
    // `below` is the top of the band, one rim under the picture.
    const double left = centre.x - side / 2, below = centre.y + side / 2 + rim;

    const ui::TextOptions name{.text = animal.getDisplayString(),
                               .at = {left + 8, below, ui::TopLeft},
                               .font = BoldFontName,
                               .color = "BLACK",
                               .embossed = true};
    const ui::TextOptions description{.text = animal.getDisplayDescription(),
                                      .at = {left + 8, below + 16, ui::TopLeft},
                                      .font = ItalicFontName,
                                      .width = textWidth,
                                      .color = "BLACK",
                                      .embossed = true};
    // The 16 is the offset of the description under the name. A description 40 high gives 16 + 40
    // + 4 = 60; one of 10 would give 30, so the band stays at 44.
    const double band = std::max(44., 16 + ui::measure(description).h + rim);

    // Three rims in height: above the picture, between it and the band, and below the band. With a
    // band of 44 the frame is 264 by 312.
    add(ui::box({.at = {left - rim, centre.y - side / 2 - rim, ui::TopLeft},
                 .size = {side + 2 * rim, side + band + 3 * rim},
                 .corner = 2,
                 .fill = "VERY_DARK_ORANGE"}));
    const auto layer = [&](const File& file, double alpha = 1) {
        add(ui::image({.file = file, .at = centre, .size = ui::Size{side, side}}))
            ->set(ui::Prop::Alpha, alpha);
    };
    layer(fileOf(animal, Image::Picture));
    const File logo{animal.getLogoOverlayPath(), Folder::Documents};
    // The logo has no drawing to take its place, so it is left out if its file is missing.
    if (animal.hasLogoOverlay() && utilsFile::fileExists(logo)) layer(logo);
    // Partly transparent, so that the picture shows through the zones.
    layer(fileOf(animal, Image::ScoreOverlay), .6);

    add(ui::box(
        {.at = {left, below, ui::TopLeft}, .size = {side, band}, .corner = 4, .fill = {"BURNT_ORANGE", .8}}));
    add(ui::text(name));
    add(ui::text(description));
}
