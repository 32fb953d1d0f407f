#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "base/Uuid.h"
#include "base/json.h"

// When the service stored a record, by its `updatedAt`. None: that is absent or no time.
std::optional<std::int64_t> serverTimeOf(const Json& record);

// The service has stored the row at that time. An invitation is on the device only until then.
void markAsUploaded(std::string_view table, const Uuid&, std::int64_t serverTime);
