/*
 * Lets the archer pick one kind of comparison by radio button and, for two of the kinds, what to
 * compare: a pair of setups, or a change with a number of days around it. The report holds the
 * state. Choices are written to it, the draw methods read it back to set radios, rows and texts,
 * and changed_ tells the owner last. Setups and changes are picked in a popup, whose answer comes
 * later through a callback. The slider reports its days by itself; finish and cancel settle a
 * value it has not reported yet.
 */
#include "analysis/options/XDisplaySelectorComparison.h"

#include "analysis/options/explanations.h"
#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/time/utilsDate.h"
#include "base/tr.h"
#include "display/dialogs/choices/XDisplayBlockingDialogRadioChoice.h"
#include "display/rows/XDisplayLaunchPoint.h"
#include "display/sliders/XDisplaySlider.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/scoring/shots/shownShots.h"

namespace {

// Rows under a radio begin one indent in and reach the right edge. The slider begins two in and
// ends one before that edge: x is 40 and the width is smaller by 60.
constexpr double indent = 20, mostDays = 60;

struct NamedChoice {
    Uuid uuid;
    std::string name;

    const std::string& getDisplayString() const { return name; }
    // Compares by uuid alone, so that a popup can be given its current choice with an empty name
    // and still match it to one in the list.
    bool operator==(const NamedChoice& other) const { return uuid == other.uuid; }
};
using ChoiceOfOne = XDisplayBlockingDialogScrollingRadioChoice<NamedChoice>;

// Shows the chosen value, or in red what has to be chosen.
void showValue(XDisplayLaunchPoint& row, const std::optional<std::string>& value, const std::string& prompt,
               const std::string& line = {}) {
    row.setData1Text(value.value_or(prompt));
    row.setData1Color(value ? "BLACK" : ui::Color("RED_MEDIUM"));
    // Without a value the second text is emptied too, so a row that loses its setup does not keep
    // the old number of shots.
    row.setData2Text(value ? line : "");
}

}  // namespace

XDisplaySelectorComparison::XDisplaySelectorComparison(const Options& options)
    : XDisplayLayoutVertical({.box = options.box, .maxWidth = options.maxWidth, .yItemGap = 2}),
      report_(*options.reportItem),
      archer_(*options.archerUUID),
      changed_(options.comparisonChangedCallback) {
    const double width = options.maxWidth;
    notice_ = appendItem<XDText>(analysis::notice(tr("newAnalysis_comparisonNotAvailable"), width));
    explanation_ = appendItem<XDText>(analysis::explanation(tr("newAnalysis_compareSplaination"), width));
    appendKind(Comparison::NONE, "analyticsComparison_NONE");
    appendKind(Comparison::PRACTICE_VS_COMPETITION, "newAnalysis_practiceVsCompetition");
    appendKind(Comparison::EQUIPCONFIG, "newAnalysis_compareTwoEquipConfigs");
    appendSetups();
    appendKind(Comparison::CHANGE_BEFORE_AFTER, "newAnalytics_selectChangeBeforeAfterToCompare");
    appendChange();
    // drawKind settles which of the rows under the radios are seen. It uses setups_, change_ and
    // days_, so all of them have to be appended before.
    showComparisons();
    drawKind();
}

void XDisplaySelectorComparison::appendKind(Comparison kind, const char* titleKey) {
    kinds_.emplace_back(kind,
                        appendItem<XDisplayItemRadio>({.maxWidth = *box().maxWidth,
                                                       .title = tr(titleKey),
                                                       .stateChangeCallback = [this, kind] { choose(kind); },
                                                       .fontSize = 14}));
}

void XDisplaySelectorComparison::appendSetups() {
    for (std::size_t place = 0; place < setups_.size(); ++place)
        setups_[place] = appendItem<XDisplayLaunchPoint>(
            {.maxWidth = *box().maxWidth - indent,
             .description = tr("equipmentSetup") + " " + std::to_string(place + 1),
             .data1Text = "",
             .data2Text = "",
             .buttonName = "ARROW",
             .releaseAction = [this, place] { chooseSetup(place); }},
            {.x = indent});
}

void XDisplaySelectorComparison::appendChange() {
    const double width = *box().maxWidth;
    change_ = appendItem<XDisplayLaunchPoint>({.maxWidth = width - indent,
                                               .description = tr("newAnalysis_compareChange"),
                                               .data1Text = "",
                                               .data2Text = "",
                                               .buttonName = "DELTA",
                                               .releaseAction = [this] { chooseChange(); }},
                                              {.x = indent});
    // One number serves both sides of the change: this class stores the days before and after
    // alike, so daysBefore is enough to set the slider.
    days_ = appendItem<XDisplaySlider>(
        {.maxWidth = width - 3 * indent,
         .title = tr("newAnalysis_daysBeforeAfter"),
         .initialValue = double(report_->fetchComparisonChangeBeforeAfter().daysBefore),
         .minValue = 1,
         .maxValue = mostDays,
         .isInteger = true,
         .onChangeCallback = [this](double days) { setDays(days); }},
        {.x = 2 * indent});
}

void XDisplaySelectorComparison::setAvailable(bool isAvailable) {
    notice_->visible(!isAvailable);
    explanation_->visible(isAvailable);
    // The rows for setups, change and days are not touched here; drawSetups and drawChange show
    // them according to the comparison in the report.
    for (const auto& [kind, radio] : kinds_) radio->visible(isAvailable);
}

