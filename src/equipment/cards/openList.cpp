#include "equipment/cards/openList.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "display/cards/XDWidgetSelectItem.h"
#include "display/popups/XDBlockingPopup.h"
#include "equipment/cards/XDPickerItemComponent.h"
#include "equipment/editors/GearEditor.h"
#include "model/equipment/XLogicEquipConfig.h"

namespace equipment {

namespace {

using GearList = XDWidgetSelectItem<Uuid>;

template <auto fetchActive>
std::vector<Uuid> uuidsBy(const Uuid& archerUUID) {
    std::vector<Uuid> uuids;
    for (const auto& record : fetchActive(archerUUID)) uuids.push_back(record->uuid);
    return uuids;
}

struct ListKind {
    const char *titleKey, *newItemKey;
    std::vector<Uuid> (*fetchActive)(const Uuid& archerUUID);
};
// clang-format off
constexpr ListKind listKinds[] = {  // by kind
    {"sceneSetupMenuMyBows", "utilsArcher_addNewBow",    uuidsBy<XLogicBow::fetchActiveBowsOwnedBy>},
    {"myQuivers",            "utilsArcher_addNewQuiver", uuidsBy<XLogicQuiver::fetchActiveQuiversOwnedBy>},
    {"selectSetup",          "newSetup",                 uuidsBy<XLogicEquipConfig::fetchActiveEquipConfigsForArcher>},
};
// clang-format on

void chooseSelected(const ListPopup& list, XDBlockingPopup& window) {
    const std::optional<Uuid> selected = window.content<GearList>().getSelectedItem();
    if (!selected && list.kind == Gear::Setup) return refuse(tr("selectSetup"));
    if (!selected) return refuse(tr("pleaseSelectA", tr(list.kind == Gear::Bow ? "bow" : "quiver")));
    list.onChoice(*selected);
    window.exit();
}

}  // namespace

void openList(Scope& owner, const ListPopup& list) {
    const ListKind& kind = listKinds[list.kind];
    const auto window = std::make_shared<XDBlockingPopup*>();  // known before a card can be tapped

    const auto card = [list](const Uuid& uuid, const XDPickerItem::Options& options) {
        return std::make_shared<XDPickerItemComponent>(Gear{list.kind, uuid}, list.archerUUID, options);
    };
    const auto reselect = [list, window] {
        if (list.onChoice) chooseSelected(list, **window);
    };
    const auto makeNew = [&owner, list](const GearList::Done& done) {
        openEditor(owner, {.kind = list.kind, .archerUUID = list.archerUUID, .done = done});
    };
    const auto content = [=](double width, double height) {
        return std::make_shared<GearList>(GearList::Options{.maxWidth = width,
                                                            .maxHeight = height,
                                                            .dataObjects = kind.fetchActive(list.archerUUID),
                                                            .pickerItemConstructor = card,
                                                            .pickerItemOptions = {.style = styles::grayCard},
                                                            .onReselect = reselect,
                                                            .currentChoice = list.selected,
                                                            .newDataItemTitle = tr(kind.newItemKey),
                                                            .newDataItemConstructor = makeNew,
                                                            .noPickerItemsMessage = tr("equipment_noneYet")});
    };
    XDBlockingPopup::Options popup{.padding = 8,
                                   .title = tr(kind.titleKey),
                                   .userUUID = list.archerUUID,
                                   .contentBuilder = content,
                                   .exitCallback = list.exitCallback};
    if (list.onChoice) popup.submitCallback = [list](XDBlockingPopup& shown) { chooseSelected(list, shown); };
    *window = nav().popup<XDBlockingPopup>(owner, popup).get();
}

}  // namespace equipment
