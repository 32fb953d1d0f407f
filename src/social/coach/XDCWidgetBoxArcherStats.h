#pragma once

#include "app/routes/social.h"
#include "social/coach/XDCWidgetBox.h"

// How much an archer has shot.
class XDCWidgetBoxArcherStats final : public XDCWidgetBox {
public:
    using Route = route::XDCWidgetBoxArcherStats;
    XDCWidgetBoxArcherStats(const Route&, ui::Size room);  // enabled

private:
    bool fetchData(Answer, std::function<void()> failed) override;
    Ptr<Component> buildRendering(const Json& data) override;

    const Uuid archerUUID_;
};
