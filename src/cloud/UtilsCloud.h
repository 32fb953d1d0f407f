#pragma once

#include <functional>

#include "base/Present.h"
#include "cloud/sync/UtilsCloudSyncMirror.h"

// Keeps this device in step with the account, while the database is open and a cloud service is set.
class UtilsCloud : public Present<UtilsCloud> {
public:
    void startCloud();
    void stopCloud();

    enum class Version { TBD, YES, NO };
    Version isCloudVersionOk() const;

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
};

inline UtilsCloud& cloudClient() {
    return UtilsCloud::get();
}
