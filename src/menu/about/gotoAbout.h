#pragma once

#include "base/Scope.h"
#include "base/edition.h"
#include "base/text/numbers.h"
#include "data/settings/Setting.h"

void gotoAbout(Scope& owner);

// Opens it by itself, once for each version of the app: a moment from now, unless the archer has opened
// something by then or `owner` ends. Then it comes another time.
void showAboutOfNewVersion(Scope& owner);

// How often it has done so for this version.
inline const Setting<int> showAboutFor{"showAboutFor:" + textOf(appVersion), 0};
