#pragma once

#include <functional>
#include <string_view>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "base/json.h"

// What the service knows of somebody's shooting. `report` is "archerStatsForCard", the members of whose
// `data` stand in its reply.
namespace utilsCloudReport {

struct Handlers {
    std::function<void(const Json& data)> success;
    std::function<void()> fail;  // tells the archer, or nobody does; also at once, when nothing is sent
};
bool fetchReportArcherData(Scope& owner, const Uuid& archer, std::string_view report, Handlers);

}  // namespace utilsCloudReport
