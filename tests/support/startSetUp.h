#pragma once

#include "platform/StartOptions.h"

// The app of someone who has been through the first set-up, and has kept the starter equipment. A folder that
// says otherwise is believed.
std::shared_ptr<void> startSetUp(const StartOptions&);

// Of someone who has just installed it, and to whom the release notes need not open by themselves.
std::shared_ptr<void> startNew(const StartOptions&);
