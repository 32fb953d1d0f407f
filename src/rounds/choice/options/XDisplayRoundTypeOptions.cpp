/*
 * Shows a round type with its scoring style, its sets and, where they apply, the match opponent
 * and advanced toggles. It edits a private copy of the round options, which the owner reads
 * through roundOptions(). Dialog and toggle callbacks change that copy and then call update() to
 * refresh the texts, toggles and timer rows. The set rows edit their own entries in the same copy
 * directly, without going through this class.
 */
#include "rounds/choice/options/XDisplayRoundTypeOptions.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/settings/keys.h"
#include "display/rows/XDisplayLaunchPoint.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"
#include "rounds/choice/nameWithin.h"
#include "rounds/choice/options/OptionDialog.h"
#include "rounds/choice/options/OptionToggles.h"
#include "rounds/choice/options/RoundSetRow.h"

using rounds::OptionDialog;
using rounds::OptionToggles;
using rounds::RoundSetRow;

// Outside advanced mode the offer is replaced by an empty one, so the set rows get no steppers for
// arrows or seconds.
XDisplayRoundTypeOptions::XDisplayRoundTypeOptions(const Options& options)
    : XDLayoutVertical({.maxWidth = options.maxWidth, .yItemGap = 10, .alignmentHorizontally = justifyLeft}),
      options_(options.roundOptions),
      offer_(options.advancedMode ? options.offer : rounds::Offer{}),
      faceGroup_(options.roundType->faceGroup()) {
    const XLogicRoundType& type = **options.roundType;
    addTitle(type);
    // For other rounds opponent_ stays null, which update() checks.
    if (type.isWAMatchPlay()) {
        opponent_ =
            addRow(tr("xdRoundTypeOptions_opponentType"), "VERSUS", [this] { changeMatchOpponentStyle(); });
        opponent_->setData2Text(tr("xdRoundTypeOptions_opponentLaunchPointDesc"));
    }
    style_ = addRow(tr("scoringStyle"), "SCORINGSTYLE", [this] { adjustScoringStyle(); });
    if (options.advancedMode) addToggles();
    // Indexing endSetOptions creates a missing entry, and the row keeps a reference to it. Entries
    // must therefore not be erased, nor the container replaced, while the rows exist. The number
    // is taken before the row is added, so the first set gets 1.
    for (const auto& set : type.roundSets)
        sets_.push_back(appendItem<RoundSetRow>({.maxWidth = options.maxWidth,
                                                 .roundSet = set,
                                                 .chosen = options_.endSetOptions[set->uuid],
                                                 .number = int(sets_.size()) + 1,
                                                 .count = int(type.roundSets.size()),
                                                 .offer = offer_}));
    update();
}

void XDisplayRoundTypeOptions::addTitle(const XLogicRoundType& type) {
    constexpr double margin = 4;
    // The text is narrowed by 8, a margin of 4 on either side, to match the inset of the column.
    const double width = availableContentWidth() - 2 * margin;
    const auto texts = appendItem<XDLayoutVertical>({.maxWidth = width, .yItemGap = 2}, {.xInset = margin});
    texts->appendItem(rounds::nameWithin(
        width,
        {.text = type.getDisplayString(), .font = BoldFontName, .fontSize = 20, .color = "DARK_ORANGE"}));
    texts->appendItem<XDText>({.text = type.getDescriptionString(), .width = width, .font = ItalicFontName});
}

// The texts start empty and are filled by update(), except the opponent row's second text, which
// the constructor sets once.
Ptr<XDLaunchPoint> XDisplayRoundTypeOptions::addRow(const std::string& heading, const std::string& button,
                                                    std::function<void()> ask) {
    return appendItem<XDisplayLaunchPoint>({.maxWidth = availableContentWidth(),
                                            .description = heading,
                                            .data1Text = "",
                                            .data2Text = "",
                                            .buttonName = button,
                                            .releaseAction = std::move(ask),
                                            .textClickable = false});
}

