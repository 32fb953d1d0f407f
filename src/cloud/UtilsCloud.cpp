#include "cloud/UtilsCloud.h"

#include "base/storage/BuildSettings.h"
#include "cloud/inside/ServerLink.h"
#include "data/signals.h"
#include "data/sync/utilsCloudState.h"

namespace {

constexpr double startMs = 500;

}  // namespace

UtilsCloud::UtilsCloud() : link_(cloud::serverLink()) {
    server(link_.get());
    databaseOpened.connect(scope_, [this] { untilStopped_.after(startMs, [this] { startCloud(); }); });
    databaseClosing.connect(scope_, [this] { stopCloud(); });
}

UtilsCloud::~UtilsCloud() {
    server(nullptr);
}

void UtilsCloud::startCloud() {
    if (buildSettings().cloudURL.empty()) return;
    availability_.startAvailabilityListener([](bool) {});
}

void UtilsCloud::stopCloud() {
    untilStopped_.clear();
    availability_.stopAvailabilityListener();
}

bool UtilsCloud::lacksCredentials() const {
    return utilsCloudState::fetchIsDeviceConnected() && utilsCloudState::getCloudAccessKey().empty();
}

// These follow shortly.
void UtilsCloud::startSyncOperations(std::function<void()>) {}
void UtilsCloud::pushChangesToCloud() {}
void UtilsCloud::forceCloudPull() {}
void UtilsCloud::setPullCheckFrequencyFast() {}
void UtilsCloud::setPullCheckFrequencyDefault() {}
void UtilsCloud::syncMirrorWithCloud(bool, cloud::Pulled) {}
void UtilsCloud::disconnect(std::function<void()>, bool) {}