void XDisplaySelectorComparison::choose(Comparison kind) {
    if (kind == report_->getComparisonSelected()) return;
    // Limits on dates are lifted first, as they could cut off days around the change. Choosing
    // another kind later does not bring them back here.
    if (kind == Comparison::CHANGE_BEFORE_AFTER) report_->setLimitData({"all"});
    report_->selectComparison(kind);
    drawKind();
    changed_();
}

void XDisplaySelectorComparison::chooseSetup(std::size_t place) {
    std::vector<NamedChoice> setups;
    for (const auto& setup : report_->availableItems(reports::Dimension::EquipConfig))
        setups.push_back({setup.uuid, setup.displayString});
    const auto current = report_->fetchComparisonEquipConfigs()[place];
    const auto take = [this, place](const std::optional<NamedChoice>& chosen) {
        // Reads the pair again when the popup answers, and replaces one place. If the pair is A
        // and none, choosing B at place 1 stores A and B; choosing nothing there empties that
        // place alone.
        std::array<std::optional<Uuid>, 2> pair;
        const auto compared = report_->fetchComparisonEquipConfigs();
        for (std::size_t each = 0; each < pair.size(); ++each)
            if (compared[each]) pair[each] = compared[each]->uuid;
        pair[place] = chosen ? std::optional(chosen->uuid) : std::nullopt;
        report_->setComparisonEquipConfigs(pair);
        drawSetups();
        changed_();
    };
    nav().popup<ChoiceOfOne>(
        scope_, {.title = tr("newAnalytics_selectEquipConfigToCompare"),
                 .choices = setups,
                 .emptyText = tr("newAnalysis_nothingToInclude"),
                 .currentChoice = current ? std::optional(NamedChoice{current->uuid, {}}) : std::nullopt,
                 .callOnOk = take});
}

void XDisplaySelectorComparison::chooseChange() {
    std::vector<NamedChoice> changes;
    for (const auto& change : XLogicLogEntry::fetchChangeListForOwner(archer_))
        changes.push_back(
            {change->uuid, tr("labelAndValue", utilsDate::formatted(change->date, utilsDate::dayPattern),
                              change->getDisplayString())});
    const auto current = report_->fetchComparisonChangeBeforeAfter().change;
    const auto take = [this](const std::optional<NamedChoice>& chosen) {
        // The change is looked up again, for this archer. No choice, or a change that is not
        // found, ends in the refusal and leaves the report untouched.
        const auto change = chosen ? XLogicLogEntry::fetchChangeForOwner(chosen->uuid, archer_) : nullptr;
        if (!change) {
            refuse(tr("pleaseMakeAChoice"));
            return false;
        }
        // Takes the days from the slider, not from the report, so a move that has not been
        // reported yet is stored as well.
        const int days = int(days_->getCurrentValue());
        report_->setComparisonChangeBeforeAfter({change, days, days});
        drawChange();
        changed_();
        return true;
    };
    nav().popup<ChoiceOfOne>(
        scope_, {.title = tr("newAnalysis_selectChangeToBeforeAfter"),
                 .choices = changes,
                 .emptyText = tr("newAnalysis_noChanges"),
                 .currentChoice = current ? std::optional(NamedChoice{current->uuid, {}}) : std::nullopt,
                 .callOnOk = take});
}

void XDisplaySelectorComparison::setDays(double value) {
    const int days = int(value);
    // The report takes a change and its days together, so the present change is passed along, even
    // if none is chosen yet.
    report_->setComparisonChangeBeforeAfter({report_->fetchComparisonChangeBeforeAfter().change, days, days});
    changed_();
}

// A hidden slider means that another kind is compared, so its value is left alone. An equal value
// makes no call, which spares the owner a change that is none: 14 on the slider does nothing
// against a stored 14, but runs setDays against a stored 7.
void XDisplaySelectorComparison::finish() {
    const double days = days_->getCurrentValue();
    if (days_->visible() && int(days) != report_->fetchComparisonChangeBeforeAfter().daysBefore)
        setDays(days);
}

void XDisplaySelectorComparison::cancel() {
    days_->remove();
}

void XDisplaySelectorComparison::drawKind() {
    for (const auto& [kind, radio] : kinds_)
        kind == report_->getComparisonSelected() ? radio->select() : radio->unselect();
    // Both are drawn whatever the kind, since each also hides its own rows when another kind is
    // chosen.
    drawSetups();
    drawChange();
}

// Also runs through updateCounts, as the numbers beside the names are asked of the report at each
// drawing.
void XDisplaySelectorComparison::drawSetups() {
    const bool isCompared = report_->getComparisonSelected() == Comparison::EQUIPCONFIG;
    for (const auto& row : setups_) row->visible(isCompared);
    if (!isCompared) return;
    const auto compared = report_->fetchComparisonEquipConfigs();
    for (std::size_t place = 0; place < setups_.size(); ++place) {
        std::optional<std::string> name;
        std::string shots;
        if (const auto& setup = compared[place]) {
            name = setup->displayString;
            shots =
                " (" + shownShots(report_->shotsInScope(reports::Dimension::EquipConfig, setup->uuid)) + ")";
        }
        showValue(*setups_[place], name, tr("newAnalysis_selectAnEquipConfig"), shots);
    }
}

void XDisplaySelectorComparison::drawChange() {
    const bool isCompared = report_->getComparisonSelected() == Comparison::CHANGE_BEFORE_AFTER;
    change_->visible(isCompared);
    days_->visible(isCompared);
    if (!isCompared) return;
    const auto change = report_->fetchComparisonChangeBeforeAfter().change;
    showValue(*change_, change ? std::optional(change->getDisplayString()) : std::nullopt,
              tr("newAnalysis_selectChangeToBeforeAfter"), tr("newAnalysis_countsBeforeAndAfter"));
}
