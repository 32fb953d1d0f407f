/*
 * Draws the details of one archer's standing: portrait, name, a row for each end set and the total
 * at the bottom. The constructor places the rows from top to bottom and leaves the columns of each
 * to addEndSet(). heightFor() must agree with this layout, because the total is placed from it and
 * not from the last row.
 */
#include "matches/standings/StandingDetails.h"

#include "XDCommon/texts/XDText.h"
#include "display/items/XDisplayUserProfileMedia.h"
#include "model/builtInName.h"
#include "model/people/XLogicUser.h"

namespace {

constexpr double portraitSide = 44, rowHeight = 20, textX = 56;
constexpr double trayHandle = 28;  // at the right edge, while the card is selected
constexpr double checkWidth = 12, takenWidth = 44, scoreWidth = 80, columnGap = 4;

std::string ofMost(int number, int most, const char* between) {
    return std::to_string(number) + between + std::to_string(most);
}

// With a score of 270 of 300 and 12 as xCount, the separators "/" and "::" give "270/300::12X". A
// count that is present but 0 still shows as "0X"; only an absent one is left out.
std::string scoreText(const Totals& totals, const char* slash, const char* colons) {
    return ofMost(totals.score, totals.maxScore, slash) +
           (totals.xCount ? colons + std::to_string(*totals.xCount) + "X" : "");
}

}  // namespace

namespace matches {

// Two rows are added for the name and the total. One end set gives 40 + 20 * 2 = 80, the same as
// two, and three give 100.
double StandingDetails::heightFor(const Standing& standing) {
    constexpr std::size_t besideHandle = 2;  // rows; the total stands below the handle
    return 2 * rowHeight + rowHeight * double(std::max(standing.endSets.size(), besideHandle));
}

StandingDetails::StandingDetails(const Options& options) {
    const Standing& standing = options.standing;
    // The user may be missing here; the name comes from the standing, so only the portrait is
    // affected.
    const auto user = XLogicUser::fetchIfExists(standing.archer);
    appendItem<XDisplayUserProfileMedia>(
        {.profileMediaUUID = user ? user->getProfileMediaUUID() : std::nullopt, .size = portraitSide},
        {.x = 5, .y = 5});

    // The name and the end sets end before the handle. The total may use the width below it, which
    // is why heightFor() reserves at least two rows.
    const double right = options.maxWidth - trayHandle;
    appendItem<XDText>({.text = standing.name,
                        .x = textX,
                        .y = 3,
                        .font = BoldFontName,
                        .color = "VERY_DARK_ORANGE",
                        .scalingToWidthX = right - textX,
                        .leeway = {.isName = true}});
    // The first end set stands at 20, below the name. With three of them the rows are at 20, 40
    // and 60, and the total follows at 100 - 20 = 80.
    double y = rowHeight;
    for (const auto& endSet : standing.endSets) {
        addEndSet(endSet, y, right);
        y += rowHeight;
    }
    appendItem<XDText>(
        {.text = tr("labelAndValue", tr("totalScore"), scoreText(standing.totals, " / ", " :: ")),
         .x = options.maxWidth - 7,
         .y = heightFor(standing) - rowHeight,
         .font = BoldFontName,
         .fontSize = 13,
         .align = ui::Align::Right,
         .color = "DARK_ORANGE",
         .scalingToWidthX = options.maxWidth - textX - 7,
         .embossed = true});
}

void StandingDetails::addEndSet(const Standing::EndSet& endSet, double y, double right) {
    const Totals& totals = endSet.totals;
    const bool isComplete = totals.shotsTaken == totals.maxShots;
    add(ui::image({.file = {isComplete ? "icons/checkMark.png" : "icons/checkmarkEmpty.png"},
                   .at = {textX, y, ui::TopLeft},
                   .size = ui::Size{checkWidth, 16}}));
    const double nameX = textX + checkWidth + columnGap;
    // The columns are laid out from the right, and the name gets what remains. For a right edge of
    // 272 the score starts at 192, the shots at 144 and the name at 72, with 144 - 4 - 72 = 68 for
    // its width.
    const double scoreX = right - scoreWidth, takenX = scoreX - takenWidth - columnGap;
    const auto addCell = [&](const std::string& text, double x, double width, bool isName) {
        appendItem<XDText>({.text = text,
                            .x = x,
                            .y = y + 1,
                            .font = isName ? NormalFontName : ItalicFontName,
                            .fontSize = 11,
                            .color = isName ? "BLACK" : ui::Color("DARK_ORANGE"),
                            .scalingToWidthX = width,
                            .leeway = {.height = 16, .isName = isName}});
    };
    addCell(translatedName(endSet.name), nameX, takenX - columnGap - nameX, true);
    addCell(ofMost(totals.shotsTaken, totals.maxShots, "/"), takenX, takenWidth, false);
    addCell(scoreText(totals, "/", "::"), scoreX, scoreWidth, false);
}

}  // namespace matches
