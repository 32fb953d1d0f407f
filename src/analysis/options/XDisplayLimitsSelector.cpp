/*
 * Offers the periods of reports::limits() as radio buttons, one of which also holds a range of
 * dates, and stores a press in the report straight away. The report holds the choice and the
 * buttons mirror it: chosen writes to it and then tells the owner, while showLimits reads it back.
 * The owner switches between the choices and a notice with showLimits and hideLimits.
 */
#include "analysis/options/XDisplayLimitsSelector.h"

#include "analysis/options/explanations.h"
#include "base/tr.h"
#include "platform/widgets.h"
#include "reports/limits.h"

namespace {

constexpr std::string_view ownDates = "dateRange";

}  // namespace

XDisplayLimitsSelector::XDisplayLimitsSelector(const Options& options)
    : XDisplayLayoutVertical({.box = options.box, .maxWidth = options.maxWidth, .yItemGap = 2}),
      report_(*options.reportItem),
      limitsChangedCallback_(options.limitsChangedCallback) {
    const double width = options.maxWidth;
    notice_ = appendItem<XDText>(analysis::notice(tr("newAnalysis_limitsNotAvailable"), width));
    header_ = appendItem<XD>({});
    header_->appendItem(
        ui::image({.file = {"qelIcons/limits.png"}, .at = {0, 0, ui::TopLeft}, .size = ui::Size{24, 24}}));
    header_->appendItem<XDText>(analysis::explanation(tr("newAnalysis_limitSplaination"), width - 25),
                                {.x = 30, .y = 5});

    // The usual range fills the date fields where the report has no dates of its own, so it has to
    // have both ends.
    const utilsLimits::LimitData stored = report_->getLimitData(), usual = reports::usualDateRange();
    // One of the limits must have the id in ownDates: the other methods use dateRange_ without a
    // check.
    for (const reports::Limit& limit : reports::limits()) {
        const auto press = [this, id = limit.id] { chosen(id); };
        if (limit.id == ownDates)
            dateRange_ = appendItem<XDisplayItemRadioWithDateRange>(
                {.maxWidth = width - 25,
                 .title = limit.name(),
                 .startTimeStamp = stored.startTimeStamp.value_or(*usual.startTimeStamp),
                 .endTimeStamp = stored.endTimeStamp.value_or(*usual.endTimeStamp),
                 .stateChangeCallback = press});
        else
            windows_.emplace_back(
                limit.id, appendItem<XDisplayItemRadio>(
                              {.maxWidth = width, .title = limit.name(), .stateChangeCallback = press}));
    }
    showLimits();
}

void XDisplayLimitsSelector::showLimits() {
    notice_->visible(false);
    header_->visible(true);
    for (const auto& [id, radio] : windows_) radio->visible(true);
    dateRange_->visible(true);
    // The report may have got other limits since the last selection, as when
    // XDisplaySelectorComparison::choose lifts them, so they are read again.
    select(report_->getLimitData().id);
}

void XDisplayLimitsSelector::hideLimits() {
    notice_->visible(true);
    header_->visible(false);
    for (const auto& [id, radio] : windows_) radio->visible(false);
    dateRange_->visible(false);
}

void XDisplayLimitsSelector::select(std::string_view limit) {
    for (const auto& [id, radio] : windows_) id == limit ? radio->select() : radio->unselect();
    limit == ownDates ? dateRange_->select() : dateRange_->unselect();
}

void XDisplayLimitsSelector::chosen(std::string_view limit) {
    select(limit);
    utilsLimits::LimitData data{std::string(limit)};
    // The other limits are stored by their id alone, without dates.
    if (limit == ownDates) {
        data.startTimeStamp = dateRange_->getStartTimeStamp();
        data.endTimeStamp = dateRange_->getEndTimeStamp();
    }
    report_->setLimitData(data);
    // Calls a copy, which stays alive while it runs even if the callback lets go of this selector.
    if (const auto tell = limitsChangedCallback_) tell();
}
