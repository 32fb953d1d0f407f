#pragma once

#include "base/log.h"

// What is built but not offered to every archer.
inline bool gShowDebugging() {  // the makers' screens and marks
    return debugEnabled();
}
inline bool gShowQELAcadamy() {
    return gShowDebugging();
}
inline bool gShowAds = false;  // only the makers' screens set it, while they try the adverts
