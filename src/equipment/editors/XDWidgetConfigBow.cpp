#include "equipment/editors/XDWidgetConfigBow.h"

#include "base/tr.h"
#include "display/dialogs/text/TextEntry.h"
#include "model/equipment/XLogicBow.h"

XDWidgetConfigBow::XDWidgetConfigBow(const Options& options)
    : GearEditor(equipment::Gear::Bow, options.maxWidth), options_(options) {
    const auto bow = fetch<XLogicBow>(options.bow);
    appendNameField(bow ? bow->getDisplayString() : "");
    equipment::BowChoices::Options choices{.maxWidth = availableContentWidth()};
    if (bow) {
        choices.bowType = bow->bowTypeEnum;
        choices.handedness = bow->handednessTypeEnum;
    }
    choices_ = appendItem<equipment::BowChoices>(choices);
    typeBefore_ = choices_->bowType;
    handBefore_ = choices_->handedness;
    textField_->focus();
}

bool XDWidgetConfigBow::isChanged() const {
    return choices_->bowType != typeBefore_ || choices_->handedness != handBefore_;
}

std::optional<Uuid> XDWidgetConfigBow::doSubmission() {
    auto bow = fetch<XLogicBow>(options_.bow);
    if (!bow) bow = XLogicBow::newFor(options_.archerUUID);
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
