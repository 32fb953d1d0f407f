#pragma once

#include <functional>
#include <memory>

#include "base/Scope.h"

namespace cloud {

class Pull;

// How a pull has ended. At most one is called, and all are let go then.
struct Pulled {
    std::function<void()> changes{}, noChanges{}, notAvailable{}, error{};
};

}  // namespace cloud

// Brings the changes that the service keeps for this device.
class UtilsCloudSyncMirror {
public:
    UtilsCloudSyncMirror();
    ~UtilsCloudSyncMirror();

    // When neither is called, the archer reads why this device cannot pull now.
    void countRecordsToSyncAsMirror(std::function<void(int waiting)>, std::function<void()> failed);

    // One at a time: whoever asks meanwhile hears the end of the same pull, which brings all that waited
    // then. It ends silently when the database closes or the device is disconnected.
    void syncMirrorWithCloud(cloud::Pulled);
    bool isPulling() const;
    bool isInStep() const;  // as of the last answer, nothing waits: what is not here by then has gone

private:
    bool hasAll_ = false;
    std::shared_ptr<cloud::Pull> last_;
    Scope scope_;
};
