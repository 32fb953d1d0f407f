/*
 * Shows the ends of one end-set and hands the chosen one to the route's callback, after checking
 * that it may be shot and asking for a missing animal. open() builds the head, the list and then a
 * watcher, which rebuilds the list when a shown record changes. Records are fetched again by
 * identifier at each action, because they can change or vanish while the overlay is open; if they
 * are gone, it goes home. The picker's selection is kept in a setting, from which a rebuilt list
 * takes it back.
 */
#include "rounds/cards/OverlayEndList.h"

#include <algorithm>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/buttons/XDTapIcon.h"
#include "XDCommon/lists/XDPickerVerticalCardsSimple.h"
#include "base/tr.h"
#include "data/settings/sharedSettings.h"
#include "display/items/XDisplaySortingText.h"
#include "display/panels/XDSceneHeader.h"
#include "model/matches/matchRules.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/shots/XLogicShot.h"
#include "rounds/cards/XDPickerItemEnd.h"
#include "scoring/stations/editStation.h"

namespace {

using EndList = XDPickerVerticalCardsSimple<Uuid>;

const Setting<std::optional<Uuid>> lastSelectedEnd{"lastSelectedEndUUID"};
constexpr double listTop = XDSceneHeader::contentTop + 34;

// The deciding end itself can still be chosen: with a victory at end 4, end 4 passes and end 5 is
// refused. Outside individual matches, no end counts as too late.
bool isAfterDecision(const XLogicEnd& end) {
    if (!end.set()->isIndividualMatch()) return false;
    const Verdict match = end.set()->fetchMatchSummary();
    return match.isDecided() && match.victoryEnd && end.endOfSet > *match.victoryEnd;
}

}  // namespace

void OverlayEndList::open(const Route& route) {
    route_ = route;
    const auto set = XLogicSet::fetchSetIfExists(*route.endSet);
    if (!set) {
        // Without the end-set, nothing is built: no list and no watcher.
        scope_.afterOpen(0, goHome);
        return;
    }
    addHead(*set);
    // This must precede constructEndData(), which reads the setting to find the end to select at
    // first.
    if (route.proposed) lastSelectedEnd.set(route.proposed);
    constructEndData(*set);
    // The watcher's test reads shown_ at each change, so it follows the list when
    // constructEndData() fills it anew. An open popup counts as busy.
    watcher_.emplace(RecordWatcher::Options{
        .concerns =
            [this](const RecordChange& change) { return std::ranges::count(shown_, change.uuid) > 0; },
        .changed = [this](bool wasDeletion) { refresh(wasDeletion); },
        .isBusy = [] { return nav().isPopupOpen(); }});
}

void OverlayEndList::willHide() {
    // Without a watcher, no record change can rebuild the list once the overlay is going away.
    watcher_.reset();
}

void OverlayEndList::addHead(const XLogicSet& set) {
    panel
        ->appendItem<XDSceneHeader>({.maxWidth = width,
                                     .title = tr("sceneListEndsTitle"),
                                     .backCallback = [this] { goBack(); },
                                     .submitCallback = [this] { handleSubmit(); },
                                     .profileCallback = XDProfileButton::DEFAULT})
        ->setArcherUUID(*route_->archer);
    // A lock takes 24 units from the texts beside it, its 20 for the icon and 4 as a gap: the
    // title is narrowed by 76 instead of 52, and the sorting text moves to 72 instead of 48 from
    // the right edge.
    const auto lock = set.whyLocked();
    panel->appendItem(XDButton::getButton("REORDER", [this] { reorder(); }),
                      {.x = width - 38, .y = contentTop});
    panel->appendItem<XDText>({.text = set.getDisplayString(),
                               .x = 8,
                               .y = contentTop + 7,
                               .font = BoldFontName,
                               .fontSize = 16,
                               .color = "DARK_ORANGE",
                               .scalingToWidthX = width - (lock ? 76 : 52),
                               .leeway = {.isName = true},
                               .embossed = true});
    if (lock)
        panel
            ->appendItem<XDTapIcon>(
                {.iconPath = "icons/lock.png", .size = 20, .tapString = *lock, .helpDelayMilliseconds = 1000},
                {.x = width - 62, .y = contentTop + 6})
            ->set(ui::Prop::Alpha, .8);
    sortingText_ =
        panel->appendItem<XDisplaySortingText>({.box = {.maxWidth = width - (lock ? 72 : 48)}},
                                               {.x = width - (lock ? 72 : 48), .y = contentTop + 15});
}

