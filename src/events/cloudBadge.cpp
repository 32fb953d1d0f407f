/*
 * Makes the cloud badge of an event card, which shows by its color who holds the lock and lets the
 * archer change it. One tap explains the lock in words; a second tap soon after opens a dialog to
 * take or release it. The badge works on a copy of the event, so on OK the event is fetched again
 * and its lock compared with the one the dialog showed. After that the caller's lockChanged
 * redraws whatever depends on the lock.
 */
#include "events/cloudBadge.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "cloud/UtilsCloud.h"
#include "cloud/screens/XDCloudState.h"
#include "cloud/screens/XDisplayBlockingDialogCloudEventOptions.h"
#include "data/XLogicDatabase.h"
#include "data/sync/utilsCloudState.h"
#include "model/scoring/events/XLogicEvent.h"

using utilsCloudState::getCloudDeviceUUID, utilsCloudState::isThisDevice;

namespace {

constexpr double secondTapMs = 250;
constexpr int wordsMs = 2000;

const char* explanationOf(EventLock lock) {
    switch (lock) {
        case EventLock::OtherArcher:
            return "xdPickerItemEvent_ownedByAnother";
        case EventLock::ArcherHasLeft:
            return "xdCardEvent_archerHasLeft";
        case EventLock::OtherDevice:
            return "xdPickerItemEvent_lockedToOtherDevice";
        case EventLock::NoDevice:
            return "xdPickerItemEvent_lockedToNoDevice";
        // Open leaves the switch for the return at the end. As there is no default, a compiler can
        // warn when a new kind of lock is not handled.
        case EventLock::Open:
            break;
    }
    return "xdPickerItemEvent_lockedToDevice";
}

// Another archer's event and that of an archer who has left can't be taken over. The remaining
// kinds can be changed here, including Open, where the change is to release the lock.
bool canBeTaken(EventLock lock) {
    return lock != EventLock::OtherArcher && lock != EventLock::ArcherHasLeft;
}

class CloudBadge final : public XD {
public:
    CloudBadge(EventCardData event, std::function<void()> lockChanged)
        : event_(std::move(event)), lockChanged_(std::move(lockChanged)) {
        name = "CLOUD_STATE";
        hint = trComputed(explanationOf(event_.lock()));
        const auto cloud = appendItem<XDCloudState>({});
        const bool isOurs = event_.lock() == EventLock::Open;
        isOurs ? cloud->enableUpload() : cloud->disableUpload();
        cloud->enableDownload();
        // Green means that this device may edit, orange that another holder is recorded, and
        // yellow that no device holds the lock. An event of another archer is orange or yellow,
        // too, depending on its holder.
        cloud->setCloudColor(isOurs ? "GREEN" : event_.lockedToDeviceUUID ? "ORANGE" : ui::Color("YELLOW"));
        onTouch([](const ui::Touch&) { return true; });
        onTap([this](const ui::Tap& tap) {
            tap.count == 1 ? explain() : askForLock();
            return true;
        });
    }

private:
    void explain() {
        const auto tell = [](const char* key) { notices().transientWarning(trComputed(key), wordsMs); };
        const EventLock lock = event_.lock();
        if (!canBeTaken(lock)) return tell(explanationOf(lock));
        // The words wait 250 ms so that a second tap can cancel them. Where the lock can't be
        // taken, a second tap would open no dialog, so the line above tells the reason at once.
        words_ = scope_.after(secondTapMs, [=] { tell(explanationOf(lock)); });
    }

    void askForLock() {
        if (!canBeTaken(event_.lock())) return refuse();
        scope_.cancel(words_);
        // Copies what it needs instead of capturing this, because the dialog belongs to the
        // showing scene and the badge may be replaced while it is open. holder is the lock the
        // archer saw when asking.
        const auto change = [uuid = event_.uuid, holder = event_.lockedToDeviceUUID,
                             lockChanged = lockChanged_] {
            const auto event = XLogicEvent::fetchEventIfExists(uuid);
            if (!event) return;  // the cloud service has deleted it in the meantime
            // OK is carried out only if the lock is still the one shown. If this device holds it,
            // it is released; if another device or none does, this device takes it.
            if (event->lockedToDeviceUUID == holder)
                event->setDeviceLock(isThisDevice(holder) ? std::nullopt
                                                          : std::optional(getCloudDeviceUUID()));
            else  // another device was faster, so OK was meant for something else
                refuse(trComputed(explanationOf(
                           lockOfEvent(event->ownerUUID, event->archerUUID, event->lockedToDeviceUUID))),
                       wordsMs);
            // Called after a refusal as well, so that the card shows the device that was faster.
            lockChanged();
        };
        cloudClient().forceCloudPull();  // a lock on an outdated version of the event would be lost
        nav().popup<XDisplayBlockingDialogCloudEventOptions>(
            nav().showing(), {.title = tr("xdPickerItemEvent_changeLockTitle"),
                              .lockedToDeviceUUID = event_.lockedToDeviceUUID,
                              .callOnOk = change});
    }

    const EventCardData event_;
    const std::function<void()> lockChanged_;
    Timer words_{};
};

}  // namespace

CardContent::Part events::cloudBadge(const EventCardData& event, std::function<void()> lockChanged) {
    // The holder is part of the id, so the badge has a different id once the lock has changed
    // hands.
    return {.id = "cloud " + event.lockedToDeviceUUID.value_or(""),
            .room = {XDCloudState::side, XDCloudState::side},
            .make = [=] { return std::make_shared<CloudBadge>(event, lockChanged); }};
}

std::optional<CardContent::Part> events::badgeToTakeOver(const std::vector<Uuid>& events,
                                                         std::function<void()> lockChanged) {
    for (const Uuid& uuid : events) {
        // Nothing is fetched while the cloud is not active, so the result is then empty. Otherwise
        // the first event in the list whose lock is elsewhere and can be taken gets the badge. The
        // callback is moved at most once, as the loop ends there.
        const auto event = utilsCloudState::isActiveMaster() ? EventCardData::fetch(uuid) : std::nullopt;
        if (event && event->lock() != EventLock::Open && canBeTaken(event->lock()))
            return cloudBadge(*event, std::move(lockChanged));
    }
    return {};
}
