#pragma once

#include "data/XLogicSyncable.h"

// For equipment, locations and round types: what is built in or someone else's stays as it is, and the archer
// hears why. A change would never reach the service, nor its owner.

void demandOwn(const XLogicSyncable&);      // before a save: throws a `Mishap`
bool isOwnElseTell(const XLogicSyncable&);  // before a deletion
