#include "events/friends/matchOfFriends.h"

#include "app/Navigation.h"
#include "app/behindIndicator.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/constants/databaseConstants.h"
#include "display/dialogs/text/XDisplayBlockingDialogNameAndDescription.h"
#include "events/friends/chooseFriends.h"
#include "events/mayChange.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicTournament.h"
#include "model/matches/utilsMatch.h"
#include "model/scoring/utilsEvent.h"
#include "rounds/choice/chooseRound.h"

namespace events {

namespace {

// Of a tournament or a match, which is looked up again when the archer has written.
template <class Item>
void editNameAndDescriptionOfItem(Scope& owner, const Item& item, const std::string& title,
                                  std::function<void()> done) {
    using Dialog = XDisplayBlockingDialogNameAndDescription;
    const auto store = [uuid = item.uuid, done](const Dialog::Texts& texts) {
        if (texts.name.empty()) {
            warningAlert(tr("sceneCreateCustomRoundNameWarning"));
            return false;
        }
        if (const auto stored = fetch<Item>(uuid)) {
            stored->name = texts.name;
            stored->description = texts.description;
            stored->save();
            done();
        }
        return true;
    };
    nav().popup<Dialog>(owner, {.title = title,
                                .name = item.name,
                                .description = item.description.value_or(""),
                                .callOnOk = store,
                                .callOnCancel = [name = item.name] {
                                    notices().transientWarning(tr("matchOfFriends_keptEmpty", name), 3000);
                                }});
}

Ptr<XLogicTournament> createTournamentOfFriends() {
    Transaction transaction;
    const auto tournament =
        XLogicTournament::createTournament({.type = XEnumTournamentType::VIRTUAL,
                                            .policy = XEnumParticipationPolicy::INVITE,
                                            .locationUUID = databaseConstants::locationVirtualUUID,
                                            .namePrefix = tr("qelEvent")});
    tournament->description = tr("matchOfFriends");
    tournament->publish();
    transaction.commit();
    return tournament;
}

}  // namespace

void createMatchOfFriends(XEnumCategoryType category, const Uuid& roundType, const RoundOptions& options,
                          const std::vector<Uuid>& invited) {
    Transaction transaction;
    const auto tournament = createTournamentOfFriends();
    XLogicMatch::createMatch(*tournament, *XLogicRoundType::fetchRoundType(roundType), options, category)
        ->stateParticipants(invited);
    transaction.commit();
}

void addTournament(Scope& owner, XEnumCategoryType category, const Uuid& archer,
                   std::function<void(const XLogicEvent&)> added) {
    const auto tournament = createTournamentOfFriends();
    const auto build = [=, uuid = tournament->uuid] {
        Transaction transaction;
        const auto event = utilsMatch::buildEvent(uuid, category, archer);
        transaction.commit();
        notices().playSound("forwardButton");
        added(*event);
    };
    editNameAndDescriptionOfItem(owner, *tournament, tr("tournamentNameDescription"),
                                 thenBehindIndicator(owner, build));
}

void addMatch(Scope& owner, const Uuid& uuid, const Uuid& archer,
              std::function<void(const XLogicRound&)> added) {
    if (!mayChange(XLogicEvent::fetchEventIfExists(uuid))) return;
    notices().playSound("forwardButton");

    const auto build = [=](const Uuid& match, const std::vector<Uuid>& invited, const Uuid& type,
                           const RoundOptions& options) {
        const auto event = XLogicEvent::fetchEventIfExists(uuid);
        const auto made = XLogicMatch::fetchMatchIfExists(match);
        if (!made || !mayChange(event)) return;
        Transaction transaction;
        made->stateParticipants(invited);
        const auto round =
            utilsEvent::buildNewRound(*event, XLogicRoundType::fetchRoundType(type), options, match);
        transaction.commit();
        notices().playSound("forwardButton");
        added(*round);
    };
    const auto create = [=, &owner](const std::vector<Uuid>& invited, const Uuid& type,
                                    const RoundOptions& options) {
        const auto event = XLogicEvent::fetchEventIfExists(uuid);
        const auto tournament =
            event ? XLogicTournament::fetchTournamentIfExists(event->tournamentUUID) : nullptr;
        if (!tournament || !mayChange(event)) return;
        const auto match = XLogicMatch::createMatch(*tournament, *XLogicRoundType::fetchRoundType(type),
                                                    options, event->categoryTypeEnum);
        editNameAndDescriptionOfItem(
            owner, *match, tr("matchNameDescription"),
            thenBehindIndicator(owner, [=, match = match->uuid] { build(match, invited, type, options); }));
    };
    chooseFriends(owner, archer, [=, &owner](const std::vector<Uuid>& invited) {
        const auto event = XLogicEvent::fetchEventIfExists(uuid);
        if (!mayChange(event)) return;
        chooseRound(owner, event->categoryTypeEnum,
                    {.archerUUID = archer,
                     .callback = std::bind_front(create, invited),
                     .allowPractice = false,
                     .allowCloning = false,
                     .allowCustom = false,
                     .allowElimination = false,
                     .roundOptionLimits = {.allowNumbered = false, .allowMetrics = false}});
    });
}

}  // namespace events
