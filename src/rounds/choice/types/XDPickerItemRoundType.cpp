#include "rounds/choice/types/XDPickerItemRoundType.h"

#include "XDCommon/lists/XDPicker.h"
#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "display/cards/XDisplayActionTray.h"
#include "display/dialogs/text/XDisplayBlockingDialogNameAndDescription.h"
#include "model/rounds/XLogicRoundType.h"

using rounds::DescribedCard;

XDPickerItemRoundType::XDPickerItemRoundType(const XLogicRoundType& type, Options options)
    : DescribedCard(type.uuid, type, std::move(options), 50),
      isEditable_(type.ownerUUID == db().currentUserUUID) {}

void XDPickerItemRoundType::_assertionsForSelected() {
    if (!isEditable_) return;
    selectionGroup().appendItem<XDisplayActionTray>(
        {.name = "XDPickerItemRoundType",
         .rowWidth = maxWidth(),
         .actions = {{"EDIT", [this] { editName(); }}, {"DELETE", [this] { deleteItem(); }}}});
}

void XDPickerItemRoundType::editName() {
    using Dialog = XDisplayBlockingDialogNameAndDescription;
    const auto type = XLogicRoundType::fetchRoundTypeIfExists(uuid);
    if (!type) return refuse();
    const auto confirmed = [this](const Dialog::Texts& texts) {
        return rename(texts.name, texts.description);
    };
    nav().popup<Dialog>(scope_, {.title = tr("sceneCreateCustomRound_enterName"),
                                 .name = type->getDisplayString(),
                                 .description = type->description,
                                 .callOnOk = confirmed});
}

bool XDPickerItemRoundType::rename(const std::string& name, const std::string& description) {
    const auto type = XLogicRoundType::fetchRoundTypeIfExists(uuid);
    if (!type) return true;
    if (name.empty()) {
        warningAlert(tr("sceneCreateCustomRoundNameWarning"));
        return false;
    }
    const auto namesake = XLogicRoundType::findRoundTypeGivenName(name);
    if (namesake && namesake->uuid != uuid && name != type->name) {
        notices().infoMessage(tr("sceneOverlayEditNewRoundTypeNameNotUnique", name));
        return false;
    }
    type->name = name;
    type->description = description;
    type->save();
    describe(*type);
    return true;
}

void XDPickerItemRoundType::deleteItem() {
    const auto type = XLogicRoundType::fetchRoundTypeIfExists(uuid);
    if (!type || type->deleteUnlessUsed()) myPicker()->deleteItem(*this);
}
