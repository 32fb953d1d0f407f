/*
 * Shows the statistics of one round type in one scoring style, as a head of text lines above a
 * list of cards. Opening rebuilds both in a new group; the head returns its height, and the list
 * takes the space from there to the bottom. The cards know only the scores of a round, so their
 * actions first fetch the round itself and then open its summary or its analysis.
 */
#include "analysis/details/SceneAnalysisRoundTypeDetails.h"

#include "XDCommon/lists/XDPickerVerticalCards.h"
#include "XDCommon/texts/XDText.h"
#include "analysis/details/XDPickerItemReportRoundDetails.h"
#include "analysis/details/statisticTexts.h"
#include "app/goForward.h"
#include "app/routes/rounds.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "display/items/faceImages.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "model/matches/matchRules.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"
#include "reports/ReportManager.h"
#include "reports/XLogicReport.h"

namespace {

// Four lines of 17, a description of 26 and a margin of 4 make 98.
constexpr double lineHeight = 17, descriptionHeight = 26, headHeight = 4 * lineHeight + descriptionHeight + 4;

}  // namespace

SceneAnalysisRoundTypeDetails::SceneAnalysisRoundTypeDetails()
    : PaperScene({.title = tr("roundDetails"), .profileCallback = XDProfileButton::DEFAULT}) {}

void SceneAnalysisRoundTypeDetails::open(const Route& route) {
    header->tellWhose(route.archer);
    // The screen may be opened again for another report, whose content would otherwise lie over
    // the old one. The first time there is nothing to remove.
    if (content_) content_->remove();
    content_ = page->appendItem<XD>({}, {.y = contentTop});

    const auto style = XLogicScoringStyle::fetchScoringStyle(route.scoringStyle);
    const auto& counted = route.report->statistics();
    // Stays null if nothing has been counted yet or nothing in this style. It points into the
    // report's statistics and is used only during this call; what the cards need later is copied.
    const Statistics* rounds = nullptr;
    if (counted && counted->byStyles.contains(route.scoringStyle))
        rounds = &counted->byStyles.at(route.scoringStyle);
    const double top = addHead(route, *style, rounds);
    // Without statistics the head stands alone, and its height isn't needed.
    rounds ? addRounds(route, *rounds, top) : route.report->clearServerState();  // the list will count again
}

void SceneAnalysisRoundTypeDetails::didShow() {
    scope_.keep(gQuickTabs().hide());
}

double SceneAnalysisRoundTypeDetails::addHead(const Route& route, const XLogicScoringStyle& style,
                                              const Statistics* rounds) {
    constexpr double pictureSize = 70;
    // May be null. Then there is no picture, an error text replaces the name and the description
    // is blank, but the lines below keep their places.
    const auto type = route.report->roundType();
    if (const auto group = type ? type->faceGroup() : nullptr) {
        // Added before the texts, so that they are drawn over it, and faint enough to leave them
        // readable.
        const auto picture = content_->add(fetchFaceImage(*group, pictureSize));
        picture->moveTo(width - 40, headHeight / 2);
        picture->set(ui::Prop::Alpha, .12);
    }
    double y = 0;
    // Each call writes at the current y and moves it on by its room, so the order of the calls is
    // the order of the lines: they start at 0, 17, 43, 60 and 77. A text too long for the width is
    // squeezed, and a room of 26 lets the description take two lines.
    const auto write = [&](const std::string& text, double size, const char* font, ui::Color color,
                           double room = lineHeight) {
        content_->appendItem<XDText>({.text = text,
                                      .x = 7,
                                      .y = std::exchange(y, y + room),
                                      .font = font,
                                      .fontSize = size,
                                      .color = color,
                                      .scalingToWidthX = width - 14,
                                      .leeway = {.height = room}});
    };
    write(type ? type->getDisplayString() : tr("error_notPresentLocally"), 13, BoldFontName, "BLACK");
    write(type ? type->getDescriptionString() : "", 12, ItalicFontName, "DARK_ORANGE", descriptionHeight);
    write(tr("labelAndValue", tr("scoringStyle"), style.getDisplayString()), 12, NormalFontName, "BLACK");
    if (rounds) {
        write(statisticTexts::movingAverage(*rounds, style, false), 12, NormalFontName, "BLACK");
        write(statisticTexts::best(*rounds, style, false), 12, BoldFontName, "DARK_ORANGE");
    }
    const auto rule = type ? matchRule(type->matchTypeEnum) : nullptr;
    // A type without such a rule needs no note. With one, the note makes the head 98 + 17 = 115
    // high.
    if (!rule || !rule->victoryPoints) return headHeight;  // totals are only compared after the last end
    write(tr("newAnalysis_withoutDecidedMatches"), 11, ItalicFontName, "GRAY_DARK");
    return headHeight + lineHeight;
}

void SceneAnalysisRoundTypeDetails::addRounds(const Route& route, const Statistics& rounds, double top) {
    using Round = reports::RoundTypeStatistics::RoundScore;
    // Turns an action on a whole round into a callback for a card, which has just the values. The
    // round is fetched by its uuid and given to `use`; if that fails, a warning appears instead.
    // The manager is captured by value, because the callbacks outlive the route passed to this
    // method.
    const auto withRound = [this, manager = *route.manager](auto use) {
        return [=, this](const Round& values) {
            const auto tell = [] { notices().transientWarning(tr("newAnalysis_roundNotFound")); };
            manager->fetchRoundDetails(values.uuid, {scope_, {.ok = use, .failed = tell}});
        };
    };
    // Lays the summary over the scene that is showing when the round arrives, while the analysis
    // goes forward to a scene of its own.
    const auto summary = [archer = *route.archer, manager = *route.manager](const Ptr<XLogicRound>& round) {
        notices().playSound("forwardButton");
        nav().overlay(nav().showing(),
                      route::OverlayRoundSummary{.archer = archer, .round = round, .manager = manager});
    };
    const auto analysis = [archer = *route.archer](const Ptr<XLogicRound>& round) {
        goForward(route::SceneAnalysis{.archer = archer, .round = round});
    };

    XDPickerItem::List cards;
    // Rounds that share the best score each get the mark: with 540, 512 and 540 there are two.
    for (const Round& round : rounds.roundScores)
        cards.push_back(std::make_shared<XDPickerItemReportRoundDetails>(
            XDPickerItemReportRoundDetails::Options{.roundValues = round,
                                                    .isHighScore = round.score == rounds.bestScore,
                                                    .maxWidth = width - 10,
                                                    .onSummaryCallback = withRound(summary),
                                                    .onAnalysisCallback = withRound(analysis)}));
    // The height leaves out contentTop, where the group begins on the page, and the head; y counts
    // within the group and so needs the head alone.
    content_->appendItem<XDPickerVerticalCards>(
        {.maxWidth = width, .maxHeight = height - contentTop - top, .pickerList = std::move(cards)},
        {.y = top});
}
