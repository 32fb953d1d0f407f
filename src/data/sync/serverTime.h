#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "base/Uuid.h"
#include "base/json.h"

// When the service stored a record, by its `updatedAt`. None: that is absent or no time.
std::optional<std::int64_t> serverTimeOf(const Json& record);

namespace data {

struct StoredAt {
    Uuid uuid;
    std::int64_t serverTime;
};

}  // namespace data

// The service has stored these rows. An invitation is on the device only until then.
void markAsUploaded(std::string_view table, const std::vector<data::StoredAt>&);
inline void markAsUploaded(std::string_view table, const Uuid& uuid, std::int64_t serverTime) {
    markAsUploaded(table, {{uuid, serverTime}});
}
