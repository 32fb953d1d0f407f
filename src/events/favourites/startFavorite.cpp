/*
 * Starts a round from a favourite that the archer picks in an overlay. The choice goes through
 * offerAnimalPictures to shoot(), which creates the round, opens its first end for scoring and
 * then reports it through `made`. Only the uuid travels between these steps, and the favourite is
 * fetched again at each, so one deleted in between ends the start without a round.
 */
#include "events/favourites/startFavorite.h"

#include "app/Navigation.h"
#include "app/routes/events.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "events/dispatch.h"
#include "events/offerAnimalPictures.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/XLogicFavorite.h"

namespace events {

namespace {

// One transaction covers a new event and its round. If start.event names an event that is gone,
// the result is nullptr and shoot() stops.
Ptr<XLogicRound> roundOf(const XLogicFavorite& favorite, const FavoriteStart& start) {
    Transaction transaction;
    const auto event =
        start.event ? XLogicEvent::fetchEventIfExists(start.event) : favorite.createEvent(start.archer);
    const auto round = event ? favorite.createRound(*event) : nullptr;
    transaction.commit();
    return round;
}

void shoot(const Uuid& uuid, const FavoriteStart& start) {
    const auto favorite = fetch<XLogicFavorite>(uuid);
    const auto round = favorite ? roundOf(*favorite, start) : nullptr;
    if (!round) return;
    // Relies on a new round having an end set with a first end.
    dispatchToEnd(round->endSets().front()->fetchFirstEnd()->uuid, start.archer);
    start.made(*round);
}

}  // namespace

void startFavorite(Scope& scope, const FavoriteStart& start) {
    const auto chosen = [&scope, start](const Uuid& uuid) {
        if (const auto favorite = fetch<XLogicFavorite>(uuid))
            offerAnimalPictures(favorite->categoryType, scope, [uuid, start] { shoot(uuid, start); });
    };
    notices().playSound("forwardButton");
    // The favourite's place and competition mark are shown only if a new event will be made from
    // it; an existing event is used as it is.
    nav().overlay(scope, route::OverlayFavoriteSelect{.callback = scope.guard(chosen),
                                                      .showEventData = !start.event,
                                                      .archerUUID = start.archer,
                                                      .noItemsText = tr("sceneFavoritesNoneYet")});
}

}  // namespace events
