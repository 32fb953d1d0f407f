/*
 * Leads a coach from the favourites of an archer to a stored round at a tournament. A chosen
 * favourite goes on to `create`. A new one passes through `chooseCategory` and `chooseType`, which
 * makes a favourite of the round type, so both ways end in `create` with the uuid of a favourite.
 * Each step runs in a callback of the step before: `wanted` is copied into these, but the scope is
 * held by reference and must outlive them.
 */
#include "matches/coach/startCoachedRound.h"

#include "XDCommon/popups/XDBlockingMultiButton.h"
#include "app/Navigation.h"
#include "app/behindIndicator.h"
#include "app/routes/events.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/settings/Setting.h"
#include "events/offerAnimalPictures.h"
#include "model/matches/XLogicTournament.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/XLogicFavorite.h"
#include "rounds/cards/ArcherScoringState.h"
#include "rounds/choice/chooseRound.h"

namespace matches {

namespace {

// The favourite and the tournament are looked up here, at the last moment, because either may have
// gone while the coach was choosing.
void create(const CoachedRound& wanted, const Uuid& favoriteUUID) {
    const auto favorite = fetch<XLogicFavorite>(favoriteUUID);
    if (!favorite || !XLogicTournament::fetchTournamentIfExists(*wanted.tournament)) return refuse();
    // The transaction spans the search for the event and the creation of the round. The commit
    // comes before the settings and `made`, so that neither refers to a round that was not stored.
    Transaction transaction;
    const auto event = XLogicEvent::findCategoryEventForArcherAtTournament(
        db().currentUserUUID, wanted.archer, wanted.tournament, favorite->categoryType);
    const auto round = favorite->createRound(*event);
    transaction.commit();
    Setting<std::optional<Uuid>>{"lastRoundUUID_" + std::string(wanted.archer->text())}.set(round->uuid);
    // The first end-set becomes the one to score. A round without end-sets leaves the archer's
    // scoring state alone.
    if (const auto endSets = round->endSets(); !endSets.empty())
        sendToScoring(*endSets.front(), wanted.archer);
    (*wanted.made)(*round);
}

void chooseType(Scope& scope, const CoachedRound& wanted, XEnumCategoryType category) {
    // The favourite is made only after a round type was taken, so leaving the choice earlier
    // stores nothing.
    const auto take = [&scope, wanted, category](const Uuid& type, const RoundOptions& options) {
        behindIndicator(scope, [=] {
            create(wanted, XLogicFavorite::createFavoriteFromRoundType(*XLogicRoundType::fetchRoundType(type),
                                                                       options, wanted.archer, category)
                               ->uuid);
        });
    };
    events::offerAnimalPictures(category, scope, [&scope, wanted, category, take] {
        chooseRound(scope, category, {.archerUUID = wanted.archer, .callback = take});
    });
}

void chooseCategory(Scope& scope, const CoachedRound& wanted, ui::Point under) {
    std::vector<XDMultiButton::Button> buttons;
    for (const auto& [name, caption, category] :
         {std::tuple{"NEW_TARGET", "target", XEnumCategoryType::TARGET},
          {"NEW_FIELD", "field", XEnumCategoryType::FIELD},
          {"NEW_3D", "threeD", XEnumCategoryType::THREE_D}})
        buttons.push_back({.buttonName = name,
                           .callback =
                               [&scope, wanted, category](const ui::Touch& touch) {
                                   // This popup closes before the next choice opens.
                                   closePopup(*touch.target);
                                   chooseType(scope, wanted, category);
                               },
                           .caption = tr(caption)});
    notices().playSound("click");
    nav().popup<XDBlockingMultiButton>(scope,
                                       {.under = under, .row = {.buttons = buttons, .buttonSize = 50}});
}

}  // namespace

void startCoachedRound(Scope& scope, const CoachedRound& wanted) {
    // A favourite that no longer exists ends the matter here without a message. It is fetched for
    // its category, which decides about the animal pictures, and `create` fetches it again by its
    // uuid.
    const auto chosen = [&scope, wanted](const Uuid& uuid) {
        if (const auto favorite = fetch<XLogicFavorite>(uuid))
            events::offerAnimalPictures(favorite->categoryType, scope, [&scope, wanted, uuid] {
                behindIndicator(scope, [wanted, uuid] { create(wanted, uuid); });
            });
    };
    notices().playSound("click");
    nav().overlay(scope, route::OverlayFavoriteSelect{
                             .callback = scope.guard(chosen),
                             .showEventData = false,
                             .archerUUID = wanted.archer,
                             .noItemsText = tr("noFavoritesForArcherYet"),
                             .newFavoriteCallback = scope.guard([&scope, wanted](ui::Point under) {
                                 chooseCategory(scope, wanted, under);
                             })});
}

}  // namespace matches
