#pragma once

#include "data/enums.h"

class XLogicSet;

// How the arrows of an end-set are entered from now on. The sets of its round that have none yet follow.
void changeEntryType(XLogicSet&, XEnumEntryType);
