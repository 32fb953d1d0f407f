#include "cloud/utilsCloudReport.h"

#include <nlohmann/json.hpp>

#include "cloud/operations.h"

bool utilsCloudReport::fetchReportArcherData(Scope& owner, const Uuid& archer, std::string_view report,
                                             Handlers handlers) {
    const auto fail = [call = handlers.fail] {
        if (call) call();
    };
    const auto take = [success = handlers.success, fail](const Json& reply) {
        const auto data = member<Json>(reply, "data");
        data && data->is_object() ? success(*data) : fail();
    };
    const auto failed = [fail](const Json*) {
        fail();
        return false;
    };
    const bool isSent =
        utilsCloud::fetchReportArcherData(archer, report, {owner, {.ok = take, .failed = failed}});
    if (!isSent) fail();
    return isSent;
}
