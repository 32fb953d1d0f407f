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

    // The second one continues where each table has stopped. `isBusy`: the service was busy with another
    // device.
    using Failed = std::function<void(bool isBusy)>;
    void startDeviceSync(std::function<void()> finished, Failed);
    void startSyncMasterWithCloud(std::function<void()> finished, Failed);
    bool isRunning() const;

private:
    void begin(std::function<void()> finished, Failed, void (cloud::FirstSync::*)());

    std::shared_ptr<cloud::FirstSync> last_;
};
