/*
 * Adds renaming and deleting to the card of a round type that belongs to the current user. The
 * card keeps the uuid and not the record, so each action fetches the type again and copes with its
 * absence.
 */
#include "rounds/choice/types/XDPickerItemRoundType.h"

#include "XDCommon/lists/XDPicker.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "display/cards/XDisplayActionTray.h"
#include "model/rounds/XLogicRoundType.h"
#include "rounds/custom/askForRoundName.h"

using rounds::DescribedCard;

namespace {

bool isOwn(const XLogicRoundType& type) {
    return type.ownerUUID == db().currentUserUUID;
}

}  // namespace

// Ownership is settled here for the life of the card. It decides both the room kept beside the
// text and whether a tray appears; the least expanded height of 50 holds for every type.
XDPickerItemRoundType::XDPickerItemRoundType(const XLogicRoundType& type, Options options)
    : DescribedCard(type.uuid, type, std::move(options), 50, isOwn(type)), isEditable_(isOwn(type)) {}

void XDPickerItemRoundType::_assertionsForSelected() {
    if (!isEditable_) return;
    selectionGroup().appendItem<XDisplayActionTray>(
        {.name = "XDPickerItemRoundType",
         .rowWidth = maxWidth(),
         .actions = {{"EDIT", [this] { editName(); }}, {"DELETE", [this] { deleteItem(); }}}});
}

void XDPickerItemRoundType::editName() {
    const auto type = XLogicRoundType::fetchRoundTypeIfExists(uuid);
    if (!type) return refuse();
    rounds::askForRoundName(scope_, {.title = tr("sceneCreateCustomRound_enterName"),
                                     .now = {type->getDisplayString(), type->description},
                                     .roundType = uuid,
                                     .accepted = [this](const rounds::RoundName& name) { rename(name); }});
}

void XDPickerItemRoundType::rename(const rounds::RoundName& name) {
    const auto type = XLogicRoundType::fetchRoundTypeIfExists(uuid);
    // The type may have vanished while the dialog was open; then nothing is saved.
    if (!type) return;
    type->name = name.name;
    type->description = name.description;
    type->save();
    // Shows the new texts and adjusts the height.
    describe(*type);
}

void XDPickerItemRoundType::deleteItem() {
    const auto type = XLogicRoundType::fetchRoundTypeIfExists(uuid);
    // A type that is already gone just loses its card. One that deleteUnlessUsed does not delete
    // keeps it. Removing the card comes last, as nothing may touch it afterwards.
    if (!type || type->deleteUnlessUsed()) myPicker()->deleteItem(*this);
}
