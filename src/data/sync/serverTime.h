#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "base/Uuid.h"
#include "base/json.h"

// When the service stored a record, from its `updatedAt`; none if that is missing or no time.
std::optional<std::int64_t> serverTimeOf(const Json& record);

namespace data {

// The time of a row for which any version of the account is to be taken.
inline constexpr std::int64_t olderThanAnyVersion = 1;

struct StoredAt {
    Uuid uuid;
    std::int64_t serverTime;
};

}  // namespace data

// Notes that the service has stored these rows. An invitation is deleted then.
void markAsUploaded(std::string_view table, const std::vector<data::StoredAt>&);
inline void markAsUploaded(std::string_view table, const Uuid& uuid, std::int64_t serverTime) {
    markAsUploaded(table, {{uuid, serverTime}});
}
