/*
 * Shows one sighting as a card with its distance and most recent mark, and adds a tray for editing
 * and deleting while the card is selected. Both actions work on the sighting held by the card, and
 * a card whose sighting is gone removes itself.
 */
#include "equipment/sights/XDPickerItemSighting.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/text/shownNumber.h"
#include "base/tr.h"
#include "display/cards/XDisplayActionTray.h"
#include "equipment/sights/XDisplayBlockingDialogEditMark.h"

namespace {

// The card has room for the three lines of a mark from the start, so that it does not grow while the list
// scrolls.
constexpr double markCardHeight = 50, markTrayHeight = 40;

}  // namespace

XDPickerItemSighting::XDPickerItemSighting(Ptr<XLogicSighting> sighting, const Options& options)
    : ContentCard({.maxWidth = options.maxWidth, .maxHeight = markCardHeight, .style = options.style}),
      sighting_(std::move(sighting)) {}

// Without a mark there is nothing but the distance and a red line, whose wording depends on
// whether the card is selected.
CardContent XDPickerItemSighting::content() {
    const CardContent::Line distance{sighting_->distance->getDisplayString(), 14, BoldFontName};
    const auto mark = sighting_->getMostRecentMark();
    if (!mark)
        return {.heading = {distance},
                .lines = {{tr(isSelected() ? "xdCardSighting_noMarks" : "xdCardSighting_noMarksUnselected"),
                           11, ItalicFontName, "RED_MEDIUM"}}};

    const SightSetting& set = mark->setting;
    return {.heading = {distance},
            .date = mark->getDateString() + " " + mark->getTimeString(),
            .dateColor = "DARK_ORANGE",
            .lines = {{tr("sceneAdjustmentsMarkRenderSight", shownNumber(set.vPosition), set.hPosition)},
                      {tr("sceneAdjustmentsMarkRenderExtension", shownNumber(set.extensionNotch),
                          tr(set.reversed ? "yes" : "no"))}},
            .figures = {tr("sceneAdjustmentsMarkRenderClicker", shownNumber(set.clickerPosition))},
            .figureFont = NormalFontName,
            .figureSize = 12};
}

void XDPickerItemSighting::_assertionsForSelected() {
    // content depends on the selection, so the values are brought up to date before the tray is
    // added.
    updateValues();
    selectionGroup().appendItem<XDisplayActionTray>(
        {.name = "XDPickerItemSighting",
         .height = markTrayHeight,
         .rowWidth = maxWidth(),
         .actions = {{"EDIT", [this] { editMark(); }}, {"DELETE", [this] { handleDelete(); }}}},
        {.y = (markCardHeight - markTrayHeight) / 2});
}

void XDPickerItemSighting::editMark() {
    if (!XLogicSighting::doesSightingExist(sighting_->uuid)) {  // deleted on another device
        refuse();
        // The card stands for a record that no longer exists, so it goes too, and no dialog opens.
        return remove();
    }
    nav().popup<XDisplayBlockingDialogEditMark>(scope_,
                                                {.sighting = sighting_, .callOnOk = [this] { refresh(); }});
}

// Nothing is erased until the question is confirmed; then the record goes first and its card after
// it.
void XDPickerItemSighting::handleDelete() {
    confirm(scope_, tr("sceneSighting_sureDelete", sighting_->getDisplayString()), [this] {
        sighting_->erase();
        remove();
    });
}
