#include "rounds/cards/OverlayEndList.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/buttons/XDTapIcon.h"
#include "XDCommon/lists/XDPickerVerticalCardsSimple.h"
#include "app/routes/menu.h"
#include "base/storage/Store.h"
#include "base/tr.h"
#include "display/items/XDisplaySortingText.h"
#include "display/panels/XDSceneHeader.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "rounds/cards/XDPickerItemEnd.h"

namespace {

using EndList = XDPickerVerticalCardsSimple<Uuid>;

constexpr char orderKey[] = "endSortOrder", lastEndKey[] = "lastSelectedEndUUID";
constexpr double titleRow = 48, listTop = titleRow + 34;

void remember(const char* key, const std::string& value) {
    if (settings().get(key) == value) return;
    settings().set(key, value);
    settings().save();
}

void refuse(const std::string& reason, int ms = 500) {
    notices().playSound("badMove");
    notices().transientWarning(reason, ms);
}

bool isAfterDecision(const XLogicEnd& end) {
    if (!end.set()->isIndividualMatch()) return false;
    const Verdict match = end.set()->fetchMatchSummary();
    return match.isDecided() && match.victoryEnd && end.endOfSet > *match.victoryEnd;
}

bool lacksAnimal(const XLogicEnd& end) {
    return end.roundEnd && end.set()->round()->roundType->is3DRound() && !end.roundEnd->animalUUID;
}

}  // namespace

void OverlayEndList::open(const Route& route) {
    route_ = route;
    const auto set = XLogicSet::fetchSetIfExists(route.endSet.value);
    if (!set) {
        scope_.afterOpen(0, [this] { doGoHome(); });
        return;
    }
    addHead(*set);
    constructEndData(*set);
    watcher_.emplace(RecordWatcher::Options{
        .concerns =
            [this](const RecordChange& change) { return std::ranges::count(shown_, change.uuid) > 0; },
        .changed = [this](bool wasDeletion) { refresh(wasDeletion); }});
}

void OverlayEndList::willHide() {
    watcher_.reset();
    FramedOverlay::willHide();
}

void OverlayEndList::addHead(const XLogicSet& set) {
    panel
        ->appendItem<XDSceneHeader>({.maxWidth = width,
                                     .title = tr("sceneListEndsTitle"),
                                     .backCallback = [this] { goBack(); },
                                     .submitCallback = [this] { handleSubmit(); },
                                     .profileCallback = XDProfileButton::DEFAULT})
        ->setArcherUUID(route_->archer.value);
    const auto lock = set.whyLocked();
    panel->appendItem(XDButton::getButton("REORDER", [this] { reorder(); }),
                      {.x = width - 38, .y = titleRow});
    panel->appendItem<XDText>({.text = set.getDisplayString(),
                               .x = 8,
                               .y = titleRow + 7,
                               .font = BoldFontName,
                               .fontSize = 16,
                               .color = "DARK_ORANGE",
                               .scalingToWidthX = width - (lock ? 76 : 52),
                               .embossed = true});
    if (lock)
        panel
            ->appendItem<XDTapIcon>(
                {.iconPath = "icons/lock.png", .size = 20, .tapString = *lock, .helpDelayMilliseconds = 1000},
                {.x = width - 62, .y = titleRow + 6})
            ->set(ui::Prop::Alpha, .8);
    sortingText_ = panel->appendItem<XDisplaySortingText>({}, {.x = width - 48, .y = titleRow + 15});
}

void OverlayEndList::constructEndData(XLogicSet& set) {
    shown_ = {set.round()->eventUUID, set.roundUUID, set.uuid};
    std::vector<Uuid> ends;
    for (const auto& end : set.sortEnds()) {
        ends.push_back(end->uuid);
        shown_.push_back(end->uuid);
        for (const auto& shot : end->shots()) shown_.push_back(shot->uuid);
    }
    const auto makeEndCard = [id = set.uuid](const Uuid& end, const XDPickerItem::Options& room) {
        return std::make_shared<XDPickerItemEnd>(*XLogicSet::fetchSetIfExists(id)->findEndWithUUID(end),
                                                 XDPickerItemEnd::Options{.maxWidth = room.maxWidth});
    };
    const Json last = settings().get(lastEndKey);
    if (picker_) picker_->remove();
    picker_ = panel->appendItem<EndList>(
        {.maxWidth = width - 8,
         .maxHeight = height - listTop - 4,
         .dataObjects = ends,
         .pickerItemConstructor = makeEndCard,
         .onItemSelect =
             [](XDPickerItem& card) { remember(lastEndKey, std::string(EndList::dataItem(card)->text())); },
         .onItemReselect = [this](XDPickerItem& card) { choose(*EndList::dataItem(card)); },
         .initialSelectionTest = [last](const Uuid& end) { return last == std::string(end.text()); }},
        {.x = 4, .y = listTop});
}

void OverlayEndList::reorder() {
    remember(orderKey, settings().get(orderKey) == "decreasing" ? "increasing" : "decreasing");
    notices().playSound("sort");
    sortingText_->updateText(tr("sceneListEndsSortingEnds"));
    refresh(false);
}

void OverlayEndList::handleSubmit() {
    const auto card = picker_->selectedItem();
    card ? choose(*EndList::dataItem(*card)) : refuse(tr("pleaseMakeAChoice"));
}

void OverlayEndList::choose(Uuid id) {
    if (!hasEntered()) return;
    const auto set = XLogicSet::fetchSetIfExists(route_->endSet.value);
    const auto end = set ? set->findEndWithUUID(id) : nullptr;
    if (!end) return doGoHome();
    if (!end->isVisible()) return refuse(tr("xdEndCard_locked"), 1000);
    if (isAfterDecision(*end)) return refuse(tr("sceneEditEnd_matchComplete"));
    if (lacksAnimal(*end)) return refuse(tr("notAvailableYet"));  // nothing can give it one yet
    nav().hideOverlay();
    route_->chosen.value(id);
}

void OverlayEndList::refresh(bool wasDeletion) {
    const auto set = wasDeletion ? nullptr : XLogicSet::fetchSetIfExists(route_->endSet.value);
    set ? constructEndData(*set) : doGoHome();
}

void OverlayEndList::doGoHome() {
    notices().playSound("backButton");
    nav().hideOverlay();
    nav().go(route::SceneMenu{});
}

void OverlayEndList::wentBack() {
    if (route_->cancelled) route_->cancelled();
}
