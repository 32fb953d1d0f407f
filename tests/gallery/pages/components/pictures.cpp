/*
 * Shows profile tiles and the dialogs that take or display a picture, going through their states
 * by pressing named controls. Sample media comes from storedMedia, and tiles refer to it by UUID.
 * Dialog pages open a popup, let it settle and snap between presses, so a step relies on the state
 * the one before it left behind.
 */
#include "display/items/XDisplayUserProfileMedia.h"
#include "gallery/Sheet.h"
#include "journal/pictures/XDisplayBlockingDialogProfile.h"
#include "journal/pictures/XDisplayBlockingDialogTextAndImage.h"
#include "support/samples/storedMedia.h"

namespace {

const Page profileTiles("profileTiles", [](Sheet& sheet) {
    const Uuid picture = storedMedia(160, 160)->uuid;
    sheet.heading("Without a picture; named; a long name; selectable; selected");
    const auto row = sheet.row(4);
    row->appendItem<XDisplayUserProfileMedia>({});
    for (const char* name : {"Robin", "Marie-Christine de la Tour d’Auvergne"})
        row->appendItem<XDisplayUserProfileMedia>({.profileMediaUUID = picture, .name = name});
    // appendItem returns the new tile, so the selection can be set on it directly, first off and
    // then on.
    for (const bool isSelected : {false, true})
        row->appendItem<XDisplayUserProfileMedia>(
               {.profileMediaUUID = picture, .name = "Marian", .isSelectable = true, .closeCallback = [] {}})
            ->setSelected(isSelected);
    sheet.settle();
    sheet.snap("tiles");
    sheet.press("Robin");
    sheet.snap("enlarged");
});

const Page textAndImage("textAndImage", [](Sheet& sheet) {
    nav().popup<XDisplayBlockingDialogTextAndImage>(nav().showing(), {.title = "Note"});
    sheet.settle();
    sheet.snap("empty");
    // Leaves the empty dialog before the same kind is opened again with a comment.
    sheet.back();

    // Repeats a sentence of 54 characters until the text reaches 1000 or more: 18 copies make 972,
    // so a 19th is added and it ends at 1026.
    std::string comment;
    while (comment.size() < 1000) comment += "Gusts from the left, and the group drifted with them. ";
    // Switched on before the dialog opens, so that the camera is there when #CAMERA is pressed.
    sheet.camera(true);
    nav().popup<XDisplayBlockingDialogTextAndImage>(nav().showing(), {.title = "Note", .comment = comment});
    sheet.settle();
    sheet.press("#CAMERA");
    sheet.snap("full");
    sheet.press("#THUMBNAIL");
    sheet.snap("picture");
});

const Page profilePicture("profilePicture", [](Sheet& sheet) {
    nav().popup<XDisplayBlockingDialogProfile>(nav().showing(), {.title = "Recurve"});
    sheet.settle();
    sheet.snap("empty");
    sheet.press("#GALLERY");
    sheet.snap("crop");
    // The pointer goes down and moves 200 both ways, and the picture is taken before it is lifted,
    // to catch the crop in mid-drag. Only after up() is the result settled and snapped.
    sheet.down({60, 140});
    sheet.move({260, 340});
    sheet.snap("square");
    sheet.up();
    sheet.settle();
    sheet.snap("taken");
});

const Page missingPicture("missingPicture", [](Sheet& sheet) {
    const auto media = storedMedia(160, 120);
    // Comes before the image item, which reads the file at the path of this same media.
    XLogicMedia::drawMissingPicture(*media);
    sheet.column->appendItem(
        ui::image({.file = media->getPath(), .at = {0, 0, ui::TopLeft}, .size = ui::Size{304, 229}}));
});

}  // namespace
