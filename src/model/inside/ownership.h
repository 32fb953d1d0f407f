#pragma once

#include "data/XLogicSyncable.h"

// For equipment, locations and round types: refuse to change what is built in or someone else's, and tell the
// archer why. Such a change would reach neither the service nor the owner.

void demandOwn(const XLogicSyncable&);      // use it before a save: throws a `Mishap`
bool isOwnElseTell(const XLogicSyncable&);  // use it before a deletion
