#pragma once

#include <functional>
#include <string_view>

#include "base/Uuid.h"
#include "base/basics.h"

class XLogicRound;
class XLogicSet;

namespace reports {
class ReportManager;
}

// A summary takes a record, not its identifier: it may be another archer's and not stored here.
namespace route {

struct SceneSummaryRound {
    static constexpr std::string_view name = "sceneSummaryRound";
    Required<Ptr<XLogicRound>> round;
};

struct OverlayEndList {
    static constexpr std::string_view name = "overlayEndList";
    Required<Uuid> archer, endSet;
    std::optional<Uuid> proposed{};  // selected at first; none: the one that was selected last
    Required<std::function<void(Uuid end)>> chosen;
    std::function<void()> cancelled{};
};

struct OverlayRoundSummary {
    static constexpr std::string_view name = "overlayRoundSummary";
    Required<Uuid> archer;
    Required<Ptr<XLogicRound>> round;
    Required<Ptr<reports::ReportManager>> manager;  // who gave the round
};

struct XDWidgetSummaryEndSet {  // a panel
    static constexpr std::string_view name = "XDWidgetSummaryEndSet";
    Required<Ptr<XLogicSet>> endSet;
    Required<Uuid> archer;
};

}  // namespace route
