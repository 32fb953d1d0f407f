/*
 * Builds a scrolling score card for one end, with a line above it that tells the archer what to
 * do. The constructor fits the pitch of the rows to the height that is left, places the card in
 * the scroll view and then restores the scroll offset. Entries reach the owner through the
 * callbacks handed to the card, and the owner calls updateInstruction when the state of the end
 * changes.
 */
#include "scoring/panel/CardEntry.h"

#include "app/look/appColors.h"
#include "app/look/fonts.h"
#include "base/tr.h"
#include "display/quickTabs/XDQuickTab.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/targets/XLogicScoringStyle.h"
#include "scoring/card/XDisplayScoreCard.h"
#include "scoring/panel/endRules.h"
#include "scoring/quiver/trays.h"

namespace scoring {

namespace {

constexpr double besideStrips = 31 + XDQuickTab::width;  // the rows' numbers, and the tabs at the right

std::string instructionOf(const XLogicEnd& end) {
    // Comes first, since a completed end needs this hint whatever its number of arrows is.
    if (canBeReopened(end)) return tr("sceneEditEndMarkedComplete");
    const bool isNumbered = end.set()->numberedArrows;
    const int perEnd = end.getShotsPerEnd();
    if (perEnd == 0)
        return isNumbered ? tr("sceneEditEndScoreCardNumberedArrows")
                          : tr("sceneEditEndScoreCardPracticeSession");
    if (perEnd == 1)
        return isNumbered ? tr("sceneEditEndScoreCardOneNumbered") : tr("sceneEditEndScoreCardOneRow");
    return isNumbered ? tr("sceneEditEndScoreCardNotPracticeNumbered", perEnd)
                      : tr("sceneEditEndScoreCardNotPractice");
}

}  // namespace

CardEntry::CardEntry(const Options& options) {
    const XLogicEnd& end = **options.setEnd;
    const auto round = end.set()->round();
    const ui::Size size = options.size;
    const double cardTop = options.top;
    // An animal takes 54 units at the left, so the text gets narrower by 54 and its middle moves
    // right by 27.
    const double besideAnimal = end.roundEnd && end.roundEnd->animalUUID ? 54 : 0;
    instruction_ = add(ui::text({.at = {(size.w + besideAnimal) / 2, cardTop - 6, ui::Bottom},
                                 .font = ItalicFontName,
                                 .width = size.w - 80 - besideAnimal,
                                 .align = ui::Align::Centre,
                                 .color = "VERY_DARK_ORANGE"}));
    updateInstruction(end);

    constexpr double firstRow = 55, belowRows = 75;
    const int rows = scoring::arrowsToChooseFrom(end);
    area_ = add(ui::scrollView({.at = {0, cardTop, ui::TopLeft},
                                .size = {size.w, size.h - cardTop},
                                .bar = appColors::SCROLLVIEW_SCROLLBAR,
                                .room = belowRows}));
    // A panel 568 high with its card at 135 leaves 568 - 135 - 55 - 75 = 303, so six rows get a
    // pitch of 50.5 before the clamp. The max keeps an end without rows from dividing by zero.
    const auto card = area_->content().add<XDisplayScoreCard>(
        {.possibleStates = round->scoringStyle->possibleValuesArray(*round->roundType, *end.getFace()),
         .slotsToBuild = rows,
         .updateCallback = options.updateCallback,
         .startScoringCallback = options.startScoringCallback,
         .canDoubleTap = end.getShotsPerEnd() > 0 && !end.set()->numberedArrows,
         .maxStripWidth = size.w - besideStrips,
         .rowPitch = std::clamp((size.h - cardTop - firstRow - belowRows) / std::max(rows, 1),
                                XDisplayScoreCard::leastPitch, XDisplayScoreCard::mostPitch),
         .recent = options.recent});
    // A card of 300 in a panel of 320 would stand at 20 and is held at 15.
    card->moveTo(std::min(15., (size.w - card->size().w) / 2 + 10), firstRow);
    rowsBottom_ = cardTop + firstRow + card->size().h;
    card->updateActiveEnd(end);
    area_->scrollTo(options.scrollOffset);
    add(ui::box({.at = {0, cardTop, ui::Left}, .size = {size.w, 2}, .fill = "ORANGE"}));
}

void CardEntry::updateInstruction(const XLogicEnd& end) {
    instruction_->text(instructionOf(end));
}

}  // namespace scoring
