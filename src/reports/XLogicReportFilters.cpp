/*
 * Turns the constraint space and the stored options into the filters and comparisons of a report.
 * `available` builds the list of items for a dimension from the space and caches it; `inclusions`
 * sets the stored choice against that list, and filtering, display texts and validity checks build
 * on the two. An absent choice means that everything is included, which is not the same as an
 * empty list. Choices live in `json_->options`, so setters change that JSON, and some of them also
 * save the report or drop its graph.
 */
#include <algorithm>

#include "base/tr.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicScoringStyle.h"
#include "reports/inside/options.h"

using namespace reports;

// The functions of XLogicReport that filter and compare shots.

namespace {

using Name = std::function<std::string()>;  // computed each time: a setup can be renamed

template <class T>
Name nameOf(Ptr<T> record) {  // empty: there is no such record
    if (!record) return {};
    // The closure shares ownership of the record, so the name can still be asked for after the
    // lookup has ended.
    return [record = std::move(record)] { return record->getDisplayString(); };
}

Name nameOf(Dimension which, const ItemCount& item) {
    // Parsing without exceptions makes malformed text a value that is not an object, so round
    // types and setups then fall back to a lookup by UUID.
    const Json record = item.record.empty() ? Json() : Json::parse(item.record, nullptr, false);
    switch (which) {
        case Dimension::RoundType:
            return nameOf(record.is_object() ? XLogicRoundType::populateFauxItem(record)
                                             : XLogicRoundType::fetchRoundTypeIfExists(item.uuid));
        case Dimension::Face:
            return nameOf(XLogicFace::fetchFaceIfExists(item.uuid));
        case Dimension::ScoringStyle:
            return nameOf(XLogicScoringStyle::fetchScoringStyleIfExists(item.uuid));
        case Dimension::Distance:
            return nameOf(XLogicDistance::fetchDistanceIfExists(item.uuid));
        case Dimension::EquipConfig:
            break;
    }
    if (!record.is_object()) return nameOf(fetch<XLogicEquipConfig>(item.uuid));
    // This setup exists only in memory, filled from the record that came with the item, and serves
    // to give its name.
    const auto setup = std::make_shared<XLogicEquipConfig>();
    setup->fill(record);
    return nameOf(setup);
}

bool holds(const std::optional<std::vector<Uuid>>& filter, const Uuid& item) {
    return !filter || std::ranges::count(*filter, item) > 0;
}

}  // namespace

const std::vector<XLogicReport::Available>& XLogicReport::available(Dimension which) const {
    auto& list = available_[which];
    // The list is built at the first request and then reused, so it must be reset whenever
    // `space_` changes. Items without a UUID or without a record to name them are left out.
    if (!list) {
        list.emplace();
        for (const ItemCount& item : space_ ? space_->items[which] : std::vector<ItemCount>())
            if (auto name = item.uuid ? nameOf(which, item) : Name())
                list->push_back({*item.uuid, item.shotCount, item.numberedCount, std::move(name)});
    }
    return *list;
}

std::vector<XLogicReport::Item> XLogicReport::availableItems(Dimension which) const {
    std::vector<Item> items;
    for (const Available& each : available(which))
        items.push_back({each.uuid, each.displayString(), each.shotCount, each.numberedCount});
    return items;
}

// If all available items are included, nothing is filtered, not even shots without a setup.
std::optional<std::vector<Uuid>> XLogicReport::inclusions(Dimension which) const {
    auto included = includedIn(json_->options, which);
    const auto isIn = [&](const Available& item) { return holds(included, item.uuid); };
    // Without a space there is nothing to compare with, so the stored list stands as it is. With a
    // space that offers nothing for this dimension, `all_of` is true and the filter disappears.
    if (included && space_ && std::ranges::all_of(available(which), isIn)) included.reset();
    return included;
}

bool XLogicReport::isIncluded(Dimension which, const Uuid& item) const {
    return holds(inclusions(which), item);
}

