#include "cloud/utilsCloudReport.h"

#include <nlohmann/json.hpp>

#include "cloud/operations.h"

bool utilsCloudReport::fetchReportArcherData(Scope& owner, const Uuid& archer, std::string_view report,
                                             Handlers handlers) {
    const auto take = [handlers](const Json& reply) {
        const auto data = member<Json>(reply, "data");
        data && data->is_object() ? handlers.success(*data) : handlers.fail();
    };
    const auto failed = [fail = handlers.fail](const Json*) {
        fail();
        return true;
    };
    const bool isSent =
        utilsCloud::fetchReportArcherData(archer, report, {owner, {.ok = take, .failed = failed}});
    if (!isSent) handlers.fail();
    return isSent;
}
