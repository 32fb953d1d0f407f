/*
 * Shows three rows for the place, kind and start date of an event and stores what the archer
 * changes. No event is kept between calls: each method fetches it again by its identifier, since
 * it may be changed, locked or deleted while a dialog is open. An edit goes from a row through a
 * check of the event to save() or setStartDate(), and updateTextFields() then shows what is
 * stored.
 */
#include "events/XDConfigEvent.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/time/utilsDate.h"
#include "base/tr.h"
#include "display/dialogs/wheels/XDisplayBlockingDialogDate.h"
#include "events/locations/chooseLocation.h"
#include "events/mayChange.h"
#include "model/scoring/events/XLogicEvent.h"

using events::mayChange;

XDConfigEvent::XDConfigEvent(const Options& options) : options_(options) {
    addRows();
}

void XDConfigEvent::addRows() {
    const auto event = XLogicEvent::fetchEventIfExists(*options_.event);
    // Without an event the method returns before it purges anything, so after construction the
    // three row pointers are null. The same test in updateTextFields() keeps it from using them.
    if (!event) return;
    purgeContainedItems();
    const auto rows =
        appendItem<XDLayoutVertical>({.maxWidth = *options_.maxWidth, .yItemGap = 15}, {.x = 5, .y = 10});
    // The inner lambda copies edit, a pointer to a member function, because this parameter is gone
    // when the button is pressed.
    const auto addRow = [&](const std::string& description, const std::string& button, auto edit) {
        return rows->appendItem<XDLaunchPoint>({.maxWidth = *options_.maxWidth - 10,
                                                .description = description,
                                                .data1Text = "",
                                                .buttonName = button,
                                                .releaseAction = [=, this] { (this->*edit)(); }});
    };
    location_ = addRow(tr("sceneEventConfigLocationEvent"), "LOCATION", &XDConfigEvent::editLocation);
    eventType_ = rows->appendItem<XDLaunchPoint>(
        {.maxWidth = *options_.maxWidth - 10,
         .description = tr("isCompetition"),
         .data1Text = "",
         .toggleStates = {{true, "btns/toggles/competition.png"}, {false, "btns/toggles/competitionNot.png"}},
         .initialState = event->eventTypeEnum == XEnumEventType::COMPETITION,
         .toggleAction = [this](const XDToggleButton::State& chosen) { editEventType(chosen.isOn()); }});
    if (event->isLocked())  // the lock of the switch itself would refuse without giving a reason
        eventType_->group->add(lockMark({46, eventType_->group->measure().h - 4, ui::BottomRight}));
    startDate_ = addRow(tr("sceneEventConfig_EditEventStartDate"), "CALENDAR", &XDConfigEvent::editStartDate);
    updateTextFields();
}

void XDConfigEvent::updateTextFields() {
    const auto event = XLogicEvent::fetchEventIfExists(*options_.event);
    if (!event) return;
    location_->setData1Text(event->getLocationString());
    eventType_->setData1Text(getDisplayString(event->eventTypeEnum));
    startDate_->setData1Text(event->getDateString());
    // Place and date are also locked for an event of a tournament. The kind is not, which is why
    // its row is left out here and gets its mark in addRows().
    for (const auto& row : {location_, startDate_})
        row->setLockVisibility(event->isLocked() || event->tournamentUUID);
}

// Gives the event if its place and date may be changed. It is asked twice for each edit, before
// the dialog opens and again when the choice is stored, as the answer can differ by then. The line
// after the first test relies on mayChange() being false for a null event.
Ptr<XLogicEvent> XDConfigEvent::eventToMove() const {
    const auto event = XLogicEvent::fetchEventIfExists(*options_.event);
    if (!mayChange(event)) return nullptr;
    if (!event->tournamentUUID) return event;
    refuse(tr("warning_cannotBeChanged"), 1800);
    return nullptr;
}

void XDConfigEvent::editLocation() {
    const auto store = [this](const Uuid& location) {
        const auto event = eventToMove();
        // Choosing the current place again saves nothing, so the event does not count as changed.
        if (!event || event->locationUUID == location) return;
        event->locationUUID = location;
        event->save();
    };
    if (const auto event = eventToMove())
        events::chooseLocation(scope_, {.current = event->locationUUID, .chosen = store, .closed = [this] {
                                            updateTextFields();
                                        }});
}

// The switch has already turned when this is called. A refusal therefore rebuilds the rows, and
// the new switch takes its state from the stored event.
void XDConfigEvent::editEventType(bool isCompetition) {
    const auto event = XLogicEvent::fetchEventIfExists(*options_.event);
    if (!mayChange(event)) return addRows();  // sets the switch back
    notices().playSound("click");
    event->eventTypeEnum = isCompetition ? XEnumEventType::COMPETITION : XEnumEventType::PRACTICE;
    event->save();
    updateTextFields();
}

void XDConfigEvent::editStartDate() {
    const auto event = eventToMove();
    if (!event) return;
    // The date is copied when the dialog opens, so the choice is compared with the day the archer
    // was shown.
    const auto store = [this, before = event->date](const utilsDate::LocalTime& day) {
        const std::int64_t start = utilsDate::momentOf(day);
        // An event that began at 14:30 keeps that moment if the archer confirms the same day.
        // Without this test, the moment made from the dialog's value would replace it.
        if (utilsDate::areOfOneDay(start, before)) return;
        if (const auto moved = eventToMove()) moved->setStartDate(start);
        updateTextFields();
    };
    nav().popup<XDisplayBlockingDialogDate>(scope_, {.title = tr("sceneEventConfigEventsDate"),
                                                     .dateValue = utilsDate::localTime(event->date),
                                                     .callOnOk = store});
}
