#pragma once

#include <functional>
#include <string_view>

#include "base/Uuid.h"
#include "base/basics.h"

class XLogicReport;
class XLogicRound;
class XLogicSet;

namespace route {

struct SceneAnalysis {
    static constexpr std::string_view name = "sceneAnalysis";
    Required<Uuid> archer;
    // With one of these a new report of its shots alone is shown. They are records, not identifiers: another
    // archer's may not be stored on this device.
    Ptr<XLogicRound> round{};
    Ptr<XLogicSet> endSet{};
};

}  // namespace route

namespace analysis {

// What the dialog with a report's options is told.
struct ReportOptionsRequest {
    Required<Uuid> archer;
    Required<Ptr<XLogicReport>> report;
    bool isLocal = true;                 // this device counts the shots
    bool doesSupportSampleData = false;  // offers to include them
    // Brings the report's counts up to date, and then calls one of them, unless it is asked anew before.
    Required<std::function<void(std::function<void()> done, std::function<void()> failed)>> fetchNewCounts;
    std::function<void()> closed{};  // by OK or Cancel
};

}  // namespace analysis
