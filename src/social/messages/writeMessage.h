#pragma once

#include <functional>
#include <optional>
#include <string>

#include "base/Scope.h"
#include "base/Uuid.h"

namespace social {

// Asks for the text and a picture of a message. One of them is enough.
void writeMessage(Scope& owner, const std::string& title, const std::optional<Uuid>& pictureOwner,
                  std::function<void(const std::string& words, const std::optional<Uuid>& picture)> send);

}  // namespace social
