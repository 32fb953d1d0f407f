#include "analysis/details/XDPickerItemReportRoundDetails.h"

#include <algorithm>

#include "XDCommon/buttons/XDTapIcon.h"
#include "XDCommon/texts/XDText.h"
#include "analysis/details/statisticTexts.h"
#include "base/time/utilsDate.h"
#include "base/tr.h"
#include "display/cards/XDisplayActionTray.h"
#include "model/rounds/XLogicRoundSet.h"

namespace {

constexpr double textLeft = 7, setPitch = 15, trayHandle = 32;

double heightFor(std::size_t sets) {  // several end-sets have a total below them
    return std::max(46., 24 + setPitch * double(sets > 1 ? sets + 1 : sets));
}

std::vector<std::string> namesOf(const std::vector<reports::RoundTypeStatistics::SetScore>& sets) {
    std::vector<std::string> names;
    for (const auto& set : sets) {
        const auto roundSet = XLogicRoundSet::fetchRoundSetIfExists(set.roundSetUUID);
        names.push_back(roundSet ? roundSet->getDisplayString() : tr("error_notPresentLocally"));
    }
    return names;
}

}  // namespace

XDPickerItemReportRoundDetails::XDPickerItemReportRoundDetails(const Options& options)
    : XDPickerItem({.maxWidth = options.maxWidth,
                    .maxHeight = heightFor(options.roundValues->endSets.size()),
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
    if (options_.isHighScore)
        renderGroup().add(ui::image({.file = {"icons/star.png"},
                                     .at = {textLeft + date->measure().w + 4, 1, ui::TopLeft},
                                     .size = ui::Size{16, 16}}));
    if (round.eventType == XEnumEventType::COMPETITION)
        renderGroup().appendItem<XDTapIcon>(
            {.iconPath = "icons/medal.png", .size = 16, .tapString = tr("iconsCompetition")},
            {.x = maxWidth() - trayHandle - 16, .y = 1});

    double y = 3;
    const auto names = namesOf(round.endSets);
    for (std::size_t i = 0; i < names.size(); ++i) {
        const auto& set = round.endSets[i];
        const bool isOnlyOne = std::ranges::count(names, names[i]) == 1;
        addScore(isOnlyOne ? names[i] : tr("xlSet_ofSeveral", names[i], i + 1),
                 statisticTexts::score(set.score, set.maxScore, set.xCount, set.hitCount), y += setPitch,
                 false);
    }
    if (round.endSets.size() > 1)
        addScore(tr("total"),
                 statisticTexts::score(round.score, round.maxScore, round.xCount, round.hitCount),
                 y + setPitch, true);
}

void XDPickerItemReportRoundDetails::addScore(const std::string& name, const std::string& score, double y,
                                              bool isTotal) {
    constexpr double gap = 8;
    const ui::Color color = isTotal ? "DARK_ORANGE" : ui::Color("VERY_DARK_ORANGE");
    const double right = maxWidth() - trayHandle;
    const auto figures = renderGroup().appendItem<XDText>({.text = score,
                                                           .x = right,
                                                           .y = y,
                                                           .font = isTotal ? BoldFontName : NormalFontName,
                                                           .fontSize = 11,
                                                           .align = ui::Align::Right,
                                                           .color = color});
    renderGroup().appendItem<XDText>({.text = name,
                                      .x = textLeft + 8,
                                      .y = y,
                                      .font = isTotal ? ItalicFontName : NormalFontName,
                                      .fontSize = 11,
                                      .color = color,
                                      .scalingToWidthX = right - figures->measure().w - gap - textLeft - 8});
}

void XDPickerItemReportRoundDetails::_assertionsForSelected() {
    const auto action = [this](const Callback& callback) {
        return ReleaseAction([this, callback] { callback(*options_.roundValues); });
    };
    selectionGroup().appendItem<XDisplayActionTray>(
        {.name = "XDPickerItemReportRoundDetails",
         .rowWidth = maxWidth(),
         .actions = {{"SUMMARY", action(options_.onSummaryCallback)},
                     {"ANALYSIS", action(options_.onAnalysisCallback)}}});
}
