#pragma once

#include "platform/StartOptions.h"

// The app of someone who has been through the first set-up, and has kept the starter equipment. A folder that
// says otherwise is believed.
std::shared_ptr<void> startSetUp(const StartOptions&);

// The app of someone who has just installed it. The release notes do not open by themselves.
std::shared_ptr<void> startNew(const StartOptions&);
