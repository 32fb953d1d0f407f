#pragma once

#include <functional>
#include <string_view>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "base/json.h"

// Fetches an archer's statistics from the cloud service. `report` is "archerStatsForCard".
namespace utilsCloudReport {

struct Handlers {
    std::function<void(const Json& data)> success;
    std::function<void()> fail;  // must tell the archer, if anybody should; also runs if nothing is sent
};
bool fetchReportArcherData(Scope& owner, const Uuid& archer, std::string_view report, Handlers);

}  // namespace utilsCloudReport
