#pragma once

#include <functional>

#include "base/Scope.h"

namespace cloud {

// How a pull has ended. At most one is called.
struct Pulled {
    std::function<void()> changes{}, noChanges{}, notAvailable{}, error{};
};

}  // namespace cloud

// Brings the changes that the service keeps for this device.
class UtilsCloudSyncMirror {
public:
    void countRecordsToSyncAsMirror(std::function<void(int waiting)>);  // else the archer reads why not

    // One at a time: a second caller's actions run at the end of the first pull. It ends silently when the
    // database closes or the device is disconnected.
    void syncMirrorWithCloud(bool showSplash, cloud::Pulled);

private:
    Scope scope_;
};
