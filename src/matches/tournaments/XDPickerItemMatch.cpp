/*
 * Fills the card of a match with its name, round type, participation and icons, read from the
 * match whenever the content is asked for.
 */
#include "matches/tournaments/XDPickerItemMatch.h"

#include "matches/tournaments/tournamentIcons.h"
#include "model/matches/XLogicMatch.h"
#include "model/rounds/XLogicRoundType.h"
#include "rounds/cards/cardTexts.h"

// The base class is initialised before match_, so the uuid is read before the pointer is moved
// away.
XDPickerItemMatch::XDPickerItemMatch(Ptr<XLogicMatch> match, double width)
    : BrowserCard(match->uuid, BrowserLevel::Round, {width, 50}, styles::roundCard),
      match_(std::move(match)) {}

std::string XDPickerItemMatch::preTitle() const {
    return match_->name;
}

CardContent XDPickerItemMatch::content() {
    const auto type = match_->roundType();
    const auto fact = [](const char* label, const std::string& value) {
        return CardContent::Line{.text = value, .color = "VERY_DARK_ORANGE", .lead = labelled(tr(label), "")};
    };
    return {.heading = {{match_->name, 12, BoldFontName, "VERY_DARK_ORANGE"}},
            .lines = {fact("round", type ? type->getDisplayString() : tr("unknown")),
                      fact("participation", matches::participationIn(*match_))},
            .icons = matches::iconsOf(*match_),
            .hasTray = false};
}
