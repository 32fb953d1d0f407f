#pragma once

#include "app/routes/rounds.h"
#include "rounds/summaries/TabbedSummary.h"

// The quick tab with the summary of the end-set that is being scored.
class XDWidgetSummaryEndSet final : public rounds::TabbedSummary {
public:
    using Route = route::XDWidgetSummaryEndSet;
    XDWidgetSummaryEndSet(const Route& route, ui::Size room)
        : rounds::TabbedSummary({*route.endSet, route.archer}, room) {}
};
