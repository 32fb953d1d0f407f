/*
 * Draws the icon first and then the marks, so that they lie over its lower corners.
 */
#include "XDCommon/media/XDPickerItemMedia.h"

#include "model/journal/XLogicMedia.h"
#include "platform/shapes.h"

void XDPickerItemMedia::render() {
    // Serves as size and as position: on a card 100 wide, the icon is 96 wide and spans 2 to 98,
    // while the right mark ends at 96, two units inside it.
    const double right = maxWidth() - 4, bottom = maxHeight() - 4;
    renderGroup().add(ui::image(
        {.file = media->getIconPath(), .at = {2, 2, ui::TopLeft}, .size = ui::Size{right, bottom}}));

    const bool isVideo = media->mediaTypeEnum == XEnumMediaType::VIDEO;
    const bool isInCloud = media->cloudStateTypeEnum == XEnumCloudStateType::CLOUD_ONLY;
    if (isVideo)
        addMark(isInCloud ? "mediaStateCloud" : "mediaStateDevice", {right, bottom, ui::BottomRight});
    addMark(isVideo ? "mediaTypeVideo" : "mediaTypePicture", {2, bottom, ui::BottomLeft});
}

void XDPickerItemMedia::addMark(const std::string& name, ui::Place at) {
    const auto mark = renderGroup().add(
        ui::image({.file = {"qelIcons/" + name + ".png"}, .at = at, .size = ui::Size{26, 26}}));
    mark->set(ui::Prop::Alpha, .9);
    mark->name = name;
}