bool XLogicReport::isCompared(Dimension which) const {
    // Only setups can be compared in this way. Their stored inclusions stay untouched meanwhile
    // and apply again once another comparison is selected.
    return which == Dimension::EquipConfig && getComparisonSelected() == Comparison::EQUIPCONFIG;
}

std::optional<std::vector<Uuid>> XLogicReport::filter(Dimension which) const {
    return isCompared(which) ? std::nullopt : inclusions(which);
}

void XLogicReport::include(Dimension which, const Uuid& item, bool isOn) {
    if (isIncluded(which, item) == isOn) return;
    auto included = includedIn(json_->options, which);
    // No stored choice means all, so the full list has to be written out before one item can be
    // taken from it. With A, B and C available, switching off B stores A and C.
    if (!included) {
        included.emplace();
        for (const Available& each : available(which)) included->push_back(each.uuid);
    }
    std::erase(*included, item);
    if (isOn) included->push_back(item);

    const DimensionRow& row = reports::rowOf(which);
    json_->options[row.included] = listOf(*included);
    // Switching the last missing item on again makes `inclusions` return none, and the option is
    // removed. Items that become available later are then included too, which a stored full list
    // would prevent.
    if (!inclusions(which)) json_->options.erase(std::string(row.included));
    if (row.isSavedAtOnce) save();
}

void XLogicReport::showOnly(const std::optional<Uuid>& scoringStyle) {
    const std::string option(reports::rowOf(Dimension::ScoringStyle).included);
    const auto shown = includedIn(json_->options, Dimension::ScoringStyle);
    // An unchanged choice returns here, before the graph is dropped.
    if (shown == (scoringStyle ? std::optional(std::vector{*scoringStyle}) : std::nullopt)) return;
    json_->options.erase(option);
    if (scoringStyle) json_->options[option] = listOf({*scoringStyle});
    dropGraph();
}

int XLogicReport::shotsInScope(Dimension which, const Uuid& item) const {
    if (!counts_) return 0;
    const auto& items = counts_->items[which];
    const auto found = std::ranges::find(items, item, &ItemCount::uuid);
    return found == items.end() ? 0 : found->shotCount;
}

std::string XLogicReport::constraintDisplayString(Dimension which) const {
    // This reads `inclusions` and not `filter`, so the text shows the archer's choice even while
    // setups are being compared.
    const auto chosen = inclusions(which);
    std::string included, excluded;
    for (const Item& item : availableItems(which))
        (holds(chosen, item.uuid) ? included : excluded) += "  - " + item.displayString + '\n';
    const DimensionRow& row = reports::rowOf(which);
    return tr(row.activeKey) + '\n' + included + '\n' + tr(row.inactiveKey) + '\n' + excluded;
}

std::optional<std::string> XLogicReport::fetchErrorText(Dimension which) const {
    const auto& items = available(which);
    const auto included = std::ranges::count_if(
        items, [chosen = inclusions(which)](const Available& item) { return holds(chosen, item.uuid); });
    // A dimension that offers nothing cannot be chosen from, so it counts as valid and must be
    // tested before the count of zero.
    if (items.empty()) return {};
    if (included == 0) return tr(reports::rowOf(which).atLeastOneKey);
    const AnalysisType& analysis = getAnalysisType();
    // With three round types available and no stored choice, `included` is 3, so a round-centric
    // analysis is refused until two are switched off.
    if (which == Dimension::RoundType && analysis.needs.isRoundCentric && included != 1)
        return tr("newAnalysis_onlyOneRoundTypeAllowed", analysis.name());
    return {};
}

bool XLogicReport::isConstraintsValid() const {
    // A compared dimension is skipped because its inclusions do not filter anything at that time.
    return std::ranges::all_of(
        dimensions, [this](Dimension which) { return isCompared(which) || !fetchErrorText(which); });
}

XLogicReport::Comparison XLogicReport::getComparisonSelected() const {
    // A missing or unknown stored text counts as no comparison.
    return findEnum<Comparison>(member<std::string>(json_->options, option::comparisonSelected).value_or(""))
        .value_or(Comparison::NONE);
}

