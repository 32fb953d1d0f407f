/*
 * Stores favourites made from practices and rounds, and pictures the overlay that lists them,
 * first empty, then filled, then with one selected and edited. Rounds may belong to an event with
 * a location, whose data the list is asked to show. A round type with six distances is built by
 * hand to give the longest case. Alerts raised on the way have to be answered before the list can
 * be used.
 */
#include "app/routes/events.h"
#include "data/constants/databaseConstants.h"
#include "data/constants/roundConstants.h"
#include "gallery/Sheet.h"
#include "model/people/XLogicLocation.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/XLogicFavorite.h"
#include "model/scoring/events/utilsEvent.h"
#include "support/shooting.h"

using namespace shooting;

namespace {

// Makes a favourite of the round and renames it if a name is given; with an empty name it keeps
// the one it was created with.
void keep(const Ptr<XLogicRound>& round, const std::string& name = {}) {
    XLogicFavorite::createFavorite(nav().showing(), *round, db().currentUserUUID);
    if (name.empty()) return;
    // createFavorite's result is not used here, so the new favourite is fetched again as the last
    // in the archer's list. This relies on that list ending with the newest.
    const auto favorite = XLogicFavorite::fetchArchersFavorites(db().currentUserUUID).back();
    favorite->name = name;
    favorite->save();
}

Ptr<XLogicRoundType> clubRound() {
    using namespace databaseConstants;
    const auto type = create<XLogicRoundType>();
    type->name = "Club round";
    type->roundCategoryUUID = roundCategoryCustomTarget;
    type->faceGroupUUID = faceGroupFitaUUID;
    // Six sets of 2 ends with 3 shots each, so 36 shots in all. They differ only in name, as face
    // and distance are the same throughout.
    for (int distance = 1; distance <= 6; ++distance) {
        const auto set = std::make_shared<XLogicRoundSet>();
        set->name = "Distance " + std::to_string(distance);
        set->faceUUID = faceFita40_UUID;
        set->distanceUUID = distance18M_UUID;
        set->shotsPerEnd = 3;
        set->endsInSet = 2;
        type->assertNewRoundSet(set);
    }
    // Comes last, once the sets have been added, so that type and sets are stored together.
    type->saveAsNewRoundType();
    return type;
}

// Without a create argument the overlay gets an empty function as its callback for new favourites.
// A given one is taken by value and moved on.
void list(Sheet& sheet, const std::string& step, std::function<void(ui::Point)> create = {}) {
    nav().overlay(nav().showing(), route::OverlayFavoriteSelect{.callback = [](const Uuid&) {},
                                                                .showEventData = true,
                                                                .archerUUID = db().currentUserUUID,
                                                                .noItemsText = tr("sceneFavoritesNoneYet"),
                                                                .newFavoriteCallback = std::move(create)});
    sheet.advance(1000);
    sheet.snap(step);
}

const Page favorites("favorites", [](Sheet& sheet) {
    // Has to come before the first keep(), while there is nothing to list.
    list(sheet, "empty");

    const auto club = create<XLogicLocation>();
    club->name = "Bogensportclub Grün-Weiß am alten Steinbruch";
    club->save();
    // A competition at a saved location; the club is saved first because the event refers to it by
    // UUID.
    const auto event = XLogicEvent::createEvent({.categoryTypeEnum = XEnumCategoryType::TARGET,
                                                 .archerUUID = db().currentUserUUID,
                                                 .eventType = XEnumEventType::COMPETITION,
                                                 .locationUUID = club->uuid});
    // Five favourites with differing options: a practice and a round outside the event, and three
    // rounds within it. One gets a long name of its own.
    keep(newPractice({.useTimer = true, .numberedArrows = true, .useShotMetrics = true}));
    keep(newRound("FITA 18 Meter", {.useInsideOut = true, .useTimer = true}, event));
    keep(newRound("FITA Men Senior", {.numberedArrows = true}, event));
    keep(newRound("Vegas 300"), "Thursday evening with the others, when the hall is not taken up");
    keep(utilsEvent::buildNewRound(*event, clubRound()));
    while (sheet.alert()) sheet.answer(sheet.alert()->buttons.front());
    // By now the loop above has answered the alerts one after another with their first button, so
    // none covers the list.
    list(sheet, "listed", [](ui::Point) {});
    sheet.tap("FITA 18");
    sheet.advance(600);
    sheet.snap("selected");
    sheet.tap("#TRAY");
    sheet.advance(600);
    sheet.snap("tray");
    sheet.tap("#EDIT");
    sheet.advance(600);
    sheet.snap("name");
});

}  // namespace
