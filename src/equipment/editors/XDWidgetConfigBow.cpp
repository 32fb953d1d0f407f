/*
 * Fills in a new bow from a name field and two groups of radio buttons, and saves it on
 * submission.
 */
#include "equipment/editors/XDWidgetConfigBow.h"

#include "base/tr.h"
#include "display/dialogs/text/TextEntry.h"
#include "model/equipment/XLogicBow.h"

XDWidgetConfigBow::XDWidgetConfigBow(const Options& options)
    : GearEditor(equipment::Gear::Bow, options.maxWidth), bow_(options.bow) {
    appendNameField("");
    choices_ = appendItem<equipment::BowChoices>({.maxWidth = availableContentWidth()});
    textField_->focus();
}

bool XDWidgetConfigBow::isChanged() const {
    // Both choices start empty, so either one being set is a change.
    return choices_->bowType || choices_->handedness;
}

std::optional<Uuid> XDWidgetConfigBow::doSubmission() {
    const std::string name = textField_->getText();
    // All checks come before the first write, so a refusal leaves `bow_` as it was for another
    // attempt.
    if (const auto why = bow_->objectionTo(name)) return refuseName(*why);
    if (!choices_->bowType) return pleaseSelect(tr("sceneSetupMenuBowType"));
    if (!choices_->handedness) return pleaseSelect(tr("bowHandedness"));

    bow_->rename(name);
    bow_->bowTypeEnum = *choices_->bowType;
    bow_->handednessTypeEnum = *choices_->handedness;
    bow_->save();
    return bow_->uuid;
}
