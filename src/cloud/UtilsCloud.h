#pragma once

#include <functional>

#include "base/Present.h"
#include "base/Scope.h"
#include "cloud/UtilsCloudAvailability.h"
#include "cloud/sync/UtilsCloudSyncMirror.h"
#include "data/sync/ServerLink.h"

// Keeps this device in step with the account, while the database is open and a cloud service is set.
class UtilsCloud : public Present<UtilsCloud> {
public:
    UtilsCloud();
    ~UtilsCloud();

    void startCloud();
    void stopCloud();  // cancels each request on its way

    bool isCloudAvailable() const { return availability_.isCloudAvailable(); }
    // The device belongs to an account whose keys cannot be read: the key ring is locked, or gone.
    bool lacksCredentials() const;

    enum class Version { TBD, YES, NO };
    Version isCloudVersionOk() const { return version_; }

    // Validates the device, then does what its role and state ask for. `finished` runs after the first full
    // synchronisation of a new device.
    void startSyncOperations(std::function<void()> finished = {});

    void pushChangesToCloud();
    void forceCloudPull();  // if the service is there and this device takes part
    void setPullCheckFrequencyFast();
    void setPullCheckFrequencyDefault();

    using Pulled = cloud::Pulled;
    void syncMirrorWithCloud(bool showSplash, Pulled);

    // Whatever the service answers. `done` runs before the archer is asked to start the app anew.
    void disconnect(std::function<void()> done = {}, bool showMessage = false);

    Scope& untilStopped() { return untilStopped_; }

private:
    const std::unique_ptr<data::ServerLink> link_;
    UtilsCloudAvailability availability_;
    Version version_ = Version::TBD;
    Scope untilStopped_;
    Scope scope_;
};

inline UtilsCloud& cloudClient() {
    return UtilsCloud::get();
}
