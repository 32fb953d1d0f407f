#include "base/storage/utilsCounters.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "base/storage/Store.h"
#include "base/text/numbers.h"
#include "base/text/utilsBase64.h"

namespace {
constexpr const char* storeKey = "globalCounters";
}

namespace utilsCounters {

std::int64_t getGlobalCounter(const std::string& name) {
    const auto stored = member<std::string>(settings().get(storeKey), name);
    return stored ? wholeIn(utilsBase64::dec(*stored)).value_or(0) : 0;
}

void setGlobalCounter(const std::string& name, std::int64_t value) {
    Json counters = settings().get(storeKey);
    if (!counters.is_object()) counters = Json::object();
    counters[name] = utilsBase64::enc(std::to_string(value));
    settings().set(storeKey, std::move(counters));
    settings().save();
}

std::int64_t incrementGlobalCounter(const std::string& name) {
    const std::int64_t count = getGlobalCounter(name) + 1;
    setGlobalCounter(name, count);
    return count;
}

std::int64_t decrementGlobalCounter(const std::string& name, std::optional<std::int64_t> min) {
    const std::int64_t count = std::max(getGlobalCounter(name) - 1, min.value_or(INT64_MIN));
    setGlobalCounter(name, count);
    return count;
}

}  // namespace utilsCounters
