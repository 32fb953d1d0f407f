/*
 * Renders a finished round of each of two types to a temporary JPEG and shows the files side by
 * side.
 */
#include "gallery/Sheet.h"
#include "reports/exports/XLogicToHTML.h"
#include "support/samples/placedShots.h"

using namespace shooting;

namespace {

// The pictures of faces that are sent with mails and posts.
const Page resultPictures("resultPictures", [](Sheet& sheet) {
    for (const auto& [type, ends] : {std::pair("FITA 720", 12), {"Vegas 300", 10}}) {
        const auto round = newRound(type);
        placeEnds(*round, ends);
        const File file{std::string(type) + ".jpg", Folder::Temporary};
        // A failed capture stops the page with an error, instead of leaving an empty place that
        // could pass for a picture.
        if (!XLogicToHTML::captureRoundAsFaceAndArrows(*round, 300, file)) throw Error("no picture");
        sheet.row()->appendItem(
            ui::image({.file = file, .at = {0, 0, ui::TopLeft}, .size = ui::Size{200, 200}}));
    }
});

}  // namespace
