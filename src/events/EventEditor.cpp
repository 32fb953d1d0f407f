/*
 * Carries out the archer's changes to events, rounds and ends, and reports each result through the
 * callbacks in the options. Most methods work in two stages: they check the record and ask a
 * question, and then a stored function does the work once the answer arrives. That function
 * captures the uuid and not the record, looks the record up again and, where a change must be
 * allowed, repeats the check. Deleting an event or a round ends later still, when the deletion
 * itself reports whether it succeeded.
 */
#include "events/EventEditor.h"

#include "app/Navigation.h"
#include "app/behindIndicator.h"
#include "base/Notices.h"
#include "base/time/utilsDate.h"
#include "data/sync/utilsCloudState.h"
#include "display/dialogs/text/utilsEdit.h"
#include "display/popups/XDBlockingPopup.h"
#include "events/XDConfigEvent.h"
#include "events/friends/answerInvitation.h"
#include "events/friends/matchOfFriends.h"
#include "events/friends/participants.h"
#include "events/mayChange.h"
#include "events/offerAnimalPictures.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicTournament.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/utilsEvent.h"
#include "platform/sys.h"
#include "rounds/choice/chooseRound.h"
#include "social/shownName.h"

namespace events {

namespace {

// Allows deletion only if the end may be changed and its set has at least one other end, so a set
// never loses its last end here. The archer is told why when this rule blocks it.
bool mayDelete(const Ptr<XLogicEnd>& end) {
    if (!mayChange(end)) return false;
    const bool isOnlyOne = end->set()->ends().size() == 1;
    if (isOnlyOne) refuse(tr("sceneListEnds_cannotDelete"));
    return !isOnlyOne;
}

// What a coach has scored lies on the devices of the archer, too.
std::string alsoLostBy(const XLogicEvent& event) {
    const auto archer =
        event.archerUUID != event.ownerUUID ? XLogicUser::fetchIfExists(event.archerUUID) : nullptr;
    // Nothing is added for the archer's own event, for an archer whose record is not found, or
    // while the device is not connected.
    if (!archer || !utilsCloudState::fetchIsDeviceConnected()) return "";
    return "\n\n" + tr("deleteEvent_ofArcher", social::shownName(*archer));
}

}  // namespace

void EventEditor::addEvent(XEnumCategoryType category) {
    const auto build = [this, category](const Uuid& type, const RoundOptions& roundOptions) {
        // The event and its first round are committed together, so a failure between the two steps
        // leaves no event without a round. The callback runs after the commit and can rely on
        // both.
        Transaction transaction;
        const auto event =
            XLogicEvent::createEvent({.categoryTypeEnum = category, .archerUUID = *options_.archer});
        utilsEvent::buildNewRound(*event, XLogicRoundType::fetchRoundType(type), roundOptions);
        transaction.commit();
        notices().playSound("forwardButton");
        options_.eventAdded(*event);
    };
    // The order is pictures, choice of round, then building. Nothing is stored until a round has
    // been chosen, so giving up earlier leaves no trace.
    offerAnimalPictures(category, scope_, [this, category, build] {
        chooseRound(scope_, category,
                    {.archerUUID = options_.archer, .callback = thenBehindIndicator(scope_, build)});
    });
}

void EventEditor::addRound(const Uuid& uuid) {
    const auto build = [this, uuid](const Uuid& type, const RoundOptions& roundOptions) {
        const auto event = XLogicEvent::fetchEventIfExists(uuid);
        // Checked a second time because the event may have been deleted or closed to changes while
        // the archer was choosing. It also stands between the lookup, which may find nothing, and
        // the dereference below.
        if (!mayChange(event)) return;
        const auto round =
            utilsEvent::buildNewRound(*event, XLogicRoundType::fetchRoundType(type), roundOptions);
        notices().playSound("forwardButton");
        options_.roundAdded(*round);
    };
    const auto event = XLogicEvent::fetchEventIfExists(uuid);
    if (!mayChange(event)) return;
    notices().playSound("forwardButton");
    chooseRound(scope_, event->categoryTypeEnum,
                {.archerUUID = options_.archer, .callback = thenBehindIndicator(scope_, build)});
}

void EventEditor::addTournament(XEnumCategoryType category) {
    events::addTournament(scope_, category, options_.archer, options_.eventAdded);
}

void EventEditor::addMatch(const Uuid& event) {
    events::addMatch(scope_, event, options_.archer, options_.roundAdded);
}

void EventEditor::joinMatch(const Uuid& match) {
    utilsMatch::join(
        scope_, {.archerUUID = options_.archer, .matchUUID = match, .successCallback = options_.roundAdded});
}

void EventEditor::rename(const Uuid& uuid) {
    const auto store = [this, uuid](const std::string& name) {
        const auto event = XLogicEvent::fetchEventIfExists(uuid);
        if (!mayChange(event)) return;
        Transaction transaction;
        // An event may belong to no tournament, in which case only its own name changes. Otherwise
        // both names are stored in one transaction and cannot drift apart.
        if (const auto shown = XLogicTournament::fetchTournamentIfExists(event->tournamentUUID))
            shown->setName(name);
        event->name = name;
        event->save();
        transaction.commit();
    };
    if (const auto event = XLogicEvent::fetchEventIfExists(uuid); mayChange(event))
        utilsEdit::editName(scope_, {.value = event->getDisplayString(),
                                     .title = tr("sceneListEndsEventName"),
                                     .callback = thenBehindIndicator(scope_, store)});
}

void EventEditor::configure(const Uuid& uuid) {
    const auto panel = [uuid](double width, double) {
        return std::make_shared<XDConfigEvent>(XDConfigEvent::Options{.event = uuid, .maxWidth = width});
    };
    const auto dateOf = [uuid] {
        const auto event = XLogicEvent::fetchEventIfExists(uuid);
        // 0 stands for an event that no longer exists.
        return event ? event->date : 0;
    };
    // `before` is read here, before the panel opens, and compared when it closes. Changes that
    // leave the date alone are not reported as a move.
    const auto closed = [this, uuid, dateOf, before = dateOf()] {
        if (dateOf() != before) options_.moved(uuid);
    };
    nav().popup<XDBlockingPopup>(scope_, {.padding = 8,
                                          .title = tr("xdEventSliderPanel_title"),
                                          .userUUID = *options_.archer,
                                          .contentBuilder = panel,
                                          .exitCallback = closed});
}

// A match of friends can be deleted by its owner while nobody else is in it. Only the cloud service knows who
// is, so it is asked first. Open invitations are withdrawn before anything is deleted.
void EventEditor::deleteEvent(const Uuid& uuid) {
    const auto event = XLogicEvent::fetchEventIfExists(uuid);
    if (!mayChange(event)) return;
    const auto erase = [this, uuid] {
        // If the event has gone by the time the archer confirms, there is nothing left to do and
        // no callback is made.
        if (const auto found = XLogicEvent::fetchEventIfExists(uuid))
            found->deleteEvent(scope_, awaitDeletion(uuid));
    };
    const std::string question = tr("sceneListEventsDeleteWarning", utilsDate::formatted(event->date, "%c"),
                                    event->getDisplayString()) +
                                 alsoLostBy(*event);
    const auto tournament = XLogicTournament::fetchTournamentIfExists(event->tournamentUUID);
    // In these cases the cloud service is not asked about friends: there is no tournament, it is a
    // coach's event, or the device is not connected.
    if (!tournament || tournament->isCoachEvent() || !utilsCloudState::fetchIsDeviceConnected())
        return askToDelete(question, erase);
    // The tournament belongs to somebody else, so the archer is warned about leaving its matches
    // and no invitations are withdrawn.
    if (tournament->ownerUUID != event->ownerUUID)
        return askToDelete(question + "\n\n" + tr("deleteEvent_leavesMatches"), erase);
    // The question, the invitations and the erase function are captured by value, as this method
    // has returned by the time the answers come.
    ifNoFriendHasJoined(scope_, *tournament, [=, this](const std::vector<Invitation>& open) {
        askToDelete(open.empty() ? question : question + "\n\n" + tr("deleteEvent_withdraws"),
                    [=, this] { withdraw(scope_, open, erase); });
    });
}

void EventEditor::deleteRound(const Uuid& uuid) {
    const auto round = XLogicRound::fetchRoundIfExists(uuid);
    if (!mayChange(round)) return;
    const auto erase = [this, uuid] {
        // The round is deleted through its event, and success is reported only once awaitDeletion
        // hears of it.
        if (const auto found = XLogicRound::fetchRoundIfExists(uuid))
            found->event()->deleteRound(scope_, *found, awaitDeletion(uuid));
    };
    std::string question =
        tr("sceneListRoundsDeleteWarning", round->getDisplayString()) + alsoLostBy(*round->event());
    // Added after the warning about the archer's devices, so a coach's match round can show both
    // paragraphs.
    if (XLogicMatch::fetchMatchIfExists(round->matchUUID) && utilsCloudState::fetchIsDeviceConnected())
        question += "\n\n" + tr("deleteRound_leavesMatch");
    askToDelete(std::move(question), erase);
}

void EventEditor::deleteEnd(const Uuid& uuid) {
    const auto erase = [this, uuid] {
        const auto end = XLogicEnd::fetchEndIfExists(uuid);
        if (!mayDelete(end)) return;
        end->erase();
        // Ends are erased at once, so this is reported directly, without waiting as for events and
        // rounds.
        options_.deleted(uuid);
    };
    if (const auto end = XLogicEnd::fetchEndIfExists(uuid); mayDelete(end))
        askToDelete(tr("deleteEnd", end->getDisplayString()), erase);
}

void EventEditor::askToDelete(std::string question, std::function<void()> erase) {
    confirm(scope_, std::move(question), thenBehindIndicator(scope_, std::move(erase)));
}

// The cloud service may have to be asked first, so the activity indicator shows until it has answered.
std::function<void(bool)> EventEditor::awaitDeletion(const Uuid& uuid) {
    // The indicator starts when this function is built, which is before the deletion is requested.
    // The lambda is mutable because it releases the indicator itself.
    return [this, uuid, indicator = sys::busy()](bool isGone) mutable {
        indicator.reset();
        // After a failed deletion nothing is reported, so the card stays in the list.
        if (isGone) options_.deleted(uuid);
    };
}

}  // namespace events
