#pragma once

#include "base/json.h"

class XLogicRound;

// With all beneath it, as the service tells of a round. The end that the archer is still looking at is
// complete when its arrows are shot.
Json recordOf(const XLogicRound&);
