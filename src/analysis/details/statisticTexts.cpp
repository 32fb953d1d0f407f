/*
 * Joins numbers into one line of text, a main part followed by optional ones behind separators.
 * Hits are added only if the user's setting shows them; for the best score and the average the
 * caller must want them too. Whether an X count appears depends on the scoring style there, but
 * for a single score on whether a count was passed.
 */
#include "analysis/details/statisticTexts.h"

#include <cmath>

#include "base/text/shownNumber.h"
#include "base/time/utilsDate.h"
#include "base/tr.h"
#include "data/settings/sharedSettings.h"
#include "model/targets/XLogicScoringStyle.h"

using Style = reports::RoundTypeStatistics::Style;

namespace {

std::string oneMore(const std::string& text) {
    return " :: " + text;
}

// Rounds before formatting: 271.666 becomes 271.67.
std::string toHundredths(double average) {
    return shownNumber(std::round(average * 100) / 100);
}

}  // namespace

std::string statisticTexts::best(const Style& rounds, const XLogicScoringStyle& style, bool withHits) {
    std::string text = tr("sceneEventGloryBest", rounds.bestScore, rounds.maxScore);
    // The style decides, so a missing count is written as "0X".
    if (style.fetchCanScoreX()) text += oneMore(std::to_string(rounds.bestXCount.value_or(0)) + 'X');
    if (withHits && sharedSettings::doShowHits.get())
        text += oneMore(std::to_string(rounds.bestHitCount) + 'H');
    return text + oneMore(utilsDate::formatted(rounds.bestDate, utilsDate::dayPattern));
}

std::string statisticTexts::movingAverage(const Style& rounds, const XLogicScoringStyle& style,
                                          bool withHits) {
    const auto& average = rounds.runningAverage;
    std::string text = tr("sceneEventGloryMovingAverage", average.count, toHundredths(average.avgScore));
    if (style.fetchCanScoreX()) text += oneMore(toHundredths(average.avgXCount) + 'X');
    if (withHits && sharedSettings::doShowHits.get())
        text += oneMore(toHundredths(average.avgHitCount) + 'H');
    return text;
}

// Gives "540 / 600 :: 12X :: 58H" with hits shown. A count of zero is written, while a missing one
// drops its part.
std::string statisticTexts::score(int score, int maxScore, std::optional<int> xCount, int hitCount) {
    std::string text = std::to_string(score) + " / " + std::to_string(maxScore);
    if (xCount) text += oneMore(std::to_string(*xCount) + 'X');
    if (sharedSettings::doShowHits.get()) text += oneMore(std::to_string(hitCount) + 'H');
    return text;
}