// Runs in advanced mode alone; otherwise toggles_ stays null and update() skips it.
void XDisplayRoundTypeOptions::addToggles() {
    const auto row = appendItem<XDisplayLaunchPoint>(
        {.maxWidth = availableContentWidth(), .description = tr("advancedOptions")});
    toggles_ = row->appendItem<OptionToggles>(
        {.flags = {rounds::Flag::InsideOut, rounds::Flag::Numbered, rounds::Flag::Metrics,
                   rounds::Flag::Timer},
         .offer = offer_,
         .pressed = [this](rounds::Flag flag, bool on) { handleToggle(flag, on); }},
        {.x = 10});
}

void XDisplayRoundTypeOptions::update() {
    // value() throws on an empty optional, so options for a match play round must come with an
    // opponent type.
    if (opponent_) opponent_->setData1Text(getDisplayString(options_.matchOpponentType.value()));
    style_->setData1Text(getScoringStyle()->getDisplayString());
    style_->setData2Text(getScoringStyle()->getDescriptionString());
    if (toggles_) toggles_->show(options_);
    // Passes the round's timer flag as the fallback. A set with a value of its own keeps to that,
    // until setFlag() clears the sets' values and they follow the round again.
    for (const auto& set : sets_) set->showSeconds(options_.useTimer);
}

// Inside-out is refused if the scoring style does not allow it, while switching it off is let
// through. After a refusal the options are unchanged, yet update() still runs so that the toggles
// show the real state.
void XDisplayRoundTypeOptions::handleToggle(rounds::Flag flag, bool on) {
    if (flag == rounds::Flag::InsideOut && on && !getScoringStyle()->canInsideOut)
        notices().transientWarning(tr("insideOutNotAllowed"));
    else
        setFlag(options_, offer_, flag, on);
    update();
}

void XDisplayRoundTypeOptions::changeMatchOpponentStyle() {
    const auto opponents = fetchSettableEnums<XEnumMatchOpponentType>();
    std::vector<OptionDialog::Choice> choices;
    for (const auto opponent : opponents)
        choices.push_back({getDisplayString(opponent), opponent == options_.matchOpponentType});
    // The callback takes its own copy of the list, whose order matches the dialog rows.
    const auto chosen = [this, opponents](std::size_t row) {
        options_.matchOpponentType = opponents[row];
        // Saved as soon as it is picked, whether or not the round is started later. The other
        // choices here stay in options_.
        keys::lastMatchOpponentStyle.set(opponents[row]);
        update();
    };
    nav().popup<OptionDialog>(
        scope_,
        {.title = tr("selectOpponentType"), .choices = choices, .chosen = chosen, .showCancelButton = true});
}

// The dialog rows follow the order of scoringStyles, so the callback can use the row number as an
// index. The group is held by a member and is still there when the callback runs.
void XDisplayRoundTypeOptions::adjustScoringStyle() {
    if (faceGroup_->scoringStyles.size() <= 1)
        return notices().transientWarning(tr("xdRoundSummaryType_onlyOneScoreStyle"));
    std::vector<OptionDialog::Choice> choices;
    for (const auto& style : faceGroup_->scoringStyles)
        choices.push_back({style->getDisplayString(), style == getScoringStyle()});
    const auto chosen = [this](std::size_t row) {
        const auto& style = faceGroup_->scoringStyles[row];
        options_.scoringStyleUUID = style->uuid;
        // Keeps inside-out from staying on under a style that cannot have it. A plain assignment
        // is enough, since this flag has no values per set and no other flag depends on it.
        if (!style->canInsideOut) options_.useInsideOut = false;
        update();
    };
    nav().popup<OptionDialog>(
        scope_, {.title = tr("xdRoundSummaryType_selectScoringStyle"), .choices = choices, .chosen = chosen});
}

// Throws if the options hold no scoring style, so the caller must supply one.
Ptr<XLogicScoringStyle> XDisplayRoundTypeOptions::getScoringStyle() const {
    return XLogicScoringStyle::fetchScoringStyle(options_.scoringStyleUUID.value());
}
