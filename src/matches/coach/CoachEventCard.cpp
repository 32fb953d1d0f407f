/*
 * Shows a coach's event as a card that holds just the event's id and fetches the record whenever
 * it needs it. So a redraw shows the current name, date and place, and an event deleted elsewhere
 * gives empty content. The tray of the selected card renames and configures the event here, but
 * leaves deletion to the owner of the list.
 */
#include "matches/coach/CoachEventCard.h"

#include "base/tr.h"
#include "display/cards/XDisplayActionTray.h"
#include "display/dialogs/text/utilsEdit.h"
#include "matches/tournaments/XDConfigTournament.h"
#include "model/matches/XLogicTournament.h"
#include "model/people/XLogicLocation.h"

namespace matches {

CoachEventCard::CoachEventCard(const Uuid& tournament, double width,
                               std::function<void(CoachEventCard&)> askToDelete)
    : ContentCard({.maxWidth = width, .maxHeight = 56, .style = styles::eventCard}),
      uuid(tournament),
      askToDelete_(std::move(askToDelete)) {}

Ptr<XLogicTournament> CoachEventCard::tournament() const {
    return XLogicTournament::fetchTournamentIfExists(uuid);
}

std::string CoachEventCard::preTitle() const {
    const auto shown = tournament();
    return shown ? shown->name : "";
}

CardContent CoachEventCard::content() {
    const auto shown = tournament();
    if (!shown) return {};
    // An event may have no place, in which case the third line stays empty.
    const auto place = shown->location();
    return {.lines = {{shown->name, 16, BoldFontName},
                      {shown->getStartDateString()},
                      {place ? place->getDisplayString() : ""}}};
}

void CoachEventCard::_assertionsForSelected() {
    selectionGroup().appendItem<XDisplayActionTray>(
        {.name = "coachEvent",
         .rowWidth = maxWidth(),
         .actions = {{"EDIT", [this] { rename(); }},
                     {"CONFIGURE", [this] { XDConfigTournament::open(scope_, uuid, [this] { refresh(); }); }},
                     {"DELETE", [this] { askToDelete_(*this); }}}});
}

void CoachEventCard::rename() {
    const auto store = [this](const std::string& name) {
        // Fetches again, because the event may have been deleted while the editor was open. The
        // name is then dropped and the card still redraws.
        if (const auto renamed = tournament()) renamed->setName(name);
        refresh();
    };
    if (const auto shown = tournament())
        utilsEdit::editName(scope_, {.value = shown->name, .title = tr("name"), .callback = store});
}

}  // namespace matches
