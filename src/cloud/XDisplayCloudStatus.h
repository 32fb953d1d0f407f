#pragma once

#include <functional>
#include <optional>

#include "base/Present.h"

// The badge in the corner, over every screen: is the service there, are we connected, and what waits.
class XDisplayCloudStatus : public Present<XDisplayCloudStatus> {
public:
    void setUploadRecordCount(std::optional<int>);
    void setDownloadRecordCount(std::optional<int>);
    void showNetworkAvailable();
    void showNetworkUnavailable();
    void setDisconnectedVisibility(bool);
    void animateUploadArrow();
    void animateDownloadArrow();
    void stop();
    void setDoubleTapAction(std::function<void()>);
};

inline XDisplayCloudStatus& cloudStatus() {
    return XDisplayCloudStatus::get();
}
