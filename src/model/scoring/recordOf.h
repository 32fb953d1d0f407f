#pragma once

#include "base/json.h"

class XLogicRound;

Json recordOf(const XLogicRound&);  // with all beneath it, as the service tells of a round
