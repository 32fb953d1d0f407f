#pragma once

#include <optional>
#include <string>

#include "base/Uuid.h"
#include "base/json.h"

// A member of an object that is an identifier; none if it is absent or no identifier.
inline std::optional<Uuid> uuidIn(const Json& object, std::string_view key) {
    return Uuid::parse(member<std::string>(object, key).value_or(""));
}
