/*
 * Raises a named counter and saves it in the settings as Base64 of its decimal text, so 10 is
 * stored as "MTA=".
 */
#include "base/storage/utilsCounters.h"

#include <nlohmann/json.hpp>

#include "base/storage/Store.h"
#include "base/text/numbers.h"
#include "base/text/utilsBase64.h"

std::int64_t utilsCounters::incrementGlobalCounter(const std::string& name) {
    constexpr const char* storeKey = "globalCounters";
    Json counters = settings().get(storeKey);
    if (!counters.is_object()) counters = Json::object();
    const auto stored = member<std::string>(counters, name);
    // A counter that is absent or does not decode to a whole number counts as 0, so the call gives
    // 1.
    const std::int64_t count = (stored ? wholeIn(utilsBase64::dec(*stored)).value_or(0) : 0) + 1;
    counters[name] = utilsBase64::enc(std::to_string(count));
    settings().set(storeKey, std::move(counters));
    settings().save();
    return count;
}
