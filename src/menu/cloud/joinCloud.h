#pragma once

#include "base/Scope.h"

// Explains what an account is for, and leads to it unless something stands in the way.
void gotoQECloudUpgrade(Scope& menu);

// What the archer has shot lately, as the cloud service tells it.
void showRecentActivity(Scope& menu);

void gotoQECloudStatus(Scope& owner);  // the account of this device