void XLogicReport::selectComparison(Comparison comparison) {
    json_->options[option::comparisonSelected] = stored(comparison);
    completeComparison();
}

// A first comparison of setups begins with the first two that are available.
void XLogicReport::completeComparison() {
    if (getComparisonSelected() != Comparison::EQUIPCONFIG) return;
    const auto& setups = available(Dimension::EquipConfig);
    // A pair that is already stored is kept, even if one of its places is null. Without available
    // setups nothing is stored, so a later call can still fill in the pair.
    if (setups.empty() || member<Json>(json_->options, option::comparisonEquipConfigs)) return;
    // With a single setup, index 0 is used twice and both places hold that setup.
    setComparisonEquipConfigs({setups.front().uuid, setups[setups.size() > 1 ? 1 : 0].uuid});
    if (!isErased()) save();
}

std::array<std::optional<XLogicReport::Item>, 2> XLogicReport::fetchComparisonEquipConfigs() const {
    std::array<std::optional<Item>, 2> found;
    if (getComparisonSelected() != Comparison::EQUIPCONFIG) return found;
    const auto compared = comparedSetupsIn(json_->options);
    for (const Item& setup : availableItems(Dimension::EquipConfig))
        for (const std::size_t place : {0, 1})
            if (compared[place] == setup.uuid) found[place] = setup;
    return found;
}

void XLogicReport::setComparisonEquipConfigs(const std::array<std::optional<Uuid>, 2>& setups) {
    Json& list = json_->options[option::comparisonEquipConfigs] = Json::array();
    // An empty place is stored as null so that the other keeps its position: none and B become
    // null and B, not B alone.
    for (const auto& setup : setups) list.push_back(setup ? Json(setup->text()) : Json());
}

XLogicReport::ChangeComparison XLogicReport::fetchComparisonChangeBeforeAfter() const {
    const auto compared = comparedChangeIn(json_->options);
    if (!compared) return {};
    return {compared->uuid ? XLogicLogEntry::fetchChangeForOwner(*compared->uuid, archerUUID) : nullptr,
            compared->daysBefore, compared->daysAfter};
}

void XLogicReport::setComparisonChangeBeforeAfter(const ChangeComparison& compared) {
    // The whole object is replaced, so the `uuid` of an earlier change does not survive when none
    // is chosen now.
    Json& stored = json_->options[option::comparisonChangeBeforeAfter] = {
        {"timeStamp", compared.change ? compared.change->date : 0},
        {"daysBefore", compared.daysBefore},
        {"daysAfter", compared.daysAfter}};
    if (compared.change) stored["uuid"] = compared.change->uuid.text();
}

std::string XLogicReport::fetchComparisonDisplayString() const {
    const Comparison comparison = getComparisonSelected();
    // The `::` is needed because the member function of the same name, which takes no argument,
    // would hide the free one.
    std::string text = ::getDisplayString(comparison);
    const auto add = [&text](const std::string& line) { text += "\n  - " + line; };
    if (comparison == Comparison::EQUIPCONFIG)
        for (const auto& setup : fetchComparisonEquipConfigs())
            add(setup ? setup->displayString : tr("unknown"));
    if (comparison == Comparison::CHANGE_BEFORE_AFTER) {
        const auto [change, daysBefore, daysAfter] = fetchComparisonChangeBeforeAfter();
        add(change ? change->getDisplayString() : tr("unknown"));
        if (change) add(tr("xlReport_daysBeforeAndAfter", daysBefore));
    }
    return text;
}

bool XLogicReport::isComparisonsValid() const {
    // Without a space no setups are available, so a stored pair would look incomplete; the
    // comparison is accepted until there is one.
    if (!space_) return true;
    const Comparison comparison = getComparisonSelected();
    if (comparison == Comparison::CHANGE_BEFORE_AFTER)
        return fetchComparisonChangeBeforeAfter().change != nullptr;
    const auto setups = fetchComparisonEquipConfigs();
    return comparison != Comparison::EQUIPCONFIG || (setups[0] && setups[1]);
}
