#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "base/Present.h"
#include "platform/shapes.h"

// The badge in the corner of every screen. It shows whether the cloud service is available, whether this
// device is connected to an account, and how many changes wait. Without a cloud service there is no badge.
class XDisplayCloudStatus : public Present<XDisplayCloudStatus> {
public:
    XDisplayCloudStatus();
    ~XDisplayCloudStatus();

    void setUploadRecordCount(std::optional<int>);
    void setDownloadRecordCount(std::optional<int>);
    std::optional<int> uploadRecordCount() const { return uploads_; }
    std::optional<int> downloadRecordCount() const { return downloads_; }

    void showNetworkAvailable();
    void showNetworkUnavailable();
    void showTrouble(const char* statusKey);  // until the network is available again
    void setDisconnectedVisibility(bool);
    void animateUploadArrow();
    void animateDownloadArrow();
    void stop();
    void setDoubleTapAction(std::function<void()>);

private:
    struct Arrow {
        std::shared_ptr<ui::Image> image;
        Timer flash{};
    };
    std::shared_ptr<ui::Image> addMark(const char* name, const char* image);
    void setStatus(const char* key);
    void writeCounts();
    void showCounts(bool);
    void showExchange(bool isShown);  // both arrows and the counts
    void flash(Arrow&);

    std::optional<int> uploads_, downloads_;
    std::function<void()> doubleTapAction_;
    const char* statusKey_ = nullptr;  // of the text that a tap shows

    const std::shared_ptr<ui::Group> view_;
    std::shared_ptr<ui::Image> cloud_;
    Arrow upload_, download_;
    std::shared_ptr<ui::Image> disconnected_, unavailable_;
    ui::NodeRef plate_;
    std::shared_ptr<ui::Text> counts_;
    Scope scope_;
};

inline XDisplayCloudStatus& cloudStatus() {
    return XDisplayCloudStatus::get();
}
