/*
 * Lists the sightings of one archer and one equipment setup, and adds new distances to that list.
 * The plus button and the title beside it both open a distance dialog. The confirmed distance
 * passes a duplicate check, becomes a sighting in the model and gets a card at its sorted place.
 */
#include "equipment/sights/XDWidgetSighting.h"

#include <algorithm>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/texts/XDText.h"
#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/settings/Setting.h"
#include "display/dialogs/wheels/XDisplayBlockingDialogDistance.h"
#include "equipment/sights/XDPickerItemSighting.h"
#include "platform/press.h"

namespace {

const Setting<std::optional<Uuid>> lastSightedDistance{"sceneSighting_lastDistanceUUID"};

}  // namespace

XDWidgetSighting::XDWidgetSighting(const Options& options)
    : archerUUID_(*options.archerUUID), equipConfig_(*options.equipConfig) {
    constexpr double buttonTop = 10, buttonSize = 32, listTop = buttonTop + buttonSize;
    appendItem(XDButton::getButton("PLUS", [this] { selectNewDistance(); }), {.x = 4, .y = buttonTop});
    const auto title = appendItem<XDText>({.text = tr("sceneSightings_newDistance"),
                                           .font = BoldFontName,
                                           .fontSize = 18,
                                           .scalingToWidthX = options.maxWidth - 60});
    ui::onRelease(*title, [this] { selectNewDistance(); }, {.keys = ui::Press::Nothing});
    // Centres the title on the button by its measured height: a title 20 high lands at 10 + (32 -
    // 20) / 2 = 16.
    title->moveTo(44, buttonTop + (buttonSize - title->measure().h) / 2);

    picker_ = appendItem<Picker>(
        {.maxWidth = options.maxWidth - 4,
         .maxHeight = options.maxHeight - listTop,
         .dataObjects = XLogicSighting::fetchSightingsForEquipConfig(archerUUID_, equipConfig_),
         .pickerItemConstructor = makeCard<XDPickerItemSighting>,
         .justify = XDPicker::Justify::Right,
         .onItemReselect = [](XDPickerItem& card) { static_cast<XDPickerItemSighting&>(card).editMark(); },
         .noPickerItemsMessage = tr("sceneSightings_noDistances")},
        {.x = 2, .y = listTop});
}

void XDWidgetSighting::selectNewDistance() {
    nav().popup<XDisplayBlockingDialogDistance>(
        scope_, {.title = tr("xdCustomRoundEndSet_SetsDistance"),
                 .distance = XLogicDistance::fetchDistanceIfExists(lastSightedDistance.get()),
                 .callOnOk = [this](const Ptr<XLogicDistance>& distance) {
                     addNewDistance(distance);
                     // Stored even if the distance was turned down as a duplicate, so the dialog
                     // next starts from whatever was confirmed last.
                     lastSightedDistance.set(distance->uuid);
                 }});
}

void XDWidgetSighting::addNewDistance(const Ptr<XLogicDistance>& distance) {
    // Must come first, as the code below adds a card without looking for an existing one.
    if (XLogicSighting::doesSightingExistForDistance(equipConfig_, *distance))
        return warningAlert(tr("sceneSighting_alreadyHaveDistance", distance->getDisplayString()));

    const auto sighting = XLogicSighting::findOrCreate(archerUUID_, equipConfig_, distance);
    const auto& cards = picker_->pickerList();
    const auto farther = std::ranges::find_if(cards, [&](const Ptr<XDPickerItem>& card) {
        return XLogicSighting::sortByDistance(sighting, *Picker::dataItem(*card));
    });
    const auto card = picker_->createPickerItem(sighting);
    // The index is turned into a position counted from one. With cards for 18, 30 and 50 m, a new
    // 40 m finds 50 m at index 2 and goes in at 3. If no card is farther, the new one goes last.
    picker_->insertItem(card, int(farther - cards.begin()) + 1);
    picker_->selectItem(*card);
    picker_->scrollToItemIfNotVisible(*card);
}
