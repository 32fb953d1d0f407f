#pragma once

#include "XDCommon/XD.h"
#include "platform/shapes.h"

// An icon that shows whether this device may change a record, and whether it receives changes.
class XDCloudState final : public XD {
public:
    static constexpr double side = 34;
    using XD::Options;
    explicit XDCloudState(const Options& = {});

    void enableUpload();
    void disableUpload();  // stays visible, in red
    void enableDownload();
    void disableDownload();
    void setCloudColor(ui::Color, double alpha = 1);

private:
    std::shared_ptr<ui::Image> cloud_, upload_, download_;
};
