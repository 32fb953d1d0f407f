/*
 * Renames a piece of equipment, replaces its picture or opens its journal. Each action starts from
 * a `Gear` and opens a pop-up or screen of its own. `changed` is handed along and called once the
 * new name or picture has been dealt with, or when the journal is left.
 */
#include "equipment/editors/utilsEquipment.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "display/dialogs/text/utilsEdit.h"
#include "journal/entries/openJournal.h"
#include "journal/pictures/XDisplayBlockingDialogProfile.h"
#include "model/journal/XLogicMedia.h"

using equipment::Gear;

namespace utilsEquipment {

void handleEditName(Scope& owner, const Gear& gear, const std::string& title, Changed changed) {
    const auto item = gear.record();
    if (!item) return refuse();
    if (item->isLocked()) return refuse(tr("equipment_itemIsLocked"), 1800);

    // Both callbacks fetch the record again, since it may be replaced or deleted while the name is
    // being typed.
    const auto rename = [gear, changed](const std::string& name) {
        const auto item = gear.record();
        if (!item) return refuse();
        item->rename(name);
        item->save();
        changed();
    };
    // A missing record raises no objection here; `rename` refuses it.
    const auto objection = [gear](const std::string& name) {
        const auto item = gear.record();
        return item ? item->objectionTo(name) : std::nullopt;
    };
    // The name counts as a proposal while the item has none of its own or is a starter.
    utilsEdit::editName(owner, {.value = item->getDisplayString(),
                                .title = title,
                                .isProposal = !item->name || item->isStarter(),
                                .callback = rename,
                                .validate = objection,
                                .emptyKey = "pleaseEnterAValue"});
}

void handleCamera(Scope& owner, const Gear& gear, Changed changed) {
    constexpr const char* titleKeys[] = {"bowImage", "quiverImage", "setupImage"};  // by kind
    const auto before = XLogicMedia::fetchNewestMediaItemForOwningObject(gear.uuid);
    // The old picture goes only if another result came back: with A before and B after, A is
    // erased; with A both times it stays; with none before there is nothing to erase.
    const auto keep = [before, changed](const Ptr<XLogicMedia>& after) {
        if (before && before != after) before->erase();
        changed();
    };
    nav().popup<XDisplayBlockingDialogProfile>(owner,
                                               {.title = tr(titleKeys[gear.kind]),
                                                .media = before,
                                                .mediaSubjectTypeEnum = XEnumMediaSubjectType::EQUIPMENT,
                                                .mediaOwnerUUID = gear.uuid,
                                                .archerUUID = db().currentUserUUID,
                                                .callOnOk = keep});
}

void handleJournal(Scope& owner, const Gear& gear, Changed changed) {
    const auto item = gear.record();
    if (!item) return refuse();
    // The record is needed only to collect these values; `handleJournal2` works from them alone.
    handleJournal2(owner, item->fetchJournalingPossible(), item->fetchLogEntryRecordTypeToUUIDMap(),
                   item->getDisplayString(), std::move(changed));
}

void handleJournal2(Scope& owner, std::vector<JournalKind> creatableTypes, RecordTypeToUUIDMap subjects,
                    const std::string& subtitle, Changed changed) {
    journal::openJournal(owner,
                         {.ownerUUID = db().currentUserUUID,
                          .creatableTypes = std::move(creatableTypes),
                          .recordTypeToUUIDMap = std::move(subjects)},
                         {.subtitle = subtitle, .exitCallback = std::move(changed)});
}

}  // namespace utilsEquipment
