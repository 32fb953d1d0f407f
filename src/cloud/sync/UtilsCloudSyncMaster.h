#pragma once

#include <functional>
#include <memory>

namespace cloud {
class FirstSync;
}

// The first full synchronisation of a device that has joined an account. The service compares the records of
// both, table by table, and each side gets what it lacks. Each table remembers how far it has come.
//
// One at a time: a start while one runs does nothing. It ends silently when the database closes or the device
// is disconnected.
class UtilsCloudSyncMaster {
public:
    UtilsCloudSyncMaster();
    ~UtilsCloudSyncMaster();

    // From the beginning. `busy`: the service is at it with another device, so try again later.
    void startDeviceSync(std::function<void()> finished, std::function<void()> busy);

    void startSyncMasterWithCloud(std::function<void()> finished);  // from where each table has come to
    bool isRunning() const;

private:
    std::shared_ptr<cloud::FirstSync> last_;
};
