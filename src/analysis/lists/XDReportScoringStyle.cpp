/*
 * Lays out one row, 64 high: buttons from the right edge inwards, then four lines of text from the
 * top down. The buttons have to come first, because each one moves the right limit that the text
 * is scaled to.
 */
#include "analysis/lists/XDReportScoringStyle.h"

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/styles.h"
#include "analysis/details/statisticTexts.h"
#include "base/tr.h"
#include "model/targets/XLogicScoringStyle.h"

XDReportScoringStyle::XDReportScoringStyle(const Options& options) : size_{options.maxWidth, 64} {
    constexpr double edge = 36, inset = 5, lineHeight = 14.5;
    add(styles::layoutRoundScoringStyle.box(size_));

    double right = size_.w - inset;
    const auto addButton = [&](const char* name, const std::function<void()>& action) {
        if (!action) return;
        appendItem(XDButton::getButton(name, action, {.size = edge}),
                   {.x = right - edge, .y = (size_.h - edge) / 2});
        // With a maxWidth of 300, right starts at 295, and two buttons bring it to 215, so the
        // lines are scaled to 215 - 10 = 205. Without showGraph, LISTING takes the outer place and
        // the lines get 245.
        right -= edge + 4;
    };
    addButton("ANALYSIS", options.showGraph);
    addButton("LISTING", options.showRounds);

    const XLogicScoringStyle& style = **options.scoringStyle;
    const auto& rounds = **options.styleValues;
    const XDText::Options lines[] = {
        {.text = style.getDisplayString(), .font = ItalicFontName, .color = "BLACK"},
        {.text = statisticTexts::best(rounds, style, true), .font = BoldFontName, .color = "DARK_ORANGE"},
        {.text = statisticTexts::movingAverage(rounds, style, true), .color = "VERY_DARK_ORANGE"},
        {.text = tr("sceneEventGloryRoundsShot", rounds.count),
         .font = ItalicFontName,
         .color = "VERY_DARK_ORANGE"},
    };
    double y = 3;
    for (XDText::Options line : lines) {
        line.x = inset;
        line.y = y;
        line.fontSize = 11;
        line.scalingToWidthX = right - 2 * inset;
        appendItem<XDText>(line);
        y += lineHeight;
    }
}
