#pragma once

#include "base/Scope.h"
#include "base/edition.h"
#include "base/text/numbers.h"
#include "data/settings/Setting.h"

void gotoAbout(Scope& owner);

// Opens the page once for each version of the app, a moment from now. If the archer has opened something else
// by then, or `owner` has ended, the next call tries again.
void showAboutOfNewVersion(Scope& owner);

// How often it has opened for this version.
inline const Setting<int> showAboutFor{"showAboutFor:" + textOf(appVersion), 0};
