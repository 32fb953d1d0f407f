#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string_view>
#include <vector>

#include "base/Present.h"
#include "base/Scope.h"
#include "cloud/UtilsCloudAvailability.h"
#include "cloud/sync/UtilsCloudSyncMaster.h"
#include "cloud/sync/UtilsCloudSyncMirror.h"
#include "data/sync/ServerLink.h"

namespace cloud {
class Disconnection;
}
class XDisplayCloudStatus;

// Keeps this device in step with the account, while the database is open and a cloud service is set.
class UtilsCloud : public Present<UtilsCloud> {
public:
    UtilsCloud();
    ~UtilsCloud();

    void startCloud();
    void stopCloud();  // cancels each request on its way

    bool isCloudAvailable() const { return availability_.isCloudAvailable(); }
    // Texts that say why secrets cannot be kept, and why the keys of the device's account cannot be read.
    // nullptr: they can, or it has no account.
    static const char* whyNoStore();
    const char* whyNoKeys() const;

    enum class Version { TBD, YES, NO };
    Version isCloudVersionOk() const { return version_; }

    // Validates the device, then does what its role and state ask for. `finished` runs after the first full
    // synchronisation of a new device.
    void startSyncOperations(std::function<void()> finished = {});

    // What fails on the way is tried again after a few seconds, and then less and less often.
    void pushChangesToCloud();  // one after the other, until none waits
    // Likewise, and then `done` hears how many changes of the archer could not be sent now.
    void pushAll(std::function<void(int unsent)> done);
    void forceCloudPull();  // if the service is there and this device takes part
    void setPullCheckFrequencyFast();
    void setPullCheckFrequencyDefault();

    using Pulled = cloud::Pulled;
    void syncMirrorWithCloud(Pulled);
    bool isInStep() const { return mirror_.isInStep(); }

    // Whatever the service answers. `done` runs before the archer is asked to start the app anew.
    void disconnect(std::function<void()> done = {}, bool showMessage = false);

    void refused();  // by the service, which knows this device no more: it leaves, once the archer is free

    // Counts how a request has ended that the app repeats by itself. true: the archer is to hear of it. That
    // is its second failure in a row, or the first while somebody waits.
    bool countOutcome(std::string_view path, bool isOk);
    void serviceHasAnswered();  // what waits after a failure is sent at once

    Scope& untilStopped() { return untilStopped_; }
    Scope& whileAvailable() { return whileAvailable_; }  // cleared when the service is found to be away

private:
    void showBadge();
    void availabilityChanged(bool isAvailable);
    void checkVersion();
    void endForThisRun();  // the service has become another one

    // For what takes the screen though nobody has asked for it: not while the archer scores or writes a note.
    // The next one takes the place of one that waits.
    void onceFree(std::function<void()>);

    void tellOfKeys(const char* why);
    void validateDeviceRole();
    bool takeDevice(const Json& reply);  // false: it makes no sense
    void actOnRole();
    void askToContinue();
    void startSyncLater(bool isBusy);

    void startExchange();
    void exchangeNow();  // as the archer wishes, who is told when both ways are done
    enum Way { Up = 1, Down = 2 };
    void wentWell(Way);
    void pushNext(bool mayCatchUp);
    void pushIn(double ms, bool mayCatchUp = true);
    void pushAgainLater();  // it has failed: each time after a longer pause
    void pushHasPaused();
    void requestSyncRecordCount();
    void handleRecordsToSync(int waiting);
    void pull(Pulled);
    void checkAgainLater();  // likewise
    void checkAgainIn(double ms);

    const std::unique_ptr<data::ServerLink> link_;
    std::unique_ptr<XDisplayCloudStatus> badge_;  // from the first start
    UtilsCloudAvailability availability_;
    UtilsCloudSyncMaster firstSync_;
    UtilsCloudSyncMirror mirror_;
    Version version_ = Version::TBD;
    std::function<void()> finished_;

    // Held by whoever waits for their next step.
    std::weak_ptr<void> validation_, question_;
    std::weak_ptr<cloud::Disconnection> disconnection_;

    double pullCheckFrequencyInMilliseconds_;
    Timer onceFree_{}, validateDeviceRole_tryagain_{}, startSyncTimer_{}, syncRequestTimer_{},
        pushToCloudTimer_{};
    // The last ones after a failure; that of the pulls is also the first synchronisation's.
    double pushPauseMs_ = 0, pullPauseMs_ = 0;
    bool isLineInDoubt_ = false;  // a push has failed, and nothing was answered since
    std::vector<std::function<void(int unsent)>> pushedAll_;  // or as much as could be sent
    std::map<std::string_view, int> failuresInARow_;          // of repeated requests
    bool isAwaited_ = false, isToldOfKeys_ = false;
    int awaitedWays_ = 0;  // of the exchange that the archer has asked for
    Scope untilStopped_, whileAvailable_;
    Scope scope_;
};

inline UtilsCloud& cloudClient() {
    return UtilsCloud::get();
}
