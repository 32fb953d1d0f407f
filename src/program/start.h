#pragma once

#include "platform/StartOptions.h"

// The start order of the app: each module puts in what it offers, then the first screen opens.
std::shared_ptr<void> startArcher(const StartOptions&);
