/*
 * Shows a header with the match's name, its round type and two buttons, and below it the list of
 * standings. Both the constructor and the resync button run `buildPicker`, which leads to `show`
 * or `showNoAnswer`. An answer replaces the list as a whole, while a failure leaves an earlier
 * list in place.
 */
#include "matches/standings/XDWidgetMatchStandings.h"

#include <nlohmann/json.hpp>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/texts/standardTexts.h"
#include "matches/standings/XDPickerMatchStandings.h"
#include "matches/standings/fetchStandings.h"
#include "model/matches/XLogicMatch.h"
#include "model/rounds/XLogicRoundType.h"

XDWidgetMatchStandings::XDWidgetMatchStandings(const Route& route, ui::Size room)
    : route_(route), room_(room) {
    addHeader();
    buildPicker();
}

void XDWidgetMatchStandings::addHeader() {
    constexpr double edge = 32, margin = 7;
    // Leaves room for two buttons side by side at the right. In a room 320 wide they start at 250
    // and 284, and the text is scaled to a width of 236.
    const double buttonsX = room_.w - 2 * edge - 6;
    const auto addLine = [&](const std::string& text, double y, double size, const char* font) {
        appendItem<XDText>({.text = text,
                            .x = margin,
                            .y = y,
                            .font = font,
                            .fontSize = size,
                            .color = "VERY_DARK_ORANGE",
                            .scalingToWidthX = buttonsX - 2 * margin,
                            .leeway = {.height = 17, .isName = true},
                            .embossed = true});
    };
    // A match that is not found here leaves the header without text; the buttons and the list do
    // not need it.
    const auto match = XLogicMatch::fetchMatchIfExists(route_.matchUUID);
    const auto type = match ? match->roundType() : nullptr;
    if (match) addLine(match->name, 0, 16, BoldFontName);
    if (type) addLine(type->getDisplayString(), 17, 14, ItalicFontName);

    const auto switchOrder = [this] {
        if (picker_) picker_->switchSortOrder();
    };
    appendItem(XDButton::getButton("REORDER", switchOrder), {.x = buttonsX});
    appendItem(XDButton::getButton("CLOUDRESYNC", [this] { buildPicker(); }), {.x = buttonsX + edge + 2});
}

void XDWidgetMatchStandings::buildPicker() {
    matches::fetchStandings(
        scope_, route_.matchUUID, route_.currentArcherUUID, [this](Json rounds) { show(std::move(rounds)); },
        [this] { showNoAnswer(); });
}

void XDWidgetMatchStandings::showNoAnswer() {
    // After a failed refresh the older standings stay, and a second failure adds no second text.
    if (picker_ || noAnswer_) return;
    noAnswer_ = add(newSplaination({.text = tr("matchStandings_noAnswer"),
                                    .at = {room_.w / 2, room_.h / 3, ui::Top},
                                    .width = room_.w - 20,
                                    .align = ui::Align::Centre}));
}

void XDWidgetMatchStandings::show(Json rounds) {
    constexpr double top = 36;
    // Cleared as well as removed, so that the next answer does not remove the same text twice.
    if (noAnswer_) std::exchange(noAnswer_, nullptr)->remove();
    if (picker_) picker_->remove();
    picker_ =
        appendItem(std::make_shared<XDPickerMatchStandings>(ui::Size{room_.w - 2, room_.h - top - 2},
                                                            std::move(rounds), route_.currentArcherUUID),
                   {.y = top});
}
