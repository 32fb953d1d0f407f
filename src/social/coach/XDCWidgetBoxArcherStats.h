#pragma once

#include "social/coach/XDCWidgetBox.h"

// How much an archer has shot. It is asked for again when a new list opens.
class XDCWidgetBoxArcherStats final : public XDCWidgetBox {
public:
    XDCWidgetBoxArcherStats(const Uuid& archer, ui::Size room, std::int64_t listOpened = 0);  // enabled

private:
    bool fetchData(utilsCloudReport::Handlers) override;
    Ptr<Component> buildRendering(const Json& data) override;

    const Uuid archerUUID_;
};
