#pragma once

#include <optional>
#include <string>

#include "base/Uuid.h"
#include "base/json.h"

// The record that a member of an object names. None: there is no such member, or it is no identifier.
inline std::optional<Uuid> uuidIn(const Json& object, std::string_view key) {
    return Uuid::parse(member<std::string>(object, key).value_or(""));
}
