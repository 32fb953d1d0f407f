/*
 * Builds one page from top to bottom: name and description, scoring choices, then a ruled-off row
 * for each end-set. The controls for scoring write straight into options_, which the owner reads
 * through roundOptions(). The rows are also kept in sets_, so that the timer switch can reach them
 * later.
 */
#include "rounds/choice/details/RoundTypeDetails.h"

#include "XDCommon/rows/RadioGrid.h"
#include "XDCommon/rows/XDCheckbox.h"
#include "base/tr.h"
#include "display/rows/XDisplayLaunchPoint.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"
#include "platform/shapes.h"
#include "rounds/choice/nameWithin.h"
#include "rounds/choice/options/RoundSetRow.h"

namespace rounds {

namespace {

// Indents the controls under a heading. The same amount is taken off their width, so a content
// width of 300 leaves 290 starting at 10, and the right edge stays in place.
constexpr double besideTheDot = 10;

}  // namespace

// options_ must be filled before the page is built, because the radio buttons and the rows take
// their first values from it.
RoundTypeDetails::RoundTypeDetails(const Options& options, bool splitsArrows)
    : XDLayoutVertical({.maxWidth = options.maxWidth, .yItemGap = 8}),
      options_(roundOptionsFor(**options.roundType)) {
    const XLogicRoundType& type = **options.roundType;
    addTitle(type);
    addScoring(type);
    for (const auto& set : type.roundSets) {
        appendItem(
            ui::box({.at = {0, 0, ui::TopLeft}, .size = {options.maxWidth, 1}, .fill = "VERY_DARK_ORANGE"}));
        // Seconds can be offered only for an end-set that has a time per end. Whether arrows per
        // end are offered is decided by the subclass, the same for all rows.
        const Offer offer{.timer = set->secondsPerEnd.has_value(), .arrowsPerEnd = splitsArrows};
        // The number is worked out before the new row is added to sets_: the first row sees a size
        // of 0 and becomes 1, the second becomes 2.
        sets_.push_back(appendItem<RoundSetRow>({.maxWidth = options.maxWidth,
                                                 .roundSet = set,
                                                 .chosen = options_.endSetOptions[set->uuid],
                                                 .number = int(sets_.size()) + 1,
                                                 .count = int(type.roundSets.size()),
                                                 .offer = offer,
                                                 .listsFaces = true}));
    }
    // Comes after the loop since it reaches only the rows already in sets_. The page thus starts
    // with the timer off and the seconds hidden.
    timerEnableTouched(false);
}

void RoundTypeDetails::timerEnableTouched(bool useTimer) {
    options_.useTimer = useTimer;
    for (const auto& set : sets_) set->showSeconds(useTimer);
}

void RoundTypeDetails::addTitle(const XLogicRoundType& type) {
    const double width = availableContentWidth();
    appendItem(nameWithin(width, {.text = type.getDisplayString(), .font = BoldFontName, .fontSize = 16}));
    appendItem<XDText>({.text = type.getDescriptionString(),
                        .width = width,
                        .font = ItalicFontName,
                        .fontSize = 14,
                        .color = "VERY_DARK_ORANGE"});
}

void RoundTypeDetails::addScoring(const XLogicRoundType& type) {
    const auto& styles = type.faceGroup()->scoringStyles;
    RadioGrid::Options radios{.maxWidth = availableContentWidth() - besideTheDot, .columns = 1};
    for (const auto& style : styles) {
        // The title is not added yet, so the current size is the index this style will get: 0 for
        // the first, 1 for the second. If no style matches, chosen keeps its default.
        if (style->uuid == options_.scoringStyleUUID) radios.chosen = int(radios.titles.size());
        radios.titles.push_back(style->getDisplayString());
    }
    // Fetches the face group again by UUID on each change. The place counts in the order in which
    // the titles were added, so titles and scoringStyles must stay in the same order.
    radios.onChange = [this, faceGroup = type.faceGroupUUID](int place) {
        options_.scoringStyleUUID = XLogicFaceGroup::fetchFaceGroup(faceGroup)->scoringStyles[place]->uuid;
    };
    addHeading(tr("xdRoundTypeDetails_ScoringStyle"))->appendItem<RadioGrid>(radios, {.x = besideTheDot});

    // The callback carries no value and flips the option, so the box and the option have to start
    // out alike.
    addHeading(tr("xdRoundTypeDetailsTarget_DoYouWantInsideOut"))
        ->appendItem<XDCheckbox>(
            {.box = {.id = "INSIDEOUT"},
             .maxWidth = availableContentWidth() - besideTheDot,
             .title = tr("useInsideOutScoring"),
             .stateChangeCallback = [this] { options_.useInsideOut = !options_.useInsideOut; }},
            {.x = besideTheDot});
}

// Returns the heading so that the caller can hang its control below it.
Ptr<XDLaunchPoint> RoundTypeDetails::addHeading(const std::string& text) {
    return appendItem<XDisplayLaunchPoint>({.maxWidth = availableContentWidth(), .description = text});
}

}  // namespace rounds
