/*
 * Opens a pop-up with an archer's bows, quivers or setups as cards, to look through, choose from
 * or add to. `openList` takes the row of `listKinds` for the kind and builds callbacks around it,
 * which collect the UUIDs, make a card from each, open the editor for a new item and pass on the
 * choice. They may run after `openList` has returned, so they hold copies of `list`; `owner` is
 * held by reference and has to outlive the pop-up.
 */
#include "equipment/cards/openList.h"

#include <algorithm>

#include "base/Notices.h"
#include "base/tr.h"
#include "display/cards/openSelection.h"
#include "equipment/cards/XDPickerItemComponent.h"
#include "equipment/editors/GearEditor.h"
#include "model/equipment/XLogicBow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"

namespace equipment {

namespace {

using GearList = XDWidgetSelectItem<Uuid>;

// The archer's own equipment comes first. Once there is any, unused equipment that came with the app is
// hidden.
template <auto fetchActive>
std::vector<Uuid> uuidsBy(const ListPopup& list) {
    auto records = fetchActive(list.archerUUID);
    // The partition keeps the fetched order within both groups and returns the range of the
    // starters. Starter S, own A, starter T, own B become A, B, S, T, and the range begins at
    // index 2, so `hasOwn` is true; with starters only it begins at index 0.
    const auto starters =
        std::ranges::stable_partition(records, [](const auto& each) { return !each->isStarter(); });
    const bool hasOwn = starters.begin() != records.begin();
    std::vector<Uuid> uuids;
    // The selected item stays in the list even as an unused starter, so that the current choice
    // has its card.
    for (const auto& record : records)
        if (!hasOwn || record->uuid == list.selected || !record->isUnusedStarter())
            uuids.push_back(record->uuid);
    return uuids;
}

// `openList` indexes the rows with the enum value, Bow 0, Quiver 1, Setup 2, so they have to keep
// the order of `Gear::Kind`.
struct ListKind {
    const char *titleKey, *newItemKey;
    std::vector<Uuid> (*fetchActive)(const ListPopup&);
};
// clang-format off
constexpr ListKind listKinds[] = {  // by kind
    {"sceneSetupMenuMyBows", "utilsArcher_addNewBow",    uuidsBy<XLogicBow::fetchActiveBowsOwnedBy>},
    {"myQuivers",            "utilsArcher_addNewQuiver", uuidsBy<XLogicQuiver::fetchActiveQuiversOwnedBy>},
    {"selectSetup",          "newSetup",                 uuidsBy<XLogicEquipConfig::fetchActiveEquipConfigsForArcher>},
};
// clang-format on

bool chooseSelected(const ListPopup& list, const std::optional<Uuid>& selected) {
    if (selected)
        list.onChoice(*selected);
    else
        refuse(list.kind == Gear::Setup ? tr("selectSetup")
                                        : tr("pleaseSelectA", tr(list.kind == Gear::Bow ? "bow" : "quiver")));
    return selected.has_value();
}

}  // namespace

void openList(Scope& owner, const ListPopup& list) {
    const ListKind& kind = listKinds[list.kind];
    const auto card = [list](const Uuid& uuid, const XDPickerItem::Options& options) {
        return std::make_shared<XDPickerItemComponent>(Gear{list.kind, uuid}, list.archerUUID, options);
    };
    const auto makeNew = [&owner, list](const GearList::Done& done) {
        const auto made = [done, isChosenHere = bool(list.onChoice)](const Uuid& uuid) {
            done(uuid);
            // Without `onChoice` nothing receives the new item as a choice, so a notice follows.
            if (!isChosenHere)
                notices().transientWarning(tr("equipment_needsSetup", tr("currentSetup"), tr("change")),
                                           4000);
        };
        openEditor(owner, {.kind = list.kind, .archerUUID = list.archerUUID, .done = made});
    };
    const auto gear = [=](double width, double height) {
        return GearList::Options{.maxWidth = width,
                                 .maxHeight = height,
                                 .dataObjects = kind.fetchActive(list),
                                 .pickerItemConstructor = card,
                                 .pickerItemOptions = {.style = styles::grayCard},
                                 .currentChoice = list.selected,
                                 .newDataItemTitle = tr(kind.newItemKey),
                                 .newDataItemConstructor = makeNew,
                                 .noPickerItemsMessage = tr("equipment_noneYet")};
    };
    Handler<const std::optional<Uuid>&> choose;
    // `choose` stays empty without `onChoice`; a lambda set regardless would make it look as if
    // there were something to choose.
    if (list.onChoice)
        choose = [list](const std::optional<Uuid>& selected) { return chooseSelected(list, selected); };
    openSelection<Uuid>(owner,
                        {.padding = 8,
                         .title = tr(kind.titleKey),
                         .userUUID = list.archerUUID,
                         .exitCallback = list.exitCallback},
                        gear, choose);
}

}  // namespace equipment
