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
    void stopCloud();  // cancels all requests that are under way

    bool isCloudAvailable() const { return availability_.isCloudAvailable(); }
    // Keys of texts that say why secrets cannot be kept, and why those of this device's account cannot be
    // read. nullptr if they can, or if there is no account.
    static const char* whyNoStore();
    const char* whyNoKeys() const;

    enum class Version { TBD, YES, NO };
    Version isCloudVersionOk() const { return version_; }

    // Validates the device, then does what its role and state ask for. `finished` runs after the first full
    // synchronisation of a new device.
    void startSyncOperations(std::function<void()> finished = {});

    // What fails is tried again after a few seconds, and then less and less often.
    void pushChangesToCloud();  // one after the other, until none waits
    // The same. Then `done` gets the number of changes that could not be sent now.
    void pushAll(std::function<void(int unsent)> done);
    void forceCloudPull();  // if the service is available and this device is synchronised
    void setPullCheckFrequencyFast();
    void setPullCheckFrequencyDefault();

    using Pulled = cloud::Pulled;
    void syncMirrorWithCloud(Pulled);
    bool isInStep() const { return mirror_.isInStep(); }

    // Takes this device out of its account, whatever the service answers. `done` runs before the archer is
    // asked to restart the app.
    void disconnect(std::function<void()> done = {}, bool showMessage = false);

    // Called when the service refuses this device; disconnects it once the archer is free.
    void deviceRefused();

    // Counts the outcome of a request that the app repeats by itself. true: the archer should be told. That
    // is after the second failure in a row, or the first while the archer waits.
    bool countOutcome(std::string_view path, bool isOk);
    void serviceHasAnswered();  // sends at once what waits after a failure

    Scope& untilStopped() { return untilStopped_; }
    Scope& whileAvailable() { return whileAvailable_; }  // cleared when the service becomes unavailable

private:
    void showBadge();
    void availabilityChanged(bool isAvailable);
    void checkVersion();
    void endForThisRun();  // the versions of the app and the service do not match

    // Delays what would interrupt an archer who scores or writes a note. A newer step replaces one that
    // waits.
    void whenArcherIsFree(std::function<void()>);

    void reportMissingKeys(const char* why);
    void validateDeviceRole();
    bool takeDevice(const Json& reply);  // false: the reply is not usable
    void actOnRole();
    void askToContinue();
    void startSyncLater(bool isBusy);

    void startExchange();
    void exchangeNow();  // asked for by the archer, who is told when both directions are done
    enum Direction { Up = 1, Down = 2 };
    void directionDone(Direction);
    void pushNext(bool mayCatchUp);
    void pushIn(double ms, bool mayCatchUp = true);
    void pushAgainLater();  // after a failure; each pause is longer than the last
    void finishPushAll();
    void requestSyncRecordCount();
    void handleRecordsToSync(int waiting);
    void pull(Pulled);
    void checkAgainLater();  // the same for pulls
    void checkAgainIn(double ms);

    const std::unique_ptr<data::ServerLink> link_;
    std::unique_ptr<XDisplayCloudStatus> badge_;  // made at the first start
    UtilsCloudAvailability availability_;
    UtilsCloudSyncMaster firstSync_;
    UtilsCloudSyncMirror mirror_;
    Version version_ = Version::TBD;
    std::function<void()> finished_;

    // Each is alive while its next step is still to come.
    std::weak_ptr<void> validation_, question_;
    std::weak_ptr<cloud::Disconnection> disconnection_;

    double pullCheckFrequencyInMilliseconds_;
    Timer whenFreeTimer_{}, validateDeviceRole_tryagain_{}, startSyncTimer_{}, syncRequestTimer_{},
        pushToCloudTimer_{};
    // The last pauses after failures. The first synchronisation shares that of the pulls.
    double pushPauseMs_ = 0, pullPauseMs_ = 0;
    bool retriesPushOnAnswer_ = false;  // a push has failed, perhaps only because of the connection
    bool hasFetched_ = false;           // in this run of pushes, so deletions can be sent
    std::vector<std::function<void(int unsent)>> pushedAll_;  // the callbacks of `pushAll`
    std::map<std::string_view, int> failuresInARow_;          // by path, of requests that are repeated
    bool isAwaited_ = false, hasReportedKeys_ = false;
    int awaitedDirections_ = 0;  // still to finish, of what the archer has asked for
    Scope untilStopped_, whileAvailable_;
    Scope scope_;
};

inline UtilsCloud& cloudClient() {
    return UtilsCloud::get();
}
