#pragma once

#include "social/coach/XDCWidgetBox.h"

// How much an archer has shot. The numbers are never older than the opening of the list that holds the box.
class XDCWidgetBoxArcherStats final : public XDCWidgetBox {
public:
    XDCWidgetBoxArcherStats(const Uuid& archer, ui::Size room, std::int64_t listOpened = 0);  // enabled

private:
    bool fetchData(utilsCloudReport::Handlers) override;
    Ptr<Component> buildRendering(const Json& data) override;

    const Uuid archerUUID_;
};
