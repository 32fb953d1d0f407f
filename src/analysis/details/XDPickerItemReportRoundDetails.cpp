/*
 * Draws one round as a card: the date with its marks, a row for each end-set and, if there are
 * several, a total. The base class wants the height at construction, long before anything is
 * drawn, so the names and scores are worked out twice, once to add up the height and once to
 * render. Both passes must use the same texts, room and pitch, or the rows would no longer match
 * the card. Selecting the card adds a tray whose two actions hand the round's values to the
 * callbacks.
 */
#include "analysis/details/XDPickerItemReportRoundDetails.h"

#include <algorithm>

#include "XDCommon/buttons/XDTapIcon.h"
#include "XDCommon/texts/XDText.h"
#include "XDCommon/texts/squeeze.h"
#include "analysis/details/statisticTexts.h"
#include "base/time/utilsDate.h"
#include "base/tr.h"
#include "display/cards/XDisplayActionTray.h"
#include "model/rounds/XLogicRoundSet.h"

namespace {

// Scores end and the medal stops at trayHandle from the right edge, which leaves that strip free.
constexpr double textLeft = 7, nameLeft = textLeft + 8, trayHandle = 32, fontSize = 11;
constexpr double linePitch = 15, pitchOfTwoLines = 25;

// Takes two passes, since a layout is numbered only if it occurs more than once. The number is the
// place among all the sets: A, B, A gives A with 1, plain B and A with 3. Sets that aren't found
// share one error text and are numbered likewise.
std::vector<std::string> namesOf(const std::vector<reports::RoundTypeStatistics::SetScore>& sets) {
    std::vector<std::string> layouts, names;
    for (const auto& set : sets) {
        const auto roundSet = XLogicRoundSet::fetchRoundSetIfExists(set.roundSetUUID);
        layouts.push_back(roundSet ? roundSet->getDisplayString() : tr("error_notPresentLocally"));
    }
    for (const std::string& layout : layouts) {
        const bool isOnlyOne = std::ranges::count(layouts, layout) == 1;
        names.push_back(isOnlyOne ? layout : tr("xlSet_ofSeveral", layout, names.size() + 1));
    }
    return names;
}

// Serves an end-set and a whole round alike, as both have these four fields.
std::string scoreOf(const auto& part) {
    return statisticTexts::score(part.score, part.maxScore, part.xCount, part.hitCount);
}

// The width left for a name: on a card of 300 with a score 60 wide, 300 - 32 - 60 - 8 - 15 = 185.
double roomBeside(const std::string& score, double cardWidth) {
    constexpr double gap = 8;
    return cardWidth - trayHandle - ui::measure({.text = score, .fontSize = fontSize}).w - gap - nameLeft;
}

// A name that is too long for one line of the smallest letters is broken.
double pitchOf(const std::string& name, double room) {
    // Follows the limits that squeeze has for one line. A name 240 wide at the smallest size needs
    // 204, so with a room of 185 it gets the pitch of two lines.
    const double least = ui::measure({.text = name, .fontSize = smallestFontSize}).w * narrowestText;
    return least > room ? pitchOfTwoLines : linePitch;
}

// Several end-sets have a total below them.
double heightFor(const XDPickerItemReportRoundDetails::Options& options) {
    const auto& sets = options.roundValues->endSets;
    const auto names = namesOf(sets);
    // Two sets with short names take 24 + 15 + 2 * 15 = 69. A single one would take 39 and is
    // raised to 46.
    double height = 24 + (sets.size() > 1 ? linePitch : 0);
    for (std::size_t i = 0; i < sets.size(); ++i)
        height += pitchOf(names[i], roomBeside(scoreOf(sets[i]), *options.maxWidth));
    return std::max(46., height);
}

}  // namespace

// heightFor reads the parameter, because options_ is initialized only after the base class.
XDPickerItemReportRoundDetails::XDPickerItemReportRoundDetails(const Options& options)
    : XDPickerItem({.maxWidth = options.maxWidth,
                    .maxHeight = heightFor(options),
                    .style = styles::grayCard,
                    .styleWarning = styles::grayCardWarning}),
      options_(options) {}

void XDPickerItemReportRoundDetails::render() {
    const RoundValues& round = *options_.roundValues;
    const auto date =
        renderGroup().appendItem<XDText>({.text = utilsDate::formatted(round.date, utilsDate::dayPattern),
                                          .x = textLeft,
                                          .y = 2,
                                          .font = BoldFontName,
                                          .color = "VERY_DARK_ORANGE"});
    // The star stands behind the date, whose width depends on its text and so has to be measured.
    if (options_.isHighScore)
        renderGroup().add(ui::image({.file = {"icons/star.png"},
                                     .at = {textLeft + date->measure().w + 4, 1, ui::TopLeft},
                                     .size = ui::Size{16, 16}}));
    if (round.eventType == XEnumEventType::COMPETITION)
        renderGroup().appendItem<XDTapIcon>(
            {.iconPath = "icons/medal.png", .size = 16, .tapString = tr("iconsCompetition")},
            {.x = maxWidth() - trayHandle - 16, .y = 1});

    // The first row is at 18; two short ones put the total at 48, on a card of 69.
    double y = 3 + linePitch;
    const auto names = namesOf(round.endSets);
    for (std::size_t i = 0; i < names.size(); ++i) {
        const std::string score = scoreOf(round.endSets[i]);
        addScore(names[i], score, y, false);
        // Must advance by what heightFor added for this row.
        y += pitchOf(names[i], roomBeside(score, maxWidth()));
    }
    if (round.endSets.size() > 1) addScore(tr("total"), scoreOf(round), y, true);
}

void XDPickerItemReportRoundDetails::addScore(const std::string& name, const std::string& score, double y,
                                              bool isTotal) {
    const ui::Color color = isTotal ? "DARK_ORANGE" : ui::Color("VERY_DARK_ORANGE");
    renderGroup().appendItem<XDText>({.text = score,
                                      .x = maxWidth() - trayHandle,
                                      .y = y,
                                      .font = isTotal ? BoldFontName : NormalFontName,
                                      .fontSize = fontSize,
                                      .align = ui::Align::Right,
                                      .color = color});
    // No leeway is given, so squeeze breaks the name only if one line would need letters below the
    // smallest. That is the case for which pitchOf reserves more height.
    renderGroup().appendItem<XDText>({.text = name,
                                      .x = nameLeft,
                                      .y = y,
                                      .font = isTotal ? ItalicFontName : NormalFontName,
                                      .fontSize = fontSize,
                                      .color = color,
                                      .scalingToWidthX = roomBeside(score, maxWidth())});
}

void XDPickerItemReportRoundDetails::_assertionsForSelected() {
    // The callback is copied into the action, but the values are read from the card when the
    // action runs, so the card has to be alive then.
    const auto action = [this](const Callback& callback) {
        return ReleaseAction([this, callback] { callback(*options_.roundValues); });
    };
    selectionGroup().appendItem<XDisplayActionTray>(
        {.name = "XDPickerItemReportRoundDetails",
         .rowWidth = maxWidth(),
         .actions = {{"SUMMARY", action(options_.onSummaryCallback)},
                     {"ANALYSIS", action(options_.onAnalysisCallback)}}});
}
