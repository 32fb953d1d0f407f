/*
 * Shows tournaments as a tree of cards for one archer and keeps it in step with the rounds that
 * are added, deleted and scored. The constructor sorts the cards and gives them one shared host,
 * whose callbacks lead back here. Rounds that the editor adds or deletes are passed on to the
 * tree. A chosen end set or end goes through `dispatch`, which moves the highlight and then tells
 * the owner. The archer's scoring state decides which new cards start out highlighted.
 */
#include <nlohmann/json.hpp>

#include "matches/tournaments/XDPickerBrowserTournament.h"

#include "base/Notices.h"
#include "model/matches/XLogicTournament.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicEvent.h"
#include "rounds/cards/ArcherScoringState.h"

// options_ is declared before editor_ and so is initialised first, which the editor's archer
// relies on. The editor's callbacks use tree_, which is set only at the end of the constructor, so
// they must not run before that.
XDPickerBrowserTournament::XDPickerBrowserTournament(Options options)
    : options_(std::move(options)),
      editor_({.archer = options_.currentArcherUUID,
               .eventAdded = [](const XLogicEvent&) {},
               .roundAdded = [this](const XLogicRound& round) { insertNewRound(round); },
               .moved = [](const Uuid&) {},
               .deleted =
                   [this](const Uuid& record) {
                       // If the deleted round is the one being scored, the scoring state is
                       // cleared too, or it would go on naming a round that no longer exists.
                       const auto scoring = scoringStateOf(options_.currentArcherUUID);
                       if (scoring.get().roundUUID == record) scoring.set({});
                       tree_->deleteCard(record);
                   }}) {
    const auto score = [this](BrowserCard& card, const Uuid& endSet) { dispatch(card, endSet, {}); };
    host_ = std::make_shared<XDPickerItemTournament::Host>(XDPickerItemTournament::Host{
        .rounds = {.currentArcherUUID = options_.currentArcherUUID,
                   .onDispatchToEndSetCallback = score,
                   .deleteRoundCallback = [this](const Uuid& round) { editor_.deleteRound(round); }},
        .addRoundCallback = options_.addRoundCallback});

    XDPickerItem::List cards;
    for (const auto& tournament : sortTournaments(options_.tournaments, options_.sortOrder->get()))
        cards.push_back(cardOf(tournament));
    tree_ = appendItem<CardTree>({.maxWidth = options_.maxWidth,
                                  .maxHeight = options_.maxHeight,
                                  .archer = options_.currentArcherUUID,
                                  .cards = std::move(cards),
                                  .leafChosen = [this](BrowserCard& leaf) { visit(leaf); },
                                  .whenEmpty = options_.whenEmpty});
}

Ptr<XDPickerItemTournament> XDPickerBrowserTournament::cardOf(const Ptr<XLogicTournament>& tournament) const {
    const auto card = std::make_shared<XDPickerItemTournament>(tournament, options_.maxWidth - 10, host_);
    // Checked whenever a card is made, so a tournament inserted later is highlighted just like one
    // listed from the start.
    if (scoringStateOf(options_.currentArcherUUID).get().tournamentUUID == tournament->uuid)
        card->addHighlight();
    return card;
}

// The new order is stored before the cards are sorted and before sortCallback runs, so a callback
// that reads the setting gets the new order.
void XDPickerBrowserTournament::switchSortOrder() {
    const SortOrder order = reversed(options_.sortOrder->get());
    options_.sortOrder->set(order);
    tree_->sort(order == SortOrder::Increasing ? XDPickerItemTournament::sortIncreasing
                                               : XDPickerItemTournament::sortDecreasing);
    notices().playSound("sort");
    if (options_.sortCallback) options_.sortCallback();
}

void XDPickerBrowserTournament::insertNewRound(const XLogicRound& round) {
    const auto event = round.event();
    const auto tournament =
        event ? XLogicTournament::fetchTournamentIfExists(event->tournamentUUID) : nullptr;
    // A round with no event, or whose tournament is not stored, has no place in the tree.
    if (!tournament) return;
    auto card = tree_->find(tournament->uuid);
    if (!card) tree_->insertItem(card = cardOf(tournament), 1);
    tree_->selectAndOpen(*card);
    tree_->update();
    // The card's text counts the archer's rounds, so it has to be drawn again after one is added.
    card->refresh();
    const auto added = tree_->find(round.uuid);
    // The round is looked up only once its tournament is open and the tree is up to date. If it
    // has no card even then, the tournament stays selected.
    if (!added) return;
    tree_->select(*added);
    if (scoringStateOf(options_.currentArcherUUID).get().roundUUID == round.uuid) highlight(*added);
}

void XDPickerBrowserTournament::tournamentDeleted(const Uuid& tournament) {
    tree_->deleteCard(tournament);
}

void XDPickerBrowserTournament::resume() {
    tree_->update();
    tree_->resume();
}

void XDPickerBrowserTournament::dispatch(BrowserCard& card, const Uuid& endSet,
                                         const std::optional<Uuid>& end) {
    // Without a callback nothing can be scored from here, so the highlight stays where it is.
    if (!options_.onDispatchToEndSetCallback) return;
    // With an end, `card` is the leaf of that end, and the highlight starts at its parent. Without
    // one, `card` itself is highlighted. A leaf passed with an end must therefore have a parent.
    highlight(end ? *card.parentPicker() : card);
    options_.onDispatchToEndSetCallback(endSet, end);
}

void XDPickerBrowserTournament::highlight(XDPickerItem& scored) {
    tree_->clearHighlights();
    // Walks up to the top card, so a scored round also marks the tournament that holds it.
    for (XDPickerItem* each = &scored; each; each = each->parentPicker()) each->addHighlight();
}

void XDPickerBrowserTournament::visit(BrowserCard& leaf) {
    // A leaf whose uuid belongs to no stored end is ignored.
    if (const auto end = XLogicEnd::fetchEndIfExists(leaf.uuid)) dispatch(leaf, end->setUUID, end->uuid);
}
