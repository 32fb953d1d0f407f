#pragma once

#include "platform/StartOptions.h"

// Starts the app. The result owns its services, which end in reverse order.
std::shared_ptr<void> startArcher(const StartOptions&);