void OverlayEndList::constructEndData(XLogicSet& set) {
    // Includes the parents and shots as well as the ends, since a change to these can alter what
    // the cards show.
    shown_ = {set.round()->eventUUID, set.roundUUID, set.uuid};
    std::vector<Uuid> ends;
    for (const auto& end : set.sortEnds()) {
        ends.push_back(end->uuid);
        shown_.push_back(end->uuid);
        for (const auto& shot : end->shots()) shown_.push_back(shot->uuid);
    }
    // Captures the identifier, not the set, which is a reference that is valid just during this
    // call. Each card is made from a freshly fetched end.
    const auto makeEndCard = [this, id = set.uuid](const Uuid& uuid, const XDPickerItem::Options& room) {
        const auto end = XLogicSet::fetchSetIfExists(id)->findEndWithUUID(uuid);
        XDPickerItemEnd::Options options{.maxWidth = room.maxWidth};
        if (end->canSetAnimal()) options.onEditCallback = [this, uuid] { editEnd(uuid); };
        return std::make_shared<XDPickerItemEnd>(*end, options);
    };
    // Read before the new list exists, because selecting a card overwrites this setting.
    const auto last = lastSelectedEnd.get();
    if (picker_) picker_->remove();
    picker_ = panel->appendItem<EndList>(
        {.maxWidth = width - 8,
         .maxHeight = height - listTop - 4,
         .dataObjects = ends,
         .pickerItemConstructor = makeEndCard,
         .onItemSelect = [](XDPickerItem& card) { lastSelectedEnd.set(*EndList::dataItem(card)); },
         .onItemReselect = [this](XDPickerItem& card) { choose(*EndList::dataItem(card)); },
         .initialSelectionTest = [last](const Uuid& end) { return last == end; }},
        {.x = 4, .y = listTop});
}

void OverlayEndList::reorder() {
    sharedSettings::endSortOrder.set(reversed(sharedSettings::endSortOrder.get()));
    notices().playSound("sort");
    sortingText_->updateText(tr("sceneListEndsSortingEnds"));
    // With false, the list is built again from the set rather than left for home.
    refresh(false);
}

void OverlayEndList::handleSubmit() {
    const auto card = picker_->selectedItem();
    card ? choose(*EndList::dataItem(*card)) : refuse(tr("pleaseMakeAChoice"), 500, false);
}

// Both a second tap and the submit button end here. The identifier comes by value, because it is
// used after the overlay is hidden, when the card that held it may be gone.
void OverlayEndList::choose(Uuid id) {
    if (!hasEntered()) return;
    const auto set = XLogicSet::fetchSetIfExists(*route_->endSet);
    const auto end = set ? set->findEndWithUUID(id) : nullptr;
    if (!end) return goHome();
    if (!end->isVisible()) return refuse(tr("xdEndCard_locked"), 1000, false);
    if (isAfterDecision(*end)) return refuse(tr("sceneEditEnd_matchComplete"), 500, false);
    const auto answer = [this, id] {
        nav().hideOverlay();
        route_->chosen(id);
    };
    // An end that lacks its animal is answered from within the station dialog, so the route's
    // callback runs after the animal has been dealt with.
    end->lacksAnimal() ? editStation(scope_, route_->archer, id, answer) : answer();
}

void OverlayEndList::editEnd(Uuid id) {
    const auto end = XLogicEnd::fetchEndIfExists(id);
    if (!end) return goHome();
    const auto edit = [this, id] {
        editStation(scope_, route_->archer, id, [this] { picker_->selectedItem()->refresh(); });
    };
    // An end that already has an animal asks for confirmation first, since the edit would replace
    // it. Unlike choose(), this stays on the list.
    end->lacksAnimal() ? edit() : confirm(scope_, tr("sceneListEnds_editAnimalWarning"), edit);
}

void OverlayEndList::refresh(bool wasDeletion) {
    // The deletion of any shown record goes home, even if it was a single shot and the end-set
    // still exists.
    const auto set = wasDeletion ? nullptr : XLogicSet::fetchSetIfExists(*route_->endSet);
    set ? constructEndData(*set) : goHome();
}

void OverlayEndList::wentBack() {
    if (route_->cancelled) route_->cancelled();
}
