/*
 * Joins a radio item with two date rows, which turn() shows and hides along with the choice. A
 * change of the radio and a date taken from the dialog both end in chosen(), which selects the
 * item and then tells the owner. Each row belongs to a Bound, whose set() keeps the moment and the
 * shown day in step.
 */
#include "display/rows/XDisplayItemRadioWithDateRange.h"

#include "app/Navigation.h"
#include "base/tr.h"
#include "display/dialogs/wheels/XDisplayBlockingDialogDate.h"
#include "display/rows/XDisplayLaunchPoint.h"

XDisplayItemRadioWithDateRange::XDisplayItemRadioWithDateRange(const Options& options)
    : XDisplayLayoutVertical({.box = options.box, .maxWidth = options.maxWidth, .yItemGap = 2}),
      stateChangeCallback_(options.stateChangeCallback),
      start_{options.startTimeStamp},
      end_{options.endTimeStamp} {
    radioItem_ = appendItem<XDisplayItemRadio>({.maxWidth = *options.maxWidth,
                                                .title = options.title,
                                                .subtitle = options.subtitle,
                                                .stateChangeCallback = [this] { chosen(); },
                                                .icon = options.icon});
    addRow(start_, tr("dateRange_from"));
    addRow(end_, tr("dateRange_to"));
    // Last, because it needs both date rows.
    turn(options.isChecked);
}

// The release action keeps a reference to bound, so it must be a member such as start_ or end_,
// not a local. The indent is taken off the width, so the right edge stays: 300 becomes 280 at x
// 20.
void XDisplayItemRadioWithDateRange::addRow(Bound& bound, const std::string& description) {
    constexpr double indent = 20;
    bound.row = appendItem<XDisplayLaunchPoint>({.maxWidth = *box().maxWidth - indent,
                                                 .description = description,
                                                 .data1Text = "",
                                                 .buttonName = "CALENDAR",
                                                 .releaseAction = [this, &bound] { askFor(bound); },
                                                 .textClickable = false},
                                                {.x = indent});
    // Fills in the day, which was left empty above because set() needs the row to exist.
    bound.set(bound.timeStamp);
}

void XDisplayItemRadioWithDateRange::Bound::set(std::int64_t moment) {
    timeStamp = moment;
    row->setData1Text(utilsDate::formatted(moment, utilsDate::dayPattern));
}

void XDisplayItemRadioWithDateRange::askFor(Bound& bound) {
    // Runs on OK, so a dialog closed otherwise changes no date and tells nobody.
    const auto take = [this, &bound](const utilsDate::LocalTime& day) {
        bound.set(utilsDate::momentOf(day));
        chosen();
    };
    nav().popup<XDisplayBlockingDialogDate>(scope_, {.title = tr("sceneEventConfigEventsDate"),
                                                     .dateValue = utilsDate::localTime(bound.timeStamp),
                                                     .callOnOk = take});
}

// Selects before it tells, so that the owner finds the item already chosen.
void XDisplayItemRadioWithDateRange::chosen() {
    select();
    if (const auto tell = stateChangeCallback_) tell();  // a copy, because the call may end this row
}

// Does not call stateChangeCallback_ itself; that is left to chosen().
void XDisplayItemRadioWithDateRange::turn(bool on) {
    on ? radioItem_->select() : radioItem_->unselect();
    start_.row->visible(on);
    end_.row->visible(on);
}
