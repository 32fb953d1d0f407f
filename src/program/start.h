#pragma once

#include "platform/StartOptions.h"

// The start order of the app. The answer holds its services, which end in reverse.
std::shared_ptr<void> startArcher(const StartOptions&);
