#pragma once

#include "XDCommon/XD.h"
#include "platform/shapes.h"

// A cloud that tells whether this device may change a record, and whether it hears of changes.
class XDCloudState final : public XD {
public:
    static constexpr double side = 34;
    using XD::Options;
    explicit XDCloudState(const Options& = {});

    void enableUpload();
    void disableUpload();  // it stays to be seen
    void enableDownload();
    void disableDownload();
    void setCloudColor(const std::string& color, double alpha = 1);

private:
    std::shared_ptr<ui::Image> cloud_, upload_, download_;
};
