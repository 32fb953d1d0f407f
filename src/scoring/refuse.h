#pragma once

#include "base/Notices.h"

// Tells the archer, by a sound and a toast, why nothing has happened.
inline void refuse(std::string why, int ms = 1000, bool isWarning = true) {
    notices().playSound("badMove");
    notices().transientWarning(std::move(why), ms, isWarning);
}
