/*
 * Creates tournaments and matches among friends, either at once with proposed texts or after a
 * series of dialogs. Adding a match asks for the friends, then the round, then the name, and each
 * answer is bound into the callback of the next step. As the event can change while a dialog is
 * open, whether it may be changed is checked again along the way. Records that belong together are
 * written in one transaction, and the callers' `added` runs only after its commit.
 */
#include "events/friends/matchOfFriends.h"

#include "app/Navigation.h"
#include "app/behindIndicator.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "base/tr.h"
#include "data/constants/databaseConstants.h"
#include "display/dialogs/text/XDisplayBlockingDialogNameAndDescription.h"
#include "events/friends/chooseFriends.h"
#include "events/mayChange.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicTournament.h"
#include "model/matches/utilsMatch.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/utilsEvent.h"
#include "rounds/choice/chooseRound.h"

namespace events {

namespace {

using Dialog = XDisplayBlockingDialogNameAndDescription;
using Texts = Dialog::Texts;

// Tournaments and matches are created only after OK. Before that, friends must not see them, and there must
// be nothing to delete.
void askForName(Scope& owner, const std::string& title, const Texts& proposed,
                const std::function<void(const Texts&)>& make) {
    // Returns whether the name was accepted. An empty one brings the warning, and `make` is not
    // called.
    const auto take = [make](const Texts& texts) {
        if (texts.name.empty())
            warningAlert(tr("sceneCreateCustomRoundNameWarning"));
        else
            make(texts);
        return !texts.name.empty();
    };
    nav().popup<Dialog>(owner, {.title = title,
                                .name = proposed.name,
                                .description = proposed.description,
                                .isNameProposed = true,
                                .callOnOk = take});
}

Texts proposedTournament() {
    return {XLogicTournament::nextName(tr(keyFor("qelEvent", "qelEventCoach"))),
            tr(keyFor("matchOfFriends", "matchOfArchers"))};
}

// Also called inside the transactions of createMatchOfFriends() and addTournament(), so its own
// one has to nest in theirs.
Ptr<XLogicTournament> createTournamentOfFriends(const Texts& texts) {
    Transaction transaction;
    const auto tournament =
        XLogicTournament::createTournament({.type = XEnumTournamentType::VIRTUAL,
                                            .policy = XEnumParticipationPolicy::INVITE,
                                            .locationUUID = databaseConstants::locationVirtualUUID});
    // The texts are set before publish(), so that the tournament is not published without them.
    tournament->name = texts.name;
    tournament->description = texts.description;
    tournament->publish();
    transaction.commit();
    return tournament;
}

// nullptr: it takes no match, and the archer has been told why.
Ptr<XLogicEvent> eventForMatch(const Uuid& uuid) {
    // The event may be null, so mayChange() has to come first and turn that down before the
    // tournament's uuid is read from it.
    const auto event = XLogicEvent::fetchEventIfExists(uuid);
    return mayChange(event) && XLogicTournament::fetchTournamentIfExists(event->tournamentUUID) ? event
                                                                                                : nullptr;
}

// The event must have passed eventForMatch(), as its tournament is used here without a check. The
// match takes its category from the event.
Ptr<XLogicMatch> createMatchAt(const XLogicEvent& event, const Uuid& type, const RoundOptions& options,
                               const Texts& texts) {
    Transaction transaction;
    const auto match =
        XLogicMatch::createMatch(*XLogicTournament::fetchTournamentIfExists(event.tournamentUUID),
                                 *XLogicRoundType::fetchRoundType(type), options, event.categoryTypeEnum);
    match->name = texts.name;
    match->description = texts.description;
    match->save();
    transaction.commit();
    return match;
}

}  // namespace

// Asks nothing: the tournament gets the proposed name and description. Tournament, match and
// invitations share one transaction, and no event or round is created for the archer here.
void createMatchOfFriends(XEnumCategoryType category, const Uuid& roundType, const RoundOptions& options,
                          const std::vector<Uuid>& invited) {
    Transaction transaction;
    const auto tournament = createTournamentOfFriends(proposedTournament());
    XLogicMatch::createMatch(*tournament, *XLogicRoundType::fetchRoundType(roundType), options, category)
        ->announceParticipants(invited);
    transaction.commit();
}

void addTournament(Scope& owner, XEnumCategoryType category, const Uuid& archer,
                   std::function<void(const XLogicEvent&)> added) {
    // Creates the tournament and the archer's event for it together, so that neither is stored
    // without the other.
    const auto build = [=](const Texts& texts) {
        Transaction transaction;
        const auto event = utilsMatch::buildEvent(createTournamentOfFriends(texts)->uuid, category, archer);
        transaction.commit();
        notices().playSound("forwardButton");
        added(*event);
    };
    askForName(owner, tr("tournamentNameDescription"), proposedTournament(),
               thenBehindIndicator(owner, build));
}

void addMatch(Scope& owner, const Uuid& uuid, const Uuid& archer,
              std::function<void(const XLogicRound&)> added) {
    // Checked before the first dialog, to spare the archer all the choices for an event that they
    // may not change.
    if (!mayChange(XLogicEvent::fetchEventIfExists(uuid))) return;
    notices().playSound("forwardButton");

    // Holds `owner` by reference for the later dialogs, so the scope has to outlive them.
    const auto create = [=, &owner](const std::vector<Uuid>& invited, const Uuid& type,
                                    const RoundOptions& options) {
        const auto build = [=](const Texts& texts) {
            // The last check, just before writing: the event may have been deleted or taken over
            // by another device since the friends were chosen.
            const auto event = eventForMatch(uuid);
            if (!event) return;
            Transaction transaction;
            const auto match = createMatchAt(*event, type, options, texts);
            match->announceParticipants(invited);
            // The match's uuid ties the archer's own round to the match. Both are stored by the
            // same commit, so the match does not appear without this round.
            const auto round = utilsEvent::buildNewRound(*event, match->roundType(), options, match->uuid);
            transaction.commit();
            notices().playSound("forwardButton");
            added(*round);
        };
        askForName(owner, tr("matchNameDescription"), {XLogicMatch::nextName(), ""},
                   thenBehindIndicator(owner, build));
    };
    // The event is fetched anew, since choosing friends can take a while, and its category decides
    // which rounds are offered. bind_front fills in the friends, and the choice of the round
    // supplies the type and options.
    chooseFriends(owner, archer, [=, &owner](const std::vector<Uuid>& invited) {
        const auto event = XLogicEvent::fetchEventIfExists(uuid);
        if (!mayChange(event)) return;
        chooseRoundOfMatch(owner, event->categoryTypeEnum, archer, std::bind_front(create, invited));
    });
}

}  // namespace events
