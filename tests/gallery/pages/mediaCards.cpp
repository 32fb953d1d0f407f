/*
 * Registers a page with one horizontal strip of four cards in the same 60 by 60 format: a picture,
 * a video, a video that is only in the cloud, and a picture taken from a resource path.
 */
#include "XDCommon/lists/XDPickerHorizontal.h"
#include "XDCommon/media/XDPickerItemMedia.h"
#include "XDCommon/media/XDPickerItemPict.h"
#include "gallery/Sheet.h"
#include "support/samples/storedMedia.h"

namespace {

const Page mediaCards("mediaCards", [](Sheet& sheet) {
    sheet.heading("A picture, selected; videos here and in the cloud; a resource");
    const auto strip =
        sheet.column->appendItem<XDPickerHorizontal>({.maxWidth = Sheet::width, .maxHeight = 66});
    const XDPickerItem::Options card{60, 60, styles::cardDefault};
    const auto inCloud = storedMedia(160, 90, XEnumMediaType::VIDEO);
    // Changed on the object alone, with no save here; the card is handed this same object through
    // its options.
    inCloud->cloudStateTypeEnum = XEnumCloudStateType::CLOUD_ONLY;
    for (const auto& media : {storedMedia(160, 120), storedMedia(160, 90, XEnumMediaType::VIDEO), inCloud})
        strip->insertItem(std::make_shared<XDPickerItemMedia>(XDPickerItemMedia::Options{card, media}));
    strip->insertItem(
        std::make_shared<XDPickerItemPict>(XDPickerItemPict::Options{card, "unknownMedia/user.png"}));
    strip->selectItem(*strip->itemAt(1));
});

}  // namespace
