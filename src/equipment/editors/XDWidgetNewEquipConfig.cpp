/*
 * Puts together a setup from a name, a bow and a quiver. `bow_` and `quiver_` go through the same
 * code as a `Part`: its button calls `choose`, which opens the list of that kind, the list stores
 * the UUID in the part, and `updateFields` brings the part's line up to date when the list is
 * left. `doSubmission` needs both parts.
 */
#include "equipment/editors/XDWidgetNewEquipConfig.h"

#include "XDCommon/rows/XDLaunchPoint.h"
#include "XDCommon/texts/standardTexts.h"
#include "base/tr.h"
#include "display/dialogs/text/TextEntry.h"
#include "equipment/cards/openList.h"
#include "model/equipment/XLogicEquipConfig.h"

XDWidgetNewEquipConfig::XDWidgetNewEquipConfig(const Options& options)
    : GearEditor(equipment::Gear::Setup, options.maxWidth), archerUUID_(options.archerUUID) {
    // This box of the full size is there for taps that miss the fields, so that a tap on an empty
    // place takes the focus from the name field.
    const auto emptyArea = add(ui::box(
        {.at = {0, 0, ui::TopLeft}, .size = {options.maxWidth, options.maxHeight}, .fill = "TRANSPARENT"}));
    emptyArea->onTap([](const ui::Tap&) {
        ui::clearFocus();
        return true;
    });

    appendItem(newSplaination({.text = tr("newEquipSetupSplaination"), .width = availableContentWidth()}));
    appendNameField("");
    // The pointer that each button captures leads to a member, so it stays valid as long as the
    // editor lives.
    for (Part* part : {&bow_, &quiver_})
        part->line = appendItem<XDLaunchPoint>({.maxWidth = availableContentWidth(),
                                                .description = tr(part->missingKey),
                                                .data1Text = "",
                                                .buttonName = part->buttonName,
                                                .releaseAction = [this, part] { choose(*part); },
                                                .textClickable = true,
                                                .buttonColor = "QEL_GREEN"});
    updateFields();
}

void XDWidgetNewEquipConfig::choose(Part& part) {
    ui::clearFocus();
    equipment::openList(scope_, {.kind = part.kind,
                                 .archerUUID = archerUUID_,
                                 .selected = part.chosen,
                                 .onChoice = [&part](const Uuid& uuid) { part.chosen = uuid; },
                                 .exitCallback = [this] { updateFields(); }});
}

void XDWidgetNewEquipConfig::updateFields() {
    for (Part* part : {&bow_, &quiver_}) {
        const auto record = part->chosen ? equipment::Gear{part->kind, *part->chosen}.record() : nullptr;
        // After this line a part that is still chosen has a record, which the last line of the
        // loop depends on.
        if (!record || record->isDeleted) part->chosen.reset();  // it can be deleted in the list
        part->line->setDescriptionText(tr(part->chosen ? part->nameKey : part->missingKey));
        part->line->setDescriptionColor(part->chosen ? "VERY_DARK_ORANGE" : ui::Color("RED_MEDIUM"));
        part->line->setData1Text(part->chosen ? record->getDisplayString() : tr("notYetChosen"));
    }
}

std::optional<Uuid> XDWidgetNewEquipConfig::doSubmission() {
    // Each attempt starts with a fresh setup, which is not saved if a check refuses.
    const auto setup = create<XLogicEquipConfig>();
    const std::string name = textField_->getText();
    if (const auto why = setup->objectionTo(name)) return refuseName(*why);
    for (const Part* part : {&bow_, &quiver_})
        if (!part->chosen) return pleaseSelect(tr(part->nameKey));

    setup->rename(name);
    setup->bowUUID = *bow_.chosen;
    setup->quiverUUID = *quiver_.chosen;
    setup->save();
    ui::clearFocus();
    return setup->uuid;
}
