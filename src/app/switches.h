#pragma once

#include "base/log.h"

// What is built but not offered to every archer.
inline bool gShowDebugging() {  // the developers' screens and marks
    return debugEnabled();
}
inline bool gShowQELAcadamy() {
    return gShowDebugging();
}
inline constexpr bool gAllowVideo = false;
inline bool gShowAds = false;  // only the developers' screens set it, to try the adverts
