#include "equipment/editors/XDWidgetConfigBow.h"

#include "base/tr.h"
#include "display/dialogs/text/TextEntry.h"
#include "model/equipment/XLogicBow.h"

XDWidgetConfigBow::XDWidgetConfigBow(const Options& options)
    : GearEditor(equipment::Gear::Bow, options.maxWidth), archer_(options.archerUUID) {
    appendNameField("");
    choices_ = appendItem<equipment::BowChoices>({.maxWidth = availableContentWidth()});
    textField_->focus();
}

bool XDWidgetConfigBow::isChanged() const {
    return choices_->bowType || choices_->handedness;
}

std::optional<Uuid> XDWidgetConfigBow::doSubmission() {
    const auto bow = XLogicBow::newFor(archer_);
    const std::string name = textField_->getText();
    if (const auto why = bow->objectionTo(name)) return refuseName(*why);
    if (!choices_->bowType) return pleaseSelect(tr("sceneSetupMenuBowType"));
    if (!choices_->handedness) return pleaseSelect(tr("bowHandedness"));

    bow->rename(name);
    bow->bowTypeEnum = *choices_->bowType;
    bow->handednessTypeEnum = *choices_->handedness;
    bow->save();
    return bow->uuid;
}
