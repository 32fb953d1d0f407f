/*
 * Edits a quiver's name and arrow count, and for a new quiver also its shafts. The constructor
 * takes the starting values from the record, or the count from a default quiver if there is none.
 * The stepper and the radio buttons then change only the editor's own state, which `doSubmission`
 * checks and writes to the record.
 */
#include "equipment/editors/XDWidgetConfigQuiver.h"

#include "XDCommon/texts/XDText.h"
#include "base/appConstants.h"
#include "base/tr.h"
#include "display/dialogs/text/TextEntry.h"
#include "journal/entries/countStepper.h"
#include "model/equipment/XLogicQuiver.h"

XDWidgetConfigQuiver::XDWidgetConfigQuiver(const Options& options)
    : GearEditor(equipment::Gear::Quiver, options.maxWidth), options_(options) {
    const auto quiver = fetch<XLogicQuiver>(options.quiver);
    appendNameField(quiver ? quiver->getDisplayString() : "");
    countBefore_ = quiver ? quiver->arrowCount : XLogicQuiver().arrowCount;
    appendStepper(countBefore_);
    if (!quiver)
        shafts_ = appendItem<equipment::ShaftChoice>(
            {.maxWidth = availableContentWidth(), .shafts = XLogicShaft::fetchAllShafts()});
    textField_->focus();
}

bool XDWidgetConfigQuiver::isChanged() const {
    // For an existing quiver `shafts_` is null, so only the count can differ here.
    return count_ != countBefore_ || (shafts_ && shafts_->shaft);
}

void XDWidgetConfigQuiver::appendStepper(int start) {
    constexpr int fewestArrows = 6;
    constexpr double textX = 112;
    const auto row = appendItem<XD>({});
    const auto text = row->appendItem<XDText>({.font = BoldFontName,
                                               .fontSize = 14,
                                               .color = "VERY_DARK_ORANGE",
                                               .scalingToWidthX = availableContentWidth() - textX});
    // `count_` is set nowhere else, so the label and the number that gets saved stay the same.
    const auto show = [this, &label = *text](int count) {
        count_ = count;
        label.setText(tr("xdBlockingDialogQuiverEdit", count));
    };
    const auto stepper =
        row->appendItem(journal::countStepper({0, 0, ui::TopLeft}, {.start = start,
                                                                    .min = fewestArrows,
                                                                    .max = appConstants::maxArrowsPerQuiver,
                                                                    .repeatMs = 200,
                                                                    .show = show}));
    // Centres the text beside the stepper, which has to exist by now to give its height: 40
    // against a text of 16 puts it at y = 12.
    text->moveTo(textX, (stepper->size().h - text->measure().h) / 2);
}

std::optional<Uuid> XDWidgetConfigQuiver::doSubmission() {
    ui::clearFocus();
    // The record is fetched again, as the one the constructor saw may have been replaced since.
    auto quiver = fetch<XLogicQuiver>(options_.quiver);
    if (!quiver) quiver = XLogicQuiver::newFor(options_.archerUUID);
    const std::string name = textField_->getText();
    if (const auto why = quiver->objectionTo(name)) return refuseName(*why);
    // Both checks come before the first write, so a refused quiver keeps its old values.
    if (shafts_ && !shafts_->shaft) return pleaseSelect(tr("shaftSize"));

    quiver->rename(name);
    quiver->arrowCount = count_;
    if (shafts_) quiver->shaftUUID = shafts_->shaft->uuid;
    quiver->save();
    return quiver->uuid;
}
