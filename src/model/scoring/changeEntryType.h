#pragma once

#include "data/enums.h"

class XLogicSet;

// Changes how the arrows of an end-set are entered, also for the sets of its round that have no arrows yet.
void changeEntryType(XLogicSet&, XEnumEntryType);
