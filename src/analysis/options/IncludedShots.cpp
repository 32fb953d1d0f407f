/*
 * Builds a column of checkboxes and lists that write each press straight into the report. Presses
 * that alter which shots are included then call changed_, so that the owner can have the shots
 * counted again. New numbers do not come back by themselves: the owner calls updateCounts after a
 * count, and updateChoices when the validity of the choices may have changed. The constructor
 * calls both once, to start from the present state of the report.
 */
#include "analysis/options/IncludedShots.h"

#include "analysis/options/explanations.h"
#include "base/tr.h"
#include "data/sync/utilsCloudState.h"

using reports::Dimension;

namespace analysis {

namespace {

struct RestrictionRow {
    const char *titleKey, *icon, *lockedKey;
};
// appendRestriction uses the numeric value of a Restriction as the index into this table, so the
// rows must stay in the order of that enum, and a new value needs a row.
constexpr RestrictionRow restrictionRows[] = {
    {"newAnalysis_shotsMustBeNumbered", "qelIcons/numberHash.png",
     "newAnalysis_selectedAnalysisRequiresNumberedArrows"},
    {"newAnalysis_commpleteRoundsOnly", "qelIcons/completeRounds.png",
     "newAnalysis_selectedAnalysisRequiresCompleteRounds"},
    {"newAnalysis_shotsMustHaveMetrics", "qelIcons/shotMetrics.png",
     "newAnalysis_selectedAnalysisRequiresMetrics"},
};

}  // namespace

IncludedShots::IncludedShots(const Options& options)
    : XDisplayLayoutVertical({.box = options.box, .maxWidth = options.maxWidth, .yItemGap = 4}),
      report_(*options.report),
      changed_(*options.changed) {
    appendItem<XDText>(explanation(tr("newAnalysis_constrainSplaination"), options.maxWidth));
    if (report_->canDoClusterAnalysis()) appendClusterBox();
    appendRestriction(Restriction::OnlyNumbers);
    appendRestriction(Restriction::OnlyCompleteRounds);
    if (options.doesSupportSampleData) appendSampleBox();
    if (utilsCloudState::gAllowMetrics()) appendRestriction(Restriction::OnlyMetrics);

    appendList(Dimension::EquipConfig, "newAnalysis_equipConfigsIncluded", "btns2/edit/equipConfig.png");
    appendList(Dimension::Distance, "newAnalysis_distancesIncluded", "btns2/edit/distance.png");
    appendList(Dimension::ScoringStyle, "newAnalysis_scoringStylesIncluded", "btns2/edit/scoringStyle.png");
    appendList(Dimension::Face, "newAnalysis_targetFacesIncluded", "btns2/edit/targetSize.png");
    appendList(Dimension::RoundType, "newAnalysis_roundTypesIncluded", "btns2/nav/roundType.png");
    // Both functions go through reports::dimensions and use each list without a null check. They
    // must therefore follow the last appendList, and a new dimension needs a list above.
    updateCounts();
    updateChoices();
}

void IncludedShots::appendClusterBox() {
    appendItem<XDisplayCheckboxOption>(
        {.maxWidth = *box().maxWidth,
         .title = tr("summaryDoCluster"),
         .isChecked = report_->doClusterAnalysis(),
         .stateChangeCallback = [this] { report_->setDoClusterAnalysis(!report_->doClusterAnalysis()); },
         .icon = "btns2/result/clustering.png"});
}

void IncludedShots::appendRestriction(Restriction which) {
    const RestrictionRow& row = restrictionRows[std::size_t(which)];
    // The box is kept in the map because its callback reads the new state from it, and because
    // restrict may have to switch it from another box.
    restrictions_[which] = appendItem<XDisplayCheckboxOption>(
        {.maxWidth = *box().maxWidth,
         .title = tr(row.titleKey),
         .isChecked = report_->isRestricted(which),
         .stateChangeCallback = [this, which] { restrict(which, restrictions_[which]->isOn()); },
         .icon = row.icon,
         .isLocked = report_->isRestrictionLocked(which),
         .isLockedWarning = tr(row.lockedKey, report_->getAnalysisType().name())});
}

// Only numbered shots have metrics, so one box can switch the other.
void IncludedShots::restrict(Restriction which, bool isOn) {
    // Brings another box and its restriction in the report to the same state. It does nothing if
    // that box was not made, as with OnlyMetrics when gAllowMetrics() is false, or if it already
    // has this state.
    const auto alsoSwitch = [&](Restriction other) {
        if (!restrictions_.contains(other) || restrictions_[other]->isOn() == isOn) return;
        isOn ? restrictions_[other]->select() : restrictions_[other]->unselect();
        report_->restrict(other, isOn);
    };
    report_->restrict(which, isOn);
    // Each rule works in one direction. With both boxes on, switching numbers off also switches
    // metrics off, while switching metrics off leaves numbers on.
    if (which == Restriction::OnlyNumbers && !isOn) alsoSwitch(Restriction::OnlyMetrics);
    if (which == Restriction::OnlyMetrics && isOn) alsoSwitch(Restriction::OnlyNumbers);
    // Called after both restrictions are set, so the owner does not see a report with only half of
    // the change.
    changed_();
}

void IncludedShots::appendSampleBox() {
    // Flips the value held by the report and does not read the box, so no pointer to the box is
    // kept.
    const auto pressed = [this] {
        report_->setIncludeSampleData(!report_->isIncludeSampleData());
        changed_();
    };
    appendItem<XDisplayCheckboxOption>({.maxWidth = *box().maxWidth,
                                        .title = tr("newAnalysis_includeSampleData"),
                                        .isChecked = report_->isIncludeSampleData(),
                                        .stateChangeCallback = pressed,
                                        .icon = "qelIcons/sampleData.png"});
}

void IncludedShots::appendList(Dimension which, const char* titleKey, const char* icon) {
    std::vector<XDisplayIncludeExclude::Item> items;
    // The items are read once, when the list is made. Later counts reach the list through
    // updateCounts.
    for (const auto& item : report_->availableItems(which))
        items.push_back({item.uuid, item.displayString, item.shotCount, item.numberedCount,
                         report_->isIncluded(which, item.uuid)});
    const auto include = [this, which](const Uuid& item, bool isIncluded) {
        report_->include(which, item, isIncluded);
        changed_();
    };
    lists_[which] = appendItem<XDisplayIncludeExclude>({.maxWidth = *box().maxWidth,
                                                        .title = tr(titleKey),
                                                        .iconPath = icon,
                                                        .items = items,
                                                        .stateChangeCallback = include});
}

void IncludedShots::updateCounts() {
    // A report without counts leaves the lists with the numbers they have.
    if (const auto& counts = report_->counts())
        for (const Dimension which : reports::dimensions) lists_[which]->updateCounts(counts->items[which]);
}

void IncludedShots::updateChoices() {
    // The error text is set for each dimension, not just for invalid ones, so that an old message
    // is replaced once the choice is valid.
    for (const Dimension which : reports::dimensions)
        lists_[which]->setErrorText(report_->fetchErrorText(which));
    // While equipment configurations are being compared, their list is hidden; with another
    // comparison it is shown again.
    lists_[Dimension::EquipConfig]->visible(report_->getComparisonSelected() !=
                                            reports::Comparison::EQUIPCONFIG);
}

}  // namespace analysis
