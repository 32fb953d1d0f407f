/*
 * Draws the card of a tournament and makes the cards beneath it. Whether it is a coach event
 * decides nearly everything that varies: rounds or matches as children, which of them are counted,
 * the extra tray action and the footer that adds a round. The card holds the record it was listed
 * with, but prefers the stored one with the same uuid when it shows texts. Edits therefore change
 * the stored record first and then refresh the card.
 */
#include <nlohmann/json.hpp>

#include "matches/tournaments/XDPickerItemTournament.h"

#include "base/Notices.h"
#include "display/dialogs/text/utilsEdit.h"
#include "display/rows/AddRow.h"
#include "events/cloudBadge.h"
#include "matches/tournaments/XDConfigTournament.h"
#include "matches/tournaments/XDPickerItemMatch.h"
#include "matches/tournaments/tournamentIcons.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicTournament.h"
#include "model/people/XLogicLocation.h"
#include "model/people/coachTournaments.h"
#include "model/scoring/XLogicRound.h"
#include "rounds/cards/ArcherScoringState.h"
#include "rounds/cards/XDPickerItemRound.h"
#include "rounds/cards/cardParts.h"
#include "rounds/cards/cardTexts.h"

namespace {

constexpr double closedHeight = 48, addRowHeight = 34;

}  // namespace

// The base class takes the uuid before the pointer is moved into given_.
XDPickerItemTournament::XDPickerItemTournament(Ptr<XLogicTournament> tournament, double width,
                                               Ptr<const Host> host)
    : BrowserCard(tournament->uuid, BrowserLevel::Top, {width, closedHeight}, styles::eventCard),
      given_(std::move(tournament)),
      host_(std::move(host)) {
    canHaveChildren = true;
}

bool XDPickerItemTournament::sortIncreasing(const XDPickerItem& a, const XDPickerItem& b) {
    // Equal start dates compare as false both ways, as a sort requires. A card of another type
    // would make the cast throw std::bad_cast.
    return dynamic_cast<const XDPickerItemTournament&>(a).given_->startDate <
           dynamic_cast<const XDPickerItemTournament&>(b).given_->startDate;
}

Ptr<XLogicTournament> XDPickerItemTournament::tournament() const {
    // A read-only tournament is shown as it was given, without looking for a stored one.
    const auto stored = given_->isReadOnly ? nullptr : XLogicTournament::fetchTournamentIfExists(uuid);
    return stored ? stored : given_;
}

std::string XDPickerItemTournament::preTitle() const {
    return tournament()->name;
}

CardContent XDPickerItemTournament::content() {
    const auto shown = tournament();
    const auto place = shown->location();
    CardContent content{.lines = {{shown->name, 16, BoldFontName, "VERY_DARK_ORANGE"},
                                  {labelled(tr("location"), place ? place->getDisplayString()
                                                                  : tr("error_notPresentLocally")),
                                   10}}};
    // The lock marks a tournament that belongs to someone other than the current user.
    if (shown->ownerUUID != db().currentUserUUID)
        content.icons.push_back(cardParts::lock(tr("xdCardEvent_locked")));
    if (XLogicLogEntry::countEntriesForObject(uuid) > 0)
        content.icons.push_back({"btns2/nav/journal.png", tr("iconsEventComment")});
    if (shown->isCoachEvent()) {
        const Uuid& archer = host_->rounds.currentArcherUUID;
        // Counts only the rounds of the host's archer, not those of everyone in the event.
        content.lines.push_back(
            {tr("xdPickerItemEvent_roundCount", fetchCoachedRounds(archer, uuid).size()), 10});
        content.picture = events::badgeToTakeOver(fetchCoachedEvents(archer, uuid), scope_.guard([this] {
            refresh();
            refreshSubPickers();
        }));
    } else {
        content.lines.push_back({tr("xdPickerItemEvent_matchCount", shown->matches().size()), 10});
        // These icons follow the lock and the journal, which may already be in the list.
        std::ranges::copy(matches::iconsOf(*shown), std::back_inserter(content.icons));
    }
    return content;
}

BrowserCard::Tray XDPickerItemTournament::tray() {
    Tray tray{.actions = {{"EDIT", [this] { handleEditName(); }}}};
    // Only a coach event can be configured. Other tournaments offer just the change of name.
    if (given_->isCoachEvent()) tray.actions["CONFIGURE"] = [this] { handleConfig(); };
    return tray;
}

void XDPickerItemTournament::handleEditName() {
    const auto store = [this](const std::string& name) {
        // Looked up anew when the dialog delivers its text, since the record may have gone in the
        // meantime.
        const auto stored = XLogicTournament::fetchTournamentIfExists(uuid);
        if (!stored) return;
        stored->setName(name);
        // given_ can be another object than the stored record, so it needs the new name as well.
        // Taking it from the record keeps the two equal, whatever setName made of the text.
        given_->name = stored->name;
        refresh();
    };
    const auto stored = XLogicTournament::fetchTournamentIfExists(uuid);
    // A tournament that is merely listed, with no stored record, cannot be renamed, and the user
    // is told so.
    if (!stored) return refuse(tr("error_notPresentLocally"), 1800);
    utilsEdit::editName(scope_,
                        {.value = stored->name, .title = tr("sceneListEndsEventName"), .callback = store});
}

void XDPickerItemTournament::handleConfig() {
    // The callback runs when the pop-up has closed, whether or not anything was changed in it, and
    // renews the children along with the card.
    XDConfigTournament::open(scope_, uuid, [this] {
        notices().playSound("forwardButton");
        refresh();
        refreshSubPickers();
    });
}

XDPickerItem::List XDPickerItemTournament::childCards() const {
    List cards;
    const double width = maxWidth() - 10;
    if (!given_->isCoachEvent()) {
        for (const auto& match : tournament()->matches())
            cards.push_back(std::make_shared<XDPickerItemMatch>(match, width));
    } else {
        const Uuid& archer = host_->rounds.currentArcherUUID;
        const auto scored = scoringStateOf(archer).get().roundUUID;
        // A round whose record is not stored is skipped, so there can be fewer cards than the
        // card's text counts: three uuids with one record missing give two cards, while the text
        // says three.
        for (const Uuid& each : fetchCoachedRounds(archer, uuid))
            if (const auto round = XLogicRound::fetchRoundIfExists(each)) {
                cards.push_back(XDPickerItemRound::of(*round, width, host_->rounds));
                // These cards are made afresh on each call, so the highlight of the round being
                // scored has to be set again here or it would be lost.
                if (each == scored) cards.back()->addHighlight();
            }
    }
    return cards;
}

void XDPickerItemTournament::expand() {
    const auto row = [this] {
        // The row is as wide as the child cards above it, 10 less than this card.
        return std::make_shared<AddRow>(AddRow::Options{.maxWidth = maxWidth() - 10,
                                                        .buttonName = "PLUS",
                                                        .caption = tr("sceneListRoundsAddRound"),
                                                        .add = actionFor(host_->addRoundCallback)});
    };
    // The footer needs both a host that can add rounds and a coach event, since the children are
    // matches otherwise.
    if (host_->addRoundCallback && given_->isCoachEvent()) setFooter(addRowHeight, row);
}

void XDPickerItemTournament::unexpand() {
    // Takes back the height that `expand` reserved. It also runs for tournaments that were given
    // no footer.
    setFooter(0);
}
