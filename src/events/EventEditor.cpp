#include "events/EventEditor.h"

#include "base/Notices.h"
#include "base/time/utilsDate.h"
#include "display/dialogs/text/utilsEdit.h"
#include "model/scoring/utilsEvent.h"
#include "platform/sys.h"
#include "rounds/choice/chooseRound.h"
#include "scoring/refuse.h"

namespace {

constexpr int refusalMs = 1800;

bool mayChange(const Ptr<ScoredRecord>& record) {
    if (const auto reason = record ? record->whyLocked() : std::nullopt) refuse(*reason, refusalMs);
    return record && !record->isLocked();
}

bool mayDelete(const Ptr<XLogicEnd>& end) {
    if (!mayChange(end)) return false;
    const bool isOnlyOne = end->set()->ends().size() == 1;
    if (isOnlyOne) refuse(tr("sceneListEnds_cannotDelete"));
    return !isOnlyOne;
}

std::shared_ptr<void> activityIndicator() {
    sys::busy(true);
    return {nullptr, [](void*) { sys::busy(false); }};
}

}  // namespace

// A handler for an answer. Its work waits until the indicator is drawn and the database is open.
auto EventEditor::whileBusy(auto work) {
    return [weak = weak_from_this(), work](const auto&... answer) {
        if (const auto self = weak.lock())
            self->scope_.afterOpen(0, [=, busy = activityIndicator()] { work(busy, answer...); });
    };
}

void EventEditor::addEvent(XEnumCategoryType category) {
    const auto build = [this, category](const Busy&, const Uuid& type, const RoundOptions& roundOptions) {
        Transaction transaction;
        const auto event =
            XLogicEvent::createEvent({.categoryTypeEnum = category, .archerUUID = options_.archer.value});
        utilsEvent::buildNewRound(*event, XLogicRoundType::fetchRoundType(type), roundOptions);
        transaction.commit();
        notices().playSound("forwardButton");
        options_.eventAdded.value(*event);
    };
    chooseRound(category, {.archerUUID = options_.archer, .callback = whileBusy(build)});
}

void EventEditor::addRound(const Uuid& uuid) {
    const auto build = [this, uuid](const Busy&, const Uuid& type, const RoundOptions& roundOptions) {
        const auto event = XLogicEvent::fetchEventIfExists(uuid);
        if (!mayChange(event)) return;
        const auto round =
            utilsEvent::buildNewRound(*event, XLogicRoundType::fetchRoundType(type), roundOptions);
        notices().playSound("forwardButton");
        options_.roundAdded.value(*round);
    };
    const auto event = XLogicEvent::fetchEventIfExists(uuid);
    if (!mayChange(event)) return;
    notices().playSound("forwardButton");
    chooseRound(event->categoryTypeEnum, {.archerUUID = options_.archer, .callback = whileBusy(build)});
}

void EventEditor::rename(const Uuid& uuid) {
    const auto store = [this, uuid](const Busy&, const std::string& name) {
        const auto event = XLogicEvent::fetchEventIfExists(uuid);
        if (!mayChange(event)) return;
        event->name = name;
        event->save();
        options_.renamed.value();
    };
    if (const auto event = XLogicEvent::fetchEventIfExists(uuid); mayChange(event))
        utilsEdit::editField(
            {.value = event->name, .title = tr("sceneListEndsEventName"), .callback = whileBusy(store)});
}

void EventEditor::deleteEvent(const Uuid& uuid) {
    const auto erase = [this, uuid](const Busy& busy) {
        if (const auto event = XLogicEvent::fetchEventIfExists(uuid))
            event->deleteEvent(tellIfGone(uuid, busy));
    };
    if (const auto event = XLogicEvent::fetchEventIfExists(uuid); mayChange(event))
        askToDelete(tr("sceneListEventsDeleteWarning", utilsDate::formatted(event->date, "%c"), event->name),
                    erase);
}

void EventEditor::deleteRound(const Uuid& uuid) {
    const auto erase = [this, uuid](const Busy& busy) {
        if (const auto round = XLogicRound::fetchRoundIfExists(uuid))
            round->event()->deleteRound(*round, tellIfGone(uuid, busy));
    };
    if (const auto round = XLogicRound::fetchRoundIfExists(uuid); mayChange(round))
        askToDelete(tr("sceneListRoundsDeleteWarning", round->getDisplayString()), erase);
}

void EventEditor::deleteEnd(const Uuid& uuid) {
    const auto erase = [this, uuid](const Busy&) {
        const auto end = XLogicEnd::fetchEndIfExists(uuid);
        if (!mayDelete(end)) return;
        end->erase();
        options_.deleted.value(uuid);
    };
    if (mayDelete(XLogicEnd::fetchEndIfExists(uuid))) askToDelete(tr("deleteItem"), erase);
}

void EventEditor::askToDelete(const std::string& question, std::function<void(const Busy&)> erase) {
    notices().ask(tr("warning"), question, {tr("yes"), tr("no")}, [yes = whileBusy(erase)](int button) {
        if (button == 1) yes();
    });
}

// The service may have to be asked first, so this can be called much later.
std::function<void(bool)> EventEditor::tellIfGone(const Uuid& uuid, const Busy& busy) {
    return [weak = weak_from_this(), uuid, busy](bool isGone) {
        if (const auto self = weak.lock(); self && isGone) self->options_.deleted.value(uuid);
    };
}
