#pragma once

#include <functional>
#include <memory>

#include "base/Scope.h"

namespace cloud {

class Pull;

// Called when a pull has ended: at most one of these.
struct Pulled {
    std::function<void()> changes{}, noChanges{}, notAvailable{}, error{};
};

}  // namespace cloud

// Fetches the changes that the cloud service keeps for this device.
class UtilsCloudSyncMirror {
public:
    UtilsCloudSyncMirror();
    ~UtilsCloudSyncMirror();

    // If neither is called, the archer was told why this device cannot pull now.
    void countRecordsToSyncAsMirror(std::function<void(int waiting)>, std::function<void()> failed);

    // There is one pull at a time. A call during a pull joins it, and it then also fetches what waits by now.
    // It ends silently when the database closes or the device is disconnected.
    void syncMirrorWithCloud(cloud::Pulled);
    bool isPulling() const;
    bool isInStep() const;  // nothing waited at the last answer, so what is missing here no longer exists

private:
    bool hasAll_ = false;
    std::shared_ptr<cloud::Pull> last_;
    Scope scope_;
};
