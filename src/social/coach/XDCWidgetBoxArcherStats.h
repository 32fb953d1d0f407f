#pragma once

#include "social/coach/XDCWidgetBox.h"

// How much an archer has shot.
class XDCWidgetBoxArcherStats final : public XDCWidgetBox {
public:
    XDCWidgetBoxArcherStats(const Uuid& archer, ui::Size room);  // enabled

private:
    bool fetchData(utilsCloudReport::Handlers) override;
    Ptr<Component> buildRendering(const Json& data) override;

    const Uuid archerUUID_;
};
