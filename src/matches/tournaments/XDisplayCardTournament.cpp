/*
 * Lays out a tournament as a table row, with its name, dates and place as three lines and a strip
 * of icons along the bottom. Texts and icons are made once, in the constructor, and do not follow
 * later changes of the record. Selecting the row adds a tray whose buttons run the callbacks from
 * the options, and deselecting removes it. actionTray_ is set just as long as that tray is there.
 */
#include "matches/tournaments/XDisplayCardTournament.h"

#include "XDCommon/texts/XDText.h"
#include "display/buttons/XDisplayTapIcon.h"
#include "display/cards/XDisplayActionTray.h"
#include "matches/tournaments/tournamentIcons.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/matches/XLogicTournament.h"
#include "model/people/XLogicLocation.h"

XDisplayCardTournament::XDisplayCardTournament(const Options& options)
    : XDisplayCardAbstract({options.width, options.height}), options_(options) {
    const XLogicTournament& shown = **options_.item;
    const auto place = shown.location();
    // Each line starts at 7 and is held to 40 less than the card's width, which leaves 33 free at
    // the right.
    const auto addLine = [&](const std::string& text, double y, const char* font, double size, bool isName) {
        appendItem<XDText>({.text = text,
                            .x = 7,
                            .y = y,
                            .font = font,
                            .fontSize = size,
                            .scalingToWidthX = cardWidth - 40,
                            .leeway = {.isName = isName}});
    };
    addLine(shown.name, 3, BoldFontName, 16, true);
    addLine(shown.getStartDateString() + " - " + shown.getEndDateString(), 23, NormalFontName, 12, false);
    addLine(place ? place->getDisplayString() : "", 38, NormalFontName, 12, true);
    assertIcons();
}

void XDisplayCardTournament::assertIcons() {
    constexpr double size = 20;
    auto icons = matches::iconsOf(**options_.item);
    // The journal icon comes last, and only if the tournament has at least one entry.
    if (XLogicLogEntry::countEntriesForObject((*options_.item)->uuid) > 0)
        icons.push_back({"btns2/nav/journal.png", tr("iconsEventComment")});
    // Icons run from the left with gaps of 4, so they start at 7, 31 and 55. In a card 80 high
    // their top is at 56, which leaves 4 below them.
    double x = 7;
    for (const auto& icon : icons) {
        appendItem<XDisplayTapIcon>({.iconPath = icon.path, .size = size, .tapString = icon.help},
                                    {.x = x, .y = cardHeight - size - 4})
            ->set(ui::Prop::Alpha, .8);
        x += size + 4;
    }
}

void XDisplayCardTournament::_assertionsForSelected() {
    // A tray left from an earlier selection is removed first. Otherwise the new one would replace
    // the only pointer to it, and it would stay on the card.
    _deassertionsForSelected();
    actionTray_ = appendItem<XDisplayActionTray>({.name = "tournamentCardActionTray",
                                                  .rowWidth = cardWidth,
                                                  .actions = {{"SUMMARY", options_.summaryCallback},
                                                              {"JOURNAL", options_.noteCallback},
                                                              {"CONFIGURE", options_.editCallback},
                                                              {"DELETE", options_.deleteCallback}}});
}

void XDisplayCardTournament::_deassertionsForSelected() {
    // The member is cleared before the tray is removed, so a second call finds nothing to do.
    if (actionTray_) std::exchange(actionTray_, nullptr)->remove();
}
